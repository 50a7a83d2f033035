/** A suit is so many worn pieces of a quality or better. Each step that is reached gives a privilege. */
import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import type { EquipPos } from "../../../../message/game/UserEquipMsg";
import { VQEquipAffixTbl, VQEquipmentTbl, VQEquipsuitTbl, VQQualityTbl } from "../../../tbl";

/** 1 to 7. */
export function gradeOf({ cfgId }: { cfgId: number }): number {
  return VQQualityTbl.getRealQuality(VQEquipmentTbl.getCfg(cfgId)?.quality ?? 1);
}

export type Worn = Pick<EquipPos, "idx" | "equArr">;

export function suitPieces(slots: readonly Worn[], grade: number): number {
  return slots.filter(({ equArr }) => equArr.some((piece) => gradeOf(piece) >= grade)).length;
}

function reachedSuits(slots: readonly Worn[]): VQEquipsuitTbl[] {
  return VQEquipsuitTbl.getAllCfg().filter((row) => suitPieces(slots, row.type) >= row.unlock_num);
}

/** What they wear once this piece is put on. */
export function wearing(slots: readonly Worn[], piece: EquipGS2C): Worn[] {
  return slots.map((slot) => (slot.idx === piece.pos ? { idx: slot.idx, equArr: [piece] } : slot));
}

/** The name of the finest step that goes when this piece is put on. */
export function brokenSuit(slots: readonly Worn[], piece: EquipGS2C): string | undefined {
  const kept = reachedSuits(wearing(slots, piece));
  return reachedSuits(slots).findLast((row) => !kept.includes(row))?.level_name;
}

/** Of the second set; a privilege has no tier. */
export function privilegeAffixes({ affixArr2 }: EquipGS2C): VQEquipAffixTbl[] {
  return affixArr2.flatMap((id) => VQEquipAffixTbl.getCfg(id) ?? []).filter((row) => row.privilege);
}

/** Of suits, and of the affixes of the finest pieces. */
export const equipmentPrivileges = (slots: readonly Worn[]): number[] => [
  ...reachedSuits(slots).map((row) => row.privilege_id),
  ...slots.flatMap(({ equArr }) =>
    equArr.flatMap(privilegeAffixes).map(({ privilege }) => privilege ?? 0),
  ),
];
