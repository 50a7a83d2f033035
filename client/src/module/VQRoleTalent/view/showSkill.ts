/*
 * Fills a skill cell with name and icon; a skill without a row gets an empty title.
 */
import { type SkillCell } from "../../../../res/ui/VQRoleTalent";
import { VQSkillClientTbl } from "../../../tbl";
import { PetCatalogue } from "../../VQPet/PetCatalogue";

export function showSkill(cell: SkillCell, skill: number): void {
  cell.title = VQSkillClientTbl.getCfg(skill)?.name ?? "";
  cell.icon = PetCatalogue.parseSkillIcon(skill);
}
