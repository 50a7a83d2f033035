/*
 * Answers queries on the horcrux sheets and gathers, while rows load, what no single row can tell.
 * The `onLoad` hooks raise a static maximum or add to a list by square, so those statics are
 * complete only once the whole sheet is in. The prayer, shop and stone queries scan `rows` on each
 * call instead.
 */
import { HorcruxColor } from "../../message/enums";
import { settings, sheet, table } from "./accessor";
import { append } from "./groups";
import * as tbl from "./rows/collectibles";

export class VQHQ2Tbl extends table(tbl.VQHorcrux2, "id") {}

export class VQHQ2ChoseTbl extends table(tbl.VQHorcrux2Chose, "id") {}

export class VQHQ2FireTbl extends table(tbl.VQHorcrux2Fire, "level") {
  static maxLv = 0;

  override onLoad(): void {
    VQHQ2FireTbl.maxLv = Math.max(VQHQ2FireTbl.maxLv, this.level);
  }
}

export class VQHQ2LevelTbl extends sheet(
  tbl.VQHorcrux2Level,
  (row) => `${row.horcrux_id}_${row.level}`,
) {
  /**
   * The highest level over all horcruxes together, not of one `horcrux_id`; 0 until a row has
   * loaded.
   */
  static maxLv = 0;

  static getCfg(id: number, level: number): VQHQ2LevelTbl | undefined {
    return VQHQ2LevelTbl.DIC?.get(`${id}_${level}`);
  }

  override onLoad(): void {
    VQHQ2LevelTbl.maxLv = Math.max(VQHQ2LevelTbl.maxLv, this.level);
  }
}

export class VQHQ2PrayerTbl extends table(tbl.VQHorcrux2Prayer, "id") {
  /** The pool of a day of the server. */
  static getCfgByKFDay(kfDay: number): VQHQ2PrayerTbl | undefined {
    // Needs rows in rising order of `appear`. With rows at 1, 8 and 15, day 10 gives the row of 8;
    // a day before the first row gives undefined.
    return VQHQ2PrayerTbl.rows.findLast((row) => row.appear <= kfDay);
  }
}

export class VQHQ2SetTbl extends settings(tbl.VQHorcrux2Set) {}

export class VQHQ2ShopTbl extends table(tbl.VQHorcrux2Shop, "id") {
  /** `show` 1 takes a good off the shelf. */
  static getShopArr(): VQHQ2ShopTbl[] {
    return VQHQ2ShopTbl.rows.filter((row) => row.show !== 1);
  }
}

export class VQHQ2StoneTbl extends table(tbl.VQHorcrux2Stone, "square") {
  static getCfgArrByColor(color: HorcruxColor): VQHQ2StoneTbl[] {
    // Colours count from 1 and the column from 0, so colour 3 reads `appear_rate[2]`. Only an
    // exact 1 lets the stone in.
    return VQHQ2StoneTbl.rows.filter((row) => row.appear_rate[color - 1] === 1);
  }
}

export class VQHQ2StoneLevelTbl extends table(tbl.VQHorcrux2Stonelevel, "level") {
  /** The progress levels on each plate. */
  static readonly squareInfo = new Map<number, number[]>();

  static getSquareLvArr(square: number): number[] | undefined {
    return VQHQ2StoneLevelTbl.squareInfo.get(square);
  }

  override onLoad(): void {
    append(VQHQ2StoneLevelTbl.squareInfo, this.square, this.level);
  }
}

export class VQHQ2PanMapTbl extends table(tbl.VQHorcrux2Stonesmap, "id") {}

export class VQHQ2PanTbl extends table(tbl.VQHorcrux2Stonesquare, "square") {
  static max = 0;

  override onLoad(): void {
    VQHQ2PanTbl.max = Math.max(VQHQ2PanTbl.max, this.square);
  }
}

export class VQHorcruxVFXTbl extends table(tbl.VQHorcruxVFX, "id") {}
