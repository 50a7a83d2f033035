/*
 * Counts what can be claimed in the task window and puts the numbers on the red dots of its pages.
 * Each class names the function that gates it and the events that trigger a recount, and its
 * realRefresh sets the counts from the helpers in goals.
 */
import { ActivePeriod, FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { TaskState } from "../../tbl";
import { CONDITION_EVENTS, branchTasks, claimableAchievements, countDue } from "./goals";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** The daily and the weekly tasks and boxes that are earned and not claimed. */
export class VQDailyTaskRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Daily;
  /**
   * FUNCTION_OPEN belongs here because countDue leaves out rows whose function is closed, so
   * opening one can raise the count.
   */
  protected override readonly triggers = [
    EventName.ACTIVE_TASK_DATA_CHANGE,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.FUNCTION_OPEN,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    // The day's count also takes in the exploration log, so its milestones light the daily dot.
    this.setCount(VQReddotConst.taskDaily, countDue(ActivePeriod.Day));
    this.setCount(VQReddotConst.taskWeekly, countDue(ActivePeriod.Week));
  }
}

/** They wait for the daily tasks, which open the window's entrance. */
export class VQBranchTaskRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Daily;
  protected override readonly triggers = [EventName.NEW_TASK_CHANGE, ...CONDITION_EVENTS];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    // This is the same test by which the main page claims its branch tasks, so the dot counts what
    // one tap there would take.
    const due = branchTasks().filter((row) => row.getBranchTaskState() === TaskState.Claimable);
    this.setCount(VQReddotConst.taskBranch, due.length);
  }
}

export class VQAchievementRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Achievement;
  protected override readonly triggers = [EventName.FUNCTION_OPEN, ...CONDITION_EVENTS];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    // The achievement page grays its button by the same list, so dot and button agree.
    this.setCount(VQReddotConst.taskAchievement, claimableAchievements().length);
  }
}
