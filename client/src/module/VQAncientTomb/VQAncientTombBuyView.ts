/*
 * Sells the item that the tomb takes as its ticket, within a daily limit. Opening the window asks
 * the server for the tomb's data, and that answer, like the one to a purchase, brings the number
 * already bought. From it `show` works out what is left, `showMost` what can be paid for, and
 * `showPrice` the price of the chosen amount. A change in the stock enters this chain at
 * `showMost`.
 */
import { eCmdType } from "../../../message/commands";
import { UI_VQAncientTombBuyView } from "../../../res/ui/VQAncientTomb";
import { ask } from "../../manager/ask";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAncientTombSettingTbl as Settings, VQItemTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { payableTimes } from "../VQShop/payableTimes";

/** So many torches a day. */
export class VQAncientTombBuyView extends FUIBase<UI_VQAncientTombBuyView> {
  static override ui = UI_VQAncientTombBuyView;

  /**
   * How many may still be bought today; 0 until the server has answered.
   */
  private left = 0;

  override onAwake(): void {
    const { ui } = this;
    ui.m_amount.onChanged(this, this.showPrice);
    ui.m_btn_buy.onClick(this, this.onBuy);
  }

  override onEnable(): void {
    const { ui } = this;
    const row = VQItemTbl.getCfg(this.ticket);
    ui.m_item.setData(this.ticket);
    ui.m_title.text = row?.name ?? "";
    ui.m_desc.text = row?.desc ?? "";
    // The two answers keep the bought number in different places: third here, second after a
    // purchase.
    GSMIns.onGranted(eCmdType.getTombData, this, ({ value2: [, , bought] }) => this.show(bought));
    GSMIns.onGranted(eCmdType.tombBuyTicket, this, ({ value2: [, bought] }) => this.show(bought));
    E.ins.on(EventName.STOCK_CHANGED, this, this.showMost);
    ui.m_left.text = ""; // the answer tells it
    // Hidden until `show` knows the limit, so that nothing can be bought on a stale number.
    ui.m_amount.visible = ui.m_btn_buy.visible = false;
    this.redraw();
  }

  /** The answer tells what is left to buy. */
  protected override redraw(): void {
    ask(this, eCmdType.getTombData, {});
  }

  private get ticket(): number {
    // The item's id is the first value of the first daily gift; without that setting it is 0.
    return Number(Settings.daily_give?.[0][0] ?? 0);
  }

  private show(bought: number): void {
    // With a limit of 5 and 3 bought, 2 are left. A missing row counts as a limit of 0, and the
    // result does not fall below 0.
    this.left = Math.max((VQItemTbl.getCfg(this.ticket)?.daily_buy_limit ?? 0) - bought, 0);
    this.ui.m_left.text = `今天还能买${this.left}支`;
    this.ui.m_amount.visible = this.ui.m_btn_buy.visible = true;
    this.ui.m_btn_buy.grayed = this.left === 0;
    this.showMost();
  }

  private showMost(): void {
    // The upper end is set before the price is drawn, because the price reads the amount.
    this.ui.m_amount.max = payableTimes(Settings.daily_buy, this.left);
    this.showPrice();
  }

  private showPrice(): void {
    this.ui.m_btn_buy.show(Settings.daily_buy?.[0] ?? null, this.ui.m_amount.value);
  }

  private onBuy(): void {
    const { m_btn_buy, m_amount } = this.ui;
    // A grayed button still has to answer a tap, so the used-up limit is told here before the
    // price is checked.
    if (this.left === 0) FloatEffect.upItems("今日购买次数已用完");
    else if (m_btn_buy.check())
      ask(this, eCmdType.tombBuyTicket, { value: [m_amount.value], alone: true });
  }
}
