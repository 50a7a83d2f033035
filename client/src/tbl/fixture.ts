import type { Accessor } from "./accessor";
import { type Base, columnsOf } from "./Base";
import type { Cell } from "./cells";
import { loadSheet } from "./loadSheet";

/**
 * For tests: gives a sheet these rows in place of its own; a column left out is empty. What an
 * accessor has gathered in `onLoad` from earlier rows stays.
 */
export function useRows<R extends Base>(accessor: Accessor<R, unknown>, rows: Partial<R>[]): void {
  const columns = columnsOf(accessor.rowClass) as (keyof R)[];
  accessor.forget();
  const cells = rows.map((row) => columns.map((column) => (row[column] ?? null) as Cell));
  loadSheet("fixture", accessor as Accessor, cells);
}
