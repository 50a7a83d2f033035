/*
 * Carries the settings for opening the task centre, built either from arguments or from a partial
 * object.
 */
import type { Callback } from "../../../../engine/core";

export enum EnterTaskType {
  FromMap = 0,
  FromMain = 1,
  FromFight = 2,
}

const FIELDS = [
  "from",
  "taskUuid",
  "taskMapId",
  "needCheckFirst",
  "iswin",
  "openCallback",
] as const;

/** What opens the task centre for a task map. */
export class TaskCenterData {
  from = EnterTaskType.FromMap;
  /** -1 for none. */
  taskUuid = -1;
  taskMapId = 0;
  needCheckFirst = false;
  iswin = false;
  openCallback: Callback | null = null;

  static creat(
    taskMapId: number,
    taskUuid = -1,
    from = EnterTaskType.FromMap,
    iswin = false,
    openCallback: Callback | null = null,
  ): TaskCenterData {
    // `needCheckFirst` is not among the arguments and stays false on this path.
    return Object.assign(new TaskCenterData(), { taskMapId, taskUuid, from, iswin, openCallback });
  }

  /** An empty value, 0 or false leaves the default. */
  static creatFromJson(json: Partial<TaskCenterData>): TaskCenterData {
    // Keys outside `FIELDS` are dropped. For example, `{ taskUuid: 0, taskMapId: 5 }` keeps
    // `taskUuid` at -1 and sets `taskMapId` to 5.
    const given = FIELDS.filter((field) => json[field]).map((field) => [field, json[field]]);
    return Object.assign(new TaskCenterData(), Object.fromEntries(given));
  }
}
