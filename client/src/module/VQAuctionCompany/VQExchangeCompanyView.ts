/*
 * Puts together the hall of the exchange from three pages and adds a button for its rules. The
 * pages do their own requests and drawing; this class creates them and gives each its part of the
 * view.
 */
import { UI_VQExchangeCompanyView } from "../../../res/ui/VQAuctionCompany";
import type { FUIBase } from "../../manager/FGUI";
import { showRules } from "../Tips/showRules";
import { TradeHall } from "./TradeHall";
import { VQExchangeCompanyContent1 } from "./VQExchangeCompanyContent1";
import { VQExchangeCompanyContent2 } from "./VQExchangeCompanyContent2";
import { VQExchangeCompanyContent3 } from "./VQExchangeCompanyContent3";

/** `VQDescribe` */
const RULES = 3403;

/** The market of goods by the group: prices, the player's stalls, and what he has asked for. */
export class VQExchangeCompanyView extends TradeHall<UI_VQExchangeCompanyView> {
  static override ui = UI_VQExchangeCompanyView;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_rules.onClick(this, () => showRules(RULES));
  }

  /**
   * The order follows the content slots: trade, own sell orders, own buy orders.
   */
  protected makePages(): FUIBase[] {
    return [
      new VQExchangeCompanyContent1().wrap(this.ui.m_content1),
      new VQExchangeCompanyContent2().wrap(this.ui.m_content2),
      new VQExchangeCompanyContent3().wrap(this.ui.m_content3),
    ];
  }
}
