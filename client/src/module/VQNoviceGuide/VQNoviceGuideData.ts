import { game } from "../../game";

/** The guides' steps and their triggers. */
export class VQNoviceGuideData {
  /** Running guides test their triggers again; a story dialog names the group that has ended. */
  static checkTrigger(_dialogGroupId?: number): void {}
}

declare module "../../game" {
  interface Game {
    VQNoviceGuideData: typeof VQNoviceGuideData;
  }
}
game.VQNoviceGuideData = VQNoviceGuideData;
