import type { Accessor } from "./accessor";
import { type Base, columnsOf } from "./Base";
import type { Cell } from "./cells";
import { IndexedDictionary } from "./Dictionary";

type FilledRow = new (cells: readonly Cell[]) => Base;

const compiled = new Map<Accessor, FilledRow | undefined>();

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
  const Row = rowConstructor(accessor);
  for (let i = 0; i < rows.length; i++) {
    try {
      if (!Array.isArray(rows[i])) throw new Error("not a list of cells");
      if (Row) new Row(rows[i]).enterInto(dic);
      else new accessor().init(rows[i], dic);
    } catch (fault) {
      console.error(`sheet ${name}, row ${i + 1}, ${(fault as Error).message}`);
    }
  }
}

export function rowConstructor(accessor: Accessor): FilledRow | undefined {
  if (!compiled.has(accessor)) compiled.set(accessor, compileRow(accessor));
  return compiled.get(accessor);
}

/**
 * Spells the columns out as a constructor of the accessor's rows. It sets each field once, where
 * `new` and `init` go through four classes and set it twice. Only the names in our row classes go
 * into that code. None for an accessor with fields of its own, or on a page that may not make code.
 */
function compileRow(accessor: Accessor): FilledRow | undefined {
  const columns = columnsOf(accessor);
  if (Object.keys(new accessor()).length > columns.length) return undefined;
  const source = columns.map((column, i) => `this.${column} = cells[${i}];`).join("");
  try {
    const Row = new Function("cells", `"use strict"; ${source}`);
    Row.prototype = accessor.prototype;
    return Row as FilledRow;
  } catch (failure) {
    if (failure instanceof SyntaxError) throw failure;
    return undefined;
  }
}
