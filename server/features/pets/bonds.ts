/*
 * Lets a player claim the pet bonds he meets and keeps their ids for good. One request takes all
 * the new ones at once, and is refused if there are none.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { bondsMetBy } from "../../../client/src/module/VQPet/rules/bonds";
import type { GameServer } from "../../GameServer";
import { bondsOf } from "../../players";
import { Refused, refuse } from "../../refuse";
import { allPets, refreshPets } from "./herd";

export function bonds(server: GameServer): void {
  server.onEnter((player) =>
    player.push(eCmdType.petBond, { texts: [toJson(bondsOf(player).ids)] }),
  );

  server.onCommand(eCmdType.petBond, (player) => {
    const { ids } = bondsOf(player);
    const fresh = bondsMetBy(allPets(player)).filter(({ id }) => !ids.includes(id));
    if (fresh.length === 0) refuse(Refused.ConditionUnmet);
    // Extends the stored list itself, before the pets are refreshed.
    ids.push(...fresh.map(({ id }) => id));
    refreshPets(player);
    return { texts: [toJson(ids)] };
  });
}
