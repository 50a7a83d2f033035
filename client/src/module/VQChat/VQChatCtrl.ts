import { DataCenter } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/** Opens the chat for whoever asks, on the tab that he names. */
export class VQChatCtrl {
  static get ins(): VQChatCtrl {
    return single(VQChatCtrl);
  }

  /** Reports to the analytics what a line of the chat was used for. */
  static addPlayChatTrackingPoint(channelName: string, rowName: string, action: string): void {
    DataCenter.ShuShuClient("玩法聊天", channelName, rowName, action);
  }

  constructor() {
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, this, this.openOrClose);
  }

  private openOrClose(opens: boolean, tab = 0): void {
    const { VQChatView } = UINameConst;
    if (opens) FGUIManager.ins.show(VQChatView, tab, { showAni: enumWindowAniType.Scale });
    else FGUIManager.ins.closePanel(VQChatView.uiName);
  }
}
