/** Stars and difficulties of the chapter bosses, for client and server alike. */
import type { BossDifficulties } from "../../../message/commands";
import { VQExploreChapterTbl, type VQExploreDifficultyTbl } from "../../tbl";

export type BossRecord = BossDifficulties[string];

export const DIFFICULTIES = 3;

/** Only the stars before the first gap count. */
export function starsOf(record: BossRecord | undefined): number {
  let stars = 0;
  while (record?.[stars + 1]) stars++;
  return stars;
}

export function starsOfLand(records: Iterable<[number, BossRecord]>, land: number): number {
  return [...records]
    .filter(([chapterId]) => VQExploreChapterTbl.getCfg(chapterId)?.mainLandId === land)
    .reduce((sum, [, record]) => sum + starsOf(record), 0);
}

/** Each difficulty opens with the star of the one before. */
export const hardestOpen = (record: BossRecord | undefined): number =>
  Math.min(starsOf(record), DIFFICULTIES - 1);

export const levelIdOf = (row: VQExploreDifficultyTbl, difficulty: number): number =>
  [row.mainlevel1, row.mainlevel2, row.mainlevel3][difficulty];
