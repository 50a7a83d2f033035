/*
 * Frames the star page and the gift tab in one window, adding the background of the player's
 * title, a close button and the dot on the gift tab.
 */
import { UI_VQPlayerLevel3MainView } from "../../../res/ui/VQPlayerLevel3";
import { DC } from "../../manager/DataCenter";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQPlayerLevelTbl } from "../../tbl";
import { PageMgr } from "../PageMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { backgroundOf } from "./titleCells";

/** Its pages cover the screen; the way back and the tabs lie over their foot. */
export class VQPlayerLevel3MainView extends TabbedWindow<UI_VQPlayerLevel3MainView> {
  static override ui = UI_VQPlayerLevel3MainView;

  /**
   * The shared controller already has both tabs registered and listens to the events. A second
   * instance would subscribe to them once more.
   */
  protected readonly ctrl: PageMainCtrl = PageMgr.ins.playerLevel3Ctrl;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_bg.url = backgroundOf(VQPlayerLevelTbl.getCfg(DC.selfVo.cLv)!);
    this.ui.m_btn_close.onClick(this, this.onClosePanel);
    VQReddotManager.ins.bindReddot(this.ui.m_tab_gifts.m_red, VQReddotConst.playerLvStars);
  }
}
