import {
  type Callback,
  callGuarded,
  clamp,
  clock,
  type Owner,
  Rectangle,
  runCallback,
} from "../../core";
import type { DisplayNode } from "../../display/DisplayNode";
import { isSecondTap } from "../../display/TapJudge";
import { NodeEvent } from "../../display/NodeEvent";
import type { Pointer } from "../../display/Pointer";
import type { Make } from "../declare";
import type { BoxLayout, Slot } from "../layout";
import { sides, type Size } from "../placement";
import { UIButton } from "../UIButton";
import { UIObject } from "../UIObject";
import { type CellKind, CellPool } from "./CellPool";
import type { CellHost, Cells } from "./Cells";
import { ListEvent } from "./ListEvent";
import { PlainCells } from "./PlainCells";
import { UIScrollable } from "./UIScrollable";
import { VirtualCells } from "./VirtualCells";

/** So much of a cut neighbour tells that a row goes on to the side. */
const GLIMPSE = 0.35;

export type SelectionMode = "single" | "multiple" | "none";

/** What lay under a finger when it came down. */
interface Aim {
  x: number;
  y: number;
  time: number;
  item: unknown;
  index: number;
  /** The list's. */
  count: number;
}

/** Cells in a column, a row or a grid (`columns` 0: as many as fit), drawn by a renderer. */
export class UIList<Cell extends UIObject = UIObject> extends UIScrollable {
  /** Off: it neither scrolls nor clips. */
  scroll = true;
  /** Cells that are buttons show the selection. Left open, it is single and only radio buttons show it. */
  selection: SelectionMode | undefined = undefined;
  /** A virtual list of many heavy cells grows by so many lines a frame until it fills its view. */
  linesAFrame = Infinity;
  /** Names the kind of cell for an item; without it, all are of the first kind. */
  itemProvider: ((index: number) => CellKind) | undefined = undefined;

  private renderer: Callback<[number, UIObject]> | undefined = undefined;
  private readonly pool: CellPool<Cell>;
  private holder: Cells<Cell>;
  private selected: number[] = [];
  /** The records that `setData` was given last, as they were then. */
  private given: readonly unknown[] = [];
  private aim: Aim | undefined = undefined;
  /** What the list has been scrolled to by `leadTo`. */
  private led: unknown = undefined;

  constructor(kinds: readonly Make[]) {
    super();
    this.on(NodeEvent.DOWN, this, this.onPress);
    this.layout = "column";
    this.pool = new CellPool(kinds);
    this.holder = new PlainCells(this.asHost());
  }

  /** Draws one item. Cells are reused: it sets all that any item may have changed. */
  get itemRenderer(): Callback<[index: number, cell: never]> | undefined {
    return this.renderer;
  }
  set itemRenderer(renderer: Callback<[index: number, cell: Cell]> | undefined) {
    this.renderer = renderer as Callback<[number, UIObject]> | undefined;
  }

  /** Setting it draws all cells anew: a plain list's at once, a virtual list's when they are needed. */
  get numItems(): number {
    return this.holder.count;
  }
  set numItems(count: number) {
    if (this.destroyed) return;
    const whole = count > 0 ? Math.floor(count) : 0;
    this.selected = this.selected.filter((index) => index < whole);
    this.holder.setCount(whole);
  }

  get isVirtual(): boolean {
    return this.holder instanceof VirtualCells;
  }

  get columnGap(): number {
    return this.gap;
  }
  set columnGap(gap: number) {
    this.gap = gap;
  }

  /** The cells that exist, in the order of their items. */
  get cells(): Cell[] {
    return this.entries().map(([, cell]) => cell);
  }

  /** -1 for none. Setting it raises no event; a tap that changes it raises `CHANGED`. */
  get selectedIndex(): number {
    return this.selected[0] ?? -1;
  }
  set selectedIndex(index: number) {
    this.selectedIndexes = [index];
  }

  /** In the order in which they were selected. */
  get selectedIndexes(): readonly number[] {
    return this.selected;
  }
  set selectedIndexes(indexes: readonly number[]) {
    const count = this.numItems;
    this.selected = [...new Set(indexes)].filter((index) => index >= 0 && index < count);
    for (const [index, cell] of this.holder.entries()) this.showSelection(index, cell);
  }

  /** The first item of which anything is in view; -1 in an empty list. */
  get firstItemInView(): number {
    const { posX, posY } = this.scrollPane;
    const seen = ([, cell]: [number, Cell]) =>
      cell.visible && cell.x + cell.actualWidth > posX && cell.y + cell.actualHeight > posY;
    return this.entries().find(seen)?.[0] ?? -1;
  }

  override get numChildren(): number {
    if (this.isBehind) this.sync();
    return super.numChildren;
  }

  /** The cells are yet to follow a change of the items. */
  protected get isBehind(): boolean {
    return this.holder instanceof VirtualCells && this.holder.isBehind;
  }

  override getChildAt(index: number): Cell {
    if (this.isBehind) this.sync();
    return super.getChildAt(index) as Cell;
  }

  /** From now on only the cells in view exist. A looping list has no ends. */
  setVirtual(loop = false): void {
    const { horizontal, vertical } = this.scrollPane;
    const axis = this.layout === "row" ? horizontal : vertical;
    if (this.isVirtual && (axis.endless || !loop)) return;
    const count = this.numItems;
    for (const [, cell] of this.holder.entries()) this.pool.give(cell);
    axis.endless = loop;
    this.holder = new VirtualCells(this.asHost(), loop);
    this.holder.setCount(count);
  }

  /**
   * Shows `items` as they are now, through `render` or else the list's renderer; `data` holds them.
   * What comes or goes ahead of the rows in view leaves these in their place.
   */
  setData<T>(items: readonly T[], render?: (item: T, cell: Cell, index: number) => unknown): void {
    const records = items.map(recordOf);
    const stay = this.keepingPlace(records);
    this.data = items;
    // A virtual list draws later, when the caller's array may have changed.
    const shown = [...items];
    this.given = records;
    if (render) this.itemRenderer = (index, cell) => render(shown[index], cell, index);
    this.numItems = items.length;
    stay?.();
  }

  /** Draws the cells anew, of a plain list too. */
  refreshVirtualList(): void {
    this.holder.setCount(this.numItems);
  }

  /** Nothing for an item of a virtual list that is out of view. */
  cellAt(index: number): Cell | undefined {
    return this.entries().find(([item]) => item === index)?.[1];
  }

  /** The item of a cell, or of anything inside one; -1 for none. */
  indexOfCell(node: DisplayNode): number {
    return this.entries().find(([, cell]) => cell.contains(node))?.[0] ?? -1;
  }

  childIndexToItemIndex(childIndex: number): number {
    return this.entries()[childIndex]?.[0] ?? -1;
  }

  itemIndexToChildIndex(index: number): number {
    return this.entries().findIndex(([item]) => item === index);
  }

  /** Appends a cell to a plain list, without the renderer. */
  addItemFromPool(kind?: CellKind): Cell {
    if (this.isVirtual) throw new Error(`"${this.name}" is virtual: set its numItems`);
    return this.addChild(this.pool.take(this.pool.resolve(kind)));
  }

  removeChildToPool(cell: Cell): void {
    if (this.isVirtual) throw new Error(`"${this.name}" is virtual: set its numItems`);
    if (cell.parent === this) this.pool.give(cell);
  }

  removeChildrenToPool(): void {
    this.numItems = 0;
  }

  onClickItem(
    caller: Owner,
    listener: (cell: Cell, index: number, pointer: Pointer) => unknown,
  ): this {
    return this.on(ListEvent.CLICK_ITEM, caller, listener);
  }

  /** Brings an item into view by the shortest way, or makes it the `first` one in view. */
  scrollToView(index: number, animated = false, first = false): void {
    const item = clamp(index, 0, this.numItems - 1);
    if (this.holder instanceof VirtualCells && !animated)
      this.holder.startAt(item, () => this.sync());
    else this.sync();
    if (this.numItems === 0) return;
    const area = this.holder.areaOf(item);
    const [top, right, bottom, left] = sides(this.padding);
    const padded = () => {
      const { x, y, width, height } = area();
      const beside = first ? 0 : this.glimpse(width);
      const fullWidth = width + left + right + 2 * beside;
      return new Rectangle(x - left - beside, y - top, fullWidth, height + top + bottom);
    };
    this.scrollPane.scrollToView(padded, animated, first);
  }

  /**
   * As `scrollToView`, once for each `subject` while the list is on stage: whoever draws it anew leaves it
   * where the player has scrolled it since.
   */
  leadTo(index: number, subject: unknown = index, animated = false, first = false): void {
    if (index < 0 || this.numItems === 0 || this.led === subject) return;
    if (this.led === undefined) this.once(NodeEvent.REMOVED, this, () => (this.led = undefined));
    this.led = subject;
    this.scrollToView(index, animated, first);
  }

  /** Takes the height (a row: the width) that shows its first `count` items. */
  resizeToFit(count = this.numItems, least = 0): void {
    this.sync();
    const size = this.holder.measure(this.width, Math.min(count, this.numItems));
    if (this.layout === "row") this.width = Math.max(least, size.width);
    else this.height = Math.max(least, size.height);
  }

  override dispose(): void {
    super.dispose();
    this.pool.dispose();
  }

  protected render(index: number, cell: Cell): void {
    runCallback(this.renderer, index, cell);
  }

  protected kindAt(index: number): CellKind | undefined {
    return this.itemProvider?.(index);
  }

  /** What is known of an item, to tell it from others. */
  protected itemAt(index: number): unknown {
    return this.given[index];
  }

  protected itemTapped(cell: Cell, index: number, pointer: Pointer): void {
    const had = this.selected.includes(index);
    if (this.selection === "multiple") {
      this.selectedIndexes = had
        ? this.selected.filter((at) => at !== index)
        : [...this.selected, index];
    } else if (this.selection !== "none") this.selectedIndex = index;
    if (had !== this.selected.includes(index)) this.event(NodeEvent.CHANGED, this);
    this.event(ListEvent.CLICK_ITEM, [cell, index, pointer]);
  }

  protected override measure(width: number | undefined): Size {
    return this.holder.measure(width, this.holder.count);
  }

  protected override laysOut(): boolean {
    return true;
  }

  protected override childSlots(): [UIObject, Slot][] {
    return this.holder.slots(this._width, this._height);
  }

  protected override arranged(): void {
    const { horizontal, vertical } = this.scrollPane;
    horizontal.enabled = this.scroll && this.layout === "row";
    vertical.enabled = this.scroll && this.layout !== "row";
    this.holder.arranged(this._width, this._height);
  }

  protected override scrolled(x: number, y: number): void {
    super.scrolled(x, y);
    this.holder.scrolled();
  }

  protected override childrenChanged(child: DisplayNode): void {
    if (!(child instanceof UIObject)) return;
    if (child.parent === this) child.on(NodeEvent.CLICK, this, this.onCellClick, [child]);
    else child.off(NodeEvent.CLICK, this, this.onCellClick);
    this.invalidate();
  }

  protected override tellsTaps(_cell: UIObject): boolean {
    if (this.hasListener(ListEvent.CLICK_ITEM) || this.hasListener(NodeEvent.CHANGED)) return true;
    if (this.listensFor(NodeEvent.CLICK) || this.listensFor(NodeEvent.DOWN)) return true;
    return this.selection !== undefined && this.selection !== "none";
  }

  /** At its top a list shows what is new, and in another order it is another list. */
  private keepingPlace(items: readonly unknown[]): (() => void) | undefined {
    const { given, scrollPane } = this;
    const { vertical } = scrollPane;
    if (vertical.pos <= 0 || vertical.endless || given.length === 0) return undefined;
    const first = this.firstItemInView;
    const item = given[first];
    const at = typeof item === "object" ? items.indexOf(item) : -1;
    // Two rows may wrap the same record.
    const isOne = at >= 0 && items.lastIndexOf(item) === at;
    const isBeside = [-1, 1].some((by) => items[at + by] === given[first + by]);
    const isMoved = isOne && items[first] !== item && isBeside;
    if (!isMoved) return undefined;
    const before = vertical.pos - this.holder.areaOf(first)().y;
    return () => {
      // A virtual one draws nothing yet: it would hold the lines in place that its cells had.
      if (!this.isVirtual) this.sync();
      scrollPane.shift(0, before + this.holder.areaOf(at)().y - vertical.pos);
      this.invalidate();
    };
  }

  /** How much of its neighbours shows beside the cell of a row, which itself stays whole. */
  private glimpse(width: number): number {
    if (this.layout !== "row") return 0;
    const [, right, , left] = sides(this.padding);
    return clamp((this.width - width - left - right) / 2, 0, width * GLIMPSE);
  }

  private entries(): [number, Cell][] {
    if (this.destroyed) return [];
    this.sync();
    return this.holder.entries();
  }

  /**
   * A row that goes while it is tapped lets the next one move up under the finger: that one is not
   * meant, nor is it by the second half of a double tap.
   */
  private onPress(pointer: Pointer): void {
    const { stageX: x, stageY: y } = pointer;
    const { elapsed: time } = clock;
    const { aim } = this;
    if (!aim || !isSecondTap(aim, { x, y }, time - aim.time)) {
      const index = this.indexOfCell(pointer.target);
      this.aim = { x, y, time, index, item: this.itemAt(index), count: this.numItems };
    }
    pointer.follow(this, undefined, (end) => {
      if (this.aim && this.hasMoved(this.aim, end.target)) end.cancelClick();
    });
  }

  private hasMoved({ item, index, count }: Aim, under: DisplayNode): boolean {
    if (typeof item === "object" && this.itemAt(this.indexOfCell(under)) === item) return false;
    const isElsewhere = this.given[index] !== item && this.given.includes(item);
    return isElsewhere || this.numItems < count;
  }

  private onCellClick(cell: Cell, pointer: Pointer): void {
    const index = this.indexOfCell(cell);
    if (index < 0) return;
    if (this.hasListener(ListEvent.CLICK_ITEM)) {
      if (!pointer.answer(cell)) return;
      cell.soundTap();
    }
    this.itemTapped(cell, index, pointer);
  }

  private showSelection(index: number, cell: Cell): void {
    if (!(cell instanceof UIButton) || this.selection === "none") return;
    if (this.selection || cell.mode === "radio") cell.selected = this.selected.includes(index);
  }

  private boxAt(width: number | undefined, cellWidth: () => number): BoxLayout {
    const { layout, gap, lineGap, padding, align, justify } = this;
    const box = { layout, gap, lineGap, padding, align, justify, columns: 1 };
    if (layout === "column") return { ...box, gap: lineGap ?? gap };
    if (layout !== "grid") return box;
    if (this.columns > 0) return { ...box, columns: this.columns };
    const [, right, , left] = sides(padding);
    const room = (width ?? Infinity) - left - right + gap + 0.01;
    const fit = Math.floor(room / Math.max(1, cellWidth() + gap));
    return { ...box, columns: Math.max(1, width === undefined ? this.holder.count : fit) };
  }

  private asHost(): CellHost<Cell> {
    return {
      list: this,
      pool: this.pool,
      linesAFrame: () => this.linesAFrame,
      kindAt: (index) => this.pool.resolve(this.kindAt(index)),
      render: (index, cell) => {
        this.showSelection(index, cell);
        callGuarded(`renderer of "${this.name}"`, this.render, this, [index, cell]);
      },
      boxAt: (width, cellWidth) => this.boxAt(width, cellWidth),
      setContentSize: (width, height) => this.setContentSize(width, height),
      invalidate: () => this.invalidate(),
    };
  }
}

/** Views wrap their rows anew at each redraw, `{ row, state }`: only what is wrapped tells one from another. */
function recordOf(item: unknown): unknown {
  if (typeof item !== "object" || item === null) return item;
  if (Object.getPrototypeOf(item) !== Object.prototype) return item;
  const isRecord = (value: unknown) => typeof value === "object" && !Array.isArray(value) && value;
  return Object.values(item).find(isRecord) ?? item;
}
