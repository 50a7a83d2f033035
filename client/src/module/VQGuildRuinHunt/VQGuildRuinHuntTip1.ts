import { eCmdType } from "../../../message/commands";
import { FakeSLGGridTypeEm } from "../../../message/enums";
import { UI_VQGuildRuinHuntTip1 } from "../../../res/ui/VQGuildRuinHunt";
import { FloatEffect } from "../floatText/FloatEffect";
import { SLGArmyMgr } from "../VQGuildWorld/mgr/SLGArmyMgr";
import type { TipArgs } from "../VQGuildWorld/tips/openCellTip";
import { RuinTip } from "./RuinTip";
import { isRuin } from "./rules";
import { shareRuin, whyUnshared } from "./shareRuin";

/** The player's own ruin, at which he has not gathered yet. */
export class VQGuildRuinHuntTip1 extends RuinTip<UI_VQGuildRuinHuntTip1> {
  static override ui = UI_VQGuildRuinHuntTip1;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_gather.onClick(this, this.onGather);
    this.ui.m_btn_share.onClick(this, () => shareRuin(this.evtData));
  }

  override onEnable(args: TipArgs): void {
    super.onEnable(args);
    this.hear(() => FloatEffect.upItems("已经告诉大家了"), eCmdType.unionRuinStealShare);
  }

  protected override redraw(): void {
    super.redraw();
    if (this.evtData) this.ui.m_btn_share.grayed = whyUnshared(this.evtData) !== "";
  }

  onGather(): void {
    const { slgGridData: cell, evtData } = this;
    if (!cell || !this.mayAct()) return;
    if (cell.type !== FakeSLGGridTypeEm.Event && evtData && !isRuin(evtData))
      return FloatEffect.upItems("当前位置信息已变化");
    SLGArmyMgr.ins.sendUnionSLGDispatchRequire(cell.key);
  }
}
