/*
 * Fills a reward card from an `OwnCard`: a single `isPaid` flag sets both the card's controller
 * and the state of each prize cell, so the two agree, and `markOdds` gets each prize's rate.
 */
import type { Controller, UIList } from "../../../../engine";
import type { VQItem } from "../item/VQItem";
import { markOdds } from "../VQTeam/markOdds";
import type { OwnCard } from "../VQTeam/ownCard";

/** Ticked off where he has had it today. */
export function showCard(
  ui: { m_isPaid: Controller },
  list: UIList<VQItem>,
  { prizes, isPaid }: OwnCard,
): void {
  ui.m_isPaid.selectedIndex = Number(isPaid);
  list.setData(prizes, ([item, count, rate], cell) => {
    cell.setData(item, count);
    markOdds(cell, rate);
    cell.m_state.selectedPage = isPaid ? "claimed" : "normal";
  });
}
