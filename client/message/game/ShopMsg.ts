/*
 * Keeps what the player has bought and which gift packs were taken, and defines the message for a
 * purchase. `ShopData` holds a separate list of `ShopOneInfo` entries for each shop; `listOf`
 * turns a shop type into its list, and `getOne` searches that list for one goods row. `ShopBuyMsg`
 * carries the same entries, so a change from the server has the form of the stored state.
 */
import { eShopType } from "../enums";
import {
  ARRAY,
  CLASS,
  fields,
  findEntry,
  type Found,
  MessageBase,
  type RecordIds,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";
import { OneGiftData } from "./BagMsg";

/** The purchases of one goods row. */
export class ShopOneInfo extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT32],
    ["count", UINT32],
    ["sT", UINT32],
  ]);

  cfgId = 0;
  /**
   * Read it together with `sT`: a count that belongs to an earlier period says nothing about what
   * may be bought now.
   */
  count = 0; // bought in the running limit period
  sT = 0; // start of that period
}

/** What the player has bought, shop by shop. */
export class ShopData extends MessageBase {
  /**
   * A new shop needs a row here, an array field below and a case in `listOf`; without the row its
   * purchases do not travel.
   */
  static override DES = fields(() => [
    ["drc", UINT8],
    ["mpCount", UINT16],
    ["dailyArr", ARRAY, [CLASS, ShopOneInfo]],
    ["ladderArr", ARRAY, [CLASS, ShopOneInfo]],
    ["cycleArr", ARRAY, [CLASS, ShopOneInfo]],
    ["horcruxArr", ARRAY, [CLASS, ShopOneInfo]],
    ["arenaArr", ARRAY, [CLASS, ShopOneInfo]],
    ["unionArr", ARRAY, [CLASS, ShopOneInfo]],
    ["petArr", ARRAY, [CLASS, ShopOneInfo]],
    ["heishiArr", ARRAY, [CLASS, ShopOneInfo]],
    ["gongfuArr", ARRAY, [CLASS, ShopOneInfo]],
    ["sideEventArr", ARRAY, [CLASS, ShopOneInfo]],
    ["huoArr", ARRAY, [CLASS, ShopOneInfo]],
    ["huoTaskArr", ARRAY, [UINT16]],
    ["huoGiftArr", ARRAY, [UINT16]],
    ["dogArr", ARRAY, [CLASS, ShopOneInfo]],
    ["arenaCrossArr", ARRAY, [CLASS, ShopOneInfo]],
    ["sacrificeArr", ARRAY, [CLASS, ShopOneInfo]],
    ["rogueArr", ARRAY, [CLASS, ShopOneInfo]],
    ["teamChapterArr", ARRAY, [CLASS, ShopOneInfo]],
    ["wabaoArr", ARRAY, [CLASS, ShopOneInfo]],
    ["baokuArr", ARRAY, [CLASS, ShopOneInfo]],
  ]);

  drc = 0; // refreshes of the daily shop today
  mpCount = 0; // purchases of coins for jade
  dailyArr: ShopOneInfo[] = [];
  ladderArr: ShopOneInfo[] = [];
  cycleArr: ShopOneInfo[] = [];
  horcruxArr: ShopOneInfo[] = [];
  arenaArr: ShopOneInfo[] = [];
  unionArr: ShopOneInfo[] = [];
  petArr: ShopOneInfo[] = [];
  heishiArr: ShopOneInfo[] = [];
  gongfuArr: ShopOneInfo[] = [];
  sideEventArr: ShopOneInfo[] = [];
  huoArr: ShopOneInfo[] = [];
  huoTaskArr: number[] = []; // the claimed tasks of the shop of many floors
  huoGiftArr: number[] = []; // its packs that were bought
  dogArr: ShopOneInfo[] = [];
  arenaCrossArr: ShopOneInfo[] = [];
  sacrificeArr: ShopOneInfo[] = [];
  rogueArr: ShopOneInfo[] = [];
  teamChapterArr: ShopOneInfo[] = [];
  wabaoArr: ShopOneInfo[] = [];
  baokuArr: ShopOneInfo[] = [];

  /**
   * Returns the stored array itself, not a copy, so adding to or removing from the result changes
   * this object. Two pairs of types share a list: `daily` with `allDailyGoods`, and `ladder` with
   * `ladderLimits`. `huoTaskArr` and `huoGiftArr` cannot be reached this way, since they hold
   * plain numbers. There is no default case, so a new member of `eShopType` needs its own case.
   */
  listOf(type: eShopType): ShopOneInfo[] {
    switch (type) {
      case eShopType.daily:
      case eShopType.allDailyGoods:
        return this.dailyArr;
      case eShopType.ladder:
      case eShopType.ladderLimits:
        return this.ladderArr;
      case eShopType.cycle:
        return this.cycleArr;
      case eShopType.horcrux:
        return this.horcruxArr;
      case eShopType.jinjichang:
        return this.arenaArr;
      case eShopType.union:
        return this.unionArr;
      case eShopType.gacha_petshop:
        return this.petArr;
      case eShopType.heishi:
        return this.heishiArr;
      case eShopType.gongfu:
        return this.gongfuArr;
      case eShopType.sideEvent:
        return this.sideEventArr;
      case eShopType.huo:
        return this.huoArr;
      case eShopType.dog:
        return this.dogArr;
      case eShopType.arenaCross:
        return this.arenaCrossArr;
      case eShopType.sacrifice:
        return this.sacrificeArr;
      case eShopType.rogue:
        return this.rogueArr;
      case eShopType.teamChapter:
        return this.teamChapterArr;
      case eShopType.wabao:
        return this.wabaoArr;
      case eShopType.baoku:
        return this.baokuArr;
    }
  }

  /**
   * The shop type matters as much as the id, because only that shop's list is searched. `daily`
   * and `allDailyGoods` find the same entry for one `cfgId`. Callers must handle null, as for
   * goods without an entry.
   */
  getOne(type: eShopType, cfgId: number): Found<ShopOneInfo> | null {
    return findEntry(this.listOf(type), (one) => one.cfgId === cfgId);
  }
}

export class ShopBuyMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["cfgId", UINT32],
    ["uArr", ARRAY, [CLASS, ShopOneInfo]],
    ["count", UINT32],
  ]);

  /**
   * 0 stands for no shop and is not accepted by `ShopData.listOf`, so rule it out before looking
   * up a list.
   */
  type: eShopType | 0 = 0;
  cfgId = 0;
  uArr: ShopOneInfo[] = []; // from the server: the entries that have changed
  /**
   * Starts at 1, not 0, so a message whose count is left alone stands for a single purchase.
   */
  count = 1;
}

/** The gift packs taken. */
export class GiftData extends MessageBase {
  static override DES = fields(() => [
    ["arr", ARRAY, [CLASS, OneGiftData]],
    ["power_time", UINT32],
  ]);

  arr: OneGiftData[] = [];
  /**
   * The value 5 is binary 101, so gifts 0 and 2 are taken and gift 1 is open; taking gift 1 makes
   * it 7. Test gift i with a mask, not by comparing the whole number.
   */
  power_time = 0; // bit i is set once today's fixed-time stamina gift i is taken

  getOne(cfgId: number): Found<OneGiftData> | null {
    return findEntry(this.arr, (one) => one.cfgId === cfgId);
  }
}

/**
 * `OneGiftData` travels inside `GiftData` but has no row here, as it is imported from another
 * module.
 */
export const ShopMsg: RecordIds = {
  6101: ShopOneInfo,
  6102: ShopData,
  6103: ShopBuyMsg,
  6104: GiftData,
};
