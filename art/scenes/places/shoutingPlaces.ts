/** The feet of those who shout, on either bank; the first of each side stands in front. */
export const shoutingPlaces = {
  left: [
    [300, 872],
    [132, 812],
    [232, 716],
  ],
  right: [
    [780, 872],
    [948, 812],
    [848, 716],
  ],
} as const;
