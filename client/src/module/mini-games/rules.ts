/** How puzzles are opened, skipped and reported, as client and server both judge it. */
import type { ItemPair } from "../../tbl";

/** `VQExploreSideEventMinigame.type`; `gameId` is the level of that kind. */
export enum PuzzleKind {
  Element = 1,
  Boxes = 2,
  Pipes = 3,
}

/** The first number of what an activity's page sends; the second is the level. */
export enum LevelClaim {
  Solved = 1,
  /** Passed over with the skip item. */
  Skipped = 2,
  /** Passed over for its price. */
  Paid = 3,
}

/** Stands for the price among the items with which a side line's puzzle is skipped. */
export const PAID_SKIP = 1;

interface Skippable {
  skipItem: ItemPair[];
  skipItem2: ItemPair[];
}

/** A puzzle is skipped with its item, or else for its price. */
export const skipCostOf = (puzzle: Skippable, itemId: number): ItemPair[] =>
  puzzle.skipItem.some(([key]) => key === itemId) ? puzzle.skipItem : puzzle.skipItem2;

/** What it costs to pass a level in that way. */
export function skipCostOfClaim(level: Skippable, claim: LevelClaim): ItemPair[] {
  if (claim === LevelClaim.Solved) return [];
  return claim === LevelClaim.Skipped ? level.skipItem : level.skipItem2;
}
