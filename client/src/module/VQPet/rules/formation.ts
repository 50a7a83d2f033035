/** Who may stand where. The hero always has one of the six slots. */
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import { VQPetTbl } from "../../../tbl";

export const SLOTS_A_ROW = 3;
/** The functions that open the slots, by slot index. */
export const SLOT_OPEN_IDS: readonly number[] = [1150, 1151, 1152, 1153, 1154, 1155];

type Kind = Pick<DeputyGS2C, "cfgId">;

export const breedOf = ({ cfgId }: Kind): number | undefined => VQPetTbl.getCfg(cfgId)?.breed;

export const whyInTower = (isInTower: boolean): string =>
  isInTower ? "正在灵兽塔上阵的灵兽不能作为材料" : "";

/** Why these pets cannot stand together; empty when they can. */
export function lineupRefusal(pets: readonly Kind[]): string {
  if (pets.some(({ cfgId }) => VQPetTbl.getCfg(cfgId)?.common)) return "材料灵兽不能上阵";
  return new Set(pets.map(breedOf)).size < pets.length ? "同种灵兽只能上阵一只" : "";
}
