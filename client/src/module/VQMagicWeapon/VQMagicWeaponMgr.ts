import type { AntiqueUserData } from "../../../message/vq/VQAntiqueMsg";
import { game } from "../../game";
import { ItemMgr } from "../item/ItemMgr";

export interface ActiveSuitData {
  suitId: number;
  wearCount: number;
  minQuality: number;
}

/** @standIn The player's magic weapons. */
export class VQMagicWeaponMgr {
  static getIcon(id: number): string {
    return ItemMgr.getItemIcon(id);
  }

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
