import type { PointLike } from "../../../../../engine";
import { FakeWorldGridWH } from "../FakeWorldDefines";

const { w, h } = FakeWorldGridWH;

/** Whole numbers give the upper corner of a cell. Columns run to the lower right, rows to the lower left. */
export const posOfCell = (tx: number, ty: number): PointLike => ({
  x: ((tx - ty) * w) / 2,
  y: ((tx + ty) * h) / 2,
});

/** Unrounded. */
export const cellOfPos = (x: number, y: number): PointLike => ({
  x: y / h + x / w,
  y: y / h - x / w,
});
