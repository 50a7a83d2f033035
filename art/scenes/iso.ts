import { at, element } from "../svg";

/**
 * The ground seen from above at a slant. A tile is 162 x 94 on the screen. Flat drawings, 100 units
 * a tile, are laid on it or stood along its back edges; the left side is the right one in a mirror.
 */
export type Side = "left" | "right";

export const wallHeight = 240;
export const edgeDepth = 84;

/**
 * The middle of the tile at a column (towards the lower right) and a row (towards the lower left).
 */
export const spot = (column: number, row: number, height = 0): [x: number, y: number] => [
  (column - row) * 81,
  (column + row) * 47 - height,
];

const warp = (matrix: string, drawing: string): string =>
  element("g", { transform: `matrix(${matrix})` }, drawing);

/**
 * Lays a plan on the tile: 0, 0 is its far corner, x runs to the lower right, y to the lower left.
 */
export const lay = (plan: string, height = 0): string =>
  warp(`.81 .47 -.81 .47 0 ${-47 - height}`, plan);

/**
 * Stands an elevation across the tile, on its right back edge or nearer by `forward`; the foot is
 * at y 0.
 */
export const stand = (elevation: string, forward = 0): string =>
  warp(`.81 .47 0 1 ${-0.81 * forward} ${0.47 * forward - 47}`, elevation);

/**
 * Hangs an elevation on the right front edge, from the outer corner at x 0 to the near one at x
 * 100.
 */
export const hang = (elevation: string, back = 0): string =>
  warp(`-.81 .47 0 1 ${81 - 0.81 * back} ${-0.47 * back}`, elevation);

export const mirrored = (side: Side, drawing: string): string =>
  side === "left" ? at(0, 0, drawing, { scale: [-1, 1] }) : drawing;
