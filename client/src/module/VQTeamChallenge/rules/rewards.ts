import type { ItemPair } from "../../../tbl";

/** `rate` is what goes and what comes for it; a rest that is too small stays. */
export function exchangeOf(
  coins: number,
  [from, to]: readonly ItemPair[],
): [spent: number, reward: ItemPair[]] {
  if (!from || !to) return [0, []];
  const times = Math.floor(coins / from[1]);
  return [times * from[1], times > 0 ? [[to[0], times * to[1]]] : []];
}
