import { resources } from "../../../engine/res";
import { escapeMarkup } from "../../../engine/text/markup";
import { eCmdType } from "../../message/commands";
import {
  ChatShareTypeEm,
  CustomIndexEm,
  CustomKey,
  eChatType,
  eEventType,
  enumChatType,
  FunctionOpenType,
  PartnerDataSource,
  z7z8ChatType,
} from "../../message/enums";
import { ChatC2GS, ChatGS2C, ChatGS2CArray } from "../../message/game/ChatMsg";
import { CollectionItem } from "../../message/game/CollectionMsg";
import type { LingBaoItem } from "../../message/game/LingBaoMsg";
import { readCard } from "../../message/vq/chatCards";
import type { cUnionEvent } from "../../message/vq/unionData";
import { game } from "../game";
import { ChatContentVo } from "../module/chat/ChatContentVo";
import { ChatReds } from "../module/chat/ChatReds";
import { ChatStore } from "../module/chat/ChatStore";
import {
  asTyped,
  getStateHtmlImg,
  SHARE_LINK,
  shareKey,
  shareName,
} from "../module/chat/chatWords";
import { type PeerFace, type PersonalData, PrivateChats } from "../module/chat/PrivateChats";
import { findPiece, type SharedPiece } from "../module/chat/sharedPiece";
import { FloatEffect } from "../module/floatText/FloatEffect";
import { JumpView } from "../module/jump/JumpView";
import { isSeen } from "../module/popup/attention";
import { FGUITipsManager } from "../module/Tips/FGUITipsManager";
import { GiftPage } from "../module/VQFriend/waitingGifts";
import { VQFunctionOpenMgr } from "../module/VQFunctionOpen/VQFunctionOpenMgr";
import { VQGuildMgr } from "../module/VQGuild/VQGuildMgr";
import { VQGuildSLGDataMgr } from "../module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { NO_RALLY } from "../module/VQGuildWorld/rules/rallies";
import { OtherPlayerMgr } from "../module/VQOtherPlayer/OtherPlayerMgr";
import { VQTeamCtrl } from "../module/VQTeam/VQTeamCtrl";
import { single } from "../single";
import { z7z8Tbl } from "../tbl";
import { DateUtil } from "../utils/DateUitl";
import { ServerTime } from "../utils/ServerTime";
import { askRecord } from "./ask";
import { isBusy } from "./busy";
import { DC, GSMIns } from "./DataCenter";
import { E } from "./E";
import { EventName } from "./EventName";
import { renewFace } from "./faces";
import { enumWindowAniType, FGUIManager, UINameConst } from "./FGUI";

export { ChatContentVo } from "../module/chat/ChatContentVo";
export { z7z8ChatType } from "../../message/enums";

declare module "../game" {
  interface Game {
    ChatManager: typeof ChatManager;
  }
}

/** What waits in the input bar to be shared. `uid` tells two things of one kind apart. */
export interface ShareEntry {
  type: ChatShareTypeEm;
  data: string;
  uid: string;
}

/** What is written to somebody and not yet sent. */
export interface Draft {
  words: string;
  shares: ShareEntry[];
}

const EXPRESSIONS = "dynamic/emojiAni/expression/img.json";
const [CALL_START, CALL_END] = ["!//call/", "//!"];
const SANDWORM_TIME = "讨伐沙虫活动明日开启时间修改为";
const MOST_SEEN = 100;
const MOST_LOGGED = 50;
/** Rows of `VQGamePanel`. */
const AUCTION_HALL = 1337;
const STONE_HALL = 1237;
const GUILD_BOSS = 1265;
const { world, family, system, privateChat, GuildNotice, team } = enumChatType;

/** The chat: its lines, the private conversations, and what calls for the player in them. */
export class ChatManager {
  static get ins(): ChatManager {
    return single(ChatManager);
  }

  /** The names of the still expression pictures; empty until they are loaded. */
  static expression: string[] = [];

  readonly chatDataProxy = new ChatStore();
  readonly specialLog: Record<string, string[]> = {};
  /** What a tap on a link of a chat line does, by the link's kind. */
  readonly linkKinds = new Map<string, (values: string[], speaker: string) => void>([
    [SHARE_LINK, ([type, id], speaker) => this.showShared(Number(type), id, speaker)],
    ["player", ([username]) => OtherPlayerMgr.ins.getOtherInfo(username)],
  ]);
  /** What a tap on the button of a card does, by its kind. A feature enters its own. */
  readonly cardKinds = new Map<eChatType, (line: ChatContentVo) => void>([
    [eChatType.PartnerShare, ChatManager.onPartnerShare],
    [eChatType.GuildMassInvite, ChatManager.onChatGuildMassInvite],
    [eChatType.EventGuildBoss, () => JumpView.jump(GUILD_BOSS)],
    [eChatType.FriendGift, (line) => openGifts(line.username)],
    [eChatType.Auction, () => JumpView.jump(AUCTION_HALL)],
    [eChatType.GambleStone, () => JumpView.jump(STONE_HALL)],
    [
      eChatType.GuildEscort,
      (line) => JumpView.mayLeave() && game.VQGuildEscortMgr?.ins.openShared(guidOf(line)),
    ],
    [eChatType.TeamRecruit, (line) => VQTeamCtrl.rTeamApply(guidOf(line))],
  ]);
  /** By conversation, for this run. */
  private readonly drafts = new Map<string, Draft>();
  /** Of the conversation that the input bar writes to. */
  draft = this.openDraft(enumChatType.world);
  /** What he has come to show. Until the chat closes it goes with him to the next empty bar. */
  brought: ShareEntry | undefined;
  /** Whom the private chat opens with. */
  tempPlayerData: {
    userName: string;
    nickName: string;
    guildName: string;
    face?: PeerFace;
  } | null = null;
  /** Lines up to this time came with the login. */
  historyMsgLastTime = 0;
  isWelcome = false;
  /** The tab that the chat shows; -1 while it is closed. */
  shownTab = -1;
  /** Whose conversation is open in it. */
  shownPeer = "";

  /** Whose lines the guild's channels hold. */
  private guildId = "";
  private readonly reds = new ChatReds(() => this.shownTab);
  private readonly privateChats = new PrivateChats();
  /** A new login brings the lines of the log once more. */
  private readonly logged = new Set<string>();

  constructor() {
    this.init();
  }

  /** What the bar holds to be shown around. */
  get shareData(): ShareEntry[] {
    return this.draft.shares;
  }
  set shareData(entries: ShareEntry[]) {
    this.draft.shares = entries;
  }

  openDraft(channel: enumChatType, username = ""): Draft {
    const key = `${channel} ${username}`;
    const draft = this.drafts.get(key) ?? { words: "", shares: [] };
    this.drafts.set(key, draft);
    const { brought } = this;
    if (brought && draft.words === "" && draft.shares.length === 0) {
      const left = [...this.drafts.values()].find(({ shares }) => shares.includes(brought));
      if (left?.words === "") [draft.shares, left.shares] = [left.shares, []];
    }
    return (this.draft = draft);
  }

  dropDraft(draft = this.draft): void {
    Object.assign(draft, { words: "", shares: [] });
  }

  get readNoticeIds(): readonly string[] {
    return seenOf(CustomKey.chatNoticesRead);
  }

  get personalDatas(): PersonalData[] {
    return this.privateChats.list;
  }

  init(): void {
    void VQGuildMgr.ins; // it hears of the guild first
    GSMIns.onRecord(ChatGS2CArray, this, this.addChatArrHandler)
      .onRecord(ChatGS2C, this, (line) => this.onSvrChatMsg(line, 0, line.createTime, true))
      .onGranted(eCmdType.unionUserData, this, () => this.onGuildData());
    E.ins
      .on(EventName.VQ_GUILD_INFO_CHANGE, this, this.followGuildEvents)
      .on(EventName.VQ_GET_OWNER_GUILD_INFO, this, this.followGuildEvents)
      .on(EventName.VQ_SLG_SetSandwormTime, this, this.onSetSandwormTime)
      .on(EventName.VQ_SLG_SANDWORM_LEVEL_CHANGED, this, this.onGuildBossLevelChanged)
      .on(EventName.VQ_FACE_RENEWED, this, (face) =>
        renewFace(this.chatDataProxy.allVo.values(), face),
      )
      .on(EventName.VQ_CHAT_MAIN_VIEW_PAGE_CHANGED, this, (tab) =>
        this.reds._onChatViewPageChanged(tab),
      );
  }

  /** The list of the still expressions comes once it is needed. */
  async loadExpressions(): Promise<void> {
    if (ChatManager.expression.length > 0) return;
    await resources.fetch({ url: EXPRESSIONS, type: "json" });
    const names = resources.get<string[]>(EXPRESSIONS);
    if (!Array.isArray(names)) return;
    ChatManager.expression = names;
    E.ins.event(EventName.VQ_CHAT_CONTENT_UPDATE);
  }

  /** `onSent` runs when the line is out; a refusal is shown, and the words are the caller's still. */
  sendChat(
    channel: enumChatType,
    content: string,
    username = "",
    z7z8Str = "",
    onSent?: () => void,
  ): boolean {
    const line = ChatC2GS.with({ type: channel, msg: content, username, z7z8Str });
    const self = DC.selfVo.username;
    const isOwn = (answer: ChatGS2C) => answer.username === self && answer.type === channel;
    // Each has its answer, also where nobody waits for it: the next line would take it for its own.
    return askRecord(this, line, { answer: ChatGS2C, when: isOwn, parallel: !onSent }, onSent);
  }

  sendShare(channel: enumChatType, dataStr: string, content: string, username = ""): void {
    GSMIns.send(eCmdType.share, [channel], [username, dataStr, content]);
  }

  /** The two flags leave out what has expired, and the lines of the login. */
  getChatVoArr(
    channels: readonly enumChatType[],
    onlyValid = false,
    onlyNew = false,
  ): ChatContentVo[] {
    return this.chatDataProxy
      .linesOf(channels)
      .filter((line) => !(onlyValid && isExpired(line.expiredTime)))
      .filter((line) => !(onlyNew && line.createTime <= this.historyMsgLastTime))
      .toSorted((a, b) => a.createTime - b.createTime); // a guild's events come ahead of its old lines
  }

  getChatVoByUuid(uuid: string): ChatContentVo | undefined {
    return this.chatDataProxy.allVo.get(uuid);
  }

  /** The leader's last word to the guild; what members say to it counts as none. */
  newestNotice(): ChatContentVo | undefined {
    return this.getChatVoArr([GuildNotice]).findLast(({ quoteId }) => quoteId === "");
  }

  /** The lines that call the player, or quote him, and that he has not looked at yet. */
  getChatVoCallArr(
    channels: readonly enumChatType[],
    kind: z7z8ChatType.At | z7z8ChatType.Quote,
  ): ChatContentVo[] {
    const { username } = DC.selfVo;
    const seen = seenOf(CustomKey.chatCallsSeen);
    return this.chatDataProxy.linesOf(channels).filter((line) => {
      const concerns =
        kind === z7z8ChatType.At
          ? Array.isArray(line.z7z8Str) && line.z7z8Str.includes(username)
          : this.getChatVoByUuid(line.quoteId)?.username === username;
      return concerns && line.username !== username && !seen.includes(line.uuid + kind);
    });
  }

  setChatVoCall(uuid: string): void {
    this.noteCall(uuid + z7z8ChatType.At);
  }

  setChatVoRefence(uuid: string): void {
    this.noteCall(uuid + z7z8ChatType.Quote);
  }

  /** He has had these lines before him: those that call or quote him need no further look. */
  noteCallsRead(lines: readonly ChatContentVo[]): void {
    const channels = [...new Set(lines.map(({ channel }) => channel))];
    for (const kind of [z7z8ChatType.At, z7z8ChatType.Quote] as const)
      for (const line of this.getChatVoCallArr(channels, kind))
        if (lines.includes(line)) this.noteCall(line.uuid + kind);
  }

  /** A player without a conversation gets an empty one. */
  conversationWith(userName: string, nickName: string, face?: PeerFace): PersonalData {
    return Object.assign(this.privateChats.find(userName), { nickName }, face);
  }

  noteNoticeRead(uuid: string): void {
    noteSeen(CustomKey.chatNoticesRead, uuid);
  }

  /** The unread lines of a channel that has a tab for them. */
  unreadOf(channel: enumChatType): number {
    return this.reds.countOf(channel);
  }

  getShareName(type: ChatShareTypeEm, data: string): string {
    return shareName(type, data);
  }

  /** Puts a thing into the input bar, and opens the chat on the world's tab. */
  onClickShare(type: ChatShareTypeEm, id: string, _item?: LingBaoItem): void {
    const isGated = type === ChatShareTypeEm.LingBao;
    if (isGated && !VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.LingBao, true)) return;
    this.brought = { type, data: id, uid: id };
    this.openDraft(enumChatType.world).shares = [this.brought];
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, 0, 0]);
    E.ins.event(EventName.VQ_CHAT_SHARE_UPDATE);
  }

  /** A piece that `speaker` wears, or has on his shelf, is shown with its own values, all else as its kind. */
  showShared(type: ChatShareTypeEm, id: string, speaker = ""): void {
    if (!shareName(type, id)) return;
    const show = (piece?: SharedPiece) => {
      if (piece instanceof CollectionItem) game.VQCollectionMgr?.showVariant(piece.cfgId, piece);
      else FGUITipsManager.ins.showVQTips(shareKey(type, id), piece && { equip: piece });
    };
    const isPiece = type === ChatShareTypeEm.Equip || type === ChatShareTypeEm.Collection;
    if (isPiece && speaker) findPiece(this, speaker, id, show);
    else show();
  }

  /** With `kind` 0 the line may be unread; 1 files it as read. */
  dealPrivateData(line: ChatContentVo, kind: 0 | 1): boolean {
    const self = DC.selfVo.username;
    const isNew = this.privateChats.file(line, self);
    const entry = this.privateChats.dic.get(line.username);
    if (entry && (kind === 1 || this.isTalkSeen(line.username))) entry.redCount = 0;
    return isNew;
  }

  /** His conversation with this player lies before his eyes, not below another window. */
  private isTalkSeen(username: string): boolean {
    const { ui } = FGUIManager.ins.getActivePanel(UINameConst.VQChatView.uiName) ?? {};
    return this.shownPeer === username && ui !== undefined && isSeen(ui);
  }

  /** Keeps the conversations; their unread lines are counted anew. */
  setLocal(): void {
    this.privateChats.save();
    E.ins.event(EventName.VQ_REFRESH_PRIVATE_RED);
  }

  /** A private line that only this client knows. */
  addClientLine(fields: Partial<ChatContentVo>): void {
    const line = ChatContentVo.with({ ...fields, channel: privateChat });
    this.chatDataProxy.addChatVo(line);
    this.dealPrivateData(line, 0);
    this.setLocal();
    E.ins.event(EventName.VQ_CHAT_CONTENT_UPDATE, [line]);
  }

  /** The game says something here, to this player alone. `content` is markup. */
  sendSysChat(content: string): void {
    const createTime = ServerTime.serverTime;
    const line = ChatContentVo.with({ channel: system, content, createTime });
    this.chatDataProxy.addChatVo(line);
    E.ins.event(EventName.VQ_CHAT_CONTENT_UPDATE, [line]);
  }

  initWelcome(): void {
    const { shipGrade } = DC.selfVo;
    if (this.isWelcome || shipGrade < (z7z8Tbl.getValueToNumber("chat_word_lv") ?? 0)) return;
    this.isWelcome = true;
    this.sendSysChat(`欢迎${escapeMarkup(DC.getNickname())}回到竹溪。灯给你留着。`);
  }

  /** Other players write these: a link is only ever looked up among the chat's own kinds. */
  followLink(link: string, speaker = ""): void {
    const [kind, ...values] = link.split(",");
    this.linkKinds.get(kind)?.(values, speaker);
  }

  openCard(line: ChatContentVo): void {
    const open = this.cardKinds.get(line.type);
    if (open) open(line);
    else FloatEffect.upItems("这里还没开张");
  }

  /** The author takes back what the server keeps for all; the leader also the others' lines of his guild. */
  mayDelete({ channel, username, guid }: ChatContentVo): boolean {
    const self = DC.selfVo.username;
    // An event ends by itself.
    if (channel === privateChat || channel === team || guid !== "") return false;
    const isGuilds = channel === family || channel === GuildNotice;
    return username === self || (isGuilds && VQGuildMgr.ins.selfGuildInfo?.bName === self);
  }

  /** The player's team has ended, or another begins. */
  forgetTeam(): void {
    this.chatDataProxy.clearChatVo(team);
    E.ins.event(EventName.VQ_CHAT_CONTENT_UPDATE);
  }

  // What comes from the server.

  addChatArrHandler(msg: ChatGS2CArray): void {
    const lines = msg.chatArr ?? [];
    this.historyMsgLastTime = Math.max(0, ...lines.map(({ createTime }) => createTime));
    if (ServerTime.isInited) return this.handleChatArr(msg);
    // The record is cleared after its listeners.
    const copy = ChatGS2CArray.with({ chatArr: lines.map((line) => line.copyOne()) });
    E.ins.once(EventName.SERVER_TIME_UPDATE, this, () => this.handleChatArr(copy));
  }

  handleChatArr(msg: ChatGS2CArray): void {
    const chatArr = msg.chatArr ?? [];
    this.privateChats.load(DC.selfVo.username);
    for (const channel of [world, system]) this.chatDataProxy.clearChatVo(channel, true);
    chatArr.forEach((line, at) =>
      this.onSvrChatMsg(line, 1, line.createTime, at === chatArr.length - 1),
    );
    this.privateChats.takeRead();
    this.setLocal();
    this.clearExpiredChat();
    this.reds._loadChatRedData(new Set(chatArr.map(({ uuid }) => uuid)));
    this.initWelcome();
    void this.loadExpressions();
    E.ins.event(EventName.VQ_CHAT_CONTENT_UPDATE);
  }

  /** `source` is 1 for the lines of a login, which are told together after the last one. */
  onSvrChatMsg(msg: ChatGS2C, source: 0 | 1, createTime: number, _isLast: boolean): void {
    const [first, target] = msg.z7z8Str.split("|");
    if (Number(first) === z7z8ChatType.Delete) return this.removeLine(target);
    if (msg.username === "" && this.takeSpecialLog(msg)) return;
    const line = this.lineOf(msg, createTime);
    this.chatDataProxy.addChatVo(line);
    const isNewLetter = line.channel === privateChat && this.dealPrivateData(line, 0);
    if (source === 1) return;
    const isOthers = line.username !== DC.selfVo.username;
    if (isNewLetter) {
      this.setLocal();
      if (isOthers && !this.isTalkSeen(line.username)) this.showPersonPopView(line);
    } else if (isOthers) this.reds._addChatRedData(line);
    E.ins.event(EventName.VQ_CHAT_CONTENT_UPDATE, [line]);
  }

  /** Puts the names of those who are called before the line, and notes them in it. */
  initCallMsg(content: string, line: ChatContentVo): void {
    const names: string[] = [];
    for (;;) {
      const start = content.indexOf(CALL_START);
      const end = content.indexOf(CALL_END, start + CALL_START.length);
      if (start < 0 || end < 0) break;
      const [name, nickname = ""] = content.slice(start + CALL_START.length, end).split("@ ");
      line.content = `[color=#ff00ff]@ ${escapeMarkup(nickname)}[/color] ${line.content}`;
      names.push(name);
      content = content.slice(0, start) + content.slice(end + CALL_END.length);
    }
    line.z7z8Str = names;
  }

  // Events of the own guild, which stand among its lines.

  eventFormat(event: cUnionEvent): ChatContentVo {
    const isBoss = event.type === eEventType.unionBoss;
    return ChatContentVo.with({
      channel: family,
      type: isBoss ? eChatType.EventGuildBoss : eChatType.Content,
      username: event.ownerUsername,
      nickname: event.ownerNickname,
      headIcon: event.ownerHeadIcon,
      headUrl: event.ownerHeadUrl,
      createTime: event.createTime,
      expiredTime: event.expireTime,
      guid: event.guid,
      eventCfgId: event.eventCfgId,
      joinUserNames: event.joinUserNames,
      joinNicknames: event.joinNicknames,
      joinHeadIcons: event.joinHeadIcons,
      joinHeadUrls: event.joinHeadUrls,
      joinCurTitles: event.joinCurTitles,
    });
  }

  addGuildEventChat(): void {
    for (const event of VQGuildMgr.ins.selfGuildInfo?.event ?? [])
      if (!isExpired(event.expireTime) && !this.findEvent(event.guid))
        this.chatDataProxy.addChatVo(this.eventFormat(event));
  }

  onAddEventChat(event: cUnionEvent): void {
    if (isExpired(event.expireTime)) return;
    this.chatDataProxy.addChatVo(this.eventFormat(event));
    E.ins.event(EventName.VQ_CHAT_CONTENT_UPDATE);
  }

  onDelEventChat(guid: string): void {
    const line = this.findEvent(guid);
    if (!line) return;
    this.chatDataProxy.removeChatVo(line);
    this.forgetGoneReds();
    E.ins.event(EventName.VQ_CHAT_CONTENT_UPDATE);
  }

  onUpdateEventChat(event: cUnionEvent): void {
    const line = this.eventFormat(event);
    line.uuid = this.findEvent(event.guid)?.uuid ?? "";
    this.chatDataProxy.addChatVo(line);
    E.ins.event(EventName.VQ_CHAT_CONTENT_UPDATE);
  }

  /** The setter's own client tells the guild. */
  onGuildBossLevelChanged(level: number, userName: string, _nickName: string): void {
    if (this.isSelfInGuild(userName))
      this.sendChat(family, `讨伐沙虫活动难度调整为难度${level}`, userName);
  }

  onSetSandwormTime(startTime: string, userName: string, _nickName: string): void {
    if (this.isSelfInGuild(userName))
      this.sendChat(family, SANDWORM_TIME + encodeURIComponent(startTime), userName);
  }

  // Taps on lines that lead elsewhere.

  static onPartnerShare(line: ChatContentVo): void {
    if (!mayLeave()) return;
    if (isBusy("run")) return FloatEffect.upItems("正在战斗中");
    const owner = line.content.split("|")[2];
    if (owner === DC.selfVo.username) E.ins.event(EventName.VQ_OPEN_OR_CLOSE_DOG_MAIN_VIEW, [true]);
    else game.FriendMgr?.ins.sendFriendPartnerData(owner, PartnerDataSource.Chat);
  }

  static onChatGuildMassInvite(line: ChatContentVo): void {
    if (!mayLeave()) return;
    const { slgMassInfoMap } = VQGuildSLGDataMgr.ins;
    if (!slgMassInfoMap) return;
    const rally = slgMassInfoMap[String(line.z7z8Str).split("|")[3]];
    if (!rally) FloatEffect.upItems(NO_RALLY);
    else if (isBusy("run")) FloatEffect.upItems("正在战斗中");
    else
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldTeamInfo, {
        args: rally,
        isCloseOther: false,
      });
  }

  static getStateHtmlImg(cur: number | string, max: number, imgpaths?: string[]): string {
    return getStateHtmlImg(cur, max, imgpaths);
  }

  showPersonPopView(line: ChatContentVo): void {
    if (line.type === eChatType.FriendPrompt) return;
    const shown = FGUIManager.ins.getActivePanel(UINameConst.VQPrivatePopView.uiName);
    if (shown) shown.follow(line);
    else FGUIManager.ins.show(UINameConst.VQPrivatePopView, line);
  }

  getChatTimeStr(ms: number): string {
    const time = DateUtil.getHM(ms);
    const isToday = DateUtil.isSameDay(ms / 1000, ServerTime.serverTime);
    return isToday ? `-${time}-` : `-${DateUtil.getDateMDHM(ms)}-`;
  }

  splitEndDigit(text: string): string[] {
    return splitEndDigit(text);
  }

  private lineOf(msg: ChatGS2C, createTime: number): ChatContentVo {
    const { uuid, type: channel, expiredTime, z7z8Str, pUsername, pNickname, curChat } = msg;
    const { username, nickname, headIcon, headUrl, cLv, curTitle, sex } = msg;
    const card = readCard(z7z8Str);
    // Even on a card the words may be a player's.
    const isServersText = username === "" || card?.kind === eChatType.PartnerShare;
    const line = ChatContentVo.with({
      ...{ uuid, channel, createTime, expiredTime, z7z8Str, pUsername, pNickname, curChat },
      ...{ username, nickname, headIcon, headUrl, cLv, curTitle, sex },
      content: isServersText ? msg.msg : asTyped(readable(msg.msg)),
      type: card?.kind ?? eChatType.Content,
      card: card?.data,
    });
    const [kind, target = ""] = z7z8Str.split("|");
    switch (Number(kind)) {
      case z7z8ChatType.GuildMassInvite:
        line.type = eChatType.GuildMassInvite;
        break;
      case z7z8ChatType.Comment:
        line.quoteId = target;
        break;
      case z7z8ChatType.Quote:
      case z7z8ChatType.At:
        line.quoteId = /^3\|(.*?)!&!/.exec(z7z8Str)?.[1] ?? "";
        this.initCallMsg(z7z8Str, line);
    }
    return line;
  }

  /** "MIRAGE|" and what it logs. */
  private takeSpecialLog({ uuid, msg }: ChatGS2C): boolean {
    const [, kind, entry] = /^(MIRAGE)\|(.*)$/s.exec(msg) ?? [];
    if (!kind) return false;
    if (this.logged.has(uuid)) return true;
    this.logged.add(uuid);
    const log = (this.specialLog[kind] ??= []);
    log.push(entry);
    if (log.length > MOST_LOGGED) log.shift();
    E.ins.event(EventName.VQ_CHAT_SPECIAL_LOG, [entry]);
    return true;
  }

  private removeLine(uuid: string): void {
    const line = this.getChatVoByUuid(uuid);
    if (!line) return;
    this.chatDataProxy.removeChatVo(line);
    this.forgetGoneReds();
    E.ins.event(EventName.VQ_CHAT_CONTENT_UPDATE);
  }

  private forgetGoneReds(): void {
    this.reds.keepOnly((uuid) => this.getChatVoByUuid(uuid) !== undefined);
  }

  private clearExpiredChat(): void {
    for (const line of [...this.chatDataProxy.allVo.values()])
      if (isExpired(line.expiredTime)) this.chatDataProxy.removeChatVo(line);
  }

  private noteCall(call: string): void {
    noteSeen(CustomKey.chatCallsSeen, call);
    E.ins.event(EventName.VQ_REFRESH_PRIVATE_RED);
  }

  private findEvent(guid: string): ChatContentVo | undefined {
    return this.chatDataProxy.linesOf([family]).find((line) => guid !== "" && line.guid === guid);
  }

  /** The guild's record has its events as they are now. */
  private followGuildEvents(): void {
    const events = VQGuildMgr.ins.selfGuildInfo?.event ?? [];
    for (const { guid } of this.chatDataProxy.linesOf([family]))
      if (guid !== "" && !events.some((event) => event.guid === guid)) this.onDelEventChat(guid);
    for (const event of events) {
      const line = this.findEvent(event.guid);
      if (!line) this.onAddEventChat(event);
      else if (line.joinNicknames.join() !== event.joinNicknames.join())
        this.onUpdateEventChat(event);
    }
  }

  private onGuildData(): void {
    const { selfGuildInfo, inGuild } = VQGuildMgr.ins;
    const id = selfGuildInfo?.fId ?? "";
    // He may have come into another guild while his line was cut.
    if (!inGuild || (id && this.guildId && id !== this.guildId))
      for (const channel of [family, GuildNotice]) this.chatDataProxy.clearChatVo(channel);
    this.forgetGoneReds();
    if (id || !inGuild) this.guildId = id;
    if (selfGuildInfo) {
      this.addGuildEventChat();
      this.followGuildEvents(); // some may have ended while the line was cut
    }
    E.ins.event(EventName.VQ_CHAT_CONTENT_UPDATE);
  }

  private isSelfInGuild(userName: string): boolean {
    const { ins } = VQGuildMgr;
    return (
      !!userName &&
      ins.inGuild &&
      ins.getGuildMemberData(userName) !== null &&
      userName === DC.selfVo.username
    );
  }
}

/** What he has looked at stays so when the next login brings it again, on whichever device. */
const seenOf = (key: CustomKey): readonly string[] =>
  DC.getCustomData<string[]>(CustomIndexEm.VQChatRed, key) ?? [];

const noteSeen = (key: CustomKey, one: string): void =>
  DC.setCustomData(CustomIndexEm.VQChatRed, key, [...seenOf(key), one].slice(-MOST_SEEN));

/** [the text before its last digits, those digits], or the text alone. */
export function splitEndDigit(text: string): string[] {
  const [, stem, digits] = /^(.*?)(\d+)$/s.exec(text) ?? [];
  return digits === undefined ? [text] : [stem, digits];
}

/** What came waits there, also from who is no friend any more. */
function openGifts(username: string): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendGiftView, {
    args: [username, GiftPage.Got],
    showAni: enumWindowAniType.Scale,
  });
}

const guidOf = ({ card }: ChatContentVo): string => String((card as { guid?: string })?.guid ?? "");

const isExpired = (time: number): boolean => time !== 0 && ServerTime.serverTime >= time;

/** The start time of the sandworm travels encoded. */
function readable(text: string): string {
  if (!text.startsWith(SANDWORM_TIME)) return text;
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** In the middle of something else nobody can be called to the guild: he is told so. */
function mayLeave(): boolean {
  const isHeld = isBusy("guide", "story", "dungeon", "fight", "scene");
  if (isHeld) FloatEffect.upItems("需回到营地，探宝团进行处理");
  return !isHeld;
}

declare module "./E" {
  interface Payloads {
    [EventName.VQ_CHAT_CONTENT_UPDATE]: [line?: ChatContentVo];
    [EventName.VQ_CHAT_SPECIAL_LOG]: [entry: string];
    [EventName.VQ_SLG_SetSandwormTime]: [startTime: string, userName: string, nickName: string];
    [EventName.VQ_SLG_SANDWORM_LEVEL_CHANGED]: [level: number, userName: string, nickName: string];
    [EventName.VQ_CHAT_MAIN_VIEW_PAGE_CHANGED]: [tab: number];
  }
}

game.ChatManager = ChatManager;
