/** The map of a team's run: where its stops lie, for the drawing and for whoever marks them. */

export type Point = [x: number, y: number];

export interface RoadPlan {
  /** How many waves there are. */
  waves: number;
  /** After which of them the road forks. */
  forks: readonly number[];
  /** From below to above, to fill a screen; else from left to right, as a strip. */
  isTall: boolean;
}

export interface RoadMap {
  width: number;
  height: number;
  start: Point;
  end: Point;
  /** By wave, from 0: the stop on the left and on the right road; before a fork they are one. */
  waves: [left: Point, right: Point][];
  /** By their number. */
  forks: Point[];
}

const WIDE = { step: 178, edge: 100, middle: 150, apart: 66, across: 300 };
const TALL = { step: 196, edge: 120, middle: 460, apart: 220, across: 920 };

export function roadMap({ waves, forks, isTall }: RoadPlan): RoadMap {
  const { step, edge, middle, apart, across } = isTall ? TALL : WIDE;
  const stops = waves + forks.length + 1;
  const along = 2 * edge + stops * step;
  const place = (at: number, side: number): Point =>
    isTall
      ? [middle + side * apart, along - edge - at * step]
      : [edge + at * step, middle + side * apart];
  const map: RoadMap = {
    width: isTall ? across : along,
    height: isTall ? along : across,
    start: place(0, 0),
    end: place(stops, 0),
    waves: [],
    forks: [],
  };
  for (let wave = 1, at = 1; wave <= waves; wave++) {
    const side = map.forks.length > 0 ? 1 : 0;
    map.waves.push([place(at, -side), place(at, side)]);
    at++;
    if (forks.includes(wave)) map.forks.push(place(at++, 0));
  }
  return map;
}

/** Every stretch from one stop to the next. */
export function stretchesOf(map: RoadMap, forks: readonly number[]): [from: Point, to: Point][] {
  const stretches: [Point, Point][] = [];
  let from: Point[] = [map.start];
  const go = (to: Point[]) => {
    const count = Math.max(from.length, to.length);
    for (let road = 0; road < count; road++)
      stretches.push([from[road] ?? from[0]!, to[road] ?? to[0]!]);
    from = to;
  };
  map.waves.forEach(([left, right], at) => {
    go(left[0] === right[0] && left[1] === right[1] ? [left] : [left, right]);
    const fork = map.forks[forks.indexOf(at + 1)];
    if (fork) go([fork]);
  });
  go([map.end]);
  return stretches;
}
