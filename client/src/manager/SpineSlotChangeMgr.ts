import type { Skeleton } from "../../../engine";

export class SpineSlotChangeMgr {
  /** Puts each picture of a folder into the slot at the same position; no name empties the slot. */
  static changeSpineSlot(
    spine: Skeleton | null | undefined,
    folder: string,
    slotNames: readonly string[],
    pictureNames: readonly (string | number)[],
  ): void {
    slotNames.forEach((slot, i) => {
      const name = pictureNames[i] ?? "";
      spine?.setSlot(slot, name === "" ? "" : `${folder}${name}`);
    });
  }
}
