import { enumStatus } from "../../../message/enums";
import type { TierRow } from "../../../res/ui/VQArena";
import { claimDue, type Goal } from "./claims";

const STATES = [enumStatus.def0, enumStatus.kelingqu, enumStatus.yilingqu];

/** One of the `goals` in a row of its own. `why` tells what is still to do. */
export function showGoal(
  cell: TierRow,
  goal: Goal,
  goals: readonly Goal[],
  title: string,
  why: string,
): void {
  const isClaimed = goal.status === enumStatus.yilingqu;
  cell.m_title.text = title;
  cell.m_need.text = why;
  cell.m_rewards.show(goal.reward, { claimed: isClaimed });
  cell.m_claim.show(goal.status, () => claimDue(goals), { why });
  cell.m_state.selectedIndex = STATES.indexOf(goal.status);
}
