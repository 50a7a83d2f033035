/** Small tools of simulation, playback and editors. */
import { chance } from "../../../../../engine/core";
import type { Camps } from "../../../../message/enums";

export * from "./formatTimeDiff";
export { Path } from "./Path";

/** The camp that casts of `camp` aim at. */
export function getTargetCamp(camp: Camps): Camps {
  return 1 - camp;
}

/** Not from a fight's seed: never inside a simulation. Both bounds can come. */
export function getRandomInt(min: number, max: number): number {
  return chance.int(min, max);
}

/** Not from a fight's seed: never inside a simulation. */
export function shuffle<T>(list: T[]): T[] {
  return chance.shuffle(list);
}

export function first<T>(list: readonly T[]): T | undefined {
  return list[0];
}

export function arrayEquals(a: readonly unknown[], b: readonly unknown[]): boolean {
  return a.length === b.length && a.every((element, i) => element === b[i]);
}

/** Keeps the results of `fun` in `cache`, except the empty ones. */
export function memo<Args extends unknown[], Key, Result>(
  cache: Map<Key, Result>,
  fun: (...args: Args) => Result,
  keyFn: (...args: Args) => Key,
): (...args: Args) => Result {
  return (...args) => {
    const key = keyFn(...args);
    const result = cache.get(key) ?? fun(...args);
    if (result != null) cache.set(key, result);
    return result;
  };
}

/** For faults of ours only: what tables or players can bring about is handled, not asserted. */
export function assert(condition: unknown, message = "assertion failed"): asserts condition {
  if (!condition) throw new Error(message);
}

/** The log that the editors hand to `createCombat`. */
export function debugLog(text: string): void {
  console.log(text);
}
