/** What the auction's screens and the server both judge by. */

/** The mail of a stone that its buyer has still to cut. */
export const STONE_MAIL = 416;
/** That of its worth, once it is cut. */
export const CUT_MAIL = 3700;
/** The states of all other records: something waits, or has been taken. */
export const UNCLAIMED = 1;
export const CLAIMED = 2;
/** What stakes and stones are counted in. */
export const STAKE = "GOLD";
