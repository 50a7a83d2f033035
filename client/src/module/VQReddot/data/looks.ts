/*
 * Counts the looks that are still new to the player: titles through VQHeadTitleCtr, and heads and
 * frames through VQSettingMgr. Both classes recount from the current data on refresh, so a look
 * drops out once its manager no longer reports it as new.
 */
import { FunctionOpenType } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { VQHeadTitleCtr } from "../../VQHeadTitle/VQHeadTitleCtr";
import { LookKind } from "../../VQSettings/rules";
import { VQSettingMgr } from "../../VQSettings/VQSettingMgr";
import { VQReddotConst } from "../VQReddotConst";
import { VQReddotData } from "../VQReddotData";

/** Titles that the player has not seen. */
export class VQHeadTitleRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.HeadTitle;
  protected override readonly triggers = [
    EventName.VQ_HEADTITLE_DATA_CHANGE,
    EventName.VQ_HEADTITLE_RED_CHANGE,
    EventName.VQ_TITLE_DATA_CHANGED,
  ];

  override realRefresh(): void {
    // The list comes from the player's own titles and the new mark from the controller, so a title
    // must be in both to count.
    const unseen = DC.selfVo.titleData.oneArr.filter(({ cfgId }) =>
      VQHeadTitleCtr.ins.isNew(cfgId),
    );
    this.setCount(VQReddotConst.headTitle, unseen.length);
  }
}

/** Heads and frames that he has not seen. */
export class VQSettingRedData extends VQReddotData {
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.CHANGEITEM_COUNT,
    EventName.VQ_HEAD_REFRESH,
    EventName.VQ_SETTING_TITLE_MSG,
  ];

  override realRefresh(): void {
    // One helper serves the three kinds, but each has its own dot, so seeing new heads leaves the
    // count of chat frames alone.
    const unseen = (kind: LookKind) => VQSettingMgr.ins.newLooks(kind).length;
    this.setCount(VQReddotConst.settingHead, unseen(LookKind.Head));
    this.setCount(VQReddotConst.settingHeadBox, unseen(LookKind.HeadFrame));
    this.setCount(VQReddotConst.settingHeadChatBox, unseen(LookKind.ChatFrame));
  }
}
