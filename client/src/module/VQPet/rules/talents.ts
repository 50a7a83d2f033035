import type { PetTalenData } from "../../../../message/game/userPetTalenMsg";
import { VQPetTalentTbl, type VQPetTbl } from "../../../tbl";
import { getReachedTalents } from "../../combat/world/petTalents";

/** The node to learn next. None at the top, nor at the fork until a way is chosen. */
export function nextTalent(
  row: VQPetTbl,
  talent: PetTalenData | null | undefined,
): VQPetTalentTbl | undefined {
  const reached = getReachedTalents(talent ?? null);
  return [row.frontTalentgroup, talent?.selectTalent]
    .flatMap((group) => (group ? VQPetTalentTbl.getCfgArrByGroup(group) : []))
    .find((node) => !reached.includes(node));
}
