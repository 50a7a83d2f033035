/*
 * Holds the soul pages in a tabbed window, with a red dot bound to each of the five tabs. The
 * controller knows which page is current, and addView uses that to choose the page's holder and to
 * mark the tab. Opening depends on the player having a current lamp; otherwise the window closes
 * and the controller takes over.
 */
import type { UIComponent } from "../../../../engine";
import { UI_VQHQMainView } from "../../../res/ui/VQHQ/main";
import { DC } from "../../manager/DataCenter";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { HQPage, VQHQCtrl } from "./VQHQCtrl";

/** The window of the souls, a page to each of its tabs. */
export class VQHQMainView extends TabbedWindow<UI_VQHQMainView> {
  static override ui = UI_VQHQMainView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = VQHQCtrl.inst;

  override onAwake(): void {
    super.onAwake();
    this.purse = VQCurrencyBar.fill(this.ui.m_top, this.module);
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    const { m_tab0, m_tab1, m_tab2, m_tab3, m_tab4 } = this.ui;
    const dots = VQReddotManager.ins;
    dots.bindReddot(m_tab0.m_red, VQReddotConst.horcruxLamp);
    dots.bindReddot(m_tab1.m_red, VQReddotConst.horcruxPlate);
    dots.bindReddot(m_tab2.m_red, VQReddotConst.horcruxSummon);
    dots.bindReddot(m_tab3.m_red, VQReddotConst.horcruxShop);
    dots.bindReddot(m_tab4.m_red, VQReddotConst.horcruxGift);
  }

  /** Whoever comes by name, and has no lamp yet, chooses one first. */
  override onEnable(tab = this.askedTab): void {
    if (DC.selfVo.vq_horcruxData.curId) return super.onEnable(tab);
    // The tab asked for is handed on, so the choice of a lamp does not lose it.
    this.close();
    VQHQCtrl.inst.onOpenView(true, tab);
  }

  override addView(page: UIComponent): void {
    const { ui, ctrl } = this;
    // The gift page has a holder of its own and the others share one; in both the page is
    // stretched to the holder's edges.
    const isGifts = ctrl.currentPageIndex === HQPage.Gifts;
    (isGifts ? ui.m_giftPos : ui.m_loadPos).addChild(page).set({ inset: 0 });
    this.setTab(ctrl.currentPageIndex);
  }
}
