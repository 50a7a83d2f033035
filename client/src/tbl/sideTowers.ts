/*
 * Looks up rows of the exploration's difficulty and side sheets. The difficulty and town queries
 * scan the rows on each call, while treasures are found straight by a composed key; a miss gives
 * undefined or an empty list.
 */
import { sheet, table } from "./accessor";
import * as tbl from "./rows/explore";

export class VQExploreDifficultyTbl extends table(tbl.VQExploreDifficulty, "id") {
  static getCfgByChapterId(chapterId: number): VQExploreDifficultyTbl | undefined {
    return VQExploreDifficultyTbl.getAllCfg().find((row) => row.chapterId === chapterId);
  }

  static getArrByMapId(mapId: number): VQExploreDifficultyTbl[] {
    return VQExploreDifficultyTbl.getAllCfg().filter((row) => row.mapId === mapId);
  }
}

export class VQExploreSideFBTbl extends table(tbl.VQExploreSideFB, "id") {}

/**
 * Rows are stored under three joined columns, so `getCfg(2, 1, 5)` reads the key `2_1_5`. The
 * template here and the one in `getCfg` must keep the same order and separator.
 */
export class VQExploreSideFBTreasureTbl extends sheet(
  tbl.VQExploreSideFBTreasure,
  (row) => `${row.group}_${row.treasure_type}_${row.number}`,
) {
  static getCfg(
    group: number,
    type: number,
    number: number,
  ): VQExploreSideFBTreasureTbl | undefined {
    return VQExploreSideFBTreasureTbl.DIC?.get(`${group}_${type}_${number}`);
  }
}

export class VQExploreSideTownTbl extends table(tbl.VQExploresideTown, "id") {
  static getTownIdsByMapId(mapId: number): number[] {
    return VQExploreSideTownTbl.rows.filter((row) => row.mapid === mapId).map((row) => row.id);
  }
}

export class VQExploreSideTownSettingTbl extends table(tbl.VQExploresideTownSetting, "id") {}
