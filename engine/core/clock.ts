import { callGuarded, type Owner } from "./callbacks";
import { EventDispatcher } from "./EventDispatcher";

export const FRAME_MS = 1000 / 60;
/** Sums of frame lengths miss round times by less than this. */
export const TIME_SLACK_MS = 1e-4;
const WATCHED_GAPS = 9; // between the display's latest frames; those in the middle tell its pace
const PACE_SLACK = 0.25; // a display of 118 Hz is one of 120
const DEFAULT_START = Date.UTC(2026, 0, 5, 4); // a Monday noon in China, until the host sets the date

/** The steps of a frame, in their order. */
const PHASES = [
  "input",
  "timers",
  "tweens", // and transitions, clips, scrolling
  "frame", // the worlds
  "skeletons",
  "callLater",
  "layout", // what was put off until just before drawing
  "end",
  "draw",
] as const;

export type FramePhase = (typeof PHASES)[number];
export type FrameListener = (now: number, passedMs: number) => void;

/** The one clock. The page drives it with `follow`, tests with `tick`. */
class Clock {
  /** Speed of everything that runs on `elapsed`; `now` is not affected. */
  timeScale = 1;
  /** Play time in ms, with fractions. */
  elapsed = 0;
  /** Play time that the current frame covers, in ms. */
  delta = 0;
  frameCount = 0;
  /** How far the date has leapt ahead of the frames, in all: the device has slept, or its date was set on. */
  leapt = 0;

  private start = DEFAULT_START;
  private realElapsed = 0;
  private lastDisplayTime: number | undefined;
  private seenDisplayTime = -Infinity;
  private readonly displayGaps: number[] = [];
  private readonly subscribers = new EventDispatcher();
  private readonly services = new Map<FramePhase, Set<FrameListener>>();

  /** The local time in whole ms since 1970; it stands still within a frame. */
  get now(): number {
    return Math.floor(this.start + (this.realElapsed + 0.01));
  }

  /** Sets the date; no timer fires because of it. */
  set now(time: number) {
    this.start = time - this.realElapsed;
  }

  leap(ms: number): void {
    this.start += ms;
    this.leapt += ms;
  }

  /** The date has gone on by so much, and play has not: the page stood still behind another app. */
  skip(ms: number): void {
    this.start += ms;
    if (this.lastDisplayTime !== undefined) this.lastDisplayTime += ms;
  }

  get deltaSeconds(): number {
    return this.delta / 1000;
  }

  /** What this frame covers in frames of 1/60 s, with fractions: a slow phone's are longer. */
  get deltaFrames(): number {
    return this.delta / FRAME_MS;
  }

  /** Calls `listener` in that phase of every frame, until `off` or the owner's release. */
  on(phase: FramePhase, owner: Owner, listener: FrameListener): void {
    this.subscribers.on(phase, owner, listener);
  }

  once(phase: FramePhase, owner: Owner, listener: FrameListener): void {
    this.subscribers.once(phase, owner, listener);
  }

  off(phase: FramePhase, owner: Owner, listener: FrameListener): void {
    this.subscribers.off(phase, owner, listener);
  }

  offAllCaller(owner: Owner): void {
    this.subscribers.offAllCaller(owner);
  }

  /**
   * For the engine's own services: runs ahead of the phase's listeners, counts as no listener and
   * outlives `reset`. The same function is entered once.
   */
  always(phase: FramePhase, service: FrameListener): void {
    const services = this.services.get(phase);
    if (services) services.add(service);
    else this.services.set(phase, new Set([service]));
  }

  /** Runs one frame of any length. */
  step(passedMs = FRAME_MS): void {
    this.realElapsed += passedMs;
    this.delta = passedMs * this.timeScale;
    this.elapsed += this.delta;
    this.frameCount++;
    const args = [this.now, this.delta];
    for (const phase of PHASES) {
      const services = this.services.get(phase);
      if (services) for (const service of services) callGuarded(phase, service, null, args);
      this.subscribers.event(phase, args);
    }
  }

  /** Lets exactly `ms` pass, in frames as near to 1/60 s as divide it; at least one frame. */
  tick(ms = FRAME_MS): void {
    const frames = framesIn(ms);
    for (let i = 0; i < frames; i++) this.step(ms / frames);
  }

  /**
   * Like `tick`, but awaiting code resumes between the frames, as it does in play. With a longer
   * `frameMs` it is a slow phone's play.
   */
  async run(ms = FRAME_MS, frameMs = FRAME_MS): Promise<void> {
    const frames = framesIn(ms, frameMs);
    await promisesSettled();
    for (let i = 0; i < frames; i++) {
      this.step(ms / frames);
      await promisesSettled();
    }
  }

  /**
   * Takes the time stamp of a display frame. Of a fast display's it runs every second, third … one, down to
   * 60 a second and never by turns: what scrolls would judder.
   */
  follow(displayTime: number): void {
    const gaps = this.displayGaps;
    gaps.push(displayTime - this.seenDisplayTime);
    if (gaps.length > WATCHED_GAPS) gaps.shift();
    this.seenDisplayTime = displayTime;
    const gap = Math.min(middleOf(gaps), FRAME_MS);
    const stride = Math.floor(FRAME_MS / gap + PACE_SLACK);
    const passed = displayTime - (this.lastDisplayTime ?? -Infinity);
    if (passed < (stride - 0.5) * gap) return;
    this.lastDisplayTime = displayTime;
    this.step(passed === Infinity ? 0 : passed);
  }

  /** Back to the default date, without listeners. Play time and the frame count never go back. */
  reset(): void {
    this.subscribers.offAll();
    this.timeScale = 1;
    this.start = DEFAULT_START;
    this.realElapsed = this.delta = this.leapt = 0;
    this.lastDisplayTime = undefined;
    this.seenDisplayTime = -Infinity;
    this.displayGaps.length = 0;
  }
}

export const clock = new Clock();

/** The average without the shortest and the longest quarter. */
function middleOf(values: readonly number[]): number {
  const cut = values.length >> 2;
  const middle = values.toSorted((a, b) => a - b).slice(cut, values.length - cut);
  return middle.reduce((sum, value) => sum + value, 0) / middle.length;
}

function framesIn(ms: number, frameMs = FRAME_MS): number {
  return Math.max(1, Math.round(ms / frameMs));
}

function promisesSettled(): Promise<void> {
  return new Promise((resolve) => (globalThis.setImmediate ?? setTimeout)(resolve));
}
