import type { Accessor } from "./accessor";
import * as accessors from "./accessors";
import { isWholeContainer, sheetsOf } from "./container";
import { loadSheet, rowConstructor, type SheetData } from "./loadSheet";
import { tbl } from "./tblMax";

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

/** The part of the load that needs no data: the page does it while the container is on its way. */
export function prepareSheets(): void {
  for (const accessor of sheetRegistry().values()) rowConstructor(accessor);
}

/** Fills their accessors; sheets that the login has loaded stay as they are. */
export function loadSheets(sheets: Iterable<[name: string, rows: SheetData]>): void {
  const registry = sheetRegistry();
  for (const [name, rows] of sheets) {
    const accessor = registry.get(name);
    if (accessor) loadSheet(name, accessor, rows);
    else console.error(`sheet ${name}: no accessor`);
  }
}

/** Fills every accessor from the container. False, with nothing loaded, when it is not whole. */
export function loadContainer(text: string): boolean {
  if (!isWholeContainer(text)) return false;
  loadSheets(sheetsOf(text));
  return true;
}
