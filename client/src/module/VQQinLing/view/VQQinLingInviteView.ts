/*
 * Feeds the inherited mate search with the trial's own data: candidates, room members, invitations
 * and recruiting lines go through VQQinLingMgr. The list is asked for on enabling and again on
 * redraw, and its answer comes back as an event whose users are turned into the base's type. A
 * team update closes the window once there is a second player or no team any more, and otherwise
 * redraws it.
 */
import type { RecruitChannel } from "../../../../message/enums";
import { cTeamUserBase2 } from "../../../../message/vq/teamData";
import { UI_VQQinLingInviteView } from "../../../../res/ui/VQQinLing";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { VQQinLingSettingTbl as Settings } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { MateFinder } from "../../VQTeamBtn/MateFinder";
import { type TrialUser, VQQinLingMgr } from "../VQQinLingMgr";

/** Whom of guild and friends the player asks into his room. */
export class VQQinLingInviteView extends MateFinder {
  static override ui = UI_VQQinLingInviteView;

  /**
   * Server time of the last invitation by user name. It lives in this window alone, so a newly
   * made one starts empty.
   */
  private readonly invited = new Map<string, number>();

  protected override get recruitCooldown(): number {
    return Settings.chat_lasttime ?? 0;
  }

  protected override get inviteCooldown(): number {
    return Settings.pervate_invation_cd ?? 0;
  }

  protected get lastRecruitTime(): number {
    return VQQinLingMgr.ins.session.team?.publishTime ?? 0;
  }

  override onAwake(): void {
    super.onAwake();
    // The trial has one line to offer.
    this.ui.m_btn_other.visible = false;
  }

  override onEnable(): void {
    // Each user is copied onto a fresh cTeamUserBase2, and isMatch comes last so that it overrides
    // whatever the user brings.
    E.ins
      .on(EventName.VQ_QIN_LING_INVITE_LIST_UPDATE, this, (users: TrialUser[]) =>
        this.onReceiveInviteList(
          users.map((user) => Object.assign(new cTeamUserBase2(), user, { isMatch: true })),
        ),
      )
      .on(EventName.VQ_QIN_LING_TEAM_UPDATE, this, this.onTeamUpdate);
    super.onEnable();
    this.inquire();
  }

  protected override inquire(): void {
    VQQinLingMgr.ins.reqInviteList();
  }

  /** Who may be asked, only the server knows. */
  protected override redraw(): void {
    this.update();
    this.inquire();
  }

  protected lineOf(): { id: number; recruitment: string } {
    // Levels count from 0 and the text from 1: at level 3 the "{0}" becomes "4", and without a
    // team it becomes "1".
    const level = (VQQinLingMgr.ins.session.team?.level ?? 0) + 1;
    return { id: 1, recruitment: (Settings.recruitment ?? "").replace("{0}", String(level)) };
  }

  protected members(): readonly string[] {
    return VQQinLingMgr.ins.session.team?.teamMembers.map(({ username }) => username) ?? [];
  }

  protected invitedAt(username: string): number {
    return this.invited.get(username) ?? 0;
  }

  protected invite(username: string): void {
    VQQinLingMgr.ins.reqInvite(username, () => {
      // The time is noted in the callback, not on the tap. The window may be destroyed by then, so
      // only a living one is updated.
      this.invited.set(username, ServerTime.serverTime);
      if (!this.destroyed) this.update();
    });
  }

  protected publish(channel: RecruitChannel, _chatId: number, text: string): void {
    VQQinLingMgr.ins.reqRecruit(channel, text);
  }

  /** Somebody has come: nobody is missing any more. */
  private onTeamUpdate(): void {
    if (VQQinLingMgr.ins.peekP2(false) || !VQQinLingMgr.ins.session.team) this.close();
    else this.update();
  }
}
