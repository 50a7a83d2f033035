import type { PrizeCard } from "../../../res/ui/VQGacha";
import type { ItemPair } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { gradeOf } from "./prizes";

const FINE_GRADE = 4;

/** A prize on its card, in the light of its quality from the fourth on. */
export function showPrize(card: PrizeCard, prize: ItemPair): void {
  const [key, count] = prize;
  const grade = gradeOf(prize);
  card.m_item.stopPropagation = true;
  card.m_item.setData(key, count);
  card.m_name.set({
    text: ItemMgr.getItemName(key),
    color: ItemMgr.getQualityColor(grade - 1, true),
  });
  card.m_light.quality = grade;
  card.m_light.visible = grade >= FINE_GRADE;
}
