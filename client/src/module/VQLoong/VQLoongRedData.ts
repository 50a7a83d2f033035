/*
 * Recounts one red dot of the big world's small map from the player's vein progress and what he
 * holds.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { nextPoint } from "./rules";

/** The next point of the dragon veins can be found and paid for. */
export class VQLoongRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.ExploreLand;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_LOONG_CHANGE,
    EventName.VQ_EXPLORE_DATA_CHANGE,
    EventName.CURRENCY_NUM_CHANGED,
  ];

  override realRefresh(): void {
    const next = nextPoint(DC.selfVo);
    // No next point, because all are joined or the lamp of its land is out, means no dot. The
    // check must come first, as the cost is read from that point.
    const isDue = next !== undefined && DC.chkItemCostEnough(next.cost, false);
    this.setCount(VQReddotConst.bigWorldSmallMapLoong, isDue);
  }
}
