import { type Side } from "../../art/scenes/iso";
import type { Land } from "../../art/scenes/lands";
import { torchHeight } from "../../art/scenes/plan";

export interface Cell {
  column: number;
  row: number;
}

export type Ground = "floor" | "path" | "water" | "pit";
export type Wall = "wall" | "window" | "gate" | "door";

export const key = ({ column, row }: Cell): string => `${column},${row}`;
export const by = ({ column, row }: Cell, columns: number, rows: number): Cell => ({
  column: column + columns,
  row: row + rows,
});
export const isSame = (a: Cell, b: Cell): boolean => a.column === b.column && a.row === b.row;
export const distance = (a: Cell, b: Cell): number =>
  Math.hypot(a.column - b.column, a.row - b.row);

/** The cell on the far side of another. */
export const behind = (cell: Cell, side: Side): Cell =>
  side === "right" ? by(cell, 0, -1) : by(cell, -1, 0);

export const around: [number, number][] = [
  [0, -1],
  [-1, 0],
  [0, 1],
  [1, 0],
];

/** What one can walk over, or sees through without standing in it. */
const flat = new Set([
  "rug",
  "coins",
  "bones",
  "trapHidden",
  "trapArmed",
  "trapSprung",
  "trapBroken",
  "mist",
  "lotus",
  "ball",
  "boneToy",
]);

export const isFlat = (thing: string): boolean => flat.has(thing);

interface Lamp {
  /** How far its light reaches, in cells, and how bright it is at its foot. */
  reach: number;
  strength: number;
  /** Colour of its glow. */
  glow: string;
}

const fire: Lamp = { reach: 4.2, strength: 0.98, glow: "amber" };
const lantern: Lamp = { reach: 3, strength: 0.66, glow: "amber" };
const shimmer: Lamp = { reach: 1.8, strength: 0.3, glow: "jade" };

export const lamps: Record<string, Lamp> = {
  brazier: fire,
  campFire: fire,
  stove: { ...lantern, reach: 2.4 },
  forge: lantern,
  floorLamp: lantern,
  lanternPost: { ...lantern, glow: "red" },
  stoneLantern: lantern,
  altar: { ...lantern, reach: 2.2 },
  lanternTree: lantern,
  torch: { reach: 2.7, strength: 0.62, glow: "amber" },
  portal: { ...shimmer, glow: "blue" },
  goldVein: { ...shimmer, glow: "amber" },
  jadeVein: shimmer,
  starVein: { ...shimmer, glow: "violet" },
  mushrooms: { reach: 1.3, strength: 0.2, glow: "red" },
};

/** A room under construction. Cells may lie anywhere; the map file moves them into its own frame. */
export class Room {
  readonly ground = new Map<string, Ground>();
  readonly things = new Map<string, string>();
  /** Walls by the cell before them and its side. */
  readonly walls = new Map<string, Wall>();
  /** Torches by the cell that they light, with the side of the wall on which they hang. */
  readonly torches = new Map<string, Side>();
  readonly stairs = new Set<string>();

  constructor(
    readonly land: Land,
    /** The light that is everywhere, from 0 to 1. */
    readonly daylight = 0,
  ) {}

  get cells(): Cell[] {
    return [...this.ground.keys()].map(cellOf);
  }

  has(cell: Cell): boolean {
    return this.ground.has(key(cell));
  }

  thing(cell: Cell): string | undefined {
    return this.things.get(key(cell));
  }

  canStand(cell: Cell): boolean {
    const ground = this.ground.get(key(cell));
    const thing = this.thing(cell);
    return (
      (ground === "floor" || ground === "path") &&
      (!thing || isFlat(thing)) &&
      !this.stairs.has(key(cell))
    );
  }

  isFree(cell: Cell): boolean {
    return this.canStand(cell) && !this.thing(cell);
  }

  /** The wall behind a cell of the ground. */
  wall(cell: Cell, side: Side): Wall | undefined {
    return this.walls.get(`${key(cell)} ${side}`);
  }

  setWall(cell: Cell, side: Side, wall: Wall): void {
    this.walls.set(`${key(cell)} ${side}`, wall);
  }

  /** The cells that walls fill. */
  get wallCells(): Cell[] {
    return [...this.walls.keys()].map((at) => {
      const [cell = "", side] = at.split(" ");
      return behind(cellOf(cell), side === "left" ? "left" : "right");
    });
  }

  /** Moves everything into the frame of a map: one free column at the left, `above` rows at the top. */
  settle(above: number): (cell: Cell) => Cell {
    const filled = [...this.cells, ...this.wallCells];
    const columns = 1 - Math.min(...filled.map(({ column }) => column));
    const rows = above - Math.min(...filled.map(({ row }) => row));
    const move = (cell: Cell) => by(cell, columns, rows);
    const places = [this.ground, this.things, this.walls, this.torches] as Map<string, unknown>[];
    for (const place of places) {
      const moved = [...place].map(([at, what]): [string, unknown] => {
        const [cell = "", ...side] = at.split(" ");
        return [[key(move(cellOf(cell))), ...side].join(" "), what];
      });
      place.clear();
      for (const [at, what] of moved) place.set(at, what);
    }
    const stairs = [...this.stairs].map((at) => key(move(cellOf(at))));
    this.stairs.clear();
    for (const at of stairs) this.stairs.add(at);
    return move;
  }

  lampsWithin(): (Cell & Lamp & { name: string; height: number })[] {
    const standing = [...this.things].flatMap(([at, name]) => {
      const lamp = lamps[name];
      return lamp ? [{ ...cellOf(at), ...lamp, name, height: 0 }] : [];
    });
    const hanging = [...this.torches].map(([at, side]) => ({
      ...behind(cellOf(at), side),
      ...lamps.torch!,
      name: "torch",
      height: torchHeight,
    }));
    return [...standing, ...hanging];
  }
}

export function cellOf(text: string): Cell {
  const [column = 0, row = 0] = text.split(",").map(Number);
  return { column, row };
}
