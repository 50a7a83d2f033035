import { FloatEffect } from "../module/floatText/FloatEffect";
import { GiftTbl } from "../tbl";
import { DC } from "./DataCenter";

/** @standIn Purchases for real money, and the gift packs. */
export class RechargeMgr {
  /** Starts the order of a row of `VQRecharge`. */
  static ApplyGameOrderIdMSG(_rechargeId: number): void {
    FloatEffect.upItems("充值暂未开放");
  }

  /** The pack is used up. So is one that does not exist. */
  static checkGiftIsReward(cfgid: number): boolean {
    const row = GiftTbl.getCfg(cfgid);
    if (!row) return true;
    const taken = DC.selfVo.giftData.getOne(cfgid)?.[0];
    return taken !== undefined && taken.count >= row.count;
  }
}
