/*
 * Describes the sounds of puzzle moves and mechanisms as timed lists of noises, knocks and bells,
 * which synth.ts renders.
 */
import { bell, blow, type Effect, knock, noise, tone } from "./synth";

/**
 * Order in time comes from the start values, not from the place in a list. In `puzzle_click` the
 * knocks at 0, 0.09 and 0.18 s fall from 330 to 170 Hz and grow to full gain. `puzzle_panel`
 * swells for 0.3 s, and its knock at 0.42 lands while the noise dies away.
 */
export const puzzleSounds = {
  // A line grows by a cell.
  puzzle_step: { loudness: 0.26, parts: bell(0, 76, 0.035) },
  puzzle_line: {
    loudness: 0.55,
    parts: [76, 81].flatMap((pitch, i) => bell(i * 0.07, pitch)),
  },
  puzzle_undo: { loudness: 0.3, parts: [[0, 1, tone(620, 330, 0.06)]] },
  puzzle_solved: {
    loudness: 0.8,
    parts: [81, 74, 76, 86].flatMap((pitch, i) => bell(i * 0.09, pitch, 0.2)),
  },
  puzzle_wrong: {
    loudness: 0.42,
    parts: [
      [0, 1, blow(196, 180, 0.05)],
      [0.1, 1, blow(165, 150, 0.05)],
    ],
  },
  puzzle_put: { loudness: 0.55, parts: [...knock(0, 240), ...bell(0.02, 81, 0.06)] },
  puzzle_box: {
    loudness: 0.65,
    parts: [[0, 1.6, noise(700, 0.18, 0.06)], ...knock(0.28, 150), ...bell(0.3, 74, 0.12)],
  },
  puzzle_panel: {
    loudness: 0.55,
    parts: [[0, 2, noise(1100, 0.3, 0.1)], ...knock(0.42, 190, 0.8)],
  },
  // A key goes in, and the lock turns on by a notch.
  puzzle_key: { loudness: 0.42, parts: [[0, 1, noise(3000, 0.02, 0.02)], ...knock(0.05, 420)] },
  puzzle_click: {
    loudness: 0.5,
    parts: [...knock(0, 330, 0.6), ...knock(0.09, 300, 0.7), ...knock(0.18, 170)],
  },
  puzzle_unlock: {
    loudness: 0.6,
    parts: [...knock(0, 200), [0.12, 2, noise(500, 0.25, 0.12)], ...bell(0.2, 69, 0.25)],
  },
} satisfies Record<string, Effect>;
