import { ARRAY, CLASS, MessageBase, UINT16, UINT32, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";

export class DiggingUserData extends MessageBase {
  static override DES = fields(() => [
    ["key_count", UINT32],
    ["dig_count", UINT32],
    ["level", UINT32],
    ["layer", UINT32],
    ["grid_arr", ARRAY, [UINT32]],
    ["shopIdArr", ARRAY, [UINT32]],
  ]);

  key_count = 0;
  dig_count = 0;
  /** The layer shown. */
  level = 1;
  /** The shop's rows are open up to this layer. */
  layer = 0;
  /** 5 columns by 6 rows, at x + 5 * y. `packCell` of the digging's rules tells what a number says. */
  grid_arr: number[] = [];
  /** The shop rows bought. */
  shopIdArr: number[] = [];
}

export class GetDiggingUserDataC2GS extends MessageBase {}

/** Digs one cell, counted from 0. The answer is `DiggingUserData`. */
export class DiggingC2GS extends MessageBase {
  static override DES = fields(() => [
    ["grid_x", UINT8],
    ["grid_y", UINT8],
  ]);

  grid_x = 0;
  grid_y = 0;
}

/** Digs every cell that is left, a pickaxe each. */
export class DiggingAllC2GS extends MessageBase {}

/** Opens the box, or takes the item, of a dug cell. */
export class DiggingOpenBoxC2GS extends MessageBase {
  static override DES = fields(() => [
    ["grid_x", UINT8],
    ["grid_y", UINT8],
  ]);

  grid_x = 0;
  grid_y = 0;
}

export class DiggingOpenBoxGS2C extends MessageBase {
  static override DES = fields(() => [
    ["grid_x", UINT8],
    ["grid_y", UINT8],
    ["successRate", ARRAY, [UINT8]],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  grid_x = 0;
  grid_y = 0;
  /** Up to four draws: 1 a success, 0 a failure. */
  successRate: number[] = [];
  invArr: InventoryAddGS2C[] = [];
}

/** Goes down to the next layer. */
export class DiggingOpenLevelC2GS extends MessageBase {}

export class DiggingOpenLevelGS2C extends MessageBase {
  static override DES = fields(() => [["invArr", ARRAY, [CLASS, InventoryAddGS2C]]]);

  /** What was not yet taken on the layer left behind. */
  invArr: InventoryAddGS2C[] = [];
}

export class DiggingBuyShopC2GS extends MessageBase {
  static override DES = fields(() => [["shopId", UINT16]]);

  shopId = 0;
}

export const DiggingMsg: RecordIds = {
  1601: DiggingUserData,
  1602: GetDiggingUserDataC2GS,
  1603: DiggingC2GS,
  1604: DiggingAllC2GS,
  1605: DiggingOpenBoxC2GS,
  1606: DiggingOpenBoxGS2C,
  1607: DiggingOpenLevelC2GS,
  1608: DiggingOpenLevelGS2C,
  1609: DiggingBuyShopC2GS,
};
