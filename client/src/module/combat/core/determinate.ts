/** The integer maths of a fight. Every result is cut toward zero, and none is ever -0. */

/** 100 % in basis points. */
export const BP = 10000;

interface Draws {
  nextInt(): number;
}

export function mulPercent(value: number, bp: number): number {
  const product = value * bp;
  if (Math.abs(product) <= Number.MAX_SAFE_INTEGER) return intDivide(product, BP);
  const wholes = intDivide(value, BP);
  return wholes * bp + intDivide((value - wholes * BP) * bp, BP);
}

/** By 0 it is 0. */
export function intDivide(a: number, b: number): number {
  return b === 0 ? 0 : Math.trunc(a / b) + 0;
}

/** The sign of a/b - c/d, for denominators that are not negative; a fraction over 0 counts as 0. */
export function fractionCompare(a: number, b: number, c: number, d: number): number {
  return Math.sign((b === 0 ? 0 : a * (d || 1)) - (d === 0 ? 0 : c * (b || 1))) + 0;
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

const keys: number[] = []; // scratch of `sortBy`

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
