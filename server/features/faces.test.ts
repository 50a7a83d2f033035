import { expect, test } from "vitest";
import { until } from "../../testing/bench";
import { ask } from "../../testing/commands";
import { startGame } from "../../testing/startGame";
import { eCmdType, fromJson } from "../../client/message/commands";
import { DogVisitEm } from "../../client/message/enums";
import { GetRankRewardMSG } from "../../client/message/game/RankMsg";
import { RestrictUserData } from "../../client/message/game/RestrictMsg";
import { cQinlingTrialHelpLog } from "../../client/message/vq/teamData";
import { cCarryingCarHistoryInfo, cCarryingFightInfo } from "../../client/message/vq/unionPlaces";
import { GSMIns } from "../../client/src/manager/DataCenter";
import { noteVisit } from "./dog/visits";
import { pavilionOf } from "./gambleStone/appraisal";
import { yardOf } from "./guildEscort/cars";
import { infoAnswer, writeHelp } from "./guildTrial/record";
import { contestOf } from "./nationalTreasure";
import { findsAlone } from "./restrictArea";

test("whoever is read of goes by the name that he has now", async () => {
  const { network, player, server } = await startGame({ cLv: 13, chapter: 22 });
  const other = server.residents[0];
  noteVisit(player, other, DogVisitEm.Fed);
  const robbery = new cCarryingFightInfo();
  robbery.user.username = player.username;
  robbery.carryUser.username = other.username;
  yardOf(player).logs.push(robbery);
  const ride = new cCarryingCarHistoryInfo();
  ride.carryUser.push({ ...robbery.carryUser });
  yardOf(player).history.push(ride);
  const { username } = other;
  pavilionOf(server).verdicts = [{ username, nickname: "", cfgId: 1, guess: 1, time: 0 }];
  contestOf(server).names[username] = "";
  findsAlone(player).lucky = [[username]];
  writeHelp(player, { ...new cQinlingTrialHelpLog(), username });
  for (const one of server.everybody) one.data.nickname = `新${one.username}`;

  const visitors = fromJson((await ask(eCmdType.partnerInteractRecord)).value1[1])!;
  const [{ user, carryUser }] = fromJson((await ask(eCmdType.CarryCarGetLog)).value1[1])!;
  const [{ carryUser: robbers }] = fromJson((await ask(eCmdType.CarryCarGetHistory)).value1[1])!;
  const { verdicts } = fromJson((await ask(eCmdType.appraisal, [0])).value1[1])!;
  const { names } = fromJson((await ask(eCmdType.nt_contest)).value1[1])!;
  const [{ helpUserNickname }] = fromJson(infoAnswer(player, "").texts[1])!;
  const lucky: string[] = [];
  GSMIns.onRecord(RestrictUserData, lucky, (maze) => lucky.push(...maze.luckyUsername[0]));
  const firsts: { username: string; nickname: string }[] = [];
  GSMIns.onRecord(GetRankRewardMSG, firsts, ({ rankRewardArr }) => {
    firsts.push(...rankRewardArr.map((reward) => reward.user.copyOne()));
  });
  network.cut();
  await until(() => firsts.length > 0);
  GSMIns.offAllCaller(firsts);
  GSMIns.offAllCaller(lucky);

  const read = [...visitors, user, carryUser, ...robbers, ...verdicts, ...firsts];
  expect(read.map(({ nickname }) => nickname)).toEqual(read.map((one) => `新${one.username}`));
  expect([names[username], helpUserNickname, ...lucky]).toEqual(Array(3).fill(`新${username}`));
});
