/*
 * Trades spare pets for a box, checking everything before anything is consumed. The request itself
 * is sent back ahead of the reward.
 */
import { enumInvZ7Z8Str, FunctionOpenType } from "../../../client/message/enums";
import { DeputyExchangeMSG } from "../../../client/message/game/UserDeputyData";
import {
  EXCHANGE_BOX,
  EXCHANGE_NEEDS,
  meetsNeed,
} from "../../../client/src/module/VQPetExchange/rules";
import type { GameServer } from "../../GameServer";
import { grant, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { consumePets, sparePets } from "./herd";

/** Two spare pets for a box of one's choice. */
export function exchange(server: GameServer): void {
  server.onRecord(DeputyExchangeMSG, (player, request) => {
    requireFunction(player, FunctionOpenType.Pet, server.now);
    // Each pet is matched with the need at its own index, so the counts must agree first.
    if (request.depIdArr.length !== EXCHANGE_NEEDS.length) refuse(Refused.BadRequest);
    const pets = sparePets(player, request.depIdArr);
    // The order of the ids matters: the first pet must meet the first need, and so on.
    if (!pets.every((pet, at) => meetsNeed(pet, EXCHANGE_NEEDS[at])))
      refuse(Refused.ConditionUnmet);

    consumePets(player, pets);
    player.send(request);
    player.send(grant(player, [[EXCHANGE_BOX, 1]], enumInvZ7Z8Str.petExchange));
  });
}
