/*
 * Derives the season dots from the player's branch points and the season tables. The abstract
 * class runs the refresh: it stores the current season status, then asks the subclass for its
 * count and writes it to the subclass's leaf. The helpers for points and levels read that stored
 * status, so they are right only after it is set.
 */
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { VQSeasonScorelvTbl, VQSeasonScoreRuleTbl, VQSeasonScoreStandardTbl } from "../../../tbl";
import { SeasonState, type SeasonStatus, VQSeasonHelper } from "../../VQSeason/VQSeasonHelper";
import { VQReddotConst } from "../VQReddotConst";
import { VQReddotData } from "../VQReddotData";

/** `maintype` of the score tables. */
enum ScoreKind {
  /**
   * These values select table rows and also fix the block of branch keys in pointsOf, so
   * renumbering them would break both.
   */
  Gameplay = 1,
  Progression = 2,
  Collection = 3,
}

/**
 * Size of the block of branch keys that one kind occupies in branchDic.
 */
const BRANCHES_PER_KIND = 100;

export abstract class VQSeasonReddotData extends VQReddotData {
  protected override readonly triggers = [EventName.VQ_SEASON_NET_DATA_CHANGED];
  protected abstract readonly leaf: string;
  protected _seasonStatus: SeasonStatus = { id: 0, state: SeasonState.None };

  override realRefresh(): void {
    // Must come before count(), which reads the season id or state from this field.
    this._seasonStatus = VQSeasonHelper.getSeasonStatus();
    this.setCount(this.leaf, this.count());
  }

  protected abstract count(): number | boolean;

  /**
   * The rule table lists branches within a kind, while the player's points use keys across all
   * kinds. Branch 3 of kind 2 is read at (2 - 1) * 100 + 3 = 103. A season, map or branch that is
   * absent adds 0.
   */
  protected pointsOf(kind: ScoreKind): number {
    const { id } = this._seasonStatus;
    const points = DC.selfVo.seasonData.scoreDic[id]?.branchDic ?? {};
    const branches = [...(VQSeasonScoreRuleTbl.getMap(id, kind)?.keys() ?? [])];
    const first = (kind - 1) * BRANCHES_PER_KIND;
    return branches.reduce((sum, branch) => sum + (points[first + branch] ?? 0), 0);
  }

  /** It counts on, so that a page that was marked as seen calls again at its next level. */
  protected levelOf(kind: ScoreKind): number {
    const points = this.pointsOf(kind);
    // Takes the last matching row, so the table must list the levels of a kind in rising order.
    // With limits 0, 100 and 250, 120 points reach the second row; no match gives level 0.
    const reached = VQSeasonScorelvTbl.getAllCfg().findLast(
      (row) =>
        row.season === this._seasonStatus.id && row.maintype === kind && row.lowerlimit <= points,
    );
    return reached?.level ?? 0;
  }
}

/** A score goal is reached whose reward is not taken. */
export class VQSeasonScoreOverviewScoreReddotData extends VQSeasonReddotData {
  protected readonly leaf = VQReddotConst.seasonScoreOverview;

  protected count(): boolean {
    const { id } = this._seasonStatus;
    const taken = DC.selfVo.seasonData.scoreDic[id]?.rewardId ?? 0;
    const points =
      this.pointsOf(ScoreKind.Gameplay) +
      this.pointsOf(ScoreKind.Progression) +
      this.pointsOf(ScoreKind.Collection);
    // The reward id works as a high-water mark, so goals need rising IDs. With 2 taken and 300
    // points, goal 3 at 250 calls, while goals 1 and 2 are ignored.
    return VQSeasonScoreStandardTbl.getAllCfg().some(
      (row) => row.season_id === id && row.ID > taken && row.score <= points,
    );
  }
}

export class VQSeasonScoreGamePlayReddotData extends VQSeasonReddotData {
  protected readonly leaf = VQReddotConst.seasonScoreGamePlay;

  /**
   * Passes the level reached, not the number of rewards waiting.
   */
  protected count(): number {
    return this.levelOf(ScoreKind.Gameplay);
  }
}

export class VQSeasonScoreProgressionReddotData extends VQSeasonReddotData {
  protected readonly leaf = VQReddotConst.seasonScoreProgression;

  protected count(): number {
    return this.levelOf(ScoreKind.Progression);
  }
}

export class VQSeasonScoreCollectionReddotData extends VQSeasonReddotData {
  protected readonly leaf = VQReddotConst.seasonScoreCollection;

  protected count(): number {
    return this.levelOf(ScoreKind.Collection);
  }
}

/** The season has ended and can be looked back on. */
export class VQSeasonHistoryReddotData extends VQSeasonReddotData {
  protected readonly leaf = VQReddotConst.historySeason;

  protected count(): boolean {
    return this._seasonStatus.state === SeasonState.Ended;
  }
}
