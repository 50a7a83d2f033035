/*
 * Lists the trade records and lets the player claim what waits in them or delete those he has
 * read. Opening draws what is already known and then asks for the list; the update events lead
 * back to refresh. Claiming, reading and deleting are requests to DataCenter, and the view changes
 * no record itself.
 */
import { timer } from "../../../../engine";
import { TradeRecordAction } from "../../../message/enums";
import { eCmdType, fromJson } from "../../../message/commands";
import { UI_VQAuctionCompanyHistoryView2 } from "../../../res/ui/VQAuctionCompany";
import { afterAnswers, isAsking, isEcho } from "../../manager/ask";
import { DataCenter, DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { PlusUtils } from "../../utils/PlusUtils";
import { ItemMgr } from "../item/ItemMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { sentText } from "../VQMail/VQMailItem";
import { isWaiting, wordsOf } from "./records";

/** What was bought, sold and sent back, at both houses. */
export class VQAuctionCompanyHistoryView2 extends FUIBase<UI_VQAuctionCompanyHistoryView2> {
  static override ui = UI_VQAuctionCompanyHistoryView2;
  override blockOther = true;

  override onAwake(): void {
    const { ui } = this;
    ui.m_box_top.y -= PlusUtils.offy();
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    const whyNoClaim = () => (DataCenter.acAllEmailDataArr.some(isWaiting) ? "" : "没有可领的东西");
    offer(this, ui.m_btn_get, whyNoClaim, this.claimAll);
    offer(this, ui.m_btn_del, this.whyNoDeletion, this.deleteRead);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_AC_UPDATE, this, this.refresh);
    E.ins.on(EventName.VQ_AC_UPDATE_HISTORY_ALL, this, this.refresh);
    // Drawing the cells again each second keeps the text made from the timestamp up to date while
    // the window stays open.
    timer.loop(1000, this, () => this.ui.m_list.refreshVirtualList());
    this.refresh();
    DataCenter.reqACHistory(TradeRecordAction.List);
  }

  /** What has nothing to take has been read in the list. */
  override onDisable(): void {
    // A record with something still to take stays unread when the list closes. If nothing is left
    // to mark, no request goes out.
    const told = DataCenter.acAllEmailDataArr.filter((one) => !one.isRead && !isWaiting(one));
    if (told.length > 0)
      DataCenter.reqACHistory(
        TradeRecordAction.Read,
        told.map(({ emailGuid }) => emailGuid),
      );
  }

  private refresh(): void {
    const { ui } = this;
    const records = DataCenter.acAllEmailDataArr;
    ui.m_c1.selectedIndex = records.length > 0 ? 1 : 0;
    ui.m_list.setData(records, (record, cell) => {
      const { title, text } = wordsOf(record);
      const isDue = isWaiting(record);
      cell.m_title.text = title;
      cell.m_text.text = text;
      cell.m_time.text = sentText(record.timestamp);
      cell.m_rewards.show(ItemMgr.getItemArr(fromJson(record.rewardStr), true), {
        claimed: !isDue,
      });
      cell.m_red.visible = isDue;
      // What waits outranks what was read: a read record with goods in it still shows as due, and
      // only one with nothing to take shows as read or fresh.
      cell.m_state.selectedPage = isDue ? "due" : record.isRead ? "read" : "fresh";
      cell.setClick(() =>
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAuctionCompanyMailContentView, {
          args: record,
          showAni: enumWindowAniType.Scale,
          destroyOther: false,
        }),
      );
    });
  }

  private claimAll(): void {
    const guids = DataCenter.acAllEmailDataArr.filter(isWaiting).map(({ emailGuid }) => emailGuid);
    DataCenter.reqACHistory(TradeRecordAction.Claim, guids);
  }

  /** What waits in a record keeps it, but for what he has just claimed. */
  private whyNoDeletion(): string {
    // Deletion is open if a read record has nothing left to take, or if a history request is under
    // way while something waits, since the answer may free it. With a single read record whose
    // goods still wait, the button is refused at rest but allowed right after a claim.
    const { acAllEmailDataArr: records } = DataCenter;
    const isClaiming = isAsking(DC, eCmdType.ac_history) && records.some(isWaiting);
    const canGo = records.some((one) => one.isRead && !isWaiting(one));
    return canGo || isClaiming ? "" : "没有可删的记录";
  }

  private deleteRead(): void {
    // What he has just claimed can go too.
    const isAnswered = !isAsking(DC, eCmdType.ac_history) || isEcho();
    // With the answer still out and goods still waiting, the deletion is put off and then starts
    // from the top, so that the records to delete are picked from the list as it stands after the
    // claim.
    if (!isAnswered && DataCenter.acAllEmailDataArr.some(isWaiting))
      return afterAnswers(this, this.deleteRead);
    const read = DataCenter.acAllEmailDataArr.filter(({ isRead }) => isRead);
    DataCenter.reqACHistory(
      TradeRecordAction.Delete,
      read.map(({ emailGuid }) => emailGuid),
    );
  }
}
