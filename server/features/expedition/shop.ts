import { eCmdType, toJson } from "../../../client/message/commands";
import { ServerCounter } from "../../../client/message/enums";
import { ExpdShopTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, count } from "../../player";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { hasEnded } from "../shops";
import { boardFor } from "./trip";

/** By row: how many he has bought, and when the first of them. */
const purchasesOf = playerState(
  "expeditionShop",
  () => new Map<number, { bought: number; since: number }>(),
);

/** Where the expedition's coins are spent. */
export function expeditionShop(server: GameServer): void {
  const send = (player: Player) => player.push(eCmdType.expeditionShop, replyOf(player));
  server.onEnter(send);
  server.onNewDay((player) => {
    const purchases = purchasesOf(player);
    for (const [id, { since }] of purchases)
      if (hasEnded(ExpdShopTbl.getCfg(id)?.limit_type, since, server.now)) purchases.delete(id);
    send(player);
  });

  server.onCommand(eCmdType.expeditionShop, (player, [id]) => {
    boardFor(player);
    const row = ExpdShopTbl.getCfg(id) ?? refuse(Refused.BadRequest);
    const { bought = 0, since = server.now } = purchasesOf(player).get(id) ?? {};
    if (bought >= row.purchase_limit) refuse(Refused.PurchaseLimit);
    player.send(buy(player, row.cost, row.itemid));
    purchasesOf(player).set(id, { bought: bought + 1, since });
    count(player, ServerCounter.ShopPurchases);
    return replyOf(player);
  });
}

function replyOf(player: Player) {
  const counts = [...purchasesOf(player)].map(([id, { bought }]) => [id, bought] as const);
  const text = toJson<Record<string, number>>(Object.fromEntries(counts));
  return { texts: [text] satisfies [unknown] };
}
