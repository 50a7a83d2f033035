import { PET_QUALITY_S } from "../../../../message/enums";
import { VQPetTbl } from "../../../tbl";
import { findMaterials, fitsMaterial, type Pet, qualityOf } from "./compose";
import { breedOf } from "./formation";

export interface Composition {
  mainId: number;
  newCfgId: number;
  materialIds: number[];
}

/**
 * What composing with one key does, step by step, below the quality S. It raises the lineup first,
 * and eats no pet that has been levelled, nor the best of a breed, nor what the lineup needs next.
 */
export function planQuickCompose(lineup: readonly Pet[], bag: readonly Pet[]): Composition[] {
  const copy = ({ id, cfgId, lv }: Pet): Pet => ({ id, cfgId, lv });
  const best = (a: Pet, b: Pet) => qualityOf(b) - qualityOf(a) || b.lv - a.lv;
  const ranked = [...lineup.map(copy), ...bag.map(copy).sort(best)];
  const breeds = new Set<number | undefined>();
  const kept: Pet[] = [];
  let spare: Pet[] = [];
  for (const pet of ranked) {
    const isFirst = !breeds.has(breedOf(pet)) && !VQPetTbl.getCfg(pet.cfgId)?.common;
    breeds.add(breedOf(pet));
    (isFirst || pet.lv > 1 ? kept : spare).push(pet);
  }

  // From that quality on the lineup rises by hand, with lower pets that must still be there.
  const wanted = lineup
    .filter((pet) => qualityOf(pet) >= PET_QUALITY_S)
    .flatMap((pet) => VQPetTbl.getDeputyCfg(pet.cfgId)?.getCompoundMaterialArr() ?? []);
  const isInLineup = ({ id }: Pet) => lineup.some((pet) => pet.id === id);
  const putAside = (): Pet[] => {
    const single = kept.filter((pet) => pet.lv === 1 && !isInLineup(pet));
    const aside: Pet[] = [];
    for (const { type, materialId } of wanted) {
      const fits = (pet: Pet) => !aside.includes(pet) && fitsMaterial(pet, type, materialId);
      const found = spare.find(fits) ?? single.find(fits);
      if (found) aside.push(found);
    }
    return aside;
  };

  const steps: Composition[] = [];
  let aside = putAside();
  const raise = (main: Pet): boolean => {
    const next = qualityOf(main) < PET_QUALITY_S && VQPetTbl.getDeputyCfg(main.cfgId);
    if (!next || aside.includes(main)) return false;
    const free = isInLineup(main) ? spare : spare.filter((pet) => !aside.includes(pet));
    const materials = findMaterials(main, free);
    if (!materials) return false;
    spare = spare.filter((pet) => !materials.includes(pet));
    steps.push({ mainId: main.id, newCfgId: next.id, materialIds: materials.map(({ id }) => id) });
    main.cfgId = next.id;
    aside = putAside();
    return true;
  };
  // The weakest of the spare ones rise first: they become the materials of the next round.
  while (kept.some(raise) || spare.toSorted((a, b) => best(b, a)).some(raise));
  return steps;
}
