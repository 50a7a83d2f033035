import { hash } from "../../art/svg";
import type { Land } from "../../art/scenes/lands";
import { chance } from "../../art/scenes/light";
import { by, type Cell, distance, key, Room } from "./room";
import { isWall, lettersOf, put, type Sketch } from "./sketch";
import { type Way, wayThrough } from "./way";

/** One goes up the rows or up the columns: to the upper right or the upper left of the screen. */
export type Heading = "up" | "left";

export interface Leg {
  sketch: Sketch;
  /** Where the way comes in and where it leaves. */
  span: [first: number, last: number];
  ground: Cell[];
  marks: Map<string, Cell[]>;
}

export interface Trail {
  room: Room;
  legs: Leg[];
  /** From the lower left side of the map to its upper right side. */
  way: Way;
}

const steps: Record<Heading, [number, number]> = { up: [0, -1], left: [-1, 0] };

/** Free ground that must lie between two chambers, so that no wall hides what is behind it. */
const gap = 2;

interface Shape {
  ground: Cell[];
  walls: Cell[];
  free: Set<string>;
}

function shapeOf(land: Land, sketch: Sketch, isMirrored: boolean): Shape {
  const alone = new Room(land);
  put(alone, sketch, { column: 0, row: 0 }, isMirrored);
  const letters = lettersOf(sketch, isMirrored);
  return {
    ground: alone.cells,
    walls: letters.filter(({ letter }) => isWall(letter)).map(({ cell }) => cell),
    free: new Set(alone.cells.filter((cell) => alone.isFree(cell)).map(key)),
  };
}

/** Free cells on the near side for coming in, on the far side for leaving. */
function gates({ ground, walls, free }: Shape, heading: Heading, isExit: boolean): Cell[] {
  const [columns, rows] = steps[heading];
  const sign = isExit ? 1 : -1;
  const closed = new Set([...ground, ...walls].map(key));
  const beyond = (cell: Cell, far: number) => by(cell, columns * sign * far, rows * sign * far);
  return ground.filter(
    (cell) => free.has(key(cell)) && [1, 2, 3].every((far) => !closed.has(key(beyond(cell, far)))),
  );
}

/**
 * Strings chambers together, each reached over a causeway from the one before. Chance decides how
 * they lie to each other; nothing when they would touch or hide each other.
 */
function chain(
  land: Land,
  sketches: Sketch[],
  headings: Heading[],
  random: () => number,
): Trail | undefined {
  const pick = <T>(list: T[]): T | undefined => list[Math.floor(random() * list.length)];
  const room = new Room(land);
  const legs: (Omit<Leg, "span"> & { stops: Cell[] })[] = [];
  let at: Cell = { column: 0, row: 0 };
  const causeway = (heading: Heading, length: number): boolean => {
    for (let i = 0; i < length; i++) {
      if (room.has(at)) return false;
      room.ground.set(key(at), "path");
      at = by(at, ...steps[heading]);
    }
    return true;
  };

  if (!causeway("up", 2)) return undefined;
  for (const [i, sketch] of sketches.entries()) {
    const heading = headings[i]!;
    const isMirrored = random() < 0.5;
    const shape = shapeOf(land, sketch, isMirrored);
    const entry = pick(gates(shape, heading, false));
    const next = headings[i + 1] ?? "up";
    const exit = pick(
      gates(shape, next, true).filter((cell) => !entry || distance(cell, entry) > 2),
    );
    if (!entry || !exit) return undefined;
    const corner = by(at, -entry.column, -entry.row);
    const moved = (cell: Cell) => by(cell, corner.column, corner.row);
    const taken = [...room.cells, ...room.wallCells];
    const touches = [...shape.ground, ...shape.walls].map(moved).some((cell) =>
      taken.some((other) => {
        const [x, y] = [Math.abs(cell.column - other.column), Math.abs(cell.row - other.row)];
        return Math.max(x, y) <= gap && distance(cell, at) > gap + 1;
      }),
    );
    if (touches) return undefined;
    const marks = put(room, sketch, corner, isMirrored);
    const stops = [moved(entry), ...(marks.get("@way") ?? []), moved(exit)];
    legs.push({ sketch, stops, ground: shape.ground.map(moved), marks });
    at = by(moved(exit), ...steps[next]);
    if (!causeway(next, i + 1 < sketches.length ? 3 + Math.floor(random() * 2) : 2))
      return undefined;
  }

  // The map begins and ends with its causeways.
  const start = { column: 0, row: 0 };
  const rows = [...room.cells, ...room.wallCells].map(({ row }) => row);
  const [first, last] = [Math.min(...rows), Math.max(...rows)];
  for (; at.row >= first - 1; at = by(at, 0, -1)) room.ground.set(key(at), "path");
  for (let row = 1; row <= last + 1; row++) room.ground.set(key({ ...start, row }), "path");
  const end = by(at, 0, 1);
  const stops = [{ ...start, row: last + 1 }, ...legs.flatMap((leg) => leg.stops), end];
  const way = wayThrough(room, stops);
  if (!way || isHidden(room, way.cells)) return undefined;
  const move = room.settle(0);
  let stop = 1;
  return {
    room,
    way: { ...way, cells: way.cells.map(move) },
    legs: legs.map(({ sketch, ground, marks, stops: own }) => {
      const span: Leg["span"] = [way.stops[stop]!, way.stops[stop + own.length - 1]!];
      stop += own.length;
      return {
        sketch,
        span,
        ground: ground.map(move),
        marks: new Map([...marks].map(([mark, cells]) => [mark, cells.map(move)])),
      };
    }),
  };
}

/** Whether a wall stands between the eye and the way. */
function isHidden(room: Room, line: Cell[]): boolean {
  const behind = [
    [1, 1],
    [2, 2],
    [1, 2],
    [2, 1],
  ] as const;
  const walls = new Set(room.wallCells.map(key));
  return line.some((cell) => behind.some(([c, r]) => walls.has(key(by(cell, c, r)))));
}

/** Ground that stands behind a wall, and how wide the room is on the screen: less is better. */
function faults({ room, way }: Trail): number {
  const walls = new Set(room.wallCells.map(key));
  const hidden = room.cells.filter((cell) =>
    [1, 2].some((far) => walls.has(key(by(cell, far, far)))),
  );
  const across = room.cells.map(({ column, row }) => column - row);
  return hidden.length * 4 + Math.max(...across) - Math.min(...across) + way.cells.length / 4;
}

/** Tries ways of stringing the chambers together; first comes the trail that shows most. */
export function trails(land: Land, sketches: Sketch[], seed: string, tries = 500): Trail[] {
  const random = chance(hash(seed));
  const found = Array.from({ length: tries }, () => {
    const headings = sketches.map((_, leg): Heading => (leg && random() < 0.6 ? "left" : "up"));
    return chain(land, sketches, headings, random);
  });
  return found
    .filter((trail) => trail !== undefined)
    .map((trail) => ({ trail, faults: faults(trail) }))
    .sort((a, b) => a.faults - b.faults)
    .map(({ trail }) => trail);
}
