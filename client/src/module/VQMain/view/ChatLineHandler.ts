import { releaseOwner, timer } from "../../../../../engine";
import { escapeMarkup } from "../../../../../engine/text/markup";
import { enumChatType } from "../../../../message/enums";
import { onDark } from "../../../../res/ui/VQCommon";
import type { UI_ChatLine } from "../../../../res/ui/VQMain";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { ChatManager } from "../../../manager/ChatManager";
import { GJJMgr } from "../../../manager/GJJMgr";
import { VQPlayingHouseTbl } from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import type { ChatContentVo } from "../../chat/ChatContentVo";
import { wordsOf } from "../../chat/cardLook";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";

/** Nobody reads faster; a busy channel must not cost the main screen its frames. */
const REDRAW_MS = 600;
const PICTURE = 44;
const CHANNEL_NAMES: Partial<Record<enumChatType, string>> = {
  [enumChatType.world]: "世界",
  [enumChatType.allWorld]: "全服",
  [enumChatType.family]: "团里",
  [enumChatType.system]: "系统",
  [enumChatType.team]: "队伍",
};
const SHOWN_CHANNELS = Object.keys(CHANNEL_NAMES).map(Number) as enumChatType[];

const WORLD_TAB = 0;
/** What the game itself says opens the world's tab, where he can talk. */
const CHANNEL_TABS: Partial<Record<enumChatType, number>> = {
  [enumChatType.allWorld]: 1,
  [enumChatType.family]: 3,
  [enumChatType.team]: 8,
};
const CALLING_TABS = [
  [VQReddotConst.chatCallGuild, 3],
  [VQReddotConst.chatCallWorld, WORLD_TAB],
  [VQReddotConst.chatPersonal, 5],
  [VQReddotConst.chatFriendTab, 4],
] as const;

/**
 * The chat line inside a view. A tap opens the chat where a dot calls to, else where the shown
 * words were said; an open quiz question counts down in it.
 */
export class ChatLineHandler {
  private channel = enumChatType.world;
  private speaker = "";

  constructor(private readonly ui: UI_ChatLine) {
    ui.onClick(this, this.openChat);
    ui.m_content.onLink(this, () => this.onLinkT({ target: ui.m_content }));
    VQReddotManager.ins.bindReddot(ui.m_friendRed, VQReddotConst.chatFriendTab);
    VQReddotManager.ins.bindReddot(ui.m_personalRed, VQReddotConst.chatPersonal);
    VQReddotManager.ins.bindReddot(ui.m_callRed, VQReddotConst.chatCall);
    // A call for the player is a new line as well.
    ui.m_callRed.numChangeCallback = () => this.refreshSoon();
    E.ins
      .on(EventName.VQ_CHAT_QUESTION_CHANGE, this, this.refreshPopInfo)
      .on(EventName.VQ_CHAT_RED_CHANGED, this, this.refreshGuildRed)
      .on(EventName.VQ_CHAT_CONTENT_UPDATE, this, this.refreshSoon)
      .on(EventName.VQ_FACE_RENEWED, this, ({ username }) => {
        if (username === this.speaker) this.refreshSoon();
      });
    this.refreshGuildRed();
    this.refreshChatInfo();
    this.refreshPopInfo();
  }

  /** The last words of the channels that everybody reads. */
  refreshChatInfo(): void {
    const { m_channel, m_content } = this.ui;
    const line = ChatManager.ins.getChatVoArr(SHOWN_CHANNELS, true).at(-1);
    this.channel = line?.channel ?? enumChatType.world;
    this.speaker = line?.username ?? "";
    m_channel.text = CHANNEL_NAMES[this.channel] ?? "世界";
    m_content.text = line ? wordsOfLine(line) : "墓道里静悄悄的，还没有人说话";
  }

  private openChat(): void {
    // Not the talk in which he left the chat: somebody else may have written.
    ChatManager.ins.tempPlayerData = null;
    // A question that was put away still counts down here.
    GJJMgr.ins.isPutAway = false;
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, this.tab]);
  }

  private get tab(): number {
    if (GJJMgr.ins.isAsking) return WORLD_TAB; // the question stands there
    const calling = CALLING_TABS.find(([node]) => VQReddotManager.ins.getReddotCount(node) > 0);
    return calling?.[1] ?? CHANNEL_TABS[this.channel] ?? WORLD_TAB;
  }

  private refreshSoon(): void {
    if (!timer.has(this, this.refreshChatInfo)) timer.once(REDRAW_MS, this, this.refreshChatInfo);
  }

  private refreshGuildRed(): void {
    this.ui.m_guildRed.visible = ChatManager.ins.unreadOf(enumChatType.family) > 0;
  }

  refreshPopInfo(): void {
    if (!GJJMgr.ins.GJJQuestionIsOpen()) return;
    timer.clear(this, this.updateTime);
    timer.loop(1000, this, this.updateTime);
    this.updateTime();
  }

  updateTime(): void {
    const { questionTime } = GJJMgr.ins;
    const answerTime = VQPlayingHouseTbl.getQuestionCfg()?.active_time ?? 0;
    const left = questionTime > 0 ? questionTime + answerTime - ServerTime.serverTime : 0;
    this.ui.m_c1.selectedIndex = Number(left > 0);
    if (left > 0) this.ui.m_time.text = DateUtil.getMS_countdown(left);
    else timer.clear(this, this.updateTime);
  }

  /** A tap on a line that may hold a link. */
  onLinkT({ target: { text } }: { target: { text: string } }): void {
    if (!text.includes("</a>")) return;
    const link = /href=(["'])(.*?)\1/.exec(text)?.[2];
    if (link === undefined) console.log("未找到匹配内容");
    else this.onLink(link);
  }

  onLink(link: string): void {
    ChatManager.ins.followLink(link, this.speaker);
  }

  onDestroy(): void {
    releaseOwner(this);
    this.ui.m_callRed.numChangeCallback = null;
  }
}

function wordsOfLine(line: ChatContentVo): string {
  const words = wordsOf(line, PICTURE, 0.5, onDark.value);
  return line.isServers ? words : `${escapeMarkup(line.nickname)}：${words}`;
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW]: [opens: boolean, channel?: number, tab?: number];
  }
}
