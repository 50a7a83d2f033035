/** What the members' clients hear when something of the guild has changed. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eUnionLog, GuildMemberChange } from "../../../client/message/enums";
import type { unionLog } from "../../../client/message/vq/unionData";
import { hasRight, type GuildRight } from "../../../client/src/module/VQGuild/rules/rights";
import { type Guild, positionOf, requireGuild } from "../../guilds";
import { oldestOfMost } from "../../oldestOfMost";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { stateOf, transientState } from "../../state";
import { guildRecord, logLine, memberRecord } from "./records";

const LONGEST_LOG = 200;

/** `username` is whoever it tells of. */
type LogLine = unionLog & { username?: string };

const toldOf = transientState((_: Player) => ({ looks: "" }));

/** The oldest first. */
export const logOf = stateOf("guildLog", (_: Guild) => ({ lines: [] as LogLine[], written: 0 }));

/** Everybody looks as he does now, and goes by his present name but where the line tells how he came to another. */
export const readLog = (guild: Guild): unionLog[] =>
  logOf(guild).lines.map((line) => {
    const { username = "", type, GUID, time, str } = line;
    const author = guild.server.findPlayer(username);
    if (!author) return line;
    const [then, ...more] = str.split(" ");
    const name = type === eUnionLog.sameName ? then : author.seen.nickname;
    return Object.assign(logLine(author, GUID, type, [name, ...more]), { time });
  });

/** The player's guild, if he may do that in it. */
export function requireRight(player: Player, right: GuildRight): Guild {
  const guild = requireGuild(player);
  return hasRight(positionOf(player), right) ? guild : refuse(Refused.NoRight);
}

/** Goes ahead of his record: by that the members' maps tell whether his tent is another. */
export function tellLooks(guild: Guild, member: Player): void {
  const { skinCloth, skinWeapon, skinWing, skin2Weapon, skinTent } = member.seen;
  const looks = [skinCloth, skinWeapon, skinWing, skin2Weapon, skinTent] as const;
  const told = toldOf(member);
  if (told.looks === looks.join()) return;
  told.looks = looks.join();
  for (const other of guild.online)
    other.push(eCmdType.unionChangeSkin, { numbers: [...looks], texts: [member.username] });
}

/** Every online member gets the guild's record anew: after each change of it. */
export function tellGuild(guild: Guild): void {
  const record = toJson(guildRecord(guild));
  for (const member of guild.online)
    member.push(eCmdType.unionSet, { numbers: [0], texts: [record] });
}

/** The members hear of one of them. */
export function tellMember(guild: Guild, member: Player, change: GuildMemberChange): void {
  const texts = [toJson(memberRecord(member, guild))] as const;
  for (const other of guild.online)
    if (other !== member || change === GuildMemberChange.Changed)
      other.push(eCmdType.unionMemberChg, { numbers: [change], texts: [...texts] });
}

/** Writes a line into the guild's log. What its words mean is told at `eUnionLog`. */
export function writeLog(
  guild: Guild,
  author: Player,
  type: eUnionLog,
  ...words: (string | number)[]
): void {
  const log = logOf(guild);
  const { lines } = log;
  const line = logLine(author, `${guild.id}_${++log.written}`, type, words);
  lines.push({ ...line, username: author.username });
  if (lines.length > LONGEST_LOG)
    lines.splice(lines.indexOf(oldestOfMost(lines, (one) => one.type)), 1);
  for (const member of guild.online)
    member.push(eCmdType.unionLog, { numbers: [0], texts: [toJson([line])] });
}
