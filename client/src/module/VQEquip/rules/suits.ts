/** A suit is so many worn pieces of a quality or better. Each step that is reached gives a privilege. */
import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import type { EquipPos } from "../../../../message/game/UserEquipMsg";
import { VQEquipAffixTbl, VQEquipmentTbl, VQEquipsuitTbl, VQQualityTbl } from "../../../tbl";

/** 1 to 7. */
export function gradeOf({ cfgId }: { cfgId: number }): number {
  return VQQualityTbl.getRealQuality(VQEquipmentTbl.getCfg(cfgId)?.quality ?? 1);
}

export function suitPieces(slots: readonly EquipPos[], grade: number): number {
  return slots.filter(({ equArr }) => equArr.some((piece) => gradeOf(piece) >= grade)).length;
}

function suitPrivileges(slots: readonly EquipPos[]): number[] {
  return VQEquipsuitTbl.getAllCfg()
    .filter((row) => suitPieces(slots, row.type) >= row.unlock_num)
    .map((row) => row.privilege_id);
}

/** Of the second set; a privilege has no tier. */
export function privilegeAffixes({ affixArr2 }: EquipGS2C): VQEquipAffixTbl[] {
  return affixArr2.flatMap((id) => VQEquipAffixTbl.getCfg(id) ?? []).filter((row) => row.privilege);
}

/** Of suits, and of the affixes of the finest pieces. */
export const equipmentPrivileges = (slots: readonly EquipPos[]): number[] => [
  ...suitPrivileges(slots),
  ...slots.flatMap(({ equArr }) =>
    equArr.flatMap(privilegeAffixes).map(({ privilege }) => privilege ?? 0),
  ),
];
