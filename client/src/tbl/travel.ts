/*
 * Holds the sheets of expeditions, travel and turn-based fights. Most are plain lookups by key.
 * `ExpdFightTbl` also indexes its rows by lap while they load, so its statics are complete only
 * after the last row; the travel queries filter or read the rows at each call.
 */
import { settings, table } from "./accessor";
import { groups } from "./groups";
import * as tbl from "./rows/modes";

export class TrunBaseMonsterTbl extends table(tbl.TrunBaseMonster, "id") {}

export class TurnBasePlayerTbl extends table(tbl.TrunBasePlayer, "config_name") {}

export class ExpdAdventureEventTbl extends table(tbl.VQExpdAdventureEvent, "id") {}

export class ExpdCircleTbl extends table(tbl.VQExpdCircle, "id") {}

export class VQExpdCourseTbl extends table(tbl.VQExpdCourse, "id") {}

export class ExpdFightTbl extends table(tbl.VQExpdFight, "id") {
  /** The fights of each lap. */
  static readonly dataByNum = groups<ExpdFightTbl>();
  static maxCircle = 0;

  override onLoad(): void {
    // Rows with circles 1, 1 and 2 give a list of two, a list of one and a `maxCircle` of 2.
    (ExpdFightTbl.dataByNum[this.circle] ??= []).push(this);
    // Compares with the maximum so far, so the rows may come in any order.
    ExpdFightTbl.maxCircle = Math.max(ExpdFightTbl.maxCircle, this.circle);
  }
}

export class ExpdMapTbl extends table(tbl.VQExpdMap, "id") {}

export class ExpdRewardEventTbl extends table(tbl.VQExpdRewardEvent, "id") {}

export class ExpdRewardItemTbl extends table(tbl.VQExpdRewardItem, "id") {}

export class ExpdRewardPointTbl extends settings(tbl.VQExpdRewardPoint) {}

export class ExpdSettingTbl extends settings(tbl.VQExpdSetting) {}

export class ExpdShopTbl extends table(tbl.VQExpdShop, "id") {}

export class VQExpdTreasureTbl extends table(tbl.VQExpdTreasure, "id") {}

export class ExpdEventDescTbl extends table(tbl.VQExpdeventdesc, "event") {}

export class TravelPortTbl extends table(tbl.VQPortTravel, "id") {
  /**
   * The same function under a second name; it reads the rows when called, not when the class is
   * defined.
   */
  static readonly getCfgs = TravelPortTbl.getAllCfg;
}

export class VQSubportTbl extends table(tbl.VQSubport, "id") {}

export class TravelEventTbl extends table(tbl.VQTravelEvent, "id").of<TravelEventTbl>() {
  getType(): number {
    return this.type;
  }
}

export class TravelEventListTbl extends table(tbl.VQTravelEventList, "id") {
  /**
   * Despite the name, the argument is matched with `mark_id`, which several rows may share, and
   * not with the key.
   */
  static getAllCfgById(mark_id: number): TravelEventListTbl[] {
    return TravelEventListTbl.getAllCfg().filter((row) => row.mark_id === mark_id);
  }
}

export class TravelEventResultTbl extends table(tbl.VQTravelEventResult, "id") {}

export class VQTravelRankTbl extends table(tbl.VQTravelRank, "id") {}

export class VQTravelShopTbl extends table(tbl.VQTravelShop, "id") {
  static readonly getShopArr = VQTravelShopTbl.getAllCfg;
}

export class TravelWeekrewardTbl extends table(tbl.VQTravelWeekreward, "id") {
  static get maxLevel(): number {
    // The id of the last row in the whole sheet, not of one `travel_id`. It is the highest only
    // while ids rise down the sheet; with no rows it is 0.
    return TravelWeekrewardTbl.rows.at(-1)?.id ?? 0;
  }

  static getAllCfgById(travelid: number): TravelWeekrewardTbl[] {
    return TravelWeekrewardTbl.getAllCfg().filter((row) => row.travel_id === travelid);
  }
}

export class TurnBaseMonTbl extends table(tbl.VQTurnBaseMonster, "id") {}
