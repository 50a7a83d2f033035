/*
 * Draws the season's fund as a track of day thresholds, each with a free and a paid reward, and
 * starts its claims and its purchase. A refresh reads the current season's rows, works out both
 * states of each from the days come and the fund record, and hands them to the track, which calls
 * back into claim and buy. The rows stay stored between calls, so claiming and buying work on what
 * the last refresh left there. Claims and orders share one message lock: neither starts while it
 * is held.
 */
import { UI_VQSeasonFundView } from "../../../res/ui/VQSeason";
import { eCmdType } from "../../../message/commands";
import { DC } from "../../manager/DataCenter";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQSeasonFundTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { askToConfirm } from "../Tips/askToConfirm";
import { reachableDays } from "../VQBattlePass/rules";
import { PassTrack, type TrackEntry, wayToNext } from "../VQBattlePass/track/PassTrack";
import { daysCome, fundState, PassState } from "./rules";
import { SeasonView } from "./SeasonView";
import { VQSeasonHelper } from "./VQSeasonHelper";
import { VQSeasonNet } from "./VQSeasonNet";

/** The season's fund pays by the days on which the player comes. */
export class VQSeasonFundView extends SeasonView<UI_VQSeasonFundView> {
  static override ui = UI_VQSeasonFundView;
  override blockOther = true;
  protected override readonly title = "赛季基金";

  /**
   * In table order, which matters: the first row names the product, the last one is drawn big and
   * gives the highest day count for the purchase check.
   */
  private rows: VQSeasonFundTbl[] = [];
  private track!: PassTrack;

  override onAwake(): void {
    super.onAwake();
    this.track = new PassTrack(this.ui, this, {
      // Claiming is called directly, without the goWhileItRuns wrapper that the purchase has.
      claim: () => this.claim(),
      buy: () => this.goWhileItRuns(() => this.buy()),
    });
    this.ui.m_at.text = "天数";
    this.ui.m_btn_advanced.m_title.text = "基金";
  }

  _refresh(): void {
    const { fund, medal } = DC.selfVo.seasonData;
    const days = daysCome(medal);
    this.rows = VQSeasonFundTbl.getAllCfg().filter((row) => row.season_id === this.seasonId);
    const thresholds = this.rows.map((row) => row.typevalue2);
    const entries = this.rows.map((row, index): TrackEntry => ({
      title: `${row.typevalue2}天`,
      free: row.rewardNormal,
      paid: row.reward,
      state0: fundState(fund, days, row, false),
      state1: fundState(fund, days, row, true),
      isBig: index === this.rows.length - 1,
      progress: wayToNext(thresholds, index, days),
    }));
    this.ui.m_days.title = `来了${days}天`;
    this.track.show(entries, fund.isBuy, this.rows.at(0)?.rechargeid1);
    this.ui.m_btn_buy.grayed = VQSeasonHelper.isOver;
  }

  private claim(): void {
    if (this._msgLock.isLock) return;
    this._msgLock.addLock();
    const { fund, medal } = DC.selfVo.seasonData;
    // A row is due when its free or its paid side can be received. It is sent once by its id, even
    // when both sides are ready.
    const isDue = (row: VQSeasonFundTbl) =>
      [false, true].some(
        (isPaid) => fundState(fund, daysCome(medal), row, isPaid) === PassState.CanReceive,
      );
    const due = this.rows.filter(isDue).map(({ id }) => id);
    VQSeasonNet.claimAll(eCmdType.season_fund, due);
  }

  /** Late in the season not all of its days can come any more. */
  private buy(): void {
    const { season } = VQSeasonHelper;
    const days = daysCome(DC.selfVo.seasonData.medal);
    const reach = reachableDays(days, season?.endTime ?? 0, ServerTime.serverTime);
    // With a last threshold of 30 days and a reach of 30 the order goes out at once; with a reach
    // of 24 the player is first told that 24 days are the most that can still come.
    if ((this.rows.at(-1)?.typevalue2 ?? 0) <= reach) return this.order();
    askToConfirm(
      `到赛季结束，最多来满${reach}天，再往后的奖励领不到。还买吗？`,
      () => this.order(),
      { holds: () => !VQSeasonHelper.isOver },
    );
  }

  private order(): void {
    const product = this.rows.at(0)?.rechargeid1;
    // A season without rows has no product, so nothing is ordered and the lock stays free.
    if (!product || this._msgLock.isLock) return;
    this._msgLock.addLock();
    RechargeMgr.ApplyGameOrderIdMSG(product);
  }
}
