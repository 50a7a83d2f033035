/*
 * Frames the tree and the gift page with tabs, a currency bar and a back button. The controller
 * names the current page, and addView puts that page into its place and moves the tab to match.
 */
import type { UIComponent } from "../../../../engine";
import { UI_VQLingBaoMainView } from "../../../res/ui/VQLingBao/main";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { LingBaoPage, VQLingBaoMainCtrl } from "./VQLingBaoMainCtrl";

export class VQLingBaoMainView extends TabbedWindow<UI_VQLingBaoMainView> {
  static override ui = UI_VQLingBaoMainView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = VQLingBaoMainCtrl.ins;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
    // The dots are bound once, on waking, and each follows its own count.
    VQReddotManager.ins.bindReddot(this.ui.m_tab0.m_red, VQReddotConst.lingbao);
    VQReddotManager.ins.bindReddot(this.ui.m_tab1.m_red, VQReddotConst.lingbaoGift);
  }

  override addView(page: UIComponent): void {
    const { ui, ctrl } = this;
    const isGifts = ctrl.currentPageIndex === LingBaoPage.Gifts;
    // The two pages have different holders in the layout; with inset 0 a page fills the holder it
    // is put in.
    (isGifts ? ui.m_giftPos : ui.m_loadPos).addChild(page).set({ inset: 0 });
    this.setTab(ctrl.currentPageIndex);
  }
}
