/** Bonds between breeds. One that has been formed stays, and gives more while its pets fight together. */
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import { LINEUP_SLOTS } from "../../../../message/lineup";
import { type AttrPair, VQPetBondTbl } from "../../../tbl";
import { sumProps } from "../../VQProp/attributes";
import { qualityOf } from "./compose";
import { breedOf } from "./formation";

type Pets = readonly Pick<DeputyGS2C, "cfgId">[];

export function bondsMetBy(pets: Pets): VQPetBondTbl[] {
  const best = new Map<number | undefined, number>();
  for (const pet of pets)
    best.set(breedOf(pet), Math.max(best.get(breedOf(pet)) ?? 0, qualityOf(pet)));
  return VQPetBondTbl.getAllCfg().filter(({ condition }) =>
    condition.every(([breed, quality]) => (best.get(breed) ?? 0) >= quality),
  );
}

/** Those whose second gift counts. A bond of more breeds than can stand together always gives it. */
export function bondsAtWork(formedIds: readonly number[], lineup: Pets): VQPetBondTbl[] {
  const standing = bondsMetBy(lineup);
  return VQPetBondTbl.getAllCfg().filter(
    (bond) =>
      formedIds.includes(bond.id) &&
      (bond.condition.length >= LINEUP_SLOTS || standing.includes(bond)),
  );
}

export function bondProps(formedIds: readonly number[], lineup: Pets): AttrPair[] {
  return sumProps([
    ...formedIds.map((id) => VQPetBondTbl.getCfg(id)?.prop),
    ...bondsAtWork(formedIds, lineup).map((bond) => bond.prop2),
  ]);
}
