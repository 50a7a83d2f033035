/*
 * Shows the season's total score, the next reward on its way and the player's rank, and opens the
 * season's other screens. Opening it asks for the rank, whose reply arrives as an event and
 * redraws the rank alone. A refresh compares the total with the goals not yet claimed and stores
 * the result as the page of m_c1; a tap on the score reads that page to decide between claiming
 * and opening the score screen. The last claimed goal in the score record separates the goals
 * taken from those left.
 */
import type { UIButton } from "../../../../engine";
import type { ReddotBadge } from "../../../res/ui/VQCommon";
import { UI_VQSeasonScoreOverviewView } from "../../../res/ui/VQSeason";
import { eCmdType } from "../../../message/commands";
import { eRankType, SeasonAction } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { mergePairs } from "../item/rules";
import { showWay } from "../kit/showWay";
import { VQRankCtrl } from "../VQRanking/VQRankCtrl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { pointsOfKind, ScoreKind, scoreGoalsOf, totalPoints } from "./rules";
import { SeasonView } from "./SeasonView";
import { VQSeasonNet } from "./VQSeasonNet";
import { RulePage } from "./VQSeasonRuleAllData";

/** Pages of `m_c1`. */
enum ScoreState {
  OnTheWay = 0,
  Claimable = 1,
  Finished = 2,
}

/** The season's yard: its score with the player's place, and the way to all that it has. */
export class VQSeasonScoreOverviewView extends SeasonView<UI_VQSeasonScoreOverviewView> {
  static override ui = UI_VQSeasonScoreOverviewView;
  override blockOther = true;
  protected override readonly rulePage = RulePage.Overview;

  private readonly rankType = eRankType.season;

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    const red = VQReddotConst;
    // Each entry ties a button to the screen it opens and to the red dot it shows. A new way needs
    // just a line here, as the loop below wires them all.
    const ways: [UIButton & { m_red: ReddotBadge }, UIInfo, string][] = [
      [ui.m_btn_pass, UINameConst.VQSeasonBattlePassView, red.seasonPass],
      [ui.m_btn_trial, UINameConst.VQSeasonTaskView, red.seasonTrial],
      [ui.m_btn_medal, UINameConst.VQSeasonBadgeView, red.seasonMedal],
      [ui.m_btn_book, UINameConst.VQSeasonBookView, red.seasonBook],
      [ui.m_btn_gift, UINameConst.VQSeasonGiftView, red.seasonGift],
      [ui.m_btn_days, UINameConst.VQSeasonLoginDayView, red.seasonLoginDay],
      [ui.m_btn_fund, UINameConst.VQSeasonFundView, red.seasonFund],
    ];
    const pages: typeof ways = [
      [ui.m_btn_play, UINameConst.VQSeasonGamePlayScoreView, red.seasonScoreGamePlay],
      [ui.m_btn_growth, UINameConst.VQSeasonGrowthScoreView, red.seasonScoreProgression],
      [ui.m_btn_shelf, UINameConst.VQSeasonCollectionScoreView, red.seasonScoreCollection],
    ];
    for (const [button, view, dot] of [...ways, ...pages]) {
      button.onClick(this, () => open(view));
      VQReddotManager.ins.bindReddot(button.m_red, dot);
    }
    ui.m_score.setClick(() => this._onClickScore());
    ui.m_btn_rewards.onClick(this, (pointer) => {
      pointer.stopPropagation(); // the whole score answers taps
      open(UINameConst.VQSeasonScoreRewardInfoView);
    });
  }

  override onEnable(): void {
    super.onEnable();
    E.ins.on(EventName.VQ_RANK_SELF_DATA_CHANGE, this, this._onRankData);
    this.inquire();
    // The end of the season has been seen.
    VQReddotManager.ins.setReddotCount(VQReddotConst.historySeason, 0, true);
  }

  /**
   * Asks for the player's own place; _onRankData draws it when the reply's event comes.
   */
  protected override inquire(): void {
    VQRankCtrl.GetRankDataSelfC2GS([this.rankType]);
  }

  _refresh(): void {
    const { ui, seasonId } = this;
    const score = DC.selfVo.seasonData.scoreDic[seasonId];
    const total = totalPoints(score);
    // Goals are claimed in the order of their IDs, so those above the last claimed one are still
    // open and the first of them is next.
    const left = scoreGoalsOf(seasonId).filter(({ ID }) => ID > this.rewardId);
    const next = left.at(0);
    // Without a season the id is 0, and the picture of season 1 is used.
    ui.m_bg.url = `dynamic/ui/uibg/season-${Math.max(1, seasonId)}.jpg`;
    ui.m_total.text = `总分 ${total}`;
    // The bar stops at the goal: a total of 120 with a goal of 100 fills it as 100 of 100.
    showWay(ui.m_bar, Math.min(total, next?.score ?? 0), next?.score, "");
    ui.m_c1.selectedIndex = !next
      ? ScoreState.Finished
      : total >= next.score
        ? ScoreState.Claimable
        : ScoreState.OnTheWay;
    ui.m_state.title = next && total < next.score ? `${next.score}分` : next ? "领取" : "领完了";
    const isDue = ui.m_c1.selectedIndex === ScoreState.Claimable;
    // One tap takes all that are reached.
    const shown = isDue
      ? left.filter((goal) => goal.score <= total)
      : [next ?? scoreGoalsOf(seasonId).at(-1)];
    // Several goals can be due at once. Their rewards are merged, and the first pair of the result
    // is the one drawn.
    const [reward] = mergePairs(shown.flatMap((goal) => goal?.reward ?? []));
    if (reward) ui.m_reward.setData(...reward);
    ui.m_reward.m_state.selectedPage = next ? "normal" : "claimed";
    // While a reward is due, its cell shows no tips and lets the tap through, so that it reaches
    // the score behind it and claims. Otherwise the cell keeps the tap for its tips.
    ui.m_reward.showTips = ui.m_reward.stopPropagation = !isDue;
    ui.m_reward.m_red.visible = ui.m_reward.m_select.visible = isDue;
    const kinds = [
      [ui.m_btn_play, ScoreKind.Gameplay],
      [ui.m_btn_growth, ScoreKind.Progression],
      [ui.m_btn_shelf, ScoreKind.Collection],
    ] as const;
    for (const [button, kind] of kinds) button.m_points.text = `${pointsOfKind(score, kind)}分`;
    this._onRankData();
  }

  _onRankData(): void {
    // Before the reply there may be no entry, and the rank is hidden. A rank of 0 is shown as not
    // placed.
    const [rank] = VQRankCtrl.ownerArr[this.rankType] ?? [];
    this.ui.m_rank.visible = rank !== undefined;
    this.ui.m_rank.title = rank ? `第${rank}名` : "未上榜";
  }

  _onClickScore(): void {
    // Relies on the page that the last refresh has set; unless a reward is due, the tap opens the
    // score screen.
    if (this.ui.m_c1.selectedIndex !== ScoreState.Claimable) return this._onOpenScoreView();
    if (this._msgLock.isLock) return;
    const { rewardId, seasonId } = this;
    const total = totalPoints(DC.selfVo.seasonData.scoreDic[seasonId]);
    // The highest goal reached: with goals at 100, 200 and 300 and a total of 250 it is the
    // second. This needs the goals in rising order. Its ID is sent together with the last claimed
    // one, so one request covers the goals between them.
    const row = scoreGoalsOf(seasonId).findLast(({ score }) => score <= total);
    if (!row) return;
    VQSeasonNet.sendMsg(eCmdType.season_score, [SeasonAction.Claim, row.ID, rewardId]);
    this._msgLock.addLock();
  }

  _onOpenScoreView(): void {
    open(UINameConst.VQSeasonGamePlayScoreView);
  }

  private get rewardId(): number {
    // Without a score record nothing counts as claimed.
    return DC.selfVo.seasonData.scoreDic[this.seasonId]?.rewardId ?? 0;
  }
}

function open(view: UIInfo): void {
  FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
}
