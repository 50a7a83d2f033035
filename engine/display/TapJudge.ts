import { clock, type PointLike, Rectangle } from "../core";
import type { DisplayNode } from "./DisplayNode";

/** A hand that is already moving needs as long to stop: what has changed since, its tap cannot mean. */
export const HAND_MS = 300;
/** Longer than there is between the taps of a double one, and farther than they lie apart. */
export const DOUBLE_TAP = { ms: HAND_MS, reach: 100 };
/** Whoever taps away at something needs longer to notice that something else has come. */
export const RHYTHM_MS = 600;
/** Slower taps are no rhythm. */
export const LONGEST_BEAT_MS = 1500;

/**
 * Whether a tap comes so soon after the first, and so near to it, that both are one double tap. Play time
 * adds up with fractions.
 */
export const isSecondTap = (first: PointLike, second: PointLike, elapsedMs: number): boolean =>
  Math.round(elapsedMs) < DOUBLE_TAP.ms &&
  Math.hypot(second.x - first.x, second.y - first.y) < DOUBLE_TAP.reach;

/** So many taps make a rhythm. */
const RHYTHM_TAPS = 3;

/** The last tap that something has heard. */
interface Deed {
  readonly node: DisplayNode;
  readonly x: number;
  readonly y: number;
  readonly at: number;
  /** The one before was on the same thing. */
  readonly isRepeated: boolean;
  /** The taps in a row since something has left the screen. */
  run: number;
}

/** Tells whether `next` is meant by the second half of a double tap whose first has put a view away at `last`. */
export type IsNext = (last: DisplayNode, next: DisplayNode) => boolean;

/** Something that lay over others until a moment ago. */
interface Gone {
  readonly areas: readonly Rectangle[];
  /** What lay over it, and has been seen all the while. */
  readonly above: readonly DisplayNode[];
  readonly at: number;
  /** So long a tap on its way to it may take. */
  readonly ms: number;
  readonly mayReach: (next: DisplayNode) => boolean;
}

/** Tells what a tap is meant for: for what stood under the finger a moment ago, not for what has come there since. */
export class TapJudge {
  private deed: Deed | undefined;
  private gone: Gone[] = [];

  /** He taps one and the same thing again and again, and his next tap is on its way. */
  get isHammering(): boolean {
    return this.beat?.isRepeated ?? false;
  }

  /** The same, but the things may be different ones. */
  get isInRhythm(): boolean {
    return (this.beat?.run ?? 0) >= RHYTHM_TAPS;
  }

  private get beat(): Deed | undefined {
    return this.deed && isWithin(LONGEST_BEAT_MS, this.deed.at) ? this.deed : undefined;
  }

  /** Whether a tap on `node` here and now is meant for it. */
  means(node: DisplayNode, x: number, y: number): boolean {
    for (let at: DisplayNode | null = node; at; at = at.parent) if (at.isSurprise) return false;
    this.gone = this.gone.filter(({ at, ms }) => isWithin(ms, at));
    const next = hearerOf(node);
    return !this.gone.some(
      ({ areas, above, mayReach }) =>
        areas.some((area) => area.contains(x, y)) &&
        !above.some((one) => one.contains(node)) &&
        !(next && mayReach(next)),
    );
  }

  /** A tap has been raised. One that nobody hears brings nothing about. */
  note(tapped: DisplayNode, x: number, y: number): void {
    const node = hearerOf(tapped);
    if (!node) return;
    const { beat } = this;
    const isRepeated = beat?.node === node;
    this.deed = { node, x, y, at: clock.elapsed, isRepeated, run: (beat?.run ?? 0) + 1 };
  }

  /**
   * What is about to leave the screen. After a tap of the player's it does not go by itself: only the second half
   * of a double one is still on its way, or the next of many.
   */
  leaves(view: DisplayNode, isNext: IsNext): void {
    if (!view.isShowing) return;
    const last = this.deed && isWithin(HAND_MS, this.deed.at) ? this.deed : undefined;
    if (last) last.run = 0;
    let areas = areasOf(view);
    if (last) areas = areas.some((area) => area.contains(last.x, last.y)) ? [around(last)] : [];
    const mayReach = (next: DisplayNode) => last !== undefined && isNext(last.node, next);
    const ms = last?.isRepeated ? RHYTHM_MS : HAND_MS;
    if (areas.length > 0)
      this.gone.push({ areas, above: nodesOver(view), at: clock.elapsed, ms, mayReach });
  }

  reset(): void {
    this.gone = [];
    this.deed = undefined;
  }
}

/** Play time adds up with fractions. */
const isWithin = (ms: number, at: number): boolean => Math.round(clock.elapsed - at) < ms;

function around({ x, y }: PointLike): Rectangle {
  const { reach } = DOUBLE_TAP;
  return new Rectangle(x - reach, y - reach, 2 * reach, 2 * reach);
}

/** The stage hears all taps, and none is meant for it. */
function hearerOf(node: DisplayNode): DisplayNode | undefined {
  for (let at: DisplayNode | null = node; at?.parent; at = at.parent) if (at.hears) return at;
  return undefined;
}

/** Where it stops a tap, on the stage. */
function areasOf(node: DisplayNode): Rectangle[] {
  if (!node.visible || !node.mouseEnabled) return [];
  const { width, height } = node;
  if ((node.opaque ?? (node.hears || node.isThing)) && width > 0 && height > 0)
    return [node.localToGlobalRect()];
  return node.children.flatMap(areasOf);
}

function nodesOver(node: DisplayNode): DisplayNode[] {
  const { parent } = node;
  if (!parent) return [];
  const siblings = parent.children;
  return [...siblings.slice(siblings.indexOf(node) + 1), ...nodesOver(parent)];
}
