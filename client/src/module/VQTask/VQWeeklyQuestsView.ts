/*
 * Shows the week's tasks and point boxes with a countdown to the Monday reset. A redraw rebuilds
 * the tasks, then the points, then the time; enabling the page afterwards scrolls to the first
 * task that can be claimed. The order of the tasks depends on where the window was opened from,
 * which is read from VQTaskMainCtrl.
 */
import { ActivePeriod, ServerCounter } from "../../../message/enums";
import type { GoalRow, PointBox } from "../../../res/ui/VQTask";
import { UI_VQWeeklyQuestsView } from "../../../res/ui/VQWeeklyQuestsView";
import { DC } from "../../manager/DataCenter";
import { VQWeekTaskTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { type ActiveEntry, ActivityPage } from "./ActivityPage";
import { showGoal } from "./goalRow";
import { goTo } from "./goTo";
import { type ActiveRow, activeProgress, GoalState } from "./rules";
import { TaskViewFrom, VQTaskMainCtrl } from "./VQTaskMainCtrl";

const MONDAY = 1;
/** The `type` of the rows that are point boxes. */
const jifenBox = ServerCounter.WeeklyBox;

export class VQWeeklyQuestsView extends ActivityPage {
  static override ui = UI_VQWeeklyQuestsView;

  protected readonly period = ActivePeriod.Week;
  private readonly boxes = VQWeekTaskTbl.getScoreArr(jifenBox);
  private tasks: ActiveEntry[] = [];

  override onAwake(): void {
    super.onAwake();
    this.ui.m_list_reward.itemRenderer = (index, cell) => this._renderRewardItem(index, cell);
  }

  /** The tasks keep their order, in which the first that is due may lie out of view. */
  override onEnable(): void {
    super.onEnable();
    // A page that is returned to keeps its scroll position.
    if (this.isBack) return;
    const due = this.tasks.findIndex(({ state }) => state === GoalState.CanReceive);
    // With nothing to claim findIndex gives -1, which Math.max turns into 0, the top of the list.
    this.ui.m_list_task.scrollToView(Math.max(0, due));
  }

  protected override redraw(): void {
    this._refreshTaskList();
    this.showPoints(this.boxes);
    const now = ServerTime.serverTime;
    this.ui.m_time.until(DateUtil.getNextWeekDateTime(now, MONDAY, DateUtil.resetHour));
  }

  /**
   * Tasks with show 1, 2 and 3 are listed in that order, but as 3, 2, 1 when the window was opened
   * from the guild world. The method is passed to sort unbound, so it must not use this.
   */
  _sort({ cfg: a }: ActiveEntry, { cfg: b }: ActiveEntry): number {
    return VQTaskMainCtrl.from === TaskViewFrom.GuildWorld ? b.show - a.show : a.show - b.show;
  }

  _refreshTaskList(): void {
    this.tasks = this.entriesOf(VQWeekTaskTbl.getAllCfg()).sort(this._sort);
    this.ui.m_list_task.setData(this.tasks, (entry, cell) => this.renderTask(entry, cell));
  }

  /**
   * A claimed task matches neither state, so its tap does nothing.
   */
  _onClickBtn({ cfg, state }: ActiveEntry): void {
    if (state === GoalState.GoTo) goTo(cfg.moduleID, cfg.name);
    else if (state === GoalState.CanReceive) this.claim(cfg);
  }

  _renderRewardItem(index: number, cell: PointBox): void {
    const cfg = this.boxes[index];
    this.showBox(cell, cfg, () => this._onRewardClick(cell, cfg));
  }

  _onRewardClick(cell: PointBox, cfg: ActiveRow): void {
    // Only a box whose cell stands at CanReceive is claimed; taps on the others are ignored.
    if (cell.m_c1.selectedIndex === GoalState.CanReceive) this.claim(cfg);
  }

  private renderTask(entry: ActiveEntry, cell: GoalRow): void {
    const { cfg, state } = entry;
    const progress = activeProgress(DC.selfVo, this.period, cfg);
    // A task with no module to jump to can't lead anywhere. While it is under way, showGoal then
    // gives a hint in place of the jump.
    const hasWay = cfg.moduleID !== null;
    showGoal(cell, { title: cfg.name, progress, rewards: cfg.reward, state, hasWay }, () =>
      this._onClickBtn(entry),
    );
  }
}
