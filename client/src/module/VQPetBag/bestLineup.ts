import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DC } from "../../manager/DataCenter";
import { VQPetTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";
import { breedOf, SLOTS_A_ROW } from "../VQPet/rules/formation";

const FRONT_TAG = "前排";

type Lineup = readonly (DeputyGS2C | null)[];

/** By slot. A strong pet may serve better in a free place, or as another's heir: both are tried. */
export function bestLineup(): Lineup {
  const bag = PetMgr.sortPetsAsUsed(PetMgr.getAllPets(false));
  const before = DC.getDeputyLineUp();
  const filledFirst = replaceWeak(fillFree(before, bag), bag);
  const replacedFirst = fillFree(replaceWeak(before, bag), bag);
  return powerOf(replacedFirst) > powerOf(filledFirst) ? replacedFirst : filledFirst;
}

/** With the strongest of the breeds that are not there yet. */
function fillFree(before: Lineup, bag: readonly DeputyGS2C[]): Lineup {
  const lineup = [...before];
  for (const pet of bag) {
    const free = [...lineup.keys()].filter((idx) => !lineup[idx] && PetMgr.isSlotCanPutOn(idx));
    if (free.length === 0) break;
    if (hasBreed(lineup, pet)) continue;
    const isFront = VQPetTbl.getCfg(pet.cfgId)?.tag_names?.includes(FRONT_TAG) ?? false;
    lineup[free.find((idx) => idx < SLOTS_A_ROW === isFront) ?? free[0]] = pet;
  }
  return lineup;
}

/** For as long as that gains power. An heir counts with the level and the gear that he takes over. */
function replaceWeak(before: Lineup, bag: readonly DeputyGS2C[]): Lineup {
  const lineup = [...before];
  // Of a breed, only the best kind and the strongest as it is can win.
  const heirs = new Set([...PetMgr.getBreedMaxQuality(bag).values(), ...PetMgr.filterPets(bag)]);
  const offers = before.flatMap((leaver, idx) =>
    leaver && DC.isDeputyUsed(leaver.id) && !PetMgr.petDataIsMe(leaver)
      ? [...heirs].map((pet) => ({ idx, pet, power: PetMgr.getPetPowerWithLv(pet, leaver) }))
      : [],
  );
  const powers = before.map((pet) => (pet ? DC.getDeputyPower(pet) : 0));
  for (;;) {
    const [best] = offers
      .filter(({ idx, pet }) => !hasBreed(lineup.with(idx, null), pet))
      .sort((a, b) => b.power - powers[b.idx] - (a.power - powers[a.idx]));
    if (!best || best.power <= powers[best.idx]) return lineup;
    lineup[best.idx] = best.pet;
    powers[best.idx] = best.power;
  }
}

const hasBreed = (lineup: Lineup, pet: DeputyGS2C): boolean =>
  lineup.some((one) => one && !PetMgr.petDataIsMe(one) && breedOf(one) === breedOf(pet));

function powerOf(lineup: Lineup): number {
  const before = DC.getDeputyLineUp();
  return lineup.reduce((sum, pet, idx) => {
    const leaver = before[idx];
    if (!pet || PetMgr.petDataIsMe(pet)) return sum;
    const isHeir = leaver && leaver.id !== pet.id && !PetMgr.petDataIsMe(leaver);
    return sum + (isHeir ? PetMgr.getPetPowerWithLv(pet, leaver) : DC.getDeputyPower(pet));
  }, 0);
}
