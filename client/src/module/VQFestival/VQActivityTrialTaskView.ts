/*
 * Shows the tasks of a trial day by day and, on the basic trial, a button to the advanced one. The
 * base page draws days, tasks and score; this one adds the highest goal of the score track and
 * compares the player's points with it. The button is redrawn with the page and with the remaining
 * time, so its countdown runs along.
 */
import { VQActivityPos } from "../../../message/enums";
import { UI_VQActivityTrialTaskView } from "../../../res/ui/VQFestival";
import { enumWindowAniType, UINameConst } from "../../manager/FGUI";
import { ServerTime } from "../../utils/ServerTime";
import { entriesOfNode } from "../VQActivity/entries";
import { remainTime } from "../VQActivity/page/remainTime";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { type Day, DayTaskPage } from "./DayTaskPage";

const { TrialTask, TrialTaskPlus } = VQActivityPos;

/**
 * A trial of seven days, and seven more to catch up, in which the advanced one runs: that is open to
 * whoever has all points of the first.
 */
export class VQActivityTrialTaskView extends DayTaskPage<UI_VQActivityTrialTaskView> {
  static override ui = UI_VQActivityTrialTaskView;
  protected readonly _dayMap = ["", "1", "2", "3", "4", "5", "6", "7"];
  private _maxScore = 0;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_plus.onClick(this, this.clickPlus);
  }

  protected override show(): void {
    super.show();
    const rewards = this._scoreNode ? entriesOfNode(this._scoreNode) : [];
    // Set before showPlus(), which measures the score against it. Without rewards it is 0.
    this._maxScore = Math.max(0, ...rewards.map(({ row }) => row.value ?? 0));
    this.showPlus();
  }

  protected override _refreshRemainTime(): void {
    super._refreshRemainTime();
    this.showPlus();
  }

  private showPlus(): void {
    const { m_btn_plus: button, m_plusTime: time } = this.ui;
    const [plus] = VQActivityManager.ins.getNodeArrByPos(TrialTaskPlus);
    // Both trials use this page, so the position decides: the advanced one does not offer a way to
    // itself.
    button.visible = Boolean(plus) && this._node.pos === TrialTask;
    // The advanced trial's dots are passed on only when he has the points to enter: with a highest
    // goal of 280, not at 279.
    button.m_red.visible =
      this._maxScore <= this._score && VQActivityManager.ins.getPosReddotCount(TrialTaskPlus) > 0;
    const ahead = plus ? plus.activityData.sT - ServerTime.serverTime : 0;
    // clickPlus() reads this visibility as the sign that the start is still ahead.
    time.visible = button.visible && ahead > 0;
    time.title = `${remainTime.bare(Math.max(ahead, 0))}后开启`;
  }

  protected override lockOf(day: Day): number {
    // A finished day has a state of its own, which goes before whatever the base page would say.
    return day.isfinish ? 2 : super.lockOf(day);
  }

  clickPlus(): void {
    // Both conditions have to hold, the start and the points. Otherwise the window that names what
    // is missing opens, with the position as its argument.
    if (!this.ui.m_plusTime.visible && this._maxScore <= this._score)
      return VQActivityManager.ins.openActivity(TrialTaskPlus);
    this.openWindow(UINameConst.VQActivityTrialTaskTipsView, {
      args: TrialTaskPlus,
      destroyOther: false,
      showAni: enumWindowAniType.Scale,
    });
  }
}
