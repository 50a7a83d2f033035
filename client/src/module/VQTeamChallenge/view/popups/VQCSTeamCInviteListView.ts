/*
 * Fills a drawer with two kinds of letters, invitations from teams and applications from players,
 * on separate tabs. lettersOf gathers the letters of a tab from the controller's data, and render
 * picks the row's look by the kind of letter. Both kinds share the same row, whose buttons send
 * the answer; this class removes no letter itself.
 */
import { type LetterRow, UI_VQCSTeamCInviteListView } from "../../../../../res/ui/VQTeamChallenge";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { ServerTime } from "../../../../utils/ServerTime";
import { StringUtils } from "../../../../utils/StringUtils";
import { OtherPlayerMgr } from "../../../VQOtherPlayer/OtherPlayerMgr";
import { opensCard } from "../../../VQOtherPlayer/playerHead";
import { LetterDrawer, LetterTab } from "../../../VQTeamBtn/LetterDrawer";
import { VQCSTeamCCtrl } from "../../ctrl/VQCSTeamCCtrl";
import type { ChallengeTeam, ChallengeUser } from "../../ctrl/VQCSTeamCData";
import { teamPower, teamTitle } from "../../VQCSTeamCUtils";

/**
 * The optional user in the first form lets the code test letter.user on either kind without a
 * cast.
 */
type Letter =
  | { team: ChallengeTeam; time: number; user?: undefined }
  | { user: ChallengeUser; time: number };

/** Invitations to the player, and applications to his team. It comes in from the left edge. */
export class VQCSTeamCInviteListView extends LetterDrawer<Letter> {
  static override ui = UI_VQCSTeamCInviteListView;

  protected override readonly follows = [
    EventName.VQ_CSTEAMC_INVITE_ME_LIST_CHANGED,
    EventName.VQ_CSTEAMC_APPLY_ME_LIST_CHANGED,
  ];

  override onEnable(args: readonly [tab?: number] = []): void {
    E.ins.on(EventName.VQ_CSTEAMC_INVITE_LIST_VIEW_FORCE_CLOSE, this, () => this.close());
    super.onEnable(args);
  }

  protected render(letter: Letter, cell: LetterRow): void {
    if (letter.user) this.onApplyItemRender(letter.user, cell);
    else if ("team" in letter) this.renderInvitation(letter.team, cell);
  }

  /**
   * Times are in seconds. The floor of 0 covers a letter stamped slightly ahead of the local
   * server time: 100 against 105 gives 0, not -5.
   */
  protected timeText({ time }: Letter): string {
    return `${Math.max(ServerTime.serverTime - time, 0)}秒前`;
  }

  onApplyItemRender(user: ChallengeUser, cell: LetterRow): void {
    const { username } = user;
    showFace(cell, user);
    cell.m_name.text = user.nickname;
    cell.m_power.text = `战力：${StringUtils.convertNum(user.combatPower)}`;
    cell.m_btn_look.setClick(() => this.onLookApply(user));
    // Each row binds its own username, so the answer goes to the applicant drawn there.
    cell.m_btn_agree.setClick(() => VQCSTeamCCtrl.rIsAgreeApply(username, true));
    cell.m_btn_refuse.setClick(() => VQCSTeamCCtrl.rIsAgreeApply(username, false));
  }

  private renderInvitation(team: ChallengeTeam, cell: LetterRow): void {
    showFace(cell, team.teamLeader);
    cell.m_name.text = teamTitle(team);
    cell.m_power.text = `战力：${teamPower(team)}`;
    cell.m_btn_look.setClick(() => this.onLookApply(team.teamLeader));
    cell.m_btn_agree.setClick(() => VQCSTeamCCtrl.rIsAgreeInvite(team.GUID, true));
    cell.m_btn_refuse.setClick(() => VQCSTeamCCtrl.rIsAgreeInvite(team.GUID, false));
  }

  private onLookApply({ username }: ChallengeUser): void {
    OtherPlayerMgr.ins.getOtherInfo(username, false);
  }

  protected lettersOf(tab: LetterTab): Letter[] {
    const { inviteMeTeamTime, applyMeUserTime, teamMap } = VQCSTeamCCtrl.data;
    if (tab === LetterTab.Applications) return [...applyMeUserTime.values()];
    // Invitations are stored as a GUID and a time, so the team's record has to be looked up. One
    // whose record is not in teamMap is left out: of two invitations with one team known, one
    // letter is shown. Applications already carry their user and need no such step.
    return [...inviteMeTeamTime].flatMap(([GUID, time]) => {
      const team = teamMap.get(GUID);
      return team ? [{ team, time }] : [];
    });
  }
}

function showFace({ m_head }: LetterRow, user: ChallengeUser): void {
  m_head.setOtherHead(user.headIcon, user.cLv, 0, user.curTitle, user.sex);
  opensCard(m_head, user.username);
}
