/*
 * Moves the clock of a freshly started server over hours, days and weeks and checks what the
 * residents have done by then in rankings, guilds, contests and boss fights. `moveClock` takes a
 * span in seconds, so a target time is passed as its distance from `server.now`. Results are read
 * from a feature's state, from `standingsAmong` and `placeIn`, from mails or from a command's
 * answer. Many expectations are bands of places or shares, because the residents have to be
 * plausible rivals, not exact ones.
 */
import { expect, test, vi } from "vitest";
import { eCmdType } from "../../client/message/commands";
import { eRankType, GuildBossReward, unionSLGType } from "../../client/message/enums";
import type { OneMailData } from "../../client/message/game/MailMsg";
import { RankDataC2GS } from "../../client/message/game/RankMsg";
import { OpenRestrictGridC2GS } from "../../client/message/game/RestrictMsg";
import { unionSLGEvent } from "../../client/message/vq/unionWorld";
import { stagesOf } from "../../client/src/module/VQGuildBoss/rules";
import { gemsOf, mapOfLevel } from "../../client/src/module/VQGuildWorldCave/rules";
import { dueTiers, TierKind } from "../../client/src/module/VQGuildWorldBoss/rules";
import { FIND_POINTS } from "../../client/src/module/VQRestrictArea/rules";
import { RestrictAchieveTbl, RestrictAreaTbl, VQGuildWorldCaveShopTbl } from "../../client/src/tbl";
import { dayStart, SECONDS_PER_DAY, weekStart } from "../../client/src/utils/calendar";
import { TianTiMatchC2GS } from "../../client/message/game/TianTiMsg";
import { loadTables } from "../../tables";
import { freshStart } from "../../testing/bench";
import { connectRival } from "../../testing/commands";
import { stateAtLogin } from "../../testing/server";
import { drawRivals } from "../features/arena/rivals";
import { settleBout } from "../features/arena/duels";
import { currentSeason, deedsOf } from "../features/arena/standing";
import { isToday } from "../features/days";
import { setUpPlayer } from "../features/development";
import { computeFight } from "../features/fights";
import {
  hoursOf,
  hunterOf as bossHunterOf,
  lairOf,
  rowOf as rowOfBoss,
} from "../features/guildBoss/lair";
import { harmOf, lineupOf } from "../features/guildBoss/lineup";
import { powerOf } from "../features/guild/records";
import { signsOf } from "../features/guild/signIn";
import { isRunning } from "../features/guildEscort/cars";
import { caveOf } from "../features/guildCave";
import { donationCounts } from "../features/guildScience/research";
import { changePoints, endMatch, matchOf } from "../features/ladder/standing";
import { addScore, placeIn, standingsAmong } from "../features/rankings";
import { findsOfGuild } from "../features/restrictArea";
import { hunt } from "../features/sandworm/hunt";
import { hunterOf, rowOf } from "../features/sandworm/state";
import { allGuilds, guildOf, joinGuild, leaveGuild } from "../guilds";
import type { Player } from "../Player";
import { resetTime } from "../resetTime";
import { catchUpResidents } from "./hours";

loadTables();

const { travelDay, travelWeek, material1 } = eRankType;

test("nobody is first because the others only went out while he looked in", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  const monday = weekStart(server.now, resetTime()) + 14 * SECONDS_PER_DAY;
  // One minute into the week after next, when the daily and weekly lists have just begun.
  server.moveClock(monday + 60 - server.now);
  const types = [travelDay, travelWeek, material1];
  for (const type of types) addScore(player, type, 1);
  const places = () => types.map((type) => placeIn(player, type));
  // So soon after the start a single point is enough for the first place in all three lists.
  expect(places()).toEqual([1, 1, 1]);
  server.moveClock(SECONDS_PER_DAY / 2);
  // Only one list is asked for, yet at least two others must now be ahead of him in each of the
  // three.
  server.act(player, RankDataC2GS.with({ rankIdArr: [travelDay, 1, 100] }));
  expect(Math.min(...places())).toBeGreaterThan(2);

  server.moveClock(7 * SECONDS_PER_DAY);
  const { mails } = player.states.get("mails", () => ({ mails: [] as OneMailData[] }), player);
  // Takes the first number in the mail's text. A missing mail throws, and a text without digits
  // gives NaN, which fails the comparison too.
  const paid = (row: number) =>
    Number(/\d+/.exec(mails.find(({ mailCfgId }) => mailCfgId === row)!.content)?.[0]);
  expect(Math.min(...[4500, 4501, 7800].map(paid))).toBeGreaterThan(20);
});

test("the residents' carts go out on each day of an escort week, whoever looks in", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  // Goes on day by day until an escort week is running, whatever day the server starts on.
  while (!isRunning(server)) server.moveClock(SECONDS_PER_DAY);
  const midnight = dayStart(server.now) + SECONDS_PER_DAY;
  // One point puts him in the list. No command is sent before his place is read, so the others'
  // points must come from the clock alone.
  addScore(player, eRankType.carryCarRank, 1);
  server.moveClock(midnight - server.now);
  expect(placeIn(player, eRankType.carryCarRank)).toBeGreaterThan(50);

  // Three robberies a day, and with them one or two flags.
  server.moveClock(weekStart(server.now, resetTime()) + 7 * SECONDS_PER_DAY - 120 - server.now);
  // Read two minutes before the week ends, with nearly all of its robberies in the scores.
  const others = standingsAmong(server.residents, eRankType.carryCarRank);
  for (const points of [440, 540, 660]) {
    const share = others.filter(([, score]) => score > points).length / others.length;
    // The score stands in both tuples so that a failure names it. More than 5% and less than 60%
    // of the residents must be above each.
    expect([points, share > 0.05, share < 0.6], `${share}`).toEqual([points, true, true]);
  }
});

test("a guild's maze is searched, and its cave dug out, while its members are away; the week's mail is for whoever has opened a slab", () => {
  const { server } = freshStart();
  // The three part ways below: the walker opens slabs and stays, the leaver opens slabs and leaves
  // his guild, the sleeper opens none.
  const [walker, sleeper, leaver] = ["阿满", "小鱼", "石敢"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned", cLv: 12, inGuild: true }),
  );
  for (const one of [walker, sleeper, leaver]) {
    stateAtLogin(one);
    one.connection?.close();
  }
  server.moveClock(weekStart(server.now, resetTime()) + 7 * SECONDS_PER_DAY + 60 - server.now);
  for (const one of [walker, leaver]) {
    server.act(one, OpenRestrictGridC2GS.with({ layer: 0, x: 2, y: 1 }));
    server.act(one, OpenRestrictGridC2GS.with({ layer: 0, x: 1, y: 2 }));
  }
  const guild = guildOf(walker)!;
  guild.data.level = 5;
  server.act(walker, eCmdType.unionCave, [1, 1, 1]);
  const mailsOf = (player: Player, row = 2900) =>
    player.states
      .get("mails", () => ({ mails: [] as OneMailData[] }), player)
      .mails.filter(({ mailCfgId }) => mailCfgId === row);
  server.moveClock(5 * SECONDS_PER_DAY);
  // Leaving in the middle of the week brings him one mail of row 3200 at once, and none of row
  // 2900 when the week ends.
  leaveGuild(leaver);
  expect(mailsOf(leaver, 3200)).toHaveLength(1);

  // With what the first maze holds for himself, whoever searches it sees the week's last reward.
  server.moveClock(2 * SECONDS_PER_DAY - 120);
  // One minute is left of the week: 60 seconds in, then five days, then two days less 120 seconds.
  // The residents' deeds up to now have to be entered before the finds are added up.
  catchUpResidents(server);
  const found = allGuilds(server).map((guild) => findsOfGuild(guild).points);
  const [{ map_number, treasure }] = RestrictAreaTbl.rows;
  const points = found.reduce((sum, one) => sum + one, 0) / found.length;
  expect(points + map_number * treasure * FIND_POINTS).toBeGreaterThanOrEqual(
    RestrictAchieveTbl.rows.at(-1)!.achieve,
  );
  // And whoever digs as often as he can in six evenings opens the layer from which the stall sells all.
  const last = Math.max(...VQGuildWorldCaveShopTbl.getAllCfg().map(({ limit }) => limit));
  // The maps still to be dug, from the last but one layer down to the present one: with 10 as the
  // last and 7 reached, levels 9, 8 and 7. Each becomes the list of its gems' cells, and together
  // they must stay below 120, six evenings of twenty digs.
  const toDig = Array.from({ length: last - caveOf(guild).level }, (_, at) =>
    gemsOf(mapOfLevel(last - 1 - at)!).flatMap(({ cells }) => cells),
  );
  expect(toDig.flat().length).toBeLessThan(6 * 20);
  // This passes two week ends, the second a minute ago. The walker has opened nothing in the
  // second week, so his one mail is that of the first.
  server.moveClock(7 * SECONDS_PER_DAY + 120);
  expect(mailsOf(leaver)).toHaveLength(0);
  expect([mailsOf(walker).length, mailsOf(sleeper).length]).toEqual([1, 0]);
  // That of the eight tiers up to 950 points.
  const jade = mailsOf(walker)[0].bonus.currencyArr.find(({ key }) => key === "GOLD");
  expect(jade?.val).toBeGreaterThanOrEqual(38);
});

test("each resident of his guild signs in and gives on every day, also while the player is away", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned", inGuild: true });
  // The last minute of the third game day: a resident who had skipped this day would show an older
  // sign-in.
  const lateEvening = dayStart(server.now, resetTime()) + 3 * SECONDS_PER_DAY - 60;
  server.moveClock(lateEvening - server.now);
  // The player himself is left out, as he has neither signed in nor given anything.
  const residents = guildOf(player)!.members.filter(({ isResident }) => isResident);
  const done = residents.map((one) => [isToday(server, signsOf(one).time), donationCounts(one)[0]]);
  expect(done).toEqual(residents.map(() => [true, 1]));
});

test("whoever plays as usual is neither first nor last anywhere, in his first weeks", () => {
  const { server } = freshStart();
  const sunday = weekStart(server.now, resetTime()) + 14 * SECONDS_PER_DAY;
  server.moveClock(sunday - 60 - server.now);
  catchUpResidents(server);
  const [guild] = allGuilds(server);
  // What two visits a day come to.
  const usual: [eRankType, points: number, among?: readonly Player[]][] = [
    [eRankType.season, 700],
    [eRankType.trial_701, 959],
    [eRankType.wonderWeekA, 3100],
    [material1, 1],
    // Thirty picks that he has bought.
    [material1, 6],
    [eRankType.explorerScoreRank, 500, guild.members],
    [eRankType.petTower, 39],
    [eRankType.rogue, 20],
    [eRankType.town_601, 1675],
    [eRankType.sideLines, 69],
    // Two free attempts a day, in his fourth and in his ninth week.
    [eRankType.userWorldBossWeekRank, 11_600_000],
    [eRankType.userWorldBossWeekRank, 22_000_000],
  ];
  // Without a third entry he is measured against all residents, with one only against his guild.
  for (const [type, points, among = server.residents] of usual) {
    // Of equals, half have come to it before him.
    const better = standingsAmong(among, type).reduce(
      (sum, [, score]) => sum + (score > points ? 1 : score === points ? 0.5 : 0),
      0,
    );
    // Among 100 residents, 30 ahead and 10 level with him count as 35, which lies between 2 and
    // 60.
    const places = [among.length * 0.02, among.length * 0.6];
    expect([type, better >= places[0] && better <= places[1], better]).toEqual([
      type,
      true,
      better,
    ]);
  }

  // Behind the gate: three visits a day, in his second and in his fourth week.
  const { player, ask } = connectRival(server, { account: "阿满", cLv: 12, inGuild: true });
  const week = weekStart(server.now, resetTime());
  // His week's harm is written straight into his state, once small and once large, and his place
  // is read from the answer. `week` and `guildId` go with it, so that it counts for this week and
  // this guild.
  const placesAtGate = [3_000_000, 15_300_000].map((weekHarm) => {
    Object.assign(
      player.states.get("forbiddenLandVisitor", () => ({}), player),
      {
        ...{ week, weekHarm, guildId: guildOf(player)?.id },
      },
    );
    return ask(eCmdType.unionForbiddenLandBossRank, [1]).value2[2];
  });
  // Even the larger harm leaves him behind at least five, and the smaller still brings him ahead
  // of place 60.
  expect(placesAtGate[1], `${placesAtGate}`).toBeGreaterThan(5);
  expect(placesAtGate[0], `${placesAtGate}`).toBeLessThan(60);

  // A month later: in the second season his shelf has paid within days, and he has hunted on.
  vi.spyOn(server, "openedAt", "get").mockReturnValue(server.now - 45 * SECONDS_PER_DAY);
  // Only `openedAt` has changed, not the clock: the server now seems 45 days old.
  for (const [type, points] of [
    [eRankType.season, 650],
    [eRankType.bounties, 86],
  ]) {
    const better = standingsAmong(server.residents, type).filter(([, score]) => score > points);
    expect([type, better.length > 1 && better.length < 60, better.length]).toEqual([
      type,
      true,
      better.length,
    ]);
  }

  // After the last season's rows the first come again, and nobody is a beginner for it.
  vi.spyOn(server, "openedAt", "get").mockReturnValue(server.now - 213 * SECONDS_PER_DAY);
  const grown = standingsAmong(server.residents, eRankType.season).filter(
    ([, score]) => score > 1200,
  );
  expect(grown.length).toBeGreaterThan(1);
});

test("whoever beats his equals finds them again, and does not climb past the strongest for it, in arena and ladder", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned", cLv: 20 });
  const { data } = player;
  const power = server.residents[90].data.combatPower;
  // Power alone decides a bout here: he beats whoever has less than 1.15 times his own. With 100
  // he wins against 114 and loses against 116.
  const isWin = (rival: Player) => rival.data.combatPower < power * 1.15;
  const met = { arena: [] as Player[], ladder: [] as Player[] };
  const offered: number[] = [];
  for (let match = 0; match < 150; match++) {
    // Set anew in each round, so that every draw starts from the same power, whatever the calls
    // before it did.
    data.combatPower = power;
    const rivals = drawRivals(player);
    offered.push(...rivals.map((one) => one.data.combatPower / power));
    const [weakest] = rivals.toSorted((a, b) => a.data.combatPower - b.data.combatPower);
    // No attack command is sent, so the fight is counted by hand before the bout is settled.
    data.arenaData.seasonFights++;
    deedsOf(player).fights++;
    settleBout(player, weakest, isWin(weakest), "");
    met.arena.push(weakest);

    // One free match a round keeps the ladder from running out of attempts.
    data.tiantiData.free_count = 1;
    expect(server.act(player, new TianTiMatchC2GS())).toBeUndefined();
    const rival = server.findPlayer(matchOf(player).rival)!;
    changePoints(player, isWin(rival));
    endMatch(player, rival);
    met.ladder.push(rival);
  }
  // A share of 1 is a rival of exactly his power; more than three in ten must lie between 0.9 and
  // 1.1.
  const even = offered.filter((share) => Math.abs(share - 1) <= 0.1);
  expect(even.length / offered.length).toBeGreaterThan(0.3);
  const places = [eRankType.arena, eRankType.ladder].map((type) => placeIn(player, type));
  // Both places must lie from 11 to 89: beating equals neither leads to the top nor leaves him at
  // the bottom.
  expect(Math.min(...places), `${places}`).toBeGreaterThan(10);
  expect(Math.max(...places), `${places}`).toBeLessThan(90);
  // Nobody is met twice in a day, a friend no more than others.
  for (const rivals of [met.arena, met.ladder])
    expect(rivals.filter((one, at) => rivals.slice(at + 1, at + 6).includes(one))).toEqual([]);
});

test("in his third month only twelve are stronger: after a season's fights champions still stand above him", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned", cLv: 20 });
  const { data } = player;
  // The thirteenth from the end of the list, which leaves twelve residents after him.
  const power = server.residents.at(-13)!.data.combatPower;
  const isWin = (rival: Player) => rival.data.combatPower < power * 1.1;
  // Half of what the last season came to.
  data.arenaData.score = 1700;
  data.tiantiData.duan_exp = 600;
  deedsOf(player).fights = 500;
  const { end } = currentSeason(server);
  let places: number[] = [];
  // Five matches a day in each of the two contests until the season ends.
  for (; server.now < end; server.moveClock(SECONDS_PER_DAY)) {
    for (let match = 0; match < 5; match++) {
      data.combatPower = power;
      const [weakest] = drawRivals(player).toSorted(
        (a, b) => a.data.combatPower - b.data.combatPower,
      );
      data.arenaData.seasonFights++;
      settleBout(player, weakest, isWin(weakest), "");
      data.tiantiData.free_count = 1;
      expect(server.act(player, new TianTiMatchC2GS())).toBeUndefined();
      const rival = server.findPlayer(matchOf(player).rival)!;
      changePoints(player, isWin(rival));
      // Here the rival's ladder points move too, opposite to the player's, so the residents'
      // standings shift with his matches.
      changePoints(rival, !isWin(rival));
      endMatch(player, rival);
    }
    // Read before the clock moves on, so the last reading is still from within the season.
    places = [eRankType.arena, eRankType.ladder].map((type) => placeIn(player, type));
  }
  expect(Math.min(...places), `${places}`).toBeGreaterThan(1);
  expect(Math.max(...places), `${places}`).toBeLessThan(20);
});

test("before the treasure stands another rival each time, also for whoever is stronger than all", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned", cLv: 14 });
  const contest = player.states.get("treasureContest", () => ({ today: 0, rival: "" }), player);
  player.data.vq_treasurepot.extra = 5; // no burst holds one back
  const met = Array.from({ length: 6 }, () => {
    player.data.combatPower = 10 ** 8;
    player.data.vq_exploreChapterData.battleTimes += 30;
    // With the day's count back at zero and thirty more battles behind him, the next `settle` can
    // bring another rival.
    contest.today = 0;
    server.settle(player);
    // Read while the encounter is still open; the next command ends it.
    const { rival } = contest;
    server.act(player, eCmdType.encounterEnd, [0]);
    return rival;
  });
  expect(new Set(met).size, `${met}`).toBe(6);
});

test("three marches to the sandworm earn its first thanks, for a member of his guild's usual power", () => {
  const { server } = freshStart();
  for (const guild of allGuilds(server)) {
    const byPower = guild.members.toSorted((a, b) => a.data.combatPower - b.data.combatPower);
    // The one in the middle by power: of 30 members, the sixteenth weakest.
    const member = byPower[Math.floor(byPower.length / 2)];
    const { id: cfgid } = rowOf(guild);
    const event = Object.assign(new unionSLGEvent(), { type: unionSLGType.monster, cfgid });
    // He marches alone each time, and one tier reached after the three is enough.
    for (let march = 0; march < 3; march++) hunt([member], event, guild);
    const { harm } = hunterOf(member).own;
    expect(dueTiers(cfgid, TierKind.Personal, harm), guild.data.name).not.toEqual([]);
  }
});

test("whose mates are all residents sees every reward of the guild's boss for five fights of his own", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned", inGuild: true });
  server.moveClock(SECONDS_PER_DAY); // on one day in twelve his mates bring down one boss too few
  server.moveClock(hoursOf(server)!.end + 60 - server.now);
  const guild = guildOf(player)!;
  const { boss } = lairOf(guild);
  const { Hits, Kills, Help } = GuildBossReward;
  // His five fights are not fought but added to the hits; kills and help must be enough without
  // them.
  const done: [GuildBossReward, times: number][] = [
    [Hits, boss.beatCount + 5],
    [Kills, boss.killCount],
    [Help, bossHunterOf(player, guild).own.helpCount],
  ];
  // Compares with the last stage of each kind, so that an empty list means no reward is out of
  // reach.
  const beyondReach = done.filter(
    ([kind, times]) => times < stagesOf(kind, rowOfBoss(guild)).at(-1)!.need,
  );
  expect(beyondReach).toEqual([]);
});

test("before the guild's boss nobody stands high only for the strong shadows that he takes along", () => {
  const { server } = freshStart();
  const { player, ask } = connectRival(server, { account: "阿满", sample: "seasoned" });
  server.moveClock(hoursOf(server)!.begin + 60 - server.now);
  for (const guild of allGuilds(server)) {
    const byPower = guild.members.toSorted((a, b) => b.data.combatPower - a.data.combatPower);
    joinGuild(player, guild);
    // The two strongest members come along, and this team's computed harm is entered as his best
    // without a fight in the lair.
    const team = [byPower[0], byPower[1], player];
    bossHunterOf(player, guild).own.best = harmOf(computeFight(lineupOf(guild, team), 5));
    const { selfRank } = JSON.parse(ask(eCmdType.unionBossRank, [1]).value1[1]);
    // He leaves before the checks, so that the next round can put him in another guild.
    leaveGuild(player);
    expect(selfRank, guild.data.name).toBeGreaterThan(5);
    expect(selfRank, guild.data.name).toBeLessThan(90);
  }
});

test("a guild of residents keeps its place behind the gate when the first player joins it at the week's end", () => {
  const { server } = freshStart();
  const { player, ask } = connectRival(server, { account: "阿满", cLv: 12 });
  // One hour before the week ends, when the residents' work of the week is nearly complete.
  const sunday = weekStart(server.now, resetTime()) + 7 * SECONDS_PER_DAY - 3600;
  server.moveClock(sunday - server.now);
  const byPower = allGuilds(server).toSorted((a, b) => powerOf(b) - powerOf(a));
  // He joins the guild with the most power and has done nothing behind the gate, so its first
  // place must come from its residents.
  joinGuild(player, byPower[0]);
  expect(ask(eCmdType.unionForbiddenLandBossRank, [0]).value2[2]).toBe(1);
});
