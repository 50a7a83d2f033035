import { chance, clamp, Point, type PointLike, type Rectangle } from "../../../engine/core";

const RADIANS_PER_DEGREE = Math.PI / 180;
/** The letters of a thousand, a thousand squared, and so on. */
const UNIT_LETTERS = "KMGTPEZYB";

/**
 * Geometry on screen points, y growing downwards. A vector operation without `out` writes into its
 * first point; a projection without it answers with a new one.
 */
export class MathUtils {
  /** A whole number from `min` to `max`, both included. */
  static getRandomInt(min: number, max: number): number {
    return chance.int(min, max);
  }

  /** From `min` up to, not including, `max`; whole when both are, so `rand(0, length)` is an index. */
  static rand(min: number, max: number): number {
    const value = chance.between(min, max);
    return Number.isInteger(min) && Number.isInteger(max) ? Math.floor(value) : value;
  }

  /** A random point of the ring between the radii `minLen` and `r`. */
  static randCircleXY2(x: number, y: number, r: number, outPo: PointLike, minLen = 0): void {
    const angle = MathUtils.getRandomInt(0, 360) * RADIANS_PER_DEGREE;
    const radius = MathUtils.getRandomInt(minLen, r);
    put(outPo, x + Math.sin(angle) * radius, y - Math.cos(angle) * radius);
  }

  /** The first occurrences, in order. */
  static distinctArr<T>(arr: readonly T[]): T[] {
    const seen = new Set<T>();
    return arr.filter((value) => Number.isNaN(value) || (!seen.has(value) && seen.add(value)));
  }

  static distance(x1: number, y1: number, x2: number, y2: number): number {
    return MathUtils.pGetLength(x2 - x1, y2 - y1);
  }

  /** The square of the distance. */
  static distance2(x1: number, y1: number, x2: number, y2: number): number {
    return MathUtils.pSqr(x2 - x1, y2 - y1);
  }

  static pGetLength(x: number, y: number): number {
    return Math.sqrt(MathUtils.pSqr(x, y));
  }

  static pSqr(x: number, y: number): number {
    return x * x + y * y;
  }

  static pDot(x1: number, y1: number, x2: number, y2: number): number {
    return x1 * x2 + y1 * y2;
  }

  static pMul(pt: PointLike, factor: number, out = pt): void {
    put(out, pt.x * factor, pt.y * factor);
  }

  /** The unit vector of an angle in degrees: 0 points right, 90 down. */
  static pForAngle(angle: number, out: PointLike): void {
    put(out, Math.cos(angle * RADIANS_PER_DEGREE), Math.sin(angle * RADIANS_PER_DEGREE));
  }

  /** The point `t / squaredLength` of the way from B to A. */
  static pLerp(B: PointLike, A: PointLike, t: number, squaredLength: number, out: PointLike): void {
    put(out, B.x + ((A.x - B.x) * t) / squaredLength, B.y + ((A.y - B.y) * t) / squaredLength);
  }

  /** A vector of length 0 comes to point right. */
  static pNormalize(pt?: PointLike | null, out?: PointLike): void {
    if (!pt) return;
    const length = MathUtils.pGetLength(pt.x, pt.y);
    if (length === 0) put(out ?? pt, 1, 0);
    else put(out ?? pt, pt.x / length, pt.y / length);
  }

  static pAdd(pt1?: PointLike | null, pt2?: PointLike | null, out?: PointLike): void {
    if (pt1) put(out ?? pt1, pt1.x + (pt2?.x ?? 0), pt1.y + (pt2?.y ?? 0));
  }

  static pSub(pt1?: PointLike | null, pt2?: PointLike | null, out?: PointLike): void {
    if (pt1) put(out ?? pt1, pt1.x - (pt2?.x ?? 0), pt1.y - (pt2?.y ?? 0));
  }

  /** The point `length` away from `startP` at an angle in degrees. */
  static startPToTargetP(startP?: PointLike | null, angle = 0, length = 0, out?: PointLike): void {
    if (!startP || length === 0) return;
    const step = new Point();
    MathUtils.pForAngle(angle, step);
    MathUtils.pMul(step, length);
    MathUtils.pAdd(startP, step, out);
  }

  /** Above 0 on one side of the line through two points, below 0 on the other, 0 on it. */
  static leftOfLine(x: number, y: number, x1: number, y1: number, x2: number, y2: number): number {
    return (x - x1) * (y2 - y1) - (y - y1) * (x2 - x1);
  }

  /** Whether the segments a-b and c-d meet. */
  static isSegmentCross(...[ax, ay, bx, by, cx, cy, dx, dy]: [...Segment, ...Segment]): boolean {
    const side = MathUtils.leftOfLine;
    return (
      spansOverlap(ax, bx, cx, dx) &&
      spansOverlap(ay, by, cy, dy) &&
      side(ax, ay, cx, cy, dx, dy) * side(bx, by, cx, cy, dx, dy) <= 0 &&
      side(cx, cy, ax, ay, bx, by) * side(dx, dy, ax, ay, bx, by) <= 0
    );
  }

  static lineHitRect(a: PointLike, b: PointLike, rect: Rectangle): boolean {
    return (
      rect.contains(a.x, a.y) ||
      rect.contains(b.x, b.y) ||
      MathUtils.isSegmentCross(a.x, a.y, b.x, b.y, rect.x, rect.y, rect.right, rect.bottom) ||
      MathUtils.isSegmentCross(a.x, a.y, b.x, b.y, rect.right, rect.y, rect.x, rect.bottom)
    );
  }

  /** Whether the segment a-b reaches the endless line through c and d. */
  static lineHitLine(a: PointLike, b: PointLike, c: PointLike, d: PointLike): boolean {
    const side = (p: PointLike) => MathUtils.leftOfLine(p.x, p.y, c.x, c.y, d.x, d.y);
    return side(a) * side(b) <= 0;
  }

  /** The distance to the endless line through two points; to the point, when they are one. */
  static getDisOfPointToLine(p: PointLike, startP: PointLike, endP: PointLike): number {
    const length = MathUtils.distance(startP.x, startP.y, endP.x, endP.y);
    if (length === 0) return MathUtils.distance(p.x, p.y, startP.x, startP.y);
    return Math.abs(MathUtils.leftOfLine(p.x, p.y, startP.x, startP.y, endP.x, endP.y)) / length;
  }

  /** The point of the segment that is nearest to `p`. */
  static minimumPointLineProjection(
    p: PointLike,
    lineStartP: PointLike,
    lineEndP: PointLike,
    out = new Point(),
  ): Point {
    return project(p, [lineStartP, lineEndP], out, (t, end) => clamp(t, 0, end));
  }

  /** The point of the endless line that is nearest to `p`. */
  static pLineProjection(
    p: PointLike,
    lineStartP: PointLike,
    lineEndP: PointLike,
    out = new Point(),
  ): Point {
    return project(p, [lineStartP, lineEndP], out, (t) => t);
  }

  /** Whether the rectangle between two opposite corners overlaps the circle; touching is not enough. */
  static rectHitCircle(
    ...[x1, y1, x2, y2, cx, cy, r]: [...Segment, cx: number, cy: number, r: number]
  ): boolean {
    const cornerX = Math.min(Math.abs(x1 - cx), Math.abs(x2 - cx));
    const cornerY = Math.min(Math.abs(y1 - cy), Math.abs(y2 - cy));
    if (MathUtils.pSqr(cornerX, cornerY) < r * r) return true;
    const beyondX = Math.abs((x1 + x2) / 2 - cx) - Math.abs(x2 - x1) / 2;
    const beyondY = Math.abs((y1 + y2) / 2 - cy) - Math.abs(y2 - y1) / 2;
    return (beyondX < r && beyondY < 0) || (beyondY < r && beyondX < 0);
  }

  /**
   * Where a straight path first meets a circle, or null. Without `stopsAtFrom` or `stopsAtTo` the
   * path runs on beyond that end.
   */
  static circleHitPoint(
    centre: PointLike,
    radius: number,
    from: PointLike,
    to: PointLike,
    stopsAtFrom = true,
    stopsAtTo = true,
  ): Point | null {
    const [dx, dy] = [to.x - from.x, to.y - from.y];
    const [ox, oy] = [from.x - centre.x, from.y - centre.y];
    const squaredLength = MathUtils.pSqr(dx, dy);
    const nearest = -MathUtils.pDot(ox, oy, dx, dy);
    const reach = nearest ** 2 - squaredLength * (MathUtils.pSqr(ox, oy) - radius ** 2);
    if (squaredLength === 0 || reach < 0) return null;
    const t = [nearest - Math.sqrt(reach), nearest + Math.sqrt(reach)].find(
      (at) => (!stopsAtFrom || at >= 0) && (!stopsAtTo || at <= squaredLength),
    );
    if (t === undefined) return null;
    const hit = new Point();
    MathUtils.pLerp(from, to, t, squaredLength, hit);
    return hit;
  }

  /** 1500 is "1.5K". A unit counts once the number exceeds it: 1000 stays "1000". */
  static numCrarryBit(num: number): string {
    for (let power = UNIT_LETTERS.length; power > 0; power--) {
      const units = num / 1000 ** power;
      if (units > 1) return units.toFixed(1) + UNIT_LETTERS[power - 1];
    }
    return String(num);
  }
}

type Segment = [x1: number, y1: number, x2: number, y2: number];

function put(out: PointLike, x: number, y: number): void {
  out.x = x;
  out.y = y;
}

function spansOverlap(a1: number, a2: number, b1: number, b2: number): boolean {
  return Math.min(a1, a2) <= Math.max(b1, b2) && Math.min(b1, b2) <= Math.max(a1, a2);
}

/** `hold` gets how far along the foot of `p` lies: 0 at B, `end` at A. */
function project(
  p: PointLike,
  [A, B]: [PointLike, PointLike],
  out: Point,
  hold: (t: number, end: number) => number,
): Point {
  const squaredLength = MathUtils.distance2(A.x, A.y, B.x, B.y);
  if (squaredLength === 0) return out.copy(B);
  const t = MathUtils.pDot(p.x - B.x, p.y - B.y, A.x - B.x, A.y - B.y);
  MathUtils.pLerp(B, A, hold(t, squaredLength), squaredLength, out);
  return out;
}
