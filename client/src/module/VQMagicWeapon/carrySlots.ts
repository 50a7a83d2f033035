/*
 * Lets the player drag a worn weapon from one slot to another and reports the pair of indexes
 * through `swap`. Each slot listens for a press and hands it to `liftOut`, which drives the
 * lifting, carrying and dropping. Only the picture inside the slot moves, so the slots themselves
 * stay where `under` looks for them.
 */
import { NodeEvent, type Pointer } from "../../../../engine";
import { liftOut } from "../../tools/liftOut";
import type { VQMagicWeaponMainView } from "./VQMagicWeaponMainView";
import type { VQMagicWeaponSlot } from "./VQMagicWeaponSlot";

/** Lets a worn weapon be carried into another open slot of its kind: the two change places. */
export function carrySlots(
  owner: VQMagicWeaponMainView,
  slots: readonly VQMagicWeaponSlot[],
  swap: (from: number, to: number) => void,
): void {
  const under = ({ stageX, stageY }: Pointer) =>
    slots.findIndex((slot) => {
      const { x, y } = slot.globalToLocal(stageX, stageY);
      // The edges belong to the slot. Where two slots meet, the first in the list wins, and a
      // point outside all of them gives -1.
      return x >= 0 && y >= 0 && x <= slot.width && y <= slot.height;
    });
  slots.forEach((slot, from) =>
    slot.on(NodeEvent.DOWN, owner, (press: Pointer) => {
      // Asked at each press, as the page can change after the listeners are set.
      if (slot.m_state.selectedPage !== "worn") return;
      const putBack = () => {
        slot.sortingOrder = 0;
        slot.m_slot.set({ offsetX: 0, offsetY: 0 });
      };
      liftOut(owner, press, {
        place: slot,
        lift: () => {
          // Lifts the slot above its neighbours, so that the carried picture is not drawn beneath
          // them.
          slot.sortingOrder = 1;
          return true;
        },
        carry: ({ movedX, movedY }) => slot.m_slot.set({ offsetX: movedX, offsetY: movedY }),
        drop: (finger) => {
          putBack();
          // Another window may have come over the slots meanwhile.
          const to = owner.ui.contains(finger.target) ? under(finger) : -1;
          // An empty slot is a valid goal, while a locked one or the slot it came from leaves all
          // as it was.
          if (to >= 0 && to !== from && slots[to].m_state.selectedPage !== "locked") swap(from, to);
        },
        putBack,
      });
    }),
  );
}
