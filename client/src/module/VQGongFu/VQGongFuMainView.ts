/*
 * Hosts the tournament's pages under a row of tabs, with a stage bar and a purse. The selected tab
 * and the week's stage together give a page index. A change of either leads to showPage, which
 * compares that index with the one VQGongFuMainCtrl has open and refreshes on a difference.
 */
import type { UIComponent } from "../../../../engine";
import { UI_VQGongFuMainView } from "../../../res/ui/VQGongFu";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQGFStageBar } from "./VQGFStageBar";
import { VQGongFuCtrl } from "./VQGongFuCtrl";
import { GongFuPage, VQGongFuMainCtrl } from "./VQGongFuMainCtrl";

enum Tab {
  Ground = 0,
  Shop = 1,
  Rules = 2,
}

/** The ground between the two towns. Its first tab shows the page of the week's stage. */
export class VQGongFuMainView extends FUIBase<UI_VQGongFuMainView> {
  static override ui = UI_VQGongFuMainView;
  override blockOther = true;

  private bar!: VQGFStageBar;
  private purse!: VQCurrencyBar;

  private get page(): number {
    const tab: Tab = this.ui.m_tab.selectedIndex;
    if (tab === Tab.Shop) return GongFuPage.Shop;
    if (tab === Tab.Rules) return GongFuPage.Rules;
    // The ground tab follows the stage: index 1 at stage 2, index 3 at stage 4.
    return VQGongFuMainCtrl.ins.firstTab;
  }

  override onAwake(): void {
    const { ui } = this;
    this.bar = new VQGFStageBar(ui.m_bar);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_tab.onChanged(this, this.showPage);
    this.purse = VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_tab0.m_red, VQReddotConst.playGongFuGround);
    VQReddotManager.ins.bindReddot(ui.m_tab1.m_red, VQReddotConst.playGongFuShop);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_GONGFU_STAGE_CHANGED, this, this.showPage);
    VQGongFuCtrl.inst.begin();
    // This comes before attach because page is read from the selected tab.
    this.ui.m_tab.selectedIndex = Tab.Ground;
    VQGongFuMainCtrl.ins.attach(this, this.page);
    this.showBar();
  }

  override setUIModule(module: number): void {
    super.setUIModule(module);
    // The purse is made in onAwake, so a call before that would throw.
    this.purse.currModule = module;
  }

  addView(page: UIComponent): void {
    this.ui.m_loadPos.addChild(page);
  }

  private showPage(): void {
    this.showBar();
    const { page } = this;
    // When the stage changes under the shop or rules tab, the index stays the same and the open
    // page is left alone; the bar has been updated by then.
    if (page !== VQGongFuMainCtrl.ins.currentPageIndex) VQGongFuMainCtrl.ins.refresh(page);
  }

  private showBar(): void {
    this.ui.m_bar.visible = this.ui.m_tab.selectedIndex !== Tab.Shop;
    this.bar.setStage(VQGongFuMainCtrl.ins.firstTab);
  }
}
