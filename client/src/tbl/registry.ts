import type { Accessor } from "./accessor";
import * as accessors from "./accessors";
import { loadSheet, type SheetData } from "./loadSheet";
import { tbl } from "./tblMax";

/** Where the page finds the container. */
export const TABLES_URL = "libs2/config/zvjson.json";

/** Every sheet under the name of its row class. */
export type TableContainer = Record<string, SheetData>;

/** Sheet name to accessor. An accessor is in it by being exported from `accessors.ts`. */
export function sheetRegistry(): Map<string, Accessor> {
  const names = new Map<unknown, string>(Object.entries(tbl).map(([name, row]) => [row, name]));
  const registry = new Map<string, Accessor>();
  for (const accessor of Object.values<Partial<Accessor> | object>(accessors)) {
    const name = "rowClass" in accessor ? names.get(accessor.rowClass) : undefined;
    if (name) registry.set(name, accessor as Accessor);
  }
  return registry;
}

/** Fills every accessor from the container; sheets that the login has loaded stay as they are. */
export function loadSheets(container: TableContainer): void {
  const registry = sheetRegistry();
  for (const [name, rows] of Object.entries(container)) {
    const accessor = registry.get(name);
    if (accessor) loadSheet(name, accessor, rows);
    else console.error(`sheet ${name}: no accessor`);
  }
}
