/** Easing curves: progress from 0 to 1 in, the eased value out. */

const ELASTIC_PERIOD = (2 * Math.PI) / 4.5;
/**
 * The square of `BOUNCE_SPAN`, so neighbouring arcs meet at exactly 1, and the last ends there: at
 * x = 1, 0.125 ** 2 + 0.984375 = 1.
 */
const BOUNCE_STEEPNESS = 7.5625;
const BOUNCE_SPAN = 2.75;

export function easeInOutElastic(x: number): number {
  // The formula only comes near the ends: at 0 it would give about 0.00008.
  if (x === 0 || x === 1) return x;
  const swing = Math.sin((20 * x - 11.125) * ELASTIC_PERIOD) / 2;
  return x < 0.5 ? -(2 ** (20 * x - 10)) * swing : 2 ** (10 - 20 * x) * swing + 1;
}

export function easeOutBounce(x: number): number {
  const arc = (middle: number, top: number) =>
    BOUNCE_STEEPNESS * (x - middle / BOUNCE_SPAN) ** 2 + top;
  if (x < 1 / BOUNCE_SPAN) return arc(0, 0);
  if (x < 2 / BOUNCE_SPAN) return arc(1.5, 0.75);
  if (x < 2.5 / BOUNCE_SPAN) return arc(2.25, 0.9375);
  return arc(2.625, 0.984375);
}
