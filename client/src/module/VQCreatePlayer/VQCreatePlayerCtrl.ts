import { LoginErrManager } from "../../../loginmodule/login/ctrl/LoginErrManager";
import { eCmdType } from "../../../message/commands";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

export class VQCreatePlayerCtrl {
  static get ins(): VQCreatePlayerCtrl {
    return single(VQCreatePlayerCtrl);
  }

  /** Whose run this is. */
  private username = "";

  constructor() {
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.onEntered);
    E.ins.on(EventName.OPEN_OR_CLOSE_CREATE_PLAYER_VIEW, this, this.openOrCloseView);
    E.ins.once(EventName.CREATE_PLAYER_SUCCESS, this, () =>
      E.ins.on(EventName.INIT_SELFSETOVER, this, this.onReconnected),
    );
  }

  openOrCloseView(open: boolean): void {
    if (open) FGUIManager.ins.createOrOpenPanel(UINameConst.VQCreatePlayerView);
    else FGUIManager.ins.closePanel(UINameConst.VQCreatePlayerView.uiName);
  }

  /** An account that was deleted meanwhile comes back as another, of whom this page knows nothing. */
  private onEntered(): void {
    const { username } = DC.selfVo;
    if (this.username && username !== this.username)
      LoginErrManager.Ins.showAndReload("账户已注销，请重新进入");
    this.username = username;
  }

  /** The player goes on without an answer: a creation that the line has lost is made again. */
  private onReconnected(): void {
    if (!DC.isCreatedPlayer()) GSMIns.send(eCmdType.userCreate, [], []);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.OPEN_OR_CLOSE_CREATE_PLAYER_VIEW]: [opens: boolean];
  }
}
