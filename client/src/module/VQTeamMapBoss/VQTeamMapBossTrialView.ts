/*
 * Shows the current boss with his prizes and the time until the next one, and lets the player open
 * a room or search for a team. Events and a one-second timer lead into the same small update
 * methods, so the labels agree whichever comes first. refresh draws the boss, while
 * onAutoMatchState switches between the match button and the running search. The search belongs to
 * this view: destroying the view also leaves the search.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { eTeambattleType } from "../../../message/enums";
import { UI_VQTeamMapBossTrialView } from "../../../res/ui/VQTeamMapBoss";
import { isAsking } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { ViewMusic } from "../../manager/ViewMusic";
import { VQMapBossSetTbl, VQTeamTreasureSetTbl } from "../../tbl";
import { hideBeside } from "../../tools/hideBeside";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { showMonster } from "../../utils/VQViewUtils";
import type { VQItem } from "../item/VQItem";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { VQTeamMapBossCtrl } from "./VQTeamMapBossCtrl";
import { isMatchedFor, showMatchBar, whyNoRoom, whyNoSearch } from "../VQTeam/matchBar";
import { ownCard } from "../VQTeam/ownCard";
import { showCard } from "./showCard";

/** The way to the map's boss: a room of one's own, or a team that is found. */
export class VQTeamMapBossTrialView extends FUIBase<UI_VQTeamMapBossTrialView> {
  static override ui = UI_VQTeamMapBossTrialView;

  /** False while refused matches bar the player. */
  canMatch = true;
  /** When the next boss comes, in the server's seconds. */
  nextOpenZero = 0;
  cellList: VQItem[] = [];

  private shownBoss = 0;
  private music: ViewMusic | undefined = undefined;

  /** Also for the last boss: the server leads whoever looks for mates to the next one. */
  private get isMatchedHere(): boolean {
    return isMatchedFor(eTeambattleType.elementLord, VQTeamCtrl.data.matchGoal?.[1]);
  }

  override onAwake(): void {
    const { ui } = this;
    offer(this, ui.m_btn_create, whyNoRoom, this.onCreate);
    // While the search runs here, the same button stops it, so no reason against a new search may
    // bar it.
    offer(
      this,
      ui.m_btn_match,
      () => (this.isMatchedHere ? undefined : whyNoSearch()),
      this.onAutoMatch,
    );
    ui.m_btn_help.onClick(this, () => (ui.m_help.visible = !ui.m_help.visible));
    ui.m_words.text = VQMapBossSetTbl.game_describe ?? "";
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_TEAM_MATCH_STATE_CHANGED, this, this.onAutoMatchState)
      .on(EventName.VQ_TEAM_ENTER_HALL, this, () => (this.ui.m_help.visible = false))
      .on(EventName.VQ_TEAM_ELEMENT_LORD_BOSSID_UPDATED, this, this.refresh)
      .on(EventName.VQ_TEAM_ELEMENT_LORD_RANK_UPDATED, this, this.refresh)
      .on(EventName.VQ_TEAM_FIRST_REWARD_STATE_CHANGED, this, this.refresh);
    hideBeside(this, this.ui.m_help, this.ui.m_btn_help);
    timer.loop(1000, this, this.updateTime);
    VQTeamCtrl.rTeamElementLordRank();
    if (VQTeamCtrl.eleLordHistoryIsExpired()) VQTeamCtrl.rTeamHistory();
    this.ui.m_help.visible = false;
    const music = VQTeamMapBossCtrl.ins.boss?.main_bgm;
    // Made once and started again at each opening; as long as no boss is known there is none.
    if (music) (this.music ??= new ViewMusic(this, music)).start();
    this.refresh();
    this.onAutoMatchState();
  }

  refresh(): void {
    const { ui } = this;
    const { boss, nextOpenTime } = VQTeamMapBossCtrl.ins;
    this.nextOpenZero = nextOpenTime;
    // Comes before the check for a boss, so that the countdown is also drawn while none is known.
    this.updateTime();
    if (!boss) return;
    ui.m_bg.url = `dynamic/ui/uibg/${boss.main_bg}.jpg`;
    ui.m_name.title = boss.name;
    // fightType 1 must match the last argument of getMyMaxScore below, or the prizes and the
    // beaten mark would speak of different fights.
    const goal = { type: eTeambattleType.elementLord, mainland: boss.id, fightType: 1 };
    showCard(ui, ui.m_rewards, ownCard(goal));
    this.cellList = [...ui.m_rewards.cells];
    ui.m_beaten.visible = VQTeamCtrl.getMyMaxScore(eTeambattleType.elementLord, boss.id, 1) > 0;
    // Several events end here; the monster is built again only when the boss has changed, not with
    // each new ranking.
    if (this.shownBoss === boss.id) return;
    this.shownBoss = boss.id;
    ui.m_boss.removeChildren(true);
    void showMonster(boss.monster_show, ui.m_boss, boss.monster_size);
  }

  updateTime(): void {
    this.updateMatchLimitTime();
    this.updateMatchTime();
    this.updateNextOpenTime();
  }

  updateMatchLimitTime(): void {
    const { m_btn_match, m_matching } = this.ui;
    // While the search is shown, the match button and canMatch keep their last state.
    if (m_matching.selectedIndex === 1) return;
    this.canMatch = showMatchBar(m_btn_match, "匹配队伍");
  }

  updateMatchTime(): void {
    // Kept from going below 0, in case the start lies ahead of ServerTime.
    const passed = Math.max(0, ServerTime.serverTime - VQTeamCtrl.data.matchTime);
    if (this.isMatchedHere) this.ui.m_time.text = DateUtil.getMS_countdown(passed);
  }

  updateNextOpenTime(): void {
    // A time that has passed hides the whole group instead of counting below zero; exactly 0 is
    // still shown.
    const left = this.nextOpenZero - ServerTime.serverTime;
    this.ui.m_group_time.visible = left >= 0;
    if (left >= 0) this.ui.m_nextOpen.text = DateUtil.getDHMS_countdown(left, "d天h小时m分s秒");
  }

  onCreate(): void {
    const { boss } = VQTeamMapBossCtrl.ins;
    if (boss) VQTeamCtrl.rTeamCreate(eTeambattleType.elementLord, boss.id);
  }

  onAutoMatch(): void {
    const { boss } = VQTeamMapBossCtrl.ins;
    // Stopping needs no boss, so it is checked first.
    if (this.isMatchedHere) VQTeamCtrl.stopMatching();
    else if (boss) VQTeamCtrl.rTeamAutoMatch(eTeambattleType.elementLord, boss.id);
  }

  onAutoMatchState(): void {
    const { ui, isMatchedHere } = this;
    ui.m_matching.selectedIndex = Number(isMatchedHere);
    // The button was left alone during the search and must be brought up to date at once, not a
    // second later.
    if (!isMatchedHere) return this.updateMatchLimitTime();
    const expected = VQTeamTreasureSetTbl.getCfg(1)!.mirror_cd;
    ui.m_total.text = `匹配预计 ${DateUtil.getMS_countdown(expected)}`;
    this.updateMatchTime();
  }

  /** With the search, also with one that the server is still to begin. */
  override onDestroy(): void {
    const isBeginning = isAsking(VQTeamCtrl.data, eCmdType.teamAutoMatch);
    // A search for another goal is not this view's and goes on.
    if (this.isMatchedHere || isBeginning) VQTeamCtrl.rTeamLeaveAutoMatch();
    this.cellList = [];
    this.music?.stop();
  }
}
