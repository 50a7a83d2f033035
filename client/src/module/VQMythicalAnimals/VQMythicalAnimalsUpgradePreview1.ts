/*
 * Fills a panel of congratulation from the current stage: name, gains, skills and figure. It takes
 * no data, so the stage must already have risen when it opens.
 */
import { UI_VQMythicalAnimalsUpgradePreview1 } from "../../../res/ui/VQMythicalAnimals";
import { DataCenter } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQMythicalAnimalsTbl } from "../../tbl";
import { showBeast, showSkillRow, skillsOfStage, stageGains, stageName } from "./beastLook";

/** Celebrates the waking, and each new stage. */
export class VQMythicalAnimalsUpgradePreview1 extends FUIBase<UI_VQMythicalAnimalsUpgradePreview1> {
  static override ui = UI_VQMythicalAnimalsUpgradePreview1;

  override onEnable(): void {
    const { ui } = this;
    const stage = DataCenter.dogzStage;
    const row = VQMythicalAnimalsTbl.getCfg(stage);
    // Stage 1 is the waking itself; from 2 on it is a rise.
    ui.m_banner.title = stage > 1 ? "升阶成功" : "神兽苏醒";
    ui.m_name.text = stageName();
    ui.m_gains.text = stageGains(stage);
    ui.m_list_skill.setData(skillsOfStage(row), (id, cell) => showSkillRow(cell, id));
    ui.m_btn_go.visible = false;
    // Without a row the id is 0, for which showBeast returns at once.
    void showBeast(ui.m_spine, row?.skin ?? 0);
  }
}
