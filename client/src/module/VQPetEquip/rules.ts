/** What pets wear. Client and server move the pieces alike, so only the request travels. */
import { DeputyEquipPos, type DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { VQPetEquipmentTbl, VQPetTbl } from "../../tbl";

/** The only `type` of a `DeputyEquipMSG`. */
export const WEAR = 1;
export const SLOTS: readonly number[] = [1, 2, 3, 4];
/** A row's `type` less this is its slot. */
export const TYPE_OFFSET = 2;
const LISTS = ["pos1", "pos2", "pos3", "pos4"] as const;

export const slotOf = ({ cfgId }: EquipGS2C): number =>
  (VQPetEquipmentTbl.getCfg(cfgId)?.type ?? TYPE_OFFSET) - TYPE_OFFSET;

export const wornIn = (pet: DeputyGS2C, slot: number): EquipGS2C | undefined =>
  pet.equipArr.at(0)?.[LISTS[slot - 1]]?.at(0);

export function suits({ cfgId }: EquipGS2C, pet: DeputyGS2C): boolean {
  const element = VQPetEquipmentTbl.getCfg(cfgId)?.element;
  return element === 0 || element === VQPetTbl.getCfg(pet.cfgId)?.type;
}

/** Takes the piece from the bag and puts the worn one there. Piece 0 only takes off. */
export function wear(pet: DeputyGS2C, bag: EquipGS2C[], slot: number, pieceId: number): void {
  const worn = (pet.equipArr[0] ??= new DeputyEquipPos());
  const at = bag.findIndex(({ id }) => id === pieceId);
  const taken = at < 0 ? [] : bag.splice(at, 1);
  bag.push(...worn[LISTS[slot - 1]]);
  worn[LISTS[slot - 1]] = taken;
}

/** Lists show the highest first. */
export function rankOf({ cfgId }: EquipGS2C): number {
  const row = VQPetEquipmentTbl.getCfg(cfgId);
  return row ? row.grade * 10_000 + row.quality : 0;
}
