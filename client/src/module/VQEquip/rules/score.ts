import { GrowthLine } from "../../../../message/enums";
import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import type { SharedUserData } from "../../../../message/game/OtherDataGS2C";
import { arr2Prop, serverPropASubB, serverPropBAdd2A } from "../../VQProp/attributes";
import { getLineProps } from "../../VQProp/growthLines";
import { powerGainBy } from "../../VQProp/power";
import { roleEquipment } from "./PieceRules";

/**
 * By this both sides tell which of two pieces is the better: what a piece adds to the player's power
 * beside all that his other slots wear.
 */
export function scoreBy(owner: SharedUserData, pos: number): (piece: EquipGS2C) => number {
  const { propFight1, equipData } = owner;
  const others = equipData.equipPosArr.flatMap(({ idx, equArr }) => (idx === pos ? [] : equArr));
  // The totals may be those of a moment ago, when another piece was worn here.
  const bare = serverPropASubB(propFight1, arr2Prop(getLineProps(GrowthLine.Equip, owner)));
  const worn = arr2Prop(others.flatMap((piece) => roleEquipment.totalProps(piece)));
  const gainOf = powerGainBy(owner, serverPropBAdd2A(bare, worn));
  return (piece) => gainOf(roleEquipment.totalProps(piece));
}
