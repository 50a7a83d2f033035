import { by, isSame, key, type Room } from "./room";

export type Corner = [column: number, row: number];

/** Lays a path one cell wide along a line given by its corners. */
export function causeway(room: Room, line: Corner[]): void {
  const corners = line.map(([column, row]) => ({ column, row }));
  corners.slice(1).forEach((to, i) => {
    const from = corners[i]!;
    const step = [Math.sign(to.column - from.column), Math.sign(to.row - from.row)] as const;
    for (let cell = from; ; cell = by(cell, ...step)) {
      room.ground.set(key(cell), "path");
      if (isSame(cell, to)) break;
    }
  });
}
