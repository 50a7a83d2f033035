import { clock, type Rectangle } from "../core";
import type { DisplayNode } from "./DisplayNode";

/** A hand that is already moving needs as long to stop: what has changed since, its tap cannot mean. */
export const HAND_MS = 300;

/** Something that lay over others until a moment ago. */
interface Gone {
  readonly areas: readonly Rectangle[];
  /** What lay over it, and has been seen all the while. */
  readonly above: readonly DisplayNode[];
  readonly at: number;
}

/** Tells what a tap is meant for: for what stood under the finger a moment ago, not for what has come there since. */
export class TapJudge {
  /** When something has heard a tap last, by `clock.elapsed`. */
  private lastDeedTime = -Infinity;
  private gone: Gone[] = [];

  /** Whether a tap on `node` here and now is meant for it. */
  means(node: DisplayNode, x: number, y: number): boolean {
    for (let at: DisplayNode | null = node; at; at = at.parent) if (at.isSurprise) return false;
    this.gone = this.gone.filter(({ at }) => isFresh(at));
    return !this.gone.some(
      ({ areas, above }) =>
        areas.some((area) => area.contains(x, y)) && !above.some((one) => one.contains(node)),
    );
  }

  /** A tap has been raised. One that nobody hears brings nothing about. */
  note(node: DisplayNode): void {
    if (isHeard(node)) this.lastDeedTime = clock.elapsed;
  }

  /** What is about to leave the screen. After a tap of the player's it does not go by itself. */
  leaves(view: DisplayNode): void {
    if (isFresh(this.lastDeedTime) || !view.isShowing) return;
    const areas = areasOf(view);
    if (areas.length > 0) this.gone.push({ areas, above: nodesOver(view), at: clock.elapsed });
  }

  reset(): void {
    this.gone = [];
    this.lastDeedTime = -Infinity;
  }
}

/** Play time adds up with fractions. */
const isFresh = (at: number): boolean => Math.round(clock.elapsed - at) < HAND_MS;

function isHeard(node: DisplayNode): boolean {
  for (let at: DisplayNode | null = node; at?.parent; at = at.parent) if (at.hears) return true;
  return false;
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
