import type { UIComponent } from "../../../../engine";
import type { UI_VQMythicalAnimalsScene } from "../../../res/ui/VQMythicalAnimals";
import { FUIBase } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";

type Place = UIComponent & Pick<UI_VQMythicalAnimalsScene, "m_top" | "m_btn_back">;

/** A full screen of the beast, with the purse and the way back. */
export class ShrineView<UI extends Place> extends FUIBase<UI> {
  override blockOther = true;

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
  }
}
