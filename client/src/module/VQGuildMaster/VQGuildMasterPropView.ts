/*
 * Lists the summed attributes of the mastery skills, or an empty notice when there are none. The
 * list is worked out afresh whenever the panel is enabled.
 */
import { UI_VQGuildMasterPropView } from "../../../res/ui/VQGuildYard";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildMasterTbl } from "../../tbl";
import { sumProps } from "../VQProp/attributes";
import { showProps } from "../VQProp/propText";
import { masteryLevel, skillProps } from "./rules";

/** All that the practice ground has given him. */
export class VQGuildMasterPropView extends FUIBase<UI_VQGuildMasterPropView> {
  static override ui = UI_VQGuildMasterPropView;

  override onEnable(): void {
    const learned = DC.selfVo.userGuildMasterData;
    // An unlearned skill has level 0, so its attributes multiply to 0 and the filter drops them
    // unless another skill adds to them.
    const props = sumProps(
      VQGuildMasterTbl.getAllCfg().map((row) => skillProps(row, masteryLevel(learned, row.id))),
    ).filter(([, value]) => value > 0);
    showProps(this.ui.m_list, props);
    this.ui.m_empty.visible = props.length === 0;
  }
}
