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

/** Those that can be sent somewhere. Mere material for composing stays home. */
export const petsToSend = ({ data }: Player): DeputyGS2C[] =>
  [...lineupPets(data), ...data.bagData.deputyBagData.deputyArr].filter(
    ({ cfgId }) => !VQPetTbl.getCfg(cfgId)?.common,
  );

/** A copy of one of them. */
export function petToSend(player: Player, id: unknown): DeputyGS2C {
  const pet = petsToSend(player).find((one) => one.id === id) ?? refuse(Refused.Outdated);
  return pet.copyOne();
}
