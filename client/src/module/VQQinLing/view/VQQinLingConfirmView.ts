/*
 * Asks once more before the chosen rewards are taken: agreeing raises an event, on which the
 * rewards window sends its choice, and then closes this window, while cancelling only closes it.
 */
import { UI_VQQinLingConfirmView } from "../../../../res/ui/VQQinLing";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";

/** Whatever is left behind a door stays there. */
export class VQQinLingConfirmView extends FUIBase<UI_VQQinLingConfirmView> {
  static override ui = UI_VQQinLingConfirmView;

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, this.onClosePanel);
    this.ui.m_btn_ok.onClick(this, () => {
      E.ins.event(EventName.VQ_QIN_LING_CONFIRM_SELECTION);
      this.close();
    });
  }
}
