/*
 * Adapts the general MateFinder to the challenge: it supplies the team's members, invitation times
 * and chat lines, and passes invitations and recruiting calls on to VQCSTeamCCtrl. On opening it
 * subscribes first, lets the base class set itself up, and then asks for the list of players.
 */
import type { RecruitChannel } from "../../../../../message/enums";
import { UI_VQCSTeamFindMateView } from "../../../../../res/ui/VQTeamChallenge";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { VQTeamChallengeChatTbl } from "../../../../tbl";
import { ServerTime } from "../../../../utils/ServerTime";
import { MateFinder } from "../../../VQTeamBtn/MateFinder";
import { VQCSTeamCCtrl } from "../../ctrl/VQCSTeamCCtrl";
import { TeamChallengeStatus, whyTeamsStand } from "../../rules/season";

/** Whom the leader may ask along, and what he has cried out in the chat. */
export class VQCSTeamFindMateView extends MateFinder {
  static override ui = UI_VQCSTeamFindMateView;

  /**
   * The later of two times counts, the player's own last call and the one recorded on the team:
   * 100 and 160 give 160. Without a team the second is 0.
   */
  protected get lastRecruitTime(): number {
    const { data, myTeam } = VQCSTeamCCtrl;
    return Math.max(data.lastRecruitTime, myTeam?.publishTime ?? 0);
  }

  /**
   * The season's reason comes first; the general ones are asked for when it gives none.
   */
  protected override whyNoRecruit(): string | undefined {
    return whyTeamsStand(ServerTime.serverTime) ?? super.whyNoRecruit();
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_CSTEAMC_INVITE_LIST_RECEIVE, this, this.onReceiveInviteList)
      .on(EventName.VQ_CSTEAMC_MY_TEAM_INFO_CHANGED, this, this.onTeamChanged)
      .on(EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED, this, this.onTeamChanged);
    super.onEnable();
    this.inquire();
  }

  protected override inquire(): void {
    VQCSTeamCCtrl.rInviteList();
  }

  protected lineOf(id: number): VQTeamChallengeChatTbl | undefined {
    return VQTeamChallengeChatTbl.getCfg(id);
  }

  protected members(): readonly string[] {
    return VQCSTeamCCtrl.myTeam?.pos ?? [];
  }

  /**
   * 0 stands for a player whom the team has not invited, or for no team at all.
   */
  protected invitedAt(username: string): number {
    return VQCSTeamCCtrl.myTeam?.inviteList[username] ?? 0;
  }

  protected invite(username: string): void {
    VQCSTeamCCtrl.rInvite(username);
  }

  protected publish(channel: RecruitChannel, chatId: number, text: string): void {
    VQCSTeamCCtrl.rPublishRecruit(channel, chatId, text);
  }

  /** Somebody has come along, the team is full, or the lists are closed. */
  private onTeamChanged(): void {
    const team = VQCSTeamCCtrl.myTeam;
    const status = VQCSTeamCCtrl.getMySvrData()?.timeInfo.clientStatus ?? 0;
    const isOpen = status <= TeamChallengeStatus.SignUp;
    // teamMembers leaves out the leader, so two members already make a full team of three. This
    // check also ensures that a team exists for the lines below.
    if (!isOpen || !team || team.teamMembers.length >= 2) return this.close();
    if (this.lists(team.pos)) VQCSTeamCCtrl.rInviteList();
    this.updateInviteTimes();
  }
}
