/*
 * Binds the row classes for shops, recharges, passes and seasons to table classes, naming the key
 * column of each, and adds the lookups that a plain key cannot answer. Filters such as those by
 * season or type scan the table on each call and return a new array, so a caller that needs one
 * repeatedly should hold on to the result. First-recharge tiers are instead collected into a
 * static map by onLoad, and that map is empty until the rows load. Whether a PowerGet row is open
 * depends on live game state as well as on the row, so the answer can change during play.
 */
import { VQActivityPos } from "../../message/enums";
import { game } from "../game";
import { table } from "./accessor";
import type { ItemKey } from "./cells";
import { append } from "./groups";
import { VQModuleTbl } from "./items";
import { isFunctionOpen } from "./neighbours";
import * as tbl from "./rows/shops";

/** `PowerGet.type` of the daily offer, which is there only while its activity runs. */
const DAILY_OFFER = 7;
/**
 * Client key of the node that must be in the activity hall for the daily offer to count as open.
 */
const DAILY_OFFER_VIEW = "VQActivityDailyRechargeView";

export class AdDailyrewardTbl extends table(tbl.AdDailyreward, "id") {
  /**
   * The alias takes the function as it stands when the class is set up, so replacing getAllCfg
   * later would not change it.
   */
  static readonly getCfgArr = AdDailyrewardTbl.getAllCfg;
}

export class VQPowerGetTbl extends table(tbl.PowerGet, "id").of<VQPowerGetTbl>() {
  /**
   * The function gate comes first and applies to every type; rows other than the daily offer need
   * nothing more.
   */
  isOpen(): boolean {
    if (!isFunctionOpen(this.function_open)) return false;
    if (this.type !== DAILY_OFFER) return true;
    // With no activity manager or no hall the chain yields undefined, which Boolean turns into
    // false, so the offer stays closed.
    const hall = game.VQActivityManager?.ins.getHall(VQActivityPos.DailyOptimization);
    return Boolean(hall?.getNodeByClientKey(DAILY_OFFER_VIEW));
  }
}

export class VQActivityPushTbl extends table(tbl.VQActivitypush, "id") {}

export class VQDailyCheckinSetTbl extends table(tbl.VQDailyCheckinSet, "id") {}

export class VQDynamicGiftTbl extends table(tbl.VQDynamicGift, "id") {}

export class VQEndlessgiftTbl extends table(tbl.VQEndlessgift, "ID") {}

export class VQFirstRechargeTbl extends table(tbl.VQFirstRecharge, "id") {
  /** The rows of each tier, in the order of the tiers. */
  static readonly map = new Map<number, VQFirstRechargeTbl[]>();

  /**
   * A Map iterates in insertion order, so the tiers come out in order only if the rows load in
   * that order.
   */
  override onLoad(): void {
    append(VQFirstRechargeTbl.map, this.type, this);
  }
}

export class VQFirstRechargeSubTbl extends table(tbl.VQFirstRechargeSub, "id") {}

export class VQGrowthFundTbl extends table(tbl.VQFundGrowth, "id") {
  /**
   * Keeps table order and gives an empty array for an unknown type.
   */
  static getCfgAll(type: number): VQGrowthFundTbl[] {
    return VQGrowthFundTbl.getAllCfg().filter((row) => row.type === type);
  }

  /**
   * First means first in table order, not the lowest id; undefined if the type has no rows.
   */
  static getFirstCfg(type: number): VQGrowthFundTbl | undefined {
    return VQGrowthFundTbl.getAllCfg().find((row) => row.type === type);
  }
}

export class VQHuoshopTbl extends table(tbl.VQHuoshop, "id") {
  /**
   * Relies on the starting land being the first row of the sheet; an empty table gives 0.
   */
  static get startMainlandId(): number {
    return VQHuoshopTbl.rows.at(0)?.geologyId ?? 0;
  }

  /** The currencies that goods cost: the first on the bar of each floor's module. */
  static get costArr(): ItemKey[] {
    // The empty array is flattened away, so a floor with no module row or an empty bar adds
    // nothing rather than an undefined key.
    const keys = VQHuoshopTbl.rows.flatMap(
      (row) => VQModuleTbl.getCfg(row.moduleId)?.resource_bar?.[0]?.[0] ?? [],
    );
    // The set drops repeats and keeps first-seen order: floors whose bars begin with 3, 3 and 8
    // give [3, 8].
    return [...new Set(keys)];
  }
}

export class VQHuoshopGiftTbl extends table(tbl.VQHuoshopGift, "id") {}

export class VQHuoshopTaskTbl extends table(tbl.VQHuoshopTask, "id") {}

export class VQMonthCardTbl extends table(tbl.VQMonthCardR, "id") {
  static readonly getArr = VQMonthCardTbl.getAllCfg;
}

export class VQRechargeTbl extends table(tbl.VQRecharge, "id") {
  /** `type` of jade for money. */
  static readonly TOP_UP = 1;

  /**
   * Without a type this returns the table's own row array, hence readonly; with one, a new array.
   * The test is against undefined, so type 0 still filters.
   */
  static override getAllCfg(type?: number): readonly VQRechargeTbl[] {
    return type === undefined
      ? VQRechargeTbl.rows
      : VQRechargeTbl.rows.filter((row) => row.type === type);
  }
}

export class VQSeasonTbl extends table(tbl.VQSeason, "id") {
  /**
   * An unknown season gives 0, so the result can go straight into a sum.
   */
  static getAddExp(seasonId: number): number {
    return VQSeasonTbl.getCfg(seasonId)?.addExp ?? 0;
  }
}

export class VQSeasonBattlepassLevelTbl extends table(tbl.VQSeasonBattlepassLevel, "id") {
  static getArrBySeasonId(seasonId: number): VQSeasonBattlepassLevelTbl[] {
    return VQSeasonBattlepassLevelTbl.getAllCfg().filter((row) => row.season === seasonId);
  }
}

export class VQSeasonBattlepassMissionTbl extends table(tbl.VQSeasonBattlepassMission, "id") {}

export class VQSeasonFundTbl extends table(tbl.VQSeasonFund, "id") {}

export class VQSeasonLogindayTbl extends table(tbl.VQSeasonLoginday, "ID") {}

export class VQSeasonMedalTbl extends table(tbl.VQSeasonMedal, "id") {
  static getArrBySeasonId(seasonId: number): VQSeasonMedalTbl[] {
    return VQSeasonMedalTbl.getAllCfg().filter((row) => row.season_id === seasonId);
  }
}

export class VQSeasonRankTbl extends table(tbl.VQSeasonRank, "id") {
  static getCfgAll(seasonId: number): VQSeasonRankTbl[] {
    return VQSeasonRankTbl.getAllCfg().filter((row) => row.season_id === seasonId);
  }
}

export class VQSeasonScoreRuleTbl extends table(tbl.VQSeasonScoreRule, "ID") {
  /** The rules of one kind by branch. */
  static getMap(seasonId: number, kind: number): Map<number, VQSeasonScoreRuleTbl[]> | undefined {
    // Built anew on each call. Matching rows with branch types 1, 2 and 1 give two rows under 1
    // and one under 2.
    const branches = new Map<number, VQSeasonScoreRuleTbl[]>();
    for (const row of VQSeasonScoreRuleTbl.rows) {
      if (row.season === seasonId && row.maintype === kind) append(branches, row.branchtype, row);
    }
    // No matching rule gives undefined rather than an empty map, so callers must check before
    // iterating.
    return branches.size > 0 ? branches : undefined;
  }
}

export class VQSeasonScoreStandardTbl extends table(tbl.VQSeasonScoreStandard, "ID") {}

export class VQSeasonScorelvTbl extends table(tbl.VQSeasonScorelv, "ID") {}

/**
 * Keyed by season, so a lookup takes a season id and not a row id.
 */
export class VQSeasonTeaserGiftTbl extends table(tbl.VQSeasonTeaserGift, "season_id") {}

export class VQSeasonTrialTaskTbl extends table(tbl.VQSeasonTrialTask, "id") {
  static getMission(id: number): VQSeasonTrialTaskTbl["mission"] | undefined {
    return VQSeasonTrialTaskTbl.getCfg(id)?.mission;
  }
}

export class VQSeasonTrialTaskRewardTbl extends table(tbl.VQSeasonTrialTaskReward, "ID") {
  static getArrBySeasonId(seasonId: number): VQSeasonTrialTaskRewardTbl[] {
    return VQSeasonTrialTaskRewardTbl.getAllCfg().filter((row) => row.season === seasonId);
  }
}

export class VQShopCycleTbl extends table(tbl.VQShopCycle, "id") {}

export class VQShopDailyTbl extends table(tbl.VQShopDaily, "id") {}

export class VQShopDailyRefreshTbl extends table(tbl.VQShopDailyRefresh, "ID") {
  static readonly getCfgs = VQShopDailyRefreshTbl.getAllCfg;
}

export class VQShopbaokuTbl extends table(tbl.VQShopbaoku, "id") {}

export class VQShopWaBaoTbl extends table(tbl.VQShopwabao, "id") {}
