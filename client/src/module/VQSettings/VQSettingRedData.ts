/*
 * Heads, head frames and chat frames each get their own dot, and each count is the number of rows
 * `newLooks` returns at that moment.
 */
import { LookKind } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQSettingMgr } from "./VQSettingMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** Heads and frames that he has not seen. */
export class VQSettingRedData extends VQReddotData {
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.CHANGEITEM_COUNT,
    EventName.VQ_HEAD_REFRESH,
    EventName.VQ_SETTING_TITLE_MSG,
  ];

  override realRefresh(): void {
    // Counted afresh on each run and never added up, so a look marked as seen simply drops out of
    // the next count.
    const unseen = (kind: LookKind) => VQSettingMgr.ins.newLooks(kind).length;
    this.setCount(VQReddotConst.settingHead, unseen(LookKind.Head));
    this.setCount(VQReddotConst.settingHeadBox, unseen(LookKind.HeadFrame));
    this.setCount(VQReddotConst.settingHeadChatBox, unseen(LookKind.ChatFrame));
  }
}
