/** Lamps of a kind are joined by a line, and the lines together leave no cell free. */

/** A side of a cell. */
export enum Side {
  None = 0,
  Top = 1,
  Right = 2,
  Bottom = 3,
  Left = 4,
}

export interface ElementGrid {
  /** 0 for a cell without an element. */
  readonly gridType: number;
  /** From 1, row by row. */
  readonly gridIndex: number;
  readonly gridX: number;
  readonly gridY: number;
  /** The sides through which a line enters and leaves. */
  inDir: Side;
  outDir: Side;
}

export interface ElementGame {
  /** By row, then by column. */
  grids: ElementGrid[][];
  /** The drawn lines by element type; each starts with the element where it began. */
  lineGrids: Map<number, ElementGrid[]>;
  /** The cells of the line that is being drawn. */
  curTouchGrids: ElementGrid[];
  /** Where the touch began; 0 without one. */
  startTouchIndex: number;
  /** So many cells the lines must cover together. */
  total: number;
}

/** What a pair of sides, the smaller first, shows: two straights and four corners. */
const PIECES: Record<string, number | undefined> = {
  "1,3": 5,
  "2,4": 6,
  "1,2": 7,
  "2,3": 8,
  "3,4": 9,
  "1,4": 10,
};

const MOST_TYPES = 8;

/** Nothing for a text that is no board: rows of one length, and each element exactly twice. */
export function readBoard(map: string): ElementGame | undefined {
  const rows = map.split("/");
  const columns = rows[0].length;
  const isBoard = rows.every((row) => row.length === columns && /^\d+$/.test(row));
  if (!isBoard) return undefined;
  const types = rows.flatMap((row) => [...row].map(Number)).filter(Boolean);
  const isPaired = (type: number) =>
    type <= MOST_TYPES && types.filter((other) => other === type).length === 2;
  if (types.length === 0 || !types.every(isPaired)) return undefined;
  return {
    grids: rows.map((row, gridY) =>
      [...row].map((type, gridX) => ({
        gridType: Number(type),
        gridIndex: gridY * columns + gridX + 1,
        gridX,
        gridY,
        inDir: Side.None,
        outDir: Side.None,
      })),
    ),
    lineGrids: new Map(),
    curTouchGrids: [],
    startTouchIndex: 0,
    total: rows.length * columns,
  };
}

type Placed = Pick<ElementGrid, "gridX" | "gridY">;

/** The side of `gridB` through which a line arrives from its neighbour `gridA`. */
export function getTRBL(gridA: Placed, gridB: Placed): Side {
  const [x, y] = [gridB.gridX - gridA.gridX, gridB.gridY - gridA.gridY];
  if (Math.abs(x) + Math.abs(y) !== 1) return Side.None;
  if (x === 0) return y > 0 ? Side.Top : Side.Bottom;
  return x < 0 ? Side.Right : Side.Left;
}

/** The piece that a line shows in a cell which it passes through; 0 where it begins or ends. */
export function getDir({ inDir, outDir }: Pick<ElementGrid, "inDir" | "outDir">): number {
  return PIECES[[inDir, outDir].sort().join()] ?? 0;
}

/** A touch. True when it begins a line: on an element whose kind has none yet. */
export function press(game: ElementGame, grid: ElementGrid | undefined): boolean {
  game.curTouchGrids = [];
  if (!grid?.gridType) return false;
  game.startTouchIndex = grid.gridIndex;
  if (game.lineGrids.has(grid.gridType)) return false;
  game.curTouchGrids = [grid];
  return true;
}

/**
 * The finger is over `target`: the line goes there cell by cell, as far as the way is free, or
 * shrinks back to it. True when the line has changed.
 */
export function draw(game: ElementGame, target: ElementGrid): boolean {
  const line = game.curTouchGrids;
  const before = line.length;
  const at = line.indexOf(target);
  if (at >= 0) {
    resetGridState(line.splice(at + 1));
    line[at].outDir = Side.None;
    return line.length !== before;
  }
  while (line.length > 0 && line.at(-1) !== target && !isJoined(line)) {
    const next = stepTowards(game, target);
    if (!next) break;
    const last = line.at(-1)!;
    last.outDir = getTRBL(next, last);
    next.inDir = getTRBL(last, next);
    line.push(next);
  }
  return line.length !== before;
}

/** A line that has reached the other element is kept, and its type returned; else 0. */
export function keepLine(game: ElementGame): number {
  const line = game.curTouchGrids;
  if (!isJoined(line)) return 0;
  game.lineGrids.set(line[0].gridType, line);
  game.curTouchGrids = [];
  game.startTouchIndex = 0;
  return line[0].gridType;
}

/**
 * The touch ends over `grid`, or beside the board. What is not finished is undone; a line whose
 * element was only tapped is taken back, and its type returned; else 0.
 */
export function endTouch(game: ElementGame, grid = game.curTouchGrids.at(0)): number {
  const line = grid && game.lineGrids.get(grid.gridType);
  const erased = line && game.startTouchIndex === grid.gridIndex ? grid.gridType : 0;
  if (erased) clearLineGrids(game, erased);
  resetGridState(game.curTouchGrids);
  game.curTouchGrids = [];
  game.startTouchIndex = 0;
  return erased;
}

export function isFinished({ lineGrids, total }: ElementGame): boolean {
  return [...lineGrids.values()].reduce((sum, line) => sum + line.length, 0) >= total;
}

/** Every lantern has its line, and yet there are free cells. */
export function leavesGaps(game: ElementGame): boolean {
  const lanterns = game.grids.flat().filter(({ gridType }) => gridType > 0);
  return game.lineGrids.size * 2 === lanterns.length && !isFinished(game);
}

function isJoined(line: readonly ElementGrid[]): boolean {
  return line.length > 1 && line.at(-1)!.gridType > 0;
}

/** The free neighbour of the line's end that lies nearer to `target`; straight on, if it can. */
function stepTowards(game: ElementGame, target: ElementGrid): ElementGrid | undefined {
  const { grids, curTouchGrids: line } = game;
  const last = line.at(-1)!;
  const [x, y] = [target.gridX - last.gridX, target.gridY - last.gridY];
  const across = x !== 0 && grids[last.gridY][last.gridX + Math.sign(x)];
  const along = y !== 0 && grids[last.gridY + Math.sign(y)][last.gridX];
  const runsAcross = last.inDir === Side.Left || last.inDir === Side.Right;
  const prefersAcross = Math.abs(x) > Math.abs(y) || (Math.abs(x) === Math.abs(y) && runsAcross);
  const choice = prefersAcross ? [across, along] : [along, across];
  return choice.find((grid) => grid && isFree(game, grid)) || undefined;
}

function isFree({ lineGrids, curTouchGrids }: ElementGame, grid: ElementGrid): boolean {
  const [first] = curTouchGrids;
  if (grid.gridType && grid.gridType !== first.gridType) return false;
  return ![curTouchGrids, ...lineGrids.values()].some((line) => line.includes(grid));
}

function clearLineGrids({ lineGrids }: ElementGame, type: number): void {
  resetGridState(lineGrids.get(type) ?? []);
  lineGrids.delete(type);
}

function resetGridState(grids: readonly ElementGrid[]): void {
  for (const grid of grids) grid.inDir = grid.outDir = Side.None;
}
