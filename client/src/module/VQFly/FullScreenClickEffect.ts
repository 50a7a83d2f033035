import { Ease, NodeEvent, type Pointer, stage, tweenMs } from "../../../../engine";
import { part } from "../../../res/ui/VQCommon";
import { single } from "../../single";

const RING_SIDE = 130;
const RING_MS = 320;
/** Over the windows, like the flying icons. */
const RING_ORDER = 1;

/** A ring of light that spreads wherever the screen is touched. */
export class FullScreenClickEffect {
  static get ins(): FullScreenClickEffect {
    return single(FullScreenClickEffect);
  }

  /** A screen whose taps have an effect of their own switches it off while it is open. */
  static get enable(): boolean {
    return FullScreenClickEffect.ins.isOn;
  }
  static set enable(on: boolean) {
    FullScreenClickEffect.ins.isOn = on;
  }

  private isOn = true;

  constructor() {
    stage.on(NodeEvent.DOWN, this, this.onDown);
  }

  private onDown({ stageX, stageY }: Pointer): void {
    if (!this.isOn) return;
    const ring = part("guideCircle", { width: RING_SIDE, height: RING_SIDE }).create();
    ring.set({ name: "tapRing", touchable: false, sortingOrder: RING_ORDER });
    stage.addChild(ring.set({ pivot: 0.5, pivotAsAnchor: true, scale: 0.3 })).setXY(stageX, stageY);
    tweenMs.to(ring, { scale: 1, alpha: 0 }, RING_MS, {
      ease: Ease.quadOut,
      onComplete: () => ring.dispose(),
    });
  }
}
