/*
 * Ties the shared guide loop to one guide type: the current step comes from that type's stored
 * progress and goes back there, and a completion event for a row of another type is ignored.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import type { VQNoviceGuideTbl } from "../../tbl";
import { GuideLoop } from "../VQNoviceGuide/ctrl/GuideLoop";
import { storedModuleStep, storeModuleStep } from "../VQNoviceGuide/data/guideProgress";

/** The guide that introduces one later function. */
export class VQGuide extends GuideLoop {
  override addEvent(): void {
    super.addEvent();
    E.ins.on(EventName.OTHER_GUIDE_STEP_COMPLETE, this, this.onAnyStepComplete);
  }

  protected override _getCurStepId(): number {
    return storedModuleStep(this._type);
  }

  protected override storeStep(stepId: number): void {
    storeModuleStep(this._type, stepId);
  }

  private onAnyStepComplete(row: VQNoviceGuideTbl): void {
    if (row.guidance_type === this._type) this.onStepComplete();
  }
}
