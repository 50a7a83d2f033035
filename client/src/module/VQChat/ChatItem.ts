/*
 * Decides for each chat line which component a list creates and which controller fills it.
 * `componentOf` picks the component before a cell exists; `setData` then fills the cell and makes
 * its controller on first use through `getChatCtr`. The two choices are made separately but from
 * the same line, so they have to agree on what kind of line it is.
 */
import type { UIComponent, UIObject } from "../../../../engine";
import { eChatType } from "../../../message/enums";
import * as ui from "../../../res/ui/VQChat";
import { DC } from "../../manager/DataCenter";
import type { ChatContentVo } from "../chat/ChatContentVo";
import { isCard } from "../chat/cardLook";
import { ChatCardLine } from "./lines/ChatCardLine";
import { ChatDialog } from "./lines/ChatDialog";
import { ChatFriendPrompt, ChatHistoryLine, ChatSystemLine, ChatWorldGM } from "./lines/notices";
import type { VQChatBase } from "./lines/VQChatBase";

type Controller = new (cell: never) => VQChatBase;

const components: Partial<Record<eChatType, { create(): UIComponent }>> = {
  [eChatType.EventGuildBoss]: ui.ChatGuildBoss,
  [eChatType.FriendPrompt]: ui.ChatFriendPrompt,
  [eChatType.WorldGM]: ui.ChatGMSay,
  [eChatType.TeamRecruit]: ui.ChatTeamRecruit,
  [eChatType.QinLingRecruit]: ui.ChatQinLing,
  [eChatType.TeamChallengeRecruit]: ui.ChatTeamChallengeRecruit,
  [eChatType.GuildMassInvite]: ui.ChatGuildMassInvite,
  [eChatType.GuildEscort]: ui.ChatGuildEscort,
  [eChatType.GuildExtraEvent]: ui.ChatGuildExtraEvent,
  [eChatType.GuildRuinHuntShare]: ui.ChatGuildRuinHuntShare,
  [eChatType.PartnerShare]: ui.ChatPartnerShare,
  [eChatType.FriendGift]: ui.ChatFriendGift,
  [eChatType.RestrictShare]: ui.ChatRestrictShare,
  [eChatType.RestrictRequest]: ui.ChatRestrictRequest,
  [eChatType.RestrictAnswer]: ui.ChatRestrictFeedItem,
  [eChatType.Auction]: ui.ChatAuctionCompanyFu,
  [eChatType.GambleStone]: ui.ChatGambleItem,
  [eChatType.History]: ui.ChatHistoryLine,
};

/**
 * A type that has a component of its own but no entry here falls through to the test for cards in
 * `getChatCtr`.
 */
const controllers: Partial<Record<eChatType, Controller>> = {
  [eChatType.FriendPrompt]: ChatFriendPrompt,
  [eChatType.WorldGM]: ChatWorldGM,
  [eChatType.History]: ChatHistoryLine,
};

export class ChatItem {
  /** The component that a list takes for the line. */
  static componentOf(line: ChatContentVo): { create(): UIComponent } {
    const own = components[line.type];
    if (own) return own;
    if (line.isServers) return ui.ChatSystemItem;
    return line.username === DC.selfVo.username ? ui.ChatDialogRight : ui.ChatDialogLeft;
  }

  /** A cell keeps the controller that its first line needs: a list draws other kinds in other cells. */
  static setData(
    _index: number,
    cell: UIObject,
    line: ChatContentVo,
    before: ChatContentVo | undefined,
  ): void {
    // `cell.data` holds the controller, so nothing else may be stored there. `before` is undefined
    // for the first line of the list.
    const drawer = (cell.data ??= ChatItem.getChatCtr(line, cell)) as VQChatBase;
    drawer.preInfo = before;
    drawer.info = line;
  }

  static getChatCtr(line: ChatContentVo, cell: UIObject): VQChatBase {
    const kind =
      controllers[line.type] ??
      (isCard(line) ? ChatCardLine : line.isServers ? ChatSystemLine : ChatDialog);
    // The casts switch off type checking between controller and cell: a wrong pairing of the two
    // tables compiles and shows up only when a line is drawn.
    return new (kind as Controller)(cell as never);
  }
}
