/*
 * Lists the bonds of the table with their effects and the pets they need, sums up what the working
 * bonds give, and lets the player activate new ones with one button. The view keeps no state of
 * its own: redraw works everything out anew from PetMgr, the held pets and the tables. The order
 * of the rows and the page that each shows come from the same grouping, so they cannot disagree.
 * The button's request names no bonds.
 */
import { eCmdType } from "../../../message/commands";
import { type BondRow, UI_VQPetBondView } from "../../../res/ui/VQPetBag";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQPetBondTbl, VQPetTbl, VQPropTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { PET_CHANGES } from "../VQPet/petChanges";
import { PetMgr } from "../VQPet/PetMgr";
import { bondProps, bondsAtWork } from "../VQPet/rules/bonds";
import { qualityOf } from "../VQPet/rules/compose";

/** The bonds between breeds: those to form first, then those formed, then the nearest of the rest. */
export class VQPetBondView extends FUIBase<UI_VQPetBondView> {
  static override ui = UI_VQPetBondView;

  protected override readonly follows = PET_CHANGES;

  override onAwake(): void {
    this.ui.m_btn_active.onClick(this, this.onActivate);
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const { bondIds } = PetMgr.inst;
    const lineup = PetMgr.getLineupPets();
    const fresh = PetMgr.inst.getNewBonds();
    const best = PetMgr.getBreedMaxQuality(Object.values(DC.deputyDic));
    const has = (breed: number, quality: number) =>
      qualityOf(best.get(breed) ?? { cfgId: 0 }) >= quality;
    // Counts the needs that the player's best pet of the breed does not meet. A need is a breed
    // and a least quality, so a bond of three needs with one met gives 2.
    const lacking = ({ condition }: VQPetBondTbl) =>
      condition.filter((need) => !has(...need)).length;
    const all = VQPetBondTbl.getAllCfg();
    // In the order of the row's pages.
    const groups = [
      fresh,
      bondsAtWork(bondIds, lineup),
      all.filter(({ id }) => bondIds.includes(id)),
      all,
    ];
    // The first group that holds the bond wins: one that is formed and also at work gets 1, not 2.
    // `all` stands last, so no bond ends up with -1.
    const pageOf = (bond: VQPetBondTbl) => groups.findIndex((group) => group.includes(bond));
    // The page decides first, and the count of unmet needs only between bonds of one page.
    const bonds = all.toSorted((a, b) => pageOf(a) - pageOf(b) || lacking(a) - lacking(b));

    ui.m_list.setData(bonds, (bond, cell) => {
      cell.m_state.selectedIndex = pageOf(bond);
      showBond(cell, bond, has);
    });
    const gains = bondProps(bondIds, lineup).map((gain) => VQPropTbl.getDesc([gain]));
    ui.m_total.setData(gains.length > 0 ? gains : ["集齐灵兽，全队都会变强"], (gain, cell) => {
      cell.m_title.text = gain;
    });
    // Grey is a hint only: onActivate still answers a tap when there is nothing new.
    ui.m_btn_active.grayed = fresh.length === 0;
    ui.m_btn_active.m_red.visible = fresh.length > 0;
  }

  private onActivate(): void {
    if (PetMgr.inst.getNewBonds().length === 0) FloatEffect.upItems("还没有可以激活的共鸣");
    else ask(this, eCmdType.petBond, {}, () => FloatEffect.upItems("共鸣已激活"));
  }
}

function showBond(
  row: BondRow,
  bond: VQPetBondTbl,
  has: (breed: number, quality: number) => boolean,
): void {
  row.m_prop.text = VQPropTbl.getDesc(bond.prop);
  row.m_desc.text = bond.prop2Des;
  row.m_pets.setData(bond.condition, ([breed, quality], cell) => {
    // Looks up the kind of pet in the table, whether or not the player owns one; 0 when no entry
    // has this breed and quality.
    const cfgId =
      VQPetTbl.ARRAY.find((pet) => pet.breed === breed && pet.quality === quality)?.id ?? 0;
    cell.setData({ cfgId });
    cell.m_cell.m_state.selectedPage = has(breed, quality) ? "normal" : "locked";
    cell.setClick(() => PetMgr.openPetPreview(cfgId));
  });
}
