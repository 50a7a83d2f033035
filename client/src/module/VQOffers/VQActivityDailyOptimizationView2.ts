/*
 * Sells a whole week of baskets or the one of today, and turns the day's offer down once the week
 * is bought. Showing the page reads the rows afresh, takes the first as the week and the last as
 * today, and boils their purchase counts down to one state. That state picks the landlady's words,
 * grays the day's button and decides what a tap on it does. The order of the rows therefore
 * carries meaning: a row put before the week or after today would be sold in its place.
 */
import { type Basket, UI_VQActivityDailyOptimizationView2 } from "../../../res/ui/VQOffers";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { showSK } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import type { PageEntry } from "../VQActivity/entries";
import { ActivityPage } from "../VQActivity/page/ActivityPage";
import { productOf } from "../VQActivity/rules";

enum Bought {
  Nothing,
  /** The whole week at once: the single days are not for sale then. */
  Week,
  Today,
}

/** The stall without its keeper. */
const STALL = "dynamic/activity/老板娘的摊/bg.png";
const KEEPER = "dynamic/skin/npc/dz_npc_laobanniang";
const SAYINGS: Record<Bought, string> = {
  [Bought.Nothing]: "今天的篮子刚装好，趁热。",
  [Bought.Week]: "一周的都给你装好了，慢慢吃。",
  [Bought.Today]: "明天换一只篮子，还在这儿。",
};

const LAST_BASKET = "最后一只篮子，给你装满了。";

/** The landlady's basket of the day, or all of the week's. */
export class VQActivityDailyOptimizationView2 extends ActivityPage<UI_VQActivityDailyOptimizationView2> {
  static override ui = UI_VQActivityDailyOptimizationView2;
  protected override remainText = dealTime;

  /** The week, then today. */
  private _dataArr: PageEntry[] = [];
  private _buyState = Bought.Nothing;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_today.m_btn.onClick(this, this._onClickBtn);
    this.init();
  }

  protected show(): void {
    const { ui } = this;
    this._dataArr = this.entriesOf();
    const [week, today] = [this._dataArr.at(0), this._dataArr.at(-1)];
    if (!week || !today) return;
    // The week is asked first, so it wins when both rows have a count: week 1 and today 1 give
    // `Week`.
    this._buyState = week.data.count
      ? Bought.Week
      : today.data.count
        ? Bought.Today
        : Bought.Nothing;
    ui.m_bg.url = STALL;
    // Exactly one day left already counts as the last day.
    const isLastDay = this.secondsLeft <= SECONDS_PER_DAY;
    ui.m_words.text =
      isLastDay && this._buyState === Bought.Today ? LAST_BASKET : SAYINGS[this._buyState];
    showBasket(ui.m_today, today);
    showBasket(ui.m_week, week);
    ui.m_today.m_btn.grayed = this._buyState === Bought.Week;
    ui.m_week.m_btn.setClick(() => this.buy(week));
  }

  private init(): void {
    void showSK(KEEPER, this.ui.m_npc, { ax: 0.5, ay: 1, aniName: "idle_a", scale: 1.9 });
  }

  /**
   * Works from the state and the rows that the last `show` kept. The refusals come before the
   * lock, so a tap that just brings up a message does not hold up a later order.
   */
  private _onClickBtn(): void {
    if (this._buyState === Bought.Today) return FloatEffect.upItems("已购买");
    if (this._buyState === Bought.Week) return FloatEffect.upItems("今日无法购买");
    const today = this._dataArr.at(-1);
    if (!today || this._msgLock.isLock) return;
    this._msgLock.addLock();
    RechargeMgr.ApplyGameOrderIdMSG(productOf(today.row));
  }
}

function showBasket(basket: Basket, { row, data }: PageEntry): void {
  const isBought = data.count > 0;
  basket.m_title.text = row.title;
  basket.m_rewards.show(row.bonus, { claimed: isBought });
  basket.m_old.setVars({ price: `${row.originalcost ?? 0}元` });
  if (isBought) basket.m_btn.setType(PurchaseForm.Purchased);
  else basket.m_btn.setType(PurchaseForm.Price, productOf(row));
}

/**
 * 90061 seconds make 1 day and a rest of 3661, and that rest goes out in the hour format behind
 * the days. From 3600 up to a day the text has hours and minutes; 3599 falls through to minutes
 * and seconds.
 */
export function dealTime(seconds: number): string {
  const days = Math.floor(seconds / SECONDS_PER_DAY);
  const rest = seconds % SECONDS_PER_DAY;
  if (days > 0) return `${days}天${DateUtil.getHMS_countdown(rest, "h时", false)}`;
  return seconds >= SECONDS_PER_HOUR
    ? DateUtil.getHMS_countdown(seconds, "h时m分", false)
    : DateUtil.getMS_countdown(seconds, "m分s秒");
}
