/*
 * Draws the deck of collectibles: cells with their states, the laid pieces, and the lines between
 * members of a suit. `initItems` fills `bagData` from the player's preset and builds figures and
 * lines from it, while `refreshPosList` and `renderCell` look after the cells. Positions on the
 * board are counted in `pitch`, and the board is then scaled as a whole to the cabinet's width.
 * The state a cell was last drawn in is kept in its controller, which the countdown compares with
 * the data.
 */
import { timer, whenDrawn } from "../../../../engine";
import type { CollectionItem, CollectionPresetMsg } from "../../../message/game/CollectionMsg";
import type { UI_VQCollectionBagView } from "../../../res/ui/VQCollection/deck";
import { type DeckCell, GRID, SuitLine, UI_Piece } from "../../../res/ui/VQCollection/parts";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { VQCollectibleInfoTbl, type VQCollectibleSuitTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { CollectionPiece } from "./CollectionPiece";
import { type BagItem, boardItem, nextSlot, shapeOf, suitsOf, VQBagData } from "./rules";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { DeckSlotState, VQCollectionMgr } from "./VQCollectionMgr";

/** The board fills the cabinet, whatever its stage. */
const CABINET = 904;

/** The cabinet of the collectibles: its cells, the pieces in their places, and the suits that they make. */
export abstract class DeckBoard extends FUIBase<UI_VQCollectionBagView> {
  readonly _gridSize = GRID;
  readonly _gridSpace = 0;
  readonly bagData = new VQBagData(() => DC.selfVo.collectionDeckData);
  readonly _suitActiveMap = new Set<number>();

  /** The piece that the player has just laid down, until it is seen landing. */
  protected landing = "";

  abstract onPosClick(x: number, y: number, cell: DeckCell): void;

  /**
   * `placeItem` tests each piece against the grid as filled so far, so `init` has to come first.
   * Preset entries whose collectible is not in the bag are skipped. The lines come last because
   * they join the items that have found a place.
   */
  initItems(): void {
    const { m_items } = this.ui.m_board;
    this.bagData.init();
    m_items.removeChildren(true);
    for (const entry of VQCollectionDataMgr.ins.getMyPreset()?.presetArr ?? []) {
      const item = DC.selfVo.bagData.getCollection(entry.id);
      if (item) this.addItem(item, entry);
    }
    this.refreshDeckSuitsLine();
  }

  private addItem(item: CollectionItem, { pos_x, pos_y }: CollectionPresetMsg): void {
    // A piece that the grid refuses gets no figure either, so the drawn pieces and `bagData` stay
    // in step.
    if (!this.bagData.placeItem(boardItem(item), pos_x, pos_y)) return;
    const look = UI_Piece.as(CollectionPiece).create();
    VQCollectionMgr.ins.showCollectionItem(item, look);
    this.ui.m_board.m_items.addChild(look).setXY(pos_x * this.pitch, pos_y * this.pitch);
    // Cleared on the first match, so that later rebuilds of the board don't play the landing
    // again.
    if (this.landing !== item.id) return;
    this.landing = "";
    look.m_land.play();
    look.m_glow.m_flare.play();
  }

  protected get pitch(): number {
    return this._gridSize + this._gridSpace;
  }

  /**
   * The columns together always span the cabinet: 8 columns at a pitch of 113 would give a scale
   * of exactly 1. The lower bound of 1 avoids a division by zero while there are no columns.
   */
  protected get gridScale(): number {
    return CABINET / (this.pitch * Math.max(1, this.bagData.column));
  }

  protected refreshPosList(): void {
    const { m_board } = this.ui;
    const { line, column } = this.bagData;
    const [width, height] = [column * this.pitch, line * this.pitch];
    m_board.m_cells.columns = column;
    m_board.m_cells.set({ width, height });
    m_board.m_cells.numItems = line * column;
    // One scale serves both directions, so only the width is fixed: 10 lines by 8 columns end up
    // 904 wide and 1130 high.
    m_board.set({ width, height, scale: this.gridScale });
  }

  protected renderCell(index: number, cell: DeckCell): void {
    const { column } = this.bagData;
    // Cells run line by line: with 8 columns, index 19 is x 3, y 2.
    const [x, y] = [index % column, Math.floor(index / column)];
    const state = VQCollectionMgr.getSlotState(x, y);
    // `markCell` and the countdown read the state back from here, so it must be set before
    // `refreshOnePosCountDown` runs.
    cell.m_c1.selectedIndex = state;
    // The next cell tells its price while the player cannot pay it.
    const next =
      state === DeckSlotState.Locked ? nextSlot(DC.selfVo.collectionDeckData) : undefined;
    // The slot's `pos` counts from 1, the board's coordinates from 0.
    const isNext = next?.pos[0] === x + 1 && next.pos[1] === y + 1;
    const lacking = isNext
      ? next.cost?.find(([key, count]) => DC.getItemCostNum(key) < count)
      : undefined;
    cell.m_price.selectedIndex = Number(lacking !== undefined);
    if (lacking) {
      cell.m_cost.url = ItemMgr.getItemIcon(lacking[0]);
      cell.m_need.text = `x${StringUtils.convertNum(lacking[1])}`;
    }
    cell.setClick(() => this.onPosClick(x, y, cell));
    this.refreshOnePosCountDown(cell);
  }

  /** Red on a cell to open; green on the waiting one while his speed-up items suffice. */
  private markCell(cell: DeckCell): void {
    const state: DeckSlotState = cell.m_c1.selectedIndex;
    const speedsUp = state === DeckSlotState.Waiting && VQCollectionMgr.canSpeedUpSlot();
    const calls = speedsUp || state === DeckSlotState.CanOpen;
    // A cell with nothing to tell asks `ifMade`, which may give no badge; then there is nothing to
    // hide.
    const badge = calls ? cell.m_red : cell.ifMade("m_red");
    if (!badge) return;
    badge.m_style.selectedPage = speedsUp ? "green" : "dot";
    badge.visible = calls;
  }

  /**
   * A cell whose state has moved on since it was drawn is rendered in full, with price and click;
   * the others get only their badge and time.
   */
  protected refreshCountDown(): void {
    const { m_cells } = this.ui.m_board;
    m_cells.cells.forEach((cell, index) => {
      const { column } = this.bagData;
      const state = VQCollectionMgr.getSlotState(index % column, Math.floor(index / column));
      if (state === cell.m_c1.selectedIndex) this.refreshOnePosCountDown(cell);
      else this.renderCell(index, cell);
    });
  }

  private refreshOnePosCountDown(cell: DeckCell): void {
    this.markCell(cell);
    if (cell.m_c1.selectedIndex !== DeckSlotState.Waiting) return;
    // Held at 0 when the server's time has passed `openTime` but the cell is still drawn as
    // waiting.
    const left = Math.max(0, DC.selfVo.collectionDeckData.openTime - ServerTime.serverTime);
    cell.m_time.text = DateUtil.getShort_countdown(left);
  }

  /**
   * Collects the config ids of laid pieces that belong to a suit with an effect. Suits not yet
   * announced are only gathered here; they are marked in `tellOf`, so a view closed too early
   * loses no message.
   */
  protected initSuitActiveMap(): void {
    const items = VQCollectionDataMgr.ins.getMyPresetCollection();
    this._suitActiveMap.clear();
    const fresh: VQCollectibleSuitTbl[] = [];
    for (const { suit, laid, effect } of suitsOf(items)) {
      if (!effect) continue;
      for (const { cfgId } of items) {
        const kind = VQCollectibleInfoTbl.getCfg(cfgId)?.collectibleId ?? 0;
        if (laid.includes(kind)) this._suitActiveMap.add(cfgId);
      }
      if (VQCollectionMgr.ins.needShowSuitActive(suit.id)) fresh.push(suit);
    }
    if (fresh.length > 0) void whenDrawn().then(() => this.tellOf(fresh));
  }

  /** Once the player sees the pieces. Who has left before is told the next time. */
  private tellOf(suits: readonly VQCollectibleSuitTbl[]): void {
    if (this.destroyed) return;
    // Asked a second time, because another call may have announced the same suits during the wait.
    const fresh = suits.filter(({ id }) => VQCollectionMgr.ins.needShowSuitActive(id));
    for (const { id } of fresh) VQCollectionMgr.ins.setSuitActiveMark(id);
    if (fresh.length === 0) return;
    const words = `${fresh.map(({ name }) => `“${name}”`).join("")}凑到一起了`;
    timer.callLater(this, () => FloatEffect.upItems(words));
  }

  /** The pieces of a suit are joined in the order of the deck. */
  private refreshDeckSuitsLine(): void {
    const { m_lines } = this.ui.m_board;
    m_lines.removeChildren(true);
    const { items } = this.bagData;
    for (const { laid, effect } of suitsOf(items)) {
      const members = items.filter(({ cfgId }) =>
        laid.includes(VQCollectibleInfoTbl.getCfg(cfgId)?.collectibleId ?? 0),
      );
      // `slice(1)` shifts the index by one, so `members[at]` is the piece before `item`: A, B, C
      // give the lines A–B and B–C, and a lone piece gives none.
      members.slice(1).forEach((item, at) => {
        const [from, to] = [members[at], item].map((one) => this.centreOf(one));
        this.addSuitLine(from, to, effect !== undefined);
      });
    }
  }

  /**
   * In board units: a piece 2 wide and 1 high at x 3, y 1 has its centre at 4 and 1.5 cells, times
   * the pitch.
   */
  private centreOf({ cfgId, x = 0, y = 0 }: BagItem): { x: number; y: number } {
    const [width, height] = shapeOf(cfgId);
    return { x: (x + width / 2) * this.pitch, y: (y + height / 2) * this.pitch };
  }

  /**
   * The line is a strip that starts at `from`, is as long as the distance and is turned towards
   * `to`. From (0, 0) to (30, 40) it is 50 long and turned by about 53 degrees.
   */
  private addSuitLine(
    from: { x: number; y: number },
    to: { x: number; y: number },
    isActive: boolean,
  ): void {
    const line = this.ui.m_board.m_lines.addChild(SuitLine.create());
    line.m_state.selectedIndex = Number(isActive);
    line.set({
      x: from.x,
      y: from.y,
      width: Math.hypot(to.x - from.x, to.y - from.y),
      rotation: getLineRotation(from, to),
    });
    ResManager.getFguiRes(line.m_effect, "VQEffectCollectionSuitLine", "Effect");
  }
}

/** In degrees, from the first point to the second. */
function getLineRotation(from: { x: number; y: number }, to: { x: number; y: number }): number {
  return (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI;
}
