import type { DeputyGS2C } from "../../client/message/game/DeputyGS2C";
import { FormationOne } from "../../client/message/game/FormationMsg";
import type { DeputyPos } from "../../client/message/game/UserDeputyData";
import { HERO_ID } from "../../client/message/lineup";
import { lineupPets } from "../../client/src/module/VQProp/power";
import { VQPetTbl } from "../../client/src/tbl";
import type { Player } from "../Player";
import { Refused, refuse } from "../refuse";

/** For a player who is made rather than played: the hero in slot 1, and these pets beside him. */
export function standInLine({ data }: Player, places: DeputyPos[]): void {
  data.deputyData.deputyPosArr = places;
  data.formationData.formationArr = [
    FormationOne.with({
      idx: [1, ...places.map((place) => place.idx)],
      deputyId: [HERO_ID, ...places.map((place) => place.deputy.id)],
    }),
  ];
}

/** A copy of one of the player's pets, to send somewhere. Mere material for composing stays home. */
export function petToSend({ data }: Player, id: unknown): DeputyGS2C {
  const pets = [...lineupPets(data), ...data.bagData.deputyBagData.deputyArr];
  const pet = pets.find((one) => one.id === id) ?? refuse(Refused.Outdated);
  return VQPetTbl.getCfg(pet.cfgId)?.common ? refuse(Refused.BadRequest) : pet.copyOne();
}
