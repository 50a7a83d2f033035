/** The vault's rooms, in which two players meet a boss together. Whoever is missing is a resident. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  eChatType,
  enumChatType,
  enumInvZ7Z8Str,
  eTeamtype,
  FunctionOpenType,
  QinLingRoomType,
} from "../../../client/message/enums";
import { cQinlingTrialTeam, cQinlingTrialUser } from "../../../client/message/vq/teamData";
import {
  fightAt,
  isRoomFull,
  isTrialWeek,
  levelCount,
  roomTypeOf,
  vaultDays,
} from "../../../client/src/module/VQQinLing/rules";
import {
  GONE,
  whyNoGuest,
  whyNoInvitation,
  whyNoSeat,
  whyNotFree,
  whyTaken,
} from "../../../client/src/module/VQTeamBtn/rules";
import {
  VQGamePlayTbl,
  VQMainLevelTbl,
  VQQinLingSettingTbl as Settings,
} from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Answer, Player } from "../../Player";
import { grant, hasEarnedFunction, pay } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";
import { stateOf } from "../../state";
import {
  candidateTie,
  cryOut,
  hasApplied,
  isInvited,
  isPresent,
  type Lobby,
  lobbyOf,
  noteInvitation,
  recruit,
  requireInvited,
  requirePresent,
} from "../lobby";
import { takeBackCalls } from "../chat/lines";
import { draw } from "../chat/speech";
import { openFight } from "../fights";
import { isOnline, lastSeen, thoseAwake } from "../friends/presence";
import { friendsOf } from "../friends/ties";
import { faceIn } from "../team/faces";
import { soon } from "../team/residents";
import { isSettingOut } from "../team/rooms";
import { currentPhase, infoAnswer, requireVault, weekOf } from "./record";

const MONDAY = 1;
/** `VQGamePlay.id`, whose price is what a flag costs. */
const PLAY = 68;
/** A line that is down for a moment costs no room. */
const AWAY_SECONDS = 60;
/** A flag brings one of so many, the weakest of those who can help. */
const NEAR = 6;
/** Whoever has so many times the power that a room asks for gets through with anybody. */
const MATCH = 1.3;

/**
 * The floor counts from 1, while a room's level counts from 0; cryOf adds the one.
 */
const CRIES: readonly ((floor: number) => string)[] = [
  (floor) => `宝库第${floor}层，里头有人咳嗽。来一个胆大的，咳回去。`,
  (floor) => `我在第${floor}层门口坐着，凳子还空半条。`,
  (floor) => `第${floor}层的门认人。它不认我，谁来试试？`,
  (floor) => `宝库第${floor}层差一位，带不带灯都行，我带了两盏。`,
  (floor) => `第${floor}层那位说一对一。我没答应，快来个人。`,
  (floor) => `谁有空？第${floor}层，打完我请汤，勺子另算。`,
  (floor) => `宝库第${floor}层，我负责进去，你负责把我拉出来。`,
  (floor) => `第${floor}层我一个人数过了，正好缺一个人。`,
];

export interface Room {
  /**
   * Alarms and settling fights keep the guid instead of the room, so they have to look it up with
   * findRoom and may find nothing.
   */
  guid: string;
  /** Accounts, the host first. */
  members: string[];
  /**
   * Level and phase are those of the founding and stay as they are; tidyRooms and the settling of
   * fights compare them with what holds by then.
   */
  level: number;
  phase: number;
  createTime: number;
  lobby?: Lobby;
  /** A flag has brought the helper, and they have not fought since. */
  hasFlag?: boolean;
}

const houseOf = stateOf("guildTrialRooms", (_: GameServer) => ({
  founded: 0,
  rooms: new Map<string, Room>(),
  /** What residents have called, the last one at the end. */
  cries: [] as number[],
}));

export const findRoom = (server: GameServer, guid: string): Room | undefined =>
  houseOf(server).rooms.get(guid);

/**
 * Looks through the rooms for the player as host or as mate. The first match is enough because the
 * ways into a room refuse or pass over whoever is in one already.
 */
export const roomOf = ({ server, username }: Player): Room | undefined =>
  [...houseOf(server).rooms.values()].find(({ members }) => members.includes(username));

export const roomIdOf = (player: Player): string => roomOf(player)?.guid ?? "";

export const hostOf = (server: GameServer, { members }: Room): Player | undefined =>
  server.findPlayer(members[0]);

export const mateOf = (server: GameServer, { members }: Room): Player | undefined =>
  members.length > 1 ? server.findPlayer(members[1]) : undefined;

const isFull = ({ members }: Room): boolean => isRoomFull(members.length);

/** One of them still watches another fight of the trial, whose place a second one would take, or has set out with a team. */
export const isBusy = (server: GameServer, { members }: Room): boolean =>
  members.some((username) => {
    // Somebody without a connection does not hold the room up; openRoomFight opens no fight for
    // him either.
    const player = server.findPlayer(username);
    if (!player?.connection) return false;
    return openFight(player, eTeamtype.qinlingTrial) !== undefined || isSettingOut(player);
  });

function isMatch({ seen }: Player, { phase, level }: Pick<Room, "phase" | "level">): boolean {
  // A level that needs 10,000 asks for 13,000 here. Without a row or a needFight the bar is 0, and
  // anybody passes.
  const needed = VQMainLevelTbl.getCfg(fightAt(phase, level))?.needFight ?? 0;
  return seen.combatPower >= needed * MATCH;
}

/**
 * The room leaves the map first, so that roomOf no longer finds it while the people around it are
 * told. Then the flag's price goes back, applicants, letters and calls are cleared, and the
 * members get an empty team text, which stands for no room. The player given as but is passed over
 * because he learns of it from his own command or fight.
 */
export function closeRoom(server: GameServer, room: Room, but?: Player): void {
  houseOf(server).rooms.delete(room.guid);
  returnFlag(server, room);
  turnAllAway(server, room);
  withdrawLetters(server, room);
  takeBackCalls(server, room.guid);
  for (const username of room.members)
    if (username !== but?.username)
      server
        .findPlayer(username)
        ?.push(eCmdType.qinlingTrialJoinTeam, { texts: [username, room.guid, ""] });
}

/** They would lead nowhere, and call from every screen until they are answered. */
function withdrawLetters(server: GameServer, room: Room): void {
  const { invitations } = lobbyOf(room);
  for (const username of invitations.keys())
    server
      .findPlayer(username)
      ?.push(eCmdType.qinlingTrialJoinTeam, { texts: [username, room.guid, ""] });
  invitations.clear();
}

/** No fight has come of it. */
function returnFlag(server: GameServer, room: Room): void {
  // hasFlag is taken down before the price is granted, so a second call pays nothing: leaveTeam
  // returns the flag and may then close the room, which comes through here again.
  const host = room.hasFlag && hostOf(server, room);
  if (!host) return;
  room.hasFlag = false;
  host.send(grant(host, VQGamePlayTbl.getCfg(PLAY)?.cost, enumInvZ7Z8Str.floatingText));
}

/** Nobody tells his client: it knows. */
export function dropMate(room: Room): void {
  // Leaves the host alone in a room that still stands; whoever calls this also decides who is
  // told.
  room.members = room.members.slice(0, 1);
}

export function foundRoom(host: Player, level: number): Room {
  // Checks nothing: the caller has to make sure that the host is in no room yet and that the level
  // is one with a fight, as createTeam and tidyRooms do.
  const { server, username } = host;
  const house = houseOf(server);
  const room: Room = {
    guid: `qinling_${++house.founded}_${server.now}`,
    members: [username],
    level,
    phase: currentPhase(server),
    createTime: server.now,
  };
  house.rooms.set(room.guid, room);
  return room;
}

const residentAnswers = alarm<[guid: string, username: string]>(
  "guildTrialAnswer",
  (server, [guid, username]) => {
    const resident = server.findPlayer(username);
    // Somebody else may have been faster.
    const isFree = resident && !roomOf(resident);
    // A resident who has found another room meanwhile sends 0, a refusal, so the host hears of it
    // instead of waiting.
    if (resident) server.act(resident, eCmdType.qinlingTrialAcceptInvite, [Number(isFree)], [guid]);
  },
);

const hostAgrees = alarm<[guid: string, username: string]>(
  "guildTrialHostAgrees",
  (server, [guid, username]) => {
    // The room may have closed since the alarm was set. The agreement goes through acceptApply
    // like a player's, so a seat taken meanwhile is refused there.
    const room = findRoom(server, guid);
    const host = room && hostOf(server, room);
    if (host) server.act(host, eCmdType.qinlingTrialAcceptApply, [1], [username]);
  },
);

const neighbourApplies = alarm("guildTrialApplicant", (server, guid: string) => {
  const room = findRoom(server, guid);
  const host = room && hostOf(server, room);
  // The call went out a while ago: a room that has closed or filled up needs no applicant.
  if (!room || !host || isFull(room)) return;
  const able = (people: readonly Player[]) =>
    people.filter((one) => one.isResident && mayHelp(one) && !roomOf(one));
  const mates = able(guildOf(host)?.members ?? []);
  // Where none of the guild may go there, somebody else has heard of it.
  const near = mates.length > 0 ? mates : able(server.residents);
  if (near.length > 0)
    server.act(server.chance.pick(thoseAwake(near)), eCmdType.qinlingTrialApplyTeam, [], [guid]);
});

const hostBegins = alarm("guildTrialHostBegins", (server, guid: string) => {
  const room = findRoom(server, guid);
  const host = room && hostOf(server, room);
  if (!host || !isFull(room)) return;
  // While one of the two is busy the alarm sets itself again; it ends when the room is gone, is no
  // longer full, or the fight can begin.
  if (isBusy(server, room)) hostBegins(server, soon(server), guid);
  else server.act(host, eCmdType.qinlingTrialFight, [1], [guid]);
});

export function rooms(server: GameServer): void {
  // Nobody could come back while the server stood still.
  const startedAt = server.now;
  // Time before the server's start does not count: last seen at 100, started at 400, it is 415
  // now, so he has been away for 15 seconds, not 315.
  const awayFor = (player: Player) => server.now - Math.max(lastSeen(player), startedAt);

  server.onCommand(eCmdType.qinlingTrialInfo, (player) => infoAnswer(player, roomIdOf(player)));
  server.onCommand(eCmdType.qinlingTrialCreateTeam, createTeam);
  server.onCommand(eCmdType.qinlingTrialInviteList, inviteList);
  server.onCommand(eCmdType.qinlingTrialInvite, invite);
  server.onCommand(eCmdType.qinlingTrialAcceptInvite, acceptInvite);
  server.onCommand(eCmdType.qinlingTrialApplyTeam, applyTeam);
  server.onCommand(eCmdType.qinlingTrialAcceptApply, acceptApply);
  server.onCommand(eCmdType.qinlingTrialLeaveTeam, leaveTeam);
  server.onCommand(eCmdType.qinlingTrialRecruit, qinlingTrialRecruit);

  /** Letters that he has not answered lie there again. */
  server.onEnter((player) => {
    for (const room of houseOf(server).rooms.values())
      if (isInvited(player, room))
        player.push(eCmdType.qinlingTrialInvite, letterTo(server, player.username, room));
    // Late means away for a minute or more, counted by awayFor; his applications are then dropped
    // instead of put to the hosts again.
    renewApplications(player, awayFor(player) >= AWAY_SECONDS);
    const own = roomOf(player);
    if (own?.members[0] === player.username) tellHost(player, own);
    // A resident's fight may have come and gone while his line was cut.
    else if (own && hostOf(server, own)?.isResident) hostBegins(server, soon(server), own.guid);
  });

  // The same tidying runs every 300 seconds and once more at the weekly reset, so that rooms of
  // the old week do not wait for the next regular pass.
  const tidy = () => tidyRooms(server, (host) => awayFor(host) >= AWAY_SECONDS);
  server.schedule.every("guildTrialRooms", 300, tidy);
  server.schedule.weekly("guildTrialRoomsEnd", MONDAY, resetTime(), tidy);
}

const teamOf = (server: GameServer, room: Room): cQinlingTrialTeam =>
  Object.assign(new cQinlingTrialTeam(), {
    teamGuid: room.guid,
    teamMembers: room.members.map((username) => userOf(server, username)),
    createTime: room.createTime,
    period: room.phase,
    level: room.level,
    publishTime: lobbyOf(room).recruitedAt,
  });

/**
 * With a viewer the entry also tells how the two are tied; without one both ties count as false.
 * An account that is not found keeps just what faceIn has filled in.
 */
function userOf(server: GameServer, username: string, viewer?: Player): cQinlingTrialUser {
  const one = server.findPlayer(username);
  const user = faceIn(server, username, new cQinlingTrialUser());
  if (!one) return user;
  const guild = viewer && guildOf(viewer);
  const isFriend = viewer !== undefined && friendsOf(viewer).includes(one);
  // The test of guild against undefined matters: without it two players who have no guild would
  // count as members of the same one.
  return Object.assign(user, {
    isInTeam: roomOf(one) !== undefined,
    isOnline: one.isResident || isOnline(one),
    friendOrUnion: candidateTie(guild !== undefined && guildOf(one) === guild, isFriend),
  });
}

function requireHosted(player: Player): Room {
  // A mate, who is in the room but not first, is refused just like a player without a room.
  const room = roomOf(player);
  return room?.members[0] === player.username ? room : refuse(Refused.Outdated);
}

const requireSeat = (room: Room) => refuseIf(whyNoSeat(isFull(room)));

const requireFree = (player: Player) => refuseIf(whyNotFree(roomOf(player) !== undefined));

/** For whoever asks a second one along. */
function requireLone(player: Player): Room {
  const room = requireHosted(player);
  refuseIf(whyNoGuest(true, isFull(room)));
  return room;
}

/**
 * The vault's hours asked of the server, without a player: a week of the trial, and at least one
 * vault day reached.
 */
const isOpen = (server: GameServer) =>
  isTrialWeek(weekOf(server)) && vaultDays(server.openedAt, server.now) > 0;

/**
 * No guild is asked for here, unlike in requireVault, so that somebody from outside can help.
 */
const mayHelp = (player: Player) =>
  hasEarnedFunction(player, FunctionOpenType.GuildTrial, player.server.now);

/**
 * joined is the account that has come in, or empty when somebody has gone.
 */
export function tellRoom(server: GameServer, room: Room, joined: string): void {
  const answer: Answer<eCmdType.qinlingTrialJoinTeam> = {
    texts: [joined, room.guid, toJson(teamOf(server, room))],
  };
  for (const username of room.members)
    server.findPlayer(username)?.push(eCmdType.qinlingTrialJoinTeam, answer);
}

/** Whoever still waits to be let in waits in vain, unless he has found another room. */
function turnAllAway(server: GameServer, room: Room): void {
  const { applications } = lobbyOf(room);
  // The list is taken before the applications are cleared. roomOf is asked at the time of telling,
  // and join has added the newcomer by then, so he is not turned away from the room he has just
  // entered.
  const waiting = [...applications.keys()].flatMap((name) => server.findPlayer(name) ?? []);
  applications.clear();
  for (const applicant of waiting) if (!roomOf(applicant)) turnAway(applicant);
}

const turnAway = (applicant: Player): void =>
  applicant.push(eCmdType.qinlingTrialAcceptApply, { numbers: [0], texts: [""] });

/**
 * Expects the caller to have checked the seat and the player. He becomes a member first, because
 * turnAllAway passes over whoever has a room. tellRoom comes after withdrawLetters: a newcomer
 * whose letter still lies there gets the empty team first and the real one last, not the other way
 * round.
 */
function join(player: Player, room: Room): void {
  const { server } = player;
  room.members.push(player.username);
  withdrawLetters(server, room);
  turnAllAway(server, room);
  tellRoom(server, room, player.username);
  const host = hostOf(server, room);
  if (host?.isResident) hostBegins(server, soon(server), room.guid);
}

/** Who has come, gone or applied while his line was cut. */
function tellHost(host: Player, room: Room): void {
  const { server } = host;
  host.push(eCmdType.qinlingTrialJoinTeam, {
    texts: ["", room.guid, toJson(teamOf(server, room))],
  });
  for (const username of lobbyOf(room).applications.keys()) tellOfApplicant(host, room, username);
}

function tellOfApplicant(host: Player, { guid }: Room, username: string): void {
  host.push(eCmdType.qinlingTrialApplyTeam, {
    texts: [guid, toJson(userOf(host.server, username, host))],
  });
}

const createTeam: CommandHandler<eCmdType.qinlingTrialCreateTeam> = (player, [level]) => {
  const { server } = player;
  const record = requireVault(player);
  const own = roomOf(player);
  // Asking again at the same level gives back the room that stands, as after a lost fight. A room
  // at another level, or a seat as somebody's mate, runs into requireFree.
  if (own?.members[0] === player.username && own.level === record.level)
    return { texts: [toJson(teamOf(server, own))] };
  requireFree(player);
  // The level has to be the one he has reached, and finds that still lie in record.rewards have to
  // be dealt with first.
  if (level !== record.level || record.rewards.length > 0) refuse(Refused.Outdated);
  if (roomTypeOf(level) !== QinLingRoomType.Fight) refuse(Refused.BadRequest);
  return { texts: [toJson(teamOf(server, foundRoom(player, level)))] };
};

const inviteList: CommandHandler<eCmdType.qinlingTrialInviteList> = (player) => {
  requireVault(player);
  // The set keeps a guild member who is also a friend from being listed twice, and the player
  // himself is taken out.
  const known = new Set([...(guildOf(player)?.members ?? []), ...friendsOf(player)]);
  known.delete(player);
  const able = [...known].filter(mayHelp);
  return { texts: [toJson(able.map(({ username }) => userOf(player.server, username, player)))] };
};

const invite: CommandHandler<eCmdType.qinlingTrialInvite> = (player, _, [username = ""]) => {
  const { server } = player;
  requireVault(player);
  const room = requireLone(player);
  const { nickname } = player.data;
  // No name means a flag. The helper is found before the price is paid, so that a search without
  // result costs nothing, and hasFlag is set so that the price can be returned if no fight
  // follows.
  if (!username) {
    const helper = helperFor(server, room);
    player.send(pay(player, VQGamePlayTbl.getCfg(PLAY)?.cost ?? refuse(Refused.OffSale)));
    room.hasFlag = true;
    join(helper, room);
    return { texts: [player.username, nickname, helper.username, toJson(teamOf(server, room))] };
  }
  const other = server.findPlayer(username) ?? refuse(Refused.NoSuchPlayer);
  // Inviting oneself is treated like inviting somebody who may not help.
  const isMatch = other !== player && mayHelp(other);
  refuseIf(whyNoInvitation(roomOf(other) !== undefined, isMatch, isPresent(other)));
  noteInvitation(other, room, Settings.pervate_invation_cd ?? 0);
  const answer = letterTo(server, username, room);
  if (other.isResident) residentAnswers(server, soon(server), [room.guid, username]);
  else other.push(eCmdType.qinlingTrialInvite, answer);
  return answer;
};

function letterTo(
  server: GameServer,
  username: string,
  room: Room,
): Answer<eCmdType.qinlingTrialInvite> {
  const [host] = room.members;
  const nickname = server.findPlayer(host)?.data.nickname ?? "";
  return { texts: [host, nickname, username, toJson(teamOf(server, room))] };
}

/** A flag is paid for: it brings somebody who is a match for the room. */
function helperFor(server: GameServer, room: Room): Player {
  // Sorted by rising power. With 13,000 to reach and residents at 9,000, 13,500 and 20,000 the
  // pick is between the last two; if only the one at 9,000 is free, at(-1) takes him as the
  // strongest there is.
  const free = server.residents
    .filter((one) => mayHelp(one) && !roomOf(one))
    .sort((a, b) => a.seen.combatPower - b.seen.combatPower);
  const able = free.filter((one) => isMatch(one, room)).slice(0, NEAR);
  return able.length > 0
    ? server.chance.pick(thoseAwake(able))
    : (free.at(-1) ?? refuse("这会儿没人闲着"));
}

const acceptInvite: CommandHandler<eCmdType.qinlingTrialAcceptInvite> = (
  player,
  [isAccepted],
  [guid = ""],
) => {
  const { server } = player;
  wholeNumber(isAccepted, 0, 1);
  const held = findRoom(server, guid);
  if (!isAccepted) {
    // delete tells whether there was a letter, so a second refusal, or one for a room that has not
    // asked him, does not reach the host.
    if (held && lobbyOf(held).invitations.delete(player.username))
      hostOf(server, held)?.push(eCmdType.qinlingTrialAcceptInvite, {
        numbers: [0],
        texts: ["", player.data.nickname],
      });
    return { numbers: [0], texts: [""] };
  }
  // Whoever is in already has not heard of it: his line was cut.
  const isIn = held?.members[1] === player.username;
  // Passing undefined outside the vault's hours makes a standing room look like one that is gone.
  const room = isIn ? held : requireInvited(player, isOpen(server) ? held : undefined);
  if (isIn) tellRoom(server, room, player.username);
  else {
    requireFree(player);
    requireSeat(room);
    join(player, room);
  }
  return { numbers: [1], texts: [toJson(teamOf(server, room))] };
};

const applyTeam: CommandHandler<eCmdType.qinlingTrialApplyTeam> = (player, _, [guid = ""]) => {
  const { server } = player;
  const room = findRoom(server, guid);
  if (!room || !isOpen(server)) refuse(GONE);
  if (!mayHelp(player)) refuse(Refused.NotOpen);
  requireFree(player);
  requireSeat(room);
  const { username } = player;
  // Applying again replaces the time of the first application; the map holds one per account.
  lobbyOf(room).applications.set(username, server.now);
  const host = hostOf(server, room);
  if (host) askHost(host, room, username);
  return { texts: [guid, ""] };
};

function askHost(host: Player, room: Room, username: string): void {
  const { server } = host;
  if (host.isResident) hostAgrees(server, soon(server), [room.guid, username]);
  else tellOfApplicant(host, room, username);
}

/** A host who could not let him in is asked again. After a while away he no longer thinks of it. */
function renewApplications(applicant: Player, isLate: boolean): void {
  const { server, username } = applicant;
  for (const room of houseOf(server).rooms.values()) {
    const host = hostOf(server, room);
    if (!hasApplied(applicant, room)) continue;
    if (isLate) lobbyOf(room).applications.delete(username);
    else if (host) askHost(host, room, username);
  }
}

const acceptApply: CommandHandler<eCmdType.qinlingTrialAcceptApply> = (
  player,
  [isAccepted],
  [username = ""],
) => {
  const { server } = player;
  wholeNumber(isAccepted, 0, 1);
  const room = requireHosted(player);
  const applicant = server.findPlayer(username) ?? refuse(Refused.NoSuchPlayer);
  // He may have followed an invitation at the same moment.
  if (isAccepted && room.members[1] === username)
    return { numbers: [1], texts: [toJson(teamOf(server, room))] };
  // Of two agreements in quick succession the first may have filled the team, and cleared the letters.
  if (isAccepted) requireSeat(room);
  if (!hasApplied(applicant, room)) refuse(Refused.Outdated);
  if (!isAccepted) {
    lobbyOf(room).applications.delete(username);
    turnAway(applicant);
    return { numbers: [0], texts: [""] };
  }
  // Somebody who is merely absent keeps his application, which renewApplications can bring up when
  // he enters.
  requirePresent(applicant);
  const reason = whyTaken(roomOf(applicant) !== undefined);
  // The application goes before refuseIf ends the command; otherwise one that can no longer
  // succeed would stay and be put to the host again.
  if (reason) lobbyOf(room).applications.delete(username);
  refuseIf(reason);
  join(applicant, room);
  return { numbers: [1], texts: [toJson(teamOf(server, room))] };
};

const leaveTeam: CommandHandler<eCmdType.qinlingTrialLeaveTeam> = (player, _, [username = ""]) => {
  const { server } = player;
  const room = roomOf(player);
  if (!room) return { texts: [username, ""] };
  const [host, mate] = room.members;
  // Without a name the player speaks of himself. The host can name the mate to send him away; a
  // mate who names the host is refused.
  const leaver = username || player.username;
  if (leaver === host) {
    if (player.username !== host) refuse(Refused.NoRight);
    closeRoom(server, room, player);
    return { texts: [username, ""] };
  }
  if (leaver !== mate) refuse(Refused.Outdated);
  returnFlag(server, room);
  dropMate(room);
  tellRoom(server, room, "");
  // A mate who was sent away has to be told here, as he is no member any more when tellRoom runs;
  // one who leaves by himself has the answer.
  if (username && username !== player.username)
    server.findPlayer(mate)?.push(eCmdType.qinlingTrialJoinTeam, { texts: [mate, room.guid, ""] });
  // A resident's room does not stay open for a second helper.
  if (hostOf(server, room)?.isResident) closeRoom(server, room);
  return { texts: [username, toJson(teamOf(server, room))] };
};

const qinlingTrialRecruit: CommandHandler<eCmdType.qinlingTrialRecruit> = (
  player,
  [channel],
  [typed = ""],
) => {
  const { server } = player;
  requireVault(player);
  const room = requireLone(player);
  const cooldown = Settings.chat_lasttime ?? 0;
  recruit(player, room, {
    kind: eChatType.QinLingRecruit,
    guid: room.guid,
    channel,
    typed,
    cooldown,
    line: () => lineOf(room),
  });
  if (!server.settings.idleResidents) neighbourApplies(server, soon(server, 4, 12), room.guid);
  return { numbers: [lobbyOf(room).recruitedAt] };
};

/**
 * Level 0 is called out as 1; without the setting the line is empty.
 */
const lineOf = ({ level }: Room): string =>
  (Settings.recruitment ?? "").replace("{0}", String(level + 1));

/** What a resident calls, in other words than the one before him. */
const cryOf = (server: GameServer, room: Room): string =>
  draw(server, houseOf(server).cries, CRIES)?.(room.level + 1) ?? lineOf(room);

/** A room ends with the vault's hours, and when its host has gone. Residents now and then lack one. */
function tidyRooms(server: GameServer, isLate: (host: Player) => boolean): void {
  // closeRoom deletes from this map during the loop; a Map's iterator goes on with the remaining
  // entries.
  for (const room of houseOf(server).rooms.values()) {
    const host = hostOf(server, room);
    const isLeft = !host || (!host.isResident && !isOnline(host) && isLate(host));
    const isOver = room.phase !== currentPhase(server) || !isOpen(server);
    const isStale = host?.isResident && server.now > room.createTime + 1800;
    if (isLeft || isOver || isStale) closeRoom(server, room);
  }
  if (server.settings.idleResidents || !isOpen(server)) return;
  // Guilds with nobody online are left out, and the set visits each of the others once.
  for (const guild of new Set(server.online.flatMap((player) => guildOf(player) ?? []))) {
    const free = guild.members.filter((one) => one.isResident && mayHelp(one) && !roomOf(one));
    const isAsking = guild.members.some((one) => one.isResident && roomOf(one));
    // The draw lets about four in ten of the remaining guilds through in one pass.
    if (free.length === 0 || isAsking || server.chance.random() > 0.4) continue;
    const fights = [...Array(levelCount()).keys()].filter(
      (level) => roomTypeOf(level) === QinLingRoomType.Fight,
    );
    const host = server.chance.pick(thoseAwake(free));
    const phase = currentPhase(server);
    const able = fights.filter((level) => isMatch(host, { phase, level }));
    // If no fight level is within the chosen host's reach, the guild goes without a room in this
    // pass; no other host is tried.
    if (able.length === 0) continue;
    const room = foundRoom(host, server.chance.pick(able));
    cryOut(host, room, {
      kind: eChatType.QinLingRecruit,
      guid: room.guid,
      channel: enumChatType.family,
      words: cryOf(server, room),
    });
  }
}
