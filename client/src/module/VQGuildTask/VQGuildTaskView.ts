/*
 * Draws the page with the week's tasks and a strip of activeness rewards, which shows the day or
 * the week. Progress and states come from VQGuildActiveMgr and the tables at each draw; the page
 * itself keeps just the chosen period. A tap on a task or a reward goes back to the manager as a
 * claim, or leads to the place where the task is done.
 */
import { UI_VQGuildTaskView } from "../../../res/ui/VQGuildYard";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQGuildActiveRewardTbl, VQGuildWeekTaskTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { showGoal } from "../VQTask/goalRow";
import { byState } from "../VQTask/listOrder";
import { goTo } from "../VQTask/goTo";
import { GoalState } from "../VQTask/rules";
import { leadToNext, rewardRender, rewardSteps } from "./rewardSteps";
import { ActivenessKind, taskProgress } from "./rules";
import { VQGuildActiveMgr } from "./VQGuildActiveMgr";

/** The week's tasks, and the rewards for the activeness of the day and of the week. */
export class VQGuildTaskView extends FUIBase<UI_VQGuildTaskView> {
  static override ui = UI_VQGuildTaskView;
  protected override readonly follows = [
    EventName.VQ_GUILD_ACTIVE_REFRESH,
    EventName.ACTIVE_TASK_DATA_CHANGE,
  ];

  /**
   * The exploration kind is left out of the type, as this strip knows two periods and otherKind
   * flips between them.
   */
  private kind: ActivenessKind.Day | ActivenessKind.Week = ActivenessKind.Day;

  override onAwake(): void {
    const { ui } = this;
    // Just the strip depends on the period, so the task list is left as it is.
    ui.m_btn_period.onClick(this, () => {
      this.kind = this.otherKind;
      this.refreshReward();
    });
    ui.m_btn_donate.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildDonateView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    VQReddotManager.ins.bindReddot(ui.m_btn_donate.m_red, VQReddotConst.guildDonate);
  }

  override onEnable(): void {
    this.redraw();
  }

  private get otherKind(): ActivenessKind.Day | ActivenessKind.Week {
    return this.kind === ActivenessKind.Day ? ActivenessKind.Week : ActivenessKind.Day;
  }

  protected override redraw(): void {
    this.refreshReward();
    const { ins } = VQGuildActiveMgr;
    // The state is worked out once for each row, so that the sorting, the look of the row and its
    // tap all go by the same value.
    const tasks = VQGuildWeekTaskTbl.getAllCfg()
      .map((cfg) => ({ cfg, state: ins.taskState(cfg) }))
      .sort(byState);
    this.ui.m_list_task.setData(tasks, ({ cfg, state }, cell) => {
      // A text without a full stop is kept whole, and just the first {0} is filled: "做{0}次。备注"
      // with a max of 5 reads "做5次".
      const goal = {
        title: cfg.name,
        // The deed; what comes after it is a remark, for which a row has no room.
        desc: cfg.dec.split("。")[0].replace("{0}", `${cfg.max}`),
        progress: taskProgress(DC.selfVo, cfg),
        rewards: cfg.reward,
        state,
        hasWay: cfg.moduleID !== null,
      };
      showGoal(cell, goal, () => this.onTaskClick(cfg, state));
    });
  }

  private refreshReward(): void {
    const { ui, kind } = this;
    const { ins } = VQGuildActiveMgr;
    const isDay = kind === ActivenessKind.Day;
    const points = isDay ? ins.dailyActive : ins.weekActive;
    const stateOf = (row: VQGuildActiveRewardTbl) => ins.rewardState(row);
    const steps = rewardSteps(VQGuildActiveRewardTbl.getCfgByType(kind), points, stateOf);
    ui.m_points.text = `${points}`;
    ui.m_word.text = isDay ? "今日活跃" : "本周活跃";
    ui.m_btn_period.title = isDay ? "看本周" : "看今日";
    // One period is out of sight, so the dot on the switch tells of a reward waiting there.
    ui.m_btn_period.m_red.visible = VQGuildActiveRewardTbl.getCfgByType(this.otherKind).some(
      (row) => stateOf(row) === GoalState.CanReceive,
    );
    ui.m_list_reward.setData(steps, (step, cell) =>
      rewardRender(step, cell, () => ins.claim(step.cfgId)),
    );
    leadToNext(ui.m_list_reward, steps, kind);
  }

  /**
   * Tasks and rewards share one range of ids, so the same claim serves both. In other states a tap
   * does nothing.
   */
  private onTaskClick({ id, moduleID, name }: VQGuildWeekTaskTbl, state: GoalState): void {
    if (state === GoalState.CanReceive) VQGuildActiveMgr.ins.claim(id);
    else if (state === GoalState.GoTo) goTo(moduleID, name);
  }
}
