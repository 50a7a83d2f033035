import type { Accessor } from "./accessor";
import type { Cell } from "./cells";
import { IndexedDictionary } from "./Dictionary";

/** A sheet as it is shipped: one array a row, cells in column order, no header. */
export type SheetData = readonly (readonly Cell[])[];

/** Fills one accessor, once a run. A faulty row goes to the console, and the rest loads. */
export function loadSheet(name: string, accessor: Accessor, rows: SheetData): void {
  if (accessor.DIC) return;
  if (!Array.isArray(rows)) {
    console.error(`sheet ${name}: not a list of rows`);
    return;
  }
  const dic = new IndexedDictionary();
  for (let i = 0; i < rows.length; i++) {
    try {
      if (!Array.isArray(rows[i])) throw new Error("not a list of cells");
      new accessor().init(rows[i], dic);
    } catch (fault) {
      console.error(`sheet ${name}, row ${i + 1}, ${(fault as Error).message}`);
    }
  }
}
