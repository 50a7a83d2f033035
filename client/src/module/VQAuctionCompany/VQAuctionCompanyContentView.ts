import { UI_VQAuctionCompanyContentView } from "../../../res/ui/VQAuctionCompany";
import type { FUIBase } from "../../manager/FGUI";
import { TradeHall } from "./TradeHall";
import { VQAuctionCompanyContent1 } from "./VQAuctionCompanyContent1";
import { VQAuctionCompanyContent2 } from "./VQAuctionCompanyContent2";
import { VQAuctionCompanyContent3 } from "./VQAuctionCompanyContent3";

/** What is under the hammer, the player's own goods, and what he has an eye on. */
export class VQAuctionCompanyContentView extends TradeHall<UI_VQAuctionCompanyContentView> {
  static override ui = UI_VQAuctionCompanyContentView;

  private page!: VQAuctionCompanyContent1;

  /** Bids from the other tabs go by the page's lots too. While it is shown, it asks itself. */
  protected override inquire(): void {
    if (!this.page.isOpening) this.page.onTurnPage(0);
  }

  protected makePages(): FUIBase[] {
    this.page = new VQAuctionCompanyContent1().wrap(this.ui.m_content1);
    return [
      this.page,
      new VQAuctionCompanyContent2().wrap(this.ui.m_content2),
      new VQAuctionCompanyContent3().wrap(this.ui.m_content3),
    ];
  }
}
