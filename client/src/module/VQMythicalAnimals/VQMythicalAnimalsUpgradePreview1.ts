import { UI_VQMythicalAnimalsUpgradePreview1 } from "../../../res/ui/VQMythicalAnimals";
import { DataCenter } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import {
  VQMythicalAnimalsSettingTbl as Settings,
  VQMythicalAnimalsTbl,
  VQPropTbl,
} from "../../tbl";
import { sumProps } from "../VQProp/attributes";
import { showBeast, showSkillRow, skillsOfStage, stageName } from "./beastLook";

/** Celebrates the waking, and each new stage. */
export class VQMythicalAnimalsUpgradePreview1 extends FUIBase<UI_VQMythicalAnimalsUpgradePreview1> {
  static override ui = UI_VQMythicalAnimalsUpgradePreview1;

  override onEnable(): void {
    const { ui } = this;
    const stage = DataCenter.dogzStage;
    const row = VQMythicalAnimalsTbl.getCfg(stage);
    const before = VQMythicalAnimalsTbl.getCfg(stage - 1);
    const gains = sumProps([
      row?.unlock_attribute,
      before ? before.evolve_attribute : Settings.unlock_attribute,
    ]);
    ui.m_banner.title = before ? "升阶成功" : "神兽苏醒";
    ui.m_name.text = stageName();
    ui.m_gains.text = VQPropTbl.getDesc(gains, "  ");
    ui.m_list_skill.setData(skillsOfStage(row), (id, cell) => showSkillRow(cell, id));
    ui.m_btn_go.visible = false;
    void showBeast(ui.m_spine, row?.skin ?? 0);
  }
}
