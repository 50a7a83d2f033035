/*
 * Shows a text under a title; both come as one array, the text first, so callers pass a single
 * argument.
 */
import { UI_VQPlayInstructionView } from "../../../../res/ui/VQActivity";
import { FUIBase } from "../../../manager/FGUI";

/** A text that explains the screen behind it. */
export class VQPlayInstructionView extends FUIBase<UI_VQPlayInstructionView> {
  static override ui = UI_VQPlayInstructionView;

  override onEnable([text, title]: [text: string, title: string]): void {
    this.ui.m_text.text = text;
    this.ui.m_ribbon.title = title;
  }
}
