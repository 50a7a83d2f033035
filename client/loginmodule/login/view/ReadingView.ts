/*
 * Shows a text under its title. One window serves for several, as show replaces both before it
 * opens.
 */
import { UI_ReadingView } from "../../../res/ui/login";
import type { Reading } from "../const/agreements";
import { LoginPopup } from "./LoginPopup";

/** An agreement, or the age notice. */
export class ReadingView extends LoginPopup<UI_ReadingView> {
  constructor() {
    super(UI_ReadingView.create());
    this.ui.btn_confirm.setClick(() => this.closeView());
  }

  show({ title, text }: Reading): void {
    this.ui.m_ribbon.text = title;
    this.ui.txt_content.text = text;
    this.popup();
  }
}
