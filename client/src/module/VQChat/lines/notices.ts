/** The lines in which no player speaks. */
import type { ChatSystemItem } from "../../../../res/ui/VQChat";
import { escapeMarkup } from "../../../../../engine/text/markup";
import { ChatManager } from "../../../manager/ChatManager";
import { pictured } from "../../chat/chatWords";
import { showTime } from "./speaker";
import { VQChatBase } from "./VQChatBase";

const PICTURE = 90;

export class ChatSystemLine extends VQChatBase<ChatSystemItem> {
  override onAwake(): void {
    this.ui.m_text.onLink(this, (link) => ChatManager.ins.followLink(link));
  }

  override onRefresh(): void {
    showTime(this.ui.m_time, this.info, this.preInfo);
    this.ui.m_text.text = this.words();
  }

  protected words(): string {
    return pictured(this.info.content, PICTURE, 0.6);
  }
}

export class ChatFriendPrompt extends ChatSystemLine {}

/** The game's masters speak under a name of their own. */
export class ChatWorldGM extends ChatSystemLine {
  protected override words(): string {
    const { nickname } = this.info;
    return (nickname ? `[b]${escapeMarkup(nickname)}[/b]：` : "") + super.words();
  }
}

/** Between what the login has brought and what came after it. */
export class ChatHistoryLine extends VQChatBase {
  override onRefresh(): void {}
}
