/*
 * Frames the equipment pages: it fills the currency bar, binds the red dots and holds the tabs,
 * while the pages themselves come from `equipCtrl` through `addView`. On opening it attaches
 * itself to that controller with the first tab to show. A tab the player picks is checked here and
 * then announced by an event, so the controller's `currentPageIndex` remains the measure of what
 * is shown.
 */
import type { UIComponent } from "../../../../../engine";
import { FunctionOpenType } from "../../../../message/enums";
import { UI_VQEquipMainView } from "../../../../res/ui/VQEquip";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase, type PageMainView } from "../../../manager/FGUI";
import { FloatEffect } from "../../floatText/FloatEffect";
import { PageMgr } from "../../PageMgr";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { EquipMgr } from "../EquipMgr";
import { RefineBar } from "../rules/refine";
import { EquipTab } from "../VQEquipMainCtrl";

/** The place, the purse and the tabs around the pages of `VQEquipMainCtrl`. */
export class VQEquipMainView extends FUIBase<UI_VQEquipMainView> implements PageMainView {
  static override ui = UI_VQEquipMainView;
  override blockOther = true;

  setTab(index: number): void {
    this.ui.m_tab.selectedIndex = index;
  }

  addView(page: UIComponent): void {
    this.ui.m_loadPos.addChild(page).set({ inset: 0 });
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_tab.onChanged(this, this.onTabChanged);
    VQReddotManager.ins.bindReddot(ui.m_tab_equip.m_red, VQReddotConst.equipBetter);
    VQReddotManager.ins.bindReddot(ui.m_tab_refine.m_red, VQReddotConst.equipRefine);
    VQReddotManager.ins.bindReddot(ui.m_tab_present.m_red, VQReddotConst.roleGift);
  }

  /**
   * Without an argument the tab comes from `uiData`, and failing that it is the equipment tab.
   */
  override onEnable(tab: EquipTab = this.uiData?.tab ?? EquipTab.Equip): void {
    this.redraw();
    PageMgr.ins.equipCtrl.attach(this, tab);
  }

  protected override redraw(): void {
    const mayRefine = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.EquipQuickRefine);
    this.ui.m_tab_refine.m_c1.selectedPage = mayRefine ? "open" : "locked";
  }

  private onTabChanged(): void {
    const tab: EquipTab = this.ui.m_tab.selectedIndex;
    const shown: EquipTab = PageMgr.ins.equipCtrl.currentPageIndex;
    // Also ends the matter after a refusal: `setTab(shown)` makes the two equal, so a further call
    // for that change does nothing.
    if (tab === shown) return;
    // The strip has already moved to the new tab at this point, so a refusal has to move it back
    // to the page still shown.
    if (tab === EquipTab.Refine && !checkRefineOpen()) this.setTab(shown);
    else E.ins.event(EventName.VQ_EQUIP_MAIN_TAB_CHANGE, [tab]);
  }
}

/** Tells the player why not. */
function checkRefineOpen(): boolean {
  // The lock comes first: only a player who has the function is told that he wears nothing to
  // refine.
  if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.EquipQuickRefine, true)) return false;
  const wearsAny = EquipMgr.ins.getBodyEquips().length > 0;
  if (!wearsAny) FloatEffect.upItems(RefineBar.Empty);
  return wearsAny;
}
