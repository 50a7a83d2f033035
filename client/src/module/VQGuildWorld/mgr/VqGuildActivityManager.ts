import { single } from "../../../single";

/** @standIn The timed activities of the guild's world. None is running. */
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
