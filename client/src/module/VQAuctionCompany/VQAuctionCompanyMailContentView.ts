/*
 * Shows the one record it is opened with, and lets the player claim what lies in it. It follows no
 * events and so would not see the answer to a claim; it sends the request and closes.
 */
import { fromJson } from "../../../message/commands";
import { TradeRecordAction } from "../../../message/enums";
import type { cEmail } from "../../../message/vq/auctionData";
import { UI_VQAuctionCompanyMailContentView } from "../../../res/ui/VQAuctionCompany";
import { DataCenter } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";
import { sentText } from "../VQMail/VQMailItem";
import { isWaiting, wordsOf } from "./records";

/** One trade record, and what lies in it. */
export class VQAuctionCompanyMailContentView extends FUIBase<UI_VQAuctionCompanyMailContentView> {
  static override ui = UI_VQAuctionCompanyMailContentView;

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
  }

  override onEnable(record: cEmail): void {
    const { ui } = this;
    const { emailGuid, rewardStr, timestamp, isRead } = record;
    const { title, text } = wordsOf(record);
    ui.m_title.text = title;
    ui.m_content.text = text;
    ui.m_time.text = sentText(timestamp);
    ui.m_state.selectedIndex = isWaiting(record) ? 1 : 0;
    ui.m_rewards.show(ItemMgr.getItemArr(fromJson(rewardStr), true));
    ui.m_btn_get.setClick(() => {
      DataCenter.reqACHistory(TradeRecordAction.Claim, [emailGuid]);
      this.close();
    });
    // Opening a record marks it as read even if something waits in it, whereas closing the list
    // leaves such records unread. One that is read already sends nothing.
    if (!isRead) DataCenter.reqACHistory(TradeRecordAction.Read, [emailGuid]);
  }
}
