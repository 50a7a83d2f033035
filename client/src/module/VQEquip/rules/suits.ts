/** A suit is so many worn pieces of a quality or better. Each step that is reached gives a privilege. */
import type { EquipPos } from "../../../../message/game/UserEquipMsg";
import { VQEquipmentTbl, VQEquipsuitTbl, VQQualityTbl } from "../../../tbl";

/** 1 to 7. */
export function gradeOf({ cfgId }: { cfgId: number }): number {
  return VQQualityTbl.getRealQuality(VQEquipmentTbl.getCfg(cfgId)?.quality ?? 1);
}

export function suitPieces(slots: readonly EquipPos[], grade: number): number {
  return slots.filter(({ equArr }) => equArr.some((piece) => gradeOf(piece) >= grade)).length;
}

export function suitPrivileges(slots: readonly EquipPos[]): number[] {
  return VQEquipsuitTbl.getAllCfg()
    .filter((row) => suitPieces(slots, row.type) >= row.unlock_num)
    .map((row) => row.privilege_id);
}
