/** What the task window lists, for its pages and their dots. */
import { ActivePeriod, TaskLine } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import {
  AchievementStatus,
  VQAchievementTbl,
  VQActivetaskTbl,
  VQTaskTbl,
  VQWeekTaskTbl,
} from "../../tbl";
import { isFunctionOpen } from "../../tbl/neighbours";
import { type ActiveRow, activeState, exploreLog, GoalState } from "./rules";

/** After these a condition of growth or a count of deeds may stand otherwise. */
export const CONDITION_EVENTS = [
  EventName.REFRESH_ACHIEVE_TASK,
  EventName.ExporeChapterDataMsg,
  EventName.VQ_EXPLORE_DATA_CHANGE,
  EventName.VQ_COMBAT_POWER_CHANGED,
  EventName.DEPUTY_SHIP_DATA_CHANGE,
  EventName.UPDATE_BAG,
  EventName.INIT_SELFSETOVER,
];

/** The lists of `VQAchievement` that the task window shows. */
export const OWN_ACHIEVEMENTS = [0, 1];

export function countDue(period: ActivePeriod): number {
  const rows: readonly ActiveRow[] =
    period === ActivePeriod.Day
      ? [...VQActivetaskTbl.getAllCfg(), ...exploreLog()]
      : VQWeekTaskTbl.getAllCfg();
  return rows.filter(
    (row) =>
      isFunctionOpen(row.openID) && activeState(DC.selfVo, period, row) === GoalState.CanReceive,
  ).length;
}

export function branchTasks(): VQTaskTbl[] {
  return VQTaskTbl.getAllCfg().filter((row) => row.task_type === TaskLine.Branch);
}

export function claimableAchievements(): VQAchievementTbl[] {
  return VQAchievementTbl.getAllCfg(OWN_ACHIEVEMENTS, true).filter(
    (row) =>
      isFunctionOpen(row.openID) &&
      VQAchievementTbl.checkAchiStatu(row) === AchievementStatus.Claimable,
  );
}
