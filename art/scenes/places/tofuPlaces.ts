/** The feet of the carts that wait in the yard. */
export const yardStalls = [
  [350, 1180],
  [730, 1580],
] as const;

/** The feet of the carts on the road, the farthest first, and their sizes. */
export const roadSpots = [
  [900, 680, 0.42],
  [787, 870, 0.46],
  [493, 937, 0.5],
  [300, 1077, 0.54],
  [550, 1170, 0.56],
  [765, 1260, 0.58],
  [960, 1480, 0.6],
  [753, 1624, 0.62],
  [560, 1698, 0.64],
  [360, 1871, 0.66],
] as const;
