/** How chapters, rooms and points hang together, for client and server alike. */
import { ExploreType } from "../../../message/enums";
import type { BagDataGS2C } from "../../../message/game/BagMsg";
import type { VQ_ExploreData } from "../../../message/vq/VQExploreChapterGS2C";
import {
  VQDialogGroupTbl,
  VQExploreChapterTbl,
  VQExploreEventSpecialTbl,
  VQExploreRoomGroupTbl,
  VQExploreRoomTbl,
  VQItemShowTbl,
  VQMonsterTitleTbl,
} from "../../tbl";

/** An event is its chapter × 1000 + its point, from 1. */
export const POINTS_A_CHAPTER = 1000;
export const FIRST_CHAPTER = 2;
/** A point's stories are the dialog groups of these numbers + its event. */
const STORY = { before: 100_000, after: 200_000 };

export const pointOf = (eventId: number): number => eventId % POINTS_A_CHAPTER;
export const firstEventOf = (chapterId: number): number => chapterId * POINTS_A_CHAPTER + 1;

/** Of an act, its line and its boss are two chapters in a row, from 2 on. */
export const actOf = (chapterId: number): number => Math.floor(chapterId / 2);

/** What a chapter calls its strong monsters: the titles rise from the first act to the last. */
export function monsterTitleOf(chapterId: number): number {
  const lastChapter = VQExploreChapterTbl.rows.at(-1)?.id ?? chapterId;
  return Math.ceil((VQMonsterTitleTbl.rows.length * actOf(chapterId)) / actOf(lastChapter));
}

/** Three levels an act; the first begins at 1. */
export function monsterLevelAt(eventId: number): number {
  const chapterId = Math.floor(eventId / POINTS_A_CHAPTER);
  const act = actOf(chapterId);
  const part = Math.min(1, pointOf(eventId) / (VQExploreChapterTbl.getCfg(chapterId)?.total || 1));
  return Math.ceil(act === 1 ? 1 + 5 * part : 3 * (act + part));
}

/** Behind a land's last boss burns its lamp. */
export function lightsLamp(eventId: number): boolean {
  const chapter = VQExploreChapterTbl.getCfg(Math.floor(eventId / POINTS_A_CHAPTER));
  if (chapter?.chapterType !== ExploreType.boss || pointOf(eventId) !== chapter.total) return false;
  return VQExploreChapterTbl.getCfg(chapter.nextChapter ?? 0)?.mainLandId !== chapter.mainLandId;
}

/** How the artifact that is found there is shown: a row of `VQItemShow`, or 0 for one without. */
export function keepsakeAt(eventId: number): number {
  const { chapterNavigation: finds } =
    VQExploreChapterTbl.getCfg(Math.floor(eventId / POINTS_A_CHAPTER)) ?? {};
  const find = finds?.find(([point]) => point === pointOf(eventId));
  return find ? (VQItemShowTbl.getCfgByItemId(find[1])?.id ?? 0) : 0;
}

/** The group, or 0 where nothing is told. */
export const storyBefore = (eventId: number): number => storyOf(STORY.before, eventId);
export const storyAfter = (eventId: number): number => storyOf(STORY.after, eventId);
/** The event whose last words these are, or 0. */
export const deedOf = (story: number): number =>
  storyAfter(story - STORY.after) === story ? story - STORY.after : 0;

export function eventsOfRoom(roomId: number): VQExploreEventSpecialTbl[] {
  return VQExploreEventSpecialTbl.rows.filter((event) => event.room_id === roomId);
}

/** The rooms of a chapter's way, in their order. */
export function roomsOfChapter(chapter: VQExploreChapterTbl): VQExploreRoomTbl[] {
  return chapter.randomExploreRoomGroup.flatMap(roomsOfGroup);
}

/** The room beside the way that belongs to this point. */
export function treasureRoomAt(
  { treasuresRoom }: VQExploreChapterTbl,
  eventId: number,
): VQExploreRoomTbl | undefined {
  const found = treasuresRoom?.find(([point]) => point === pointOf(eventId));
  return found && roomsOfGroup(found[1]).at(0);
}

/** Past the last point of a chapter lies its square. */
export function isPastLastPoint({
  curExploreChapterId,
  curExploreEventId,
}: VQ_ExploreData): boolean {
  const chapter = VQExploreChapterTbl.getCfg(curExploreChapterId);
  return chapter !== undefined && pointOf(curExploreEventId) > chapter.total;
}

/** Any step may bring a piece of equipment, so none is taken without room for one. */
export function isBagFull({ equipArr, equBagCount }: BagDataGS2C): boolean {
  return equipArr.length >= equBagCount;
}

function roomsOfGroup(groupId: number): VQExploreRoomTbl[] {
  const ids = VQExploreRoomGroupTbl.getCfg(groupId)?.roomIds ?? [];
  return ids.flatMap((id) => VQExploreRoomTbl.getCfg(id) ?? []);
}

function storyOf(first: number, eventId: number): number {
  const isOfLine = eventId > 0 && eventId < STORY.before;
  return isOfLine && VQDialogGroupTbl.getCfg(first + eventId) ? first + eventId : 0;
}
