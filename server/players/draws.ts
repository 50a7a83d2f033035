import type { Drop, ItemPair, Pair } from "../../client/src/tbl";
import type { Chance } from "../../engine/core";

/** One of the rows, by its `weight`. */
export function drawRow<T extends { weight: number }>(chance: Chance, rows: readonly T[]): T {
  const row = chance.weighted(rows, ({ weight }) => weight);
  if (!row) throw new Error("a table gives nothing to draw from");
  return row;
}

/** Rows to choose among, of `size` different effects if there are so many: nothing is worse than its neighbour. */
export function drawOffer<T extends { weight: number }>(
  chance: Chance,
  rows: readonly T[],
  size: number,
  effectOf: (row: T) => unknown,
): T[] {
  const offer: T[] = [];
  while (offer.length < Math.min(size, rows.length)) {
    const left = rows.filter((row) => !offer.includes(row));
    const effects = new Set(offer.map(effectOf));
    const others = left.filter((row) => !effects.has(effectOf(row)));
    offer.push(drawRow(chance, others.length > 0 ? others : left));
  }
  return offer;
}

/** For two columns that run side by side. */
export function drawByWeights<T>(
  chance: Chance,
  values: readonly T[] = [],
  weights: readonly number[] = [],
): T {
  return drawRow(
    chance,
    values.map((value, at) => ({ value, weight: weights[at] })),
  ).value;
}

/** For a column of [value, weight]. */
export function drawByPairs(chance: Chance, pairs: readonly Pair[] = []): number {
  return drawRow(
    chance,
    pairs.map(([value, weight]) => ({ value, weight })),
  ).value;
}

const WHOLE_LOT = 100;

/** Of a cell of drops: the pairs always, and one of the triples by its weight, or nothing. */
export function drawLoot(chance: Chance, drops: readonly Drop[] | null = []): ItemPair[] {
  const sure = (drops ?? []).filter(([, , weight]) => weight === undefined);
  const lots = (drops ?? []).filter(([, , weight]) => weight !== undefined);
  const total = lots.reduce((sum, [, , weight = 0]) => sum + weight, 0);
  let lot = chance.random() * Math.max(total, WHOLE_LOT);
  const drawn = lots.find(([, , weight = 0]) => (lot -= weight) < 0);
  return [...sure, ...(drawn ? [drawn] : [])].map(([key, amount]) => [key, amount]);
}
