/*
 * Offers one more ticket at the price of the next purchase. Opening picks the item's picture from
 * the chosen land and difficulty, while counts and price come from the settings row and
 * VQTeamCtrl. The purchase only sends a request; the figures are drawn again through redraw.
 */
import { UI_VQTeamTicketBuyView } from "../../../../res/ui/VQTeam";
import { EventName } from "../../../manager/EventName";
import { FUIBase, offer } from "../../../manager/FGUI";
import { VQTeamTreasureSetTbl, VQTeamTreasureTbl } from "../../../tbl";
import { REALM_KEY } from "../rules";
import { VQTeamCtrl } from "../VQTeamCtrl";

/** Another reward for today. Each costs more than the last. */
export class VQTeamTicketBuyView extends FUIBase<UI_VQTeamTicketBuyView> {
  static override ui = UI_VQTeamTicketBuyView;

  protected override readonly follows = [EventName.VQ_TEAM_TICKETS_NUM_CHANGED];

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, () => this.close());
    offer(this, this.ui.m_btn_buy, whyNoTicket, this.onBuyClick);
  }

  override onEnable([land, difficulty]: readonly [land?: number, difficulty?: number] = []): void {
    // REALM_KEY stands in when the row is not found or its cost list is empty.
    const [key] = VQTeamTreasureTbl.getCfg(land ?? 0, difficulty ?? 0)?.cost[0] ?? [REALM_KEY];
    this.ui.m_item.setData(key, 1);
    this.refresh();
  }

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { ui } = this;
    const { joinCount_max: max, buy_ticket: prices } = VQTeamTreasureSetTbl.getCfg(1)!;
    const bought = VQTeamCtrl.getTicketRealBuyNum();
    ui.m_txt_have.setVars({ have: VQTeamCtrl.getTicketsRealNum(), max });
    ui.m_txt_left.setVars({ left: Math.max(0, prices.length - bought) });
    // With three prices and one bought, two are left and prices[1] is shown. With three bought,
    // none are left and the last price stays on the button.
    ui.m_btn_buy.show(prices[bought] ?? prices.at(-1));
  }

  private onBuyClick(): void {
    if (this.ui.m_btn_buy.check()) VQTeamCtrl.rTeamTicketBuy();
  }
}

const whyNoTicket = (): string => {
  const { buy_ticket: prices } = VQTeamTreasureSetTbl.getCfg(1)!;
  // With three prices, a purchase is open at two bought and refused at three.
  return VQTeamCtrl.getTicketRealBuyNum() < prices.length ? "" : "今天的次数买完了，明天再来";
};
