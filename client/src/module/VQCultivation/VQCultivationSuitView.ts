import { UI_VQCultivationSuitView } from "../../../res/ui/VQCultivation";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQRoleCultivationSuitTbl } from "../../tbl";
import { propText } from "../VQProp/propText";
import { suitURL } from "./suitURL";

/** What all three parts give once they are in one stage. */
export class VQCultivationSuitView extends FUIBase<UI_VQCultivationSuitView> {
  static override ui = UI_VQCultivationSuitView;

  override onEnable(): void {
    this.ui.m_list.setData(VQRoleCultivationSuitTbl.getAllCfg(), ({ grade, icon, props }, cell) => {
      cell.title = `${grade}重`;
      cell.icon = suitURL(icon);
      cell.m_prop.text = propText(props);
      cell.m_c1.selectedIndex = Number(grade === DC.selfVo.shipLvSuit);
    });
  }
}
