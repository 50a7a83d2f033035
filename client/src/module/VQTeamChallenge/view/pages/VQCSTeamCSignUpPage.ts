/*
 * Draws the sign-up stage: the player's team, the ways to create, fill or leave it, the rewards
 * for each rank, and the number of people signed up. The buttons are bound in onAwake, while
 * onEnable subscribes to events, fills the reward list and starts two timers, one second for the
 * stage line and twenty for the count. No copy of the team is kept here: refresh and refreshTeam
 * read VQCSTeamCCtrl anew on each draw. Clicks send requests or open windows, and the page changes
 * when the controller's data does.
 */
import { timer } from "../../../../../../engine";
import { UI_VQCSTeamCSignUpPage } from "../../../../../res/ui/VQTeamChallenge";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  FUIBase,
  offer,
  UINameConst,
} from "../../../../manager/FGUI";
import { VQTeamChallengeRankTbl } from "../../../../tbl";
import { askToConfirm } from "../../../Tips/askToConfirm";
import { whyNoGuest } from "../../../VQTeamBtn/rules";
import { VQCSTeamCCtrl } from "../../ctrl/VQCSTeamCCtrl";
import { getMemberInfo, hero3Render, TeamChallengeStatus } from "../../VQCSTeamCUtils";
import { openMateFinder, openPlayer, openRules } from "../openers";
import { everySecond, showStage } from "./stageLine";

/** Others sign up while he looks on. */
const COUNT_EVERY_MS = 20_000;

/** No reason; and no other look for a place, whatever the reason. */
const none = () => undefined;

/**
 * The numbers are the page indexes of the m_state controller, so they must keep its order. The
 * first two hold while sign-up is open, the last two after it, and each pair is split by whether
 * the player has a team.
 */
enum State {
  NoTeam = 0,
  Team = 1,
  Fixed = 2,
  TooLate = 3,
}

/** The teams are being formed, and then their formation. */
export class VQCSTeamCSignUpPage extends FUIBase<UI_VQCSTeamCSignUpPage> {
  static override ui = UI_VQCSTeamCSignUpPage;

  protected override readonly follows = [
    EventName.VQ_CSTEAMC_CREATE_TEAM,
    EventName.VQ_CSTEAMC_INTO_TEAM,
    EventName.VQ_CSTEAMC_MY_TEAM_INFO_CHANGED,
    EventName.VQ_CSTEAMC_FIRST_FORM_EDIT_ENTER,
    EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED,
  ];

  private get heroes() {
    const { m_hero0, m_hero1, m_hero2 } = this.ui;
    return [m_hero0, m_hero1, m_hero2];
  }

  /**
   * Without a team this is false, so a missing team is not taken for a full one.
   */
  private get isFull(): boolean {
    const team = VQCSTeamCCtrl.myTeam;
    return team !== undefined && getMemberInfo(team).users.size >= this.heroes.length;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    offer(this, ui.m_btn_sign, () => VQCSTeamCCtrl.whyNoTeam(), this.onSignUp);
    ui.m_btn_rule.onClick(this, this.onRuleClick);
    offer(this, ui.m_btn_find, this.whyNoGuest, this.onFindMate);
    ui.m_btn_quit.onClick(this, this.onQuit);
    ui.m_btn_form.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCFormEditView, {
        destroyOther: false,
      }),
    );
  }

  override onEnable(): void {
    // Whoever has come or gone counts too.
    E.ins
      .on(EventName.VQ_CSTEAMC_INTO_TEAM, this, this.inquire)
      .on(EventName.VQ_CSTEAMC_MY_TEAM_INFO_CHANGED, this, this.inquire)
      .on(EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED, this, this.inquire)
      .on(EventName.VQ_CSTEAMC_SIGN_NUM_UPDATED, this, this.onSignNumChanged);
    this.inquire();
    this.ui.m_list.setData(VQTeamChallengeRankTbl.getAllCfg(), (row, cell) => {
      cell.m_title.text = row.rank_name;
      cell.m_rewards.show(row.rank_reward1);
    });
    this.redraw();
    everySecond(this, this.update);
    timer.loop(COUNT_EVERY_MS, this, this.inquire);
  }

  protected override redraw(): void {
    this.refresh();
    this.update();
  }

  /**
   * A status equal to SignUp still counts as open, and missing server data counts as status 0. A
   * player with a team thus goes from Team to Fixed at the first status above SignUp, and one
   * without goes from NoTeam to TooLate.
   */
  refresh(): void {
    const { ui } = this;
    const { myTeamGUID, enteredFromEditView } = VQCSTeamCCtrl.data;
    const status = VQCSTeamCCtrl.getMySvrData()?.timeInfo.clientStatus ?? 0;
    const isOpen = status <= TeamChallengeStatus.SignUp;
    if (myTeamGUID) ui.m_state.selectedIndex = isOpen ? State.Team : State.Fixed;
    else ui.m_state.selectedIndex = isOpen ? State.NoTeam : State.TooLate;
    ui.m_btn_quit.title = VQCSTeamCCtrl.isLeader ? "解散队伍" : "退出队伍";
    // The red mark stays on the button until enteredFromEditView is set.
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
      // An empty place is drawn for someone who can do something with it. In an open team of two,
      // the leader sees the third place and can look for a mate there, while the other member sees
      // two heroes. Without a team, all three places are shown and lead to signing up. Once
      // sign-up is over, empty places vanish.
      const fills = isOpen && (!team || VQCSTeamCCtrl.isLeader);
      item.visible = user !== undefined || fills;
      // The click is bound on each draw, because the place may have passed to somebody else or
      // become empty since.
      if (user) offer(this, item, none, () => openPlayer(user.username));
      else if (team) offer(this, item, this.whyNoGuest, this.onFindMate, none);
      else offer(this, item, () => VQCSTeamCCtrl.whyNoTeam(), this.onSignUp, none);
    });
  }

  onSignUp(): void {
    const showAni = enumWindowAniType.Scale;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCIntoTeamConfirmView, {
      args: 0,
      showAni,
    });
  }

  onFindMate(): void {
    openMateFinder();
  }

  /**
   * Inside the body the bare name is the imported rule, not this method, so there is no recursion.
   */
  private whyNoGuest(): string | undefined {
    return whyNoGuest(VQCSTeamCCtrl.isLeader, this.isFull);
  }

  onRuleClick(): void {
    openRules();
  }

  /** The leader's going ends the team for all three. */
  private onQuit(): void {
    // The GUID is caught when the question is put. By comparing it with the current one, holds
    // turns false once the player has left that team or entered another while the question was
    // open.
    const { myTeamGUID: GUID } = VQCSTeamCCtrl.data;
    const question = `是否要${VQCSTeamCCtrl.isLeader ? "解散队伍" : "退出队伍"}?`;
    askToConfirm(question, () => VQCSTeamCCtrl.rQuitTeam(), {
      holds: () => VQCSTeamCCtrl.data.myTeamGUID === GUID,
    });
  }

  /**
   * An arrow field, because everySecond also calls its tick bare; an ordinary method would lose
   * its this there.
   */
  readonly update = (): void => showStage(this.ui);

  private onSignNumChanged(count: number): void {
    this.ui.m_txt_sign_num.text = `已有${count}人报名`;
  }

  /**
   * Nothing is asked before the status reaches SignUp. This sends the request alone; the text is
   * written by onSignNumChanged.
   */
  protected override inquire(): void {
    const status = VQCSTeamCCtrl.getMySvrData()?.status ?? 0;
    if (status >= TeamChallengeStatus.SignUp) VQCSTeamCCtrl.rActiveJoinNum();
  }
}
