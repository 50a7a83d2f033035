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
  }

  openOrCloseView(open: boolean): void {
    if (open) FGUIManager.ins.createOrOpenPanel(UINameConst.VQCreatePlayerView);
    else FGUIManager.ins.closePanel(UINameConst.VQCreatePlayerView.uiName);
  }
}
