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
      // A line breaks between two gains; the chip of the current row leaves room for one.
      const perLine = grade === DC.selfVo.shipLvSuit ? 1 : 2;
      const starts = props.flatMap((_, at) => (at % perLine ? [] : at));
      cell.m_prop.text = starts.map((at) => propText(props.slice(at, at + perLine))).join("\n");
      cell.m_c1.selectedIndex = Number(grade === DC.selfVo.shipLvSuit);
    });
  }
}
