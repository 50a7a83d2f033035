/** Where things change hands: 老秦's shop by day and by night, the auction hall, the shop of many floors. */
import { personLook } from "../../people/look";
import { personFrom } from "../../people/person";
import { posed } from "../../people/pose";
import type { Mood } from "../../people/face";
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, darkWood, fine, gold, inked, lacquer, line, rod, shadow, wood } from "../brush";
import { type PropName, prop } from "../props";
import { backdrop, clouds, fret, grains, lantern, masonry, motes, roof, scatter } from "./scenery";

/**
 * Here x and y are places in the whole picture, or in one floor of the tower, where the thing has
 * its origin.
 */
type Placed = readonly [name: PropName, x: number, y: number, scale: number];

/**
 * Paints in the order given, so a later thing covers an earlier one where they meet.
 */
const things = (...list: Placed[]): string =>
  list.map(([name, x, y, scale]) => at(x, y, prop(name).drawing, { scale })).join("");

/**
 * The look is asked for by name alone, so the spelling of a name is what ties a figure to a
 * person.
 */
const someone = (name: string, x: number, y: number, scale: number, mood: Mood = "glad"): string =>
  at(x, y, posed(personFrom("front", personLook(name), mood)), { scale });

/**
 * `y` is the upper edge, and goods given the same y stand on it. The single bracket hangs near the
 * left end.
 */
const board = (x: number, y: number, width: number): string =>
  rect(x, y, width, 22, 4, wood, inked) + rect(x + 20, y + 22, 14, 26, 0, darkWood, fine);

/**
 * Runs from 700 to 2280, the foot of the screen. It comes last in `shopCounter` and covers the
 * lower part of the counter's front.
 */
const dusk = rect(0, 700, 1080, 1580, 0, vertical("#3A2018", "#140C10"));

/**
 * The top is the band from 604 to 650, the front all below it. It has to be painted after the
 * keeper, whose origin at 716 lies behind it, and before the coins and the drum, which stand on
 * the band.
 */
const counterTop = (): string =>
  path("M-10 604H1090V650H-10Z", vertical("#F0BE86", "#B0702F"), inked) +
  path("M-10 650H1090V2290H-10Z", vertical("#A96A38", "#5E341A"), inked) +
  line("M130 660V1400M320 660V1400M540 660V1400M760 660V1400M950 660V1400", "#4A2410", 6);

/** The keeper stands behind his counter, whose top is at 604. */
export const shopCounter = (): string =>
  backdrop("#2A2028", "#5A3A34", "#2A2028") +
  masonry(
    [-10, -120, 1100, 780],
    [110, 130],
    ["#3A2A30", "#5E4440", "#8E6044", "#C98E58", "#F2CC90"],
    [
      { x: 200, y: 360, reach: 480 },
      { x: 860, y: 360, reach: 480 },
    ],
  ) +
  rect(0, -120, 1080, 330, 0, vertical([0, "#0B141E", 0.92], [1, "#0B141E", 0])) +
  board(500, 330, 560) +
  board(500, 470, 160) +
  board(900, 470, 170) +
  things(
    ["clayJar", 560, 330, 0.72],
    ["wineJar", 660, 330, 0.62],
    ["urn", 960, 330, 0.7],
    ["smallDrum", 570, 470, 0.62],
    ["wineJar", 985, 470, 0.7],
  ) +
  glow(780, 420, 330, 320, "#FFB25A", 0.55) +
  someone("老秦", 790, 716, 1.75) +
  line("M150 180V238M1000 180V238", ink, 6) +
  scatter(lantern, [
    [150, 284, 1.2],
    [1000, 250, 1],
  ]) +
  counterTop() +
  things(["coins", 560, 626, 0.8], ["smallDrum", 985, 630, 0.66]) +
  motes(5, [120, 200, 840, 400]) +
  dusk;

/** After dark the goods come from under the counter. */
export const shopNight = (): string =>
  shopCounter() +
  rect(
    0,
    -120,
    1080,
    2400,
    0,
    vertical([0, "#0A1030", 0.74], [0.3, "#1A1440", 0.42], [1, "#0A1030", 0.6]),
  ) +
  glow(560, 590, 240, 130, "#B98CFF", 0.5) +
  things(["chest3Open", 520, 628, 0.7]) +
  glow(150, 284, 150, 150, "#FFB25A", 0.5) +
  at(150, 284, lantern, { scale: 1.2 });

/**
 * Drawn as the left half, measured from the middle of the hall at 540. A side of 1 keeps it there,
 * and -1 mirrors it by a negative width: the point at -430 falls on 110 or on 970.
 */
const curtain = (side: number): string =>
  at(
    540,
    0,
    path("M-560-130H-300Q-330 300-430 560Q-470 760-560 860Z", lacquer, inked) +
      line("M-380-120Q-390 280-480 640M-450-120Q-460 260-530 560", "#7E1A0F", 7, {
        opacity: 0.55,
      }) +
      path("M-560 520Q-470 560-420 500L-408 540Q-470 620-560 580Z", gold, fine),
    { scale: [side, 1] },
  );

/** Backs of heads in a row. */
const listeners = (y: number, scale: number, ...names: string[]): string =>
  names
    .map((name, at0) => {
      // Centres the row on 540 whatever its length, with gaps that grow with the scale. Three
      // names at 0.86 sit at about 342, 540 and 738; a single name sits at 540.
      const x = 540 + (at0 - (names.length - 1) / 2) * 230 * scale;
      return at(x, y, posed(personFrom("back", personLook(name))), { scale });
    })
    .join("");

/**
 * Centred on 540 like the rows, with both legs 40 in from the ends: a width of 640 spans 220 to
 * 860. The hall paints each bench after its listeners, so that it hides what is below its upper
 * edge.
 */
const bench = (y: number, width: number): string =>
  rect(540 - width / 2, y, width, 30, 8, wood, inked) +
  rect(540 - width / 2 + 40, y + 30, 22, 46, 0, darkWood, fine) +
  rect(540 + width / 2 - 62, y + 30, 22, 46, 0, darkWood, fine);

/** Curtain, desk and hammer; the benches wait for people who must not scratch their heads. */
export const auctionHall = (): string =>
  backdrop("#1A1020", "#4A2434", "#241424") +
  masonry(
    [-10, -120, 1100, 980],
    [140, 140],
    ["#2A1A28", "#4E2C3A", "#7A4440", "#B87648", "#F0C07A"],
    [{ x: 540, y: 430, reach: 620 }],
  ) +
  glow(540, 470, 470, 430, "#FFD98A", 0.65) +
  rect(0, -120, 1080, 330, 0, vertical([0, "#0B141E", 0.9], [1, "#0B141E", 0])) +
  circle(540, 420, 170, vertical("#3C819D", "#1C4A62"), inked) +
  circle(540, 420, 146, "none", { stroke: "#F0BC4E", "stroke-width": 8 }) +
  someone("云娘", 540, 770, 1.7) +
  curtain(1) +
  curtain(-1) +
  path("M-10 900Q540 850 1090 900V2290H-10Z", vertical("#8A5232", "#4A2A20", "#1C1218"), inked) +
  fret(40, 930, 1000, 28, "#F0BC4E") +
  path("M330 700H750L780 900H300Z", wood, inked) +
  rect(306, 676, 468, 44, 10, vertical("#F0BE86", "#B0702F"), inked) +
  circle(540, 806, 50, gold, fine) +
  path("M516 794h48v24h-48Z", cinnabar, fine) +
  at(
    690,
    660,
    rod("M-60 20L30-40", "#C98A4A", 14) + rect(14, -74, 66, 44, 10, darkWood, inked),
    {},
  ) +
  things(["urn", 400, 684, 0.86]) +
  listeners(1170, 0.86, "阿福", "小鱼", "顾三") +
  bench(1120, 640) +
  listeners(1420, 1.02, "铁心", "阿九", "柳青", "木生") +
  bench(1360, 880) +
  listeners(1730, 1.25, "石敢", "老秦", "小鱼") +
  bench(1660, 1020) +
  scatter(lantern, [
    [250, 300, 1.1],
    [830, 300, 1.1],
  ]) +
  motes(9, [160, 260, 760, 760]) +
  rect(0, 1500, 1080, 780, 0, vertical([0, "#120C18", 0], [1, "#120C18", 0.9]));

/**
 * The space in which `towerFloor` draws. The eaves reach 392 + 60 = 452 to either side of 450 and
 * so fill the whole width; a wider roof needs a wider box.
 */
export const floorBox: Box = [0, 0, 900, 330];

/**
 * One colour for each floor, from the ground up. `towerFloor` limits its number by this length and
 * uses the same index for `WARES`, so the two lists must stay equally long.
 */
const WALLS = ["#B9714A", "#A9583E", "#7A4A78", "#2E6A80"] as const;
/**
 * Each floor has one thing at the left and one at the right, all with their origin at 262, just
 * above the floor beam at 276.
 */
const WARES: readonly Placed[][] = [
  [
    ["clayJar", 180, 262, 0.9],
    ["wineJar", 720, 262, 0.9],
  ],
  [
    ["smallDrum", 180, 262, 0.95],
    ["urn", 720, 262, 0.95],
  ],
  [
    ["chest2", 180, 262, 0.75],
    ["lanternTree", 730, 262, 0.62],
  ],
  [
    ["skyRings", 180, 262, 0.8],
    ["bellPavilion", 730, 262, 0.66],
  ],
];

/** One floor of the tower, from the ground (1) up. Its goods stand in the middle. */
export function towerFloor(layer: number): string {
  // Numbers out of range take the nearest floor: 0 becomes the ground floor and 9 the fourth, at
  // index 3. Fractions aren't rounded, so the number must be whole.
  const at0 = Math.min(Math.max(layer, 1), WALLS.length) - 1;
  const wall = WALLS[at0]!;
  // The roof comes last so that its eaves cover the upper edge of the wall, which starts at 60. It
  // is pressed to 0.86 of its height to keep its ridge inside `floorBox`.
  return (
    rect(40, 60, 820, 224, 6, vertical(wall, "#3A2018"), inked) +
    glow(450, 170, 400, 130, "#FFD98A", 0.55) +
    rect(70, 90, 44, 190, 0, cinnabar, fine) +
    rect(786, 90, 44, 190, 0, cinnabar, fine) +
    things(...WARES[at0]!) +
    rect(24, 276, 852, 36, 8, vertical("#F0BE86", "#8E5426"), inked) +
    at(450, 50, roof(392, 40, vertical("#5FB0A0", "#1F6A66")), { scale: [1, 0.86] })
  );
}

/** The sky around the tower. */
export const towerSky = (): string =>
  backdrop("#0E1F3E", "#2A4E78", "#6E7CA0", "#20344E") +
  grains(40, 70, [0, -110, 1080, 900], "#EAF6F2", 5, 0.75) +
  glow(880, 260, 260, 260, "#FFE9B4", 0.6) +
  circle(880, 260, 84, vertical("#FFF9E4", "#FFDF98")) +
  rect(0, 1820, 1080, 480, 0, vertical("#2A5266", "#0D2838"), inked) +
  ellipse(540, 1830, 520, 60, ink, { opacity: 0.35 }) +
  shadow(420, 540, 1840) +
  motes(40, [100, 600, 880, 1000]);

/**
 * Wider and taller than `floorBox`, by 56 and 84. The clouds keep to the lower part: the highest,
 * at 300 and scale 1.5, rises by at most 141, so nothing is drawn above 159 and the roof stays in
 * sight.
 */
export const cloudBox: Box = [0, 0, 956, 414];

/** Lies before a floor that is still shut, whose roof looks out above. */
export const floorCloud = (): string =>
  clouds(
    [
      [250, 318, 1.2],
      [700, 322, 1.25],
      [480, 300, 1.5],
    ],
    "#BCD0E4",
    0.95,
  ) +
  clouds(
    [
      [170, 352, 1],
      [400, 350, 1.15],
      [620, 354, 1.1],
      [800, 350, 0.9],
    ],
    "#F4FAFF",
    0.96,
  );

/**
 * Leaves 6 at the sides and 8 above and below the paper, room for its outline.
 */
export const scrollPaperBox: Box = [-290, -56, 580, 112];

/** What the name of a floor is written on. */
export const scrollPaper = (): string =>
  rect(-284, -48, 568, 96, 0, vertical("#FFFBEF", "#F0DDB0"), inked) +
  line("M-270-34H270M-270 34H270", "#C9A566", 4);

/**
 * The roller measures 40 by 136 about its middle; the box adds 6 at the sides and 4 at the ends
 * for the outline.
 */
export const scrollRollerBox: Box = [-26, -72, 52, 144];

/**
 * The red sleeve is wider but shorter than the gold rod beneath it, so 14 of gold stick out at
 * each end as knobs.
 */
export const scrollRoller = (): string =>
  rect(-16, -68, 32, 136, 8, gold, inked) + rect(-20, -54, 40, 108, 6, cinnabar, inked);
