/*
 * Runs the chat window: a row of tabs, one line list shared by the channels, two embedded pages
 * for friends and private talks, and the input bar. Each change of tab ends in `onStateChanged`,
 * which sets the bar, the page and the source of the lines anew. New lines arrive through
 * `refreshOneChatView`, which redraws only when they belong to the open channel. The storyteller's
 * question and the newest guild notice are panels of their own, refreshed apart from the lines.
 * Opened pages, timers and the marks in `ChatManager` are taken back in `onDisable`.
 */
import { clamp, timer } from "../../../../engine";
import { enumChatType, FunctionOpenType } from "../../../message/enums";
import { UI_VQChatView } from "../../../res/ui/VQChat";
import { CHAT_BAR } from "../../../res/ui/VQChatInput";
import { ChatManager } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { GJJMgr } from "../../manager/GJJMgr";
import { VQPlayingHouseTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import type { ChatContentVo } from "../chat/ChatContentVo";
import { pictured } from "../chat/chatWords";
import { JumpView } from "../jump/JumpView";
import { VQFriendListView } from "../VQFriend/view/VQFriendListView";
import { ChatInputMode, VQChatInputView } from "../VQChatInput/VQChatInputView";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import type { VQMainBottomView } from "../VQMain/view/VQMainBottomView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ChatLineList } from "./ChatLineList";
import { VQChatPersonalView } from "./VQChatPersonalView";

/** The pages of `m_c1`. */
enum Tab {
  World,
  AllWorld,
  GambleStone,
  Guild,
  Friend,
  Personal,
  System,
  GuildNotice,
  Team,
}

/**
 * `Record<Tab, …>` makes the compiler ask for a channel whenever a tab is added. The Friend tab
 * shows the friend list instead of lines, yet still needs an entry.
 */
const CHANNELS: Record<Tab, enumChatType> = {
  [Tab.World]: enumChatType.world,
  [Tab.AllWorld]: enumChatType.allWorld,
  [Tab.GambleStone]: enumChatType.gambleStone,
  [Tab.Guild]: enumChatType.family,
  [Tab.Friend]: enumChatType.def0,
  [Tab.Personal]: enumChatType.privateChat,
  [Tab.System]: enumChatType.system,
  [Tab.GuildNotice]: enumChatType.GuildNotice,
  [Tab.Team]: enumChatType.team,
};

/**
 * One list for registering and unregistering, so that the two cannot drift apart. `setOpenState`
 * takes whatever is not Friend for GambleStone, so a third entry needs a branch there.
 */
const GATED = [FunctionOpenType.Friend, FunctionOpenType.GambleStone];
/** The row of `VQGamePanel`. */
const GUILD = 1232;
const NOTICE_PICTURE = 60;

/** The chat: a tab for each channel, and the bar to write with below them. */
export class VQChatView extends FUIBase<UI_VQChatView> {
  static override ui = UI_VQChatView;
  override closesOnMask = false;

  readonly inputView = new VQChatInputView();
  private readonly friends = new VQFriendListView();
  /**
   * Fields are set up from top to bottom, so `inputView` has to stand above this line. Both views
   * write to the same bar.
   */
  private readonly personal = new VQChatPersonalView(this.inputView);
  private lines!: ChatLineList;

  override onAwake(): void {
    const { ui } = this;
    ui.m_window.set({ bottom: CHAT_BAR + 24 });
    this.inputView.wrap(ui.m_inputView);
    this.inputView._closeHandler = () => this.onClosePanel();
    this.inputView.onHeld = (height) => ui.m_middle.set({ margin: [0, 0, height, 0] });
    this.friends.wrap(ui.m_friends);
    this.personal.wrap(ui.m_personal);
    this.lines = new ChatLineList(ui.m_list);
    this.lines.onBehind = (isBehind) => (ui.m_btn_new.visible = isBehind);
    ui.m_btn_new.onClick(this, () => this.lines.toEnd());
    ui.m_c1.onChanged(this, this.onStateChanged);
    ui.m_GJJQuestion.m_btn_close.onClick(this, this.onCloseQuestion);
    ui.m_notice.m_btn_del.onClick(this, this.onCloseNotice);
    // Passed as a function, so that the answer is worked out when it is asked for and not once in
    // `onAwake`.
    const whyNoWay = () => JumpView.whyNot(GUILD);
    offer(this, ui.m_btn_find, whyNoWay, () => this.leaveFor((bar) => bar.openGuildPage()));
    offer(this, ui.m_btn_found, whyNoWay, () => this.leaveFor((bar) => bar.createGuild()));
    const { chatCallWorld, chatCallGuild, chatPersonalTab, chatFriendTab } = VQReddotConst;
    for (const [tab, node] of [
      [ui.m_btn_World, chatCallWorld],
      [ui.m_btn_Guild, chatCallGuild],
      [ui.m_btn_Personal, chatPersonalTab],
      [ui.m_btn_Friend, chatFriendTab],
    ] as const)
      VQReddotManager.ins.bindReddot(tab.m_red, node);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, GATED);
  }

  override onEnable(tab?: number): void {
    E.ins
      .on(EventName.VQ_CHAT_CONTENT_UPDATE, this, this.refreshOneChatView)
      .on(EventName.VQ_CHAT_RED_CHANGED, this, this.refreshUnread)
      .on(EventName.VQ_CHAT_QUESTION_CHANGE, this, this.refreshTopInfo)
      .on(EventName.VQ_CHAT_SHOW_LINE, this, (uuid) => this.lines.show(uuid));
    this.inputView.enable();
    // `??` replaces only a missing tab; World is 0 and would be lost to a test for truth that had
    // another default.
    this.showTab(tab ?? Tab.World);
    this.refreshNotice();
  }

  override onDisable(): void {
    this.inputView.disable();
    if (this.friends.isOpening) this.friends.disable();
    if (this.personal.isOpening) this.personal.disable();
    // What was on screen at the end counts as seen. When the tab changes, `onStateChanged` does
    // the same for the list it leaves.
    ChatManager.ins.noteCallsRead(this.lines.linesInView);
    this.lines.close();
    // No tab has the value -1, so nothing takes a channel for the one being shown.
    ChatManager.ins.shownTab = -1;
    ChatManager.ins.brought = undefined;
  }

  override onDestroy(): void {
    VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, GATED);
  }

  protected override redraw(): void {
    this.refreshOneChatView();
    this.refreshUnread();
  }

  showTab(tab: number): void {
    // Choosing the tab that is already selected changes no index, so the handler is called
    // directly. This is how reopening on the same tab still fills the view.
    if (this.ui.m_c1.selectedIndex === tab) this.onStateChanged();
    else this.ui.m_c1.selectedIndex = tab;
  }

  getChatType(): enumChatType {
    return CHANNELS[this.ui.m_c1.selectedIndex as Tab];
  }

  /** A function opens or shuts its tab. */
  setOpenState(id: number, open: boolean): void {
    this.setBtnVisible(id === FunctionOpenType.Friend ? Tab.Friend : Tab.GambleStone, open);
  }

  setBtnVisible(tab: Tab, visible: boolean): void {
    const { m_btn_Friend, m_btn_GambleStone } = this.ui;
    (tab === Tab.Friend ? m_btn_Friend : m_btn_GambleStone).visible = visible;
  }

  /**
   * Sets up everything that hangs on the tab. It also runs without a change of tab, on reopening
   * or when the player joins or leaves a guild, so each step has to bear repeating.
   */
  onStateChanged(): void {
    const { ui } = this;
    const chat = ChatManager.ins;
    const tab = ui.m_c1.selectedIndex as Tab;
    chat.shownTab = tab;
    if (tab === Tab.World) this.refreshTopInfo();
    else this.hideQuestion();
    // The personal page opens a talk with whoever is left here. Clearing it on other tabs lets a
    // later visit begin with the list.
    if (tab !== Tab.Personal) chat.tempPlayerData = null;
    this.inputView.setChatType(this.getChatType());
    const { isGuildless } = this;
    const isRead = tab === Tab.Friend || tab === Tab.System;
    const mode = isRead ? ChatInputMode.Read : ChatInputMode.Talk;
    // Being without a guild comes before the mode of the tab.
    this.inputView.setInputType(isGuildless ? ChatInputMode.Guildless : mode);

    if (isGuildless) ui.m_page.selectedPage = "guildless";
    else if (tab === Tab.Friend) ui.m_page.selectedPage = "friends";
    else ui.m_page.selectedPage = tab === Tab.Personal ? "personal" : "lines";
    for (const [page, own] of [
      [this.friends, Tab.Friend],
      [this.personal, Tab.Personal],
    ] as const) {
      // An open page is closed even when its own tab is chosen again: enabling it anew makes the
      // personal page look at `tempPlayerData` once more. That page also sets the bar's type and
      // mode itself, so this loop has to come after the general settings above.
      if (page.isOpening) page.disable();
      if (tab === own) page.enable();
    }
    const channel = this.getChatType();
    // Must come before `open`: until then the list still holds the lines of the tab being left,
    // and afterwards it would report the new ones.
    chat.noteCallsRead(this.lines.linesInView);
    // The channel is fixed here, while the lines are fetched anew on each redraw. The time places
    // the history divider: lines up to it stand above, later ones below, and there is no divider
    // if either side is empty.
    this.lines.open(() => chat.getChatVoArr([channel], true), chat.historyMsgLastTime);
    ui.m_btn_new.visible = false;
    this.showEmpty();
    E.ins.event(EventName.VQ_CHAT_MAIN_VIEW_PAGE_CHANGED, tab);
    this.refreshUnread();
  }

  private get isGuildless(): boolean {
    // Only the two guild tabs can be guildless; on the others the lack of a guild plays no part.
    const tab = this.ui.m_c1.selectedIndex as Tab;
    return (tab === Tab.Guild || tab === Tab.GuildNotice) && !VQGuildMgr.ins.inGuild;
  }

  /** Who has no guild is shown the way to one. */
  private leaveFor(act: (bar: VQMainBottomView) => void): void {
    // The bar is looked up before this window closes and used afterwards. If it is not active, the
    // chat just closes.
    const bar = FGUIManager.ins.getActivePanel(UINameConst.VQMainBottomView.uiName);
    this.onClosePanel();
    if (bar) act(bar);
  }

  refreshOneChatView(line?: ChatContentVo): void {
    // Comes before the check of the channel, since the notice panel changes whichever tab is open.
    if (line?.channel === enumChatType.GuildNotice || !line) this.refreshNotice();
    // He was taken into a guild, or has left it.
    if (this.isGuildless !== (this.ui.m_page.selectedPage === "guildless"))
      return this.onStateChanged();
    if (line && line.channel !== this.getChatType()) return;
    // The player's own line is drawn at once and brings the list to its end. Other lines are
    // gathered by `ChatLineList` for a moment.
    this.lines.refresh(line?.username === DC.selfVo.username);
    this.showEmpty();
  }

  private showEmpty(): void {
    const { m_empty } = this.ui;
    // Asks the manager and not the list, whose redraw may still be waiting; otherwise the empty
    // sign would stay over the first line for that time.
    m_empty.visible = ChatManager.ins.getChatVoArr([this.getChatType()], true).length === 0;
    // Only who can talk here is asked to begin.
    m_empty.m_hint.visible = this.inputView.ui.m_mode.selectedPage === "talk";
  }

  private refreshUnread(): void {
    const { m_unread_Guild, m_unread_GuildNotice } = this.ui;
    const chat = ChatManager.ins;
    m_unread_Guild.count = chat.unreadOf(enumChatType.family);
    m_unread_GuildNotice.count = chat.unreadOf(enumChatType.GuildNotice);
  }

  // The storyteller's question.

  refreshTopInfo(): void {
    const { m_GJJQuestion: panel } = this.ui;
    const quiz = GJJMgr.ins;
    // The question belongs to the World tab alone. The event may come on any tab, so the tab is
    // checked here too.
    const isShown = this.ui.m_c1.selectedIndex === Tab.World && quiz.isAsking;
    panel.visible = isShown;
    if (!isShown) return;
    const row = VQPlayingHouseTbl.getQuestionCfg();
    panel.m_npcIcon.icon = `dynamic/icon/${row?.npc_head ?? ""}.png`;
    panel.m_npcName.text = row?.name ?? "";
    panel.m_question.text = quiz.question?.question ?? "";
    panel.m_list.setData(quiz.options, (option, cell, at) => {
      cell.title = option;
      // Answers are counted from 1, rows from 0: a tap on the first option sends 1.
      cell.setClick(() => quiz.answer(at + 1));
    });
    timer.loop(1000, this, this.updateTime);
    this.updateTime();
  }

  updateTime(): void {
    const { questionTime } = GJJMgr.ins;
    const active = VQPlayingHouseTbl.getQuestionCfg()?.active_time ?? 0;
    // With `questionTime` 1000 and `active_time` 30, server time 1012 leaves 18 and 1030 leaves 0,
    // which hides the panel. The clamp keeps the display between 0 and `active` if the clocks
    // disagree.
    const left = questionTime + active - ServerTime.serverTime;
    this.ui.m_GJJQuestion.m_time.setVars({ time: clamp(left, 0, active) });
    if (left > 0) return;
    this.hideQuestion();
    this.refreshNotice();
  }

  /** The chat line, which counts it down, brings it back. */
  onCloseQuestion(): void {
    // The mark is kept in `GJJMgr`, so it outlives this window.
    GJJMgr.ins.isPutAway = true;
    this.hideQuestion();
  }

  private hideQuestion(): void {
    // The timer goes together with the panel; otherwise `updateTime` would run on unseen.
    timer.clear(this, this.updateTime);
    this.ui.m_GJJQuestion.visible = false;
  }

  // The guild's newest notice.

  refreshNotice(): void {
    const { m_notice: panel } = this.ui;
    const notice = ChatManager.ins.newestNotice();
    // A notice that was closed once stays away by its `uuid`; a newer one has another and shows
    // again.
    if (!notice || ChatManager.ins.readNoticeIds.includes(notice.uuid)) {
      panel.visible = false;
      return;
    }
    // Remembered for `onCloseNotice`, which then marks the notice that was on screen and not
    // whichever is newest by that time.
    panel.data = notice.uuid;
    panel.m_text.text = pictured(notice.content, NOTICE_PICTURE, 0.6);
    panel.m_name.text = notice.nickname;
    panel.m_time.text = ChatManager.ins.getChatTimeStr(notice.createTime * 1000);
    panel.visible = true;
  }

  onCloseNotice(): void {
    const { m_notice: panel } = this.ui;
    ChatManager.ins.noteNoticeRead(String(panel.data));
    panel.visible = false;
  }
}
