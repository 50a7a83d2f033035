import { type Base, columnsOf, type RowClass } from "./Base";

/** A clone states only what differs: its empty cells come from its source. 0 counts as stated. */
export function patchTableWithClone<R extends Base>(row: R, source: R): void {
  for (const column of columnsOf(row.constructor as RowClass) as (keyof R)[]) {
    if (row[column] == null || row[column] === "") row[column] = source[column];
  }
}
