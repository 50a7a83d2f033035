/*
 * Shows the figure, strength and skills of the first unit in a monster group, all worked out on
 * enabling from the group's id. The group's row gives the name and the displayed power, the unit
 * built by the combat code gives the attributes and the level, and the monster's row gives the
 * picture and the skills.
 */
import { UI_VQQinLingBossInfoView } from "../../../../res/ui/VQQinLing";
import { FUIBase } from "../../../manager/FGUI";
import { VQMonsterGroupTbl, VQMonsterTbl, VQSkillClientTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { IDAllocator } from "../../combat/logic";
import {
  getMonsterProps,
  makeMonstersInitParamsFromGroup,
  monsterSkillLevel,
} from "../../combat/world";
import { PetMgr } from "../../VQPet/PetMgr";

/** Whoever leads a group of monsters: what he has, and what he can do. */
export class VQQinLingBossInfoView extends FUIBase<UI_VQQinLingBossInfoView> {
  static override ui = UI_VQQinLingBossInfoView;

  override onEnable(group: number): void {
    const { ui } = this;
    const row = VQMonsterGroupTbl.getCfg(group);
    const [unit] = makeMonstersInitParamsFromGroup(new IDAllocator(), group);
    const monster = unit && "cfgID" in unit ? VQMonsterTbl.getCfg(unit.cfgID) : undefined;
    // An empty group gives no unit and so no monster, which ends the test before the last check;
    // using "in" on undefined would throw.
    if (!row || !monster || !("attrAdj" in unit)) return this.close();
    const props = Object.fromEntries(getMonsterProps(unit, monster));
    const number = (value: number | undefined) => StringUtils.convertNum(value ?? 0);
    ui.m_figure.url = `dynamic/icon/card/${monster.name}.png`;
    ui.m_name.text = row.note1 || monster.name;
    ui.m_power.m_value.text = number(row.fakePower);
    ui.m_attack.m_value.text = number(props.ATK);
    ui.m_life.m_value.text = number(props.HP);
    ui.m_defence.m_value.text = number(props.DEF);
    // The skill under natkSkillID comes first. An id without a client row turns into an empty
    // array, which flatMap drops.
    const skills = [monster.natkSkillID, ...(monster.skills ?? [])].flatMap(
      (id) => VQSkillClientTbl.getCfg(id) ?? [],
    );
    ui.m_skills.setData(skills, (skill, cell) => {
      cell.m_icon.icon = skill.getSkillIcon();
      cell.m_name.text = skill.name;
      cell.m_desc.text = PetMgr.parseSkillDesc(skill.id, monsterSkillLevel(unit.level));
    });
  }
}
