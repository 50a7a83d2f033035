import {
  type Callback,
  callGuarded,
  clamp,
  clock,
  Ease,
  type EaseFunction,
  lerp,
  releaseOwner,
  runCallback,
} from "../core";
import type { UIComponent } from "./UIComponent";
import type { UIObject } from "./UIObject";

/** What a step moves. `offsetX` and `offsetY` shift a member from where its layout puts it. */
export type Pose = Partial<
  Pick<
    UIObject,
    | "x"
    | "y"
    | "offsetX"
    | "offsetY"
    | "width"
    | "height"
    | "scale"
    | "scaleX"
    | "scaleY"
    | "rotation"
    | "alpha"
  >
>;

/** One entry of a time line. Times are seconds. */
export interface Step {
  /** The key of a member, or a path with dots; the component itself when left out. */
  target?: string;
  at?: number;
  duration?: number;
  /** Left out for a property: where the step before left it, or how the member was declared. */
  from?: Pose;
  /** Left out for a property: how the member was declared. */
  to?: Pose;
  ease?: keyof typeof Ease;
  /** Switches the target at the step's start. */
  visible?: boolean;
  /** A hook of this name runs at the step's start. */
  label?: string;
}

export interface TransitionOptions {
  /** Starts whenever the component comes on stage. */
  autoPlay?: boolean;
  /** Runs of an automatic play; -1 is without end. */
  repeat?: number;
  /** Seconds, where it shall last longer than its steps. */
  duration?: number;
}

/** The course of one property of one member. */
interface Track {
  target: UIObject;
  key: keyof Pose | "visible";
  /** Its value before the first move. */
  rest: number;
  moves: { at: number; duration: number; from: number; to: number; ease: EaseFunction }[];
}

interface Run {
  done: Callback | null | undefined;
  timesLeft: number;
  start: number;
  end: number;
  /** Seconds into the current round; negative during the delay. */
  time: number;
  /** The labels that this round has yet to pass. */
  ahead: Step[];
}

const SLACK_SECONDS = 1e-6; // sums of frame lengths miss round times by less

/** A time line that moves a component's members, with labels at which code is called. */
export class Transition {
  name = "";
  autoPlay: boolean;
  autoPlayRepeat: number;
  timeScale = 1;
  paused = false;
  /** Seconds of one round. */
  readonly totalDuration: number;

  private readonly steps: readonly Step[];
  private readonly tracks: Track[] = [];
  private readonly hooks = new Map<string, Callback>();
  private run: Run | undefined = undefined;
  private automatic = false;

  constructor(
    private readonly owner: UIComponent,
    steps: readonly Step[],
    { autoPlay = false, repeat = 1, duration = 0 }: TransitionOptions = {},
  ) {
    this.steps = [...steps].sort((a, b) => (a.at ?? 0) - (b.at ?? 0));
    this.autoPlay = autoPlay;
    this.autoPlayRepeat = repeat;
    this.totalDuration = Math.max(
      duration,
      ...steps.map((step) => (step.at ?? 0) + (step.duration ?? 0)),
    );
  }

  get playing(): boolean {
    return this.run !== undefined;
  }

  /** `times` -1 is without end. A run that is under way ends here, without its callback. */
  play(
    done?: Callback | null,
    times = 1,
    delay = 0,
    startTime = 0,
    endTime = this.totalDuration,
  ): void {
    this.begin(done, times, delay, startTime, endTime < 0 ? this.totalDuration : endTime);
  }

  playReverse(done?: Callback | null, times = 1, delay = 0): void {
    this.begin(done, times, delay, this.totalDuration, 0);
  }

  /** Stops here, or at the end state. Neither the hooks ahead nor the end callback come. */
  stop(toEnd = true): void {
    const { run } = this;
    if (!run) return;
    this.run = undefined;
    releaseOwner(this);
    if (toEnd) this.show(run.end);
  }

  setHook(label: string, hook: Callback | null): void {
    if (!this.hasLabel(label)) {
      throw new Error(
        `${this.owner.resourceURL}: the transition ${this.name} has no label "${label}"`,
      );
    }
    if (hook) this.hooks.set(label, hook);
    else this.hooks.delete(label);
  }

  hasLabel(label: string): boolean {
    return this.steps.some((step) => step.label === label);
  }

  /** Runs once the component's members are all there, and takes their values as the state of rest. */
  findTargets(): void {
    for (const step of this.steps) {
      const target = step.target ? this.owner.getChildByPath(step.target) : this.owner;
      if (!target)
        throw new Error(
          `${this.owner.resourceURL}: ${this.name} moves ${step.target}, which is no member`,
        );
      const { at = 0, duration = 0, from = {}, to = {} } = step;
      const ease = Ease[step.ease ?? "linear"];
      for (const key of Object.keys({ ...from, ...to }) as (keyof Pose)[]) {
        const { moves, rest } = this.trackOf(target, key);
        moves.push({
          at,
          duration,
          ease,
          from: from[key] ?? moves.at(-1)?.to ?? rest,
          to: to[key] ?? rest,
        });
      }
      if (step.visible !== undefined) {
        const value = Number(step.visible);
        const { moves, rest } = this.trackOf(target, "visible");
        moves.push({ at, duration: 0, ease, from: moves.at(-1)?.to ?? rest, to: value });
      }
    }
  }

  ownerOnStage(on: boolean): void {
    if (on && this.autoPlay) {
      this.play(null, this.autoPlayRepeat);
      this.automatic = true;
    } else if (!on && this.automatic) this.stop();
  }

  dispose(): void {
    this.stop(false);
    this.hooks.clear();
  }

  private begin(done: Run["done"], times: number, delay: number, start: number, end: number): void {
    if (this.owner.destroyed) return;
    this.automatic = this.paused = false;
    this.run = {
      done,
      timesLeft: times,
      start,
      end,
      time: -delay,
      ahead: this.labelsBetween(start, end),
    };
    this.show(start);
    clock.on("tweens", this, this.advance);
  }

  private advance(): void {
    const { run } = this;
    if (!run || this.paused) return;
    run.time += clock.deltaSeconds * this.timeScale;
    if (run.time < 0) return;
    const length = Math.abs(run.end - run.start);
    const ends = run.time + SLACK_SECONDS >= length;
    this.show(ends ? run.end : run.start + Math.sign(run.end - run.start) * run.time);

    while (
      run.ahead.length > 0 &&
      Math.abs((run.ahead[0].at ?? 0) - run.start) <= run.time + SLACK_SECONDS
    ) {
      const label = run.ahead.shift()?.label ?? "";
      // A hook that fails must not keep the end callback from whoever waits for it.
      callGuarded(label, runCallback, null, [this.hooks.get(label)]);
      if (this.run !== run) return;
    }
    if (!ends) return;
    if (run.timesLeft < 0 || --run.timesLeft > 0) {
      run.time = length > 0 ? Math.max(0, run.time - length) % length : 0;
      run.ahead = this.labelsBetween(run.start, run.end);
      return;
    }
    this.stop(false);
    runCallback(run.done);
  }

  private show(time: number): void {
    for (const { target, key, rest, moves } of this.tracks) {
      const move = moves.findLast(({ at }) => at <= time) ?? moves[0];
      const share =
        move.duration > 0 ? clamp((time - move.at) / move.duration, 0, 1) : Number(time >= move.at);
      let value = share === 1 ? move.to : lerp(move.from, move.to, move.ease(share));
      // What will come in waits unseen; a flash is dark until its time.
      if (key === "alpha" && time < move.at) value = Math.min(value, rest);
      if (key === "visible") target.visible = value === 1;
      else target[key] = value;
    }
  }

  private labelsBetween(start: number, end: number): Step[] {
    const within = this.steps.filter(
      ({ label, at = 0 }) =>
        label !== undefined && at >= Math.min(start, end) && at <= Math.max(start, end),
    );
    return end < start ? within.reverse() : within;
  }

  private trackOf(target: UIObject, key: Track["key"]): Track {
    let track = this.tracks.find((other) => other.target === target && other.key === key);
    if (!track) {
      this.tracks.push((track = { target, key, rest: Number(target[key]), moves: [] }));
      if (key.startsWith("scale") && target !== this.owner) growAboutMiddle(target);
    }
    return track;
  }
}

/** Unless the declaration has named another point, or the member is scaled already. */
function growAboutMiddle(member: UIObject): void {
  const { pivotX, pivotY, scaleX, scaleY } = member;
  if (pivotX === 0 && pivotY === 0 && scaleX === 1 && scaleY === 1) member.pivot = 0.5;
}
