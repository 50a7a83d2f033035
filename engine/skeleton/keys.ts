/*
 * Turns a channel's keys, each a time, a value and an optional ease, into one number; before the
 * first key and after the last, the end values hold.
 */
import type { PuppetEase, PuppetKey } from "../res/puppet";

const eases: Record<PuppetEase, (part: number) => number> = {
  linear: (t) => t,
  in: (t) => t * t,
  out: (t) => t * (2 - t),
  inOut: (t) => t * t * (3 - 2 * t),
  backOut: (t) => 1 + 2.7 * (t - 1) ** 3 + 1.7 * (t - 1) ** 2,
  hold: () => 0,
};

/** The value of a channel at a moment; `rest` when it has no keys. */
export function valueAt(
  keys: readonly PuppetKey[] | undefined,
  seconds: number,
  rest: number,
): number {
  if (!keys?.length) return rest;
  let next = 0;
  while (next < keys.length && keys[next][0] <= seconds) next++;
  if (next === 0) return keys[0][1];
  const before = keys[next - 1];
  if (next === keys.length) return before[1];
  const after = keys[next];
  // The ease is that of the key being approached. `after` is later than `seconds` and `before` is
  // not, so the divisor stays above zero even where two keys share a time.
  const part = eases[after[2] ?? "linear"]((seconds - before[0]) / (after[0] - before[0]));
  return before[1] + (after[1] - before[1]) * part;
}
