/** Where things stand on the map of a land. Every land has the same plan. */
export interface MapSpot {
  x: number;
  y: number;
}

const spots = (...places: [number, number][]): MapSpot[] => places.map(([x, y]) => ({ x, y }));

export const landSize = { width: 1760, height: 2700 };
export const landing: MapSpot = { x: 1010, y: 2010 };
export const lampSpot: MapSpot = { x: 880, y: 700 };
export const towerSpot: MapSpot = { x: 880, y: 1060 };

/** By a side line's number in its land, from 1. Lines that follow each other are neighbours. */
// prettier-ignore
export const sideLineSpots = spots(
  [420, 1870], [740, 1900], [1490, 1300], [900, 1630], [330, 1290], [1190, 1590], [950, 1350],
  [570, 1010], [1470, 1000], [1290, 1890], [610, 1600], [290, 990], [1470, 1610], [640, 1310],
  [1220, 1300], [300, 1580], [380, 720], [620, 680], [1140, 680], [1380, 720], [1180, 1020],
);

/** Rocks off the coast, for passing events: two rows of four. */
// prettier-ignore
export const rockSpots = spots(
  [480, 2230], [780, 2290], [1230, 2270], [1520, 2140],
  [170, 2060], [180, 500], [1580, 500], [1640, 1850],
);
