/*
 * Lists the packs of one period at a time and counts down to that period's reset. `redraw` sorts
 * the table into three arrays, sets the dots on all three tabs and fills the list for the chosen
 * one; it runs on opening, on a change of tab and on the followed events. Between those only the
 * clock is written, once a second. The bare import is needed for its side effect, which binds the
 * card class that the list's cells use.
 */
import "./CycleShopItem";

import { timer } from "../../../../engine";
import { enumShopLimitType } from "../../../message/enums";
import { UI_VQCycleShopView } from "../../../res/ui/VQShop";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQShopCycleTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { isFreePackDue } from "./freePacks";
import { nextReset } from "./resets";

/**
 * The order is that of the tabs and of the three arrays; `selectedIndex` is used on both, so they
 * must change together.
 */
const PERIODS = [enumShopLimitType.day, enumShopLimitType.week, enumShopLimitType.month];

/** Packs of the day, the week and the month. */
export class VQCycleShopView extends FUIBase<UI_VQCycleShopView> {
  static override ui = UI_VQCycleShopView;
  protected override readonly follows = [
    EventName.VQ_PERIODIC_GIFT_PACK_SHOP_REFRESH,
    EventName.ADV_DATA_CHANGE,
    EventName.ON_ORDER_END,
  ];

  dataArr1: VQShopCycleTbl[] = [];
  dataArr2: VQShopCycleTbl[] = [];
  dataArr3: VQShopCycleTbl[] = [];

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.redraw);
  }

  override onEnable(period?: enumShopLimitType): void {
    // Opened without a period, the page keeps the tab it was on.
    if (period !== undefined) this.ui.m_c1.selectedIndex = PERIODS.indexOf(period);
    timer.loop(1000, this, this.showTime);
    this.redraw();
  }

  override onDisable(): void {
    super.onDisable();
    this.dataArr1 = this.dataArr2 = this.dataArr3 = [];
  }

  setRemainTime(seconds: number): void {
    // 90,061 seconds make one day with 3,661 over, so the day is followed by one hour and one
    // minute. Seconds are shown only on the last day.
    const days = Math.floor(seconds / SECONDS_PER_DAY);
    const format = days > 0 ? "h时m分" : "h时m分s秒";
    const rest = DateUtil.getHMS_countdown(seconds % SECONDS_PER_DAY, format);
    this.ui.m_time.text = `${days > 0 ? `${days}天` : ""}${rest}`;
  }

  protected override redraw(): void {
    // `filter` has already made a new array and `toSorted` makes another, so the table's own order
    // is left alone.
    const rowsOf = (period: number) =>
      VQShopCycleTbl.getAllCfg()
        .filter(({ limit_type }) => limit_type === period)
        .toSorted((a, b) => a.sort - b.sort);
    [this.dataArr1, this.dataArr2, this.dataArr3] = PERIODS.map(rowsOf);
    const { ui } = this;
    const goods = [this.dataArr1, this.dataArr2, this.dataArr3];
    // All tabs get their dot, not just the open one, so a free pack in another period is noticed.
    for (const [at, tab] of [ui.m_tab_day, ui.m_tab_week, ui.m_tab_month].entries())
      tab.m_red.visible = goods[at].some(({ id }) => isFreePackDue(id));
    const shown = goods[ui.m_c1.selectedIndex];
    ui.m_list.setData(shown, (row, cell) => cell.setData(row));
    this.showTime();
  }

  private showTime(): void {
    const end = nextReset(PERIODS[this.ui.m_c1.selectedIndex]);
    // Held at 0 in case the reset has just gone by.
    this.setRemainTime(Math.max(0, end - ServerTime.serverTime));
  }
}
