import { clock, type Owner, timer } from "../core";
import type { DisplayNode } from "./DisplayNode";

/** So much of a frame counts as holding: on a slow phone a whole tap fits between two frames. */
const MOST_HELD_A_FRAME_MS = 100;
/** A thumb drifts this far in an honest tap, in units of the stage. */
export const TAP_DRIFT = 24;

/** Whoever hears the rest of one press, wherever the finger goes and whoever stops its events. */
export interface Follower {
  owner: Owner;
  move?: (pointer: Pointer) => void;
  /** `lost`: the finger was not lifted, but slid off the stage or was taken by the system. */
  end?: (pointer: Pointer, lost: boolean) => void;
}

/** One finger from its press to its release. */
export interface Press {
  readonly id: number;
  readonly startX: number;
  readonly startY: number;
  readonly startTime: number;
  readonly startFrame: number;
  x: number;
  y: number;
  /** Within this distance of its start the finger only trembles; 0 once it has moved. */
  tremble: number;
  /** The pressed node and all around it, from the inside out; none once it can be no tap any more. */
  pressed: DisplayNode[];
  /** Set by `claim`. */
  isClaimed?: boolean;
  readonly followers: Follower[];
}

/** What a press, move, release, tap or wheel event carries. */
export class Pointer {
  /** The node whose listeners run now. */
  currentTarget: DisplayNode;
  stopped = false;
  /** Of a wheel: positive towards the user. */
  delta = 0;
  private answerer: DisplayNode | undefined = undefined;

  constructor(
    readonly type: string,
    /** The node that is hit; the stage where there is none. */
    readonly target: DisplayNode,
    readonly stageX: number,
    readonly stageY: number,
    private readonly press?: Press,
  ) {
    this.currentTarget = target;
  }

  /** Tells one finger from another. */
  get id(): number {
    return this.press?.id ?? 0;
  }

  /** How far the finger is from where it pressed. */
  get movedX(): number {
    return this.stageX - (this.press?.startX ?? this.stageX);
  }

  get movedY(): number {
    return this.stageY - (this.press?.startY ?? this.stageY);
  }

  /** The finger has gone farther than a thumb drifts in an honest tap. */
  get isDrag(): boolean {
    return Math.hypot(this.movedX, this.movedY) >= TAP_DRIFT;
  }

  /** How long the finger has been down. */
  get heldMs(): number {
    if (!this.press) return 0;
    const { startTime, startFrame } = this.press;
    const frames = clock.frameCount - startFrame;
    return Math.min(clock.now - startTime, frames * MOST_HELD_A_FRAME_MS);
  }

  /** Keeps this event from the nodes around the current one. A stopped release still ends in a tap. */
  stopPropagation(): void {
    this.stopped = true;
  }

  /** A cell, or what lies in one, would act on this tap: only the innermost may. */
  answer(node: DisplayNode): boolean {
    return (this.answerer ??= node) === node;
  }

  /** Whether letting go here would tap the node. */
  wouldTap(node: DisplayNode): boolean {
    return this.press?.pressed.includes(node) === true && node.contains(this.target);
  }

  /** This press has become a scroll or a drag: it ends in no tap. */
  cancelClick(): void {
    if (this.press) this.press.pressed = [];
  }

  /** Takes this press for a scroll, so that it ends in no tap. False when another has taken it. */
  claim(): boolean {
    if (!this.press || this.press.isClaimed) return false;
    this.cancelClick();
    return (this.press.isClaimed = true);
  }

  /** Calls `listener` once the finger has been down for `ms`, unless the press ends before. */
  whenHeld(owner: Owner, ms: number, listener: () => void): void {
    const look = () => {
      if (this.heldMs < ms) return;
      timer.clear(owner, look);
      listener();
    };
    timer.frameLoop(1, owner, look);
    this.follow(owner, undefined, () => timer.clear(owner, look));
  }

  /** Hears the moves and the end of this press, with `owner` as `this`, while `owner` is not disposed. */
  follow(owner: Owner, move?: Follower["move"], end?: Follower["end"]): void {
    this.press?.followers.push({ owner, move, end });
  }
}
