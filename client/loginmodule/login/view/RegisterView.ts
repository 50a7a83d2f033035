import { onPaper } from "../../../../art/parts";
import { chance, storage, TextEvent } from "../../../../engine";
import { USER_NAME } from "../../../message/loginService";
import { UI_Register } from "../../../res/ui/login";
import { E } from "../../../src/manager/E";
import { CLOSE_ZHUCE } from "../event/LoginE";
import { LoginPopup } from "./LoginPopup";

/**
 * The account entry of the local channel. It proposes a name, so that one tap is enough: after a
 * change of account that of the one before, else a guest's.
 */
export class RegisterView extends LoginPopup<UI_Register> {
  constructor(
    private readonly entered: (userName: string) => void,
    formerUsers: readonly string[],
  ) {
    super(UI_Register.create());
    const { ui } = this;
    const submit = () => this.submit();
    // The first has just been left.
    const proposed = formerUsers[1] ?? `游客${chance.int(100_000, 999_999)}`;
    ui.txt_user.text = proposed;
    if (!storage.isLasting) ui.txt_ask.text = "这台手机存不下账号名，请自己记好";
    ui.box_known.visible = formerUsers.length > 0;
    ui.list_known.setData(formerUsers, (userName, cell) => {
      cell.title = userName;
      cell.setClick(() => this.entered(userName));
    });
    const { m_input: name } = ui.txt_user;
    name.on(TextEvent.SUBMIT, ui, submit).on(TextEvent.FOCUS, ui, () => {
      if (name.text === proposed) name.selectAll();
    });
    ui.btn_confirm.setClick(submit);
    E.ins.on(CLOSE_ZHUCE, ui, () => this.closeView());
  }

  /** There is no way on without an account. */
  override close(): void {}

  private submit(): void {
    const { txt_user: field, txt_rule: rule } = this.ui;
    const userName = field.text.trim();
    const isValid = USER_NAME.test(userName);
    rule.color = isValid ? onPaper.second : onPaper.warning;
    if (!isValid) return;
    field.m_input.blur();
    this.entered(userName);
  }
}
