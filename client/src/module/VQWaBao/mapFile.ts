/** The map of a treasure dig: its file, and how its little cells lie. */
import type { PointLike } from "../../../../engine";

type Offset = [x: number, y: number];

export interface CellRecord {
  /** The upper corner of the cell's diamond, on the map. */
  x: number;
  y: number;
  gridX: number;
  gridY: number;
}

/** Its box is in map pixels. `offset0` leads from there to the middle of its sign, `offset1` to its bubble. */
export interface BigGridRecord {
  id: number;
  startX: number;
  startY: number;
  width: number;
  height: number;
  offset0: Offset;
  offset1: Offset;
  area: CellRecord[];
  setBubblePos: boolean;
}

export interface WaBaoMap {
  grids: BigGridRecord[];
  boxPos: Offset;
  boxRes: string;
}

export const mapURL = (dungeon: string): string => `dynamic/VQWaBao/json/${dungeon}.json`;

/** A cell's diamond. */
export const CELL = { width: 96, height: 48 } as const;

/** Columns run down to the right, rows down to the left. */
export function cellPlace(start: PointLike, gridX: number, gridY: number): PointLike {
  return {
    x: start.x + ((gridX - gridY) * CELL.width) / 2,
    y: start.y + ((gridX + gridY) * CELL.height) / 2,
  };
}

/** The cell under a point; it need not be on the map. */
export function cellAt(start: PointLike, { x, y }: PointLike): { gridX: number; gridY: number } {
  const [right, down] = [(x - start.x) / CELL.width, (y - start.y) / CELL.height];
  return { gridX: Math.floor(down + right), gridY: Math.floor(down - right) };
}

/** The big grid that lies under a point of the map. */
export function gridAt(
  grids: readonly BigGridRecord[],
  { x, y }: PointLike,
): BigGridRecord | undefined {
  return grids.find(({ area }) =>
    area.some(
      (cell) =>
        Math.abs(x - cell.x) / (CELL.width / 2) +
          Math.abs(y - cell.y - CELL.height / 2) / (CELL.height / 2) <=
        1,
    ),
  );
}

/** A big grid of these cells, with its sign in their middle and its bubble above that. */
export function gridOf(id: number, area: CellRecord[]): BigGridRecord {
  const startX = Math.min(...area.map((cell) => cell.x)) - CELL.width / 2;
  const startY = Math.min(...area.map((cell) => cell.y));
  const mean = (axis: "x" | "y") => area.reduce((sum, cell) => sum + cell[axis], 0) / area.length;
  const [meanX, meanY] = [mean("x"), mean("y")];
  const farness = ({ x, y }: CellRecord) => Math.hypot(x - meanX, 2 * (y - meanY));
  const middle = area.reduce((best, cell) => (farness(cell) < farness(best) ? cell : best));
  const sign: Offset = [middle.x - startX, middle.y - startY + CELL.height / 2];
  return {
    id,
    startX,
    startY,
    width: Math.max(...area.map((cell) => cell.x)) + CELL.width / 2 - startX,
    height: Math.max(...area.map((cell) => cell.y)) + CELL.height - startY,
    offset0: sign,
    offset1: [sign[0], sign[1] - BUBBLE_ABOVE_SIGN],
    area,
    setBubblePos: false,
  };
}

/** So that neither hides the other. */
const BUBBLE_ABOVE_SIGN = 70;
