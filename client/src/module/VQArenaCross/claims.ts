/** What waits for the player on the terrace: rewards, and news in the log. */
import { CrossArenaRewardKind, CustomIndexEm, CustomKey } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { AchievementStatus, VQAchievementTbl, VQArenaCrossRankTbl } from "../../tbl";
import { bandOf } from "../VQRanking/rules";
import type { RewardBand } from "../VQRanking/rules/rewardBands";

/** `VQAchievement.type` of this arena. */
const ACHIEVEMENTS = 3;

/**
 * Both the full list and the claimable one start from these rows, so a change here reaches
 * reachedAchievements too.
 */
export const crossAchievements = (): VQAchievementTbl[] =>
  VQAchievementTbl.getAllCfg([ACHIEVEMENTS], true);

export const reachedAchievements = (): VQAchievementTbl[] =>
  crossAchievements().filter(
    (row) => VQAchievementTbl.checkAchiStatu(row) === AchievementStatus.Claimable,
  );

/**
 * One payout of the arena, by day or by week, as the player's own record and the rank table tell
 * it together.
 */
export interface Term {
  /** For which it pays; 0 for none. */
  place: number;
  isTaken: boolean;
  /**
   * Undefined when no band of the table holds the place.
   */
  reward: RewardBand["reward"] | undefined;
}

/**
 * Any kind other than Daily reads the week's fields. The same kind also picks the table rows, so
 * place and bands belong together.
 */
export function termOf(kind: CrossArenaRewardKind): Term {
  const { jjcData: own } = DC.selfVo;
  const isDay = kind === CrossArenaRewardKind.Daily;
  const place = isDay ? own.day_reward_rank : own.week_reward_rank;
  return {
    place,
    isTaken: isDay ? own.day_reward_taken : own.week_reward_taken,
    reward: bandOf(VQArenaCrossRankTbl.getCfgListByType(kind), place)?.reward,
  };
}

export function isTermDue(kind: CrossArenaRewardKind): boolean {
  const { reward, isTaken } = termOf(kind);
  // An untaken term is not enough: a place outside the bands has nothing to claim.
  return reward !== undefined && !isTaken;
}

export function newestLog(): number {
  // The leading 0 is the answer for an empty log, where Math.max without arguments would give
  // -Infinity.
  return Math.max(0, ...DC.selfVo.jjcData.logUserList.map(({ createTime }) => createTime));
}

/** The newest entry that he has seen. */
export function logReadTime(): number {
  return Number(DC.getCustomData(CustomIndexEm.Tessel, CustomKey.HOFLogReadTime) ?? 0);
}
