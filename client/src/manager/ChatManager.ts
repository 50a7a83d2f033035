import { game } from "../game";
import { single } from "../single";

declare module "../game" {
  interface Game {
    ChatManager: typeof ChatManager;
  }
}

/** @standIn The chat. It holds only what others hand to it. */
export class ChatManager {
  static get ins(): ChatManager {
    return single(ChatManager);
  }

  /** The names of the still expression pictures; empty until they are loaded. */
  static expression: string[] = [];

  /** What a tap on a link of a chat line does, by the link's kind. */
  readonly linkKinds = new Map<string, (values: string[]) => void>();

  /** Whom the private chat opens with. */
  tempPlayerData: { userName: string; nickName: string; guildName: string } | null = null;
}

game.ChatManager = ChatManager;
