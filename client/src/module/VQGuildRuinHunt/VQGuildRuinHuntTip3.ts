/*
 * Counts down on the tip of an own ruin until the team is done, then closes the tip by itself. The
 * time comes from the army found under the ruin's guid, which redraw looks up anew.
 */
import { eCmdType } from "../../../message/commands";
import { UI_VQGuildRuinHuntTip3 } from "../../../res/ui/VQGuildRuinHunt";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import type { TipArgs } from "../VQGuildWorld/tips/openCellTip";
import { doneAt } from "../VQGuildWorld/rules/targets";
import { RuinTip } from "./RuinTip";
import { offerShare } from "./shareRuin";

/** The player's own ruin, while his team is out for it. */
export class VQGuildRuinHuntTip3 extends RuinTip<UI_VQGuildRuinHuntTip3> {
  static override ui = UI_VQGuildRuinHuntTip3;

  override onAwake(): void {
    super.onAwake();
    offerShare(this, this.ui.m_btn_share, () => this.evtData);
  }

  override onEnable(args: TipArgs): void {
    super.onEnable(args);
    this.hear(() => FloatEffect.upItems("已经告诉大家了"), eCmdType.unionRuinStealShare);
  }

  protected override redraw(): void {
    super.redraw();
    const army = VQGuildSLGDataMgr.ins.getSelfUnionSLGUserData(this.evtData?.guid ?? "");
    // Without an army nothing is started here, so a redraw before the team is known leaves the
    // clock alone.
    if (army) this.ui.m_time.until(doneAt(army), { onEnd: () => this.close() });
  }
}
