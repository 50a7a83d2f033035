import { EquipPos } from "../../../message/game/UserEquipMsg";
import { EquipPosType, slotKind } from "./rules/slotKind";

export { EquipPosType };

/** One equipment slot of the role, as lists show it. The data centre makes these. */
export class EquipData {
  equipPos = new EquipPos();
  equipType = EquipPosType.Attack;
  listIndex = 0;

  refresh(idx: number, equipPos: EquipPos): this {
    this.equipPos = equipPos;
    this.equipType = slotKind(idx);
    return this;
  }

  getEquipPosType(): EquipPosType {
    return this.equipType;
  }
}
