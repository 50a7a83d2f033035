import type { UI_VQBossTowerView, UI_VQBossWantedView } from "../../../res/ui/VQBossWanted";
import type { BossListMgr } from "./BossListMgr";

/** The foot of both lists: the day's chances; once they are used up, what one more costs. */
export function showChances(
  { m_left, m_btn_buy }: Pick<UI_VQBossWantedView | UI_VQBossTowerView, "m_left" | "m_btn_buy">,
  { chances, price }: BossListMgr,
): void {
  m_left.setVars({ count: chances });
  m_btn_buy.visible = chances === 0 && price !== undefined;
  if (price) m_btn_buy.show(price);
}
