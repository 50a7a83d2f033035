/** The tomb raider's notes: each area has three tasks, and a reward for all of them. */
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { furthestExploreEvent, VQMojinNoteAreaTbl, VQTaskMojinTbl } from "../../tbl";

export enum NoteAction {
  Task = 1,
  Area = 2,
}

export enum NoteTaskState {
  Running,
  Claimable,
  Claimed,
}

/**
 * An area opens once the player's furthest explore event reaches its `specialId`; equal is enough.
 */
export const isNoteAreaOpen = (ud: UserDataGS2C, area: VQMojinNoteAreaTbl): boolean =>
  area.specialId <= furthestExploreEvent(ud);

/**
 * An id without a row in the table drops out, since `flatMap` flattens the empty array to nothing.
 */
export const tasksOf = (area: VQMojinNoteAreaTbl): VQTaskMojinTbl[] =>
  area.task.flatMap((id) => VQTaskMojinTbl.getCfg(id) ?? []);

export function noteTaskCount({ moJinNote }: UserDataGS2C, task: VQTaskMojinTbl): number {
  // Progress is kept by `sub_type` and then by `param1`; a missing entry on either level counts as
  // 0.
  return moJinNote.tcDic[task.sub_type]?.[task.param1] ?? 0;
}

export function noteTaskState(ud: UserDataGS2C, task: VQTaskMojinTbl): NoteTaskState {
  // The claimed list is asked before the counter, or a task whose reward is taken would read as
  // claimable for as long as its count stays at `param2` or above.
  if (ud.moJinNote.taskArr.includes(task.id)) return NoteTaskState.Claimed;
  return noteTaskCount(ud, task) >= task.param2 ? NoteTaskState.Claimable : NoteTaskState.Running;
}

export function areTasksClaimed(ud: UserDataGS2C, area: VQMojinNoteAreaTbl): boolean {
  // `every` holds for an empty list, so without the length check an area with no tasks would count
  // as finished.
  return area.task.length > 0 && area.task.every((id) => ud.moJinNote.taskArr.includes(id));
}

/** Whether a task of the area, or the area's own reward, can be claimed. */
export function letMeSeeSeeIslandState(ud: UserDataGS2C, area: VQMojinNoteAreaTbl): boolean {
  // Once the area's own reward is taken, nothing in it counts as due.
  if (ud.moJinNote.areaArr.includes(area.id)) return false;
  const isClaimable = (task: VQTaskMojinTbl) => noteTaskState(ud, task) === NoteTaskState.Claimable;
  return tasksOf(area).some(isClaimable) || areTasksClaimed(ud, area);
}

export function dueNoteAreas(ud: UserDataGS2C): VQMojinNoteAreaTbl[] {
  return VQMojinNoteAreaTbl.rows.filter((area) => letMeSeeSeeIslandState(ud, area));
}

export function letMeSeeSeeState(ud: UserDataGS2C, geologyIds: readonly number[]): boolean {
  return dueNoteAreas(ud).some((area) => geologyIds.includes(area.geologyId));
}
