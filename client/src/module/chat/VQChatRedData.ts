import { enumChatType, z7z8ChatType } from "../../../message/enums";
import { ChatManager } from "../../manager/ChatManager";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

const CALLS = [
  [enumChatType.world, VQReddotConst.chatCallWorld],
  [enumChatType.family, VQReddotConst.chatCallGuild],
] as const;

/** Lines that call or quote the player, and private ones that he has not read. */
export class VQChatRedData extends VQReddotData {
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_CHAT_CONTENT_UPDATE,
    EventName.VQ_REFRESH_PRIVATE_RED,
  ];

  private shown = new Map<string, number>();

  override realRefresh(): void {
    const chat = ChatManager.ins;
    for (const [channel, node] of CALLS) {
      const calls = chat.getChatVoCallArr([channel], z7z8ChatType.At);
      const quotes = chat.getChatVoCallArr([channel], z7z8ChatType.Quote);
      this.setCount(node, calls.length + quotes.length);
    }
    const unread = chat.personalDatas.reduce((sum, { redCount }) => sum + redCount, 0);
    this.setCount(VQReddotConst.chatPersonal, unread);
  }

  /** A busy channel changes nothing most of the time: the badges are spared then. */
  protected override setCount(name: string, count: number): void {
    if (this.shown.get(name) === count) return;
    this.shown.set(name, count);
    super.setCount(name, count);
  }
}
