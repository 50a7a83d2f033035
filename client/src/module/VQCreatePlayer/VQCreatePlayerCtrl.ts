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

  constructor() {
    E.ins.on(EventName.OPEN_OR_CLOSE_CREATE_PLAYER_VIEW, this, this.openOrCloseView);
    E.ins.once(EventName.CREATE_PLAYER_SUCCESS, this, () =>
      E.ins.on(EventName.INIT_SELFSETOVER, this, this.onReconnected),
    );
  }

  openOrCloseView(open: boolean): void {
    if (open) FGUIManager.ins.createOrOpenPanel(UINameConst.VQCreatePlayerView);
    else FGUIManager.ins.closePanel(UINameConst.VQCreatePlayerView.uiName);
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
