/*
 * Fills a skill tip from an id, a level and a finished text for the next level, which the caller
 * has to word.
 */
import { UI_VQHQSkillTip } from "../../../res/ui/VQHQ/lamp";
import { FUIBase } from "../../manager/FGUI";
import { VQSkillClientTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";

/** A skill of a soul lamp, and what its next level takes. */
export class VQHQSkillTip extends FUIBase<UI_VQHQSkillTip> {
  static override ui = UI_VQHQSkillTip;

  override onEnable([id, level, next]: readonly [id: number, level: number, next: string]): void {
    const { m_tip: tip } = this.ui;
    // A skill without a row leaves the icon and the name empty, while the level is still shown.
    const skill = VQSkillClientTbl.getCfg(id);
    tip.m_icon.url = skill?.getSkillIcon() ?? "";
    tip.m_name.text = skill?.name ?? "";
    tip.m_lv.text = `${level}级`;
    tip.m_desc.text = PetMgr.parseSkillDesc(id, level);
    tip.m_next.text = next;
  }
}
