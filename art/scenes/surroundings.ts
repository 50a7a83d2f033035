/** What lies around a land's rooms: the night, the shapes in the deep, mist, and what floats in the air. */
import { at, type Box, circle, ellipse, glow, path, rect, vertical } from "../svg";
import { line } from "./brush";
import type { Land } from "./lands";
import { chance } from "./light";
import { type Picture, picture } from "./picture";

/** The deep repeats after this much; each shape keeps inside it. */
export const deepBox: Box = [0, 0, 720, 900];

/**
 * `deep` draws within `deepBox` and `mote` around 0, 0, at most 26 to each side. Both are
 * functions, so a land's shapes are put together only when asked for.
 */
interface Surroundings {
  /** From the top of the screen to its foot. */
  night: [string, string, string];
  mist: string;
  deep: () => string;
  mote: () => string;
}

/** A shape that rises out of the haze: it has no foot. */
const rising = (colour: string, opacity = 0.8): string =>
  vertical([0, colour, opacity], [0.45, colour, opacity * 0.55], [1, colour, 0]);

/**
 * The shapes have their top near 0, 0 and grow downwards, so a place names the top and scaling
 * leaves it there.
 */
const each = (drawing: string, places: [x: number, y: number, scale: number][]): string =>
  places.map(([x, y, scale]) => at(x, y, drawing, { scale })).join("");

/** Where the shapes of one piece stand, by their tops: the far ones small. */
const stands: [number, number, number][] = [
  [370, 30, 0.55],
  [640, 330, 0.6],
  [90, 500, 0.62],
  [150, 40, 1],
  [470, 430, 1.05],
];

/**
 * Each speck takes three numbers in turn: x, y and size. Another call of `next` in between would
 * move all the specks after it. With numbers from 0 to 1 the places keep 40 away from the edges of
 * `deepBox`.
 */
function specks(seed: number, count: number, speck: (size: number) => string): string {
  const next = chance(seed);
  return Array.from({ length: count }, () =>
    at(40 + next() * 640, 40 + next() * 820, speck(next())),
  ).join("");
}

const spark = (colour: string, core = "#FFFBE6"): string =>
  glow(0, 0, 24, 24, colour, 0.8) + circle(0, 0, 3.6, core);

/**
 * The tallest stand ends at 430 + 420 * 1.05 = 871, still within the 900 of `deepBox`. A longer
 * shaft has little space left.
 */
const column =
  path("M-62 0H62V22H48V40H36V420H-36V40H-48V22H-62Z", rising("#3A7088")) +
  path("M-20 56H-12V380H-20ZM12 56H20V380H12Z", rising("#0D2634", 0.5)) +
  path("M-62 0H62V7H-62Z", "#5A93A5", { opacity: 0.5 });

/**
 * The stalk is at 0, 0, so turning the leaf swings it about the point where it grows. The bamboo's
 * mote uses it too.
 */
const leaf = "M0 0Q30-16 78-4Q36 14 0 0Z";
/**
 * The joints fade with the cane: the one at 96 has an opacity of 0.44, the one at 276 only 0.14. A
 * joint below 360 would get a negative one.
 */
const cane =
  path("M-11 20L11 8V430H-11Z", rising("#4F8A66")) +
  [96, 186, 276]
    .map((y) => line(`M-13 ${y}H13`, "#10302A", 5, { opacity: 0.6 - y / 600 }))
    .join("") +
  [-32, 8, 158, 204]
    .map((rotate, i) => at(0, i < 2 ? 96 : 60, path(leaf, "#4F8A66", { opacity: 0.6 }), { rotate }))
    .join("");

/**
 * One outline for the whole tree: it is half transparent, and separate tiers would show darker
 * where they overlap.
 */
const fir = path(
  "M0 0Q26 70 58 118L26 112Q54 180 92 226L44 218Q76 300 120 400H-120Q-76 300-44 218L-92 226Q-54 180-26 112L-58 118Q-26 70 0 0Z",
  rising("#2F7466"),
);

const peak =
  path("M0 0L44 84L62 70L136 380H-136L-58 110L-40 122Z", rising("#5A8CB4")) +
  path("M0 0L44 84L24 76L10 118L-8 80L-28 110L-33 100Z", "#DCEFF8", { opacity: 0.6 });

/**
 * The second path darkens the right flank. At 640 with scale 0.6 the foot reaches 716.8, just
 * inside the 720 of `deepBox`.
 */
const dune =
  path("M0 40L128 300H-128Z", rising("#A87A62", 0.75)) +
  path("M0 40L128 300H26Z", rising("#2A2440", 0.55)) +
  line("M-28 96H28M-56 152H56", "#2A2440", 4, { opacity: 0.3 });

/**
 * The glow lies between rock and lava: it lights the rim, and the streams run over it.
 */
const crag =
  path("M-26 20H24L52 130L74 150L128 390H-128L-78 190L-54 170Z", rising("#5E3038", 0.95)) +
  glow(0, 26, 90, 26, "#FF7A2E", 0.8) +
  path("M-26 20H24L18 40L26 120L12 190L12 110L0 50L-16 96L-14 44Z", rising("#FF8A3C", 0.95));

/**
 * The rings and the leaf lie flat on the water, so they have an even opacity and do not fade
 * towards a foot.
 */
const lily =
  ellipse(0, 70, 116, 56, "none", { stroke: "#5FC0C0", "stroke-width": 3, opacity: 0.22 }) +
  ellipse(0, 70, 86, 40, "none", { stroke: "#5FC0C0", "stroke-width": 4, opacity: 0.3 }) +
  path("M0 70L46 52A56 27 0 1 0 55 66Z", "#2F8A78", { opacity: 0.75 }) +
  path(
    "M-14 62Q-34 52-32 36Q-22 40-18 46Q-18 30-12 22Q-4 32-6 46Q0 38 10 38Q6 56-14 62Z",
    "#F2B6C4",
    {
      opacity: 0.7,
    },
  );

const cloud = path(
  "M-124 150Q-134 104-84 100Q-80 50-26 58Q4 14 48 56Q98 50 96 102Q134 108 124 150Q120 220 0 230Q-120 220-124 150Z",
  rising("#C4D4F2", 0.6),
);

/**
 * As a `Record` over `Land`, it does not compile while a land lacks its entry.
 */
const lands: Record<Land, Surroundings> = {
  tomb: {
    night: ["#0C2030", "#1E4A60", "#102A3A"],
    mist: "#5A9AB0",
    deep: () => each(column, stands),
    mote: () => spark("#FFC56A"),
  },
  bamboo: {
    night: ["#0C2626", "#1E4E48", "#102C2C"],
    mist: "#8CC4A0",
    deep: () => each(cane + at(46, 70, cane, { scale: 0.8 }), stands),
    // The leaf is 78 long, 43.7 at this scale. Moved by -22 it lies evenly about 0 and fits the
    // box of `mote`.
    mote: () => at(-22, 0, path(leaf, vertical("#B9D86A", "#5E9A4A")), { scale: 0.56 }),
  },
  forest: {
    night: ["#0A2028", "#184650", "#0C2830"],
    mist: "#9CCFC8",
    deep: () => each(fir, stands),
    mote: () => spark("#B8F070", "#F6FFD0"),
  },
  river: {
    night: ["#0A2A40", "#145A70", "#0C3448"],
    mist: "#6FD0E0",
    // The ripples come after the lilies and so lie over them. The size of a speck sets only their
    // opacity here.
    deep: () =>
      each(lily, stands) +
      specks(5, 16, (size) =>
        line(`M-30 0q10-8 20 0t20 0t20 0`, "#7FD8E0", 4, { opacity: 0.12 + size * 0.2 }),
      ),
    mote: () =>
      circle(0, 0, 11, "#BFF2F6", { opacity: 0.16 }) +
      circle(0, 0, 11, "none", { stroke: "#DFFBFF", "stroke-width": 2.5, opacity: 0.6 }) +
      circle(-4, -4, 2.5, "#fff", { opacity: 0.8 }),
  },
  desert: {
    night: ["#1C1C3C", "#54405A", "#2E2640"],
    mist: "#E6B47A",
    deep: () => each(dune, stands),
    mote: () => glow(0, 0, 24, 5, "#FFDCA0", 0.9),
  },
  snow: {
    night: ["#122C4C", "#2E5C88", "#1A3858"],
    mist: "#D6EAF8",
    deep: () => each(peak, stands),
    mote: () => glow(0, 0, 16, 16, "#FFFFFF", 0.5) + circle(0, 0, 5, "#F4FBFC", { opacity: 0.9 }),
  },
  volcano: {
    night: ["#180E18", "#44202A", "#7A2C1C"],
    mist: "#FF7A3C",
    deep: () => each(crag, stands),
    mote: () => spark("#FF6A2A", "#FFD98A"),
  },
  sky: {
    night: ["#1A2C64", "#40609E", "#7A80B8"],
    mist: "#F0F4FF",
    // The stars come first so that the clouds pass before them.
    deep: () =>
      specks(9, 26, (size) => circle(0, 0, 1.5 + size * 2.5, "#FFF6DC", { opacity: 0.8 })) +
      each(cloud, stands),
    mote: () => path("M-12 0Q-2-13 13-5L8 0L13 5Q-2 13-12 0Z", vertical("#FFE6EE", "#F2A6BC")),
  },
};

/** It is stretched over the screen. */
export function night(land: Land): Picture {
  const [top, middle, foot] = lands[land].night;
  const box: Box = [0, 0, 108, 216];
  return picture(rect(...box, 0, vertical([0, top], [0.55, middle], [1, foot])), box);
}

export const deep = (land: Land): Picture => picture(lands[land].deep(), deepBox);

/**
 * The first veil spans 0 to 1240 and the second 600 to 1500, so both end within the box and no
 * hard edge shows.
 */
export const mist = (land: Land): Picture =>
  picture(
    glow(620, 330, 620, 220, lands[land].mist, 0.26) +
      glow(1050, 250, 450, 150, lands[land].mist, 0.2),
    [0, 0, 1500, 620],
  );

/**
 * The glow of a spark reaches 24, which leaves 2 free on each side. A larger mote needs a larger
 * box.
 */
export const mote = (land: Land): Picture => picture(lands[land].mote(), [-26, -26, 52, 52]);
