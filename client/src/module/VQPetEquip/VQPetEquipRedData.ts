import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** From this share of its room on, the bag of pet equipment asks to be cleared. */
const NEARLY_FULL = 0.8;

export class VQPetEquipRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Pet;
  protected override readonly triggers = [EventName.UPDATE_BAG, EventName.VQ_PET_EQUIP_CHANGE];

  override realRefresh(): void {
    const { depEquArr, depEquCount } = DC.selfVo.bagData;
    this.setCount(VQReddotConst.petEquipDec, depEquArr.length > depEquCount * NEARLY_FULL);
  }
}
