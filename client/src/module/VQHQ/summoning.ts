/** What the page of the summon and the view of its results share: prices, purchases, the request. */
import { clamp } from "../../../../engine/core";
import { eCmdType } from "../../../message/commands";
import { eShopType, SummonAction } from "../../../message/enums";
import type { Price } from "../../../res/ui/VQHQ/summon";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { type ItemPair, VQHQ2ShopTbl, VQItemTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { iconUrl } from "../item/rewardLook";
import { askToConfirm } from "../Tips/askToConfirm";
import { summonCost, SUMMONS } from "./rules/summon";
import { StringUtils } from "../../utils/StringUtils";
import { poolOfToday } from "./VQHQ";

/** The row of the souls' shop that sells what a summon costs. */
const TICKET_ROW = 125;

/** The price of one summon, and that of ten. */
export function showPrices(cells: readonly Price[]): void {
  const pool = poolOfToday();
  cells.forEach((cell, at) => {
    cell.visible = pool !== undefined;
    if (!pool) return;
    const [[item, price]] = summonCost(pool, SUMMONS[at]);
    const held = DC.getItemCostNum(item);
    cell.m_img.url = iconUrl(VQItemTbl.getCfg(Number(item))?.icon);
    cell.m_have.text = StringUtils.convertNum(held);
    cell.m_cost.text = `/${price}`;
    cell.m_c1.selectedIndex = Number(held < price);
  });
}

/** Who lacks some of the price is asked whether to buy the rest. */
export function summon(
  owner: object,
  count: number,
  onBuyItem: (pay: ItemPair, get: ItemPair) => void,
  onFailed: () => void,
): boolean {
  const pool = poolOfToday();
  if (!pool) return false;
  const [[item, price]] = summonCost(pool, count);
  const lacking = price - DC.getItemCostNum(item);
  if (lacking <= 0)
    return ask(owner, eCmdType.horcrux5, {
      value: [SummonAction.Summon, count],
      about: "summon",
      onFailed,
    });
  const [key, each] = VQHQ2ShopTbl.getCfg(TICKET_ROW)?.cost[0] ?? ["GOLD", 0];
  const pay: ItemPair = [key, lacking * each];
  if (!DC.chkItemCostEnough([pay], true, false)) return false;
  askToConfirm(
    `还差${lacking}炷${ItemMgr.getItemName(item)}，花${ItemMgr.getDesc([pay])}补齐？`,
    () => {
      // Some that he has bought just before may have come while he read.
      const rest = clamp(price - DC.getItemCostNum(item), 0, lacking);
      onBuyItem([key, rest * each], [item, rest]);
    },
  );
  return false;
}

export function buyTickets(pay: ItemPair, [, count]: ItemPair): void {
  if (!DC.chkItemCostEnough([pay], true, false) || count === 0) return;
  DC._shopBuyMsg(eShopType.horcrux, TICKET_ROW, [], count);
}
