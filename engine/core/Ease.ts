/** Maps the share of time passed (0 to 1) to the share of the way covered. */
export type EaseFunction = (t: number) => number;

const OVERSHOOT = 1.70158; // swings a tenth past the goal
const ELASTIC_PERIOD = 0.3;

export const Ease = {
  linear: (t) => t,
  quadIn: (t) => t * t,
  quadOut: (t) => t * (2 - t),
  quadInOut: (t) => (t < 0.5 ? 2 * t * t : 1 - 2 * (1 - t) ** 2),
  cubicIn: (t) => t ** 3,
  cubicOut: (t) => 1 - (1 - t) ** 3,
  sineInOut: (t) => (1 - Math.cos(Math.PI * t)) / 2,
  circOut: (t) => Math.sqrt(1 - (1 - t) ** 2),
  backIn: (t) => t * t * ((OVERSHOOT + 1) * t - OVERSHOOT),
  backOut: (t) => 1 + (t - 1) ** 2 * ((OVERSHOOT + 1) * (t - 1) + OVERSHOOT),
  elasticOut: (t) =>
    t === 1 ? 1 : 1 - 2 ** (-10 * t) * Math.cos((2 * Math.PI * t) / ELASTIC_PERIOD),
} satisfies Record<string, EaseFunction>;
