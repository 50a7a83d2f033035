import type { eShopType } from "../../../message/enums";
import type { PointGoods } from "../../../res/ui/VQEquip/frames";
import { DC } from "../../manager/DataCenter";
import type { ItemPair } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { laterUse } from "../item/laterUse";
import { hasEnoughOf, mostOfUse } from "../VQDogHouse/rules";
import { periodWords } from "./rules";
import { sellSome } from "./sellSome";

const MOST_AT_ONCE = 999;

interface Offer {
  itemid: ItemPair[];
  cost: ItemPair[];
}

/**
 * `limit` says how many there are, which are `left`; `refusal`, if any, why none can be had now. The
 * dog's home takes one of each piece.
 */
function showGoods(
  cell: PointGoods,
  { itemid: [[key, count]], cost: [price] }: Offer,
  { limit, refusal, left }: { limit: string; refusal: string; left: number },
  buy: (count?: number) => boolean,
): void {
  const had = hasEnoughOf(key, DC.selfVo) ? "家里有了" : "";
  cell.m_title.text = ItemMgr.getItemName(key);
  cell.m_item.setData(key, count);
  cell.m_limit.text = had || (!refusal && laterUse(key)) || limit;
  cell.m_btn_buy.show(price);
  cell.m_btn_buy.grayed = (had || refusal) !== "";
  cell.m_btn_buy.setClick(() => {
    if (had || refusal) FloatEffect.upItems(had || refusal);
    else if (cell.m_btn_buy.check())
      sellSome(
        {
          max: Math.min(left, mostOfUse(key, DC.selfVo.vq_partner), MOST_AT_ONCE),
          price,
          reward: [key, count],
        },
        buy,
        () => cell.m_btn_buy.fireClick(),
      );
  });
}

/** Whoever was not asked how many is asked whether. False when nothing went out yet. */
export function buyExchange(
  type: eShopType,
  { id, cost }: Pick<Offer, "cost"> & { id: number },
  count: number | undefined,
): boolean {
  if (count) return DC._shopBuyMsg(type, id, [], count);
  DC.shopBuyMsg(type, id, [], 1, cost);
  return false;
}

/** A row of a mode's own shop, of which the player has `bought` so many in its period. */
export function showLimitedGoods(
  cell: PointGoods,
  row: Offer & { limit_type: number; purchase_limit: number },
  bought: number,
  buy: (count?: number) => boolean,
): void {
  const left = row.purchase_limit - bought;
  const limit = `${periodWords[row.limit_type] ?? ""}剩余 ${left}/${row.purchase_limit}`;
  showGoods(cell, row, { limit, refusal: left > 0 ? "" : "已售完", left }, buy);
}

/**
 * A row of a shared shop, which need not have a limit. `lock` says what it still asks for, `most` how
 * many are of use.
 */
export function showExchange(
  cell: PointGoods,
  row: Offer & { limit_type?: number | null; purchase_limit?: number | null },
  bought: number,
  lock: string | undefined,
  buy: (count?: number) => boolean,
  most = Infinity,
): void {
  const left = row.purchase_limit ? row.purchase_limit - bought : Infinity;
  const limit = left === Infinity ? "不限" : `${periodWords[row.limit_type ?? 0] ?? ""}还剩${left}`;
  const refusal = lock ?? (left > 0 ? "" : "换完了，下回再来");
  showGoods(cell, row, { limit: lock ?? limit, refusal, left: Math.min(left, most) }, buy);
}
