/*
 * Shows a skill beside the one it replaces, both taken from the opening arguments. The panel keeps
 * nothing, and its button closes it.
 */
import { UI_VQSkillTips2View } from "../../../../res/ui/VQRoleTalent";
import { FUIBase } from "../../../manager/FGUI";
import { PetCatalogue } from "../../VQPet/PetCatalogue";
import { showSkill } from "./showSkill";

/** Its arguments: the skill that gives way, the new one, and their position. */
export class VQSkillTips2View extends FUIBase<UI_VQSkillTips2View> {
  static override ui = UI_VQSkillTips2View;

  override onAwake(): void {
    this.ui.m_btn_sure.onClick(this, this.onClosePanel);
  }

  override onEnable([replaced, skill]: [replaced: number, skill: number, position: number]): void {
    const { ui } = this;
    showSkill(ui.m_old, replaced);
    showSkill(ui.m_new, skill);
    // With an id of 0 nothing gives way, so the old cell and the arrow are both hidden.
    ui.m_old.visible = ui.m_arrow.visible = replaced > 0;
    ui.m_des.text = PetCatalogue.parseSkillDesc(skill, 1);
  }
}
