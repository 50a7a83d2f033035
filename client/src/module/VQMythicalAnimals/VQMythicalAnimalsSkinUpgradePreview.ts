/*
 * Announces the level a skin has just reached, with the move in force at that level and the level
 * that brings the next one. Its button leads to the upgrade window with this skin as an argument.
 */
import { UI_VQMythicalAnimalsSkinUpgradePreview } from "../../../res/ui/VQMythicalAnimals";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQMythicalAnimalsSkinTbl, VQSkillClientTbl } from "../../tbl";
import { showBeast, showSkillRow } from "./beastLook";

/** Celebrates a skin's new level. */
export class VQMythicalAnimalsSkinUpgradePreview extends FUIBase<UI_VQMythicalAnimalsSkinUpgradePreview> {
  static override ui = UI_VQMythicalAnimalsSkinUpgradePreview;

  override onEnable([id, level]: [skinId: number, level: number]): void {
    const { ui } = this;
    const row = VQMythicalAnimalsSkinTbl.getCfg(id);
    if (!row) return this.close();
    // The last threshold not above the level: with star [1, 10, 20], level 10 gives stage 1 and
    // the next threshold is 20. At level 20 there is no next one, and the text says that the
    // highest stage is reached.
    const stage = row.star.findLastIndex((from) => from <= level);
    const next = row.star.at(stage + 1);
    const move = VQSkillClientTbl.getCfg(row.unlock_skill1[stage + 1])?.name ?? "";
    ui.m_banner.title = level === 1 ? "获得幻化" : "幻化升级";
    ui.m_name.text = `${row.name} ${level}级`;
    ui.m_gains.text = next ? `升到${next}级，换成新招式“${move}”` : "已达最高阶段";
    ui.m_list_skill.setData(row.unlock_skill1.slice(stage, stage + 1), (skill, cell) =>
      showSkillRow(cell, skill),
    );
    ui.m_btn_go.setClick(() => this.goToChange(id));
    // The way to put the skin on is offered only while another one is worn.
    ui.m_btn_go.visible = DC.selfVo.dogzMsg.skin !== id;
    void showBeast(ui.m_spine, Number(row.skin));
  }

  private goToChange(id: number): void {
    const windows = FGUIManager.ins;
    this.close();
    windows.closePanel(UINameConst.VQMythicalAnimalsSkinView.uiName);
    // An upgrade window already open is closed first, then opened with the arguments that name
    // this skin.
    windows.closePanel(UINameConst.VQMythicalAnimalsUpgrade.uiName);
    windows.createOrOpenPanel2(UINameConst.VQMythicalAnimalsUpgrade, { args: [true, id] });
  }
}
