/*
 * Sets or clears the partner of a pet in the lineup. The checks come first, then the partner is
 * taken from its former pet and given to the new one, and the answer repeats what is now stored.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { FunctionOpenType } from "../../../client/message/enums";
import { lineupPets } from "../../../client/src/module/VQProp/power";
import type { GameServer } from "../../GameServer";
import { requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { distinctIn, wholeNumber } from "../../requests";
import { allPets, ownPet, refreshPets } from "./herd";

/** A pet of the lineup has one partner at most, and a partner one pet. */
export function partners(server: GameServer): void {
  server.onCommand(eCmdType.friendToDeputy, (player, _, [petId, partnerIds]) => {
    requireFunction(player, FunctionOpenType.PetFriend, server.now);
    const { data } = player;
    const pet = ownPet(player, Number(petId));
    const ids = distinctIn(partnerIds).map((id) => wholeNumber(id, 1));
    if (ids.length > 1 || ids.some((id) => !data.flData.dic[id])) refuse(Refused.BadRequest);
    if (!lineupPets(data).includes(pet)) refuse("上阵的灵兽才能结伴");

    // The pets of the bag are searched too. With no id in the request this loop removes nothing,
    // and the next assignment leaves the pet without a partner.
    for (const other of allPets(player))
      other.fIdArr = other.fIdArr.filter((id) => !ids.includes(id));
    pet.fIdArr = ids;
    refreshPets(player);
    return { texts: [String(pet.id), toJson(ids)] };
  });
}
