import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { EquipMgr } from "./EquipMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** The slots for which the bag holds a better piece, and whether one can be refined. */
export class VQEquipRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.EquipBag;
  protected override readonly triggers = [
    EventName.UPDATE_BAG,
    EventName.EQUIP_CHANGE,
    EventName.VQ_EQUIP_REFINE_ANSWERED,
    EventName.CHANGEITEM_COUNT,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.VQ_ROLE_GRADE_CHANGED,
    EventName.FUNCTION_OPEN,
    EventName.VQ_COMBAT_POWER_CHANGED, // a piece is worth what it adds to the rest
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const equipment = EquipMgr.ins;
    const slots = DC.getUserEquipData().equipPosArr;
    const outdone = slots.filter(({ idx }) => equipment.checkBetterEquipByPos(idx));
    this.setCount(VQReddotConst.equipBetter, outdone.length);
    this.setCount(VQReddotConst.equipRefine, equipment.hasRefinePos());
  }
}
