/** Chance and order within a fight: the same on every machine. */
import { BP } from "./determinate";

interface Draws {
  nextInt(): number;
}

/** What is certain either way costs no draw. */
export function roll(random: Draws, bp: number): boolean {
  return bp >= BP || (bp > 0 && random.nextInt() % BP < bp);
}

export function determinateShuffle(random: Draws, list: unknown[]): void {
  for (let n = list.length - 1; n > 0; n--) {
    const j = random.nextInt() % (n + 1);
    const last = list[n];
    list[n] = list[j];
    list[j] = last;
  }
}

/** Sorts a short list in place, without the scratch memory that the built-in sort takes. */
export function stableSort<T>(list: T[], compare: (a: T, b: T) => number): T[] {
  for (let i = 1; i < list.length; i++) {
    const item = list[i];
    let at = i;
    for (; at > 0 && compare(list[at - 1], item) > 0; at--) list[at] = list[at - 1];
    list[at] = item;
  }
  return list;
}

/** Scratch of `sortBy`. */
const keys: number[] = [];

/** Stable and in place, the lowest key first. `keyOf` is asked once an item, and must not sort. */
export function sortBy<T>(list: T[], keyOf: (item: T) => number): T[] {
  for (let i = 0; i < list.length; i++) {
    const item = list[i];
    const key = keyOf(item);
    let at = i;
    for (; at > 0 && keys[at - 1] > key; at--) {
      keys[at] = keys[at - 1];
      list[at] = list[at - 1];
    }
    keys[at] = key;
    list[at] = item;
  }
  return list;
}
