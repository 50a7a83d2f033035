/** The sounds of the puzzles: `npx tsx art/sounds/puzzles.ts` writes them to client/public. */
import { bell, noise, type Part, tone, writeSounds } from "./synth";

/** The knock of wood or stone, and the ring of what lies in it. */
const knock = (at: number, hz: number, gain = 1): Part[] => [
  [at, gain, tone(hz, hz * 0.55, 0.03)],
  [at, gain * 0.5, noise(2600, 0, 0.012)],
];

writeSounds("puzzle", {
  // A line grows by a cell.
  step: { seconds: 0.12, loudness: 0.3, parts: bell(0, 660, 0.035) },
  line: { seconds: 0.45, loudness: 0.5, parts: [659, 988].flatMap((hz, i) => bell(i * 0.07, hz)) },
  undo: { seconds: 0.25, loudness: 0.35, parts: [[0, 1, tone(520, 260, 0.06)]] },
  solved: {
    seconds: 1,
    loudness: 0.6,
    parts: [523, 659, 784, 1047].flatMap((hz, i) => bell(i * 0.09, hz, 0.2)),
  },
  wrong: {
    seconds: 0.28,
    loudness: 0.5,
    parts: [
      [0, 1, tone(196, 180, 0.05)],
      [0.1, 1, tone(165, 150, 0.05)],
    ],
  },
  put: { seconds: 0.3, loudness: 0.7, parts: [...knock(0, 240), ...bell(0.02, 880, 0.06)] },
  box: {
    seconds: 0.7,
    loudness: 0.7,
    parts: [[0, 1.6, noise(700, 0.18, 0.06)], ...knock(0.28, 150), ...bell(0.3, 587, 0.12)],
  },
  panel: {
    seconds: 0.8,
    loudness: 0.5,
    parts: [[0, 2, noise(1100, 0.3, 0.1)], ...knock(0.42, 190, 0.8)],
  },
  // A key goes in, and the lock turns on by a notch.
  key: {
    seconds: 0.2,
    loudness: 0.5,
    parts: [[0, 1, noise(4200, 0.02, 0.02)], ...knock(0.05, 420)],
  },
  click: {
    seconds: 0.4,
    loudness: 0.8,
    parts: [...knock(0, 330, 0.6), ...knock(0.09, 300, 0.7), ...knock(0.18, 170)],
  },
  unlock: {
    seconds: 1,
    loudness: 0.9,
    parts: [...knock(0, 200), [0.12, 2, noise(500, 0.25, 0.12)], ...bell(0.2, 392, 0.25)],
  },
});
