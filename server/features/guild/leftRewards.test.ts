/*
 * Checks that rewards earned in a guild reach a player who did not claim them or has left, and
 * reach him once. Most tests start from `guildOfTwo`, write progress straight into the state of a
 * feature, let the player leave or the clock run, and then look at the mails. `mailsTo` has to be
 * called before the step that sends them, since it records only from then on.
 */
import { expect, test, vi } from "vitest";
import { stockOf } from "../../../client/message/applyInventory";
import { eCmdType } from "../../../client/message/commands";
import { eRankType, GuildFightInfoActionCode, MailAction } from "../../../client/message/enums";
import { MailMsg, OneMailBase } from "../../../client/message/game/MailMsg";
import { HERO_ID } from "../../../client/message/lineup";
import type { unionMineData } from "../../../client/message/vq/unionWorks";
import { JOINT_SITE } from "../../../client/src/manager/DataCenter/rules/guildMine";
import { hoursOf as hoursOfMatch } from "../../../client/src/module/VQGuildGVG/rules";
import { ActivenessKind } from "../../../client/src/module/VQGuildTask/rules";
import { departures } from "../../../client/src/module/VQGuildMirage/rules";
import { TierKind, tiersOf, visitOn } from "../../../client/src/module/VQGuildWorldBoss/rules";
import {
  type ItemPair,
  VQGuildActiveRewardTbl,
  VQGuildBossSettingTbl,
  VQGuildEscortgoodsSettingTbl,
  VQGuildLevelTbl,
  VQGuildWeekTaskTbl,
  VQMirageCarGiftTbl,
  VQPetTbl,
} from "../../../client/src/tbl";
import {
  dayStart,
  SECONDS_PER_DAY,
  SECONDS_PER_HOUR,
  SECONDS_PER_WEEK,
  weekStart,
} from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { foundGuild, joinGuild, leaveGuild, LEFT_MAIL } from "../../guilds";
import type { Player } from "../../Player";
import { resetTime } from "../../resetTime";
import { setUpPlayer } from "../development";
import { hoursOf, hunterOf, lairOf, rowOf } from "../guildBoss/lair";
import { tierRow } from "../guildCompetition/week";
import { gainPoints, payEscortRanks } from "../guildEscort/ranks";
import { report } from "../guildWorld/reports";
import { chargesOf, explorerOf, worldOf } from "../guildWorld/state";
import { Caravan, powersOf, riderOf } from "../mirage/Caravan";
import { deliverMails } from "../mails";
import { addScore } from "../rankings";
import * as sandworm from "../sandworm/state";
import { gainGuildExp } from "./treasury";

loadTables();

/**
 * Rows of the mail table, as they stand in `mailCfgId`. `GOALS` is `LEFT_MAIL` itself, so the
 * week's goals and what a leaver is owed elsewhere can come under the same row.
 */
const [GOALS, MAP, MIRAGE] = [LEFT_MAIL, 5800, 5900];
const [BOSS_GUILDS, HEAVIEST_BLOWS] = [6503, 6504];
const [COMPETITION, NEW_DIVISION] = [6700, 6701];
const SANDWORM = 6200;
const { Exploration } = ActivenessKind;
/** Most of what the week's tasks give. */
const GUILD_COINS = 232;
/** Only the competition's pay for all has this item. */
const VOICES = 634;
/**
 * The item that the made-up fight reports give, so its stock shows how many of them were paid.
 */
const SPOILS = 401;
const BOSS_FELL = VQGuildBossSettingTbl.getCfg(1)!.bosskillmail;
const ESCORT_GUILDS = VQGuildEscortgoodsSettingTbl.guild_mail!;

/** Grows by the row of each mail that is sent to him. */
function mailsTo(player: Player): number[] {
  const rows: number[] = [];
  // Takes the place of the real `send`: from here on nothing goes out to this player, and records
  // other than mails are passed over.
  vi.spyOn(player, "send").mockImplementation((record) => {
    if (record instanceof OneMailBase) rows.push(record.mailCfgId);
  });
  return rows;
}

const [firstGift] = VQMirageCarGiftTbl.getAllCfg();

/**
 * The first filled place that is not the hero's. The seasoned sample must have one, or the tests
 * that use it fail here.
 */
const petOf = ({ data }: Player) =>
  data.deputyData.deputyPosArr
    .map(({ deputy }) => deputy)
    .find(({ id, cfgId }) => cfgId && id !== HERO_ID)!;

/** For all that the guild asks in a week, and on its map. */
function beActive(player: Player): void {
  // Day and week are both filled to the maximum, so no task is left half done.
  for (const { type, max } of VQGuildWeekTaskTbl.getAllCfg()) {
    player.data.activeData.numArr[type] = max;
    player.data.activeData.weekNumArr[type] = max;
  }
  addScore(player, eRankType.explorerScoreRank, 700);
}

/**
 * These two are the only members, so when both leave, nobody is left in the guild. The two weeks
 * pass before the accounts are set up.
 */
function guildOfTwo() {
  const { server } = freshStart();
  server.moveClock(2 * SECONDS_PER_WEEK);
  const [leader, mate] = ["阿满", "石敢"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned", cLv: 20, shipGrade: 80 }),
  );
  const guild = foundGuild(leader, "点灯人");
  joinGuild(mate, guild);
  return { server, guild, leader, mate };
}

test("what a member has reached in his guild's week and not claimed comes by mail", () => {
  const { server, guild, leader } = guildOfTwo();
  const monday = weekStart(server.now, resetTime()) + SECONDS_PER_WEEK;
  // He signs up on Sunday, and nobody of the guild looks at the mirage after its first car has left.
  const [first] = departures(monday - SECONDS_PER_DAY);
  // One minute before the first car leaves, so that he can still sign up for it.
  server.moveClock(first - 60 - server.now);
  const pet = petOf(leader);
  const kind = VQPetTbl.getCfg(pet.cfgId)!.type;
  expect(server.act(leader, eCmdType.unionMirageApply, [kind, pet.id])).toBeUndefined();
  // One short of the first gift: it becomes due only if the ride itself adds to his power.
  Object.assign(riderOf(leader), { power: firstGift.together_need - 1, weekTime: server.now });
  const mails = mailsTo(leader);
  // He is at it until the last moment.
  server.moveClock(monday - 5 - server.now);
  beActive(leader);
  Object.assign(worldOf(guild).camps[leader.username], { massCount: 2, massTime: server.now });
  server.moveClock(monday + 60 - server.now);
  server.beginDay(leader, true);
  server.act(leader, eCmdType.unionMirageRewardInfo);
  const own = mails.filter((row) => [GOALS, MAP, MIRAGE].includes(row));
  // The mirage's gifts, and the box that he has not opened on Sunday.
  expect(own.toSorted()).toEqual([GOALS, MAP, MAP, MIRAGE, MIRAGE]);
  // Read before the one mail is delivered, so the difference is what that mail holds.
  const coins = stockOf(leader.data, GUILD_COINS);
  deliverMails(leader, GOALS);
  // The steps for exploration are left out: their coins must not be in this mail.
  const steps = VQGuildActiveRewardTbl.getAllCfg().filter(({ type }) => type !== Exploration);
  const reached = [...VQGuildWeekTaskTbl.getAllCfg(), ...steps].flatMap(({ reward }) => reward);
  // After `beActive` each task and each remaining step counts as reached, so the expected sum is
  // taken from the whole tables.
  const due = reached.filter(([item]) => item === GUILD_COINS).map(([, count]) => count);
  expect(stockOf(leader.data, GUILD_COINS) - coins).toBe(due.reduce((sum, one) => sum + one));
});

test("whoever is sent away has his rewards by mail, and what he has gathered stays with the guild", () => {
  const { server, guild, leader, mate } = guildOfTwo();
  // Exactly what the first gift needs, so it is due without any ride.
  Object.assign(riderOf(mate), { power: firstGift.together_need, weekTime: server.now });
  Object.assign(worldOf(guild).camps[mate.username], { massCount: 2, massTime: server.now });
  beActive(mate);
  const mails = mailsTo(mate);
  leaveGuild(mate);
  expect(mails.toSorted()).toEqual([GOALS, MAP, MAP, MIRAGE]);
  // His own power is 0, and the guild's still holds what the mate brought. His return below must
  // neither lose it nor count it twice.
  expect(powersOf(leader)).toEqual([0, firstGift.together_need]);
  joinGuild(mate, guild);
  expect(powersOf(leader)).toEqual([0, firstGift.together_need]);
  leaveGuild(mate);
  // Leaving a second time adds nothing to the four mails of the first.
  expect(mails).toHaveLength(4);
});

test("whoever is sent away has what only a guild's member can fetch by mail, once, also if it comes later", () => {
  const { server, guild, mate } = guildOfTwo();
  const pet = petOf(mate);
  server.act(mate, eCmdType.unionMineOpen);
  // The command has to come first: the mine's state is looked up by its key and taken to be there.
  const { mine } = mate.states.entries.get("guildMine")!.value as { mine: unionMineData };
  const site = Object.values(mine.unionMineList).find(({ type }) => type !== JOINT_SITE)!;
  Object.assign(site, { petList: [pet], time: server.now });
  const fought = { reward: [[SPOILS, 5]] as ItemPair[], isWin: true };
  // Reported twice, now and again after he has left: each report must bring a mail of its own.
  report(mate, fought);
  // His pet waits at the mirage, and a car has brought boxes.
  const caravan = new Caravan(guild);
  caravan.data.time = dayStart(server.now, resetTime());
  caravan.data.boxs[1] = [[0, 3]];
  caravan.signUp(mate.data, pet, server.now);
  const mails = mailsTo(mate);
  const held = stockOf(mate.data, SPOILS);
  leaveGuild(mate);
  report(mate, fought);
  expect(mails.toSorted()).toEqual([LEFT_MAIL, MAP, MAP, MIRAGE]);
  deliverMails(mate, MAP);
  // Two reports of 5 each.
  expect(stockOf(mate.data, SPOILS)).toBe(held + 10);
  joinGuild(mate, guild);
  // Back in the guild, he tries to fetch by hand what the mails have already given him: reports,
  // boxes and the mine's yield.
  for (const { guid } of explorerOf(mate).reports)
    server.act(
      mate,
      eCmdType.slgFightInfoReward,
      [GuildFightInfoActionCode.ReadAndGetReward],
      [guid],
    );
  server.act(mate, eCmdType.unionMirageBox);
  server.act(mate, eCmdType.unionMineReward, [], [site.guid]);
  leaveGuild(mate);
  // Still four mails and the same 10 items, so neither the commands nor the second leaving have
  // paid again.
  expect([mails.length, stockOf(mate.data, SPOILS)]).toEqual([4, held + 10]);
});

test("whoever is sent away has the charges back of what his radar has found", () => {
  const { server, mate } = guildOfTwo();
  const [before] = chargesOf(mate);
  for (let search = 0; search < 3; search++) server.act(mate, eCmdType.unionSLGExplore);
  const found = Object.keys(explorerOf(mate).radarEvents).length;
  const [left] = chargesOf(mate);
  // Guards the last line: had the searches found nothing, a return of no charges would pass as
  // well.
  expect([found > 0, left < before]).toEqual([true, true]);
  leaveGuild(mate);
  // One charge for each find still open. If three searches have found two, he gets two back.
  expect(chargesOf(mate)[0]).toBe(left + found);
});

test("the share of the guild's new level waits for whoever stays off its map, and goes along with whoever leaves", () => {
  const { server, guild, mate } = guildOfTwo();
  gainGuildExp(guild, 10_000);
  // He does nothing for eight days. His gold is read only afterwards, so whatever is added comes
  // from leaving.
  server.moveClock(8 * SECONDS_PER_DAY);
  const before = mate.data.currency.GOLD;
  leaveGuild(mate);
  // The first level is where a guild begins and pays nothing. A guild at level 4 owes the rewards
  // of 2, 3 and 4.
  const risen = VQGuildLevelTbl.getAllCfg().filter(({ id }) => id > 1 && id <= guild.data.level);
  const jade = risen.flatMap(({ reward }) => reward ?? []).filter(([item]) => item === "GOLD");
  expect(risen).not.toEqual([]);
  expect(mate.data.currency.GOLD - before).toBe(jade.reduce((sum, [, count]) => sum + count, 0));
});

test("whoever leaves the guild on its boss's day has what his last blow makes him drop, and his place", () => {
  const { server, guild, mate } = guildOfTwo();
  const { begin, end } = hoursOf(server)!;
  server.moveClock(begin + 60 - server.now);
  // As much as the boss has health, so this one blow is enough to fell it.
  const harm = rowOf(guild).attribute.HP;
  // The fight is still under way when he leaves; leaving has to settle it, as the mail right after
  // shows.
  hunterOf(mate, guild).underWay = { guildId: guild.id, harm, since: server.now };
  const mails = mailsTo(mate);
  leaveGuild(mate);
  expect(mails).toContain(BOSS_FELL);
  server.moveClock(end - server.now);
  // This mail waits for the end of the boss's hours, long after he has gone.
  expect(mails).toContain(HEAVIEST_BLOWS);
});

test("a guild's place pays whoever has done something for it, also if he has left it, and not his next one's", () => {
  const { server, guild, leader, mate } = guildOfTwo();
  const { begin, end } = hoursOf(server)!;
  server.moveClock(begin + 60 - server.now);
  // Both are listened to before the mate leaves, so a payment at that moment would show too.
  const [own, others] = [leader, mate].map(mailsTo);
  for (const player of [leader, mate]) {
    gainPoints(player, 100);
    hunterOf(player, guild).own.harm = 100;
  }
  lairOf(guild).harm = 200;
  leaveGuild(mate);
  const newcomer = setUpPlayer(server, { account: "柳青", sample: "seasoned", cLv: 20 });
  const next = foundGuild(newcomer, "夜行船");
  joinGuild(mate, next);
  gainPoints(newcomer, 300);
  // Far ahead of the old guild's 200, but no member of the new one has done any harm himself. If
  // membership alone were enough, the newcomer would get the boss's mail and the mate a second
  // one.
  lairOf(next).harm = 1e12;
  const stranger = mailsTo(newcomer);
  payEscortRanks(server);
  server.moveClock(end - server.now);
  const places = [ESCORT_GUILDS, BOSS_GUILDS];
  const ofPlaces = (mails: number[]) => mails.filter((row) => places.includes(row));
  // The escort is paid before the boss's hours end, which gives the order. The newcomer has only
  // escort points and so only that mail.
  expect([own, others, stranger].map(ofPlaces)).toEqual([places, places, [ESCORT_GUILDS]]);
  // His letter names the guild, which is no longer his.
  const { calls } = vi.mocked(mate.send).mock;
  const letters = calls.flatMap(([record]) => (record instanceof OneMailBase ? [record] : []));
  // The mail's id is known only from the recorded call; reading the mail then sends its text.
  const { mailId } = letters.find(({ mailCfgId }) => mailCfgId === BOSS_GUILDS)!;
  server.act(mate, MailMsg.with({ type: MailAction.Read, mailIdArr: [mailId] }));
  const content = expect.stringContaining("“点灯人”");
  expect(mate.send).toHaveBeenCalledWith(expect.objectContaining({ content }));
});

test.each([
  { what: "is sent away", leavers: 1 },
  { what: "loses his guild", leavers: 2 },
])("whoever $what in the sandworm's hour has his part of the guild's thanks", ({ leavers }) => {
  const { server, guild, leader, mate } = guildOfTwo();
  const day = dayStart(server.now, resetTime()) + SECONDS_PER_DAY;
  const hour = visitOn(day, sandworm.startOf(guild));
  server.moveClock(hour.startTime + 60 - server.now);
  // Guild and mate both stand at exactly one interval of the first tier.
  const [{ pointInterval }] = tiersOf(sandworm.rowOf(guild).id, TierKind.Guild);
  sandworm.wormOf(guild).damage = pointInterval;
  const hunter = sandworm.hunterOf(mate);
  hunter.guildId = guild.id;
  hunter.own.harm = pointInterval;
  const mails = mailsTo(mate);
  // The mate comes first in the list, so he leaves in both cases; in the second the leader follows
  // and the guild is empty.
  for (const member of [mate, leader].slice(0, leavers)) leaveGuild(member);
  server.moveClock(hour.endTime + 60 - server.now);
  // The whole list is compared, so a second mail would fail as much as a missing one.
  expect(mails.filter((row) => row === SANDWORM)).toEqual([SANDWORM]);
});

test("whoever has fought in the week's competition and is sent away has his pay, and no second one when he comes back", () => {
  const { server, guild, leader, mate } = guildOfTwo();
  server.moveClock(weekStart(server.now) + SECONDS_PER_WEEK + SECONDS_PER_HOUR - server.now);
  const { fight, award } = hoursOfMatch(server.now, 1);
  server.act(leader, eCmdType.unionRankingCompetitionSignUp, [], [guild.id]);
  server.moveClock(fight - 3600 - server.now);
  expect(server.act(mate, eCmdType.unionRankingCompetitionUserSignUp)).toBeUndefined();
  // One minute before the award, so he leaves with his match fought and not yet paid.
  server.moveClock(award - 60 - server.now);
  const before = stockOf(mate.data, VOICES);
  // Counts from the fixed `before`, so each call gives the total so far. That is why the second
  // call must return the same count and not 0.
  const pay = () => {
    for (const mail of [LEFT_MAIL, COMPETITION]) deliverMails(mate, mail);
    return stockOf(mate.data, VOICES) - before;
  };
  leaveGuild(mate);
  const [[, count]] = tierRow(guild).reward.filter(([item]) => item === VOICES);
  expect(pay()).toBe(count);
  joinGuild(mate, guild);
  server.moveClock(award + 60 - server.now);
  expect(server.act(mate, eCmdType.unionRankingCompetitionUserSignUp)).toBeUndefined();
  // Nobody reads of its divisions before he has come to it.
  const newcomer = setUpPlayer(server, { account: "小鱼" });
  joinGuild(newcomer, guild);
  // Listened to from here until after the third match, the time in which the mail about the new
  // division has to come.
  const [known, unheardOf] = [leader, newcomer].map(mailsTo);
  server.moveClock(hoursOfMatch(server.now, 3).award + 60 - server.now);
  expect(pay()).toBe(count);
  expect([known, unheardOf].map((rows) => rows.includes(NEW_DIVISION))).toEqual([true, false]);
});
