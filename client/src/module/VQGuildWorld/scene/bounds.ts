import type { PointLike } from "../../../../../engine";
import { lineIntersect } from "../../fakeWorld/map/lines";

/** The point of the line through `b` and `c` that is nearest to `a`. */
export function getVerPoint1(a: PointLike, b: PointLike, c: PointLike): PointLike {
  const [dx, dy] = [b.x - c.x, b.y - c.y];
  const u = ((a.x - b.x) * dx + (a.y - b.y) * dy) / (dx * dx + dy * dy);
  return { x: b.x + u * dx, y: b.y + u * dy };
}

/** The point itself, or the nearest on the edge of the area x0, y0, x1, y1 … around the middle. */
export function keptInside(point: PointLike, area: readonly number[]): PointLike {
  const corners = Array.from({ length: area.length / 2 }, (_, i) => ({
    x: area[2 * i],
    y: area[2 * i + 1],
  }));
  const middle = {
    x: corners.reduce((sum, { x }) => sum + x, 0) / corners.length,
    y: corners.reduce((sum, { y }) => sum + y, 0) / corners.length,
  };
  for (const [i, from] of corners.entries()) {
    const to = corners[(i + 1) % corners.length];
    const [ends, edge] = [
      [middle.x, middle.y, point.x, point.y],
      [from.x, from.y, to.x, to.y],
    ];
    const crossing = lineIntersect(...ends, ...edge);
    if (!crossing?.seg1 || !crossing.seg2) continue;
    const foot = getVerPoint1(point, from, to);
    const share =
      ((foot.x - from.x) * (to.x - from.x) + (foot.y - from.y) * (to.y - from.y)) /
      ((to.x - from.x) ** 2 + (to.y - from.y) ** 2);
    if (share < 0) return from;
    return share > 1 ? to : foot;
  }
  return point;
}
