import { game } from "../../game";
import { single } from "../../single";

/** The fights that the server computes. None is running. */
export class VQServerCombatMgr {
  static get ins(): VQServerCombatMgr {
    return single(VQServerCombatMgr);
  }

  checkSkipMainBossBattle(): void {}
}

declare module "../../game" {
  interface Game {
    VQServerCombatMgr: typeof VQServerCombatMgr;
  }
}
game.VQServerCombatMgr = VQServerCombatMgr;
