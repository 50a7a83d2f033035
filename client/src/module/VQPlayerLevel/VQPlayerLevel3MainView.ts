import { PresentEm } from "../../../message/enums";
import { UI_VQPlayerLevel3MainView } from "../../../res/ui/VQPlayerLevel3";
import type { PageMainCtrl } from "../../manager/FGUI";
import { PageMgr } from "../PageMgr";
import { VQPresentMgr } from "../VQPresent/VQPresentMgr";
import { TabbedWindow } from "../VQTask/TabbedWindow";

/** Its pages cover the screen; the way back and the tabs lie over their foot. */
export class VQPlayerLevel3MainView extends TabbedWindow<UI_VQPlayerLevel3MainView> {
  static override ui = UI_VQPlayerLevel3MainView;

  protected readonly ctrl: PageMainCtrl = PageMgr.ins.playerLevel3Ctrl;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_close.onClick(this, this.onClosePanel);
    VQPresentMgr.ins.bindDot(this.ui.m_tab_gifts.m_red, PresentEm.PlayerLevel, this);
  }
}
