import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { SLOT_KINDS, slotGrades } from "./rules/slots";
import { VQMagicWeaponMgr } from "./VQMagicWeaponMgr";

/**
 * A slot that can be raised or filled better, a weapon that can gain a star, a weapon in fragments, and
 * doubles, which wait for the bag to be opened.
 */
export class VQMagicWeaponRedData extends VQReddotData {
  protected override readonly triggers = [
    EventName.UPDATE_BAG,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.VQ_ROLE_GRADE_CHANGED,
    EventName.VQ_MAGIC_WEAPON_ADD,
    EventName.VQ_MAGIC_WEAPON_FORMATION,
    EventName.VQ_MAGIC_WEAPON_LVUP,
    EventName.VQ_MAGIC_WEAPON_ONE_KEY_LVUP,
    EventName.VQ_MAGIC_WEAPON_STARUP,
    EventName.VQ_MAGIC_TUJIAN,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const mgr = VQMagicWeaponMgr.ins;
    const hasBetter = SLOT_KINDS.some((type) =>
      slotGrades(type).some((_, index) => mgr.checkOnePosCanReplace(type, index) !== false),
    );
    this.setCount(VQReddotConst.magicWeaponSlot, hasBetter || mgr.checkLvUp());
    // The bag's tab of a kind opens with its first slot.
    const hasUse = SLOT_KINDS.some(
      (type) =>
        mgr.checkSlotUnlockByTypeIndex(type, 0) &&
        (mgr.checkStarUp(type) || mgr.checkCompose(type)),
    );
    const calls = hasUse || mgr.firstDouble > 0 || mgr.checkTujianCanLvUp();
    this.setCount(VQReddotConst.magicWeaponBag, calls);
  }
}
