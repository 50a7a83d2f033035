import { BossFightAction, enumStatus, type OutPutKind, TaskLine } from "../enums";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  FLOAT64,
  MessageBase,
  type RecordIds,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";
import { ItemGS2C } from "./ItemGS2C";

// Task ids are given out by line.
const FIRST_BRANCH_TASK = 20_000;
const FIRST_TITLE_TASK = 30_000;

/** One task. Sent alone, it adds or updates. */
export class OneTaskInfo extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["uuid", UINT32],
    ["status", UINT8],
    ["task_map_id", UINT32],
  ]);

  id = 0;
  uuid = 0;
  status = enumStatus.def0;
  task_map_id = 0;
}

export class TaskData extends MessageBase {
  static override DES = fields(() => [
    ["taskArr", ARRAY, [CLASS, OneTaskInfo]],
    ["curTaskMapId", UINT32],
    ["main_stage", UINT32],
    ["mapRewardArr", ARRAY, [UINT32]],
    ["day_task_reward", UINT32],
    ["day_task_reward_count", UINT32],
    ["task_reward_ids", ARRAY, [UINT32]],
    ["task_finish_ids", ARRAY, [UINT32]],
    ["terIdArr", ARRAY, [UINT32]],
    ["kill_virus_lv", UINT16],
    ["kill_virus_exp", UINT16],
    ["pixel_lv", UINT16],
    ["pixel_exp", UINT16],
    ["shootBox_left_count", UINT32],
    ["shootBox_next_group", UINT16],
    ["shootBox_next_event_count", UINT32],
    ["shootBox_next_event_total_count", UINT32],
    ["super_slot_id_arr", ARRAY, [UINT32]],
    ["slot_buff_rate", FLOAT64],
    ["slot_buff_exipre_time", UINT32],
  ]);

  taskArr: OneTaskInfo[] = [];
  curTaskMapId = 0;
  main_stage = 0; // progress of the main line on the current map
  mapRewardArr: number[] = [];
  day_task_reward = 0;
  day_task_reward_count = 0;
  task_reward_ids: number[] = []; // prizes of the task lottery
  task_finish_ids: number[] = []; // those already drawn
  terIdArr: number[] = []; // extra rewards claimed
  kill_virus_lv = 1;
  kill_virus_exp = 0;
  pixel_lv = 1;
  pixel_exp = 0;
  shootBox_left_count = 0;
  shootBox_next_group = 0;
  shootBox_next_event_count = 0;
  shootBox_next_event_total_count = 0; // the count at which the next event shows
  super_slot_id_arr: number[] = []; // pending super-slot rewards
  slot_buff_rate = 1; // multiplies slot rewards until the time below
  slot_buff_exipre_time = 0;

  static GetTaskTypeById(id: number): TaskLine {
    if (id >= FIRST_TITLE_TASK) return TaskLine.Title;
    return id >= FIRST_BRANCH_TASK ? TaskLine.Branch : TaskLine.Main;
  }

  /** The first main-line task that is not claimed yet, or 0. */
  static getMainTaskId(td: TaskData): number {
    const open = td.taskArr.find(
      ({ id, status }) =>
        TaskData.GetTaskTypeById(id) === TaskLine.Main && status !== enumStatus.yilingqu,
    );
    return open?.id ?? 0;
  }

  /** Every kind of task may be interrupted. */
  static chkTaskIsNoDiscontinue(_t2: number): boolean {
    return false;
  }
}

export class TaskFinishC2GS extends MessageBase {
  static override DES = fields(() => [
    ["uuid", UINT32],
    ["onDeckCardIdArr", ARRAY, [UINT32]],
  ]);

  uuid = 0;
  onDeckCardIdArr: number[] = []; // for a landing battle: the crew taken aboard
}

export class TaskFinishGS2C extends MessageBase {
  static override DES = fields(() => [["taskArr", ARRAY, [CLASS, OneTaskInfo]]]);

  taskArr: OneTaskInfo[] = [];
}

export class TaskFinishStageEventC2GS extends MessageBase {
  static override DES = fields(() => [
    ["uuid", UINT32],
    ["event_index", UINT8],
  ]);

  uuid = 0;
  event_index = 0;
}

export class TaskEndC2GS extends MessageBase {
  static override DES = fields(() => [
    ["uuid", UINT32],
    ["giveup", BOOLEAN],
  ]);

  uuid = 0;
  giveup = false;
}

export class TaskDataStageMSG extends MessageBase {
  static override DES = fields(() => [
    ["main_stage", UINT32],
    ["day_task_reward", UINT32],
    ["daily_event_count", UINT32],
  ]);

  main_stage = 0;
  day_task_reward = 0;
  daily_event_count = 0;
}

export class TaskStartMSG extends MessageBase {
  static override DES = fields(() => [["uuid", UINT32]]);

  uuid = 0;
}

/** Tells that a player has obtained a special item. */
export class TaskRewardMsg extends MessageBase {
  static override DES = fields(() => [
    ["nickname", STRING],
    ["inv", UINT32],
  ]);

  nickname = "";
  inv = 0; // the item
}

export class JoinGuildBossFightMsg extends MessageBase {
  static override DES = fields(() => [["eventuuid", UINT32]]);

  eventuuid = 0;
}

/** Claims the reward of a guide task. */
export class GuideTaskMSG extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["curId", UINT16],
  ]);

  type: TaskLine | 0 = 0;
  curId = 0; // asked with the task to claim, answered with the one that follows
}

/** Fights or sweeps a wanted boss, or buys an attempt. */
export class StartShangJinBossFight extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["cfgId", UINT16],
    ["count", UINT8],
  ]);

  type = BossFightAction.Fight;
  cfgId = 0;
  count = 0; // today's challenges, or today's purchases when buying
}

/** Fights or sweeps a boss of the tower, or buys an attempt. */
export class BossTowerFight extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["cfgId", UINT16],
    ["count", UINT8],
  ]);

  type = BossFightAction.Fight;
  cfgId = 0;
  count = 0; // today's challenges, or today's purchases when buying
}

export class GetNoviceGuidanceRewardC2GS extends MessageBase {
  static override DES = fields(() => [["novice_guidance_id", UINT32]]);

  novice_guidance_id = 0;
}

export class GetNoviceGuidanceRewardGS2C extends MessageBase {
  static override DES = fields(() => [
    ["novice_guidance_id", UINT32],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  novice_guidance_id = 0;
  invArr: InventoryAddGS2C[] = [];

  override clear(isResetDic = true): void {
    super.clear(isResetDic);
    this.invArr.length = 0;
  }
}

/** Unlocks the map that follows the current one. */
export class GetTaskDataC2GS extends MessageBase {
  static override DES = fields(() => [["curTaskMapId", UINT32]]);

  curTaskMapId = 0;
}

export class TakeTaskMapRewardC2GS extends MessageBase {
  static override DES = fields(() => [["TaskMapId", UINT32]]);

  TaskMapId = 0;
}

export class GetTaskRewardMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["id", UINT32],
  ]);

  type = 0; // 1 for an extra reward
  id = 0;
}

export class QueryDailyRewardSortGS2C extends MessageBase {
  static override DES = fields(() => [["daily_reward_sort", ARRAY, [UINT16]]]);

  daily_reward_sort: number[] = [];
}

/** The player's idle output. */
export class OutPutData extends MessageBase {
  static override DES = fields(() => [
    ["count", UINT8],
    ["t1", UINT32],
    ["idleTime", UINT32],
    ["secretTime", UINT32],
    ["powerCount", UINT8],
    ["campCount", UINT8],
  ]);

  count = 0; // quick claims used today
  t1 = 0; // when stamina was last collected
  idleTime = 0; // when the idle reward was last claimed
  secretTime = 0; // when the secret place last paid
  powerCount = 0; // quick gains of stamina today
  campCount = 0; // speed-ups of the experience camp today
}

/** Claims idle output. */
export class GetOutPutMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["val", UINT32],
  ]);

  type: OutPutKind | 0 = 0;
  val = 0; // by the kind: see `OutPutKind`
}

/** The state of the task lottery. */
export class TaskRewardGetGS2C extends MessageBase {
  static override DES = fields(() => [
    ["day_task_reward", UINT32],
    ["day_task_reward_count", UINT32],
    ["task_reward_ids", ARRAY, [UINT32]],
    ["task_finish_ids", ARRAY, [UINT32]],
  ]);

  day_task_reward = 0;
  day_task_reward_count = 0;
  task_reward_ids: number[] = [];
  task_finish_ids: number[] = [];
}

/** The state after a draw: the prize is the id that is new in `task_finish_ids`. */
export class TaskRewardTakeGS2C extends TaskRewardGetGS2C {}

/** Draws up a new list of prizes. */
export class TaskRewardRefreshMSG extends TaskRewardGetGS2C {
  static override DES = fields(() => [["item", CLASS, ItemGS2C], ...TaskRewardGetGS2C.DES]);

  item = new ItemGS2C(); // the item spent, with what is left of it
}

export const TaskMsg: RecordIds = {
  6401: OneTaskInfo,
  6402: TaskData,
  6403: TaskFinishC2GS,
  6404: TaskFinishGS2C,
  6405: TaskFinishStageEventC2GS,
  6406: TaskEndC2GS,
  6407: TaskDataStageMSG,
  6408: TaskStartMSG,
  6409: TaskRewardMsg,
  6410: JoinGuildBossFightMsg,
  6411: GuideTaskMSG,
  6412: StartShangJinBossFight,
  6413: BossTowerFight,
  6414: GetNoviceGuidanceRewardC2GS,
  6415: GetNoviceGuidanceRewardGS2C,
  6416: GetTaskDataC2GS,
  6417: TakeTaskMapRewardC2GS,
  6418: GetTaskRewardMsg,
  6419: QueryDailyRewardSortGS2C,
  6420: OutPutData,
  6421: GetOutPutMsg,
  6422: TaskRewardGetGS2C,
  6423: TaskRewardTakeGS2C,
  6424: TaskRewardRefreshMSG,
};
