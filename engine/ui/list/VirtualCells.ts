import { Rectangle, timer, wrap } from "../../core";
import { stage } from "../../display/stage";
import { type BoxLayout, type Plan, plan, type Slot } from "../layout";
import { sides, type Size } from "../placement";
import type { UIObject } from "../UIObject";
import type { CellHost, Cells } from "./Cells";
import { LineIndex } from "./LineIndex";

const MOST_PASSES = 12; // new rows move the view, which shows new rows; it settles in two or three

/**
 * Only the lines in view have cells, which are reused as the list scrolls. A line is a row of a
 * column or grid, or one cell of a row. A looping list's lines run on in both directions.
 */
export class VirtualCells<Cell extends UIObject> implements Cells<Cell> {
  count = 0;

  private readonly index = new LineIndex();
  private readonly lines = new Map<number, Cell[]>();
  /** Cells that are still children but belong to no line; only during a fill. */
  private readonly loose = new Set<Cell>();
  /** Lines whose cells show the items as they now are. */
  private readonly drawn = new Set<number>();
  private box: BoxLayout | undefined;
  private view: Size = { width: 0, height: 0 };
  /** A cell's size before anything is drawn in it. */
  private sample: Size | undefined;
  private filling = false;
  /** The item that is to be in view once the first line has told how long lines are. */
  private startItem: number | undefined;
  /** How many times the list has been granted another `linesAFrame`. */
  private portions = 1;

  constructor(
    private readonly host: CellHost<Cell>,
    loops: boolean,
  ) {
    this.index.loops = loops;
  }

  /** The cells do not show the count that was set last. */
  get isBehind(): boolean {
    return !this.filling && this.drawn.size === 0 && this.count + this.lines.size > 0;
  }

  private get sideways(): boolean {
    return this.host.list.layout === "row";
  }

  private get perLine(): number {
    return this.box?.columns ?? 1;
  }

  /** The part of the lines that is in view, from the first line's start. */
  private get window(): { from: number; to: number } {
    const { scrollPane, padding } = this.host.list;
    const [top, , , left] = sides(padding);
    const from = this.sideways ? scrollPane.horizontal.pos - left : scrollPane.vertical.pos - top;
    return { from, to: from + (this.sideways ? this.view.width : this.view.height) };
  }

  setCount(count: number): void {
    this.count = count;
    this.drawn.clear();
    this.host.invalidate();
  }

  entries(): [number, Cell][] {
    return [...this.lines]
      .sort(([a], [b]) => a - b)
      .flatMap(([line, cells]) =>
        cells.map((cell, column): [number, Cell] => [this.firstItemOf(line) + column, cell]),
      );
  }

  measure(width: number | undefined, count: number): Size {
    const { sample = { width: 0, height: 0 }, sideways } = this;
    const box = this.boxAt(width);
    const [top, right, bottom, left] = sides(box.padding);
    const lines = Math.ceil(count / box.columns);
    const gap = gapOf(box);
    const known = this.index.isMeasured && box.columns === this.perLine;
    const usual = sideways ? sample.width : sample.height;
    const all = Math.max(0, (known ? this.index.startOf(lines) : lines * (usual + gap)) - gap);
    // Without a size of its own it still does not outgrow the screen.
    const along = Math.min(all, sideways ? stage.width : stage.height);
    const across = sideways ? sample.height : box.columns * (sample.width + box.gap) - box.gap;
    return {
      width: left + right + (sideways ? along : across),
      height: top + bottom + (sideways ? across : along),
    };
  }

  slots(): [Cell, Slot][] {
    const [top, , , left] = sides(this.host.list.padding);
    return [...this.lines].flatMap(([line, cells]) => {
      const start = this.index.startOf(line);
      return this.planLine(cells).slots.map((slot, column): [Cell, Slot] => {
        slot.x += left + (this.sideways ? start : 0);
        slot.y += top + (this.sideways ? 0 : start);
        return [cells[column], slot];
      });
    });
  }

  arranged(width: number, height: number): void {
    if (this.filling) return;
    const resized = width !== this.view.width || height !== this.view.height;
    this.view = { width, height };
    this.fill(resized);
  }

  scrolled(): void {
    if (this.filling || this.count === 0) return;
    const { from, to } = this.window;
    const first = this.index.lineAt(from);
    const last = this.index.lineAt(to);
    const same =
      this.drawn.has(first) && this.drawn.has(last) && this.lines.size === last - first + 1;
    if (!same) this.fill(false);
  }

  /** Lets `sync` fill a list that has drawn nothing yet at this item: what lies before is not drawn. */
  startAt(item: number, sync: () => void): void {
    this.startItem = item;
    sync();
    this.startItem = undefined;
  }

  areaOf(item: number): () => Rectangle {
    const { index } = this;
    let line = Math.floor(item / this.perLine);
    // Of a looping list's repetitions, the nearest.
    if (index.loops && index.lap > 0) {
      line += Math.round((this.window.from - index.startOf(line)) / index.lap) * index.count;
    }
    const [top, , , left] = sides(this.host.list.padding);
    return () =>
      this.sideways
        ? new Rectangle(left + index.startOf(line), 0, index.sizeOf(line), 0)
        : new Rectangle(0, top + index.startOf(line), 0, index.sizeOf(line));
  }

  private boxAt(width: number | undefined): BoxLayout {
    return this.host.boxAt(width, () => this.sample?.width ?? 0);
  }

  private firstItemOf(line: number): number {
    return wrap(line, Math.max(1, this.index.count)) * this.perLine;
  }

  private planLine(cells: Cell[]): Plan {
    const box = this.box ?? this.boxAt(this.view.width);
    const [top, right, bottom, left] = sides(box.padding);
    const bare = { ...box, padding: 0 };
    return this.sideways
      ? plan(bare, cells, undefined, Math.max(0, this.view.height - top - bottom))
      : plan(bare, cells, Math.max(0, this.view.width - left - right));
  }

  private fill(resized: boolean): void {
    let changed = resized;
    this.filling = true;
    try {
      // Without a sample the list had no size to tell; it is filled once it has.
      if (this.takeSample()) changed = true;
      else {
        for (let pass = 0; pass < MOST_PASSES && this.fillOnce(); pass++) changed = true;
      }
    } finally {
      for (const cell of this.loose) this.host.pool.give(cell);
      this.loose.clear();
      this.filling = false;
    }
    if (changed) this.host.invalidate();
  }

  private readonly fillOn = (): void => {
    this.portions++;
    this.fill(false);
  };

  private takeSample(): boolean {
    if (this.sample || this.count === 0) return false;
    const { pool } = this.host;
    const cell = pool.take(this.host.kindAt(0));
    this.sample = cell.wanted();
    pool.give(cell);
    return true;
  }

  /** Gives cells to the lines in view and measures them. True when that changed anything. */
  private fillOnce(): boolean {
    const { index, lines } = this;
    let changed = this.followList();
    const shownFirst = Math.min(...this.drawn);
    const first = index.lineAt(this.window.from);
    const expectedLast = index.lineAt(this.window.to);
    // Lines that come in ahead of those on screen must not push them.
    const anchor = first < shownFirst && shownFirst <= expectedLast ? shownFirst : first;
    this.loosen((line) => line < first || line > expectedLast || index.count === 0);

    let line = first;
    for (; this.reaches(line, first); line++) {
      if (line - first >= this.portions * this.host.linesAFrame()) {
        timer.frameOnce(1, this.host.list, this.fillOn);
        break;
      }
      if (!this.drawn.has(line)) {
        this.draw(line);
        changed = true;
      }
      // A renderer may set another count, or close the view.
      const cells = this.drawn.has(line) && lines.get(line);
      if (!cells || this.host.list.destroyed) return false;
      const { width, height } = this.planLine(cells);
      const isFirstMeasure = !index.isMeasured;
      const anchorStart = index.startOf(anchor);
      // A line without a size would never fill the view.
      const growth = index.measured(line, Math.max(1, this.sideways ? width : height));
      // Only now can it be told which lines are in view.
      if (isFirstMeasure) {
        this.moveToStart();
        return true;
      }
      if (growth === 0) continue;
      changed = true;
      this.shift(index.startOf(anchor) - anchorStart);
    }
    this.loosen((other) => other >= line);
    return changed;
  }

  /** Takes over the list's layout and count, and tells it the length of the content. */
  private followList(): boolean {
    const { index, view } = this;
    const box = this.boxAt(view.width);
    const regrouped = box.columns !== this.perLine;
    const lineCount = Math.ceil(this.count / box.columns);
    if (index.loops && index.lap > 0 && lineCount !== index.count) {
      // Back into the first lap, where another count leaves the lines in their places.
      this.shift(-Math.floor(this.window.from / index.lap) * index.lap);
      this.loosen(() => true);
    }
    if (regrouped || this.count === 0) {
      this.loosen(() => true);
      index.forget();
    }
    const changed = regrouped || index.gap !== gapOf(box);
    this.box = box;
    index.gap = gapOf(box);
    index.count = lineCount;

    const [top, right, bottom, left] = sides(box.padding);
    if (this.sideways) this.host.setContentSize(left + index.length + right, view.height);
    else this.host.setContentSize(view.width, top + index.length + bottom);
    return changed;
  }

  private moveToStart(): void {
    const { index, startItem, sideways, view } = this;
    if (startItem === undefined || index.loops) return;
    const [top, right, bottom, left] = sides(this.host.list.padding);
    const line = Math.floor(startItem / this.perLine);
    const start = index.startOf(line);
    const end = start + index.sizeOf(line) + (sideways ? left + right : top + bottom);
    const { horizontal, vertical } = this.host.list.scrollPane;
    const pos = Math.min(start, Math.max(0, end - (sideways ? view.width : view.height)));
    this.shift(pos - (sideways ? horizontal : vertical).pos);
  }

  private shift(by: number): void {
    this.host.list.scrollPane.shift(this.sideways ? by : 0, this.sideways ? 0 : by);
  }

  private reaches(line: number, first: number): boolean {
    const { index } = this;
    if (index.count === 0 || (!index.loops && line >= index.count)) return false;
    return line === first || index.startOf(line) <= this.window.to;
  }

  private loosen(matches: (line: number) => boolean): void {
    for (const [line, cells] of this.lines) {
      if (!matches(line)) continue;
      for (const cell of cells) this.loose.add(cell);
      this.lines.delete(line);
      this.drawn.delete(line);
    }
  }

  private draw(line: number): void {
    const { list, pool } = this.host;
    const firstItem = this.firstItemOf(line);
    const length = Math.max(0, Math.min(this.perLine, this.count - firstItem));
    const old = this.lines.get(line) ?? [];
    const cells = Array.from({ length }, (_, column) => {
      const kind = this.host.kindAt(firstItem + column);
      const fits = (cell?: Cell) => cell?.parent === list && pool.kindOf(cell) === kind;
      if (fits(old.at(column))) return old[column];
      const reused = [...this.loose].find(fits);
      return reused && this.loose.delete(reused) ? reused : pool.take(kind);
    });
    for (const cell of old) if (!cells.includes(cell)) this.loose.add(cell);
    this.lines.set(line, cells);
    this.drawn.add(line);

    // The children keep the order of their items.
    let ahead = this.lines.get(line - 1)?.at(-1);
    for (const cell of cells) {
      const own = list.getChildIndex(cell);
      const after = ahead ? list.getChildIndex(ahead) : -1;
      if (own !== after + 1) list.addChildAt(cell, own >= 0 && own < after ? after : after + 1);
      ahead = cell;
    }
    cells.forEach((cell, column) => {
      if (firstItem + column < this.count) this.host.render(firstItem + column, cell);
    });
  }
}

function gapOf(box: BoxLayout): number {
  return box.layout === "grid" ? (box.lineGap ?? box.gap) : box.gap;
}
