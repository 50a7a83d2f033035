import { PresentEm } from "../../../../message/enums";
import { UI_VQTeamPlayMainView } from "../../../../res/ui/VQTeam";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQPresentMgr } from "../../VQPresent/VQPresentMgr";
import { TabbedWindow } from "../../VQTask/TabbedWindow";
import { VQTeamCtrl } from "../VQTeamCtrl";

/** Team play's window: the lands, and the packs. */
export class VQTeamPlayMainView extends TabbedWindow<UI_VQTeamPlayMainView> {
  static override ui = UI_VQTeamPlayMainView;
  override blockOther = true;

  protected readonly ctrl = VQTeamCtrl.ins;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
    VQPresentMgr.ins.bindDot(this.ui.m_tab1.m_red, PresentEm.TeamPlay, this);
  }
}
