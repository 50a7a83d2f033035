/*
 * Hands out each present once, when its goal is reached. The ids already claimed are kept per
 * player, sent on entering, and checked again with each claim.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { goalState } from "../../../client/src/module/VQTask/rules";
import { goalProgress, VQPresentGroupTbl, VQPresentTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { grant, requireClaimable, requireFunction, standingOf } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";

const claimedOf = playerState("presents", () => ({ ids: [] as number[] }));

/** The gifts that the goals of a feature unlock. */
export function presents(server: GameServer): void {
  server.onEnter((player) =>
    player.push(eCmdType.presentGiftData, { texts: [toJson(claimedOf(player).ids)] }),
  );

  server.onCommand(eCmdType.presentGift, (player, [id]) => {
    const row = VQPresentTbl.getCfg(id) ?? refuse(Refused.BadRequest);
    const group = VQPresentGroupTbl.getCfg(row.group) ?? refuse(Refused.BadRequest);
    // A group without an openID is open to everyone; otherwise its feature has to be unlocked
    // first.
    if (group.openID) requireFunction(player, group.openID, server.now);
    const { ids } = claimedOf(player);
    const progress = goalProgress(row, player.data, standingOf(player));
    // Stops the command unless the goal is reached and the id is not yet in the list. The id is
    // noted before the grant.
    requireClaimable(goalState(progress, ids.includes(id)));
    ids.push(id);
    return { numbers: [id], texts: [toJson(grant(player, row.reward))] };
  });
}
