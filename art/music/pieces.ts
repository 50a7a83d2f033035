/**
 * Every piece of music by the name of its file: a melody, and who plays it. All stand on C, D or G,
 * where the effects' three tones go with all five of theirs; one land's key differs from the next one's.
 */
import type { AirName } from "./airs";
import type { InstrumentName } from "./instruments";

export interface Piece {
  air: AirName;
  /** The strains in their order: `abac`. One that comes back is varied. */
  form: string;
  /** Degree 1, as a MIDI note. */
  key: number;
  /** Beats a minute. */
  tempo: number;
  lead: InstrumentName;
  strings: InstrumentName;
  /** The place of a chord's tone for each step, `.` for none. */
  figure: string;
  /** For each step `x` strong, `o` soft. */
  beat: Partial<Record<InstrumentName, string>>;
  /** Drums from the first bar. */
  isBold?: boolean;
  /** How much later every second step comes, as a part of a step. */
  swing?: number;
}

const lamplight: Piece = {
  air: "lamplight",
  form: "abac",
  key: 62,
  tempo: 78,
  lead: "dizi",
  strings: "zheng",
  figure: "0.2.3.21",
  beat: { drum: "o.......", wood: "....o..." },
};

const stream: Piece = {
  air: "stream",
  form: "abcd",
  key: 67,
  tempo: 92,
  lead: "dizi",
  strings: "zheng",
  figure: "01234321",
  beat: { shaker: "..o...o.", drum: "o....o.." },
};

const mist: Piece = {
  air: "mist",
  form: "abc",
  key: 62,
  tempo: 63,
  lead: "xiao",
  strings: "zheng",
  figure: "0..2..4.",
  beat: { bell: "......o." },
};

const road: Piece = {
  air: "road",
  form: "abac",
  key: 60,
  tempo: 98,
  lead: "dizi",
  strings: "pipa",
  figure: "0.22.321",
  beat: { drum: "x..o..o.", wood: "....o.oo" },
};

const market: Piece = {
  air: "market",
  form: "abac",
  key: 62,
  tempo: 116,
  lead: "dizi",
  strings: "pipa",
  figure: "0.3.2.3.",
  beat: { drum: "x...o...", wood: "..o...oo", shaker: "o.o.o.o." },
  swing: 0.12,
};

const riddle: Piece = {
  air: "riddle",
  form: "abab",
  key: 67,
  tempo: 100,
  lead: "bell",
  strings: "pizzicato",
  figure: "0.2.1.2.",
  beat: { wood: "..o....o" },
};

const skirmish: Piece = {
  air: "skirmish",
  form: "abac",
  key: 62,
  tempo: 132,
  lead: "dizi",
  strings: "pipa",
  figure: "00200230",
  beat: { bigDrum: "x..x..o.", drum: "..o..oo.", wood: "....x..o" },
  isBold: true,
};

const giant: Piece = {
  air: "giant",
  form: "abab",
  key: 62,
  tempo: 112,
  lead: "xiao",
  strings: "pipa",
  figure: "00.00.20",
  beat: { bigDrum: "x.....xo", drum: "...o.o..", gong: "o......." },
  isBold: true,
};

export const pieces: Record<string, Piece> = {
  main: lamplight,
  login: { ...lamplight, form: "ab", key: 62, tempo: 66, lead: "xiao", beat: { bell: "o......." } },
  camp: {
    air: "hearth",
    form: "abac",
    key: 67,
    tempo: 88,
    lead: "xiao",
    strings: "zheng",
    figure: "0.2.31",
    beat: { drum: "o.....", shaker: "..o.o." },
  },
  dog: {
    air: "trot",
    form: "abab",
    key: 67,
    tempo: 114,
    lead: "dizi",
    strings: "pizzicato",
    figure: "0.2.1.2.",
    beat: { wood: "o.o..oo.", drum: "x...o..." },
    swing: 0.2,
  },
  battle: skirmish,
  fray: {
    ...skirmish,
    air: "road",
    key: 55,
    tempo: 126,
    lead: "pipa",
    strings: "zheng",
    beat: { bigDrum: "x..o..x.", drum: "..oo..o.", wood: "....o.oo" },
  },
  boss: giant,
  trial: { ...giant, form: "ab", key: 60, tempo: 84, strings: "zheng", beat: { drum: "x.....o." } },
  matching: { ...riddle, key: 67, tempo: 88, lead: "xiao" },
  elements: riddle,
  pipes: { ...riddle, key: 60, tempo: 92, lead: "zheng", beat: { wood: "o..o..o." } },
  gems: { ...mist, key: 67, tempo: 66, lead: "bell", beat: {} },
  shop: market,
  wheel: { ...market, key: 67, tempo: 124, lead: "pipa", strings: "pizzicato" },

  land_bamboo: stream,
  land_fir: mist,
  land_harbour: {
    ...stream,
    form: "adbc",
    key: 60,
    tempo: 84,
    strings: "pipa",
    figure: "0.23.321",
  },
  land_marsh: { ...mist, key: 67, tempo: 70, beat: { wood: "...o..o.", bell: "o......." } },
  land_river: { ...stream, form: "acbd", key: 62, tempo: 98, lead: "xiao" },
  land_mausoleum: {
    air: "tiptoe",
    form: "abab",
    key: 67,
    tempo: 86,
    lead: "xiao",
    strings: "pizzicato",
    figure: "0..2..1.",
    beat: { wood: "..o..o..", drum: "o......." },
  },
  land_plain: road,
  land_desert: {
    ...road,
    key: 62,
    tempo: 88,
    lead: "xiao",
    beat: { drum: "x..o..x.", shaker: "o.ooo.oo" },
  },
  land_shore: {
    ...stream,
    form: "cbad",
    key: 67,
    tempo: 80,
    lead: "xiao",
    figure: "0..2..3.",
    beat: { bell: "....o..." },
  },
  land_volcano: { ...road, key: 60, tempo: 104, beat: { bigDrum: "x..o....", drum: "....o.oo" } },
  land_snow: { ...mist, key: 62, tempo: 60, figure: "0.2.4.3.", beat: { bell: "..o...o." } },
  land_cliff: {
    ...lamplight,
    key: 67,
    tempo: 72,
    lead: "xiao",
    figure: "0.234.32",
    beat: { bell: "o...o..." },
  },
  land_clouds: { ...market, key: 60, tempo: 104, strings: "zheng" },
};
