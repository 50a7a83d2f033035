/*
 * Describes the sounds of combat as data: small helpers turn a few frequencies and times into
 * parts, and the table calls them with different numbers to get several takes of one event.
 * Nothing is rendered here, as a voice makes its samples only when `playEffect` asks for them.
 * Takes of one effect share its loudness.
 */
import { bell, blow, type Effect, noise, notes, type Part, tone } from "./synth";

/** A roll that grows until it breaks. */
const roll = (seconds: number, strokes: number): Part[] =>
  Array.from({ length: strokes }, (_, i) => {
    // Runs from 0 to just under 1, so the last stroke stays short of `seconds` and leaves room for
    // the blow that follows.
    const part = i / strokes;
    // The power below 1 draws the strokes together. With 0.7 s and 9 strokes the first gap is
    // about 0.12 s, the last about 0.06, and the last stroke falls near 0.64 s with gain 0.78.
    return [seconds * part ** 0.8, 0.25 + 0.6 * part, blow(170, 95, 0.05)];
  });

/**
 * `seconds` is the swell, not the length: 0.07 peaks there and ends at 0.07 + 5 * 0.03 = 0.22 s.
 */
const swing = (hz: number, seconds: number): Part[] => [[0, 1, noise(hz, seconds, 0.03)]];

/**
 * The hiss follows the starting pitch: 420 Hz gives noise dulled above 1386.
 */
const spell = (hz: number, toHz: number): Part[] => [
  [0, 1, noise(hz * 3.3, 0.05, 0.07)],
  [0, 0.35, tone(hz, toHz, 0.1)],
];

/** Flesh, wood or plate, by its edge. */
const hit = (hz: number, decay: number, edgeHz: number): Part[] => [
  [0, 1, blow(hz, hz * 0.31, decay)],
  [0, 0.9, noise(edgeHz, 0, 0.018)],
];

/**
 * The ring comes 10 ms after the blow and sinks by only 3 percent, so it stands out from a thud
 * that drops to 22 percent.
 */
const crit = (hz: number, ringHz: number): Part[] => [
  [0, 1, blow(hz, hz * 0.22, 0.08)],
  [0, 1, noise(3500, 0, 0.04)],
  [0.01, 0.3, tone(ringHz, ringHz * 0.97, 0.08)],
];

/** A cry that sinks, and the ground. */
const fall = (hz: number, at: number, groundHz: number): Part[] => [
  [0, 0.5, tone(hz, hz * 0.39, 0.12)],
  [at, 1, blow(groundHz, groundHz * 0.46, 0.06)],
  [at, 1, noise(900, 0, 0.06)],
];

/**
 * `playEffect` pads takes to the longest: the four swings fill 0.24 s each, 0.96 s in a row.
 */
export const fightSounds = {
  fight_swing: {
    loudness: 0.3,
    parts: swing(2000, 0.07),
    others: [swing(1500, 0.09), swing(2700, 0.055), swing(1750, 0.06)],
  },
  fight_spell: {
    loudness: 0.36,
    parts: spell(420, 1320),
    others: [spell(520, 1180), spell(360, 1540)],
  },
  fight_hit: {
    loudness: 0.5,
    parts: hit(260, 0.045, 2400),
    others: [hit(215, 0.055, 1700), hit(310, 0.035, 3100), hit(240, 0.04, 1300)],
  },
  fight_crit: {
    loudness: 0.72,
    parts: crit(300, 1760),
    others: [crit(260, 1480), crit(340, 1980)],
  },
  fight_heal: {
    loudness: 0.45,
    parts: [76, 81, 86].flatMap((pitch, i) => bell(i * 0.06, pitch, 0.11)),
  },
  fight_fall: {
    loudness: 0.55,
    parts: fall(620, 0.24, 140),
    others: [fall(520, 0.2, 165), fall(700, 0.28, 125)],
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
