/*
 * Offers the deputy weapons for the slot it was opened for, narrowed down by suit. Each refresh
 * draws the worn weapon, the suit filters, the candidates and the worn suits in turn; choosing a
 * candidate sends the request and closes the panel.
 */
import { AntiqueType } from "../../../message/enums";
import { UI_VQMagicWeaponChooseDeputyView } from "../../../res/ui/VQMagicWeapon/screens";
import "./VQMagicSuitInfoList";
import { VQMagicWeaponMgr } from "./VQMagicWeaponMgr";
import { fitsSuit, suitFilters } from "./weaponLook";
import { WeaponChooser } from "./WeaponChooser";

/** Puts a weapon into a deputy slot. */
export class VQMagicWeaponChooseDeputyView extends WeaponChooser<UI_VQMagicWeaponChooseDeputyView> {
  static override ui = UI_VQMagicWeaponChooseDeputyView;
  protected readonly type = AntiqueType.Deputy;

  /** 0 is every suit. */
  private _selectSuitId = 0;

  refresh(): void {
    const { m_part1: part, m_empty, m_list_suitCount } = this.ui;
    part.m_usedOne.selectedIndex = Number(this.wornId > 0);
    this.showUsed(part.m_item_used);
    const filters = suitFilters(VQMagicWeaponMgr.getMagicWeaponArr(this.type));
    // The kept suit may no longer be among the filters. Falling back to 0 keeps the list from
    // being narrowed by a choice that no cell shows.
    if (!filters.some(([suit]) => suit === this._selectSuitId)) this._selectSuitId = 0;
    this.showFilters(
      part.m_list_select,
      filters,
      false,
      this._selectSuitId,
      (key) => (this._selectSuitId = key),
    );
    const ids = this.candidates((id) => fitsSuit(id, this._selectSuitId));
    m_empty.selectedIndex = Number(ids.length === 0);
    part.m_list_canUse.setData(ids, (id, cell) => {
      this.showCandidate(id, cell);
      cell.setClick(() => {
        // Only the weapon and the slot's index are sent here; the panel does not wait for an
        // answer before it closes.
        VQMagicWeaponMgr.ins.sendEquipMagicWeapon(id, this._selectIndex);
        this.close();
      });
    });
    m_list_suitCount.show();
  }

  override onAwake(): void {
    this.ui.m_btn_gogogo.onClick(this, this.goAndFind);
  }
}
