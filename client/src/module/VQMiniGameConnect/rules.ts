/** How a finger traces a figure, and which keys a lock takes. */
import type { PointLike } from "../../../../engine/core";

/** A finger may stray so far from the line that it follows. */
const CORRIDOR = 130;

/**
 * The index of the first of these points, which are told by their upper left corners, that the finger
 * hits; -1 where it hits none.
 */
export function pointAt(
  points: readonly PointLike[],
  radius: number,
  x: number,
  y: number,
): number {
  return points.findIndex(
    (point) => (point.x - x + radius) ** 2 + (point.y - y + radius) ** 2 < radius ** 2,
  );
}

/** How much of the way from one point to the next a finger has gone; nothing once it has left the way. */
export function partOfWay(from: PointLike, to: PointLike, { x, y }: PointLike): number | undefined {
  const [wayX, wayY] = [to.x - from.x, to.y - from.y];
  const length = Math.hypot(wayX, wayY);
  const along = ((x - from.x) * wayX + (y - from.y) * wayY) / length;
  const aside = Math.abs((x - from.x) * wayY - (y - from.y) * wayX) / length;
  const beyond = Math.max(0, -along, along - length);
  if (Math.hypot(aside, beyond) > CORRIDOR) return undefined;
  return Math.min(1, Math.max(0, along / length));
}

/** `VQMiniGameMosaic.mosaicType` */
const IN_ORDER = 2;

interface LockRow {
  mosaicType: number;
  /** By key, the numbers of those that must sit before it. */
  mosaicOrder: readonly (readonly number[])[];
}

/** The numbers of the keys for which a keyhole still waits; `used` holds the indexes of those that sit. */
export function awaitedKeys(row: LockRow, used: ReadonlySet<number>, index: number): number[] {
  if (row.mosaicType !== IN_ORDER) return [];
  return (row.mosaicOrder[index] ?? []).filter((number) => !used.has(number - 1));
}

export function takesKey(row: LockRow, used: ReadonlySet<number>, index: number): boolean {
  const isKey = index >= 0 && index < row.mosaicOrder.length;
  return isKey && !used.has(index) && awaitedKeys(row, used, index).length === 0;
}
