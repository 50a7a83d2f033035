import { NodeEvent, type Pointer } from "../../../../engine";
import type { VQMagicWeaponMainView } from "./VQMagicWeaponMainView";
import type { VQMagicWeaponSlot } from "./VQMagicWeaponSlot";

const CARRY_SLOP = 24; // a thumb drifts less in an honest tap

/** Lets a worn weapon be carried into another open slot of its kind: the two change places. */
export function carrySlots(
  owner: VQMagicWeaponMainView,
  slots: readonly VQMagicWeaponSlot[],
  swap: (from: number, to: number) => void,
): void {
  const under = ({ stageX, stageY }: Pointer) =>
    slots.findIndex((slot) => {
      const { x, y } = slot.globalToLocal(stageX, stageY);
      return x >= 0 && y >= 0 && x <= slot.width && y <= slot.height;
    });
  slots.forEach((slot, from) =>
    slot.on(NodeEvent.DOWN, owner, (press: Pointer) => {
      if (slot.m_state.selectedPage !== "worn") return;
      let isCarried = false;
      press.follow(
        owner,
        (finger) => {
          isCarried ||= Math.hypot(finger.movedX, finger.movedY) >= CARRY_SLOP;
          if (!isCarried) return;
          finger.cancelClick();
          slot.sortingOrder = 1;
          slot.m_slot.set({ offsetX: finger.movedX, offsetY: finger.movedY });
        },
        (finger, isLost) => {
          slot.sortingOrder = 0;
          slot.m_slot.set({ offsetX: 0, offsetY: 0 });
          // Another window may have come over the slots meanwhile.
          const isOver = isCarried && !isLost && owner.ui.contains(finger.target);
          const to = isOver ? under(finger) : -1;
          if (to >= 0 && to !== from && slots[to].m_state.selectedPage !== "locked") swap(from, to);
        },
      );
    }),
  );
}
