import { game } from "../../../game";
import { single } from "../../../single";

/** The timed activities of the guild's world. None is running. */
export class VqGuildActivityManager {
  static get ins(): VqGuildActivityManager {
    return single(VqGuildActivityManager);
  }

  isMiragePreview(): boolean {
    return false;
  }

  /** -1 for an activity that is not listed. */
  getIdxByAId(_activityId: number): number {
    return -1;
  }
}

declare module "../../../game" {
  interface Game {
    VqGuildActivityManager: typeof VqGuildActivityManager;
  }
}
game.VqGuildActivityManager = VqGuildActivityManager;
