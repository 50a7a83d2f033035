/*
 * Frames the partner pages with a back button, a currency bar and red dots on two tabs. The pages
 * themselves come from the shared `PartnerMainCtrl`, so this window and the events act on the same
 * controller.
 */
import { UI_PartnerMainView } from "../../../res/ui/VQPartner";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { PartnerMainCtrl } from "./PartnerMainCtrl";

export class PartnerMainView extends TabbedWindow<UI_PartnerMainView> {
  static override ui = UI_PartnerMainView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = PartnerMainCtrl.ins;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
    // Dots are bound here for these two tabs only.
    VQReddotManager.ins.bindReddot(this.ui.m_tab1.m_red, VQReddotConst.partnerChests);
    VQReddotManager.ins.bindReddot(this.ui.m_tab2.m_red, VQReddotConst.partnerBoxes);
  }
}
