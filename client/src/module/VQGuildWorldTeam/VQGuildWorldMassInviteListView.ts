/*
 * Shows rally invitations on one page and applications to join a rally on the other, and sends the
 * player's answers. `page` decides which list `redraw` fills; both are read from `SLGMassMgr` each
 * time, and no copy is held here. Answers go out through the same manager, and the followed events
 * bring the result back as a redraw. An ordinary close plays the hiding animation first, a forced
 * one does not.
 */
import { type AskRow, UI_VQGuildWorldMassInviteListView } from "../../../res/ui/VQGuildWorldTeam";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { RallyList, SLGMassMgr } from "../VQGuildWorld/mgr/SLGMassMgr";
import type { Rally } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { whyNoSecond } from "../VQGuildWorld/rules/rallies";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { targetOf, whyNoJoin } from "./rallyLook";

/**
 * Page numbers, which openers also pass in `args`, so they have to agree with those used there.
 */
const [INVITATIONS, APPLICATIONS] = [0, 1];
/**
 * Sent as they are as the answer to an invitation or an application.
 */
const [REFUSE, AGREE] = [0, 1];

/** Who has invited the player to a rally, and who wants to join his. */
export class VQGuildWorldMassInviteListView extends FUIBase<UI_VQGuildWorldMassInviteListView> {
  static override ui = UI_VQGuildWorldMassInviteListView;

  /**
   * The same events on which `RallyBtnCtrl` counts its letters, so the button and the lists answer
   * to the same changes.
   */
  protected override readonly follows = [
    EventName.VQ_SLG_MASS_INVITE_CHANGE,
    EventName.VQ_SLG_MASS_APPLY_CHANGE,
    EventName.VQ_SLG_MASS_CHANGE,
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
    EventName.VQ_QUIT_GUILD,
  ];

  private page = INVITATIONS;
  /**
   * True from the start of the hiding animation until the next opening, so that a second tap does
   * not play it again.
   */
  private isClosing = false;

  override onAwake(): void {
    // The index of a tab is its page: `m_tab0` is 0, the invitations, and `m_tab1` is 1, the
    // applications.
    for (const [page, tab] of [this.ui.m_tab0, this.ui.m_tab1].entries())
      offer(
        this,
        tab,
        () => this.whyEmpty(page),
        () => this.onTabChanged(page),
      );
  }

  /**
   * Both defaults matter: opened without arguments, or with an empty array, it starts on the
   * invitations.
   */
  override onEnable([page = INVITATIONS]: [page?: number] = []): void {
    E.ins.on(EventName.VQ_TEAM_INVITE_LIST_VIEW_FORCE_CLOSE, this, () => this.close());
    this.page = this.ui.m_c1.selectedIndex = page;
    // Still true after a close that slid out; left so, `onCloseView` would ignore the reopened
    // view.
    this.isClosing = false;
    this.ui.m_t_show.play();
    this.redraw();
  }

  /** It slides out first. */
  onCloseView(): void {
    if (this.destroyed || this.isClosing) return;
    this.isClosing = true;
    this.ui.m_t_hide.play(() => this.close());
  }

  override onClosePanel(): void {
    this.onCloseView();
  }

  onTabChanged(page: number): void {
    this.page = this.ui.m_c1.selectedIndex = page;
    this.redraw();
  }

  /** Only the player's own taps are turned back from an empty page. */
  private whyEmpty(page: number): string | undefined {
    // The page already open gives no reason, even if its list has run empty.
    if (page === this.page) return undefined;
    const mgr = SLGMassMgr.ins;
    if (page === APPLICATIONS)
      return mgr.getMassApplyList().length > 0 ? undefined : "暂时没有收到组队申请";
    const invitations = mgr.getMassInfoList(RallyList.Invitations);
    return invitations.length > 0 ? undefined : "暂时没有收到组队邀请";
  }

  onInvite(answer: number, guid: string): void {
    // With a reason no answer is sent, whether it was a yes or a no. The player is told why, and
    // the invitation is removed.
    const reason = whyNoSecond(SLGMassMgr.ins.getSelfMassInfo(true) !== null);
    if (!reason) return SLGMassMgr.ins.sendUnionSLGMassJoin(guid, answer);
    FloatEffect.upItems(reason);
    SLGMassMgr.ins.sendRemoveSelfMassInvite(guid);
  }

  onApplyClick(answer: number, guid: string, applicant: string): void {
    SLGMassMgr.ins.sendUnionSLGMassApplyAgree(guid, applicant, answer);
  }

  protected override redraw(): void {
    const { m_list: list, m_empty: empty } = this.ui;
    if (this.page === INVITATIONS)
      list.setData(SLGMassMgr.ins.getMassInfoList(RallyList.Invitations), (rally, cell) =>
        this.renderInvitation(rally, cell),
      );
    else
      list.setData(SLGMassMgr.ins.getMassApplyList(), ([guid, username], cell) =>
        this.onApplyItemRender(guid, username, cell),
      );
    // Read after `setData`, since it goes by the number of rows just set.
    empty.visible = list.numItems === 0;
  }

  private renderInvitation(rally: Rally, cell: AskRow): void {
    showMember(cell, rally.massUsername);
    cell.m_note.text = `喊你去会会${targetOf(rally).name}`;
    // Who is in one already loses the invitation by it.
    const whyNot = () => (SLGMassMgr.ins.getSelfMassInfo(true) ? undefined : whyNoJoin(rally));
    // For a player already in a rally `whyNot` gives no reason on purpose: the tap has to reach
    // `onInvite`, which explains and removes the invitation.
    offer(this, cell.m_btn_agree, whyNot, () => this.onInvite(AGREE, rally.guid));
    cell.m_btn_refuse.setClick(() => this.onInvite(REFUSE, rally.guid));
  }

  private onApplyItemRender(guid: string, username: string, cell: AskRow): void {
    // Draws the head and the name as well, and hands back the power for the note.
    const combat = showMember(cell, username);
    cell.m_note.text = `战力：${StringUtils.convertNum(combat)}`;
    const whyNot = () => SLGMassMgr.ins.whyNotAdmit(guid, username);
    offer(this, cell.m_btn_agree, whyNot, () => this.onApplyClick(AGREE, guid, username));
    cell.m_btn_refuse.setClick(() => this.onApplyClick(REFUSE, guid, username));
  }
}

/** Gives his power. */
function showMember(cell: AskRow, username: string): number {
  // For a name without member data the name is left blank and the power is 0; the head is not
  // touched.
  const member = VQGuildMgr.ins.getGuildMemberData(username);
  if (member) showPlayerHead(cell.m_head, member, cell);
  cell.m_name.text = member?.nickname ?? "";
  return member?.combat ?? 0;
}
