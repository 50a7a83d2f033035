import { ServerCounter } from "../../../client/message/enums";
import type { ItemPair } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { buy, count } from "../../player";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { hasEnded } from "./periods";

interface Offer {
  itemid: ItemPair[];
  cost: ItemPair[];
  limit_type: number;
  purchase_limit: number;
}

/** A mode's own shop: each row of its sheet so often in a period. `name` is the player's state. */
export function limitedSales(name: string, rowOf: (id: number) => Offer | undefined) {
  /** By row: how many he has bought, and when the first of them. */
  const salesOf = playerState(name, () => new Map<number, { bought: number; since: number }>());
  return {
    /** On each new day. */
    forgetEnded(player: Player): void {
      const sales = salesOf(player);
      for (const [id, { since }] of sales)
        if (hasEnded(rowOf(id)?.limit_type, since, player)) sales.delete(id);
    },

    sell(player: Player, id: number, now: number): void {
      const row = rowOf(id) ?? refuse(Refused.BadRequest);
      const { bought = 0, since = now } = salesOf(player).get(id) ?? {};
      if (bought >= row.purchase_limit) refuse(Refused.PurchaseLimit);
      player.send(buy(player, row.cost, row.itemid));
      salesOf(player).set(id, { bought: bought + 1, since });
      count(player, ServerCounter.ShopPurchases);
    },

    boughtBy: (player: Player): Record<string, number> =>
      Object.fromEntries([...salesOf(player)].map(([id, { bought }]) => [id, bought])),
  };
}
