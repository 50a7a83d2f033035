import { NodeEvent, stage, TextEvent, timer, type UIInput, uiRoot } from "../../../../engine";
import { ChatShareTypeEm, enumChatType, z7z8ChatType } from "../../../message/enums";
import { HELD_LINE, type ShareButton, UI_VQChatInputView } from "../../../res/ui/VQChatInput";
import { signURL } from "../../../res/ui/VQCommon";
import { ChatManager, type Draft, type ShareEntry } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQFacialExpressionTbl } from "../../tbl";
import { PlusUtils } from "../../utils/PlusUtils";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQTeamData } from "../VQTeam/VQTeamData";
import { whyNoVoice } from "./rules";
import {
  type Attached,
  type CallInfo,
  ChatInputBase,
  type OperaList,
  type QuoteInfo,
  writtenSince,
} from "./ChatInputBase";
import { offeredKinds, shareKinds } from "./shareKinds";

enum Drop {
  Emoji = 0,
  Share = 1,
}

/** What the bar is for on the page above it. */
export enum ChatInputMode {
  Talk = 1,
  /** Nobody writes here. */
  Read = 2,
  /** A list of conversations, none of which is open. */
  List = 3,
  /** The guild's channel without a guild. */
  Guildless = 4,
}

const HINTS: Partial<Record<ChatInputMode, string>> = {
  [ChatInputMode.Read]: "这里只用看，不用说",
  [ChatInputMode.List]: "点开一位，接着聊",
  [ChatInputMode.Guildless]: "进了团就能说",
};

/** 传音号角 */
const HORN = 111;
const ALWAYS_SEEN = 120;
const LIFT_FRAMES = 8;
const SHARE_TAG = /\[[^[\]]+#(\d)\]/g;

/** The bar at the foot of the chat: words, faces, and things to show around. */
export class VQChatInputView extends ChatInputBase<UI_VQChatInputView> {
  static override ui = UI_VQChatInputView;

  protected override readonly follows = [
    EventName.STOCK_CHANGED,
    EventName.VQ_CHAT_CONTENT_UPDATE, // also as his team begins or ends
  ];

  /** Runs when the bar's close button is used and nothing is open below it. */
  _closeHandler: (() => void) | undefined = undefined;
  /** Hears how much of the lines above the bar would lie under what it holds up. */
  onHeld: ((height: number) => void) | undefined = undefined;
  private held = 0;
  private holdsHorn = false;
  private mode = ChatInputMode.Talk;
  /** Of the conversation whose words stand in it. */
  private draft: Draft | undefined = undefined;

  /** The number on its tag, by entry: a tag keeps it while others go. */
  private readonly tagNumbers = new Map<ShareEntry, number>();

  protected get input(): UIInput {
    return this.ui.m_input.m_input;
  }
  protected get call(): Attached {
    return this.ui.m_txt_input as unknown as Attached;
  }
  protected get quote(): Attached {
    return this.ui.m_txt_dialog as unknown as Attached;
  }
  protected get operas(): OperaList {
    return this.ui.m_list_opera;
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_btn_close.onClick(this, this.onClickClose);
    ui.m_btn_emoji.onClick(this, this.onClickEmoji);
    ui.m_btn_share.onClick(this, this.onClickShare);
    ui.m_btn_send.onClick(this, this.onClickSend);
    ui.m_c1.onChanged(this, this.onDropStateChange);
    ui.m_c4.onChanged(this, this.refreshEmojiList);
    // The phone's own keyboard takes the place of the panel.
    this.input.on(TextEvent.FOCUS, this, () => (ui.m_c1.selectedIndex = 0));
    // Lifted, the screen would not follow a phone that is unfolded or turned.
    stage.on(NodeEvent.RESIZE, this, () => (ui.m_c1.selectedIndex = 0));
  }

  override onEnable(): void {
    super.onEnable();
    E.ins
      .on(EventName.VQ_CHAT_SHARE_UPDATE, this, this.refreshInput)
      // What opens in front of the chat is not to be lifted with it.
      .on(EventName.UI_TOP_PAGE_CHANGED, this, (top) => {
        if (top !== UINameConst.VQChatView.uiName) this.ui.m_c1.selectedIndex = 0;
      });
    this.draft = undefined;
  }

  /** The last horn may be gone without an answer that tells so. */
  protected override redraw(): void {
    if (DC.getItemCostNum(HORN) === 0) this.takeHorn(false);
    this.showMode();
    if (this.ui.m_c1.selectedIndex === 1) this.refreshShareList();
  }

  /** Whoever leaves with the panel open finds the screen where it was. */
  override onDisable(): void {
    this.ui.m_c1.selectedIndex = 0;
    this.putBack();
  }

  protected override heldChanged(): void {
    // Its height as it lies there would settle the whole chat, several times in one opening.
    const height = Math.max(0, this.ui.m_above.wanted().height - HELD_LINE);
    if (height === this.held) return;
    this.held = height;
    this.onHeld?.(height);
  }

  setChatType(channel: enumChatType, username = ""): void {
    const draft = ChatManager.ins.openDraft(channel, username);
    if (draft !== this.draft) {
      this.draft = draft;
      this.onDelCall();
      this.onDelReference();
      this.takeHorn(false);
      this.refreshInput();
    }
    this._chatType = channel;
    this._username = username;
    this.refreshOpera();
  }

  setInputType(mode: ChatInputMode): void {
    this.mode = mode;
    this.showMode();
  }

  /** Nobody is let write what would then be refused. */
  private showMode(): void {
    const hint = HINTS[this.mode] ?? this.lack;
    this.ui.m_mode.selectedPage = hint ? "read" : "talk";
    this.ui.m_hint.text = hint;
    if (hint) this.ui.m_c1.selectedIndex = 0;
  }

  override onCallPlayer(info: CallInfo): void {
    if (this.maySpeak(info.channel)) super.onCallPlayer(info);
  }

  override onReferencePlayer(info: QuoteInfo): void {
    if (this.maySpeak(info.channel)) super.onReferencePlayer(info);
  }

  private maySpeak(channel: enumChatType): boolean {
    const { lack } = this;
    if (lack && channel === this._chatType) FloatEffect.upItems(lack);
    return !lack;
  }

  /** What the player still needs to speak in this channel. */
  private get lack(): string {
    const { team, family, GuildNotice } = enumChatType;
    if (this._chatType === team) return VQTeamData.ins.getRoom() ? "" : "进了队伍就能说";
    if (this._chatType === family) return "";
    if (this._chatType === GuildNotice)
      return this.commentField() === undefined ? "团长还没贴过告示" : "";
    return whyNoVoice(this._chatType, DC.selfVo.shipGrade) ?? "";
  }

  override clearInput(): void {
    super.clearInput();
    if (this.destroyed) return;
    ChatManager.ins.dropDraft();
    this.tagNumbers.clear();
  }

  // Things to show around.

  /** Writes the tags of all entries anew, behind the player's own words. */
  refreshInput(): void {
    const { shareData, draft } = ChatManager.ins;
    this.tagNumbers.clear();
    shareData.forEach((entry, at) => this.tagNumbers.set(entry, at + 1));
    const tags = shareData.map(
      ({ type, data }, at) => `[${ChatManager.ins.getShareName(type, data)}#${at + 1}]`,
    );
    this.input.text = draft.words + tags.join("");
    if (shareData.length > 0) this.scrollInput();
  }

  override onChangeInputText(): void {
    super.onChangeInputText();
    const chat = ChatManager.ins;
    chat.draft.words = this.input.text.replace(SHARE_TAG, "");
    if (chat.shareData.length === 0) return;
    const left = new Set(
      [...this.input.text.matchAll(SHARE_TAG)].map(([, digit]) => Number(digit)),
    );
    chat.shareData = chat.shareData.filter((entry) => left.has(this.tagNumbers.get(entry) ?? 0));
  }

  /** The words as they are sent: the tags, in their order, become those of the entries. */
  convert(text: string): string {
    const { shareData } = ChatManager.ins;
    let at = 0;
    return text.replace(SHARE_TAG, (tag) => {
      const entry = shareData[at++] as ShareEntry | undefined;
      return entry ? `?//xyz/${entry.type}_${entry.data}//?` : tag;
    });
  }

  refreshShareList(): void {
    const horns = DC.getItemCostNum(HORN);
    const kinds = this._chatType === enumChatType.world ? [HORN] : [];
    this.ui.m_list_share.setData([...offeredKinds(), ...kinds], (type, cell) =>
      type === HORN ? this.showHorn(cell, horns) : this.onShareItemRender(type, cell),
    );
  }

  /** The next line runs across every screen. A second tap puts the horn away. Who has none may buy one. */
  private showHorn(cell: ShareButton, count: number): void {
    cell.data = HORN;
    cell.m_title.text = `${ItemMgr.getItemName(HORN)} ${count}`;
    cell.m_icon.icon = ItemMgr.getItemIcon(HORN);
    cell.setClick(() => {
      if (count === 0) return VQCurrencyBar.onClickAddBtn(HORN);
      this.takeHorn(!this.holdsHorn);
      this.ui.m_c1.selectedIndex = 0;
    });
  }

  private takeHorn(isTaken: boolean): void {
    this.holdsHorn = isTaken;
    this.ui.m_btn_send.title = isTaken ? "吹响" : "发送";
  }

  private onShareItemRender(type: ChatShareTypeEm, cell: ShareButton): void {
    const { title, sign } = shareKinds[type];
    cell.data = type;
    cell.m_title.text = title;
    cell.m_icon.icon = signURL(sign);
    cell.setClick(() =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQChatShareView, {
        args: type,
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  // Faces.

  onClickEmoji(): void {
    this.toggle(Drop.Emoji);
    this.refreshEmojiList();
  }

  private refreshEmojiList(): void {
    const { ui } = this;
    if (ui.m_c4.selectedIndex === 1) {
      ui.m_list_emoji.setData(VQFacialExpressionTbl.getCfgs(), (row, cell) => {
        cell.data = row;
        cell.m_title.text = `<chatimg srcc='dynamic/emojiAni/${row.name}.json' style='width:200px;height:200px;'/>`;
        cell.setClick(() => this.sendEmoji(row.id));
      });
      return;
    }
    const { expression } = ChatManager;
    if (expression.length === 0) {
      void ChatManager.ins.loadExpressions();
      return FloatEffect.upItems("加载中,稍后再试");
    }
    ui.m_list_still.setData(expression, (name, cell, index) => {
      cell.data = index;
      cell.m_title.text = `<img src='dynamic/emojiAni/expression/${name}' style='width:73px;height:59px;'/>`;
      cell.setClick(() => {
        this.input.text += `[#${index}/]`;
        this.scrollInput();
      });
    });
  }

  onClickShare(): void {
    this.toggle(Drop.Share);
    this.refreshShareList();
  }

  /** A second tap on the same button closes the panel. */
  private toggle(drop: Drop): void {
    const { m_c1, m_c2 } = this.ui;
    const isShown = m_c1.selectedIndex === 1 && m_c2.selectedIndex === drop;
    m_c2.selectedIndex = drop;
    m_c1.selectedIndex = Number(!isShown);
  }

  onClickClose(): void {
    const { m_c1 } = this.ui;
    if (m_c1.selectedIndex === 0) this._closeHandler?.();
    else m_c1.selectedIndex = 0;
  }

  // The words go out.

  onClickSend(): void {
    const [extra, typed] = this.getInputText();
    const text = this.convert(typed);
    if (this.isEmpty(text)) return;
    if (this.isMuted()) return FloatEffect.upItems("您已被禁言");
    const comment = this.commentField();
    if (comment === undefined) return FloatEffect.upItems("团长还没贴过告示");
    const field = this.holdsHorn ? String(z7z8ChatType.Horn) : comment || extra;
    // He may have gone on to another conversation before the platform and the server answer.
    const { _chatType: channel, _username: username, holdsHorn } = this;
    const { draft } = ChatManager.ins;
    this.letOut(typed, (leave) =>
      ChatManager.ins.sendChat(channel, text, username, field, () => {
        leave();
        if (draft === this.draft && !this.destroyed) {
          if (holdsHorn) this.takeHorn(false);
          return this.clearSent(extra, typed);
        }
        const words = writtenSince(draft.words, typed.replace(SHARE_TAG, ""));
        Object.assign(draft, { words, shares: [] });
        E.ins.event(EventName.VQ_CHAT_SHARE_UPDATE);
      }),
    );
  }

  protected override sendEmoji(id: number): void {
    const comment = this.commentField();
    if (comment === undefined) return FloatEffect.upItems("团长还没贴过告示");
    super.sendEmoji(id, comment);
  }

  /** Whom his guild has muted speaks everywhere else. */
  private isMuted(): boolean {
    const isGuilds = [enumChatType.family, enumChatType.GuildNotice].includes(this._chatType);
    const { shutUpTime = 0 } = VQGuildMgr.ins.selfUserData ?? {};
    return isGuilds && shutUpTime > ServerTime.serverTime;
  }

  /** Only the leader puts up notices: what others write there is about one, the newest unless they quote. */
  private commentField(): string | undefined {
    if (this._chatType !== enumChatType.GuildNotice) return "";
    if (VQGuildMgr.ins.selfGuildInfo?.bName === DC.selfVo.username) return "";
    const notice = this.quote.data ?? ChatManager.ins.newestNotice()?.uuid;
    return notice ? `${z7z8ChatType.Comment}|${notice}` : undefined;
  }

  // The panel lies below the screen, which is lifted for it.

  onDropStateChange(): void {
    timer.clear(this, this.lift);
    if (this.ui.m_c1.selectedIndex === 1) {
      FGUIManager.canInit = false;
      timer.frameLoop(1, this, this.lift);
    } else this.putBack();
  }

  private lift(): void {
    const height = this.ui.m_g_drop.height - ALWAYS_SEEN;
    const y = uiRoot.y - height / LIFT_FRAMES;
    if (y + height > 0) return void uiRoot.setXY(0, y);
    timer.clear(this, this.lift);
    uiRoot.setXY(0, PlusUtils.offy() - height);
  }

  private putBack(): void {
    timer.clear(this, this.lift);
    if (FGUIManager.canInit) return;
    uiRoot.setXY(0, PlusUtils.offy());
    FGUIManager.canInit = true;
    FGUIManager.initSize();
  }
}
