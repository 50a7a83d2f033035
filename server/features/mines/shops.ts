import { ServerCounter } from "../../../client/message/enums";
import {
  LayerShopKind,
  type LayerShopRow,
  LayerShopState,
  layerShopState,
} from "../../../client/src/module/digging/rules/layerShop";
import type { ItemPair } from "../../../client/src/tbl";
import type { Sale } from "../../orders";
import type { Player } from "../../Player";
import { buy, count } from "../../players";
import { Refused, refuse } from "../../refuse";

const REFUSALS = {
  [LayerShopState.Locked]: Refused.LayerLocked,
  [LayerShopState.Bought]: Refused.SoldOut,
  [LayerShopState.Open]: undefined,
};

interface Counter {
  layer: number;
  shopIdArr: number[];
}

/** Buys a row for goods, or takes a free one. */
export function buyRow(player: Player, row: LayerShopRow | undefined, counter: Counter): void {
  if (!row?.show || row.type === LayerShopKind.Product) refuse(Refused.BadRequest);
  const refusal = REFUSALS[layerShopState(row, counter)];
  if (refusal) refuse(refusal);
  const isFree = row.type === LayerShopKind.Free;
  const goods = buy(player, isFree ? [] : row.cost, row.reward);
  counter.shopIdArr.push(row.id);
  player.send(goods);
  if (!isFree) count(player, ServerCounter.ShopPurchases);
}

/** A row that is sold for money until `endsAt`. `tell` sends the record once the row is in it. */
export const saleOfRow = (
  row: LayerShopRow,
  counter: () => Counter,
  tell: () => void,
  endsAt: number,
): Sale => ({
  refusal: REFUSALS[layerShopState(row, counter())],
  deliver() {
    counter().shopIdArr.push(row.id);
    tell();
    return row.reward;
  },
  term: { endsAt, worth: () => row.reward },
});

/** What lies free on the shelves that he has worked his way to. The first layer's are for who looks in. */
export const leftOnShelves = (rows: readonly LayerShopRow[], counter: Counter): ItemPair[] =>
  rows
    .filter(({ show, type, layer }) => show && type === LayerShopKind.Free && layer > 1)
    .filter((row) => layerShopState(row, counter) === LayerShopState.Open)
    .flatMap(({ reward }) => reward);
