/*
 * Adds a back button, the currency bar and red dots to a window whose tab handling is inherited.
 */
import { UI_VQTeamPlayMainView } from "../../../../res/ui/VQTeam";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { TabbedWindow } from "../../VQTask/TabbedWindow";
import { VQTeamCtrl } from "../VQTeamCtrl";

/** Team play's window: the lands, and the packs. */
export class VQTeamPlayMainView extends TabbedWindow<UI_VQTeamPlayMainView> {
  static override ui = UI_VQTeamPlayMainView;
  override blockOther = true;

  protected readonly ctrl = VQTeamCtrl.ins;

  override onAwake(): void {
    // The inherited setup runs before this window's own parts are added.
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
    // Each tab has its own red dot, bound once here, so either can call for attention
    // independently.
    VQReddotManager.ins.bindReddot(this.ui.m_tab0.m_red, VQReddotConst.playTeamRealms);
    VQReddotManager.ins.bindReddot(this.ui.m_tab1.m_red, VQReddotConst.playTeamGift);
  }
}
