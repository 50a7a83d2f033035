/** The sounds of the mines: `npx tsx art/sounds/mines.ts` writes them to client/public. */
import { bell, noise, type Part, tone, writeSounds } from "./synth";

const clack = (at: number): Part[] => [
  [at, 0.7, tone(300, 170, 0.02)],
  [at, 0.4, noise(3000, 0, 0.01)],
];

writeSounds("mine", {
  // Iron on stone, and the pieces that fall.
  strike: {
    seconds: 0.6,
    loudness: 0.9,
    parts: [
      ...bell(0.12, 1480, 0.05),
      [0.12, 1.6, tone(220, 80, 0.05)],
      [0.12, 1.6, noise(1800, 0, 0.06)],
      [0.24, 0.5, noise(900, 0.03, 0.07)],
    ],
  },
  blast: {
    seconds: 0.9,
    loudness: 1,
    parts: [
      [0.12, 2.2, noise(420, 0, 0.2)],
      [0.12, 1.4, tone(130, 38, 0.16)],
    ],
  },
  // Wheels over the joints of the rails.
  carts: {
    seconds: 1.5,
    loudness: 0.6,
    parts: [
      [0, 1.2, noise(320, 0.5, 0.4)],
      ...[0.15, 0.24, 0.46, 0.55, 0.74, 0.83, 1.02, 1.11].flatMap(clack),
    ],
  },
});
