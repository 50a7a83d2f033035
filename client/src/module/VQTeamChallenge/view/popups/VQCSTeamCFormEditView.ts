/*
 * Lets a team edit its formation, in which each player has one column. onAwake builds the form,
 * its filler and its dragger, and ties the dragger's gestures to handlers that send requests
 * through VQCSTeamCCtrl. The handlers move nothing on the form themselves; events lead back to
 * refresh, which takes a new snapshot into teamInfo and fills everything from it. The handlers
 * look players up in that same snapshot, so a column number means the player who was drawn there.
 * The window closes when the team is gone or the fights begin.
 */
import type { DeputyGS2C } from "../../../../../message/game/DeputyGS2C";
import { TEAM_SLOT_HERO } from "../../../../../message/vq/teamData";
import type { PlatformData } from "../../../../../res/ui/VQTeamForm";
import { UI_VQCSTeamCFormEditView } from "../../../../../res/ui/VQTeamHall";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { ChatLineHandler } from "../../../VQMain/view/ChatLineHandler";
import { OtherPlayerMgr } from "../../../VQOtherPlayer/OtherPlayerMgr";
import { choosePet, endChoice } from "../../../VQTeamForm/choosePet";
import { VQTeamForm } from "../../../VQTeamForm/VQTeamForm";
import { VQTeamFormDragger } from "../../../VQTeamForm/VQTeamFormDragger";
import { petAt, VQTeamFormFiller } from "../../../VQTeamForm/VQTeamFormFiller";
import { showSeat } from "../../../VQTeamHall/parts/showSeat";
import { VQCSTeamCCtrl } from "../../ctrl/VQCSTeamCCtrl";
import { TeamChallengeStatus } from "../../rules/season";
import { getMemberInfo, type TeamMembers } from "../../VQCSTeamCUtils";

const TERRACE = "dynamic/ui/team/terrace-sky.png";

/** The three of a challenge team arrange themselves. Each change shows once the server has taken it. */
export class VQCSTeamCFormEditView extends FUIBase<UI_VQCSTeamCFormEditView> {
  static override ui = UI_VQCSTeamCFormEditView;
  override blockOther = true;

  /**
   * Snapshot of the last refresh: pos gives the username for each column, and users finds the
   * player by that name. It is undefined before the first refresh and after onDestroy, so readers
   * must allow for that.
   */
  teamInfo: TeamMembers | undefined = undefined;
  form!: VQTeamForm;
  formFiller!: VQTeamFormFiller;
  formDrager!: VQTeamFormDragger;
  chatLineHandler!: ChatLineHandler;

  override onAwake(): void {
    const { ui } = this;
    ui.m_form.m_terrace.url = TERRACE;
    this.form = new VQTeamForm(ui.m_form);
    this.formFiller = new VQTeamFormFiller(this.form);
    this.formDrager = new VQTeamFormDragger(this.form);
    this.formDrager.switchGroupHandler = (from, to) => this.onSwitchGroup(from, to);
    this.formDrager.switchPosHandler = (from, to) => this.onSwitchPos(from, to);
    this.formDrager.tblClickHandler = (data) => this.onTblClick(data);
    this.chatLineHandler = new ChatLineHandler(ui.m_chatLine);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_ok.onClick(this, this.onClosePanel);
    [ui.m_seat0, ui.m_seat1, ui.m_seat2].forEach((cell, group) =>
      cell.onClick(this, () => this.showPlayer(group)),
    );
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_CSTEAMC_FIGHT_POS_CHANGED, this, this.refresh)
      .on(EventName.VQ_CSTEAMC_MY_TEAM_INFO_CHANGED, this, this.refresh)
      .on(EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED, this, this.onStage);
    VQCSTeamCCtrl.enterFromEditView();
    this.refresh();
  }

  refresh(): void {
    const { ui } = this;
    const team = VQCSTeamCCtrl.myTeam;
    // The team can be dissolved or left while the window is open; the event then ends here, before
    // anything is read from the missing team.
    if (!team) return this.close();
    const info = getMemberInfo(team);
    // Puts the players in column order, which the seats below rely on. A name without a record
    // gives undefined, and its seat is still drawn.
    const users = info.pos.map((username) => info.users.get(username));
    this.teamInfo = info;
    ui.m_name.title = `${team.teamLeader.nickname}的队伍`;
    ui.m_hint.text = VQCSTeamCCtrl.isLeader
      ? "拖动主角，可以换左中右；自己这一列能换前后"
      : "拖动自己这一列，可以换前后";
    this.formFiller.fill(users);
    // Moving whole columns is the leader's right; the others get it switched off on each refresh,
    // so a change of leader takes effect here too.
    this.formDrager.switchGroup = VQCSTeamCCtrl.isLeader;
    this.formDrager.groups = info.pos.length;
    this.formDrager.resetTblMouse();
    [ui.m_seat0, ui.m_seat1, ui.m_seat2].forEach((cell, group) =>
      showSeat(cell, users[group], info.leaderUname),
    );
  }

  /** Once the fights begin, the formation stands. */
  private onStage(): void {
    const status = VQCSTeamCCtrl.getMySvrData()?.timeInfo.clientStatus ?? 0;
    // Adjust itself still allows changes; the window closes from the next status on. Missing
    // server data counts as 0.
    if (status <= TeamChallengeStatus.Adjust) return;
    this.close();
    FloatEffect.upItems("开打了，阵形封好了");
  }

  onSwitchGroup(fromGroupIdx: number, toGroupIdx: number): void {
    // The swap is made on a copy, so teamInfo keeps matching what is drawn until the next refresh.
    // Dragging column 0 onto 2 turns [a, b, c] into [c, b, a], and the whole order is sent.
    const pos = [...(this.teamInfo?.pos ?? [])];
    [pos[fromGroupIdx], pos[toGroupIdx]] = [pos[toGroupIdx], pos[fromGroupIdx]];
    VQCSTeamCCtrl.rAdjustTeamPosition(pos);
  }

  /**
   * The dragger speaks in cells of the whole form, the request in rows. No column is sent, as the
   * request concerns the player's own.
   */
  onSwitchPos(fromTblIdx: number, toTblIdx: number): void {
    const [from, to] = [fromTblIdx, toTblIdx].map((one) => this.form.getRowByTblIdx(one));
    VQCSTeamCCtrl.rAdjustSelfPosition(from, to);
  }

  /**
   * A click on the hero opens the player's card, and a click on a pet cell that allows switching
   * opens the choice. An empty column, or any other cell, does nothing.
   */
  onTblClick(data: PlatformData): void {
    const user = this.teamInfo?.users.get(this.teamInfo.pos[data.groupIdx]);
    if (!user) return;
    if (data.pos === TEAM_SLOT_HERO) this.showPlayer(data.groupIdx);
    else if (data.petSwitch) this.onSwitchPet(data, petAt(user, user.pos[data.rowIdx]));
  }

  onSwitchPet({ rowIdx, groupIdx }: PlatformData, targetPet: DeputyGS2C | undefined): void {
    // The column serves to find whose pets are offered; the request itself carries just the row
    // and the chosen pet.
    const user = this.teamInfo?.users.get(this.teamInfo.pos[groupIdx]);
    // The window may begin anew while he chooses.
    const owner = this.formDrager;
    const replace = (pet: DeputyGS2C) => VQCSTeamCCtrl.rReplacePet(rowIdx, pet.id);
    if (user) choosePet(owner, targetPet, user, replace);
  }

  override onDestroy(): void {
    // Called off before it opened, it has none of them.
    this.formFiller?.onDestroy();
    this.formDrager?.onDestroy();
    this.form?.onDestroy();
    this.teamInfo = undefined;
    this.chatLineHandler?.onDestroy();
    // Ends a pet choice that onSwitchPet may have started and that is still open.
    endChoice();
  }

  private showPlayer(groupIdx: number): void {
    const username = this.teamInfo?.pos[groupIdx];
    if (username) OtherPlayerMgr.ins.getOtherInfo(username);
  }
}
