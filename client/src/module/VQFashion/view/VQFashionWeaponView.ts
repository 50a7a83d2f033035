/*
 * Lists the weapons that suit the player and shows the selected one in the hero's hand. Changing
 * the weapon only swaps a slot on the standing skeleton, while other clothes need a new hero. So
 * refresh ends in dressHero, which compares the clothes and, after a load, calls refreshSp to put
 * the weapon back in.
 */
import type { Skeleton } from "../../../../../engine";
import { FashionPropType } from "../../../../message/enums";
import { UI_VQFashionWeaponView } from "../../../../res/ui/VQFashion";
import { DC } from "../../../manager/DataCenter";
import { SpineSlotChangeMgr } from "../../../manager/SpineSlotChangeMgr";
import { VQWeaponAppearanceTbl } from "../../../tbl";
import { VQResUrlEm } from "../../../VQDefines";
import { ItemMgr } from "../../item/ItemMgr";
import type { LookRow } from "../rules/looks";
import { FashionPage } from "../VQFashionMainCtrl";
import { showLook, turnTo } from "./heroStage";
import { LookPage } from "./LookPage";

/** The weapons' looks, in the hero's hand. */
export class VQFashionWeaponView extends LookPage {
  static override ui = UI_VQFashionWeaponView;

  protected readonly kind = FashionPropType.Weapon;
  protected readonly page = FashionPage.Weapon;
  protected readonly clickWords = "点击武器时装";
  private _sk: Skeleton | undefined = undefined;
  private angle = 0;
  /** What the hero on the stage was built from. */
  private clothes = "";

  /**
   * The page of m_c1 plus 1 is the fashion type, and gender 0 suits both sexes.
   */
  get weapons(): VQWeaponAppearanceTbl[] {
    const type = this.ui.m_c1.selectedIndex + 1;
    return VQWeaponAppearanceTbl.getAllCfg().filter(
      ({ gender, fashion_type }) =>
        (gender === 0 || gender === DC.selfVo.sex) && fashion_type === type,
    );
  }

  protected get looks(): readonly LookRow[] {
    return this.weapons;
  }

  onViewChange(): void {
    this.angle = 1 - this.angle;
    turnTo(this._sk, this.angle);
  }

  refreshSp(): void {
    const { _sk: hero, angle } = this;
    // The first hero may still be loading, or the old one may be gone. Nothing is lost by
    // returning, as dressHero calls this again once a hero has come.
    if (this.destroyed || !hero || hero.destroyed) return;
    const row = VQWeaponAppearanceTbl.getCfg(this.selectId);
    if (row)
      SpineSlotChangeMgr.changeSpineSlot(
        hero,
        VQResUrlEm.weaponSlotResUrl,
        row.slotsName,
        row.slotRes,
      );
    // Uses the present angle, so a turn made while the hero was loading still takes effect.
    turnTo(hero, angle);
  }

  override refresh(): void {
    super.refresh();
    this.dressHero();
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.makeFullScreen();
    this.ui.m_btn_change.onClick(this, this.onViewChange);
    this.ui.m_btn_closet.visible = false;
  }

  protected override pictureOf(row: LookRow): string {
    return ItemMgr.getItemIcon(row.id);
  }

  /** Anew only in other clothes, which he may have put on under another tab. */
  private dressHero(): void {
    const { sex, skinCloth, skinWing, job } = DC.selfVo;
    // The weapon is left out on purpose of this key, since it is swapped without a new hero. Sex
    // 1, cloth 20, wing 0 and job 3 give "1,20,0,3"; the commas make it differ from the initial
    // "", so the first refresh always loads.
    const clothes = [sex, skinCloth, skinWing, job].join();
    if (clothes === this.clothes) return;
    // Noted before the load, so that another refresh in the meantime does not start a second one.
    this.clothes = clothes;
    void showLook(this.ui.m_container, {}, this.angle).then((hero) => {
      if (hero) this._sk = hero;
      this.refreshSp();
    });
  }
}
