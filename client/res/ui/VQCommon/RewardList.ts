import { listOf, type ListOptions, UIList } from "../../../../engine";
import type { VQItem } from "../../../src/module/item/VQItem";
import type { ItemPair } from "../../../src/tbl";
import { itemCell } from "./VQItem";

/** As the tables have them: a cell that is left empty is no list. */
export type Pairs = readonly Readonly<ItemPair>[] | null | undefined;

type ForEach = boolean | ((index: number) => boolean);

export interface RewardOptions {
  /** Ticked off. */
  claimed?: ForEach;
  /** Dark, under a lock. */
  locked?: ForEach;
  /** Off: a tap opens no tips, and reaches the row that the list stands in. */
  tips?: boolean;
  /** For whatever else a cell shows. Cells are reused: it sets that for every one. */
  each?: (cell: VQItem, index: number) => unknown;
}

/** Room for the cells' outlines and badges, which a list that scrolls would cut off. */
const OVERHANG = 8;

export class RewardList extends UIList<VQItem> {
  show(pairs: Pairs, { claimed, locked, tips = true, each }: RewardOptions = {}): void {
    this.setData(pairs ?? [], ([key, count], cell, index) => {
      cell.showTips = cell.stopPropagation = tips;
      cell.setData(key, count);
      const holds = (claim: ForEach = false) => (typeof claim === "boolean" ? claim : claim(index));
      cell.m_state.selectedPage = holds(claimed) ? "claimed" : holds(locked) ? "locked" : "normal";
      each?.(cell, index);
    });
  }
}

/** A row that lacks less of its last cell is made to hold it: the fading end would hide its count. */
const LEAST_HIDDEN = 1 / 3;
/** Of a cell that is only begun: less of it drowns in the fading end, and nobody looks for the rest. */
const LEAST_BEGUN = 1 / 4;

/** A row of item cells, which scrolls where it has too little room; with `columns`, a grid around its middle. */
export function rewardList({
  side = 112,
  gap = Math.round(side / 8),
  padding = OVERHANG,
  maxWidth,
  ...options
}: ListOptions & { side?: number } = {}) {
  return listOf(() => new RewardList([itemCell(side)]), {
    ...(options.columns ? { layout: "flow", justify: "center" } : { layout: "row" }),
    gap,
    padding,
    maxWidth:
      maxWidth && typeof padding === "number" ? roomFor(side, gap, padding, maxWidth) : maxWidth,
    ...options,
  });
}

function roomFor(side: number, gap: number, padding: number, maxWidth: number): number {
  const ends = 2 * padding - gap;
  const cells = Math.ceil((maxWidth - ends) / (side + gap));
  const needed = cells * (side + gap) + ends;
  if (needed - maxWidth < side * LEAST_HIDDEN) return needed;
  return Math.max(maxWidth, needed - padding - side * (1 - LEAST_BEGUN));
}
