/*
 * Shows the two skills in use, a list of those the player's looks teach, and the hero on a stage.
 * The page of m_style filters the list, and refresh reads DC.selfVo anew, so no copy of the skills
 * is kept here. A tap on a slot changes the filter and refreshes; a tap on a cell's button hands
 * the look to VQFashionCtr. The hero loads apart from all this and is kept only to be turned.
 */
import type { Skeleton } from "../../../../../engine";
import { FashionPropType, SkillPos } from "../../../../message/enums";
import { type SkillUseItem, UI_VQFashionSkillView } from "../../../../res/ui/VQFashion";
import { signURL } from "../../../../res/ui/VQCommon";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { SpineSlotChangeMgr } from "../../../manager/SpineSlotChangeMgr";
import { VQSkillClientTbl, VQWeaponAppearanceTbl } from "../../../tbl";
import { VQResUrlEm } from "../../../VQDefines";
import { PetCatalogue } from "../../VQPet/PetCatalogue";
import { VQRoleFateCtr } from "../../VQRoleFate/VQRoleFateCtr";
import { skillOf } from "../lookStates";
import { VQFashionCtr } from "../VQFashionCtr";
import { ANGLES, showLook, turnTo } from "./heroStage";
import { loadBgEffect } from "./loadBgEffect";

const { Hero, Weapon } = FashionPropType;
/** The pages of `m_style`. */
const Style = { All: 0, Weapon: 1, Clothes: 2 };
/** By style: whose skills are missing. */
const TEACHERS = ["外观", "武器", "衣装"];

interface LookSkill {
  kind: FashionPropType;
  id: number;
  star: number;
  skill: number;
}

/** The skills that looks have taught the hero. He takes one of the weapons' and one of the clothes'. */
export class VQFashionSkillView extends FUIBase<UI_VQFashionSkillView> {
  static override ui = UI_VQFashionSkillView;
  override blockOther = true;
  protected override readonly follows = [EventName.VQ_FASHION_DATA_CHANGED];

  readonly _ani = ANGLES;
  private hero: Skeleton | undefined = undefined;

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { ui } = this;
    // A slot without a skill shows the plus sign, so an icon left from an earlier refresh does not
    // stay.
    for (const [slot, pos] of [
      [ui.m_wSkill, SkillPos.Skill12],
      [ui.m_dfSkill, SkillPos.Skill13],
    ] as const) {
      const used = VQRoleFateCtr.ins.getSkillByType(pos);
      slot.m_icon.url = used ? PetCatalogue.parseSkillIcon(used.id) : signURL("plus");
    }
    const skills = this.skills;
    ui.m_list.setData(skills, (_, cell, index) => this.onListRender(index, cell));
    ui.m_isEmpty.selectedIndex = Number(skills.length === 0);
    ui.m_empty.m_title.text = `还没有${TEACHERS[ui.m_style.selectedIndex]}教过你本事`;
    ui.m_list.visible = skills.length > 0;
  }

  onListRender(index: number, cell: SkillUseItem): void {
    // The getter builds the list again for each cell. The index fits because the order is the same
    // as in refresh, as long as neither m_style nor the looks have changed in between.
    const { kind, id, star, skill } = this.skills[index];
    // In use means that skillArr has this very skill with equip 1; owning it is not enough.
    // Exactly one of the two buttons is visible.
    const isUsed = DC.selfVo.skillArr.some((one) => one.id === skill && one.equip === 1);
    cell.title = VQSkillClientTbl.getCfg(skill)?.name ?? "";
    cell.icon = PetCatalogue.parseSkillIcon(skill);
    cell.m_list_star.value = star;
    cell.m_des.text = PetCatalogue.parseSkillDesc(skill, star);
    cell.m_putOn.visible = !isUsed;
    cell.m_putOff.visible = isUsed;
    // Both buttons make the same call, with the look's id and kind and not the skill's id. While
    // the controller's time lock is on, a tap does nothing.
    for (const button of [cell.m_putOn, cell.m_putOff])
      button.setClick(
        () => VQFashionCtr.ins.time.isLock || VQFashionCtr.ins.fashionSkill(id, kind),
      );
  }

  loadBgEffect(path: string): Promise<void> {
    return loadBgEffect(path, this.ui.m_effect_bg);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    ui.m_img_bg.url = "ui://VQHeadTitleRes/head1";
    // Not awaited, so the buttons below are bound while the hero still loads; turnTo puts up with
    // a missing hero.
    void this.showRole();
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_change.onClick(this, () => {
      // Flips between 0 and 1, which are also the indexes into ANGLES: front and behind.
      ui.m_c1.selectedIndex = 1 - ui.m_c1.selectedIndex;
      turnTo(this.hero, ui.m_c1.selectedIndex);
    });
    ui.m_wSkill.onClick(this, () => this.choose(Style.Weapon));
    ui.m_dfSkill.onClick(this, () => this.choose(Style.Clothes));
  }

  override onEnable(): void {
    this.refresh();
  }

  private get skills(): LookSkill[] {
    const style = this.ui.m_style.selectedIndex;
    const { dic, dicW } = DC.selfVo.vq_dfData;
    // A look that teaches nothing at its present star gives an empty array, which flatMap drops.
    const taught = (kind: FashionPropType, looks: typeof dic) =>
      Object.values(looks).flatMap(({ cfgId: id, star }): LookSkill[] => {
        const skill = skillOf(kind, id, star);
        return skill ? [{ kind, id, star, skill }] : [];
      });
    // Weapons come before clothes. Style 0 gives both, 1 leaves out the clothes and 2 leaves out
    // the weapons.
    return [
      ...(style === Style.Clothes ? [] : taught(Weapon, dicW)),
      ...(style === Style.Weapon ? [] : taught(Hero, dic)),
    ];
  }

  private choose(style: number): void {
    const { m_style } = this.ui;
    // Tapping the slot whose filter is already on goes back to all: from page 1, choose(1) gives 0
    // and choose(2) gives 2.
    m_style.selectedIndex = m_style.selectedIndex === style ? Style.All : style;
    this.refresh();
  }

  private async showRole(): Promise<void> {
    const { ui } = this;
    this.hero = await showLook(ui.m_container, {}, ui.m_c1.selectedIndex);
    const row = VQWeaponAppearanceTbl.getCfg(DC.selfVo.jobW);
    // The panel may have been destroyed during the wait, the hero may not have come, or jobW may
    // have no row. In each case the weapon slot is left alone.
    if (this.destroyed || !this.hero || !row) return;
    SpineSlotChangeMgr.changeSpineSlot(
      this.hero,
      VQResUrlEm.weaponSlotResUrl,
      row.slotsName,
      row.slotRes,
    );
  }
}
