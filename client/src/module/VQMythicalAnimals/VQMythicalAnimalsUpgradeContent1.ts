/*
 * Shows the beast's level within its stage, what the next step would change, and a preview of the
 * stage after. redraw reads the shared beast data, asks nextStep for the step and computes the
 * attributes before and after it. The same nextStep check decides whether the button may be used
 * and whether its red dot shows. onUp sends the request, and skillIdArr, filled by redraw, feeds
 * both the skill list and the preview.
 */
import { eCmdType } from "../../../message/commands";
import type {
  SkillIcon,
  UI_VQMythicalAnimalsUpgradeContent1,
} from "../../../res/ui/VQMythicalAnimals";
import { ask } from "../../manager/ask";
import { DataCenter, DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { type AttrPair, VQMythicalAnimalsTbl, VQPropTbl } from "../../tbl";
import { showGrowth } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import {
  cheer,
  onLink,
  showBeast,
  showPedestal,
  showSkillRow,
  skillsOfStage,
  stageGains,
  stageName,
} from "./beastLook";
import { attributesOf } from "./rules/abilities";
import { nextStep } from "./rules/stages";

/** The levels of a stage, and the step to the next. */
export class VQMythicalAnimalsUpgradeContent1 extends FUIBase<UI_VQMythicalAnimalsUpgradeContent1> {
  protected override readonly follows = [EventName.VQ_DOGZDATA_UPDATE];

  /** Of the next stage; at the last, its own. */
  skillIdArr: number[] = [];

  private get nextRow(): VQMythicalAnimalsTbl | undefined {
    return VQMythicalAnimalsTbl.getCfg(DataCenter.dogzStage + 1);
  }

  protected override redraw(): void {
    const { ui, nextRow } = this;
    const { dogzData: beast } = DC;
    const row = VQMythicalAnimalsTbl.getCfg(DataCenter.dogzStage);
    if (!row) return;
    const step = nextStep(row.stage, beast.stagelevel);
    const now = attributesOf(row, beast);
    const then = step && attributesOf(step, { ...beast, stagelevel: step.level });
    // A pair counts as changed if its key is new or its value differs, as when 400 becomes 412.
    // With no step left, the keys of all current attributes are passed on instead.
    const changes = ([key, value]: AttrPair) => value !== now.find(([held]) => held === key)?.[1];
    showPedestal(ui);
    showGrowth(
      ui.m_list_prop,
      now,
      then,
      (then?.filter(changes) ?? now).map(([key]) => key),
    );
    // The item renderer reads this array by index, so it is replaced before the count is set.
    this.skillIdArr = skillsOfStage(nextRow ?? row);
    ui.m_list_skill.numItems = this.skillIdArr.length;
    ui.m_level.text = `${beast.stagelevel}/${row.sub_stage}级`;
    // With ten levels to a stage the goal shows at levels 0 to 9 and hides at 10, where the
    // breakthrough comes next.
    ui.m_goal.set({
      text: `升满${row.sub_stage}级：${VQPropTbl.getDesc(row.unlock_attribute2)}${nextRow ? "，并可突破" : ""}`,
      visible: beast.stagelevel < row.sub_stage,
    });
    ui.m_bar.set({ max: row.sub_stage, value: beast.stagelevel });
    ui.m_btn_next.visible = nextRow !== undefined;
    ui.m_cost.set({ visible: step !== undefined }).show(step?.cost);
    // A step to a level above 0 stays within the stage; a step to level 0 enters the next one and
    // is named a breakthrough.
    ui.m_btn_up.title = !step ? "已满阶" : step.level > 0 ? "升级" : "突破";
    this.onItemChange();
  }

  /**
   * An empty string means that a step exists. Stock is left out here, since onUp checks the cost
   * itself.
   */
  private whyNoStep(): string {
    const row = VQMythicalAnimalsTbl.getCfg(DataCenter.dogzStage);
    return row && nextStep(row.stage, DC.dogzData.stagelevel) ? "" : "已达最高阶段";
  }

  onItemChange(): void {
    const { m_btn_up, m_cost } = this.ui;
    m_btn_up.m_red.improves = !this.whyNoStep() && m_cost.isEnough;
  }

  onUp(): void {
    const { ui } = this;
    if (!ui.m_cost.check()) return;
    const [stage, level] = [DataCenter.dogzStage, DC.dogzData.stagelevel];
    // A double tap for the last level does not pay for the next stage.
    const rests = level + 1 === VQMythicalAnimalsTbl.getCfg(stage)?.sub_stage;
    // With ten levels to a stage, rests is true for the tap at level 9. It is false at 8, and at
    // 10, where the tap is meant as a breakthrough. The cheer waits for the callback and does not
    // play on the tap.
    ask(this, eCmdType.dogzLv, { value: [stage, level], rests }, () => cheer(ui));
  }

  /** Shows the next stage, or puts it away. */
  onShowNext(): void {
    const { ui, nextRow } = this;
    // Switches between 0 and 1. At the last stage it falls to 0, and the return below leaves the
    // preview unfilled.
    ui.m_c1.selectedIndex = nextRow && ui.m_c1.selectedIndex === 0 ? 1 : 0;
    if (!nextRow) return;
    ui.m_nextName.text = stageName(nextRow.stage);
    ui.m_nextGains.text = stageGains(nextRow.stage);
    // redraw has put the next stage's skills in skillIdArr, so the preview relies on it having run
    // for the current stage.
    ui.m_list_next.setData(this.skillIdArr, (id, cell) => showSkillRow(cell, id));
    void showBeast(ui.m_nextSpine, nextRow.skin);
  }

  onSkillRender(index: number, cell: SkillIcon): void {
    const { nextRow } = this;
    const skillId = this.skillIdArr[index];
    // While there is a next stage the skills shown are not earned yet, hence the grey icon and the
    // title with the stage that unlocks them.
    cell.m_icon.set({ icon: PetMgr.parseSkillIcon(skillId), grayed: nextRow !== undefined });
    cell.m_title.text = nextRow ? `${nextRow.stage}阶解锁` : "";
    cell.setClick(() => onLink(skillId));
  }

  override onAwake(): void {
    const { ui } = this;
    offer(this, ui.m_btn_up, this.whyNoStep, this.onUp);
    ui.m_btn_next.onClick(this, this.onShowNext);
    ui.m_img_preview.setClick(() => this.onShowNext());
    ui.m_list_skill.itemRenderer = (index, cell) => this.onSkillRender(index, cell);
  }

  override onEnable(): void {
    // A change of stock affects just the red dot, so it skips the full redraw.
    E.ins.on(EventName.STOCK_CHANGED, this, this.onItemChange);
    this.ui.m_c1.selectedIndex = 0;
    this.redraw();
  }
}
