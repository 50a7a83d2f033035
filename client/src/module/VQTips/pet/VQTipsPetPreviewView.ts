/*
 * Draws one pet's card: figure, name, power, tags, skills, short properties, passives, kind and
 * story. onAwake wires the taps and list renderers; onEnable then picks the page and hands pet and
 * owner to refresh, which looks up the pet's table row and fills the window, or closes it if there
 * is no row. The renderers read the row and skill ids that refresh has stored, so both must be set
 * before a list gets its item count.
 */
import { itemURL } from "../../../../../engine";
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import type { SharedUserData } from "../../../../message/game/OtherDataGS2C";
import type { PetTag, SkillCell } from "../../../../res/ui/VQPet";
import { UI_VQTipsPetPreviewView } from "../../../../res/ui/VQPetDesc";
import { enumWindowAniType, FUIBase } from "../../../manager/FGUI";
import { VQPetTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { showOnStage } from "../../VQPet/petFigure";
import {
  openSkillTip,
  SHOWN_PROPS,
  showPassives,
  showPlaque,
  showShortProps,
  showSkill,
  showTag,
} from "../../VQPet/petLists";
import { PetMgr, PetShowType } from "../../VQPet/PetMgr";
import { SKILLS_GROUND } from "../../VQPetDesc/VQPetDesc";
import { PET_WONDER } from "../../VQGuildWonder/rules/petRaise";
import { hasPetWonder, wonderBonus } from "../../VQPetDesc/wonderBonus";
import { arr2Prop, propWithWonderSkillAddValue } from "../../VQProp/attributes";
import { petProps } from "../../VQProp/fightProps";
import { unitPower } from "../../VQProp/power";

type Args = [pet: DeputyGS2C, owner?: SharedUserData | null, type?: PetShowType];

/** A kind of pet at its top level, or another player's pet. */
export class VQTipsPetPreviewView extends FUIBase<UI_VQTipsPetPreviewView> {
  static override ui = UI_VQTipsPetPreviewView;
  override blockOther = true;
  override closesOnMask = true;

  readonly showProp = SHOWN_PROPS;

  private row: VQPetTbl | undefined;
  private skills: number[] = [];

  tagItemRender(index: number, cell: PetTag): void {
    showTag(cell, this.row?.tag_names?.[index] ?? "", (name) =>
      itemURL("VQCommon", `petTag_${name}`),
    );
  }

  onListSkillRender(index: number, cell: SkillCell): void {
    const skillId = this.skills[index];
    // Only the last skill of a special pet is flagged, counted after refresh has dropped ids of 0:
    // from [11, 0, 12] the list keeps 11 and 12, and index 1 gets the flag.
    showSkill(cell, skillId, Boolean(this.row?.if_special) && index === this.skills.length - 1);
    cell.setClick(() => this.onLink(skillId, 0, 0));
  }

  onLink(skillId: number, lv: number, style = 0): void {
    console.log("skill", skillId);
    openSkillTip(skillId, lv, style, false);
  }

  closePanel(): void {
    this.close(true, enumWindowAniType.Scale);
  }

  override onClosePanel(): void {
    this.closePanel();
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_back.onClick(this, this.closePanel);
    ui.m_bg.url = SKILLS_GROUND;
    ui.m_list_tag.itemRenderer = (index, cell) => this.tagItemRender(index, cell);
    ui.m_list_skill.itemRenderer = (index, cell) => this.onListSkillRender(index, cell);
  }

  override onEnable([pet, owner, type]: Args): void {
    // Tested as a number and not for truth, so that a type of 0 is kept. The page must be set
    // before refresh, which reads it back to decide on the guild's bonus.
    this.ui.m_c2.selectedIndex = typeof type === "number" ? type : PetShowType.Preview;
    this.refresh(pet, owner ?? undefined);
  }

  /** Without its owner a pet has only what is its own. */
  private refresh(pet: DeputyGS2C, owner: SharedUserData | undefined): void {
    const { ui } = this;
    const row = (this.row = VQPetTbl.getCfg(pet.cfgId));
    if (!row) return this.close();
    const talents = owner?.userPetTaletData;
    const props = petProps(pet, owner?.propFight1 ?? {}, owner);
    // Without an owner the pet's own combatPower is shown, unless that is 0 or absent. Otherwise
    // the power is worked out from props, before the guild's bonus is applied below, so the bonus
    // does not count in it.
    const power =
      (!owner && pet.combatPower) || unitPower(arr2Prop(props), owner?.shipGrade ?? pet.lv);
    // Only the player's own guild is known.
    const isFavoured = ui.m_c2.selectedIndex === PetShowType.Preview && hasPetWonder();
    const wonder = VQGuildMgr.ins.getWonderSkillCfg(PET_WONDER.type, PET_WONDER.lv);
    // The result is not taken, so the bonus has to land in props itself, which the short list
    // further down shows. It is 0 on every page but Preview.
    propWithWonderSkillAddValue(props, isFavoured ? wonderBonus(wonder, pet.lv) : 0);

    void showOnStage(ui, row, talents);
    showPlaque(ui.m_name, row, PetMgr.getPetName(row.id, talents), pet.lv);
    ui.m_power.text = `战力 ${StringUtils.convertNum(power)}`;
    ui.m_list_tag.numItems = row.tag_names?.length ?? 0;
    this.skills = row.getSkills().filter((id) => id > 0);
    ui.m_list_skill.numItems = this.skills.length;
    showShortProps(ui.m_list_propShort, props, this.showProp);
    showPassives(ui, row, (...link) => this.onLink(...link));
    ui.m_kind.text = PetMgr.getPetTypeCN(row.id);
    ui.m_story.text = row.desc;
  }
}
