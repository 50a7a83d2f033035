import { UI_VQGuildWorldCreatView } from "../../../res/ui/VQGuildWorld";
import { FUIBase } from "../../manager/FGUI";

/** The guide waits until the new member has agreed to his place. */
export class VQGuildWorldCreatView extends FUIBase<UI_VQGuildWorldCreatView> {
  static override ui = UI_VQGuildWorldCreatView;

  override onAwake(): void {
    this.ui.m_img_mask.onClick(this, this.onClosePanel);
    this.ui.m_btn_ok.onClick(this, this.onClosePanel);
  }
}
