import { timer } from "../../../../../engine/core";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { VQGuideExecutor } from "./VQGuideExecutor";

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
}
