/*
 * Fills the window from two sources: the possible rewards come from the reward table once per
 * opening, the verdicts from the manager's state at each change. It sends no request of its own
 * and shows what the manager already holds.
 */
import { UI_VQAppraisalResultView } from "../../../res/ui/VQAppraisal";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQPlayinghouseRewardTbl } from "../../tbl";
import { PAVILION } from "./rules";
import { VQAppraisalMgr } from "./VQAppraisalMgr";

/** What the master has said lately, and what her mails may hold. */
export class VQAppraisalResultView extends FUIBase<UI_VQAppraisalResultView> {
  static override ui = UI_VQAppraisalResultView;

  override onEnable(): void {
    const rows = VQPlayinghouseRewardTbl.getAllCfg().filter(({ type }) => type === PAVILION);
    this.ui.m_item.show(rows.flatMap(({ reward_big }) => reward_big));
    E.ins.on(EventName.VQ_APPRAISAL_CHANGED, this, this.refresh);
    // The event tells of later changes alone, so the present state is drawn at once.
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    const { verdicts } = VQAppraisalMgr.ins.state;
    ui.m_isEmpty.selectedIndex = Number(verdicts.length === 0);
    ui.m_list.setData(verdicts, ({ username, nickname, cfgId, guess }, cell) => {
      const row = VQPlayinghouseRewardTbl.getCfg(cfgId);
      cell.m_name.text = nickname;
      cell.m_verdict.text = row?.describe ?? "";
      // rewardtype and guess share the numbers of Verdict. Without a row the comparison fails and
      // the mark stays hidden.
      cell.m_hit.visible = guess === row?.rewardtype;
      cell.m_own.selectedIndex = Number(username === DC.selfVo.username);
    });
  }
}
