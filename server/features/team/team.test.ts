/*
 * Plays team runs against a whole server in memory, with connected accounts that send commands and
 * a clock that stands still until a test moves it. A command goes in through a rival's ask, whose
 * refusal is 0 on success, or through server.act, which gives undefined on success and the
 * refusal's text otherwise. In what ask returns, value1 and value2 carry one entry before the
 * answer's own texts and numbers, so texts[0] is value1[1]. A run needs its steps in order: a
 * room, everybody ready, the clock moved on, waves reported as seen, and then the cards. Rooms,
 * standings and the rules' tables are also read or changed directly, to check a result or to force
 * a case.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { eCmdType, fromJson } from "../../../client/message/commands";
import { stockOf } from "../../../client/message/applyInventory";
import {
  eTeambattleType,
  eTeamLeaveReason,
  enumChatType,
  ExploreEventType,
  ServerCounter,
} from "../../../client/message/enums";
import { HERO_ID } from "../../../client/message/lineup";
import { ExploreMapInfo, ExploreSubLine } from "../../../client/message/game/ExploreMapMsg";
import { readCard } from "../../../client/message/vq/chatCards";
import {
  type ItemPair,
  VQExploreSideEventTbl,
  VQExploreSideEventTeamFightTbl,
  VQMapBossTbl,
  VQMonsterGroupTbl,
  VQTeamTreasureMonTbl,
} from "../../../client/src/tbl";
import { IDAllocator } from "../../../client/src/module/combat/logic";
import { dayStart, SECONDS_PER_DAY, SECONDS_PER_WEEK } from "../../../client/src/utils/calendar";
import { freshStart } from "../../../testing/bench";
import { connectRival, type Rival } from "../../../testing/commands";
import { stateAtLogin, successorOf } from "../../../testing/server";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { Refused } from "../../refuse";
import { resetTime } from "../../resetTime";
import { linesIn } from "../chat/lines";
import { currentLord, lordUnits } from "./lords";
import { isMatching } from "./matching";
import { findRoom, infoOf, type Room, roomOf } from "./rooms";
import { setGrade, standingOf } from "./standing";

const { elementLord, lingjing, subTeam } = eTeambattleType;

/** Three accounts in the hall of an easy dungeon, or of another kind. */
function inHall(goal = [lingjing, 1, 1]): { server: GameServer; mates: Rival[]; room: Room } {
  const { server } = freshStart();
  const mates = ["阿满", "柳青", "石敢"].map((account) =>
    connectRival(server, { account, cLv: 12, shipGrade: 40 }),
  );
  const [leader, invited, applicant] = mates;
  // The goal is type, land and depth, and the same three numbers go with the invitation below. The
  // room's GUID is the first text of the answer.
  const { GUID } = fromJson(leader.ask(eCmdType.teamCreate, goal).value1[1]);
  // The two mates come in by the two different ways, one invited and one applying, so each test
  // that starts here has passed through both.
  leader.ask(eCmdType.teamInvite, goal, [invited.player.username]);
  expect(invited.ask(eCmdType.teamAcceptInvite, [], [GUID]).refusal).toBe(0);
  applicant.ask(eCmdType.teamApply, [], [GUID]);
  expect(leader.ask(eCmdType.teamApplyJoin, [], [applicant.player.username]).refusal).toBe(0);
  server.moveClock(5);
  return { server, mates, room: findRoom(server, GUID)! };
}

test("each of a team sees what the others wear, their wings and a blade that no look covers too", () => {
  const { server, mates, room } = inHall();
  const { player } = mates[1];
  // With skinWeapon at 0 there is no look over the blade, so jobW has to come from skin2Weapon:
  // 7106 is expected, not 0.
  Object.assign(player.data, { skinCloth: 7508, skinWeapon: 0, skin2Weapon: 7106, skinWing: 7203 });
  const shown = infoOf(server, room).teamMembers.find((one) => one.username === player.username);
  expect(shown).toMatchObject({ job: 7508, jobW: 7106, skinWing: 7203 });
});

test("of two quick agreements for one seat the second hears that the team is full", () => {
  const { server, mates } = inHall();
  const [leader, ...others] = mates.map(({ player }) => player);
  const { GUID } = roomOf(leader)!;
  // This leaves two members on three seats. Both applicants apply while that seat is free, so two
  // valid applications wait when the leader agrees to them in turn.
  server.act(leader, eCmdType.teamKick, [], [GUID, others[0].username]);
  const applicants = ["阿梨", "小满"].map(
    (account) => connectRival(server, { account, cLv: 12, shipGrade: 40 }).player,
  );
  for (const one of applicants) server.act(one, eCmdType.teamApply, [], [GUID]);
  const agree = ({ username }: Player) =>
    server.act(leader, eCmdType.teamApplyJoin, [], [username]);
  // The first agreement fills the seat and gives undefined. The second finds three members and
  // gives the text that the team is full.
  expect(applicants.map(agree)).toEqual([undefined, "队伍已满，不能加入"]);
});

test("a run waits for nobody who is gone, and he finds his card after a restart", () => {
  const { server, mates, room } = inHall();
  const [leader, friend, lost] = mates;
  const { GUID } = room;
  for (const one of mates) one.ask(eCmdType.teamReady, [1], [GUID]);
  server.moveClock(2);
  lost.player.connection?.close();
  // From here on he counts as away, and only the other two report waves. He is still one of the
  // room's members, so the settlement makes a card for him too.
  lost.player.connection = undefined;

  const see = (wave: number) => {
    for (const one of [leader, friend]) server.act(one.player, eCmdType.teamWaveSeen, [wave]);
  };
  see(1);
  // The same choice is sent twice, first by a mate and then by the leader, so the refusal can only
  // come from who asks.
  expect(friend.ask(eCmdType.teamSelectRoute, [2, 1]).refusal).toBe("只有队长可操作");
  expect(leader.ask(eCmdType.teamSelectRoute, [2, 1]).refusal).toBe(0);
  server.moveClock(3);
  see(2);
  see(3);
  server.moveClock(30); // nobody chooses: chance does
  // A leave that comes too late is refused, and costs no card.
  expect(friend.ask(eCmdType.teamLeave, [], [GUID]).refusal).toBeTruthy();
  see(4);
  // The run is cleared away although the third member has not reported one wave. His card lives in
  // his own player state and does not need it.
  expect([room.run, room.isOfficial]).toEqual([null, false]);

  // Of two who reach for one card the later has another.
  const turn = ({ ask }: typeof leader) => ask(eCmdType.teamFanpai, [2, 0], [GUID]).value2;
  // Both ask for card 2. The friend comes first and has it; for the leader the search goes through
  // 2, 1, 2, 3 and stops at 1. The leading 1 is no card, and the last 0 says that the card was not
  // given up.
  expect([friend, leader].map(turn)).toEqual([
    [1, 2, 0],
    [1, 1, 0],
  ]);
  // His table was closed when he turned his card, so there is no open card left, though card 3
  // still lies there.
  expect(leader.ask(eCmdType.teamFanpai, [3, 0], [GUID]).refusal).toBeTruthy();

  // The successor carries on with the first server's state, so the player has to be looked up
  // anew: what the test holds of him belongs to the old server.
  const after = successorOf(server);
  after.moveClock(120);
  const back = after.findPlayer(lost.player.username)!;
  stateAtLogin(back);
  const before = standingOf(back).tickets;
  // Cards 2 and 1 were noted on his table when the others turned them, even while he was away.
  // Card 3 is the one left, so he gets what he asks for.
  expect(after.act(back, eCmdType.teamFanpai, [3, 0], [GUID])).toBeUndefined();
  // The ticket goes when the card is turned, not when the run ends, which is why the count is
  // taken just before. The grade 4 was entered at the settlement, under type, land and depth.
  expect([before - standingOf(back).tickets, standingOf(back).history[lingjing][1][1]]).toEqual([
    1, 4,
  ]);
});

test("whose phone sleeps holds the others up for one wave, and whoever is through may go", () => {
  const { server, mates, room } = inHall();
  const [leader, friend, sleeper] = mates;
  const { GUID } = room;
  for (const one of mates) one.ask(eCmdType.teamReady, [1], [GUID]);
  server.moveClock(2);
  const see = (wave: number, ...seers: Rival[]) => {
    for (const { player } of seers) server.act(player, eCmdType.teamWaveSeen, [wave]);
  };
  see(1, leader, friend);
  // Two of three have seen the wave, so the time for choosing has not begun yet.
  expect(room.run?.choosingSince).toBe(0);
  server.moveClock(181);
  leader.ask(eCmdType.teamSelectRoute, [2, 1]);
  server.moveClock(3);
  see(2, leader, friend);
  // The sleeper has seen neither wave, yet the third one is there. He has been waited for once,
  // and the second wave goes on with the two who report it.
  expect(room.run?.fightLine).toHaveLength(3);
  see(3, sleeper, leader, friend);
  leader.ask(eCmdType.teamSelectRoute, [4, 1]);
  server.moveClock(3);
  // He is there again, and the run waits for him.
  see(4, leader, friend);
  // The run is over but still in the room, as the sleeper has not reported wave 4. In the test
  // before, where the third member had no connection, it was already null at this point.
  expect(room.run?.isOver).toBe(true);

  const leave = () => leader.ask(eCmdType.teamLeave, [], [GUID]).refusal;
  // His open card is what holds him. Once he has turned it he may go, even with the run still in
  // the room.
  expect(leave()).toBeTruthy(); // not without his card
  leader.ask(eCmdType.teamFanpai, [1, 0], [GUID]);
  sleeper.ask(eCmdType.teamFanpai, [2, 0], [GUID]);
  expect(leader.ask(eCmdType.teamInvite, [lingjing, 1, 1], ["谁"]).refusal).toContain("没看完");
  const push = vi.spyOn(sleeper.player, "push");
  // He leaves as leader while the friend has not turned a card yet. The friend's table is his own,
  // so it outlasts the room and can still be used further down.
  expect(leave()).toBe(0);
  // His client shows the fight to its end for this reason only.
  const [, answer] = push.mock.calls.find(([command]) => command === eCmdType.teamLeave)!;
  expect(answer?.numbers).toEqual([eTeamLeaveReason.autoMatchFightEnd]);

  // In his next run other cards wait for him.
  const stranger = connectRival(server, { account: "云娘", cLv: 12, shipGrade: 40 });
  const next = fromJson(leader.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]).GUID;
  for (const one of [sleeper, stranger]) {
    leader.ask(eCmdType.teamInvite, [lingjing, 1, 1], [one.player.username]);
    one.ask(eCmdType.teamAcceptInvite, [], [next]);
  }
  server.moveClock(5);
  for (const one of [leader, sleeper, stranger]) one.ask(eCmdType.teamReady, [1], [next]);
  server.moveClock(2);
  // The check after this one rests on it: a card is kept from a mate's screen while his present
  // run is not over.
  expect(findRoom(server, next)?.run?.isOver).toBe(false);
  const heard = vi.spyOn(leader.player, "push");
  // The leader's table is still that of the old run, since a new one is laid only at a settlement.
  // GUID and time therefore match and the card is noted there, but it is not pushed to him while
  // he fights.
  expect(friend.ask(eCmdType.teamFanpai, [3, 0], [GUID]).refusal).toBe(0);
  expect(heard.mock.calls.map(([command]) => command)).not.toContain(eCmdType.teamFanpai);
});

/** Nobody stands against the first wave, and the run is lost with it. */
function weaken({ members }: Room): void {
  // With no fighters in the columns the grade is 0, which means no cards and a token that goes
  // back. It has to be done before the run starts.
  for (const member of members.values()) member.column = [];
}

/** All waves are fought, with nobody looking. */
function playRun({ server, mates, room }: ReturnType<typeof inHall>): void {
  for (const one of mates) one.ask(eCmdType.teamReady, [1], [room.GUID]);
  // There is no run before the clock has moved, so the first step is taken in any case. After that
  // it goes on until the room has cleared the run away, and 20 steps bound it should that not
  // happen. Each step is 200 seconds, longer than the 181 after which a sleeper no longer holds up
  // a wave.
  for (let step = 0; step < 20 && (step === 0 || room.run); step++) server.moveClock(200);
}

test("a token pays for one run, and comes back where none comes of it", () => {
  const hall = inHall();
  const { server, mates, room } = hall;
  const [leader, friend] = mates;
  const { GUID } = room;
  for (const { player } of mates) standingOf(player).tokens = 1;
  const layDown = (one: Rival) => one.ask(eCmdType.teamDouble, [], [GUID]).refusal;
  // One token doubles the run for the whole team, so a second one would be wasted and is refused.
  expect([layDown(leader), layDown(friend)]).toEqual([0, "这一趟已经有人用过罗盘了"]);
  /** How many merits each one's card holds. */
  const turn = () =>
    mates.map((one, at) => {
      // Each asks for a card of his own, 1, 2 or 3, so nobody is moved to another. The third text
      // of the answer, value1[3], is what the card has brought.
      const inv = fromJson(one.ask(eCmdType.teamFanpai, [at + 1, 0], [GUID]).value1[3]);
      return inv?.itemArr?.find(({ id }) => id === 241)?.num;
    });
  playRun(hall);
  // The leader alone has laid down a token, yet all three cards hold 13. The next run, without
  // one, gives 7 each.
  expect(turn()).toEqual([13, 13, 13]);
  server.moveClock(30);
  playRun(hall);
  expect(turn()).toEqual([7, 7, 7]);

  expect(layDown(friend)).toBe(0);
  server.moveClock(30);
  weaken(room);
  playRun(hall);
  // A grade of 0 hands the token from the run back to the room, and from there it returns to its
  // owner. The friend is at 1 again and can lay the same one down below.
  expect([room.run, standingOf(friend.player).tokens]).toEqual([null, 1]);

  expect(layDown(friend)).toBe(0);
  leader.ask(eCmdType.teamLeave, [], [GUID]);
  // The leader's token went into the doubled run. The friend's comes back as the room breaks up
  // before a run, and the third player has not used his.
  expect(mates.map(({ player }) => standingOf(player).tokens)).toEqual([0, 1, 1]);
});

test("a card without a ticket pays a resident once a day, too", () => {
  const hall = inHall([elementLord, 1, 1]);
  const [leader, ...others] = hall.mates;
  // Residents take their cards by an alarm, not by a command, and need a real player with an open
  // card as witness. Here that is the leader.
  for (const { player } of others) Object.defineProperty(player, "isResident", { value: true });
  const paid = () => {
    playRun(hall);
    hall.server.moveClock(30);
    const cards = fromJson(leader.ask(eCmdType.teamOnlineInfo).value1[3]);
    // He gives his card up: the 1 says so, and the 0 is then not checked as a card. Nothing is
    // paid and the goal is not noted for him, so what the test sees is the residents' own rule.
    leader.ask(eCmdType.teamFanpai, [0, 1], [hall.room.GUID]);
    hall.server.moveClock(30);
    return cards.map(([, , , inv]) => Boolean(fromJson(inv)?.itemArr?.length));
  };
  // The residents still turn their two cards the second time, but empty ones: the goal was noted
  // for each at his first card, and it is still the same day.
  expect([paid(), paid()]).toEqual([
    [true, true],
    [false, false],
  ]);
});

test("the token of a lost run comes back though its leader leaves before the others have seen it", () => {
  const { server, mates, room } = inHall();
  const [leader, friend] = mates;
  standingOf(friend.player).tokens = 1;
  friend.ask(eCmdType.teamDouble, [], [room.GUID]);
  weaken(room);
  for (const one of mates) one.ask(eCmdType.teamReady, [1], [room.GUID]);
  server.moveClock(2);
  // The leader alone reports the lost wave. A grade of 0 leaves him no card, so nothing keeps him
  // from leaving, and the room goes with him.
  server.act(leader.player, eCmdType.teamWaveSeen, [1]);
  expect(leader.ask(eCmdType.teamLeave, [], [room.GUID]).refusal).toBe(0);
  expect([findRoom(server, room.GUID), standingOf(friend.player).tokens]).toEqual([undefined, 1]);
});

test("the hall waits for whoever is away from his card, and after a minute goes on without him", () => {
  const hall = inHall();
  const { server, mates, room } = hall;
  const [leader, friend, lost] = mates;
  const { GUID } = room;
  playRun(hall);
  const { connection } = lost.player;
  lost.player.connection = undefined;
  leader.ask(eCmdType.teamFanpai, [1, 0], [GUID]);
  friend.ask(eCmdType.teamFanpai, [2, 0], [GUID]);
  server.moveClock(30);
  // Half a minute on he still has his seat, and the hall is not yet official. The four steps below
  // make a minute and a half in all.
  expect([room.isOfficial, room.members.size]).toEqual([false, 3]);
  for (let step = 0; step < 4; step++) server.moveClock(15);
  expect([room.isOfficial, room.members.size]).toEqual([false, 2]);
  lost.player.connection = connection;
  // He has no room any more, so team and run come from the copies kept with his card. The two
  // cards are those that the leader and the friend turned while he was away.
  const [team, run, cards] = lost.ask(eCmdType.teamOnlineInfo).value1.slice(1);
  expect([team !== "", run !== "", JSON.parse(cards).length]).toEqual([true, true, 2]);
  expect(lost.ask(eCmdType.teamFanpai, [3, 0], [GUID]).refusal).toBe(0);
});

test("whoever has lost his room while he was away hears why at his return, once", () => {
  const { server, mates, room } = inHall();
  const [leader, friend, sleeper] = mates;
  const connections = [friend, sleeper].map(({ player }) => player.connection);
  friend.player.connection = sleeper.player.connection = undefined;
  leader.ask(eCmdType.teamKick, [], [room.GUID, friend.player.username]);
  // The friend loses his room by a kick, the sleeper by being away for these 90 seconds. That
  // gives two different reasons to hear of.
  for (let step = 0; step < 6; step++) server.moveClock(15);
  expect(room.members.size).toBe(1);
  [friend, sleeper].forEach(({ player }, at) => (player.connection = connections[at]));
  // The second number of the answer is the reason he has missed. Asking takes it away, so the same
  // question gives 0 the next time.
  const missed = () =>
    [friend, sleeper].map((one) => one.ask(eCmdType.teamOnlineInfo).value2.at(2));
  const { kickOut, specialLeave } = eTeamLeaveReason;
  expect([missed(), missed()]).toEqual([
    [kickOut, specialLeave],
    [0, 0],
  ]);
});

/** How often he has helped others in this week. */
const helpsOf = ({ player }: Rival): number =>
  player.data.activeData.weekNumArr[ServerCounter.FightsHelped] ?? 0;

test("a leader who goes first takes nobody's card away, and who came without a ticket has helped", () => {
  const hall = inHall();
  const [leader, friend, helper] = hall.mates;
  const { GUID } = hall.room;
  standingOf(helper.player).tickets = 0;
  // Keys in the bag pay for a card as well as tickets do. Without emptying it he might still have
  // the price, and would not count as a helper.
  helper.player.data.bagData.itemArr = [];
  playRun(hall);
  // Helping is counted at the settlement, before anybody turns a card, so it does not depend on
  // what happens to the cards.
  expect(hall.mates.map(helpsOf)).toEqual([0, 0, 1]);
  expect(leader.ask(eCmdType.teamFanpai, [1, 0], [GUID]).refusal).toBe(0);
  const push = vi.spyOn(friend.player, "push");
  expect(leader.ask(eCmdType.teamLeave, [], [GUID]).refusal).toBe(0);
  // His client keeps the cards on the screen for this reason only.
  const [, answer] = push.mock.calls.find(([command]) => command === eCmdType.teamLeave)!;
  expect(answer?.numbers).toEqual([eTeamLeaveReason.autoMatchFightEnd]);
  // The room has gone with its leader. The card is found through the friend's own table and the
  // GUID it keeps, not through a room.
  expect(friend.ask(eCmdType.teamFanpai, [2, 0], [GUID]).refusal).toBe(0);
});

test("the lord on the map is talked round anew each day, until the next one comes", () => {
  const hall = inHall([elementLord, 1, 1]);
  const { server, mates, room } = hall;
  const [leader] = mates;
  const grade = () => standingOf(leader.player).history[elementLord];
  const turn = () =>
    mates.map((one, at) => {
      const inv = fromJson(one.ask(eCmdType.teamFanpai, [at + 1, 0], [room.GUID]).value1[3]);
      return (inv?.itemArr ?? []).length > 0;
    });
  playRun(hall);
  expect(grade()).toBeDefined();
  server.moveClock(SECONDS_PER_DAY);
  expect(grade()).toBeUndefined();
  // Yesterday's card takes nothing from today's.
  expect(turn()).toEqual([true, true, true]);
  server.moveClock(30);
  playRun(hall);
  expect(turn()).toEqual([true, true, true]);

  const next = VQMapBossTbl.getAllCfg().find(({ unlock_day }) => unlock_day > 2)!;
  server.moveClock((next.unlock_day - 1) * SECONDS_PER_DAY);
  // The hall has stayed open all the while. Its goal has to move on to the lord of the day, or the
  // team would be ready for one who is gone.
  expect(room.mainland).toBe(next.id);
});

test("whoever looks for mates as the next lord comes finds them, and him", () => {
  const { server } = freshStart();
  const { ask, player } = connectRival(server, { account: "阿满", cLv: 12, shipGrade: 40 });
  const next = VQMapBossTbl.getAllCfg().find(({ unlock_day }) => unlock_day > 1)!;
  const morning = dayStart(server.now, resetTime()) + (next.unlock_day - 1) * SECONDS_PER_DAY;
  // The clock stands two seconds before the change of day, so the search is begun for the old lord
  // and the match is made under the new one.
  server.moveClock(morning - 2 - server.now);
  expect(ask(eCmdType.teamAutoMatch, [elementLord, currentLord(server)!.id, 1]).refusal).toBe(0);
  // Steps of one second stop as soon as a resident has been matched. After 60 of them the test
  // goes on regardless, and fails at the room below if nobody was found.
  for (let second = 0; second < 60 && !server.residents.some(isMatching); second++)
    server.moveClock(1);
  ask(eCmdType.teamMatchAnswer, [1]);
  server.moveClock(10);
  expect(roomOf(player)?.mainland).toBe(next.id);
});

test("after the last lord's week the first comes again", () => {
  const openedAt = freshStart().server.now;
  const lords = [1, 8, 56, 57, 64, 113].map(
    (day) => currentLord({ openedAt, now: openedAt + (day - 1) * SECONDS_PER_DAY })?.id,
  );
  // Eight lords with a week each make a round of 56 days. Day 56 is the last of lord 8, day 57
  // starts again with lord 1, and day 113, which is 2 * 56 + 1, starts the third round.
  expect(lords).toEqual([1, 2, 8, 1, 2, 1]);
});

test("each week's lord is stronger than the last one, also when they come again", () => {
  const openedAt = freshStart().server.now;
  const levels = Array.from({ length: 32 }, (_, week) => {
    const now = openedAt + week * SECONDS_PER_WEEK;
    return lordUnits({ openedAt, now }, new IDAllocator())![0].level;
  });
  // Compared with a sorted copy the levels may stay equal from one week to the next, but may not
  // fall. The 32 weeks are four rounds of eight lords, so index 7 to 8 is the step into the second
  // round.
  expect(levels).toEqual(levels.toSorted((a, b) => a - b));
  expect([levels[7], levels[8], levels[31]]).toEqual([56, 59, 90]);
});

test.each<{ deed: string; ask: [number, number[], string[]]; left: string[] }>([
  { deed: "puts a friend out", ask: [eCmdType.teamKick, [], ["柳青"]], left: ["阿满"] },
  {
    deed: "looks no further",
    ask: [eCmdType.teamMatchState, [0, 0, 1], [""]],
    left: ["阿满", "柳青"],
  },
  { deed: "disbands the room", ask: [eCmdType.teamLeave, [], []], left: [] },
])("a leader who $deed while somebody is asked has his way", ({ ask, left }) => {
  const { server } = freshStart();
  const [leader, friend] = ["阿满", "柳青"].map((account) =>
    connectRival(server, { account, cLv: 12, shipGrade: 40 }),
  );
  const { GUID } = fromJson(leader.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]);
  leader.ask(eCmdType.teamInvite, [lingjing, 1, 1], [friend.player.username]);
  friend.ask(eCmdType.teamAcceptInvite, [], [GUID]);
  leader.ask(eCmdType.teamMatchState, [1, 0, 1], [GUID]);
  for (let second = 0; second < 60 && !server.residents.some(isMatching); second++)
    server.moveClock(1);
  const [command, value, texts] = ask;
  // The table of cases is written before any account exists, so it names the friend by account.
  // Here that becomes his username, which the commands take.
  const names = texts.map((name) => (name === "柳青" ? friend.player.username : name));
  expect(leader.ask(command as eCmdType.teamKick, value, [GUID, ...names]).refusal).toBe(0);
  // Time for whoever was being asked to answer, so that a late yes would show in the checks below.
  for (let second = 0; second < 8; second++) server.moveClock(1);

  const members = [...(findRoom(server, GUID)?.members.keys() ?? [])];
  const real = [leader, friend].filter(({ player }) => members.includes(player.username));
  // Residents may sit in the room too, so the two real players are picked out first. For the
  // leader who looks no further, the count of 2 at the end also shows that no resident has slipped
  // in.
  expect(real.map(({ player }) => player.account)).toEqual(left);
  expect([leader, friend].map(({ player }) => isMatching(player))).toEqual([false, false]);
  if (left.length === 2) expect(members).toHaveLength(2);
});

test("whoever may not go where a team goes hears where that is", () => {
  const { server } = freshStart();
  const leader = connectRival(server, { account: "阿满", cLv: 12, shipGrade: 40 });
  const novice = connectRival(server, { account: "柳青", shipGrade: 5 });
  const { GUID } = fromJson(leader.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]);
  expect(novice.ask(eCmdType.teamApply, [], [GUID]).refusal).toContain("竹溪·半盏");
});

test.each(["has been asked along", "has applied"])(
  "residents leave the seat of a friend who %s",
  (deed) => {
    const { server } = freshStart();
    const [leader, friend] = ["阿满", "柳青"].map((account) =>
      connectRival(server, { account, cLv: 12, shipGrade: 40 }),
    );
    const { GUID } = fromJson(leader.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]);
    leader.ask(eCmdType.teamMatchState, [1, 0, 1], [GUID]);
    // Two have been found, and are being asked.
    for (let second = 0; second < 60 && !server.residents.some(isMatching); second++)
      server.moveClock(1);
    const hasApplied = deed === "has applied";
    const { username } = friend.player;
    if (hasApplied) friend.ask(eCmdType.teamApply, [], [GUID]);
    else leader.ask(eCmdType.teamInvite, [lingjing, 1, 1], [username]);
    for (let second = 0; second < 20; second++) server.moveClock(1);
    // The leader and one resident: of the two who were found, one has given way, and the third
    // seat waits for the friend. Without that the room would be full, and his joining below
    // refused.
    expect(findRoom(server, GUID)?.members.size).toBe(2);
    const { refusal } = hasApplied
      ? leader.ask(eCmdType.teamApplyJoin, [], [username])
      : friend.ask(eCmdType.teamAcceptInvite, [], [GUID]);
    expect([refusal, findRoom(server, GUID)?.members.has(username)]).toEqual([0, true]);
  },
);

test("a letter that nobody has answered lies there again after a login, and each room has its own cries, which go with it", () => {
  const { server } = freshStart();
  const [leader, friend] = ["阿满", "柳青"].map((account) =>
    connectRival(server, { account, cLv: 12, shipGrade: 40 }),
  );
  const { GUID } = fromJson(leader.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]);
  const invite = () =>
    leader.ask(eCmdType.teamInvite, [lingjing, 1, 1], [friend.player.username]).refusal;
  const letters = () =>
    stateAtLogin(friend.player).filter(({ mType }) => mType === eCmdType.teamInviteLetter).length;
  expect([invite(), letters()]).toEqual([0, 1]);
  server.moveClock(60);
  // A letter runs out. A minute later a login no longer brings it, although nobody has refused it.
  expect(letters()).toBe(0);
  friend.player.connection = undefined;
  expect(invite()).toBe("他不在线，等他回来再请");

  const cry = () => leader.ask(eCmdType.teamPublishRecruit, [0, 0, 1], [GUID, ""]).refusal;
  expect([cry(), cry()]).toEqual([0, "招募太频繁，等会再来吧"]);
  leader.ask(eCmdType.teamLeave, [], [GUID]);
  const next = fromJson(leader.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]).GUID;
  // The second cry was refused a moment ago, and the clock has not moved since. That this one
  // passes shows that the wait belongs to the room, not to the player.
  expect(leader.ask(eCmdType.teamPublishRecruit, [0, 0, 1], [next, ""]).refusal).toBe(0);
  const cries = linesIn(friend.player, enumChatType.world).map(({ z7z8Str }) => readCard(z7z8Str));
  // Two cries were accepted, but the first went with its room, so a reader finds the new room's
  // alone.
  expect(cries.flatMap((cry) => cry?.data ?? [])).toEqual([{ guid: next }]);
});

test("residents ask a grown player along to where he has been of late", () => {
  const { server } = freshStart();
  const { player } = connectRival(server, { account: "阿满", cLv: 12, shipGrade: 40 });
  const push = vi.spyOn(player, "push");
  // Depths 1 and 2 of the same land both have a grade. The letter is expected to name 2, the
  // deeper one.
  for (const depth of [1, 2]) setGrade(standingOf(player).history, lingjing, 1, depth, 4);
  server.moveClock(1800);
  const letter = push.mock.calls.find(([command]) => command === eCmdType.teamInviteLetter);
  expect(letter?.[1]?.numbers?.slice(0, 3)).toEqual([lingjing, 1, 2]);
});

test("whoever wants to go alone has two letters of residents a day, each from somebody else", () => {
  const { server } = freshStart();
  const { player, ask } = connectRival(server, { account: "阿满", cLv: 12, shipGrade: 40 });
  const push = vi.spyOn(player, "push");
  const leaders: string[] = [];
  for (let time = 0; time < 3 * SECONDS_PER_DAY; time += 1800) {
    // Calls of earlier steps are forgotten, so a letter found here has come in this half hour and
    // its room can still be looked up for its leader.
    push.mockClear();
    server.moveClock(1800);
    const letter = push.mock.calls.find(([command]) => command === eCmdType.teamInviteLetter);
    const GUID = String(letter?.[1]?.texts?.[0] ?? "");
    if (!letter) continue;
    leaders.push(findRoom(server, GUID)!.leader);
    ask(eCmdType.teamRejectInvite, [], [GUID]);
  }
  // The first day of the game is a part of one.
  expect([6, 8]).toContain(leaders.length);
  expect(new Set(leaders).size).toBe(leaders.length);
});

test("a resident whom two players ask answers both", () => {
  const { server } = freshStart();
  const { username } = server.residents.at(-1)!;
  const asked = ["阿满", "柳青"].map((account) => {
    const leader = connectRival(server, { account, cLv: 12, shipGrade: 40 });
    const { GUID } = fromJson(leader.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]);
    expect(leader.ask(eCmdType.teamInvite, [lingjing, 1, 1], [username]).refusal).toBe(0);
    return { GUID, push: vi.spyOn(leader.player, "push") };
  });
  server.moveClock(15);
  // Joining or refusing both count as an answer. What may not happen is that a leader hears
  // nothing because the resident was busy with the other one.
  const answers = asked.map(
    ({ GUID, push }) =>
      findRoom(server, GUID)?.members.has(username) ||
      push.mock.calls.some(([command]) => command === eCmdType.teamRejectInvite),
  );
  expect(answers).toEqual([true, true]);
});

test("whoever does not answer a match three times is barred from the next", () => {
  const { server } = freshStart();
  const player = connectRival(server, { account: "阿满", cLv: 12, shipGrade: 40 });
  const match = () => player.ask(eCmdType.teamAutoMatch, [lingjing, 1, 1]).refusal;
  for (let time = 0; time < 3; time++) {
    expect(match()).toBe(0);
    server.moveClock(8);
    expect(player.ask(eCmdType.teamMatchAnswer, [0]).refusal).toBe(0);
  }
  // The three refusals lie within half a minute, well inside the hour in which they are added up,
  // and the third one sets the bar.
  expect(match()).toBeTruthy();
  // Nor does a room of his own look for others.
  const { GUID } = fromJson(player.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]);
  expect(player.ask(eCmdType.teamMatchState, [1, 0, 1], [GUID]).refusal).toBeTruthy();
  player.ask(eCmdType.teamLeave, [], [GUID]);
  server.moveClock(300);
  // The list of refusals was emptied when the bar was set, so after it he begins again from none.
  expect(match()).toBe(0);
});

test("the next room begins with the fighters whom a player has chosen in the last one", () => {
  const { mates, room } = inHall();
  const [{ player, ask }, friend] = mates;
  // Reads the room anew at each call, so the same function shows the column before a change, after
  // it, and in a later room.
  const column = (of = player) => roomOf(of)?.members.get(of.username)?.column;
  const ids = player.data.deputyData.deputyPosArr.map(({ deputy }) => deputy.id);
  const [, , third = 0] = column() ?? [];
  const other = ids.find((id) => !column()?.includes(id)) ?? 0;
  // The hero stands first by default, as the friend's column shows below. Exchanging places 0 and
  // 1 puts him second, and the next command puts the fighter from outside the column in the third
  // place.
  ask(eCmdType.teamPos, [0, 1], [room.GUID]);
  ask(eCmdType.teamPet, [2], [room.GUID, String(other)]);
  // A copy, so that the comparison with the next room does not rest on an array that belongs to
  // this one.
  const chosen = [...(column() ?? [])];
  expect(chosen).toEqual([expect.any(Number), HERO_ID, other]);
  ask(eCmdType.teamLeave, [], [room.GUID]);

  ask(eCmdType.teamCreate, [lingjing, 1, 1]);
  friend.ask(eCmdType.teamCreate, [lingjing, 1, 1]);
  expect([column(), column(friend.player)?.[0]]).toEqual([chosen, HERO_ID]);
  ask(eCmdType.teamLeave, [], [roomOf(player)?.GUID ?? ""]);

  // He has taken one of them out of his lineup since: another stands there.
  const { bagData, deputyData } = player.data;
  const leaver = deputyData.deputyPosArr.findIndex(({ deputy }) => deputy.id === other);
  const [{ deputy }] = deputyData.deputyPosArr.splice(leaver, 1);
  bagData.deputyBagData.deputyArr.push(deputy);
  ask(eCmdType.teamCreate, [lingjing, 1, 1]);
  // The choice is kept place by place: the first fighter and the hero stay where he put them. The
  // third place falls back to the one who stood there at the very start.
  expect(column()).toEqual([chosen[0], HERO_ID, third]);
});

test("the server keeps to seats, leaders, ready members and open dungeons", () => {
  const { server, mates, room } = inHall();
  const [leader, friend] = mates;
  const { GUID } = room;
  const seats = JSON.stringify(room.seats.toReversed());
  // Each has one thing wrong: a mate who acts as leader, twice, then seats with unknown names, a
  // land that he may not unlock, a card without a run, and a room that does not exist.
  const refusals = () => [
    friend.ask(eCmdType.teamFightPos, [], [seats]).refusal,
    friend.ask(eCmdType.teamKick, [], [GUID, leader.player.username]).refusal,
    leader.ask(eCmdType.teamFightPos, [], ['["x","y","z"]']).refusal,
    leader.ask(eCmdType.teamUnlockLingjing, [4]).refusal,
    leader.ask(eCmdType.teamFanpai, [1, 0], [GUID]).refusal,
    leader.ask(eCmdType.teamMatchState, [1, 0, 1], ["nowhere"]).refusal,
  ];
  expect(refusals().every(Boolean)).toBe(true);
  friend.ask(eCmdType.teamReady, [1], [GUID]);
  expect(friend.ask(eCmdType.teamPos, [0, 1], [GUID]).refusal).toBeTruthy();
  // The very seats that were refused from the friend are taken from the leader, so they were in
  // order and it was the sender that counted.
  expect(leader.ask(eCmdType.teamFightPos, [], [seats]).refusal).toBe(0);
  expect(room.seats).toEqual(JSON.parse(seats));
  expect(leader.ask(eCmdType.teamLeave, [], [GUID]).value2).toEqual([
    1,
    eTeamLeaveReason.specialLeave,
  ]);
  // Without a room, a run or an open card, team and run are empty texts, while the cards are still
  // a list, if an empty one.
  expect(friend.ask(eCmdType.teamOnlineInfo).value1).toEqual(["", "", "", "[]"]);
  expect(friend.ask(eCmdType.teamCreate, [elementLord, 7, 1]).refusal).toBeTruthy();
  const lord = currentLord(server)!.id;
  const create = (depth: number) =>
    friend.ask(eCmdType.teamCreate, [elementLord, lord, depth]).refusal;
  // Only the realm has depths: elsewhere each would pay anew.
  expect([create(2), create(1)]).toEqual([Refused.BadRequest, 0]);
});

test("a side line's run ends with the captain's share, once, and the line with it; a lost one is worth a help", () => {
  const { server } = freshStart();
  const captain = connectRival(server, { account: "阿满", cLv: 12, shipGrade: 40 });
  const { exploreMapList } = captain.player.data.exploreMapUserData;
  const line = VQExploreSideEventTbl.getAllCfg().find(
    ({ exploreSideType }) => exploreSideType === ExploreEventType.TeamChallenge,
  )!;
  const land = ExploreMapInfo.with({
    exploreMapId: line.geologyId,
    subLineArr: [ExploreSubLine.with({ subLineId: line.id })],
  });
  // The list is emptied in place, and this object becomes its one entry. The test reads
  // land.subLineFinishArr from it later, so the server has to work on the same object.
  exploreMapList.splice(0, exploreMapList.length, land);
  const event = line.exploreSideEventId;
  const play = () => {
    const { GUID } = fromJson(captain.ask(eCmdType.teamCreate, [subTeam, event, 1]).value1[1]);
    captain.ask(eCmdType.teamMatchState, [1, 0, 1], [GUID]);
    // Found, agreed, in the hall, and through its waves without anybody looking.
    for (let step = 0; step < 20 && findRoom(server, GUID); step++)
      server.moveClock(step < 8 ? 4 : 200);
    // The others have turned theirs.
    return [1, 2, 3].some((card) => !captain.ask(eCmdType.teamFanpai, [card, 0], [GUID]).refusal);
  };
  const { captain_reward, help_reward, monster_room_id } =
    VQExploreSideEventTeamFightTbl.getCfg(event)!;
  const shareOf = (reward: ItemPair[]) => reward.find(([key]) => key === 241)?.[1];
  const run = () => {
    const before = stockOf(captain.player.data, 241);
    expect(play()).toBe(true);
    return [stockOf(captain.player.data, 241) - before, land.subLineFinishArr];
  };
  const { monster_group } = VQTeamTreasureMonTbl.getCfg(monster_room_id)!;
  const last = VQMonsterGroupTbl.getCfg(monster_group.at(-1)!)!;
  const { attAdj } = last;
  // The table is shared by whatever runs after this test, so the value is put back even when an
  // expectation fails on the way.
  onTestFinished(() => void (last.attAdj = attAdj));
  // Only the last wave becomes too strong. The run is lost there, but the waves before it have
  // earned a grade above 0, so there is still a card, unlike in a run lost at its first wave.
  last.attAdj = 1_000_000;
  // The lost run pays the helper's share and leaves the line open, which is what allows a second
  // try for the same event.
  expect(run()).toEqual([shareOf(help_reward), []]);
  last.attAdj = attAdj;
  expect(run()).toEqual([shareOf(captain_reward), [line.id]]);
  // It was his own line both times, so neither run counts as help, not even the one that paid like
  // it.
  expect(helpsOf(captain)).toBe(0);
  // The finished line no longer allows a room for its event, so the captain's share cannot be had
  // twice.
  expect(captain.ask(eCmdType.teamCreate, [subTeam, event, 1]).refusal).toBe(
    Refused.ConditionUnmet,
  );
});
