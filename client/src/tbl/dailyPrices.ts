import { type Table, table } from "./accessor";
import type { Base, RowClass } from "./Base";
import type { ItemPair } from "./cells";

export interface DailyPrices<R extends Base> extends Table<R, number> {
  readonly maxId: number;
  /** How many uses of a day are free. */
  readonly freeMax: number;
}

/** The base of a sheet that prices the first, the second ... use of a day. */
export function dailyPrices<R extends Base & { id: number; cost: ItemPair[] }>(
  rowClass: RowClass<R>,
): DailyPrices<R> {
  const prices = table(rowClass, "id");
  return Object.defineProperties(prices, {
    maxId: { get: () => Math.max(0, ...prices.rows.map((row) => row.id)) },
    freeMax: { get: () => prices.rows.filter((row) => row.cost?.[0]?.[1] === 0).length },
  }) as Table<R, number> as DailyPrices<R>;
}
