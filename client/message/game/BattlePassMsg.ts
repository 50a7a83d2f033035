import { enumBPType } from "../enums";
import {
  ARRAY,
  CLASS,
  MessageBase,
  UINT16,
  UINT32,
  UINT8,
  fields,
  findLastEntry,
} from "../messageBase";
import type { Found, RecordIds } from "../messageBase";

/** A player has one pass of each `type` at most. Sent alone it updates that pass. */
export class OneBPBase extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["group", UINT8],
    ["lv", UINT8],
    ["value", UINT32],
    ["pay", UINT8],
  ]);

  type = enumBPType.def;
  /** The season, which selects the pass's table rows. */
  group = 0;
  lv = 0;
  /** The points gathered. */
  value = 0;
  pay = 0;
}

export class OneBPData extends OneBPBase {
  static override DES = fields(() => [
    ["eT", UINT32],
    ["rnArr", ARRAY, [UINT32]],
    ["r1Arr", ARRAY, [UINT32]],
    ...OneBPBase.DES,
  ]);

  eT = 0;
  /** The levels whose free reward is claimed. */
  rnArr: number[] = [];
  /** The levels whose paid reward is claimed. */
  r1Arr: number[] = [];
}

/** One growth fund. Its lists hold the thresholds claimed on the free and the two paid tracks. */
export class OneFGData extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT16],
    ["pay1", UINT8],
    ["pay2", UINT8],
    ["rnArr", ARRAY, [UINT32]],
    ["r1Arr", ARRAY, [UINT32]],
    ["r2Arr", ARRAY, [UINT32]],
  ]);

  type = 0;
  /** 1 when the first paid track is bought. */
  pay1 = 0;
  pay2 = 0;
  rnArr: number[] = [];
  r1Arr: number[] = [];
  r2Arr: number[] = [];
}

/** The player's passes and funds. */
export class UserBPData extends MessageBase {
  static override DES = fields(() => [
    ["bpArr", ARRAY, [CLASS, OneBPData]],
    ["fgArr", ARRAY, [CLASS, OneFGData]],
  ]);

  bpArr: OneBPData[] = [];
  fgArr: OneFGData[] = [];

  getBPByType(type: enumBPType): Found<OneBPData> | null {
    return findLastEntry(this.bpArr, (pass) => pass.type === type);
  }

  getFGByType(type: number): Found<OneFGData> | null {
    return findLastEntry(this.fgArr, (fund) => fund.type === type);
  }
}

/** Claims a pass level; the answer confirms it, and the rewards come apart. */
export class GetBPRewardMSG extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT16],
    ["group", UINT8],
    ["lv", UINT8],
    ["rType", UINT8],
  ]);

  type = enumBPType.def;
  group = 0;
  lv = 0;
  /** A `PassRewardKind`. */
  rType = 0;
}

/** Claims a reward of a growth fund. */
export class GetFundGrowthMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT16],
    ["rType", UINT8],
    ["value", UINT32],
  ]);

  type = 0;
  /** A `PassRewardKind`. */
  rType = 0;
  /** The threshold of the fund's row. */
  value = 0;
}

export const BattlePassMsg: RecordIds = {
  1201: OneBPBase,
  1202: OneBPData,
  1203: OneFGData,
  1204: UserBPData,
  1205: GetBPRewardMSG,
  1206: GetFundGrowthMsg,
};
