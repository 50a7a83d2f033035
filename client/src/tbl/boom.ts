/*
 * Row classes for the boom sheets, with lookups by item, by grade and by the number of booms
 * already made. `VQBoomRateshowTbl` sorts its rows by grade as they load, while the roulette
 * filters its rows at each call.
 */
import { table } from "./accessor";
import type { ItemKey, ItemPair } from "./cells";
import { groups } from "./groups";
import * as tbl from "./rows/idle";

/**
 * The key is built from `item_id`, not from `id`: a row for item 5 is found under `item_5`.
 * `getCfgByItemId` must build the same text, or its lookups miss.
 */
export class VQBoomBoxTbl extends table(tbl.VQBoomBox, "id", (row) => `item_${row.item_id}`) {
  static getCfgByItemId(itemId: ItemKey): VQBoomBoxTbl | undefined {
    return VQBoomBoxTbl.getCfg(`item_${itemId}`);
  }
}

export class VQBoomDailyTbl extends table(tbl.VQBoomDaily, "id") {
  static readonly getCfgs = VQBoomDailyTbl.getAllCfg;
}

export class VQBoomHintTbl extends table(tbl.VQBoomHint, "id") {}

export class VQBoomHintDungeonTbl extends table(tbl.VQBoomHintDungeon, "id") {}

export class VQBoomHintMonsterTbl extends table(tbl.VQBoomHintMonster, "id") {}

export class VQBoomHintShopTbl extends table(tbl.VQBoomHintShop, "id") {}

export class VQBoomRateTbl extends table(tbl.VQBoomRate, "id") {}

export class VQBoomRateSettingTbl extends table(tbl.VQBoomRateSetting, "type") {
  static readonly getCfgAll = VQBoomRateSettingTbl.getAllCfg;
}

export class VQBoomRateshowTbl extends table(tbl.VQBoomRateshow, "id") {
  static readonly dataByType = groups<VQBoomRateshowTbl>();

  override onLoad(): void {
    (VQBoomRateshowTbl.dataByType[this.boom_grade] ??= []).push(this);
  }
}

export class VQBoomRouletteTbl extends table(tbl.VQBoomRoulette, "id") {
  static getCfgAll(grade: number): VQBoomRouletteTbl[] {
    // Only the last four digits of the argument count, so 30002 selects the rows of grade 2.
    return VQBoomRouletteTbl.rows.filter((row) => row.grade === grade % 10000);
  }
}

export class VQBoomSettingTbl extends table(tbl.VQBoomSetting, "id") {
  static readonly getCfgAll = VQBoomSettingTbl.getAllCfg;

  /** The price of the next boom after `count` of the day; past the list the last one holds. */
  static getCost(count: number, type: number): ItemPair | undefined {
    const cost = VQBoomSettingTbl.getCfg(type)?.cost;
    // With three prices, count 0 takes the first and counts 2 and 7 both take the third. An
    // unknown type or an empty list gives undefined.
    return cost?.[Math.min(cost.length - 1, count)];
  }
}

export class VQBoomSpecialTbl extends table(tbl.VQBoomSpecial, "id") {}
