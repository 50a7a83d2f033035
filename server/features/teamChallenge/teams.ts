/** Forming a team while the lists are open, and its formation until the first fights. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { eChatType, eTeamChallengeStatus, LetterAnswer } from "../../../client/message/enums";
import { HERO_ID } from "../../../client/message/lineup";
import { cTeamUserBase2 } from "../../../client/message/vq/teamData";
import {
  APPLICATION_SECONDS,
  INVITATION_SECONDS,
} from "../../../client/src/module/VQTeamChallenge/rules/letters";
import { whyTeamsStand } from "../../../client/src/module/VQTeamChallenge/rules/season";
import { whyNoTeam } from "../../../client/src/module/VQTeamChallenge/rules/teams";
import {
  GONE,
  whyNoGuest,
  whyNoInvitation,
  whyNoSeat,
  whyNotLeader,
  whyTaken,
} from "../../../client/src/module/VQTeamBtn/rules";
import { VQPetTbl, VQTeamChallengeChatTbl, VQTeamTreasureSetTbl } from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Answer, Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { distinctIn, entryAt, wholeNumber } from "../../requests";
import { playerState, transientState } from "../../state";
import { takeBackCalls } from "../chat/lines";
import {
  candidateTie,
  hasApplied,
  isInvited,
  isPresent,
  lobbyOf,
  noteInvitation,
  recruit,
  requireInvited,
} from "../lobby";
import { thoseAwake } from "../friends/presence";
import { friendsOf } from "../friends/ties";
import { sendMail } from "../mails";
import { onHeir } from "../pets/heirs";
import { passRowOn, petsIn, ROWS, userOf } from "./fighters";
import { keepColumn } from "./ownColumn";
import {
  enterTeam,
  foundTeam,
  infoOf,
  isRealTeam,
  mayEnter,
  type Season,
  settingsOf,
  statusNow,
  type Team,
  teamOf,
} from "./season";
import { seasonNow } from "./seasonNow";

/**
 * In seconds, 21600. A player counts as asked from the moment residents last wrote to him. The
 * round that looks for lone players comes every 300 seconds, so the real gap can be one round
 * longer.
 */
const REMINDER_SECONDS = 6 * 3600;
/** How many residents are among the candidates, and how soon they answer. */
const CANDIDATES = 24;
/**
 * Lower and upper bound in seconds. The const assertion keeps it a pair, so that soon can spread
 * it into two arguments.
 */
const ANSWER_SECONDS = [4, 12] as const;
/**
 * The first goes to the mates of a team whose leader has left, the second to one mate when a plain
 * member leaves. Both are sent just to those who have no connection.
 */
const [DISBANDED_MAIL, SEAT_MAIL] = [4104, 4105];

/**
 * SignUp is compared for equality, Adjust by order, so the commands for the formation depend on
 * later statuses having greater values.
 */
const { Adjust, SignUp } = eTeamChallengeStatus;

/** When residents have last asked him along, and with which teams. */
const askedOf = playerState("teamChallengeAsked", () => ({ at: 0, teams: [] as string[] }));

/** A leader who has come in learns who wants to join, as soon as he knows his team again. */
const deskOf = transientState((_: Player) => ({ hasLetters: false }));

/**
 * The alarm carries names instead of objects, because seconds pass before it rings. Team,
 * applicant, application and status are therefore looked up anew, and whatever no longer holds
 * ends it quietly, where answerTo would refuse.
 */
const leaderAgrees = alarm(
  "teamChallengeLeader",
  (server, { GUID, username }: { GUID: string; username: string }) => {
    const team = seasonNow(server).teams[GUID];
    const isOpen = team && !isFull(team) && statusNow(server) === SignUp;
    const applicant = server.findPlayer(username);
    if (!isOpen || !applicant || !hasApplied(applicant, team)) return;
    // He may have found another team while this leader was thinking it over.
    if (teamOf(seasonNow(server), username)) return;
    answerTo(server, team, LetterAnswer.Agree, username);
  },
);

/**
 * The resident's answer is handed in as a teamChallengeJoin command, with the same numbers and
 * texts a client sends, instead of changing the team here.
 */
const residentAnswers = alarm(
  "teamChallengeResident",
  (server, { GUID, username }: { GUID: string; username: string }) => {
    const resident = server.findPlayer(username);
    const season = seasonNow(server);
    const team = season.teams[GUID];
    // Somebody else may have been faster.
    const answer = teamOf(season, username) ? LetterAnswer.Refuse : LetterAnswer.Agree;
    // A team that is gone, or an invitation that has been withdrawn, leaves nothing to answer.
    if (resident && team && isInvited(resident, team))
      server.act(resident, eCmdType.teamChallengeJoin, [answer], [GUID]);
  },
);

/** Whoever is about as strong reads the line and would like to come along. */
const neighbourApplies = alarm("teamChallengeApplicant", (server, GUID: string) => {
  const season = seasonNow(server);
  const team = season.teams[GUID];
  const leader = team && server.findPlayer(team.members[0]);
  if (!leader || statusNow(server) !== SignUp) return;
  // Those who have already applied are dropped before the cut, so that up to 24 fresh candidates
  // remain to pick from.
  const near = neighboursOf(leader)
    .filter((one) => !hasApplied(one, team))
    .slice(0, CANDIDATES);
  if (near.length > 0)
    server.act(server.chance.pick(thoseAwake(near)), eCmdType.teamChallengeApply, [], [GUID]);
});

/**
 * The commands are wrapped in layers. The outer one asks whether the player may enter at all, the
 * next whether the season permits this kind of change, and then the handler runs. A new command
 * has to be registered through the layer that fits it, since the handlers themselves don't check
 * the season.
 */
export function challengeTeams(server: GameServer): void {
  const onOpen: typeof server.onCommand = (command, handler) =>
    server.onCommand(command, (player, ...request) => {
      if (!mayEnter(player)) refuse(Refused.NotOpen);
      return handler(player, ...request);
    });

  /** While the lists are open. */
  const whileSigning: typeof server.onCommand = (command, handler) =>
    onOpen(command, (player, ...request) => {
      // Stands between the entry check and the handler, so a refusal here leaves teams and letters
      // untouched.
      refuseIf(whyTeamsStand(server.now));
      return handler(player, ...request);
    });

  // Creating, leaving, inviting, applying, answering and recruiting change who belongs to a team,
  // hence the stricter layer. Reading teams needs just the right to enter.
  whileSigning(eCmdType.teamChallengeCreate, create);
  whileSigning(eCmdType.teamChallengeQuit, quit);
  onOpen(eCmdType.teamChallengeInfo, info);
  whileSigning(eCmdType.teamChallengeInviteList, inviteList);
  whileSigning(eCmdType.teamChallengeInvite, invite);
  whileSigning(eCmdType.teamChallengeJoin, teamChallengeJoin);

  // The GUID comes from the client and may name a team that was disbanded meanwhile, which is
  // refused before apply sees it.
  whileSigning(eCmdType.teamChallengeApply, (player, _, [GUID = ""]) =>
    apply(player, entryAt(seasonNow(server).teams, GUID) ?? refuse(GONE)),
  );

  // The team is taken from the sender and not from the request, so a leader can answer for his own
  // team and no other. ledTeam runs before the number is checked.
  whileSigning(eCmdType.teamChallengeAgreeRefuseApplyJoin, (player, [answer], [username = ""]) =>
    answerTo(
      server,
      ledTeam(player),
      wholeNumber(answer, LetterAnswer.Agree, LetterAnswer.Refuse),
      username,
    ),
  );

  whileSigning(eCmdType.teamChallengeRecruit, teamChallengeRecruit);
  server.schedule.every("teamChallengeInvitations", 300, () => thinkOfTheLone(server));
  server.onEnter(sendLettersAgain);
  // A pet that passes to an heir may stand in his column. The team is told just when passRowOn
  // reports that it did something there.
  onHeir(server, ({ username }, leaver, heir) => {
    const team = teamOf(seasonNow(server), username);
    if (team && passRowOn(team.columns[username], leaver, heir)) tellTeam(server, team);
  });

  const whileAdjusting: typeof server.onCommand = (command, handler) =>
    onOpen(command, (player, ...request) => {
      // While signing is open the formation can be changed too, provided SignUp isn't greater than
      // Adjust. The comparison shuts out whatever comes after Adjust.
      if (statusNow(server) > Adjust) refuse("阵形已经封好，开打以后不能再动");
      return handler(player, ...request);
    });

  whileAdjusting(eCmdType.teamChallengeAdjustPosition, adjustPosition);
  whileAdjusting(eCmdType.teamChallengeAdjustSelfPosition, adjustSelfPosition);
  whileAdjusting(eCmdType.teamChallengeReplacePet, replacePet);
}

/**
 * The answer is built once and shared by all pushes. The team is wrapped in a list because
 * teamChallengeInfo carries several teams. The name in the last parameter is left out, for a
 * caller who gets the new state as the reply to his own command. Members whom the server doesn't
 * find are skipped.
 */
function tellTeam(server: GameServer, team: Team, but?: string): void {
  const answer: Answer<eCmdType.teamChallengeInfo> = { texts: [toJson([infoOf(server, team)])] };
  for (const username of team.members)
    if (username !== but) server.findPlayer(username)?.push(eCmdType.teamChallengeInfo, answer);
}

const ownTeam = (player: Player) =>
  teamOf(seasonNow(player.server), player.username) ?? refuse("你还没有队伍");

/**
 * The first name in members is the leader. Whatever changes that list must keep him in front,
 * since letters, answers and rights go by that position.
 */
function ledTeam(player: Player) {
  const team = ownTeam(player);
  refuseIf(whyNotLeader(team.members[0] === player.username));
  return team;
}

/**
 * Counts a team above the configured size as full too, so a smaller setting can't open a seat.
 */
const isFull = ({ members }: Team): boolean => members.length >= settingsOf().team_number;

const requireSeat = (team: Team) => refuseIf(whyNoSeat(isFull(team)));

const hasTeam = ({ server, username }: Player): boolean =>
  teamOf(seasonNow(server), username) !== undefined;

/**
 * Covers both the level and an existing team. It belongs before a player founds, enters or applies
 * to a team, as enterTeam is called here without further checks of that kind.
 */
const requireFree = (player: Player) => refuseIf(whyNoTeam(player.data.cLv, hasTeam(player)));

/** The residents without a team, those of about his level first. */
const neighboursOf = (player: Player) =>
  player.server.residents
    .filter((one) => mayEnter(one) && !teamOf(seasonNow(player.server), one.username))
    .sort((a, b) => apart(a, player) - apart(b, player));

/** When the lists close: whom a player's team still lacks is a resident. */
export function completeTeams(server: GameServer, season: Season): void {
  // With idle residents nobody is there to fill the gaps, and teams stay as short as they are.
  if (server.settings.idleResidents) return;
  for (const team of Object.values(season.teams)) {
    const leader = server.findPlayer(team.members[0]);
    // Left alone are teams whose leader isn't found, full ones, and those that isRealTeam turns
    // down.
    if (!leader || isFull(team) || !isRealTeam(server, team)) continue;
    // With a team_number of 3 and two members, one is missing and the nearest free resident
    // enters. The neighbours are worked out anew for each team, so whoever has just entered one
    // isn't offered to the next.
    const missing = settingsOf().team_number - team.members.length;
    for (const { username } of neighboursOf(leader).slice(0, missing))
      enterTeam(server, team, username);
    // Sent once, after the last resident has entered, so the members don't see half-filled states.
    tellTeam(server, team);
  }
}

/** A resident who leads, or is asked, has his own mind. */
const soon = (server: GameServer) => server.now + server.chance.int(...ANSWER_SECONDS);

/**
 * The founder is the sole name handed to foundTeam and thereby the leader. The reply holds the
 * bare team, not a list as in teamChallengeInfo.
 */
const create: CommandHandler<eCmdType.teamChallengeCreate> = (player) => {
  const { server } = player;
  requireFree(player);
  const season = seasonNow(server);
  // From now on thinkOfTheLone may send residents around; until this is set it does nothing.
  season.isHeld = true;
  return { texts: [toJson(infoOf(server, foundTeam(server, season, [player.username])))] };
};

/**
 * A leader who leaves ends the team; another member just frees his seat.
 */
const quit: CommandHandler<eCmdType.teamChallengeQuit> = (player, _, [GUID]) => {
  const { server } = player;
  const team = ownTeam(player);
  // A request that was meant for an earlier team must not take him out of the present one.
  if (team.GUID !== GUID) refuse(Refused.Outdated);
  const { members } = team;
  const isOver = members[0] === player.username;
  // Here members keeps its names, the leader's included, because turnAllAway addresses him as
  // members[0] and the notices below go by the same list. The local reference to the team outlives
  // its removal from the season.
  if (isOver) {
    turnAllAway(server, team);
    takeBackCalls(server, GUID);
    delete seasonNow(server).teams[GUID];
  } else {
    // The name stands in both lists and as a key in columns, and the three have to agree. The
    // leader isn't the one removed here, so he stays in front.
    for (const list of [members, team.pos]) list.splice(list.indexOf(player.username), 1);
    delete team.columns[player.username];
  }
  const answer: Answer<eCmdType.teamChallengeQuit> = { texts: [GUID] };
  // Names without a player are dropped. After a plain departure the list no longer holds the one
  // who left.
  const mates = members.flatMap((username) => server.findPlayer(username) ?? []);
  const others = mates.filter((mate) => mate !== player);
  if (isOver) {
    // Whoever has its letter loses that.
    const invited = [...lobbyOf(team).invitations.keys()];
    // The set merges members and invited, so somebody who is both gets one notice. The leader
    // himself has the same answer as his reply.
    for (const one of new Set([...members, ...invited]))
      if (one !== player.username) server.findPlayer(one)?.push(eCmdType.teamChallengeQuit, answer);
  } else tellTeam(server, team);
  // There is still time to find somebody else, for whoever can.
  const [mail, concerned] = isOver ? [DISBANDED_MAIL, others] : [SEAT_MAIL, others.slice(0, 1)];
  // A disbanded team concerns all remaining mates. A free seat concerns the first of them, as a
  // rule the leader, who alone can invite. Those who are connected have had a push already and get
  // no mail.
  for (const mate of concerned)
    if (!mate.connection) sendMail(mate, mail, { values: [player.data.nickname] });
  return answer;
};

const info: CommandHandler<eCmdType.teamChallengeInfo> = (player, _, [text]) => {
  const { server } = player;
  const { teams } = seasonNow(server);
  // Unknown GUIDs are left out instead of refused, so the reply may hold fewer teams than were
  // asked for.
  const asked = distinctIn(text).flatMap((GUID) => entryAt(teams, String(GUID)) ?? []);
  const answer: Answer<eCmdType.teamChallengeInfo> = {
    texts: [toJson(asked.map((team) => infoOf(server, team)))],
  };
  const own = asked.find(({ members }) => members[0] === player.username);
  // The applications wait for the moment he asks for the team he leads. The same answer is pushed
  // ahead of them and then also returned, because the reply itself would reach him after the
  // letters.
  if (own && deskOf(player).hasLetters) {
    // Without his team his client drops them.
    player.push(eCmdType.teamChallengeInfo, answer);
    sendApplications(player, own);
  }
  return answer;
};

/**
 * The mark is cleared first, so the letters go out once per login however often the client asks
 * for the team. Applications older than APPLICATION_SECONDS are passed over but stay in the lobby.
 */
function sendApplications(leader: Player, team: Team): void {
  deskOf(leader).hasLetters = false;
  for (const username of lobbyOf(team).applications.keys()) {
    const applicant = leader.server.findPlayer(username);
    if (applicant && hasApplied(applicant, team, APPLICATION_SECONDS))
      leader.push(eCmdType.teamChallengeApply, applicationOf(applicant, team));
  }
}

const inviteList: CommandHandler<eCmdType.teamChallengeInviteList> = (player) => {
  const { server } = player;
  const team = ownTeam(player);
  const friends = new Set(friendsOf(player));
  const guild = guildOf(player);
  // The filter makes a new array, so sorting in place doesn't disturb the server's own list.
  // Residents who already have a team are kept and shown as taken.
  const near = server.residents
    .filter(mayEnter)
    .sort((a, b) => apart(a, player) - apart(b, player))
    .slice(0, CANDIDATES);
  // Friends and guild mates are listed even if they may not enter, which is why isMatch asks
  // mayEnter again for each candidate.
  const others = [...server.players.filter(mayEnter), ...friends, ...(guild?.members ?? [])];
  // The set keeps the first occurrence, so a resident who is also a friend stands among the
  // friends and not again among the nearest.
  const candidates = [...new Set([...others, ...near])].filter((one) => one !== player);
  return {
    texts: [
      toJson(
        candidates.map((one) => {
          const isTaken = hasTeam(one);
          const isMate = guild !== undefined && guildOf(one) === guild;
          // Starting from a new instance leaves the defaults of the class in place for fields not
          // set here. A lastInviteTime of 0 means that this team's lobby holds no invitation for
          // him.
          return Object.assign(new cTeamUserBase2(), {
            ...faceOf(one),
            isInTeam: isTaken,
            isMatch: mayEnter(one) && !isTaken,
            isOnline: isPresent(one),
            friendOrUnion: candidateTie(isMate, friends.has(one)),
            lastInviteTime: lobbyOf(team).invitations.get(one.username) ?? 0,
          });
        }),
      ),
    ],
  };
};

const invite: CommandHandler<eCmdType.teamChallengeInvite> = (player, _, [username = ""]) => {
  const { server } = player;
  const team = ledTeam(player);
  refuseIf(whyNoGuest(true, isFull(team)));
  const other = server.findPlayer(username) ?? refuse(Refused.NoSuchPlayer);
  refuseIf(whyNoInvitation(hasTeam(other), mayEnter(other), isPresent(other)));
  // Has to come before the letter is sent, since invitationOf reads the time from the lobby and
  // the resident's alarm checks that he is invited.
  noteInvitation(other, team, VQTeamTreasureSetTbl.getCfg()?.pervate_invation_cd ?? 0);
  if (other.isResident) residentAnswers(server, soon(server), { GUID: team.GUID, username });
  else other.push(eCmdType.teamChallengeRecInvite, invitationOf(other, team));
  const invitation = toJson([player.username, username, server.now] as [string, string, number]);
  return { texts: [team.GUID, username, invitation] };
};

/**
 * Takes the time noted in the lobby, so a letter sent again after a login carries the time of the
 * original invitation.
 */
const invitationOf = (
  { server, username }: Player,
  team: Team,
): Answer<eCmdType.teamChallengeRecInvite> => ({
  numbers: [lobbyOf(team).invitations.get(username) ?? server.now],
  texts: [toJson(infoOf(server, team))],
});

const teamChallengeJoin: CommandHandler<eCmdType.teamChallengeJoin> = (
  player,
  [answer],
  [GUID = ""],
) => {
  const { server } = player;
  // Called for its check alone: a number outside the two answers is refused before anything is
  // looked up.
  wholeNumber(answer, LetterAnswer.Agree, LetterAnswer.Refuse);
  // An unknown GUID gives undefined. That passes by the membership test and is left to
  // requireInvited.
  const held = entryAt(seasonNow(server).teams, GUID);
  // The leader may have let him in at the same moment.
  if (answer === LetterAnswer.Agree && held?.members.includes(player.username))
    return { numbers: [answer], texts: [toJson(infoOf(server, held))] };
  // After a login the letter lies on his screen for its full time anew.
  const team = requireInvited(player, held, 2 * INVITATION_SECONDS);
  // The invitation is removed, so it isn't sent again at his next login. The leader's notice has
  // the nickname where an agreement has none, and an empty first text in place of the team.
  if (answer === LetterAnswer.Refuse) {
    lobbyOf(team).invitations.delete(player.username);
    server
      .findPlayer(team.members[0])
      ?.push(eCmdType.teamChallengeJoin, { numbers: [answer], texts: ["", player.data.nickname] });
    return { numbers: [answer], texts: [""] };
  }
  join(player, team);
  return { numbers: [answer], texts: [toJson(infoOf(server, team))] };
};

/**
 * Both checks come before the team is touched. The newcomer is left out of the push because his
 * reply shows him the team, and the waiting applicants are turned away last, so that they see him
 * in it.
 */
function join(player: Player, team: Team): void {
  const { server } = player;
  requireFree(player);
  requireSeat(team);
  enterTeam(server, team, player.username);
  tellTeam(server, team, player.username);
  if (isFull(team)) turnAllAway(server, team);
}

/** Whoever still waits to be let in waits in vain: he sees the team as it is now, and hears so. */
function turnAllAway(server: GameServer, team: Team): void {
  const { applications } = lobbyOf(team);
  // The names are gathered before the map is emptied. Applications that have run out are cleared
  // without a word to anybody.
  const waiting = [...applications.keys()].filter((username) => {
    const applicant = server.findPlayer(username);
    return applicant && hasApplied(applicant, team, APPLICATION_SECONDS);
  });
  applications.clear();
  const record: Answer<eCmdType.teamChallengeInfo> = { texts: [toJson([infoOf(server, team)])] };
  // The applicant gets the team first and the refusal after it. The leader hears each refusal as
  // well, also when he is the one disbanding the team.
  for (const username of waiting) {
    const applicant = server.findPlayer(username);
    applicant?.push(eCmdType.teamChallengeInfo, record);
    for (const one of [applicant, server.findPlayer(team.members[0])])
      one?.push(
        eCmdType.teamChallengeAgreeRefuseApplyJoin,
        replyTo(team, LetterAnswer.Refuse, username),
      );
  }
}

/**
 * The same record goes to the applicant and to the leader, so it names the team, its leader and
 * the applicant in this order.
 */
const replyTo = (
  { GUID, members }: Team,
  answer: number,
  applicant: string,
): Answer<eCmdType.teamChallengeAgreeRefuseApplyJoin> => ({
  numbers: [answer],
  texts: [GUID, members[0], applicant],
});

function apply(player: Player, team: Team) {
  const { server } = player;
  requireFree(player);
  requireSeat(team);
  // One second less than a letter lasts, so that somebody who applies again just as his old letter
  // runs out isn't turned down for it.
  if (hasApplied(player, team, APPLICATION_SECONDS - 1)) refuse(Refused.AlreadyApplied);
  // Replaces the time of an older application. It precedes applicationOf, which reads that time
  // back.
  lobbyOf(team).applications.set(player.username, server.now);
  const answer = applicationOf(player, team);
  // A resident who leads answers by alarm after a few seconds, a player gets the letter. The
  // applicant has the same record as his reply.
  const leader = server.findPlayer(team.members[0]);
  if (leader?.isResident)
    leaderAgrees(server, soon(server), { GUID: team.GUID, username: player.username });
  else leader?.push(eCmdType.teamChallengeApply, answer);
  return answer;
}

/**
 * He has no column in this team yet, so he is shown with a fixed one that has the hero in its
 * first row.
 */
const applicationOf = (
  { server, username }: Player,
  team: Team,
): Answer<eCmdType.teamChallengeApply> => ({
  numbers: [lobbyOf(team).applications.get(username) ?? server.now],
  texts: [toJson(userOf(server, username, [HERO_ID, 0, 0]))],
});

function answerTo(
  server: GameServer,
  team: Team,
  answer: number,
  username: string,
): Answer<eCmdType.teamChallengeAgreeRefuseApplyJoin> {
  const applicant = server.findPlayer(username) ?? refuse(Refused.NoSuchPlayer);
  // He may have followed an invitation at the same moment.
  if (answer === LetterAnswer.Agree && team.members.includes(username))
    return replyTo(team, answer, username);
  // Of two agreements in quick succession the first may have filled the team, and cleared the letters.
  if (answer === LetterAnswer.Agree) requireSeat(team);
  // After a login the letter lies on the leader's screen for its full time anew.
  if (!hasApplied(applicant, team, 2 * APPLICATION_SECONDS)) refuse(Refused.Outdated);
  // If he has meanwhile joined another team, his application is deleted before the refusal ends
  // the command; otherwise the leader would keep a letter that can't be granted.
  if (answer === LetterAnswer.Agree) {
    const reason = whyTaken(hasTeam(applicant));
    if (reason) lobbyOf(team).applications.delete(username);
    refuseIf(reason);
    enterTeam(server, team, username);
  } else lobbyOf(team).applications.delete(username);
  const reply = replyTo(team, answer, username);
  applicant.push(eCmdType.teamChallengeAgreeRefuseApplyJoin, reply);
  if (answer === LetterAnswer.Agree) tellTeam(server, team);
  // Comes after the team has been told, once the last seat is taken. The others who still waited
  // get their refusals now.
  if (isFull(team)) turnAllAway(server, team);
  return reply;
}

const teamChallengeRecruit: CommandHandler<eCmdType.teamChallengeRecruit> = (
  player,
  [channel, row],
  [typed = ""],
) => {
  const { server } = player;
  const team = ledTeam(player);
  refuseIf(whyNoGuest(true, isFull(team)));
  const cooldown = VQTeamTreasureSetTbl.getCfg()?.cross_cd ?? 0;
  // Passed as a function, so the row is looked at when recruit asks for the line and not before. A
  // row below 1 or without an entry is refused.
  const line = () =>
    VQTeamChallengeChatTbl.getCfg(wholeNumber(row, 1))?.recruitment ?? refuse(Refused.BadRequest);
  recruit(player, team, {
    kind: eChatType.TeamChallengeRecruit,
    guid: team.GUID,
    channel,
    typed,
    cooldown,
    line,
  });
  // Two alarms with separate delays. Whoever applied at the first is skipped by the second as long
  // as his application stands.
  if (!server.settings.idleResidents)
    for (let one = 0; one < 2; one++) neighbourApplies(server, soon(server), team.GUID);
  return { numbers: [channel] };
};

/** Two residents who are one short think of whoever has no team yet, a few times in a season. */
function thinkOfTheLone(server: GameServer): void {
  const season = seasonNow(server);
  if (server.settings.idleResidents || statusNow(server) !== SignUp || !season.isHeld) return;
  for (const player of server.online) {
    const { username } = player;
    if (!mayEnter(player) || teamOf(season, username)) continue;
    const asked = askedOf(player);
    // The time starts at 0, so a new player can be asked at once. If he was asked at 100000, he is
    // left alone until 121600.
    if (server.now < asked.at + REMINDER_SECONDS) continue;
    // A pair asks nobody twice: he has had their letter.
    const known = Object.values(season.teams).find(
      ({ GUID, members }) =>
        members.length === 2 &&
        !asked.teams.includes(GUID) &&
        members.every((name) => server.findPlayer(name)?.isResident),
    );
    // A new pair is founded just when no existing one will do. The nearer of the two comes first
    // and so becomes the leader. With fewer than two free residents the player is skipped and his
    // time stays as it was, so the next round tries again.
    const pair = known ? [] : neighboursOf(player).slice(0, 2);
    const team = known ?? (pair.length < 2 ? undefined : foundTeam(server, season, namesOf(pair)));
    if (!team) continue;
    asked.at = server.now;
    // Disbanded teams are dropped from the memory, which keeps it from growing with teams that no
    // longer exist.
    asked.teams = [...asked.teams.filter((GUID) => GUID in season.teams), team.GUID];
    lobbyOf(team).invitations.set(username, server.now);
    player.push(eCmdType.teamChallengeRecInvite, invitationOf(player, team));
  }
}

/** Whoever comes back finds the invitations that still hold; a leader's letters follow his team. */
function sendLettersAgain(player: Player): void {
  const { server } = player;
  const { username } = player;
  if (statusNow(server) !== SignUp || !mayEnter(player)) return;
  const season = seasonNow(server);
  const own = teamOf(season, username);
  // Sets a mark and sends nothing yet: info delivers the applications once he has asked for his
  // team. A plain member or a player without a team gets false.
  deskOf(player).hasLetters = own?.members[0] === username;
  if (own) return;
  for (const team of Object.values(season.teams))
    if (isInvited(player, team, INVITATION_SECONDS))
      player.push(eCmdType.teamChallengeRecInvite, invitationOf(player, team));
}

const adjustPosition: CommandHandler<eCmdType.teamChallengeAdjustPosition> = (
  player,
  _,
  [text],
) => {
  const team = ledTeam(player);
  const names = distinctIn(text).map(String);
  // Equal length and no foreign or repeated names make it a pure reordering. For a, b, c the order
  // c, a, b passes, while a, b fails by length and a, b, d by name.
  const isSame = names.length === team.pos.length && names.every((one) => team.pos.includes(one));
  if (!isSame) refuse(Refused.Outdated);
  team.pos = names;
  const answer = {
    texts: [toJson(names)],
  } satisfies Answer<eCmdType.teamChallengeAdjustPosition>;
  // The mates get just the new order of names, not the whole team.
  for (const username of team.members)
    if (username !== player.username)
      player.server.findPlayer(username)?.push(eCmdType.teamChallengeAdjustPosition, answer);
  return answer;
};

const adjustSelfPosition: CommandHandler<eCmdType.teamChallengeAdjustSelfPosition> = (
  player,
  rows,
) => {
  const { server } = player;
  // Exactly two rows are read, both from 0 to ROWS - 1, since they are used as indexes right away.
  const [from, to] = [0, 1].map((at) => wholeNumber(rows[at], 0, ROWS - 1));
  const team = ownTeam(player);
  const column = team.columns[player.username];
  // The right side is read before anything is written, so no helper variable is needed. Swapping
  // rows 0 and 2 turns hero, 7, 9 into 9, 7, hero. The column changes in place, and with it the
  // team.
  [column[from], column[to]] = [column[to], column[from]];
  keepColumn(player, "challenge", column);
  tellTeam(server, team, player.username);
  return { texts: [toJson(infoOf(server, team))] };
};

const replacePet: CommandHandler<eCmdType.teamChallengeReplacePet> = (
  player,
  [row],
  [GUID, petId],
) => {
  const { server } = player;
  const team = ownTeam(player);
  if (team.GUID !== GUID) refuse(Refused.Outdated);
  const column = team.columns[player.username];
  // Starting above HERO_ID keeps the hero's own id from being put in as a pet.
  const id = wholeNumber(Number(petId), HERO_ID + 1);
  const [pet] = petsIn(server, player.username, [id]);
  // The hero can change rows but not be replaced. This also checks the row, which is used
  // unchecked further down.
  if (column[wholeNumber(row, 0, ROWS - 1)] === HERO_ID) refuse(Refused.BadRequest);
  if (!pet || VQPetTbl.getCfg(pet.cfgId)?.common) refuse(Refused.BadRequest);
  // Refuses a pet that stands anywhere in the column, its own row included. In hero, 7, 9 row 1
  // can take 12, but neither 9 nor 7 again.
  if (column.includes(id)) refuse(Refused.PetInUse);
  column[row] = id;
  keepColumn(player, "challenge", column);
  tellTeam(server, team, player.username);
  return { texts: [toJson(infoOf(server, team))] };
};

const namesOf = (players: readonly Player[]): string[] => players.map(({ username }) => username);

/**
 * Grades 30 and 34 are 4 apart whichever of the two asks, so stronger and weaker neighbours rank
 * alike.
 */
const apart = (one: Player, other: Player): number =>
  Math.abs(one.seen.shipGrade - other.seen.shipGrade);

function faceOf({ username, seen, serverId }: Player) {
  const { nickname, headIcon, headUrl, sex, cLv, curTitle, combatPower } = seen;
  return {
    ...{ username, nickname, headIcon, headUrl, sex, cLv, curTitle, combatPower },
    batch: serverId,
  };
}
