import {
  ARRAY,
  CLASS,
  fields,
  FLOAT64,
  MessageBase,
  OBJECT,
  type RecordIds,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";

/** The player's way through the relics. */
export class RelicsData extends MessageBase {
  static override DES = fields(() => [
    ["tombId", UINT32],
    ["level", UINT16],
    ["exploreCount", UINT32],
    ["eventArr", ARRAY, [UINT32]],
    ["itemArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  tombId = 0;
  level = 0; // the current layer
  exploreCount = 0; // steps made
  eventArr: number[] = []; // events revealed on the layer, in order
  itemArr: InventoryAddGS2C[] = []; // rewards gathered
}

/** Enters a relic site. */
export class UnlockTombC2GS extends MessageBase {
  static override DES = fields(() => [["tombId", UINT32]]);

  tombId = 0;
}

export class DailyLevelQuickFightC2GS extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["cfgId", UINT32],
  ]);

  type = 0;
  cfgId = 0;
}

/** The player's part in one level trial. */
export class OneTrialData extends MessageBase {
  static override DES = fields(() => [
    ["r1Arr", ARRAY, [UINT32]],
    ["r2", UINT32],
    ["score", UINT32],
    ["tasks", ARRAY, [UINT32]],
    ["base", OBJECT, { type: FLOAT64 }],
    ["packs", ARRAY, [UINT32]],
  ]);

  r1Arr: number[] = []; // score rewards taken
  r2 = 0; // above 0 once the final reward is taken
  score = 0;
  tasks: number[] = []; // tasks claimed
  /** What each deed's count stood at when the player came to the trial. */
  base: Record<string, number> = {};
  packs: number[] = []; // further packs bought, one entry a purchase
}

export class TrialData extends MessageBase {
  static override DES = fields(() => [
    ["etd", OBJECT, { type: CLASS, des: OneTrialData }],
    ["gb1", UINT8],
    ["gr1", ARRAY, [UINT16]],
  ]);

  etd: Record<string, OneTrialData> = {}; // by trial
  gb1 = 0; // 1 once the trial gift is bought
  gr1: number[] = []; // server days whose gift reward is taken
}

/** The player's day at the world boss. */
export class UserWorldBossData extends MessageBase {
  static override DES = fields(() => [
    ["dailyCount", UINT16],
    ["dailyBuyCount", UINT16],
    ["dailyMaxHarm", FLOAT64],
    ["lastHarm", FLOAT64],
  ]);

  dailyCount = 0; // attempts used
  dailyBuyCount = 0; // attempts bought
  dailyMaxHarm = 0;
  lastHarm = 0; // of the latest attempt
}

export class TeamChapterData extends MessageBase {
  static override DES = fields(() => [
    ["count", UINT16],
    ["time", UINT32],
    ["first", ARRAY, [UINT32]],
    ["firstReward", ARRAY, [UINT32]],
    ["times", UINT32],
    ["timesReward", ARRAY, [UINT32]],
  ]);

  count = 0; // helps given
  time = 0; // when `count` was taken
  first: number[] = []; // chapters cleared, rising
  firstReward: number[] = []; // chapters whose first-time reward is taken
  times = 0; // fights in all
  timesReward: number[] = []; // count tasks claimed, rising
}

export const PlayModeMsg: RecordIds = {
  7101: RelicsData,
  7102: UnlockTombC2GS,
  7103: DailyLevelQuickFightC2GS,
  7104: OneTrialData,
  7105: TrialData,
  7106: UserWorldBossData,
  7107: TeamChapterData,
};
