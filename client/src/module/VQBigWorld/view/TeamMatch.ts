/*
 * Runs the seats, the match button and the clock of a tip for one team fight. `start` wires
 * everything to the owner, and from then on `refresh` runs once a second and at every change of
 * the match state. No search state is kept here: `isMatchedHere` asks for it anew, so that a
 * search for another fight is not taken for this one.
 */
import { timer } from "../../../../../engine";
import { eTeambattleType } from "../../../../message/enums";
import { SEATS } from "../../../../message/vq/teamData";
import type { TeamSlot, UI_VQBigWorldNormalTip } from "../../../../res/ui/VQBigWorld";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { type FUIBase, offer } from "../../../manager/FGUI";
import { VQTeamTreasureSetTbl } from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { StringUtils } from "../../../utils/StringUtils";
import { VQTeamCtrl } from "../../VQTeam/VQTeamCtrl";
import { isMatchedFor, playSearch, showMatchBar, whyNoSearch } from "../../VQTeam/matchBar";

/** The part of an event tip that gathers a team. */
export class TeamMatch {
  /**
   * The last answer of `showMatchBar`. It is not renewed while a search for this fight runs, as
   * `refresh` then takes the other branch.
   */
  canMatch = true;

  constructor(
    private readonly ui: UI_VQBigWorldNormalTip,
    private readonly fightId: number,
  ) {}

  private get isMatchedHere(): boolean {
    return isMatchedFor(eTeambattleType.subTeam, this.fightId);
  }

  /** It ends with `owner`. */
  start(owner: FUIBase): void {
    const { m_list_team: seats, m_comp_btn: buttons } = this.ui;
    seats.visible = buttons.m_btn_match.visible = true;
    // The array carries no data and only sets the number of seats. The first seat is the player's
    // and takes no tap; a tap on another creates the room.
    seats.setData(Array.from({ length: SEATS }), (_, seat, index) => {
      teamChallengeRd(index, seat);
      // Guests are invited in the room.
      seat.setClick(index > 0 ? () => this.createRoom() : null);
    });
    // A running search for this fight gives no reason against the button, since the button must
    // then still cancel it.
    const whyNot = () => (this.isMatchedHere ? undefined : whyNoSearch());
    offer(owner, buttons.m_btn_match, whyNot, () => this.toggle());
    const follow = () => {
      playSearch(owner, this.isMatchedHere);
      this.refresh();
    };
    E.ins.on(EventName.VQ_TEAM_MATCH_STATE_CHANGED, owner, follow);
    timer.loop(1000, owner, () => this.refresh()); // the times on it
    // Draws the present state at once, without waiting for the first event or second.
    follow();
  }

  createRoom(): void {
    VQTeamCtrl.rTeamCreate(eTeambattleType.subTeam, this.fightId);
  }

  private toggle(): void {
    if (this.isMatchedHere) VQTeamCtrl.stopMatching();
    else VQTeamCtrl.rTeamAutoMatch(eTeambattleType.subTeam, this.fightId);
  }

  private refresh(): void {
    const matching = this.isMatchedHere;
    // The page is the memory of what was last drawn, so title and estimate are written only on a
    // change, not every second.
    if (this.ui.m_c1.selectedIndex !== Number(matching)) this.onMatchingChange(matching);
    if (matching) this.updateMatchTime();
    else this.updateMatchLimitTime();
  }

  private onMatchingChange(matching: boolean): void {
    const { ui } = this;
    ui.m_c1.selectedIndex = Number(matching);
    ui.m_comp_btn.m_btn_match.title = matching ? "取消匹配" : "自动匹配";
    if (matching)
      ui.m_txt_match_time_total.text = `匹配预计 ${DateUtil.getMS_countdown(VQTeamTreasureSetTbl.mirror_cd ?? 0)}`;
  }

  private updateMatchTime(): void {
    // Counts upwards: a search begun at 1000 shows 65 when the server's clock is at 1065.
    this.ui.m_txt_match_time.text = DateUtil.getMS_countdown(
      ServerTime.serverTime - VQTeamCtrl.data.matchTime,
    );
  }

  private updateMatchLimitTime(): void {
    this.canMatch = showMatchBar(this.ui.m_comp_btn.m_btn_gogogo, "创建房间");
  }
}

function teamChallengeRd(index: number, seat: TeamSlot): void {
  seat.m_isEmpty.selectedIndex = Number(index > 0);
  seat.m_stpd.selectedIndex = Number(index === 0);
  if (index > 0) return;
  seat.m_head.showSelfHeadIcon(false, false);
  seat.m_lab_name.text = DC.selfVo.nickname;
  seat.m_lab_power.text = StringUtils.convertNum(DC.selfVo.combatPower);
}
