/*
 * Fills a panel from one look's row: the name and icon come from its first-star skill, and the
 * list holds one description for each star that teaches something.
 */
import { UI_VQFashionSkillDescView } from "../../../../res/ui/VQFashion";
import { FUIBase } from "../../../manager/FGUI";
import { VQSkillClientTbl } from "../../../tbl";
import { PetCatalogue } from "../../VQPet/PetCatalogue";
import { type LookRow, lookSkill } from "../rules/looks";

const STARS = [1, 2, 3, 4, 5];

/** What a look teaches, star by star. Its argument is the look's row. */
export class VQFashionSkillDescView extends FUIBase<UI_VQFashionSkillDescView> {
  static override ui = UI_VQFashionSkillDescView;

  override onEnable(row: LookRow): void {
    const { ui } = this;
    const first = lookSkill(row, 1);
    ui.m_name.text = VQSkillClientTbl.getCfg(first)?.name ?? "";
    ui.m_icon.url = PetCatalogue.parseSkillIcon(first);
    // A star for which lookSkill gives 0 gets no cell, so skills at 1, 3 and 5 make three cells
    // that still show 1, 3 and 5.
    ui.m_list.setData(
      STARS.filter((star) => lookSkill(row, star) > 0),
      (star, cell) => {
        cell.m_list_star.value = star;
        cell.m_des.text = PetCatalogue.parseSkillDesc(lookSkill(row, star), star);
      },
    );
  }
}
