import type { Player } from "../Player";

/** How keen a resident is on one contest, from 0 to 1: evenly spread, and the same whenever it is asked. */
export const zealOf = ({ id }: Player, contest: number): number =>
  ((id * 7919 + contest * 104_729) % 997) / 997;
