/*
 * Puts lasting idling gains into words, each with its place, item name and percentage. Amounts are
 * in hundredths of a percent: 2500 reads as +25%.
 */
import { type ItemPair, VQIdleExpTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";

/** What the camp doesn't gather comes from the caves. */
const placeOf = ([key]: ItemPair): string =>
  VQIdleExpTbl.rows.some(({ basicReward }) => String(basicReward[0][0]) === String(key))
    ? "历练营"
    : "挂机洞";

export function gainWords(gains: readonly ItemPair[]): string {
  const words = gains.map(
    (pair) => `${placeOf(pair)}的${ItemMgr.getItemName(pair[0])} +${pair[1] / 100}%`,
  );
  return `永久提高：${words.join("，")}`;
}
