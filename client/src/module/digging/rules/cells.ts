/** The rules of the crystal mine, for both sides. */
import { DiggingGemSpotTbl } from "../../../tbl";

export const COLUMNS = 5;
export const ROWS = 6;
/** The item that each cell costs. */
export const PICKAXE = 211;
/** `gem_id` of the key, which opens the way down. */
export const KEY_GEM = 1;
/**
 * What lies in a cell is the id of a spot, this keg, or `LOOT` and the place in
 * `VQActivitymine.other_site`. A spot is also found by its `gem_id`, so those numbers are taken.
 */
export const KEG = 99;
export const LOOT = 20;

/** The state of one cell. */
export enum DiggingStatu {
  /** Not dug: nobody but the server knows what lies there. */
  DEFAULT = 0,
  /** Dug, its content not yet taken. */
  OPEN = 1,
  AWARDED = 2,
}

export interface MineCell {
  statu: DiggingStatu;
  content: number;
  /** Which cell of a find this is: its column, and three times its row. */
  part: number;
}

const WIDEST_FIND = 3;

/**
 * As it travels in `DiggingUserData.grid_arr`, where a spot stands as its `gem_id`: 1 once the cell is
 * dug, ten times what lies there, a thousand times its part, and ten thousand once it is taken. The key
 * is taken as it is dug.
 */
export function packCell({ statu, content, part }: MineCell): number {
  if (statu === DiggingStatu.DEFAULT) return 0;
  const code = DiggingGemSpotTbl.getCfg(content)?.gem_id ?? content;
  const isTaken = statu === DiggingStatu.AWARDED && code !== KEY_GEM;
  return 1 + 10 * code + 1000 * part + 10_000 * Number(isTaken);
}

export function unpackCell(packed: number): MineCell {
  const code = Math.floor(packed / 10) % 100;
  const isTaken = code === KEY_GEM || packed >= 10_000;
  return {
    statu:
      packed % 10 === 0 ? DiggingStatu.DEFAULT : isTaken ? DiggingStatu.AWARDED : DiggingStatu.OPEN,
    content: DiggingGemSpotTbl.getCfg(code)?.id ?? code,
    part: Math.floor(packed / 1000) % 10,
  };
}

/** The place of a cell in the list. */
export const indexOf = (x: number, y: number): number => x + COLUMNS * y;
export const isInMine = (x: number, y: number): boolean =>
  x >= 0 && x < COLUMNS && y >= 0 && y < ROWS;

export interface Find {
  /** Its upper left cell. */
  x: number;
  y: number;
  /** The places of its cells in the list, in reading order. */
  places: number[];
}

/** The cells of a find that lies there, with its upper left one at (x, y). */
export function findAt(spotId: number, x: number, y: number): Find {
  const { spot_num_x: width = 1, spot_num_y: height = 1 } = DiggingGemSpotTbl.getCfg(spotId) ?? {};
  const places = Array.from({ length: width * height }, (_, at) =>
    indexOf(x + (at % width), y + Math.floor(at / width)),
  );
  return { x, y, places };
}

/** The same from any of its cells. */
export const findAround = (x: number, y: number, { content, part }: MineCell): Find =>
  findAt(content, x - (part % WIDEST_FIND), y - Math.floor(part / WIDEST_FIND));

/** The `part` of the cell so far right of and below the upper left one. */
export const partAt = (right: number, below: number): number => right + WIDEST_FIND * below;
