/*
 * Works out which red dots of the season are lit. The base class looks up the current season, asks
 * its subclass for a count and stores it under that subclass's leaf; the subclasses supply the
 * leaf and the count, and some also replace the triggers that cause a refresh. The counts read the
 * player's season data through the same rule functions as the screens, so a dot and what its
 * screen offers are judged alike. Nothing is sent or changed here except the count.
 */
import type { SeasonScoreData } from "../../../message/vq/VQSeasonMsg";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { RechargeMgr } from "../../manager/RechargeMgr";
import {
  VQSeasonBattlepassMissionTbl,
  VQSeasonFundTbl,
  VQSeasonLogindayTbl,
  VQSeasonMedalTbl,
  VQSeasonTeaserGiftTbl,
  VQSeasonTrialTaskRewardTbl,
} from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import {
  PassState,
  pointsOfKind,
  ScoreKind,
  scoreGoalsOf,
  scoreLevel,
  scoreLevelsOf,
  totalPoints,
  SEASON_FUNCTION,
  TrialState,
  canClaimLevels,
  daysCome,
  fundState,
  giftState,
  isPassFull,
  loginDayState,
  medalProgress,
  nextPage,
  passTaskState,
  trialStepState,
  trialTaskState,
  trialTasksOf,
} from "./rules";
import { SeasonState, VQSeasonHelper, type SeasonStatus } from "./VQSeasonHelper";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/**
 * A new dot needs a leaf and a count(). The count may be a number or a plain yes or no, and it can
 * rely on _seasonStatus being fresh.
 */
export abstract class VQSeasonReddotData extends VQReddotData {
  protected override readonly gate = SEASON_FUNCTION;
  protected override readonly triggers = [EventName.VQ_SEASON_NET_DATA_CHANGED];
  protected abstract readonly leaf: string;
  protected _seasonStatus: SeasonStatus = { id: 0, state: SeasonState.None };

  override realRefresh(): void {
    // Must come before count(), which picks its rows and records by this season's id.
    this._seasonStatus = VQSeasonHelper.getSeasonStatus();
    this.setCount(this.leaf, this.count());
  }

  protected abstract count(): number | boolean;

  /**
   * Undefined as long as the player has no score record for the season; the readers below then
   * fall back to 0.
   */
  protected get score(): SeasonScoreData | undefined {
    return DC.selfVo.seasonData.scoreDic[this._seasonStatus.id];
  }

  /** The levels whose reward is not taken. */
  protected levelOf(kind: ScoreKind): number {
    const rows = scoreLevelsOf(this._seasonStatus.id, kind);
    const reached = scoreLevel(rows, pointsOfKind(this.score, kind))?.level ?? 0;
    // With level 4 reached and level 1 taken the dot counts 3. If no row is reached, or more is
    // recorded as taken than the points now give, it stays at 0 instead of going negative.
    return Math.max(0, reached - (this.score?.levelDic[kind] ?? 0));
  }
}

/** A score goal is reached whose reward is not taken. */
export class VQSeasonScoreOverviewScoreReddotData extends VQSeasonReddotData {
  protected readonly leaf = VQReddotConst.seasonScoreOverview;

  protected count(): boolean {
    const taken = this.score?.rewardId ?? 0;
    const points = totalPoints(this.score);
    // Goals are claimed in the order of their ID, so one number tells what is taken. With rewardId
    // 2, a goal with ID 3 lights the dot as soon as the total points reach its score.
    return scoreGoalsOf(this._seasonStatus.id).some(
      ({ ID, score }) => ID > taken && score <= points,
    );
  }
}

export class VQSeasonScoreGamePlayReddotData extends VQSeasonReddotData {
  protected readonly leaf = VQReddotConst.seasonScoreGamePlay;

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

/** What one screen of the season has to claim. Each step of exploring may raise several counts. */
abstract class SeasonGoalReddotData extends VQSeasonReddotData {
  protected override readonly countsLater = true;
}

/** A level of the pass, or a task that raises it. */
export class VQSeasonPassReddotData extends SeasonGoalReddotData {
  protected readonly leaf = VQReddotConst.seasonPass;

  protected count(): boolean {
    const { id } = this._seasonStatus;
    const { bp } = DC.selfVo.seasonData;
    // Levels are asked first, because a full pass can still have unclaimed rewards. Tasks only
    // count while the pass has room, as they give nothing but experience. A season without level
    // rows counts as full and has nothing to claim, so its dot stays dark.
    return (
      canClaimLevels(bp, id) ||
      (!isPassFull(bp, id) &&
        VQSeasonBattlepassMissionTbl.getAllCfg().some(
          (row) => row.season === id && passTaskState(bp, row) === PassState.CanReceive,
        ))
    );
  }
}

export class VQSeasonTrialReddotData extends SeasonGoalReddotData {
  protected readonly leaf = VQReddotConst.seasonTrial;

  protected count(): boolean {
    const { id } = this._seasonStatus;
    const { trial } = DC.selfVo.seasonData;
    // Either part of the trial is enough: a task that is due, or a step of the score ladder.
    return (
      trialTasksOf(id).some((row) => trialTaskState(trial, row) === TrialState.CanReceive) ||
      VQSeasonTrialTaskRewardTbl.getArrBySeasonId(id).some(
        (row) => trialStepState(trial, row) === TrialState.CanReceive,
      )
    );
  }
}

export class VQSeasonMedalReddotData extends SeasonGoalReddotData {
  protected readonly leaf = VQReddotConst.seasonMedal;

  protected count(): boolean {
    const { id } = this._seasonStatus;
    const { medal } = DC.selfVo.seasonData;
    const record = medal.dataDic[id];
    return VQSeasonMedalTbl.getArrBySeasonId(id).some(({ type, condition }) => {
      const [have, need] = medalProgress(medal, type, condition);
      // Without a record for this season no medal can be due, even if the counters already reach
      // the condition. A medal is remembered as claimed by its type.
      return record !== undefined && have >= need && !record.getArr.includes(type);
    });
  }
}

/** The next page of the skill book can be paid for. */
export class VQSeasonBookReddotData extends SeasonGoalReddotData {
  protected readonly leaf = VQReddotConst.seasonBook;
  /**
   * This replaces the inherited list, so the season's own event has to be named again. The stock
   * is watched too, because a page's price can come within reach without any change to the season
   * data.
   */
  protected override readonly triggers = [
    EventName.VQ_SEASON_NET_DATA_CHANGED,
    EventName.STOCK_CHANGED,
  ];

  protected count(): boolean {
    const next = nextPage(DC.selfVo.seasonData.vqjLv, this._seasonStatus.id);
    // On the last page there is no next one, and the dot goes out whatever the player owns.
    return next !== undefined && DC.chkItemCostEnough(next.cost, false);
  }
}

/** A pack that was bought can be opened today, or the free one is still there. */
export class VQSeasonGiftReddotData extends SeasonGoalReddotData {
  protected readonly leaf = VQReddotConst.seasonGift;
  protected override readonly triggers = [
    EventName.VQ_SEASON_NET_DATA_CHANGED,
    EventName.REFRESH_GIFT_DATA,
  ];

  protected count(): boolean {
    const { dayBegin } = VQSeasonHelper;
    const row = VQSeasonTeaserGiftTbl.getCfg(this._seasonStatus.id);
    // A season without a row in the pack table has neither a free gift nor packs to open.
    if (!row) return false;
    const now = ServerTime.serverTime;
    const gift = DC.selfVo.seasonData.giftDic[row.season_id];
    // The free gift lights the dot even for a player who bought nothing. For him giftState finds
    // no purchase and reports every pack as not ready.
    return (
      !RechargeMgr.checkGiftIsReward(row.gift) ||
      row.collect.some((day) => giftState(gift, day, now, dayBegin) === PassState.CanReceive)
    );
  }
}

export class VQSeasonLoginDayReddotData extends SeasonGoalReddotData {
  protected readonly leaf = VQReddotConst.seasonLoginDay;

  protected count(): boolean {
    const { logindayArr, medal } = DC.selfVo.seasonData;
    return VQSeasonLogindayTbl.getAllCfg().some(
      (row) =>
        row.season_id === this._seasonStatus.id &&
        loginDayState(logindayArr, daysCome(medal), row) === PassState.CanReceive,
    );
  }
}

export class VQSeasonFundReddotData extends SeasonGoalReddotData {
  protected readonly leaf = VQReddotConst.seasonFund;

  protected count(): boolean {
    const { fund, medal } = DC.selfVo.seasonData;
    return VQSeasonFundTbl.getAllCfg().some(
      (row) =>
        row.season_id === this._seasonStatus.id &&
        [false, true].some(
          (isPaid) => fundState(fund, daysCome(medal), row, isPaid) === PassState.CanReceive,
        ),
    );
  }
}
