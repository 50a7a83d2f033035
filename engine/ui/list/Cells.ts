import type { Rectangle } from "../../core";
import type { BoxLayout, Slot } from "../layout";
import type { PackageItem } from "../packages";
import type { Size } from "../placement";
import type { UIObject } from "../UIObject";
import type { CellPool } from "./CellPool";
import type { UIScrollable } from "./UIScrollable";

/** What the two ways of holding cells need of their list. */
export interface CellHost<Cell extends UIObject> {
  readonly list: UIScrollable;
  readonly pool: CellPool<Cell>;
  linesAFrame(): number;
  kindAt(index: number): PackageItem;
  render(index: number, cell: Cell): void;
  /** The list's layout at a width, with as many columns of `cellWidth` as fit where none are declared. */
  boxAt(width: number | undefined, cellWidth: () => number): BoxLayout;
  setContentSize(width: number, height: number): void;
  invalidate(): void;
}

/** How a list holds its cells: one for each item, or only those in view. */
export interface Cells<Cell extends UIObject> {
  readonly count: number;
  /** Also draws the items anew. */
  setCount(count: number): void;
  /** The cells that exist, with their items' indexes, in order. */
  entries(): [index: number, cell: Cell][];
  /** The size of the first `count` items, padding included. */
  measure(width: number | undefined, count: number): Size;
  slots(width: number, height: number): [Cell, Slot][];
  /** Runs when the list's size is final, or its content has changed. */
  arranged(width: number, height: number): void;
  scrolled(): void;
  /** Where an item lies in the content; asked again while the list scrolls there. */
  areaOf(index: number): () => Rectangle;
}
