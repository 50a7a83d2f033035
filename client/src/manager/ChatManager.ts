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

  /** Whom the private chat opens with. */
  tempPlayerData: { userName: string; nickName: string; guildName: string } | null = null;
}

game.ChatManager = ChatManager;
