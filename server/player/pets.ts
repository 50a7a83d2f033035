import type { DeputyGS2C } from "../../client/message/game/DeputyGS2C";
import { lineupPets } from "../../client/src/module/VQProp/power";
import { VQPetTbl } from "../../client/src/tbl";
import type { Player } from "../Player";
import { Refused, refuse } from "../refuse";

/** A copy of one of the player's pets, to send somewhere. Mere material for composing stays home. */
export function petToSend({ data }: Player, id: unknown): DeputyGS2C {
  const pet = [...lineupPets(data), ...data.bagData.deputyBagData.deputyArr].find(
    (one) => one.id === id,
  );
  return pet && !VQPetTbl.getCfg(pet.cfgId)?.common ? pet.copyOne() : refuse(Refused.BadRequest);
}
