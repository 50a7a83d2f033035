import { DC } from "../../manager/DataCenter";
import { VQPlayerlevelGiftTbl } from "../../tbl";
import { type GiftBuyState, giftState, LevelClaim, timesTaken } from "./rules";

export interface GiftEntry {
  areaGiftTbl: VQPlayerlevelGiftTbl;
  /** How often the player has bought it. */
  info: { count: number };
}

/** The titles' packs as they stand for the player. */
export class VQPlayerLevelGiftData {
  getGiftData(level: number): GiftEntry[] {
    return VQPlayerlevelGiftTbl.getAllCfg()
      .filter((row) => row.unlock_level === level)
      .map((row) => ({
        areaGiftTbl: row,
        info: { count: timesTaken(DC.selfVo, level, LevelClaim.Gift, row.id) },
      }));
  }

  getGiftBuyState({ areaGiftTbl }: GiftEntry): GiftBuyState {
    return giftState(DC.selfVo, areaGiftTbl);
  }
}
