/*
 * Lists the title tasks in play with their progress, and sums up the score of the current title.
 * redraw takes the rows from runningLevelTasks, gives each a state and splits them into the
 * current title's own and those left from other titles. The state then decides what a tap does: go
 * to the panel, claim, or nothing.
 */
import { UI_VQPlayerLevelTaskView } from "../../../res/ui/VQPlayerLevelRoad";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQFunctionOpenTbl, VQGamePanelTbl, VQPlayerLevelTbl } from "../../tbl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { showGoal } from "../VQTask/goalRow";
import { byState } from "../VQTask/listOrder";
import { goTo } from "../VQTask/goTo";
import { ListPage } from "../VQTask/ListPage";
import { GoalState } from "../VQTask/rules";
import { LevelClaim, levelTaskProgress, levelTaskState, runningLevelTasks } from "./rules";
import { VQPlayerLevelCtrl } from "./VQPlayerLevelCtrl";

/** The title's own tasks, and those that earlier titles have left. None of them bars a level-up. */
export class VQPlayerLevelTaskView extends ListPage<UI_VQPlayerLevelTaskView> {
  static override ui = UI_VQPlayerLevelTaskView;

  protected override readonly follows = [
    EventName.VQ_AREA_DATA_CHANGE,
    EventName.VQ_REFRESH_PLAYER_DATA,
  ];

  protected override redraw(): void {
    const { ui } = this;
    const { selfVo } = DC;
    const tasks = runningLevelTasks(selfVo).map((row) => ({
      row,
      state: levelTaskState(selfVo, row),
    }));
    const own = tasks.filter(({ row }) => row.level === selfVo.cLv);
    // Tasks of other titles drop out once received, while the current title's own stay listed to
    // the end.
    const left = tasks.filter((task) => !own.includes(task) && task.state !== GoalState.Received);
    const scoreOf = (some: typeof tasks) => some.reduce((sum, { row }) => sum + row.score, 0);
    ui.m_name.setVars({ name: nameOf(selfVo.cLv) });
    // Only the current title's tasks count. With scores of 10, 20 and 30 and just the first
    // received, the bar reads 10 of 60.
    ui.m_score.max = scoreOf(own);
    ui.m_score.value = scoreOf(own.filter(({ state }) => state === GoalState.Received));
    // Array sorting is stable, so where byState ranks two rows equal, the title's own come before
    // those left over.
    ui.m_list_task.setData([...own, ...left].sort(byState), ({ row, state }, cell) => {
      const goal = {
        title: row.task_desc,
        desc: nameOf(row.level),
        icon: VQGamePanelTbl.getCfg(row.jump_id)?.icon ?? undefined,
        progress: levelTaskProgress(selfVo, row),
        rewards: row.reward,
        state,
        lock: state === GoalState.GoTo ? closedHint(row.jump_id) : undefined,
      };
      showGoal(cell, goal, () => {
        if (state === GoalState.GoTo) goTo(row.jump_id, row.task_desc);
        else if (state === GoalState.CanReceive)
          VQPlayerLevelCtrl.ins.getArea2(LevelClaim.Task, row.level, row.id);
      });
    });
  }
}

/** A title's first tasks are older than some of the functions in which they are done. */
function closedHint(panel: number): string | undefined {
  const gate = VQFunctionOpenTbl.getCfg(VQGamePanelTbl.getCfg(panel)?.funid ?? 0);
  // A hint comes back only if the panel's function has an error text and is still closed;
  // otherwise undefined leaves the row without a lock.
  return gate?.error && !VQFunctionOpenMgr.ins.isOpen(gate.id) ? gate.error : undefined;
}

function nameOf(level: number): string {
  return VQPlayerLevelTbl.getCfg(level)?.lv_name ?? "";
}
