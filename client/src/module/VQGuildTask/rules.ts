/** The guild's tasks of the week and the activeness that they give. Both sides go by it. */
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { type Progress, VQGuildActiveRewardTbl, VQGuildWeekTaskTbl } from "../../tbl";
import { type GoalState, goalState } from "../VQTask/rules";

/** `VQGuildActiveReward.type` */
export enum ActivenessKind {
  Day = 1,
  Week = 2,
  Exploration = 3,
}

export interface Activeness {
  day: number;
  week: number;
}

type Counts = Pick<UserDataGS2C, "activeData">;

export const taskProgress = ({ activeData }: Counts, row: VQGuildWeekTaskTbl): Progress => [
  activeData.weekNumArr[row.type] ?? 0,
  row.max,
];

/** A task's score is for all of it: each step gives its share. */
export function activenessOf({ activeData }: Counts): Activeness {
  const sum = (counts: Record<number, number>) =>
    VQGuildWeekTaskTbl.getAllCfg().reduce(
      (points, { type, max, score }) =>
        points + Math.floor((Math.min(counts[type] ?? 0, max) * score) / max),
      0,
    );
  return { day: sum(activeData.numArr), week: sum(activeData.weekNumArr) };
}

export function rewardProgress(
  { day, week }: Activeness,
  { type, acitvescore }: VQGuildActiveRewardTbl,
): Progress {
  return [type === ActivenessKind.Day ? day : week, acitvescore];
}

/** The row of a task or of a reward for activeness: their ids are one row of numbers. */
export function guildGoal(id: number):
  | {
      reward: VQGuildWeekTaskTbl["reward"];
      task?: VQGuildWeekTaskTbl;
      step?: VQGuildActiveRewardTbl;
    }
  | undefined {
  const task = VQGuildWeekTaskTbl.getCfg(id);
  if (task) return { reward: task.reward, task };
  const step = VQGuildActiveRewardTbl.getCfg(id);
  return step && step.type !== ActivenessKind.Exploration
    ? { reward: step.reward, step }
    : undefined;
}

export function guildGoalState(
  record: Counts,
  claimed: readonly number[],
  id: number,
): GoalState | undefined {
  const goal = guildGoal(id);
  if (!goal) return undefined;
  const progress = goal.task
    ? taskProgress(record, goal.task)
    : rewardProgress(activenessOf(record), goal.step as VQGuildActiveRewardTbl);
  return goalState(progress, claimed.includes(id));
}
