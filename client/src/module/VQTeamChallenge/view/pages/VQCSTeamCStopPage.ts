/*
 * Shows the result of a finished season: the champion team, the player's own rank reward, what his
 * left coins turn into, and the time until the next sign-up. onMatchData asks for the champion's
 * record and draws at once with what is known; refreshTeam draws again when team data arrives.
 * refresh stores in the controllers m_rankReward and m_guessReward whether there is anything to
 * get, and refreshGetState reads them back, so refresh has to run first. A tick each second renews
 * the countdown and the state of the button.
 */
import { UI_VQCSTeamCStopPage } from "../../../../../res/ui/VQTeamChallenge";
import { GSMIns } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../../manager/FGUI";
import {
  VQTeamChallengeRankTbl,
  VQTeamChallengeSettingTbl,
  VQTeamChallengeTbl,
} from "../../../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../../utils/calendar";
import { DateUtil } from "../../../../utils/DateUitl";
import { ServerTime } from "../../../../utils/ServerTime";
import { minutesAndSeconds } from "../../../../utils/timeText";
import { VQCSTeamCCtrl } from "../../ctrl/VQCSTeamCCtrl";
import { exchangeOf } from "../../rules/rewards";
import { hero3Render, rankingOf, teamTitle } from "../../VQCSTeamCUtils";
import { openRules } from "../openers";
import { everySecond } from "./stageLine";

/**
 * Key of the node in matchTree.nodes whose teamGUID is taken as the champion's.
 */
const CHAMPION = "1_0";

/** The season is over: its champions, what it pays, and when the next one begins. */
export class VQCSTeamCStopPage extends FUIBase<UI_VQCSTeamCStopPage> {
  static override ui = UI_VQCSTeamCStopPage;

  private get champion(): string | undefined {
    return VQCSTeamCCtrl.getMySvrData()?.matchTree.nodes[CHAMPION]?.teamGUID;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    // refreshGetState reads this flag back as "already known", so it has to start out false.
    ui.m_none.visible = false;
    ui.m_btn_look.onClick(this, this.onClickLook);
    ui.m_btn_rule.onClick(this, this.onRuleClick);
    ui.m_btn_get.onClick(this, this.onClickGet);
  }

  override onEnable(): void {
    const { ui } = this;
    E.ins
      .on(EventName.VQ_CSTEAMC_TEAM_INFO_CHANGED, this, this.refreshTeam)
      .on(EventName.VQ_CSTEAMC_MATCH_DATA_UPDATE, this, this.onMatchData)
      .on(EventName.VQ_CSTEAMC_DEPOSIT_UPDATE, this, this.refresh)
      .on(EventName.VQ_CSTEAMC_REWARD_GET_UPDATE, this, this.refreshGetState);
    const entry = VQCSTeamCCtrl.getMySvrData();
    const season = entry?.season ?? 1;
    ui.m_txt_season.text = `第${season}期已结束`;
    ui.m_txt_next.text = `第${season + 1}期挑战赛将于`;
    // Must come before everySecond, which ticks at once: that tick reads the two reward
    // controllers that refresh sets here.
    this.onMatchData();
    everySecond(this, this.updateTime);
    const { leftCoins: coins } = VQCSTeamCCtrl;
    // The exchange window opens by itself if there are coins left, the reward has not been fetched
    // and the tip has not been shown. The flag is set on the season's entry rather than on this
    // page, so opening the page again does not repeat the tip while that entry lives.
    if (!entry || entry.rewardIsGet || entry.showExchangeTip || coins <= 0) return;
    entry.showExchangeTip = true;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCExchangeCoinView, {
      args: coins,
      showAni: enumWindowAniType.Scale,
    });
  }

  refresh(): void {
    const { ui } = this;
    const band = this.ownBand();
    const settings = VQTeamChallengeSettingTbl.getCfg();
    // The first part of the pair, the coins spent, is not needed here. Without settings the
    // exchange list is empty.
    const [, merits] = exchangeOf(VQCSTeamCCtrl.leftCoins, settings?.exchange ?? []);
    ui.m_txt_rank.text = `这一期你们是${band?.rank_name ?? ""}`;
    ui.m_list_rank.show(band?.rank_reward1);
    ui.m_list_guess.show(merits);
    ui.m_rankReward.selectedIndex = Number(band !== undefined);
    ui.m_guessReward.selectedIndex = Number(merits.length > 0);
    this.refreshTeam();
    this.refreshGetState();
  }

  refreshTeam(): void {
    const { ui, champion } = this;
    const team = champion ? VQCSTeamCCtrl.data.teamMap.get(champion) : undefined;
    const heroes = [ui.m_hero0, ui.m_hero1, ui.m_hero2];
    for (const item of heroes) item.visible = team !== undefined;
    if (!team) return;
    ui.m_txt_name.text = teamTitle(team);
    hero3Render(team, heroes);
    // teamMembers does not count the leader, hence <= and not <. With one member besides him the
    // length is 1, so places 0 and 1 are shown and place 2 is hidden.
    heroes.forEach((item, at) => (item.visible = at <= team.teamMembers.length));
  }

  refreshGetState(): void {
    const { ui } = this;
    const isGet = VQCSTeamCCtrl.getMySvrData()?.rewardIsGet ?? false;
    // Each controller is 0 or 1, so a sum above 0 means that at least one of the two rewards
    // exists.
    const hasReward = ui.m_rankReward.selectedIndex + ui.m_guessReward.selectedIndex > 0;
    ui.m_btn_get.visible = ui.m_btn_get.m_red.visible = hasReward && !isGet;
    ui.m_got.visible = isGet;
    // What he has won may be on its way: the next second asks again.
    const isKnown = ui.m_none.visible || GSMIns.hasAllAnswers();
    // Once m_none is visible it counts as known by itself, so a request still under way later does
    // not make it flicker. It goes as soon as a reward turns up or has been fetched.
    ui.m_none.visible = !hasReward && !isGet && isKnown;
  }

  readonly updateTime = (): void => {
    this.refreshGetState();
    const row = VQTeamChallengeTbl.getCfg();
    const entry = VQCSTeamCCtrl.getMySvrData();
    if (!row || !entry) return;
    const [hour, minute] = row.weak_sign[0] ?? [0, 0];
    // Reckoned from the start of the current state, not from now, so the target stays put while
    // the seconds run down to it. Without a time in weak_sign, midnight is taken.
    const next = DateUtil.getNextWeekDateTime(entry.stateStartTime, row.weak, Number(hour), minute);
    this.ui.m_txt_time.text = nextText(next - ServerTime.serverTime);
  };

  onClickLook(): void {
    FGUIManager.ins.getActivePanel(UINameConst.VQCSTeamCMainView.uiName)?.showBracket();
  }

  onRuleClick(): void {
    openRules();
  }

  onClickGet(): void {
    VQCSTeamCCtrl.rGetReward();
  }

  /**
   * The answer to this query leads to refreshTeam and not back here, so it does not set off
   * another query.
   */
  private onMatchData(): void {
    if (this.champion) VQCSTeamCCtrl.rQueryTeam([this.champion]);
    this.refresh();
  }

  /**
   * Undefined without server data, without a team, or if the team has no place in the ranking;
   * refresh then shows no rank reward.
   */
  private ownBand(): VQTeamChallengeRankTbl | undefined {
    const entry = VQCSTeamCCtrl.getMySvrData();
    const { myTeamGUID } = VQCSTeamCCtrl.data;
    if (!entry || !myTeamGUID) return undefined;
    const [, rank] = rankingOf(entry.matchTree).find(([GUID]) => GUID === myTeamGUID) ?? [];
    return rank ? VQTeamChallengeRankTbl.getCfgByRank(rank) : undefined;
  }
}

/**
 * Takes seconds. The limits themselves belong to the finer format: 90000 is shown in days and
 * hours, exactly 86400 in hours and minutes, and exactly 3600 in minutes and seconds. Zero or less
 * means that sign-up has begun.
 */
export function nextText(left: number): string {
  if (left <= 0) return "报名开始";
  if (left > SECONDS_PER_DAY) return DateUtil.getDH_countdown(left, "d天h小时后开始报名");
  if (left > SECONDS_PER_HOUR) return DateUtil.getHMS_countdown(left, "h小时m分钟后开始报名");
  return minutesAndSeconds(left, "m分s秒后开始报名");
}
