import { UI_VQArenaCrossMainView } from "../../../res/ui/VQArenaCross";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { VQArenaCrossMainCtrl } from "./VQArenaCrossMainCtrl";

/** The cross-server arena: the terrace and the ranking. */
export class VQArenaCrossMainView extends TabbedWindow<UI_VQArenaCrossMainView> {
  static override ui = UI_VQArenaCrossMainView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = VQArenaCrossMainCtrl.ins;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
  }
}
