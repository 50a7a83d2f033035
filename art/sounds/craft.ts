/** The sounds of hands, doors and ways: `npx tsx art/sounds/craft.ts` writes them to client/public. */
import { bell, noise, notes, type Part, tone, writeSounds } from "./synth";

const knock = (at: number, hz: number, gain = 1): Part[] => [
  [at, gain, tone(hz, hz * 0.55, 0.035)],
  [at, gain * 0.6, noise(1800, 0, 0.015)],
];

writeSounds("craft", {
  // Hammer on anvil.
  anvil: {
    seconds: 0.7,
    loudness: 0.55,
    parts: [...knock(0, 260, 0.8), ...bell(0, 1320, 0.16), ...bell(0, 1870, 0.1)],
  },
  // Buckles and plates fall apart.
  apart: {
    seconds: 0.7,
    loudness: 0.6,
    parts: [
      ...knock(0, 210),
      ...[0.07, 0.15, 0.2, 0.31].flatMap((at, i) => bell(at, 1100 + 310 * (i % 3), 0.035)),
      [0.05, 0.8, noise(2600, 0.02, 0.08)],
    ],
  },
  melt: {
    seconds: 1.1,
    loudness: 0.5,
    parts: [[0, 2, noise(700, 0.4, 0.14)], ...notes("bell", 0.1, [74, 76, 78, 81, 83], 0.1)],
  },
  set: {
    seconds: 0.5,
    loudness: 0.5,
    parts: [...knock(0, 380, 0.7), ...notes("bell", 0.02, [86])],
  },
  out: {
    seconds: 0.35,
    loudness: 0.45,
    parts: [[0, 0.8, tone(420, 760, 0.04)], ...knock(0.09, 300, 0.5)],
  },
  saw: {
    seconds: 0.9,
    loudness: 0.4,
    parts: [0, 0.28, 0.56].flatMap((at): Part[] => [
      [at, 1, noise(2800, 0.13, 0.04)],
      [at, 0.2, tone(520, 430, 0.16)],
    ]),
  },
  knock: { seconds: 0.3, loudness: 0.7, parts: [...knock(0, 170), ...knock(0.13, 160, 0.6)] },
  jade: {
    seconds: 0.9,
    loudness: 0.7,
    parts: [...knock(0, 170), ...notes("bell", 0.1, [81, 86, 93], 0.07)],
  },
  // Something ripe lets go of its branch.
  pick: {
    seconds: 0.3,
    loudness: 0.5,
    parts: [
      [0, 0.6, noise(1500, 0.03, 0.02)],
      [0.05, 1, tone(330, 760, 0.03)],
    ],
  },
  shards: {
    seconds: 0.5,
    loudness: 0.45,
    parts: [0, 0.06, 0.11, 0.2].flatMap((at, i) => bell(at, [2093, 2637, 1760, 2349][i], 0.04)),
  },
});

writeSounds("way", {
  step: {
    seconds: 0.14,
    loudness: 0.4,
    parts: [
      [0, 1, tone(330, 170, 0.02)],
      [0, 1, noise(900, 0.004, 0.02)],
    ],
  },
  // A lid creaks, and light comes out.
  chest: {
    seconds: 1.1,
    loudness: 0.65,
    parts: [
      ...knock(0, 190),
      [0.05, 0.25, tone(210, 330, 0.2)],
      ...notes("zheng", 0.2, [69, 74, 78, 81], 0.06),
    ],
  },
  // Stone on stone, slowly.
  door: {
    seconds: 1.4,
    loudness: 0.7,
    parts: [
      [0, 3, noise(260, 0.75, 0.12)],
      [0, 0.8, noise(1100, 0.7, 0.08)],
      ...notes("bigDrum", 0.85, [36]),
    ],
  },
  gate: {
    seconds: 1.1,
    loudness: 0.5,
    parts: [
      [0, 1.6, noise(1300, 0.35, 0.12)],
      [0, 0.4, tone(280, 840, 0.25)],
      ...notes("bell", 0.34, [78, 85], 0.08),
    ],
  },
  fall: {
    seconds: 1,
    loudness: 0.65,
    parts: [
      [0, 0.6, tone(780, 140, 0.25)],
      [0, 1, noise(1500, 0.45, 0.03)],
      ...notes("bigDrum", 0.5, [38]),
    ],
  },
  // Poles, canvas, and a pot that was forgotten.
  camp: {
    seconds: 0.9,
    loudness: 0.6,
    parts: [
      ...knock(0, 150),
      [0.05, 1.6, noise(900, 0.1, 0.08)],
      ...knock(0.24, 180, 0.6),
      ...bell(0.42, 980, 0.05),
    ],
  },
});
