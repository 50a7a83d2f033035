import type { Refused } from "./enums";

/** It comes later in the game: what leads there bears a lock. */
export interface Closed {
  readonly closed: string;
}

/**
 * Why something cannot be done now, for the player and for his button: a sentence, or a code of the error
 * table. Nothing, or "", where it can.
 */
export type Reason = string | Refused | Closed | undefined;
