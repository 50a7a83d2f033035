import { eCmdType, toJson } from "../../../client/message/commands";
import { FunctionOpenType } from "../../../client/message/enums";
import { PetTowerShopTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { requireFunction } from "../../player";
import { limitedSales } from "../shops/limitedSales";

const sales = limitedSales("petTowerShop", (id) => PetTowerShopTbl.getCfg(id));

/** Where the tower's coins are spent. */
export function towerShop(server: GameServer): void {
  const send = (player: Player) => player.push(eCmdType.petTowerShop, replyOf(player));
  server.onEnter(send);
  server.onNewDay((player) => {
    sales.forgetEnded(player);
    send(player);
  });
  server.onCommand(eCmdType.petTowerShop, (player, [id]) => {
    requireFunction(player, FunctionOpenType.PetTower, server.now);
    sales.sell(player, id, server.now);
    return replyOf(player);
  });
}

const replyOf = (player: Player) => ({
  texts: [toJson(sales.boughtBy(player))] satisfies [unknown],
});
