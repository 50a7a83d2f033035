import { timer } from "../../../../engine/core";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { claimableAchievements, CONDITION_EVENTS } from "./goals";

/** Tells of each achievement at the moment when it is reached. Made once the record is there. */
export class AchievementWatch {
  static get ins(): AchievementWatch {
    return single(AchievementWatch);
  }

  private readonly told = new Set(claimableAchievements().map(({ id }) => id));

  constructor() {
    for (const event of CONDITION_EVENTS)
      E.ins.on(event, this, () => timer.callLater(this, this.look));
  }

  private look(): void {
    for (const { id } of claimableAchievements()) {
      if (this.told.has(id)) continue;
      this.told.add(id);
      E.ins.event(EventName.VQ_ACHIEVEMENT_REACHED, id);
    }
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_ACHIEVEMENT_REACHED]: [id: number];
  }
}
