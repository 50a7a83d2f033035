import { EquipPos } from "../../../message/game/UserEquipMsg";

/** Sword, bracer, necklace and ring; the four after them defend. */
const LAST_ATTACK_SLOT = 4;

export enum EquipPosType {
  Attack = 1,
  Defence = 2,
}

/** One equipment slot of the role, as lists show it. The data centre makes these. */
export class EquipData {
  equipPos = new EquipPos();
  equipType = EquipPosType.Attack;
  listIndex = 0;

  refresh(idx: number, equipPos: EquipPos): this {
    this.equipPos = equipPos;
    this.equipType = idx <= LAST_ATTACK_SLOT ? EquipPosType.Attack : EquipPosType.Defence;
    return this;
  }

  getEquipPosType(): EquipPosType {
    return this.equipType;
  }
}
