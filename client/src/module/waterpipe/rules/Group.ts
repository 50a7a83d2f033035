import { isTerminal, openSides, type PipeTile, PipeType, walk } from "./pipes";

/** One flow: from a source along the pipes that it reaches, with its colour. */
export class Group {
  readonly _startTile: PipeTile;
  _color: string;
  readonly _list: PipeTile[];
  readonly endTileList: PipeTile[];

  constructor(sourceTile: PipeTile) {
    this._startTile = sourceTile;
    this._color = sourceTile.color;
    this._list = this.getRoadList(sourceTile, openSides(sourceTile)[0]);
    this.endTileList = this._list.filter(({ type }) => type === PipeType.zhongdian);
  }

  /** What lies behind a side of a tile. A source has one spout: its first open side. */
  getRoadList(tile: PipeTile, side: number | undefined): PipeTile[] {
    return side === undefined ? [] : walk(tile, side).map((one) => one.tile);
  }

  includeTile(tile: PipeTile): boolean {
    return this._list.includes(tile);
  }

  isconnect(): boolean {
    return this.endTileList.length > 0;
  }

  getColor(): string {
    return this._color;
  }

  /** A later flow that reaches this one's source shares its colours; the other way round nothing merges. */
  mergeColor(other: Group): void {
    if (!other.includeTile(this._startTile)) return;
    const letters = new Set(this._color + other._color);
    this._color = other._color = [...letters].sort().join("");
  }

  startChangeColor(): void {
    const [spout] = openSides(this._startTile);
    if (spout === undefined) return;
    for (const { tile, side } of walk(this._startTile, spout))
      if (!isTerminal(tile)) tile.changeColor(this._color, side);
  }

  resetColor(): void {
    for (const tile of this._list) if (!isTerminal(tile)) tile.resetColor();
  }
}
