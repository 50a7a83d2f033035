/*
 * Serves the sheets of the cave, the goods escort, the forbidden land and the world boss. Most
 * classes add nothing to the plain lookup by key. The escort sheets gather their highest quality
 * and their ranks by type in `onLoad`, so both are incomplete until loading has ended. The cave
 * map turns a cell into a gem number, and the damage rewards are chosen by a shared test of the
 * lower bound.
 */
import { settings, table } from "./accessor";
import { groups } from "./groups";
import { recruitLines } from "./recruitLines";
import * as tbl from "./rows/guildWorld";

export class VQGuildWorldCaveSettingTbl extends settings(tbl.VQCave) {}

export class VQGuildWorldCaveMapTbl extends table(
  tbl.VQCaveMap,
  "id",
).of<VQGuildWorldCaveMapTbl>() {
  /** Which gem, from 1, lies on the cell; 0 for none. */
  getGemIndexByXY(x: number, y: number): number {
    const shapes = [this.shape1_xy, this.shape2_xy, this.shape3_xy, this.shape4_xy, this.shape5_xy];
    return (
      shapes
        .slice(0, this.sum)
        .findIndex((cells) => cells?.some(([cx, cy]) => cx === x && cy === y)) + 1
    );
  }
}

export class VQGuildWorldCavePalletTbl extends table(tbl.VQCavePallet, "leve") {}

export class VQGuildWorldCaveResTbl extends table(tbl.VQCaveRrs, "id") {}

export class VQGuildWorldCaveShopTbl extends table(tbl.VQCaveShop, "id") {}

export class VQGuildEscortGoodsTbl extends table(tbl.VQGuildEscortgoods, "id") {
  /**
   * Stays 0 until the rows are loaded, and then only rises.
   */
  static maxQuality = 0;

  override onLoad(): void {
    VQGuildEscortGoodsTbl.maxQuality = Math.max(VQGuildEscortGoodsTbl.maxQuality, this.quality);
  }
}

export class VQGuildEscortgoodsAdTbl extends table(tbl.VQGuildEscortgoodsAd, "id") {}

export class VQGuildEscortgoodsLevelTbl extends table(tbl.VQGuildEscortgoodsLevel, "id") {}

export class VQGuildEscortgoodsRankTbl extends table(tbl.VQGuildEscortgoodsRank, "id") {
  static readonly dataArrByType = groups<VQGuildEscortgoodsRankTbl>();

  override onLoad(): void {
    (VQGuildEscortgoodsRankTbl.dataArrByType[this.type] ??= []).push(this);
  }
}

export class VQGuildEscortgoodsSettingTbl extends settings(tbl.VQGuildEscortgoodsSetting) {}

export class VQGuildForbiddenLandBossTbl extends table(tbl.VQGuildForbiddenLandBoss, "id") {}

export class VQGuildForbiddenLandBossChatTbl extends recruitLines(
  tbl.VQGuildForbiddenLandBossChat,
) {}

export class VQGuildForbiddenLandBossRankTbl extends table(
  tbl.VQGuildForbiddenLandBossRank,
  "id",
) {}

export class VQGuildForbiddenLandBossRewardTbl extends table(
  tbl.VQGuildForbiddenLandBossReward,
  "id",
) {}

export class VQGuildForbiddenLandBossSetTbl extends settings(tbl.VQGuildForbiddenLandBossSet) {}

export class VQGuildForbiddenLandBossUnlockTbl extends table(
  tbl.VQGuildForbiddenLandBossUnlock,
  "id",
) {}

export class VQGuildWorldActivitySettingTbl extends settings(tbl.VQGuildWorldActivitySetting) {
  static get boss_duration_timeMS(): number | undefined {
    const seconds = VQGuildWorldActivitySettingTbl.boss_duration_time;
    // Checks for undefined rather than falsiness, so a duration of 0 remains 0 and is not mistaken
    // for missing settings; 90 seconds give 90000.
    return seconds === undefined ? undefined : seconds * 1000;
  }
}

export class VQGuildWorldBossDrumTbl extends table(tbl.VQGuildWorldBossDrum, "id") {}

export class VQGuildWorldBossRankTbl extends table(tbl.VQGuildWorldBossRank, "id") {}

export class VQGuildWorldBossRewardTbl extends table(tbl.VQGuildWorldBossReward, "id") {}

export class VQGuildWorldBossSettingTbl extends settings(tbl.VQGuildWorldBossSetting) {}

export class VQGuildWorldMVPRewardTbl extends table(tbl.VQGuildWorldMvpReward, "id") {
  static getCFGByDamage(damage: number): VQGuildWorldMVPRewardTbl | undefined {
    // Searching from the end finds the best reward reached, provided the intervals rise down the
    // sheet. With lower bounds 100 and 500, damage of 700 gives the second row, and damage of 50
    // gives undefined.
    return VQGuildWorldMVPRewardTbl.rows.findLast((row) =>
      VQGuildWorldMVPRewardTbl.isAchieved(damage, row),
    );
  }

  static isAchieved(damage: number, row: VQGuildWorldMVPRewardTbl): boolean {
    // Looks at the lower bound alone, so damage beyond the end of an interval still counts as
    // achieved.
    return damage >= row.pointInterval[0];
  }
}
