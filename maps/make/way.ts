/*
 * Searches for the cheapest way over standable cells from each stop to the next and joins these
 * legs into one line. Each search is told which cells the line already covers, so a later leg
 * crosses them only when a detour costs more. A line of cells can then be thinned to its turning
 * points.
 */
import { around, by, type Cell, isSame, key, type Room } from "./room";

interface Step {
  cell: Cell;
  heading: number;
  cost: number;
  before?: Step;
}

export interface Way {
  cells: Cell[];
  /** Where in `cells` each stop is. */
  stops: number[];
}

/** The most natural way through all stops: few turns, not along the edge, not over things. */
export function wayThrough(room: Room, stops: Cell[]): Way | undefined {
  const way: Way = { cells: [stops[0]!], stops: [0] };
  for (const to of stops.slice(1)) {
    const leg = between(room, way.cells.at(-1)!, to, new Set(way.cells.map(key)));
    if (!leg) return undefined;
    way.cells.push(...leg);
    // A leg leaves out the cell it starts from, so its last cell is the stop and no stop stands
    // twice.
    way.stops.push(way.cells.length - 1);
  }
  return way;
}

function between(room: Room, from: Cell, to: Cell, walked: Set<string>): Cell[] | undefined {
  const open: Step[] = [{ cell: from, heading: -1, cost: 0 }];
  const best = new Map<string, number>();
  while (open.length) {
    // Dearest first, so that pop takes the cheapest; as every step costs at least 1, the first
    // arrival is the best.
    open.sort((a, b) => b.cost - a.cost);
    const step = open.pop()!;
    if (isSame(step.cell, to)) {
      const cells: Cell[] = [];
      for (let one: Step | undefined = step; one?.before; one = one.before) cells.unshift(one.cell);
      return cells;
    }
    around.forEach(([columns, rows], heading) => {
      const cell = by(step.cell, columns, rows);
      if (!room.canStand(cell)) return;
      const isTurn = step.heading >= 0 && heading !== step.heading;
      const rim = around.filter(([c, r]) => !room.canStand(by(cell, c, r))).length;
      // A straight step with one blocked neighbour costs 1.2, with a turn 1.9.
      const cost =
        step.cost +
        1 +
        (isTurn ? 0.7 : 0) +
        rim * 0.2 +
        (room.thing(cell) ? 5 : 0) +
        (walked.has(key(cell)) ? 3 : 0);
      // The heading belongs to the key, because it decides whether the next step pays for a turn.
      const at = `${key(cell)} ${heading}`;
      if ((best.get(at) ?? Infinity) <= cost) return;
      best.set(at, cost);
      open.push({ cell, heading, cost, before: step });
    });
  }
  return undefined;
}

/** Only the cells where a line turns, and its ends. */
export function corners(line: Cell[]): Cell[] {
  // Of (0,0), (1,0), (2,0), (2,1) only (1,0) is dropped.
  return line.filter((cell, i) => {
    const [before, after] = [line[i - 1], line[i + 1]];
    if (!before || !after) return true;
    const isStraight =
      after.column - cell.column === cell.column - before.column &&
      after.row - cell.row === cell.row - before.row;
    return !isStraight;
  });
}
