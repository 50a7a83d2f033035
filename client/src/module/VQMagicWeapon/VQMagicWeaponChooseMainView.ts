/*
 * Offers the main weapons for the slot it was opened for, narrowed down by element. Unlike the
 * chooser for deputy slots it keeps its filter in a controller of the UI and stays open after a
 * choice, so its refresh has to show the newly worn weapon as well.
 */
import { AntiqueType } from "../../../message/enums";
import { UI_VQMagicWeaponChooseMainView } from "../../../res/ui/VQMagicWeapon/screens";
import "./VQMagicSuitInfoList";
import { VQMagicWeaponMgr } from "./VQMagicWeaponMgr";
import { elementFilters, fitsElement } from "./weaponLook";
import { WeaponChooser } from "./WeaponChooser";

/** Puts a weapon into a main slot. It stays open, so that the player can compare. */
export class VQMagicWeaponChooseMainView extends WeaponChooser<UI_VQMagicWeaponChooseMainView> {
  static override ui = UI_VQMagicWeaponChooseMainView;
  protected readonly type = AntiqueType.Main;

  refresh(): void {
    const { m_part1: part, m_list_suitCount } = this.ui;
    const { m_bottomComp: bottom } = part;
    // This controller is the only place where the chosen element is kept: its index is both the
    // filter's key and what `fitsElement` is asked with.
    const element = bottom.m_selectElement;
    part.m_usedOne.selectedIndex = Number(this.wornId > 0);
    this.showUsed(part.m_item_used);
    this.showFilters(
      bottom.m_selectTypes,
      elementFilters(),
      true,
      element.selectedIndex,
      (key) => (element.selectedIndex = key),
    );
    const ids = this.candidates((id) => fitsElement(id, element.selectedIndex));
    part.m_empty.selectedIndex = Number(ids.length === 0);
    bottom.m_list_canUse.setData(ids, (id, cell) => {
      this.showCandidate(id, cell);
      // The slot's index is read at the tap, and nothing is redrawn here after sending.
      cell.setClick(() => VQMagicWeaponMgr.ins.sendEquipMagicWeapon(id, this._selectIndex));
    });
    m_list_suitCount.show();
  }

  override onAwake(): void {
    this.ui.m_btn_gogogo.onClick(this, this.goAndFind);
  }
}
