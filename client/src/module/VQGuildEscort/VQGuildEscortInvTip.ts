/*
 * Wires the one button of a window with fixed text: a press raises the event for the tutorial
 * view, with true and the tutorial's type as its arguments.
 */
import { UI_VQGuildEscortInvTip } from "../../../res/ui/VQGuildEscort";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";

/** `VQGameplayTutorial.type` */
const TUTORIAL = 61;

/** How the escort goes. Its words stand in its package. */
export class VQGuildEscortInvTip extends FUIBase<UI_VQGuildEscortInvTip> {
  static override ui = UI_VQGuildEscortInvTip;

  override onAwake(): void {
    this.ui.m_btn_pictures.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, TUTORIAL]),
    );
  }
}
