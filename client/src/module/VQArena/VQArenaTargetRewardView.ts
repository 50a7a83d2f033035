/*
 * A tip with two tabs, one for the goals of the day and one for those of the season. Opening it
 * and turning the tab controller both end in redraw, which reads the fight counts and both goal
 * lists afresh, so no state is kept here between two draws.
 */
import { signURL } from "../../../res/ui/VQCommon";
import { UI_VQArenaTargetRewardView } from "../../../res/ui/VQArena";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import type { VQArenaTargetRewardData } from "../Tips/records/players";
import { TipsBase } from "../Tips/TipsBase";
import { dayGoals, isDue, seasonGoals } from "./claims";
import { showGoal } from "./showGoal";

/** What so many fights bring, of the day and of the season. */
export class VQArenaTargetRewardView extends TipsBase<
  UI_VQArenaTargetRewardView,
  VQArenaTargetRewardData
> {
  static override ui = UI_VQArenaTargetRewardView;
  protected override readonly follows = [EventName.VQ_ARENA_UPDATE];

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.redraw);
  }

  override onEnable(record: VQArenaTargetRewardData): void {
    super.onEnable(record);
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const { dayFights, seasonFights } = DC.selfVo.arenaData;
    const lists = [dayGoals(), seasonGoals()];
    // Each tab takes its red dot from its own list, so something due is seen even while the other
    // tab is open.
    [ui.m_tab0, ui.m_tab1].forEach((tab, at) => (tab.m_red.visible = lists[at].some(isDue)));
    const isDay = ui.m_c1.selectedIndex === 0;
    ui.m_words.text = isDay
      ? `今天打了${dayFights}场，输赢都算`
      : `本季打了${seasonFights}场，输赢都算`;
    // The controller's index picks from lists, so page 0 has to stay the day and page 1 the
    // season.
    const goals = lists[ui.m_c1.selectedIndex];
    ui.m_list.setData(goals, (goal, cell) => {
      cell.m_icon.icon = signURL("arena");
      // Capped at the goal: 12 fights towards a goal of 10 read 10/10.
      const fought = Math.min(isDay ? dayFights : seasonFights, goal.need);
      showGoal(cell, goal, goals, `切磋${goal.need}场`, `已打${fought}/${goal.need}`);
    });
  }
}
