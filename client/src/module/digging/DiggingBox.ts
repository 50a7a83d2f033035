/*
 * Keeps the drawn face of the mine in step with `DiggingData`. The constructor wires each cell
 * once; after that `show` finds the slate behind each cell, lets the cell draw or break itself,
 * and then brings the finds behind the stone up to date. Those finds live on between redraws in
 * one map, from which they are disposed when they leave the layer or the view goes. An index and a
 * grid position stand for one another as `at = x + COLUMNS * y`.
 */
import { group, type PointLike, type UIComponent } from "../../../../engine";
import { DiggingFind, MINE_CELL, type UI_DiggingView } from "../../../res/ui/VQDigging";
import { DiggingData, type DiggingItemData } from "./DiggingData";
import { type DiggingItem, FUSE_SECONDS } from "./DiggingItem";
import { COLUMNS, KEY_GEM, ROWS } from "./rules/cells";

/** From one row of breaking cells to the next, from the upper left. */
const WAVE_SECONDS = 0.1;

/** The face of the mine: its cells, and the finds behind them. */
export class DiggingBox {
  private readonly finds = new Map<string, DiggingFind>();

  constructor(
    private readonly ui: UI_DiggingView,
    packageName: string,
    onTap: (cell: DiggingItem, x: number, y: number) => void,
  ) {
    ui.m_box.numItems = COLUMNS * ROWS;
    for (const [at, cell] of this.cells.entries()) {
      cell.effects = ui.m_effects;
      cell.setBg(packageName);
      cell.setClick(() => onTap(cell, at % COLUMNS, Math.floor(at / COLUMNS)));
    }
  }

  get cells(): DiggingItem[] {
    return this.ui.m_box.cells as DiggingItem[];
  }

  /** With `breaks`, what has been dug since the last time breaks; gives what lay loose in it. */
  show(breaks: boolean, inWaves = false): DiggingItemData[] {
    const { ins } = DiggingData;
    const slates = this.cells.map((_, at) =>
      ins.getItemDataByPos([at % COLUMNS, Math.floor(at / COLUMNS)]),
    );
    // Must be settled before the loop below, because `cell.show` overwrites the state that
    // `isCovered` reads. If a covered keg is about to break, the other cells wait out its fuse, so
    // that they burst at 130 + 340 = 470 ms, the moment the keg goes off.
    const isBlast =
      breaks && this.cells.some((cell, at) => cell.isCovered && slates[at]?.isKeg === true);
    const given = this.cells.flatMap((cell, at) => {
      const slate = slates[at];
      // The cell at x 3, y 2 starts (3 + 2) * 0.1 = 0.5 seconds after the upper left one.
      const wave = inWaves ? ((at % COLUMNS) + Math.floor(at / COLUMNS)) * WAVE_SECONDS : 0;
      const isShaken = isBlast && !inWaves && !slate?.isKeg;
      const isNew = cell.show(slate, at, breaks, isShaken ? FUSE_SECONDS : wave);
      return slate && isNew && slate.isLoot ? [slate] : [];
    });
    this.showFinds();
    return given;
  }

  placeOf(cell: DiggingItem): number {
    return this.cells.indexOf(cell);
  }

  /** A hand with a pickaxe over the cell. */
  addHummer(cell: DiggingItem): UIComponent {
    const { m_effects } = this.ui;
    const hummer = m_effects.addChild(
      group({ width: cell.width, height: cell.height }, {}).create(),
    );
    const { x, y } = cell.localToNode(m_effects);
    return hummer.setXY(x, y);
  }

  /** The middle of a slate, on the stage. */
  middleOf({ places }: DiggingItemData): PointLike {
    // Relies on `places` running from the upper left cell to the lower right one. A plain cell is
    // first and last at once, which gives its own middle.
    const [first, last] = [this.cells[places[0]].middle, this.cells[places.at(-1)!].middle];
    return { x: (first.x + last.x) / 2, y: (first.y + last.y) / 2 };
  }

  onDestory(): void {
    for (const find of this.finds.values()) find.dispose();
    this.finds.clear();
  }

  private showFinds(): void {
    const level = DiggingData.ins.info?.level;
    const known = new Set<string>();
    for (const slate of DiggingData.ins.itemArr) {
      const { spotTbl, x, y } = slate;
      if (!spotTbl || spotTbl.gem_id === KEY_GEM) continue;
      // The level is part of the key, so a find at the same spot of another layer gets a new
      // picture and the old one is swept out below.
      const key = `${level}_${x}_${y}`;
      known.add(key);
      const find = this.finds.get(key) ?? this.addFind(key, slate);
      const state = slate.isWaiting ? 1 : slate.checkIsOpen() ? 2 : 0;
      // Without this each redraw would start the waiting animation afresh.
      if (find.m_c1.selectedIndex === state) continue;
      find.m_c1.selectedIndex = state;
      if (state === 1) find.m_wait.play(null, -1);
      else find.m_wait.stop();
    }
    for (const [key, find] of this.finds)
      if (!known.has(key)) {
        find.dispose();
        this.finds.delete(key);
      }
  }

  private addFind(key: string, { spotTbl, x, y }: DiggingItemData): DiggingFind {
    const { gem_id = 0, spot_num_x = 1, spot_num_y = 1 } = spotTbl ?? {};
    const find = DiggingFind.create().set({
      ...{ x: x * MINE_CELL, y: y * MINE_CELL },
      ...{ width: spot_num_x * MINE_CELL, height: spot_num_y * MINE_CELL },
    });
    find.m_icon.url = `dynamic/mine/find${gem_id}.png`;
    this.finds.set(key, this.ui.m_finds.addChild(find));
    return find;
  }
}
