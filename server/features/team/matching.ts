/** Finding three players for each other: seekers, rooms with free seats, and at last the residents. */
import { eCmdType, type TeamMatch, toJson } from "../../../client/message/commands";
import { SEATS } from "../../../client/message/vq/teamData";
import { APPLICATION_SECONDS, whyBarred } from "../../../client/src/module/VQTeam/rules";
import { whyNotFree } from "../../../client/src/module/VQTeamBtn/rules";
import { VQTeamFightSettingTbl, VQTeamTreasureSetTbl } from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { transientState } from "../../state";
import { hasApplied, isInvited, lobbyOf } from "../lobby";
import { ownColumn } from "../teamChallenge/ownColumn";
import { requireOwnGoal } from "./kinds";
import { freeResidents } from "./residents";
import {
  allRooms,
  findRoom,
  foundRoom,
  freeSeats,
  type Goal,
  infoOf,
  isFull,
  joinRoom,
  matesIn,
  memberOf,
  onRoomJoined,
  requireIdle,
  requireLed,
  type Room,
  roomOf,
} from "./rooms";
import { noteRefusal, standingOf } from "./standing";

/**
 * The time in since is when he began to look, or 0 for one whose match was called off, which puts
 * his patience in gather at an end.
 */
interface Seeker {
  goal: Goal;
  since: number;
}

/** Players who have been found, and are being asked. */
interface Match {
  goal: Goal;
  /** The room that looks for them, and those who sit there already. */
  room: string | undefined;
  mates: string[];
  users: string[];
  /**
   * Holds names from users only; the match is complete when it is as large as users.
   */
  agreed: Set<string>;
  /** When each resident makes up his mind. */
  residents: Map<string, number>;
  endTime: number;
}

/** Nobody is matched while he is away, so a restart has nothing to bring back. */
const queueOf = transientState((_: GameServer) => ({
  seekers: new Map<string, Seeker>(),
  /** Since when each room has looked for players. */
  rooms: new Map<string, number>(),
  matches: new Set<Match>(),
}));

const isSame = (a: Goal, b: Goal): boolean =>
  a.type === b.type && a.mainland === b.mainland && a.fightType === b.fightType;

export const isMatching = (player: Player): boolean => {
  const { seekers, matches } = queueOf(player.server);
  return (
    seekers.has(player.username) ||
    [...matches].some(({ users }) => users.includes(player.username))
  );
};

export function matching(server: GameServer): void {
  server.onEnter(({ username }) => void queueOf(server).seekers.delete(username));

  // Whoever has found a room by himself looks no further.
  onRoomJoined(server, (player) => {
    // Joining takes him out of both places he can stand in: the queue, and a match that still
    // waits, whose other players go back to looking.
    queueOf(server).seekers.delete(player.username);
    const match = matchOf(server, player.username);
    if (match) callOff(server, match, [player]);
  });

  server.onCommand(eCmdType.teamAutoMatch, autoMatch);
  server.onCommand(eCmdType.teamLeaveAutoMatch, leaveAutoMatch);
  server.onCommand(eCmdType.teamMatchState, matchState);
  server.onCommand(eCmdType.teamMatchAnswer, matchAnswer);
  server.onSecond(() => bringTogether(server));
}

/** What players are looking for, or are being asked to. */
export function goalsSought(server: GameServer): Goal[] {
  // These are the stored objects, not copies; lords.ts changes their mainland in place when the
  // lord changes.
  const { seekers, matches } = queueOf(server);
  return [...seekers.values(), ...matches].map(({ goal }) => goal);
}

const settings = () => VQTeamFightSettingTbl.getCfg();

const matchOf = (server: GameServer, username: string) =>
  [...queueOf(server).matches].find(({ users }) => users.includes(username));

const autoMatch: CommandHandler<eCmdType.teamAutoMatch> = (player, [type, mainland, fightType]) => {
  const { server } = player;
  const goal = { type, mainland, fightType };
  // Every refusal comes before the queue is touched. Asking again while queued replaces the goal
  // and starts the wait anew.
  requireOwnGoal(player, goal);
  refuseIf(whyNotFree(roomOf(player) !== undefined));
  const { barredUntil, tickets, ticketsTime } = standingOf(player);
  refuseIf(whyBarred(barredUntil, server.now));
  if (matchOf(server, player.username)) refuse(Refused.Outdated);
  queueOf(server).seekers.set(player.username, { goal, since: server.now });
  return { numbers: [type, mainland, fightType, tickets, ticketsTime] };
};

const leaveAutoMatch: CommandHandler<eCmdType.teamLeaveAutoMatch> = (player) => {
  const { server } = player;
  queueOf(server).seekers.delete(player.username);
  const match = matchOf(server, player.username);
  if (match) callOff(server, match, [player]);
  const { tickets, ticketsTime } = standingOf(player);
  return { numbers: [tickets, ticketsTime] };
};

const matchState: CommandHandler<eCmdType.teamMatchState> = (player, [isOpen], [GUID = ""]) => {
  const { server } = player;
  const room = requireIdle(requireLed(player, GUID));
  // The bar is checked only for opening, so a barred leader can still close his room.
  if (wholeNumber(isOpen, 0, 1)) refuseIf(whyBarred(standingOf(player).barredUntil, server.now));
  room.isMatching = isOpen === 1 && !isFull(room);
  // Forgetting the start makes bringTogether note a new one, so the wait for residents begins
  // afresh. If the room closes while a match for it is pending, bringTogether calls that match
  // off.
  queueOf(server).rooms.delete(GUID);
  const answer = { numbers: [Number(room.isMatching)] as [number], texts: [GUID] as [string] };
  for (const mate of matesIn(server, room))
    if (mate !== player) mate.push(eCmdType.teamMatchState, answer);
  return answer;
};

const matchAnswer: CommandHandler<eCmdType.teamMatchAnswer> = (player, [isAgreed]) => {
  const { server } = player;
  const match = matchOf(server, player.username) ?? refuse("这次匹配已经取消了");
  if (wholeNumber(isAgreed, 0, 1)) agree(server, match, player.username);
  else refuseMatch(match, player);
  return { numbers: [isAgreed, standingOf(player).barredUntil] };
};

function agree(server: GameServer, match: Match, username: string) {
  match.agreed.add(username);
  // With three asked, the first and second yes only refresh what the others see; the third goes on
  // to form. A repeated yes adds nothing to the set.
  if (match.agreed.size < match.users.length) return tellMatch(server, match);
  // Out of the set before anybody is seated, or the handler for joined rooms would find the match
  // by its player and call it off while the room fills.
  queueOf(server).matches.delete(match);
  form(server, match);
}

function refuseMatch(match: Match, player: Player): void {
  noteRefusal(player);
  callOff(player.server, match, [player]);
}

/** Whoever is not the reason is matched again, and need not be patient. */
function callOff(server: GameServer, match: Match, culprits: readonly Player[]): void {
  queueOf(server).matches.delete(match);
  // One goal object is shared by all who go back, so a change to it reaches each of them.
  // Residents are not in askedIn and simply drop out.
  for (const player of askedIn(server, match)) {
    if (!culprits.includes(player))
      queueOf(server).seekers.set(player.username, { goal: match.goal, since: 0 });
    player.push(eCmdType.teamMatchInfo, { texts: [""] });
  }
}

const askedIn = (server: GameServer, { users }: Match): Player[] =>
  users.flatMap((username) => {
    const player = server.findPlayer(username);
    return player && !player.isResident ? [player] : [];
  });

function tellMatch(server: GameServer, match: Match, players = askedIn(server, match)): void {
  const info: TeamMatch = {
    ...match.goal,
    users: [...match.mates, ...match.users].map((username) => {
      const player = server.findPlayer(username);
      const column = player ? ownColumn(player, "room") : [];
      const user = memberOf(server, username, { column, isReady: false });
      return Object.assign(user, {
        pet: [],
        isAgree: match.agreed.has(username) || match.mates.includes(username),
      });
    }),
    endTime: match.endTime,
  };
  for (const player of players) player.push(eCmdType.teamMatchInfo, { texts: [toJson(info)] });
}

/** He may have lost sight of the question, and has not refused it yet. */
export function askAgain(player: Player): void {
  const match = matchOf(player.server, player.username);
  if (match) tellMatch(player.server, match, [player]);
}

/** Whom somebody of the room has asked along, or who has applied, finds his seat while an answer is awaited. */
function seatsFor(server: GameServer, room: Room, found: readonly Player[]): number {
  const life = VQTeamTreasureSetTbl.pervate_invation_cd ?? 0;
  const { invitations, applications } = lobbyOf(room);
  const awaited = new Set([...invitations.keys(), ...applications.keys()]);
  // Only those who could still come count: connected, without a room, and not among found, who
  // take seats of their own. With 2 free seats and 1 such guest, 1 is left; the result can fall
  // below 0.
  const guests = [...awaited].filter((username) => {
    const guest = server.findPlayer(username);
    if (!guest?.connection || found.includes(guest) || roomOf(guest)) return false;
    return isInvited(guest, room, life) || hasApplied(guest, room, APPLICATION_SECONDS);
  });
  return freeSeats(room) - guests.length;
}

/** Somebody may have gone another way while the others were asked. */
function form(server: GameServer, match: Match) {
  const { goal, room: GUID, users } = match;
  const newcomers = users.flatMap((username) => server.findPlayer(username) ?? []);
  const standing = GUID === undefined ? undefined : findRoom(server, GUID);
  const leader = newcomers.find(({ isResident }) => !isResident);
  // A new room needs no check for seats; a standing one must still exist and have room for all the
  // newcomers together, or the match is called off.
  const isOpen =
    GUID === undefined || (standing && seatsFor(server, standing, newcomers) >= newcomers.length);
  if (!isOpen || newcomers.some(roomOf)) return callOff(server, match, []);
  const room = standing ?? (leader && foundRoom(leader, goal, true));
  if (!room) return;
  // Whoever founds the room sits in it already, so only the others join. In a standing room the
  // leader is a newcomer like the rest.
  for (const player of newcomers) if (player !== leader || standing) joinRoom(player, room);
  const answer: Answer<eCmdType.teamMatchSuccess> = { texts: [toJson(infoOf(server, room))] };
  for (const player of newcomers) player.push(eCmdType.teamMatchSuccess, answer);
}

function ask(server: GameServer, goal: Goal, users: Player[], room?: Room): void {
  const inRoom = room ? matesIn(server, room) : [];
  const match: Match = {
    goal,
    room: room?.GUID,
    mates: inRoom.map(({ username }) => username),
    users: users.map(({ username }) => username),
    agreed: new Set(),
    residents: new Map(
      users
        .filter(({ isResident }) => isResident)
        .map(({ username }) => [username, server.now + server.chance.int(1, 4)]),
    ),
    endTime: server.now + (settings()?.accept_time ?? 0),
  };
  // Nobody is sought and asked at once: the queue lets go of them before the match stands, and
  // autoMatch refuses them until it is settled.
  for (const { username } of users) queueOf(server).seekers.delete(username);
  queueOf(server).matches.add(match);
  tellMatch(server, match);
}

/**
 * Standing matches are settled first, then the queue is swept, and rooms are served before seekers
 * are gathered into new teams. Deleting from a Set or Map while walking it is allowed, and the
 * loops below rely on that.
 */
function bringTogether(server: GameServer): void {
  const { seekers, rooms, matches } = queueOf(server);
  for (const match of matches) {
    // The room is gone, full, or looks for nobody any more.
    if (match.room !== undefined && !findRoom(server, match.room)?.isMatching) {
      callOff(server, match, []);
      continue;
    }
    // A resident's yes may be the last one missing; then agree deletes the match and goes on to
    // form, which is why the check after this loop asks whether it is still there.
    for (const [username, time] of match.residents)
      if (time <= server.now && !match.agreed.has(username)) agree(server, match, username);
    // With endTime 100, second 100 still waits and second 101 closes the match.
    if (!matches.has(match) || server.now <= match.endTime) continue;
    // Residents are never late, as askedIn leaves them out. Only the connected are charged with a
    // refusal, but the absent do not go back to the queue either.
    const late = askedIn(server, match).filter(({ username }) => !match.agreed.has(username));
    for (const player of late) if (player.connection) noteRefusal(player);
    callOff(server, match, late);
    // Their silence is a refusal: they look for nobody any more.
    for (const player of late)
      player.push(eCmdType.teamMatchAnswer, { numbers: [0, standingOf(player).barredUntil] });
  }
  // Calling off a match above may have queued somebody who is away; he goes here before he can be
  // matched.
  for (const username of seekers.keys())
    if (!server.findPlayer(username)?.connection) seekers.delete(username);
  for (const { GUID, isMatching: isOpen } of allRooms(server))
    if (isOpen && !rooms.has(GUID)) rooms.set(GUID, server.now);
  for (const [GUID, since] of rooms) {
    const room = findRoom(server, GUID);
    // A room with a question pending is left alone, so that it has one match at a time.
    if (!room?.isMatching) rooms.delete(GUID);
    else if (![...matches].some((match) => match.room === GUID)) fill(server, room, since);
  }
  for (const [username, { goal, since }] of seekers) {
    if (!seekers.has(username)) continue;
    // In the order of the queue, himself included. With three seats and four alike, the first
    // three are asked and leave it; the fourth then finds only himself.
    const alike = [...seekers].filter(([, other]) => isSame(other.goal, goal));
    const players = alike.slice(0, SEATS).flatMap(([name]) => server.findPlayer(name) ?? []);
    gather(server, goal, players, since);
  }
}

/** Real players come first; the residents fill up what is left after a while. */
function gather(
  server: GameServer,
  goal: Goal,
  players: Player[],
  since: number,
  room?: Room,
): void {
  const seats = room ? seatsFor(server, room, players) : SEATS;
  if (seats <= 0) return;
  const found = players.slice(0, seats);
  const missing = seats - found.length;
  // With since 1000 and a robot_time of 30, empty seats are kept for real players up to second
  // 1029; from 1030 residents may fill them. A since of 0 is long past.
  const isPatient = server.now < since + (settings()?.robot_time ?? 0);
  if (missing > 0 && (isPatient || server.settings.idleResidents)) return;
  const near = found[0] ?? (room && server.findPlayer(room.leader));
  if (!near) return;
  // All seats or none: with 3 seats and 1 player found, fewer than 2 residents means nobody is
  // asked, and the next second tries again.
  const residents = missing > 0 ? server.chance.shuffle(freeResidents(near, goal)) : [];
  if (residents.length >= missing)
    ask(server, goal, [...found, ...residents.slice(0, missing)], room);
}

function fill(server: GameServer, room: Room, since: number): void {
  const alike = [...queueOf(server).seekers].filter(([, { goal }]) => isSame(goal, room));
  const players = alike.flatMap(([username]) => server.findPlayer(username) ?? []);
  // The goal is copied out of the room instead of passing the room itself, so the match keeps a
  // goal of its own.
  gather(
    server,
    { type: room.type, mainland: room.mainland, fightType: room.fightType },
    players,
    since,
    room,
  );
}
