import { bell, blow, type Effect, noise, notes, type Part, tone } from "./synth";

/** A roll that grows until it breaks. */
const roll = (seconds: number, strokes: number): Part[] =>
  Array.from({ length: strokes }, (_, i) => {
    const part = i / strokes;
    return [seconds * part ** 0.8, 0.25 + 0.6 * part, blow(170, 95, 0.05)];
  });

export const fightSounds = {
  fight_swing: { loudness: 0.3, parts: [[0, 1, noise(2000, 0.07, 0.03)]] },
  fight_spell: {
    loudness: 0.36,
    parts: [
      [0, 1, noise(1400, 0.05, 0.07)],
      [0, 0.35, tone(420, 1320, 0.1)],
    ],
  },
  fight_hit: {
    loudness: 0.5,
    parts: [
      [0, 1, blow(260, 80, 0.045)],
      [0, 0.9, noise(2400, 0, 0.018)],
    ],
  },
  fight_crit: {
    loudness: 0.72,
    parts: [
      [0, 1, blow(300, 65, 0.08)],
      [0, 1, noise(3500, 0, 0.04)],
      [0.01, 0.3, tone(1760, 1700, 0.08)],
    ],
  },
  fight_heal: {
    loudness: 0.45,
    parts: [76, 81, 86].flatMap((pitch, i) => bell(i * 0.06, pitch, 0.11)),
  },
  fight_fall: {
    loudness: 0.55,
    parts: [
      [0, 0.5, tone(620, 240, 0.12)],
      [0.24, 1, blow(140, 65, 0.06)],
      [0.24, 1, noise(900, 0, 0.06)],
    ],
  },
  // Two beats of a drum, and a gong.
  fight_banner: {
    loudness: 0.7,
    parts: [
      [0, 0.7, blow(190, 95, 0.06)],
      [0.1, 0.7, blow(190, 95, 0.06)],
      ...notes("gong", 0.2, [62], 0, 0.4),
    ],
  },
  // The ground trembles before he is seen.
  fight_boss: {
    loudness: 0.9,
    parts: [
      ...roll(0.7, 9),
      [0.72, 1, blow(160, 75, 0.14)],
      [0.72, 1.5, noise(700, 0, 0.16)],
      ...notes("gong", 0.72, [57, 62], 0, 0.5),
      ...notes("pipa", 0.72, [50, 57, 62, 57], 0.11),
    ],
  },
  fight_summon: {
    loudness: 0.45,
    parts: [[0, 2, noise(900, 0.01, 0.06)], ...bell(0.05, 74, 0.09), ...bell(0.13, 81, 0.09)],
  },
} satisfies Record<string, Effect>;
