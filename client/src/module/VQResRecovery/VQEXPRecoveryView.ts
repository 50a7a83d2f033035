/*
 * Shows an amount of missed experience beside the player's ship grade; the amount comes as the
 * window's argument, the grade from DC.
 */
import { ResourceRecoveryData } from "../../../message/vq/resourceRecovery";
import { UI_VQEXPRecoveryView } from "../../../res/ui/VQResourceRecovery";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";

export class VQEXPRecoveryView extends FUIBase<UI_VQEXPRecoveryView> {
  static override ui = UI_VQEXPRecoveryView;
  override beginsAnew = true;
  protected override readonly follows = [EventName.VQ_ROLE_GRADE_CHANGED];

  /**
   * An empty record steps in when the window opens without an argument.
   */
  override onEnable({ exp } = new ResourceRecoveryData()): void {
    this.ui.m_exp.setVars({ exp: StringUtils.convertNum(exp) });
    this.ui.m_lv.setVars({ lv: DC.selfVo.shipGrade });
  }
}
