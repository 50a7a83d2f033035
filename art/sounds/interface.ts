/** Windows and gains. */
import { bell, type Effect, noise, notes, type Part, tone } from "./synth";

/** Paper that is turned: it slides, then lies down. */
const paper = (at: number, hz: number): Part[] => [
  [at, 1, noise(hz, 0.05, 0.025)],
  [at + 0.1, 0.7, noise(hz * 0.6, 0.005, 0.02)],
];

const open = (hz: number, pitches: number[]): Part[] => [
  ...paper(0, hz),
  ...notes("pizzicato", 0.04, pitches, 0.06),
];

/** Coins drop into a purse. */
const coins = (pitches: [number, number]): Part[] => [
  ...bell(0, pitches[0], 0.03),
  ...bell(0.05, pitches[1], 0.04),
  [0.02, 0.5, noise(1800, 0, 0.015)],
];

/** Strings run up to a bell. */
const reward = (pitches: number[], top: number): Part[] => [
  ...notes("pipa", 0, pitches, 0.075),
  ...notes("bell", 0.24, [top]),
];

export const interfaceSounds = {
  // A finger on a wooden counter.
  ui_tap: {
    loudness: 0.2,
    parts: [
      [0, 1, tone(760, 520, 0.012)],
      [0, 0.4, noise(2600, 0, 0.005)],
    ],
  },
  ui_page: { loudness: 0.24, parts: paper(0, 2600), others: [paper(0, 2200), paper(0, 3100)] },
  ui_open: {
    loudness: 0.26,
    parts: open(2200, [69, 76]),
    others: [open(2500, [69, 74]), open(2000, [74, 81])],
  },
  ui_close: {
    loudness: 0.26,
    parts: open(1800, [76, 69]),
    others: [open(2000, [74, 69]), open(1700, [81, 74])],
  },
  // The board turns over; a good errand rings.
  ui_refresh: { loudness: 0.32, parts: [...paper(0, 2400), ...paper(0.14, 2800)] },
  ui_errand: {
    loudness: 0.55,
    parts: [...paper(0, 2400), ...notes("bell", 0.14, [81, 88], 0.09)],
  },

  gain_ding: { loudness: 0.55, parts: notes("bell", 0, [88]) },
  gain_fly: {
    loudness: 0.36,
    parts: coins([81, 86]),
    others: [coins([86, 81]), coins([81, 88]), coins([86, 88])],
  },
  // Again and again while he feeds a pet, so it is short and says little.
  gain_level: {
    loudness: 0.42,
    parts: [...notes("pizzicato", 0, [74, 81], 0.06), ...bell(0.1, 86, 0.07)],
  },
  gain_reward: {
    loudness: 0.75,
    parts: reward([69, 74, 76, 81], 86),
    others: [reward([76, 74, 81, 76], 88), reward([74, 81, 69, 74], 81)],
  },
  // A run over all strings, drum and bells.
  gain_great: {
    loudness: 0.9,
    parts: [
      ...notes("zheng", 0, [57, 62, 64, 69, 74, 76, 81, 86], 0.06),
      ...notes("drum", 0.5, [45]),
      ...notes("zheng", 0.52, [62, 69, 74, 76, 81], 0.012, 0.45),
      ...notes("bell", 0.56, [81, 88, 86], 0.12),
    ],
  },
  gain_new1: { loudness: 0.6, parts: notes("pipa", 0, [69, 76, 74], 0.09) },
  gain_new2: {
    loudness: 0.7,
    parts: [...notes("pipa", 0, [69, 76, 74, 81], 0.08), ...notes("bell", 0.3, [81, 86], 0.1)],
  },
  // A latch, and somebody looks out.
  gain_way: {
    loudness: 0.65,
    parts: [
      ...notes("wood", 0, [81, 76], 0.07),
      ...notes("zheng", 0.14, [74, 69, 81], 0.1),
      ...notes("bell", 0.44, [88]),
    ],
    others: [
      [
        ...notes("wood", 0, [81, 76], 0.07),
        ...notes("zheng", 0.14, [76, 81, 74], 0.1),
        ...notes("bell", 0.44, [86]),
      ],
    ],
  },
  gain_egg: {
    loudness: 0.6,
    parts: [
      [0, 1, tone(300, 620, 0.06)],
      ...notes("wood", 0.14, [76, 81], 0.07),
      ...bell(0.24, 86, 0.1),
    ],
  },

  end_won: {
    loudness: 0.9,
    parts: [
      ...notes("drum", 0, [45, 45], 0.14),
      ...notes("pipa", 0, [69, 69, 74, 76], 0.14),
      ...notes("dizi", 0.42, [81], 0, 0.6),
      ...notes("zheng", 0.42, [62, 69, 74, 76], 0.015, 0.5),
      ...notes("gong", 0.42, [62], 0, 0.45),
    ],
  },
  // Nobody is scolded: a shrug in three notes.
  end_lost: {
    loudness: 0.55,
    parts: [...notes("pizzicato", 0, [69, 64, 62], 0.2), ...notes("xiao", 0.6, [57], 0, 0.5)],
  },
} satisfies Record<string, Effect>;
