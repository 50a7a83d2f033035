import { stockOf } from "../../client/message/applyInventory";
import type { Plain } from "../../client/message/json";
import { DeputyGS2C } from "../../client/message/game/DeputyGS2C";
import { FormationOne } from "../../client/message/game/FormationMsg";
import type { DeputyPos } from "../../client/message/game/UserDeputyData";
import { HERO_ID } from "../../client/message/lineup";
import { openGems } from "../../client/src/module/VQPet/rules/inheritance";
import { slotOf, wear } from "../../client/src/module/VQPetEquip/rules";
import { wornByPet } from "../../client/src/module/VQProp/fightProps";
import { lineupPets } from "../../client/src/module/VQProp/power";
import { VQPetTbl } from "../../client/src/tbl";
import type { Player } from "../Player";
import { Refused, refuse } from "../refuse";
import { playerState } from "../state";

export const bondsOf = playerState("petBonds", () => ({ ids: [] as number[] }));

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

/**
 * For a run that holds copies: they follow their pets as these grow. One that has left the lineup
 * meanwhile fights on there with what it had, as long as that lies in the bag.
 */
export function renewedPet(player: Player, copy: Plain<DeputyGS2C>): Plain<DeputyGS2C> {
  const { data } = player;
  const pet = petsToSend(player).find(({ id }) => id === copy.id);
  if (!pet) return copy;
  const renewed = pet.copyOne();
  if (lineupPets(data).includes(pet)) return renewed;
  const had = wornByPet(new DeputyGS2C().copydata(copy).equipArr.at(0)).map(({ id }) => id);
  const left = data.bagData.depEquArr.filter(({ id }) => had.includes(id));
  for (const piece of left) wear(renewed, [piece], slotOf(piece), piece.id);
  const isLeft = (id: number) => id !== 0 && stockOf(data, id) > 0;
  renewed.gemIdArr = openGems(pet, copy.gemIdArr).map((id) => (isLeft(id) ? id : 0));
  return renewed;
}
