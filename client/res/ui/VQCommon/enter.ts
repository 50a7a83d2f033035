import type { Transition } from "../../../../art/parts";
import { Ease, tweenMs, tweens, type UIObject } from "../../../../engine";

/**
 * Lets objects come in by one of the theme's `motions`, one after the other: `enter(list.cells, motions.row)`.
 * Called again while they move, they start anew and still end at rest.
 */
export function enter(objects: readonly UIObject[], motion: Transition): void {
  const { milliseconds, ease, from = {}, apart = 0, most = Infinity } = motion;
  const { scale = 1, alpha = 1, x = 0, y = 0 } = from;
  objects.slice(0, most).forEach((object, at) => {
    const delay = at * apart;
    tweens.finish(object);
    // One that waits for its turn is not seen yet.
    object.set({ pivot: 0.5, scale, alpha: delay > 0 ? 0 : alpha, offsetX: x, offsetY: y });
    const rest = { scale: 1, alpha: 1, offsetX: 0, offsetY: 0 };
    tweenMs.to(object, rest, milliseconds, { ease: Ease[ease], delay });
  });
}
