import type { enumAdvKey } from "../../message/enums";
import { single } from "../single";

export enum AdvStatus {
  ToWatch = 0,
  RewardReady = 1,
  LimitReached = 2,
}

export interface AdvData {
  getStatus(): AdvStatus;
}

/** Rewarded adverts. @standIn No advert is on offer. */
export class AdvManager {
  static get ins(): AdvManager {
    return single(AdvManager);
  }

  getAdvData(_key: enumAdvKey): AdvData | undefined {
    return undefined;
  }

  getRewardMsg(_key: enumAdvKey, _rewardId = 0): void {}

  toViewAdv(_key: enumAdvKey): void {}
}
