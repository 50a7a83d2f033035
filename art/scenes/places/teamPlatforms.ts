/** The measures of a team's terrace, for its drawing and for whoever stands on it. */

export const TERRACE = { width: 1080, height: 940 } as const;

/** From the middle of a platform's floor; the far row first. The last row is for the soul lamps. */
const ROWS = [
  { y: 168, depth: 46 },
  { y: 388, depth: 50 },
  { y: 616, depth: 54 },
  { y: 826, depth: 46 },
] as const;
const COLUMN_STEP = 0.66;
const HALF_WIDTH = 0.285;

export type Point = [x: number, y: number];

/** The terrace widens towards the eye: `across` runs from -1 to 1. */
export const onTerrace = (across: number, y: number): Point => [
  Math.round(TERRACE.width / 2 + across * (420 + y * 0.1)),
  y,
];

export interface TeamPlatform {
  /** The middle of its floor. */
  x: number;
  y: number;
  /** Around its floor, clockwise from the far left one. */
  corners: [Point, Point, Point, Point];
}

/** Three in each row, from left to right. */
export const teamPlatforms: readonly TeamPlatform[] = ROWS.flatMap(({ y, depth }) =>
  [-1, 0, 1].map((column) => {
    const [left, right] = [-1, 1].map((side) => column * COLUMN_STEP + side * HALF_WIDTH);
    return {
      x: onTerrace(column * COLUMN_STEP, y)[0],
      y,
      corners: [
        onTerrace(left, y - depth),
        onTerrace(right, y - depth),
        onTerrace(right, y + depth),
        onTerrace(left, y + depth),
      ],
    };
  }),
);
