import { enumChatType } from "../../../message/enums";
import { ChatManager } from "../../manager/ChatManager";
import { ChatInputView } from "../VQChatInput/ChatInputView";

/** Lets a line out, and calls `sent` when that is done. */
export type WayOut = (typed: string, prefix: string, sent: () => void) => unknown;

/** The bar at the foot of a stone sale. The platform reads along. */
export class StoneChatBar extends ChatInputView {
  override _chatType = enumChatType.gambleStone;

  /** Where a line goes that is written now. */
  wayOut = (): WayOut => (typed, prefix, sent) =>
    ChatManager.ins.sendChat(enumChatType.gambleStone, typed, "", prefix, sent);

  protected override onClickSend(): void {
    const [prefix, typed] = this.getInputText();
    if (typed.trim() === "") return;
    const send = this.wayOut();
    this.letOut(typed, (leave) =>
      send(typed, prefix, () => {
        leave();
        this.clearSent(prefix, typed);
      }),
    );
  }
}
