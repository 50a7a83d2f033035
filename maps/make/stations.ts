import { by, type Cell, cellOf, distance, isSame, key, type Room } from "./room";
import { cellsHidden } from "./shapes";
import type { Way } from "./way";

/** Where the hero stops, what he meets there and where that comes from. */
export interface Station {
  /** The stop's place on the way. */
  index: number;
  stop: Cell;
  place: Cell;
  /** None: it has been standing there all the time. */
  from?: Cell;
}

/** Half of what a figure needs, in cells. */
const girth = 0.2;

/** Whether one can run straight from one cell to the other without touching anything. */
export function isOpen(room: Room, from: Cell, to: Cell): boolean {
  const far = distance(from, to);
  const steps = Math.ceil(far * 8);
  const [x, y] = [to.column - from.column, to.row - from.row];
  return [-girth, 0, girth].every((aside) =>
    Array.from({ length: steps + 1 }, (_, i) => i / steps).every((part) =>
      room.canStand({
        column: Math.round(from.column + x * part - (y / far) * aside),
        row: Math.round(from.row + y * part + (x / far) * aside),
      }),
    ),
  );
}

/** The best first, and none that is worth nothing. */
const ranked = (cells: Cell[], worth: (cell: Cell) => number): Cell[] =>
  cells
    .map((cell) => ({ cell, worth: worth(cell) }))
    .filter(({ worth }) => worth > 0)
    .sort((a, b) => b.worth - a.worth)
    .map(({ cell }) => cell);

/** Beside something that one can hide behind. */
const hasCover = (room: Room, cell: Cell): boolean =>
  [...room.things.keys()]
    .map(cellOf)
    .some((thing) => distance(cell, thing) < 1.5 && !room.canStand(thing));

/** Whoever stands there is seen through what stands before him. */
export const isHidden = (room: Room, cell: Cell): boolean =>
  [1, 2].some((far) => {
    const thing = room.thing(by(cell, far, far));
    return !!thing && cellsHidden(thing) >= far;
  });

/** The corner of a room's walls reaches up to whoever stands three cells behind it. */
const isBehindCorner = (room: Room, cell: Cell): boolean =>
  [1, 2, 3].some((far) =>
    (["left", "right"] as const).every((side) => room.wall(by(cell, far, far), side)),
  );

/** Whoever stands in the one covers part of whoever stands in the other. */
const isBeside = (one: Cell, other: Cell): boolean => {
  const [columns, rows] = [one.column - other.column, one.row - other.row];
  return Math.abs(columns - rows) < 2 && Math.abs(columns + rows) < 4;
};

/** The cell, or the next one beside it where whoever stands is seen whole. */
export function inFullView(room: Room, wish: Cell): Cell {
  const steps = [0, 1, -1, 2, -2];
  const around = steps.flatMap((x) => steps.map((y) => by(wish, x, y)));
  return (
    around
      .filter((cell) => room.isFree(cell) && !isHidden(room, cell))
      .sort((a, b) => distance(a, wish) - distance(b, wish))[0] ?? wish
  );
}

/**
 * Whom one meets at a stop stands in full view two steps off, if possible beside the way, and comes
 * from cover, where he has waited clear of those whom one meets before him.
 */
export function meet(room: Room, ground: Cell[], stop: Cell, way: Cell[], taken: Cell[]) {
  const onWay = new Set(way.map(key));
  const free = ground.filter((cell) => room.isFree(cell));
  const places = ranked(free, (cell) => {
    const far = distance(cell, stop);
    if (far < 1.4 || far > 3.7 || taken.some((other) => isSame(other, cell))) return 0;
    if (!isOpen(room, stop, cell)) return 0;
    if (isHidden(room, cell) || isBehindCorner(room, cell)) return 0;
    const crowd = taken.filter((other) => distance(other, cell) < 1.5).length;
    return 10 - Math.abs(far - 2) * 2 - crowd * 2 + (onWay.has(key(cell)) ? 0 : 2);
  });
  const isClear = (cell: Cell) => !taken.some((other) => isBeside(other, cell));
  const comesFrom = (place: Cell): Cell | undefined =>
    ranked(free, (cell) => {
      const far = distance(cell, place);
      if (far < 1.9 || far > 5 || distance(cell, stop) < 2.5) return 0;
      if (!isOpen(room, cell, place)) return 0;
      return far + (hasCover(room, cell) ? 4 : 0) + (isClear(cell) ? 10 : 0);
    })[0];
  const place = places.find((one) => isClear(comesFrom(one) ?? one)) ?? places[0];
  return place && { place, from: comesFrom(place) };
}

/**
 * Spreads stations evenly over the way from one of its cells to another, and none behind something:
 * there the hero rests until the next tap. Nothing if they don't fit.
 */
export function stationsOn(
  room: Room,
  ground: Cell[],
  { cells }: Way,
  [first, last]: [number, number],
  count: number,
  taken: Cell[],
): Station[] | undefined {
  const stations: Station[] = [];
  for (let i = 0; i < count; i++) {
    const wish = first + ((i + 0.75) / count) * (last - first);
    const after = stations.at(-1)?.index ?? first - 1;
    const stops = cells
      .map((stop, index) => ({ stop, index }))
      .filter(({ index }) => index > after && index <= last - (count - 1 - i))
      .filter(({ stop }) => room.isFree(stop) && !isHidden(room, stop))
      .filter(({ stop }) => !taken.some((other) => isSame(other, stop)))
      .sort((a, b) => Math.abs(a.index - wish) - Math.abs(b.index - wish));
    for (const { stop, index } of stops) {
      const met = meet(room, ground, stop, cells, taken);
      if (!met) continue;
      taken.push(stop, met.place);
      stations.push({ index, stop, ...met });
      break;
    }
    if (stations.length <= i) return undefined;
  }
  return stations;
}
