/** What every handler of pets needs. */
import { enumInvZ7Z8Str, GrowthLine, ServerCounter } from "../../../client/message/enums";
import { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import { bondProps } from "../../../client/src/module/VQPet/rules/bonds";
import { investedIn } from "../../../client/src/module/VQPet/rules/conversion";
import { whyInTower } from "../../../client/src/module/VQPet/rules/formation";
import { setLineProps } from "../../../client/src/module/VQProp/growthLines";
import { lineupPets } from "../../../client/src/module/VQProp/power";
import type { Player } from "../../Player";
import { bondsOf, grant, refreshPower, type Rewards, takeBack } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { followParty } from "../ancientTomb/run";
import { followPets, isInTower } from "../petTower/run";

export const bagOf = ({ data }: Player): DeputyGS2C[] => data.bagData.deputyBagData.deputyArr;

export const allPets = (player: Player): DeputyGS2C[] => [
  ...lineupPets(player.data),
  ...bagOf(player),
];

/** The record itself, of the lineup or the bag. */
export function ownPet(player: Player, id: number): DeputyGS2C {
  return allPets(player).find((pet) => pet.id === id) ?? refuse(Refused.Outdated);
}

/** The pets that a request offers as a price for `payee`: each named once, and none of a lineup. */
export function sparePets(
  player: Player,
  ids: readonly number[],
  payee?: DeputyGS2C,
): DeputyGS2C[] {
  if (new Set(ids).size < ids.length || ids.some((id) => id === payee?.id))
    refuse(Refused.BadRequest);
  const pets = ids.map((id) => ownPet(player, id));
  if (pets.some((pet) => !bagOf(player).includes(pet))) refuse(Refused.PetInUse);
  refuseIf(whyInTower(pets.some((pet) => isInTower(player, pet))));
  return pets;
}

/** Takes them from the bag, and gives back what they have cost. The caller's answer names their ids. */
export function consumePets(player: Player, pets: readonly DeputyGS2C[]): void {
  takeFromBag(player, pets);
  giveBack(player, levelsAbove(pets), pets.flatMap(investedIn));
}

/** What is gone when they are. */
export const levelsAbove = (pets: readonly DeputyGS2C[]): number =>
  pets.reduce((sum, { lv }) => sum + lv - DeputyGS2C.baseLv, 0);

export function takeFromBag(player: Player, pets: readonly DeputyGS2C[]): void {
  player.data.bagData.deputyBagData.deputyArr = bagOf(player).filter((pet) => !pets.includes(pet));
}

/** Pays back what lost levels have cost, and tells it in floating notices. */
export function giveBack(
  player: Player,
  levels: number,
  refund: NonNullable<Rewards>,
  tag: string = enumInvZ7Z8Str.floatingText,
): void {
  takeBack(player, ServerCounter.PetLevels, levels);
  for (const [key, amount] of refund)
    if (key === "MONEY") takeBack(player, ServerCounter.MoneySpent, amount);
  if (refund.length > 0) player.send(grant(player, refund, tag));
}

/** After anything that the strength of the lineup rests on. */
export function refreshPets(player: Player): void {
  const { data } = player;
  setLineProps(GrowthLine.PetBond, data, bondProps(bondsOf(player).ids, lineupPets(data)));
  refreshPower(player);
  followPets(player);
  followParty(player);
}
