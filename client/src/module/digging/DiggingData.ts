import { DiggingUserData } from "../../../message/game/DiggingMsg";
import { single } from "../../single";
import { DiggingGemSpotTbl, DiggingTbl, type ItemPair } from "../../tbl";
import {
  COLUMNS,
  DiggingStatu,
  findAround,
  KEG,
  KEY_GEM,
  LOOT,
  packCell,
  ROWS,
  unpackCell,
} from "./rules/cells";

/** A find with all its cells, or one plain cell. What lies in a cell is known once it is dug. */
export class DiggingItemData {
  /** One for each of its cells, in reading order. */
  statu: DiggingStatu[] = [];
  /** A plain cell has none. */
  spotTbl: DiggingGemSpotTbl | undefined;
  /** What lies in a plain cell, 0 while it is covered. */
  content = 0;

  constructor(
    /** Its upper left cell. */
    readonly x: number,
    readonly y: number,
    /** Where its cells stand in the record. */
    readonly places: readonly number[],
  ) {}

  get isKeg(): boolean {
    return this.content === KEG;
  }

  /** Brings it up to date. Its name is given back where something new has come to light. */
  refreshStatus({ grid_arr }: DiggingUserData, isrefresh: boolean): string {
    const cells = this.places.map((at) => unpackCell(grid_arr[at] ?? 0));
    const statu = cells.map((cell) => cell.statu);
    const isNew = statu.some((one, at) => one !== this.statu[at]);
    if (!isrefresh) return isNew ? this.uuid : "";
    this.statu = statu;
    const known = cells.find(({ content }) => content > 0);
    this.spotTbl = DiggingGemSpotTbl.getCfg(known?.content ?? 0);
    this.content = this.spotTbl ? 0 : (known?.content ?? 0);
    return isNew ? this.uuid : "";
  }

  /** It held something that its digger has at once. */
  get isLoot(): boolean {
    return this.content > 0 && !this.isKeg && this.statu[0] === DiggingStatu.AWARDED;
  }

  /** Its content lies free. */
  checkIsOpen(): boolean {
    return this.statu.every((one) => one !== DiggingStatu.DEFAULT);
  }

  /** It lies free and waits to be taken. */
  get isWaiting(): boolean {
    return this.checkIsOpen() && this.statu.includes(DiggingStatu.OPEN);
  }

  private get uuid(): string {
    return `${this.x}_${this.y}`;
  }
}

/** The player's layer of the crystal mine, as the server last told it. */
export class DiggingData {
  static get ins(): DiggingData {
    return single(DiggingData);
  }

  info: DiggingUserData | undefined;
  itemArr: DiggingItemData[] = [];

  setInfo(record: DiggingUserData): void {
    const before = this.info;
    const info = (this.info = record.copyOne());
    const known = before?.level === info.level ? this.itemArr : [];
    this.itemArr = slatesOf(info, known);
    this.refreshItemData(info);
  }

  /** Gives the names of the slates on which something new has come to light. */
  refreshItemData(info: DiggingUserData, isrefresh = true): string[] {
    return this.itemArr.flatMap((slate) => slate.refreshStatus(info, isrefresh) || []);
  }

  /** The cells that nobody has dug. */
  getRemainCount(): number {
    return this.itemArr.flatMap(({ statu }) => statu).filter((one) => one === DiggingStatu.DEFAULT)
      .length;
  }

  getItemDataByPos([x, y]: readonly [number, number]): DiggingItemData | undefined {
    const isHere = x >= 0 && x < COLUMNS && y >= 0 && y < ROWS;
    return isHere ? this.itemArr.find(({ places }) => places.includes(x + COLUMNS * y)) : undefined;
  }

  /** The key is found, and there is a layer below. */
  canEnterNext(): boolean {
    const hasKey = this.itemArr.some(
      (slate) => slate.spotTbl?.gem_id === KEY_GEM && slate.checkIsOpen(),
    );
    return hasKey && (this.info?.level ?? 0) < DiggingTbl.getMaxLevel();
  }

  isDiggingAll(): boolean {
    return this.getRemainCount() === 0;
  }

  /** What lies in a plain cell of this layer. */
  lootOf({ content }: DiggingItemData): ItemPair | undefined {
    const loot = DiggingTbl.getCfg(this.info?.level ?? 0)?.other_site[content - LOOT];
    return loot && [loot[0], loot[1]];
  }

  /** A layer to look at without a server: its upper half is dug. */
  getServerTmp(): DiggingUserData {
    const [key, statue] = [101, 105];
    const dug = (content: number, part = 0) =>
      packCell({ statu: DiggingStatu.OPEN, content, part });
    const grid_arr = Array.from({ length: COLUMNS * ROWS }, (_, at) =>
      at < (COLUMNS * ROWS) / 2 ? dug(LOOT + (at % 5)) : 0,
    );
    for (const [at, cell] of [
      [3, dug(key)],
      [5, dug(statue, 0)],
      [6, dug(statue, 1)],
      [10, dug(statue, 3)],
      [11, dug(statue, 4)],
    ])
      grid_arr[at] = cell;
    return DiggingUserData.with({ level: 4, layer: 4, grid_arr });
  }
}

/** A slate that has not changed its cells stays the same object: what is on its way to it finds it. */
function slatesOf(info: DiggingUserData, known: readonly DiggingItemData[]): DiggingItemData[] {
  const taken = new Set<number>();
  return Array.from({ length: COLUMNS * ROWS }, (_, at) => at).flatMap((at) => {
    if (taken.has(at)) return [];
    const cell = unpackCell(info.grid_arr[at] ?? 0);
    const [x, y] = [at % COLUMNS, Math.floor(at / COLUMNS)];
    const find = DiggingGemSpotTbl.getCfg(cell.content)
      ? findAround(x, y, cell)
      : findPart(info, at, x, y);
    for (const place of find.places) taken.add(place);
    const same = known.find(({ places }) => String(places) === String(find.places));
    return same ?? new DiggingItemData(find.x, find.y, find.places);
  });
}

/** A covered cell belongs to a find of which another cell is dug already. */
function findPart({ grid_arr }: DiggingUserData, at: number, x: number, y: number) {
  for (const [place, packed] of grid_arr.entries()) {
    const cell = unpackCell(packed);
    if (!DiggingGemSpotTbl.getCfg(cell.content)) continue;
    const find = findAround(place % COLUMNS, Math.floor(place / COLUMNS), cell);
    if (find.places.includes(at)) return find;
  }
  return { x, y, places: [at] };
}
