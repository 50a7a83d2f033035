/*
 * Starts one guide for each type in the guide data except the novice type. Nothing starts before
 * the main view is first entered; from then on each FUNCTION_OPEN event runs the same pass again,
 * and the map of guides keeps a type from being started twice.
 */
import { GuideType } from "../../../message/enums";
import { game } from "../../game";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { isFunctionOpen } from "../../tbl/neighbours";
import { storeModuleStep } from "../VQNoviceGuide/data/guideProgress";
import { VQNoviceGuideData } from "../VQNoviceGuide/data/VQNoviceGuideData";
import { VQGuide } from "./VQGuide";

/** Owns the module guides. Each starts once the function of its first row is open. */
export class VQGuideManager {
  static get ins(): VQGuideManager {
    return single(VQGuideManager);
  }

  readonly guides = new Map<number, VQGuide>();

  init(): void {
    VQNoviceGuideData.init();
    E.ins.once(EventName.VQ_ENTER_MAIN_VIEW_FIRST, this, () => {
      E.ins.on(EventName.FUNCTION_OPEN, this, this.startGuides);
      this.startGuides();
    });
  }

  recordStep(type: number, stepId: number): void {
    storeModuleStep(type, stepId);
  }

  private startGuides(): void {
    for (const type of VQNoviceGuideData.dataDic.keys()) {
      if (type === GuideType.Novice || this.guides.has(type)) continue;
      // Searched from 0, whatever step is stored, so the condition below stays that of the type's
      // opening row.
      const firstStep = VQNoviceGuideData.findNextStepId(type, 0);
      const [first] = VQNoviceGuideData.getGuideDataArrByStepId(type, firstStep);
      // A type passed over here stays out of the map, so the next event tries it again.
      if (!isFunctionOpen(first.func_open)) continue;
      const guide = new VQGuide(type);
      this.guides.set(type, guide);
      guide.startGuide();
    }
  }
}

declare module "../../game" {
  interface Game {
    VQGuideManager: typeof VQGuideManager;
  }
}
game.VQGuideManager = VQGuideManager;
