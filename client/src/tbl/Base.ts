import type { Cell } from "./cells";
import type { Dictionary } from "./Dictionary";

export type RowClass<R extends Base = Base> = new () => R;

const columnsByClass = new Map<unknown, readonly string[]>();

/** The base of every row class. The fields of a row class are its sheet's columns, in order. */
export class Base {
  /** Copies cell i into column i, as it is: a list stays the very list of the data. */
  init(obj: readonly Cell[], dic?: Dictionary): void {
    columnsOf(this.constructor as RowClass).forEach((column, i) => {
      (this as object as Record<string, Cell>)[column] = obj[i];
    });
    if (dic) this.enterInto(dic);
  }

  /** An accessor files the filled row under its keys. */
  enterInto(_dic: Dictionary): void {}

  /** An accessor's turn, once the row is filled and entered: derived fields, indexes, maximums. */
  onLoad(): void {}
}

/** The columns of a row class or of its accessor; fields that an accessor adds are none of them. */
export function columnsOf(kind: RowClass): readonly string[] {
  let columns = columnsByClass.get(kind);
  if (!columns) {
    const parent = Object.getPrototypeOf(kind) as RowClass;
    columns = parent === Base ? Object.keys(new kind()) : columnsOf(parent);
    columnsByClass.set(kind, columns);
  }
  return columns;
}
