/*
 * Shows what the selected land's chest holds, how far the digging has come and whether it can be
 * claimed. It reads the caves on opening and again at each change of their data, so digs answered
 * while it is open move the bar. The rules decide when the chest is earned, and the claim closes
 * the window from its callback.
 */
import { eCmdType } from "../../../../message/commands";
import { UI_VQDiFengChestView } from "../../../../res/ui/VQDifeng";
import { ask } from "../../../manager/ask";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQDifengRewardTbl, VQExploreSideEventDixueTbl } from "../../../tbl";
import { VQBigWorldMapMgr } from "../../VQBigWorld/VQBigWorldMapMgr";
import { isChestEarned, totalDigs } from "../rules";
import { VQDifengCtr } from "../VQDifengCtr";

/** The selected land's reward for digging. */
export class VQDiFengChestView extends FUIBase<UI_VQDiFengChestView> {
  static override ui = UI_VQDiFengChestView;
  protected override readonly follows = [EventName.VQ_DIFENG_DATA_CHANGE];

  override onEnable(): void {
    this.redraw();
  }

  /** His last digs may be told only now. */
  protected override redraw(): void {
    const { ui } = this;
    const land = VQBigWorldMapMgr.ins.curSelectMapId;
    const { waDatas } = VQDifengCtr.ins;
    const [chest, row] = [
      VQDifengRewardTbl.getCfg(land),
      VQExploreSideEventDixueTbl.getCFGByMapId(land),
    ];
    // Until the caves have arrived, or for a land without a chest or a crack, nothing is drawn.
    if (!chest || !row || !waDatas) return;
    const claimed = waDatas[land].sendFinish;
    ui.m_desc.setVars({ times: chest.times });
    // Digs in all cracks count, capped at the goal: 63 digs for a goal of 50 show 50. The claim
    // can open before the bar is full, because digging out this land's own crack earns the chest
    // too.
    ui.m_bar.set({ max: chest.times, value: Math.min(chest.times, totalDigs(waDatas)) });
    ui.m_rewards.show(chest.reward, { claimed });
    ui.m_claim.show({ reached: isChestEarned(waDatas, row), claimed }, () =>
      ask(this, eCmdType.waReward, { value: [land] }, () => this.close()),
    );
  }
}
