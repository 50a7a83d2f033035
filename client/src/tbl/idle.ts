/*
 * Binds the idle and exploration sheets to their keys and adds small lookups over the loaded rows.
 * Nothing is cached here, so each call reads the table as it stands.
 */
import { table } from "./accessor";
import * as tbl from "./rows/idle";

export class VQExploreEventExtraTbl extends table(tbl.VQExploreEventExtra, "id") {}

export class VQFastIdleTbl extends table(tbl.VQFastIdle, "id") {
  /**
   * Counts rows: with the card each row is one use, without it only those whose `monthCard` is 0.
   */
  static getMaxCount(haveMonthCard: boolean): number {
    return VQFastIdleTbl.getAllCfg().filter((row) => haveMonthCard || row.monthCard === 0).length;
  }
}

export class VQGodIdleRewardTbl extends table(tbl.VQGodidleReward, "id") {}

export class VQIdleExpTbl extends table(tbl.VQIdleExp, "id") {}

export class VQidleMainLvTbl extends table(tbl.VQIdleMainLv, "mainLv") {}

export class VQIdleRewardTbl extends table(tbl.VQIdleReward, "id") {
  static readonly getCfgAll = VQIdleRewardTbl.getAllCfg;
}

export class VQIdleRewardLvTbl extends table(
  tbl.VQIdleRewardLv,
  "id",
  (row) => row.type * 100000 + row.lv,
) {
  /**
   * Must build the number as the second key above does: type 3 and level 12 give 300012. Levels
   * have to stay below 100000, or they would run into the next type.
   */
  static getCfgByType2Lv(type: number, lv: number): VQIdleRewardLvTbl | undefined {
    return VQIdleRewardLvTbl.getCfg(type * 100000 + lv);
  }
}

export class VQIdleSideLvTbl extends table(tbl.VQIdleSideLv, "id") {
  static getCfgsByGeologyId(geologyId: number | string): VQIdleSideLvTbl[] {
    return VQIdleSideLvTbl.rows.filter((row) => row.geologyId === Number(geologyId));
  }
}

export class VQTimeBoxTbl extends table(tbl.VQTimeBox, "id") {}

export class VQTreasurepotTbl extends table(tbl.VQTreasurepot, "pot_lv") {
  static readonly getCfgAll = VQTreasurepotTbl.getAllCfg;

  /**
   * Reads the last row, so the sheet must be sorted by rising `pot_lv`.
   */
  static get maxLevel(): number | undefined {
    return VQTreasurepotTbl.rows.at(-1)?.pot_lv;
  }
}
