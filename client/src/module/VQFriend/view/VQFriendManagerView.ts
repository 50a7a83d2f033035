/*
 * Runs a window with three tabs: players to add, those who have applied, and a whole
 * VQFriendListView as the friends page. The first tab has two modes, recommendations and search
 * results, which both fill `shown`; the mode in m_c2 decides which answer may write to it. An
 * answer that arrives after the mode has changed is dropped. onStateChange follows each change of
 * tab, mode or rows and sets the note for an empty list, so whatever changes the rows has to call
 * it afterwards.
 */
import { TextEvent } from "../../../../../engine";
import { type AddRow, type ApplyRow, UI_VQFriendManagerView } from "../../../../res/ui/VQFriend";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase, offer } from "../../../manager/FGUI";
import { VQRelationshipFriendTbl } from "../../../tbl";
import { MsgLock } from "../../../tools/MsgLock";
import { ServerTime } from "../../../utils/ServerTime";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { waitingGifts } from "../waitingGifts";
import { type Friend, FriendMgr } from "../FriendMgr";
import { offerFriendship } from "../offerFriendship";
import { whyNoMoreFriends } from "../rules";
import { showWho } from "./showFriend";
import { VQFriendListView } from "./VQFriendListView";

/**
 * Pause between two refreshes, in the same unit as ServerTime.serverTime.
 */
const REFRESH_SECONDS = 3;

/**
 * The values are compared with and written to the selected index of m_c1, so their order must
 * match the pages of that controller.
 */
export enum FriendTab {
  Add,
  Applications,
  Friends,
}

/**
 * The values are the indexes of m_c2 and must keep its order.
 */
enum AddMode {
  Recommended,
  Found,
}

/** The friends, with ways to more of them: recommendations, a search, and who has asked. */
export class VQFriendManagerView extends FUIBase<UI_VQFriendManagerView> {
  static override ui = UI_VQFriendManagerView;

  protected override readonly follows = [
    EventName.VQ_FRIEND_APPLY_LIST_REFRESH,
    EventName.VQ_FRIEND_MY_APPLY_LIST_REFRESH,
    EventName.VQ_FRIEND_LIST_REFRESH,
  ];
  /**
   * Search and refresh share this lock, so while one of them holds it the other sends nothing
   * either.
   */
  private readonly lock = MsgLock.getOne();
  /**
   * Not opened through the window manager: onAwake wraps it round a part of this window, and
   * onEnable and onDisable have to pass on both states.
   */
  private readonly friends = new VQFriendListView();
  private refreshedAt = 0;
  private shown: Friend[] = [];

  override onAwake(): void {
    const { ui } = this;
    this.friends.wrap(ui.m_friends);
    ui.m_friends.m_btn_manage.visible = false; // it leads here
    ui.m_c1.onChanged(this, this.onStateChange);
    ui.m_c2.onChanged(this, this.onStateChange);
    ui.m_btn_search.onClick(this, this.onClickSearch);
    ui.m_input.m_input.on(TextEvent.SUBMIT, this, this.onClickSearch);
    offer(this, ui.m_btn_refresh, this.whyNoRefresh, this.onClickRefresh);
    ui.m_btn_recommend.onClick(this, this.showRecommended);
    VQReddotManager.ins.bindReddot(ui.m_tab_apply.m_red, VQReddotConst.chatFriendApply);
    VQReddotManager.ins.bindReddot(ui.m_tab_friends.m_red, VQReddotConst.friendsPage);
  }

  override onEnable(tab?: FriendTab): void {
    const { ui } = this;
    E.ins
      .on(EventName.VQ_FRIEND_FIND, this, this.onFound)
      .on(EventName.VQ_FRIEND_RECOMMEND, this, this.onFriendRecommend);
    this.redraw();
    this.friends.enable();
    this.onFriendRecommend();
    // Received gifts count as well, because the friends page has the button for them. A player
    // with no friends but one waiting gift lands there and not on the Add tab.
    const hasNews = FriendMgr.ins.friendList.length + waitingGifts().length > 0;
    ui.m_c1.selectedIndex = tab ?? (hasNews ? FriendTab.Friends : FriendTab.Add);
    // Open applications win over everything else, even over a tab that the caller has asked for.
    if (VQReddotManager.ins.getReddotCount(VQReddotConst.chatFriendApply) > 0)
      ui.m_c1.selectedIndex = FriendTab.Applications;
    this.onStateChange();
  }

  override onDisable(): void {
    this.friends.disable();
  }

  override onDestroy(): void {
    this.lock.clear();
  }

  protected override redraw(): void {
    this.refreshCount();
    this.onFriendApply();
    this.renderAdd();
  }

  protected override inquire(): void {
    // Repeats whichever request the current mode lives on; in search mode that is the text that
    // now stands in the input.
    if (this.ui.m_c2.selectedIndex === AddMode.Found) this.search();
    else this.onFriendRecommend();
  }

  onFriendApply(): void {
    this.ui.m_list_apply.setData(FriendMgr.ins.friendApplyList, (applicant, cell) =>
      this.onRenderApplyList(applicant, cell),
    );
    this.onStateChange();
  }

  onFriendRecommend(): void {
    const { recommendFriendList } = FriendMgr.ins;
    // Nothing is there yet: the request goes out, and its answer calls this method again through
    // VQ_FRIEND_RECOMMEND.
    if (!recommendFriendList) return FriendMgr.ins.sendRecommendFriend();
    // Recommendations that arrive during a search must not replace what was found.
    if (this.ui.m_c2.selectedIndex !== AddMode.Recommended) return;
    this.shown = recommendFriendList;
    this.renderAdd();
  }

  onStateChange(): void {
    const { ui } = this;
    const tab: FriendTab = ui.m_c1.selectedIndex;
    const isSearch = ui.m_c2.selectedIndex === AddMode.Found;
    // On the friends tab this yields the applicants too, which does no harm, since the next use
    // leaves that tab out. The embedded list has its own note for an empty page.
    const rows = tab === FriendTab.Add ? this.shown : FriendMgr.ins.friendApplyList;
    const nobody = isSearch ? "没有搜索到玩家" : "暂时没有可推荐好友";
    ui.m_c3.selectedIndex = Number(tab !== FriendTab.Friends && rows.length === 0);
    ui.m_empty.m_title.text = tab === FriendTab.Add ? nobody : "暂时没有好友申请";
    ui.m_back.selectedIndex = Number(tab === FriendTab.Add && isSearch);
  }

  private refreshCount(): void {
    const cur = FriendMgr.ins.friendList.length;
    this.ui.m_count.setVars({ cur, max: VQRelationshipFriendTbl.friend_max ?? 0 });
  }

  private renderAdd(): void {
    this.ui.m_list_add.setData(this.shown, (player, cell) => this.onRenderAddList(player, cell));
    this.onStateChange();
  }

  private onRenderAddList(player: Friend, cell: AddRow): void {
    showWho(cell, player);
    cell.m_note.text = player.unionName || "还没有探宝团";
    const isFriend = FriendMgr.ins.getFriendData(player.username) !== null;
    // Both friends and those already asked get the second page; the title then tells them apart,
    // and being a friend comes first.
    cell.m_c1.selectedIndex = Number(isFriend || FriendMgr.ins.hasApply(player.username));
    cell.m_applied.title = isFriend ? "已是好友" : "已申请";
    offerFriendship(this, cell.m_btn_apply, player.username);
  }

  private onRenderApplyList(player: Friend, cell: ApplyRow): void {
    showWho(cell, player);
    cell.m_note.text = player.unionName || "还没有探宝团";
    cell.m_btn_refuse.setClick(() => this.onClickAgree(player.username, false));
    // Agreeing is refused once the list is full: with a friend_max of 50 and 50 friends the reason
    // is given. Refusing somebody takes no room and needs no check.
    offer(
      this,
      cell.m_btn_agree,
      () => whyNoMoreFriends(FriendMgr.ins.friendList.length),
      () => this.onClickAgree(player.username, true),
    );
  }

  /** The row goes with the server's answer. */
  private onClickAgree(username: string, agree: boolean): void {
    FriendMgr.ins.sendApplyFriendAgree(username, agree);
  }

  private onClickSearch(): void {
    // The order matters: search sends its request as it is called, so the lock must be checked
    // before it. An empty input sends nothing and leaves the lock open.
    if (this.lock.isLock || !this.search()) return;
    this.lock.addLock();
    this.shown = [];
    // The mode has to change before the answer comes, as onFound drops whatever arrives in the
    // other mode.
    this.ui.m_c2.selectedIndex = AddMode.Found;
    this.renderAdd();
  }

  /** False where nothing is written. */
  private search(): boolean {
    const text = this.ui.m_input.text.trim();
    if (text !== "") FriendMgr.ins.sendFindFriend(text);
    return text !== "";
  }

  private onFound(players: Friend[]): void {
    if (this.ui.m_c2.selectedIndex !== AddMode.Found) return;
    const most = VQRelationshipFriendTbl.search_max ?? Infinity;
    // A full list may have been cut short, so exactly as many players as search_max already bring
    // the hint. Without that setting the bound is infinite and the hint stays away.
    if (players.length >= most) FloatEffect.upItems(`最多列出${most}人，名字写全些更好找`);
    this.shown = players;
    this.renderAdd();
  }

  private showRecommended(): void {
    // Set first, because onFriendRecommend shows nothing in search mode.
    this.ui.m_c2.selectedIndex = AddMode.Recommended;
    this.ui.m_input.text = "";
    this.onFriendRecommend();
  }

  private whyNoRefresh(): string | undefined {
    // Refreshed at 100, this gives 2 at a time of 101 and 0 at 103, when the button is free again.
    const left = this.refreshedAt + REFRESH_SECONDS - ServerTime.serverTime;
    return left > 0 ? `${left}秒后可刷新` : undefined;
  }

  private onClickRefresh(): void {
    if (this.lock.isLock) return;
    this.refreshedAt = ServerTime.serverTime;
    if (this.ui.m_c2.selectedIndex === AddMode.Recommended) FriendMgr.ins.sendRecommendFriend();
    else if (!this.search()) return;
    // Reached only when a request has gone out; a search without text returns before it.
    this.lock.addLock();
  }
}
