import { UI_VQAuctionCompanyContentView } from "../../../res/ui/VQAuctionCompany";
import { FUIBase } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQAuctionCompanyContent1 } from "./VQAuctionCompanyContent1";
import { VQAuctionCompanyContent2 } from "./VQAuctionCompanyContent2";
import { VQAuctionCompanyContent3 } from "./VQAuctionCompanyContent3";

/** What is under the hammer, the player's own goods, and what he has an eye on. */
export class VQAuctionCompanyContentView extends FUIBase<UI_VQAuctionCompanyContentView> {
  static override ui = UI_VQAuctionCompanyContentView;
  override blockOther = true;

  private pages: FUIBase[] = [];

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    this.pages = [
      new VQAuctionCompanyContent1().wrap(ui.m_content1),
      new VQAuctionCompanyContent2().wrap(ui.m_content2),
      new VQAuctionCompanyContent3().wrap(ui.m_content3),
    ];
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_tab.onChanged(this, this.showPage);
  }

  override onEnable(tab = 0): void {
    this.ui.m_tab.selectedIndex = tab;
    this.showPage();
  }

  override onDisable(): void {
    super.onDisable();
    this.pages[this.ui.m_tab.selectedIndex]?.disable();
  }

  private showPage(): void {
    FUIBase.enableOnly(this.pages, this.ui.m_tab.selectedIndex);
  }
}
