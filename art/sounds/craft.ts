/** Hands, doors and ways. */
import { bell, blow, type Effect, knock, noise, notes, type Part, tone } from "./synth";

/**
 * Gains weigh the parts of one effect against each other; `loudness` then sets the whole beside
 * other effects. A noise is loudest where its swell ends, so in `way_door` the grinding peaks at
 * 0.75 and 0.7 s, and the drum at 0.85 falls into its fading. `craft_apart` and `craft_shards`
 * look up uneven bell times by index, so the list of times needs as many entries as the list of
 * pitches. A stroke of `craft_saw` lasts 0.13 + 5 * 0.04 = 0.33 s but the next begins after 0.28,
 * so they overlap slightly. In `way_title` the second xiao note, at 0.56 + 0.3, meets the bell at
 * 0.86.
 */
export const craftSounds = {
  // Hammer on anvil.
  craft_anvil: {
    loudness: 0.55,
    parts: [...knock(0, 260, 0.8), ...bell(0, 88, 0.16), ...bell(0, 93, 0.08)],
  },
  // A strap is drawn through its buckle, and a plate sits.
  craft_wear: {
    loudness: 0.5,
    parts: [[0, 1.2, noise(1500, 0.06, 0.02)], ...knock(0.09, 300, 0.7), ...bell(0.1, 81, 0.08)],
  },
  // Buckles and plates fall apart.
  craft_apart: {
    loudness: 0.6,
    parts: [
      ...knock(0, 210),
      ...[81, 86, 88, 86].flatMap((pitch, i) => bell([0.07, 0.15, 0.2, 0.31][i], pitch, 0.035)),
      [0.05, 0.8, noise(2200, 0.02, 0.08)],
    ],
  },
  craft_melt: {
    loudness: 0.55,
    parts: [[0, 2, noise(700, 0.4, 0.14)], ...notes("bell", 0.1, [81, 76, 86, 81, 88], 0.1)],
  },
  craft_set: { loudness: 0.5, parts: [...knock(0, 380, 0.7), ...notes("bell", 0.02, [86])] },
  craft_out: {
    loudness: 0.42,
    parts: [[0, 0.8, tone(420, 760, 0.04)], ...knock(0.09, 300, 0.5)],
  },
  craft_saw: {
    loudness: 0.36,
    parts: [0, 0.28, 0.56].flatMap((at): Part[] => [
      [at, 1, noise(2200, 0.13, 0.04)],
      [at, 0.2, tone(520, 430, 0.16)],
    ]),
  },
  craft_knock: { loudness: 0.6, parts: [...knock(0, 170), ...knock(0.13, 160, 0.6)] },
  craft_jade: {
    loudness: 0.8,
    parts: [...knock(0, 170), ...notes("bell", 0.1, [76, 81, 88], 0.07)],
  },
  // Something ripe lets go of its branch.
  craft_pick: {
    loudness: 0.4,
    parts: [
      [0, 0.6, noise(1500, 0.03, 0.02)],
      [0.05, 1, tone(330, 760, 0.03)],
    ],
  },
  // Clay, not glass.
  craft_shards: {
    loudness: 0.42,
    parts: [
      ...[86, 81, 88, 81].flatMap((pitch, i) => bell([0, 0.06, 0.11, 0.2][i], pitch, 0.03)),
      ...knock(0, 420, 0.4),
    ],
  },

  way_step: {
    loudness: 0.22,
    parts: [
      [0, 1, blow(280, 170, 0.02)],
      [0, 1, noise(900, 0.004, 0.02)],
    ],
  },
  // A lid creaks, and light comes out.
  way_chest: {
    loudness: 0.8,
    parts: [
      ...knock(0, 190),
      [0.05, 0.25, tone(310, 430, 0.2)],
      ...notes("zheng", 0.2, [62, 74, 69, 76], 0.06),
    ],
  },
  // Stone on stone, slowly.
  way_door: {
    loudness: 0.7,
    parts: [
      [0, 3, noise(420, 0.75, 0.12)],
      [0, 0.8, noise(1100, 0.7, 0.08)],
      ...notes("bigDrum", 0.85, [38]),
    ],
  },
  way_gate: {
    loudness: 0.6,
    parts: [
      [0, 1.6, noise(1300, 0.35, 0.12)],
      [0, 0.4, tone(280, 840, 0.25)],
      ...notes("bell", 0.34, [76, 81], 0.08),
    ],
  },
  way_fall: {
    loudness: 0.7,
    parts: [
      [0, 0.6, tone(780, 240, 0.25)],
      [0, 1, noise(1500, 0.45, 0.03)],
      ...notes("bigDrum", 0.5, [38]),
    ],
  },
  // Poles, canvas, and a pot that was forgotten.
  way_camp: {
    loudness: 0.6,
    parts: [
      ...knock(0, 150),
      [0.05, 1.6, noise(900, 0.1, 0.08)],
      ...knock(0.24, 180, 0.6),
      ...bell(0.42, 81, 0.05),
    ],
  },
  // A curtain rises over a new land.
  way_title: {
    loudness: 0.8,
    parts: [
      ...notes("zheng", 0, [50, 57, 62, 64, 69, 74], 0.09, 0.6),
      ...notes("xiao", 0.56, [76, 81], 0.3, 0.6),
      ...notes("bell", 0.86, [86], 0, 0.5),
    ],
  },
} satisfies Record<string, Effect>;
