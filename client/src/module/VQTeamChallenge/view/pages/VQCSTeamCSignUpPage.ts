import { timer } from "../../../../../../engine";
import { UI_VQCSTeamCSignUpPage } from "../../../../../res/ui/VQTeamChallenge";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../../manager/FGUI";
import {
  VQPlayerLevelTbl,
  VQTeamChallengeRankTbl,
  VQTeamChallengeSettingTbl,
} from "../../../../tbl";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { askToConfirm } from "../../../Tips/askToConfirm";
import { VQCSTeamCCtrl } from "../../ctrl/VQCSTeamCCtrl";
import { getMemberInfo, hero3Render, TeamChallengeStatus } from "../../VQCSTeamCUtils";
import { openMateFinder, openPlayer, openRules } from "../openers";
import { everySecond, showStage } from "./stageLine";

/** Others sign up while he looks on. */
const COUNT_EVERY_MS = 20_000;

enum State {
  NoTeam = 0,
  Team = 1,
  Fixed = 2,
  TooLate = 3,
}

/** The teams are being formed, and then their formation. */
export class VQCSTeamCSignUpPage extends FUIBase<UI_VQCSTeamCSignUpPage> {
  static override ui = UI_VQCSTeamCSignUpPage;

  private get heroes() {
    const { m_hero0, m_hero1, m_hero2 } = this.ui;
    return [m_hero0, m_hero1, m_hero2];
  }

  private get isFull(): boolean {
    const team = VQCSTeamCCtrl.myTeam;
    return team !== undefined && getMemberInfo(team).users.size >= this.heroes.length;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    ui.m_btn_sign.onClick(this, this.onSignUp);
    ui.m_btn_rule.onClick(this, this.onRuleClick);
    ui.m_btn_find.onClick(this, this.onFindMate);
    ui.m_btn_quit.onClick(this, this.onQuit);
    ui.m_btn_form.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCFormEditView, {
        destroyOther: false,
      }),
    );
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_CSTEAMC_CREATE_TEAM, this, this.refresh)
      .on(EventName.VQ_CSTEAMC_INTO_TEAM, this, this.onTeamChanged)
      .on(EventName.VQ_CSTEAMC_MY_TEAM_INFO_CHANGED, this, this.onTeamChanged)
      .on(EventName.VQ_CSTEAMC_FIRST_FORM_EDIT_ENTER, this, this.refresh)
      .on(EventName.VQ_CSTEAMC_SIGN_NUM_UPDATED, this, this.onSignNumChanged)
      .on(EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED, this, this.onSvrStatusChanged);
    this.inquire();
    this.ui.m_list.setData(VQTeamChallengeRankTbl.getAllCfg(), (row, cell) => {
      cell.m_title.text = row.rank_name;
      cell.m_rewards.show(row.rank_reward1);
    });
    this.refresh();
    everySecond(this, this.update);
    timer.loop(COUNT_EVERY_MS, this, this.inquire);
  }

  refresh(): void {
    const { ui } = this;
    const { myTeamGUID, enteredFromEditView } = VQCSTeamCCtrl.data;
    const status = VQCSTeamCCtrl.getMySvrData()?.timeInfo.clientStatus ?? 0;
    const isOpen = status <= TeamChallengeStatus.SignUp;
    if (myTeamGUID) ui.m_state.selectedIndex = isOpen ? State.Team : State.Fixed;
    else ui.m_state.selectedIndex = isOpen ? State.NoTeam : State.TooLate;
    ui.m_btn_quit.title = VQCSTeamCCtrl.isLeader ? "解散队伍" : "退出队伍";
    ui.m_btn_find.grayed = !VQCSTeamCCtrl.isLeader || this.isFull;
    ui.m_btn_form.m_red.visible = !enteredFromEditView;
    this.onSignNumChanged(VQCSTeamCCtrl.getMySvrData()?.activeJoinNum ?? 0);
    this.refreshTeam();
  }

  /** The leader fills an empty place; whoever stands there shows his card. */
  refreshTeam(): void {
    const team = VQCSTeamCCtrl.myTeam;
    hero3Render(team, this.heroes);
    const users = team ? [...getMemberInfo(team).users.values()] : [];
    const status = VQCSTeamCCtrl.getMySvrData()?.timeInfo.clientStatus ?? 0;
    const isOpen = status <= TeamChallengeStatus.SignUp;
    this.heroes.forEach((item, at) => {
      const user = users[at];
      const fills = isOpen && (!team || VQCSTeamCCtrl.isLeader);
      item.visible = user !== undefined || fills;
      item.setClick(() => {
        if (user) openPlayer(user.username);
        else if (team) this.onFindMate();
        else this.onSignUp();
      });
    });
  }

  onSignUp(): void {
    const least = VQTeamChallengeSettingTbl.getCfg()?.challenge_participate ?? 0;
    if (DC.selfVo.cLv < least) {
      const name = VQPlayerLevelTbl.getCfg(least)?.lv_name ?? "";
      return FloatEffect.upItems(`达到【${name}】头衔可参与`);
    }
    const showAni = enumWindowAniType.Scale;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCIntoTeamConfirmView, {
      args: 0,
      showAni,
    });
  }

  onFindMate(): void {
    if (!VQCSTeamCCtrl.isLeader) return FloatEffect.upItems("找人的事归队长管");
    if (this.isFull) return FloatEffect.upItems("人齐了，不用再叫");
    openMateFinder();
  }

  onRuleClick(): void {
    openRules();
  }

  /** The leader's going ends the team for all three. */
  private onQuit(): void {
    const { myTeamGUID: GUID } = VQCSTeamCCtrl.data;
    const question = `是否要${VQCSTeamCCtrl.isLeader ? "解散队伍" : "退出队伍"}?`;
    askToConfirm(question, () => VQCSTeamCCtrl.rQuitTeam(), {
      holds: () => VQCSTeamCCtrl.data.myTeamGUID === GUID,
    });
  }

  readonly update = (): void => showStage(this.ui);

  private onSignNumChanged(count: number): void {
    this.ui.m_txt_sign_num.text = `已有${count}人报名`;
  }

  /** Whoever has come or gone counts too. */
  private onTeamChanged(): void {
    this.refresh();
    this.inquire();
  }

  protected override inquire(): void {
    const status = VQCSTeamCCtrl.getMySvrData()?.status ?? 0;
    if (status >= TeamChallengeStatus.SignUp) VQCSTeamCCtrl.rActiveJoinNum();
  }

  private onSvrStatusChanged(): void {
    this.inquire();
    this.refresh();
    this.update();
  }
}
