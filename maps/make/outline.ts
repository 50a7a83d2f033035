/*
 * Collects the cell sides that border no other ground, chains them corner to corner into a loop,
 * and drops corners on straight stretches.
 */
import { by, type Cell, key } from "./room";

/** The corners of a ground, clockwise, in cells: the outermost line around it. */
export function outline(ground: Cell[]): [x: number, y: number][] {
  const has = new Set(ground.map(key));
  const next = new Map<string, Cell[]>();
  // Two sides can start at one corner where cells touch only diagonally, hence a list.
  const side = (from: Cell, to: Cell) => next.set(key(from), [...(next.get(key(from)) ?? []), to]);
  for (const cell of ground) {
    const [right, near, below] = [by(cell, 1, 0), by(cell, 1, 1), by(cell, 0, 1)];
    if (!has.has(key(by(cell, 0, -1)))) side(cell, right);
    if (!has.has(key(right))) side(right, near);
    if (!has.has(key(below))) side(near, below);
    if (!has.has(key(by(cell, -1, 0)))) side(below, cell);
  }
  // The leftmost cell of the top row has its corner on the outer border, never on a hole's. The
  // ground must not be empty.
  const [first] = [...ground].sort((a, b) => a.row - b.row || a.column - b.column);
  const line: Cell[] = [first!];
  let at = next.get(key(first!))!.shift()!;
  while (key(at) !== key(first!)) {
    line.push(at);
    at = next.get(key(at))!.shift()!;
  }
  // Two cells side by side: (1,0) lies between (0,0) and (2,0), no column matches, so it goes.
  const isTurn = (cell: Cell, i: number) => {
    const [before, after] = [line.at(i - 1)!, line[(i + 1) % line.length]!];
    return (before.column === cell.column) !== (after.column === cell.column);
  };
  return line.filter(isTurn).map(({ column, row }) => [column, row]);
}
