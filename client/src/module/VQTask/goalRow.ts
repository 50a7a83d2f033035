import type { GoalRow } from "../../../res/ui/VQTask";
import { type Pairs, signURL } from "../../../res/ui/VQCommon";
import type { Progress } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { GoalState } from "./rules";

export interface Goal {
  title: string;
  desc?: string;
  /** The name of a sign. */
  icon?: string;
  progress: Progress;
  rewards: Pairs;
  state: GoalState;
  /** Why it cannot be begun yet. */
  lock?: string;
  /** False where nothing leads on but the days themselves. */
  hasWay?: boolean;
}

const COME_AGAIN = "每天来一趟就算";

/** "3/8". What is reached stays full, whatever its count does afterwards. */
export function progressText([have, need]: Progress, state: GoalState): string {
  const shown = state === GoalState.GoTo ? Math.min(have, need) : need;
  return `${StringUtils.convertNum(shown)}/${StringUtils.convertNum(need)}`;
}

/** Fills a row. `act` is the tap on its button or on the row, whatever its state. */
export function showGoal(cell: GoalRow, goal: Goal, act: () => unknown): void {
  const { state, progress, hasWay = true } = goal;
  const waits = !hasWay && state === GoalState.GoTo;
  const lock = goal.lock ?? (waits ? COME_AGAIN : undefined);
  const claimed = state === GoalState.Received;
  cell.m_c1.selectedIndex = state;
  cell.m_title.text = goal.title;
  cell.m_desc.text = goal.desc ?? "";
  cell.m_desc.visible = !!goal.desc;
  cell.m_medal.visible = !!goal.icon;
  cell.m_medal.icon = goal.icon ? signURL(goal.icon) : "";
  cell.m_bar.value = state === GoalState.GoTo ? Math.min(1, progress[0] / progress[1]) * 100 : 100;
  cell.m_count.text = progressText(progress, state);
  cell.m_list_reward.show(goal.rewards, { claimed });
  cell.m_btn.show({ reached: state === GoalState.CanReceive, claimed }, act, {
    onGo: lock ? null : act,
    why: lock,
    titles: waits ? {} : { waiting: "未开启" },
  });
  cell.setClick(() => (lock ? FloatEffect.upItems(lock) : act()));
}
