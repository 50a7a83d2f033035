/*
 * Shows what the skills of one lamp do at each of their levels, and which of these the lamp has
 * reached. Opening stores the lamp's id; redraw fills the lamp, the price and the tab names, and
 * then refreshLevels lists the steps of the chosen skill, which a change of tab repeats alone. The
 * button closes this panel and opens the lamp's form.
 */
import { UI_VQHQHunZhuView } from "../../../res/ui/VQHQ/lamp";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, UINameConst, FGUIManager } from "../../manager/FGUI";
import { VQHQ2LevelTbl, VQSkillClientTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";
import { lampCost } from "./rules/lamps";
import { lampName, showCost, showLamp } from "./soulLook";
import * as VQHQ from "./VQHQ";

/** The two skills of a soul lamp, level by level. */
export class VQHQHunZhuView extends FUIBase<UI_VQHQHunZhuView> {
  static override ui = UI_VQHQHunZhuView;
  protected override readonly follows = [EventName.VQ_HQ_HL_LV_UP, EventName.STOCK_CHANGED];

  private hlId = 0;

  override onAwake(): void {
    this.ui.m_tab.onChanged(this, this.refreshLevels);
    this.ui.m_btn_qiang.onClick(this, this.raise);
  }

  override onEnable(hlId: number): void {
    this.hlId = hlId;
    this.redraw();
  }

  private get level(): number {
    // 0 stands for a lamp the player does not have.
    return DC.selfVo.vq_horcruxData.horcruxDic[this.hlId]?.lv ?? 0;
  }

  protected override redraw(): void {
    const { ui, hlId, level } = this;
    // There is room for one price: the one that is lacking, if any.
    const costs = lampCost(hlId, level);
    // With 8 and 3 in stock against needs of 5 and 10, the second cost is shown; if both suffice,
    // the first. Without any cost, price and button are hidden below.
    const cost = costs?.find(([key, need]) => DC.getItemCostNum(key) < need) ?? costs?.at(0);
    showLamp(ui, hlId, DC.selfVo.vq_horcruxData.horcruxDic[hlId]);
    ui.m_name.text = level > 0 ? `${lampName(hlId)} ${level}级` : lampName(hlId);
    // A lamp at level 0 borrows the row of level 1, so its skills can be read beforehand.
    const { skill = [], skill1 = [] } = VQHQ2LevelTbl.getCfg(hlId, level || 1) ?? {};
    [ui.m_tab0, ui.m_tab1].forEach((tab, at) => {
      tab.title = VQSkillClientTbl.getCfg([skill, skill1][at][0])?.name ?? "";
    });
    ui.m_line.visible = ui.m_cost.visible = ui.m_btn_qiang.visible = cost !== undefined;
    if (cost) showCost(ui.m_cost, cost);
    ui.m_btn_qiang.m_red.improves = VQHQ.canRise(hlId);
    this.refreshLevels();
  }

  /** The lamp's level at which the skill reaches each of its own. */
  private refreshLevels(): void {
    const { ui, hlId, level } = this;
    const at = ui.m_tab.selectedIndex;
    const rows = VQHQ2LevelTbl.getAllCfg().filter((row) => row.horcrux_id === hlId);
    // Keeps a row only where the skill's level differs from the row before: skill levels 0, 1, 1,
    // 2 leave the second and the fourth row. This relies on the table listing a lamp's rows by
    // rising level.
    const steps = rows.filter(
      (row, index) => row.skill_lv[at] > 0 && row.skill_lv[at] !== rows[index - 1]?.skill_lv[at],
    );
    ui.m_list.setData(steps, (row, cell) => {
      const hasLearned = row.level <= level;
      const [skill] = at === 0 ? row.skill : row.skill1;
      cell.m_title.text = `${row.skill_lv[at]}级 · ${hasLearned ? "已学会" : `灯到${row.level}级`}`;
      cell.m_desc.text = PetMgr.parseSkillDesc(skill, row.skill_lv[at]);
      cell.m_rowBg.state = hasLearned ? "new" : "done";
      cell.m_c1.selectedIndex = Number(hasLearned);
    });
  }

  private raise(): void {
    this.close();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQHLFormView, { args: this.hlId });
  }
}
