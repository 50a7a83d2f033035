/*
 * Sells a pack for each day and gives a chosen great gift once all packs are bought. show rebuilds
 * the days from the entries, and openDays puts them on sale by the server's clock, both there and
 * whenever the remaining time is refreshed. The selected day feeds the pack, its price and its
 * countdown, while refreshBig shows the gift and the progress. Packs are ordered through
 * RechargeMgr; the gift is chosen and claimed through VQActivityNet.
 */
import { enumStatus } from "../../../message/enums";
import { UI_VQActivityBaoZangView } from "../../../res/ui/VQActivityDraws";
import { enumWindowAniType, UINameConst } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQActivity2Tbl, VQRechargeTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import type { PageEntry } from "../VQActivity/entries";
import { ActivityPage, artOf } from "../VQActivity/page/ActivityPage";
import { remainTime } from "../VQActivity/page/remainTime";
import { firstDayOf, isSoldOut, productOf } from "../VQActivity/rules";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import { DrawAction } from "./rules";

/**
 * The numbers serve as page indexes of the day tabs, so their order must match the pages there.
 */
enum DayState {
  Locked,
  OnSale,
  Bought,
}

/** A day of the road, with its pack. */
interface Day {
  config: VQActivity2Tbl;
  state: DayState;
  /** From when its pack is sold, in the server's seconds. */
  opentime: number;
}

/** A road of five days: a pack on each, and a great gift, chosen beforehand, for all of them. */
export class VQActivityBaoZangView extends ActivityPage<UI_VQActivityBaoZangView> {
  static override ui = UI_VQActivityBaoZangView;

  protected override remainText = remainTime.short;
  private _daychild: Day[] = [];
  /** The great gift that he has just chosen, until the server has noted it. */
  private choice = 0;
  /** The page has turned to the day that is due. */
  private isTurned = false;

  private get day(): Day | undefined {
    return this._daychild.at(this.ui.m_day.selectedIndex);
  }

  private get big(): PageEntry | undefined {
    // The fresh choice goes before the one in the data, so the page shows it without waiting. 0
    // stands for no choice, and the next line keeps it from matching an entry.
    const chosen = this.choice || this._activityData.numArr[0];
    return this.entriesOf().find(({ row }) => chosen > 0 && row.id === chosen);
  }

  private get isBigClaimed(): boolean {
    return this.big?.data.status === enumStatus.yilingqu;
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_btn_add.onClick(this, this.onClickSelect);
    ui.m_btn_change.onClick(this, this.onClickSelect);
    ui.m_price.onClick(this, this.clickPrice);
    ui.m_day.onChanged(this, this.onDayStateChange);
    ui.m_btn_claim.onClick(this, this.clickReward);
  }

  override onDisable(): void {
    super.onDisable();
    this.choice = 0;
  }

  protected show(): void {
    const { ui } = this;
    ui.m_place.url = artOf(this._node, "place");
    const start = this._activityData.sT;
    // Entries with a product are the days; those without are the gifts. Each day starts as bought
    // or locked, and openDays sorts out which locked ones are due. A pack of day 3 opens two days,
    // or 172800 seconds, after the start.
    this._daychild = this.entriesOf()
      .filter(({ row }) => productOf(row))
      .map(({ row, data }) => ({
        config: row,
        state: isSoldOut(row, data) ? DayState.Bought : DayState.Locked,
        opentime: start + (firstDayOf(row) - 1) * SECONDS_PER_DAY,
      }));
    // Has to run before the search below, which looks for a day on sale.
    this.openDays();
    // Happens once, so later refreshes leave the tab where the player put it. If no day is on
    // sale, the first is shown.
    if (!this.isTurned) {
      const due = this._daychild.findIndex(({ state }) => state === DayState.OnSale);
      ui.m_day.selectedIndex = Math.max(0, due);
      this.isTurned = true;
    }
    this.onDayStateChange();
    this.refreshBig();
  }

  protected override _refreshRemainTime(): void {
    super._refreshRemainTime();
    // The whole day is redrawn only if one has just opened; otherwise the countdown and price are
    // enough.
    if (this.openDays()) this.onDayStateChange();
    else this.refreshRemainBuyTime();
  }

  /** A day goes on sale at its time, without a word from the server. */
  private openDays(): boolean {
    const due = this._daychild.filter(
      ({ state, opentime }) => state === DayState.Locked && opentime <= ServerTime.serverTime,
    );
    for (const day of due) day.state = DayState.OnSale;
    // True when at least one day has changed its state in this call.
    return due.length > 0;
  }

  private onDayStateChange(): void {
    const { day, ui } = this;
    if (!day) return;
    this.refreshItem();
    ui.m_station.text = `第${day.config.value}站　${day.config.title}`;
    ui.m_list.show(day.config.bonus, { claimed: day.state === DayState.Bought });
    this.refreshRemainBuyTime();
  }

  private refreshItem(): void {
    const { ui } = this;
    // Tabs and lines are matched to the days by position, so there may be at most five packs.
    const tabs = [ui.m_day0, ui.m_day1, ui.m_day2, ui.m_day3, ui.m_day4];
    const lines = [ui.m_line0, ui.m_line1, ui.m_line2, ui.m_line3, ui.m_line4];
    for (const [at, { state, config }] of this._daychild.entries()) {
      const isBought = state === DayState.Bought;
      lines[at].visible = isBought;
      tabs[at].m_c1.selectedIndex = state;
      tabs[at].m_title.text = `第${config.value}天`;
      // The first day takes chest1.png, or chest1Open.png when its pack is bought.
      tabs[at].m_icon.url = `dynamic/prop/chest${at + 1}${isBought ? "Open" : ""}.png`;
      tabs[at].m_red.visible = false;
    }
  }

  private refreshRemainBuyTime(): void {
    const { day, ui } = this;
    if (!day) return;
    const product = productOf(day.config);
    const isLocked = day.state === DayState.Locked;
    // A product without a price counts as 0, which hides the worth.
    const price = VQRechargeTbl.getCfg(product)?.price ?? 0;
    ui.m_worth.visible = day.state === DayState.OnSale && price > 0;
    ui.m_amount.text = `x${price}`;
    if (day.state === DayState.Bought) ui.m_price.setType(PurchaseForm.Purchased);
    else ui.m_price.setType(PurchaseForm.Price2, isLocked ? null : product);
    const wait = day.opentime - ServerTime.serverTime;
    // Also the text that clickPrice floats when a locked day is tapped.
    ui.m_price.title2 = isLocked ? `${ServerTime.getTimeText(wait)}后开启` : "";
    ui.m_price.m_title.visible = !isLocked;
    ui.m_price.grayed = isLocked;
  }

  private clickPrice(): void {
    const { day } = this;
    if (day?.state === DayState.Locked) return FloatEffect.upItems(this.ui.m_price.title2);
    if (day?.state !== DayState.OnSale || this._msgLock.isLock) return;
    // Locked before the order goes out, so a second tap meanwhile orders nothing.
    this._msgLock.addLock();
    RechargeMgr.ApplyGameOrderIdMSG(productOf(day.config));
  }

  private refreshBig(): void {
    const { ui, big, isBigClaimed } = this;
    const bought = this._daychild.filter(({ state }) => state === DayState.Bought).length;
    const isDone = bought === this._daychild.length;
    // Page 0 has no gift chosen, 1 a chosen one, 2 a claimed one.
    ui.m_c1.selectedIndex = big ? 1 + Number(isBigClaimed) : 0;
    const prize = big?.row.bonus?.[0];
    if (prize) {
      ui.m_item.setData(...prize);
      ui.m_item.m_state.selectedPage = isBigClaimed ? "claimed" : "normal";
    }
    ui.m_bigTitle.text = prize
      ? `${ItemMgr.getItemName(prize[0])} x${prize[1]}`
      : "压轴大礼，自己挑";
    const gifts = this.entriesOf().filter(({ row }) => !productOf(row));
    ui.m_choices.show(gifts.flatMap(({ row }) => row.bonus ?? []));
    ui.m_progress.text = `进度：${bought}/${this._daychild.length}`;
    // When all packs are bought, the dot points to the choice if it is still to be made; otherwise
    // the claim button appears until the gift is taken.
    ui.m_btn_add.m_red.visible = isDone && !big;
    ui.m_btn_claim.visible = ui.m_btn_claim.m_red.visible = isDone && !!big && !isBigClaimed;
  }

  private onClickSelect(): void {
    this.openWindow(UINameConst.VQActivityBaoZangSelectView, {
      args: 1,
      destroyOther: false,
      showAni: enumWindowAniType.Scale,
      // The node is read when the window is ready, not when it was asked for.
      completeCallback: (view) => view.refresh(this._node, (gift) => this.choose(gift)),
    });
  }

  private choose({ aId, row }: PageEntry): void {
    const noted = () => {
      // Drops the choice only if it is still the one this request was about. After choosing 7 and
      // then 9, the answer for 7 leaves 9 on show. From then on the page follows numArr again.
      if (this.choice === row.id) this.choice = 0;
      this.redrawLater();
    };
    VQActivityNet.ins.askFor(this, [aId, row.id, DrawAction.Other], noted, noted);
    this.choice = row.id;
    this.redrawLater();
  }

  private clickReward(): void {
    this._check();
  }

  private _check(): void {
    const claim = () => {
      // Looked up when the player confirms, so the claim names the gift that is chosen by then.
      const { big } = this;
      if (big) VQActivityNet.ins.ActivityMSG(big.aId, big.row.id, DrawAction.Claim);
    };
    // An earlier tap's answer may come while the question stands.
    askToConfirm("确认领取该奖励吗？", claim, {
      holds: () => !this.destroyed && !this.isBigClaimed,
    });
  }
}
