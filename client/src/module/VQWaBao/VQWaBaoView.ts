/*
 * Runs the map window: it loads a map file, builds a plot for each big grid, and leads a tap
 * through checks, request, reply and display. A dig is sent by _wawawa; its reply puts the gains
 * into untold and sets a timer for showDig, which draws the hole, ends the dig and has the gains
 * told. Counts and wishes live in VQWaBaoHelp, while this class holds only the map on show and the
 * dig under way. Wishes start at the well, and their replies come back as a plain state change.
 */
import { clock, type PointLike, type Pointer, resources, timer, uiRoot } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { fromJson, type InventoryText } from "../../../message/json";
import { onPaper } from "../../../res/ui/VQCommon";
import { digArt, GROUND, UI_VQWaBaoView } from "../../../res/ui/VQWaBao";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import {
  type ItemKey,
  type ItemPair,
  VQExploreEventWaBaoTbl,
  VQWaBaoXuYuanRewardTbl,
} from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { FullScreenClickEffect } from "../VQFly/FullScreenClickEffect";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { DigPlot } from "./DigPlot";
import { DigShow } from "./DigShow";
import { openFind, storyOf, WELL_STORY } from "./finds";
import { landOf } from "./landOf";
import { type BigGridRecord, gridAt, mapURL, type WaBaoMap } from "./mapFile";
import { countOf, GridState, isDugOut, isMapOpen, shareDug, stateOfGrid, totalOf } from "./rules";
import { VQWaBaoHelp } from "./VQWaBaoHelp";

const COIN = "WBB";
const EFFECT_PACKAGE = "VQEffectWaBao";
/** From the tap until the shovel is in the ground. */
const STRIKE_MS = 190;
/** The gains of one dig rise one after the other. */
const GAIN_GAP_MS = 240;
/** The earth has come down before the window of a special find opens. */
const FIND_DELAY_MS = 650;
/**
 * How long the card of a map not yet dug stays, unless it is tapped away.
 */
const TURN_MS = 3200;

enum DigState {
  Idle = 0,
  Digging = 1,
}

/** The map of a treasure dig: the player digs where he taps. The argument is a map's id. */
export class VQWaBaoView extends FUIBase<UI_VQWaBaoView> {
  static override ui = UI_VQWaBaoView;
  override blockOther = true;

  /**
   * The chosen map, set before its file has arrived. It is undefined before the first choice and
   * again after a failed load.
   */
  _cfg: VQExploreEventWaBaoTbl | undefined;
  /**
   * Plots by grid id; empty from the choice of a map until its file has been built.
   */
  readonly _bigGridMap = new Map<number, DigPlot>();
  /**
   * True once the other plots are known to be complete, so the news is given at most once for each
   * map built.
   */
  _otherCompleted = false;
  /**
   * While a dig is under way, state changes leave the plots alone, or the new count would show
   * before the shovel has struck.
   */
  _state = DigState.Idle;
  private readonly lock = MsgLock.getOne();
  /** Where the dig under way was tapped, on the stage. It stays until that dig is shown. */
  private _pos: PointLike = { x: 0, y: 0 };
  /**
   * Set together with _pos and released by endDig, so that no later tap moves the place of a dig
   * still to be shown.
   */
  private _posLock = false;
  /**
   * The moment on the clock, in milliseconds, when the shovel is in the ground.
   */
  private struckAt = 0;
  /** What the last dig has brought, until the player has been told. */
  private untold: { rewards: ItemPair[]; story?: number } | undefined;
  private map: WaBaoMap | undefined;
  private digShow!: DigShow;

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    // Switched off for as long as this window exists; onDestroy switches it on again.
    FullScreenClickEffect.enable = false;
    ui.m_btn_back.onClick(this, this._onClickClose);
    ui.m_btn_map.onClick(this, this._onClickMapBtn);
    ui.m_btn_shop.onClick(this, this._onClickShopBtn);
    ui.m_field.onClick(this, this.onClickField);
    // The well stands before ground that can be dug.
    ui.m_field.m_box.onClick(this, (tap) => tap.stopPropagation());
    ui.m_field.m_box.m_bubble.onClick(this, this._onClickBoxGridBubble);
    ui.m_field.m_box.m_box.setClick(() => this.lookIntoWell());
    this.digShow = new DigShow(ui.m_field.m_actors);
    E.ins
      .on(EventName.VQ_WA_BAO_DATA_CHANGED, this, this._onWaBaoDataChanged)
      .on(EventName.VQ_WA_BAO_STATE_CHANGED, this, this.onStateChanged)
      .on(EventName.INVENTORY_ADD_GS2C, this, this._onInventoryAddGS2C)
      .on(EventName.VQ_WA_BAO_AREA_CHANGED, this, this._loadMap)
      .on(EventName.UI_DESTROYED, this, this._onUIDestroyed);
  }

  override onEnable(mapId?: number): void {
    this._loadMap(mapId ?? firstMap());
  }

  /** He stays on the map to which he has turned, and a dig under way goes on. */
  protected override redraw(): void {
    if (this._cfg) this.onStateChanged();
    else this._loadMap(firstMap());
  }

  /**
   * Gains that have been booked but not yet shown are told here, since the timer that would have
   * shown them belongs to this window.
   */
  override onDestroy(): void {
    super.onDestroy();
    this.lock.clear();
    FullScreenClickEffect.enable = true;
    const { posX, posY } = this.ui.m_map.scrollPane;
    if (this._cfg) VQWaBaoHelp.recordMapPos(posX, posY);
    this.tellFinds();
  }

  _loadMap(mapId: number): void {
    const row = VQExploreEventWaBaoTbl.getCfg(mapId);
    // Choosing the map already on show does nothing: no reload, no scrolling, no card.
    if (!row || row === this._cfg) return;
    const { ui } = this;
    this._cfg = row;
    this.clearMap();
    this.scrollToStart();
    ui.m_name.title = row.name;
    this._setCurrency();
    this.showTurn(row);
    const url = mapURL(row.Dungeon);
    resources.load(url, () => {
      // Another map may have been chosen while this file was loading. If A is chosen and then B,
      // the file of A finds B in _cfg and is dropped.
      if (this._cfg !== row || this.destroyed) return;
      const map = resources.get<WaBaoMap>(url);
      if (map) return this.build(map);
      this._cfg = undefined; // so that it can be chosen again
      FloatEffect.upItems("藏宝图没有取到，再选一次");
    });
  }

  /**
   * Sends one dig. The lock and the Digging state are set only once ask has accepted the request;
   * a failure reported later ends the dig through onFailed.
   */
  _wawawa(_grid: BigGridRecord, gridId: number, tap: PointLike): void {
    if (!this._cfg || this.lock.isLock) return;
    this._recordPos(tap);
    const value: [number, number] = [this._cfg.id, gridId];
    if (!ask(this, eCmdType.wabaoWa, { value, onFailed: () => this.endDig(), alone: true })) return;
    this.lock.addLock();
    this._state = DigState.Digging;
    // Counted from the sending of the request, so the time the reply takes is part of the wait and
    // not added to it.
    this.struckAt = clock.now + STRIKE_MS;
    this.digShow.swing(this.onMap(this._pos));
  }

  _recordPos({ x, y }: PointLike): void {
    if (this._posLock) return;
    this._pos = { x, y };
    this._posLock = true;
  }

  /**
   * Makes the wish, both for the bubble and for the button of the well's window. Limit, lock and
   * price are checked before anything is sent.
   */
  _onClickBoxGridBubble(): void {
    const { _cfg: row, lock } = this;
    if (!row) return;
    if (VQWaBaoHelp.checkMaxXuyuanCount(row.id)) return FloatEffect.upItems("已经达到最大许愿次数");
    if (lock.isLock) return;
    if (!DC.chkItemCostEnough(this.wishCost, true, false)) return;
    if (ask(this, eCmdType.wabaoXuyuan, { value: [row.id] })) lock.addLock();
  }

  /**
   * Fills the three counters, in the order shovel, coin and key, and then the price on the well's
   * bubble and the hints that depend on what he owns.
   */
  _setCurrency(): void {
    const { ui, _cfg: row } = this;
    if (!row) return;
    const keys: ItemKey[] = [row.item1, COIN, row.special1Item];
    [ui.m_cost0, ui.m_cost1, ui.m_cost2].forEach((entry, i) => {
      const key = keys[i];
      entry.m_icon.url = ItemMgr.getItemIcon(key);
      entry.m_count.text = StringUtils.convertNum(DC.getItemCostNum(key));
      entry.m_add.visible = entry.m_addBtn.visible = VQCurrencyBar.isHasAdd([key, 0]);
      entry.m_addBtn.setClick(() => VQCurrencyBar.onClickAddBtn(key));
      entry.setClick(() => this._showItemTips(key));
    });
    const { m_icon, m_need } = ui.m_field.m_box.m_bubble;
    m_icon.url = ItemMgr.getItemIcon(row.special1Item);
    // Only the first pair of the price is shown. When there is no next wish the list is empty, and
    // the word for "full" stands in its place.
    m_need.text = String(this.wishCost.at(0)?.[1] ?? "满");
    m_need.color = DC.chkItemCostEnough(this.wishCost, false) ? onPaper.main : onPaper.warning;
    this.showCalls(row);
  }

  _showItemTips(key: ItemKey): void {
    FGUITipsManager.ins.showVQTips(key, { isSelf: true });
  }

  /**
   * Gains of other items do not concern the counters; only the three keys on show lead to a
   * redraw.
   */
  _onInventoryAddGS2C({ itemArr, currencyArr }: InventoryAddGS2C): void {
    const row = this._cfg;
    const isShown =
      itemArr.some(({ id }) => id === row?.item1 || id === row?.special1Item) ||
      currencyArr.some(({ key }) => key === COIN);
    if (isShown) timer.callLater(this, this._setCurrency);
  }

  /** The reply may be here before the shovel is in the ground. */
  _onWaBaoDataChanged(mapId: number, gridId: number, _count: number, inv: InventoryText): void {
    const row = this._cfg;
    if (mapId !== row?.id) {
      DC.floatInv2(fromJson(inv)); // he has turned to another map meanwhile
      return this.endDig();
    }
    this.tellFinds(); // those of the dig before
    const rewards = ItemMgr.getItemArr(fromJson(inv), true);
    const kind = VQWaBaoHelp.waBaoDrop(row, gridId);
    // The counts already include this dig, because VQWaBaoHelp stores them before it raises the
    // event.
    const story = storyOf(kind, isDugOut(row, this.counts), totalOf(this.counts));
    this.untold = { rewards, story };
    // A reply after 50 ms waits another 140 ms for the strike; one that takes 300 ms is due
    // without further delay, as the difference is held at 0.
    timer.once(Math.max(0, this.struckAt - clock.now), this, () => this.showDig(gridId));
  }

  /** A plot that has waited for all others tells so, once nothing lies over the map. */
  _onUIDestroyed(uiName: string): void {
    if (uiName === UINameConst.VQWaBaoFindView.uiName) this.tellOthersCompleted();
  }

  _onClickClose(): void {
    this.onClosePanel();
  }

  _onClickMapBtn(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWaBaoAreaView, {
      args: this._cfg?.id,
      showAni: enumWindowAniType.Scale,
    });
  }

  _onClickShopBtn(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWaBaoShopView, {
      showAni: enumWindowAniType.Scale,
    });
  }

  private get counts(): readonly number[] {
    return VQWaBaoHelp.countsOf(this._cfg?.id ?? 0);
  }

  /**
   * The price of the wish after those already made; with no map chosen, id 0 is looked up.
   */
  private get wishCost(): ItemPair[] {
    const id = this._cfg?.id ?? 0;
    return VQWaBaoXuYuanRewardTbl.getCost(id, VQWaBaoHelp.getXuyuanCount(id) + 1);
  }

  /**
   * A recorded position of 0, 0 counts as none, and the ground is centred: 2000 wide in a window
   * of 800, it is scrolled to 600.
   */
  private scrollToStart(): void {
    const { m_map } = this.ui;
    const { x, y } = VQWaBaoHelp.getMapPos();
    const isFirst = x === 0 && y === 0;
    m_map.scrollPane.setPosX(isFirst ? (GROUND.width - m_map.width) / 2 : x);
    m_map.scrollPane.setPosY(isFirst ? (GROUND.height - m_map.height) / 2 : y);
  }

  /**
   * Called as soon as another map is chosen, before its file is here. Until build sets the new
   * map, a tap finds no plot and does nothing.
   */
  private clearMap(): void {
    this.map = undefined;
    this.ui.m_field.m_grids.removeChildren(true);
    this._bigGridMap.clear();
  }

  private build(map: WaBaoMap): void {
    const { m_ground, m_field } = this.ui;
    const land = landOf(this._cfg);
    this.map = map;
    m_ground.url = digArt(`ground_${land}`);
    // From the back to the front, as they lie.
    for (const grid of map.grids.toSorted((a, b) => a.startY + a.height - b.startY - b.height)) {
      // Plots are made in the order of their lower edges, so that one reaching from 100 to 150 is
      // made before one from 120 to 180 and lies behind it. The sorting works on a copy and leaves
      // the list of the map file as it was.
      const plot = new DigPlot(grid, land, m_field.m_grids);
      // The button lies inside the field; if its tap went on, it would also count as a dig on the
      // plot.
      plot.ui.m_btn_info.onClick(this, (tap: Pointer) => {
        tap.stopPropagation();
        this.openLoot(grid.id);
      });
      this._bigGridMap.set(grid.id, plot);
    }
    const [x, y] = map.boxPos;
    m_field.m_box.setXY(x, y);
    this.digShow.putWell({ x, y });
    // Taken from the counts at the time of building, so a map whose other plots were complete long
    // ago does not announce it again.
    this._otherCompleted = VQWaBaoHelp.checkOtherGridCompleted(this._cfg?.id ?? 0);
    this.refresh();
  }

  /**
   * The counters are redrawn even during a dig; the plots wait for showDig.
   */
  private onStateChanged(): void {
    if (this._state === DigState.Idle) this.refresh();
    this._setCurrency();
  }

  private refresh(): void {
    const { ui, _cfg: row, counts } = this;
    if (!row) return;
    for (const [id, plot] of this._bigGridMap) {
      // The table's list starts at index 0 and the ids at 1, so grid 4 finds its maximum at index
      // 3. One without an entry has a maximum of 0.
      const standing = { count: countOf(counts, id), max: row.maxCount[id - 1] ?? 0 };
      const holds = row.special1Point.includes(id) ? "chest3" : "chest1";
      plot.show({ ...standing, state: stateOfGrid(row, counts, id), holds });
    }
    // A share of 0.25 on a bar with a maximum of 100 stands at 25.
    ui.m_bar.value = shareDug(row, counts) * ui.m_bar.max;
    this.showCalls(row);
  }

  /** What there is to do, here and on the other maps. */
  private showCalls(row: VQExploreEventWaBaoTbl): void {
    const { m_btn_map, m_field, m_hint } = this.ui;
    const canWish = VQWaBaoHelp.canWish(row);
    const others = VQExploreEventWaBaoTbl.getAllCfg().filter((one) => one !== row);
    m_field.m_box.m_bubble.m_red.visible = canWish;
    m_btn_map.m_red.visible = others.some(VQWaBaoHelp.calls);
    // The first case that holds wins: a wish he can pay for goes before a finished map, and that
    // before a lack of shovels.
    m_hint.text = canWish
      ? "钥匙够了，去井边许个愿"
      : isDugOut(row, this.counts)
        ? "这里挖完了，换一张藏宝图"
        : DC.getItemCostNum(row.item1) < row.oneCount
          ? `${ItemMgr.getItemName(row.item1)}用完了`
          : "看中哪块地，就点哪里";
  }

  private onClickField(tap: Pointer): void {
    const { _cfg: row, map } = this;
    // The tap is turned from stage to field coordinates first, since the grids are recorded in
    // those. Taps beside all grids, or before the map is built, end here.
    const grid = map && gridAt(map.grids, this.onMap({ x: tap.stageX, y: tap.stageY }));
    if (!row || !grid) return;
    const state = stateOfGrid(row, this.counts, grid.id);
    if (state === GridState.Well) return this.lookIntoWell();
    // Well and Open are dealt with, so only the states that have an entry in refusals are left.
    if (state !== GridState.Open) return FloatEffect.upItems(refusals[state]);
    // A dig that he cannot pay offers the shovel instead.
    if (!DC.chkItemCostEnough([[row.item1, row.oneCount]], false))
      return VQCurrencyBar.onClickAddBtn(row.item1);
    this._wawawa(grid, grid.id, { x: tap.stageX, y: tap.stageY });
  }

  /**
   * Shows the dig at the moment of the strike. The place must be read before endDig, which allows
   * the next tap to replace it.
   */
  private showDig(gridId: number): void {
    const plot = this._bigGridMap.get(gridId);
    const at = this.onMap(this._pos);
    VQWaBaoHelp.playWaBaoEffect(this.ui, this._pos, EFFECT_PACKAGE);
    this.digShow.burst(at);
    // The hole is placed relative to its plot: a tap at 340, 260 on a plot that starts at 300, 200
    // gives 40, 60.
    plot?.addHole({ x: at.x - plot.record.startX, y: at.y - plot.record.startY });
    this.endDig();
    this.refresh();
    // With a story, the news about the other plots is left to _onUIDestroyed, so that it does not
    // come up before the find's window has been closed.
    if (this.untold?.story) return timer.once(FIND_DELAY_MS, this, this.tellFinds);
    this.tellFinds();
    this.tellOthersCompleted();
  }

  private tellFinds(): void {
    // The gains are taken out of untold and the waiting call is cancelled before anything is told,
    // so that the next reply or the closing of the window cannot tell them twice. Without a story
    // they rise at 0, 240, 480 ms and so on, on a timer that belongs to uiRoot. They keep the
    // place read here even if a new dig sets another.
    const { untold, _pos: pos } = this;
    this.untold = undefined;
    timer.clear(this, this.tellFinds);
    if (untold?.story) return openFind({ rewards: untold.rewards, story: untold.story });
    // They go on rising if he leaves.
    untold?.rewards.forEach(([key, count], i) =>
      timer.once(i * GAIN_GAP_MS, uiRoot, () => VQWaBaoHelp.floatText(pos, key, count)),
    );
  }

  /**
   * Marks the news as given even if the map is dug out by then, when there is nothing left to
   * point at. Plots whose maximum is 0 do not shine.
   */
  private tellOthersCompleted(): void {
    const row = this._cfg;
    if (!row || this._otherCompleted || !VQWaBaoHelp.checkOtherGridCompleted(row.id)) return;
    this._otherCompleted = true;
    if (isDugOut(row, this.counts)) return;
    FloatEffect.upItems("封着的那块地松了口，去挖挖看");
    for (const id of row.special2Point) if (row.maxCount[id - 1]) this._bigGridMap.get(id)?.shine();
  }

  /**
   * Used after the display, after a failed request, and when the reply belongs to a map he has
   * left.
   */
  private endDig(): void {
    this._state = DigState.Idle;
    this._posLock = false;
  }

  /** The next wish and what it brings; its button makes it. */
  private lookIntoWell(): void {
    const { _cfg: row } = this;
    if (!row) return;
    const next = VQWaBaoHelp.getXuyuanCount(row.id) + 1;
    // With 2 wishes made, this looks for the map's row whose times is 3; no such row means that
    // the last wish has been made.
    const wish = VQWaBaoXuYuanRewardTbl.getAllCfg().find(
      (one) => one.wabao_id === row.id && one.times === next,
    );
    if (!wish) return FloatEffect.upItems("已经达到最大许愿次数");
    openFind({
      story: WELL_STORY,
      rewards: wish.xuyuanReward,
      cost: wish.shopConsume,
      // Goes through all checks again, as the standing may have changed while the window was open.
      onOk: () => this._onClickBoxGridBubble(),
    });
  }

  private openLoot(gridId: number): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWaBaoLootView, {
      args: [this._cfg?.id ?? 0, gridId],
      showAni: enumWindowAniType.Scale,
    });
  }

  /** What a map promises, before its first dig. */
  private showTurn({ id, turnBg, turnName, turnShow, name }: VQExploreEventWaBaoTbl): void {
    // A list of zeros still counts as undug; a single plot dug once is enough to leave the card
    // out.
    if (VQWaBaoHelp.countsOf(id).some(Boolean)) return;
    const card = this.ui.m_turn;
    const leave = () => {
      card.visible = false;
      card.m_bg.url = ""; // a screenful of pixels
    };
    card.m_bg.url = `dynamic/ui/uibg/${turnBg}.jpg`;
    card.m_title.text = name;
    card.m_words.text = turnName;
    card.m_list.show(turnShow);
    card.visible = true;
    card.setClick(leave);
    timer.once(TURN_MS, this, leave);
  }

  /**
   * From the stage to the field, where plots, well and actors have their coordinates.
   */
  private onMap({ x, y }: PointLike): PointLike {
    return this.ui.m_field.globalToLocal(x, y);
  }
}

/**
 * Holds exactly the states in which a tap only brings a message; a further state would need an
 * entry here or its own case in onClickField.
 */
const refusals = {
  [GridState.Shut]: "先把别处都挖完，这块地才肯松口",
  [GridState.DugOut]: "这块地挖到底了",
  [GridState.Box]: "箱子已经打开了",
};

/** Where he can dig, else where he can make a wish; else what is not dug out, or the newest. */
function firstMap(): number {
  // Only open maps are considered; if there are none, the result is 0.
  const open = VQExploreEventWaBaoTbl.getAllCfg().filter((row) => isMapOpen(DC.selfVo, row));
  const first =
    open.find((row) => VQWaBaoHelp.canDig(row)) ??
    open.find((row) => VQWaBaoHelp.canWish(row)) ??
    open.find((row) => !isDugOut(row, VQWaBaoHelp.countsOf(row.id)));
  return (first ?? open.at(-1))?.id ?? 0;
}
