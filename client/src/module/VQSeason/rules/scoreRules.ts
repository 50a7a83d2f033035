/** By what the season's points are given. */
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import { VQSeasonScoreRuleTbl, VQSeasonTbl } from "../../../tbl";
import type { Season } from "./calendar";
import { ScoreKind, BRANCHES_PER_KIND } from "./goals";

/** Where the points of a branch stand in `branchDic`. */
export const branchKey = (kind: ScoreKind, branch: number): number =>
  (kind - 1) * BRANCHES_PER_KIND + branch;

/**
 * How far whoever came at `createtime` has grown by a season: his first, second.. Behind the goals of the last
 * season come those for whoever has all of it: deeds that never end.
 */
export function seasonOfGrowth(
  { startTime, closeTime }: Pick<Season, "startTime" | "closeTime">,
  createtime: number,
): number {
  const earlier = Math.round(Math.max(0, startTime - createtime) / (closeTime - startTime));
  return Math.min(1 + earlier, VQSeasonTbl.getAllCfg().length + 1);
}

/**
 * What earns points, by branch. Play is judged by the server's season, growth by the player's own:
 * whoever comes later finds the goals of a beginner.
 */
export function scoreRulesOf(
  now: Season,
  kind: ScoreKind,
  { createtime }: Pick<UserDataGS2C, "createtime">,
): Map<number, VQSeasonScoreRuleTbl[]> {
  const season = kind === ScoreKind.Progression ? seasonOfGrowth(now, createtime) : now.row.id;
  return VQSeasonScoreRuleTbl.getMap(season, kind) ?? new Map();
}
