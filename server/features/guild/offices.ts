/** Positions, and how a member loses his or his place in the guild. */
import { alarm } from "../../alarm";
import { eCmdType } from "../../../client/message/commands";
import { eUnionJob, eUnionLog, GuildMemberChange } from "../../../client/message/enums";
import {
  impeachmentSeconds,
  MUTE_SECONDS,
  whyNoImpeachment,
} from "../../../client/src/module/VQGuild/rules";
import { GuildRight, outranks } from "../../../client/src/module/VQGuild/rules/rights";
import { VQGuildOrderTbl } from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import {
  appoint,
  findGuild,
  type Guild,
  guildOf,
  leaveGuild,
  mute,
  onMemberLeave,
  positionOf,
  quitGuild,
  requireGuild,
} from "../../guilds";
import type { Answer, Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { remarkInGuild } from "../chat/smallTalk";
import { isOnline, lastSeen } from "../friends/presence";
import { sendMail } from "../mails";
import { sendApplications } from "./applications";
import { requireRight, tellGuild, tellMember, writeLog } from "./news";

const NEW_LEADER_MAIL = 3201;
const FAREWELL_MAIL = 3202;
const DISSOLVED_MAIL = 3204;

// He who wants the leader's place waits for it; the leader's return calls it off.
const succeed = alarm<[guild: string, begunAt: number]>(
  "guildImpeachment",
  (server, [id, begunAt]) => {
    // An alarm is not taken back when its impeachment ends, so it must tell whether it still
    // counts. Only the one whose `begunAt` equals the guild's present `impeachedAt` goes on: after
    // `endImpeachment` that is 0, after a new impeachment a later time. A guild that is gone fails
    // the same test.
    const guild = findGuild(server, id);
    if (guild?.data.impeachedAt !== begunAt) return;
    const impeacher = server.findPlayer(guild.data.impeacher);
    if (!impeacher) return endImpeachment(guild);
    // Taken before `install`, as `data.leader` must still name the one who is being replaced.
    const texts: [string, string] = [impeacher.username, guild.data.leader];
    install(guild, impeacher, eUnionJob.president);
    for (const member of guild.online) member.push(eCmdType.unionImpeach, { numbers: [1], texts });
  },
);

export function offices(server: GameServer): void {
  server.onCommand(eCmdType.unionQuit, quit);
  server.onCommand(eCmdType.unionKick, kick);
  server.onCommand(eCmdType.unionShutUp, shutUp);
  server.onCommand(eCmdType.unionPosition, position);
  server.onCommand(eCmdType.unionImpeach, impeach);

  // Coming online is enough: the leader need not do anything for the impeachment to end.
  server.onEnter((player) => {
    const guild = guildOf(player);
    if (guild?.data.impeacher && guild.data.leader === player.username) endImpeachment(guild);
  });

  // Without this the alarm could still make a leader of somebody who is no longer in the guild.
  onMemberLeave(server, ({ username }, guild) => {
    if (guild.data.impeacher === username) endImpeachment(guild);
  });
}

/**
 * Leaving and dissolving come by the same command; a first number other than 0 means dissolving,
 * which needs its own right and sends mail to all members but the one who asked for it.
 */
const quit: CommandHandler<eCmdType.unionQuit> = (player, [isDissolving]) => {
  const guild = requireGuild(player);
  if (isDissolving) {
    requireRight(player, GuildRight.Dissolve);
    for (const member of guild.members) {
      leaveGuild(member);
      if (member !== player) sendMail(member, DISSOLVED_MAIL);
    }
    return {};
  }
  const isLeader = guild.data.leader === player.username;
  // A leader can go only as the last one: with two names in the guild he is refused, with one he
  // may quit.
  if (isLeader && guild.data.usernames.length > 1) refuse(Refused.LeaderStays);
  quitGuild(player);
  return {};
};

const kick: CommandHandler<eCmdType.unionKick> = (player, _, [username]) => {
  const guild = requireRight(player, GuildRight.Remove);
  const member = lowerMember(player, guild, username);
  leaveGuild(member);
  sendMail(member, FAREWELL_MAIL);
  return { texts: [username] };
};

const shutUp: CommandHandler<eCmdType.unionShutUp> = (player, _, [username]) => {
  const member = lowerMember(player, requireRight(player, GuildRight.Mute), username);
  // A moment, not a length of time. The muted member and whoever muted him are both told the same
  // one.
  const until = player.server.now + MUTE_SECONDS;
  mute(member, until);
  member.push(eCmdType.unionShutUp, { numbers: [until], texts: [username] });
  return { numbers: [until], texts: [username] };
};

const position: CommandHandler<eCmdType.unionPosition> = (player, [position], [username]) => {
  const guild = requireRight(player, GuildRight.Appoint);
  const member = lowerMember(player, guild, username);
  // A position that the table doesn't know is refused here, before anything has changed.
  const { count, name } = VQGuildOrderTbl.getCfg(position) ?? refuse(Refused.BadRequest);
  const others = guild.members.filter((one) => one !== player && !one.isResident);
  // As where a leader leaves: residents lead only where no real player is left.
  if (position === eUnionJob.president && member.isResident && others.length > 0)
    refuse("他摆摆手：还是交给老伙计吧");
  const holders = guild.members.filter((one) => positionOf(one) === position);
  // The leader's place is always held, so counting holders would block every handover. For other
  // places the member himself counts too: if he already holds one of a full position, naming him
  // to it again is refused.
  if (position !== eUnionJob.president && holders.length >= count) refuse(`${name}的位子满了`);
  // The smaller number is the higher position. This has to be compared before `install`, after
  // which the member already has the new one.
  const isRaised = position < positionOf(member);
  install(guild, member, position);
  if (isRaised) remarkInGuild(guild, "raised", [member]);
  const answer: Answer<eCmdType.unionPosition> = { numbers: [position], texts: [username] };
  member.push(eCmdType.unionPosition, answer);
  return answer;
};

const impeach: CommandHandler<eCmdType.unionImpeach> = (player) => {
  const { server } = player;
  const { data } = requireGuild(player);
  const leader = server.findPlayer(data.leader);
  if (data.leader === player.username) refuse(Refused.Outdated);
  // How recently the leader was seen, as one number: 0 for one who can't be found, so as long ago
  // as can be, and Infinity for one who is online, so later than any time.
  const seenAt = !leader ? 0 : isOnline(leader) ? Infinity : lastSeen(leader);
  refuseIf(whyNoImpeachment(data.impeacher, seenAt, server.now));
  // The alarm below gets the same time as `impeachedAt`; if the two differed, `succeed` would take
  // it for an outdated one and do nothing.
  Object.assign(data, { impeacher: player.username, impeachedAt: server.now });
  succeed(server, server.now + impeachmentSeconds(), [requireGuild(player).id, server.now]);
  tellGuild(requireGuild(player));
  // 0 says that an impeachment has begun; `succeed` sends the same command with 1 once it has gone
  // through.
  return { numbers: [0], texts: [player.username, data.leader] };
};

function endImpeachment(guild: Guild): void {
  Object.assign(guild.data, { impeacher: "", impeachedAt: 0 });
  tellGuild(guild);
}

/**
 * Whom the player may act upon: somebody else in this guild whom he outranks. A missing or unknown
 * name and his own are refused as outdated, a member he doesn't outrank for want of right.
 */
function lowerMember(player: Player, guild: Guild, username: string | undefined): Player {
  const member = guild.members.find((one) => one.username === username);
  if (!member || member === player) refuse(Refused.Outdated);
  return outranks(positionOf(player), positionOf(member)) ? member : refuse(Refused.NoRight);
}

/**
 * The old leader is looked up first, because `appoint` may put another name in `data.leader`.
 */
function install(guild: Guild, member: Player, position: eUnionJob): void {
  const before = guild.server.findPlayer(guild.data.leader);
  appoint(guild, member, position);
  announce(guild, member, position, before);
}

/** Lets everybody know who has been appointed; `before` has led until now, and is still a member. */
export function announce(guild: Guild, member: Player, position: eUnionJob, before?: Player): void {
  writeLog(guild, member, eUnionLog.position, member.data.nickname, position);
  // A change of leader alters two members, the old and the new, so both records go out again; any
  // other appointment alters one.
  const changed = before && position === eUnionJob.president ? [before, member] : [member];
  for (const one of changed) {
    tellMember(guild, one, GuildMemberChange.Changed);
    sendApplications(one, guild);
  }
  if (position !== eUnionJob.president) return;
  tellGuild(guild);
  // All members get this mail, the new leader and those offline included, while the pushes above
  // reach only who is online.
  for (const one of guild.members)
    sendMail(one, NEW_LEADER_MAIL, { values: [member.data.nickname] });
}
