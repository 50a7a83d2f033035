/** The feet of the carts that wait in the yard. */
export const yardStalls = [
  [350, 1180],
  [730, 1580],
] as const;

/** The feet of the carts on the road, the farthest first, and their sizes. */
export const roadSpots = [
  [900, 662, 0.42],
  [780, 872, 0.46],
  [493, 917, 0.5],
  [300, 1077, 0.54],
  [574, 1187, 0.56],
  [765, 1268, 0.58],
  [960, 1480, 0.6],
  [758, 1620, 0.62],
  [540, 1706, 0.64],
  [360, 1871, 0.66],
] as const;
