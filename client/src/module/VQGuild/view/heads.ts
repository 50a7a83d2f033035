import { VQGuildLevelTbl } from "../../../tbl";
import { VQGuildMgr } from "../VQGuildMgr";

/** Empty while the leader is not in the member list. */
export function leaderName(): string {
  const { selfGuildInfo, guildAllMemberInfo } = VQGuildMgr.ins;
  const leader = guildAllMemberInfo?.find(({ username }) => username === selfGuildInfo?.bName);
  return leader?.nickname ?? "";
}

/** "12/24": those who are in the guild, and whom it has room for. */
export function memberCount(): string {
  const { count = 0, fLv = 0 } = VQGuildMgr.ins.selfGuildInfo ?? {};
  return `${count}/${VQGuildLevelTbl.getCfg(fLv)?.membercount ?? 0}`;
}
