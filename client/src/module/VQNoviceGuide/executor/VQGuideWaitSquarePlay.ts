import { timer } from "../../../../../engine/core";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { WorldObjectMgr } from "../../fakeWorld/worldObject/WorldObjectMgr";
import { VQGuideExecutor } from "./VQGuideExecutor";

/** A performance begins sooner than this. Auto exploration is held meanwhile, so none can follow. */
const REST_SECONDS = 2;

/** Shows nothing, and waits for the end of the square's performance. */
export class VQGuideWaitSquarePlay extends VQGuideExecutor {
  protected override hasShown = true;

  execute(): void {
    const { stepid, id } = this.guideConfig;
    console.log(`---- @novice stepId: ${stepid} id: ${id} 等待广场表演完成 ----`);
    // The performance may be over already.
    timer.frameLoop(1, this, this.keepWaiting);
  }

  protected override addEvent(): void {
    E.ins.on(EventName.NOVICE_GUIDE_SQUARE_PLAY, this, this.finish);
  }

  protected override keepWaiting(): void {
    super.keepWaiting();
    if (WorldObjectMgr.ins._isStepFinish && this.waitedSeconds >= REST_SECONDS) this.finish();
  }
}
