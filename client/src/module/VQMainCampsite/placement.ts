import { chance } from "../../../../engine/core";

export type Spot = readonly [x: number, y: number];

/** A point of a ring around the origin. Its radius is uniform, so points gather at the inner edge. */
export function generateRandomCoordinatesHelper(innerRadius: number, outerRadius: number): Spot {
  const angle = chance.random() * 2 * Math.PI;
  const radius = innerRadius + chance.random() * (outerRadius - innerRadius);
  return [radius * Math.cos(angle), radius * Math.sin(angle)];
}

/** Whether the segment crosses or touches the circle's edge: one wholly inside does not. */
export function isLineIntersectingCircle(
  p1: Spot,
  p2: Spot,
  circleCenter: Spot,
  radius: number,
): boolean {
  const [dx, dy] = [p2[0] - p1[0], p2[1] - p1[1]];
  const [fx, fy] = [p1[0] - circleCenter[0], p1[1] - circleCenter[1]];
  const a = dx * dx + dy * dy;
  const b = 2 * (fx * dx + fy * dy);
  const discriminant = b * b - 4 * a * (fx * fx + fy * fy - radius * radius);
  if (a === 0 || discriminant < 0) return false;
  const root = Math.sqrt(discriminant);
  return [root, -root].map((sign) => (sign - b) / (2 * a)).some((t) => t >= 0 && t <= 1);
}
