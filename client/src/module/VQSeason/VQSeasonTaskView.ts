/*
 * Draws the season's trial as a ladder of score steps and a task list under four tabs. A refresh
 * first rebuilds the steps from the player's season data, then scrolls, chooses a tab, marks the
 * tabs with something due and fills the task list. What is due, open or claimed is judged by the
 * shared rule functions, so the ladder, the list and the red dots agree. A tap on a claim takes
 * the message lock and sends a command; it changes no local data, and the screen shows the result
 * only after a later refresh.
 */
import { type ScoreStep, UI_VQSeasonTaskView } from "../../../res/ui/VQSeason";
import { eCmdType } from "../../../message/commands";
import { SeasonAction } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { offer } from "../../manager/FGUI";
import { VQSeasonTrialTaskRewardTbl, type VQSeasonTrialTaskTbl } from "../../tbl";
import { mergePairs } from "../item/rules";
import { leadTo } from "../jump/leadTo";
import { TrialState, trialStepState, trialTasksOf, trialTaskState } from "./rules";
import { SeasonView } from "./SeasonView";
import { VQSeasonNet } from "./VQSeasonNet";
import { RulePage } from "./VQSeasonRuleAllData";
import { showGoal } from "./showGoal";

/** A step of the trial's score. */
interface TrialStep {
  cfg: VQSeasonTrialTaskRewardTbl;
  hasReached: boolean;
  state: TrialState;
}

/** The season's trial: tasks by subject, whose points open a ladder of rewards. */
export class VQSeasonTaskView extends SeasonView<UI_VQSeasonTaskView> {
  static override ui = UI_VQSeasonTaskView;
  override blockOther = true;
  protected override readonly rulePage = RulePage.Trial;
  protected override readonly title = "试炼";

  /**
   * The renderer, the progress bar, the tap and the scrolling all read this by list index, so it
   * has to be replaced before the list's item count is set.
   */
  private steps: TrialStep[] = [];

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_scoreList.itemRenderer = (index, cell) => this._renderScoreItem(index, cell);
    ui.m_c1.onChanged(this, this._refreshContent);
  }

  _refresh(isFirst = false): void {
    this._refreshScoreList();
    this._scrollScoreList(isFirst);
    const tabs = this.tabs;
    const due = tabs.findIndex((_, tab) => this.hasDue(tab));
    // A tab is chosen for the player only on the first refresh; later ones leave him where he is.
    // Nothing due (-1) and the first tab (0) both leave the selection alone.
    if (isFirst && due > 0) this.ui.m_c1.selectedIndex = due;
    tabs.forEach((button, tab) => (button.m_red.visible = this.hasDue(tab)));
    this._refreshContent();
  }

  _refreshScoreList(): void {
    const { trial } = DC.selfVo.seasonData;
    const rows = VQSeasonTrialTaskRewardTbl.getArrBySeasonId(this.seasonId);
    // After a claim hasReached stays true while state moves on to HasReceived, so the cell gets
    // both.
    this.steps = rows.map((cfg) => ({
      cfg,
      hasReached: trial.score >= cfg.score,
      state: trialStepState(trial, cfg),
    }));
    this.ui.m_score.text = String(trial.score);
    this.ui.m_scoreList.numItems = this.steps.length;
    this.ui.m_scoreList.refreshVirtualList();
  }

  _renderScoreItem(index: number, cell: ScoreStep): void {
    const { cfg, hasReached, state } = this.steps[index];
    const isDue = state === TrialState.CanReceive;
    cell.m_score.text = String(cfg.score);
    cell.m_c1.selectedIndex = state;
    cell.m_c2.selectedIndex = Number(hasReached);
    cell.m_c3.selectedIndex = Number(cfg.special === 1);
    cell.m_red.visible = isDue;
    // A due item shows no tips, so that its tap serves the claim. In the other states the tap
    // belongs to the tips, and _onClickItem returns without sending.
    cell.m_item.showTips = cell.m_item.stopPropagation = !isDue;
    cell.m_item.setData(...cfg.reward[0]);
    cell.m_item.m_select.visible = isDue;
    const isClaimed = state === TrialState.HasReceived;
    cell.m_item.m_state.selectedPage = isClaimed ? "claimed" : "normal";
    cell.m_item.setClick(() => this._onClickItem(index));
    this._setProgress(index, cell);
  }

  /** The stretch of the bar that leads to a step. */
  _setProgress(index: number, { m_bar }: ScoreStep): void {
    // With steps at 60 and 150 and a score of 90, the second bar has a max of 90 and stands at 30.
    // At a score of 40 it would stand at -20, so it is held at 0. The first step counts from 0.
    const from = this.steps[index - 1]?.cfg.score ?? 0;
    const { score } = DC.selfVo.seasonData.trial;
    m_bar.set({ max: this.steps[index].cfg.score - from, value: Math.max(0, score - from) });
  }

  /** A step is claimed with all before it. */
  _onClickItem(index: number): void {
    const { cfg, state } = this.steps[index];
    // The state is checked before the lock is taken, so a tap on a step that is not due never
    // holds the lock. The prefix keeps a step's key apart from a task's, which is the bare id.
    if (state !== TrialState.CanReceive || !this._msgLock.take(`score ${cfg.ID}`)) return;
    const held = DC.selfVo.seasonData.trial.rewardId || 0;
    VQSeasonNet.sendMsg(eCmdType.season_trialTask, [SeasonAction.ClaimScore, cfg.ID, held]);
  }

  _scrollScoreList(scroll: boolean): void {
    if (!scroll || this.steps.length === 0) return;
    const first = (wanted: TrialState) => this.steps.findIndex(({ state }) => state === wanted);
    const due = first(TrialState.CanReceive);
    const next = due >= 0 ? due : first(TrialState.NoReceive);
    // The target is the first due step, else the first not reached, and the list stops one before
    // it so that the step already passed stays in sight. If the third step is due (index 2) it
    // scrolls to index 1; with everything claimed it goes to the last.
    const to = next >= 0 ? Math.max(0, next - 1) : this.steps.length - 1;
    this.ui.m_scoreList.scrollToView(to, false, true);
  }

  /** Of each mission the highest step that is reached, which pays with those before it; else the next, or its last. */
  _refreshContent(): void {
    const order = [TrialState.CanReceive, TrialState.NoReceive, TrialState.HasReceived];
    const place = (row: VQSeasonTrialTaskTbl) => order.indexOf(this.stateOf(row));
    // Due tasks come first and claimed ones last; the sort is stable, so equals keep the table's
    // order. nextTasks returns a new array, so sorting in place does not disturb the table.
    const rows = this.nextTasks(this.ui.m_c1.selectedIndex).sort((a, b) => place(a) - place(b));
    this.ui.m_list.setData(rows, (row, cell) => {
      const state = this.stateOf(row);
      // If steps worth 10, 20 and 30 points are due together, the row promises 60 points and the
      // rewards of all three, because one claim takes them all.
      const paid = this.paidWith(row);
      showGoal(cell, {
        title: row.title,
        note: `试炼分+${paid.reduce((sum, { exp }) => sum + exp, 0)}`,
        have: DC.selfVo.seasonData.trial.mDic[row.mission] ?? 0,
        need: row.value,
        state,
      });
      const rewards = mergePairs(paid.flatMap(({ reward }) => reward));
      cell.m_rewards.show(rewards, { claimed: state === TrialState.HasReceived });
      offer(
        this,
        cell.m_btn,
        () => (state === TrialState.NoReceive ? this.whyNoWay(row.jump) : undefined),
        () => this._onClickBtn(row, state),
      );
    });
  }

  _onClickBtn({ id, mission, jump, title, value }: VQSeasonTrialTaskTbl, state: TrialState): void {
    if (state === TrialState.NoReceive) {
      // Right after a claim the next step lies under the thumb: a double tap does not mean that.
      if (!this._msgLock.isLock) leadTo(jump, title, value);
      return;
    }
    if (state !== TrialState.CanReceive || !this._msgLock.take(id)) return;
    // The highest id already claimed of this mission, or 0, goes along with the request.
    const held = DC.selfVo.seasonData.trial.getDic[mission] || 0;
    VQSeasonNet.sendMsg(eCmdType.season_trialTask, [SeasonAction.Claim, id, held]);
  }

  private get tabs() {
    const { m_tab0, m_tab1, m_tab2, m_tab3 } = this.ui;
    // The order must match the pages of m_c1, since a button's place here is used as the tab
    // index.
    return [m_tab0, m_tab1, m_tab2, m_tab3];
  }

  private stateOf(row: VQSeasonTrialTaskTbl): TrialState {
    return trialTaskState(DC.selfVo.seasonData.trial, row);
  }

  private nextTasks(tab: number): VQSeasonTrialTaskTbl[] {
    // The tabs count from 0 here but from 1 in the table.
    const rows = trialTasksOf(this.seasonId).filter((row) => row.tab === tab + 1);
    const missions = new Set(rows.map((row) => row.mission));
    const isIn = (state: TrialState) => (row: VQSeasonTrialTaskTbl) => this.stateOf(row) === state;
    return [...missions].flatMap((mission) => {
      const steps = rows.filter((row) => row.mission === mission);
      // Takes for granted that a mission's rows stand in rising order. With steps at 100, 500 and
      // 2000 and progress of 520, the second is shown; once that is claimed the third, and when
      // nothing is left the last one as claimed.
      const due = steps.findLast(isIn(TrialState.CanReceive));
      return due ?? steps.find(isIn(TrialState.NoReceive)) ?? steps.slice(-1);
    });
  }

  /** Itself, and what its claim takes along. */
  private paidWith(row: VQSeasonTrialTaskTbl): VQSeasonTrialTaskTbl[] {
    if (this.stateOf(row) !== TrialState.CanReceive) return [row];
    // Lower steps that were claimed earlier are left out, so their points and rewards are not
    // promised twice.
    return trialTasksOf(this.seasonId).filter(
      (one) =>
        one.mission === row.mission &&
        one.id <= row.id &&
        this.stateOf(one) === TrialState.CanReceive,
    );
  }

  private hasDue(tab: number): boolean {
    return this.nextTasks(tab).some((row) => this.stateOf(row) === TrialState.CanReceive);
  }
}
