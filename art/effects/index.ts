/*
 * Makes the common effects as lists of particles with keyframed tracks, and passes on the shapes,
 * hues and types that go with them. Each entry of `effects` is a function that builds its tracks
 * when called and knows nothing of the hue. Those around one spot hand a reach and their particles
 * to `brief`, with times as shares of SECONDS. Those that fill the screen go through `weather`,
 * which has its own length and reach.
 */
import { chance } from "../scenes/light";
import {
  brief,
  cycle,
  type Effect,
  fixed,
  flare,
  keys,
  many,
  type Particle,
  pulse,
  SECONDS,
  sized,
  sparksOut,
  sparksUp,
  swell,
  wave,
} from "./moves";
import type { ShapeName } from "./shapes";

export { type HueName, hues, type Shape, type ShapeName, shapes } from "./shapes";

export type { Effect, Particle } from "./moves";

const WEATHER_SECONDS = 8;

/** Things that drift over a screen of 1080 x 2160 whose middle is 0, 0; upwards for a negative fall. */
function weather(shape: ShapeName, fall: number, spin: number): Effect {
  // Made anew in each call, so calls do not draw from a shared generator. Four numbers are drawn
  // per particle, for y, delay, size and sway in that order; one more draw in between would shift
  // all that follow.
  const random = chance(7);
  const particles = many(22, (i) => {
    // The 21 is one less than the count, which spreads x evenly from -520 to 520. Change both
    // together.
    const [x, y, late] = [(i / 21 - 0.5) * 1040, (random() - 0.5) * 1500, random()];
    const [size, sway] = [0.6 + random() * 0.7, 30 + random() * 50];
    const along = (value: (share: number) => number, steps: number) =>
      cycle(WEATHER_SECONDS, late, value, steps);
    // The sine makes two full sways per round, so x ends where it began. The fall is centred on y:
    // 900 goes from 450 above it to 450 below. Straight changes need one step, while the sway
    // takes 24 to look round.
    return {
      shape,
      track: {
        x: along((share) => x + Math.sin(share * 4 * Math.PI + i) * sway, 24),
        y: along((share) => y + (share - 0.5) * fall, 1),
        rotate: along((share) => share * spin * (i % 2 ? 1 : -1), 1),
        alpha: along((share) => Math.min(1, swell(share) * 2.5), 8),
        ...sized(fixed(size)),
      },
    };
  });
  return { seconds: WEATHER_SECONDS, reach: 540, particles };
}

/** Every kind of effect; each is drawn in any of the hues. */
export const effects = {
  burst: () =>
    brief(
      170,
      flare(1.6),
      wave(0.1, 1.3),
      {
        shape: "flash",
        track: {
          ...sized(keys("out", 0, 0.1, 0.3, 1.15, 0.75, 0.7)),
          rotate: keys("out", 0, -12, 1, 14),
          alpha: keys("in", 0.35, 1, 0.75, 0),
        },
      },
      ...sparksOut(10, 155),
    ),
  slash: () =>
    brief(
      170,
      flare(1),
      ...[-38, 34].map((turn, i): Particle => {
        // The second cut starts 0.22 after the first and has faded by 0.92.
        const from = i * 0.22;
        return {
          shape: "slash",
          track: {
            rotate: keys("out", from, turn - 40, from + 0.4, turn),
            scaleX: keys("out", from, 0.2, from + 0.25, 1.1),
            scaleY: keys("in", from + 0.25, 1, from + 0.7, 0.15),
            alpha: keys("linear", from, 0, from + 0.08, 1, from + 0.5, 1, from + 0.7, 0),
          },
        };
      }),
      ...sparksOut(6, 130, 0.3),
    ),
  ring: () => brief(200, wave(0, 1.6, true), wave(0.2, 1.2, true), wave(0.4, 0.8, true)),
  glow: () =>
    brief(
      140,
      { shape: "glow", track: { ...sized(pulse(1.15, 1.3)), alpha: pulse(0.55, 0.75) } },
      ...sparksUp(6, 150, 110, 60),
    ),
  // The rays turn by only 30 degrees, so a repeat is smooth only if their shape looks the same
  // after that turn.
  shine: () =>
    brief(
      170,
      { shape: "rays", track: { rotate: keys("linear", 0, 0, 1, 30) } },
      { shape: "glow", track: sized(pulse(0.95, 1.05)) },
      ...sparksUp(7, 240, 200, 110),
    ),
  mark: () =>
    brief(110, {
      shape: "seal",
      track: { rotate: keys("linear", 0, 0, 1, 45), alpha: pulse(0.8, 1) },
    }),
  aura: () =>
    brief(
      170,
      {
        shape: "seal",
        isFlat: true,
        track: { rotate: keys("linear", 0, 0, 1, 45), ...sized(fixed(1.6)) },
      },
      ...sparksUp(6, 240, 120),
    ),
  shield: () =>
    brief(170, {
      shape: "bubble",
      track: { y: fixed(-130), ...sized(pulse(1, 1.025)), alpha: pulse(0.85, 1) },
    }),
  mist: () =>
    brief(
      170,
      ...many(7, (i) => {
        // All channels of a puff share this phase, so it drifts, grows and fades as one.
        const along = (value: (share: number) => number) => cycle(SECONDS, (i * 0.43) % 1, value);
        return {
          shape: "puff",
          track: {
            x: along((share) => (i - 3) * (28 + share * 8)),
            y: along((share) => 30 - ((i * 29) % 70) - share * 26),
            ...sized(along((share) => 0.55 + share * 0.35)),
            alpha: along((share) => swell(share) * 0.7),
          },
        };
      }),
    ),
  rain: () =>
    brief(
      260,
      wave(0.35, 1.7, true),
      ...many(7, (i) => {
        // The comets start in mixed order, from 0 to 0.48, so the last is gone at 0.98. They land
        // across x -186 to 186, at uneven heights.
        const [from, x, y] = [((i * 3) % 7) * 0.08, (i - 3) * 62, ((i * 41) % 90) - 45];
        // 330 down and 110 across is a slope of about 72 degrees, which is the turn given to the
        // comet.
        return {
          shape: "comet",
          track: {
            x: keys("in", from, x - 110, from + 0.4, x),
            y: keys("in", from, y - 330, from + 0.4, y),
            rotate: fixed(72),
            ...sized(fixed(0.6)),
            alpha: keys("linear", from, 0, from + 0.1, 1, from + 0.4, 1, from + 0.5, 0),
          },
        };
      }),
    ),
  wall: () =>
    brief(
      190,
      wave(0, 1.5, true),
      ...[-2, 2, -1, 1, 0].map((place): Particle => {
        // The wall rises from the middle outwards: place 2 starts at 0.16 and grows to 0.7, place
        // 0 at once and to 1.1. All fade together from 0.8 on.
        const from = Math.abs(place) * 0.08;
        return {
          shape: "shard",
          track: {
            x: fixed(place * 50),
            y: fixed(24 - Math.abs(place) * 10),
            rotate: fixed(place * 9),
            scaleY: keys("backOut", from, 0, from + 0.35, 1.1 - Math.abs(place) * 0.2),
            alpha: keys("linear", from, 0, from + 0.05, 1, 0.8, 1, 1, 0),
          },
        };
      }),
    ),
  bolt: () =>
    brief(170, { shape: "comet", track: { scaleX: pulse(0.9, 1.1), scaleY: pulse(1.05, 0.92) } }),
  link: () => brief(100, { shape: "beam", track: { scaleY: pulse(0.8, 1.2) } }),
  /** Runs round the edge of an item's cell. */
  edge: () =>
    brief(
      90,
      ...many(10, (i) => {
        // Odd and even sparks form two trails, half a round apart. Within a trail each spark is
        // 0.028 of a round from the next and 0.1 smaller, from 0.58 down to 0.18.
        const late = (i % 2) * 0.5 + 0.4 - Math.floor(i / 2) * 0.028;
        // A circle of radius 95 cut off at 70 on each side becomes a square with slightly clipped
        // corners, where both x and y are about 67. The quarter turn passed for y makes its cosine
        // a sine.
        const round = (turn: number) => (share: number) =>
          Math.max(-70, Math.min(70, 95 * Math.cos(share * 2 * Math.PI - turn)));
        return {
          shape: "spark",
          track: {
            x: cycle(2 * SECONDS, late, round(0), 32),
            y: cycle(2 * SECONDS, late, round(Math.PI / 2), 32),
            ...sized(fixed(0.58 - Math.floor(i / 2) * 0.1)),
          },
        };
      }),
    ),
  /** Turns behind an item, within its cell. */
  halo: () =>
    brief(90, {
      shape: "rays",
      track: { rotate: keys("linear", 0, 0, 1, 30), ...sized(fixed(0.55)) },
    }),
  leaves: () => weather("leaf", 900, 540),
  snow: () => weather("flake", 800, 180),
  // A negative fall rises, here by 520 over the 8 seconds.
  embers: () => weather("spark", -520, 90),
  coins: () => weather("coin", 1500, 720),
  fireflies: () => weather("firefly", -240, 0),
} satisfies Record<string, () => Effect>;

/**
 * `satisfies` checks the entries but keeps their own names, so this is a union of the exact names
 * and grows with each new entry.
 */
export type EffectName = keyof typeof effects;
