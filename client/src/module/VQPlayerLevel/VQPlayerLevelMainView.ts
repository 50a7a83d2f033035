/*
 * Frames the title pages as tabs and ties a red dot to the titles, tasks and gifts tabs. The same
 * three dot keys mark the matching doors of VQPlayerLevelViewNew, so a door and its tab light up
 * together.
 */
import { UI_VQPlayerLevelMainView } from "../../../res/ui/VQPlayerLevelRoad";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { VQPlayerLevelCtrl } from "./VQPlayerLevelCtrl";

export class VQPlayerLevelMainView extends TabbedWindow<UI_VQPlayerLevelMainView> {
  static override ui = UI_VQPlayerLevelMainView;

  protected readonly ctrl: PageMainCtrl = VQPlayerLevelCtrl.ins;

  override onAwake(): void {
    super.onAwake();
    const dots = VQReddotManager.ins;
    dots.bindReddot(this.ui.m_tab_titles.m_red, VQReddotConst.playerLvArrival);
    dots.bindReddot(this.ui.m_tab_tasks.m_red, VQReddotConst.playerLvTask);
    dots.bindReddot(this.ui.m_tab_gifts.m_red, VQReddotConst.playerLvGift);
  }
}
