import {
  Ease,
  NodeEvent,
  Point,
  type Pointer,
  timer,
  tweenMs,
  type Tween,
} from "../../../../engine";
import { FuncModuleEnum } from "../../../message/enums";
import { CollectionPresetMsg, type CollectionItem } from "../../../message/game/CollectionMsg";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { UI_VQCollectionBagView } from "../../../res/ui/VQCollection/deck";
import {
  type BagEntry,
  type DeckCell,
  GRID,
  SuitLine,
  UI_Piece,
} from "../../../res/ui/VQCollection/parts";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import {
  VQCollectibleInfoTbl,
  VQCollectibleSettingTbl,
  VQCollectibleSlotTbl,
  type VQCollectibleSuitTbl,
} from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { isClickUI } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { openModuleProps } from "../VQPropDetail/openModuleProps";
import { CollectionPiece } from "./CollectionPiece";
import { showBagEntry } from "./pieceLook";
import { canReplace, type Place, placeFor } from "./placing";
import { type BagItem, boardItem, nextSlot, shapeOf, suitsOf, VQBagData } from "./rules";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { DeckSlotState, VQCollectionMgr } from "./VQCollectionMgr";

const PRESETS = { Preset1: 1, Preset2: 2, Preset3: 3 } as const;

/** What a press has hit. */
enum TouchFlag {
  None = 0,
  Bag = 1,
  Deck = 2,
}

/** In units of the stage: a thumb drifts this far in an honest tap. */
const DRAG_SLOP = 14;
/** The board fills the cabinet, whatever its stage. */
const CABINET = 904;
const RETURN_MS = 180;
const SNAP_MS = 90;

/** Width and height in cells; "" is every shape. */
const SHAPES = ["", "1_1", "1_2", "2_1", "2_2", "1_3", "3_1", "2_3", "3_2", "3_3"];

interface Replacement {
  id: string;
  x: number;
  y: number;
}

/**
 * The deck is a puzzle under the finger: a piece lifts, shows where it fits, and snaps or returns.
 * The screen shows the server's last deck and changes nothing itself.
 */
export class VQCollectionBagView extends FUIBase<UI_VQCollectionBagView> {
  static override ui = UI_VQCollectionBagView;

  readonly _gridSize = GRID;
  readonly _gridSpace = 0;
  readonly bagData = new VQBagData(() => DC.selfVo.collectionDeckData);
  touchFlag = TouchFlag.None;
  touchTarget: CollectionItem | undefined = undefined;
  /** Where the finger came down, on the stage. */
  touchPos = { x: 0, y: 0 };
  /** From a request until its answer. */
  _msgLock = false;
  /** While a piece flies back. */
  clickLock = false;
  /** What takes the place of a piece that is being taken off. */
  _tmpReplaceItem: Replacement | undefined = undefined;
  readonly isBetterCache = new Map<string, boolean>();
  readonly _suitActiveMap = new Set<number>();

  private shape = "";
  private flight: Tween | undefined = undefined;
  /** The piece that the player has just laid down, until it is seen landing. */
  private landing = "";
  /** Every conversion of a drag writes into it. */
  private readonly point = new Point();

  override onAwake(): void {
    const { ui } = this;
    const { m_board } = ui;
    ui.m_bag.itemRenderer = (index, cell) => this.renderEntry(index, cell);
    ui.m_bag.onClickItem(this, (_, index) => this.onBagItemClick(this.shown[index]));
    m_board.m_cells.itemRenderer = (index, cell) => this.renderCell(index, cell);
    ui.on(NodeEvent.DOWN, this, this.onTouchBegan);
    ui.m_btn_left.onClick(this, () => this.onSwitchPreset(-1));
    ui.m_btn_right.onClick(this, () => this.onSwitchPreset(1));
    ui.m_btn_name.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCollectionNameView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_prop.onClick(this, this.onShowPropDetail);
    ui.m_btn_shape.onClick(this, () => (ui.m_pop.selectedIndex = 1 - ui.m_pop.selectedIndex));
    ui.m_btn_fill.onClick(this, () => this.sendAll(true));
    ui.m_btn_clear.onClick(this, () => this.sendAll(false));
    this.initShapeList();
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_COLLECTION_IDENTIFY, this, this.onIdentify)
      .on(EventName.VQ_COLLECTION_DECK_DATA_CHANGE, this, this.onDeckChange)
      .on(EventName.VQ_COLLECTION_PRESET_DATA_CHANGE, this, this.refreshPreset)
      .on(EventName.VQ_COMBAT_POWER_CHANGED, this, this.refreshPreset)
      .on(EventName.VQ_COLLECTION_OPEN_GRID, this, this.onOpenGrid)
      .on(EventName.VQ_COLLECTION_ITEM_CHANGE, this, this.refreshBag)
      .on(EventName.VQ_COLLECTION_DECOMPOSE, this, this.refresh)
      .on(EventName.VQ_COLLECTION_ASK_FAILED, this, this.onAskFailed)
      .on(EventName.INVENTORY_ADD_GS2C, this, this.onGain);
    this._msgLock = this.clickLock = false;
    this._tmpReplaceItem = undefined;
    this.landing = "";
    this.resetTouch();
    this.refreshPreset();
    // A board that is about to grow is laid out with the answer.
    if (!this.checkGridNum()) this.refresh();
    timer.loop(1000, this, this.refreshCountDown);
    this.ui.m_in.play();
  }

  override onDisable(): void {
    this.flight?.stop();
    this.resetTouch();
  }

  /** Tells the server of a stage whose gate has opened; whether it was told. */
  checkGridNum(): boolean {
    const stage = VQCollectionDataMgr.ins.getOpenStage();
    if (stage <= DC.selfVo.collectionDeckData.stage) return false;
    return (this._msgLock = VQCollectionDataMgr.sendStageChange(stage));
  }

  // ---- What is shown

  private shown: CollectionItem[] = [];

  protected override redraw(): void {
    this.refresh();
  }

  private refresh(): void {
    this.isBetterCache.clear();
    this.initSuitActiveMap();
    this.initItems();
    this.refreshPosList();
    this.refreshPreset();
    this.refreshBag();
  }

  private refreshBag(): void {
    const [width, height] = this.shape.split("_").map(Number);
    const mgr = VQCollectionDataMgr.ins;
    const laid = new Set(mgr.getMyPreset()?.presetArr.map(({ id }) => id));
    const all = VQCollectionMgr.ins.sortCollection(mgr.getAllCollection(width || 0, height || 0));
    // What nobody has looked at comes first, and what is on show last.
    const rank = ({ id, isIdentify }: CollectionItem) => (isIdentify ? (laid.has(id) ? 2 : 1) : 0);
    this.shown = all.toSorted((a, b) => rank(a) - rank(b));
    const { ui } = this;
    const { collectionArr, collectionCount } = DC.selfVo.bagData;
    ui.m_bag.numItems = this.shown.length;
    ui.m_isEmpty.selectedIndex = Number(this.shown.length === 0);
    ui.m_count.text = `${collectionArr.length}/${collectionCount}`;
  }

  private renderEntry(index: number, cell: BagEntry): void {
    const item = this.shown[index];
    const isLaid = this.isLaid(item.id);
    showBagEntry(cell, item);
    cell.m_tag.set({ text: "陈列中", visible: isLaid });
    cell.m_better.visible = !isLaid && item.isIdentify && this.isBetter(item);
    cell.m_red.visible = !item.isIdentify;
    cell.alpha = isLaid ? 0.6 : 1;
  }

  /** Stronger than the piece of its type on the deck; without one, whether there is room for it. */
  private isBetter(item: CollectionItem): boolean {
    const known = this.isBetterCache.get(item.id);
    if (known !== undefined) return known;
    const isBetter = VQCollectionMgr.ins.isBetterThanDeck(item);
    this.isBetterCache.set(item.id, isBetter);
    return isBetter;
  }

  private isLaid(id: string): boolean {
    return VQCollectionDataMgr.ins.getMyPreset()?.presetArr.some((one) => one.id === id) ?? false;
  }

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
    if (!this.bagData.placeItem(boardItem(item), pos_x, pos_y)) return;
    const look = UI_Piece.as(CollectionPiece).create();
    VQCollectionMgr.ins.showCollectionItem(item, look);
    this.ui.m_board.m_items.addChild(look).setXY(pos_x * this.pitch, pos_y * this.pitch);
    if (this.landing !== item.id) return;
    this.landing = "";
    look.m_land.play();
  }

  private get pitch(): number {
    return this._gridSize + this._gridSpace;
  }

  private get gridScale(): number {
    return CABINET / (this.pitch * Math.max(1, this.bagData.column));
  }

  private refreshPosList(): void {
    const { m_board } = this.ui;
    const { line, column } = this.bagData;
    const [width, height] = [column * this.pitch, line * this.pitch];
    m_board.m_cells.columns = column;
    m_board.m_cells.set({ width, height });
    m_board.m_cells.numItems = line * column;
    m_board.set({ width, height, scale: this.gridScale });
  }

  private renderCell(index: number, cell: DeckCell): void {
    const { column } = this.bagData;
    const [x, y] = [index % column, Math.floor(index / column)];
    const state = VQCollectionMgr.getSlotState(x, y);
    cell.m_c1.selectedIndex = state;
    cell.m_red.visible = state === DeckSlotState.CanOpen;
    // The next cell tells its price while the player cannot pay it.
    const next =
      state === DeckSlotState.Locked ? nextSlot(DC.selfVo.collectionDeckData) : undefined;
    const isNext = next?.pos[0] === x + 1 && next.pos[1] === y + 1;
    const lacking = isNext
      ? next.cost?.find(([key, count]) => DC.getItemCostNum(key) < count)
      : undefined;
    cell.m_lock.visible = !lacking;
    cell.m_cost.set({
      url: lacking ? ItemMgr.getItemIcon(lacking[0]) : "",
      visible: Boolean(lacking),
    });
    cell.m_need.set({
      text: lacking ? `x${StringUtils.convertNum(lacking[1])}` : "",
      visible: Boolean(lacking),
    });
    cell.setClick(() => this.onPosClick(x, y, cell));
    this.refreshOnePosCountDown(cell);
  }

  private refreshCountDown(): void {
    const { m_cells } = this.ui.m_board;
    m_cells.cells.forEach((cell, index) => {
      const { column } = this.bagData;
      const state = VQCollectionMgr.getSlotState(index % column, Math.floor(index / column));
      if (state === cell.m_c1.selectedIndex) this.refreshOnePosCountDown(cell);
      else this.renderCell(index, cell);
    });
  }

  private refreshOnePosCountDown(cell: DeckCell): void {
    if (cell.m_c1.selectedIndex !== DeckSlotState.Waiting) return;
    const left = Math.max(0, DC.selfVo.collectionDeckData.openTime - ServerTime.serverTime);
    cell.m_time.text =
      left >= 3600 ? DateUtil.getHMS_countdown(left) : DateUtil.getMS_countdown(left);
  }

  refreshPreset(): void {
    const { ui } = this;
    const price = VQCollectionDataMgr.ins
      .getMyPresetCollection()
      .reduce((sum, item) => sum + item.price, 0);
    ui.m_btn_name.text = VQCollectionDataMgr.ins.getMyPreset()?.name ?? "";
    ui.m_price.text = `总价值 ${StringUtils.convertNum(price)}`;
    const power = VQCollectionMgr.ins.getCollectionPower();
    ui.m_power.text = `战力 ${StringUtils.convertNum(power)}`;
  }

  // ---- Suits

  private initSuitActiveMap(): void {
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
    for (const { id } of fresh) VQCollectionMgr.ins.setSuitActiveMark(id);
    if (fresh.length > 0)
      FloatEffect.upItems(`${fresh.map(({ name }) => `“${name}”`).join("")}凑到一起了`);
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
      members.slice(1).forEach((item, at) => {
        const [from, to] = [members[at], item].map((one) => this.centreOf(one));
        this.addSuitLine(from, to, effect !== undefined);
      });
    }
  }

  private centreOf({ cfgId, x = 0, y = 0 }: BagItem): { x: number; y: number } {
    const [width, height] = shapeOf(cfgId);
    return { x: (x + width / 2) * this.pitch, y: (y + height / 2) * this.pitch };
  }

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

  // ---- Taps

  onBagItemClick(item: CollectionItem | undefined): void {
    if (!item || this._msgLock) return;
    if (!item.isIdentify) return this.sendCheck(item.id);
    VQCollectionMgr.showTips({
      collectionInfo: item,
      compareInfo: VQCollectionDataMgr.findDeckCollectionItem(item.cfgId),
      showBtn: true,
      showShare: true,
      showLock: true,
    });
  }

  onPosClick(x: number, y: number, cell: DeckCell): void {
    const state: DeckSlotState = cell.m_c1.selectedIndex;
    if (state === DeckSlotState.CanOpen) return this.sendOpenGride(x, y);
    if (state !== DeckSlotState.Waiting) return;
    if (!VQCollectibleSettingTbl.getCfg()?.Fasttime?.length) return console.log("未配置加速道具");
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCollectionSpeedUpView, {
      args: { x, y },
      showAni: enumWindowAniType.Scale,
    });
  }

  onShowPropDetail(): void {
    openModuleProps(FuncModuleEnum.Collection, DC.selfVo);
  }

  private initShapeList(): void {
    const { m_shapes, m_btn_shape, m_pop } = this.ui;
    m_shapes.setData(SHAPES, (key, entry) => {
      const [width, height] = key.split("_").map(Number);
      entry.m_area.set({ width: 18 * (width || 3), height: 18 * (height || 3) });
      entry.m_area.alpha = key ? 1 : 0.4;
      entry.m_name.text = shapeName(key);
      entry.setClick(() => {
        this.shape = key;
        m_btn_shape.title = shapeName(key);
        m_pop.selectedIndex = 0;
        this.refreshBag();
      });
    });
  }

  private checkShapeFilterPop(x: number, y: number): void {
    const { m_pop, m_btn_shape, m_shapePop } = this.ui;
    if (m_pop.selectedIndex === 0) return;
    if (!isClickUI(x, y, m_btn_shape) && !isClickUI(x, y, m_shapePop)) m_pop.selectedIndex = 0;
  }

  // ---- Dragging

  onTouchBegan(press: Pointer): void {
    const { stageX, stageY } = press;
    this.checkShapeFilterPop(stageX, stageY);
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
    const own = this.pieceOf(id);
    if (own) own.alpha = 0.3;
    this.refreshItemsCanReplace(item);
  }

  private pieceOf(id: string): CollectionPiece | undefined {
    return this.ui.m_board.m_items.children.find(
      (one): one is CollectionPiece => one instanceof CollectionPiece && one.itemId === id,
    );
  }

  /** Rings the pieces that would make room for it. */
  private refreshItemsCanReplace(item: CollectionItem | undefined): void {
    for (const look of this.ui.m_board.m_items.children) {
      if (!(look instanceof CollectionPiece)) continue;
      const there = this.bagData.getItem(look.itemId);
      look.m_swap.visible = Boolean(item && there && canReplace(this.bagData, item, there));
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
  private flyBack(): void {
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
    for (const look of ui.m_board.m_items.children) look.alpha = 1;
    ui.m_board.m_lines.visible = true;
    ui.m_follow.visible = false;
    ui.m_operate.selectedIndex = 0;
    this.touchFlag = TouchFlag.None;
    this.touchTarget = undefined;
    this.clickLock = false;
    this.refreshItemsCanReplace(undefined);
    this.hidePreview();
  }

  // ---- Requests: one at a time

  sendDeck(id: string, x: number, y: number): void {
    if (this._msgLock) return;
    const presetId = DC.selfVo.collectionUserData.curPresetId;
    this.ask(() => VQCollectionDataMgr.sendDeck(id, x, y, presetId));
  }

  sendUnDeck(id: string): void {
    if (this._msgLock) return;
    const presetId = DC.selfVo.collectionUserData.curPresetId;
    this.ask(() => VQCollectionDataMgr.sendUnDeck(id, presetId));
  }

  /** In two steps: the second is taken once the first is confirmed. */
  sendReplace(id: string, replaceId: string, x: number, y: number): void {
    if (this._msgLock) return;
    this.sendUnDeck(id);
    if (this._msgLock) this._tmpReplaceItem = { id: replaceId, x, y };
  }

  sendCheck(id: string): void {
    this.ask(() => VQCollectionDataMgr.sendIdentify(id));
  }

  sendOpenGride(x: number, y: number): void {
    if (!this._msgLock) this.ask(() => VQCollectionDataMgr.sendOpenGrid(x, y));
  }

  sendSwitchPreset(target: number): void {
    this.ask(() => VQCollectionDataMgr.sendChangePreset(target));
  }

  onSwitchPreset(step: number): void {
    if (this._msgLock || this.ui.m_follow.visible) return;
    const target = DC.selfVo.collectionUserData.curPresetId + step;
    const { Preset1, Preset3 } = PRESETS;
    this.sendSwitchPreset(target > Preset3 ? Preset1 : target < Preset1 ? Preset3 : target);
  }

  private sendAll(isDeck: boolean): void {
    if (this._msgLock || this.ui.m_follow.visible) return;
    this.ask(() => VQCollectionDataMgr.sendAllDeck(isDeck));
  }

  /** A request that does not go out leaves no lock. */
  private ask(send: () => boolean): void {
    this._msgLock = true;
    if (!send()) this.onAskFailed();
  }

  // ---- Answers

  private onDeckChange(): void {
    this._msgLock = false;
    const next = this._tmpReplaceItem;
    this._tmpReplaceItem = undefined;
    if (next) return this.sendDeck(next.id, next.x, next.y);
    this.flight?.stop();
    this.resetTouch();
    this.refresh();
  }

  /** The piece goes back to where the server still has it. */
  private onAskFailed(): void {
    this._msgLock = false;
    this._tmpReplaceItem = undefined;
    this.landing = "";
    this.refresh();
    if (this.ui.m_follow.visible) this.flyBack();
  }

  private onIdentify(id: string): void {
    // The popup of a find over the cabinet asks too, and shows the piece itself.
    const isOwn = this._msgLock;
    this._msgLock = false;
    this.refresh();
    if (isOwn) VQCollectionMgr.showGetNewTips(id);
  }

  private onOpenGrid(x: number, y: number): void {
    this._msgLock = false;
    this.refresh();
    this.ui.m_board.m_cells.cellAt(y * this.bagData.column + x)?.m_open.play();
  }

  /** More of what the next cell costs may make it ready. */
  private onGain({ itemArr, collectionArr }: InventoryAddGS2C): void {
    if (collectionArr.length > 0) this.refreshBag();
    const count = VQCollectionDataMgr.ins.getUnlockedSlotCount();
    const cost = VQCollectibleSlotTbl.getCfg(count + 1)?.cost ?? [];
    if (itemArr.some(({ id, num }) => num > 0 && cost.some(([key]) => Number(key) === id)))
      this.refreshPosList();
  }
}

/** In degrees, from the first point to the second. */
function getLineRotation(from: { x: number; y: number }, to: { x: number; y: number }): number {
  return (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI;
}

const shapeName = (key: string): string => (key ? key.replace("_", " × ") : "全部");
