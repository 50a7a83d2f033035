/*
 * Shows a feature's gift groups as tabs and the gifts of the chosen group as a list. onEnable
 * settles the feature and the tab and fits the sheet before the base class goes on; redraw then
 * builds everything anew from VQPresentMgr, after each followed event and each change of tab. A
 * claim only sends requests, and the list changes when the manager's event comes back.
 */
import { PresentEm } from "../../../message/enums";
import { UI_VQPresentTabView } from "../../../res/ui/VQPresent";
import { EventName } from "../../manager/EventName";
import { goalProgress, VQPresentGroupTbl } from "../../tbl";
import { isFunctionOpen } from "../../tbl/neighbours";
import { FloatEffect } from "../floatText/FloatEffect";
import { tellTogether } from "../popup/tellTogether";
import { showGoal } from "../VQTask/goalRow";
import { CONDITION_EVENTS } from "../VQTask/goals";
import { byState } from "../VQTask/listOrder";
import { ListPage } from "../VQTask/ListPage";
import { GoalState } from "../VQTask/rules";
import { VQPresentMgr } from "./VQPresentMgr";

/** The sign of each feature's gifts. */
const SIGNS: Partial<Record<number, string>> = {
  [PresentEm.Role]: "gift",
  [PresentEm.PlayerLevel]: "medal",
  [PresentEm.LingBao]: "lingbao",
  [PresentEm.Horcrux]: "lantern",
  [PresentEm.TeamPlay]: "team",
  [PresentEm.FindPet]: "pets",
};

/** Of a sheet that lies over a scene. */
const SHEET = { leastTop: 340, aboveTabs: 68, tabs: 132, row: 204, foot: 206 };

/** The page of gifts in a feature's window. Its argument is the feature, of `PresentEm`. */
export class VQPresentTabView extends ListPage<UI_VQPresentTabView> {
  static override ui = UI_VQPresentTabView;

  protected override readonly follows = [EventName.VQ_PRESENT_DATA_CHANGE, ...CONDITION_EVENTS];

  private readonly mgr = VQPresentMgr.ins;
  private system: number = PresentEm.Role;
  private page = 0;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_list_tab.onClickItem(this, (_, index) => this.turnTo(index));
  }

  override onEnable(system: PresentEm | [PresentEm] = PresentEm.Role): void {
    // The feature comes bare or as the only entry of an array; flat makes both the same. It is set
    // first because groups depends on it.
    [this.system] = [system].flat();
    // Most windows show the purse themselves.
    this.ui.m_top.visible = !this.pageCtrl?.mainView?.ui.getChild("m_top");
    const due = this.groups.findIndex(({ group }) => this.countDue(group) > 0);
    // A fresh opening goes to the first tab with something to claim, or to the first tab when
    // findIndex gives -1. On a return the tab he left stays chosen.
    if (!this.isBack) this.page = Math.max(0, due);
    this.fitSheet();
    super.onEnable();
  }

  protected override redraw(): void {
    const { ui, groups, mgr } = this;
    ui.m_theme.selectedIndex = this.system < 6 ? this.system : 0;
    ui.m_list_tab.setData(groups, ({ group, pageName, openID }, tab, index) => {
      // The tabs share 912 with gaps of 8 but are never narrower than 210: four get (912 - 24) / 4
      // = 222, while five would get 176 and so take 210.
      tab.set({ width: Math.max(210, (912 - 8 * (groups.length - 1)) / groups.length) });
      tab.title = pageName;
      tab.m_c1.selectedPage = isFunctionOpen(openID) ? "open" : "locked";
      tab.m_red.visible = this.countDue(group) > 0;
      tab.selected = index === this.page;
    });
    const group = groups.at(this.page)?.group ?? 0;
    const gifts = mgr
      .giftsOf(group)
      .map((row) => ({ row, state: mgr.stateOf(row) }))
      .sort(byState);
    ui.m_page.selectedIndex = Number(gifts.length === 0);
    const due = gifts.filter(({ state }) => state === GoalState.CanReceive);
    // One tap claims all that is due in this group, whichever row it falls on, and tellTogether
    // wraps the separate requests.
    const claim = () => tellTogether(() => due.forEach(({ row }) => mgr.claim(row.id)));
    ui.m_list_task.setData(gifts, ({ row, state }, cell) => {
      const { title, reward: rewards } = row;
      const icon = SIGNS[this.system] ?? "friends";
      showGoal(cell, { title, icon, rewards, state, progress: goalProgress(row) }, () => {
        if (state === GoalState.CanReceive) claim();
        else if (state === GoalState.GoTo) FloatEffect.upItems("还差一点，接着走");
      });
      cell.m_btn.show(
        { reached: state === GoalState.CanReceive, claimed: state === GoalState.Received },
        claim,
        { why: "还差一点，接着走" },
      );
    });
  }

  private get groups(): VQPresentGroupTbl[] {
    return VQPresentGroupTbl.getCfgBySys(this.system, true);
  }

  /** Over a scene the gifts lie on a sheet that is as high as the longest group. */
  private fitSheet(): void {
    const window = this.pageCtrl?.mainView?.ui;
    const sheet = window?.getChild("m_giftSheet");
    if (!window || !sheet) return;
    const { leastTop, aboveTabs, tabs, row, foot } = SHEET;
    // An empty feature still counts as one row, and the longest group decides, so the sheet keeps
    // its height when the tab changes.
    const rows = Math.max(1, ...this.groups.map(({ group }) => this.mgr.giftsOf(group).length));
    // With a window height of 1600, three rows give 1600 - 68 - 132 - 612 - 206 = 582. Five rows
    // would give 174, so the top stops at 340.
    const top = Math.max(leastTop, window.height - aboveTabs - tabs - rows * row - foot);
    sheet.set({ top });
    this.ui.getChild("body")?.set({ top: top + aboveTabs });
  }

  private countDue(group: number): number {
    const { mgr } = this;
    return mgr.giftsOf(group).filter((row) => mgr.stateOf(row) === GoalState.CanReceive).length;
  }

  private turnTo(page: number): void {
    this.page = page;
    this.redraw();
  }
}
