import { VQTeamTreasure } from "./VQTeamTreasure";

/** Whether something of that depth waits for the player. */
export const isDue = (rules: VQTeamTreasure): boolean =>
  rules.hasDoubleReward() || rules.hasFirstReward() || rules.hasRankReward();

/** Whether something of the land does. A depth that is still hidden has nothing to show. */
export function hasReward(land: number): boolean {
  const rules = new VQTeamTreasure(land);
  for (let depth = rules.minDiff; depth <= rules.maxDiff; depth++) {
    rules.setDifficulty(depth);
    if (rules.CondShowKFDay() && isDue(rules)) return true;
  }
  return false;
}
