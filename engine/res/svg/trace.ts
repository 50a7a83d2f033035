/** Walks along the rim of a shape, in steps dense enough to find its edges. */
import type { Extent } from "./Extent";
import { RADIANS } from "./matrix";
import { lengthOf, type SvgElement } from "./parseSvg";

const CURVE_STEPS = 8;
const ROUND_STEPS = 16; // a multiple of four, so that an ellipse's outermost points are among them

/** Tells the extent the rim of a path, rect, circle or ellipse; other elements have none. */
export function traceShape(shape: SvgElement, extent: Extent): void {
  const { name } = shape;
  if (name === "path") tracePath(shape.attributes.d ?? "", extent);
  else if (name === "rect") {
    const [x, y] = [lengthOf(shape, "x"), lengthOf(shape, "y")];
    extent.addBox([x, y, lengthOf(shape, "width"), lengthOf(shape, "height")]);
  } else if (name === "circle" || name === "ellipse") {
    const [x, y, r] = [lengthOf(shape, "cx"), lengthOf(shape, "cy"), lengthOf(shape, "r")];
    const [rx, ry] = [lengthOf(shape, "rx", r), lengthOf(shape, "ry", r)];
    for (let step = 0; step < ROUND_STEPS; step++) {
      const turn = (step * 2 * Math.PI) / ROUND_STEPS;
      extent.add(x + rx * Math.cos(turn), y + ry * Math.sin(turn));
    }
  }
}

function tracePath(d: string, extent: Extent): void {
  // Numbers that touch are split: `10-5` gives 10 and -5, `1.5.5` gives 1.5 and .5.
  const words = d.match(/-?(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?|[a-z]/gi) ?? [];
  const walk = new Walk(extent);
  let at = 0;
  let command = "";
  let isRelative = false;
  const number = () => Number(words[at++]);
  // Arguments are read from left to right and before the walk moves, so each point of a relative
  // curve counts from where the curve starts.
  const nextX = () => number() + (isRelative ? walk.x : 0);
  const nextY = () => number() + (isRelative ? walk.y : 0);
  while (at < words.length) {
    // Digits, minus signs and dots sort before the letters, so a number here repeats the last
    // command.
    if (words[at] >= "A") {
      isRelative = words[at] >= "a";
      command = words[at++].toUpperCase();
    }
    switch (command) {
      case "M":
        walk.moveTo(nextX(), nextY());
        // Further pairs after a move are lines: `M0 0 5 0 5 5` makes one move and two lines.
        command = "L";
        break;
      case "L":
        walk.lineTo(nextX(), nextY());
        break;
      case "H":
        walk.lineTo(nextX(), walk.y);
        break;
      case "V":
        walk.lineTo(walk.x, nextY());
        break;
      case "C":
        walk.cubicTo(nextX(), nextY(), nextX(), nextY(), nextX(), nextY());
        break;
      case "S":
        walk.cubicTo(walk.leadX, walk.leadY, nextX(), nextY(), nextX(), nextY());
        break;
      case "Q":
        walk.quadraticTo(nextX(), nextY(), nextX(), nextY());
        break;
      case "T":
        walk.quadraticTo(walk.leadX, walk.leadY, nextX(), nextY());
        break;
      case "A": {
        // These five are taken as they stand, since a relative arc offsets its end point alone.
        const [rx, ry, tilt, isLong, isClockwise] = Array.from({ length: 5 }, number);
        walk.arcTo(
          { rx, ry, tilt, isLong: !!isLong, isClockwise: !!isClockwise },
          nextX(),
          nextY(),
        );
        break;
      }
      case "Z":
        walk.close();
        // `Z` reads no numbers. Were it kept, a number after it would never be consumed and the
        // loop would not end; so it throws instead.
        command = "";
        break;
      default:
        throw new Error(`SVG: cannot read the path ${d}`);
    }
  }
}

interface Arc {
  rx: number;
  ry: number;
  /** In degrees. */
  tilt: number;
  isLong: boolean;
  isClockwise: boolean;
}

/**
 * Keeps the current point and passes points of the rim to the extent. That point moves in
 * `lineTo`, so a curve must take its samples before it calls it.
 */
class Walk {
  x = 0;
  y = 0;
  /** The first control point of a curve that goes on smoothly from here. */
  leadX = 0;
  leadY = 0;
  private startX = 0;
  private startY = 0;

  constructor(private readonly extent: Extent) {}

  moveTo(x: number, y: number): void {
    this.lineTo((this.startX = x), (this.startY = y));
  }

  lineTo(x: number, y: number): void {
    // A straight line reaches no further than its ends. The lead falls back to the point itself,
    // so a smooth curve after a line has its first control point at its start.
    this.extent.add((this.x = this.leadX = x), (this.y = this.leadY = y));
  }

  close(): void {
    this.lineTo(this.startX, this.startY);
  }

  quadraticTo(pullX: number, pullY: number, x: number, y: number): void {
    // From (0, 0) by way of (4, 8) to (8, 0), step 4 adds (4, 4). The start has been added
    // already.
    for (let step = 1; step < CURVE_STEPS; step++) {
      const t = step / CURVE_STEPS;
      const u = 1 - t;
      this.extent.add(
        u * u * this.x + 2 * u * t * pullX + t * t * x,
        u * u * this.y + 2 * u * t * pullY + t * t * y,
      );
    }
    this.endCurve(pullX, pullY, x, y);
  }

  cubicTo(x1: number, y1: number, x2: number, y2: number, x: number, y: number): void {
    for (let step = 1; step < CURVE_STEPS; step++) {
      const t = step / CURVE_STEPS;
      const u = 1 - t;
      this.extent.add(
        u * u * u * this.x + 3 * u * t * (u * x1 + t * x2) + t * t * t * x,
        u * u * u * this.y + 3 * u * t * (u * y1 + t * y2) + t * t * t * y,
      );
    }
    this.endCurve(x2, y2, x, y);
  }

  arcTo(arc: Arc, x: number, y: number): void {
    const [cos, sin] = [Math.cos(arc.tilt * RADIANS), Math.sin(arc.tilt * RADIANS)];
    // Half the chord, in a space where the ellipse is the unit circle.
    let halfX = (cos * (this.x - x) + sin * (this.y - y)) / 2 / arc.rx;
    let halfY = (cos * (this.y - y) - sin * (this.x - x)) / 2 / arc.ry;
    const half = Math.hypot(halfX, halfY);
    // Ends that coincide give 0, and a radius of 0 gives Infinity or NaN: either way only the
    // straight line to the end is left.
    if (half > 0 && half < Infinity) {
      const growth = Math.max(1, half); // radii that cannot span the chord grow until they do
      halfX /= growth;
      halfY /= growth;
      // When `half` is below 1, two unit circles pass through both ends, and the flags choose
      // between their centres.
      const side = arc.isLong === arc.isClockwise ? -1 : 1;
      // With `half` at 0.6 this is 1.33, which puts the centre 0.8 from the chord. From 1 upwards
      // it is 0, and the centre is the chord's middle.
      const aside = side * Math.sqrt(Math.max(0, 1 / half ** 2 - 1));
      const [centreX, centreY] = [aside * halfY, -aside * halfX];
      const from = Math.atan2(halfY - centreY, halfX - centreX);
      let span = Math.atan2(-halfY - centreY, -halfX - centreX) - from;
      // The difference of two angles may have the wrong sign, which a full turn sets right:
      // positive is clockwise, as y points down.
      if (span < 0 === arc.isClockwise) span += arc.isClockwise ? 2 * Math.PI : -2 * Math.PI;
      for (let step = 1; step < 2 * ROUND_STEPS; step++) {
        const turn = from + (span * step) / (2 * ROUND_STEPS);
        const along = (centreX + Math.cos(turn)) * arc.rx * growth;
        const across = (centreY + Math.sin(turn)) * arc.ry * growth;
        this.extent.add(
          cos * along - sin * across + (this.x + x) / 2,
          sin * along + cos * across + (this.y + y) / 2,
        );
      }
    }
    this.lineTo(x, y);
  }

  private endCurve(pullX: number, pullY: number, x: number, y: number): void {
    this.lineTo(x, y);
    // This must follow `lineTo`, which resets the lead. An end at (8, 0) with its pull at (4, 8)
    // leads to (12, -8).
    this.leadX = 2 * x - pullX;
    this.leadY = 2 * y - pullY;
  }
}
