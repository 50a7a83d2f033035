/** Where the player stands among the chapters, and what that has earned him. */
import { ExploreType } from "../../../message/enums";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import {
  furthestExploreEvent,
  VQChapterObjectiveTbl,
  VQExploreChapterBoxTbl,
  VQExploreChapterTbl,
} from "../../tbl";
import { firstEventOf, pointOf } from "../VQLevel/rules";

export function getChapterIdAndCount(eventId: number): [chapterId: number, count: number] {
  return [Math.floor(eventId / 1000), pointOf(eventId)];
}

export function chapterOfArea(areaId: number, type: ExploreType): VQExploreChapterTbl | undefined {
  return VQExploreChapterTbl.rows.find((row) => row.areaId === areaId && row.chapterType === type);
}

export function isAreaBossBeaten(ud: UserDataGS2C, areaId: number): boolean {
  const lair = chapterOfArea(areaId, ExploreType.boss);
  return lair !== undefined && furthestExploreEvent(ud) >= firstEventOf(lair.id);
}

/** The event whose end meets an objective. */
export const goalEventOf = (row: VQChapterObjectiveTbl): number =>
  firstEventOf(row.chapterID) + row.floorNum - 1;

export function dueObjectives(ud: UserDataGS2C): VQChapterObjectiveTbl[] {
  const reached = furthestExploreEvent(ud);
  const { coArr } = ud.vq_exploreChapterData;
  return VQChapterObjectiveTbl.rows.filter(
    (row) => goalEventOf(row) <= reached && !coArr.includes(row.id),
  );
}

export function boxState(ud: UserDataGS2C, row: VQExploreChapterBoxTbl) {
  const claimed = Boolean(ud.z7z8Data.exBox[row.mainLandId]?.status);
  return { claimed, reached: furthestExploreEvent(ud) >= row.eventId };
}

export function hasDueBox(ud: UserDataGS2C): boolean {
  return VQExploreChapterBoxTbl.rows
    .map((row) => boxState(ud, row))
    .some((box) => box.reached && !box.claimed);
}

/** Where a map lies in its frame, along one axis, when `at` is to be in the middle. */
export function viewportOffset(at: number, frame: number, map: number): number {
  return map > frame ? Math.max(frame - map, Math.min(0, frame / 2 - at)) : 0;
}
