/*
 * Raises a pet's super weapon one level for a price in items and in other pets. The checks on
 * level, price and offered pets come first; then the items are paid, the pets consumed and the
 * level written, and the request itself goes back as the answer.
 */
import { DeputySuperWeaponMsg } from "../../../client/message/game/UserDeputyData";
import { itemsOf, paysInPets } from "../../../client/src/module/VQPet/rules/costs";
import { VQPetSuperWeaponLevelTbl, VQPetTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { pay } from "../../players";
import { Refused, refuse } from "../../refuse";
import { consumePets, ownPet, refreshPets, sparePets } from "./herd";

/** A pet's super weapon rises one level a request. */
export function superWeapon(server: GameServer): void {
  server.onRecord(DeputySuperWeaponMsg, (player, request) => {
    const pet = ownPet(player, request.depId);
    const weapon = VQPetTbl.getCfg(pet.cfgId)?.superWeapon || refuse(Refused.ConditionUnmet);
    // A second tap on the same step must not pay for the next one.
    if (request.swLv !== pet.swLv + 1) refuse(Refused.Outdated);
    const cost =
      VQPetSuperWeaponLevelTbl.getCfg(weapon, request.swLv)?.getCost() ?? refuse(Refused.TopLevel);
    const offered = sparePets(player, request.costIdArr, pet);
    if (!paysInPets(cost, offered)) refuse(Refused.ConditionUnmet);

    // Paying comes before the pets are consumed, so if it throws, the offered pets and the level
    // stay as they were.
    player.send(pay(player, itemsOf(cost)));
    consumePets(player, offered);
    pet.swLv = request.swLv;
    player.send(request);
    refreshPets(player);
  });
}
