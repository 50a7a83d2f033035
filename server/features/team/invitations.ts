/** How players come into a room other than by a match. */
import {
  FULL,
  GONE,
  whyNoGuest,
  whyNoInvitation,
  whyNoSeat,
  whyNotFree,
} from "../../../client/src/module/VQTeamBtn/rules";
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { ApplicantHindrance, eChatType, eTeambattleType } from "../../../client/message/enums";
import { cTeamUserBase2 } from "../../../client/message/vq/teamData";
import {
  VQGuildForbiddenLandBossChatTbl,
  VQMapBossChatTbl,
  VQTeamTreasureChatTbl,
  VQTeamTreasureSetTbl,
  VQTeamTreasureTbl,
} from "../../../client/src/tbl";
import { dayStart } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Answer, Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";
import { awakeFirst, isOnline, thoseAwake } from "../friends/presence";
import { friendsOf } from "../friends/ties";
import {
  candidateTie,
  hasApplied,
  isInvited,
  lobbyOf,
  isPresent,
  noteInvitation,
  recruit,
  requireInvited,
  requirePresent,
} from "../lobby";
import { ownColumn } from "../teamChallenge/ownColumn";
import { mayPlay, requireGoal, requireOwnGoal } from "./kinds";
import { isMatching } from "./matching";
import { freeResidents, soon } from "./residents";
import {
  allRooms,
  findRoom,
  foundRoom,
  type Goal,
  infoOf,
  isFull,
  joinRoom,
  leaveRoom,
  matesIn,
  memberOf,
  requireIdle,
  requireLed,
  requireRoom,
  type Room,
  roomOf,
  tellOfApplicant,
  turnAway,
  withdraw,
} from "./rooms";
import { closeTable, isSettling, residentsTurn } from "./settlements";
import { gradeIn, isLucky, standingOf } from "./standing";
import { eTeamLeaveReason } from "../../../client/message/enums";
import { APPLICATION_SECONDS } from "../../../client/src/module/VQTeam/rules";

/** How many residents are among the candidates. */
const CANDIDATES = 12;
/** One resident in so many has something else to do. */
const BUSY_ONE_IN = 8;
/** A letter lies over every screen: who wants none is not to get one all the time. */
const RESIDENTS_ASK_EVERY = 1800;
/** So many letters that he has not followed, and nobody thinks of him before tomorrow. */
const MOST_UNHEEDED = 2;
/** So many residents remember his no. */
const MOST_REFUSED = 10;
/**
 * The results that applyJoin reports to the leader. None is the only one with which the applicant
 * sits in the room.
 */
const { None, Fighting, InTeam, Matching } = ApplicantHindrance;

/** What he has made of the residents' letters. */
const lettersOf = playerState("teamLetters", () => ({
  day: 0,
  unheeded: 0,
  /** The leaders to whom he has said no, the latest last. */
  refused: [] as string[],
}));

/**
 * The alarm carries names instead of objects, so resident, room and invitation are looked up again
 * when it goes off; if one of them is gone, nothing happens.
 */
const residentAnswers = alarm<[GUID: string, username: string]>(
  "teamResidentAnswer",
  (server, [GUID, username]) => {
    const resident = server.findPlayer(username);
    const room = findRoom(server, GUID);
    if (!resident || !room || !isInvited(resident, room)) return;
    // Somebody else may have been faster.
    const isBusy = roomOf(resident) !== undefined || server.chance.int(1, BUSY_ONE_IN) === 1;
    // He answers by the same commands as a real player, so acceptInvite and rejectInvite apply
    // their own checks. A roll of 1 out of 8 makes him decline even when he is free.
    server.act(
      resident,
      isBusy ? eCmdType.teamRejectInvite : eCmdType.teamAcceptInvite,
      [],
      [GUID],
    );
  },
);

/**
 * A resident leader agrees through the ordinary command, so applyJoin checks seats, application
 * and the applicant's own state at that later moment.
 */
const leaderAgrees = alarm<[GUID: string, username: string]>(
  "teamLeaderAgrees",
  (server, [GUID, username]) => {
    const leader = server.findPlayer(findRoom(server, GUID)?.leader ?? "");
    if (leader) server.act(leader, eCmdType.teamApplyJoin, [], [username]);
  },
);

const neighbourApplies = alarm("teamApplicant", (server, GUID: string) => {
  const room = findRoom(server, GUID);
  const leader = room && server.findPlayer(room.leader);
  if (!room || !leader || isFull(room)) return;
  // Whoever has already applied is left out, so the second alarm of one recruitment brings another
  // neighbour instead of the same one again.
  const near = freeResidents(leader, room).filter((one) => !hasApplied(one, room));
  if (near.length > 0)
    server.act(server.chance.pick(thoseAwake(near)), eCmdType.teamApply, [], [GUID]);
});

/**
 * Binds the commands for rooms, invitations, applications and recruiting to their handlers, and
 * starts the residents' own letters on a schedule.
 */
export function invitations(server: GameServer): void {
  server.onCommand(eCmdType.teamCreate, create);
  server.onCommand(eCmdType.teamLeave, leave);
  server.onCommand(eCmdType.teamKick, kick);
  server.onCommand(eCmdType.teamInviteList, inviteList);
  server.onCommand(eCmdType.teamInvite, invite);
  // His client waits no longer once its line was cut.
  server.onEnter((player) => allRooms(server).forEach((room) => withdraw(player, room)));
  // Logging in treats the two directions differently: his own applications are withdrawn, while
  // invitations sent to him stay open and are shown again.
  server.onEnter(sendLettersAgain);
  server.onCommand(eCmdType.teamAcceptInvite, acceptInvite);
  server.onCommand(eCmdType.teamRejectInvite, rejectInvite);
  server.onCommand(eCmdType.teamInviteTeamMember, inviteTeamMember);
  server.onCommand(eCmdType.teamApply, apply);
  server.onCommand(eCmdType.teamCancelApply, cancelApply);
  server.onCommand(eCmdType.teamApplyJoin, applyJoin);
  server.onCommand(eCmdType.teamApplyReject, applyReject);
  server.onCommand(eCmdType.teamPublishRecruit, publishRecruit);
  server.onCommand(eCmdType.teamTeamChatPush, teamChatPush);
  server.schedule.every("teamResidentRooms", RESIDENTS_ASK_EVERY, () => thinkOfSomebody(server));
}

/**
 * One figure is used in three places: invite notes it with a letter, sendLettersAgain looks for
 * letters within it, and acceptInvite allows twice as much and two more. With 30 that makes 62.
 */
const cooldown = () => VQTeamTreasureSetTbl.pervate_invation_cd ?? 0;

const requireFree = (player: Player) => refuseIf(whyNotFree(roomOf(player) !== undefined));

const create: CommandHandler<eCmdType.teamCreate> = (player, [type, mainland, fightType]) => {
  const { tickets, ticketsTime } = standingOf(player);
  const answerWith = (room: Room): Answer<eCmdType.teamCreate> => ({
    numbers: [tickets, ticketsTime],
    texts: [toJson(infoOf(player.server, room))],
  });
  // Whoever has lost sight of his room comes back to it.
  const own = roomOf(player);
  // The room he already has is returned whatever goal he asked for, and no second one is founded.
  // The goal is therefore checked only after this line.
  if (own) return answerWith(own);
  const goal = { type, mainland, fightType };
  requireOwnGoal(player, goal);
  return answerWith(foundRoom(player, goal));
};

const leave: CommandHandler<eCmdType.teamLeave> = (player, _, [GUID = ""]) => {
  const { server } = player;
  const own = roomOf(player);
  // Who is through with a run need not wait until the others have seen it.
  const isThrough = own?.run?.isOver && own.run.seen.includes(player.username);
  // Three things must hold for him to go while the run still stands: it is over, he has seen its
  // end, and no card of his is open. Otherwise requireIdle decides.
  const isFree = isThrough && !isSettling(player, GUID);
  // A GUID other than that of his own room gives undefined here. That is refused as outdated
  // below, unless he still has a card to turn in that room.
  const room = own?.GUID === GUID ? (isFree ? own : requireIdle(own)) : undefined;
  // A room that has ended with its run is still on the screen of whoever has a card to turn.
  if (isSettling(player, GUID)) closeTable(player);
  else if (!room) refuse(Refused.Outdated);
  // With its leader the room ends before its run does.
  if (room?.run && room.leader === player.username)
    residentsTurn(server, room, matesIn(server, room));
  // Whoever had only a card left has closed his table above and has no room to leave, but gets the
  // same answer.
  if (room) leaveRoom(player, room, eTeamLeaveReason.specialLeave);
  return { numbers: [eTeamLeaveReason.specialLeave], texts: [GUID, player.username] };
};

const kick: CommandHandler<eCmdType.teamKick> = (player, _, [GUID = "", username = ""]) => {
  const { server } = player;
  const room = requireIdle(requireLed(player, GUID));
  // The name is sought among the members and not among all players, so somebody who has just left
  // gives the sentence that he is gone.
  const mate = matesIn(server, room).find((one) => one.username === username);
  if (!mate) refuse("他已经走了");
  // The leader cannot throw himself out; leaving is a command of its own.
  if (mate === player) refuse(Refused.BadRequest);
  leaveRoom(mate, room, eTeamLeaveReason.kickOut);
  // The room is described after the member has left it, so the answer shows the team without him.
  return { texts: [username, toJson(infoOf(server, room))] };
};

const inviteList: CommandHandler<eCmdType.teamInviteList> = (
  player,
  [type, mainland, fightType],
) => {
  const { server } = player;
  const goal = { type, mainland, fightType };
  requireGoal(player, goal);
  const friends = new Set(friendsOf(player));
  const guild = guildOf(player);
  // The order is kept in the list: friends, then guild, then whoever is online. The set below
  // keeps the first place of each, so a friend from the same guild who is online appears once,
  // among the friends.
  const known = [...friends, ...(guild?.members ?? []), ...server.online];
  const all = [...new Set([...known, ...freeResidents(player, goal, CANDIDATES)])];
  // His room matters only for the time of the last invitation; without a room, or without a letter
  // to that player, the time is 0.
  const room = roomOf(player);
  const candidates = all
    .filter((one) => one !== player)
    .map((one) => {
      // The list shows no fighters, so an empty column is enough, and faceOf then picks the fields
      // that are shown.
      const user = memberOf(server, one.username, { column: [], isReady: false });
      // The guard keeps two players without any guild from passing as guild mates.
      const isMate = guild !== undefined && guildOf(one) === guild;
      return Object.assign(new cTeamUserBase2(), faceOf(user), {
        isMatch: mayPlay(one, goal),
        isInTeam: roomOf(one) !== undefined,
        isOnline: one.isResident || isOnline(one),
        isMatching: isMatching(one),
        isFight: Boolean(roomOf(one)?.run),
        lastInviteTime: (room && lobbyOf(room).invitations.get(one.username)) ?? 0,
        friendOrUnion: candidateTie(isMate, friends.has(one)),
      });
    });
  return { numbers: [type, mainland, fightType], texts: [toJson(candidates)] };
};

const invite: CommandHandler<eCmdType.teamInvite> = (player, _, [username = ""]) => {
  const { server } = player;
  const room = requireIdle(requireRoom(player));
  // Members other than the leader may invite only while membersInvite is set, which
  // inviteTeamMember switches.
  const mayAsk = room.leader === player.username || room.membersInvite;
  refuseIf(whyNoGuest(mayAsk, isFull(room)));
  const other = server.findPlayer(username) ?? refuse(Refused.NoSuchPlayer);
  // The guest must be without a room, able to play this goal and present. All of this is checked
  // before anything is noted, so a refusal leaves no invitation behind.
  refuseIf(whyNoInvitation(Boolean(roomOf(other)), mayPlay(other, room), isPresent(other)));
  // The invitation has to be noted first: letterOf reads its time from the lobby, and a resident's
  // later answer is dropped if no invitation is found.
  noteInvitation(other, room, cooldown());
  const { type, mainland, fightType, GUID } = room;
  if (other.isResident) residentAnswers(server, soon(server, 4, 12), [GUID, username]);
  else other.push(eCmdType.teamInviteLetter, letterOf(room, player, other));
  return { numbers: [type, mainland, fightType], texts: [toJson([username])] };
};

/**
 * Describes the room as it looks to the receiver: the guild compared is his, while the user shown
 * is the leader, even when another member sends the letter.
 */
function letterOf(room: Room, from: Player, to: Player): Answer<eCmdType.teamInviteLetter> {
  const { server } = from;
  const mates = matesIn(server, room);
  const guild = guildOf(to);
  const isSameGuild = guild !== undefined && mates.some((mate) => guildOf(mate) === guild);
  // The sender stands in if the leader cannot be found.
  const leader = server.findPlayer(room.leader) ?? from;
  const user = memberOf(server, leader.username, {
    column: ownColumn(leader, "room"),
    isReady: false,
  });
  // The last number is the time at which the invitation was noted, so a letter shown again after a
  // login carries its first time; the present is used only if none was noted.
  return {
    numbers: [
      room.type,
      room.mainland,
      room.fightType,
      Number(mates.some(isLucky)),
      Number(isSameGuild),
      lobbyOf(room).invitations.get(to.username) ?? server.now,
    ],
    texts: [room.GUID, toJson(user)],
  };
}

/** Whoever comes back finds those that he has not answered. */
function sendLettersAgain(player: Player): void {
  const { server } = player;
  // Whoever is in a room could not accept, so he gets no letters.
  if (roomOf(player)) return;
  for (const room of allRooms(server)) {
    // The leader acts as sender here, since the lobby is asked only about the invitation and not
    // about who wrote it.
    const leader = server.findPlayer(room.leader);
    if (leader && !room.run && !isFull(room) && isInvited(player, room, cooldown()))
      player.push(eCmdType.teamInviteLetter, letterOf(room, leader, player));
  }
}

const acceptInvite: CommandHandler<eCmdType.teamAcceptInvite> = (player, _, [GUID = ""]) => {
  const { server } = player;
  const held = findRoom(server, GUID);
  // The leader may have let him in at the same moment.
  const isIn = held !== undefined && roomOf(player) === held;
  // After a login the letter lies on his screen for its full time anew.
  const room = isIn ? held : requireInvited(player, held, 2 * cooldown() + 2);
  // If the leader has let him in already, the checks and the joining are skipped, as requireFree
  // would refuse him for the very room he wants. The answer is the same in both cases.
  if (!isIn) {
    requireFree(player);
    requireIdle(room);
    // All checks stand before joinRoom, so a refusal leaves the room as it was.
    requireGoalOf(player, room);
    joinRoom(player, room);
  }
  // Following any invitation, from a resident or a real player, sets the count back, and
  // thinkOfSomebody may write to him again.
  if (!player.isResident) lettersOf(player).unheeded = 0;
  const { tickets, ticketsTime } = standingOf(player);
  return { numbers: [tickets, ticketsTime], texts: [toJson(infoOf(server, room))] };
};

const requireGoalOf = (player: Player, goal: Goal) => void requireGoal(player, goal);

const rejectInvite: CommandHandler<eCmdType.teamRejectInvite> = (player, _, [GUID = ""]) => {
  const { server } = player;
  const { nickname, username } = player.data;
  const answer: Answer<eCmdType.teamRejectInvite> = { texts: [username, nickname, GUID] };
  const room = findRoom(server, GUID);
  const leader = room && server.findPlayer(room.leader);
  // Deleting also tells whether there was an invitation. A second refusal, or one without a
  // letter, gets the same answer but does not reach the leader again.
  if (!leader || !lobbyOf(room).invitations.delete(username)) return answer;
  leader.push(eCmdType.teamRejectInvite, answer);
  if (leader.isResident && !player.isResident) {
    const letters = lettersOf(player);
    // Only the latest names are kept: with ten on the list, an eleventh pushes out the first.
    // thinkOfSomebody passes over whoever is on it.
    letters.refused = [...letters.refused, leader.username].slice(-MOST_REFUSED);
  }
  return answer;
};

const inviteTeamMember: CommandHandler<eCmdType.teamInviteTeamMember> = (
  player,
  [isAllowed],
  [GUID = ""],
) => {
  // Unlike most of the leader's commands this one does not ask for an idle room, so the permission
  // can be changed during a run.
  const room = requireLed(player, GUID);
  room.membersInvite = wholeNumber(isAllowed, 0, 1) === 1;
  const answer: Answer<eCmdType.teamInviteTeamMember> = { numbers: [isAllowed], texts: [GUID] };
  for (const mate of matesIn(player.server, room))
    if (mate !== player) mate.push(eCmdType.teamInviteTeamMember, answer);
  return answer;
};

/** What keeps him out is a sentence for the player, no refusal: his client remembers dead rooms. */
const apply: CommandHandler<eCmdType.teamApply> = (player, _, [GUID = ""]) => {
  const { server } = player;
  const room = findRoom(server, GUID);
  // The number 1 marks a failure that comes as an answer with its sentence; 0 below marks an
  // application that was noted.
  if (!room || room.run || isFull(room)) return { numbers: [1], texts: [GUID, room ? FULL : GONE] };
  requireFree(player);
  // A cry in the chat does not tell where they go.
  const { type, mainland, fightType } = room;
  // Only for lingjing is there a row with a name to put into the refusal; other kinds go straight
  // on to requireGoalOf.
  const row = type === eTeambattleType.lingjing && VQTeamTreasureTbl.getCfg(mainland, fightType);
  if (row && !mayPlay(player, room)) refuse(`他们去“${row.name}”，你还去不了`);
  requireGoalOf(player, room);
  const { username } = player;
  // One entry per applicant: applying again replaces the time, and with it the application's term
  // starts anew.
  lobbyOf(room).applications.set(username, server.now);
  const leader = server.findPlayer(room.leader);
  // A resident who leads agrees a little later by alarm, while a real leader is told and decides
  // for himself.
  if (leader?.isResident) leaderAgrees(server, soon(server), [GUID, username]);
  else if (leader) tellOfApplicant(leader, username, server.now);
  return { numbers: [0], texts: [GUID, ""] };
};

const cancelApply: CommandHandler<eCmdType.teamCancelApply> = (player, _, [GUID = ""]) => {
  const room = findRoom(player.server, GUID);
  // Cancelling is answered alike whether or not the room still exists, so it can be repeated
  // without harm.
  if (room) withdraw(player, room);
  return { texts: [GUID, player.username] };
};

/**
 * Shared by agreeing and rejecting: the caller must lead an idle room, and the applicant must
 * exist and have an application still in its term.
 */
function requireApplication(leader: Player, username: string): [Room, Player] {
  const { server } = leader;
  const room = requireIdle(requireLed(leader));
  const applicant = server.findPlayer(username) ?? refuse(Refused.NoSuchPlayer);
  // Two seconds are allowed beyond the client's term, so an answer given at the last moment still
  // counts.
  if (!hasApplied(applicant, room, APPLICATION_SECONDS + 2)) refuse(Refused.Outdated);
  return [room, applicant];
}

const applyJoin: CommandHandler<eCmdType.teamApplyJoin> = (player, _, [username = ""]) => {
  // He may have followed an invitation at the same moment.
  const known = player.server.findPlayer(username);
  // If he sits in this very room already, the agreement is reported as a success instead of
  // failing on his used-up application.
  if (known && roomOf(known) === requireLed(player)) return { numbers: [None], texts: [username] };
  // Of two agreements in quick succession the first may have filled the team, and cleared the letters.
  refuseIf(whyNoSeat(isFull(requireIdle(requireLed(player)))));
  const [room, applicant] = requireApplication(player, username);
  requirePresent(applicant);
  const other = roomOf(applicant);
  // A room outweighs a match: in a room with a run he counts as Fighting, in one without as
  // InTeam, and only without any room is it asked whether he is Matching.
  const inTeam = other?.run ? Fighting : InTeam;
  const alone = isMatching(applicant) ? Matching : None;
  const hindrance = other ? inTeam : alone;
  // Only None lets him in, and he is sent the room. A matching applicant is turned away with a
  // sentence, and for one in another team the application is just dropped.
  if (hindrance === None) {
    joinRoom(applicant, room);
    applicant.push(eCmdType.teamMatchSuccess, { texts: [toJson(infoOf(player.server, room))] });
  } else if (hindrance === Matching) turnAway(applicant, room, "先停下匹配，才能进别的队伍");
  else lobbyOf(room).applications.delete(username);
  return { numbers: [hindrance], texts: [username] };
};

const applyReject: CommandHandler<eCmdType.teamApplyReject> = (player, _, [username = ""]) => {
  const [room, applicant] = requireApplication(player, username);
  // With the application gone, a second rejection is refused as outdated and the applicant is not
  // told twice.
  lobbyOf(room).applications.delete(username);
  const answer: Answer<eCmdType.teamApplyReject> = { texts: [room.GUID, username] };
  applicant.push(eCmdType.teamApplyReject, answer);
  return answer;
};

const publishRecruit: CommandHandler<eCmdType.teamPublishRecruit> = (
  player,
  [channel, _, row],
  [GUID, typed],
) => {
  const { server } = player;
  const room = requireIdle(requireLed(player, GUID));
  // The leader may always ask, hence the fixed true; only a full room can stop him here.
  refuseIf(whyNoGuest(true, isFull(room)));
  const cooldown = VQTeamTreasureSetTbl.cross_cd ?? 0;
  // Passed as a function, so the row is checked and looked up only if recruit asks for the line.
  const line = () => chatLine(room.type, wholeNumber(row, 1));
  recruit(player, room, {
    kind: eChatType.TeamRecruit,
    guid: room.GUID,
    channel,
    typed,
    cooldown,
    line,
  });
  // Two alarms are set, with bounds of 3 to 11 and of 8 to 16, so up to two neighbours may apply.
  // Each looks at the room again when it goes off.
  if (!server.settings.idleResidents)
    for (const least of [3, 8]) neighbourApplies(server, soon(server, least, least + 8), room.GUID);
  return { texts: [room.GUID] };
};

const teamChatPush: CommandHandler<eCmdType.teamTeamChatPush> = (player, [isOpen]) => {
  const room = roomOf(player);
  // Without a room there is nobody to tell. The sender gets no answer in either case; the others
  // hear of it under a command of its own, teamChatState.
  if (!room) return;
  const answer: Answer<eCmdType.teamChatState> = {
    numbers: [wholeNumber(isOpen, 0, 1)],
    texts: [player.username],
  };
  for (const mate of matesIn(player.server, room))
    if (mate !== player) mate.push(eCmdType.teamChatState, answer);
};

/** The hardest dungeon that he has gone through, else the first. */
function usualGoal(player: Player): Goal {
  const { lingjing: type } = eTeambattleType;
  const { history } = standingOf(player);
  // Only dungeons with a grade above 0 count, and the highest unlock_level wins: of levels 20 and
  // 45 it is 45. With none, hardest is undefined and the first dungeon is taken.
  const [hardest] = VQTeamTreasureTbl.getAllCfg()
    .filter(({ mainland, fightType }) => gradeIn(history, type, mainland, fightType) > 0)
    .toSorted((a, b) => b.unlock_level - a.unlock_level);
  const { mainland, fightType } = hardest ?? { mainland: 1, fightType: 1 };
  return { type, mainland, fightType };
}

/** Now and then two residents are one short, and think of somebody who is about. */
function thinkOfSomebody(server: GameServer): void {
  if (server.settings.idleResidents) return;
  for (const player of server.online) {
    // Whoever is in a room or waiting for a match is left alone, and his count of letters stays as
    // it is.
    if (roomOf(player) || isMatching(player)) continue;
    const goal = usualGoal(player);
    if (!mayPlay(player, goal)) continue;
    const letters = lettersOf(player);
    const day = dayStart(server.now, resetTime());
    // A new day resets the count alone; the leaders he has refused stay on the list across days.
    if (letters.day !== day) Object.assign(letters, { day, unheeded: 0 });
    if (letters.unheeded >= MOST_UNHEEDED) continue;
    // A resident whom he has refused is kept out of both seats, not only out of the leader's.
    const free = freeResidents(player, goal).filter(
      ({ username }) => !letters.refused.includes(username),
    );
    // Shuffled first, so that among those equally awake chance decides. Two are needed: with
    // fewer, mate is undefined, no room is founded and no letter counted.
    const [leader, mate] = awakeFirst(server.chance.shuffle(free));
    if (!mate) continue;
    letters.unheeded++;
    const room = foundRoom(leader, goal);
    // Both residents must be seated before the letter goes out, since invite works on the leader's
    // own room. The third seat is the one offered to the player.
    joinRoom(mate, room);
    const { type, mainland, fightType } = goal;
    server.act(leader, eCmdType.teamInvite, [type, mainland, fightType], [player.username]);
  }
}

function chatLine(type: eTeambattleType, row: number): string {
  const sheet =
    type === eTeambattleType.elementLord
      ? VQMapBossChatTbl
      : type === eTeambattleType.forbiddenLandBoss
        ? VQGuildForbiddenLandBossChatTbl
        : VQTeamTreasureChatTbl;
  // A row that the sheet does not have, or one without a recruitment text, is refused, so no empty
  // cry reaches the chat.
  return sheet.getCfg(row)?.recruitment ?? refuse(Refused.BadRequest);
}

/** What a list shows of him. */
function faceOf(user: cTeamUserBase2): Partial<cTeamUserBase2> {
  // The fields are listed one by one so that the rest of the member's data, such as his column,
  // stays out of the list.
  const { username, nickname, headIcon, headUrl, sex, cLv, curTitle, combatPower, batch, FID } =
    user;
  return { username, nickname, headIcon, headUrl, sex, cLv, curTitle, combatPower, batch, FID };
}
