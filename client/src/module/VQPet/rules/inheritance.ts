/** What a pet of the bag takes over from the one whose slot it takes. */
import { DeputyEquipPos, type DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import type { ItemPair } from "../../../tbl";
import { isHoleOpen } from "../../VQGemstone/rules";
import { suits } from "../../VQPetEquip/rules";
import { inheritedLevel } from "./levels";

export type Bequest = Pick<DeputyGS2C, "lv" | "equipArr" | "gemIdArr">;

/** The level as far as he can go, the equipment that suits him, and the gems for which he has holes. */
export function bequestOf(leaver: DeputyGS2C, heir: DeputyGS2C): Bequest {
  const lv = inheritedLevel(heir, leaver);
  const equipArr = leaver.equipArr.map((worn) => {
    const fitting = (pieces: DeputyEquipPos["pos1"]) => pieces.filter((one) => suits(one, heir));
    const [pos1, pos2, pos3, pos4] = [worn.pos1, worn.pos2, worn.pos3, worn.pos4].map(fitting);
    return DeputyEquipPos.with({ pos1, pos2, pos3, pos4 });
  });
  return { lv, equipArr, gemIdArr: openGems({ lv }, leaver.gemIdArr) };
}

/** Hole by hole; 0 where the level opens none. */
export const openGems = (pet: Pick<DeputyGS2C, "lv">, gemIds: readonly number[]): number[] =>
  gemIds.map((id, hole) => (isHoleOpen(pet, hole) ? id : 0));

/** The others. */
export const closedGems = (pet: Pick<DeputyGS2C, "lv">, gemIds: readonly number[]): number[] =>
  gemIds.filter((id, hole) => id !== 0 && !isHoleOpen(pet, hole));

/** What comes out of its holes when a pet starts over from level 1. */
export const gemsGivenBack = ({ gemIdArr }: Pick<DeputyGS2C, "gemIdArr">): ItemPair[] =>
  closedGems({ lv: 1 }, gemIdArr).map((id) => [id, 1]);
