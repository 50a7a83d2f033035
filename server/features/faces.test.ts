/*
 * Checks that records which keep a username show the current nickname when a client reads them. It
 * first fills many kinds of record with one resident or the player, then renames everybody, and
 * then reads each record back by the way a client gets it: commands, requested records, and
 * records that arrive after the connection is cut. Each new nickname is built from the username,
 * so any entry read back tells by itself what name it should carry.
 */
import { expect, test } from "vitest";
import { until } from "../../testing/bench";
import { ask } from "../../testing/commands";
import { startGame } from "../../testing/startGame";
import { eCmdType, fromJson } from "../../client/message/commands";
import { DogVisitEm } from "../../client/message/enums";
import {
  ArenaDianFengLogC2GS,
  ArenaDianFengLogGS2C,
  ArenaLogUserData,
  ArenaSceneUserListC2GS,
} from "../../client/message/game/ArenaMsg";
import { GetRankRewardMSG } from "../../client/message/game/RankMsg";
import { RestrictUserData } from "../../client/message/game/RestrictMsg";
import { cQinlingTrialHelpLog } from "../../client/message/vq/teamData";
import { cCarryingCarHistoryInfo, cCarryingFightInfo } from "../../client/message/vq/unionPlaces";
import { DC, GSMIns } from "../../client/src/manager/DataCenter";
import { peakFights } from "./arena/visitors";
import { noteVisit } from "./dog/visits";
import { foundGuild, joinGuild } from "../guilds";
import { pavilionOf } from "./gambleStone/appraisal";
import { yardOf } from "./guildEscort/cars";
import { infoAnswer, writeHelp } from "./guildTrial/record";
import { contestOf } from "./nationalTreasure";
import { findsOfGuild } from "./restrictArea";

test("whoever is read of goes by the name that he has now", async () => {
  const { network, player, server } = await startGame({ cLv: 13, chapter: 22 });
  const other = server.residents[0];
  noteVisit(player, other, DogVisitEm.Fed);
  const robbery = new cCarryingFightInfo();
  robbery.user.username = player.username;
  robbery.carryUser.username = other.username;
  yardOf(player).logs.push(robbery);
  const ride = new cCarryingCarHistoryInfo();
  // A copy of its own, so that renewing the name in the robbery log can't also renew it in the
  // ride's history and hide a miss there.
  ride.carryUser.push({ ...robbery.carryUser });
  yardOf(player).history.push(ride);
  const { username } = other;
  pavilionOf(server).verdicts = [{ username, nickname: "", cfgId: 1, guess: 1, time: 0 }];
  contestOf(server).names[username] = "";
  const guild = foundGuild(player, "点灯人");
  joinGuild(other, guild);
  findsOfGuild(guild).lucky = [[username]];
  writeHelp(player, { ...new cQinlingTrialHelpLog(), username });
  player.data.arenaData.logUserList.push(Object.assign(new ArenaLogUserData(), { username }));
  peakFights(server);
  // Comes after all the records are written, so a name copied into one of them at that time is out
  // of date by now. A username of "a1" gives the nickname "新a1".
  for (const one of server.everybody) one.data.nickname = `新${one.username}`;

  const visitors = fromJson((await ask(eCmdType.partnerInteractRecord)).value1[1])!;
  const [{ user, carryUser }] = fromJson((await ask(eCmdType.CarryCarGetLog)).value1[1])!;
  const [{ carryUser: robbers }] = fromJson((await ask(eCmdType.CarryCarGetHistory)).value1[1])!;
  const log = fromJson((await ask(eCmdType.unionLog)).value1[1])!;
  const { verdicts } = fromJson((await ask(eCmdType.appraisal, [0])).value1[1])!;
  const { names } = fromJson((await ask(eCmdType.nt_contest)).value1[1])!;
  const [{ helpUserNickname }] = fromJson(infoAnswer(player, "").texts[1])!;
  GSMIns.sendServer(new ArenaSceneUserListC2GS());
  // The reply lands in the client's own data, so the test waits for the first entry there instead
  // of for an answer.
  const challenger = await until(() => DC.selfVo.arenaData.logUserList.at(0));
  const champions: { username: string; nickname: string }[] = [];
  // The array serves twice: it gathers the names and is the owner under which the listener is
  // registered and later taken off. The listener must be there before the request is sent.
  GSMIns.onRecord(ArenaDianFengLogGS2C, champions, (reply) => {
    const fights = reply.copyOne().logUserList;
    champions.push(...fights.flatMap(({ attacker, defender }) => [attacker, defender]));
  });
  GSMIns.sendServer(new ArenaDianFengLogC2GS());
  await until(() => champions.length > 0);
  GSMIns.offAllCaller(champions);
  const lucky: string[] = [];
  GSMIns.onRecord(RestrictUserData, lucky, (maze) => lucky.push(...maze.luckyUsername[0]));
  const firsts: { username: string; nickname: string }[] = [];
  GSMIns.onRecord(GetRankRewardMSG, firsts, ({ rankRewardArr }) => {
    firsts.push(...rankRewardArr.map((reward) => reward.user.copyOne()));
  });
  // The two listeners above have to be in place before the cut, as no request in this test asks
  // for their records. The wait is for the ranking's firsts alone, so the lucky names must have
  // come by then too; without them the last expectation has too few entries.
  network.cut();
  await until(() => firsts.length > 0);
  GSMIns.offAllCaller(firsts);
  GSMIns.offAllCaller(lucky);

  const read = [...visitors, user, carryUser, ...robbers, ...verdicts, ...firsts, ...champions];
  read.push(challenger);
  // Both sides come from the same entries, so a stale name shows up next to the username it
  // belongs to.
  expect(read.map(({ nickname }) => nickname)).toEqual(read.map((one) => `新${one.username}`));
  // A log line is one string with the name before the first space. Other lines may stand in the
  // log, so it is enough that one of them begins with the new name.
  expect(log.map(({ str }) => str.split(" ")[0])).toContain(`新${username}`);
  // These three carry a bare name without a username beside it, so they are held against the
  // resident's directly.
  expect([names[username], helpUserNickname, ...lucky]).toEqual(Array(3).fill(`新${username}`));
});
