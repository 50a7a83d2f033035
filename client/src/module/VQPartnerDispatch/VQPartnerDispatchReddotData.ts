import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { ErrandState } from "./rules";
import { VQPartnerDispatchData } from "./VQPartnerDispatchData";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** An errand is done, or somebody who is at home could go on one of these or of a free new batch. */
export class VQPartnerDispatchReddotData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.PartnerDispatch;
  protected override readonly countsLater = true; // the entries hear the same news
  protected override readonly triggers = [
    EventName.VQ_PARTNER_DISPATCH_ONE_DATA_CHANGED,
    EventName.VQ_PARTNER_DISPATCH_LIST_REFRESH,
    EventName.VQ_FRIENDSHIP_DATA,
    EventName.VQ_PLAYER_LV_DATA_CHANGE,
  ];

  override realRefresh(): void {
    const { dataArr, onBoard, wantsNewBatch } = VQPartnerDispatchData;
    const done = dataArr.filter(({ state }) => state === ErrandState.Completed);
    const canSend = onBoard.some(({ canDispatch }) => canDispatch);
    this.setCount(VQReddotConst.partnerDispatch, done.length + Number(canSend || wantsNewBatch));
  }
}
