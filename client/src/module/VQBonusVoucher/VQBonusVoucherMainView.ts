/*
 * The window around the fair's pages: it adds a back button and a currency bar to what the tabbed
 * base class does.
 */
import { UI_VQBonusVoucherMainView } from "../../../res/ui/VQTurntable";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { VQBonusVoucherMainCtrl } from "./VQBonusVoucherCtr";

export class VQBonusVoucherMainView extends TabbedWindow<UI_VQBonusVoucherMainView> {
  static override ui = UI_VQBonusVoucherMainView;
  override blockOther = true;

  /**
   * The shared controller, with which both wheels have been registered as pages.
   */
  protected readonly ctrl: PageMainCtrl = VQBonusVoucherMainCtrl.ins;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
  }
}
