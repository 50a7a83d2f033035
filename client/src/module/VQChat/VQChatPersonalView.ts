/*
 * Shows the private conversations on two pages of one view: the list, or the talk with one peer.
 * `onEnable` picks the page from `ChatManager.tempPlayerData`, and later events run through
 * `refreshView`, which updates the page that is open. `peer` and `ChatManager.shownPeer` are set
 * and cleared together as the page changes. In a talk, one timer marks letters as read, and a
 * second runs while a broken bond can still be renewed.
 */
import { timer } from "../../../../engine";
import { BondAction, eChatType, enumChatType, FriendBondState } from "../../../message/enums";
import { type ChatPersonalItem2, UI_VQChatPersonalView } from "../../../res/ui/VQChat";
import { ChatManager } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQFacialExpressionTbl, VQHeadTitleTbl, VQRelationshipFriendTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { wordsOf } from "../chat/cardLook";
import type { ChatContentVo } from "../chat/ChatContentVo";
import { ExpItem } from "../chat/ExpItem";
import type { PersonalData } from "../chat/PrivateChats";
import { isSeen } from "../popup/attention";
import { FriendMgr } from "../VQFriend/FriendMgr";
import { offerFriendship } from "../VQFriend/offerFriendship";
import { ChatInputMode, type VQChatInputView } from "../VQChatInput/VQChatInputView";
import { ChatLineList } from "./ChatLineList";

enum Page {
  List = 0,
  Talk = 1,
}

/** The pages of the bond panel. */
enum Bond {
  Asked = 0,
  Released = 1,
  Broken = 2,
}

const PREVIEW_PICTURE = 40;
const READ_MS = 500;

/** A line that is one moving picture shows it small, with its name. */
function showPreview({ m_exp, m_last }: ChatPersonalItem2, line?: ChatContentVo): void {
  // The pattern has to match the whole line: `;//emoji/12//;` gives 12, while the same picture
  // with a word beside it counts as ordinary text. Without a match the lookup is made with 0.
  const id = /^;\/\/emoji\/(\d+)\/\/;$/.exec(line?.content ?? "")?.[1];
  const expression = VQFacialExpressionTbl.getCfg(Number(id ?? 0));
  // A cell is filled again on each refresh, so the picture from the last time has to go before
  // another is added.
  m_exp.removeChildren(true);
  m_exp.visible = expression !== undefined;
  if (expression) {
    m_exp.addChild(new ExpItem()).setData(expression);
    m_last.text = expression.name;
  } else m_last.text = line ? wordsOf(line, PREVIEW_PICTURE, 0.5) : "";
}

/** The private conversations: their list, or one of them. */
export class VQChatPersonalView extends FUIBase<UI_VQChatPersonalView> {
  static override ui = UI_VQChatPersonalView;

  private peer: PersonalData | undefined = undefined;
  /** The conversations in the list, as its rows stand. */
  private shown: PersonalData[] = [];
  lines!: ChatLineList;

  constructor(private readonly inputView: VQChatInputView) {
    super();
  }

  override onAwake(): void {
    this.lines = new ChatLineList(this.ui.m_lines);
    this.ui.m_btn_back.onClick(this, this.showList);
    this.ui.m_list.onClickItem(this, (_, index) => this.onClickItem(this.shown[index]));
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_CHAT_CONTENT_UPDATE, this, (line?: ChatContentVo) => {
        // An event without a line means that something general has changed, so it refreshes too;
        // lines of other channels are left out.
        if (!line || line.channel === enumChatType.privateChat) this.refreshView(line);
      })
      .on(EventName.VQ_FRIEND_LIST_REFRESH, this, () => this.refreshView())
      .on(EventName.VQ_FRIEND_MY_APPLY_LIST_REFRESH, this, () => this.refreshView())
      // A gift has been taken.
      .on(EventName.REFRESH_MAIL_RED, this, () => this.refreshView())
      .on(EventName.VQ_FRIEND_ONLINE_REFRESH, this, () => this.refreshView())
      .on(EventName.SERVER_TIME_UPDATE, this, () => this.refreshView());
    // Whoever opens a talk from elsewhere leaves the player here beforehand. Without one the view
    // starts with the list.
    const { tempPlayerData } = ChatManager.ins;
    if (!tempPlayerData) return this.showList();
    const { userName, nickName, face } = tempPlayerData;
    this.openTalk(ChatManager.ins.conversationWith(userName, nickName, face));
  }

  override onDisable(): void {
    this.lines.close();
    ChatManager.ins.shownPeer = "";
  }

  refreshView(line?: ChatContentVo): void {
    // Both are needed: the page may still stand on Talk from an earlier opening while no `peer` is
    // set, and then the list is shown.
    if (this.ui.m_c1.selectedIndex === Page.Talk && this.peer) {
      this.ui.m_peer.text = nameOf(this.peer);
      // The player's own line is drawn at once and scrolls to the end; others wait for the short
      // delay of `ChatLineList`.
      this.lines.refresh(line?.username === DC.selfVo.username);
      this.refreshBindInfo();
    } else this.showList();
  }

  refershAllList(): void {
    const list = ChatManager.ins.personalDatas.sort((a, b) => b.time - a.time);
    // Rows and `shown` must keep the same order, because a click finds its conversation by the
    // index of the row. Conversations without lines are left out, so the index does not fit
    // `personalDatas`.
    const shown = (this.shown = list.filter(({ lines }) => lines.length > 0));
    this.ui.m_list.setData(shown, (entry, cell) => this.renderEntry(entry, cell));
    this.ui.m_none.visible = shown.length === 0;
  }

  onClickItem(entry: PersonalData): void {
    this.openTalk(entry);
  }

  /** What the row of a conversation says. */
  findChatVo(lines: readonly ChatContentVo[]): ChatContentVo | undefined {
    // Friend prompts are passed over, so the row shows the last thing said. If there are only
    // prompts the result is undefined and the preview stays blank.
    return lines.findLast(({ type }) => type !== eChatType.FriendPrompt);
  }

  private showList(): void {
    this.peer = undefined;
    ChatManager.ins.shownPeer = "";
    this.ui.m_c1.selectedIndex = Page.List;
    this.inputView.setInputType(ChatInputMode.List);
    // Both timers belong to the talk. The list has no peer whose letters could be read or whose
    // bond could run out.
    timer.clear(this, this.onUpdateTime);
    timer.clear(this, this.readSeen);
    this.ui.m_apply.visible = false;
    this.refershAllList();
  }

  private openTalk(entry: PersonalData): void {
    const { ui } = this;
    // Opening counts as reading. The count is reset before `setLocal`, here as in `readSeen`.
    entry.redCount = 0;
    ChatManager.ins.setLocal();
    this.peer = entry;
    ChatManager.ins.shownPeer = entry.userName;
    ui.m_c1.selectedIndex = Page.Talk;
    ui.m_peer.text = nameOf(entry);
    this.inputView.setChatType(enumChatType.privateChat, entry.userName);
    this.inputView.setInputType(ChatInputMode.Talk);
    // The list calls this function on each redraw and so reads `entry.lines` afresh; lines that
    // come later appear without opening the talk again.
    this.lines.open(() => entry.lines);
    this.refreshBindInfo();
    timer.loop(READ_MS, this, this.readSeen);
  }

  /** A letter that has come while he was away, or below another window, is read when he is back. */
  private readSeen(): void {
    if (!this.peer?.redCount || !isSeen(this.ui)) return;
    this.peer.redCount = 0;
    ChatManager.ins.setLocal();
  }

  private renderEntry(entry: PersonalData, cell: ChatPersonalItem2): void {
    const { userName, redCount, time } = entry;
    const friend = FriendMgr.ins.getFriendData(userName);
    // Friends are drawn from the friend data, others from what the conversation itself remembers.
    const { headIcon, cLv, sex, curTitle } = friend ?? entry;
    cell.m_face.setOtherHead(headIcon, cLv, 0, 0, sex);
    cell.m_red.count = redCount;
    cell.m_new.selectedIndex = Number(redCount > 0);
    cell.m_name.text = nameOf(entry);
    VQHeadTitleTbl.setTitle(cell.m_titleIcon, curTitle);
    cell.m_titleIcon.visible = curTitle > 0;
    cell.m_relation.visible = friend !== null;
    cell.m_relation.text = FriendMgr.ins.isBonded(userName) ? "结缔" : "好友";
    cell.m_degree.text = friend ? `友情${friend.degree}` : "";
    showPreview(cell, this.findChatVo(entry.lines));
    cell.m_time.text = time > 0 ? DateUtil.pastTimeDesc(time) : "";
    cell.m_state.visible = friend?.online === 1;
    cell.m_btn_add.visible = friend === null;
    offerFriendship(this, cell.m_btn_add, userName);
  }

  /** What the other side has asked about the bond, or a broken one that can be had again. */
  refreshBindInfo(): void {
    const { m_apply: panel } = this.ui;
    // A loop left from before would go on counting to the old `end`. With the panel hidden as
    // well, each early return below leaves nothing behind.
    timer.clear(this, this.onUpdateTime);
    panel.visible = false;
    const mgr = FriendMgr.ins;
    const name = this.peer?.userName ?? "";
    // Without an entry for this peer all three are undefined, and the check of `time` ends the
    // method.
    const [own, theirs, time] = mgr.friendBindList[name] ?? [];
    if (!mgr.getFriendData(name) || time === undefined) return;
    const end = time + (VQRelationshipFriendTbl.getCfg()?.giveup_feed ?? 0);
    // Broken means that neither side wants anything now, there was a bond once, and the time to
    // renew it is not over. With `time` 1000 and `giveup_feed` 600 the offer stands at server time
    // 1599 and is gone at 1600.
    const isBroken =
      own === FriendBondState.None &&
      theirs === FriendBondState.None &&
      time > 0 &&
      end > ServerTime.serverTime;
    if (!mgr.checkBind(name) && !isBroken) return;
    const state = isBroken
      ? Bond.Broken
      : theirs === FriendBondState.AskedToRelease
        ? Bond.Released
        : Bond.Asked;
    // Asked and Broken both lead to a bond; only Released agrees to end one.
    const action = state === Bond.Released ? BondAction.Release : BondAction.Bond;
    const nickName = nameOf(this.peer!);
    panel.m_c1.selectedIndex = state;
    // The titles stand in the order of `Bond`, whose values are also the pages of the panel's
    // `m_c1`. Change one and the others have to follow.
    panel.m_title.text = [
      `${nickName}想和你结缔`,
      `${nickName}想解除结缔`,
      `还能和${nickName}重新结缔`,
    ][state];
    // Where a bond has ended nobody has asked: he may, or leave it.
    panel.m_btn_ok.title = state === Bond.Broken ? "结缔" : "同意";
    // Only bonding can be refused with a reason from `whyNoBond`; for a release the check gives
    // undefined.
    offer(
      this,
      panel.m_btn_ok,
      () => (action === BondAction.Bond ? mgr.whyNoBond(name) : undefined),
      () => mgr.sendFriendBind(name, action),
    );
    panel.m_btn_cancel.visible = state !== Bond.Broken;
    panel.m_btn_cancel.setClick(() => mgr.sendDealFriendBind(name, action));
    panel.visible = true;
    if (state === Bond.Broken) {
      timer.loop(1000, this, this.onUpdateTime, [end]);
      // Called once by hand, as the loop would leave the old text standing for its first second.
      this.onUpdateTime(end);
    } else panel.m_time.setVars({ time: "等你回话" });
  }

  onUpdateTime(end: number): void {
    const left = end - ServerTime.serverTime;
    this.ui.m_apply.m_time.setVars({ time: DateUtil.getHMS_countdown(Math.max(left, 0)) });
    if (left > 0) return;
    timer.clear(this, this.onUpdateTime);
    // At zero `end` no longer lies after the server time, so the refresh finds no broken bond and
    // does not start the countdown again. The panel stays hidden unless `checkBind` gives another
    // reason for it.
    this.refreshBindInfo();
  }
}

/** A friend's name as it is now; others keep the one that was heard last. */
const nameOf = ({ userName, nickName }: PersonalData): string =>
  FriendMgr.ins.getFriendData(userName)?.nickname ?? nickName;
