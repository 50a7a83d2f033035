/*
 * Shows the player's collection shelf above the score that it earns for the season. The shelf is
 * built from three parts: a grid of slots, the pictures of the placed collectibles, and a scale
 * that fits the grid to the page. ScorePage supplies the level, the rewards and the claim, and
 * runs after the shelf has been drawn.
 */
import { loader } from "../../../../engine";
import { type DeckCell, UI_VQSeasonCollectionScoreView } from "../../../res/ui/VQSeason";
import { VQCollectibleInfoTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { VQCollectionDataMgr } from "../VQCollection/VQCollectionDataMgr";
import { VQCollectionMgr } from "../VQCollection/VQCollectionMgr";
import { ScoreKind } from "./rules";
import { ScorePage } from "./ScorePage";
import { RulePage } from "./VQSeasonRuleAllData";

const _GRID_SIZE = 116;
/**
 * Pictures are placed by _GRID_SIZE alone, which agrees with the grid's size only while this is 0.
 */
const _GRID_SPACE = 0;
/** What the shelf has room for on the page. */
const ROOM = 660;
/**
 * Serves both as the slot state and as the page of m_c1 that draws it.
 */
const OPEN = 3;

/** The player's shelf, with what its collectibles are worth to the season. */
export class VQSeasonCollectionScoreView extends ScorePage<UI_VQSeasonCollectionScoreView> {
  static override ui = UI_VQSeasonCollectionScoreView;
  protected readonly kind = ScoreKind.Collection;
  protected override readonly rulePage = RulePage.Collection;

  override onAwake(): void {
    super.onAwake();
    // Set before the first refresh, since setting numItems calls the renderer.
    this.ui.m_cells.itemRenderer = (index, cell) => this._renderItem(index, cell);
  }

  override _refresh(): void {
    this._refreshPreset();
    this._initItems();
    this._refreshPosList();
    super._refresh();
  }

  _refreshPreset(): void {
    // An empty name falls back to the default as well.
    this.ui.m_preset.text = VQCollectionDataMgr.ins.getMyPreset()?.name || "展架";
  }

  _refreshPosList(): void {
    const { m_grid, m_cells } = this.ui;
    const { line, column } = VQCollectionMgr.bagData;
    const sideOf = (count: number) => (_GRID_SIZE + _GRID_SPACE) * count - _GRID_SPACE;
    const [width, height] = [sideOf(column), sideOf(line)];
    m_cells.columns = column;
    m_cells.set({ width, height });
    m_cells.numItems = line * column;
    // Large shelves shrink to fit and small ones are never enlarged. Seven columns are 812 wide,
    // so the scale is about 0.81, while five are 580 and stay at 1.
    m_grid.set({ width, height, scale: Math.min(1, ROOM / Math.max(width, height)) });
  }

  _renderItem(index: number, cell: DeckCell): void {
    const { column } = VQCollectionMgr.bagData;
    const state: number = VQCollectionMgr.getSlotState(index % column, Math.floor(index / column));
    cell.m_c1.selectedIndex = state === OPEN ? OPEN : 0;
  }

  /** What has left the bag since is no longer there. */
  _initItems(): void {
    // Without this, each refresh would lay another set of pictures over the old one.
    this.ui.m_things.removeChildren(true);
    const placed = VQCollectionDataMgr.ins.getMyPreset()?.presetArr ?? [];
    const held = placed.filter(({ id }) => VQCollectionDataMgr.ins.getCollectionById(id));
    for (const { id, pos_x, pos_y } of held) this._addItem(pos_x, pos_y, id);
    this.ui.m_empty.visible = held.length === 0;
  }

  private _addItem(x: number, y: number, id: string): void {
    const cfgId = VQCollectionDataMgr.ins.getCollectionById(id)?.cfgId ?? 0;
    // The shape is columns, then lines; one without a shape takes a single slot. A shape of 2 by 3
    // at x 1 starts at 116 and measures 232 by 348.
    const [columns, lines] = VQCollectibleInfoTbl.getCollectibleCfg(cfgId)?.shape ?? [1, 1];
    const picture = loader(ItemMgr.getItemIcon(cfgId), {
      x: x * _GRID_SIZE,
      y: y * _GRID_SIZE,
      width: columns * _GRID_SIZE,
      height: lines * _GRID_SIZE,
    });
    this.ui.m_things.addChild(picture.create());
  }
}
