/*
 * Puts the shared wheel on a full screen with a bag button, a back button and a currency bar;
 * turns and prizes stay with `LuckyWheel`.
 */
import { UI_VQTurntableView } from "../../../res/ui/VQTurntable";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { LuckyWheel } from "./LuckyWheel";

/** The lucky wheel on a screen of its own. */
export class VQTurntableView extends LuckyWheel<UI_VQTurntableView> {
  static override ui = UI_VQTurntableView;
  override blockOther = true;

  override onAwake(): void {
    // Without it the turn, rules and skip buttons would have no handlers.
    super.onAwake();
    this.ui.m_btn_bag.onClick(this, this.onClickBag);
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
  }

  onClickBag(): void {
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BAG_MAIN_VIEW, [true]);
  }
}
