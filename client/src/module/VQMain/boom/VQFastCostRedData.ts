import { FunctionOpenType } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { isOverLimit } from "./rules";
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

  /** Another spend can be made today. */
  override realRefresh(): void {
    const { spend } = VQFastBommCtr.ins;
    const canSpend =
      !isOverLimit(spend.setting, spend.dayCount, 1) &&
      DC.chkItemCostEnough([spend.getCost()], false);
    this.setCount(VQReddotConst.mainFastCost, canSpend);
  }
}
