/*
 * Sells the expedition's limited goods. The client gets the player's purchases on entry, on each
 * new day and in reply to an order, while limitedSales keeps the record.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { ExpdShopTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { limitedSales } from "../shops/limitedSales";
import { boardFor } from "./trip";

const sales = limitedSales("expeditionShop", (id) => ExpdShopTbl.getCfg(id));

/** Where the expedition's coins are spent. */
export function expeditionShop(server: GameServer): void {
  const send = (player: Player) => player.push(eCmdType.expeditionShop, replyOf(player));
  server.onEnter(send);
  server.onNewDay((player) => {
    // Forgotten before the push, so that the client is not sent ended purchases.
    sales.forgetEnded(player);
    send(player);
  });
  server.onCommand(eCmdType.expeditionShop, (player, order) => {
    // Called for its check that the expedition is open; the board itself is not needed.
    boardFor(player);
    sales.sell(player, order, server.now);
    return replyOf(player);
  });
}

const replyOf = (player: Player) => ({
  texts: [toJson(sales.boughtBy(player))] satisfies [unknown],
});
