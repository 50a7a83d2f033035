/*
 * Turns a period's activity record into task entries, a points bar with reward boxes, and claims.
 * A subclass names the period, and every state and point total is read from `DC.selfVo` for it.
 * Rows of one table hold both tasks and boxes: tasks pass through `entriesOf`, boxes through
 * `showPoints` and `showBox`. A change of the activity data is among the events that the page
 * follows.
 */
import { ActiveClaimKind, ActivePeriod } from "../../../message/enums";
import { ActiveMsg } from "../../../message/game/DailyTaskMsg";
import {
  BOX_WIDTH,
  type ExploreLog,
  type PointBox,
  type UI_VQDailyTaskView,
} from "../../../res/ui/VQTask";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { ResManager } from "../../manager/ResManager";
import { isFunctionOpen } from "../../tbl/neighbours";
import { calcProgress } from "../../utils/VQViewUtils";
import { ListPage } from "./ListPage";
import { type ActiveRow, activeState, GoalState, isBox, kindOf, pointsOf } from "./rules";

export interface ActiveEntry<Row = ActiveRow> {
  cfg: Row;
  state: GoalState;
}

type Milestones = Pick<ExploreLog, "m_list_reward" | "m_progress" | "m_points">;

/** What the day's and the week's page share: tasks that give points, and boxes along a bar. */
export abstract class ActivityPage extends ListPage<UI_VQDailyTaskView> {
  protected abstract readonly period: ActivePeriod;
  protected override readonly follows = [EventName.ACTIVE_TASK_DATA_CHANGE];

  /** The tasks among these rows whose function is open. */
  protected entriesOf<Row extends ActiveRow>(rows: readonly Row[]): ActiveEntry<Row>[] {
    // Boxes are rows of the same kind but are drawn along the bar, so they are left out here.
    return rows
      .filter((cfg) => !isBox(cfg) && isFunctionOpen(cfg.openID))
      .map((cfg) => ({ cfg, state: activeState(DC.selfVo, this.period, cfg) }));
  }

  protected claim(row: ActiveRow): void {
    const isDaily = this.period === ActivePeriod.Day;
    const type = isDaily ? ActiveClaimKind.Daily : ActiveClaimKind.Weekly;
    const request = ActiveMsg.with({ type, cfgId: row.id });
    askRecord(this, request, { answer: ActiveMsg, about: kindOf(row) });
  }

  protected showPoints(boxes: readonly ActiveRow[]): void {
    this.showMilestones(this.ui, pointsOf(DC.selfVo, this.period), boxes);
  }

  /** The bar ends under the middle of the last box. */
  protected showMilestones(
    { m_list_reward: list, m_progress: bar, m_points }: Milestones,
    points: number,
    boxes: readonly ActiveRow[],
  ): void {
    list.numItems = boxes.length;
    list.resizeToFit(boxes.length);
    m_points.text = String(points);
    // Three boxes 100 wide with a gap of 20 give 2 x 120 + 50 = 290. Without boxes, half a box
    // width remains, which keeps the bar from a zero span.
    const span = Math.max(0, boxes.length - 1) * (BOX_WIDTH + list.columnGap) + BOX_WIDTH / 2;
    const offset = list.x - bar.x;
    bar.width = span + offset;
    // The first box's middle as a percentage of the bar. If the list starts 10 to the right of the
    // bar, the 290 above become a bar of 300, and the first box lies at (10 + 50) / 300 = 20
    // percent.
    const firstBox = ((offset + BOX_WIDTH / 2) / bar.width) * 100;
    const milestones = boxes.map(({ max }) => max);
    bar.value = calcProgress(points, milestones, firstBox);
  }

  /** A box that can be claimed shows no tips: its tap is the claim. */
  protected showBox(cell: PointBox, box: ActiveRow, onTap: () => unknown): void {
    const state = activeState(DC.selfVo, this.period, box);
    const { m_item: item } = cell;
    cell.title = String(box.max);
    // The state serves directly as a page index, so the numbers of `GoalState` must keep to the
    // order of this controller's pages.
    cell.m_c1.selectedIndex = state;
    ResManager.getFguiRes(cell.m_effect, "VQEffect_mrrw_klq", "mrrw_klq");
    // Only the first reward is shown, and a box row must have at least one.
    item.setData(...box.reward[0]);
    item.showTips = state !== GoalState.CanReceive;
    item.m_state.selectedPage = state === GoalState.Received ? "claimed" : "normal";
    item.setRed(state === GoalState.CanReceive);
    cell.setClick(onTap);
  }
}
