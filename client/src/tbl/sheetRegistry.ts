import type { Accessor } from "./accessor";
import { accessorsByName } from "./registry";
import { tbl } from "./tblMax";

/** Sheet name to accessor, for tools, the server and tests: the page does without the sheets' names. */
export function sheetRegistry(): Map<string, Accessor> {
  const names = new Map<unknown, string>(Object.entries(tbl).map(([name, row]) => [row, name]));
  return new Map(
    [...accessorsByName().values()].map((accessor) => [names.get(accessor.rowClass)!, accessor]),
  );
}
