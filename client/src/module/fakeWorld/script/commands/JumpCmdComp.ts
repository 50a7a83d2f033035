/*
 * Moves a figure along a path in arcs, one timed wait for each leg, between an optional start
 * action and an optional end action.
 */
import { lerp } from "../../../../../../engine";
import { Utils } from "../../../../utils/Utils";
import type { JumpCmdData } from "../records";
import { act, CommandComp, face } from "./CommandComp";

const SPEED = 600;
/** A leap rises by this part of its length. */
const ARC = 0.4;

/** Leaps from each point of the path to the next. */
export class JumpCmdComp extends CommandComp<JumpCmdData> {
  protected override async run(): Promise<void> {
    const { ownerOid, startAction, action, endAction, polyline } = this.data;
    const jumper = this.getActorByWorldOid(ownerOid);
    if (!jumper) return;
    if (startAction) await this.playOnce(jumper, startAction);
    act(jumper, action || "jump", true);
    for (const to of polyline) {
      // Read anew for each leg, since the last leap has moved the jumper.
      const { x, y } = jumper;
      const length = Utils.getDistanceBetweenPoint(x, y, to.x, to.y);
      if (length === 0) continue;
      face(jumper, to);
      await this.waits.seconds(length / SPEED, (part) => {
        // The factor `4 * part * (1 - part)` is 0 at both ends and 1 halfway. A leap of 300 takes
        // 0.5 seconds and peaks 120 above the straight line; y grows downwards, so the rise is
        // subtracted.
        const rise = 4 * part * (1 - part) * length * ARC;
        jumper.setPos(lerp(x, to.x, part), lerp(y, to.y, part) - rise);
      });
    }
    if (endAction) await this.playOnce(jumper, endAction);
    act(jumper, jumper.data.skin?.defaultAction || "idle", true);
  }
}
