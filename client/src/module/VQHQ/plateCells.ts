import { clamp, Rectangle, type UIObject } from "../../../../engine";
import type { Pan } from "../../../res/ui/VQHQ/plate";
import type { VQHPData } from "./rules/VQHPData";

const CELL = 76;
const GAP = 23;
/** The plate's picture, on whose floor every map finds room, at its own size. */
const PLATE = 944;
const FLOOR = 600;
const LARGEST_ZOOM = 1.5;

/** The place of a map's cells within the drawing area. */
export function boundOf({ cBorder, rBorder, col, row }: VQHPData, bound = new Rectangle()) {
  const length = (cells: number) => cells * CELL + (cells - 1) * GAP;
  [bound.x, bound.y] = [cBorder * (CELL + GAP), rBorder * (CELL + GAP)];
  [bound.width, bound.height] = [length(col), length(row)];
  return bound;
}

/** Shows the map's cells, and no others. */
export function showCells(pan: Pan, { arr2, cBorder, rBorder, maxRow, maxCol }: VQHPData): void {
  for (let row = 0; row < maxRow; row++) {
    for (let col = 0; col < maxCol; col++)
      pan.getChild(`bg${row * maxCol + col}`)!.visible =
        (arr2[row - rBorder]?.[col - cBorder] ?? -1) !== -1;
  }
}

/** Lays the map in the middle of the plate, a small one larger. Gives its scale. */
export function centreCells(pan: Pan, data: VQHPData, plate: UIObject): number {
  const bound = boundOf(data);
  const zoom = clamp(FLOOR / Math.max(bound.width, bound.height), 1, LARGEST_ZOOM);
  const scale = (zoom * plate.width) / PLATE;
  pan.setScale(scale);
  pan.setXY(
    plate.x + plate.width / 2 - (bound.x + bound.width / 2) * scale,
    plate.y + plate.height / 2 - (bound.y + bound.height / 2) * scale,
  );
  return scale;
}
