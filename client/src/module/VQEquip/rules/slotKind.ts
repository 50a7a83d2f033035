/** Sword, bracer, necklace and ring; the four after them defend. */
const LAST_ATTACK_SLOT = 4;

export enum EquipPosType {
  Attack = 1,
  Defence = 2,
}

export const slotKind = (idx: number): EquipPosType =>
  idx <= LAST_ATTACK_SLOT ? EquipPosType.Attack : EquipPosType.Defence;
