/*
 * Floats the typed text up when the button is tapped, and does nothing while the text is empty.
 * `onClosePanel` leads to `_onClickClose`, so the panel goes with the scale animation either way.
 */
import { UI_VQGMNoticePage } from "../../../res/ui/VQGM";
import { enumWindowAniType, FUIBase } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";

/** Shows how an announcement will look. Only on this device. */
export class VQGMNoticePage extends FUIBase<UI_VQGMNoticePage> {
  static override ui = UI_VQGMNoticePage;
  override drawCallOptimize = true;

  override onAwake(): void {
    const { m_btn_show, m_text } = this.ui;
    m_btn_show.onClick(this, () => m_text.text && FloatEffect.upItems(m_text.text));
  }

  override onClosePanel(): void {
    this._onClickClose();
  }

  _onClickClose(): void {
    this.close(true, enumWindowAniType.Scale);
  }
}
