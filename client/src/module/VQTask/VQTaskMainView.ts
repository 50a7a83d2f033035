/*
 * Binds the four tabs of the task window to their red dots and to the functions that open them.
 * Tabs, dots and TASK_PAGE_GATES are matched by position alone, in the order of TaskPage, so a new
 * page needs its place in all three. Opening a function reaches the tabs through setOpenState,
 * while mayShow asks about the gate when a page is wanted.
 */
import { FunctionOpenType } from "../../../message/enums";
import { UI_VQTaskMainView } from "../../../res/ui/VQTask";
import { FGUIManager, type PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "./TabbedWindow";
import { TASK_PAGE_GATES, TaskViewFrom, VQTaskMainCtrl } from "./VQTaskMainCtrl";

export class VQTaskMainView extends TabbedWindow<UI_VQTaskMainView> {
  static override ui = UI_VQTaskMainView;

  protected readonly ctrl: PageMainCtrl = VQTaskMainCtrl.ins;
  private tabs: UI_VQTaskMainView["m_tab_main"][] = [];

  override onAwake(): void {
    super.onAwake();
    // There every way in is a jump, which says nothing of its origin.
    if (FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName))
      VQTaskMainCtrl.ins.origin = TaskViewFrom.GuildWorld;
    const { m_tab_main, m_tab_daily, m_tab_weekly, m_tab_achievement } = this.ui;
    const { taskBranch, taskDaily, taskWeekly, taskAchievement } = VQReddotConst;
    const dots = [taskBranch, taskDaily, taskWeekly, taskAchievement];
    // The tabs must be filled before the calls below, since setOpenState walks this array and
    // would find nothing to mark.
    this.tabs = [m_tab_main, m_tab_daily, m_tab_weekly, m_tab_achievement];
    this.tabs.forEach((tab, page) => VQReddotManager.ins.bindReddot(tab.m_red, dots[page]));
    // The main page has no function to wait for, so its tab is opened by hand.
    this.setOpenState(FunctionOpenType.None, true);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, TASK_PAGE_GATES);
  }

  /** Auto exploration may open a page's function under the open window. */
  setOpenState(id: number, open: boolean): void {
    // One function can open several tabs: Daily matches pages 1 and 2.
    this.tabs.forEach((tab, page) => {
      if (TASK_PAGE_GATES[page] === id) tab.m_c1.selectedIndex = Number(open);
    });
  }

  protected override mayShow(page: number): boolean {
    return VQFunctionOpenMgr.ins.isOpen(TASK_PAGE_GATES[page], true);
  }
}
