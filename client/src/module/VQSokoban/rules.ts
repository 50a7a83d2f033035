/** Boxes on a floor of cells: how a level is written, and what a step does. */
import { clamp } from "../../../../engine/core";

/** x counts columns from the left, y rows from the top. */
export type Pos = readonly [x: number, y: number];

export enum MoveDir {
  Up = 0,
  Down = 1,
  Left = 2,
  Right = 3,
}

export enum GameState {
  Playing = 1,
  Completed = 2,
}

export enum CellKind {
  Outside = 0,
  Floor = 1,
  Wall = 2,
}

/** What a step would do, in the order of the arrows' styles. */
export enum StepKind {
  Walk = 0,
  Push = 1,
  Blocked = 2,
}

export interface Level {
  width: number;
  height: number;
  /** Row by row. */
  cells: CellKind[][];
  start: Pos;
  boxes: Pos[];
  targets: Pos[];
}

/** [kind, box, target, hero] of each letter of a level's text. */
const LETTERS: Record<string, [CellKind, string] | undefined> = {
  _: [CellKind.Outside, ""],
  W: [CellKind.Wall, ""],
  "-": [CellKind.Floor, ""],
  o: [CellKind.Floor, "target"],
  B: [CellKind.Floor, "box"],
  b: [CellKind.Floor, "box target"],
  P: [CellKind.Floor, "hero"],
  p: [CellKind.Floor, "hero target"],
};

const STEPS: Record<MoveDir, Pos> = {
  [MoveDir.Up]: [0, -1],
  [MoveDir.Down]: [0, 1],
  [MoveDir.Left]: [-1, 0],
  [MoveDir.Right]: [1, 0],
};
const DIRECTIONS = [MoveDir.Up, MoveDir.Down, MoveDir.Left, MoveDir.Right];

export const same = (a: Pos, b: Pos): boolean => a[0] === b[0] && a[1] === b[1];

export const isAmong = (cells: readonly Pos[], cell: Pos): boolean =>
  cells.some((one) => same(one, cell));

/** Any other direction gives the same cell. */
export function stepFrom([x, y]: Pos, dir: MoveDir): Pos {
  const [dx, dy] = STEPS[dir] ?? [0, 0];
  return [x + dx, y + dy];
}

/** Reads a level's text; one that cannot be played gives the reason. */
export function readLevel(text: string): Level | string {
  const rows = text.split("/");
  const width = Math.max(...rows.map((row) => row.length));
  const cells: CellKind[][] = [];
  const found: Record<string, Pos[]> = { hero: [], box: [], target: [] };
  for (const [y, row] of rows.entries()) {
    cells.push([]);
    for (const [x, letter] of [...row.padEnd(width, "_")].entries()) {
      const sign = LETTERS[letter];
      if (!sign) return `unknown letter ${letter}`;
      cells[y].push(sign[0]);
      for (const thing of sign[1].split(" ").filter(Boolean)) found[thing].push([x, y]);
    }
  }
  const { hero, box: boxes, target: targets } = found;
  if (hero.length !== 1) return `${hero.length} heroes`;
  if (targets.length < boxes.length) return `${boxes.length} boxes for ${targets.length} marks`;
  const level = { width, height: rows.length, cells, start: hero[0], boxes, targets };
  const leaks = reachable(hero[0], (cell) => kindAt(level, cell) !== CellKind.Wall).some(
    (cell) => kindAt(level, cell) === CellKind.Outside,
  );
  return leaks ? "a wall with a gap" : level;
}

/** Beyond the edge lies nothing. */
export const kindAt = ({ cells }: Pick<Level, "cells">, [x, y]: Pos): CellKind =>
  cells[y]?.[x] ?? CellKind.Outside;

export function stepKind(
  level: Pick<Level, "cells">,
  boxes: readonly Pos[],
  from: Pos,
  dir: MoveDir,
): StepKind {
  const next = stepFrom(from, dir);
  if (kindAt(level, next) !== CellKind.Floor) return StepKind.Blocked;
  if (!isAmong(boxes, next)) return StepKind.Walk;
  const beyond = stepFrom(next, dir);
  const isFree = kindAt(level, beyond) === CellKind.Floor && !isAmong(boxes, beyond);
  return isFree ? StepKind.Push : StepKind.Blocked;
}

/** The shortest way over free cells, without the first one; nothing where there is none. */
export function findPath(
  level: Pick<Level, "cells">,
  boxes: readonly Pos[],
  from: Pos,
  to: Pos,
): Pos[] | undefined {
  const isFree = (cell: Pos) => kindAt(level, cell) === CellKind.Floor && !isAmong(boxes, cell);
  const ways = new Map<string, Pos | undefined>();
  const seen = reachable(from, isFree, ways);
  if (!isAmong(seen, to)) return undefined;
  const path: Pos[] = [];
  for (let at: Pos | undefined = to; at && !same(at, from); at = ways.get(String(at)))
    path.unshift(at);
  return path;
}

/** All cells to which one can walk, nearest first. Of a cell outside, no way leads on. */
export function reachable(
  from: Pos,
  isFree: (cell: Pos) => boolean,
  ways = new Map<string, Pos | undefined>(),
): Pos[] {
  const cells = [from];
  ways.set(String(from), undefined);
  for (const cell of cells) {
    if (cells.length > MOST_CELLS) break;
    for (const dir of DIRECTIONS) {
      const next = stepFrom(cell, dir);
      if (ways.has(String(next)) || !isFree(next)) continue;
      ways.set(String(next), cell);
      cells.push(next);
    }
  }
  return cells;
}

/** No level is so large: a floor without walls ends the search here. */
const MOST_CELLS = 2000;

/** A small map grows so far. */
const LARGEST = 1.25;

/** The scale at which a map of this size fills the room that it has. */
export const scaleToFit = (size: Pos, cellSize: number, room: Pos): number =>
  clamp(Math.min(room[0] / (size[0] * cellSize), room[1] / (size[1] * cellSize)), 0.1, LARGEST);
