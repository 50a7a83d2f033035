import { CollectionDeckData } from "../../../../message/game/CollectionMsg";
import { deckSide } from "./slots";

export enum BagGridState {
  LOCKED = 0,
  UNLOCKED = 1,
  OCCUPIED = 2,
}

/** A cell of the deck. The ids are there only while something covers it. */
export interface BagGrid {
  state: BagGridState;
  cfgId?: number;
  instanceId?: string;
}

/** A collectible on the board. `x` and `y` are its upper left cell, once it is placed. */
export interface BagItem {
  instanceId: string;
  cfgId: number;
  width: number;
  height: number;
  x?: number;
  y?: number;
}

/** The deck as a board: which cells are free, and what lies where. Nothing is ever turned. */
export class VQBagData {
  line = 0;
  column = 0;
  _unlockedCount = 0;

  private _items = new Map<string, BagItem>();
  private grid: BagGrid[][] = [];

  constructor(private readonly deck: () => CollectionDeckData) {}

  /** An empty board, as large and as open as the deck is. */
  init(): void {
    const { stage, gridBitmap } = this.deck();
    this.line = this.column = deckSide(stage);
    this._unlockedCount = 0;
    this._items = new Map();
    this.grid = Array.from({ length: this.line }, (_, y) =>
      Array.from({ length: this.column }, (__, x) => ({
        state: CollectionDeckData.isOpen(gridBitmap, x, y)
          ? BagGridState.UNLOCKED
          : BagGridState.LOCKED,
      })),
    );
  }

  get items(): BagItem[] {
    return [...this._items.values()];
  }

  getGridData(): BagGrid[][] {
    return this.grid;
  }

  getGrid(x: number, y: number): BagGrid | undefined {
    return this.grid[y]?.[x];
  }

  getItem(instanceId: string): BagItem | undefined {
    return this._items.get(instanceId);
  }

  getItemAt(x: number, y: number): BagItem | undefined {
    return this._items.get(this.getGrid(x, y)?.instanceId ?? "");
  }

  unlockGrid(x: number, y: number): boolean {
    const cell = this.getGrid(x, y);
    if (cell?.state !== BagGridState.LOCKED) return false;
    cell.state = BagGridState.UNLOCKED;
    this._unlockedCount++;
    return true;
  }

  canPlaceItem(
    { width, height }: Pick<BagItem, "width" | "height">,
    x: number,
    y: number,
  ): boolean {
    for (let line = y; line < y + height; line++)
      for (let column = x; column < x + width; column++)
        if (this.getGrid(column, line)?.state !== BagGridState.UNLOCKED) return false;
    return true;
  }

  placeItem(item: BagItem, x: number, y: number): boolean {
    if (this._items.has(item.instanceId) || !this.canPlaceItem(item, x, y)) return false;
    const { instanceId, cfgId, width, height } = item;
    for (const [column, line] of cellsOf(x, y, width, height))
      this.grid[line][column] = { state: BagGridState.OCCUPIED, cfgId, instanceId };
    this._items.set(instanceId, Object.assign(item, { x, y }));
    return true;
  }

  removeItem(instanceId: string): boolean {
    const item = this._items.get(instanceId);
    if (item?.x === undefined || item.y === undefined) return false;
    for (const [column, line] of cellsOf(item.x, item.y, item.width, item.height)) {
      const cell = this.grid[line][column];
      cell.state = BagGridState.UNLOCKED;
      delete cell.cfgId;
      delete cell.instanceId;
    }
    return this._items.delete(instanceId);
  }

  /** Its own cells do not stand in its way. */
  canMoveItem(instanceId: string, x: number, y: number): boolean {
    const item = this._items.get(instanceId);
    if (!item) return false;
    return cellsOf(x, y, item.width, item.height).every(([column, line]) => {
      const cell = this.getGrid(column, line);
      return cell?.state === BagGridState.UNLOCKED || cell?.instanceId === instanceId;
    });
  }

  moveItem(instanceId: string, x: number, y: number): boolean {
    if (!this.canMoveItem(instanceId, x, y)) return false;
    const item = this._items.get(instanceId);
    if (!item) return false;
    this.removeItem(instanceId);
    return this.placeItem(item, x, y);
  }

  /** Whatever lies there. */
  isOpen(x: number, y: number, width: number, height: number): boolean {
    return cellsOf(x, y, width, height).every(
      ([column, line]) => (this.getGrid(column, line)?.state ?? 0) !== BagGridState.LOCKED,
    );
  }

  /** Each once, in the order in which they are met line by line. */
  getItemsInRect(x: number, y: number, width: number, height: number): BagItem[] {
    const met = cellsOf(x, y, width, height).flatMap(
      ([column, line]) => this.getItemAt(column, line) ?? [],
    );
    return [...new Set(met)];
  }

  /** The first free place of this size, line by line. */
  findPlace(width: number, height: number): [x: number, y: number] | undefined {
    for (let y = 0; y < this.line; y++)
      for (let x = 0; x < this.column; x++)
        if (this.canPlaceItem({ width, height }, x, y)) return [x, y];
    return undefined;
  }
}

function cellsOf(x: number, y: number, width: number, height: number): [x: number, y: number][] {
  const cells: [number, number][] = [];
  for (let line = y; line < y + height; line++)
    for (let column = x; column < x + width; column++) cells.push([column, line]);
  return cells;
}
