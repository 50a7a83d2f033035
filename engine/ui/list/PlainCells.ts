/*
 * Keeps a list's cells as its real children, so the count and the item order are read from the
 * child list each time and not stored. `setCount` matches the children to the items and draws
 * them. `slots` then plans their places and keeps both these and the content size, which
 * `arranged` and `areaOf` read afterwards, so it has to run before them.
 */
import { Rectangle } from "../../core";
import { type BoxLayout, type Plan, plan, type Slot } from "../layout";
import type { Size } from "../placement";
import { UIObject } from "../UIObject";
import type { CellHost, Cells } from "./Cells";

/** One cell for each item: the list's children are its items. A hidden cell takes no room. */
export class PlainCells<Cell extends UIObject> implements Cells<Cell> {
  private content: Size = { width: 0, height: 0 };
  private places = new Map<Cell, Slot>();

  constructor(private readonly host: CellHost<Cell>) {}

  get count(): number {
    return this.cells.length;
  }

  private get cells(): Cell[] {
    return this.host.list.children.filter((child): child is Cell => child instanceof UIObject);
  }

  setCount(count: number): void {
    const { list, pool } = this.host;
    const cells = this.cells;
    // After the splice `cells` holds at most `count` entries, so the loop below only replaces or
    // appends.
    for (const surplus of cells.splice(count).reverse()) pool.give(surplus);
    for (let index = 0; index < count; index++) {
      const kind = this.host.kindAt(index);
      const old = cells.at(index);
      // A cell whose kind the pool doesn't know counts as fitting and stays.
      if (old && (pool.kindOf(old) ?? kind) === kind) continue;
      if (old) pool.give(old);
      cells[index] = list.addChildAt(pool.take(kind), index);
    }
    // A renderer may set another count, or close the view.
    cells.forEach((cell, index) => cell.parent === list && this.host.render(index, cell));
  }

  entries(): [number, Cell][] {
    return [...this.cells.entries()];
  }

  /**
   * Hidden cells count towards `count` but add no size: with 3 and the second hidden, two cells
   * are measured.
   */
  measure(width: number | undefined, count: number): Size {
    const cells = this.cells.slice(0, count).filter(takesRoom);
    return openPlan(this.boxFor(cells, width), cells, width, this.host.list.placement.height);
  }

  slots(width: number, height: number): [Cell, Slot][] {
    const all = this.cells;
    const cells = all.filter(takesRoom);
    const box = this.boxFor(cells, width);
    const open = (this.content = openPlan(box, cells, width, height));
    // Cells that leave room are spread in it as `justify` says.
    const fits = open.width <= width && open.height <= height;
    // A column 120 high in a view of 300 is planned again with both sides fixed; `content` stays
    // 120.
    const { slots } = fits && box.layout !== "grid" ? plan(box, cells, width, height) : open;
    this.places = new Map(cells.map((cell, at) => [cell, slots[at]]));
    return all.map((cell) => [cell, this.places.get(cell) ?? { x: NaN, y: NaN, ...cell.wanted() }]);
  }

  arranged(): void {
    this.host.setContentSize(this.content.width, this.content.height);
  }

  scrolled(): void {}

  /**
   * The place is read once, at the call; a hidden cell or an index out of range gives an empty
   * rectangle at 0, 0.
   */
  areaOf(index: number): () => Rectangle {
    const { x = 0, y = 0, width = 0, height = 0 } = this.places.get(this.cells[index]) ?? {};
    return () => new Rectangle(x, y, width, height);
  }

  private boxFor(cells: Cell[], width: number | undefined): BoxLayout {
    return this.host.boxAt(width, () => Math.max(0, ...cells.map((cell) => cell.wanted().width)));
  }
}

/** The plan with the scrolling side left open. */
function openPlan(box: BoxLayout, cells: UIObject[], width?: number, height?: number): Plan {
  return box.layout === "row" ? plan(box, cells, undefined, height) : plan(box, cells, width);
}

function takesRoom(cell: UIObject): boolean {
  return cell.container.visible || cell.placement.keepRoom === true;
}
