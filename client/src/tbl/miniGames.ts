/*
 * Binds the mini-game, treasure and chibi sheets to table classes keyed by `id`, most of which add
 * nothing to the lookups they inherit. Logic of its own sits in `VQActivityMiniGameTbl`, which
 * picks rows by group and level and tells from an activity's record whether a row's game is
 * playable, locked or done.
 */
import { DateUtil } from "../utils/DateUitl";
import { table } from "./accessor";
import * as tbl from "./rows/draws";

export enum MiniGameState {
  Playable = 0,
  Locked = 1,
  Done = 2,
}

export class ChibiActorsTbl extends table(tbl.ChibiActors, "id") {}

export class ChibiStagesTbl extends table(tbl.ChibiStages, "id") {}

export class VQActivityMiniGameTbl extends table(
  tbl.VQActivityMiniGame,
  "id",
).of<VQActivityMiniGameTbl>() {
  static getCfgAll(group: number): VQActivityMiniGameTbl[] {
    return VQActivityMiniGameTbl.getAllCfg().filter((row) => row.group === group);
  }

  /**
   * The first match in row order wins; `undefined` when the group has no such level.
   */
  static getCfgByGroup2Level(group: number, level: number): VQActivityMiniGameTbl | undefined {
    return VQActivityMiniGameTbl.getAllCfg().find(
      (row) => row.group === group && row.level === level,
    );
  }

  /** One game opens each day from the activity's start `sT`; `numArr` holds the levels done. */
  getState(activityData: {
    sT: number;
    numArr: readonly number[];
  }): [state: MiniGameState, daysToWait: number] {
    // Tested before the day, so a finished level stays `Done` with no wait.
    if (activityData.numArr.includes(this.level)) return [MiniGameState.Done, 0];
    // With `day` 3 and an open day of 1 the row is locked for 2 more days; from open day 3 on the
    // difference is 0 or less and the game is playable.
    const daysToWait = this.day - DateUtil.getOpenDay(activityData.sT);
    return daysToWait > 0 ? [MiniGameState.Locked, daysToWait] : [MiniGameState.Playable, 0];
  }
}

export class VQActivityMiniGameTXZTbl extends table(tbl.VQActivityMiniGameTXZ, "id") {}

export class VQActivityMiniGameYuansuTbl extends table(tbl.VQActivityMiniGameYuansu, "id") {}

export class VQActivitytreasureTbl extends table(tbl.VQActivitytreasure, "id") {}

export class VQActivitytreasureLayerTbl extends table(tbl.VQActivitytreasureLayer, "id") {
  static readonly getCfgAll = VQActivitytreasureLayerTbl.getAllCfg;
}

export class VQActivitytreasureShopTbl extends table(tbl.VQActivitytreasureShop, "id") {}

export class VQMiniGameMosaicTbl extends table(tbl.VQMiniGameMosaic, "id") {}

export class VQMiniGameTXZTbl extends table(tbl.VQMiniGameTXZ, "id") {}

export class VQMiniGameYuansuTbl extends table(tbl.VQMiniGameYuansu, "id") {}

export class VQMiniGameConnectTbl extends table(tbl.VQMiniGameconnect, "id") {}

export class VQTreasureCompetitionTbl extends table(tbl.VQTreasureCompetition, "id") {}

export class VQActivitytreasureModuleTbl extends table(tbl.VQTreasureModule, "id") {}

export class VQActivitytreasurePlotTbl extends table(tbl.VQTreasurePlot, "id") {}
