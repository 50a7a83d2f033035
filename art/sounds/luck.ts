/** The sounds of wheels, draws and lights: `npx tsx art/sounds/luck.ts` writes them to client/public. */
import { bell, noise, notes, type Part, tone, writeSounds } from "./synth";

const ticks = (gaps: number[]): Part[] => {
  let at = 0;
  return gaps.flatMap((gap) => notes("wood", (at += gap), [79]));
};

/** A light climbs, and what it reaches rings. */
const climb = (seconds: number): Part[] => [
  [0, 1.4, noise(1200, seconds * 0.8, 0.12)],
  ...notes("zheng", 0, [62, 64, 66, 69, 71, 74, 76, 78], seconds / 8),
];

writeSounds("luck", {
  tick: { seconds: 0.1, loudness: 0.4, parts: notes("wood", 0, [81]) },
  hit: {
    seconds: 1,
    loudness: 0.6,
    parts: [...notes("wood", 0, [81]), ...notes("bell", 0.03, [81, 86, 90], 0.08)],
  },
  // It slows down by itself.
  spin: {
    seconds: 2.6,
    loudness: 0.4,
    parts: ticks([0, ...Array.from({ length: 22 }, (_, i) => 0.05 + 0.005 * i)]),
  },
  glow: { seconds: 1.2, loudness: 0.3, parts: notes("bell", 0, [74, 78, 81, 78], 0.25) },
  one: {
    seconds: 0.8,
    loudness: 0.55,
    parts: [
      [0, 0.8, noise(2400, 0.05, 0.04)],
      ...notes("pipa", 0.06, [74, 81], 0.07),
      ...bell(0.14, 1760, 0.12),
    ],
  },
  many: {
    seconds: 1.4,
    loudness: 0.6,
    parts: [
      [0, 0.8, noise(2400, 0.05, 0.04)],
      ...notes("pipa", 0.05, [62, 66, 69, 74, 78, 81, 86], 0.06),
      ...notes("bell", 0.45, [86, 93], 0.1),
    ],
  },
  rise: { seconds: 1.3, loudness: 0.55, parts: climb(0.7) },
  risen: {
    seconds: 1.4,
    loudness: 0.65,
    parts: [
      ...notes("drum", 0, [45]),
      ...notes("zheng", 0, [62, 69, 74, 78], 0.012),
      ...notes("bell", 0.04, [86, 93], 0.07),
    ],
  },
  star: {
    seconds: 0.7,
    loudness: 0.5,
    parts: [...notes("bell", 0, [86]), ...bell(0.06, 2349, 0.09)],
  },
  // A flame takes, and stands.
  candle: {
    seconds: 1.3,
    loudness: 0.55,
    parts: [
      [0, 2, noise(900, 0.16, 0.16)],
      ...notes("xiao", 0.12, [69, 74], 0.28),
      ...notes("bell", 0.4, [86]),
    ],
  },
  hurry: {
    seconds: 0.7,
    loudness: 0.5,
    parts: [
      [0, 1.4, noise(1800, 0.12, 0.05)],
      [0, 0.3, tone(300, 900, 0.1)],
      ...notes("bell", 0.16, [81, 88], 0.06),
    ],
  },
});
