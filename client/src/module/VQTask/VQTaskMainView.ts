import { UI_VQTaskMainView } from "../../../res/ui/VQTask";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "./TabbedWindow";
import { TASK_PAGE_GATES, VQTaskMainCtrl } from "./VQTaskMainCtrl";

export class VQTaskMainView extends TabbedWindow<UI_VQTaskMainView> {
  static override ui = UI_VQTaskMainView;

  protected readonly ctrl: PageMainCtrl = VQTaskMainCtrl.ins;

  override onAwake(): void {
    super.onAwake();
    const { m_tab_main, m_tab_daily, m_tab_weekly, m_tab_achievement } = this.ui;
    const { taskBranch, taskDaily, taskWeekly, taskAchievement } = VQReddotConst;
    const dots = [taskBranch, taskDaily, taskWeekly, taskAchievement];
    [m_tab_main, m_tab_daily, m_tab_weekly, m_tab_achievement].forEach((tab, page) => {
      tab.m_c1.selectedIndex = Number(VQFunctionOpenMgr.ins.isOpen(TASK_PAGE_GATES[page]));
      VQReddotManager.ins.bindReddot(tab.m_red, dots[page]);
    });
  }

  protected override mayShow(page: number): boolean {
    return VQFunctionOpenMgr.ins.isOpen(TASK_PAGE_GATES[page], true);
  }
}
