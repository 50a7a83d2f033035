/** The boxes and the pipes. */
import { bell, blow, type Effect, knock, noise, tone } from "./synth";

/**
 * Entries in a part list are [start in seconds, gain, voice]. `bell` and `knock` return two such
 * parts and so are spread, while a lone `noise`, `tone` or `blow` needs its own tuple. In
 * `pipe_solved` the index times 0.1 starts the four bells at 0, 0.1, 0.2 and 0.3 s. Keys must
 * differ from those of the other sound tables, since index.ts spreads them into one record, where
 * a later duplicate replaces an earlier entry.
 */
export const circuitSounds = {
  boxes_step: { loudness: 0.2, parts: [[0, 1, noise(1300, 0.004, 0.012)]] },
  boxes_push: {
    loudness: 0.45,
    parts: [[0, 3, noise(600, 0.05, 0.04)], ...knock(0.07, 150, 0.7)],
  },
  boxes_mark: { loudness: 0.6, parts: [...knock(0, 150), ...bell(0.03, 81, 0.12)] },
  boxes_reset: { loudness: 0.4, parts: [[0, 1, blow(240, 480, 0.07)], ...knock(0.12, 130)] },

  pipe_turn: {
    loudness: 0.42,
    parts: [
      [0, 1, noise(2600, 0.01, 0.014)],
      [0.06, 1, tone(620, 380, 0.03)],
      [0.06, 0.5, noise(3000, 0, 0.01)],
    ],
  },
  // Oil runs up to a lamp, and the lamp takes fire.
  pipe_flow: {
    loudness: 0.5,
    parts: [
      [0, 1, tone(300, 620, 0.12)],
      [0.09, 0.8, tone(360, 760, 0.1)],
      [0.2, 2, noise(1500, 0.08, 0.06)],
      ...bell(0.26, 86, 0.14),
    ],
  },
  pipe_solved: {
    loudness: 0.8,
    parts: [74, 81, 76, 88].flatMap((pitch, i) => bell(i * 0.1, pitch, 0.22)),
  },
  pipe_empty: { loudness: 0.45, parts: [[0, 1, blow(260, 120, 0.09)], ...knock(0.16, 110)] },
} satisfies Record<string, Effect>;
