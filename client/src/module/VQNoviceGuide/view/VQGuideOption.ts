import type { UIObject } from "../../../../../engine";

/** What a guide puts on the UI root lies over every window. */
export const GUIDE_ORDER = 9999;
/** A pointer stays where it is while its control only wobbles. */
const FOLLOW_SLOP = 10;

interface XY {
  x: number;
  y: number;
}

/** What `VQGuideView.guide` is to point at, and how. */
export class VQGuideOption {
  static with(values: Partial<VQGuideOption>): VQGuideOption {
    return Object.assign(new VQGuideOption(), values);
  }

  target: UIObject | undefined = undefined;
  /** Added to the target's size. */
  sizeOffset: XY = { x: 0, y: 0 };
  isGestureCenter = true;
  /** Global; it counts where the gesture is not centred. */
  gesturePos: XY = { x: 0, y: 0 };
  gestureRotation = 0;
  /** A line of `VQDialog` for the bubble. */
  dialogId = 0;
  dialogOffset: readonly [x: number, y: number] = [0, 0];
  /** Taps reach every control. */
  canThrough = false;
  /** Darkens all but the target. */
  isShowMask = false;
}

export function hasMoved(from: XY, to: XY): boolean {
  return Math.abs(to.x - from.x) > FOLLOW_SLOP || Math.abs(to.y - from.y) > FOLLOW_SLOP;
}
