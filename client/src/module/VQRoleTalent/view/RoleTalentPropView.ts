/*
 * Adds up what the lit nodes of the chosen element give and lists that element's skills, lit or
 * not. Opening the panel does all the work: onEnable reads the talents, builds plain Group and
 * SkillState records and hands them to the two lists, whose renderers turn each record into a
 * cell. No event is followed here, so the figures are those of the moment of opening.
 */
import {
  type PropGroup,
  type TalentSkill,
  UI_RoleTalentPropView,
} from "../../../../res/ui/VQRoleTalent";
import { DC } from "../../../manager/DataCenter";
import { FUIBase } from "../../../manager/FGUI";
import { type AttrPair, VQRoleTalentTbl, VQSkillClientTbl } from "../../../tbl";
import { PetCatalogue } from "../../VQPet/PetCatalogue";
import { sumProps } from "../../VQProp/attributes";
import { showProps } from "../../VQProp/propText";
import { ELEMENT_NAMES } from "../elements";
import { activeNodes, nodeProps } from "../rules";
import { nodeURL } from "./nodeURL";

/** `strengthenType`: for the pets of the element, or for the hero. */
const Strengthens = { Pets: 1, Hero: 5 };

interface Group {
  type: number;
  props: AttrPair[];
}

interface SkillState {
  nodeId: number;
  state: number;
  skillId: number;
}

/** What the talents give together, and their skills. */
export class RoleTalentPropView extends FUIBase<UI_RoleTalentPropView> {
  static override ui = UI_RoleTalentPropView;

  onRenderGroup(cell: PropGroup, { type, props }: Group): void {
    const element = ELEMENT_NAMES[DC.selfVo.userRoleTalentData.roleType];
    cell.m_title.text =
      type === Strengthens.Pets
        ? `${element}元素灵兽属性`
        : type === Strengthens.Hero
          ? "主角属性"
          : "";
    showProps(cell.m_list, props);
  }

  onRenderSkill(cell: TalentSkill, { nodeId, state, skillId }: SkillState): void {
    const row = VQRoleTalentTbl.getCfgByNodeId(nodeId);
    cell.icon = row ? nodeURL(row, state === 1) : "";
    cell.title = VQSkillClientTbl.getCfg(skillId)?.name ?? "";
    cell.m_des.text = PetCatalogue.parseSkillDesc(skillId, 1);
    cell.m_c1.selectedIndex = state;
  }

  override onEnable(): void {
    const { ui } = this;
    const { userRoleTalentData: talents } = DC.selfVo;
    const active = activeNodes(talents);
    const rows = VQRoleTalentTbl.getAllCfg().filter(
      ({ elementType }) => elementType === talents.roleType,
    );
    // The order here is the order on screen: hero first, then pets. A node whose strengthenType is
    // neither 1 nor 5 falls into no group, though its skills are still listed below.
    const groups = [Strengthens.Hero, Strengthens.Pets].map((type): Group => {
      const own = rows.filter(
        ({ strengthenType, nodeId }) => strengthenType === type && active.includes(nodeId),
      );
      return { type, props: sumProps(own.map(nodeProps)) };
    });
    const filled = groups.filter(({ props }) => props.length > 0);
    ui.m_none.visible = filled.length === 0;
    ui.m_list_prop.setData(filled, (group, cell) => this.onRenderGroup(cell, group));
    // One entry for each skill, not for each node: a lit node with two skills gives two entries,
    // both with state 1, and a node without skill1 gives none.
    const skills = rows.flatMap(({ nodeId, skill1 }) =>
      (skill1 ?? []).map((skillId): SkillState => ({
        nodeId,
        state: Number(active.includes(nodeId)),
        skillId,
      })),
    );
    ui.m_list_skill.setData(skills, (skill, cell) => this.onRenderSkill(cell, skill));
  }
}
