/*
 * Groups the task sheets by area, chapter, land or guide step, and works out what state a story
 * task is in for the player. `VQTaskTbl` sorts its rows into two chapter maps on the first query
 * that needs them, and the chapter and land queries read from those. Task states are not stored in
 * the sheet: they come from comparing a row with the player's `newTask` record, and `openState`
 * settles the tasks that are open by their progress.
 */
import { TaskLine } from "../../message/enums";
import { game } from "../game";
import { table } from "./accessor";
import { UpgradeconditionTbl } from "./conditions";
import { Dictionary } from "./Dictionary";
import { VQExploreChapterTbl } from "./explore";
import { append } from "./groups";
import { ownRecord } from "./neighbours";
import * as tbl from "./rows/tasks";

/** `newTask.status` once the reward is taken. */
const TASK_CLAIMED = 4;
/** `VQTaskMainCtrl.from` when the task view was opened from the guild world. */
const FROM_GUILD_WORLD = 2;

export enum TaskState {
  Locked = 0,
  Go = 1,
  Claimable = 2,
  Claimed = 3,
}

/**
 * Takes a pair of progress and goal: [3, 5] gives `Go`, [5, 5] and [6, 5] give `Claimable`.
 */
function openState([have, need]: readonly number[]): TaskState {
  return have >= need ? TaskState.Claimable : TaskState.Go;
}

export class VQActivetaskTbl extends table(tbl.VQActiveTask, "id") {
  static _sort(a: VQActivetaskTbl, b: VQActivetaskTbl): number {
    // Rising `show` is the usual order, also when there is no controller; the guild world turns it
    // round.
    return game.VQTaskMainCtrl?.from === FROM_GUILD_WORLD ? b.show - a.show : a.show - b.show;
  }

  /** The guild's list; it has no tasks of this sheet. */
  static getTaskArr2(): VQActivetaskTbl[] {
    return [];
  }
}

export class VQAreaTbl extends table(tbl.VQArea, "id") {
  /** The area before this one. */
  static getCfgByNext(id: number): VQAreaTbl | undefined {
    // Follows the `next_area` link backwards, so an area that no row points to gives undefined.
    return VQAreaTbl.getAllCfg().find((row) => row.next_area === id);
  }
}

export class VQAreaGiftTbl extends table(tbl.VQAreaGift, "id") {
  /** Area 0 takes every gift. */
  static override getAllCfg(areaId = 0): readonly VQAreaGiftTbl[] {
    // Reads `rows` directly, because calling `getAllCfg` here would recurse. Area 0 hands out the
    // sheet's own array, any other area a new one.
    return areaId === 0
      ? VQAreaGiftTbl.rows
      : VQAreaGiftTbl.rows.filter((row) => row.area === areaId);
  }
}

export class VQAreaRewardTbl extends table(tbl.VQAreaReward, "id") {
  static getArrByMapId(mapId: number): VQAreaRewardTbl[] {
    return VQAreaRewardTbl.getAllCfg().filter((row) => row.mapId === mapId);
  }

  static getMaxStarByMapId(mapId: number): number {
    // The leading 0 is the answer for a map without rewards; without it, `Math.max` of nothing
    // would be -Infinity.
    return Math.max(0, ...VQAreaRewardTbl.getArrByMapId(mapId).map((row) => row.star));
  }
}

export class VQAreaTaskTbl extends table(tbl.VQAreaTask, "id") {
  static override getAllCfg(areaid?: number): readonly VQAreaTaskTbl[] {
    // Only a missing argument means every area. Unlike in `VQAreaGiftTbl`, 0 is filtered for like
    // any other number.
    return areaid === undefined
      ? VQAreaTaskTbl.rows
      : VQAreaTaskTbl.rows.filter((row) => row.area === areaid);
  }
}

export class VQChapterObjectiveTbl extends table(tbl.VQChapterObjective, "id") {}

export class VQDailyExploreTbl extends table(tbl.VQDailyExplore, "id") {
  static get maxLevel(): number {
    // Takes the last row's id, so the sheet must end with its highest level. An empty sheet gives
    // 0.
    return VQDailyExploreTbl.rows.at(-1)?.id ?? 0;
  }
}

export class VQExplorationTaskTbl extends table(tbl.VQExplorationTask, "id") {}

export class VQPlayerlevelTaskTbl extends table(tbl.VQPlayerlevelTask, "id") {
  static override getAllCfg(level?: number): readonly VQPlayerlevelTaskTbl[] {
    return level === undefined
      ? VQPlayerlevelTaskTbl.rows
      : VQPlayerlevelTaskTbl.rows.filter((row) => row.level === level);
  }
}

export class VQTaskTbl extends table(tbl.VQTask, "id").of<VQTaskTbl>() {
  /** Main tasks, and branch tasks, by chapter; filled by `initMap`. */
  static readonly _map = new Map<number, VQTaskTbl[]>();
  static readonly _map_child = new Map<number, VQTaskTbl[]>();

  static initMap(): void {
    const { _map, _map_child } = VQTaskTbl;
    // Filling twice would list each task twice. The maps stay empty if no rows were there yet, so
    // a later call tries again; once filled, they don't pick up rows added afterwards.
    if (_map.size + _map_child.size > 0) return;
    for (const task of VQTaskTbl.getAllCfg()) {
      // A task without a chapter goes under 0. Tasks of other lines enter neither map.
      if (task.task_type === TaskLine.Main) append(_map, task.chapter_id ?? 0, task);
      else if (task.task_type === TaskLine.Branch) append(_map_child, task.chapter_id ?? 0, task);
    }
  }

  /** The chapters that have main tasks, and their lands, each once. */
  static getAllChapter(): [chapters: VQExploreChapterTbl[], mainLandIds: number[]] {
    VQTaskTbl.initMap();
    // A chapter id without a row in the chapter sheet becomes an empty list, which `flatMap`
    // drops.
    const chapters = [...VQTaskTbl._map.keys()].flatMap(
      (id) => VQExploreChapterTbl.getCfg(id) ?? [],
    );
    return [chapters, [...new Set(chapters.map((chapter) => chapter.mainLandId))]];
  }

  static getTaskArrByChapter(
    chapterId: number,
  ): [main: VQTaskTbl[] | undefined, branch: VQTaskTbl[] | undefined] {
    VQTaskTbl.initMap();
    // These are the stored arrays, not copies: sorting or changing one would change it for every
    // later query. A chapter without such tasks gives undefined.
    return [VQTaskTbl._map.get(chapterId), VQTaskTbl._map_child.get(chapterId)];
  }

  static getTaskArrByLand(mainLandId: number): [main: VQTaskTbl[], branch: VQTaskTbl[]] {
    const chapters = VQExploreChapterTbl.getArrByMainLandId(mainLandId).map((chapter) =>
      VQTaskTbl.getTaskArrByChapter(chapter.id),
    );
    // Joins the lists in chapter order into new arrays; a chapter with no tasks of a line adds
    // nothing.
    return [
      chapters.flatMap(([main]) => main ?? []),
      chapters.flatMap(([, branch]) => branch ?? []),
    ];
  }

  /** The latest task of this kind before `curid` in its chapter. */
  static getLastCfgBySubType(curid: number, sub_type: number): VQTaskTbl | undefined {
    const current = VQTaskTbl.getCfg(curid);
    if (!current) return undefined;
    // `filter` makes a new array, so the sort leaves the sheet's order alone. With matching ids
    // 101 and 103 and `curid` 105, the result is 103.
    return VQTaskTbl.getAllCfg()
      .filter(
        (task) =>
          task.chapter_id === current.chapter_id && task.sub_type === sub_type && task.id < curid,
      )
      .sort((a, b) => b.id - a.id)
      .at(0);
  }

  getMainTaskState(): TaskState {
    const record = ownRecord()?.newTask;
    // Relies on ids rising along the main line. With `curId` 105, task 106 is locked, 104 is
    // claimed, and 105 itself goes on to the checks below.
    if (!record || this.id > record.curId) return TaskState.Locked;
    if (this.id < record.curId) return TaskState.Claimed;
    // The last task has no successor for `curId` to move on to, so its claim shows only in
    // `status`.
    if (this.next === -1 && record.status === TASK_CLAIMED) return TaskState.Claimed;
    // Without the controller the progress counts as 0 of 1, which gives `Go`.
    return openState(game.TaskMainCtrl?.getMax(record) ?? [0, 1]);
  }

  getBranchTaskState(): TaskState {
    const record = ownRecord()?.newTask;
    const main = record && VQTaskTbl.getCfg(record.curId);
    // A branch waits until the main line has reached its chapter. A missing record or an unknown
    // current task also locks it.
    if (!main || (this.chapter_id ?? 0) > (main.chapter_id ?? 0)) return TaskState.Locked;
    // `unlock` is a main task's id: with 120, the branch is locked while the main line is at 119
    // and opens at 120. Without `unlock` nothing is held back.
    if (main.id < (this.unlock ?? 0)) return TaskState.Locked;
    // Must come before the progress check, or a claimed task whose condition still holds would
    // show as claimable again.
    if (this.isBranchTaskCompleted(record)) return TaskState.Claimed;
    return openState(UpgradeconditionTbl.getDescNum(this.sub_type, this.param1, this.param2));
  }

  /** `zxEndDic` has 1 for a chapter whose branch tasks are all done, else the list of those done. */
  isBranchTaskCompleted(info: { zxEndDic: Record<number, unknown> }): boolean {
    const done = info.zxEndDic[this.chapter_id ?? 0];
    // With `{ 1: 1, 2: [201] }`, every branch task of chapter 1 is done, but only 201 of chapter
    // 2. A chapter without an entry has none done.
    return done === 1 || (Array.isArray(done) && done.includes(this.id));
  }
}

export class VQTaskMojinTbl extends table(tbl.VQTaskMojin, "id") {}

export class VQWeekTaskTbl extends table(tbl.VQWeekTask, "id") {
  static getScoreArr(type: number): VQWeekTaskTbl[] {
    return VQWeekTaskTbl.getAllCfg().filter((row) => row.type === type);
  }
}

export class VQTaskGuideTbl extends table(tbl.VqTaskGuide, "id") {
  /**
   * Several rows may share a `stepId`, so they are gathered here in loading order, beside the
   * lookup by `id`.
   */
  static readonly DIC2 = new Dictionary<number, VQTaskGuideTbl[]>();

  static getStepCfgs(stepId: number): VQTaskGuideTbl[] | undefined {
    return VQTaskGuideTbl.DIC2.get(stepId);
  }

  override onLoad(): void {
    append(VQTaskGuideTbl.DIC2, this.stepId, this);
  }
}
