/** How the particles of effects move. */
import type { Ease, Track } from "../figure";
import type { ShapeName } from "./shapes";

/** One shape on its way. */
export interface Particle {
  shape: ShapeName;
  track: Track;
  /** It lies on the floor, seen from aslant. */
  isFlat?: boolean;
}

/** Particles around 0, 0, the lowest first. Those that last are the same at both ends. */
export interface Effect {
  seconds: number;
  /** How far it reaches from its middle. */
  reach: number;
  particles: Particle[];
}

export type Keys = NonNullable<Track["x"]>;

export const SECONDS = 0.6;

/** Keys by shares of the effect's time: share, value, share, value, ... */
export const keys = (ease: Ease, ...pairs: number[]): Keys =>
  pairs.flatMap((share, i): Keys => (i % 2 ? [] : [[share * SECONDS, pairs[i + 1], ease]]));

export const fixed = (value: number): Keys => [[0, value]];
export const sized = (scale: Keys): Track => ({ scaleX: scale, scaleY: scale });
export const pulse = (low: number, high: number): Keys => keys("inOut", 0, low, 0.5, high, 1, low);
export const many = (count: number, make: (i: number) => Particle): Particle[] =>
  Array.from({ length: count }, (_, i) => make(i));

/** A way that starts anew when it ends, `late` of it being done when the effect begins. */
export function cycle(
  seconds: number,
  late: number,
  value: (share: number) => number,
  steps = 8,
): Keys {
  const shares = Array.from({ length: steps + 1 }, (_, i) => i / steps);
  const lap = (start: number): Keys =>
    shares.map((share) => [(start + share - late) * seconds, value(share), "linear"]);
  return [...lap(0), ...lap(1)];
}

export const swell = (share: number): number => Math.sin(share * Math.PI);

export const sparksOut = (count: number, reach: number, from = 0): Particle[] =>
  many(count, (i) => {
    const angle = (i / count) * 2 * Math.PI + 0.4;
    const way = reach * (i % 2 ? 0.7 : 1);
    return {
      shape: "spark",
      track: {
        x: keys("out", from, 0, 1, Math.cos(angle) * way),
        y: keys("out", from, 0, 1, Math.sin(angle) * way),
        ...sized(keys("inOut", from, 0, from + 0.2, i % 3 ? 0.8 : 1.2, 1, 0)),
      },
    };
  });

export const sparksUp = (count: number, width: number, height: number, y = 0): Particle[] =>
  many(count, (i) => {
    const late = (i * 0.382) % 1;
    return {
      shape: "spark",
      track: {
        x: fixed((i / (count - 1) - 0.5) * width),
        y: cycle(SECONDS, late, (share) => y - ((i * 37) % height) - share * 50, 1),
        ...sized(cycle(SECONDS, late, (share) => swell(share) * (i % 2 ? 0.55 : 0.9))),
      },
    };
  });

export const wave = (from: number, scale: number, isFlat = false): Particle => ({
  shape: "ring",
  isFlat,
  track: {
    ...sized(keys("out", from, 0.1, 1, scale)),
    alpha: keys("linear", from, 0, from + 0.1, 1, 0.6, 0.9, 1, 0),
  },
});

export const flare = (scale: number): Particle => ({
  shape: "glow",
  track: { ...sized(keys("out", 0, 0.2, 0.35, scale)), alpha: keys("in", 0.35, 1, 1, 0) },
});

export const brief = (reach: number, ...particles: Particle[]): Effect => ({
  seconds: SECONDS,
  reach,
  particles,
});
