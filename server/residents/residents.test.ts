/*
 * Tries out how residents live beside real players: their records and power, their guilds, their
 * talk, and what is left of it after a restart. Most tests make a fresh server, set up players,
 * let them act through the same commands as a client, move the clock and then read guilds, chat
 * lines or state. A command that is accepted gives undefined, a refused one gives a reason.
 * Restarts are played by replacing the server with its successor, after which players and guilds
 * have to be fetched anew.
 */
import { expect, test } from "vitest";
import { eCmdType, toJson } from "../../client/message/commands";
import { enumChatType, eUnionJob, GrowthLine, z7z8ChatType } from "../../client/message/enums";
import { ChatC2GS } from "../../client/message/game/ChatMsg";
import { EquipDisassembleMSG } from "../../client/message/game/UserEquipMsg";
import { lookOfPiece } from "../../client/src/module/VQFashion/rules/looks";
import { fightersIn } from "../../client/src/module/VQGuildGVG/rules";
import { wonderKinds } from "../../client/src/module/VQGuildWonder/rules/places";
import { linesPower } from "../../client/src/module/VQProp/growthLines";
import { VQFashionClothesTbl, VQGuildLevelTbl } from "../../client/src/tbl";
import {
  SECONDS_PER_DAY,
  SECONDS_PER_WEEK,
  timeOfDay,
  weekStart,
} from "../../client/src/utils/calendar";
import { freshStart } from "../../testing/bench";
import { stateAtLogin, successorOf } from "../../testing/server";
import { startGame } from "../../testing/startGame";
import { setUpPlayer } from "../features/development";
import { waitingAt } from "../features/guild/applications";
import { gainGuildExp, noteDonation, stockOf } from "../features/guild/treasury";
import { tierRow, weekOf } from "../features/guildCompetition/week";
import { linesIn, post, postLetter } from "../features/chat/lines";
import { REMARKS } from "../features/chat/sayings";
import { refreshPets } from "../features/pets/herd";
import type { GameServer } from "../GameServer";
import {
  allGuilds,
  findGuild,
  foundGuild,
  guildOf,
  joinGuild,
  leaveGuild,
  positionOf,
} from "../guilds";
import type { Player } from "../Player";
import { Refused } from "../refuse";
import { resetTime } from "../resetTime";
import { stateOf } from "../state";
import { catchUpResidents } from "./hours";

/**
 * A state of the tests' own, hung on residents in one test and on a guild in another, to see that
 * it is kept with its owner.
 */
const treasuryOf = stateOf("residentsTest", () => ({ coins: 0 }));
/**
 * The keys become one text, so a check for a part of a key searches all of them at once.
 */
const keysOf = (server: GameServer) => [...server.archive.store.read()].map(([key]) => key).join();

/** What docs/world.md expects of a lineup at this level. */
function usualPower(level: number): number {
  // One unit, and one more for each threshold reached. Level 10 has passed 3, 6 and 9, which makes
  // 4 units and 4 * 102 * (40 + 100 + 80) = 89,760.
  const units = 1 + [3, 6, 9, 15, 24].filter((from) => from <= level).length;
  return units * 102 * (40 + 10 * level + 0.8 * level ** 2);
}

test("residents of every level have their own names and the usual power; their guilds have room", () => {
  const { server } = freshStart();
  const records = server.residents.map(({ data }) => data);
  // The last begins at 88, not 90, because the strongest few share one starting level.
  expect([records[0].shipGrade, records.at(-1)?.shipGrade]).toEqual([3, 88]);
  expect(new Set(records.map(({ nickname }) => nickname)).size).toBe(150);
  const shares = records.map(({ combatPower, shipGrade }) => combatPower / usualPower(shipGrade));
  expect(shares.filter((share) => share < 0.5 || share > 1.3)).toEqual([]);
  for (const { members, data } of allGuilds(server)) {
    expect(members.length).toBeGreaterThan(5);
    // A level without a row counts as room for nobody, so it fails here instead of slipping
    // through.
    expect(members.length).toBeLessThan(VQGuildLevelTbl.getCfg(data.level)?.membercount ?? 0);
  }
  // A second server from the same start must draw the very same residents, down to each field.
  expect(freshStart().server.residents.map(({ data }) => data)).toEqual(records);
  // The numbers are copied out first, because the records belong to the living residents and a
  // refresh would change both sides of the comparison.
  const powers = records.map(({ combatPower }) => combatPower);
  server.residents.forEach(refreshPets);
  expect(records.map(({ combatPower }) => combatPower)).toEqual(powers);
});

test("compared with a resident, nobody finds a kind of growth that only players have", () => {
  const { server } = freshStart();
  server.moveClock(10 * SECONDS_PER_DAY);
  // Nobody is online, so the hourly doings have not run by themselves. This call makes up for the
  // ten days.
  catchUpResidents(server);
  // Guild is among the lines below, so it has to be somebody who is in one.
  const member = server.residents.findLast((one) => guildOf(one))!;
  const { Fashion, Title, Fate, Dog, Partner, Guild, Season, HorcruxFire } = GrowthLine;
  const lines = [Fashion, Title, Fate, Dog, Partner, Guild, Season, HorcruxFire];
  const missing = lines.filter((line) => linesPower([line], member.data) <= 0);
  // Names instead of numbers, so that a failure tells which kinds are missing.
  expect(missing.map((line) => GrowthLine[line])).toEqual([]);
  // Records that tell only of his look show him in the same clothes.
  const dressed = server.residents.find(({ seen }) => seen.skinCloth > 7002)!;
  expect(dressed.seen.job).toBe(
    lookOfPiece(VQFashionClothesTbl.getCfg(dressed.seen.skinCloth)!)?.id,
  );
});

test("a login does not make them", async () => {
  const { server } = await startGame();
  // Only what has been saved can be found in the store, so the look at its keys comes after this.
  server.save();
  expect(keysOf(server)).not.toContain("player:9");
});

test("they act by the players' rules, keep what they did, and get what a later feature gives once", () => {
  let { server } = freshStart();
  // A function, because the server is replaced below and the resident has to be taken from the
  // current one.
  const last = () => server.residents[149];
  const refusals = [
    server.act(last(), eCmdType.z7z8_buy, [1, 0, 1]),
    server.act(last(), eCmdType.z7z8_buy, [1, 0, 1]),
    server.act(last(), EquipDisassembleMSG.with({ equipIdArr: [1] })),
  ];
  // The first purchase is accepted, and undefined becomes NaN as a number. The same purchase again
  // is outdated, and the third asks for a piece that he does not have.
  expect(refusals.map(Number)).toEqual([NaN, Refused.Outdated, Refused.NoSuchEquip]);
  for (let start = 0; start < 2; start++) {
    server = successorOf(server);
    // The feature signs up anew after each restart, as it would in a real start. The coin stays at
    // 1 the second time, since the resident is known to have had it already.
    server.onResident("test", (resident) => treasuryOf(resident).coins++);
    expect([last().data.shopData.mpCount, treasuryOf(last()).coins]).toEqual([1, 1]);
  }
});

test("a guild that looks at whoever wants to come is not besieged; whom it sends away stays away", () => {
  const { server } = freshStart();
  const leader = setUpPlayer(server, { account: "阿甲", sample: "seasoned" });
  const guild = foundGuild(leader, "点灯人", { needReview: true });
  const waiting = () => waitingAt(guild).map(({ username }) => username);
  server.moveClock(4 * 3600);
  const first = waiting();
  // Exactly three, though four hours have passed and far more residents have no guild.
  expect(first).toHaveLength(3);
  // Zero turns the applicants down, all three in one command.
  server.act(leader, eCmdType.unionAgree, [0], [toJson(first)]);
  server.moveClock(2 * 3600);
  expect(waiting()).toHaveLength(2);
  // Two new ones have come two hours later, and neither is among those sent away.
  expect(waiting().filter((name) => first.includes(name))).toEqual([]);
});

test("the third guild of a town finds mates too, and the next one of who has left his to them", () => {
  const { server } = freshStart();
  const before = allGuilds(server).map(({ members }) => members.length);
  const found = (leader: Player, name: string) => foundGuild(leader, name, { combatLimit: 1e6 });
  const leaders = ["阿甲", "阿乙", "阿丙"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned" }),
  );
  const guilds = leaders.map((leader, at) => found(leader, `点灯人${at}`));
  server.moveClock(SECONDS_PER_DAY);
  // His first guild goes on with the residents who joined it, and he needs new mates for the next.
  leaveGuild(leaders[0]);
  const last = found(leaders[0], "又点灯");
  server.moveClock(SECONDS_PER_DAY);
  for (const { members } of [...guilds, last]) expect(members.length).toBeGreaterThan(5);
  // The guilds from before the players came stand first in the list, so the slice leaves out the
  // four new ones.
  const after = allGuilds(server).slice(0, before.length);
  // Older guilds may lose members to the new ones, but not without limit: one of 26 may shrink to
  // 10, one of 7 has to keep all 7.
  after.forEach(({ members }, at) =>
    expect(members.length).toBeGreaterThanOrEqual(Math.min(before[at], 10)),
  );
});

test("whoever has sent everybody away has company again after two weeks", () => {
  const { server } = freshStart();
  const leader = setUpPlayer(server, { account: "阿甲", sample: "seasoned" });
  const guild = foundGuild(leader, "点灯人", { combatLimit: 2e6 });
  const sentAway = new Set<Player>();
  const areBack = () => guild.members.some((one) => sentAway.has(one));
  // Forty hours of sending away whoever has come, so that a good number of residents have been
  // turned out once.
  for (let hour = 0; hour < 40; hour++) {
    server.moveClock(3600);
    for (const one of guild.members) {
      if (!one.isResident) continue;
      server.act(leader, eCmdType.unionKick, [], [one.username]);
      sentAway.add(one);
    }
  }
  server.moveClock(SECONDS_PER_DAY);
  // A day later the guild may have members again, but none of those who were sent away.
  expect(areBack()).toBe(false);
  server.moveClock(14 * SECONDS_PER_DAY);
  expect(areBack()).toBe(true);
});

test("two friends fight for their guild, whoever signs up first", () => {
  const { server } = freshStart();
  server.moveClock(30 * SECONDS_PER_DAY);
  const guild = allGuilds(server)[1];
  const friends = ["阿甲", "阿乙", "阿丙"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned", cLv: 14, shipGrade: 45 }),
  );
  for (const friend of friends) joinGuild(friend, guild);
  // Nine days after the start of this week is the third day of the next one. As that is more than
  // seven, the clock goes forward whatever day it is now.
  const wednesday = weekStart(server.now) + 9 * SECONDS_PER_DAY;
  server.moveClock(wednesday + timeOfDay(13) - server.now);
  for (const friend of friends)
    expect(server.act(friend, eCmdType.unionRankingCompetitionUserSignUp)).toBeUndefined();
  const lineup = weekOf(server).lineups[guild.id];
  // The smallest number of fighters that the tier of any guild allows. Whoever stands within so
  // many places of the lineup fights in each case.
  const fewest = Math.min(...allGuilds(server).map((one) => fightersIn(tierRow(one))));
  expect(lineup.slice(0, fewest)).toEqual(
    expect.arrayContaining(friends.map(({ username }) => username)),
  );
  // Nobody may fill two places, for instance as a resident chosen earlier and again on signing up.
  expect(new Set(lineup).size).toBe(lineup.length);
});

test("two friends find a place for their carts at the wonder of their choice", () => {
  const { server } = freshStart();
  const friends = ["阿甲", "阿乙"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned", cLv: 12 }),
  );
  const guild = foundGuild(friends[0], "点灯人");
  // The twelve strongest join before the friends do, so they have had the chance to take places at
  // the wonders.
  for (const resident of server.residents.slice(-12)) joinGuild(resident, guild);
  for (const friend of friends) {
    joinGuild(friend, guild);
    stateAtLogin(friend);
  }
  // Each kind is tried by both friends, and undefined for both means that neither found it full.
  for (const kind of wonderKinds)
    expect(friends.map((one) => server.act(one, eCmdType.unionWonderBuild, [kind]))).toEqual([
      undefined,
      undefined,
    ]);
});

test("mates have a word for it when they come, are raised, and at their guild's new level", () => {
  const { server } = freshStart();
  const leader = setUpPlayer(server, { account: "阿甲", sample: "seasoned" });
  const guild = foundGuild(leader, "点灯人");
  // The strongest resident without a guild, as he has to be free to join.
  const mate = server.residents.findLast((one) => !guildOf(one))!;
  joinGuild(mate, guild);
  server.act(leader, eCmdType.unionPosition, [eUnionJob.VPresident], [mate.username]);
  // The stock is filled up to what the first level asks for, so that a single point more brings
  // the guild to its new level.
  stockOf(guild).exp = VQGuildLevelTbl.getCfg(1)!.upgrade;
  gainGuildExp(guild, 1);
  // Remarks do not come at once; a quarter of a minute is enough for all three.
  server.moveClock(15);
  const said = linesIn(leader, enumChatType.family).map(({ msg }) => msg);
  // One line for each occasion, no more: a second remark from the same set would fail as much as
  // silence.
  for (const remarks of [REMARKS.joined, REMARKS.raised, REMARKS.level])
    expect(said.filter((text) => remarks.includes(text))).toHaveLength(1);
});

test("two mates have read their leader's notice", () => {
  const { server } = freshStart();
  const leader = setUpPlayer(server, { account: "阿甲", sample: "seasoned" });
  const guild = foundGuild(leader, "点灯人");
  // Three could comment, and two are expected to.
  for (const mate of server.residents.slice(-3)) joinGuild(mate, guild);
  const type = enumChatType.GuildNotice;
  server.act(leader, ChatC2GS.with({ type, msg: "八点见" }));
  server.moveClock(150);
  const [notice, ...comments] = linesIn(leader, type);
  // A comment points to its notice by the id after the bar, so both have to carry that of this
  // very notice.
  expect(comments.map(({ z7z8Str }) => z7z8Str)).toEqual(
    Array(2).fill(`${z7z8ChatType.Comment}|${notice.uuid}`),
  );
});

test("who gives the most to a guild of residents is its deputy after two weeks", () => {
  const { server } = freshStart();
  const [giver, idler] = ["阿甲", "阿乙"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned" }),
  );
  const guild = allGuilds(server)[1];
  for (const one of [giver, idler]) joinGuild(one, guild);
  const places = [1, 2].map(() => {
    // The gift is made before the clock moves, so it counts for the week that ends with this step.
    // The idler gives nothing.
    noteDonation(giver, 10);
    // To the next weekly reset exactly, which is not midnight but the hour at which the game's day
    // begins.
    server.moveClock(weekStart(server.now, resetTime()) + SECONDS_PER_WEEK - server.now);
    return [giver, idler].map(positionOf);
  });
  const { VPresident, elder, member } = eUnionJob;
  // One office at a time: elder after the first week, deputy after the second. Whoever gives
  // nothing stays a member.
  expect(places).toEqual([
    [elder, member],
    [VPresident, member],
  ]);
  // The number of deputies is still two, as at the guild's founding, so a resident has made room
  // for him.
  expect(guild.members.filter((one) => positionOf(one) === VPresident)).toHaveLength(2);
  const called = linesIn(giver, enumChatType.family).filter(({ msg }) =>
    REMARKS.honoured.includes(msg),
  );
  // Two honours were called out, one for each week, and both name the giver.
  expect(called.map(({ z7z8Str }) => z7z8Str.includes(giver.username))).toEqual([true, true]);
});

test("what players have said is remembered, however much the residents talk since", () => {
  const { server } = freshStart();
  const [player, friend] = ["阿甲", "阿乙"].map((account) => server.playerOf(account, 1));
  const [resident] = server.residents;
  joinGuild(resident, foundGuild(player, "点灯人"));
  const { GuildNotice, family, world, privateChat } = enumChatType;
  for (const type of [GuildNotice, family, world]) post(server, player, { type, msg: "八点见" });
  postLetter(friend, player, { msg: "八点见" });
  // More rounds than the fifty lines that are kept of a talk, so that old ones have to be dropped.
  for (let said = 0; said < 60; said++) {
    for (const type of [family, world]) post(server, resident, { type, msg: "汤呢" });
    postLetter(resident, player, { msg: "汤呢" });
  }
  const heard = [GuildNotice, family, world, privateChat].map((type) => linesIn(player, type));
  expect(heard.map(([{ msg }]) => msg)).toEqual(Array(4).fill("八点见"));
  // Of 61 lines in each talk 50 are left: the player's one and 49 of the resident's 60. The notice
  // stands alone, since nobody wrote below it.
  expect(heard.map(({ length }) => length)).toEqual([1, 50, 50, 50]);
});

test("a guild outlasts its founder and a restart, and goes with its last member", () => {
  let { server } = freshStart();
  const [founder, heir] = ["阿甲", "阿乙"].map((account) => server.playerOf(account, 1));
  const guild = foundGuild(founder, "新团");
  joinGuild(heir, guild);
  treasuryOf(guild).coins = 5;
  // The founder goes before the restart, so the guild is stored with the heir as its leader.
  leaveGuild(founder);

  server = successorOf(server);
  const kept = findGuild(server, guild.id);
  // The heir was the second player made. He is taken from the new server, as the old object
  // belongs to the one before; only his name can still be compared.
  expect([guildOf(server.players[1]) === kept, kept?.data.leader]).toEqual([true, heir.username]);
  expect(kept && treasuryOf(kept).coins).toBe(5);
  leaveGuild(server.players[1]);
  // Another restart shows that the guild is gone from what is stored, and not just from memory.
  server = successorOf(server);
  expect(findGuild(server, guild.id)).toBeUndefined();
  // The slash ends the id, so that guild 1 is not mistaken for guild 12. What features had stored
  // for the guild has to be gone as well.
  expect(keysOf(server)).not.toContain(`guild:${guild.id}/`);
});
