/** What the arena pays for fights and tiers, and the one way to claim it. */
import { ArenaRewardKind, enumStatus } from "../../../message/enums";
import { ArenaRewardTakenC2GS } from "../../../message/game/ArenaMsg";
import { sendOnce } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import {
  type ItemPair,
  VQArenaGroupTbl,
  VQArenaTargetRewardTbl,
  VQArenaWeekrewardTbl,
} from "../../tbl";
import { tellTogether } from "../popup/tellTogether";
import { ArenaMgr } from "./ArenaMgr";

/**
 * One reward row in the shape shared by the day's, the season's and the tiers' lists. `kind` and
 * `id` together name it to the server, since ids may repeat between kinds.
 */
export interface Goal {
  kind: ArenaRewardKind;
  id: number;
  /** Fights, or points. */
  need: number;
  reward: ItemPair[];
  status: enumStatus;
}

/**
 * Built anew from the table and the player's data at each call, so a list kept across a claim
 * still has the old status.
 */
export function dayGoals(): Goal[] {
  const { dayFights, dayTargets } = DC.selfVo.arenaData;
  return VQArenaTargetRewardTbl.getAllCfg().map(({ id, fight_val, reward }) => ({
    kind: ArenaRewardKind.DailyTarget,
    id,
    need: fight_val,
    reward,
    status: statusOf(dayTargets.includes(id), dayFights >= fight_val),
  }));
}

/**
 * Rows of other seasons are left out; their targets must not be judged by this season's fights.
 */
export function seasonGoals(): Goal[] {
  const { seasonFights, seasonTargets } = DC.selfVo.arenaData;
  return VQArenaWeekrewardTbl.getAllCfg()
    .filter(({ competition_season }) => competition_season === ArenaMgr.inst.seasonId)
    .map(({ id, fight_val, reward }) => ({
      kind: ArenaRewardKind.WeeklyTarget,
      id,
      need: fight_val,
      reward,
      status: statusOf(seasonTargets.includes(id), seasonFights >= fight_val),
    }));
}

/**
 * Reaching the number is enough: a tier that needs 1100 is due at 1100 points.
 */
export function tierGoals(): Goal[] {
  const { score, duanReward } = DC.selfVo.arenaData;
  return VQArenaGroupTbl.getAllCfg().map(({ id, duan_exp, frist_reward }) => ({
    kind: ArenaRewardKind.FirstTier,
    id,
    need: duan_exp,
    reward: frist_reward,
    status: statusOf(duanReward.includes(id), score >= duan_exp),
  }));
}

export const isDue = ({ status }: Goal): boolean => status === enumStatus.kelingqu;

/**
 * Does not look at the status itself; `claimDue` filters beforehand.
 */
export function claim({ kind, id }: Pick<Goal, "kind" | "id">): void {
  sendOnce(ArenaRewardTakenC2GS.with({ rewardType: kind, rewardId: id }));
}

/** One tap takes all that is due. */
export const claimDue = (goals: readonly Goal[]): void =>
  tellTogether(() => goals.filter(isDue).forEach(claim));

/**
 * The claim is asked first because points can fall: a tier claimed at 1100 stays claimed at 1000,
 * instead of seeming out of reach.
 */
function statusOf(isClaimed: boolean, isReached: boolean): enumStatus {
  if (isClaimed) return enumStatus.yilingqu;
  return isReached ? enumStatus.kelingqu : enumStatus.def0;
}
