/*
 * Shows activities that share one hall position as tabs, one for each day, with the offers of the
 * chosen day beneath. `refresh` fills `days` before it hands a node to the base class, because
 * `show` and `gift` read from that list. The index of a tab is the index in `days`, so the order
 * set there also decides which day a tap means.
 */
import { UI_VQXinFuTeHui3View } from "../../../res/ui/VQOffers";
import { DateUtil } from "../../utils/DateUitl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { OfferPage } from "./OfferPage";

type DayTab = UI_VQXinFuTeHui3View["m_dayList"]["cells"][number];

/** Three stalls, one more each day. */
export class VQXinFuTeHui3View extends OfferPage<UI_VQXinFuTeHui3View> {
  static override ui = UI_VQXinFuTeHui3View;

  private days: VQActivityNode[] = [];

  /** The hall names any of the days; the one that is looked at stays. */
  override refresh(node = this._node): void {
    // `toSorted` makes a copy, so the array that the manager returned keeps its order.
    this.days = VQActivityManager.ins
      .getNodeArrByPos(node.pos)
      .toSorted((a, b) => a.config.startday - b.config.startday);
    // Matched by id in the new list; if that day is gone the first one is shown, and with no days
    // the node handed in.
    const shown = this.days.find(({ id }) => id === this._node?.id) ?? this.days.at(0) ?? node;
    super.refresh(shown);
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_dayList.onClickItem(this, (_, index) => this.clickDayItem(index));
  }

  protected show(): void {
    const { m_dayList, m_list } = this.ui;
    m_dayList.setData(this.days, (day, tab) => this.listDayRender(day, tab));
    m_dayList.selectedIndex = this.days.findIndex(({ id }) => id === this._node.id);
    m_list.setData(this.offers(), (offer, cell) => this._renderItem(offer, cell));
  }

  /** One gift for all days, told by the first. */
  protected override get gift(): number {
    // A missing or non-numeric value gives NaN, which `||` turns into 0.
    return Number(this.days.at(0)?.config.value) || 0;
  }

  private listDayRender(day: VQActivityNode, tab: DayTab): void {
    // `startday` counts from 0, so 1 reads as 第2天.
    tab.title = `第${day.config.startday + 1}天`;
    tab.m_c1.selectedPage = isOpen(day) ? "open" : "locked";
  }

  private clickDayItem(index: number): void {
    const day = this.days[index];
    // This has to be the base `refresh`: the override would find the day already shown by its id
    // and stay there.
    if (isOpen(day)) return super.refresh(day);
    FloatEffect.upItems("未开启");
    this.ui.m_dayList.selectedIndex = this.days.findIndex(({ id }) => id === this._node.id);
  }
}

/**
 * A day with `startday` 1 opens once the open day has reached 2.
 */
const isOpen = ({ activityData, config }: VQActivityNode): boolean =>
  DateUtil.getOpenDay(activityData.sT) > config.startday;
