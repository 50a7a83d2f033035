import { releaseOwner } from "../../../../../engine";
import type { UI_ChatLine } from "../../../../res/ui/VQMain";
import { EventName } from "../../../manager/EventName";
import { JumpView } from "../../jump/JumpView";

/** The chat line inside a view. A tap opens the chat. */
export class ChatLineHandler {
  constructor(private readonly ui: UI_ChatLine) {
    ui.onClick(this, () =>
      JumpView.openByEvent(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true], "VQChatView"),
    );
    this.refreshChatInfo();
  }

  /** Nobody has spoken. */
  refreshChatInfo(): void {
    this.ui.m_content.text = "墓道里静悄悄的，还没有人说话";
  }

  onDestroy(): void {
    releaseOwner(this);
  }
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW]: [opens: boolean, channel?: number, tab?: number];
  }
}
