import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  findEntry,
  FLOAT32,
  type Found,
  MessageBase,
  OBJECT,
  type RecordIds,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";

/** The purchases of one limited recharge tier. */
export class OneLimitRecharge extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT16],
    ["count", UINT16],
  ]);

  cfgId = 0;
  count = 0;
  sT = 0; // start of the limit period, which does not travel
}

export class OneMonthCard extends MessageBase {
  static override DES = fields(() => [
    ["eT", UINT32],
    ["rT", UINT32],
  ]);

  eT = 0; // when it expires
  rT = 0; // when the daily reward was last taken
  cfgId = 0; // does not travel: the card's key in `mcDic` tells it
}

/** The player's recharge state. */
export class VipData extends MessageBase {
  static override DES = fields(() => [
    ["buyyedIdArr", ARRAY, [UINT32]],
    ["firstIdArr", ARRAY, [UINT32]],
    ["limitArr", ARRAY, [CLASS, OneLimitRecharge]],
    ["mcDic", OBJECT, { type: CLASS, des: OneMonthCard }],
    ["mcIdArr", ARRAY, [UINT32]],
    ["mcET", UINT32],
    ["tIdArr", ARRAY, [UINT32]],
    ["tSe", UINT16],
    ["tCount", UINT32],
    ["taCount", UINT32],
    ["dayCount", UINT32],
  ]);

  buyyedIdArr: number[] = []; // tiers bought
  firstIdArr: number[] = []; // first recharges made
  limitArr: OneLimitRecharge[] = [];
  mcDic: Record<string, OneMonthCard> = {};
  mcIdArr: number[] = []; // month-card products bought
  mcET = 0; // end of the month card's effect
  tIdArr: number[] = []; // turntable rows won
  tSe = 0; // turntable sequence in use
  tCount = 0; // turntable draws at hand
  taCount = 0; // turntable draws made
  dayCount = 0; // today's bonus draws

  getOneLimitArr(rechargeCfgId: number): Found<OneLimitRecharge> | null {
    return findEntry(this.limitArr, (one) => one.cfgId === rechargeCfgId);
  }

  getOneLimit(rechargeCfgId: number): OneLimitRecharge | null {
    return this.getOneLimitArr(rechargeCfgId)?.[0] ?? null;
  }

  addLimitRecharge(rechargeCfgId: number, count = 1): Found<OneLimitRecharge> {
    let found = this.getOneLimitArr(rechargeCfgId);
    if (!found) {
      const entry = new OneLimitRecharge();
      entry.cfgId = rechargeCfgId;
      found = [entry, this.limitArr.push(entry) - 1];
    }
    found[0].count += count;
    return found;
  }
}

/** Asks for an order number before a payment. */
export class ApplyGameOrderIdMSG extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT32],
    ["itemId", UINT32],
    ["itemET", UINT32],
    ["isUserCoupon", BOOLEAN],
    ["gameOrderID", STRING],
  ]);

  cfgId = 0;
  itemId = 0; // the voucher used, if any
  itemET = 0; // when that voucher expires
  isUserCoupon = true;
  gameOrderID = ""; // filled in the answer
}

/** An order has been delivered. */
export class OrderEndGS2C extends MessageBase {
  static override DES = fields(() => [
    ["gameOrderID", STRING],
    ["cfgId", UINT32],
    ["price", UINT32],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);
  static override RENEWED = ["invArr"];

  gameOrderID = "";
  cfgId = 0;
  price = 0; // yuan
  invArr: InventoryAddGS2C[] = []; // the product's own rewards, without those of activities
}

/** What was recharged while no month card was active. */
export class MonthCardCountGS2C extends MessageBase {
  static override DES = fields(() => [
    ["mcCount", FLOAT32],
    ["smcCount", FLOAT32],
  ]);

  mcCount = 0;
  smcCount = 0; // towards the big month card
}

/** A first-recharge tier that has been bought. */
export class OneFirstRecharge extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["arr", ARRAY, [UINT32]],
  ]);

  type = 0;
  arr: number[] = []; // its rewards already claimed
}

export class FirstRechargeData extends MessageBase {
  static override DES = fields(() => [
    ["frDic", OBJECT, { type: CLASS, des: OneFirstRecharge }],
    ["frsDic", OBJECT, { type: UINT8 }],
  ]);

  frDic: Record<string, OneFirstRecharge> = {}; // by tier
  frsDic: Record<string, number> = {}; // 1 for each cumulative reward claimed
}

export const RechargeMsg: RecordIds = {
  6601: OneLimitRecharge,
  6602: OneMonthCard,
  6603: VipData,
  6604: ApplyGameOrderIdMSG,
  6605: OrderEndGS2C,
  6606: MonthCardCountGS2C,
  6607: OneFirstRecharge,
  6608: FirstRechargeData,
};
