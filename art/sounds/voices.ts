/** Who cannot speak. */
import { bell, type Effect, noise, notes, type Part, tone } from "./synth";

/** A throat: a tone with its overtones, and breath. */
const bark = (at: number, hz: number, gain = 1): Part[] => [
  ...[1, 2, 3, 4].map((n): Part => [at, gain / n, tone(hz * 1.5 * n, hz * n, 0.05)]),
  [at, gain * 1.4, noise(1500, 0.01, 0.035)],
];

export const voices = {
  // 汪。
  voice_dog: { loudness: 0.5, parts: [...bark(0, 330), ...bark(0.17, 290, 0.55)] },
  // A large beast clears its throat.
  voice_beast: {
    loudness: 0.75,
    parts: [
      ...[2, 3, 5, 6, 8].map((n): Part => [0, 1.5 / n, tone(92 * n, 58 * n, 0.4)]),
      [0, 3, noise(600, 0.28, 0.25)],
      [0.1, 0.7, noise(1300, 0.2, 0.2)],
    ],
  },
  // Lids and joints that have not moved for long.
  voice_puppet: {
    loudness: 0.75,
    parts: [
      [0, 0.4, tone(240, 460, 0.3)],
      [0, 1.2, noise(900, 0.3, 0.08)],
      ...bell(0.38, 69, 0.28),
      ...bell(0.46, 74, 0.2),
      ...notes("bigDrum", 0.36, [38]),
    ],
  },
  // It hums before it has a mouth.
  voice_ghost: {
    loudness: 0.65,
    parts: [
      [0, 0.6, tone(440, 300, 0.5)],
      [0.08, 0.5, tone(449, 308, 0.5)],
      [0, 1.4, noise(700, 0.6, 0.2)],
      ...notes("bell", 0.5, [76, 81], 0.16),
    ],
  },
} satisfies Record<string, Effect>;
