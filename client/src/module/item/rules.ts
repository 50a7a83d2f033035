import type { ItemKey, ItemPair } from "../../tbl";

/** New pairs, each key where it first stood. */
export function mergePairs(pairs: readonly Readonly<ItemPair>[]): ItemPair[] {
  const counts = new Map<ItemKey, number>();
  for (const [key, count] of pairs) counts.set(key, (counts.get(key) ?? 0) + count);
  return [...counts];
}
