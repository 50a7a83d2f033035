import { game } from "../../game";
import { single } from "../../single";

/** Where the player stands in the novice guide. */
export class VQNoviceGuideCtrl {
  static get ins(): VQNoviceGuideCtrl {
    return single(VQNoviceGuideCtrl);
  }

  firstStepId = 1;
  /** 0 while no step runs. */
  stepId = 0;

  /** Tells the platform's analytics of a novice's step, once for each name. */
  reportData(_name: string): void {}
}

declare module "../../game" {
  interface Game {
    VQNoviceGuideCtrl: typeof VQNoviceGuideCtrl;
  }
}
game.VQNoviceGuideCtrl = VQNoviceGuideCtrl;
