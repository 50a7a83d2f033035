import type { Accessor } from "./accessor";
import * as accessors from "./accessors";
import { isWholeContainer, sheetsOf } from "./container";
import { loadSheet, rowConstructor, type SheetData } from "./loadSheet";
import { tbl } from "./tblMax";

type Sheets = Iterable<[name: string, rows: SheetData]>;

/** Sheet name to accessor. An accessor is in it by being exported from `accessors.ts`. */
export function sheetRegistry(): Map<string, Accessor> {
  const names = new Map<unknown, string>(Object.entries(tbl).map(([name, row]) => [row, name]));
  const registry = new Map<string, Accessor>();
  for (const accessor of Object.values<unknown>(accessors)) {
    const name = names.get((accessor as Partial<Accessor> | null)?.rowClass);
    if (name) registry.set(name, accessor as Accessor);
  }
  return registry;
}

/** The part of the load that needs no data, a sheet a step: for while the container is on its way. */
export function* preparingSheets(): Generator<void> {
  for (const accessor of sheetRegistry().values()) yield void rowConstructor(accessor);
}

/** Fills their accessors, a sheet a step; sheets that the login has loaded stay as they are. */
export function* loadingSheets(sheets: Sheets): Generator<void> {
  const registry = sheetRegistry();
  for (const [name, rows] of sheets) {
    const accessor = registry.get(name);
    if (accessor) loadSheet(name, accessor, rows);
    else console.error(`sheet ${name}: no accessor`);
    yield;
  }
}

/** The same at once. */
export function loadSheets(sheets: Sheets): void {
  Array.from(loadingSheets(sheets));
}

/** Fills every accessor from the container. False, with nothing loaded, when it is not whole. */
export function loadContainer(text: string): boolean {
  if (!isWholeContainer(text)) return false;
  loadSheets(sheetsOf(text));
  return true;
}
