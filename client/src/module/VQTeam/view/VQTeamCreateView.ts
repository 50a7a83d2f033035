/*
 * Draws the room held in VQTeamCtrl.data and turns taps into requests to the controller. The
 * requests change nothing here: the controller's events bring the new state, and the handlers read
 * it afresh. refresh counts the members first, because the hint, the invitation and the search
 * button depend on whether the room is full. A loop of one second keeps the search time and the
 * waiting time current, and leaving goes through a question.
 */
import { type DisplayNode, timer } from "../../../../../engine";
import type { cTeamUser } from "../../../../message/vq/teamData";
import { type RoomSeat, UI_VQTeamCreateView } from "../../../../res/ui/VQTeam";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../../manager/FGUI";
import { SoundUtils } from "../../../manager/SoundUtils";
import { VQHeadTitleTbl, VQTeamTreasureSetTbl } from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { showPlayer } from "../../../utils/VQViewUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ChatLineHandler } from "../../VQMain/view/ChatLineHandler";
import { OtherPlayerMgr } from "../../VQOtherPlayer/OtherPlayerMgr";
import { whyNoGuest } from "../../VQTeamBtn/rules";
import { askToLeave } from "../../VQTeamHall/askToLeave";
import { seatNote } from "../../VQTeamHall/parts/showSeat";
import { landIn } from "../../VQTeamHall/showHallOf";
import { VQTeamCtrl } from "../VQTeamCtrl";
import { playSearch, showMatchBar, whyNoMatch } from "../matchBar";

/** What the leader says as he begins to look for players. */
const FIRST_LINE = 1;
const FIGURE_SCALE = 1.2;

/** A room while its seats are being taken. */
export class VQTeamCreateView extends FUIBase<UI_VQTeamCreateView> {
  static override ui = UI_VQTeamCreateView;
  override blockOther = true;

  /**
   * What showMatchBar last gave; it is not renewed while a search is on.
   */
  canMatch = true;
  /**
   * Set by refresh, and the ground on which isFull stands; until then the room counts as not full.
   */
  heroCount = 0;
  private chatLine!: ChatLineHandler;
  /** Who stands in each seat, so that nobody is drawn twice. */
  private readonly shown = new Map<RoomSeat, string>();

  private get seats(): RoomSeat[] {
    const { m_seat0, m_seat1, m_seat2 } = this.ui;
    return [m_seat0, m_seat1, m_seat2];
  }

  private get isFull(): boolean {
    return this.heroCount === this.seats.length;
  }

  override onAwake(): void {
    const { ui } = this;
    this.chatLine = new ChatLineHandler(ui.m_chatLine);
    ui.m_btn_allow.onClick(this, this.onAllowClick);
    offer(this, ui.m_btn_match, this.whyNoMatch, this.onMatchClick);
    ui.m_btn_leave.onClick(this, this.onLeaveRoomClick);
    ui.m_btn_invite.onClick(this, this.onInviteClick);
    this.seats.forEach((cell, seat) => {
      cell.onClick(this, () => this.onSeatClick(seat));
      cell.m_btn_kick.onClick(this, (pointer) => {
        pointer.stopPropagation(); // the seat shows its player
        this.onKickClick(seat);
      });
    });
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_TEAM_ROOM_INFO_UPDATE, this, this.refresh)
      .on(EventName.VQ_TEAM_FIGHT_POS_CHANGED, this, this.refresh)
      .on(EventName.VQ_TEAM_ALLOW_OTHERS_INTIVE_CHANGED, this, this.onIntiveStateChanged)
      .on(EventName.VQ_TEAM_MATCH_STATE_CHANGED, this, this.onAutoMatchState);
    // The events tell of later changes only, so the state at opening is drawn here. refresh comes
    // first, since it counts the members.
    this.refresh();
    timer.loop(1000, this, this.updateTime);
    this.onAutoMatchState();
    this.updateTime();
  }

  /**
   * Closing the screen means leaving the room, so it asks the same question as the button and does
   * not close anything by itself.
   */
  override onClosePanel(): void {
    this.onLeaveRoomClick();
  }

  refresh(): void {
    const room = VQTeamCtrl.data.getRoom();
    if (!room) return;
    const { ui } = this;
    const cfg = VQTeamCtrl.getCurrTeamCfg();
    // The row is of one of two kinds, with its picture under menu_icon or main_bg. Without a row
    // the land is derived from an empty name.
    const picture = cfg && ("menu_icon" in cfg ? cfg.menu_icon : cfg.main_bg);
    ui.m_bg.url = `dynamic/ui/uibg/hall-${landIn(picture ?? "")}.jpg`;
    ui.m_name.title = cfg?.name ?? "";
    // Empty seats are undefined entries: [a, undefined, b] counts 2, though its length is 3. The
    // seats below go by index, so b stays in the third.
    this.heroCount = room.teamMembers.filter((user) => user !== undefined).length;
    this.seats.forEach((cell, seat) => this.showSeat(cell, room.teamMembers[seat]));
    // Somebody still in a fight holds up a full room only; with a seat free, the hint asks for
    // players first.
    const late = room.teamMembers.find((user) => user?.isFight);
    ui.m_hint.text = !this.isFull
      ? "凑齐三个人就出发"
      : late
        ? `等${late.nickname}翻完牌就出发`
        : "人齐了，这就出发";
    // Comes after the count, because it reads isFull.
    this.onIntiveStateChanged();
    this.updateMatchLimitTime();
  }

  /** The figure stands on the middle of the holder's foot, which takes its size. */
  async initSpine(spineUI: DisplayNode, user: cTeamUser): Promise<void> {
    const { username, sex, job: skinCloth, jobW: skinWeapon, skinWing } = user;
    await showPlayer(spineUI, { username, sex, skinCloth, skinWeapon, skinWing }, FIGURE_SCALE);
  }

  /** The toggle shows what the server has said. */
  onAllowClick(): void {
    SoundUtils.ins.playClick();
    const room = VQTeamCtrl.data.getRoom();
    if (!room) return;
    // The tap may have turned the toggle already; it is put back, and onIntiveStateChanged turns
    // it when the new value arrives.
    this.ui.m_btn_allow.selected = room.inviteTeamMember;
    VQTeamCtrl.rTeamInviteTeamMember(!room.inviteTeamMember);
  }

  onIntiveStateChanged(): void {
    const { ui } = this;
    const room = VQTeamCtrl.data.getRoom();
    if (!room) return;
    const leads = VQTeamCtrl.data.isLeader();
    ui.m_leads.selectedIndex = Number(leads);
    ui.m_btn_allow.selected = room.inviteTeamMember;
    const mayInvite = !this.whyNoGuest();
    ui.m_btn_invite.visible = mayInvite;
    ui.m_txt_noInvite.visible = !leads && !mayInvite;
    // Asked as if he had the right to invite, so a reason can come only from the seats. If there
    // is none, the missing right is what stops him. The leader does not see this text.
    ui.m_txt_noInvite.text = whyNoGuest(true, this.isFull) ?? "只有队长可以邀请";
  }

  onMatchClick(): void {
    const { data } = VQTeamCtrl;
    const room = data.getRoom();
    if (!room || !data.isLeader()) return;
    SoundUtils.ins.playClick();
    // Used when stopping, where a line has to be sent as well; a search begins with FIRST_LINE.
    const anyLine = VQTeamCtrl.getTeamChatCfg(room.type, 0)?.id ?? FIRST_LINE;
    if (data.matching) VQTeamCtrl.rTeamMatchState(room.GUID, false, anyLine);
    else VQTeamCtrl.rTeamMatchState(room.GUID, true, FIRST_LINE);
  }

  /**
   * The same button starts and stops the search, so a running one gives no reason against the tap.
   * In a full room the hint already says what is being waited for and serves as the reason.
   */
  private whyNoMatch(): string | undefined {
    if (VQTeamCtrl.data.matching) return undefined;
    return whyNoMatch() ?? (this.isFull ? this.ui.m_hint.text : undefined);
  }

  private whyNoGuest(): string | undefined {
    const { data } = VQTeamCtrl;
    const room = data.getRoom();
    return room && whyNoGuest(data.isLeader() || room.inviteTeamMember, this.isFull);
  }

  onAutoMatchState(): void {
    const { ui } = this;
    const { matching } = VQTeamCtrl.data;
    ui.m_c1.selectedIndex = Number(matching);
    playSearch(this, matching);
    // Without a search, the button's title is left to showMatchBar.
    if (!matching) return this.updateMatchLimitTime();
    const expected = DateUtil.getMS_countdown(VQTeamTreasureSetTbl.mirror_cd ?? 0);
    ui.m_txt_time_total.text = `匹配预计 ${expected}`;
    ui.m_btn_match.title = "停止匹配";
    this.updateMatchTime();
  }

  /**
   * The two exclude each other: the first works during a search, the second outside one.
   */
  updateTime(): void {
    this.updateMatchTime();
    this.updateMatchLimitTime();
  }

  updateMatchTime(): void {
    const { matching, matchTime } = VQTeamCtrl.data;
    if (!matching) return;
    // The server's time may lie just before matchTime; 99 against 100 shows as 0, not as -1.
    const passed = Math.max(0, ServerTime.serverTime - matchTime);
    this.ui.m_txt_time.text = DateUtil.getMS_countdown(passed);
  }

  updateMatchLimitTime(): void {
    if (VQTeamCtrl.data.matching) return;
    this.canMatch = showMatchBar(this.ui.m_btn_match, "匹配");
  }

  onLeaveRoomClick(): void {
    askToLeave();
  }

  override onDisable(): void {
    // The search may go on without this screen, but what playSearch started for it ends here.
    playSearch(this, false);
  }

  override onDestroy(): void {
    this.chatLine.onDestroy();
  }

  private showSeat(cell: RoomSeat, user: cTeamUser | undefined): void {
    const { data } = VQTeamCtrl;
    const leader = data.getRoom()?.teamLeader.username;
    cell.m_state.selectedIndex = Number(user !== undefined);
    cell.m_btn_kick.visible =
      data.isLeader() && user !== undefined && user.username !== DC.selfVo.username;
    VQHeadTitleTbl.setTitle(cell.m_title, user?.curTitle ?? 0);
    // refresh runs on many events, and the figure is rebuilt only if one of these five values
    // differs. An empty seat gives an empty text, so a leaver's figure is removed and the same
    // player is drawn again if he returns.
    const look = user ? [user.username, user.sex, user.job, user.jobW, user.skinWing].join() : "";
    if (look !== this.shown.get(cell)) {
      this.shown.set(cell, look);
      cell.m_spine.removeChildren(true);
      if (user) void this.initSpine(cell.m_spine, user);
    }
    // What an empty seat must lose has been cleared above; the rest is filled for a player only.
    if (!user) return;
    cell.m_leader.visible = user.username === leader;
    cell.m_name.text = user.nickname;
    cell.m_power.text = seatNote(user);
  }

  private onSeatClick(seat: number): void {
    const user = VQTeamCtrl.data.getRoom()?.teamMembers[seat];
    if (user) OtherPlayerMgr.ins.getOtherInfo(user.username);
    else this.onInviteClick();
  }

  private onKickClick(seat: number): void {
    // Read at the tap, not at the last drawing, so a seat that has emptied meanwhile sends
    // nothing.
    const room = VQTeamCtrl.data.getRoom();
    const user = room?.teamMembers[seat];
    if (room && user) VQTeamCtrl.rTeamKick(room.GUID, user.username);
  }

  private onInviteClick(): void {
    // Asked again although the button hides without the right: a tap on an empty seat leads here
    // too.
    const reason = this.whyNoGuest();
    if (reason) return FloatEffect.upItems(reason);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamFindTeammateView, {
      showAni: enumWindowAniType.Scale,
    });
  }
}
