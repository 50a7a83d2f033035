import { UI_VQTipsPetView } from "../../../res/ui/VQTips";
import { VQPetTbl, VQSkillClientTbl } from "../../tbl";
import { showMonsterBySkin } from "../../utils/VQViewUtils";
import { shownGrade } from "../item/rewardLook";
import { openSkillTip } from "../VQPet/petLists";
import { showText, ThingTipsView } from "./ThingTipsView";

const FIGURE_SCALE = 1.3;

/** A pet as its row has it: its figure, its traits and its skills. */
export class VQTipsPetView extends ThingTipsView<UI_VQTipsPetView> {
  static override ui = UI_VQTipsPetView;

  protected override get note(): string {
    return (VQPetTbl.getCfg(Number(this.key))?.tag_names ?? []).join(" · ");
  }

  protected draw(): void {
    const { ui } = this;
    const row = VQPetTbl.getCfg(Number(this.key));
    if (!row) return console.error(`There is no pet ${this.key}`);
    showText(ui.m_desc, row.desc);
    void showMonsterBySkin(row.skinID, ui.m_spine, FIGURE_SCALE);

    const skills = [row.active_id, row.star_id, ...(row.passive_ids ?? [])].flatMap(
      (id) => VQSkillClientTbl.getCfg(id ?? 0) ?? [],
    );
    // Pets of the lowest grades have none yet.
    ui.m_skills.visible = skills.length > 0;
    ui.m_skillList.setData(skills, (skill, cell) => {
      cell.set({ title: skill.name, icon: skill.getSkillIcon() });
      cell.setClick(() => openSkillTip(skill.id, shownGrade(row.quality), 0, false));
    });
  }
}
