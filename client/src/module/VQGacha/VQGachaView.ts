/*
 * Frames the pages of `VQGachaCtrl` in a tabbed window with a back button and a currency bar.
 * `showBars` sets the top bar and the deck together, so they are never switched apart here.
 */
import { UI_VQGachaView } from "../../../res/ui/VQGacha";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { VQGachaCtrl } from "./VQGachaCtrl";

export class VQGachaView extends TabbedWindow<UI_VQGachaView> {
  static override ui = UI_VQGachaView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = VQGachaCtrl.ins;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
  }

  showBars(visible: boolean): void {
    this.ui.m_top.visible = this.ui.m_deck.visible = visible;
  }
}
