/*
 * Carries a piece from the press to a request or back to its place. `onTouchBegan` finds what was
 * hit and hands `liftOut` the callbacks: lifting fills `m_follow`, carrying moves it and previews
 * the target, dropping decides. `touchFlag` and `touchTarget` last from the press until
 * `resetTouch`, and a visible `m_follow` means that a piece is in the air. Once a request is sent,
 * nothing in this class ends the drag; the subclass that implements the senders has to call
 * `resetTouch`, or further presses stay refused.
 */
import { Ease, Point, type Pointer, type Tween, tweenMs, type UIObject } from "../../../../engine";
import type { CollectionItem } from "../../../message/game/CollectionMsg";
import { DC } from "../../manager/DataCenter";
import { liftOut } from "../../tools/liftOut";
import { isClickUI } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { CollectionPiece } from "./CollectionPiece";
import { DeckBoard } from "./DeckBoard";
import { canReplace, type Place, placeFor } from "./placing";
import { shapeOf, whyNotLaid } from "./rules";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { VQCollectionMgr } from "./VQCollectionMgr";

/** What a press has hit. */
enum TouchFlag {
  None = 0,
  Bag = 1,
  Deck = 2,
}

const RETURN_MS = 180;
const SNAP_MS = 90;
/** Of a piece that has been lifted, in its old place. */
const LIFTED_ALPHA = 0.3;

/** Pieces under the finger: one lifts, shows where it fits, and snaps or returns. */
export abstract class DeckDrag extends DeckBoard {
  touchFlag = TouchFlag.None;
  touchTarget: CollectionItem | undefined = undefined;
  /** Where the finger came down, on the stage. */
  touchPos = { x: 0, y: 0 };
  /** From a request until its answer. */
  _msgLock = false;
  /** While a piece flies back. */
  clickLock = false;

  protected flight: Tween | undefined = undefined;
  /** Every conversion of a drag writes into it. */
  private readonly point = new Point();

  /** The pieces of the bag's list, in its order. */
  protected abstract readonly shown: readonly CollectionItem[];

  abstract onBagItemClick(item: CollectionItem | undefined): void;
  abstract sendDeck(id: string, x: number, y: number): void;
  abstract sendUnDeck(id: string): void;
  abstract sendReplace(id: string, replaceId: string, x: number, y: number): void;

  /** The board may come anew while a piece is held over it. */
  override initItems(): void {
    super.initItems();
    this.refreshItemsCanReplace();
  }

  onTouchBegan(press: Pointer): void {
    const { stageX, stageY } = press;
    // One drag at a time: a second press is refused while a target is set or a piece is out, and
    // the locks below cover the wait for the server and the flight back.
    if (this.touchFlag !== TouchFlag.None || this.ui.m_follow.visible) return;
    if (this._msgLock || this.clickLock) return;
    const [flag, item, entry] = this.checkClickItem(stageX, stageY);
    if (flag === TouchFlag.None || !item) return;
    this.touchPos = { x: stageX, y: stageY };
    this.touchFlag = flag;
    this.touchTarget = item;
    // Asked anew by each callback, since the view may have closed or the drag may have been reset
    // since the press.
    const isHeld = () => this.isOpening && this.ui.m_follow.visible;
    liftOut(this, press, {
      list: entry && this.ui.m_bag,
      place: entry,
      lift: () => this.lift(item),
      carry: ({ stageX: x, stageY: y }) => isHeld() && this.moveFollowItem(x, y),
      drop: (finger) => isHeld() && this.drop(finger),
      putBack: () => isHeld() && this.flyBack(),
      // An entry of the bag hears its taps itself.
      tap: entry ? undefined : () => this.isOpening && this.onBagItemClick(item),
    });
    // A press that lifted nothing is cleared here. A lifted piece keeps its flag and target, which
    // the flight back or the pending request still needs.
    press.follow(this, undefined, () => isHeld() || this.resetTouch());
  }

  /** In the bag also its entry. */
  private checkClickItem(
    x: number,
    y: number,
  ): [flag: TouchFlag, item?: CollectionItem, entry?: UIObject] {
    const { ui } = this;
    if (ui.m_pop.selectedIndex !== 0) return [TouchFlag.None];
    const cell = this.getGridPosition(x, y);
    // The board is asked before the bag. For the bag, the index of the cell leads to the item, so
    // `shown` must match the list entry by entry.
    const laid = cell && this.bagData.getItemAt(cell.x, cell.y);
    if (laid)
      return [TouchFlag.Deck, DC.selfVo.bagData.getCollection(laid.instanceId) ?? undefined];
    if (!isClickUI(x, y, ui.m_bag)) return [TouchFlag.None];
    const entry = ui.m_bag.cells.find((one) => isClickUI(x, y, one));
    const item = entry && this.shown[ui.m_bag.indexOfCell(entry)];
    return item ? [TouchFlag.Bag, item, entry] : [TouchFlag.None];
  }

  private lift(item: CollectionItem): boolean {
    if (!this.isOpening || this.touchTarget !== item) return false;
    const reason = whyNotLaid(item);
    if (reason) FloatEffect.upItems(reason);
    else this.initFollowItem(item);
    // Visibility is the answer because `initFollowItem` may also give up, when the bag no longer
    // has the collectible.
    return this.ui.m_follow.visible;
  }

  initFollowItem({ id }: CollectionItem): void {
    const { ui } = this;
    const item = DC.selfVo.bagData.getCollection(id);
    if (!item) return;
    VQCollectionMgr.ins.showCollectionItem(item, ui.m_follow);
    // At the board's scale the figure covers as many cells as it will when laid. With the pivot at
    // 0 its position is its top left corner, which the sums in `moveFollowItem`, `snapTo` and
    // `flyBack` rely on.
    ui.m_follow.set({ visible: true, scale: this.gridScale, pivot: 0 });
    ui.m_board.m_lines.visible = false;
    ui.m_operate.selectedIndex = Number(this.touchFlag === TouchFlag.Deck);
    this.refreshItemsCanReplace();
  }

  /** The lifted piece is pale in its place, and what would make room for it is ringed. */
  private refreshItemsCanReplace(): void {
    const item = this.ui.m_follow.visible ? this.touchTarget : undefined;
    for (const look of this.ui.m_board.m_items.children) {
      if (!(look instanceof CollectionPiece)) continue;
      const there = this.bagData.getItem(look.itemId);
      look.alpha = look.itemId === item?.id ? LIFTED_ALPHA : 1;
      const isInWay = item && there && canReplace(this.bagData, item, there);
      const swap = isInWay ? look.m_swap : look.ifMade("m_swap");
      if (swap) swap.visible = Boolean(isInWay);
    }
  }

  /** The finger holds the piece at its middle, two thirds down. */
  moveFollowItem(x: number, y: number): void {
    const { m_follow } = this.ui;
    const { x: px, y: py } = this.ui.globalToLocal(x, y, this.point);
    const scale = this.gridScale;
    // For a figure of 200 by 300 at scale 0.5 and a finger at (400, 400): x is 400 - 50 = 350 and
    // y is 400 - 100 = 300.
    m_follow.setXY(px - (m_follow.width * scale) / 2, py - (m_follow.height * scale * 2) / 3);
    this.showPreview();
  }

  /** The cell under the middle of the piece's first cell. */
  checkFollowPos(): { x: number; y: number } | undefined {
    const { m_follow } = this.ui;
    const half = this._gridSize / 2;
    const { x, y } = this.ui.localToGlobal(m_follow.x + half, m_follow.y + half, this.point);
    return this.getGridPosition(x, y);
  }

  getGridPosition(stageX: number, stageY: number): { x: number; y: number } | undefined {
    const { x: localX, y: localY } = this.ui.m_board.globalToLocal(stageX, stageY, this.point);
    const [x, y] = [Math.floor(localX / this.pitch), Math.floor(localY / this.pitch)];
    // Rounding down turns -0.2 into -1, so a point just left of or above the board is not taken
    // for the first cell.
    return x >= 0 && y >= 0 && x < this.bagData.column && y < this.bagData.line
      ? { x, y }
      : undefined;
  }

  /**
   * Shared by `showPreview` and `drop`, so that both judge the same cell by the same rule.
   */
  private judge(): Place | undefined {
    const at = this.checkFollowPos();
    return at && this.touchTarget && placeFor(this.bagData, this.touchTarget, at);
  }

  private showPreview(): void {
    const { m_preview } = this.ui.m_board;
    const place = this.judge();
    const item = this.touchTarget;
    m_preview.visible = place !== undefined;
    if (!place || !item) return;
    const [width, height] = shapeOf(item.cfgId);
    // The preview is cut at the board's edge: a piece 3 wide at column 6 of 8 shows 2 columns.
    const columns = Math.min(width, this.bagData.column - place.x);
    const lines = Math.min(height, this.bagData.line - place.y);
    m_preview.set({
      x: place.x * this.pitch,
      y: place.y * this.pitch,
      width: columns * this.pitch,
      height: lines * this.pitch,
    });
    this.ui.m_board.m_can.selectedPage = !place.can ? "no" : place.swap ? "swap" : "yes";
  }

  private hidePreview(): void {
    this.ui.m_board.m_preview.visible = false;
  }

  private drop(finger: Pointer): void {
    const item = this.touchTarget;
    // Judged before any flight starts, since the cell is derived from where `m_follow` is now.
    const place = this.judge();
    const { m_sheet } = this.ui;
    if (!item) return this.resetTouch();
    // A second finger has asked for something else meanwhile.
    if (this._msgLock) return this.flyBack();
    const isOverBag = isClickUI(finger.stageX, finger.stageY, m_sheet);
    // Only a piece from the deck is taken off by dropping it over the bag; one that came from the
    // bag flies back below.
    if (this.touchFlag === TouchFlag.Deck && isOverBag) {
      this.hidePreview();
      return this.sendUnDeck(item.id);
    }
    if (!place || isOverBag) return this.flyBack();
    // Dropped where it already lies, a piece needs no request.
    const laid = this.bagData.getItem(item.id);
    if (laid?.x === place.x && laid.y === place.y) return this.flyBack();
    if (!place.can) {
      if (!laid) VQCollectionDataMgr.ins.checkCanDeck(item.id, true);
      return this.flyBack();
    }
    // Only a piece that would newly join the deck without a swap has to pass `checkCanDeck`;
    // moving a laid one and swapping go without it.
    if (!laid && !place.swap && !VQCollectionDataMgr.ins.checkCanDeck(item.id, true))
      return this.flyBack();
    // Noted before the request, so that `addItem` can recognise the piece when the board is
    // rebuilt.
    this.landing = item.id;
    this.snapTo(place.x, place.y);
    // The piece that gives way is named first, the held one second.
    if (place.swap) this.sendReplace(place.swap.instanceId, item.id, place.x, place.y);
    else this.sendDeck(item.id, place.x, place.y);
  }

  /** The piece waits where it has been put until the server has answered. */
  private snapTo(x: number, y: number): void {
    const { ui, point } = this;
    // Both conversions write into the same `point`. The second call gets `at.x` and `at.y` as
    // plain numbers, read before it overwrites them.
    const at = ui.m_board.localToGlobal(x * this.pitch, y * this.pitch, point);
    const end = ui.globalToLocal(at.x, at.y, point);
    this.hidePreview();
    this.flight?.stop();
    this.flight = tweenMs.to(ui.m_follow, { x: end.x, y: end.y }, SNAP_MS, { owner: this });
  }

  /** Back to where it was taken from. */
  protected flyBack(): void {
    const { ui } = this;
    this.hidePreview();
    // Refuses new presses until `resetTouch` runs at the end of the flight.
    this.clickLock = true;
    const from = ui.globalToLocal(this.touchPos.x, this.touchPos.y, this.point);
    const { m_follow } = ui;
    const scale = this.gridScale;
    // The figure's middle goes to the point first pressed, in both directions, unlike carrying,
    // where the finger sits two thirds down.
    const end = {
      x: from.x - (m_follow.width * scale) / 2,
      y: from.y - (m_follow.height * scale) / 2,
    };
    this.flight?.stop();
    this.flight = tweenMs.to(m_follow, end, RETURN_MS, {
      owner: this,
      ease: Ease.cubicOut,
      onComplete: () => this.resetTouch(),
    });
  }

  /**
   * Also runs after a press that lifted nothing, so each step has to suit an idle view. The figure
   * is hidden and the target cleared before `refreshItemsCanReplace`, which reads both and thereby
   * takes away the paleness and the rings.
   */
  resetTouch(): void {
    const { ui } = this;
    ui.m_board.m_lines.visible = true;
    ui.m_follow.visible = false;
    ui.m_operate.selectedIndex = 0;
    this.touchFlag = TouchFlag.None;
    this.touchTarget = undefined;
    this.clickLock = false;
    this.refreshItemsCanReplace();
    this.hidePreview();
  }
}
