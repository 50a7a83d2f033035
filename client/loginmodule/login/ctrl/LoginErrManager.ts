import { type Callback, runCallback } from "../../../../engine/core";
import { storage } from "../../../../engine/host";
import { single } from "../../../src/single";
import { PlusUtils } from "../../../src/utils/PlusUtils";
import { USE_SIGN_KEY } from "../../manager/GameSocketManager";
import { StringCheck } from "../StringCheck";
import { LoginErrView } from "../view/LoginErrView";

/** From this tap of a hidden gesture on, each one offers the entry under maintenance. */
export const MAINTENANCE_TAPS = 10;

export interface DlgOptions {
  title: string;
  confirmHandler?: Callback;
  cancelHandler?: Callback;
}

/** The login's dialog. It stands over everything, also over the running game. */
export class LoginErrManager {
  static get Ins(): LoginErrManager {
    return single(LoginErrManager);
  }

  private view: LoginErrView | undefined;

  /** Something waits for the player's answer. */
  get isAsking(): boolean {
    return this.view?.isOpen ?? false;
  }

  /** Takes the place of a dialog that is open. Without a handler it has one button. */
  showDlg({ title, confirmHandler, cancelHandler }: DlgOptions): void {
    this.view ??= new LoginErrView();
    this.view.ask(title, Boolean(confirmHandler ?? cancelHandler), (isConfirmed) =>
      runCallback(isConfirmed ? confirmHandler : cancelHandler),
    );
  }

  /** For an error that leaves no way on: either button loads the page again. */
  showAndReload(error: unknown): void {
    const title = StringCheck.getErrTxt(error);
    this.showDlg({ title, confirmHandler: PlusUtils.reload, cancelHandler: PlusUtils.reload });
  }

  /** The next login is signed; whether that admits it is for the server to say. */
  offerMaintenanceEntry(): void {
    this.showDlg({
      title: "是否维护状态下进入,确定后会刷新重新进入",
      confirmHandler: () => {
        storage.setItem(USE_SIGN_KEY, "1");
        PlusUtils.reload();
      },
    });
  }
}
