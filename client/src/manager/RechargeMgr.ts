import { game } from "../game";
import { GiftTbl } from "../tbl";
import { DC } from "./DataCenter";

/** @standIn Purchases for real money, and the gift packs. */
export class RechargeMgr {
  /** The pack is used up. So is one that does not exist. */
  static checkGiftIsReward(cfgid: number): boolean {
    const row = GiftTbl.getCfg(cfgid);
    if (!row) return true;
    const taken = DC.selfVo.giftData.getOne(cfgid)?.[0];
    return taken !== undefined && taken.count >= row.count;
  }
}

declare module "../game" {
  interface Game {
    RechargeMgr: typeof RechargeMgr;
  }
}
game.RechargeMgr = RechargeMgr;
