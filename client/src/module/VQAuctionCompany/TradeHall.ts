import type { DisplayNode, Controller, UIObject } from "../../../../engine";
import type { CurrencyList } from "../../../res/ui/VQMain/currency";
import { FUIBase } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";

interface HallUI extends DisplayNode {
  m_top: CurrencyList;
  m_btn_back: UIObject;
  m_tab: Controller;
}

/** A house of trade: three pages, of which only the shown one works. Its argument is the first. */
export abstract class TradeHall<UI extends HallUI & FUIBase["ui"]> extends FUIBase<UI> {
  override blockOther = true;

  private pages: FUIBase[] = [];

  protected abstract makePages(): FUIBase[];

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    this.pages = this.makePages();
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

  /** Its lots come to whoever asks for them: the shown page does so again. */
  protected override redraw(): void {
    this.pages[this.ui.m_tab.selectedIndex]?.enable();
  }

  private showPage(): void {
    FUIBase.enableOnly(this.pages, this.ui.m_tab.selectedIndex);
  }
}
