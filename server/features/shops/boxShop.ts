/*
 * Ties one `limitedSales` shop to the server, where the new day clears ended purchases and a
 * single command both sells and reports.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { VQShopArtifactTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { limitedSales } from "./limitedSales";

const sales = limitedSales("boxShop", (id) => VQShopArtifactTbl.getCfg(id));

/** Where the points of opened boxes are spent. */
export function boxShop(server: GameServer): void {
  server.onNewDay((player) => sales.forgetEnded(player));
  server.onCommand(eCmdType.boxShop, (player, order) => {
    // A row of 0 only asks for the list; any other is a purchase first.
    if (order[0] !== 0) sales.sell(player, order, server.now);
    return { texts: [toJson(sales.boughtBy(player))] };
  });
}
