/*
 * Combines setting out with telling the guild. Anyone who may act can send a team; if he is the
 * one named in xiezhuName, the event is shared in the same step. The button for sharing alone
 * stays beside it.
 */
import { UI_VQGuildWorldTip9 } from "../../../../res/ui/VQGuildWorld";
import { DC } from "../../../manager/DataCenter";
import { offer } from "../../../manager/FGUI";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { FullTip } from "./FullTip";
import { shareEvent, whyUnshared } from "./shareEvent";

/** A find for the whole guild. Its finder tells the others as he sets out. */
export class VQGuildWorldTip9 extends FullTip<UI_VQGuildWorldTip9> {
  static override ui = UI_VQGuildWorldTip9;
  protected readonly boxAbove = 300;

  override onAwake(): void {
    super.onAwake();
    offer(this, this.ui.m_btn_search, this.whyNoAction, this.onSearch);
    offer(this, this.ui.m_btn_share, () => whyUnshared(this.evtData), this.onShare);
  }

  onShare(): void {
    shareEvent(this.evtData, this.slgGridData);
  }

  onSearch(): void {
    const { slgGridData, evtData } = this;
    if (!slgGridData || !evtData) return;
    SLGArmyMgr.ins.sendUnionSLGDispatchRequire(slgGridData.key);
    // Comes after the request to set out. Anything that forbids sharing is passed over silently
    // here, and the team goes all the same.
    if (evtData.xiezhuName === DC.selfVo.username && !whyUnshared(evtData)) this.onShare();
    this.close();
  }

  protected override redraw(): void {
    super.redraw();
    this.showRewards(this.ui.m_list_reward);
  }
}
