/*
 * Carries the frame of the quick exploration screens: it wires tabs, purse and buttons, shows the
 * day's count and turns the current events into cells. `onAwake` sets up the controls once, and
 * `onEnable` subscribes to the events before asking for events that still wait. A result reaches
 * `onEventList`, which rebuilds `child` from `eventData` and hands over to `showEvents` of the
 * subclass. Spend data and message lock belong to `VQFastBommCtr.ins`, so the screens share them.
 */
import "../../view/TabView";

import { PlayType } from "../../../../../message/enums";
import type { InventoryAddGS2C } from "../../../../../message/game/Inventory";
import type { UI_VQFastBoomView } from "../../../../../res/ui/VQFastBoom";
import { timer, type UIComponent } from "../../../../../../engine";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../../manager/FGUI";
import { VQBoomSpecialTbl } from "../../../../tbl";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { VQCurrencyBar } from "../../VQCurrencyBar";
import { BoomEventType, isOverLimit } from "../rules";
import { type BoomScreen, VQFastBommCtr } from "../VQFastBommCtr";
import { boomViews, VQFastBoomEventSetting } from "../VQFastBoomEventSetting";
import { BoomEventCell } from "./BoomEventCell";

export const BOWL = "dz_ui_jubaopen";
export const STILL_LOADING = "资源加载中";

/**
 * The position is the screen's number: `onAwake` compares it with `screen` and passes it to
 * `creatOrOpenBoom`. Reordering the titles would open the wrong screens.
 */
const TABS = ["快探", "寻踪", "连探"];

type Shared =
  | "m_top"
  | "m_list_event"
  | "m_list_tab"
  | "m_btn_close"
  | "m_btn_daily"
  | "m_txt_cur"
  | "m_pro"
  | "m_txt_tip";
export type BoomUI = UIComponent & Pick<UI_VQFastBoomView, Shared>;

/** What the three screens share: tabs, purse, the day's count and the row of events. */
export abstract class BoomScreenBase<U extends BoomUI> extends FUIBase<U> {
  protected override readonly follows = [
    EventName.VQ_FAST_BOOM_COST_REWARD_REFRESH,
    EventName.STOCK_CHANGED,
  ];

  protected readonly ctr = VQFastBommCtr.ins;
  readonly spend = this.ctr.spend;
  readonly msglock = this.ctr.msgLock;
  /** The events of the last result, in their order. */
  child: BoomEventCell[] = [];
  currencyBar!: VQCurrencyBar;

  protected abstract readonly screen: BoomScreen;

  protected get leftToday(): number {
    // At a limit of 100 and a count of 91 this gives 9.
    return this.spend.setting.daily_limit - this.spend.dayCount;
  }

  protected get isLocked(): boolean {
    return this.msglock.isLock || this.ctr.isSpending;
  }

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { ui } = this;
    const { dayCount, setting } = this.spend;
    // Takes the first row above the count, which is the nearest one only if the rows rise by
    // `boom_time`. With a row at 10 and a count of 7, the tip promises its find in 3 more spends;
    // without such a row it speaks of today or tomorrow.
    const special = VQBoomSpecialTbl.rows.find(({ boom_time }) => boom_time > dayCount);
    const promise = special?.type === BoomEventType.Box ? "宝箱" : "风声";
    ui.m_btn_daily.m_red.visible = this.ctr.hasDaily;
    ui.m_txt_cur.setVars({ count: dayCount, limit: setting.daily_limit });
    ui.m_pro.set({ max: setting.daily_limit, value: dayCount });
    const later = dayCount < setting.daily_limit ? "今天的必得都有了" : "明天再来";
    ui.m_txt_tip.text = special ? `再${special.boom_time - dayCount}次必得${promise}` : later;
  }

  override onAwake(): void {
    const { ui } = this;
    this.currencyBar = new VQCurrencyBar(ui.m_top);
    this.currencyBar.onAwake();
    this.currencyBar.currModule = PlayType.Boom;
    ui.m_btn_close.onClick(this, this.onClosePanel);
    ui.m_btn_daily.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFastBoomRewardView),
    );
    ui.m_list_tab.setData(TABS, (title, tab, screen) =>
      tab.setData(title, screen === this.screen, () => this.ctr.creatOrOpenBoom(true, screen)),
    );
    // The index fits because `child` is built from the cells in the same order.
    ui.m_list_event.onClickItem(this, (_, index) => this.onTapEvent(this.child[index]));
  }

  override onEnable(): void {
    // The listeners come first, so that events announced by `checkShowSpecialEvent` at the end
    // find this screen ready for them.
    E.ins
      .on(EventName.VQ_FAST_BOOM_SPENT, this, this.onSpent)
      .on(EventName.VQ_FAST_BOOM_COST_REWARD, this, this.onEventList)
      .on(EventName.VQ_FAST_BOOM_COST_HINT_REFRESH_VIEW, this, this.checkEvents)
      // The end of a fight brings the main screen's controls back.
      .on(EventName.VQ_FIGHT_OVER, this, () => timer.callLater(this, this.clearScene));
    this.clearScene();
    this.refresh();
    VQFastBoomEventSetting.ins.checkShowSpecialEvent();
  }

  override onClosePanel(): void {
    // Booked events need no further work and are dropped on closing; others can still call the
    // player back.
    VQFastBoomEventSetting.ins.forgetBooked();
    super.onClosePanel();
  }

  override onDestroy(): void {
    this.currencyBar.onDestroy();
    // When another of these views is active, this one has only been replaced, for example by a
    // change of tab. Showing the main view then would put it behind the new screen, so it comes
    // back only when none is left.
    const isReplaced = boomViews().some(
      ({ uiName }) =>
        uiName !== this.uiInfo?.uiName && FGUIManager.ins.getActivePanel<FUIBase>(uiName),
    );
    if (!isReplaced) E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, true);
  }

  /** Tells the player when so many would pass the day's limit. */
  protected checkLimit(times: number): boolean {
    // With a limit of 100 and a count of 91, ten are refused because 100 - 10 = 90 is below 91,
    // while nine pass because 91 is not. Reaching the limit exactly is allowed.
    const isOver = isOverLimit(this.spend.setting, this.spend.dayCount, times);
    if (isOver) FloatEffect.upItems("今日次数已用完");
    return !isOver;
  }

  /** The loot of a spend, booked already. Its events follow. */
  protected abstract onSpent(award: InventoryAddGS2C): void;
  /** `child` is new, and none of it is seen yet. */
  protected abstract showEvents(isNew: boolean): void;
  protected abstract onTapEvent(cell: BoomEventCell): void;
  protected abstract onTaken(cell: BoomEventCell): void;

  protected checkEvents(): void {
    // Cells may end themselves here, so the counts and the tip are drawn afterwards.
    for (const cell of this.child) cell.check();
    this.refresh();
  }

  private clearScene(): void {
    E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, false);
  }

  private onEventList(_json: string, isNew: boolean): void {
    const entries = Object.values(VQFastBoomEventSetting.ins.eventData);
    const list = this.ui.m_list_event;
    // The number of cells has to be set before `cells` is read, so that each entry finds a cell at
    // its own position. The former `child` is replaced as a whole; cells that were not taken are
    // no longer reachable after this.
    list.numItems = entries.length;
    this.child = list.cells.map(
      (cell, at) => new BoomEventCell(cell, entries[at], (taken) => this.onTaken(taken)),
    );
    this.showEvents(isNew);
  }
}
