/** The chapters as the maps show them. */
import { ExploreType } from "../../../message/enums";
import { mapPicture } from "../../../res/ui/VQBigWorld/marks";
import { DC } from "../../manager/DataCenter";
import {
  VQAntiqueTbl,
  VQAreaTbl,
  VQArtifactTbl,
  VQExploreChapterTbl,
  VQExploreEventMainLevelTbl,
  VQMonsterTbl,
  VQQualityTbl,
} from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { chapterOfArea, getChapterIdAndCount, isAreaBossBeaten } from "./rules";

/**
 * The order carries meaning: getChapterState adds -1, 0 or 1 to Exploring.
 */
export enum ChapterState {
  Locked,
  Exploring,
  Done,
}

export function getChapterState(id: number): ChapterState {
  // An unknown id counts as infinitely far ahead and so comes out as Locked.
  const areaId = VQExploreEventMainLevelTbl.getCfg(id)?.areaId ?? Infinity;
  // With area 5 current, area 4 gives +1 and is Done, area 5 gives 0, Exploring, and area 6 gives
  // -1, Locked.
  return ChapterState.Exploring + Math.sign(LevelMgr.getCurExploreAreaId() - areaId);
}

/** Also the last chapter of all, in which the player stays. */
export const isOver = (areaId: number): boolean => isAreaBossBeaten(DC.selfVo, areaId);

/** The land of the first of these rows that is being explored. */
export function getNowLandId(
  rows: readonly { areaId: number; mainlandId: number }[],
): number | null {
  const current = LevelMgr.getCurExploreAreaId();
  const row = rows.find(({ areaId }) => areaId === current);
  if (!row) console.warn(`没找到大陆 当前区域:${current}`);
  // Null when no row matches, after a warning; callers have to cope with it.
  return row?.mainlandId ?? null;
}

/** From 0 to 1. */
export function getChapterPec(chapterId: number): number {
  const row = VQExploreChapterTbl.getCfg(chapterId);
  // Progress is kept by type of chapter, so the row's own type picks the record to compare with.
  const data = row && LevelMgr.getExploreDataByExploreType(row.chapterType);
  if (!data) return 0;
  const [reached, count] = getChapterIdAndCount(data.maxExploreEventId);
  // A chapter other than the reached one is either behind the player, 1, or ahead of him, 0.
  if (reached !== chapterId) return Number(reached > chapterId);
  // 9 points of a total of 30 give 0.3; the cap holds if the count exceeds the total.
  return Math.min(1, count / row.total);
}

export const getAreaPec = (areaId: number): number =>
  getChapterPec(chapterOfArea(areaId, ExploreType.explore)?.id ?? 0);

export const showcaseOf = (chapterId: number): number =>
  VQExploreChapterTbl.getCfg(chapterId)?.chapterNavigation?.at(-1)?.[1] ?? 0;

export function getChapterQuality(chapterId: number): number {
  const id = showcaseOf(chapterId);
  // Later chapters give their treasure in pieces, which are items.
  return VQQualityTbl.getRealQuality(VQAntiqueTbl.getCfg(id)?.quality ?? ItemMgr.getQuality(id));
}

export const treasureName = (id: number): string =>
  VQAntiqueTbl.getCfg(id)?.name ?? VQArtifactTbl.getCfg(id)?.name ?? ItemMgr.getItemName(id);

export const treasureIcon = (id: number | null | undefined): string =>
  id ? `dynamic/icon/treasure/${treasureName(id)}.png` : "";

export function bossPicture(monsterId: number | undefined): string {
  const name = VQMonsterTbl.getCfg(monsterId ?? 0)?.name;
  // Found by the monster's name, so without a row there is no path.
  return name ? `dynamic/icon/card/${name}.png` : "";
}

export const areaBossPicture = (areaId: number): string =>
  bossPicture(VQAreaTbl.getCfg(areaId)?.showBossId);

/** The land on which it lies. */
export function chapterPicture(chapterId: number): string {
  // Goes from the chapter to its area, and from there to the first level row in that area, which
  // knows the land.
  const areaId = VQExploreChapterTbl.getCfg(chapterId)?.areaId;
  const row = VQExploreEventMainLevelTbl.getAllCfg().find((one) => one.areaId === areaId);
  return row ? mapPicture(`island_${row.mainlandId}`) : "";
}
