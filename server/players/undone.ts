import type { ServerCounter } from "../../client/message/enums";
import type { Player } from "../Player";
import { playerState } from "../state";

/** By counter: how much is taken back and not done again yet, and how much has been done again. */
const undoneOf = playerState(
  "undoneDeeds",
  () => ({}) as Record<string, { open: number; redone: number }>,
);

/** A counted deed loses its effect, and its price has come back. The counts stand. */
export function takeBack(player: Player, counter: ServerCounter, amount: number): void {
  if (amount > 0) (undoneOf(player)[counter] ??= { open: 0, redone: 0 }).open += amount;
}

/** Whoever does again what was taken back only makes up for it. */
export function makeUp(player: Player, counter: ServerCounter, amount: number): void {
  const undone = undoneOf(player)[counter];
  if (!undone) return;
  const again = Math.min(undone.open, amount);
  undone.open -= again;
  undone.redone += again;
}

/** How much of a counter's total was done for the second time. */
export const redoneOf = (player: Player, counter: ServerCounter): number =>
  undoneOf(player)[counter]?.redone ?? 0;
