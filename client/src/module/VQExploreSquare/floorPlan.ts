/*
 * Draws the walkable cells of a room in three passes over the same list: the sides of the slab,
 * the tiles, and the rim. The order matters, because each tile has to cover the sides of the cells
 * behind it and the rim must lie on top. The caller's toMap turns world points into drawing
 * points.
 */
import type { VectorGraphics } from "../../../../engine";
import { posOfCell } from "../fakeWorld/map/grid";
import { type PlacedRoom, VQMapMgr } from "../fakeWorld/map/VQMapMgr";

const TILES = ["#2F6478", "#2A5A6E"];
const SIDE = "#143344";
const RIM = "#F0BC4E";
const DEPTH = 22;
/** A cell's corners in turn, and the neighbour beyond the edge that begins at each. */
const EDGES = [
  { corner: [0, 0], beyond: [0, -1] },
  { corner: [1, 0], beyond: [1, 0] },
  { corner: [1, 1], beyond: [0, 1] },
  { corner: [0, 1], beyond: [-1, 0] },
];

/** The cells on which one can walk, as a slab with a golden rim. */
export function drawFloorPlan(
  graphics: VectorGraphics,
  { startTX, startTY, xGNum, yGNum }: PlacedRoom,
  toMap: (x: number, y: number) => [number, number],
): void {
  // Also asked about neighbours outside the room; a cell without data counts as not walkable.
  const isRoad = (tx: number, ty: number) => !!VQMapMgr.ins.getGridDataByTPos(tx, ty)?.gridType;
  const cells = Array.from({ length: xGNum * yGNum }, (_, at) => {
    // The index runs row by row: with 5 columns, 7 is column 2 of row 1.
    const [tx, ty] = [startTX + (at % xGNum), startTY + Math.floor(at / xGNum)];
    const corners = EDGES.map(({ corner: [dx, dy] }) => posOfCell(tx + dx, ty + dy));
    return { tx, ty, corners: corners.map(({ x, y }) => toMap(x, y)) };
  }).filter(({ tx, ty }) => isRoad(tx, ty));

  for (const { corners } of cells) {
    const [, right, foot, left] = corners;
    const below = [left, foot, right].flatMap(([x, y]) => [x, y + DEPTH]);
    // Reaches from the upper edge down to the lower corners, DEPTH further down. What lies under
    // the tile itself is painted over in the next pass.
    graphics.drawPoly([...right, ...left, ...below], SIDE);
  }
  // Neighbouring cells differ by one in tx + ty, so the two colours alternate like a chessboard.
  for (const { tx, ty, corners } of cells) graphics.drawPoly(corners.flat(), TILES[(tx + ty) & 1]);
  for (const { tx, ty, corners } of cells)
    EDGES.forEach(({ beyond: [dx, dy] }, at) => {
      // The remainder closes the ring: the fourth edge runs from corner 3 back to corner 0. An
      // edge shared by two walkable cells gets no rim.
      const edge = [...corners[at], ...corners[(at + 1) % corners.length]];
      if (!isRoad(tx + dx, ty + dy)) graphics.drawLines(edge, RIM, 4);
    });
}
