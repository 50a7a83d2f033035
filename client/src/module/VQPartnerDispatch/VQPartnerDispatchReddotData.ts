import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { ErrandState } from "./rules";
import { VQPartnerDispatchData } from "./VQPartnerDispatchData";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

export class VQPartnerDispatchReddotData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.PartnerDispatch;
  protected override readonly triggers = [
    EventName.VQ_PARTNER_DISPATCH_ONE_DATA_CHANGED,
    EventName.VQ_PARTNER_DISPATCH_LIST_REFRESH,
  ];

  override realRefresh(): void {
    const { dataArr } = VQPartnerDispatchData;
    this.setCount(
      VQReddotConst.partnerDispatch,
      dataArr.filter(({ state }) => state === ErrandState.Completed).length,
    );
  }
}
