import { UI_VQAuctionCompanyContentView } from "../../../res/ui/VQAuctionCompany";
import type { FUIBase } from "../../manager/FGUI";
import { TradeHall } from "./TradeHall";
import { VQAuctionCompanyContent1 } from "./VQAuctionCompanyContent1";
import { VQAuctionCompanyContent2 } from "./VQAuctionCompanyContent2";
import { VQAuctionCompanyContent3 } from "./VQAuctionCompanyContent3";

/** What is under the hammer, the player's own goods, and what he has an eye on. */
export class VQAuctionCompanyContentView extends TradeHall<UI_VQAuctionCompanyContentView> {
  static override ui = UI_VQAuctionCompanyContentView;

  protected makePages(): FUIBase[] {
    return [
      new VQAuctionCompanyContent1().wrap(this.ui.m_content1),
      new VQAuctionCompanyContent2().wrap(this.ui.m_content2),
      new VQAuctionCompanyContent3().wrap(this.ui.m_content3),
    ];
  }
}
