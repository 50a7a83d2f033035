/*
 * Shows one skill at its present and its next level, and sends the request to raise it. The
 * arguments fix only which skill it is; `skill` and `bar` are getters that read the manager each
 * time, so a redraw after a level-up shows the new level. `bar` gives the first obstacle as text,
 * or undefined when there is none. Both the drawing and the click ask it, and the cost is checked
 * apart from it.
 */
import { UI_VQYMLSkillLvUpView } from "../../../../res/ui/VQYaoMingLu";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { VQFairySkillTbl, VQPropTbl, VQSkillClientTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { iconUrl } from "../../item/rewardLook";
import { gainText } from "../../VQProp/propText";
import { type BookSkill, skillCost, skillsOf } from "../rules/book";
import { VQYaoMingLuMgr } from "../VQYaoMingLuMgr";
import { BOOK_CHANGES } from "./books";

type Args = [skill: BookSkill, place: number, bookType: number];

/** One skill of a book, and its next level. */
export class VQYMLSkillLvUpView extends FUIBase<UI_VQYMLSkillLvUpView> {
  static override ui = UI_VQYMLSkillLvUpView;
  protected override readonly follows = BOOK_CHANGES;
  declare data: Args;

  /** As it is now: the argument tells how it was at the opening. */
  private get skill(): BookSkill {
    // `place` counts from 1, so place 1 is the skill at index 0.
    const [, place, type] = this.data;
    return skillsOf(type, VQYaoMingLuMgr.ins.getBook(type))[place - 1];
  }

  /** What stands in the way of the next level, its cost aside. */
  private get bar(): string | undefined {
    const { skillId, lv, unlockGrade } = this.skill;
    const [grade, soul] = VQYaoMingLuMgr.ins.getSoulByType(this.data[2]);
    const next = VQFairySkillTbl.getCfgBySkill(skillId, lv + 1);
    // The missing row must be ruled out first, since the last check reads `upneedExp` from it.
    if (!next) return "当前已满级";
    if (grade < unlockGrade) return `册子到 ${unlockGrade} 阶才能学`;
    // Reaching the need exactly is enough: with a need of 100, a soul of 80 gives the text with
    // 80/100, and 100 gives undefined.
    return soul < next.upneedExp ? `缚灵值 ${soul}/${next.upneedExp}，还不够` : undefined;
  }

  override onAwake(): void {
    this.ui.m_btn_up.onClick(this, this.onClickUp);
    this.ui.m_btn_reset.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQYMLResetView, {
        args: [this.data[2], this.skill],
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  override onEnable(_args: Args): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, bar } = this;
    const { skillId, lv } = this.skill;
    const look = VQSkillClientTbl.getCfg(skillId);
    // Either end may lack a row: the level after the last has none, and a skill not yet learnt may
    // have none for level 0.
    const [now, next] = [lv, lv + 1].map(
      (level) => VQFairySkillTbl.getCfgBySkill(skillId, level)?.fairySkillprop[0],
    );
    // Both levels are taken to raise the same property, so the next level can name it when the
    // present one has no row.
    const key = (now ?? next)?.[0] ?? "";
    ui.m_skill.icon = iconUrl(look?.icon);
    ui.m_name.text = `${look?.name}  ${lv}级`;
    ui.m_desc.text = look?.desc ?? "";
    ui.m_prop.title = VQPropTbl.getName(key);
    ui.m_prop.m_value.text = gainText(key, now?.[1] ?? 0);
    ui.m_prop.m_next.text = next ? gainText(key, next[1]) : "已满级";
    // The cost must be shown before the button is set, which asks this same part whether it is
    // enough.
    ui.m_cost.show(skillCost(skillId, lv + 1));
    ui.m_bar.set({ text: bar ?? "", visible: bar !== undefined });
    ui.m_btn_up.set({
      grayed: bar !== undefined || !ui.m_cost.isEnough,
      title: lv === 0 ? "学会" : "升级",
    });
    // At level 0 nothing has been spent on the skill, so there is nothing to reset.
    ui.m_btn_reset.visible = lv > 0;
  }

  private onClickUp(): void {
    const { bar, skill } = this;
    // The obstacle is worked out again at the click and comes before the cost, so a player short
    // of both is told of the obstacle. The level sent is the one to reach, not the present one.
    if (bar) FloatEffect.upItems(bar);
    else if (this.ui.m_cost.check())
      VQYaoMingLuMgr.sendSkillLvUpMsg(this.data[2], skill.skillId, skill.lv + 1);
  }
}
