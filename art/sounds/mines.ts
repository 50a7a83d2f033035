/*
 * Describes the sounds of a strike, a blast and rolling carts as timed parts, which synth.ts
 * renders and mixes.
 */
import { bell, blow, type Effect, noise, type Part } from "./synth";

/**
 * Must keep a single parameter: `flatMap` below also hands it the index.
 */
const clack = (at: number): Part[] => [
  [at, 0.7, blow(300, 190, 0.02)],
  [at, 0.4, noise(2400, 0, 0.01)],
];

/**
 * The strike and the blast begin with 0.12 s of silence, because their earliest part starts there.
 * The carts clack in pairs 0.09 s apart.
 */
export const mineSounds = {
  // Iron on stone, and the pieces that fall.
  mine_strike: {
    loudness: 0.55,
    parts: [
      ...bell(0.12, 88, 0.05),
      [0.12, 1.2, blow(220, 90, 0.05)],
      [0.12, 1.6, noise(1800, 0, 0.06)],
      [0.24, 0.5, noise(900, 0.03, 0.07)],
    ],
  },
  mine_blast: {
    loudness: 0.95,
    parts: [
      [0.12, 1, noise(3000, 0, 0.03)],
      [0.12, 3, noise(700, 0, 0.2)],
      [0.12, 1, blow(140, 45, 0.16)],
    ],
  },
  // Wheels over the joints of the rails.
  mine_carts: {
    loudness: 0.6,
    parts: [
      [0, 1.2, noise(600, 0.5, 0.25)],
      ...[0.15, 0.24, 0.46, 0.55, 0.74, 0.83, 1.02, 1.11].flatMap(clack),
    ],
  },
} satisfies Record<string, Effect>;
