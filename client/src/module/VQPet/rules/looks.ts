/** How a pet looks, and what it is called. `way`: the talents after the first that it has chosen, or 0. */
import { VQPetSkinTbl, VQPetTbl, VQSkinTbl } from "../../../tbl";

export const petSkin = (cfgId: number, way = 0): number | undefined =>
  (VQPetSkinTbl.getCfg(way) ?? VQPetTbl.getCfg(cfgId))?.skinID;

export function petName(cfgId: number, way = 0): string {
  const row = VQPetTbl.getCfg(cfgId);
  const skinId = petSkin(cfgId, way);
  const skinName = VQSkinTbl.getCfg(skinId ?? 0)?.name;
  // A reborn pet without a name of its own keeps that of its last form.
  return (skinId === row?.skinID ? (row?.name ?? skinName) : (skinName ?? row?.name)) ?? "";
}
