/** The name that the members of a guild may share, and what it brings them. */
import { eCmdType } from "../../../client/message/commands";
import { eUnionLog } from "../../../client/message/enums";
import {
  bearsName,
  nextSameNameReward,
  reachedTier,
  whyNoNewName,
  whyNoSameNameReward,
} from "../../../client/src/module/VQGuild/rules";
import type { GameServer } from "../../GameServer";
import { type Guild, guildOf, onMemberJoin, onMemberLeave, requireGuild } from "../../guilds";
import { grant } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { setGuildProps } from "./attributes";
import { tellGuild, writeLog } from "./news";
import { bearersOf } from "./records";

const BUFF = "sameName";

export function sameName(server: GameServer): void {
  onMemberJoin(server, (_, guild) => refreshNameBuff(guild));
  onMemberLeave(server, (player, guild) => {
    setGuildProps(player, BUFF, []);
    refreshNameBuff(guild);
  });

  server.onCommand(eCmdType.unionSameNameReward, (player, [tier]) => {
    const guild = requireGuild(player);
    const { data } = player;
    const next = nextSameNameReward(data.nicknameReward) ?? refuse(Refused.AlreadyClaimed);
    if (tier !== next.id) refuse(Refused.Outdated);
    const bears = bearsName(data.nickname, guild.data.namePrefix);
    refuseIf(whyNoSameNameReward(bears, bearersOf(guild), next.need));
    data.nicknameReward = next.id;
    player.send(grant(player, next.reward));
    return { numbers: [next.id] };
  });
}

/** Whoever bears the name has what the highest tier gives that the bearers have reached. */
export function refreshNameBuff(guild: Guild): void {
  const bearers = bearersOf(guild);
  const buff = reachedTier(bearers)?.buff ?? [];
  for (const member of guild.members) {
    if (member.isResident) continue;
    const bears = bearsName(member.seen.nickname, guild.data.namePrefix);
    setGuildProps(member, BUFF, bears ? buff : []);
  }
}

/** Whoever takes his guild's name pays no rename card for it. */
export function requireGuildName(player: Player, name: string): void {
  const { namePrefix } = requireGuild(player).data;
  refuseIf(whyNoNewName(player.data.nickname, namePrefix));
  // The guild has changed it while he typed.
  if (!bearsName(name, namePrefix)) refuse(Refused.Outdated);
}

/** Tells his guild that he has another name. */
export function noteNewName(player: Player, before: string): void {
  const guild = guildOf(player);
  if (!guild) return;
  const { username, data } = player;
  for (const member of guild.online)
    member.push(eCmdType.unionNickNameChange, { texts: [username, data.nickname] });
  if (bearsName(data.nickname, guild.data.namePrefix))
    writeLog(guild, player, eUnionLog.sameName, data.nickname, before);
  refreshNameBuff(guild);
  tellGuild(guild);
}
