/** The feet of who has come: the captain in the middle, the others beside him. */
export const rallyPlaces = [
  [540, 846],
  [286, 820],
  [794, 820],
] as const;
