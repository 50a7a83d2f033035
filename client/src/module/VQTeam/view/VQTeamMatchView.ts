/*
 * Shows a found match and collects the player's answer. The buttons only send the answer; what the
 * window shows is drawn from VQTeamCtrl.data.matchInfo on opening and again at each change event.
 * Once that match is gone, the next refresh closes the window.
 */
import { SoundEnum } from "../../../../message/enums";
import { type FoundUser, UI_VQTeamMatchView } from "../../../../res/ui/VQTeam";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { DateUtil } from "../../../utils/DateUitl";
import { StringUtils } from "../../../utils/StringUtils";
import { showPlayerHead } from "../../VQOtherPlayer/playerHead";
import { VQTeamCtrl } from "../VQTeamCtrl";

/** Three have been found for each other, and each says whether he comes. */
export class VQTeamMatchView extends FUIBase<UI_VQTeamMatchView> {
  static override ui = UI_VQTeamMatchView;
  /**
   * A tap beside the window must not close it, as that would hide the question without sending an
   * answer.
   */
  override closesOnMask = false;
  /** Silence counts as a refusal, and he may be looking elsewhere. */
  override openSoundId = SoundEnum.VQ_SOMEBODY_WAITS;

  override onAwake(): void {
    this.ui.m_btn_agree.onClick(this, () => VQTeamCtrl.rTeamMatchAnswer(true));
    this.ui.m_btn_refuse.onClick(this, () => VQTeamCtrl.rTeamMatchAnswer(false));
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_TEAM_MATCH_INFO_CHANGED, this, this.refresh);
    this.refresh();
  }

  refresh(): void {
    const { ui } = this;
    const match = VQTeamCtrl.data.matchInfo;
    if (!match) return this.close();
    const name = VQTeamCtrl.getTeamCfg(match.type, match.mainland, match.fightType)?.name ?? "";
    ui.m_txt_name.text = `去“${name}”`;
    // The three cells are fixed and matched to users by position. With two users the third cell
    // gets undefined, and show hides it.
    [ui.m_user0, ui.m_user1, ui.m_user2].forEach((cell, at) => this.show(cell, match.users[at]));
    const own = match.users.find(({ username }) => username === DC.selfVo.username);
    // Page 1 if the player has agreed, otherwise 0, also when he is not found among the users.
    ui.m_agreed.selectedIndex = Number(own?.isAgree ?? false);
    ui.m_txt_time.until(match.endTime, { format: DateUtil.getMS_countdown });
  }

  private show(cell: FoundUser, user: NonNullable<typeof VQTeamCtrl.data.matchInfo>["users"][0]) {
    cell.visible = user !== undefined;
    // A hidden cell keeps its former content; it is filled anew before it matters, as every
    // refresh goes through all three.
    if (!user) return;
    showPlayerHead(cell.m_head, user, cell);
    cell.m_name.text = user.nickname;
    cell.m_power.text = StringUtils.convertNum(user.combatPower);
    cell.m_agreed.selectedIndex = Number(user.isAgree);
  }
}
