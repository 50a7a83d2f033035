/** Where one can dig on the guild's mountain: the middle of each ledge's edge, in the picture's own measure. */
export type Ledge = readonly [x: number, y: number];

/** The great gate that the members dig together. */
export const mineGate: Ledge = [540, 660];
/** For the player's own sites, and for those of the other members. */
export const ownLedges: readonly Ledge[] = [
  [250, 920],
  [800, 950],
  [420, 1200],
  [880, 1230],
];
export const otherLedges: readonly Ledge[] = [
  [170, 1440],
  [560, 1480],
  [900, 1510],
  [230, 1690],
  [610, 1725],
  [930, 1760],
];
