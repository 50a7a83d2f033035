import type { AntiqueUserData } from "../../../message/vq/VQAntiqueMsg";
import { game } from "../../game";

export interface ActiveSuitData {
  suitId: number;
  wearCount: number;
  minQuality: number;
}

export class VQMagicWeaponMgr {
  /** The suits that a player's worn magic weapons complete. None counts yet. */
  static getActiveSuitDatas(_weapons: AntiqueUserData): ActiveSuitData[] {
    return [];
  }
}

declare module "../../game" {
  interface Game {
    VQMagicWeaponMgr: typeof VQMagicWeaponMgr;
  }
}
game.VQMagicWeaponMgr = VQMagicWeaponMgr;
