/*
 * Lists the daily reward steps against the number of spends made today, and lets a reached step be
 * claimed. redraw fills the whole list from boomData and the table, so the view keeps no state of
 * its own between calls.
 */
import { UI_VQFastBoomRewardView } from "../../../../../res/ui/VQFastBoom";
import { DC } from "../../../../manager/DataCenter";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { VQBoomDailyTbl } from "../../../../tbl";
import { showSK } from "../../../../utils/VQViewUtils";
import { DailyState, stateOfDaily } from "../rules";
import { VQFastBommCtr } from "../VQFastBommCtr";
import { BOWL } from "./BoomScreenBase";

/** What the day's spends have earned, step by step. */
export class VQFastBoomRewardView extends FUIBase<UI_VQFastBoomRewardView> {
  static override ui = UI_VQFastBoomRewardView;

  protected override readonly follows = [EventName.VQ_FAST_BOOM_COST_HINT_REFRESH_VIEW];

  override onAwake(): void {
    void showSK(`dynamic/uieffect/jubaopen/${BOWL}`, this.ui.m_spine, { scale: 0.6 });
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { boomData } = DC.selfVo.z7z8Data;
    const { dayCount } = boomData;
    this.ui.m_txt_cur.title = `今日已探${dayCount}次`;
    this.ui.m_list.setData(VQBoomDailyTbl.getCfgs(), (row, cell) => {
      const state = stateOfDaily(row, boomData);
      const isTaken = state === DailyState.Taken;
      // The state is used as the page number, so the values of DailyState must match the order of
      // the pages.
      cell.m_ctr_state.selectedIndex = state;
      cell.m_title.setVars({ count: row.boom_time });
      // Capped at the step: 37 spends show as 20 of 20 on one step and as 37 of 50 on another,
      // where 13 more are asked for.
      cell.m_txt_pro.setVars({ count: Math.min(dayCount, row.boom_time), limit: row.boom_time });
      cell.m_list_reward.show(row.reward_show, { claimed: isTaken });
      cell.m_btn_award.show(
        { reached: state === DailyState.Claimable, claimed: isTaken },
        () => VQFastBommCtr.ins.takeDaily(row),
        { why: `今天再探${row.boom_time - dayCount}次` },
      );
    });
  }
}
