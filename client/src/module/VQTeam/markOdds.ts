import type { VQItem } from "../item/VQItem";

const WHOLE = 10_000;

/** A prize that a card holds only now and then says how often. Cells are reused: call it for each. */
export function markOdds(cell: VQItem, rate = WHOLE): void {
  cell.levelText = rate < WHOLE ? `${rate / 100}%` : "";
}
