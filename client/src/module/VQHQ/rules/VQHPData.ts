import type { HorcruxPlateData, VQ_oneHSData } from "../../../../message/vq/VQHorcruxMsg";
import { VQHQ2PanMapTbl, VQHQ2StoneTbl } from "../../../tbl";
import { type Placement, searchLayout } from "./layout";

export type Grid = number[][];

const OUTSIDE = -1;
const FREE = 0;

/** A soul plate: which of its cells can be used, and what covers them. Rows and columns count from 1. */
export class VQHPData {
  mapCfgId = 0;
  row = 0;
  col = 0;
  /** A cell outside the plate -1, a free one 0, else the `cfgId` of the stone that lies on it. */
  arr2: Grid = [];
  readonly maxRow = 7;
  readonly maxCol = 7;
  /** Empty columns and rows before the map, within the drawing area. */
  cBorder = 0;
  rBorder = 0;

  /** A map that is not in the table leaves the plate as it is. */
  resetBottom(mapId: number): void {
    this.mapCfgId = mapId;
    const map = VQHQ2PanMapTbl.getCfg(mapId);
    if (!map) return;
    [this.row, this.col] = map.sizexy;
    this.arr2 = Array.from({ length: this.row }, () => Array<number>(this.col).fill(OUTSIDE));
    for (const [x, y] of map.x_y) this.arr2[y - 1][x - 1] = FREE;
    this.cBorder = Math.floor((this.maxCol - this.col) / 2);
    this.rBorder = Math.floor((this.maxRow - this.row) / 2);
  }

  refreshStones(plate: HorcruxPlateData | undefined): void {
    this.clearAllStone();
    plate?.storeArr.forEach(({ cfgId }, at) => {
      const [col, row] = plate.storeX_Y[at];
      this.setStonePlace(cfgId, row, col, cfgId);
    });
  }

  getFillCellNum(): number {
    return this.arr2.flat().filter((cell) => cell > FREE).length;
  }

  /** Cells outside the rectangle are left out. */
  addStoneToGrid(cfgId: number, row: number, col: number, value: number, grid: Grid): void {
    for (const [x, y] of VQHQ2StoneTbl.getCfg(cfgId)?.link_mode ?? []) {
      const line = grid.at(row + y - 2);
      if (row + y > 1 && line && line[col + x - 2] !== undefined) line[col + x - 2] = value;
    }
  }

  setStonePlace(cfgId: number, row: number, col: number, value: number): void {
    this.addStoneToGrid(cfgId, row, col, value, this.arr2);
  }

  clearAllStone(): void {
    for (const line of this.arr2) line.forEach((cell, at) => cell > FREE && (line[at] = FREE));
  }

  /** A plate without cells has never been set, and is not full. */
  isFull(): boolean {
    return this.getFillCellNum() > 0 && !this.arr2.flat().includes(FREE);
  }

  tryStoneInGrid({ cfgId }: VQ_oneHSData, grid: Grid, row: number, col: number): boolean {
    const shape = VQHQ2StoneTbl.getCfg(cfgId)?.link_mode;
    return (
      shape !== undefined &&
      shape.every(([x, y]) => row + y > 1 && grid[row + y - 2]?.[col + x - 2] === FREE)
    );
  }

  findBestPlaceForStone(grid: Grid, stone: VQ_oneHSData): { row: number; col: number } | undefined {
    for (let row = 1; row <= this.row; row++) {
      for (let col = 1; col <= this.col; col++)
        if (this.tryStoneInGrid(stone, grid, row, col)) return { row, col };
    }
    return undefined;
  }

  /** The stones that cover the most of the free cells, each with its anchor. The plate stays as it is. */
  tryLayoutStones(stones: readonly VQ_oneHSData[]): Placement[] {
    return searchLayout(
      this.arr2.map((line) => [...line]),
      stones,
    );
  }
}
