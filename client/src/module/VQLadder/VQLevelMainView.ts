/*
 * Shows the window with the tower and main-level tabs, on top of the tab handling that it
 * inherits. The controller supplies the land for the tower's page, and both the look of that tab
 * and the right to show its page depend on whether the tower function is open.
 */
import { FunctionOpenType } from "../../../message/enums";
import { UI_VQLevelMainView } from "../../../res/ui/VQLevelLayerView";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { VQLevelLayerCtr } from "./VQLevelLayerCtr";
import { LevelPage, VQLevelMainCtr } from "./VQLevelMainCtr";

export class VQLevelMainView extends TabbedWindow<UI_VQLevelMainView> {
  static override ui = UI_VQLevelMainView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = VQLevelMainCtr.ins;

  override onAwake(): void {
    super.onAwake();
    const { m_btn_back, m_tab_tower, m_tab_level } = this.ui;
    m_btn_back.onClick(this, this.onClosePanel);
    this.redraw();
    VQReddotManager.ins.bindReddot(m_tab_tower.m_red, VQReddotConst.towerList);
    VQReddotManager.ins.bindReddot(m_tab_level.m_red, VQReddotConst.level);
  }

  protected override redraw(): void {
    const hasTower = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.MainTower);
    // False and true become the pages 0 and 1 of the tab's own controller.
    this.ui.m_tab_tower.m_c1.selectedIndex = Number(hasTower);
  }

  protected override mayShow(page: number): boolean {
    if (page !== LevelPage.Tower) return true;
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.MainTower, true)) return false;
    // An open function is not enough: the land must admit him too. It is the same land that the
    // page falls back on when it opens without one.
    return VQLevelLayerCtr.ins.mayEnter(VQLevelMainCtr.ins.towerLand);
  }
}
