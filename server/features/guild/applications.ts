/** Who wants to join a guild, and who lets him in. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { FunctionOpenType } from "../../../client/message/enums";
import {
  APPLICATION_SECONDS,
  membersAt,
  WAIT_AFTER_QUITTING,
} from "../../../client/src/module/VQGuild/rules";
import { GuildRight, hasRight } from "../../../client/src/module/VQGuild/rules/rights";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import {
  allGuilds,
  findGuild,
  type Guild,
  guildOf,
  joinGuild,
  knownGuilds,
  membership,
  onMemberEnter,
  onMemberJoin,
  positionOf,
} from "../../guilds";
import { requireFunction } from "../../players";
import type { Player } from "../../Player";
import { isReleased } from "../../Population";
import { Refused, refuse } from "../../refuse";
import { distinctIn, wholeNumber } from "../../requests";
import { stateOf } from "../../state";
import { sendMail } from "../mails";
import { memberRecord } from "./records";
import { requireRight } from "./news";

const [WELCOME_MAIL, REFUSAL_MAIL] = [3205, 3206];
const MOST_ASKED = 30;
/** How long a resident who leads a guild lets an applicant wait. */
const DECISION_SECONDS = { least: 15, most: 60 };
/** A resident whom a guild has sent away stays away so long. */
const GRUDGE_SECONDS = 14 * SECONDS_PER_DAY;

/** By account, since when he waits. His joining any guild ends them all. */
const applicationsTo = stateOf("guildApplications", (_: Guild) => ({
  since: {} as Record<string, number>,
}));

/** When each resident had to leave, or was not let in, by user name. */
const farewellsOf = stateOf("guildSentAway", (_: Guild) => ({ at: {} as Record<string, number> }));

const reviewers = ({ online }: Guild): Player[] =>
  online.filter((member) => hasRight(positionOf(member), GuildRight.Applications));

const decide = alarm<[guild: string, applicant: string]>(
  "guildDecision",
  (server, [id, username]) => {
    const guild = findGuild(server, id);
    const leader = guild && server.findPlayer(guild.data.leader);
    const applicant = server.findPlayer(username);
    if (guild && leader?.isResident && applicant && isWaiting(applicant, guild))
      server.act(leader, eCmdType.unionAgree, [1], [toJson([username])]);
  },
);

export function applications(server: GameServer): void {
  server.onCommand(eCmdType.unionJoin, join);
  server.onCommand(eCmdType.unionApplyList, applyList);
  server.onCommand(eCmdType.unionAgree, agree);

  // The other guilds that he has asked wait for him no more.
  onMemberJoin(server, ({ username }) => {
    for (const guild of allGuilds(server)) {
      const { since } = applicationsTo(guild);
      if (!Object.hasOwn(since, username)) continue;
      delete since[username];
      tellReviewers(guild);
    }
  });

  onMemberEnter(server, (player, guild) => {
    if (hasRight(positionOf(player), GuildRight.Applications)) sendApplications(player, guild);
  });

  server.onEnter((player) => {
    if (!guildOf(player)) sendOwn(player);
  });
}

function apply(player: Player, guild: Guild): void {
  const { server } = player;
  applicationsTo(guild).since[player.username] = server.now;
  tellReviewers(guild);
  if (!server.findPlayer(guild.data.leader)?.isResident) return;
  const { least, most } = DECISION_SECONDS;
  decide(server, server.now + player.chance.int(least, most), [guild.id, player.username]);
}

// Of several guilds, one that takes him at once comes first.
const join: CommandHandler<eCmdType.unionJoin> = (player, _, [ids]) => {
  requireFree(player);
  const asked = distinctIn(ids);
  wholeNumber(asked.length, 1, MOST_ASKED);
  // Some of the list that he looks at may have been dissolved since.
  const guilds = asked.flatMap((id) => findGuild(player.server, String(id)) ?? []);
  if (guilds.length === 0) refuse(Refused.NoSuchGuild);
  const willing = guilds.filter((guild) => reasonAgainst(player, guild) === undefined);
  if (willing.length === 0) refuse(reasonAgainst(player, guilds[0]) ?? Refused.Outdated);
  const open = willing.find(({ data }) => !data.needReview);
  if (open) joinGuild(player, open);
  else for (const guild of willing) apply(player, guild);
  return { texts: [toJson(open ? [] : willing.map(({ id }) => id))] };
};

const applyList: CommandHandler<eCmdType.unionApplyList> = (player) => {
  const guild = requireRight(player, GuildRight.Applications);
  return { texts: [applicants(guild)] };
};

const agree: CommandHandler<eCmdType.unionAgree> = (player, [isAgreed], [names]) => {
  const guild = requireRight(player, GuildRight.Applications);
  const chosen = distinctIn(names);
  const waiting = waitingAt(guild).filter(({ username }) => chosen.includes(username));
  if (waiting.length === 0) {
    sendApplications(player, guild);
    refuse(Refused.Outdated);
  }
  const free = membersAt(guild.data.level) - guild.data.usernames.length;
  if (isAgreed && free <= 0) refuse(Refused.GuildFull);
  const decided = isAgreed ? waiting.slice(0, free) : waiting;
  for (const applicant of decided) {
    if (isAgreed) letIn(applicant, guild);
    else {
      delete applicationsTo(guild).since[applicant.username];
      if (applicant.isResident) noteFarewell(applicant, guild);
      sendOwn(applicant);
      sendMail(applicant, REFUSAL_MAIL, { values: [guild.data.name] });
    }
  }
  tellReviewers(guild);
  return {
    numbers: [Number(Boolean(isAgreed))],
    texts: [toJson(decided.map(({ username }) => username))],
  };
};

export function noteFarewell({ username, server }: Player, guild: Guild): void {
  farewellsOf(guild).at[username] = server.now;
}

/** The residents who do not come to the guild for now, by user name. */
export function sentAwayBy(guild: Guild): string[] {
  const { at } = farewellsOf(guild);
  return Object.keys(at).filter((username) => guild.server.now - at[username] < GRUDGE_SECONDS);
}

function letIn(applicant: Player, guild: Guild): void {
  joinGuild(applicant, guild);
  if (!applicant.connection) sendMail(applicant, WELCOME_MAIL, { values: [guild.data.name] });
}

/** Nobody waits before a door that stands open: whoever finds the guild full now can come later. */
export function admitWaiting(guild: Guild): void {
  const waiting = guild.data.needReview ? [] : waitingAt(guild);
  if (waiting.length === 0) return;
  const { since } = applicationsTo(guild);
  for (const applicant of waiting) {
    delete since[applicant.username];
    if (reasonAgainst(applicant, guild) === undefined) letIn(applicant, guild);
    else sendOwn(applicant);
  }
  tellReviewers(guild);
}

/** The client adds them to those that it holds, which the empty membership clears. */
function sendOwn(player: Player): void {
  const asked = knownGuilds(player.server).filter((guild) => isWaiting(player, guild));
  const since = asked.map((guild) => applicationsTo(guild).since[player.username]);
  player.push(eCmdType.unionUserData, { texts: ["", ""] });
  player.push(eCmdType.unionMyApplyList, {
    texts: [toJson(asked.map(({ id }) => id)), toJson(since)],
  });
}

/** Without a guild, and past the wait that follows a guild he has quit. */
export function requireFree(player: Player): void {
  const { now } = player.server;
  if (!player.isResident) requireFunction(player, FunctionOpenType.Guild, now);
  if (guildOf(player)) refuse(Refused.InGuild);
  const { quitAt } = membership(player);
  if (quitAt > 0 && now < quitAt + WAIT_AFTER_QUITTING) refuse(Refused.JustQuitGuild);
}

function tellReviewers(guild: Guild): void {
  for (const member of reviewers(guild)) sendApplications(member, guild);
}

/** For one who has come to have the right, or lost it. */
export function sendApplications(member: Player, guild: Guild): void {
  const may = hasRight(positionOf(member), GuildRight.Applications);
  member.push(eCmdType.unionApplyList, { texts: [may ? applicants(guild) : toJson([])] });
}

function reasonAgainst(player: Player, guild: Guild): Refused | string | undefined {
  const { usernames, level, combatLimit } = guild.data;
  if (usernames.length >= membersAt(level)) return Refused.GuildFull;
  if (player.data.combatPower < combatLimit) return "战力还不够，再练练";
  return isWaiting(player, guild) ? Refused.AlreadyApplied : undefined;
}

function isWaiting({ username }: Player, guild: Guild): boolean {
  const since = applicationsTo(guild).since[username];
  return since !== undefined && guild.server.now - since < APPLICATION_SECONDS;
}

/** The oldest first. */
export function waitingAt(guild: Guild): Player[] {
  return Object.entries(applicationsTo(guild).since)
    .toSorted(([, a], [, b]) => a - b)
    .flatMap(([username]) => guild.server.findPlayer(username) ?? [])
    .filter((player) => !isReleased(player) && isWaiting(player, guild));
}

// Whoever waits no more is dropped as they are read.
function applicants(guild: Guild) {
  const held = applicationsTo(guild);
  const waiting = waitingAt(guild).map((player) =>
    Object.assign(memberRecord(player), { time: held.since[player.username] }),
  );
  held.since = Object.fromEntries(waiting.map(({ username, time }) => [username, time]));
  return toJson(waiting);
}
