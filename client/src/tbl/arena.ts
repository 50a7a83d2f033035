/*
 * Gives the arena, ladder, ranking, mail and world boss sheets their accessors. Sheets of one row
 * are built on settings and the rest on table, with static lookups that scan the rows for a type,
 * group, score or rank. Several lookups take the first or last match, so the order of the rows in
 * the sheet is part of their result.
 */
import type { ArenaPayday } from "../../message/enums";
import { settings, table } from "./accessor";
import { inRange } from "./ranges";
import * as tbl from "./rows/team";

export class VQArenaTbl extends table(tbl.VQArena, "id") {
  static getCfgBySeasonId(seasonId: number): VQArenaTbl | undefined {
    return VQArenaTbl.getAllCfg().find((row) => row.competition_season === seasonId);
  }
}

export class VQArenaCrossTbl extends settings(tbl.VQArenaCross) {}

export class VQArenaCrossAchieveRewardTbl extends table(tbl.VQArenaCrossAchieveReward, "id") {}

export class VQArenaCrossRankTbl extends table(tbl.VQArenaCrossRank, "id") {
  static getCfgListByType(type: number): VQArenaCrossRankTbl[] {
    return VQArenaCrossRankTbl.getAllCfg().filter((row) => row.rank_type === type);
  }
}

export class VQArenaCrossShopTbl extends table(tbl.VQArenaCrossShop, "id") {
  /**
   * The method can be copied before the load because it does not use `this` and reads the rows at
   * each call.
   */
  static readonly getShopArr = VQArenaCrossShopTbl.getAllCfg;
}

export class VQArenaTargetRewardTbl extends table(tbl.VQArenaDailyreward, "id") {}

export class VQArenaGroupTbl extends table(tbl.VQArenaGroup, "id") {
  /** The number of tiers. */
  static get max(): number {
    return VQArenaGroupTbl.getAllCfg().length;
  }

  /** A score below every tier counts as the first. */
  static getCfgByScore(score: number): VQArenaGroupTbl | undefined {
    const tiers = VQArenaGroupTbl.getAllCfg();
    // Relies on rows in rising duan_exp: with tiers at 100, 200 and 300, a score of 250 gives the
    // tier at 200, and 50 gives the one at 100. The result is undefined only while there are no
    // rows.
    return tiers.findLast((row) => row.duan_exp <= score) ?? tiers[0];
  }
}

export class VQArenaRangeTbl extends table(tbl.VQArenaRange, "id") {}

export class VQArenaRankTbl extends table(tbl.VQArenaRank, "id") {
  /** Group 0 takes every group. */
  static getCfgArr(rankType: ArenaPayday, group = 0): VQArenaRankTbl[] {
    // filter makes a new list, so a caller may sort it without touching the sheet.
    return VQArenaRankTbl.getAllCfg().filter(
      (row) => row.rank_type === rankType && (!group || row.group === group),
    );
  }
}

export class VQArenaScoreTbl extends table(tbl.VQArenaScore, "id") {
  static getCfgByScore(myScore: number, hisScore: number): VQArenaScoreTbl | undefined {
    const difference = myScore - hisScore;
    // The pair has its upper bound first, and that bound is excluded. Scores of 1200 and 1150
    // differ by 50, which fits [100, 50] but not [50, 0]. The difference is signed, so a lower
    // score of one's own needs a row with negative bounds.
    return VQArenaScoreTbl.getAllCfg().find(
      ({ differ_score: [upper, lower] }) => lower <= difference && difference < upper,
    );
  }
}

export class VQArenaShopTbl extends table(tbl.VQArenaShop, "id") {}

export class VQArenaWeekrewardTbl extends table(tbl.VQArenaWeekreward, "id") {}

export class VQGongFuTbl extends settings(tbl.VQKungfu) {}

export class VQGongFuGroupTbl extends table(tbl.VQKungfuGroup, "id") {}

export class VQGongFuGuessTbl extends table(tbl.VQKungfuGuess, "id") {
  static getCfgByDay(weekday: number): VQGongFuGuessTbl[] {
    // Only the first entry of open_time is compared with the weekday.
    return VQGongFuGuessTbl.getAllCfg().filter((row) => row.open_time[0] === weekday);
  }
}

export class VQGongFuGuessTypeTbl extends table(tbl.VQKungfuGuesstype, "id") {}

export class VQGongFuMatchTbl extends table(tbl.VQKungfuMatch, "id") {}

export class VQGongFuShopTbl extends table(tbl.VQKungfuShop, "id") {
  static readonly getShopArr = VQGongFuShopTbl.getAllCfg;
}

export class VQLadderBattleTbl extends table(tbl.VQLadderBattle, "id") {
  /** The highest step that the points reach. A grade's own row (`dan` -1) is no step. */
  static getCfgIdByExp(exp: number): number {
    const steps = VQLadderBattleTbl.getAllCfg().filter((row) => row.dan > 0);
    // Needs the steps in rising duan_exp. With steps at 0, 100 and 200, 150 points give the id of
    // the step at 100; points below all steps give the first, and an empty sheet gives 0.
    return (steps.findLast((row) => row.duan_exp <= exp) ?? steps.at(0))?.id ?? 0;
  }

  /**
   * Unlike getCfgIdByExp this does not leave out grade rows, so a dan of -1 finds the grade's own
   * row.
   */
  static getCfgByGroupAndDan(group: number, dan: number): VQLadderBattleTbl | undefined {
    return VQLadderBattleTbl.getAllCfg().find((row) => row.group === group && row.dan === dan);
  }
}

export class VQLadderBattleMatchTbl extends table(tbl.VQLadderBattleMatch, "id") {}

export class VQLadderBattleRankRewardTbl extends table(tbl.VQLadderBattleRankreward, "id") {
  static getCfgListByType(type: number): VQLadderBattleRankRewardTbl[] {
    return VQLadderBattleRankRewardTbl.getAllCfg().filter((row) => row.reward_type === type);
  }

  static getLevelCfgByGroup(group: number): VQLadderBattleRankRewardTbl | undefined {
    return VQLadderBattleRankRewardTbl.getAllCfg().find((row) => row.group === group);
  }

  static getCfgByRank(rank: number): VQLadderBattleRankRewardTbl | undefined {
    // Rows of all groups and reward types are searched, and the first whose range holds the rank
    // wins.
    return VQLadderBattleRankRewardTbl.getAllCfg().find((row) => inRange(row.paiming, rank));
  }
}

export class VQLadderBattleShopTbl extends table(tbl.VQLadderBattleShop, "id") {}

export class VQLadderBattleWeeklyTbl extends table(tbl.VQLadderBattleWeekly, "id") {}

export class VQMailTbl extends table(tbl.VQMail, "id") {}

export class VQRangerewardTbl extends table(tbl.VQRangereward, "id") {}

export class VQRankTbl extends table(tbl.VQRankConfig, "id") {
  /** In the order of the ranking screen. */
  static override getAllCfg(): VQRankTbl[] {
    // Sorts a copy, since rows is the shared list whose load order getAllCfgUn hands out. The
    // other static lookups of the base still see that load order.
    return VQRankTbl.rows.toSorted((a, b) => a.order - b.order);
  }

  static getAllCfgUn(): readonly VQRankTbl[] {
    return VQRankTbl.rows;
  }

  /** An entry of a ranking, with the value that it is ranked by. */
  static getRankData<Entry extends { value1: number }>(
    _type: number,
    data: Entry,
  ): Entry & { propValue: number } {
    // Copies the entry, so the caller's data stays as it was. With getcpVal giving its argument
    // back, a value1 of 7 yields a propValue of 7.
    return { ...data, propValue: VQRankTbl.getcpVal(data.value1) };
  }

  static getcpVal(value: number): number {
    return value;
  }
}

export class VQRankRewardTbl extends table(tbl.VQRankReward, "id") {
  static getAllCfgByType(type: number): VQRankRewardTbl[] {
    return VQRankRewardTbl.getAllCfg().filter((row) => row.type === type);
  }
}

export class VQRobotTbl extends table(tbl.VQRobot, "id") {}

export class VQWorldBossTbl extends settings(tbl.VQWorldBoss) {}

export class VQWorldBossRewardDailyTbl extends table(tbl.VQWorldBossRewardDaily, "id") {
  /**
   * An alias of the inherited getAllCfg, thus the same shared list: copy it before sorting.
   */
  static readonly getCfgs = VQWorldBossRewardDailyTbl.getAllCfg;
}

export class VQWorldBossRewardWeekTbl extends table(tbl.VQWorldBossRewardWeek, "id") {
  static readonly getCfgs = VQWorldBossRewardWeekTbl.getAllCfg;
}
