/*
 * Works out which tasks, achievements, check-ins and title rewards wait for the player. Each
 * refresh asks the imported rules for the present state and reduces it to a number of due items or
 * to a yes or no. Besides their own data events, some classes listen to CONDITION_EVENTS, since
 * progress can come from elsewhere in the game. Daily and branch tasks share one gate but have
 * separate handlers and dots.
 */
import { ActivePeriod, FunctionOpenType } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { TaskState, VQPlayerlevelGiftTbl, VQPlayerLevelTbl } from "../../../tbl";
import { VQCheckinMgr } from "../../VQDaily/VQCheckinMgr";
import { isDone, mayRise } from "../../VQPlayerLevel/levelUpTasks";
import {
  arrivalState,
  GiftBuyState,
  giftState,
  isFree,
  levelTaskState,
  runningLevelTasks,
} from "../../VQPlayerLevel/rules";
import { branchTasks, claimableAchievements, CONDITION_EVENTS, countDue } from "../../VQTask/goals";
import { GoalState } from "../../VQTask/rules";
import { VQReddotConst } from "../VQReddotConst";
import { VQReddotData } from "../VQReddotData";

/** The daily and the weekly tasks and boxes that are earned and not claimed. */
export class VQDailyTaskRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Daily;
  protected override readonly triggers = [
    EventName.ACTIVE_TASK_DATA_CHANGE,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.FUNCTION_OPEN,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    // Day and week go through the same helper with a different period, and each result has its own
    // dot.
    this.setCount(VQReddotConst.taskDaily, countDue(ActivePeriod.Day));
    this.setCount(VQReddotConst.taskWeekly, countDue(ActivePeriod.Week));
  }
}

/** They wait for the daily tasks, which open the window's entrance. */
export class VQBranchTaskRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Daily;
  /**
   * The shared condition events are spread in, so an event added to that list reaches the branch
   * tasks and the achievements together.
   */
  protected override readonly triggers = [EventName.NEW_TASK_CHANGE, ...CONDITION_EVENTS];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    // Only claimable rows count; a task still running or already claimed leaves the number as it
    // is.
    const due = branchTasks().filter((row) => row.getBranchTaskState() === TaskState.Claimable);
    this.setCount(VQReddotConst.taskBranch, due.length);
  }
}

export class VQAchievementRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Achievement;
  /**
   * FUNCTION_OPEN is listed here but not for the branch tasks, so a newly opened function also
   * prompts a recount of achievements.
   */
  protected override readonly triggers = [
    EventName.REFRESH_ACHIEVE_TASK,
    EventName.FUNCTION_OPEN,
    ...CONDITION_EVENTS,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    this.setCount(VQReddotConst.taskAchievement, claimableAchievements().length);
  }
}

export class VQCheckinRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.DailyCheckIn;
  protected override readonly triggers = [EventName.VQ_CHECKIN_DATA_CHANGED];

  override realRefresh(): void {
    // Passes whatever isDue holds, so this dot tells that a check-in waits and not how many.
    this.setCount(VQReddotConst.checkIn, VQCheckinMgr.ins.isDue);
  }
}

/** The next title or one of its tasks can be taken, or a title has something to give. */
export class VQPlayerLvRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.PlayerLv;
  protected override readonly triggers = [
    EventName.PLAYER_DATA_TASK_CHANGE,
    EventName.VQ_REFRESH_PLAYER_DATA,
    EventName.VQ_PLAYER_LV_DATA_CHANGE,
    EventName.VQ_AREA_DATA_CHANGE,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const { selfVo } = DC;
    const red = VQReddotConst;
    // The states are worked out first for the tasks, the arrivals and the gifts, and the dots
    // below only look for one wanted state in each list. An empty list therefore gives false.
    const tasks = runningLevelTasks(selfVo).map((row) => levelTaskState(selfVo, row));
    const arrivals = VQPlayerLevelTbl.getAllCfg().map((row) => arrivalState(selfVo, row));
    // Gifts that cost something are filtered out before their state is asked, so a purchase that
    // is merely possible does not call.
    const gifts = VQPlayerlevelGiftTbl.getAllCfg()
      .filter(isFree)
      .map((row) => giftState(selfVo, row));
    // Two causes share this dot: the rise itself, or a single finished entry in taskArr. The
    // entries are not searched when mayRise() already holds.
    this.setCount(red.playerLvRise, mayRise() || selfVo.playerData.taskArr.some(isDone));
    this.setCount(red.playerLvTask, tasks.includes(GoalState.CanReceive));
    this.setCount(red.playerLvArrival, arrivals.includes(GoalState.CanReceive));
    // For the free gifts left in this list, CanBuy means that one can be taken now.
    this.setCount(red.playerLvGift, gifts.includes(GiftBuyState.CanBuy));
  }
}
