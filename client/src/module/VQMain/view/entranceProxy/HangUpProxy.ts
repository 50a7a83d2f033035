import { VQIdleRewardData } from "../../../VQIdleReward/VQIdleRewardData";
import type { VQHangUpBtn } from "../VQHangUpBtn";
import { EntranceProxyBase } from "./EntranceProxyBase";

/** The dog sets to work once the camp is open. */
export class HangUpProxy extends EntranceProxyBase<VQHangUpBtn> {
  override setOpen(open: boolean): void {
    super.setOpen(open);
    if (open && !this._btn.hangUpData) void this._btn.setData(VQIdleRewardData.ins);
  }
}
