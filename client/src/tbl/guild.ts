/*
 * Gives the guild sheets their lookups by type, level and step. Filters return a new array, empty
 * when nothing fits, while single lookups return undefined. Several classes offer `getAllCfg`
 * under a second name for their callers. The guide is the one place that reaches beyond the rows:
 * it asks the running guild manager for the current step and uses the sheet to express that there
 * is none.
 */
import { game } from "../game";
import { settings, table } from "./accessor";
import * as tbl from "./rows/guild";

export class VQGuildActiveRewardTbl extends table(tbl.VQGuildActiveReward, "id") {
  /**
   * The same function under another name, so a change to `getAllCfg` in the base reaches these
   * callers too.
   */
  static readonly getAlCfg = VQGuildActiveRewardTbl.getAllCfg;

  static getCfgByType(type: number): VQGuildActiveRewardTbl[] {
    return VQGuildActiveRewardTbl.getAllCfg().filter((row) => row.type === type);
  }
}

export class VQGuildBoxTbl extends table(tbl.VQGuildBox, "id") {}

export class VQGuildChekinTbl extends table(tbl.VQGuildChekin, "id") {}

export class VQGuildGiftTbl extends table(tbl.VQGuildGift, "id") {
  static getCfgByLvAndItemId(level: number, itemId: number): VQGuildGiftTbl | undefined {
    return VQGuildGiftTbl.getAllCfg().find(
      (row) => row.gift_level === level && row.item === itemId,
    );
  }
}

export class VQGuildGuideTbl extends table(tbl.VQGuildGuide, "id") {
  static getCfgArrByType(type: number): VQGuildGuideTbl[] {
    return VQGuildGuideTbl.getAllCfg().filter((row) => row.guidance_type === type);
  }

  /** The index of the guide's current step; its length when there is none to run. */
  static getGuildStep(type: number): number {
    // Step 0 is a valid answer, which is why `??` is used and not `||`. If the manager is absent
    // or gives no index, a guide of 4 steps returns 4, one past its last index.
    return (
      game.VqMouldGuildMgr?.ins.getStepIndex(type) ?? VQGuildGuideTbl.getCfgArrByType(type).length
    );
  }
}

export class VQGuildGiftLvTbl extends table(tbl.VQGuildGuildgift, "id") {
  static readonly getAlCfg = VQGuildGiftLvTbl.getAllCfg;
}

export class VQGuildHelpShopTbl extends table(tbl.VQGuildHelpshop, "id") {
  static readonly getShopArr = VQGuildHelpShopTbl.getAllCfg;
}

export class VQGuildLevelTbl extends table(tbl.VQGuildLevel, "id") {
  /** The carts of the top level. */
  static get maxCarNum(): number | undefined {
    // Takes the last row as the top level, so the sheet must list its levels in rising order. An
    // empty sheet gives undefined.
    return VQGuildLevelTbl.rows.at(-1)?.car;
  }

  static getCarNum(level: number): number | undefined {
    // The row id serves as the guild level here.
    return VQGuildLevelTbl.getCfg(level)?.car;
  }
}

export class VQGuildMasterTbl extends table(tbl.VQGuildMaster, "id") {
  static getCfgArrByType(type: number): VQGuildMasterTbl[] {
    return VQGuildMasterTbl.getAllCfg().filter((row) => row.type === type);
  }

  /** One row, whatever the name says. */
  static getCfgArrByTypeAndStep(type: number, step: number): VQGuildMasterTbl | undefined {
    return VQGuildMasterTbl.getAllCfg().find((row) => row.type === type && row.step === step);
  }
}

export class VQGuildNameTbl extends table(tbl.VQGuildName, "id") {}

export class VQGuildOrderTbl extends table(tbl.VQGuildOrder, "id") {}

export class VQGuildScienceTbl extends table(tbl.VQGuildScience, "id") {}

export class VQGuildScienceLayoutTbl extends table(tbl.VQGuildScienceLayout, "id") {}

export class VQGuildSettingTbl extends settings(tbl.VQGuildSetting) {}

export class VQGuildShopTbl extends table(tbl.VQGuildShop, "id") {
  static readonly getShopArr = VQGuildShopTbl.getAllCfg;
}

export class VQGuildWeekTaskTbl extends table(tbl.VQGuildWeektask, "id") {}
