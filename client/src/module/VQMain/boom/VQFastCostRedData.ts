/*
 * Drives the red dot `mainFastCost`: a refresh sets its count from `canSpend` of `VQFastBommCtr`.
 * A change of the hints or of a currency is what triggers it.
 */
import { FunctionOpenType } from "../../../../message/enums";
import { EventName } from "../../../manager/EventName";
import { VQFastBommCtr } from "./VQFastBommCtr";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotData } from "../../VQReddot/VQReddotData";

export class VQFastCostRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.FastCost;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_FAST_BOOM_COST_HINT_REFRESH_VIEW,
    EventName.CURRENCY_NUM_CHANGED,
  ];

  override realRefresh(): void {
    this.setCount(VQReddotConst.mainFastCost, VQFastBommCtr.ins.canSpend);
  }
}
