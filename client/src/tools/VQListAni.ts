import { motions } from "../../../art/parts/theme";
import {
  Ease,
  NodeEvent,
  releaseOwner,
  timer,
  tweenMs,
  tweens,
  type UIObject,
} from "../../../engine";

const { milliseconds, ease, from, apart, most } = motions.row;

/** The entrance of a list: its first rows slide in from the right, one after the other. */
export class VQListAni {
  constructor(private readonly list: UIObject & { readonly cells: readonly UIObject[] }) {}

  onAwake(): void {
    this.list.on(NodeEvent.REMOVED, this, this.finish);
  }

  /** Plays with the rows that the list has at the end of this frame, `delayMs` later. */
  onEnable(delayMs = 0): void {
    timer.callLater(this, this.play, [delayMs]);
  }

  onDestroy(): void {
    this.finish();
    releaseOwner(this);
  }

  private play(delayMs: number): void {
    this.finish();
    if (this.list.isDisposed) return;
    this.list.cells.forEach((cell, index) => {
      const delay = delayMs + Math.min(index, most - 1) * apart;
      tweenMs.from(cell, { offsetX: from.x, alpha: from.alpha }, milliseconds, {
        delay,
        ease: Ease[ease],
        owner: this,
      });
    });
  }

  /** Cells are reused, so none may be left half way. */
  private finish(): void {
    tweens.finish(this);
  }
}
