import { DC } from "../../manager/DataCenter";
import type { ItemPair } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "./askToConfirm";
import type { WarnLayerEm } from "./DontShowWarnMgr";

/** Before a purchase whose button shows no price. Whoever cannot buy hears why from `buy`. */
export function askPrice(
  price: ItemPair | undefined,
  gain: string,
  layer: WarnLayerEm | undefined,
  buy: () => void,
): void {
  if (!price || !DC.chkItemCostEnough([price], false)) return buy();
  const [key, count] = price;
  askToConfirm(`花${count}${ItemMgr.getItemName(key)}，${gain}？`, buy, { layer, price: count });
}
