/*
 * Frames the two pages that VQTeamMapBossCtrl registers, the trial and the ranking, with a back
 * button and the currency bar. The tabs themselves are left to TabbedWindow, which works on ctrl.
 */
import { UI_VQTeamMapBossMainView } from "../../../res/ui/VQTeamMapBoss";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { VQTeamMapBossCtrl } from "./VQTeamMapBossCtrl";

/** The map's boss: the way to him, and the ranking. */
export class VQTeamMapBossMainView extends TabbedWindow<UI_VQTeamMapBossMainView> {
  static override ui = UI_VQTeamMapBossMainView;
  override blockOther = true;

  protected readonly ctrl = VQTeamMapBossCtrl.ins;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
  }
}
