/** Paying for a draw: which cost, and the question before gold is spent. */
import { DC } from "../../manager/DataCenter";
import type { ItemPair, VQGachaGeneralTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { ItemMgr } from "../item/ItemMgr";
import type { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { GachaMgr } from "./GachaMgr";
import { BuyType, DrawKind } from "./rules";
import { costAt, percentOf } from "./rules/prices";

/** Nothing for the day's free draw; else the pool's own ticket, or its second cost when the tickets do not reach. */
export function payableCost(
  pool: VQGachaGeneralTbl,
  option: number,
  percent = percentOf(pool, DC.selfVo.vipData, ServerTime.serverTime),
): ItemPair {
  const ticket = costAt(pool.cost1[option], percent);
  const { freeCount = 0 } = DC.selfVo.lotteryData.getOne(pool.type)?.[0] ?? {};
  if (freeCount > 0 && pool.count[option] === 1) return [ticket[0], 0];
  const other = pool.cost2?.[option];
  return !other || DC.chkItemCostEnough([ticket], false) ? ticket : costAt(other, percent);
}

/** Stops with a notice when it is short. Only gold is asked about. */
export function payForDraw(cost: ItemPair, layer: WarnLayerEm, draw: () => void): void {
  if (!DC.chkItemCostEnough([cost])) return;
  if (cost[0] !== "GOLD") return draw();
  const name = ItemMgr.getItemName(cost[0]);
  askToConfirm(`是否使用${name}抽奖?`, draw, { next: `这一下花${cost[1]}${name}`, layer });
}

/** Sends the draw of an option, paid as `payableCost` says now. */
export function sendDraw(
  pool: VQGachaGeneralTbl,
  option: number,
  land = 0,
  skips = false,
  { kind = DrawKind.Pool, onFailed }: { kind?: DrawKind; onFailed?: () => void } = {},
): boolean {
  const [key, price] = payableCost(pool, option);
  const paid = key === pool.cost1[option][0] ? BuyType.Cost1 : BuyType.Cost2;
  const buyType = price === 0 ? BuyType.Free : paid;
  return GachaMgr.drawCard(
    kind,
    pool.id,
    buyType,
    Number(skips),
    land,
    pool.count[option],
    onFailed,
  );
}
