import { chance } from "./chance";
import { clock } from "./clock";
import { EventDispatcher } from "./EventDispatcher";
import { Pool } from "./Pool";
import { timer } from "./timer";
import { tweens } from "./Tween";

/**
 * Drops what `owner` holds: its timers, its tweens, its frame listeners and its listeners on every
 * dispatcher but those that `spare` picks (a closed view keeps the taps of its own buttons).
 */
export function releaseOwner(
  owner: object,
  spare?: (dispatcher: EventDispatcher) => boolean,
): void {
  EventDispatcher.offEverywhere(owner, spare);
  timer.clearAll(owner);
  tweens.stop(owner);
}

/** What is alive, of one owner or of all: equal before and after means that nothing leaked. */
export function liveCounts(owner?: object): { listeners: number; timers: number; tweens: number } {
  return {
    listeners: EventDispatcher.countListeners(owner),
    timers: timer.count(owner),
    tweens: tweens.count(owner),
  };
}

/** A fresh start: no timers, tweens, frame listeners or pooled items, and seeded chance. */
export function resetCore(seed = 1): void {
  timer.reset();
  tweens.reset();
  clock.reset();
  Pool.clearAll();
  EventDispatcher.forgetOwners();
  chance.seed(seed);
}
