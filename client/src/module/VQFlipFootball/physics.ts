/** The motion of the slingshot's scene: plain functions over bodies, without a screen or a clock. */
import { EnumCollisionType } from "./EnumPhysics";

export interface PointXY {
  x: number;
  y: number;
}

/** What moves or can be hit. Lengths are the scene's, times are seconds. */
export interface Body {
  type: EnumCollisionType;
  /** The middle. */
  localx: number;
  localy: number;
  width: number;
  height: number;
  vx: number;
  vy: number;
  ax: number;
  ay: number;
  /** It moves by itself. */
  isrun: boolean;
  /** 1 throws back whoever hits it, 0 lets him through. */
  hardness: number;
  /** It is left out at once, and taken out by the next cleaning. */
  dead: boolean;
  group: string;
  /** The pointer holds it. */
  __catched: boolean;
}

/** An acceleration that acts on whatever moves. */
export type Law = (body: Body) => readonly [ax: number, ay: number];

/** Left, right, top and floor. */
export type Walls = readonly [left: number, right: number, top: number, floor: number, ...number[]];

export interface Surface {
  /** The share of its speed that a body keeps when it bounces. */
  recovery: number;
  /** The same on the floor, which is soft. */
  hop: number;
  /** The share of its way along the floor that it loses in a second. */
  friction: number;
}

const REST_SPEED = 70;
/** A slower fall than this ends on the floor, in place of ever smaller hops. */
const LEAST_HOP = 200;

export const makeBody = (values: Partial<Body> = {}): Body => ({
  type: EnumCollisionType.CIRCLE,
  localx: 0,
  localy: 0,
  width: 0,
  height: 0,
  vx: 0,
  vy: 0,
  ax: 0,
  ay: 0,
  isrun: false,
  hardness: 1,
  dead: false,
  group: "",
  __catched: false,
  ...values,
});

/** The point of a body's ellipse on the way to another; none where both have one middle. */
export function closestPoint(from: Body, to: Body): PointXY | undefined {
  const [dx, dy] = [to.localx - from.localx, to.localy - from.localy];
  const distance = Math.hypot(dx, dy);
  if (distance === 0) return undefined;
  return {
    x: from.localx + (dx * from.width) / 2 / distance,
    y: from.localy + (dy * from.height) / 2 / distance,
  };
}

export function isInside(body: Body, x: number, y: number): boolean {
  if (body.width <= 0 || body.height <= 0) return false;
  const across = (x - body.localx) / (body.width / 2);
  const along = (y - body.localy) / (body.height / 2);
  return across * across + along * along <= 1;
}

/** Moves a body for a moment: first its speed, then its place. */
export function advance(body: Body, laws: readonly Law[], seconds: number): void {
  let [ax, ay] = [body.ax, body.ay];
  for (const law of laws) {
    const [x, y] = law(body);
    ax += x;
    ay += y;
  }
  body.vx += ax * seconds;
  body.vy += ay * seconds;
  body.localx += body.vx * seconds;
  body.localy += body.vy * seconds;
}

/** Keeps a body between the walls. True when it has come to rest on the floor. */
export function meetWalls(
  body: Body,
  [left, right, top, floor]: Walls,
  { recovery, hop, friction }: Surface,
  seconds: number,
): boolean {
  const [halfWidth, halfHeight] = [body.width / 2, body.height / 2];
  if (body.localx < left + halfWidth) {
    body.localx = left + halfWidth;
    body.vx = Math.abs(body.vx) * recovery;
  } else if (body.localx > right - halfWidth) {
    body.localx = right - halfWidth;
    body.vx = -Math.abs(body.vx) * recovery;
  }
  if (body.localy < top + halfHeight) {
    body.localy = top + halfHeight;
    body.vy = Math.abs(body.vy) * recovery;
  }
  if (body.localy < floor - halfHeight) return false;
  body.localy = floor - halfHeight;
  const rise = Math.abs(body.vy) * hop;
  body.vy = rise < LEAST_HOP ? 0 : -rise;
  body.vx *= Math.max(0, 1 - friction * seconds);
  return body.vy === 0 && Math.abs(body.vx) < REST_SPEED;
}

/** Throws a body back from one that stands. */
export function bounceOff(body: Body, other: Body, recovery: number): void {
  const [dx, dy] = [body.localx - other.localx, body.localy - other.localy];
  const distance = Math.hypot(dx, dy);
  if (distance === 0) return;
  const [nx, ny] = [dx / distance, dy / distance];
  const towards = body.vx * nx + body.vy * ny;
  if (towards >= 0) return;
  const thrown = (1 + recovery) * other.hardness * towards;
  body.vx -= thrown * nx;
  body.vy -= thrown * ny;
}
