/*
 * Fills the sale part of a pool's screen: two priced buttons and the line about the guarantee.
 * What a button costs is left to the caller's `costOf`, while the discount in its title comes from
 * `percentOf`, so both must go by the same percent.
 */
import type { UIComponent } from "../../../../engine";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { type ItemPair, type VQGachaGeneralTbl, VQGachaSpecialTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { ItemMgr } from "../item/ItemMgr";
import type { VQPriceButton } from "../kit/VQPriceButton";
import { percentOf } from "./rules/prices";
import { drawsTowards, fragmentsOf } from "./rules/chances";

const QUALITY_STEP = 100;

export interface SaleUI {
  m_btn_one: VQPriceButton;
  m_btn_many: VQPriceButton;
  m_tip: UIComponent & { text: string };
}

/** After these, a draw may cost something else. */
export const SALE_EVENTS = [EventName.DISCOVER_TREASURE_DATA_CHANGE, EventName.STOCK_CHANGED];

/** The two buttons of a pool with their prices, and the draws that are left to its best guarantee. */
export function showSale(
  ui: SaleUI,
  pool: VQGachaGeneralTbl,
  drawTypes: readonly [one: number, many: number],
  costOf: (option: number) => ItemPair,
): void {
  const percent = percentOf(pool, DC.selfVo.vipData, ServerTime.serverTime);
  [ui.m_btn_one, ui.m_btn_many].forEach((button, at) => {
    // `drawTypes` counts from 1, the arrays of the pool from 0.
    const option = drawTypes[at] - 1;
    const cost = costOf(option);
    // Prices are compared rather than the percent, for `costAt` rounds up: one ticket at 80 per
    // cent is still one, and no discount is written. A free draw costs 0 and shows none either.
    const isFull = [pool.cost1, pool.cost2].some((costs) => costs?.[option].join() === cost.join());
    const isCheaper = !isFull && cost[1] > 0;
    button.title = `抽${pool.count[option]}次${isCheaper ? ` ${percent / 10}折` : ""}`;
    button.show(cost);
  });
  const held = DC.selfVo.lotteryData.getOne(pool.type)?.[0];
  // The last row of the type is the one spoken of; without rows the tip is hidden.
  const nearest = VQGachaSpecialTbl.getArrByType(pool.type)
    .map((row) => ({
      ...{ left: row.xb_num - drawsTowards(held, row), quality: row.petQuality },
      fragments: fragmentsOf(row),
    }))
    .at(-1);
  ui.m_tip.visible = nearest !== undefined;
  if (!nearest) return;
  // A quality of 500 is grade 5, the fifth name in the list.
  const grade = nearest.quality / QUALITY_STEP;
  const name = ["凡", "良", "精", "珍", "奇", "绝", "神"][grade - 1];
  ui.m_tip.text = `再抽${nearest.left}次，必得[color=${ItemMgr.getQualityColor(grade - 1, true)}]${name}品[/color]${nearest.fragments ? `碎片×${nearest.fragments}` : ""}`;
}
