/*
 * Shows the match of the finals that is on, and takes the player's stakes on it. refresh derives
 * fightNum from the server's status, and the getters for teams, record and own stake all read that
 * index, so it has to be set before any of them is used. Server data, not the page, holds the
 * pools and stakes: bet just sends a request, and the events redraw the figures. A timer renews
 * the clock every second between those redraws.
 */
import { ChallengeBetState } from "../../../../../message/enums";
import { type StandItem, UI_VQCSTeamCGuessPage } from "../../../../../res/ui/VQTeamChallenge";
import type { UIText } from "../../../../../../engine";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../../../manager/FGUI";
import { VQTeamChallengeSettingTbl } from "../../../../tbl";
import { DateUtil } from "../../../../utils/DateUitl";
import { ServerTime } from "../../../../utils/ServerTime";
import { stageTimeText } from "../../../../utils/stageTimeText";
import { StringUtils } from "../../../../utils/StringUtils";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { ItemMgr } from "../../../item/ItemMgr";
import { ChatLineHandler } from "../../../VQMain/view/ChatLineHandler";
import { VQCSTeamCCtrl } from "../../ctrl/VQCSTeamCCtrl";
import type { ChallengeUser } from "../../ctrl/VQCSTeamCData";
import { multiplierOf, shareOf } from "../../rules/odds";
import { whyClosed, whyNoStake } from "../../rules/stakes";
import {
  getFinalStage,
  getFinalStageNodeName,
  heroSpineRender,
  teamPower,
  teamTitle,
} from "../../VQCSTeamCUtils";
import { openRules } from "../openers";
import { everySecond, showStage } from "./stageLine";

/**
 * In the order of the three stake buttons, as m_stake's index picks from it.
 */
const STAKES = [10, 50, 200];
const STAND_SCALE = 0.55;
/** Whoever looks in first this late finds the rounds before still going on. */
const NOT_KNOWN = "两队还在来的路上";
const STATE_WORDS: Record<ChallengeBetState, string> = {
  [ChallengeBetState.None]: "",
  [ChallengeBetState.Left]: "猜了左边",
  [ChallengeBetState.Right]: "猜了右边",
  [ChallengeBetState.Won]: "猜中了，竞猜币已经到账",
  [ChallengeBetState.Lost]: "这场没猜中，下回再来",
};

/** The finals: two teams on the ring, and who is thought to win. */
export class VQCSTeamCGuessPage extends FUIBase<UI_VQCSTeamCGuessPage> {
  static override ui = UI_VQCSTeamCGuessPage;

  /**
   * The two events that may bring another match are handled in onEnable instead, since they also
   * have to ask for its teams.
   */
  protected override readonly follows = [
    EventName.VQ_CSTEAMC_BET_INFO_UPDATE,
    EventName.VQ_CSTEAMC_TEAM_INFO_CHANGED,
    EventName.VQ_CSTEAMC_DEPOSIT_UPDATE,
  ];

  /**
   * Also the index into the stake and pool arrays of the server's entry.
   */
  fightNum = 0;
  private chatLineHandler: ChatLineHandler | undefined;

  private get teams(): string[] {
    const nodes = VQCSTeamCCtrl.getMySvrData()?.matchTree.nodes ?? {};
    // The first two keys are the places of the left and right team, the third is the place of the
    // winner. A place not filled yet gives an empty string, so the sides keep their order.
    const keys = getFinalStageNodeName(this.fightNum) ?? [];
    return keys.slice(0, 2).map((key) => nodes[key]?.teamGUID ?? "");
  }

  private get takesBets(): boolean {
    return !whyClosed(this.fightNum, ServerTime.serverTime);
  }

  /** For whoever has staked nothing. */
  private get outcome(): string {
    const result = getFinalStageNodeName(this.fightNum)?.[2] ?? "";
    const winner = VQCSTeamCCtrl.getMySvrData()?.matchTree.nodes[result]?.teamGUID ?? "";
    const team = VQCSTeamCCtrl.data.teamMap.get(winner);
    // Also said after the close while the winner, or his team's data, is not known yet.
    return team ? `${teamTitle(team)}赢了` : "截止了，看他们打";
  }

  /** What one player may put on a match. */
  private get most(): number {
    return VQTeamChallengeSettingTbl.getCfg()?.guess_max ?? 0;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    this.chatLineHandler = new ChatLineHandler(ui.m_chatLine);
    ui.m_btn_look.onClick(this, this.onClickLook);
    ui.m_btn_rule.onClick(this, this.onRuleClick);
    // Side 0 is left and 1 is right. Both callbacks read the match and the stake when they are
    // called, not when the page is built.
    for (const [side, button] of [ui.m_btn_bet0, ui.m_btn_bet1].entries())
      offer(
        this,
        button,
        () => this.whyNoStake(side),
        () => this.bet(side),
      );
    ui.m_btn_playback.onClick(this, this.playBack);
    [ui.m_stake0, ui.m_stake1, ui.m_stake2].forEach((button, at) =>
      button.onClick(this, () => {
        // Kept in the shared data too, from which onEnable restores the choice.
        VQCSTeamCCtrl.data.stakeAt = ui.m_stake.selectedIndex = at;
      }),
    );
  }

  override onEnable(): void {
    const { ui } = this;
    ui.m_stake.selectedIndex = VQCSTeamCCtrl.data.stakeAt;
    const coin = VQTeamChallengeSettingTbl.getCfg()?.guess_currency ?? 0;
    for (const place of [ui.m_icon_coin0, ui.m_icon_coin1, ui.m_icon_coin2])
      place.url = ItemMgr.getItemIcon(coin);
    E.ins
      .on(EventName.VQ_CSTEAMC_MATCH_DATA_UPDATE, this, this.onMatchData)
      .on(EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED, this, this.onMatchData);
    // Comes before the inquiry, which asks for the teams of the match that refresh has just set.
    this.redraw();
    everySecond(this, this.timeUpdate);
    this.inquire();
  }

  override onDestroy(): void {
    this.chatLineHandler?.onDestroy();
    this.chatLineHandler = undefined;
  }

  protected override redraw(): void {
    this.refresh();
    this.timeUpdate();
  }

  refresh(): void {
    const { ui } = this;
    // getFinalStage may give a negative number; the page then shows match 0.
    this.fightNum = Math.max(getFinalStage(VQCSTeamCCtrl.getMySvrData()?.status ?? 0), 0);
    const [left, right] = this.teams;
    this.titleRender(left, ui.m_txt_name0, ui.m_txt_power0);
    this.titleRender(right, ui.m_txt_name1, ui.m_txt_power1);
    this.herosRender(left, [ui.m_left0, ui.m_left1, ui.m_left2], "a");
    this.herosRender(right, [ui.m_right0, ui.m_right1, ui.m_right2], "a");
    ui.m_btn_playback.visible = this.record !== "";
    this.betRender();
  }

  titleRender(teamGUID: string, name: UIText, power: UIText): void {
    const team = VQCSTeamCCtrl.data.teamMap.get(teamGUID);
    if (!team) return;
    name.text = teamTitle(team);
    power.text = teamPower(team);
  }

  herosRender(teamGUID: string, stands: readonly StandItem[], side: string): void {
    // All are hidden first, so a smaller or unknown team leaves nobody of the one before standing.
    for (const stand of stands) stand.visible = false;
    const team = VQCSTeamCCtrl.data.teamMap.get(teamGUID);
    if (!team) return;
    // The leader takes the first stand. A member beyond the last stand gets undefined, and
    // oneHeroRender passes him over.
    [team.teamLeader, ...team.teamMembers].forEach((user, at) =>
      this.oneHeroRender(user, stands[at], side),
    );
  }

  oneHeroRender(user: ChallengeUser, stand: StandItem | undefined, side: string): void {
    if (!stand) return;
    stand.visible = true;
    stand.m_name.text = user.nickname;
    stand.m_power.text = StringUtils.convertNum(user.combatPower);
    // The same hero goes on breathing while only the figures beside him change.
    if (stand.data === user.username) return;
    stand.data = user.username;
    void heroSpineRender(user, stand.m_figure, side, STAND_SCALE);
  }

  betRender(): void {
    const { ui } = this;
    const entry = VQCSTeamCCtrl.getMySvrData();
    if (!entry) return;
    const match = this.fightNum;
    const coins = [entry.betAmountLeftArr[match], entry.betAmountRightArr[match]] as const;
    const bets = [entry.betNumLeftArr[match], entry.betNumRightArr[match]];
    const state = entry.myBetStateArr[match];
    // What counts is how the coins lie at the close.
    const untilClose = this.takesBets ? "现在" : "";
    [ui.m_txt_odds0, ui.m_txt_odds1].forEach((text, side) => {
      text.text = `${untilClose}×${this.getRewardNum(shareOf(coins, side))}`;
    });
    [ui.m_txt_pool0, ui.m_txt_pool1].forEach((text, side) => {
      text.text = `${StringUtils.convertNum(coins[side])}，${bets[side]}人`;
    });
    ui.m_txt_coin.text = String(VQCSTeamCCtrl.data.coin);
    const own = entry.myBetAmountArr[match];
    // The limit matters just while more can be staked, so it goes at the close.
    const most = this.takesBets ? `/${this.most}` : "";
    const isKnown = this.teams.every(Boolean);
    const question = isKnown ? "觉得哪边会赢？" : `${NOT_KNOWN}，`;
    const isDecided = state === ChallengeBetState.Won || state === ChallengeBetState.Lost;
    // With 50 coins on the left and a limit of 500 the line ends in （50/500枚） while bets are open;
    // once won or lost it reads （放了50枚）.
    const stake = `（${isDecided ? "放了" : ""}${own}${most}枚）`;
    const words = own > 0 ? STATE_WORDS[state] + stake : question;
    // Above the ring runs the time until the match is decided, which is later.
    const closes = `${DateUtil.getHM(entry.timeInfo.endTime * 1000)}截止`;
    // Three cases: open, with the closing time added; closed with a stake, which tells how it
    // stands; closed without one, which tells the outcome.
    ui.m_txt_state.text = this.takesBets ? words + closes : own > 0 ? words : this.outcome;
  }

  getRewardNum(pro: number): number {
    return multiplierOf(pro);
  }

  getFightEndTime(): number {
    const node = getFinalStageNodeName(this.fightNum)?.[2] ?? "";
    // The timetable goes by the winner's place. 0 means that the time is not known, and timeUpdate
    // then writes nothing.
    return VQCSTeamCCtrl.getMySvrData()?.fightEndTimes.get(node) ?? 0;
  }

  readonly timeUpdate = (): void => {
    showStage(this.ui);
    const end = this.getFightEndTime();
    const left = end - ServerTime.serverTime;
    const outcome = end > 0 ? "胜负已分" : ""; // the timetable may be on its way
    this.ui.m_txt_time.text = left > 0 ? `${stageTimeText(left)}后见分晓` : outcome;
  };

  onClickLook(): void {
    // The page lies in the main view, so it asks that panel to turn to the bracket; if it is not
    // active nothing happens.
    FGUIManager.ins.getActivePanel(UINameConst.VQCSTeamCMainView.uiName)?.showBracket();
  }

  onRuleClick(): void {
    openRules();
  }

  /** The record of this match, once it has been fought. */
  private get record(): string {
    const entry = VQCSTeamCCtrl.getMySvrData();
    const node = entry?.matchTree.nodes[getFinalStageNodeName(this.fightNum)?.[0] ?? ""];
    // Whatever is missing on the way, be it the node, the round or the row, ends as an empty
    // string, by which refresh hides the playback button.
    return (node && entry?.matchData[node.round]?.[node.matchIdx]?.[3]) || "";
  }

  private playBack(): void {
    if (this.record) VQCSTeamCCtrl.rPlayback(this.record);
  }

  /** What he has on this match. */
  private get own(): { coins: number; choice: ChallengeBetState } {
    const { myBetAmountArr, myBetStateArr } = VQCSTeamCCtrl.getMySvrData() ?? {};
    return {
      coins: myBetAmountArr?.[this.fightNum] ?? 0,
      choice: myBetStateArr?.[this.fightNum] ?? ChallengeBetState.None,
    };
  }

  private whyNoStake(side: number): string | undefined {
    // The close comes first, then missing teams, and last the rules about what he has staked
    // already; undefined means that he may bet.
    const reason = whyClosed(this.fightNum, ServerTime.serverTime);
    return reason ?? (this.teams.every(Boolean) ? whyNoStake(this.own, side) : NOT_KNOWN);
  }

  private bet(side: number): void {
    const { coin, mySvr } = VQCSTeamCCtrl.data;
    // The last stake is what the match still takes of him.
    const left = this.most - this.own.coins;
    const stake = Math.min(STAKES[this.ui.m_stake.selectedIndex], left);
    // Compared with the reduced stake: in that case 20 coins are enough, though the button says
    // 50.
    if (coin < stake) return FloatEffect.upItems("竞猜币不够了");
    VQCSTeamCCtrl.rBet(mySvr, this.teams[side], stake);
  }

  protected override inquire(): void {
    this.askTeams();
    VQCSTeamCCtrl.enterFinalView();
  }

  private askTeams(): void {
    // Places still open give empty strings, which are dropped, and with neither team known no
    // request is sent.
    const known = this.teams.filter(Boolean);
    if (known.length > 0) VQCSTeamCCtrl.rQueryTeam(known);
  }

  /** The redraw tells which match it is. */
  private onMatchData(): void {
    this.redraw();
    this.askTeams();
  }
}
