import { ARRAY, CLASS, MessageBase, UINT16, UINT32, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";

/** One row of carts. */
export class ActivityMineCarLayerData extends MessageBase {
  static override DES = fields(() => [
    ["carId", UINT32],
    ["spotIdArr", ARRAY, [UINT32]],
    ["xArr", ARRAY, [UINT8]],
    ["eventIdArr", ARRAY, [UINT8]],
  ]);

  carId = 0;
  /** The spots of its five cells from the left; 0 for an empty one. */
  spotIdArr: number[] = [];
  /** The cells of the run that has brought the row. */
  xArr: number[] = [];
  /** For each of `xArr`: 0 nothing, 1 doubled, 2 upgraded. */
  eventIdArr: number[] = [];
}

export class ActivityMineCarUserData extends MessageBase {
  static override DES = fields(() => [
    ["carId", UINT32],
    ["layerDataArr", ARRAY, [CLASS, ActivityMineCarLayerData]],
    ["standardIdArr", ARRAY, [UINT32]],
    ["layer", UINT32],
    ["shopIdArr", ARRAY, [UINT32]],
  ]);

  carId = 0;
  layerDataArr: ActivityMineCarLayerData[] = [];
  /** The goals claimed. */
  standardIdArr: number[] = [];
  layer = 0;
  /** The shop rows bought. */
  shopIdArr: number[] = [];
}

/** Drives a new row of carts. */
export class ActivityMineCarRandomLayerC2GS extends MessageBase {}

export class ActivityMineCarRandomLayerGS2C extends MessageBase {
  static override DES = fields(() => [
    ["carId", UINT32],
    ["layerData", CLASS, ActivityMineCarLayerData],
    ["rewardArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  carId = 0;
  layerData = new ActivityMineCarLayerData();
  rewardArr: InventoryAddGS2C[] = [];
}

export class ActivityMineCarNextLayerC2GS extends MessageBase {}

/** Claims the reward of a goal. */
export class ActivityMineCarStandardRewardC2GS extends MessageBase {
  static override DES = fields(() => [["standardId", UINT16]]);

  standardId = 0;
}

export class ActivityMineCarStandardRewardGS2C extends MessageBase {
  static override DES = fields(() => [
    ["standardId", UINT16],
    ["rewardArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  standardId = 0;
  rewardArr: InventoryAddGS2C[] = [];
}

export class ActivityMineCarShopBuyC2GS extends MessageBase {
  static override DES = fields(() => [["shopId", UINT16]]);

  shopId = 0;
}

export const ActivityMineCarMsg: RecordIds = {
  1101: ActivityMineCarLayerData,
  1102: ActivityMineCarUserData,
  1103: ActivityMineCarRandomLayerC2GS,
  1104: ActivityMineCarRandomLayerGS2C,
  1105: ActivityMineCarNextLayerC2GS,
  1106: ActivityMineCarStandardRewardC2GS,
  1107: ActivityMineCarStandardRewardGS2C,
  1108: ActivityMineCarShopBuyC2GS,
};
