import {
  ARRAY,
  CLASS,
  fields,
  findEntry,
  type Found,
  INT32,
  MessageBase,
  type RecordIds,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";

/** The state of one kind of draw. Sent alone, it adds or updates. */
export class OneLottery extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["freeCount", UINT16],
    ["freeTime", UINT32],
    ["erLun", UINT16],
    ["erCount", UINT32],
    ["allCount", UINT32],
    ["allCount1", UINT32],
    ["allCount2", UINT32],
    ["allCount3", UINT32],
  ]);

  type = 0;
  freeCount = 0;
  freeTime = 0; // when the last free draw came
  erLun = 0; // cycle of the extra rewards
  erCount = 0; // count within that cycle
  allCount = 0; // draws in all
  allCount1 = 0; // draws towards the guarantee of reset kind 1
  allCount2 = 0;
  allCount3 = 0;
}

export class LotteryData extends MessageBase {
  static override DES = fields(() => [["arr", ARRAY, [CLASS, OneLottery]]]);

  arr: OneLottery[] = [];

  /** Of two entries of one type, the earlier. */
  getOne(type: number): Found<OneLottery> | null {
    return findEntry(this.arr, (one) => one.type === type);
  }
}

/** A draw, and its result. */
export class LotteryMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["cfgId", UINT32],
    ["val1", INT32],
    ["val2", INT32],
    ["val3", INT32],
    ["count", UINT16],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  type = 0; // the draw kind
  cfgId = 0; // the pool
  val1 = 0; // the buy type, or the extra reward to claim (-1 for all)
  val2 = 0;
  val3 = 0;
  count = 0;
  invArr: InventoryAddGS2C[] = [];
}

export const TreasureHuntMsg: RecordIds = {
  6201: OneLottery,
  6202: LotteryData,
  6203: LotteryMsg,
};
