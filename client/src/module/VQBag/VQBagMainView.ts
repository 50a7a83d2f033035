/*
 * Holds the three pages of the bag and switches between them. The tab controller is the one source
 * of what is shown: opening sets it, a tap changes it, and showTab enables the page with its
 * index. Closing disables the pages.
 */
import { UI_VQBagMainView } from "../../../res/ui/VQBag";
import { FUIBase } from "../../manager/FGUI";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { BagTab } from "./VQBagCtrl";
import { VQEquipBagView } from "./VQEquipBagView";
import { VQGemBagView } from "./VQGemBagView";
import { VQItemBagView } from "./VQItemBagView";

/** The bag. Only the tab that is shown listens and draws. */
export class VQBagMainView extends FUIBase<UI_VQBagMainView> {
  static override ui = UI_VQBagMainView;

  private pages: FUIBase[] = [];

  override onAwake(): void {
    const { ui } = this;
    // The order must match BagTab, since the controller's index picks the page from this array.
    this.pages = [
      new VQItemBagView().wrap(ui.m_item),
      new VQEquipBagView().wrap(ui.m_equip),
      new VQGemBagView().wrap(ui.m_gem),
    ];
    ui.m_c1.onChanged(this, this.showTab);
    VQReddotManager.ins.bindReddot(ui.m_tab_equip.m_red, VQReddotConst.campsiteBagEquipDecompose);
  }

  override onEnable(tab: BagTab = BagTab.Item): void {
    this.ui.m_c1.selectedIndex = tab;
    // Called directly as well, so the page is enabled even when the controller already stood on
    // this tab and has no change to report.
    this.showTab();
  }

  override onDisable(): void {
    for (const page of this.pages) page.disable();
  }

  private showTab(): void {
    FUIBase.enableOnly(this.pages, this.ui.m_c1.selectedIndex);
  }
}
