/** How a rope follows what hangs on it. Angles are in degrees. */
import type { PointXY } from "./physics";

export interface Rope extends PointXY {
  rotation: number;
  width: number;
  scaleX: number;
}

const DEGREE = Math.PI / 180;

export const angleOf = (x: number, y: number): number => Math.atan2(y, x) / DEGREE;

export const alongAngle = (from: PointXY, angle: number, distance: number): PointXY => ({
  x: from.x + Math.cos(angle * DEGREE) * distance,
  y: from.y + Math.sin(angle * DEGREE) * distance,
});

export const farEndOf = ({ x, y, rotation, width, scaleX }: Rope): PointXY =>
  alongAngle({ x, y }, rotation, width * scaleX);

/** How a rope lies from its anchor to a point. */
export const ropeBetween = (anchor: PointXY, end: PointXY) => ({
  rotation: angleOf(end.x - anchor.x, end.y - anchor.y),
  width: Math.hypot(end.x - anchor.x, end.y - anchor.y),
});
