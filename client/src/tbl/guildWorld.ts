/*
 * Binds guild sheets to their row types and key columns, so that callers look rows up through
 * static methods; those made with `settings` name no key column. A few classes add searches that
 * scan the loaded rows on each call. The fog table instead fills a map from `onLoad` while its
 * rows come in, so its lookup by function answers only after the load.
 */
import { settings, table } from "./accessor";
import * as tbl from "./rows/guildWorld";

export class VQGuildAssembleTbl extends table(tbl.VQGuildAssemble, "id") {}

export class VQGuildGVGTbl extends settings(tbl.VQGuildGVG) {}

export class VQGuildGVGRankTbl extends table(tbl.VQGuildGVGRank, "rankId") {}

export class VQGuildRadarTbl extends table(tbl.VQGuildRadar, "id") {}

export class VQGuildRadar1Tbl extends table(tbl.VQGuildRadar1, "level") {}

export class VQGuildWarReportTbl extends table(tbl.VQGuildWarReport, "id") {}

export class VQGuildWeakenTowerTbl extends table(tbl.VQGuildWeakenTower, "id") {}

export class VQGuildWorldTbl extends table(tbl.VQGuildWorld, "id") {}

export class VQGuildWorldActivityTbl extends table(tbl.VQGuildWorldActivity, "id") {}

/**
 * The third argument gives a row a second key beside its id: level 3, quality 4 and type 1 make
 * "3_4_1".
 */
export class VQGuildWorldExploreTbl extends table(
  tbl.VQGuildWorldExplore,
  "id",
  (row) => `${row.level}_${row.quality}_${row.type}`,
) {}

export class VQGuildWorldExplore1Tbl extends table(tbl.VQGuildWorldExplore1, "level") {}

export class VQGuildWorldExploreFixedTbl extends table(tbl.VQGuildWorldExploreFixed, "id") {}

export class VQGuildWorldExploreSettingTbl extends settings(tbl.VQGuildWorldExploreSetting) {}

export class VQGuildWorldGoldenPigTbl extends table(tbl.VQGuildWorldGoldenPig, "id") {
  static getArrByType(type: number): VQGuildWorldGoldenPigTbl[] {
    return VQGuildWorldGoldenPigTbl.getAllCfg().filter((row) => row.type === type);
  }
}

export class VQGuildWorldMapTbl extends table(tbl.VQGuildWorldMap, "id") {}

export class VQGuildWorldMonsterTbl extends table(tbl.VQGuildWorldMonster, "id") {
  /** The strongest of a kind that the guild's level has reached, else its weakest. */
  static getCFGByTypeLv(type: number, level: number): VQGuildWorldMonsterTbl | undefined {
    // `filter` makes a new array, so the sort leaves the order of the table's own rows alone.
    const kind = VQGuildWorldMonsterTbl.rows
      .filter((row) => row.type === type)
      .sort((a, b) => a.level - b.level);
    const reached = kind.findLast((row) => row.level <= level);
    // Of rows with equal levels the first in the sheet wins: with levels 1, 5, 5, 10 and a guild
    // at 7, `reached` is the second 5 and the first 5 is returned. Below the lowest level
    // `reached` is undefined, and `at(0)` gives the weakest. A kind without rows gives undefined.
    return kind.find((row) => row.level === reached?.level) ?? kind.at(0);
  }
}

export class VQGuildWorldMonsterInvadeTbl extends table(tbl.VQGuildWorldMonsterInvade, "id") {}

export class VQGuildWorldResourceTbl extends table(tbl.VQGuildWorldResource, "id") {}

/** One row a map; what holds for all is read from the first. */
export class VQGuildWorldSettingTbl extends settings(tbl.VQGuildWorldSetting) {}

export class VQGuildWorldUnlockTbl extends table(tbl.VQGuildWorldUnlock, "id") {}

export class VQGuildWorldUnlockFogTbl extends table(tbl.VQGuildWorldUnlockFog, "id") {
  static readonly _unlockFuncFogId = new Map<number, number>();

  /** The fog that hides a function. */
  static getIdByUnlockType(type: number): number | undefined {
    return VQGuildWorldUnlockFogTbl._unlockFuncFogId.get(type);
  }

  override onLoad(): void {
    // A row with 0 or an empty cell here hides no function and stays out of the map. If two rows
    // name the same function, the later one replaces the earlier.
    if (this.unlock_system)
      VQGuildWorldUnlockFogTbl._unlockFuncFogId.set(this.unlock_system, this.id);
  }
}

export class VQGuildWorldActivityDescTbl extends table(tbl.VQGuildWorldchaodu, "aid") {
  static getDesc(aid: number): string {
    return VQGuildWorldActivityDescTbl.getCfg(aid)?.des ?? "";
  }
}

export class VQGuildWorldmineTbl extends table(tbl.VQGuildWorldmine, "id") {}

export class VQGuildWorldresTbl extends table(tbl.VQGuildWorldres, "id") {}
