import { DC } from "../../../manager/DataCenter";
import { type ItemPair, type VQBoomRateSettingTbl, VQBoomSettingTbl } from "../../../tbl";
import type { BoomEvent } from "./rules";

export interface IVQFastBoomData extends BoomEvent {
  /** A roulette that is announced again has an empty one: it is worked by a tap only. */
  setting: Partial<VQBoomRateSettingTbl>;
}

export type BoomEventList = Record<string, IVQFastBoomData>;

export const keyedInOrder = (entries: readonly IVQFastBoomData[]): BoomEventList =>
  Object.fromEntries(entries.map((entry, at) => [at + 1, entry]));

/** One kind of spend. All kinds share the day's count. */
export class VQFastBoomData {
  constructor(readonly setting: VQBoomSettingTbl) {}

  get dayCount(): number {
    return DC.selfVo.z7z8Data.boomData.dayCount;
  }

  get group(): number {
    return this.setting.id;
  }

  getCost(): ItemPair {
    return VQBoomSettingTbl.getCost(this.dayCount, this.setting.id) ?? this.setting.cost[0];
  }
}
