/**
 * A run through a dungeon: wave after wave, with a choice of roads between them. The server fights
 * each wave as soon as the team could be there, and goes on once everybody who is there has seen it.
 */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { ActorType, eTeamLeaveReason, Positions } from "../../../client/message/enums";
import type { ActorInitParams } from "../../../client/message/fight/actorParams";
import { IDAllocator } from "../../../client/src/module/combat/logic";
import { makeMonstersInitParamsFromGroup } from "../../../client/src/module/combat/world";
import { type VQTeamTreasureMonTbl, VQTeamTreasureSetTbl } from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { transientState } from "../../state";
import { computeFight } from "../fights";
import { GROUPS, ROWS, unitsOf } from "../teamChallenge/fighters";
import { kindOf } from "./kinds";
import {
  allRooms,
  closeRoom,
  findRoom,
  matesIn,
  openSeats,
  requireLed,
  requireRoom,
  type Room,
  type Run,
  runInfo,
  roomOf,
  tellRoom,
} from "./rooms";
import { residentsTurn, settle } from "./settlements";

/**
 * Carries a team's run forward through alarms and the players' commands. `beginRun` puts the run
 * on its room and `fightWave` computes a whole wave at once and sends it out. `goOn` then follows
 * from whichever comes first: the last awaited report, the periodic check or the alarm; it leads
 * to a fork, the next wave or `endRun`. The last entry of `fightLine` tells where the run stands:
 * its first number is the road chosen there, its second the time of the fight, 0 until it is
 * fought. `room.step` makes sure that only the newest alarm counts.
 */
const WHOLE = 10_000;
/** Beside the board stand dogs and lamps, who never fall. */
const BOARD = Positions.NormalFightPosNum;
/** A screen that has not shown a wave by then is not waited for. */
const WAVE_SECONDS = 180;
/** With nobody watching, a wave takes so long. */
const UNWATCHED_SECONDS = 20;
/** So soon it is noticed that the last one who had not seen a wave is gone. */
const GONE_SECONDS = 5;
/** From a fork to the next wave. */
const WALK_SECONDS = 1;

/**
 * What an alarm carries. It names the room instead of holding it, so an alarm for a closed room
 * finds nothing and ends.
 */
interface Step {
  GUID: string;
  step: number;
}

type RoomHook = (room: Room) => void;

const hooksOf = transientState((_: GameServer) => ({
  over: [] as RoomHook[],
}));

/** Runs for each room that stays together after its run. */
export function onRunOver(server: GameServer, hook: RoomHook): void {
  hooksOf(server).over.push(hook);
}

const wavesOf = (server: GameServer, room: Room): VQTeamTreasureMonTbl =>
  kindOf(server, room.type).waves(room) ?? refuse(Refused.BadRequest);

/**
 * Does not check whether the team is complete or already under way; that is up to the caller. The
 * start message is built while `fightLine` is still empty, and the first wave is fought right
 * after it.
 */
export function beginRun(server: GameServer, room: Room): void {
  const run: Run = {
    fightLine: [],
    hps: [[], []],
    events: [],
    isWon: true,
    health: Array.from({ length: ROWS * GROUPS }, () => WHOLE),
    choosingSince: 0,
    doubleUser: room.doubleUser,
    harm: 0,
    seen: [],
    isOver: false,
  };
  room.run = run;
  // The token now belongs to the run. Left on the room, it would be given back by `returnToken`
  // when its user leaves or the room closes.
  room.doubleUser = "";
  const answer: Answer<eCmdType.teamFightStart> = {
    numbers: [1],
    texts: [room.GUID, toJson(runInfo(run))],
  };
  for (const mate of matesIn(server, room)) mate.push(eCmdType.teamFightStart, answer);
  run.fightLine.push([0, 0]);
  fightWave(server, room, run);
}

/** The road on which the team is. */
const lineOf = ({ fightLine }: Run): number => fightLine.findLast(([line]) => line > 0)?.[0] ?? 1;

function fightWave(server: GameServer, room: Room, run: Run): void {
  const wave = run.fightLine.length;
  // The road chosen last stays in force over later entries with 0: after [0, t], [2, t], [0, 0]
  // the team is still on road 2. Before any fork it is road 1.
  const line = lineOf(run);
  const { monster_group: groups, monster_group2: others } = wavesOf(server, room);
  // The second road has its own monsters only where `monster_group2` has an entry for this wave;
  // otherwise those of the first are used.
  const group = (line > 1 ? others : null)?.[wave - 1] ?? groups[wave - 1];
  const ids = new IDAllocator();
  const kind = kindOf(server, room.type);
  const leader = server.findPlayer(room.leader);
  const red =
    (leader && kind.enemies?.(leader, ids)) ?? makeMonstersInitParamsFromGroup(ids, group);
  const blue = standing(server, ids, room, run.health);
  // Without a limit of its own, the kind leaves the combat's rules as they are, since
  // `Object.assign` ignores an undefined source.
  const roundMax = kind.rounds?.(room);
  const {
    result,
    isWin: isBeaten,
    statistics,
  } = computeFight(
    { red, blue: [blue], rules: (combat) => void Object.assign(combat, roundMax && { roundMax }) },
    server.chance.int(0, 2 ** 31 - 1),
  );
  // In a kind that is a visit, even a beaten team counts as having won, so a defeat does not end
  // the run.
  const isWin = isBeaten || kind.isVisit === true;
  // Starts from 0, so a fighter missing from the last statistics counts as fallen.
  const left = Array.from({ length: ROWS * GROUPS }, () => 0);
  for (const { uid, lastHP, maxHP, unclampDamage } of statistics.at(-1)?.blue ?? []) {
    // Added before the check of the position, so the damage of dogs and lamps counts too.
    run.harm += unclampDamage;
    const unit = blue.find((one) => one.uid === uid);
    // Rounding up keeps a survivor above 0, which would mean fallen: 1 of 50,000 health is 0.2
    // ten-thousandths and becomes 1.
    if (unit && unit.pos < BOARD)
      left[unit.pos] = Math.ceil((Math.max(lastHP, 0) * WHOLE) / Math.max(maxHP, 1));
  }
  const waves = run.hps[line - 1];
  // Keeps the index equal to the wave when a road is entered late. If road 2 begins with wave 3,
  // two empty lists go in first and the result lands at index 2.
  while (waves.length < wave - 1) waves.push([]);
  waves[wave - 1] = left;
  // The time marks the wave as fought. It and the fields below must be set before the message is
  // built and before `isLast` and `gradeOf` read them.
  run.fightLine[wave - 1][1] = server.now;
  Object.assign(run, { health: left, isWon: isWin, seen: [] });
  const answer: Answer<eCmdType.teamFightWave> = {
    numbers: [wave, Number(isWin)],
    texts: [toJson(runInfo(run)), toJson({ ...result, statistics })],
  };
  const mates = matesIn(server, room);
  for (const mate of mates) mate.push(eCmdType.teamFightWave, answer);
  // Whoever has seen it first need not wait for his card.
  if (isLast(server, room, run)) settle(server, room, run, gradeOf(server, room, run));
  const isWatched = mates.some((mate) => mate.connection);
  later(server, room, isWatched ? WAVE_SECONDS : UNWATCHED_SECONDS);
}

/** Whoever has fallen in an earlier wave stays out, and a hero's dog and lamp with him. */
function standing(
  server: GameServer,
  ids: IDAllocator,
  { leader, seats, members }: Room,
  health: readonly number[],
): ActorInitParams[] {
  // A free seat stays in the list with an empty column, so that the groups keep the order of the
  // seats.
  const groups = seats.map((username) => ({
    username,
    column: members.get(username)?.column ?? [],
  }));
  const units = unitsOf(server, ids, groups, leader).flatMap((unit) => {
    const left = unit.pos < BOARD ? health[unit.pos] : WHOLE;
    return left > 0 ? [{ ...unit, health: left }] : [];
  });
  // Gathered after the fallen are taken out, so a hero without health no longer keeps his
  // companions in the fight.
  const heroes = new Set(units.filter(({ type }) => type === ActorType.Hero).map(teamOf));
  return units.filter((unit) => unit.pos < BOARD || heroes.has(teamOf(unit)));
}

const teamOf = ({ team = 0 }: ActorInitParams): number => team;

/**
 * Raising `step` also cancels the alarm before it. If a wave set step 4 and the team moves on
 * early, the next call sets 5, and the alarm with 4 returns without effect.
 */
function later(server: GameServer, room: Room, seconds: number): void {
  ring(server, server.now + seconds, { GUID: room.GUID, step: ++room.step });
}

/** On from the last wave: to a fork, to the next wave, or home. */
function goOn(server: GameServer, room: Room, run: Run): void {
  const wave = run.fightLine.length;
  const { route_map: forks } = wavesOf(server, room);
  // Comes before the search for a fork, so no road is offered after a lost or final wave.
  if (isLast(server, room, run)) return endRun(server, room, run);
  if (!forks.some(([after]) => Number(after) === wave)) {
    run.fightLine.push([0, 0]);
    return fightWave(server, room, run);
  }
  run.choosingSince = server.now;
  for (const mate of matesIn(server, room))
    mate.push(eCmdType.teamSelectTime, { numbers: [server.now] });
  // A connected leader gets the time to choose and one second more; otherwise the alarm picks a
  // road at random after one second.
  const isLed = server.findPlayer(room.leader)?.connection !== undefined;
  later(server, room, isLed ? (VQTeamTreasureSetTbl.choose_time ?? 0) + 1 : 1);
}

/** `side` is 0 left, 1 right. What waits at the fork does the whole team good. */
function choose(
  server: GameServer,
  room: Room,
  run: Run,
  side: number,
): Answer<eCmdType.teamSelectRoute> {
  const { route_map: forks, route_event: events } = wavesOf(server, room);
  const fork = forks.findIndex(([after]) => Number(after) === run.fightLine.length);
  const [relief = 0] = events?.[fork] ?? [];
  // With a relief of 2,000, 9,000 becomes 10,000 and not 11,000. A fallen fighter rises from 0 to
  // 2,000 and so stands in the next wave.
  run.health = run.health.map((left) => Math.min(left + relief, WHOLE));
  run.events.push(fork);
  // With this back at 0 and a new entry whose time is 0, the next alarm fights the wave instead of
  // choosing again.
  run.choosingSince = 0;
  run.fightLine.push([side + 1, 0]);
  return {
    numbers: [run.fightLine.length, side],
    texts: [toJson(run.fightLine)],
  };
}

const isLast = (server: GameServer, room: Room, { fightLine, isWon }: Run): boolean =>
  !isWon || fightLine.length >= wavesOf(server, room).route_number;

/** From 1; 0 is none. */
function gradeOf(server: GameServer, room: Room, { fightLine, isWon }: Run): number {
  // A lost wave is not counted. With `minScore` 3, 6, 9 and the seventh wave lost, six are won and
  // the grade is 2.
  const won = fightLine.length - Number(!isWon);
  return wavesOf(server, room).minScore.findLastIndex((waves) => won >= waves) + 1;
}

function endRun(server: GameServer, room: Room, run: Run): void {
  const grade = gradeOf(server, room, run);
  residentsTurn(server, room, matesIn(server, room));
  // Cleared only after the grade and the residents' turn, but before the room closes or reopens,
  // so that `tellLeaving` and `tellRoom` no longer see a run.
  room.run = null;
  const { autoMatchFightEnd, fightFail } = eTeamLeaveReason;
  // The kind's own ending goes first, then that of a matched room. Without either, the room stays
  // together for another run. A grade of 0 turns the reason for closing into `fightFail`.
  const reason = kindOf(server, room.type).endsWith ?? (room.isMatched && autoMatchFightEnd);
  if (reason) return closeRoom(server, room, grade > 0 ? reason : fightFail);
  openSeats(server, room);
  tellRoom(server, room);
  for (const hook of hooksOf(server).over) hook(room);
}

/**
 * The order of the cases matters: at a fork the last wave already has its time, so without the
 * first test the run would go on as if the wave had only just been shown.
 */
const ring = alarm("teamRun", (server, { GUID, step }: Step) => {
  const room = findRoom(server, GUID);
  const run = room?.run;
  if (!room || !run || room.step !== step) return;
  if (run.choosingSince > 0) takeRoad(server, room, run, server.chance.int(0, 1));
  else if (run.fightLine.at(-1)?.[1] === 0) fightWave(server, room, run);
  else {
    // A phone that was put away keeps its line.
    run.asleep = matesIn(server, room)
      .filter(({ connection, username }) => connection && !run.seen.includes(username))
      .map(({ username }) => username);
    goOn(server, room, run);
  }
});

export function runs(server: GameServer): void {
  server.onCommand(eCmdType.teamWaveSeen, waveSeen);

  // Covers an awaited player who disconnects, since no further report would then move the run on.
  server.schedule.every("teamRuns", GONE_SECONDS, () => {
    for (const room of allRooms(server)) {
      const { run } = room;
      const isFought = run !== null && run.choosingSince === 0 && run.fightLine.at(-1)?.[1] !== 0;
      // At least one must have seen the wave. Otherwise a team without any connection, for which
      // nobody is waited, would skip its `UNWATCHED_SECONDS`.
      if (isFought && run.seen.length > 0 && !isWaiting(server, room, run)) goOn(server, room, run);
    }
  });

  server.onCommand(eCmdType.teamRecommendSelectRoute, recommendSelectRoute);
  server.onCommand(eCmdType.teamSelectRoute, selectRoute);
}

function runOf(player: Player): [Room, Run] {
  const room = requireRoom(player);
  return [room, room.run ?? refuse(Refused.Outdated)];
}

/**
 * The chooser gets the road as his reply and is left out of the push; when the alarm chooses,
 * there is no chooser and all mates are told.
 */
function takeRoad(server: GameServer, room: Room, run: Run, side: number, chooser?: Player) {
  const answer = choose(server, room, run, side);
  for (const mate of matesIn(server, room))
    if (mate !== chooser) mate.push(eCmdType.teamSelectRoute, answer);
  // The wave comes after the reply, and once the team has walked there.
  later(server, room, WALK_SECONDS);
  return answer;
}

/**
 * Only connected mates are waited for. If one has seen the wave, one is asleep and one is offline,
 * the team goes on.
 */
const isWaiting = (server: GameServer, room: Room, { seen, asleep = [] }: Run): boolean =>
  matesIn(server, room).some(
    ({ connection, username }) => connection && ![...seen, ...asleep].includes(username),
  );

const waveSeen: CommandHandler<eCmdType.teamWaveSeen> = (player, [wave]) => {
  const { server } = player;
  const room = roomOf(player);
  const run = room?.run;
  // Late or repeated reports are dropped silently, not refused, as the run may have moved on
  // without this player.
  if (!room || !run || run.choosingSince > 0 || wave !== run.fightLine.length) return;
  // During the walk from a fork the coming wave is already entered but not fought, so a report
  // naming it must not count.
  if (run.fightLine[wave - 1][1] === 0) return;
  if (!run.seen.includes(player.username)) run.seen.push(player.username);
  // He is awaited again from the next wave on; for this one he is already in `seen`.
  run.asleep = run.asleep?.filter((username) => username !== player.username);
  if (!isWaiting(server, room, run)) goOn(server, room, run);
};

const recommendSelectRoute: CommandHandler<eCmdType.teamRecommendSelectRoute> = (
  player,
  [wave, side],
) => {
  const [room, run] = runOf(player);
  // The wave named is the one to come: at a fork after wave 3 it must be 4. The proposal is only
  // passed on and changes nothing in the run.
  if (!run.choosingSince || wave !== run.fightLine.length + 1) refuse(Refused.Outdated);
  const answer: Answer<eCmdType.teamRecommendSelectRoute> = {
    numbers: [wave, wholeNumber(side, 0, 1)],
    texts: [player.username],
  };
  for (const mate of matesIn(player.server, room))
    if (mate !== player) mate.push(eCmdType.teamRecommendSelectRoute, answer);
  return answer;
};

const selectRoute: CommandHandler<eCmdType.teamSelectRoute> = (player, [wave, side]) => {
  const room = requireLed(player);
  const run = room.run ?? refuse(Refused.Outdated);
  // Also turns down a choice that comes after the alarm has chosen, because `choosingSince` is
  // then 0 again.
  if (!run.choosingSince || wave !== run.fightLine.length + 1) refuse(Refused.Outdated);
  return takeRoad(player.server, room, run, wholeNumber(side, 0, 1), player);
};
