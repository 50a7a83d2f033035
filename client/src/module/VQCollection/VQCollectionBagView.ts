/*
 * Draws the player's shelves and bag from the records in DC.selfVo, and turns taps into requests
 * to VQCollectionDataMgr. Nothing laid or taken off is shown before the answer: the answer raises
 * an event, and its handler redraws. Requests that change the cabinet share _msgLock, taken in ask
 * and let go by the deck, open-grid and failure handlers. The marks for better pieces come from a
 * cache that refresh empties and the first question afterwards fills. Dragging comes from
 * DeckDrag, which reaches the redraw through the overridden redraw.
 */
import { NodeEvent, type Pointer, timer } from "../../../../engine";
import { FuncModuleEnum } from "../../../message/enums";
import type { CollectionItem } from "../../../message/game/CollectionMsg";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { colours } from "../../../res/ui/VQCommon";
import { UI_VQCollectionBagView } from "../../../res/ui/VQCollection/deck";
import type { BagEntry, DeckCell } from "../../../res/ui/VQCollection/parts";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, offer, UINameConst } from "../../manager/FGUI";
import { VQCollectibleSettingTbl, VQCollectibleSlotTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { isClickUI } from "../../utils/VQViewUtils";
import { openModuleProps } from "../VQPropDetail/openModuleProps";
import { DeckDrag } from "./DeckDrag";
import { showBagEntry } from "./pieceLook";
import { laidByTap, piecesToLay } from "./piecesToLay";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { DeckSlotState, VQCollectionMgr } from "./VQCollectionMgr";

const PRESETS = { Preset1: 1, Preset2: 2, Preset3: 3 } as const;

/** By their order: the player's own names may be too long for a tag. */
const SHELVES = ["展架一", "展架二", "展架三"];

/** Width and height in cells; "" is every shape. */
const SHAPES = ["", "1_1", "1_2", "2_1", "2_2", "1_3", "3_1", "2_3", "3_2", "3_3"];

/** It takes a while, and waits until the page lies there. */
const ORDER_JUDGED_MS = 700;

/**
 * Kept from sendReplace until the next deck answer or a failure: id is the piece to lay, x and y
 * the place it goes to.
 */
interface Replacement {
  id: string;
  x: number;
  y: number;
}

/** The cabinet and the bag below it. The screen shows the server's last deck and changes nothing itself. */
export class VQCollectionBagView extends DeckDrag {
  static override ui = UI_VQCollectionBagView;

  /** What takes the place of a piece that is being taken off. */
  _tmpReplaceItem: Replacement | undefined = undefined;
  /**
   * Verdicts by piece id, filled for the whole bag at once by isBetter and corrected by
   * judgeOrder. It must be emptied when the deck changes, since each verdict depends on what lies
   * there.
   */
  readonly isBetterCache = new Map<string, boolean>();

  /**
   * The bag in the order on screen. Renderer and click handler look pieces up here by index, so it
   * has to change together with the list's data.
   */
  protected shown: CollectionItem[] = [];
  /** The finds whose dust is being blown off from here. */
  private readonly looked = new Set<string>();
  private shape = "";

  override onAwake(): void {
    const { ui } = this;
    const { m_board } = ui;
    ui.m_bag.itemRenderer = (index, cell) => this.renderEntry(index, cell);
    ui.m_bag.onClickItem(this, (_, index) => this.onBagItemClick(this.shown[index]));
    m_board.m_cells.itemRenderer = (index, cell) => this.renderCell(index, cell);
    ui.on(NodeEvent.DOWN, this, this.onTouchBegan);
    ui.m_btn_left.onClick(this, () => this.onSwitchPreset(-1));
    ui.m_btn_right.onClick(this, () => this.onSwitchPreset(1));
    ui.m_btn_name.setClick(() =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCollectionNameView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_prop.onClick(this, this.onShowPropDetail);
    ui.m_btn_shape.onClick(this, () => (ui.m_pop.selectedIndex = 1 - ui.m_pop.selectedIndex));
    offer(this, ui.m_btn_fill, this.whyNoFilling, () => this.sendAll(true));
    offer(this, ui.m_btn_clear, this.whyNoClearing, () => this.sendAll(false));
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
    // onDisable leaves the lock and a half-done replacement as they are, so both are dropped here;
    // otherwise an old lock would refuse taps after reopening. This must come before checkGridNum,
    // which may take the lock anew.
    this._msgLock = this.clickLock = false;
    this._tmpReplaceItem = undefined;
    this.landing = "";
    this.looked.clear();
    this.resetTouch();
    // Name, value and power are drawn at once, because the full refresh below is left to the
    // answer when a stage change goes out.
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
    // The stage that the player's functions allow is held against the one in the deck record. With
    // 3 open and 2 recorded, 3 is sent; with equal stages nothing goes out and onEnable refreshes
    // right away.
    const stage = VQCollectionDataMgr.ins.getOpenStage();
    if (stage <= DC.selfVo.collectionDeckData.stage) return false;
    // The lock is held just when the request went out. The deck answer then frees it and redraws,
    // and so does a failure.
    return (this._msgLock = VQCollectionDataMgr.sendStageChange(stage));
  }

  // ---- What is shown

  protected override redraw(): void {
    this.refresh();
  }

  private refresh(): void {
    // Goes first: the entries that refreshBag draws further down ask isBetter, and would otherwise
    // get verdicts on the previous deck.
    this.isBetterCache.clear();
    this.initSuitActiveMap();
    this.initItems();
    this.refreshPosList();
    this.refreshPreset();
    this.refreshBag();
    timer.once(ORDER_JUDGED_MS, this, this.judgeOrder);
  }

  /** A look at each piece misses those that only another order of all makes room for. */
  private judgeOrder(): void {
    // Only pieces that isBetter denies are added, so marks already shown stay. The cache is
    // written directly and the list drawn again, without a new refresh, which would empty the
    // cache and start this wait over.
    const missed = [...laidByTap()].filter((id) => !this.isBetter({ id }));
    if (missed.length === 0) return;
    for (const id of missed) this.isBetterCache.set(id, true);
    this.ui.m_bag.refreshVirtualList();
  }

  private refreshBag(): void {
    // "2_1" gives width 2 and height 1. A part that is absent or not a number becomes 0 below,
    // which getAllCollection takes as any size.
    const [width, height] = this.shape.split("_").map(Number);
    const mgr = VQCollectionDataMgr.ins;
    const laid = new Set(mgr.getMyPreset()?.presetArr.map(({ id }) => id));
    const all = VQCollectionMgr.ins.sortCollection(mgr.getAllCollection(width || 0, height || 0));
    // What nobody has looked at comes first, and what is on show last.
    const rank = ({ id, isIdentify }: CollectionItem) => (isIdentify ? (laid.has(id) ? 2 : 1) : 0);
    // The sort is stable, so within each rank the order from sortCollection remains. toSorted
    // makes a new array and leaves the sorted one alone.
    this.shown = all.toSorted((a, b) => rank(a) - rank(b));
    const { ui } = this;
    const { collectionArr, collectionCount } = DC.selfVo.bagData;
    ui.m_bag.setData(this.shown);
    ui.m_isEmpty.selectedIndex = Number(this.shown.length === 0);
    ui.m_count.text = `${collectionArr.length}/${collectionCount}`;
  }

  private renderEntry(index: number, cell: BagEntry): void {
    const item = this.shown[index];
    // Laid means on the shelf in use; the search below goes through all shelves. A piece on
    // another shelf therefore gets that shelf's tag but keeps its full colour and may still be
    // marked as better. An index of -1 hides the tag.
    const isLaid = this.isLaid(item.id);
    // On a shelf that is not in use, it is neither sold nor broken up all the same.
    const shelf = DC.selfVo.collectionUserData.presetArr.findIndex(({ presetArr }) =>
      presetArr.some(({ id }) => id === item.id),
    );
    showBagEntry(cell, item);
    cell.m_tag.set({ text: isLaid ? "陈列中" : SHELVES[shelf], visible: shelf >= 0 });
    cell.m_better.visible = !isLaid && item.isIdentify && this.isBetter(item);
    cell.m_red.visible = !item.isIdentify;
    cell.m_piece.tint = isLaid ? colours.inTheDark : "#FFFFFF";
  }

  /** One tap would lay it: instead of the piece of its kind, into free cells, or where weaker ones lie. */
  private isBetter({ id }: Pick<CollectionItem, "id">): boolean {
    const { isBetterCache } = this;
    // One call of piecesToLay judges the whole bag, so drawing many entries costs one calculation.
    // A piece that arrived since has no entry and causes a new one; an id that is not in the bag
    // ends as false.
    if (!isBetterCache.has(id)) {
      const toLay = piecesToLay();
      for (const item of VQCollectionDataMgr.ins.getAllCollection())
        isBetterCache.set(item.id, toLay.has(item.id));
    }
    return isBetterCache.get(id) ?? false;
  }

  private isLaid(id: string): boolean {
    return VQCollectionDataMgr.ins.getMyPreset()?.presetArr.some((one) => one.id === id) ?? false;
  }

  refreshPreset(): void {
    const { ui } = this;
    // Pieces that the preset names but the player no longer has are left out by
    // getMyPresetCollection, and so add nothing to the sum.
    const price = VQCollectionDataMgr.ins
      .getMyPresetCollection()
      .reduce((sum, item) => sum + item.price, 0);
    ui.m_btn_name.text = VQCollectionDataMgr.ins.getMyPreset()?.name ?? "";
    ui.m_price.text = `总价值 ${StringUtils.convertNum(price)}`;
    const power = VQCollectionMgr.ins.getCollectionPower();
    ui.m_power.text = `战力 ${StringUtils.convertNum(power)}`;
  }

  // ---- Taps

  onBagItemClick(item: CollectionItem | undefined): void {
    if (!item) return;
    // Comes before the lock is looked at: identifying does not change the cabinet, so several
    // finds can be asked for while a deck request is still open.
    if (!item.isIdentify) return this.sendCheck(item.id);
    if (this._msgLock) return;
    VQCollectionMgr.showTips({
      collectionInfo: item,
      compareInfo: VQCollectionDataMgr.findDeckCollectionItem(item.cfgId),
      showBtn: true,
      showShare: true,
      showLock: true,
    });
  }

  onPosClick(x: number, y: number, cell: DeckCell): void {
    // The state is read from the cell's controller, so a tap acts on what was last drawn. Only a
    // cell that can be opened or is waiting reacts; a waiting one leads to the speed-up window if
    // speed-up items are configured.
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
    openModuleProps(FuncModuleEnum.Collection);
  }

  private initShapeList(): void {
    const { m_shapes, m_btn_shape, m_pop } = this.ui;
    m_shapes.setData(SHAPES, (key, entry) => {
      const [width, height] = key.split("_").map(Number);
      // The sample is drawn at 18 units a cell: "2_3" becomes 36 by 54. Without numbers it is a
      // faded 3 by 3 square, 54 by 54.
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

  override onTouchBegan(press: Pointer): void {
    this.checkShapeFilterPop(press.stageX, press.stageY);
    super.onTouchBegan(press);
  }

  private checkShapeFilterPop(x: number, y: number): void {
    const { m_pop, m_btn_shape, m_shapePop } = this.ui;
    if (m_pop.selectedIndex === 0) return;
    // The shape button is spared because its own click toggles the popup: closed here on the
    // press, it would be opened again by the click.
    if (!isClickUI(x, y, m_btn_shape) && !isClickUI(x, y, m_shapePop)) m_pop.selectedIndex = 0;
  }

  // ---- Requests: what changes the cabinet goes one at a time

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
    // ask has already dropped the lock if the first request did not go out, so a lock still held
    // means that an answer is due. Only then is the second step remembered.
    if (this._msgLock) this._tmpReplaceItem = { id: replaceId, x, y };
  }

  sendCheck(id: string): void {
    // Noted only when the request went out, so that onIdentify can tell this screen's finds from
    // those asked for elsewhere.
    if (VQCollectionDataMgr.sendIdentify(id)) this.looked.add(id);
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
    // The shelves go round: from 3 a step of 1 gives 4 and so 1, from 1 a step of -1 gives 0 and
    // so 3.
    this.sendSwitchPreset(target > Preset3 ? Preset1 : target < Preset1 ? Preset3 : target);
  }

  private whyNoFilling(): string | undefined {
    // Asks about the whole bag, not the shown list, so the shape filter has no say in whether
    // filling is worthwhile.
    const canGain = VQCollectionDataMgr.ins.getAllCollection().some((item) => this.isBetter(item));
    return canGain ? undefined : "没有更好的摆法了";
  }

  private whyNoClearing(): string | undefined {
    return VQCollectionDataMgr.ins.getMyPreset()?.presetArr.length ? undefined : "架子上已经空了";
  }

  private sendAll(isDeck: boolean): void {
    if (this._msgLock || this.ui.m_follow.visible) return;
    this.ask(() => VQCollectionDataMgr.sendAllDeck(isDeck));
  }

  /** A request that does not go out leaves no lock. */
  private ask(send: () => boolean): void {
    // Taken before sending, so that a release during the call is not overwritten afterwards.
    this._msgLock = true;
    if (!send()) this.onAskFailed();
  }

  // ---- Answers

  private onDeckChange(): void {
    // The lock must be free before sendDeck, which refuses while it is held, and the remembered
    // piece must be gone, or the answer to the second step would send it again. Between the two
    // steps nothing is redrawn.
    this._msgLock = false;
    const next = this._tmpReplaceItem;
    this._tmpReplaceItem = undefined;
    if (next) return this.sendDeck(next.id, next.x, next.y);
    this.flight?.stop();
    this.resetTouch();
    this.redraw();
  }

  /** The piece goes back to where the server still has it. */
  private onAskFailed(): void {
    this._msgLock = false;
    this._tmpReplaceItem = undefined;
    this.landing = "";
    this.looked.clear();
    this.refresh();
    if (this.ui.m_follow.visible) this.flyBack();
  }

  private onIdentify(id: string): void {
    // The popup of a find over the cabinet asks too, and shows the piece itself.
    this.refresh();
    // delete is true only for an id noted by sendCheck, so the piece is presented once, and not
    // when the request came from another window.
    if (this.looked.delete(id)) VQCollectionMgr.showGetNewTips(id);
  }

  private onOpenGrid(x: number, y: number): void {
    this._msgLock = false;
    this.refresh();
    // Cells are numbered line by line from 0: with 5 columns, x 2 and y 1 give cell 7. The refresh
    // comes first, so the effects play on a cell already drawn as open.
    const cell = this.ui.m_board.m_cells.cellAt(y * this.bagData.column + x);
    cell?.m_open.play();
    cell?.m_flash.m_flare.play();
  }

  /** More of what the next cell costs may make it ready. */
  private onGain({ itemArr, collectionArr }: InventoryAddGS2C): void {
    if (collectionArr.length > 0) this.refreshBag();
    const count = VQCollectionDataMgr.ins.getUnlockedSlotCount();
    // The row after the number of unlocked cells is the next one to pay for: with 12 unlocked it
    // is row 13. Past the last row there is no cost, and no gain matters.
    const cost = VQCollectibleSlotTbl.getCfg(count + 1)?.cost ?? [];
    if (itemArr.some(({ id, num }) => num > 0 && cost.some(([key]) => Number(key) === id)))
      this.refreshPosList();
  }
}

/**
 * Turns "2_1" into "2 × 1".
 */
const shapeName = (key: string): string => (key ? key.replace("_", " × ") : "全部");
