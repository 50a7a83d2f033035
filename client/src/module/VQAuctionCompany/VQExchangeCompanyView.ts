import { UI_VQExchangeCompanyView } from "../../../res/ui/VQAuctionCompany";
import { FUIBase } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQExchangeCompanyContent1 } from "./VQExchangeCompanyContent1";
import { VQExchangeCompanyContent2 } from "./VQExchangeCompanyContent2";
import { VQExchangeCompanyContent3 } from "./VQExchangeCompanyContent3";

/** The market of goods by the group: prices, the player's stalls, and what he has asked for. */
export class VQExchangeCompanyView extends FUIBase<UI_VQExchangeCompanyView> {
  static override ui = UI_VQExchangeCompanyView;
  override blockOther = true;

  private pages: FUIBase[] = [];

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    this.pages = [
      new VQExchangeCompanyContent1().wrap(ui.m_content1),
      new VQExchangeCompanyContent2().wrap(ui.m_content2),
      new VQExchangeCompanyContent3().wrap(ui.m_content3),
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
