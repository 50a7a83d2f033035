/*
 * Keeps the red dot count for head titles: the titles in the player's record that still pass as
 * new are counted, and the sum goes to the one dot they share.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQHeadTitleCtr } from "./VQHeadTitleCtr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** Titles that the player has not seen. */
export class VQHeadTitleRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.HeadTitle;
  protected override readonly triggers = [
    EventName.VQ_HEADTITLE_DATA_CHANGE,
    EventName.VQ_HEADTITLE_RED_CHANGE,
    EventName.VQ_TITLE_DATA_CHANGED,
  ];

  override realRefresh(): void {
    // Counted from scratch, so nothing has to be subtracted when a title is seen.
    const unseen = DC.selfVo.titleData.oneArr.filter(({ cfgId }) =>
      VQHeadTitleCtr.ins.isNew(cfgId),
    );
    this.setCount(VQReddotConst.headTitle, unseen.length);
  }
}
