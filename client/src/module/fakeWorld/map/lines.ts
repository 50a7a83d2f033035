import type { PointLike } from "../../../../../engine";

/** Where two endless lines cross, and whether that is on the first and on the second segment. */
export interface Crossing extends PointLike {
  seg1: boolean;
  seg2: boolean;
}

/** Nothing for parallel lines. A segment's ends belong to it. */
export function lineIntersect(
  ...[x1, y1, x2, y2, x3, y3, x4, y4]: readonly number[]
): Crossing | undefined {
  const d = (y4 - y3) * (x2 - x1) - (x4 - x3) * (y2 - y1);
  if (d === 0) return undefined;
  const ua = ((x4 - x3) * (y1 - y3) - (y4 - y3) * (x1 - x3)) / d;
  const ub = ((x2 - x1) * (y1 - y3) - (y2 - y1) * (x1 - x3)) / d;
  return {
    x: x1 + ua * (x2 - x1),
    y: y1 + ua * (y2 - y1),
    seg1: ua >= 0 && ua <= 1,
    seg2: ub >= 0 && ub <= 1,
  };
}

/** Where a segment first meets the outline x0, y0, x1, y1 … */
export function polygonIntersect(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  polyPoints: readonly number[],
): PointLike | undefined {
  let nearest: PointLike | undefined;
  let least = Infinity;
  for (let at = 0; at + 1 < polyPoints.length; at += 2) {
    const next = (at + 2) % polyPoints.length;
    const edge = [polyPoints[at], polyPoints[at + 1], polyPoints[next], polyPoints[next + 1]];
    const crossing = lineIntersect(x1, y1, x2, y2, ...edge);
    if (!crossing?.seg1 || !crossing.seg2) continue;
    const distance = (crossing.x - x1) ** 2 + (crossing.y - y1) ** 2;
    if (distance > least) continue;
    least = distance;
    nearest = { x: crossing.x, y: crossing.y };
  }
  return nearest;
}
