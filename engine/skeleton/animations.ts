import { clamp } from "../core";
import type { Puppet, PuppetAnimation } from "../res/puppet";
import { STAND_IN_SECONDS } from "../res/standIn";

/** An animation as it is played: for `seconds`, its motion running at `pace`. */
export interface Performance extends PuppetAnimation {
  seconds: number;
  pace: number;
}

/**
 * What is played for a name or an index. A name without a side means "_a", an index past the end the
 * last. For a name that is not there its nearest of kin stands in, and a single play of that takes
 * the fixed time, with all its labels.
 */
export function performanceOf(
  { animations }: Puppet,
  asked: string | number,
  loops: boolean,
): Performance {
  const named = (name: string) => animations.find((animation) => animation.name === name);
  const listed =
    typeof asked === "number"
      ? animations[clamp(Math.trunc(asked), 0, animations.length - 1)]
      : (named(asked) ?? named(`${asked}_a`));
  if (listed) return { ...listed, seconds: listed.motion.seconds, pace: 1 };

  const name = String(asked);
  const stem = /^[a-z]*/i.exec(name)![0];
  const side = animations.filter((one) => one.name.endsWith("_b") === name.endsWith("_b"));
  const { view, motion } =
    side.find((one) => one.name.startsWith(stem)) ?? side[0] ?? animations[0];
  const seconds = loops ? motion.seconds : STAND_IN_SECONDS;
  return { name, view, motion, seconds, pace: motion.labels ? motion.seconds / seconds : 1 };
}
