/*
 * Draws one weapon slot from the player's data and gathers a hall's slot components by their
 * names. `show` finds the slot record by type and index, and takes the page, level, star, icon and
 * mark from it and from the manager. The `bind` call at module level ties the class to its package
 * component, and the `instanceof` test in `collectSlots` lets just such slots through.
 */
import type { UIComponent } from "../../../../engine";
import type { AntiqueType } from "../../../message/enums";
import { UI_MagicWeaponSlot } from "../../../res/ui/VQMagicWeapon/parts";
import { DC } from "../../manager/DataCenter";
import { slotGrades, slotsOf } from "./rules/slots";
import { VQMagicWeaponMgr } from "./VQMagicWeaponMgr";

/** More than any hall has. */
const MOST_SLOTS = 66;

/** One slot of the player's: shut, empty, or with its weapon. */
export class VQMagicWeaponSlot extends UI_MagicWeaponSlot.Base {
  show(type: AntiqueType, index: number): void {
    const mgr = VQMagicWeaponMgr.ins;
    const weapons = DC.selfVo.vq_antique;
    const slot = slotsOf(weapons, type)[index];
    // A missing record and an empty slot both come out as 0, which every lookup below takes for no
    // weapon.
    const id = slot?.antiqueId ?? 0;
    const isOpen = mgr.checkSlotUnlockByTypeIndex(type, index);
    // A worn weapon decides before the lock is looked at.
    this.m_state.selectedPage = id ? "worn" : isOpen ? "empty" : "locked";
    this.m_need.text = `${slotGrades(type)[index] ?? 0}级`;
    const star = weapons.antiquesStar[id] ?? 0;
    const isSmall = this.m_size.selectedIndex === 1;
    this.m_lv.set({
      title: `${slot?.level ?? 1}级${isSmall ? "" : ` ${star}星`}`,
      visible: Boolean(id),
    });
    this.m_title.text = VQMagicWeaponMgr.getCfg(id)?.name ?? "";
    this.m_icon.url = id ? VQMagicWeaponMgr.getIcon(id) : "";
    this.m_light.quality = VQMagicWeaponMgr.getQuality(id);
    // The replace check is compared with `false` itself, so another falsy answer such as 0 would
    // still light the mark.
    this.m_red.improves =
      isOpen && (mgr.canLvUp(type, index) || mgr.checkOnePosCanReplace(type, index) !== false);
  }
}

UI_MagicWeaponSlot.bind(VQMagicWeaponSlot);

/** The package sets how many slots a hall has. They are numbered without a gap. */
export function collectSlots(
  hall: UIComponent,
): [main: VQMagicWeaponSlot[], deputy: VQMagicWeaponSlot[]] {
  const slots: [VQMagicWeaponSlot[], VQMagicWeaponSlot[]] = [[], []];
  for (let index = 0; index < MOST_SLOTS; index++) {
    const found = [`lbBig${index}`, `lb${index}`].map((name) => hall.getChild(name));
    // One of the two names is enough to go on; the first number with neither ends the search.
    if (!found.some(Boolean)) break;
    found.forEach((slot, kind) => slot instanceof VQMagicWeaponSlot && slots[kind].push(slot));
  }
  return slots;
}
