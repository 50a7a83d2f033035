/*
 * Shows a number that falls once a second with a short pop, then hides it and calls onEnd. A new
 * start replaces a running count and its callback.
 */
import { Ease, releaseOwner, timer, tweenMs } from "../../../../../engine";
import type { HallCaption } from "../../../../res/ui/VQTeamHall";

/** Counts the last seconds before the fight, large over the platforms. */
export class VQTeamFightCD {
  private left = 0;
  private onEnd: () => void = () => {};

  constructor(private readonly number: HallCaption) {}

  start(seconds: number, onEnd: () => void): void {
    timer.clearAll(this);
    // tick takes one off first: start(3) shows 3, 2, 1 and ends after 3 s.
    this.left = seconds + 1;
    this.onEnd = onEnd;
    timer.loop(1000, this, this.tick);
    this.tick();
  }

  onDestroy(): void {
    releaseOwner(this);
  }

  private tick(): void {
    this.left--;
    this.number.visible = this.left > 0;
    if (this.left <= 0) {
      timer.clearAll(this);
      return this.onEnd();
    }
    this.number.text = String(this.left);
    tweenMs.from(this.number, { scale: 1.6, alpha: 0 }, 260, { owner: this, ease: Ease.backOut });
  }
}
