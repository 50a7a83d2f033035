/*
 * Adds or removes the beams between the listed objects through the link manager, then holds the
 * script for the given time.
 */
import { tweenMs } from "../../../../../../engine";
import { FakeLightLinkMgr } from "../../mgr/FakeLightLinkMgr";
import type { RecordOf } from "../records";
import { CommandComp } from "./CommandComp";

const FADE_MS = 200;

/** Joins pairs of objects with beams, or takes these away; then it rests for `saintTime`. */
export class LightLinkCmdComp extends CommandComp<RecordOf<"LightLinkCmd">> {
  protected override run(): Promise<void> {
    const { targetOids, scale, alpha, remove, saintTime } = this.data;
    if (remove) FakeLightLinkMgr.removeOneLightLink(this.owner.mapIndex, targetOids);
    else
      for (const burst of FakeLightLinkMgr.showOneLightLink(this.owner.mapIndex, targetOids, {
        scale,
        alpha,
      }))
        tweenMs.to(burst, { alpha }, FADE_MS);
    // Only this time is waited for, not the tween: with a `saintTime` under 0.2 seconds the step
    // ends while the beams are still fading to `alpha`.
    return this.waits.seconds(saintTime);
  }
}
