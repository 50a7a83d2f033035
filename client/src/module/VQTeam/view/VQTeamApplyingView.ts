import { UI_VQTeamApplyingView } from "../../../../res/ui/VQTeam";
import { FUIBase } from "../../../manager/FGUI";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { APPLICATION_SECONDS } from "../rules";
import { VQTeamCtrl } from "../VQTeamCtrl";

/** The player waits to be let into a room. The controller closes it with the answer. */
export class VQTeamApplyingView extends FUIBase<UI_VQTeamApplyingView> {
  static override ui = UI_VQTeamApplyingView;
  override closesOnMask = false;

  private GUID = "";

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, this.onClosePanel);
  }

  override onEnable(GUID: string): void {
    this.GUID = GUID;
    const appliedAt = VQTeamCtrl.data.applyTime.get(GUID) ?? ServerTime.serverTime;
    this.ui.m_txt_time.until(appliedAt + APPLICATION_SECONDS, {
      format: DateUtil.getMS_countdown,
      onEnd: () => this.onClosePanel(),
    });
  }

  /** Closed at once, whatever the line does; the server is told. */
  override onClosePanel(): void {
    VQTeamCtrl.rTeamCancelApply(this.GUID);
    this.close();
  }
}
