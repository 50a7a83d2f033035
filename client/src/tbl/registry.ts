import type { Accessor } from "./accessor";
import * as accessors from "./accessors";
import { isWholeContainer, sheetsOf } from "./container";
import { loadSheet, rowConstructor, type SheetData } from "./loadSheet";

type Sheets = Iterable<[accessor: string, rows: SheetData]>;

const isAccessor = (value: unknown): value is Accessor =>
  typeof value === "function" && "rowClass" in value;

/** The accessors by their names. One is in it by being exported from `accessors.ts`. */
export const accessorsByName = (): Map<string, Accessor> =>
  new Map(
    Object.entries<unknown>(accessors).filter((entry): entry is [string, Accessor] =>
      isAccessor(entry[1]),
    ),
  );

/** The part of the load that needs no data, a sheet a step: for while the container is on its way. */
export function* preparingSheets(): Generator<void> {
  for (const accessor of accessorsByName().values()) yield void rowConstructor(accessor);
}

/** Fills the accessors, a sheet a step; sheets that the login has loaded stay as they are. */
export function* loadingSheets(sheets: Sheets): Generator<void> {
  const byName = accessorsByName();
  for (const [name, rows] of sheets) {
    const accessor = byName.get(name);
    if (accessor) loadSheet(name, accessor, rows);
    else console.error(`sheet ${name}: no accessor`);
    yield;
  }
}

/** Fills every accessor from the container. False, with nothing loaded, when it is not whole. */
export function loadContainer(text: string): boolean {
  if (!isWholeContainer(text)) return false;
  Array.from(loadingSheets(sheetsOf(text)));
  return true;
}
