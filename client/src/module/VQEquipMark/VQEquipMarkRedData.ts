/*
 * Counts the resonance stages that are reached but not yet claimed, and sets that number on the
 * red dot which the mark view binds to its resonance button.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { claimableStages } from "./rules";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

export class VQEquipMarkRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.EquipMark;
  protected override readonly triggers = [EventName.VQ_EQUIP_MARK_UPDATE];

  override realRefresh(): void {
    this.setCount(VQReddotConst.equipMark, claimableStages(DC.selfVo.keYinData).length);
  }
}
