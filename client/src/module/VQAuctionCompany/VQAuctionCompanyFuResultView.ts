import { enumChatType } from "../../../message/enums";
import { UI_VQAuctionCompanyFuResultView } from "../../../res/ui/VQAuctionCompanyFu";
import { ChatManager } from "../../manager/ChatManager";
import { FUIBase } from "../../manager/FGUI";
import { VQAuctionCompanyFuTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQAuctionCompanyCtrl } from "./VQAuctionCompanyCtrl";

/** The lot that was drawn today. A tap on the ground closes it. */
export class VQAuctionCompanyFuResultView extends FUIBase<UI_VQAuctionCompanyFuResultView> {
  static override ui = UI_VQAuctionCompanyFuResultView;
  override closesOnMask = true;

  override onEnable(): void {
    const { ui } = this;
    const row = VQAuctionCompanyFuTbl.getCfg(VQAuctionCompanyCtrl.ins.fortune);
    if (!row) return;
    ui.m_kind.selectedIndex = row.type - 1;
    ui.m_name.text = row.name;
    ui.m_desc.text = row.desc;
    ui.m_rewards.show(row.reward);
    ui.m_btn_share.setClick(() => {
      ChatManager.ins.sendChat(
        enumChatType.world,
        `我在拍卖行抽到“${row.name}”。${row.desc}`,
        "",
        "",
        () => FloatEffect.upItems("大家都知道了"),
      );
    });
  }
}
