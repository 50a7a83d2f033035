import type { DisplayNode } from "../../../../engine";
import { UIAniEm } from "../../Enum";
import { ResManager } from "../../manager/ResManager";
import { SpineSlotChangeMgr } from "../../manager/SpineSlotChangeMgr";
import { showSK, type WeaponSlots } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";

/** Stands a hero on the holder. One that does not load leaves the holder as it is. */
export async function createSpine(
  url: string,
  { slotsName, slotRes }: WeaponSlots,
  holder: DisplayNode,
  scale = 1,
): Promise<void> {
  const templet = await ResManager.loadSpine(url);
  if (!templet) return;
  const hero = await showSK(url, holder, { templet, aniMode: 1, scale, aniName: UIAniEm.Idle2 });
  if (hero)
    SpineSlotChangeMgr.changeSpineSlot(hero, VQResUrlEm.weaponSlotResUrl, slotsName, slotRes);
}
