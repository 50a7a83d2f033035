import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import { arr2Prop } from "../../VQProp/attributes";
import { unitPower } from "../../VQProp/power";
import { roleEquipment } from "./PieceRules";

/** By this both sides tell which of two pieces is the better. */
export function pieceScore(piece: EquipGS2C, shipGrade: number): number {
  return unitPower(arr2Prop(roleEquipment.totalProps(piece)), shipGrade);
}
