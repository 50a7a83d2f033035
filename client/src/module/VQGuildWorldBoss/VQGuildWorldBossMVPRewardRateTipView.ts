/*
 * Lists the whole reward table, each row with the start of its point interval and its multiplier,
 * and marks the row the caller passes as mvpCFG.
 */
import { UI_VQGuildWorldBossMVPRewardRateTipView } from "../../../res/ui/VQGuildWorldBoss";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildWorldMVPRewardTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";

/** By how much the best of the guild raises its reward. */
export class VQGuildWorldBossMVPRewardRateTipView extends FUIBase<UI_VQGuildWorldBossMVPRewardRateTipView> {
  static override ui = UI_VQGuildWorldBossMVPRewardRateTipView;
  override closesOnMask = true;

  override onEnable({ mvpCFG }: { mvpCFG: VQGuildWorldMVPRewardTbl }): void {
    this.ui.m_list.setData(VQGuildWorldMVPRewardTbl.getAllCfg(), (row, cell) => {
      cell.m_need.setVars({ value: StringUtils.convertNum(row.pointInterval[0]) });
      cell.m_rate.text = `x${row.multiplying_power}`;
      // Compared by id, so the caller's row need not be the same object as the table's.
      cell.m_own.visible = row.id === mvpCFG.id;
    });
  }
}
