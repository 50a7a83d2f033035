/*
 * Holds three pages in one window and keeps one of them enabled at a time. The pages are wrapped
 * once in `onAwake` around parts of this window, then switched on and off by the tab's index.
 * `shownPage` remembers the last page that was let through, so that a refused tab can go back to
 * it. `onEnable` sets the page directly, while later changes go through `onTab`, where the relics
 * are checked.
 */
import { FunctionOpenType } from "../../../../message/enums";
import { UI_VQYaoMingLuPlayMainView } from "../../../../res/ui/VQMuteTower";
import { FUIBase } from "../../../manager/FGUI";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { VQRelicsExploreView } from "../../VQRelicsExplore/VQRelicsExploreView";
import { YMLPlayPage } from "../VQYaoMimgLuData";
import { VQMuteAbyssView } from "./VQMuteAbyssView";
import { VQMuteTowerView } from "./VQMuteTowerView";

/** A page each for the towers and the abyss, which feed the books, and one for the relics. */
export class VQYaoMingLuPlayMainView extends FUIBase<UI_VQYaoMingLuPlayMainView> {
  static override ui = UI_VQYaoMingLuPlayMainView;
  override blockOther = true;

  private pages: FUIBase[] = [];
  private shownPage = YMLPlayPage.Towers;

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    // The order must match the tabs and `YMLPlayPage`, because `showPage` picks the page by its
    // index alone.
    this.pages = [
      new VQMuteTowerView().wrap(ui.m_towers),
      new VQRelicsExploreView().wrap(ui.m_relics),
      new VQMuteAbyssView().wrap(ui.m_abyss),
    ];
    ui.m_tab.onChanged(this, this.onTab);
    // Sets only the tab; the page itself is switched by `onTab`, which listens to the change.
    ui.m_towers.m_btn_secret.onClick(this, () => (ui.m_tab.selectedIndex = YMLPlayPage.Abyss));
    ui.m_btn_back.onClick(this, this.onClosePanel);
    VQReddotManager.ins.bindReddot(ui.m_tab_towers.m_red, VQReddotConst.playJiJingZhiGu);
    VQReddotManager.ins.bindReddot(ui.m_tab_relics.m_red, VQReddotConst.relicsExploreEnough2);
    VQReddotManager.ins.bindReddot(ui.m_tab_abyss.m_red, VQReddotConst.yaoMingLuAbyss);
  }

  override onEnable(page: YMLPlayPage = YMLPlayPage.Towers): void {
    // Set before the tab, so that `onTab` finds nothing to do if the new index calls it.
    this.shownPage = page;
    this.ui.m_tab.selectedIndex = page;
    this.showPage();
    this.redraw();
  }

  protected override redraw(): void {
    const hasRelics = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.RelicsExplore);
    this.ui.m_tab_relics.m_c1.selectedPage = hasRelics ? "open" : "locked";
  }

  override onDisable(): void {
    // The pages are enabled from here, so they must be disabled from here when the window goes.
    for (const page of this.pages) page.disable();
  }

  /** The relics open later than the books, and say so: their tab springs back. */
  private onTab(): void {
    const { m_tab } = this.ui;
    const page: YMLPlayPage = m_tab.selectedIndex;
    // Also ends the second call that setting the tab back may cause, since by then the index
    // equals `shownPage` again.
    if (page === this.shownPage) return;
    // Only the relics have a gate of their own; the other two pages ask with undefined.
    const gate = page === YMLPlayPage.Relics ? FunctionOpenType.RelicsExplore : undefined;
    if (!VQFunctionOpenMgr.ins.isOpen(gate, true))
      return void (m_tab.selectedIndex = this.shownPage);
    // Moved on only after the gate has let the page through, or a refused tab would have no page
    // to return to.
    this.shownPage = page;
    this.showPage();
  }

  private showPage(): void {
    FUIBase.enableOnly(this.pages, this.ui.m_tab.selectedIndex);
  }
}
