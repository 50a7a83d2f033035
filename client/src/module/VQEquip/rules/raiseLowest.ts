import type { ItemKey, ItemPair } from "../../../tbl";

/**
 * Every step that the stock pays for, always of the lowest entry, whose level in `field` rises here. An
 * entry without a cost stands still.
 */
export function raiseLowest<F extends string, T extends Record<F, number>>(
  entries: readonly T[],
  field: F,
  costOf: (entry: T) => readonly ItemPair[] | undefined,
  stockOf: (key: ItemKey) => number,
): { steps: number; costs: ItemPair[] } {
  const spent = new Map<string, number>();
  const spentOn = (key: ItemKey) => spent.get(String(key)) ?? 0;
  const canRise = (entry: T) =>
    costOf(entry)?.every(([key, count]) => stockOf(key) - spentOn(key) >= count) ?? false;
  let steps = 0;
  for (;;) {
    const [lowest] = entries.filter(canRise).sort((a, b) => a[field] - b[field]);
    if (!lowest) return { steps, costs: [...spent] };
    for (const [key, count] of costOf(lowest) ?? []) spent.set(String(key), spentOn(key) + count);
    (lowest as Record<F, number>)[field]++;
    steps++;
  }
}
