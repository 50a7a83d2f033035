/*
 * Frames the arena's pages in a tabbed window and leaves them to the shared controller, the same
 * instance through which the manager opens and closes the window. On waking it adds the back
 * button, the currency bar and the shop's red dot.
 */
import { UI_VQArenaCrossMainView } from "../../../res/ui/VQArenaCross";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { VQArenaCrossMainCtrl } from "./VQArenaCrossMainCtrl";

/** The cross-server arena: the terrace, the ranking and the shop. */
export class VQArenaCrossMainView extends TabbedWindow<UI_VQArenaCrossMainView> {
  static override ui = UI_VQArenaCrossMainView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = VQArenaCrossMainCtrl.ins;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    this.purse = VQCurrencyBar.fill(this.ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(this.ui.m_tab2.m_red, VQReddotConst.playArenaCrossShop);
  }
}
