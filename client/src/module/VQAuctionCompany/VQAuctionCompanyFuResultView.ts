/*
 * Shows the table row for the lot number held by VQAuctionCompanyCtrl, and closes at once if there
 * is none. It stores nothing itself.
 */
import { eCmdType } from "../../../message/commands";
import { UI_VQAuctionCompanyFuResultView } from "../../../res/ui/VQAuctionCompanyFu";
import { ask } from "../../manager/ask";
import { FUIBase } from "../../manager/FGUI";
import { VQAuctionCompanyFuTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQAuctionCompanyCtrl } from "./VQAuctionCompanyCtrl";

/** The lot that was drawn today. A tap on the ground closes it. */
export class VQAuctionCompanyFuResultView extends FUIBase<UI_VQAuctionCompanyFuResultView> {
  static override ui = UI_VQAuctionCompanyFuResultView;
  override closesOnMask = true;

  /** A new day has no lot yet. */
  override onEnable(): void {
    const { ui } = this;
    const row = VQAuctionCompanyFuTbl.getCfg(VQAuctionCompanyCtrl.ins.fortune);
    if (!row) return this.close();
    // Types in the table count from 1 and the pages from 0, so type 1 shows page 0.
    ui.m_kind.selectedIndex = row.type - 1;
    ui.m_name.text = row.name;
    ui.m_desc.text = row.desc;
    ui.m_rewards.show(row.reward);
    // Sharing uses the same command as the draw; the value [1] sets it apart, as a draw sends an
    // empty body.
    ui.m_btn_share.setClick(() =>
      ask(this, eCmdType.ac_fu, { value: [1] }, () => FloatEffect.upItems("大家都知道了")),
    );
  }
}
