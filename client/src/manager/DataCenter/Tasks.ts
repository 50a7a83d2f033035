/*
 * Keeps the player's task records in step with the server and answers questions about them.
 * Records arrive through the handlers registered in `init`, which write into `selfVo` and then
 * raise an event, so listeners find the new state already in place. The main line gets special
 * care: its tasks can be found by `id` as well as by `uuid`, and the current one decides which
 * maps count as finished. Claimed rewards are kept as lists of ids without duplicates.
 */
import {
  ActiveClaimKind,
  ActivePeriod,
  ChapterAction,
  enumStatus,
  TaskLine,
} from "../../../message/enums";
import { ActiveMsg, ActiveValUpdateGS2C } from "../../../message/game/DailyTaskMsg";
import { ShootBoxRandomNextGS2C } from "../../../message/game/MiniGameMsg";
import { NewTaskData, TITLE_TASK } from "../../../message/game/PlayerLevelMsg";
import { OneTaskInfo, TaskData } from "../../../message/game/TaskMsg";
import { VQ_ChapterMsg } from "../../../message/vq/VQExploreChapterGS2C";
import { z7z8Tbl } from "../../tbl";
import { E } from "../E";
import { EventName } from "../EventName";
import { GSMIns } from "./DC";
import { Shops } from "./Shops";

/** Up to here a `uuid` belongs to a task that has been announced but not yet given. */
const LAST_ANNOUNCED_UUID = 999_999;
/**
 * Type 2 is looked up as 201; other types pass through `getCurType` unchanged.
 */
const GROWTH_FUND = { second: 2, secondSoldAs: 201 };

/** The task list, the main-line and title tasks, the daily and weekly ones, and chapter goals. */
export abstract class Tasks extends Shops {
  static getMainTaskId(taskData: TaskData): number {
    return TaskData.getMainTaskId(taskData);
  }

  /**
   * The base class registers its own handlers first. Without this registration the records below
   * would arrive and change nothing here.
   */
  override init(): void {
    super.init();
    GSMIns.onRecord(TaskData, this, this.setTaskData)
      .onRecord(OneTaskInfo, this, this.onOneTaskInfo)
      .onRecord(NewTaskData, this, this.onNewTaskData)
      .onRecord(ActiveValUpdateGS2C, this, this.onActiveValUpdateGS2C)
      .onRecord(ActiveMsg, this, this.onActiveMsg)
      .onRecord(VQ_ChapterMsg, this, this.onVQChapterMsg)
      .onRecord(ShootBoxRandomNextGS2C, this, this.onShootBoxRandomNext);
  }

  /**
   * Overwrites the held record in place, so references to `selfVo.taskData` stay valid.
   */
  setTaskData(taskData: TaskData): void {
    this.selfVo.taskData.copydata(taskData);
    E.ins.event(EventName.TASK_DATA_CHANGE);
  }

  /** Adds or updates a task. True for a new one beside the main line. */
  copyTaskData(task: OneTaskInfo): boolean {
    // The `uuid` of a main task is not relied on here, so an update finds the held one by its
    // `id`.
    const held = this.getTaskByUuId(isMain(task) ? task.id : task.uuid);
    // Must be worked out before the copy below overwrites the held `uuid`. A held task with `uuid`
    // 500 was merely announced and still counts as new; one with 1_000_000 does not.
    const isNew = !held || held.uuid <= LAST_ANNOUNCED_UUID;
    if (held) held.copydata(task);
    else this.selfVo.taskData.taskArr.push(new OneTaskInfo().copydata(task));
    return isNew && !isMain(task);
  }

  /**
   * An unknown `uuid` changes nothing. No event is raised, so telling the views is up to the
   * caller.
   */
  removeTaskData(uuid: number): void {
    const { taskArr } = this.selfVo.taskData;
    const at = taskArr.findIndex((task) => task.uuid === uuid);
    if (at >= 0) taskArr.splice(at, 1);
  }

  /** The tasks of a type up to a map; 0 stands for any. */
  getTaskArray(taskMap = 0, taskType: TaskLine | 0 = 0): OneTaskInfo[] {
    // The map is an upper bound: 3 gives the tasks of maps 1, 2 and 3.
    return this.selfVo.taskData.taskArr.filter(
      ({ id, task_map_id }) =>
        (taskType === 0 || TaskData.GetTaskTypeById(id) === taskType) &&
        (taskMap <= 0 || task_map_id <= taskMap),
    );
  }

  /** A main task is also found by its `id`. */
  getTaskByUuId(uuid: number): OneTaskInfo | undefined {
    // A match by `uuid` wins over one by `id`, whatever their order in the list.
    const { taskArr } = this.selfVo.taskData;
    return (
      taskArr.find((task) => task.uuid === uuid) ??
      taskArr.find((task) => isMain(task) && task.id === uuid)
    );
  }

  /** The first main task that is not claimed, else the last. */
  getCurTaskData(): OneTaskInfo | undefined {
    const line = this.getTaskArray(0, TaskLine.Main);
    return line.find((task) => task.status !== enumStatus.yilingqu) ?? line.at(-1);
  }

  /** The map on which the main line stands. */
  getCurMainTaskId(): number {
    // Without any main task the map stored in the task record stands in.
    return this.getCurTaskData()?.task_map_id ?? this.selfVo.taskData.curTaskMapId;
  }

  /**
   * With the main line on map 5, map 4 is finished and map 6 is not. Map 5 itself is finished once
   * the current task is claimed, which means that no unclaimed main task is left in the list.
   */
  checkMapIsFinish(mapId: number): boolean {
    const mainMap = this.getCurMainTaskId();
    if (mainMap !== mapId) return mainMap > mapId;
    const task = this.getCurTaskData();
    return !task || task.status === enumStatus.yilingqu;
  }

  /** Rows that a main-line level unlocks stay locked. */
  chkCompleteTaskId(_id: number): boolean {
    return false;
  }

  /** The type under which a growth fund is sold. */
  getCurType(type: number): number {
    return type === GROWTH_FUND.second ? GROWTH_FUND.secondSoldAs : type;
  }

  onNewTaskData(msg: NewTaskData): void {
    const { newTask, playerData } = this.selfVo;
    if (msg.type === TITLE_TASK) {
      // Title tasks live in a list of their own, so the match is by `curId`, and an unknown one is
      // dropped without an event.
      for (const task of playerData.taskArr.filter(({ curId }) => curId === msg.curId)) {
        task.copydataBase(msg);
        E.ins.event(EventName.PLAYER_DATA_TASK_CHANGE, task.curId);
      }
      return;
    }
    // Compared before the copy replaces `curId`. A held `curId` of 0 means there was no task
    // before, so the first one does not count as moving on.
    const hasMovedOn = newTask.curId > 0 && newTask.curId !== msg.curId;
    newTask.copydataBase(msg);
    E.ins.event(EventName.NEW_TASK_CHANGE, [hasMovedOn]);
  }

  onActiveValUpdateGS2C({ type0, type, curVal }: ActiveValUpdateGS2C): void {
    const { numArr, weekNumArr } = this.selfVo.activeData;
    // `type` is the index into the list of its period. Any other period leaves without an event.
    if (type0 === ActivePeriod.Day) numArr[type] = curVal;
    else if (type0 === ActivePeriod.Week) weekNumArr[type] = curVal;
    else return;
    E.ins.event(EventName.ACTIVE_TASK_DATA_CHANGE);
  }

  onActiveMsg({ type, cfgId }: ActiveMsg): void {
    const { idArr, weekIdArr } = this.selfVo.activeData;
    if (type === ActiveClaimKind.Daily) addOnce(idArr, cfgId, EventName.ACTIVE_TASK_DATA_CHANGE);
    if (type === ActiveClaimKind.Weekly)
      addOnce(weekIdArr, cfgId, EventName.ACTIVE_TASK_DATA_CHANGE);
  }

  onVQChapterMsg({ type, val }: VQ_ChapterMsg): void {
    if (type !== ChapterAction.Claim) return;
    addOnce(this.selfVo.vq_exploreChapterData.coArr, val, EventName.VQ_UPDATE_CHAPTER_REWARD_ID);
  }

  /**
   * The four values are stored whatever the grade. The event depends on the "shootbox_auto"
   * setting, and if that is missing, Infinity keeps it from ever being raised.
   */
  onShootBoxRandomNext(msg: ShootBoxRandomNextGS2C): void {
    const { taskData, shipGrade } = this.selfVo;
    taskData.shootBox_next_event_count = msg.shootBox_next_event_count;
    taskData.shootBox_next_group = msg.shootBox_next_group;
    taskData.shootBox_next_event_total_count = msg.shootBox_next_event_show_count;
    taskData.shootBox_left_count = msg.shootBox_left_count;
    if (shipGrade >= (z7z8Tbl.getValueToNumber("shootbox_auto") ?? Infinity)) {
      E.ins.event(EventName.ON_SHOOT_BOX_LEFT_COUNT_CHANGED);
    }
  }

  private onOneTaskInfo(task: OneTaskInfo): void {
    this.copyTaskData(task);
    E.ins.event(EventName.TASK_DATA_CHANGE);
  }
}

function isMain({ id }: OneTaskInfo): boolean {
  return TaskData.GetTaskTypeById(id) === TaskLine.Main;
}

/**
 * A repeated claim adds no second id and raises no event, so receiving the same message twice is
 * harmless.
 */
function addOnce(claimed: number[], id: number, event: EventName): void {
  if (claimed.includes(id)) return;
  claimed.push(id);
  E.ins.event(event);
}

declare module "../E" {
  interface Payloads {
    [EventName.PLAYER_DATA_TASK_CHANGE]: [taskId?: number];
    [EventName.NEW_TASK_CHANGE]: [hasMovedOn?: boolean];
  }
}
