/*
 * Gives a type of mark its sign, found by its distance from `KeYinKind.Ordinary`, and its name
 * from the gacha table, empty for a type without a row.
 */
import { KeYinKind } from "../../../message/enums";
import { signURL } from "../../../res/ui/VQCommon";
import { VQEquipmentMarkGachaTbl } from "../../tbl";

/** In the order of `KeYinKind`. */
const SIGNS = ["mark", "wind", "wood", "fire", "mountain", "moon", "thunder"];

export const markSign = (type: number): string => signURL(SIGNS[type - KeYinKind.Ordinary]);

export function markName(type: number): string {
  return VQEquipmentMarkGachaTbl.getAllCfg().find((row) => row.mark_type === type)?.name ?? "";
}
