import { enumChatType } from "../../../message/enums";
import { ChatManager } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { SDKUtils } from "../../utils/SDKUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ChatInputView } from "../VQChatInput/ChatInputView";

/** The bar at the foot of a stone sale. The platform reads along. */
export class StoneChatBar extends ChatInputView {
  override _chatType = enumChatType.gambleStone;

  /** Where a line goes. It calls `sent` once the line is out. */
  send = (typed: string, prefix: string, sent: () => void): unknown =>
    ChatManager.ins.sendChat(enumChatType.gambleStone, typed, "", prefix, sent);

  protected override onClickSend(): void {
    const [prefix, typed] = this.getInputText();
    if (typed.trim() === "") return this.tellEmpty();
    SDKUtils.chatReceive(DC.getNickname(), typed, (isFine) => {
      if (this.destroyed) return;
      if (isFine) this.send(typed, prefix, () => this.clearSent(prefix, typed));
      else FloatEffect.upItems("输入有误");
    });
  }
}
