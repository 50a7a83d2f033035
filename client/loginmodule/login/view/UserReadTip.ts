import { UI_UserReadTip } from "../../../res/ui/login";
import { LoginPopup } from "./LoginPopup";

/** Asks the player to accept the agreements. */
export class UserReadTip extends LoginPopup<UI_UserReadTip> {
  constructor(read: (link: string) => void) {
    super(UI_UserReadTip.create());
    this.ui.txt_content.onLink(this.ui, read);
    this.ui.btn_cancel.setClick(() => this.closeView());
  }

  ask(agreed: () => void): void {
    this.ui.btn_confirm.setClick(() => {
      this.closeView();
      agreed();
    });
    this.popup();
  }

  /** A tap beside it is no answer. */
  override close(): void {}
}
