import { SkillCostType } from "../../../message/enums";
import { type SkillLevelItem, UI_VQTipsSkillView } from "../../../res/ui/VQTipsSkill";
import { VQPetPropPassiveTbl, VQQualityTbl, VQSkillClientTbl, VQSkillTbl } from "../../tbl";
import { SkillTipsStyle, type VQTipsSkillData } from "../Tips/records/skills";
import { TipsBase } from "../Tips/TipsBase";
import { PetMgr } from "../VQPet/PetMgr";
import { showText } from "../VQTips/ThingTipsView";

interface ShownSkill {
  skillId: number;
  lv: number;
  /** Of the record that it came with; a linked skill has none. */
  record?: Pick<VQTipsSkillData, "style" | "isMe">;
}

/** The head's colour for a skill that has no grade. */
const PLAIN_GRADE = 3;
/** Its stars are gold: grey ones look as if they had yet to be earned. */
const GOLD_GRADE = 5;
const COST_NAMES: Partial<Record<number, string>> = {
  [SkillCostType.Rage]: "怒气",
  [SkillCostType.Energy]: "灵力",
};

/** Explains a skill. Links lead on to other skills in the same window, and a tap outside leads back. */
export class VQTipsSkillView extends TipsBase<UI_VQTipsSkillView, VQTipsSkillData> {
  static override ui = UI_VQTipsSkillView;

  _currentSkill: ShownSkill | undefined = undefined;
  /** Those shown before it, the latest last. */
  readonly _skillStack: ShownSkill[] = [];

  addData(skill: ShownSkill): void {
    if (this._currentSkill) this._skillStack.push(this._currentSkill);
    this._currentSkill = skill;
    this.refresh();
  }

  /** A skill without links of its own is told of in a line. */
  onLink(link: number | string): void {
    const skillId = Number.parseInt(String(link));
    const row = VQSkillClientTbl.getCfg(skillId);
    if (!row) return console.error(`A description links to the unknown skill ${link}`);
    if (row.desc.includes("@")) this.addData({ skillId, lv: 0 });
    else this.showSmallTip(`${row.name}: ${PetMgr.parseSkillDesc(skillId)}`);
  }

  onReturn(): void {
    this._currentSkill = this._skillStack.pop();
    if (this._currentSkill) this.refresh();
    else this.closePanel();
  }

  refreshSkill2(): void {
    if (!this._currentSkill) return;
    const { skillId, lv } = this._currentSkill;
    const skill = VQSkillTbl.getCfg(skillId);
    if (!skill) {
      console.error(`There is no skill ${skillId}`);
      return this.closePanel();
    }
    const { m_title, m_tag, m_desc, m_tipBg } = this.ui.m_skill2;
    m_tipBg.quality = PLAIN_GRADE;
    m_title.setVars({ name: VQSkillClientTbl.getCfg(skillId)?.name ?? skill.name });
    m_tag.selectedIndex = skill.isPassive ? 1 : 0;
    m_desc.text = PetMgr.parseSkillDesc(skillId, lv);
  }

  onLvsRender(lv: number, cell: SkillLevelItem): void {
    const { skillId = 0, lv: reached = 0 } = this._currentSkill ?? {};
    PetMgr.showSkillStar(cell, lv, gradeAt(skillId, lv) ?? 1);
    cell.m_state.selectedPage = lv <= reached ? "unlocked" : "locked";
    // A trait's numbers stand in its level's row, not in the skill's description.
    cell.m_title.text =
      VQPetPropPassiveTbl.getCfgByLv(skillId, lv)?.propDesc1 ?? PetMgr.parseSkillDesc(skillId, lv);
  }

  override onAwake(): void {
    const { m_mask, m_skill1, m_skill2 } = this.ui;
    m_mask.onClick(this, this.onReturn);
    m_skill1.m_desc.onLink(this, this.onLink);
    m_skill2.m_desc.onLink(this, this.onLink);
  }

  override onEnable(record: VQTipsSkillData): void {
    super.onEnable(record);
    const { skillId, lv, style, isMe } = record;
    if (this._currentSkill?.skillId === skillId) this._currentSkill = undefined;
    this.addData({ skillId, lv, record: { style, isMe } });
  }

  /** A window that is opened again while it closes starts anew. */
  override onDisable(): void {
    this._currentSkill = undefined;
    this._skillStack.length = 0;
  }

  /** A skill that was asked for has the icon style, one that a link led to the plain one. */
  private refresh(): void {
    const shown = this._currentSkill;
    if (!shown) return;
    const row = VQSkillClientTbl.getCfg(shown.skillId);
    const isKnown =
      VQSkillTbl.getCfg(shown.skillId) ?? VQPetPropPassiveTbl.getCfgByLv(shown.skillId, 1);
    const hasIcon = shown.record && row?.icon && isKnown;
    this.ui.m_skillType.selectedPage = hasIcon ? "icon" : "plain";
    this.ui.m_back.visible = this._skillStack.length > 0;
    this.showSmallTip("");
    if (hasIcon) this.refreshSkill1(shown, row);
    else this.refreshSkill2();
  }

  private refreshSkill1({ skillId, lv, record }: ShownSkill, row: VQSkillClientTbl): void {
    const ui = this.ui.m_skill1;
    const skill = VQSkillTbl.getCfg(skillId);
    const grade = gradeAt(skillId, lv);
    ui.m_tipBg.quality = grade ?? PLAIN_GRADE;
    ui.m_icon.icon = row.getSkillIcon();
    ui.m_name.set({
      text: row.name,
      strokeColor: VQQualityTbl.getCfg(grade ?? PLAIN_GRADE)?.stroke,
    });
    ui.m_tag.selectedIndex = !skill || skill.isPassive ? 1 : 0;
    ui.m_hasStars.selectedIndex = lv > 0 ? 1 : 0;
    PetMgr.showSkillStar(ui, lv, grade ?? GOLD_GRADE);
    showText(ui.m_cost, skill ? costText(skill) : "");
    const isTrait = record?.style === SkillTipsStyle.Trait;
    const hasPreview = isTrait && record.isMe;
    const levels = hasPreview
      ? VQPetPropPassiveTbl.getAllCfg().filter((one) => one.SkillID === skillId)
      : [];
    ui.m_lvs.visible = levels.length > 0;
    // Without the list nothing else tells how much a trait gives.
    const told = isTrait && !hasPreview ? VQPetPropPassiveTbl.getCfgByLv(skillId, lv) : undefined;
    const gain = told ? `${told.propDesc1}\n` : "";
    ui.m_desc.text = gain + PetMgr.parseSkillDesc(skillId, lv);
    ui.m_lvs.setData(levels, ({ passiveLevel }, cell) => this.onLvsRender(passiveLevel, cell));
  }

  private showSmallTip(text: string): void {
    showText(this.ui.m_skill1.m_tip, text);
    showText(this.ui.m_skill2.m_tip, text);
  }
}

function gradeAt(skillId: number, lv: number): number | undefined {
  const quality = VQPetPropPassiveTbl.getCfgByLv(skillId, lv)?.quality;
  return quality ? VQQualityTbl.getRealQuality(quality) : undefined;
}

function costText({ costType, costNum, firstCD, CD }: VQSkillTbl): string {
  const cost = COST_NAMES[costType];
  const parts = [
    cost && `${cost} ${costNum}`,
    firstCD > 0 && `首次冷却 ${firstCD}回合`,
    CD > 0 && `冷却 ${CD}回合`,
  ];
  return parts.filter(Boolean).join("   ");
}
