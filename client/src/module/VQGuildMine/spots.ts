/** Where the sites stand on the mountain. */
import { chance } from "../../../../engine/core";
import type { Ledge } from "../../../../art/scenes/places/mineLedges";
import { MARKER, MOUNTAIN } from "../../../res/ui/VQGuildMine";

const { width: MineW, height: MineH } = MARKER;
const MOST_DRAWS = 11;
/** How far a site may stand from the middle of its ledge, and its feet from the edge. */
const SWAY = { x: 14, y: 10 };
const FEET = 42;

export interface Point {
  x: number;
  y: number;
}

/** `width` and `height` are its right and its lower bound. */
export interface Bounds extends Point {
  width: number;
  height: number;
}

/** A point for one more site, apart from those in `positions` if one is found soon enough. */
export function randomPos({ x, y, width, height }: Bounds, positions: Point[]): Point {
  const draw = () => ({ x: chance.int(x, width - MineW), y: chance.int(y, height - MineH) });
  const overlaps = (point: Point) =>
    positions.some(
      (other) => Math.abs(other.x - point.x) < MineW && Math.abs(other.y - point.y) < MineH,
    );
  let point = draw();
  for (let draws = 1; draws < MOST_DRAWS && overlaps(point); draws++) point = draw();
  positions.push(point);
  return point;
}

export const boundsOf = ([x, y]: Ledge): Bounds => ({
  x: x - MineW / 2 - SWAY.x,
  y: y + MOUNTAIN.above + FEET - MineH - SWAY.y,
  width: x + MineW / 2 + SWAY.x,
  height: y + MOUNTAIN.above + FEET,
});

/** Each site keeps its ledge for as long as it is there. */
export class Spots {
  readonly positions: Point[] = [];
  private readonly held = new Map<string, { ledge: Ledge; point: Point }>();

  constructor(private readonly ledges: readonly Ledge[]) {}

  /** Gives up the ledges of all other sites. */
  keep(guids: readonly string[]): void {
    for (const [guid, { point }] of this.held) {
      if (guids.includes(guid)) continue;
      this.held.delete(guid);
      this.positions.splice(this.positions.indexOf(point), 1);
    }
  }

  spotOf(guid: string): Point {
    const held = this.held.get(guid);
    if (held) return held.point;
    const taken = [...this.held.values()].map(({ ledge }) => ledge);
    const ledge = this.ledges.find((one) => !taken.includes(one)) ?? this.ledges[0];
    const point = randomPos(boundsOf(ledge), this.positions);
    this.held.set(guid, { ledge, point });
    return point;
  }
}
