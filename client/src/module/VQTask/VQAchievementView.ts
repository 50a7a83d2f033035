/*
 * Shows the achievements as a list with a bar of how many are claimed, and claims them one by one
 * or all together. Each redraw works out the states afresh from the player's data, and both ways
 * of claiming end in the same request, which carries a list of ids.
 */
import { GetAchievementMSG } from "../../../message/game/AchievementMsg";
import { UI_VQAchievementView } from "../../../res/ui/VQTask";
import { askRecord, claimOf } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { VQAchievementTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { showGoal } from "./goalRow";
import { claimableAchievements, CONDITION_EVENTS, OWN_ACHIEVEMENTS } from "./goals";
import { byState, listedAchievements } from "./listOrder";
import { goTo } from "./goTo";
import { ListPage } from "./ListPage";
import { GoalState, goalState } from "./rules";

export class VQAchievementView extends ListPage<UI_VQAchievementView> {
  static override ui = UI_VQAchievementView;

  protected override readonly follows = CONDITION_EVENTS;

  override onAwake(): void {
    super.onAwake();
    // The rows are gathered at the tap, not taken from the last redraw.
    this.ui.m_btn_all.onClick(this, () => this.claim(claimableAchievements()));
  }

  protected override redraw(): void {
    const { m_list_task, m_total, m_btn_all } = this.ui;
    const isClaimed = ({ id }: VQAchievementTbl) => DC.selfVo.achieveData.gettedIdArr.includes(id);
    const all = VQAchievementTbl.getAllCfg(OWN_ACHIEVEMENTS, true);
    m_total.max = all.length;
    // The bar counts tiers, the list shows groups: a group of three tiers with two claimed adds 2
    // to the value, 3 to the maximum and one row to the list.
    m_total.value = all.filter(isClaimed).length;
    m_btn_all.grayed = claimableAchievements().length === 0;
    const entries = listedAchievements()
      .map((row) => ({ row, state: goalState(row.getProgress(), isClaimed(row)) }))
      .sort(byState);
    m_list_task.setData(entries, ({ row, state }, cell) => {
      const { title, desc, icon, reward: rewards } = row;
      showGoal(cell, { title, desc, icon, rewards, state, progress: row.getProgress() }, () => {
        // A tap on a claimed row falls through both branches and does nothing.
        if (state === GoalState.CanReceive) this.claim([row]);
        else if (state === GoalState.GoTo) goTo(row.moduleID, desc);
      });
    });
  }

  private claim(rows: VQAchievementTbl[]): void {
    // The button for all can be tapped while grayed, so an empty list gets a hint instead of a
    // request.
    if (rows.length === 0) return FloatEffect.upItems("还没有可领取的成就");
    const cfgIds = rows.map(({ id }) => id);
    askRecord(this, GetAchievementMSG.with({ cfgIds }), {
      answer: GetAchievementMSG,
      ...claimOf(cfgIds),
    });
  }
}
