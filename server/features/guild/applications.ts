/** Who wants to join a guild, and who lets him in. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { FunctionOpenType } from "../../../client/message/enums";
import {
  APPLICATION_SECONDS,
  GuildRight,
  hasRight,
  membersAt,
  WAIT_AFTER_QUITTING,
} from "../../../client/src/module/VQGuild/rules";
import type { CommandHandler, GameServer } from "../../GameServer";
import {
  findGuild,
  type Guild,
  guildOf,
  joinGuild,
  membership,
  onMemberEnter,
  onMemberJoin,
  positionOf,
} from "../../guilds";
import { requireFunction } from "../../player";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { distinctIn, wholeNumber } from "../../requests";
import { playerState, stateOf } from "../../state";
import { memberRecord } from "./records";
import { requireRight } from "./news";

const MOST_ASKED = 30;
/** How long a resident who leads a guild lets an applicant wait. */
const DECISION_SECONDS = { least: 15, most: 60 };

/** By guild, since when he waits. An application of his ends with his joining any guild. */
const appliedOf = playerState("guildApplied", () => ({ since: {} as Record<string, number> }));
/** The oldest first; some of them may wait no more. */
const applicantsOf = stateOf("guildApplicants", (_: Guild) => ({ usernames: [] as string[] }));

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
  onMemberJoin(server, (player) => {
    const asked = Object.keys(appliedOf(player).since);
    appliedOf(player).since = {};
    for (const guild of asked.flatMap((id) => findGuild(server, id) ?? [])) tellReviewers(guild);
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
  appliedOf(player).since[guild.id] = server.now;
  const { usernames } = applicantsOf(guild);
  if (!usernames.includes(player.username)) usernames.push(player.username);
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
    if (isAgreed) joinGuild(applicant, guild);
    else {
      delete appliedOf(applicant).since[guild.id];
      sendOwn(applicant);
    }
  }
  tellReviewers(guild);
  return {
    numbers: [Number(Boolean(isAgreed))],
    texts: [toJson(decided.map(({ username }) => username))],
  };
};

/** The client adds them to those that it holds, which the empty membership clears. */
function sendOwn(player: Player): void {
  const { since } = appliedOf(player);
  player.push(eCmdType.unionUserData, { texts: ["", ""] });
  player.push(eCmdType.unionMyApplyList, {
    texts: [toJson(Object.keys(since)), toJson(Object.values(since))],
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

function isWaiting(player: Player, guild: Guild): boolean {
  const since = appliedOf(player).since[guild.id];
  return since !== undefined && guild.server.now - since < APPLICATION_SECONDS;
}

function waitingAt(guild: Guild): Player[] {
  return applicantsOf(guild)
    .usernames.flatMap((username) => guild.server.findPlayer(username) ?? [])
    .filter((player) => isWaiting(player, guild));
}

function applicants(guild: Guild) {
  // Whoever waits no more is dropped as the list is read.
  const waiting = waitingAt(guild);
  applicantsOf(guild).usernames = waiting.map(({ username }) => username);
  return toJson(
    waiting.map((player) =>
      Object.assign(memberRecord(player), { time: appliedOf(player).since[guild.id] }),
    ),
  );
}
