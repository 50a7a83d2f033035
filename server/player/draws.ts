import type { Pair } from "../../client/src/tbl";
import type { Chance } from "../../engine/core";

/** One of the rows, by its `weight`. */
export function drawRow<T extends { weight: number }>(chance: Chance, rows: readonly T[]): T {
  const row = chance.weighted(rows, ({ weight }) => weight);
  if (!row) throw new Error("a table gives nothing to draw from");
  return row;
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
