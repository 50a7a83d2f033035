/** The sounds of a fight: `npx tsx art/sounds/fight.ts` writes them to client/public. */
import { bell, noise, type Part, tone, writeSounds } from "./synth";

writeSounds("fight", {
  swing: { seconds: 0.2, loudness: 0.4, parts: [[0, 1, noise(2200, 0.07, 0.03)]] },
  spell: {
    seconds: 0.35,
    loudness: 0.4,
    parts: [
      [0, 1, noise(1400, 0.05, 0.07)],
      [0, 0.35, tone(420, 1320, 0.1)],
    ],
  },
  hit: {
    seconds: 0.2,
    loudness: 0.8,
    parts: [
      [0, 1, tone(260, 70, 0.045)],
      [0, 0.9, noise(3000, 0, 0.018)],
    ],
  },
  crit: {
    seconds: 0.4,
    loudness: 1,
    parts: [
      [0, 1, tone(300, 55, 0.08)],
      [0, 1, noise(5000, 0, 0.04)],
      [0.01, 0.3, tone(1760, 1700, 0.08)],
    ],
  },
  heal: {
    seconds: 0.6,
    loudness: 0.4,
    parts: [784, 988, 1319].flatMap((hz, i) => bell(i * 0.06, hz, 0.11)),
  },
  fall: {
    seconds: 0.55,
    loudness: 0.6,
    parts: [
      [0, 0.5, tone(520, 130, 0.12)],
      [0.24, 1, tone(130, 50, 0.06)],
      [0.24, 1, noise(600, 0, 0.06)],
    ],
  },
  // Two beats of a drum, and a gong.
  banner: {
    seconds: 1,
    loudness: 0.85,
    parts: [
      [0, 1, tone(190, 85, 0.06)],
      [0.1, 1, tone(190, 85, 0.06)],
      ...[220, 331, 467, 712].map((hz, i): Part => [0.2, 0.6 - i * 0.1, tone(hz * 0.97, hz, 0.22)]),
    ],
  },
  summon: {
    seconds: 0.5,
    loudness: 0.5,
    parts: [[0, 2, noise(900, 0.01, 0.06)], ...bell(0.05, 587, 0.09), ...bell(0.13, 880, 0.09)],
  },
});
