import { type Callback, type Controller, runCallback, type UIButton } from "../../../../../engine";
import { enter, motions } from "../../../../res/ui/VQCommon";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";

export type GatedButton = UIButton & { m_ctr_lock: Controller };

/** A closed function's button is grey under its lock, and still takes the tap that tells why. */
export function showGate(button: GatedButton, open: boolean): void {
  const wasLocked = button.grayed;
  button.m_ctr_lock.selectedIndex = Number(open);
  button.grayed = !open;
  if (open && wasLocked) enter([button], motions.reward);
}

/** Announces a new function as its row asks; after that the node shows it as open. */
export function playOpening(
  node: { setOpenState(id: number, open: boolean): void; readonly destroyed: boolean },
  id: number,
  callback?: Callback | null,
): void {
  VQFunctionOpenMgr.ins.showOpening(id, () => {
    if (!node.destroyed) node.setOpenState(id, true);
    runCallback(callback);
  });
}
