import { ink } from "../svg";

/**
 * What the game's screens are made with: colours, text styles, measures and motions. Several colours in
 * a list run from top to bottom.
 */
export const colours = {
  ink,
  night: "#122A38",
  deep: "#1B4055",
  azure: "#2A5F78",
  goldLine: "#F0BC4E",
  sandLine: "#D3B884",
  frame: ["#5199B4", "#2A6580", "#184259"],
  plaque: ["#3C819D", "#1C4A62"],
  deck: ["#2A6079", "#163E53", "#0B2433"],
  tip: ["#2A6079", "#173F54", "#0F2D3E"],
  paper: ["#FFFBEF", "#FAF0D9", "#F3E4C3"],
  row: ["#FFFDF6", "#FBF0D6"],
  rowSelected: ["#FFF6CF", "#FFE39A"],
  rowDone: ["#EFE5CE", "#E6D8BA"],
  inset: ["#EAD9B4", "#EFE0BF"],
  gold: ["#FFEFA8", "#FFC53D", "#E08A12"],
  jade: ["#A6E6C8", "#4DB394", "#2A8270"],
  cinnabar: ["#FF8B6B", "#E24A32", "#AE2A1B"],
  ribbon: ["#F2694C", "#CF3D27", "#A62A1A"],
  /** The `tint` of what waits in the dark over a scene: see-through it would be a ghost. */
  inTheDark: "#7A90A0",
} as const;

/** Colours that let what lies below shine through. */
export const veils = {
  /** Between a window and the screen behind it. */
  dim: { colour: "#06111A", alpha: 0.66 },
  /** Under text on a scene. */
  strip: { colour: "#08151E", alpha: 0.7 },
  /** Under small parts, drawn 6 lower. */
  shadow: { colour: ink, alpha: 0.28 },
} as const;

/** Edges of rows, insets and fields. */
export const edges = {
  row: "#B98F52",
  rowSelected: "#E08A12",
  rowDone: "#CDBB97",
  inset: "#BC9C66",
  field: "#A88650",
  focus: "#E08A12",
} as const;

export const onPaper = {
  main: "#54402D",
  second: "#755B40",
  gain: "#236B5D",
  /** Prices and warnings. */
  warning: "#AC3826",
  /** On rows that are done. */
  done: "#7B6648",
  doneSecond: "#97825F",
  /** In an empty input. */
  hint: "#A99473",
} as const;

export const onDark = {
  main: "#FFF8E6",
  second: "#CFE3E4",
  note: "#A9C4C9",
  value: "#FFE08A",
  gain: "#9BF0B4",
  /** There is less than it takes. */
  lacking: "#FF9C88",
} as const;

export interface ButtonColours {
  face: readonly [light: string, main: string, dark: string];
  lip: string;
  text: string;
  stroke?: string;
}

export const buttons = {
  /** The thing to do now: one per view, row or goods card. */
  primary: {
    face: ["#FFE88C", "#FFC235", "#F09A1A"],
    lip: "#B4600C",
    text: "#FFFDF0",
    stroke: "#8F4B08",
  },
  /** Cancel, or the second action. */
  secondary: {
    face: ["#9BE6CB", "#4DB697", "#2E937D"],
    lip: "#1B6459",
    text: "#FBFFFA",
    stroke: "#13584F",
  },
  /** Cannot be undone. */
  danger: {
    face: ["#FF9C7E", "#E8543A", "#C93824"],
    lip: "#8A1E12",
    text: "#FFF8EE",
    stroke: "#86190E",
  },
  /** Small helpers on paper. */
  plain: { face: ["#FFFBEE", "#F2E2BF", "#E2C893"], lip: "#AD8A52", text: "#6B4A22" },
  /** The second action on dark grounds. */
  blue: {
    face: ["#A3DDF2", "#4C9FC7", "#2F7CA6"],
    lip: "#1A5273",
    text: "#FAFEFF",
    stroke: "#154A6A",
  },
  /** Still says why when it is tapped, but lies flat behind what can be done. */
  disabled: {
    face: ["#E8E4D8", "#DAD5C7", "#CCC6B6"],
    lip: "#9C978A",
    text: "#7B6648",
  },
} as const satisfies Record<string, ButtonColours>;

export type Quality = 1 | 2 | 3 | 4 | 5 | 6 | 7;

export interface QualityColours {
  name: string;
  light: string;
  dark: string;
  edge: string;
  /** For names on paper, and on dark grounds. */
  onPaper: string;
  onDark: string;
}

const quality = (
  name: string,
  light: string,
  dark: string,
  edge: string,
  inkName: string,
  lightName: string,
): QualityColours => ({ name, light, dark, edge, onPaper: inkName, onDark: lightName });

export const qualities: Record<Quality, QualityColours> = {
  1: quality("凡", "#D3D7D2", "#8A938E", "#5F6A66", "#66706B", "#E3E8E3"),
  2: quality("良", "#A5DE76", "#3F9440", "#226030", "#2F7D2C", "#A4EA82"),
  3: quality("精", "#7CCBF6", "#2B73C4", "#184887", "#1D62B3", "#8FD2FF"),
  4: quality("珍", "#CFA2FA", "#7A43C6", "#4C2289", "#7436BD", "#D9B4FF"),
  5: quality("奇", "#FFD06A", "#E07C14", "#94480A", "#B85A04", "#FFC766"),
  6: quality("绝", "#FF9A80", "#CC2E22", "#7E120D", "#C2281C", "#FF9C88"),
  7: quality("神", "#FFD9F2", "#C63A9C", "#6A1B7A", "#B52287", "#FFA8E0"),
};

export interface TextStyle {
  size: number;
  weight: 400 | 700;
  fill: string | readonly string[];
  /** Drawn under the fill, with round joins. */
  stroke?: { colour: string; width: number };
  /** Where the text stands in its box; in the middle if nothing is said. */
  align?: "left" | "right";
  /** Between the letters. */
  spacing?: number;
}

export const font = "'Noto Sans CJK SC', sans-serif";

const stroked = (colour: string, width: number) => ({ stroke: { colour, width } });

const titleFill = ["#FFFBE0", "#FFE08A"] as const;

export const texts = {
  banner: {
    size: 104,
    weight: 700,
    fill: ["#FFFCEA", "#FFD95E", "#F0901C"],
    spacing: 12,
    ...stroked("#5E130C", 20),
  },
  title: { size: 60, weight: 700, fill: titleFill, spacing: 14, ...stroked("#5E130C", 10) },
  /** The name of a page, over its scene. */
  page: { size: 60, weight: 700, fill: titleFill, spacing: 4, ...stroked(ink, 12) },
  name: { size: 50, weight: 700, fill: onDark.main, ...stroked("#0E2F42", 8) },
  heading: { size: 40, weight: 700, fill: onPaper.main },
  body: { size: 36, weight: 400, fill: onPaper.second },
  note: { size: 36, weight: 400, fill: onPaper.second },
  headingOnDark: { size: 40, weight: 700, fill: onDark.main },
  bodyOnDark: { size: 36, weight: 400, fill: onDark.second },
  noteOnDark: { size: 36, weight: 400, fill: onDark.note },
  /** Nothing is smaller. */
  least: { size: 30, weight: 400, fill: onDark.note },
  /** Below entrance icons, over the scene. */
  caption: { size: 36, weight: 700, fill: onDark.main, ...stroked(ink, 8) },
  /** Lower right on an item. */
  count: { size: 34, weight: 700, fill: "#FFFDF2", align: "right", ...stroked(ink, 8) },
  /** On a bar. */
  number: { size: 30, weight: 700, fill: "#FFFDF2", ...stroked(ink, 7) },
  critical: {
    size: 88,
    weight: 700,
    fill: ["#FFF6B0", "#FF8A2E", "#E8391F"],
    ...stroked("#5E130C", 18),
  },
  damage: { size: 56, weight: 700, fill: "#FFFFFF", ...stroked("#3A1712", 11) },
  healing: { size: 56, weight: 700, fill: "#B6FF9A", ...stroked("#14502A", 11) },
} as const satisfies Record<string, TextStyle>;

export const measures = {
  screen: { width: 1080, height: 2160 },
  /** Distances are one of these. */
  steps: [8, 12, 16, 24, 32, 48],
  /** The least side of what can be tapped. */
  tap: 96,
  gaps: { tabs: 8, rows: 14, cells: 10, shelf: 30, paper: 50 },
  radii: { window: 34, tip: 36, row: 26, input: 24, inset: 22, chip: 10 },
  /** The ink around frames, buttons and figures, signs, and cells. */
  outlines: { frame: 7, button: 6, sign: 5, cell: 4 },
  buttons: { main: [420, 144], pair: [380, 136], middle: [320, 120], row: [232, 96] },
  cells: { row: 112, grid: 160, display: 200 },
  medals: { row: 104, entrance: 112, beside: 156 },
  rows: { tall: 190, middle: 150, low: 110 },
  grids: { goods: { columns: 3, width: 300 }, bag: { columns: 5, width: 160 } },
  /** A red dot lies this far inside the upper right corner. */
  redDot: 8,
  window: { x: 22, y: 196, width: 1036, height: 1900, left: 78, right: 1002 },
  /** The ribbon stands this far over the upper edge of its window. */
  ribbonRise: 60,
  dialogWidth: 960,
  /** The paper of a growth page begins here. */
  pageSheet: 1214,
  /** Zones of a screen that shows a scene, from above; the first 72 stay free. */
  scene: {
    free: 72,
    currencies: 84,
    place: 246,
    entrances: { left: 82, right: 998, top: 446, step: 176 },
    task: 1348,
    action: 1636,
    chat: 1866,
    pages: 1944,
  },
} as const;

export const easings = {
  linear: (t: number) => t,
  quadIn: (t: number) => t * t,
  cubicOut: (t: number) => 1 - (1 - t) ** 3,
  /** Shoots a little over the end and returns. */
  backOut: (t: number) => 1 + 2.70158 * (t - 1) ** 3 + 1.70158 * (t - 1) ** 2,
};

export interface Transition {
  milliseconds: number;
  ease: keyof typeof easings;
  /** Where it starts; it ends at rest, with a scale and alpha of 1. */
  from?: { scale?: number; alpha?: number; x?: number; y?: number };
  /** Where it ends, when it leaves the state of rest. */
  to?: { scale?: number; alpha?: number };
  /** Between the starts of neighbours, for the first `most` of them. */
  apart?: number;
  most?: number;
}

export const motions = {
  press: { milliseconds: 60, ease: "linear", to: { scale: 0.97 } },
  release: { milliseconds: 120, ease: "backOut", from: { scale: 0.97 } },
  /** The login's. The game's windows are moved by their manager. */
  popupIn: { milliseconds: 220, ease: "backOut", from: { scale: 0.88 } },
  dimIn: { milliseconds: 160, ease: "linear", from: { alpha: 0 } },
  tip: { milliseconds: 140, ease: "cubicOut", from: { scale: 0.94, alpha: 0 } },
  tab: { milliseconds: 120, ease: "linear", from: { alpha: 0 } },
  sheet: { milliseconds: 260, ease: "cubicOut", from: { y: 80 } },
  row: { milliseconds: 200, ease: "cubicOut", from: { x: 40, alpha: 0 }, apart: 30, most: 8 },
  reward: { milliseconds: 240, ease: "backOut", from: { scale: 0.4 }, apart: 80 },
} as const satisfies Record<string, Transition>;

/** A number that leaves a unit: it pops up through these scales, rises and fades at the end. */
export const floating = {
  pop: { milliseconds: 160, scales: [0.6, 1.15, 1] },
  rise: { milliseconds: 700, distance: 120 },
  fade: { milliseconds: 200 },
} as const;

/** A unit that is hit turns white, and is thrown back and returns. */
export const hit = { white: 80, thrown: 14, back: 200 } as const;

/** The length of what never ends; at most four of them on one screen. */
export const loops = { breathing: 1400, glow: 1800, redDot: 1600, shine: 3000 } as const;
