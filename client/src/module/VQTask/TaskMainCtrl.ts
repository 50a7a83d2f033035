/*
 * Keeps the player's task and achievement record in step with the server and tells the views by
 * events. Requests go out through the static methods; the handlers hooked up in the constructor
 * write the answers into `DC.selfVo` first and raise an event afterwards, so listeners read the
 * new state. A timer started by `init` reports level-ups whose time is over. Settlement works on
 * `svTaskIds`, a queue that is emptied when the rewards are booked or their view has closed.
 */
import { clock, timer } from "../../../../engine/core";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, toJson } from "../../../message/commands";
import {
  enumInvZ7Z8Str,
  PlayerAction,
  TaskLine,
  TaskType,
  VirusGameKind,
} from "../../../message/enums";
import { GetAchievementMSG, OneAchievement } from "../../../message/game/AchievementMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { KillVirsuLevelUpGS2C } from "../../../message/game/MiniGameMsg";
import { type NewTaskData, PlayerMsg } from "../../../message/game/PlayerLevelMsg";
import { TaskStartMSG } from "../../../message/game/TaskMsg";
import { game } from "../../game";
import { ask, claimOf, sendOnce } from "../../manager/ask";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import type { Inventory } from "../../manager/DataCenter/Stock";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { type Progress, UpgradeconditionTbl, VQTaskTbl } from "../../tbl";
import { isFunctionOpen } from "../../tbl/neighbours";
import { ServerTime } from "../../utils/ServerTime";
import { TaskUtil } from "./TaskUtil";

const PLAYER_MSG_GAP_MS = 500;
/** `PlayerMsg.val2` is the speed-up item x 10000 + how many. */
const SPEED_UP = 2402 * 10_000;

/**
 * Aliases of the `EventName` entries: a listener on either name hears the same event.
 */
export const EventTask = {
  UPDATA_TASK_DATA: EventName.UPDATA_TASK_DATA,
  TASK_SETTMENT_FINISH: EventName.TASK_SETTMENT_FINISH,
} as const;

/** The progress of tasks, the claims of branch tasks and achievements, and the task settlement. */
export class TaskMainCtrl {
  static get ins(): TaskMainCtrl {
    return single(TaskMainCtrl);
  }

  /** When the last `PlayerMsg` went out, by the local clock. */
  static get isReqTime(): number {
    return TaskMainCtrl.ins.lastPlayerMsgMs;
  }

  /** The uuids that wait for the settlement. */
  readonly svTaskIds: number[] = [];
  /**
   * Starts at minus infinity so that the first message passes the gap check whatever the clock
   * shows.
   */
  lastPlayerMsgMs = -Infinity;

  constructor() {
    GSMIns.onRecord(OneAchievement, this, this.onOneAchievement)
      .onRecord(GetAchievementMSG, this, this.onGetAchievementMSG)
      .onRecord(KillVirsuLevelUpGS2C, this, this.onKillVirsuLevelUpGS2C)
      .onRecord(TaskStartMSG, this, this.onTaskStartMSG)
      .onRecord(PlayerMsg, this, () => E.ins.event(EventName.PLAY_MSG_DATA))
      .onGranted(eCmdType.getZhiXianTask, this, this.ongetZhiXianTask);
  }

  /** False when nothing went out. `onFailed` runs when it was refused, or lost with the line. */
  static PlayerMsg(type: PlayerAction, speedCount = 0, onFailed?: () => unknown): boolean {
    // After a message at 1000 ms, a call at 1499 is dropped and one at 1500 goes out. The time is
    // noted before sending, so an attempt that fails uses up the gap too.
    if (clock.now - TaskMainCtrl.isReqTime < PLAYER_MSG_GAP_MS) return false;
    TaskMainCtrl.ins.lastPlayerMsgMs = clock.now;
    // Three speed-ups give 24,020,003; a count of 0 sends a plain 0 without the item.
    const val2 = speedCount > 0 ? SPEED_UP + speedCount : 0;
    return sendOnce(PlayerMsg.with({ type, val: DC.selfVo.cLv, val2 }), onFailed);
  }

  /** What a task has, and what it needs. One without a row counts as done. */
  static getMax({ curId, val }: Pick<NewTaskData, "curId" | "val">): Progress {
    const row = VQTaskTbl.getCfg(curId);
    if (!row) return [0, 0];
    if (row.achieve_type === TaskType.Count || row.achieve_type === TaskType.Count2)
      return [val, row.param2];
    if (row.achieve_type === TaskType.FuncOpen)
      return [Number(isFunctionOpen(row.param1)), row.param1];
    // The remaining types ignore the `val` passed in and take their progress from the condition
    // table.
    return UpgradeconditionTbl.getDescNum(row.sub_type, row.param1, row.param2);
  }

  /** Claims branch tasks. */
  static GetNewTaskZhiXianC2GS(ids: number | number[]): void {
    // A single id and a list are brought to the same form, since the request carries a JSON list
    // either way.
    const tasks = [ids].flat();
    ask(TaskMainCtrl.ins, eCmdType.getZhiXianTask, {
      strvalue: [toJson(tasks)],
      ...claimOf(tasks),
    });
  }

  static pirateBoss(): void {}

  init(): void {
    const tick = () => timer.loop(1000, this, this.refreshPlayEt);
    // On the first entry into the slot, the checks wait until its opening play has ended;
    // otherwise they begin at once.
    if (DataCenter.isFirstIntoSlot) E.ins.once(EventName.SLOT_UI_PLAY_END, this, tick);
    else tick();
  }

  /** Reports the end of a level-up that takes time. The server gives none an end time. */
  refreshPlayEt(): void {
    const { cLvET } = DC.selfVo.playerData;
    // An end time of 0 means that no level-up is running. While a past end time stays in the
    // record, each tick reports it again; ticks are 1000 ms apart, so the 500 ms gap does not stop
    // one because of the last.
    if (cLvET > 0 && cLvET <= ServerTime.serverTime) TaskMainCtrl.PlayerMsg(PlayerAction.LevelUp);
  }

  onOneAchievement(msg: OneAchievement): void {
    const { type1Arr } = DC.selfVo.achieveData;
    // One entry is kept per `st_param1`: a later report overwrites its value, and only the first
    // adds an entry.
    const held = type1Arr.find((one) => one.st_param1 === msg.st_param1);
    if (held) held.val = msg.val;
    else type1Arr.push(msg.copyOne());
    E.ins.event(EventName.REFRESH_ACHIEVE_TASK);
  }

  onGetAchievementMSG({ cfgIds }: GetAchievementMSG): void {
    const { gettedIdArr } = DC.selfVo.achieveData;
    // An id that is already recorded is not added again, so a repeated answer leaves the list as
    // it is.
    for (const id of cfgIds) if (!gettedIdArr.includes(id)) gettedIdArr.push(id);
    // The ids travel as separate arguments, as `Payloads` declares for this event.
    E.ins.event(EventName.FINISH_ACHIEVE_TASK, [...cfgIds]);
    E.ins.event(EventName.REFRESH_ACHIEVE_TASK);
  }

  onKillVirsuLevelUpGS2C(msg: KillVirsuLevelUpGS2C): void {
    const { littlegame_type, kill_virus_lv, kill_virus_exp, pixel_lv, pixel_exp } = msg;
    if (littlegame_type === VirusGameKind.Virus) {
      Object.assign(DC.selfVo.taskData, { kill_virus_lv, kill_virus_exp });
      E.ins.event(EventName.KILL_VIRUS_MISSION_CHANGED);
    } else if (littlegame_type === VirusGameKind.Pixel) {
      Object.assign(DC.selfVo.taskData, { pixel_lv, pixel_exp });
      E.ins.event(EventName.PIXEL_GAME_LEVEL_UP);
    }
  }

  onTaskStartMSG(_msg: TaskStartMSG): void {}

  /**
   * The first element of `value1` is passed over; the second is the inventory to book, the third
   * the new state of the finished branch tasks, both as JSON.
   */
  ongetZhiXianTask({ value1: [, inv, zxEndDic] }: Granted<eCmdType.getZhiXianTask>): void {
    try {
      book(fromJson(inv), enumInvZ7Z8Str.floatingText);
      DC.selfVo.newTask.zxEndDic = fromJson(zxEndDic);
    } catch (error) {
      // Returning here leaves out the change event, so views are not told to redraw from a reply
      // that failed.
      return console.error("The reply to a branch task's claim is unreadable:", error);
    }
    E.ins.event(EventName.NEW_TASK_CHANGE);
  }

  /** Shown rewards hold the settlement back until their view has closed. */
  onSuperSlot(invArr: readonly Inventory[], isHide = false): void {
    for (const inv of invArr) {
      book(inv, isHide ? enumInvZ7Z8Str.dailySuper : enumInvZ7Z8Str.superSlot);
      // Hidden rewards open no view whose closing could be awaited, so the settlement follows at
      // once.
      if (isHide) this.settmentComp();
      else E.ins.on(EventName.SETTLEMENT_VIEW_CLOSED, this, this.settmentComp);
    }
    // Emptied in place, so whoever holds this array sees it empty as well.
    DC.selfVo.taskData.super_slot_id_arr.length = 0;
  }

  settmentComp(): void {
    // `splice(0)` empties the queue while reading it, so a second call does not settle the same
    // tasks again. The ids are looked up before any event is raised, since a listener might change
    // the task record; a task that is not found gets id 0.
    const tasks = this.svTaskIds.splice(0).map((uuid) => [uuid, DC.getTaskByUuId(uuid)?.id ?? 0]);
    for (const [uuid, id] of tasks) {
      if (!TaskUtil.checkSameTaskType(id, TaskLine.Main))
        E.ins.event(EventTask.UPDATA_TASK_DATA, uuid);
    }
    // Removed before the final event, so that closing a later view settles nothing unless
    // `onSuperSlot` has asked for it again.
    E.ins.off(EventName.SETTLEMENT_VIEW_CLOSED, this, this.settmentComp);
    // The outer array is the argument list and the inner one the single argument. Tasks with ids
    // 301 and 0 send [[301]], because 0 stands for a task that was not found.
    E.ins.event(EventTask.TASK_SETTMENT_FINISH, [tasks.map(([, id]) => id).filter((id) => id > 0)]);
  }
}

function book(inv: Inventory, z7z8Str: enumInvZ7Z8Str): void {
  // The label is put on a fresh message filled from the inventory, not on the inventory passed in.
  DC.onInventoryData(Object.assign(new InventoryAddGS2C().copydata(inv), { z7z8Str }));
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.FINISH_ACHIEVE_TASK]: number[];
    [EventName.UPDATA_TASK_DATA]: [uuid: number];
    [EventName.TASK_SETTMENT_FINISH]: [taskIds: number[]];
  }
}

declare module "../../game" {
  interface Game {
    TaskMainCtrl: typeof TaskMainCtrl;
  }
}
// Runs when this module is loaded; until then `game.TaskMainCtrl` is not set, although the type
// declares it.
game.TaskMainCtrl = TaskMainCtrl;
