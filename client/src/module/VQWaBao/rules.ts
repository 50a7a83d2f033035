/** The treasure dig: what both sides judge by. A map's counts are a number for each big grid. */
import { WaBaoDropType } from "../../../message/enums";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { VQAreaTbl, type VQExploreEventWaBaoTbl, VQWaBaoXuYuanRewardTbl } from "../../tbl";
import { isAreaBossBeaten } from "../VQMap/rules";

/** The count of a big grid that has become an open treasure box. No grid can be dug so often. */
export const ACTIVE_NUM = 9999;

type Counts = readonly number[];

/** By its big grid's id, from 1. */
export const countOf = (counts: Counts, gridId: number): number => counts[gridId - 1] ?? 0;

export function isMapOpen(record: UserDataGS2C, { areaId }: VQExploreEventWaBaoTbl): boolean {
  const before = VQAreaTbl.getCfgByNext(areaId);
  return !before || isAreaBossBeaten(record, before.id);
}

/** Whether all big grids but those of `special2Point` are dug out. */
export function othersCompleted(row: VQExploreEventWaBaoTbl, counts: Counts): boolean {
  return row.maxCount.every(
    (max, i) => row.special2Point.includes(i + 1) || (i < counts.length && (counts[i] || 0) >= max),
  );
}

/** An open box takes its digs out of the total, so a count of `times` may come round again. */
export function isFixedDrop(row: VQExploreEventWaBaoTbl, counts: Counts): boolean {
  return row.times.includes(totalOf(counts));
}

export const totalOf = (counts: Counts): number =>
  counts.reduce((sum, count) => sum + (count === ACTIVE_NUM ? 0 : Number(count) || 0), 0);

/** Told from the counts that a dig has left. */
export function dropOf(row: VQExploreEventWaBaoTbl, counts: Counts, gridId: number): WaBaoDropType {
  return isFixedDrop(row, counts) ? WaBaoDropType.Fixed : dropOfGrid(row, counts, gridId);
}

/** What the grid itself gives, whatever the total brings on top. */
export function dropOfGrid(
  { maxCount }: VQExploreEventWaBaoTbl,
  counts: Counts,
  gridId: number,
): WaBaoDropType {
  const count = countOf(counts, gridId);
  if (count === ACTIVE_NUM) return WaBaoDropType.TreasureBox;
  return count >= maxCount[gridId - 1] ? WaBaoDropType.Completed : WaBaoDropType.None;
}

/** From 0 to 1. An open box gives nothing to it: what a player sees of a map is `shareDug`. */
export function progressOf(row: VQExploreEventWaBaoTbl, counts: Counts): number {
  let [done, total] = [0, 0];
  row.maxCount.forEach((max, i) => {
    const isBox = row.special1Point.includes(i + 1) && counts[i] === ACTIVE_NUM;
    if (row.special2Point.includes(i + 1) && max === 0) return;
    total += max;
    if (!isBox) done += counts[i] ?? 0;
  });
  return total && done / total;
}

/** From 0 to 1, which is a map that is dug out. An open box counts with all its digs. */
export function shareDug({ maxCount }: VQExploreEventWaBaoTbl, counts: Counts): number {
  const sum = (digs: Counts) => digs.reduce((all, count) => all + count, 0);
  const done = sum(maxCount.map((max, i) => Math.min(counts[i] ?? 0, max)));
  return done && done / sum(maxCount);
}

export enum GridState {
  Open,
  /** It waits until all others are dug out. */
  Shut,
  DugOut,
  Box,
  /** Where the wishes are made. */
  Well,
}

export function stateOfGrid(
  row: VQExploreEventWaBaoTbl,
  counts: Counts,
  gridId: number,
): GridState {
  const [count, max] = [countOf(counts, gridId), row.maxCount[gridId - 1] ?? 0];
  if (max === 0) return GridState.Well;
  if (count === ACTIVE_NUM) return GridState.Box;
  if (count >= max) return GridState.DugOut;
  const waits = row.special2Point.includes(gridId) && !othersCompleted(row, counts);
  return waits ? GridState.Shut : GridState.Open;
}

/** The counts after one more dig. The last dig of a box's grid opens it. */
export function dug(row: VQExploreEventWaBaoTbl, counts: Counts, gridId: number): number[] {
  const after = row.maxCount.map((_, i) => counts[i] ?? 0);
  const isLast = ++after[gridId - 1] >= row.maxCount[gridId - 1];
  if (isLast && row.special1Point.includes(gridId)) after[gridId - 1] = ACTIVE_NUM;
  return after;
}

export function isDugOut(row: VQExploreEventWaBaoTbl, counts: Counts): boolean {
  return row.maxCount.every((max, i) => (counts[i] ?? 0) >= max);
}

export function maxWishes(mapId: number): number {
  return VQWaBaoXuYuanRewardTbl.getAllCfg().filter((wish) => wish.wabao_id === mapId).length;
}
