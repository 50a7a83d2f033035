import { eChatType, enumChatType } from "../../../message/enums";

/** A line of the chat, as the client keeps it. */
export class ChatContentVo {
  /** Its key in the store; the store names a line that has none. */
  uuid = "";
  channel = enumChatType.def0;
  type = eChatType.Content;
  /** Markup, in which a player's words show as typed: only our expressions and shares count. */
  content = "";
  /** As received; once the mentions have been read, the user names of those who are called. */
  z7z8Str: string | string[] = "";

  username = "";
  nickname = "";
  headIcon = 0;
  headUrl = "";
  cLv = 0;
  curTitle = 0;
  sex = 0;
  /** The chat frame that the sender wears. */
  curChat = 0;
  /** In seconds, as is the next; 0 never expires. */
  createTime = 0;
  expiredTime = 0;

  /** The other side of a private conversation. */
  pUsername = "";
  pNickname = "";

  /** The line that it quotes, or comments on. */
  quoteId = "";
  /** What a feature has sent with it. */
  card: object | undefined = undefined;

  // Of a guild's event.
  guid = "";
  eventCfgId = 0;
  joinUserNames: string[] = [];
  joinNicknames: string[] = [];
  joinHeadIcons: number[] = [];
  joinHeadUrls: string[] = [];
  joinCurTitles: number[] = [];

  static with(fields: Partial<ChatContentVo>): ChatContentVo {
    return Object.assign(new ChatContentVo(), fields);
  }

  /** The game itself speaks. Only such lines may be notices of any kind. */
  get isServers(): boolean {
    return this.username === "";
  }
}
