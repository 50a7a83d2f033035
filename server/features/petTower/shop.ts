/*
 * Sells the tower shop's goods and the badges on offer through one record of limited sales.
 * Entering, a new day and each purchase all answer with the same list of what the player has
 * bought.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { FunctionOpenType } from "../../../client/message/enums";
import { badgeOffer } from "../../../client/src/module/VQYaoMingLu/rules/badgeShop";
import { PetTowerShopTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { callWanted, wantedBadgesOf } from "../fairyBook/abyss";
import { limitedSales } from "../shops/limitedSales";

/**
 * An id is looked up in the shop table first and counts as a badge offer only if it is not there.
 */
const sales = limitedSales("petTowerShop", (id) => PetTowerShopTbl.getCfg(id) ?? badgeOffer(id));

/** Where the towers' coins are spent, also for the name book. */
export function towerShop(server: GameServer): void {
  const send = (player: Player) => player.push(eCmdType.petTowerShop, replyOf(player));
  server.onEnter(send);
  server.onNewDay((player) => {
    // Cleared before sending, so that the list pushed is the new day's.
    sales.forgetEnded(player);
    send(player);
  });
  server.onCommand(eCmdType.petTowerShop, (player, [id, amount = 1]) => {
    requireFunction(player, FunctionOpenType.PetTower, server.now);
    const badge = badgeOffer(id)?.badge;
    // No more badges are sold than are still wanted; a badge missing from the map counts as 0.
    if (badge && (wantedBadgesOf(player).get(badge) ?? 0) < amount) refuse(Refused.TopLevel);
    sales.sell(player, [id, amount], server.now);
    if (badge) callWanted(player);
    return replyOf(player);
  });
}

const replyOf = (player: Player) => ({
  texts: [toJson(sales.boughtBy(player))] satisfies [unknown],
});
