/*
 * Sets up the tip on a ruin where the player can begin to gather. Gathering is offered along with
 * whyNoAction, the reason inherited from the base class, and ends in a dispatch request that
 * carries the key of the cell.
 */
import { eCmdType } from "../../../message/commands";
import { FakeSLGGridTypeEm } from "../../../message/enums";
import { UI_VQGuildRuinHuntTip1 } from "../../../res/ui/VQGuildRuinHunt";
import { offer } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";
import { SLGArmyMgr } from "../VQGuildWorld/mgr/SLGArmyMgr";
import type { TipArgs } from "../VQGuildWorld/tips/openCellTip";
import { RuinTip } from "./RuinTip";
import { isRuin } from "./rules";
import { offerShare } from "./shareRuin";

/** The player's own ruin, at which he has not gathered yet. */
export class VQGuildRuinHuntTip1 extends RuinTip<UI_VQGuildRuinHuntTip1> {
  static override ui = UI_VQGuildRuinHuntTip1;

  override onAwake(): void {
    super.onAwake();
    offer(this, this.ui.m_btn_gather, this.whyNoAction, this.onGather);
    // Handed over as a function, so that the event is read at the call and not fixed in onAwake.
    offerShare(this, this.ui.m_btn_share, () => this.evtData);
  }

  override onEnable(args: TipArgs): void {
    super.onEnable(args);
    this.hear(() => FloatEffect.upItems("已经告诉大家了"), eCmdType.unionRuinStealShare);
  }

  onGather(): void {
    const { slgGridData: cell, evtData } = this;
    if (!cell) return;
    // A cell of the Event type skips this test; on another type, a present event that is no ruin
    // stops the dispatch.
    if (cell.type !== FakeSLGGridTypeEm.Event && evtData && !isRuin(evtData))
      return FloatEffect.upItems("当前位置信息已变化");
    SLGArmyMgr.ins.sendUnionSLGDispatchRequire(cell.key);
  }
}
