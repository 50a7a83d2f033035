/** Wheels, draws and lights. */
import { bell, type Effect, noise, notes, type Part, tone } from "./synth";

/**
 * Takes the waits between ticks, not their times: gaps 0, 0.05, 0.055 give ticks at 0, 0.05 and
 * 0.105 s.
 */
const ticks = (gaps: number[]): Part[] => {
  // Lives inside the call, so each series starts again from zero. The gap is added before the note
  // is placed, which is why a list must begin with 0 to tick at once.
  let at = 0;
  return gaps.flatMap((gap) => notes("wood", (at += gap), [79]));
};

/** A light climbs, and what it reaches rings. */
const climb = (seconds: number): Part[] => [
  [0, 1.4, noise(1200, seconds * 0.8, 0.12)],
  ...notes("zheng", 0, [57, 62, 64, 69, 74, 76, 81, 86], seconds / 8),
];

/**
 * `luck_spin` has 23 ticks: one at 0, then gaps that widen from 0.05 to 0.155 s, so the last falls
 * at 2.255 s. Changing the count or the growth moves that end. In `climb(0.7)` the eight notes lie
 * 0.0875 s apart and the last starts at about 0.61 s, just after the noise peaks at 0.56.
 */
export const luckSounds = {
  luck_tick: { loudness: 0.3, parts: notes("wood", 0, [81]) },
  luck_hit: {
    loudness: 0.7,
    parts: [...notes("wood", 0, [81]), ...notes("bell", 0.03, [76, 81, 86], 0.08)],
  },
  // It slows down by itself.
  luck_spin: {
    loudness: 0.36,
    parts: ticks([0, ...Array.from({ length: 22 }, (_, i) => 0.05 + 0.005 * i)]),
  },
  luck_glow: { loudness: 0.36, parts: notes("bell", 0, [74, 76, 81, 76], 0.25) },
  luck_one: {
    loudness: 0.65,
    parts: [
      [0, 0.8, noise(2000, 0.05, 0.04)],
      ...notes("pipa", 0.06, [74, 81], 0.07),
      ...bell(0.14, 86, 0.12),
    ],
  },
  luck_many: {
    loudness: 0.75,
    parts: [
      [0, 0.8, noise(2000, 0.05, 0.04)],
      ...notes("pipa", 0.05, [81, 76, 81, 74, 81, 69], 0.06),
      ...notes("bell", 0.42, [81, 86], 0.1),
    ],
  },
  luck_rise: { loudness: 0.75, parts: climb(0.7) },
  luck_risen: {
    loudness: 0.9,
    parts: [
      ...notes("drum", 0, [45]),
      ...notes("zheng", 0, [62, 69, 74, 76], 0.012, 0.45),
      ...notes("bell", 0.04, [81, 86], 0.07),
    ],
  },
  luck_star: { loudness: 0.5, parts: [...notes("bell", 0, [81]), ...bell(0.07, 86, 0.12)] },
  // A flame takes, and stands.
  luck_candle: {
    loudness: 0.65,
    parts: [
      [0, 2, noise(900, 0.16, 0.16)],
      ...notes("xiao", 0.12, [69, 74], 0.28),
      ...notes("bell", 0.4, [86]),
    ],
  },
  luck_hurry: {
    loudness: 0.55,
    parts: [
      [0, 1.4, noise(1800, 0.12, 0.05)],
      [0, 0.3, tone(300, 900, 0.1)],
      ...notes("bell", 0.16, [81, 88], 0.06),
    ],
  },
} satisfies Record<string, Effect>;
