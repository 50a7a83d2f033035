import { VQPlayerLevelTbl, VQTeamChallengeSettingTbl } from "../../../tbl";

/** For whoever would sign up a team, or come into another's; `title` is his `cLv`. */
export function whyNoTeam(title: number, isInTeam: boolean): string | undefined {
  if (isInTeam) return "您已加入队伍，不能重复加入";
  const least = VQTeamChallengeSettingTbl.getCfg()?.challenge_participate ?? 0;
  const name = VQPlayerLevelTbl.getCfg(least)?.lv_name ?? "";
  return title < least ? `达到【${name}】头衔可参与` : undefined;
}
