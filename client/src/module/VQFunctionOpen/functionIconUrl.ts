import type { VQFunctionOpenTbl } from "../../tbl";

/** The picture of a function's opening; empty when it has none. */
export function functionIconUrl(row: VQFunctionOpenTbl | undefined): string {
  return row?.img ? `dynamic/icon/VQfucntionOpen/${row.img}` : "";
}
