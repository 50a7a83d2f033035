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
  /** What the rows that have come in belong to. */
  private entered: unknown = undefined;

  constructor(private readonly list: UIObject & { readonly cells: readonly UIObject[] }) {}

  onAwake(): void {
    this.list.on(NodeEvent.REMOVED, this, () => {
      this.entered = undefined;
      this.finish();
    });
  }

  /**
   * Plays with the rows that the list has at the end of this frame. Until it is closed they come in but
   * once, however often they are drawn anew, unless it `shows` something else by then.
   */
  onEnable(shows: unknown = true): void {
    timer.callLater(this, this.play, [shows]);
  }

  onDestroy(): void {
    this.finish();
    releaseOwner(this);
  }

  private play(shows: unknown): void {
    if (this.list.isDisposed || this.list.cells.length === 0 || this.entered === shows) return;
    this.finish();
    this.entered = shows;
    this.list.cells.forEach((cell, index) => {
      const delay = Math.min(index, most - 1) * apart;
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
