import { Ease, Point, type Pointer, type Tween, tweenMs } from "../../../../engine";
import type { CollectionItem } from "../../../message/game/CollectionMsg";
import { DC } from "../../manager/DataCenter";
import { isClickUI } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { CollectionPiece } from "./CollectionPiece";
import { DeckBoard } from "./DeckBoard";
import { canReplace, type Place, placeFor } from "./placing";
import { shapeOf } from "./rules";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { VQCollectionMgr } from "./VQCollectionMgr";

/** What a press has hit. */
enum TouchFlag {
  None = 0,
  Bag = 1,
  Deck = 2,
}

/** In units of the stage: a thumb drifts this far in an honest tap. */
const DRAG_SLOP = 14;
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
    if (this.touchFlag !== TouchFlag.None || this.ui.m_follow.visible) return;
    if (this._msgLock || this.clickLock) return;
    const [flag, item] = this.checkClickItem(stageX, stageY);
    if (flag === TouchFlag.None || !item) return;
    this.touchPos = { x: stageX, y: stageY };
    this.touchFlag = flag;
    this.touchTarget = item;
    press.follow(this, this.onTouchMove, this.onTouchEnd);
  }

  private checkClickItem(x: number, y: number): [TouchFlag, CollectionItem | undefined] {
    const { ui } = this;
    if (ui.m_pop.selectedIndex !== 0) return [TouchFlag.None, undefined];
    const cell = this.getGridPosition(x, y);
    const laid = cell && this.bagData.getItemAt(cell.x, cell.y);
    if (laid)
      return [TouchFlag.Deck, DC.selfVo.bagData.getCollection(laid.instanceId) ?? undefined];
    if (!isClickUI(x, y, ui.m_bag)) return [TouchFlag.None, undefined];
    const entry = ui.m_bag.cells.find((one) => isClickUI(x, y, one));
    const item = entry && this.shown[ui.m_bag.indexOfCell(entry)];
    return [item ? TouchFlag.Bag : TouchFlag.None, item];
  }

  private onTouchMove(finger: Pointer): void {
    const { touchTarget: item } = this;
    if (!this.isOpening || !item) return;
    if (!this.ui.m_follow.visible) {
      const dx = Math.abs(finger.stageX - this.touchPos.x);
      const dy = Math.abs(finger.stageY - this.touchPos.y);
      // Sideways the bag scrolls; a piece is lifted out of it.
      const isLifted =
        this.touchFlag === TouchFlag.Deck
          ? Math.max(dx, dy) > DRAG_SLOP
          : dy > DRAG_SLOP && dy > dx;
      if (!isLifted || !finger.claim()) return;
      if (!item.isIdentify) {
        this.resetTouch();
        return FloatEffect.upItems("先把它看清楚，再摆上去");
      }
      this.initFollowItem(item);
    }
    this.moveFollowItem(finger.stageX, finger.stageY);
  }

  private onTouchEnd(finger: Pointer, isLost: boolean): void {
    if (!this.isOpening || !this.ui.m_follow.visible) {
      // A tap on a placed piece tells what it is.
      const { touchFlag, touchTarget } = this;
      const isTap = !isLost && this.isOpening && !this.hasMoved(finger);
      this.resetTouch();
      if (isTap && touchFlag === TouchFlag.Deck) this.onBagItemClick(touchTarget);
      return;
    }
    if (isLost) return this.flyBack();
    this.drop(finger);
  }

  private hasMoved({ stageX, stageY }: Pointer): boolean {
    const { x, y } = this.touchPos;
    return Math.max(Math.abs(stageX - x), Math.abs(stageY - y)) > DRAG_SLOP;
  }

  initFollowItem({ id }: CollectionItem): void {
    const { ui } = this;
    const item = DC.selfVo.bagData.getCollection(id);
    if (!item) return;
    VQCollectionMgr.ins.showCollectionItem(item, ui.m_follow);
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
    return x >= 0 && y >= 0 && x < this.bagData.column && y < this.bagData.line
      ? { x, y }
      : undefined;
  }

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
    const place = this.judge();
    const { m_sheet } = this.ui;
    if (!item) return this.resetTouch();
    // A second finger has asked for something else meanwhile.
    if (this._msgLock) return this.flyBack();
    const isOverBag = isClickUI(finger.stageX, finger.stageY, m_sheet);
    if (this.touchFlag === TouchFlag.Deck && isOverBag) {
      this.hidePreview();
      return this.sendUnDeck(item.id);
    }
    if (!place || isOverBag) return this.flyBack();
    const laid = this.bagData.getItem(item.id);
    if (laid?.x === place.x && laid.y === place.y) return this.flyBack();
    if (!place.can) {
      if (!laid) VQCollectionDataMgr.ins.checkCanDeck(item.id, true);
      return this.flyBack();
    }
    if (!laid && !place.swap && !VQCollectionDataMgr.ins.checkCanDeck(item.id, true))
      return this.flyBack();
    this.landing = item.id;
    this.snapTo(place.x, place.y);
    if (place.swap) this.sendReplace(place.swap.instanceId, item.id, place.x, place.y);
    else this.sendDeck(item.id, place.x, place.y);
  }

  /** The piece waits where it has been put until the server has answered. */
  private snapTo(x: number, y: number): void {
    const { ui, point } = this;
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
    this.clickLock = true;
    const from = ui.globalToLocal(this.touchPos.x, this.touchPos.y, this.point);
    const { m_follow } = ui;
    const scale = this.gridScale;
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
