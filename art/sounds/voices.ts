/** Who cannot speak: `npx tsx art/sounds/voices.ts` writes them to client/public. */
import { bell, noise, notes, type Part, tone, writeSounds } from "./synth";

/** A throat: a tone with its overtones, and breath. */
const bark = (at: number, hz: number, gain = 1): Part[] => [
  ...[1, 2, 3, 4].map((n): Part => [at, gain / n, tone(hz * 1.5 * n, hz * n, 0.05)]),
  [at, gain * 1.4, noise(1500, 0.01, 0.035)],
];

writeSounds("voice", {
  // 汪。
  dog: { seconds: 0.42, loudness: 0.6, parts: [...bark(0, 330), ...bark(0.17, 290, 0.55)] },
  // A large beast clears its throat.
  beast: {
    seconds: 1.3,
    loudness: 0.7,
    parts: [
      ...[1, 2, 3, 5].map((n): Part => [0, 1 / n, tone(92 * n, 58 * n, 0.5)]),
      [0, 3, noise(420, 0.28, 0.3)],
      [0.1, 0.7, noise(1300, 0.2, 0.2)],
    ],
  },
  // Lids and joints that have not moved for long.
  puppet: {
    seconds: 1.2,
    loudness: 0.6,
    parts: [
      [0, 0.4, tone(140, 260, 0.3)],
      [0, 1.2, noise(900, 0.3, 0.08)],
      ...bell(0.38, 392, 0.28),
      ...bell(0.46, 587, 0.2),
      ...notes("bigDrum", 0.36, [38]),
    ],
  },
  // It hums before it has a mouth.
  ghost: {
    seconds: 1.5,
    loudness: 0.5,
    parts: [
      [0, 0.6, tone(330, 220, 0.6)],
      [0.08, 0.5, tone(337, 226, 0.6)],
      [0, 1.4, noise(700, 0.6, 0.3)],
      ...notes("bell", 0.5, [76, 83], 0.16),
    ],
  },
});
