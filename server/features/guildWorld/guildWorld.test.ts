/*
 * Plays marches, rallies, golden pigs, clerks, fog and camps through on a server whose clock is
 * moved by hand. A test puts an event on the map, by addEvent or by letting the map fill itself,
 * sends an army or calls a rally, and moves the clock on. Then it reads worldOf for what the guild
 * shares and explorerOf for what one member has of his own. Tests built on guildOfTwo have only
 * players in the guild; those that start without idleResidents count on residents who act by
 * themselves.
 */
import { expect, test } from "vitest";
import { eCmdType, fromJson } from "../../../client/message/commands";
import {
  enumChatType,
  eUnionJob,
  FightRecordType,
  ServerCounter,
  slgMonsterType,
  unionSLGState,
  unionSLGType,
  z7z8ChatType,
} from "../../../client/message/enums";
import { ChatC2GS } from "../../../client/message/game/ChatMsg";
import { gridSize } from "../../../client/src/module/VQGuildWorld/rules/grid";
import { CAMP_RANGE } from "../../../client/src/module/VQGuildWorld/rules/targets";
import {
  VQGuildWorldExploreFixedTbl,
  VQGuildWorldMonsterTbl,
  VQGuildWorldUnlockFogTbl,
} from "../../../client/src/tbl";
import { dayStart, SECONDS_PER_DAY, timeOfDay } from "../../../client/src/utils/calendar";
import { freshStart } from "../../../testing/bench";
import { connectRival } from "../../../testing/commands";
import { stateAtLogin } from "../../../testing/server";
import { loadTables } from "../../../tables";
import { allGuilds, foundGuild, guildOf, joinGuild, leaveGuild, positionOf } from "../../guilds";
import type { Player } from "../../Player";
import { linesIn } from "../chat/lines";
import { setUpPlayer } from "../development";
import { findFightRecord } from "../fights";
import { learnerOf } from "../guildScience/learning";
import { recall, requireTarget, sendArmy } from "./armies";
import { cellNearCamp } from "./cells";
import { addEvent, populate, removeEvent } from "./events";
import { ralliesToday } from "./rallies";
import { explorerOf, renewStrength, worldOf } from "./state";

// The test.each further down reads a table while the tests are still being collected, before the
// body of any of them has run, so the tables have to be loaded here.
loadTables();

const { monster, ewaijiangli, jijie, mowu, xiezhu } = unionSLGType;
const GREAT_ONE = 21;
const CART = 23;
/** For one of them alone, at the first try. */
const TOO_STRONG = 13;

/** A guild of its own, without residents, whose members are as strong as the sample player. */
function guildOfTwo() {
  const { server } = freshStart({ idleResidents: true });
  const [leader, mate] = ["阿满", "石敢"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned" }),
  );
  const guild = foundGuild(leader, "点灯人");
  joinGuild(mate, guild);
  expect(positionOf(mate)).toBe(eUnionJob.member);
  return { server, guild, leader, mate };
}

/** Out, and back home again. */
function march(player: Player, guid: string): void {
  sendArmy(player, requireTarget(player, guid));
  // The way out, the fight and the way home must all fit into this one jump, because callers read
  // the reports and the world right after it.
  player.server.moveClock(4000);
}

test("what one member has wounded another beats, and both are paid for it", () => {
  const { guild, leader, mate } = guildOfTwo();
  const { guid } = addEvent(guild, { type: monster, cfgid: TOO_STRONG, spots: 2 })!;
  march(leader, guid);
  const { MonHps } = worldOf(guild).events[guid];
  // Health is kept in ten-thousandths, so a value strictly between 0 and 10,000 belongs to a
  // monster that was hit but not killed. Without one the next member would have nothing to build
  // on.
  expect(MonHps.some((left) => left > 0 && left < 10_000)).toBe(true);
  // The event leaves the map when it is beaten, which ends the loop. Nine marches are the limit,
  // so a foe that never falls fails the expectation below instead of hanging the test.
  for (let i = 0; i < 9 && worldOf(guild).events[guid]; i++) march(mate, guid);
  expect(explorerOf(mate).reports.at(-1)).toMatchObject({ isWin: true, eventGuid: guid });
  // Reports stand in the order they came: first the leader's own defeat, which brought him
  // nothing, then the one he got when his mate finished the monster, with his pay in invStr1.
  const [lost, helped] = explorerOf(leader).reports;
  expect([lost.isWin, lost.invStr, helped.invStr1 !== ""]).toEqual([false, "", true]);
});

test("where a resident calls, players find a seat until shortly before the rally sets off", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned", inGuild: true });
  const guild = guildOf(player)!;
  const { guid } = addEvent(guild, { type: jijie, cfgid: GREAT_ONE, spots: 3 })!;
  const captain = guild.members.find(({ isResident }) => isResident)!;
  expect(server.act(captain, eCmdType.unionSLGMass, [1, 0, 1], [guid])).toBeUndefined();
  const rally = Object.values(worldOf(guild).rallies).find(({ tagGuid }) => tagGuid === guid)!;
  server.moveClock(60);
  expect(server.act(player, eCmdType.unionSLGMassJoin, [1], [rally.guid])).toBeUndefined();
  // moveClock takes a span and not a time, so the distance from now is worked out first. This
  // stops one second before the rally sets off.
  server.moveClock(rally.endtime - 1 - server.now);
  expect(worldOf(guild).rallies[rally.guid].joinUsernames).toHaveLength(2);
});

test("residents who call ask a player by name, but not each time", () => {
  const { server } = freshStart();
  const { player } = connectRival(server, { account: "阿满", inGuild: true });
  const guild = guildOf(player)!;
  // The two captains call one after the other, so the second call already finds the player asked
  // by the first. That is why only the first inviteList names him.
  const asked = guild.members
    .filter(({ isResident }) => isResident)
    .slice(0, 2)
    .map((captain) => {
      const { guid } = addEvent(guild, { type: jijie, cfgid: GREAT_ONE, spots: 3 })!;
      server.act(captain, eCmdType.unionSLGMass, [1, 0, 1], [guid]);
      return Object.values(worldOf(guild).rallies).find(({ tagGuid }) => tagGuid === guid)!;
    });
  expect(asked.map(({ inviteList }) => inviteList)).toEqual([[player.username], []]);
});

test("where a player calls, residents leave the seats to his friends for the first half of the time", () => {
  const { server } = freshStart();
  const [captain, friend] = ["阿满", "石敢"].map((account) =>
    connectRival(server, { account, inGuild: true }),
  );
  const guild = guildOf(captain.player)!;
  const { guid } = addEvent(guild, { type: jijie, cfgid: GREAT_ONE, spots: 3 })!;
  captain.ask(eCmdType.unionSLGMass, [0, 0, 1], [guid]);
  const rally = Object.values(worldOf(guild).rallies).find(({ tagGuid }) => tagGuid === guid)!;
  // With this set, whoever joins has his seat at once; without it he would land on applyList and
  // wait for the captain.
  captain.ask(eCmdType.unionSetNoApplyJoin, [1], [rally.guid]);
  server.moveClock(25);
  expect(friend.ask(eCmdType.unionSLGMassJoin, [1], [rally.guid]).refusal).toBe(0);
  server.moveClock(25);
  // The captain is not among joinUsernames. One of the two seats went to the friend after 25
  // seconds, and the other has been filled in the 25 seconds since.
  expect(rally.joinUsernames).toHaveLength(2);
});

test("tired by their own marches, residents still come when a player calls; nobody takes his target", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned" });
  // Its few residents sleep in the evening.
  const guild = allGuilds(server).at(-1)!;
  joinGuild(player, guild);
  stateAtLogin(player);
  const drums = dayStart(server.now) + SECONDS_PER_DAY + timeOfDay(20, 30);
  // Lands 70 seconds before half past eight tomorrow evening. The call and the 30 seconds of
  // waiting below thus still come before that hour, with 40 seconds to spare.
  server.moveClock(drums - 70 - server.now);
  // No resident has an attack left, so those who apply below can only do so because a player
  // called.
  for (const mate of guild.members) if (mate.isResident) explorerOf(mate).attacks = [0, server.now];
  populate(guild);
  const [great] = Object.values(worldOf(guild).events).filter(({ type }) => type === jijie);
  server.act(player, eCmdType.unionSLGMass, [2, 0, 1], [great.guid]);
  const [rally] = Object.values(worldOf(guild).rallies);
  server.moveClock(30);
  expect(rally.applyList).toHaveLength(2);
  for (const mate of rally.applyList)
    server.act(player, eCmdType.unionSLGMassApplyAgree, [1], [rally.guid, mate]);
  const coming = worldOf(guild).rallies[rally.guid].joinUsernames;
  // Still 0 and not below it: coming to a player's rally takes nothing from a resident who has
  // nothing left.
  const left = coming.map((name) => explorerOf(server.findPlayer(name)!).attacks[0]);
  expect(left).toEqual([0, 0]);
  server.moveClock(drums - server.now);
  const own = Object.values(worldOf(guild).rallies).filter(({ isAuto }) => isAuto);
  // A single false says two things: exactly one rally has started by itself, and its target is not
  // the one the player had called for.
  expect(own.map(({ tagGuid }) => tagGuid === great.guid)).toEqual([false]);
});

test("the golden pigs come at their hours, have a count of their own, and stay for the next pat", () => {
  const { server, guild, leader, mate } = guildOfTwo();
  const pigs = () =>
    Object.values(worldOf(guild).events).filter(
      ({ type, cfgid }) =>
        type === monster && VQGuildWorldMonsterTbl.getCfg(cfgid)?.type === slgMonsterType.goldenPig,
    );
  guild.data.level = 8;
  const evening = dayStart(server.now) + 6 * SECONDS_PER_DAY + timeOfDay(18);
  // Stops five minutes before six in the evening, six days on. The 240 seconds below lead to one
  // minute before the hour, when no pig may be there yet, and the last 60 to the hour itself. The
  // regular round comes only every 180 seconds, so it is the alarm set for the beginning of the
  // activity that has them there in time.
  server.moveClock(evening - 300 - server.now);
  stateAtLogin(leader);
  server.moveClock(240);
  expect(pigs()).toEqual([]);
  server.moveClock(60);
  // Of copper, silver or gold, but none smaller than the guild can take on.
  for (const { cfgid } of pigs()) expect(VQGuildWorldMonsterTbl.getCfg(cfgid)?.level).toBe(7);
  const [pig] = pigs();
  const { attacks, pigAttacks } = explorerOf(leader);
  sendArmy(leader, requireTarget(leader, pig.guid));
  server.moveClock(120);
  const after = explorerOf(leader);
  // A march to a pig is paid from pigAttacks alone; the common count of attacks must stay as it
  // was.
  expect([after.attacks[0], after.pigAttacks[0]]).toEqual([attacks[0], pigAttacks[0] - 1]);
  expect(after.reports).toMatchObject([{ isWin: true, invStr: expect.stringContaining("232") }]);
  const [{ fightGuid }] = after.reports;
  expect(fromJson(findFightRecord(server, FightRecordType.GuildWorld, fightGuid)).roundMax).toBe(8);
  // Other monsters leave the map when they are beaten, but a pig stays, and the rally below needs
  // this same one as its target.
  expect(pigs()).toContainEqual(pig);

  server.settings.idleResidents = false;
  const call = server.act(leader, eCmdType.unionSLGMass, [0, 0, 1], [pig.guid]);
  const [{ guid }] = Object.values(worldOf(guild).rallies);
  server.act(leader, eCmdType.unionSetNoApplyJoin, [1], [guid]);
  expect([call, server.act(mate, eCmdType.unionSLGMassJoin, [1], [guid])]).toEqual([
    undefined,
    undefined,
  ]);
  const kind = z7z8ChatType.GuildMassInvite;
  const typed = { type: enumChatType.family, msg: "来\u202e打|猪" };
  // A card as a client might make it up, with its own text and numbers. Only its kind and the guid
  // of the rally are right.
  const forged = `${kind}|\u202e别的话|99|${guid}|9|9|9`;
  server.act(leader, ChatC2GS.with({ ...typed, z7z8Str: forged }));
  const { type, cfgID, mowuId } = worldOf(guild).rallies[guid];
  // The card that is stored takes its text from msg and its numbers from the rally. The mark that
  // turns the direction of writing is gone from the text, and so is the "|", which would shift all
  // the fields after it.
  const card = [kind, "来打猪", 2, guid, type, cfgID, mowuId].join("|");
  expect(linesIn(leader, enumChatType.family).at(-1)).toMatchObject({ z7z8Str: card });

  server.moveClock(400);
  for (const one of [leader, mate])
    expect(explorerOf(one).reports.at(-1)).toMatchObject({ mowuId: pig.cfgid, isWin: true });
  // The invitation goes when the rally is over, for the other members as well; this looks through
  // the mate's eyes for the very card that was found above.
  const left = linesIn(mate, enumChatType.family).filter(({ z7z8Str }) => z7z8Str === card);
  expect(left).toEqual([]);
});

test("a march to a pig that is called back on the next day brings no more than the day's own", () => {
  const { guild, leader } = guildOfTwo();
  const { id } = VQGuildWorldMonsterTbl.getAllCfg().find(
    ({ type }) => type === slgMonsterType.goldenPig,
  )!;
  const { guid } = addEvent(guild, { type: monster, cfgid: id, spots: 2 })!;
  const [whole] = explorerOf(leader).pigAttacks;
  const army = sendArmy(leader, requireTarget(leader, guid));
  expect(explorerOf(leader).pigAttacks[0]).toBe(whole - 1);
  // The new day fills the count up while the army is still out. Recalling gives the spent attack
  // back, which without a limit would make it whole + 1.
  renewStrength(leader, false);
  recall(guild, army);
  expect(explorerOf(leader).pigAttacks[0]).toBe(whole);
});

test("so many clerks a day leave their coins with a member, those he is under way to among them", () => {
  const { server, guild, leader } = guildOfTwo();
  const { id: cfgid } = VQGuildWorldMonsterTbl.getAllCfg().find(
    ({ type }) => type === slgMonsterType.clerk,
  )!;
  const goToClerk = () => {
    const { guid } = addEvent(guild, { type: monster, cfgid, spots: 2 })!;
    sendArmy(leader, requireTarget(leader, guid));
  };
  // The clock stands still here, so all ten are under way at once and none has reached his clerk.
  // The eleventh is refused on account of the marches alone.
  for (let i = 0; i < 10; i++) goToClerk();
  expect(goToClerk).toThrow("伙计兜里都空了");
  server.moveClock(900);
  const { reports } = explorerOf(leader);
  expect(reports.filter(({ isWin, invStr }) => isWin && invStr)).toHaveLength(10);
  // The ten are beaten by now and no army is out, yet the count holds until renewStrength begins a
  // new day.
  expect(goToClerk).toThrow("伙计兜里都空了");
  renewStrength(leader, false);
  goToClerk();
});

test("who lends a mate a hand on the map has helped in the guild", () => {
  const { guild, leader, mate } = guildOfTwo();
  march(leader, addEvent(guild, { type: xiezhu, cfgid: CART, owner: mate })!.guid);
  expect(leader.data.activeData.numArr[ServerCounter.GuildHelps]).toBe(1);
});

test("an extra reward is for every member; a beaten mist opens the next part of the country for all", () => {
  const { guild, leader, mate } = guildOfTwo();
  const extra = addEvent(guild, { type: ewaijiangli, cfgid: 30, owner: leader })!;
  march(leader, extra.guid);
  // Only the leader marched, but both have exactly one report, which carries the place of the
  // event.
  for (const one of [leader, mate])
    expect(explorerOf(one).reports).toMatchObject([{ isPrivate: true, point: extra.point }]);
  expect(explorerOf(leader).extraRewards[0]).toBe(1);
  const mist = addEvent(guild, { type: mowu, cfgid: 28, owner: leader })!;
  march(leader, mist.guid);
  expect(worldOf(guild).fog).toBe(2);
  expect(explorerOf(mate).reports.at(-1)?.invStr).toContain("GOLD");
});

test.each(VQGuildWorldExploreFixedTbl.getAllCfg())(
  "who is found for fog $fog_id knows the way into it",
  ({ fog_id, Explore_id }) => {
    const { guild, leader } = guildOfTwo();
    // The guild stands one step before the fog in question: for fog_id 3 it starts at 2, and
    // beating this foe must bring it to 3. The level is set to what that fog asks for.
    worldOf(guild).fog = fog_id - 1;
    guild.data.level = VQGuildWorldUnlockFogTbl.getCfg(fog_id)!.level;
    const { guid } = addEvent(guild, { type: mowu, cfgid: Explore_id, owner: leader })!;
    for (let i = 0; i < 9 && worldOf(guild).events[guid]; i++) march(leader, guid);
    expect(worldOf(guild).fog).toBe(fog_id);
  },
);

test("who has learned to march faster is, out and home, also to what the radar finds and close by", () => {
  const { server, guild, leader } = guildOfTwo();
  const secondsTo = (type: unionSLGType, cfgid: number) => {
    const { guid } = addEvent(guild, { type, cfgid, owner: leader })!;
    const army = sendArmy(leader, requireTarget(leader, guid));
    const out = army.endTime - army.startTime;
    // endTime belongs to the stage the army is in, so each turn jumps to the end of one stage.
    // When the loop ends, startTime and endTime are those of the way home.
    while (army.state !== unionSLGState.gohome) server.moveClock(army.endTime - server.now);
    const home = army.endTime - army.startTime;
    server.moveClock(home);
    return [out, home];
  };
  const ways = () => [...secondsTo(ewaijiangli, 30), ...secondsTo(monster, 1)];
  const before = ways();
  // Gives the ids "10041" to "10045". This has to stay between the two calls of ways, since the
  // first one is the measure for the second.
  learnerOf(leader).learned = [1, 2, 3, 4, 5].map((level) => `1004${level}`);
  // Four spans are compared, out and home for either target, and each must have become more than a
  // fifth shorter.
  for (const [at, seconds] of ways().entries()) expect(seconds).toBeLessThan(0.8 * before[at]);
});

test("nothing is found under the name of a mate's tent", () => {
  const { guild, leader, mate } = guildOfTwo();
  // A single draw would prove little, so a great many are taken, both to get a cell that does turn
  // up and to see that it no longer does.
  const finds = () => Array.from({ length: 3000 }, () => cellNearCamp(guild, leader));
  const [cell = 0] = finds();
  const [columns] = gridSize();
  // One column more than a full row is a step along the diagonal. With 100 columns and a range of
  // 2, cell 5000 would put the tent at 5000 - 202 = 4798, so that the cell lies at the far corner
  // of what the tent covers.
  worldOf(guild).camps[mate.username].point = cell - CAMP_RANGE * (columns + 1);
  expect(finds()).not.toContain(cell);
});

test("an event whose time is over waits for who is under way to it", () => {
  const { server, guild, leader } = guildOfTwo();
  const event = addEvent(guild, { type: monster, cfgid: 1, spots: 2, seconds: 3 })!;
  const late = addEvent(guild, { type: monster, cfgid: 1, spots: 2, seconds: 3 })!;
  const army = sendArmy(leader, requireTarget(leader, event.guid));
  server.moveClock(4);
  // Both events ended after three seconds. The alarm removed the late one, while isWanted kept the
  // other because an army is marching to it.
  expect(Object.keys(worldOf(guild).events)).toEqual([event.guid]);
  expect([army.state, worldOf(guild).events[late.guid]]).toEqual([
    unionSLGState.marching,
    undefined,
  ]);
  server.moveClock(60);
  expect([explorerOf(leader).reports.length, guildOf(leader)]).toEqual([1, guild]);
});

test.each([
  { state: unionSLGState.marching, doing: "comes too late for" },
  { state: unionSLGState.fighting, doing: "still fights with" },
])("who $doing a monster that somebody else beats has his strength back", ({ state }) => {
  const { server, guild, leader } = guildOfTwo();
  const { guid } = addEvent(guild, { type: monster, cfgid: 1, spots: 2 })!;
  const strength = () => explorerOf(leader).attacks[0];
  const whole = strength();
  const army = sendArmy(leader, requireTarget(leader, guid));
  expect(strength()).toBeLessThan(whole);
  // Second by second, so as not to jump past a short state such as the fight.
  while (army.state !== state) server.moveClock(1);
  removeEvent(guild, guid);
  server.moveClock(120);
  expect([strength(), explorerOf(leader).reports]).toEqual([whole, []]);
});

test("who changes his guild within the day has the rallies behind him that he had", () => {
  const { guild, mate } = guildOfTwo();
  // Looked up anew each time, since leaving and joining again may put another object under his
  // name.
  const camp = () => worldOf(guild).camps[mate.username];
  Object.assign(camp(), { massCount: 1, joinMassCount: 1, massRewards: [1] });
  leaveGuild(mate);
  joinGuild(mate, guild);
  // The second reward came by mail as he went.
  expect(camp()).toMatchObject({ massCount: 1, joinMassCount: 1, massRewards: [1, 2] });
  leaveGuild(mate);
  guild.server.moveClock(SECONDS_PER_DAY);
  joinGuild(mate, guild);
  expect(ralliesToday(guild, camp())).toMatchObject({ massCount: 0, massRewards: [] });
});

test("whoever asks for a place in a rally waits no longer than until the last is taken", () => {
  const { server, guild, leader, mate } = guildOfTwo();
  const others = ["柳青", "小满"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned" }),
  );
  for (const one of others) joinGuild(one, guild);
  server.settings.idleResidents = false;
  const { guid } = addEvent(guild, { type: monster, cfgid: 1, spots: 2 })!;
  server.act(leader, eCmdType.unionSLGMass, [0, 0, 1], [guid]);
  const [rally] = Object.values(worldOf(guild).rallies);
  for (const one of [mate, ...others])
    server.act(one, eCmdType.unionSLGMassJoin, [1], [rally.guid]);
  const admit = ({ username }: Player) =>
    server.act(leader, eCmdType.unionSLGMassApplyAgree, [1], [rally.guid, username]);
  admit(mate);
  // Nobody has set unionSetNoApplyJoin here, so all three had to ask. One seat is still free, and
  // the other two go on waiting in the order they came.
  expect(rally.applyList).toEqual(others.map(({ username }) => username));
  admit(others[0]);
  // The seats beside the captain went to the mate and the first of the others. The second was
  // never answered, but drops off the list because nothing is left to wait for.
  expect([rally.joinUsernames.length, rally.applyList]).toEqual([2, []]);
});

test("a rally whose captain is sent away in the middle of the fight costs nobody his strength", () => {
  const { server, guild, leader, mate } = guildOfTwo();
  server.settings.idleResidents = false;
  const { guid } = addEvent(guild, { type: monster, cfgid: 1, spots: 2 })!;
  const strength = () => [leader, mate].map((one) => explorerOf(one).attacks[0]);
  const whole = strength();
  server.act(leader, eCmdType.unionSLGMass, [0, 0, 1], [guid]);
  const [rally] = Object.values(worldOf(guild).rallies);
  server.act(leader, eCmdType.unionSetNoApplyJoin, [1], [rally.guid]);
  server.act(mate, eCmdType.unionSLGMassJoin, [1], [rally.guid]);
  const { armies } = worldOf(guild);
  while (armies[mate.username][guid].state !== unionSLGState.fighting) server.moveClock(1);
  // Makes sure that the strength was really spent; otherwise finding it whole at the end would
  // prove nothing.
  expect(strength()).not.toEqual(whole);
  leaveGuild(leader);
  expect([strength(), worldOf(guild).rallies]).toEqual([whole, {}]);
});
