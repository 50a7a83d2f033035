import { type Callback, clock, runCallback, timer } from "../../../../engine/core";

/** Calls back once an interval and keeps its phase. Intervals lost in a long frame are not made up. */
export class PreciseTimer {
  /** In milliseconds, like `lastTime`. */
  interval = 0;
  lastTime = 0;

  constructor(readonly callback: Callback) {}

  start(interval: number): void {
    if (!(interval > 0)) throw new RangeError(`a timer's interval must be above 0: ${interval}`);
    this.interval = interval;
    this.lastTime = clock.elapsed;
    timer.frameLoop(1, this, this.update);
  }

  stop(): void {
    timer.clear(this, this.update);
  }

  update(): void {
    const elapsed = clock.elapsed - this.lastTime;
    if (elapsed < this.interval) return;
    // Before the call, which may start the timer anew.
    this.lastTime = clock.elapsed - (elapsed % this.interval);
    runCallback(this.callback);
  }
}
