/*
 * Puts a question over everything, the running game included, and hands the player's choice to the
 * asker's callback.
 */
import { UI_LoginErrView } from "../../../res/ui/login";
import { LoginLayers } from "./LoginLayers";
import { LoginPopup } from "./LoginPopup";

export class LoginErrView extends LoginPopup<UI_LoginErrView> {
  constructor() {
    super(UI_LoginErrView.create(), LoginLayers.ins.top);
  }

  ask(title: string, hasCancel: boolean, answered: (isConfirmed: boolean) => void): void {
    const { txt_title, btn_confirm, btn_cancel } = this.ui;
    // The window closes before the callback runs, so the callback can ask the next question in
    // this same window.
    const answer = (isConfirmed: boolean) => () => {
      this.closeView();
      answered(isConfirmed);
    };
    txt_title.text = title;
    btn_confirm.setClick(answer(true));
    btn_cancel.setClick(answer(false)).visible = hasCancel;
    this.popup();
  }

  /** Only its buttons close it: the player was still tapping when it came. */
  override close(): void {}
}
