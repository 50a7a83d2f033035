/*
 * Fills a login popup with the fixed age-limit text when built; its confirm button closes it.
 */
import { UI_AgeLimitView } from "../../../res/ui/login";
import { AGE_LIMIT_TEXT } from "../const/agreements";
import { LoginPopup } from "./LoginPopup";

export class AgeLimitView extends LoginPopup<UI_AgeLimitView> {
  constructor() {
    super(UI_AgeLimitView.create());
    this.ui.txt_content.text = AGE_LIMIT_TEXT;
    this.ui.btn_confirm.setClick(() => this.closeView());
  }
}
