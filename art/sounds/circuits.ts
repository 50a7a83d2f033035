/** The sounds of the boxes and of the pipes: `npx tsx art/sounds/circuits.ts` writes them to client/public. */
import { bell, noise, type Part, tone, writeSounds } from "./synth";

/** Stone on stone. */
const thud = (at: number, hz: number, gain = 1): Part[] => [
  [at, gain, tone(hz, hz * 0.5, 0.035)],
  [at, gain * 0.5, noise(900, 0, 0.02)],
];

writeSounds("boxes", {
  step: { seconds: 0.08, loudness: 0.45, parts: [[0, 1, noise(1300, 0.004, 0.012)]] },
  push: {
    seconds: 0.2,
    loudness: 0.6,
    parts: [[0, 3, noise(420, 0.05, 0.04)], ...thud(0.07, 110, 0.7)],
  },
  mark: { seconds: 0.5, loudness: 0.6, parts: [...thud(0, 150), ...bell(0.03, 784, 0.12)] },
  reset: { seconds: 0.3, loudness: 0.4, parts: [[0, 1, tone(240, 480, 0.07)], ...thud(0.12, 130)] },
});

writeSounds("pipe", {
  turn: {
    seconds: 0.18,
    loudness: 0.55,
    parts: [
      [0, 1, noise(3200, 0.01, 0.014)],
      [0.06, 1, tone(620, 380, 0.03)],
      [0.06, 0.5, noise(4200, 0, 0.01)],
    ],
  },
  // Oil runs up to a lamp, and the lamp takes fire.
  flow: {
    seconds: 0.7,
    loudness: 0.5,
    parts: [
      [0, 1, tone(300, 620, 0.12)],
      [0.09, 0.8, tone(360, 760, 0.1)],
      [0.2, 2, noise(1500, 0.08, 0.06)],
      ...bell(0.26, 988, 0.14),
    ],
  },
  solved: {
    seconds: 1.1,
    loudness: 0.65,
    parts: [587, 740, 880, 1175].flatMap((hz, i) => bell(i * 0.1, hz, 0.22)),
  },
  empty: { seconds: 0.4, loudness: 0.5, parts: [[0, 1, tone(260, 120, 0.09)], ...thud(0.16, 100)] },
});
