/** The circuit's rules: how pipes join, how far a flow reaches, and when a board is solved. */
import { DianluActorsTbl } from "../../../tbl";

/** `DianluActors.type` */
export enum PipeType {
  kong = 0, // empty
  qiddian = 1, // source
  zhongdian = 2, // end
  zhi = 3, // straight
  sanxiang = 4, // three-way
  wan = 5, // bend
  shuangwan = 6, // double bend
  shuangzhi = 7, // double straight
}

/** After how many turns a pipe stands as before; what is not here does not turn. */
export const STATES: Partial<Record<PipeType, number>> = {
  [PipeType.zhi]: 2,
  [PipeType.sanxiang]: 4,
  [PipeType.wan]: 4,
  [PipeType.shuangwan]: 2,
  [PipeType.shuangzhi]: 1,
};

/** Sides: 0 up, 1 right, 2 down, 3 left. */
const SIDES = [0, 1, 2, 3];
const OFFSETS = [
  [-1, 0],
  [0, 1],
  [1, 0],
  [0, -1],
] as const;
const opposite = (side: number): number => (side + 2) % 4;

/** What a flow needs of a tile, whether it is on the screen or only in the server's head. */
export interface PipeTile {
  readonly tileId: number;
  readonly type: PipeType;
  readonly state: number;
  readonly row: number;
  readonly col: number;
  color: string;
  /** The board that it lies on. */
  readonly board: PipeBoard;
  /** For each side "1" where it is open. */
  getPorts(): readonly string[];
  /** Of a double pipe only the strand that opens at `side` takes the colour. */
  changeColor(code: string, side?: number): void;
  resetColor(): void;
}

export interface PipeBoard {
  getTile(row: number, col: number): PipeTile | undefined;
}

export const isTerminal = ({ type }: Pick<PipeTile, "type">): boolean =>
  type === PipeType.qiddian || type === PipeType.zhongdian;

export const openSides = (tile: PipeTile): number[] =>
  SIDES.filter((side) => tile.getPorts()[side] === "1");

/** Where a flow that comes in at `side` goes on. The two strands of a double pipe do not mix. */
export function exitsOf(tile: PipeTile, side: number): number[] {
  if (isTerminal(tile)) return [];
  if (tile.type === PipeType.shuangzhi) return [opposite(side)];
  if (tile.type === PipeType.shuangwan) return [strandOf(tile, side).find((one) => one !== side)!];
  return openSides(tile).filter((one) => one !== side);
}

/** The two sides of the strand of a double pipe to which `side` belongs. */
export function strandOf(
  { type, state }: Pick<PipeTile, "type" | "state">,
  side: number,
): number[] {
  if (type === PipeType.shuangzhi) return [side, opposite(side)].sort();
  const isFirst = state % 2 === 0 ? side < 2 : side === 1 || side === 2;
  const first = state % 2 === 0 ? [0, 1] : [1, 2];
  return isFirst ? first : SIDES.filter((one) => !first.includes(one));
}

/** The tile next to an open side, if it is open towards it. */
export function neighbour(tile: PipeTile, side: number): PipeTile | undefined {
  const [down, right] = OFFSETS[side];
  const next = tile.board.getTile(tile.row + down, tile.col + right);
  return next?.getPorts()[opposite(side)] === "1" ? next : undefined;
}

export interface Reached {
  tile: PipeTile;
  /** By which side the flow has come in. */
  side: number;
}

/** All that a flow reaches that leaves a tile by a side. Lamps come last: they light once the pipes are full. */
export function walk(from: PipeTile, side: number): Reached[] {
  const pipes: Reached[] = [];
  const lamps: Reached[] = [];
  const open = [{ tile: from, side }];
  const seen = new Set<string>();
  for (const { tile, side: out } of open) {
    const next = neighbour(tile, out);
    if (!next || next === from) continue;
    const reached = { tile: next, side: opposite(out) };
    const strand = isDouble(next) ? strandOf(next, reached.side)[0] : 0;
    const key = `${next.row},${next.col},${strand}`;
    if (seen.has(key)) continue;
    seen.add(key);
    (next.type === PipeType.zhongdian ? lamps : pipes).push(reached);
    for (const exit of exitsOf(next, reached.side)) open.push({ tile: next, side: exit });
  }
  return [...pipes, ...lamps];
}

export const isDouble = ({ type }: Pick<PipeTile, "type">): boolean =>
  type === PipeType.shuangwan || type === PipeType.shuangzhi;

/** "16,47/38,39" as rows of tile ids. */
export const readCircuit = (text: string): number[][] =>
  text.split("/").map((row) => row.split(",").map(Number));

/** What is wrong with a board of tile ids, if anything is. */
export function faultOf(rows: readonly (readonly number[])[]): string | undefined {
  if (rows.some((row) => row.length !== rows[0].length)) return "rows of different lengths";
  const unknown = rows.flat().find((id) => !DianluActorsTbl.getCfg(id));
  return unknown === undefined ? undefined : `unknown tile ${unknown}`;
}
