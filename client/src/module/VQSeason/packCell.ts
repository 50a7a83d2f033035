/*
 * Fills the cell of one gift from its title, items and claim state. The first item gets the icon,
 * the others are listed as text, and the tap claims only while the gift is due.
 */
import type { PackCell } from "../../../res/ui/VQSeason";
import type { ItemPair } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { PassState } from "./rules";

/** A day's gift: what comes beside its first thing is told in words. */
export function showPack(
  cell: PackCell,
  title: string,
  [first, ...others]: readonly ItemPair[],
  state: PassState,
  onClaim: () => unknown,
): void {
  const isDue = state === PassState.CanReceive;
  cell.m_title.text = title;
  cell.m_c1.selectedIndex = { 0: 0, 1: 1, 2: 2 }[state];
  cell.m_item.showTips = cell.m_item.stopPropagation = !isDue;
  // A gift without items leaves first undefined, and spreading that would throw.
  if (first) cell.m_item.setData(...first);
  cell.m_item.m_state.selectedPage = state === PassState.Recevied ? "claimed" : "normal";
  cell.m_item.m_select.visible = isDue;
  cell.m_extra.text = others
    .map(([key, count]) => `${ItemMgr.getItemName(key)}×${count}`)
    .join("、");
  cell.m_red.visible = isDue;
  cell.setClick(isDue ? onClaim : null);
}
