/*
 * Answers questions about tasks from the player's data in DC and from small dictionaries kept in
 * local storage. On the storage side, keyOf builds the name of an entry and read turns its JSON
 * into a pair of arrays, which the methods then search by index. Of these methods, clearPosByid is
 * the one that writes its result back.
 */
import { storage } from "../../../../engine/host";
import { TaskLine } from "../../../message/enums";
import { TaskData } from "../../../message/game/TaskMsg";
import { DC } from "../../manager/DataCenter";
import { ServerTime } from "../../utils/ServerTime";

/** How a task shows on its map. */
export enum TaskType2 {
  None = 0,
  New = 1,
  Seen = 2,
}

/**
 * Two parallel arrays: the key at one index belongs to the value at the same index, so they must
 * grow and shrink together.
 */
interface StoredDictionary {
  _keys: unknown[];
  _values: unknown[];
}

/** Small questions about tasks, and what the device remembers of the task maps. */
export class TaskUtil {
  static getSlotRewardBuffRate(): number {
    const { slot_buff_rate, slot_buff_exipre_time } = DC.selfVo.taskData;
    // The rate still counts at the very moment of expiry; after that it is 1.
    return slot_buff_exipre_time >= ServerTime.serverTime ? slot_buff_rate : 1;
  }

  static checkSameTaskType(id: number, type: TaskLine): boolean {
    return id > 0 && TaskData.GetTaskTypeById(id) === type;
  }

  static checkLastIsMain(idArr: readonly number[]): boolean {
    const last = idArr.at(-1);
    // An empty list has no last id, so there is no task and the answer is false.
    const task = last === undefined ? undefined : DC.getTaskByUuId(last);
    return !!task && TaskUtil.checkSameTaskType(task.id, TaskLine.Main);
  }

  static getTaskType2(mapId: number, taskuuid: number): TaskType2 {
    const { _keys, _values } = read(keyOf("TaskShow", mapId));
    // An unknown task has index -1, which reads as undefined and so becomes None.
    const state = _values[_keys.indexOf(taskuuid)];
    return typeof state === "number" ? state : TaskType2.None;
  }

  /** The state is not written back: the next reading gives the stored one. */
  static setTaskType2(mapId: number, taskuuid: number, type2: TaskType2): void {
    const { _keys, _values } = read(keyOf("TaskShow", mapId));
    if (!_keys.includes(taskuuid)) _keys.push(taskuuid);
    _values[_keys.indexOf(taskuuid)] = type2;
  }

  static getOwnTaskIdsByMaps(_mapId: number): number[] {
    return [];
  }

  static clearPosByid(mapId: number, taskUuid: number): void {
    const key = keyOf("TaskPos", mapId);
    const places = read(key);
    // Here the task is looked up among the values, while under "TaskShow" it is a key. The first
    // match goes, cut from both arrays to keep them paired.
    const at = places._values.indexOf(taskUuid);
    if (at < 0) return;
    places._keys.splice(at, 1);
    places._values.splice(at, 1);
    storage.setItem(key, JSON.stringify(places));
  }

  static isFirstEnter(taskMapId: number): boolean {
    const isUnderWay = DC.getCurMainTaskId() === taskMapId && DC.selfVo.taskData.main_stage > 0;
    const wasEntered = storage.getItem(keyOf("MapId", taskMapId)) === "1";
    return !isUnderWay && !DC.checkMapIsFinish(taskMapId) && !wasEntered;
  }
}

function keyOf(subject: string, mapId: number): string {
  // The user name keeps accounts on one device apart: "ann", "TaskPos" and 12 give "annTaskPos12".
  return `${DC.selfVo.username}${subject}${mapId}`;
}

/** What is missing or malformed is empty. */
function read(key: string): StoredDictionary {
  try {
    // An absent entry parses as {} and quietly becomes empty, as do arrays of unequal length.
    // Broken JSON or a stored null throws and is warned about.
    const { _keys, _values }: Partial<StoredDictionary> = JSON.parse(storage.getItem(key) || "{}");
    if (Array.isArray(_keys) && Array.isArray(_values) && _keys.length === _values.length)
      return { _keys, _values };
  } catch {
    console.warn(`"${key}" in the local storage is no dictionary`);
  }
  return { _keys: [], _values: [] };
}
