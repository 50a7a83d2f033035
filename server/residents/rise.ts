import type { Player } from "../Player";

const STRONGEST = 90;
/** Steep: whoever is well below the strongest hardly rises. */
const DECLINE = 8;

/**
 * What a day of a season brings a resident where the strongest gains `most` points: they rise as a player
 * does who wins, else whoever beats half of them would stand above all.
 */
export const riseOf = ({ seen }: Player, most: number): number =>
  Math.round(most * (seen.shipGrade / STRONGEST) ** DECLINE);
