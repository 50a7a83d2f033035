import { ActivePeriod, FunctionOpenType, ServerCounter } from "../../../message/enums";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import {
  isMet,
  type Progress,
  VQActivetaskTbl,
  VQDailyExploreTbl,
  type VQWeekTaskTbl,
} from "../../tbl";

/** Also the page of a row's or a box's state controller. */
export enum GoalState {
  GoTo = 0,
  CanReceive = 1,
  Received = 2,
}

/** A task or a box of the day or the week. */
export type ActiveRow = Pick<
  VQWeekTaskTbl,
  "id" | "name" | "type" | "max" | "reward" | "moduleID" | "openID" | "show"
>;

type Activity = Pick<UserDataGS2C, "activeData" | "currency">;

export const isBox = (row: ActiveRow): boolean => row.type === ServerCounter.WeeklyBox;

/** Of each kind all that are done are claimed together. */
export const kindOf = (row: ActiveRow): "box" | "mark" | "task" =>
  isBox(row) ? "box" : row.openID === FunctionOpenType.DailyExplore ? "mark" : "task";

/** Behind the day's tasks and boxes, with which they are claimed. */
const LOG_IDS = 160;

/** The boxes of the exploration log, one for so many explorations a day. */
export const exploreLog = (): ActiveRow[] =>
  VQDailyExploreTbl.getAllCfg().map(({ id, daily_num, reward }) => ({
    id: LOG_IDS + id,
    name: `今日探宝${daily_num}次`,
    type: ServerCounter.Explorations,
    max: daily_num,
    reward,
    moduleID: null,
    openID: FunctionOpenType.DailyExplore,
    show: id,
  }));

/** A day's task or box by the number under which it is claimed. */
export const dailyRow = (id: number): ActiveRow | undefined =>
  id > LOG_IDS ? exploreLog().find((row) => row.id === id) : VQActivetaskTbl.getCfg(id);

export function goalState(progress: Progress, isClaimed: boolean): GoalState {
  if (isClaimed) return GoalState.Received;
  return isMet(progress) ? GoalState.CanReceive : GoalState.GoTo;
}

export function pointsOf({ currency }: Activity, period: ActivePeriod): number {
  return period === ActivePeriod.Day ? currency.STORYEXP : currency.WEEKEXP;
}

export function claimedOf({ activeData }: Activity, period: ActivePeriod): number[] {
  return period === ActivePeriod.Day ? activeData.idArr : activeData.weekIdArr;
}

/** A box goes by the period's points, a task by its counter. */
export function activeProgress(record: Activity, period: ActivePeriod, row: ActiveRow): Progress {
  const { numArr, weekNumArr } = record.activeData;
  const counters = period === ActivePeriod.Day ? numArr : weekNumArr;
  return [isBox(row) ? pointsOf(record, period) : (counters[row.type] ?? 0), row.max];
}

export function activeState(record: Activity, period: ActivePeriod, row: ActiveRow): GoalState {
  return goalState(activeProgress(record, period, row), claimedOf(record, period).includes(row.id));
}
