/** The feet of the carts that wait in the yard. */
export const yardStalls = [
  [350, 1180],
  [730, 1580],
] as const;

/** The feet of the carts on the road, the farthest first, and their sizes. */
export const roadSpots = [
  [900, 680, 0.42],
  [650, 790, 0.46],
  [440, 880, 0.5],
  [235, 1100, 0.54],
  [550, 1170, 0.56],
  [765, 1260, 0.58],
  [960, 1480, 0.6],
  [670, 1560, 0.62],
  [370, 1650, 0.64],
  [570, 1870, 0.66],
] as const;
