import { callGuarded } from "./callbacks";
import { clock, TIME_SLACK_MS } from "./clock";
import { Ease, type EaseFunction } from "./Ease";
import { faults } from "./faults";
import { runCallback, type Callback } from "./Handler";

export interface TweenOptions {
  /** Linear when none is named. */
  ease?: EaseFunction;
  /** Wait before the start, in the unit of the duration. */
  delay?: number;
  /** Besides the target, the tween can be stopped through its owner and ends with it. */
  owner?: object;
  onUpdate?: Callback | null;
  onComplete?: Callback | null;
  /** Runs instead of `onComplete` when the tween is stopped or loses its target. */
  onCancel?: () => void;
}

/** Called when the tween begins to move; gives the function that shows a share of the way. */
export type Motion = () => (ratio: number) => void;

const running = new Set<Tween>();

/** One running change. Made by `tweenMs` and `tweenSeconds`. */
export class Tween {
  /** Share of the time passed, 0 to 1. */
  progress = 0;

  private readonly startTime: number;
  private show: ((ratio: number) => void) | undefined;

  constructor(
    readonly target: object | undefined,
    private readonly motion: Motion,
    private readonly durationMs: number,
    delayMs: number,
    private readonly options: TweenOptions,
  ) {
    this.startTime = clock.elapsed + delayMs;
    running.add(this);
    clock.always("tweens", advanceTweens);
  }

  get playing(): boolean {
    return running.has(this);
  }

  get name(): string {
    const holders = [this.options.owner, this.target].filter((holder) => holder !== undefined);
    return holders.map(nameOf).join(" > ");
  }

  belongsTo(holder: object): boolean {
    return this.target === holder || this.options.owner === holder;
  }

  /** Ends here, without the end callback. */
  stop(): void {
    if (running.delete(this)) this.options.onCancel?.();
  }

  /** Jumps to the end: sets the last values and runs the end callback. */
  finish(): void {
    this.moveTo(1);
  }

  advance(): void {
    const passed = clock.elapsed - this.startTime + TIME_SLACK_MS;
    if (passed < 0) return;
    this.moveTo(
      passed < this.durationMs ? Math.max(0, passed - TIME_SLACK_MS) / this.durationMs : 1,
    );
  }

  private moveTo(progress: number): void {
    if (!this.playing) return;
    const { ease = Ease.linear, owner, onUpdate, onComplete } = this.options;
    if (isGone(this.target) || isGone(owner)) return this.stop();
    const ends = progress === 1;
    if (ends) running.delete(this);
    this.progress = progress;
    try {
      this.show ??= this.motion();
      this.show(ends ? 1 : ease(progress));
      runCallback(onUpdate);
    } catch (error) {
      // A broken tween ends at once, so that whoever waits for it goes on.
      faults.report(error, "tween");
      if (!ends && !running.delete(this)) return;
      return callGuarded("tween", runCallback, null, [onComplete]);
    }
    if (ends) callGuarded("tween", runCallback, null, [onComplete]);
  }
}

/** All running tweens, found by their target or their owner. */
export const tweens = {
  /** Ends them where they are, without end callbacks. */
  stop(holder: object): void {
    for (const tween of heldBy(holder)) tween.stop();
  },

  /** Jumps to their ends; the end callbacks run. */
  finish(holder: object): void {
    for (const tween of heldBy(holder)) tween.finish();
  },

  count(holder?: object): number {
    return holder ? heldBy(holder).length : running.size;
  },

  /** The running tweens by the classes and names of their owners and targets, for whoever looks for a leak. */
  names(): string[] {
    return Array.from(running, ({ name }) => name);
  },

  /** Drops everybody's tweens without any callback. */
  reset(): void {
    running.clear();
  },
};

function heldBy(holder: object): Tween[] {
  const held: Tween[] = [];
  for (const tween of running) if (tween.belongsTo(holder)) held.push(tween);
  return held;
}

const nameOf = (holder: object & { name?: unknown }): string =>
  `${holder.constructor.name} ${String(holder.name ?? "")}`.trimEnd();

function advanceTweens(): void {
  if (running.size > 0) for (const tween of Array.from(running)) tween.advance();
}

function isGone(holder: { destroyed?: unknown; isDisposed?: unknown } | undefined): boolean {
  return holder?.destroyed === true || holder?.isDisposed === true;
}
