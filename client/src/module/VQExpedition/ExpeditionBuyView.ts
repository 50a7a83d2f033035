/*
 * Lets the player choose how many dice to buy and sends the purchase as one request. Opening sets
 * the amount back to 1 and redraws; redrawing works out what is left, bounds the amount by it and
 * ends in the cost, which is also shown anew whenever the amount changes. The window closes once
 * the purchase is granted.
 */
import { eCmdType } from "../../../message/commands";
import { UI_ExpeditionBuyView } from "../../../res/ui/Expedition";
import { ask } from "../../manager/ask";
import { DataCenter } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { ExpdSettingTbl } from "../../tbl";
import { payableTimes } from "../VQShop/payableTimes";
import { whyNoDice } from "./rules";

/** Sells the day's further dice. */
export class ExpeditionBuyView extends FUIBase<UI_ExpeditionBuyView> {
  static override ui = UI_ExpeditionBuyView;
  protected override readonly follows = [EventName.STOCK_CHANGED, EventName.HOURLY_TIME_SIGNAL];

  override onAwake(): void {
    const { ui } = this;
    ui.m_amount.onChanged(this, this.showCost);
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    // A function, so the count of bought dice is read when the reason is asked for, not once at
    // waking.
    const whyNot = () => whyNoDice(DataCenter.expeditionBuyDiceCount);
    offer(this, ui.m_btn_buy, whyNot, this.buy);
  }

  override onEnable(): void {
    this.ui.m_amount.value = 1;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const limit = ExpdSettingTbl.dice_limitbuy ?? 0;
    ui.m_left.text = `今天还能买 ${this.left} 颗，最多 ${limit} 颗`;
    ui.m_amount.max = payableTimes(ExpdSettingTbl.dice_price, this.left);
    this.showCost();
  }

  private get left(): number {
    // With a limit of 10 and 3 bought, 7 are left. A missing limit counts as 0, so nothing is left
    // then.
    return (ExpdSettingTbl.dice_limitbuy ?? 0) - DataCenter.expeditionBuyDiceCount;
  }

  private showCost(): void {
    this.ui.m_cost.show(ExpdSettingTbl.dice_price, this.ui.m_amount.value);
  }

  private buy(): void {
    // Reads the cost that `showCost` set last, and a failed check sends nothing.
    if (!this.ui.m_cost.check()) return;
    ask(this, eCmdType.expeditionBuyDice, { value: [this.ui.m_amount.value], alone: true }, () =>
      this.close(),
    );
  }
}
