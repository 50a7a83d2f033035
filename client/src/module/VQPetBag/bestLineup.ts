import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DC } from "../../manager/DataCenter";
import { VQPetTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";
import { breedOf, SLOTS_A_ROW } from "../VQPet/rules/formation";

const FRONT_TAG = "前排";

/** By slot: the strongest pet of each breed, as many as may stand. Whoever stays keeps his slot. */
export function bestLineup(): (DeputyGS2C | null)[] {
  const before = DC.getDeputyLineUp();
  const room = before.filter((_, idx) => PetMgr.isSlotCanPutOn(idx)).length - 1;
  // Among equals, the one that stands there stays.
  const ranked = PetMgr.sortPetsAsUsed(PetMgr.getAllPets()).sort(
    (a, b) => DC.getDeputyPower(b) - DC.getDeputyPower(a) || isUsed(b) - isUsed(a),
  );
  const best = PetMgr.filterPets(ranked).slice(0, room);
  const lineup = before.map((pet) =>
    !pet || PetMgr.petDataIsMe(pet)
      ? pet
      : (best.find((one) => breedOf(one) === breedOf(pet)) ?? null),
  );
  for (const pet of best.filter((one) => !lineup.includes(one))) {
    const isFront = VQPetTbl.getCfg(pet.cfgId)?.tag_names?.includes(FRONT_TAG) ?? false;
    const free = [...lineup.keys()].filter((idx) => !lineup[idx] && PetMgr.isSlotCanPutOn(idx));
    lineup[free.find((idx) => idx < SLOTS_A_ROW === isFront) ?? free[0]] = pet;
  }
  return lineup;
}

const isUsed = ({ id }: DeputyGS2C): number => Number(DC.isDeputyUsed(id));
