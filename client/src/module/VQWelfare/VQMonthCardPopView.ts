import { UI_VQMonthCardPopView } from "../../../res/ui/VQMonthCard";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQMonthCardTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { MonthCardItem } from "./MonthCardItem";
import { MONTH_CARD } from "./rules/cards";

/** Offers the month card to whoever has used up a count of the day. The card adds none to it. */
export class VQMonthCardPopView extends FUIBase<UI_VQMonthCardPopView> {
  static override ui = UI_VQMonthCardPopView;

  override onEnable(): void {
    const { ui } = this;
    const card = VQMonthCardTbl.getCfg(MONTH_CARD);
    if (!card) return;
    ui.m_desc.setData(card.describe, (line, strip) => (strip.m_title.text = line));
    ui.m_now.show(card.bonus1);
    ui.m_daily.show(card.bonus2);
    ui.m_btn_buy.setType(PurchaseForm.Price, card.rechargeid);
    ui.m_btn_buy.setClick(() => new MonthCardItem(card).onClickBuy());
    // Something else that he has paid for may come only now.
    const isBought = () => DC.selfVo.vipData.mcET > ServerTime.serverTime;
    E.ins.on(EventName.ON_ORDER_END, this, () => isBought() && this.onClosePanel());
  }
}
