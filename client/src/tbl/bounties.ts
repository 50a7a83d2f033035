/*
 * Row classes for wanted bosses and bounties; the daily bounties are searched by land and group
 * with a full scan at each call.
 */
import { table } from "./accessor";
import * as tbl from "./rows/tasks";

export class VQBossWantedTbl extends table(tbl.VQBossWanted, "id") {}

export class VQDailyWantedTbl extends table(tbl.VQMonsterReward, "id") {
  static getIdsByGroup(geoId: number, groupId: number): number[] {
    return VQDailyWantedTbl.getAllCfg()
      .filter((row) => row.geoId === geoId && row.groupId === groupId)
      .map((row) => row.id);
  }

  static getMaxGroupIdByGeoId(geoId: number): number {
    // Starting from 0 makes 0 the answer for a land without rows.
    return VQDailyWantedTbl.getAllCfg().reduce(
      (max, row) => (row.geoId === geoId ? Math.max(max, row.groupId) : max),
      0,
    );
  }
}

export class VQMonsterRewardDialogTbl extends table(tbl.VQMonsterRewardDialog, "id") {}
