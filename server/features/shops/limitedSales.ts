import { ServerCounter } from "../../../client/message/enums";
import type { ItemPair } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { buy, count, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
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

    sell(player: Player, [id, asked = 1]: [id: number, count?: number], now: number): void {
      const row = rowOf(id) ?? refuse(Refused.BadRequest);
      const { bought = 0, since = now } = salesOf(player).get(id) ?? {};
      const amount = wholeNumber(asked, 1);
      if (bought + amount > row.purchase_limit) refuse(Refused.PurchaseLimit);
      player.send(buy(player, times(row.cost, amount), times(row.itemid, amount)));
      salesOf(player).set(id, { bought: bought + amount, since });
      count(player, ServerCounter.ShopPurchases, amount);
    },

    boughtBy: (player: Player): Record<string, number> =>
      Object.fromEntries([...salesOf(player)].map(([id, { bought }]) => [id, bought])),
  };
}
