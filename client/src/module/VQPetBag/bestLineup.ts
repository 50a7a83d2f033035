import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DC } from "../../manager/DataCenter";
import { VQPetBondTbl, VQPetTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";
import { bondsAtWork } from "../VQPet/rules/bonds";
import { breedOf, SLOTS_A_ROW } from "../VQPet/rules/formation";
import { powerGainBy } from "../VQProp/power";

const FRONT_TAG = "前排";
/** Bonds are weighed with the pets of today. A gain within this share of their change is none. */
const DOUBT = 0.05;

type Lineup = readonly (DeputyGS2C | null)[];

/** By slot: the strongest that is found, step by step. Two pets may come at once, for a bond takes a pair. */
export function bestLineup(): Lineup {
  const before = DC.getDeputyLineUp();
  const bag = PetMgr.sortPetsAsUsed(PetMgr.getAllPets(false));
  // Of a breed, only the best kind and the strongest as it is can win.
  const newcomers = new Set([
    ...PetMgr.getBreedMaxQuality(bag).values(),
    ...PetMgr.filterPets(bag),
  ]);
  const near = (lineup: Lineup) => [...newcomers].flatMap((pet) => lineupsWith(pet, lineup));
  const petPower = petPowerBy(before);
  const bondPower = bondPowerBy();
  const judge = (lineup: Lineup) => ({
    lineup,
    power: lineup.reduce((sum, pet, idx) => sum + petPower(pet, idx), bondPower(lineup)),
  });

  const today = judge(before);
  let best = today;
  const improve = (lineups: readonly Lineup[]) => {
    const last = best;
    for (const next of lineups.map(judge)) if (next.power > best.power) best = next;
    return best !== last;
  };
  while (improve(near(best.lineup)) || improve(near(best.lineup).flatMap(near)));
  const change = Math.abs(bondPower(best.lineup) - bondPower(before));
  return best.power - today.power > change * DOUBT ? best.lineup : before;
}

/** In a free place that suits it, and in that of each other pet; where its breed stands, only there. */
function lineupsWith(pet: DeputyGS2C, lineup: Lineup): Lineup[] {
  const isPet = (one: DeputyGS2C | null) => one !== null && !PetMgr.petDataIsMe(one);
  const twin = lineup.findIndex((one) => one && isPet(one) && breedOf(one) === breedOf(pet));
  if (twin >= 0) return [lineup.with(twin, pet)];
  const isFront = VQPetTbl.getCfg(pet.cfgId)?.tag_names?.includes(FRONT_TAG) ?? false;
  const slots = [...lineup.keys()];
  const free = slots.filter((idx) => !lineup[idx] && PetMgr.isSlotCanPutOn(idx));
  const place = free.find((idx) => idx < SLOTS_A_ROW === isFront) ?? free.at(0);
  return slots
    .filter((idx) => idx === place || isPet(lineup[idx]))
    .map((idx) => lineup.with(idx, pet));
}

/** An heir counts with the level and the gear that he takes over. */
function petPowerBy(before: Lineup): (pet: DeputyGS2C | null, idx: number) => number {
  const known = before.map(() => new Map<number, number>());
  return (pet, idx) => {
    if (!pet || PetMgr.petDataIsMe(pet)) return 0;
    let power = known[idx].get(pet.id);
    if (power === undefined) {
      const leaver = before[idx];
      const isHeir = leaver && leaver.id !== pet.id;
      power = isHeir ? PetMgr.getPetPowerWithLv(pet, leaver) : DC.getDeputyPower(pet);
      known[idx].set(pet.id, power);
    }
    return power;
  };
}

/** What the bonds at work give the player. */
function bondPowerBy(): (lineup: Lineup) => number {
  const { bondIds } = PetMgr.inst;
  const gainOf = powerGainBy(DC.selfVo);
  const gains = new Map(bondIds.map((id) => [id, gainOf(VQPetBondTbl.getCfg(id)?.prop2 ?? [])]));
  const known = new Map<string, number>();
  return (lineup) => {
    const pets = lineup.filter((pet) => pet !== null);
    const key = pets
      .map(({ cfgId }) => cfgId)
      .sort((a, b) => a - b)
      .join();
    let power = known.get(key);
    if (power === undefined) {
      const working = bondsAtWork(bondIds, pets);
      power = working.reduce((sum, { id }) => sum + (gains.get(id) ?? 0), 0);
      known.set(key, power);
    }
    return power;
  };
}
