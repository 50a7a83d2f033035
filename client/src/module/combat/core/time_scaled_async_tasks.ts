/** Waits on a playback's clock, which a battle's speed and its hit stops stretch. */
import { AsyncTask, type DisplayNode, Ease, type EaseFunction, lerp } from "../../../../../engine";

export class PlaybackClock {
  /** Seconds of playback so far. */
  time = 0;
  readonly running = new Set<Span>();

  advance(seconds: number): void {
    this.time += seconds;
    for (const span of this.running) span.advance();
  }
}

/** Lasts so many seconds, and tells `show` in every frame what share of them has passed. */
export class Span extends AsyncTask {
  /** Runs once, when it has finished and also when it is aborted. */
  onEnd: (() => void) | undefined = undefined;
  private readonly start: number;

  constructor(
    private readonly clock: PlaybackClock,
    private readonly seconds: number,
    private readonly show?: (share: number) => void,
  ) {
    super();
    this.start = clock.time;
    clock.running.add(this);
  }

  advance(): void {
    const passed = this.clock.time - this.start;
    const share = passed >= this.seconds - 1e-9 ? 1 : passed / this.seconds;
    this.show?.(share);
    if (share < 1) return;
    this.abort();
    this.defaultOnFinished();
  }

  override abort(): void {
    if (this.clock.running.delete(this)) this.onEnd?.();
  }
}

export class Delay extends Span {
  constructor(clock: PlaybackClock, seconds: number) {
    super(clock, seconds);
  }
}

export class MoveTo extends Span {
  constructor(
    clock: PlaybackClock,
    sprite: DisplayNode,
    x: number,
    y: number,
    seconds: number,
    ease: EaseFunction = Ease.linear,
  ) {
    const { x: fromX, y: fromY } = sprite;
    super(clock, seconds, (share) =>
      sprite.setXY(lerp(fromX, x, ease(share)), lerp(fromY, y, ease(share))),
    );
  }
}
