/*
 * Sets two red dots: one lights when a look of any of the three kinds can be activated, raised or
 * exchanged, the other carries the number of owned pieces still marked as new.
 */
import { FashionPropType, FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { callsForHand } from "./lookCalls";
import { VQFashionMgr } from "./VQFashionMgr";

export class VQFashionRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Fashion;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_FASHION_DATA_CHANGED,
    EventName.VQ_FASHION_NEW_SEEN,
    EventName.CHANGEITEM_COUNT,
  ];

  override realRefresh(): void {
    const { Hero, Weapon, Tent } = FashionPropType;
    this.setCount(VQReddotConst.fashionLook, [Hero, Weapon, Tent].some(callsForHand));
    const { fashion_clothes: owned } = DC.selfVo.fashionData;
    // Only owned pieces count, so a mark left on the device for another piece adds nothing.
    this.setCount(
      VQReddotConst.fashionNew,
      owned.filter((id) => VQFashionMgr.ins.isNewFashion(id)).length,
    );
  }
}
