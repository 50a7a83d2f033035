import { type ColorMatrix, ColorMatrixFilter } from "pixi.js";
import "pixi.js/filters";

/** Four rows (red, green, blue, alpha) of five numbers; the fifth is added and counts 0 to 255. */
export type ColourMatrix = readonly number[];

const GREY_ROW = [0.3086, 0.6094, 0.082, 0, 0];
export const GREY: ColourMatrix = [...GREY_ROW, ...GREY_ROW, ...GREY_ROW, 0, 0, 0, 1, 0];

/** Adds `amount` (-255 to 255) to each colour. */
export function brightness(amount: number): ColourMatrix {
  return [1, 0, 0, 0, amount, 0, 1, 0, 0, amount, 0, 0, 1, 0, amount, 0, 0, 0, 1, 0];
}

const filters = new WeakMap<ColourMatrix, ColorMatrixFilter>();

/** Nodes that share a matrix share its filter. */
export function filterOf(matrix: ColourMatrix): ColorMatrixFilter {
  let filter = filters.get(matrix);
  if (!filter) {
    filter = new ColorMatrixFilter({ resolution: "inherit" });
    filter.matrix = matrix.map((value, at) => (at % 5 === 4 ? value / 255 : value)) as ColorMatrix;
    filters.set(matrix, filter);
  }
  return filter;
}
