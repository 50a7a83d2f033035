/*
 * Fills one activity row from a goal, using state to pick both the row's page and the form of its
 * button.
 */
import type { ActivityRow } from "../../../res/ui/VQActivity";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { PassState } from "./rules";

export interface Goal {
  title: string;
  note: string;
  have: number;
  need: number;
  /** A `PassState`. */
  state: number;
}

/** A goal on the rows that tasks share. */
export function showGoal(cell: ActivityRow, { title, note, have, need, state }: Goal): void {
  // state indexes this list and forms alike, so both must keep the order of PassState.
  const pages = ["open", "fresh", "done"] as const;
  cell.m_state.selectedPage = pages[state];
  cell.m_title.text = title.replace("{0}", String(need));
  cell.m_note.set({ text: note, visible: note !== "" });
  // Progress past the goal is capped: 12 of 10 fills the bar at 10.
  cell.m_bar.set({ visible: true, max: need, value: Math.min(have, need) });
  cell.m_cost.visible = false;
  const forms = [PurchaseForm.Goto, PurchaseForm.Receive, PurchaseForm.Received];
  cell.m_btn.setType(forms[state]);
  cell.m_btn.setRedVisible(state === PassState.CanReceive);
}
