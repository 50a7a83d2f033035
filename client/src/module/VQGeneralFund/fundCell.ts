/*
 * Draws one reward cell of a fund row, or hides it when the row has nothing on that track.
 */
import type { FundCell } from "../../../res/ui/VQGeneralFund";
import type { ItemPair } from "../../tbl";
import { FundState } from "./rules";

/** Shows a row's reward on one track. What is locked by the purchase has a padlock. */
export function showFundCell(
  cell: FundCell,
  reward: readonly ItemPair[] | null | undefined,
  { state, isLocked = false }: { state: FundState; isLocked?: boolean },
  onTap: () => void,
): void {
  const [pair] = reward ?? [];
  cell.visible = Boolean(pair);
  if (!pair) return;
  const isDue = state === FundState.CanReceive;
  // The state's number is the page index, so the order of FundState must match the pages.
  cell.m_state.selectedIndex = state;
  cell.m_red.visible = isDue;
  cell.m_item.showTips = !isDue;
  // A due item lets the tap through to the cell, where onTap claims it.
  cell.m_item.stopPropagation = !isDue;
  cell.m_item.setData(...pair);
  const page = state === FundState.Received ? "claimed" : isLocked ? "locked" : "normal";
  cell.m_item.m_state.selectedPage = page;
  cell.setClick(onTap);
}
