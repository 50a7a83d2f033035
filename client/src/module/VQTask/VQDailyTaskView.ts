/*
 * Shows the day's tasks, the point boxes they fill and the log of explorations with its own
 * milestones. The cell renderers are set once on waking; every redraw then refreshes the boxes,
 * the log and the tasks, and restarts the countdown. Renderers find their row by index in boxes,
 * log or tasks, so those arrays must match what the lists show. Claims of tasks and boxes alike go
 * through the inherited claim.
 */
import { ActivePeriod, FunctionOpenType, ServerCounter } from "../../../message/enums";
import { type GoalRow, type PointBox, UI_VQDailyTaskView } from "../../../res/ui/VQTask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQActivetaskTbl } from "../../tbl";
import { isFunctionOpen } from "../../tbl/neighbours";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { type ActiveEntry, ActivityPage } from "./ActivityPage";
import { showGoal } from "./goalRow";
import { byState } from "./listOrder";
import { goTo } from "./goTo";
import { type ActiveRow, activeProgress, exploreLog, GoalState, isBox } from "./rules";

export class VQDailyTaskView extends ActivityPage {
  static override ui = UI_VQDailyTaskView;

  protected readonly period = ActivePeriod.Day;
  /**
   * Boxes and tasks come from the same table; isBox picks out the boxes.
   */
  private readonly boxes = VQActivetaskTbl.getAllCfg().filter(isBox);
  private readonly log = exploreLog();
  private tasks: ActiveEntry<VQActivetaskTbl>[] = [];

  override onAwake(): void {
    super.onAwake();
    this.ui.m_list_reward.itemRenderer = (index, cell) => this.rewardRender(index, cell);
    this.ui.m_log.m_list_reward.itemRenderer = (index, cell) => {
      const row = this.log[index];
      this.showBox(cell, row, () => this.onRewardClick(cell, row));
    };
    this.ui.m_list_task.itemRenderer = (index, cell) => this.taskRender(index, cell);
  }

  override onEnable(): void {
    E.ins.on(EventName.CLOSE_ACTIVE_TASK_VIEW, this, this.onClosePanel);
    super.onEnable();
  }

  protected override redraw(): void {
    this.refreshReward();
    this.refreshTask();
    this.ui.m_time.until(DateUtil.getZeroToday(undefined, DateUtil.resetHour) + SECONDS_PER_DAY);
  }

  refreshReward(): void {
    this.showPoints(this.boxes);
    const { m_log } = this.ui;
    m_log.visible = isFunctionOpen(FunctionOpenType.DailyExplore);
    // A counter that has no entry yet counts as 0 explorations.
    const walked = DC.selfVo.activeData.numArr[ServerCounter.Explorations] ?? 0;
    this.showMilestones(m_log, walked, this.log);
  }

  refreshTask(): void {
    // Sorting works in place, so a copy is sorted and the array handed out by the table keeps its
    // order.
    const rows = [...VQActivetaskTbl.getAllCfg()].sort(VQActivetaskTbl._sort);
    // The sort is stable: tasks in the same state keep the order they came in. The result must be
    // stored before setData, because taskRender reads this.tasks by index.
    this.tasks = this.entriesOf(rows).sort(byState);
    this.ui.m_list_task.setData(this.tasks);
  }

  rewardRender(index: number, cell: PointBox): void {
    // The list may hold more cells than there are boxes; a cell beyond the last box is left with
    // an empty title.
    const row = this.boxes.at(index);
    if (row) this.showBox(cell, row, () => this.onRewardClick(cell, row));
    else cell.title = "";
  }

  taskRender(index: number, cell: GoalRow): void {
    const { cfg, state } = this.tasks[index];
    const progress = activeProgress(DC.selfVo, this.period, cfg);
    showGoal(cell, { title: cfg.name, desc: cfg.dec, progress, rewards: cfg.reward, state }, () =>
      this.onTaskClick(cell, cfg),
    );
  }

  onRewardClick(cell: PointBox, row: ActiveRow): void {
    // The state is read from the cell at the moment of the tap, so a box that is not ready, or
    // already claimed, sends nothing.
    if (cell.m_c1.selectedIndex === GoalState.CanReceive) this.claim(row);
  }

  onTaskClick({ m_c1: { selectedIndex: state } }: GoalRow, row: VQActivetaskTbl): void {
    if (state === GoalState.CanReceive) this.claim(row);
    else if (state === GoalState.GoTo) goTo(row.moduleID, row.dec);
  }
}
