/** The sounds of windows and of gains: `npx tsx art/sounds/interface.ts` writes them to client/public. */
import { bell, noise, notes, type Part, tone, writeSounds } from "./synth";

/** Paper that is turned: it slides, then lies down. */
const paper = (at: number, hz: number): Part[] => [
  [at, 1, noise(hz, 0.05, 0.025)],
  [at + 0.1, 0.7, noise(hz * 0.6, 0.005, 0.02)],
];

writeSounds("ui", {
  // A finger on a wooden counter.
  tap: {
    seconds: 0.07,
    loudness: 0.35,
    parts: [
      [0, 1, tone(760, 520, 0.012)],
      [0, 0.4, noise(2600, 0, 0.005)],
    ],
  },
  page: { seconds: 0.24, loudness: 0.35, parts: paper(0, 3200) },
  open: {
    seconds: 0.3,
    loudness: 0.35,
    parts: [...paper(0, 2200), ...notes("pizzicato", 0.04, [69, 76], 0.06)],
  },
  close: {
    seconds: 0.3,
    loudness: 0.35,
    parts: [...paper(0, 1800), ...notes("pizzicato", 0.02, [74, 67], 0.06)],
  },
  // The board turns over; a good errand rings.
  refresh: { seconds: 0.45, loudness: 0.4, parts: [...paper(0, 2800), ...paper(0.14, 3400)] },
  errand: {
    seconds: 0.8,
    loudness: 0.5,
    parts: [...paper(0, 2800), ...notes("bell", 0.14, [81, 88], 0.09)],
  },
});

writeSounds("gain", {
  ding: { seconds: 0.5, loudness: 0.45, parts: notes("bell", 0, [88]) },
  // Coins drop into a purse.
  fly: {
    seconds: 0.3,
    loudness: 0.4,
    parts: [...bell(0, 1975, 0.03), ...bell(0.05, 2637, 0.04), [0.02, 0.4, noise(5000, 0, 0.012)]],
  },
  reward: {
    seconds: 1.1,
    loudness: 0.6,
    parts: [...notes("pipa", 0, [69, 74, 76, 81], 0.075), ...notes("bell", 0.24, [93])],
  },
  // A run over all strings, drum and bells.
  great: {
    seconds: 1.9,
    loudness: 0.75,
    parts: [
      ...notes("zheng", 0, [57, 62, 64, 66, 69, 71, 74, 76, 78, 81], 0.05),
      ...notes("drum", 0.5, [45]),
      ...notes("zheng", 0.52, [62, 69, 74, 78, 86], 0.012),
      ...notes("bell", 0.56, [90, 93], 0.12),
    ],
  },
  new1: { seconds: 0.9, loudness: 0.55, parts: notes("pipa", 0, [74, 78, 81], 0.09) },
  new2: {
    seconds: 1.2,
    loudness: 0.6,
    parts: [...notes("pipa", 0, [69, 74, 78, 81], 0.08), ...notes("bell", 0.3, [86, 90], 0.1)],
  },
  egg: {
    seconds: 0.6,
    loudness: 0.55,
    parts: [
      [0, 1, tone(300, 620, 0.06)],
      ...notes("wood", 0.14, [76, 83], 0.07),
      ...bell(0.24, 1175, 0.1),
    ],
  },
});

writeSounds("end", {
  won: {
    seconds: 1.8,
    loudness: 0.75,
    parts: [
      ...notes("drum", 0, [45, 45], 0.14),
      ...notes("pipa", 0, [69, 69, 74, 78], 0.14),
      ...notes("dizi", 0.42, [81], 0, 0.7),
      ...notes("zheng", 0.42, [62, 66, 69, 74], 0.015),
      ...notes("gong", 0.42, [50], 0, 0.6),
    ],
  },
  // Nobody is scolded: a shrug in three notes.
  lost: {
    seconds: 1.3,
    loudness: 0.55,
    parts: [...notes("pizzicato", 0, [67, 64, 60], 0.2), ...notes("xiao", 0.6, [57], 0, 0.5)],
  },
});
