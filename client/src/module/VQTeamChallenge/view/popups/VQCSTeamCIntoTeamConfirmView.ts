/*
 * Puts one of two questions in the same window, depending on the argument it is opened with:
 * create a team, or apply to join the one given. onEnable stores that team and sets the words to
 * match, and onOk later reads the stored team to choose the request.
 */
import { UI_VQCSTeamCIntoTeamConfirmView } from "../../../../../res/ui/VQTeamChallenge";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FUIBase, offer } from "../../../../manager/FGUI";
import { VQCSTeamCCtrl } from "../../ctrl/VQCSTeamCCtrl";
import type { ChallengeTeam } from "../../ctrl/VQCSTeamCData";
import { getMemberInfo, teamPower, teamTitle } from "../../VQCSTeamCUtils";
import { openPlayer } from "../openers";

/** Asks before a team is created, or another one is joined. */
export class VQCSTeamCIntoTeamConfirmView extends FUIBase<UI_VQCSTeamCIntoTeamConfirmView> {
  static override ui = UI_VQCSTeamCIntoTeamConfirmView;

  /**
   * Undefined means that a new team is to be created.
   */
  private team: ChallengeTeam | undefined;

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, this.onClosePanel);
    offer(this, this.ui.m_btn_ok, () => VQCSTeamCCtrl.whyNoTeam(), this.onOk);
  }

  /** 0 to create a team; 3 and its record to join one. */
  override onEnable(args: 0 | readonly [from: 3, team: ChallengeTeam] = 0): void {
    const { ui } = this;
    // Another team has taken him in, or the lists are closed: there is nothing left to decide.
    E.ins
      .on(EventName.VQ_CSTEAMC_INTO_TEAM, this, () => this.close())
      .on(EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED, this, () => this.close());
    // Set on every opening, so that a team from an earlier one cannot turn a creation into an
    // application.
    this.team = args ? args[1] : undefined;
    ui.m_c1.selectedIndex = Number(args !== 0);
    ui.m_btn_ok.title = args ? "申请加入" : "建队报名";
    ui.m_txt_words.text = args
      ? "队长点头以后你就是他们的人了。报名截止前，还能退出来换一队。"
      : "你来当队长，再找两位朋友。报名截止前，队伍随时可以散。";
    if (this.team) this.showTeam(this.team);
  }

  private showTeam(team: ChallengeTeam): void {
    const { ui } = this;
    ui.m_txt_team.text = `${teamTitle(team)}　战力${teamPower(team)}`;
    const users = [...getMemberInfo(team).users.values()];
    // Places beyond the last member are reset too: the head is cleared and its click removed, so
    // nothing remains of a team shown before.
    [ui.m_head0, ui.m_head1, ui.m_head2].forEach(({ m_head, m_name }, at) => {
      const user = users[at];
      m_name.text = user?.nickname ?? "空位";
      m_head.clear();
      m_head.m_c2.selectedIndex = Number(!user);
      if (user) m_head.setOtherHead(user.headIcon, user.cLv, 0, user.curTitle, user.sex);
      m_head.setClick(user ? () => openPlayer(user.username) : null);
    });
  }

  /**
   * Closes without waiting for the server's answer.
   */
  private onOk(): void {
    if (this.team) VQCSTeamCCtrl.rApplyJoin(this.team.GUID);
    else VQCSTeamCCtrl.rCreateTeam();
    this.close();
  }
}
