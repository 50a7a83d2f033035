/*
 * Draws the mine as rows of carts, sends a row when the button is pressed and plays back what the
 * server answers. The press goes through `VQMiracleMineMgr`; a single row returns as an event and
 * runs through `playRow`, while a whole record reaches `onRecord`, which exchanges all carts when
 * the layer is new. The stored data is then already ahead of the screen, so `isAsking` and
 * `isPlaying` hold back further presses and refreshes until the show is over. Rewards wait in
 * `gains` and are shown at its end, or at once if the window closes.
 */
import { Ease, type PointLike, timer, tweenMs } from "../../../../engine";
import { PopupType } from "../../../message/enums";
import {
  type ActivityMineCarRandomLayerGS2C,
  ActivityMineCarUserData,
} from "../../../message/game/ActivityMineCarMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import {
  type MineCart,
  MineEvent,
  type MineFloor,
  UI_VQMiracleMineView,
} from "../../../res/ui/VQMiracleMine";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { SoundUtils } from "../../manager/SoundUtils";
import {
  type ItemKey,
  VQActivityminecarEventTbl,
  VQActivityMineCarSpotTbl,
  VQActivityMineCarStandardTbl,
  VQActivityMineCarTbl,
} from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { frameOf } from "../item/rewardLook";
import { ActivityPage, artOf, fillPurse } from "../VQActivity/page/ActivityPage";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { showMilestones } from "../VQActivityDraws/milestones";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { percentText } from "../VQGachaAntique/percentText";
import { countFreeRows } from "./reminders";
import { isGoalReached, MineCarEvent, nextCarOf } from "./rules";
import { chancesOf, loadsOf } from "./rules/loads";
import { type MineCell, VQMiracleMineMgr } from "./VQMiracleMineMgr";

/** `VQSound`: as long as the carts are away. */
const ROLLING = 2014;
const EVENT_GAP_MS = 100;
const FLIGHT_MS = 420;
/** The loads leave the carts one after the other. */
const LOAD_GAP_MS = 80;
const LOAD_SIZE = 90;
/**
 * There is no word for `None`, for which no sign flies.
 */
const EVENT_WORDS = { [MineCarEvent.Double]: "x2", [MineCarEvent.Upgrade]: "升级" };

/**
 * The numbers are also the pages of `m_goStyle`, so they must stay in step with the layout.
 */
enum GoStyle {
  Send = 0,
  Deeper = 1,
  /** There is no layer below the last one. */
  Again = 2,
}

const GO_WORDS = {
  [GoStyle.Send]: "放车",
  [GoStyle.Deeper]: "往深处开一层",
  [GoStyle.Again]: "换一批空车",
};

/** A run of carts with what happened to them. */
interface Run {
  xArr: readonly number[];
  /**
   * Goes by position with `xArr`: with columns 2, 3 and 4, the second event belongs to the cart in
   * column 3.
   */
  eventIdArr: readonly number[];
}

/** The mine carts: a row goes down empty, and comes up full. */
export class VQMiracleMineView extends ActivityPage<UI_VQMiracleMineView> {
  static override ui = UI_VQMiracleMineView;
  override blockOther = true;
  protected override remainText = (seconds: number) => {
    // From one day on the seconds are left out: 90000 seconds are one day and a rest of 3600, told
    // in hours and minutes.
    const days = Math.floor(seconds / SECONDS_PER_DAY);
    return days > 0
      ? `${days}天${DateUtil.getHMS_countdown(seconds % SECONDS_PER_DAY, "h时m分", false)}`
      : DateUtil.getHMS_countdown(seconds, "h时m分s秒", false);
  };

  /** From the press until the screen shows what came of it. */
  private isAsking = false;
  /**
   * Also the sign for a running show to go on: `onDisable` clears it, and the show gives up at its
   * next look.
   */
  private isPlaying = false;
  /** The layer on display. */
  private layer = 0;
  /** What the carts brought, until it has been shown. */
  private gains: InventoryAddGS2C | undefined;
  /**
   * The purse is filled once for each view, not on each refresh.
   */
  private hasPurse = false;

  private get record(): ActivityMineCarUserData {
    return DC.selfVo.activityMineCarUserData;
  }

  /** The row that was sent last. */
  private get nowCfg(): VQActivityMineCarTbl {
    // A `carId` without a row falls back to the first row of the table, so there is always
    // something to go on from.
    return VQActivityMineCarTbl.getCfg(this.record.carId) ?? VQActivityMineCarTbl.getAllCfg()[0];
  }

  private get nowLayer(): number {
    return this.nowCfg.layer;
  }

  /** Its number in the layer; 0 before the first. */
  private get nowCarId(): number {
    return this.nowCfg.train;
  }

  private get standardIdArr(): readonly number[] {
    return this.record.standardIdArr;
  }

  get nextCfg(): VQActivityMineCarTbl | undefined {
    return nextCarOf(this.nowCfg);
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    // The renderers must stand before `show` sets the number of rows, for that makes the list draw
    // them.
    ui.m_floors.itemRenderer = (at, floor) => this.onFloorRender(at, floor);
    ui.m_btn_go.onClick(this, this.onGoClick);
    ui.m_btn_shop.onClick(this, this.openShop);
  }

  override onEnable(): void {
    GSMIns.onRecord(ActivityMineCarUserData, this, this.onRecord);
    E.ins
      .on(EventName.VQ_MINE_CAR_NEXT_CAR, this, (row) => void this.playRow(row))
      .on(EventName.VQ_MINE_CAR_GET_TARGET_REWARD, this, this.refreshTarget)
      .on(EventName.STOCK_CHANGED, this, this.refreshBtnStyle);
    // The grid is rebuilt before the page opens, since the carts are drawn from its cells.
    VQMiracleMineMgr.ins.initPos();
    super.onEnable();
  }

  /** What was won is shown in any case. */
  override onDisable(): void {
    // With the flags down a show that still waits will not go on, so it cannot show the gains a
    // second time.
    this.isPlaying = this.isAsking = false;
    this.showGains();
  }

  override refresh(node: VQActivityNode = this._node): void {
    // During the show the data is newer than the picture, and drawing it would give the result
    // away. Nothing is lost, for `playRow` refreshes at its end.
    if (this.isPlaying && node === this._node) return;
    this.isAsking = false;
    super.refresh(node);
  }

  protected show(): void {
    if (this.isPlaying) return;
    const { ui } = this;
    ui.m_place.url = artOf(this._node, "place");
    if (!this.hasPurse) fillPurse(ui.m_top, this._node);
    this.hasPurse = true;
    ui.m_btn_shop.m_red.visible = countFreeRows() > 0;
    this.refreshTarget();
    // Kept so that `onRecord` can tell a new layer from fresh data for the one on display.
    this.layer = this.record.layer;
    ui.m_floors.numItems = VQMiracleMineMgr.ins.height;
    ui.m_floor.m_title.setVars({ floor: this.nowLayer });
    this.refreshBtnStyle();
  }

  protected override get gift(): number {
    // A missing value, or one that is no number, counts as 0.
    return Number(this._node.config.value) || 0;
  }

  refreshTarget(): void {
    const goals = VQActivityMineCarStandardTbl.getAllCfg();
    const isClaimed = ({ id }: VQActivityMineCarStandardTbl) => this.standardIdArr.includes(id);
    // The first goal not yet claimed, whether reached or not. With the first two of five claimed
    // this is 2, so the third is marked as near and scrolled to; with all claimed it is -1, and
    // the list goes to its end.
    const first = goals.findIndex((goal) => !isClaimed(goal));
    showMilestones(
      this.ui.m_target,
      goals.map((goal, at) => ({
        title: `${goal.layer}层${goal.train}排`,
        reward: goal.reward,
        isReached: isGoalReached(goal, this.record),
        isNear: at === first,
        isClaimed: isClaimed(goal),
        // The tap only asks; the goal changes when the answer calls `refreshTarget`.
        claim: () => this.claimGoal(goal.id),
      })),
    );
    this.ui.m_target.scrollToView(first < 0 ? goals.length - 1 : first);
  }

  refreshBtnStyle(): void {
    const { nextCfg, ui } = this;
    // Train 0 opens a layer. On layer 3, a next row of layer 4 with train 0 means going deeper,
    // one of layer 3 with train 0 means new carts on the same layer, and any other train simply
    // sends a row.
    const isRefresh = nextCfg?.train === 0;
    const isDeeper = isRefresh && nextCfg.layer > this.nowLayer;
    const style = isDeeper ? GoStyle.Deeper : isRefresh ? GoStyle.Again : GoStyle.Send;
    ui.m_goStyle.selectedIndex = style;
    ui.m_btn_go.title = GO_WORDS[style];
    ui.m_btn_go.grayed = false;
    const cost = nextCfg?.costitem;
    if (!cost) return;
    ui.m_btn_go.show(cost[0]);
    ui.m_btn_go.m_red.visible = DC.chkItemCostEnough(cost, false);
  }

  /** The rows stand upside down: the lowest comes last. */
  onFloorRender(at: number, floor: MineFloor): void {
    const line = VQMiracleMineMgr.ins.height - at;
    floor.m_lit.selectedIndex = Number(line <= this.nowCarId);
    // A row may be redrawn while it rolls; without stopping and moving it back it would stay
    // wherever it was.
    floor.m_out.stop();
    floor.m_in.stop();
    floor.m_list.offsetX = 0;
    // Each row needs a renderer bound to its own line, set before the number of carts.
    floor.m_list.itemRenderer = (x, cart) => this.onCarRender(x, line - 1, cart);
    floor.m_list.numItems = VQMiracleMineMgr.ins.width;
  }

  onCarRender(x: number, y: number, cart: MineCart): void {
    const cell = VQMiracleMineMgr.ins.getPosData(x, y);
    // Only the first item of the spot is shown. An empty cart has none, which clears its pictures
    // and its count.
    const [load] = VQActivityMineCarSpotTbl.getCfg(cell?.spotId ?? 0)?.item_initial ?? [];
    cart.m_bg.url = load ? getItemQuaBg(load[0]) : "";
    cart.m_icon.url = load ? ItemMgr.getItemIcon(load[0]) : "";
    cart.m_count.text = load ? StringUtils.convertNum(load[1]) : "";
    // Takes back the page that `showEvt` may have set for an earlier load.
    cart.m_style.selectedIndex = 1;
    cart.m_light.set({ alpha: 1, visible: !!cell && this.isInRun(cell) });
  }

  onGoClick(): void {
    const cost = this.nextCfg?.costitem;
    // One press at a time: neither while an answer is due nor during the show. At the last row
    // without a successor there is no cost, and nothing is sent.
    if (this.isAsking || this.isPlaying || !cost || !DC.chkItemCostEnough(cost)) return;
    this.isAsking = true;
    // Serves both ways of failing, a request that is not sent at all and one that comes to nothing
    // later. Otherwise the button would stay locked.
    const release = () => void (this.isAsking = false);
    if (!VQMiracleMineMgr.sendNextCar(this, release)) release();
  }

  /** All rows roll out; `done` runs with the last. */
  carsOut(done: () => void): void {
    const floors = this.floors;
    for (const [at, floor] of floors.entries()) {
      this.roll(floor);
      // Only the last row gets the callback, so `done` runs once and not for each row.
      floor.m_out.play(at === floors.length - 1 ? done : null);
    }
  }

  async showEvt(run: Run, items: readonly MineCart[]): Promise<void> {
    // All carts of the run play at the same time, and the step ends with the slowest.
    await Promise.all(
      items.map(async (item, at) => {
        await new Promise<void>((resolve) => item.m_t0.play(resolve));
        // A missing entry counts as no event.
        const event = run.eventIdArr[at] ?? MineCarEvent.None;
        if (event === MineCarEvent.None) return;
        ResManager.getResAndPlayGloader(item.m_effect, "VQEffectLingxing", "lingxing");
        item.m_style.selectedIndex = event === MineCarEvent.Double ? 2 : 3;
      }),
    );
  }

  /** The upgrades first, then what doubles them. */
  async flyEvts(run: Run, items: readonly MineCart[]): Promise<void> {
    // The outer loop sets the order, so all upgrades of a run start before its first doubling.
    for (const event of [MineCarEvent.Upgrade, MineCarEvent.Double] as const) {
      for (const [at, item] of items.entries()) {
        if (run.eventIdArr[at] !== event) continue;
        // Not awaited: a flight takes 420 ms and the gap is 100, so signs overlap. Three events
        // start at 0, 100 and 200 ms, and this method ends at 300 while the last sign is still on
        // its way.
        this.flyEvt(event, item, items);
        await this.timerAwait(EVENT_GAP_MS);
      }
    }
  }

  /** Fails once the screen has closed, which ends the show. */
  timerAwait(delay = 300): Promise<void> {
    return new Promise((resolve, reject) => {
      // The timer belongs to an object of its own and not to the view. It still fires after the
      // window has gone, and the promise is rejected instead of staying open for ever.
      timer.once(delay, {}, () => (this.destroyed ? reject(new Error("closed")) : resolve()));
    });
  }

  private claimGoal(id: number): void {
    // Sent only if the lock for this goal can be taken.
    if (this._msgLock.take(id)) VQMiracleMineMgr.ins.claim(id);
  }

  private get floors(): MineFloor[] {
    return this.ui.m_floors.cells;
  }

  private isInRun(cell: MineCell): boolean {
    const { ins } = VQMiracleMineMgr;
    // Every column below the width exists in the row of a given cell, which justifies the "!".
    const row = Array.from({ length: ins.width }, (_, x) => ins.getPosData(x, cell.y)!);
    // Compares by identity, so the cell has to come from the present grid.
    return ins.getSameSlotByRow(row).some((run) => run.includes(cell));
  }

  private onRecord(): void {
    // Layer 0 means that nothing has been drawn yet; then, and when the layer is the same, the
    // record is simply shown.
    const isNew = this.layer > 0 && this.layer !== this.record.layer;
    if (this.isPlaying || !isNew) return this.refresh();
    // The full carts leave, and empty ones take their place.
    this.isPlaying = this.ui.m_btn_go.grayed = true;
    SoundUtils.ins.playSoundById(ROLLING);
    this.carsOut(() => {
      // The window was closed while the carts rolled out.
      if (!this.isPlaying) return;
      // Must come before the redraw, because `show` does nothing while `isPlaying` is set.
      this.isPlaying = this.isAsking = false;
      // At once: drawn later, the rows would stop what they play.
      this.redraw();
      // Only after the redraw, whose renderer stops `m_in` and sets the row back in place.
      for (const floor of this.floors) {
        this.roll(floor);
        floor.m_in.play();
      }
    });
  }

  /** The wheels turn for as long as the carts are on their way. */
  private roll(floor: MineFloor): void {
    for (const cart of floor.m_list.cells) cart.m_roll.play(null, 2);
  }

  /** Down empty, up full; then what happened to a run, and the loads leave the carts. */
  private async playRow(row: ActivityMineCarRandomLayerGS2C): Promise<void> {
    // Taken before the first wait, so the whole show stays with the row it began with.
    const { nowCarId } = this;
    // The list runs from the top, so train 1 is the last entry.
    const floor = this.floors[VQMiracleMineMgr.ins.height - nowCarId];
    // Filled before anything is awaited: whenever the window closes, `onDisable` finds the gains
    // complete.
    this.gains = new InventoryAddGS2C();
    for (const inv of row.rewardArr) this.gains.addInv(inv);
    this.isPlaying = this.ui.m_btn_go.grayed = true;
    SoundUtils.ins.playSoundById(ROLLING);
    try {
      this.roll(floor);
      await new Promise<void>((resolve) => floor.m_out.play(resolve));
      if (!this.isPlaying) return;
      // The grid has held the new loads since the answer came. Drawing them only now, between out
      // and in, lets the row leave empty and return full.
      this.onFloorRender(VQMiracleMineMgr.ins.height - nowCarId, floor);
      this.roll(floor);
      await new Promise<void>((resolve) => floor.m_in.play(resolve));
      const run = row.layerData;
      // The run names columns; its carts are picked in the same order, so that `eventIdArr` fits
      // them.
      const items = run.xArr.map((x) => floor.m_list.cells[x]);
      for (const item of items) item.m_bingo.play();
      // A row without a run skips this pause and the one for the signs.
      if (items.length > 0) await this.timerAwait();
      await this.showEvt(run, items);
      await this.flyEvts(run, items);
      // The last sign started 100 ms ago and flies for 420, so it has landed when this wait is
      // over.
      if (items.length > 0) await this.timerAwait(FLIGHT_MS);
      this.showLoads(floor, row);
      await this.timerAwait(items.length > 0 ? 700 : 300);
    } catch {
      return; // gone: what was won has been shown
    }
    if (!this.isPlaying) return;
    // Has to fall before `refresh`, which would otherwise return at once. That call also frees the
    // button.
    this.isPlaying = false;
    // A row with a run gets the settlement popup, any other only a floating note. Both empty
    // `gains`.
    if (row.layerData.xArr.length > 0) this.showGains();
    else this.floatGains();
    this.refresh();
  }

  private showLoads(floor: MineFloor, row: ActivityMineCarRandomLayerGS2C): void {
    const { m_top } = this.ui;
    // The flights are told in stage coordinates, since carts and purse lie in different
    // containers.
    const purse = m_top.localToGlobal(m_top.width / 2, m_top.height / 2);
    for (const [x, load] of loadsOf(row.layerData).entries()) {
      const cart = floor.m_list.cells[x];
      // A load may hold several items: the counts stand side by side, but only the first gives the
      // cart its picture.
      cart.m_count.text = load.map(([, count]) => StringUtils.convertNum(count)).join(" ");
      if (load[0]) cart.m_icon.url = ItemMgr.getItemIcon(load[0][0]);
      const from = middleOf(cart);
      // Every item flies by itself, and the column sets the delay: column 0 starts at once, column
      // 3 after 240 ms.
      for (const [key] of load)
        timer.once(x * LOAD_GAP_MS, this, () =>
          VQFlyMgr.inst.flyAny(ItemMgr.getItemIcon(key), from, purse, 1, 0, LOAD_SIZE),
        );
    }
  }

  private flyEvt(
    event: MineCarEvent.Double | MineCarEvent.Upgrade,
    item: MineCart,
    items: readonly MineCart[],
  ): void {
    const { m_effects } = this.ui;
    const sign = m_effects.addChild(MineEvent.create());
    sign.m_title.text = EVENT_WORDS[event];
    // Turns a point of the stage into the corner at which the sign is centred on it.
    const place = ({ x, y }: PointLike) => {
      const at = m_effects.globalToLocal(x, y);
      return { x: at.x - sign.width / 2, y: at.y - sign.height / 2 };
    };
    const from = place(middleOf(item));
    // The cart in the middle of the run: index 1 of three, index 2 of four.
    const to = place(middleOf(items[Math.floor(items.length / 2)]));
    sign.setXY(from.x, from.y - 60);
    tweenMs.to(sign, { x: to.x, y: to.y }, FLIGHT_MS, {
      ease: Ease.quadIn,
      owner: sign,
      onComplete: () => {
        sign.dispose();
        // The whole run lights up again with each sign that lands, for an event concerns all its
        // carts.
        for (const one of items) one.m_bingo.play();
      },
    });
  }

  /** A run is worth a moment of its own; anything else just rises. */
  private showGains(): void {
    const { gains } = this;
    // Emptied before the popup is asked for, so a second call, such as from `onDisable`, shows
    // nothing.
    this.gains = undefined;
    if (gains) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, gains]);
  }

  private floatGains(): void {
    DC.floatInv2(this.gains);
    this.gains = undefined;
  }

  /** The rules tell the chances too. */
  protected override _onClickInfoBtn(): void {
    const { nextCfg } = this;
    // Opening a layer brings no loads itself, so the chances are those of the row after it. On any
    // other step they are those of the next row.
    const row = nextCfg?.train === 0 ? nextCarOf(nextCfg) : nextCfg;
    if (!row) return super._onClickInfoBtn();
    this.openWindow(UINameConst.VQGachaAntiqueProbabilityView, {
      args: {
        text: `${this._node.config.desc ?? ""}\n${eventsOf(row.layer)}`,
        chances: chancesOf(row),
      },
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  private openShop(): void {
    this.openWindow(UINameConst.VQMiracleMineShopView, {
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }
}

/** What may happen where carts with the same load stand side by side. */
function eventsOf(layer: number): string {
  const events = VQActivityminecarEventTbl.getCfg(layer);
  if (!events) return "";
  const {
    event_weight: weights,
    singal_max_count: mostInRow,
    layer_max_count: mostInLayer,
  } = events;
  // Weights are relative: with 70, 20 and 10 the sum is 100, and the second event has a share of
  // 0.2. An event that is not listed gets 0.
  const sum = weights.reduce((total, [, weight]) => total + weight, 0);
  const share = (event: MineCarEvent) =>
    percentText((weights.find(([one]) => one === event)?.[1] ?? 0) / sum);
  return `挨着三辆以上装得一样，其中每辆都有${share(MineCarEvent.Double)}让它们一起翻倍，${share(MineCarEvent.Upgrade)}让它们一起升级；一排最多${mostInRow}次，一层最多${mostInLayer}次。`;
}

const getItemQuaBg = (key: ItemKey): string => frameOf(key);

/**
 * In stage coordinates and 40 above the centre: in a cart 120 high the point lies 20 below its
 * upper edge.
 */
const middleOf = (cart: MineCart): PointLike =>
  cart.localToGlobal(cart.width / 2, cart.height / 2 - 40);
