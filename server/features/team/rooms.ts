/** The rooms: who is in which, what his mates see of him, and how he leaves. */
import {
  eCmdType,
  type FightLine,
  type TeamRunInfo,
  toJson,
} from "../../../client/message/commands";
import { type eTeambattleType, eTeamLeaveReason } from "../../../client/message/enums";
import {
  cTeamInfo,
  cTeamUser,
  type cTeamUserBase2,
  SEATS,
} from "../../../client/message/vq/teamData";
import { APPLICATION_SECONDS } from "../../../client/src/module/VQTeam/rules";
import { FULL, GONE, whyNoSeat, whyNotLeader } from "../../../client/src/module/VQTeamBtn/rules";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Answer, Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { playerState, stateOf, transientState } from "../../state";
import { takeBackCalls } from "../chat/lines";
import { isOnline } from "../friends/presence";
import { type Column, userOf } from "../teamChallenge/fighters";
import { ownColumn } from "../teamChallenge/ownColumn";
import { forget, hasApplied, type Lobby, lobbyOf } from "../lobby";
import { isLucky, sendTokens, standingOf } from "./standing";

/** What a room is formed for. */
export interface Goal {
  type: eTeambattleType;
  mainland: number;
  fightType: number;
}

export interface Member {
  column: Column;
  isReady: boolean;
  /** Since when he is offline, 0 while he is there. */
  awaySince: number;
}

export interface Run {
  fightLine: FightLine;
  /** By line and wave, from 0. */
  hps: number[][][];
  /** The events met at the forks, by their number. */
  events: number[];
  isWon: boolean;
  /** What is left of the nine fighters now, by rows and seats. */
  health: number[];
  /** Since when the team chooses a road, 0 while it does not. */
  choosingSince: number;
  /** Whose token pays all of them an extra reward. */
  doubleUser: string;
  /** All damage that the team has done. */
  harm: number;
  /** Who has seen the last wave. */
  seen: string[];
  /** Whose screen has let a wave go by: nobody waits for him until it shows one again. */
  asleep?: string[];
  /** All its waves are fought: the players are on their way to the cards. */
  isOver: boolean;
}

export interface Room extends Goal {
  GUID: string;
  leader: string;
  /** Accounts by seat; a free one is empty. */
  seats: string[];
  members: Map<string, Member>;
  /** Who has laid a token down for the next run. */
  doubleUser: string;
  membersInvite: boolean;
  isMatching: boolean;
  /** All seats are taken, and the hall is open. */
  isOfficial: boolean;
  /** Found by the matching: it ends with its run. */
  isMatched: boolean;
  /** Since when it stands as it does: the dungeon waits only so long for a full team. */
  createTime: number;
  lobby?: Lobby;
  run: Run | null;
  /** Counts what has happened in its runs, so that an older alarm does nothing. */
  step: number;
}

export const runInfo = ({ fightLine, hps, events, isWon }: Run): TeamRunInfo => ({
  fightLine,
  fightLineHps: hps,
  fightSpecialEvts: events,
  isWon,
});

const houseOf = stateOf("teamRooms", (_: GameServer) => ({
  founded: 0,
  rooms: new Map<string, Room>(),
}));
const hooksOf = transientState((_: GameServer) => ({
  full: [] as ((room: Room) => void)[],
  joined: [] as ((player: Player, room: Room) => void)[],
  isSettling: (_: Player, _GUID: string): boolean => false,
}));

/** How the last room of whoever was away has ended for him; 0 once he knows. */
const missedOf = playerState("teamMissed", () => ({ reason: 0 as eTeamLeaveReason | 0 }));

/** Whoever comes back hears it once. */
export function takeMissed(player: Player): eTeamLeaveReason | 0 {
  const missed = missedOf(player);
  const { reason } = missed;
  missed.reason = 0;
  return reason;
}

/** Runs when the last seat is taken. */
export function onRoomFull(server: GameServer, hook: (room: Room) => void): void {
  hooksOf(server).full.push(hook);
}

/** Runs for whoever takes a seat, the founder too. */
export function onRoomJoined(server: GameServer, hook: (player: Player, room: Room) => void): void {
  hooksOf(server).joined.push(hook);
}

/** Tells whether somebody still has a card of that room's run to turn. */
export function setSettling(
  server: GameServer,
  isSettling: (player: Player, GUID: string) => boolean,
): void {
  hooksOf(server).isSettling = isSettling;
}

export const allRooms = (server: GameServer): Room[] => [...houseOf(server).rooms.values()];

export const findRoom = (server: GameServer, GUID: string): Room | undefined =>
  houseOf(server).rooms.get(GUID);

export function roomOf({ server, username }: Player): Room | undefined {
  return allRooms(server).find((room) => room.members.has(username));
}

/** His team is full or under way, and he has not seen the end. */
export function isSettingOut(player: Player): boolean {
  const room = roomOf(player);
  const isThrough = room?.run?.isOver && room.run.seen.includes(player.username);
  return room?.isOfficial === true && !isThrough;
}

/** His own room, which the client names to be safe from a late request. */
export function requireRoom(player: Player, GUID?: string): Room {
  const room = roomOf(player) ?? refuse("你还没有队伍");
  if (GUID !== undefined && room.GUID !== GUID) refuse(Refused.Outdated);
  return room;
}

export function requireLed(player: Player, GUID?: string): Room {
  const room = requireRoom(player, GUID);
  refuseIf(whyNotLeader(room.leader === player.username));
  return room;
}

/** Seats and fighters stand still once the run has begun. */
export function requireIdle(room: Room): Room {
  const { run } = room;
  const isThrough = run?.isOver && run.seen.length > 0;
  if (run) refuse(isThrough ? "队里还有人没看完，稍等一下" : "已经出发了，回来再说");
  return room;
}

export const matesIn = (server: GameServer, { members }: Room): Player[] =>
  [...members.keys()].flatMap((username) => server.findPlayer(username) ?? []);

export const freeSeats = ({ members }: Room): number => SEATS - members.size;
export const isFull = (room: Room): boolean => freeSeats(room) === 0;

export function foundRoom(leader: Player, goal: Goal, isMatched = false): Room {
  const { server, username } = leader;
  const house = houseOf(server);
  const room: Room = {
    ...goal,
    GUID: `${++house.founded}_${server.now}`,
    leader: username,
    seats: Array.from({ length: SEATS }, () => ""),
    members: new Map(),
    doubleUser: "",
    membersInvite: false,
    isMatching: false,
    isOfficial: false,
    isMatched,
    createTime: server.now,
    run: null,
    step: 0,
  };
  house.rooms.set(room.GUID, room);
  takeSeat(leader, room);
  return room;
}

/** Seats him and tells the others. His own client hears of it from the caller. */
export function joinRoom(player: Player, room: Room): void {
  const { server, username } = player;
  refuseIf(whyNoSeat(isFull(room)));
  takeSeat(player, room);
  withdraw(player, room);
  forget(username, room);
  if (isFull(room)) {
    room.isMatching = false;
    turnAllAway(server, room, FULL);
  }
  tellRoom(server, room, username);
  if (isFull(room)) for (const hook of hooksOf(server).full) hook(room);
}

/** His application is answered otherwise, or no longer wanted: it leaves the leader's list. */
export function withdraw({ server, username }: Player, room: Room): void {
  if (lobbyOf(room).applications.delete(username))
    server
      .findPlayer(room.leader)
      ?.push(eCmdType.teamCancelApply, { texts: [room.GUID, username] });
}

/** The leader's answer is still awaited. */
export function tellOfApplicants(leader: Player, room: Room): void {
  for (const [username, time] of lobbyOf(room).applications)
    if (leader.server.now <= time + APPLICATION_SECONDS) tellOfApplicant(leader, username, time);
}

export function tellOfApplicant(leader: Player, username: string, time: number): void {
  const user = memberOf(leader.server, username, { column: [], isReady: false });
  leader.push(eCmdType.teamApplyList, { texts: [toJson<[cTeamUserBase2, number]>([user, time])] });
}

/** Whoever still waits to be let in waits in vain. */
function turnAllAway(server: GameServer, room: Room, words: string): void {
  for (const username of [...lobbyOf(room).applications.keys()]) {
    const applicant = server.findPlayer(username);
    if (applicant && hasApplied(applicant, room, APPLICATION_SECONDS))
      turnAway(applicant, room, words, true);
  }
  lobbyOf(room).applications.clear();
}

/** He hears why he is not let in. `isForGood` tells that nobody is, any more. */
export function turnAway(applicant: Player, room: Room, words: string, isForGood = false): void {
  const { server, username } = applicant;
  const { GUID, leader } = room;
  lobbyOf(room).applications.delete(username);
  applicant.push(eCmdType.teamApply, { numbers: [Number(isForGood)], texts: [GUID, words] });
  for (const one of [applicant, server.findPlayer(leader)])
    one?.push(eCmdType.teamCancelApply, { texts: [GUID, username] });
}

function takeSeat(player: Player, room: Room): void {
  const { server, username } = player;
  const column = ownColumn(player, "room");
  room.members.set(username, { column, isReady: false, awaySince: 0 });
  room.seats[room.seats.indexOf("")] = username;
  for (const hook of hooksOf(server).joined) hook(player, room);
}

/** A leader who goes of his own will ends the room; the others hear why. */
export function leaveRoom(player: Player, room: Room, reason: eTeamLeaveReason): void {
  const { server, username } = player;
  if (room.leader === username)
    return closeRoom(server, room, eTeamLeaveReason.leaderDisband, username);
  dropMember(server, room, username);
  if (reason !== eTeamLeaveReason.specialLeave) tellLeaving(player, room, reason);
}

/** Somebody has been away for too long, or may not come along any more: the others go on without him. */
export function loseMember(server: GameServer, room: Room, username: string): void {
  const heir = matesIn(server, room).find((one) => one.username !== username && !one.isResident);
  if (!heir) return closeRoom(server, room, eTeamLeaveReason.specialLeave);
  const isLed = room.leader !== username;
  if (!isLed) room.leader = heir.username;
  dropMember(server, room, username);
  const lost = server.findPlayer(username);
  if (lost) tellLeaving(lost, room, eTeamLeaveReason.specialLeave);
  if (!isLed) tellOfApplicants(heir, room);
}

function dropMember(server: GameServer, room: Room, username: string): void {
  room.members.delete(username);
  room.seats[room.seats.indexOf(username)] = "";
  if (room.doubleUser === username) returnToken(server, room);
  openSeats(server, room);
  const answer: Answer<eCmdType.teamKick> = { texts: [username, toJson(infoOf(server, room))] };
  for (const mate of matesIn(server, room)) mate.push(eCmdType.teamKick, answer);
  tellRoom(server, room);
}

/** The hall closes until the team is complete, and complete again after a run. */
export function openSeats(server: GameServer, room: Room): void {
  room.isOfficial = false;
  room.createTime = server.now;
  for (const member of room.members.values()) member.isReady = false;
}

/** Nothing has come of it. */
export function returnToken(server: GameServer, room: Room): void {
  const user = server.findPlayer(room.doubleUser);
  room.doubleUser = "";
  if (!user) return;
  standingOf(user).tokens++;
  sendTokens(user);
}

export function closeRoom(
  server: GameServer,
  room: Room,
  reason: eTeamLeaveReason,
  but?: string,
): void {
  houseOf(server).rooms.delete(room.GUID);
  returnToken(server, room);
  turnAllAway(server, room, GONE);
  takeBackCalls(server, room.GUID);
  for (const mate of matesIn(server, room))
    if (mate.username !== but) tellLeaving(mate, room, reason);
}

export function tellLeaving(player: Player, { GUID, run }: Room, reason: eTeamLeaveReason): void {
  // Whoever leaves first takes nobody's fight or card away: the others go once they have seen theirs.
  const isWatching = run?.isOver && !run.seen.includes(player.username);
  const isSettling = hooksOf(player.server).isSettling(player, GUID);
  const told = isWatching || isSettling ? eTeamLeaveReason.autoMatchFightEnd : reason;
  if (!player.connection && !player.isResident) missedOf(player).reason = told;
  player.push(eCmdType.teamLeave, { numbers: [told], texts: [GUID, player.username] });
}

export function tellRoom(server: GameServer, room: Room, but?: string): void {
  const answer: Answer<eCmdType.teamRoomInfo> = { texts: [toJson(infoOf(server, room))] };
  for (const mate of matesIn(server, room))
    if (mate.username !== but) mate.push(eCmdType.teamRoomInfo, answer);
}

export function infoOf(server: GameServer, room: Room): cTeamInfo {
  const { GUID, type, mainland, fightType, leader, createTime } = room;
  const users = [...room.members].map(([username, member]) => {
    const player = server.findPlayer(username);
    const isAtCards = player !== undefined && hooksOf(server).isSettling(player, GUID);
    return Object.assign(memberOf(server, username, member), { isFight: isAtCards });
  });
  return Object.assign(new cTeamInfo(), {
    ...{ GUID, type, mainland, fightType, createTime },
    publishTime: lobbyOf(room).recruitedAt,
    teamMembers: users.filter(({ username }) => username !== leader),
    teamLeader: users.find(({ username }) => username === leader),
    doubleUser: room.run?.doubleUser || room.doubleUser,
    luckyStar: matesIn(server, room).some(isLucky),
    pos: [...room.seats],
    // Whoever is through first finds no hall in which nobody can be ready.
    isOfficial: room.isOfficial && !room.run?.isOver,
    inviteTeamMember: room.membersInvite,
    isMatching: room.isMatching,
  });
}

export function memberOf(
  server: GameServer,
  username: string,
  { column, isReady }: Pick<Member, "column" | "isReady">,
): cTeamUser {
  const player = server.findPlayer(username);
  return Object.assign(new cTeamUser(), userOf(server, username, column), {
    linbaoIds: undefined, // only the challenge shows it
    FID: (player && guildOf(player)?.id) ?? "",
    isReady,
    isInTeam: true,
    isOnline: player !== undefined && (player.isResident || isOnline(player)),
  });
}
