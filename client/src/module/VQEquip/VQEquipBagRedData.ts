import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** From this share of its room on, the bag asks to be cleared. */
const NEARLY_FULL = 0.9;

/** A bag that is nearly full, and a resonance that the player has not looked at. */
export class VQEquipBagRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.EquipBag;
  protected override readonly triggers = [
    EventName.UPDATE_BAG,
    EventName.VQ_DECOMPOSE_EQUIP,
    EventName.VQ_EQUIP_REFINE_ANSWERED,
  ];

  override realRefresh(): void {
    const { equipArr, equBagCount } = DC.getBagData();
    this.setCount(
      VQReddotConst.campsiteBagEquipDecompose,
      equipArr.length >= equBagCount * NEARLY_FULL,
    );
    this.setCount(VQReddotConst.refineResonace, DC.getUserEquipData().refineSuitId);
  }
}
