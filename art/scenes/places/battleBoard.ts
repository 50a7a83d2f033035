/** The measures of the battle board, for its drawing and for whoever stands on it. */

/** The board widens towards the eye: x runs from -1 to 1 across it, depth from 0 far to 1 near. */
export const onBoard = (x: number, depth: number): [x: number, y: number] => [
  540 + x * (452 + depth * 78),
  592 + depth * 880,
];

/** Across the board: the middle of a camp's front row, and the step to each row behind it. */
export const FRONT_ROW = 0.33;
export const ROW_STEP = 0.45;

/** In depth: where the feet stand in the middle lane, and the step to the lanes beside it. */
export const MIDDLE_LANE = 0.58;
export const LANE_STEP = 0.325;
