import { PET_QUALITY_S } from "../../../../message/enums";
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import { type ItemPair, VQPetRebirthTbl, VQPetTbl } from "../../../tbl";
import { mergePairs } from "../../item/rules";
import { investedIn } from "./conversion";

/** What a pet that is let go leaves for each plain one that went into it: 灵契印. */
const FAREWELL: ItemPair = [235, 20];

/**
 * A pet above the quality S falls apart into its form of that quality, and all that went into it.
 * Another one is let go, unless it is a starred one.
 */
export function breakUpReturns(pet: DeputyGS2C): ItemPair[] | undefined {
  let row = VQPetTbl.getCfg(pet.cfgId);
  if (!row) return undefined;
  if (row.quality <= PET_QUALITY_S) {
    const [seal, count] = FAREWELL;
    return row.if_special
      ? undefined
      : mergePairs([[seal, count * plainPetsIn(row)], ...investedIn(pet)]);
  }
  const returns: ItemPair[] = [];
  while (row.quality > PET_QUALITY_S) {
    const before = VQPetTbl.getCfg(row.compound_deputy ?? 0);
    if (!before) return undefined;
    for (const { materialId } of row.getCompoundMaterialArr())
      returns.push([petForMaterial(row, materialId), 1]);
    returns.push(...(VQPetRebirthTbl.getCfgPetId(before.id)?.cost ?? []));
    row = before;
  }
  return mergePairs([[row.id, 1], ...returns, ...investedIn(pet)]);
}

function plainPetsIn(row: VQPetTbl): number {
  const before = VQPetTbl.getCfg(row.compound_deputy ?? 0);
  if (!before) return 1;
  const eaten = row
    .getCompoundMaterialArr()
    .flatMap(({ materialId }) => VQPetTbl.getCfg(petForMaterial(row, materialId)) ?? []);
  return [before, ...eaten].reduce((sum, one) => sum + plainPetsIn(one), 0);
}

/** Where any pet of a quality served, the plain one of the breed comes back. */
function petForMaterial({ breed }: VQPetTbl, materialId: number): number {
  const plain = VQPetTbl.ARRAY.find(
    (row) => row.breed === breed && row.quality === materialId && !row.if_special,
  );
  return plain?.id ?? materialId;
}
