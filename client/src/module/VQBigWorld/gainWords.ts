import type { ItemPair } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";

export function gainWords(gains: readonly ItemPair[]): string {
  const words = gains.map(([key, gain]) => `${ItemMgr.getItemName(key)} +${gain / 100}%`);
  return `挂机收益永久提高：${words.join("，")}`;
}
