/*
 * Gives the activity, daily level and present sheets their accessors: a base made by table files
 * the loaded rows under a key column, and static methods look them up by other columns. Those
 * lookups mostly scan getAllCfg, whose order is that of the load; VQActivity2Tbl instead fills an
 * index while its rows load. Before the load they answer with undefined, an empty list or an empty
 * text.
 */
import { table } from "./accessor";
import { groups } from "./groups";
import { inRange } from "./ranges";
import * as tbl from "./rows/activities";

export class AdTbl extends table(tbl.Ad, "id") {}

export class VQActivity1Tbl extends table(tbl.VQActivity1, "id") {
  static getCfgByClientByPos(pos: number): VQActivity1Tbl | undefined {
    // Rows at the same pos without a clientkey are passed over; the first that has one wins.
    return VQActivity1Tbl.getAllCfg().find((row) => row.pos === pos && row.clientkey);
  }

  static getCfgByTrigger(trigger: string): VQActivity1Tbl[] {
    return VQActivity1Tbl.getAllCfg().filter((row) => row.trigger === trigger);
  }
}

export class VQActivity2Tbl extends table(tbl.VQActivity2, "id").of<VQActivity2Tbl>() {
  private static readonly byActivity = groups<VQActivity2Tbl>();

  /** In the sheet's order. */
  static getCfgArrByAId(activityId: number): readonly VQActivity2Tbl[] {
    // This is the index's own list, not a copy, so sorting it would change the order for later
    // callers.
    return VQActivity2Tbl.byActivity[activityId] ?? [];
  }

  override onLoad(): void {
    // The row is already filled when onLoad runs, so activityId can be read; the first row of an
    // activity makes its list.
    (VQActivity2Tbl.byActivity[this.activityId] ??= []).push(this);
  }
}

export class VQActivityPosExtensionTbl extends table(tbl.VQActivityPosExtension, "pos") {}

export class VQActivityRankTbl extends table(tbl.VQActivityRank, "id") {
  static getCfgArrByAId(activityId: number): VQActivityRankTbl[] {
    return VQActivityRankTbl.getAllCfg().filter((row) => row.activityId === activityId);
  }

  static getCfgByRank(activityId: number, rank: number): VQActivityRankTbl | undefined {
    // Ranges of different activities may overlap, so the rows are narrowed to one activity before
    // the rank is compared.
    return VQActivityRankTbl.getCfgArrByAId(activityId).find((row) => inRange(row.rank, rank));
  }
}

export class VQActivityboxTbl extends table(tbl.VQActivitybox, "ID") {}

export class VQActivityboxLayerTbl extends table(tbl.VQActivityboxLayer, "ID") {}

export class VQActivityduobaoTbl extends table(tbl.VQActivityduobao, "ID") {}

export class VQActivityFastTbl extends table(tbl.VQActivityfast, "ID") {
  static getArrByType(type: number): VQActivityFastTbl[] {
    return VQActivityFastTbl.getAllCfg().filter((row) => row.parenttype === type);
  }
}

export class VQActivitylotteryModuleTbl extends table(tbl.VQActivitylotteryModule, "ID") {}

export class VQActivitylotteryRewardTbl extends table(tbl.VQActivitylotteryReward, "ID") {}

export class VQChannelgiftUloTbl extends table(tbl.VQChannelgiftUlo, "ID") {}

export class VQChannellinkUloTbl extends table(tbl.VQChannellinkUlo, "ID") {}

export class VQDailyCheckinTbl extends table(tbl.VQDailyCheckin, "id") {}

export class VQDailyLevelTbl extends table(tbl.VQDailyLevel, "id") {}

export class VQDailyLevelSettingTbl extends table(tbl.VQDailyLevelSetting, "id") {
  /** Challenges a day. */
  static getMaxCount(setting: VQDailyLevelSettingTbl | undefined): number {
    // Accepts the result of getCfg as it is: a missing row counts as 0.
    return setting?.count ?? 0;
  }
}

export class GiftTbl extends table(tbl.VQGift, "ID") {}

export class VQLanxujueTbl extends table(tbl.VQLanxujue, "id") {}

export class VQNTTbl extends table(tbl.VQNT, "id") {}

export class VQNTAuctionTbl extends table(tbl.VQNTAuction, "id") {}

export class VQNTBettingTbl extends table(tbl.VQNTBetting, "id") {}

export class VQNTDefecftTbl extends table(tbl.VQNTDefecft, "id") {}

export class VQNTLaunchTbl extends table(tbl.VQNTLaunch, "id") {}

export class VQNTRewardTbl extends table(tbl.VQNTReward, "id") {}

export class VQNTShowTbl extends table(tbl.VQNTShow, "id") {}

export class VQPresentTbl extends table(tbl.VQPresent, "id") {}

/**
 * The call of `of` changes only the type, so that the lookups give rows that are known to have
 * reddot.
 */
export class VQPresentGroupTbl extends table(tbl.VQPresentGroup, "group").of<VQPresentGroupTbl>() {
  /** `byPage`: in the order of the pages, else in the sheet's. */
  static getCfgBySys(system: number, byPage = false): VQPresentGroupTbl[] {
    const rows = VQPresentGroupTbl.getAllCfg().filter((row) => row.system === system);
    // The sort works in place, which is harmless to the sheet because filter has made a new list.
    // Rows of equal page keep the sheet's order.
    return byPage ? rows.sort((a, b) => a.page - b.page) : rows;
  }

  /** The key of its page's red dot. */
  get reddot(): string {
    return `present${this.group}`;
  }
}

export class VQStarRankTbl extends table(tbl.VQStarRank, "id") {
  static getCfgDesc2(type: number, value: number, long: boolean): string {
    const row = VQStarRankTbl.getAllCfg().find((row) => row.type === type && row.value === value);
    // A missing desc2 gives an empty text and does not fall back to desc.
    return (long ? row?.desc2 : row?.desc) ?? "";
  }
}
