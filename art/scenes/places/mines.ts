/** The two mines of the activities: the crystal mine with its face of 5 x 6 cells, and the cart mine. */
import { qualities, type Quality } from "../../parts/theme";
import {
  at,
  type Box,
  circle,
  ellipse,
  glow,
  ink,
  outline,
  path,
  polygon,
  rect,
  vertical,
} from "../../svg";
import { darkWood, fine, flame, gold, inked, line, rod, shine, wood } from "../brush";
import { chance } from "../light";
import { prop, type PropName } from "../props";
import { backdrop, grains, motes, scatter, type Spot } from "./scenery";

/**
 * Paint shared by the roof and both side walls, so the three read as one mass of rock. The far
 * ridge takes the darker farRock instead, which keeps it behind them.
 */
const rock = vertical("#5C7390", "#35496A", "#1B2840");
const farRock = vertical("#2C4562", "#1E3049");

/** A cluster of crystals on its foot. */
const crystals = (light: string, body: string, dark: string): string =>
  path("M-58 0L-70-44L-46-74L-26-40L-24 0Z", vertical(light, body), inked) +
  path("M18 0L22-54L48-92L70-50L62 0Z", vertical(light, body, dark), inked) +
  path("M-30 0L-34-86L0-146L32-84L28 0Z", vertical("#FFFFFF", light, body), inked) +
  path("M0-146L6-84L2 0H28L32-84Z", dark, { opacity: 0.35 }) +
  line("M-16-92L-4-116M-56-46L-48-58M44-58L50-70", "#fff", 6, { opacity: 0.8 });

/**
 * Each colour is drawn once, when the module loads, and the same string is reused by the scenes
 * and by vein. The foot lies on y 0 and the tips reach up to y -146, so a negative y scale hangs
 * the cluster from its foot.
 */
const violet = crystals("#E2CCFF", "#A06CE8", "#5A2EA8");
const azure = crystals("#D2F4FF", "#5CB8EC", "#1F66A8");
const rose = crystals("#FFD9F2", "#F07AC0", "#9A2A78");

/**
 * The point given is where the lamp hangs: the rod runs 110 up from it and the bowl sits below.
 * The light is centred 30 lower, near the flame, and comes first so that it stays behind the
 * metal.
 */
const lamp = (x: number, y: number): string =>
  glow(x, y + 30, 230, 230, "#FFB25A", 0.62) +
  at(
    x,
    y,
    rod("M0-110V0", "#8E5A34", 10) + path("M-32-8H32L24 46H-24Z", gold, inked) + flame(0, 38, 0.75),
  );

/**
 * The ground of both mines, which has to come first because later shapes paint over it. Only the
 * tint of the light in the middle differs: violet for the crystals, amber for the carts.
 */
const cave = (hue: string): string =>
  backdrop("#0B1626", "#16283E", "#223A56", "#182A42", "#0C1828") +
  grains(23, 130, [0, 120, 1080, 1900], "#0A1422", 28, 0.28) +
  glow(540, 1000, 820, 980, hue, 0.3);

/**
 * The roof of rock, with a jagged lower edge. It runs 20 past either side of the 1080 wide
 * picture, so its outline never shows as a vertical stripe there. The hanging crystals are placed
 * by this edge: at x 410 it lies near y 146, and their foot is at 150. If these points move, the
 * crystals must move too.
 */
const vault = path(
  "M-20-130H1100V300L1058 236L1000 330L936 210L850 176L796 262L736 160L640 128L566 196L470 124L384 156L306 256L246 170L148 214L88 352L40 236L-20 310Z",
  rock,
  inked,
);

/**
 * Both walls close along x -20 and 1100, outside the picture, and end at y 1760, below the top of
 * the floor, which is painted after them and hides their lower ends.
 */
const sides =
  path("M-20 470L30 640L6 880L44 1180L8 1460L60 1760H-20Z", rock, inked) +
  path("M1100 470L1052 660L1076 900L1036 1190L1070 1440L1020 1760H1100Z", rock, inked);

/**
 * The control point at y 1600 lifts the middle of the edge only to 1630, with 1660 at both ends.
 */
const floor =
  path("M-20 1660Q540 1600 1100 1660V2300H-20Z", vertical("#3D5472", "#22344E", "#0E1A2C"), inked) +
  grains(31, 60, [0, 1700, 1080, 500], "#0A1422", 24, 0.3);

/**
 * The order of the pieces is their depth, back to front: far rock, far crystals, roof, hanging
 * crystals, walls, floor, and then what stands on the floor. The two dark fades come after all of
 * these, so they dim the top and bottom edges of everything, and only the motes float above them.
 */
export const crystalMine = (): string =>
  cave("#9A7AFF") +
  path("M-20 900L160 620L330 760L520 560L760 770L930 600L1100 860V1700H-20Z", farRock) +
  scatter(violet, [
    [150, 700, 1],
    [930, 690, 1.1],
  ]) +
  vault +
  at(410, 150, azure, { scale: [0.8, -0.8] }) +
  at(716, 156, violet, { scale: [0.9, -0.9] }) +
  sides +
  floor +
  scatter(azure, [
    [60, 1700, 0.95],
    [1010, 1730, 1.15],
  ]) +
  scatter(rose, [[150, 1740, 0.7]]) +
  lamp(60, 470) +
  lamp(1020, 470) +
  rect(0, -120, 1080, 340, 0, vertical([0, "#050D14", 0.9], [1, "#050D14", 0])) +
  rect(0, 1760, 1080, 520, 0, vertical([0, "#06111A", 0], [1, "#06111A", 0.8])) +
  motes(29, [80, 260, 920, 1400]);

/**
 * Built from the same roof, walls and floor as the crystal mine, so a change to those shows in
 * both. The timber is added after the floor, which lets the posts stand in front of it.
 */
export const cartMine = (): string => {
  // Here x is the middle of a post 52 wide. The calls with 26 and 1054 therefore cover 0 to 52 and
  // 1028 to 1080, flush with the two sides of the picture.
  const beam = (x: number) =>
    rect(x - 26, 380, 52, 1260, 8, wood, inked) +
    line(`M${x - 8} 420V1600M${x + 10} 470V1540`, "#5E341A", 5, { opacity: 0.5 }) +
    scatter(circle(0, 0, 11, gold, fine), [
      [x, 430, 1],
      [x, 1000, 1],
      [x, 1580, 1],
    ]);
  // The crossbeam spans y 356 to 408 and is painted before the posts, which start at 380 and so
  // overlap its lower half.
  return (
    cave("#FFB25A") +
    path("M-20 700L200 460L420 620L640 430L880 610L1100 480V1700H-20Z", farRock) +
    vault +
    at(420, 150, azure, { scale: [0.8, -0.8] }) +
    at(740, 156, rose, { scale: [0.8, -0.8] }) +
    sides +
    floor +
    rect(-20, 356, 1120, 52, 8, darkWood, inked) +
    beam(26) +
    beam(1054) +
    scatter(violet, [
      [80, 1760, 0.9],
      [1000, 1770, 1],
    ]) +
    glow(540, 760, 520, 420, "#FFB25A", 0.22) +
    rect(0, -120, 1080, 340, 0, vertical([0, "#050D14", 0.9], [1, "#050D14", 0])) +
    rect(0, 1760, 1080, 520, 0, vertical([0, "#06111A", 0], [1, "#06111A", 0.8])) +
    motes(37, [80, 260, 920, 1400])
  );
};

// The face of the crystal mine.

export const CELL = 176;
/**
 * The counts that the size of the hollow, its frame and faceBox all follow from.
 */
const [COLUMNS, ROWS] = [5, 6];
/**
 * With cells of 176 the face measures 880 by 1056.
 */
const [WIDE, HIGH] = [COLUMNS * CELL, ROWS * CELL];
/**
 * Room around the cells for the timber and its shadow. The shadow ends at HIGH + 44, exactly at
 * the edge of the box, so a smaller margin would cut it off.
 */
const FRAME = 44;
export const faceBox: Box = [-FRAME, -FRAME, WIDE + 2 * FRAME, HIGH + 2 * FRAME];

/** The hollow behind the cells, in its timber frame. */
export const mineFace = (): string => {
  // Cells are counted row by row from the top left: i = 7 gives column 2 and row 1, so x is 352
  // and y is 176. All thirty outlines are joined into one path.
  const hollow = Array.from({ length: COLUMNS * ROWS }, (_, i) => {
    const [x, y] = [(i % COLUMNS) * CELL, Math.floor(i / COLUMNS) * CELL];
    // A rounded square set 8 in from each side of its cell, which leaves 16 of dark backing
    // between neighbours. Each piece begins with M and ends with Z, so they can be joined without
    // a separator.
    return `M${x + 26} ${y + 8}H${x + CELL - 26}Q${x + CELL - 8} ${y + 8} ${x + CELL - 8} ${y + 26}V${y + CELL - 26}Q${x + CELL - 8} ${y + CELL - 8} ${x + CELL - 26} ${y + CELL - 8}H${x + 26}Q${x + 8} ${y + CELL - 8} ${x + 8} ${y + CELL - 26}V${y + 26}Q${x + 8} ${y + 8} ${x + 26} ${y + 8}Z`;
  }).join("");
  // The bolts sit 18 outside each corner of the cells, in the timber rather than over the hollow.
  const bolts: Spot[] = [
    [-18, -18, 1],
    [WIDE + 18, -18, 1],
    [-18, HIGH + 18, 1],
    [WIDE + 18, HIGH + 18, 1],
  ];
  // Shadow, timber, grain, dark backing, hollows, bolts: each layer partly covers the one before
  // it. The backing reaches 8 past the cells and so sets the inner edge of the frame.
  return (
    rect(-30, -22, WIDE + 60, HIGH + 66, 26, ink, { opacity: 0.4 }) +
    rect(-36, -36, WIDE + 72, HIGH + 72, 26, wood, outline(ink, 8)) +
    line(
      `M-18 0V${HIGH}M${WIDE + 18} 0V${HIGH}M0-20H${WIDE}M0 ${HIGH + 20}H${WIDE}`,
      "#5E341A",
      5,
      {
        opacity: 0.6,
      },
    ) +
    rect(-8, -8, WIDE + 16, HIGH + 16, 14, "#0A1220", fine) +
    path(hollow, vertical("#14203A", "#1D2E4C")) +
    bolts.map(([x, y]) => circle(x, y, 13, gold, fine)).join("")
  );
};

/**
 * Three shades of one stone, from its lit top to its shadow. Covers and shards both take a look,
 * so the pieces that fly off match the stone they came from.
 */
export interface MineLook {
  light: string;
  middle: string;
  dark: string;
}
/** The everyday stone, and that of the lantern festival. */
export const mineLooks = {
  stone: { light: "#9DB8D8", middle: "#6382AA", dark: "#35507A" },
  festive: { light: "#FFC29A", middle: "#D8694A", dark: "#8C2E2A" },
} satisfies Record<string, MineLook>;

/**
 * One cell measured from its own top left corner. The ladder and the keg are drawn around x 88,
 * the middle of this width.
 */
export const cellBox: Box = [0, 0, CELL, CELL];

/** Stone that nobody has dug. */
export const cover = ({ light, middle, dark }: MineLook): string =>
  rect(0, 0, CELL, CELL, 0, "#0F1A2E") +
  rect(3, 3, CELL - 6, CELL - 6, 24, ink) +
  rect(8, 8, CELL - 16, CELL - 16, 20, dark) +
  rect(8, 8, CELL - 16, CELL - 34, 20, vertical(light, middle)) +
  path("M28 44L62 30L84 52L56 74L30 68Z", light, { opacity: 0.45 }) +
  path("M96 96L136 84L150 112L120 132L94 122Z", dark, { opacity: 0.35 }) +
  line("M84 52L100 70L96 96M56 74L52 104L36 122", dark, 5, { opacity: 0.7 }) +
  shine(30, 24, 34, 6);

/** What grows out of a cover, so that no two look alike. */
export function vein(look: number): string {
  // The number handed to chance depends on look alone. The draws are used in order for place, size
  // and tilt, so swapping them would change how each vein looks. Three draws of 0.5 give x 88, a
  // scale of 0.65 and no tilt.
  const next = chance(look * 13 + 5);
  // Expects a whole number from 0 up. A negative or fractional look would find no colour, and the
  // exclamation mark keeps the type checker silent about it.
  const hue = [violet, azure, rose][look % 3]!;
  const x = 50 + next() * 76;
  return at(x, 132, hue, { scale: 0.5 + next() * 0.3, rotate: next() * 24 - 12 });
}

/** A piece that flies off. */
export const shard = (look: number, { light, middle, dark }: MineLook): string =>
  path(
    [
      "M-26 8L-14-22L20-24L30 4L8 26Z",
      "M-20-14L12-24L26 8L-8 22Z",
      "M-16 14L-22-10L4-24L24-2L12 20Z",
    ][look % 3]!,
    vertical(light, middle, dark),
    outline(ink, 5),
  ) + line("M-8-10H6", "#fff", 4, { opacity: 0.6 });
/**
 * The three shapes stay within 30 of the centre, and the rest is room for their outline.
 */
export const shardBox: Box = [-34, -34, 68, 68];

/** The way down, once its key is found. */
export const ladder = (): string =>
  ellipse(88, 120, 76, 40, "#5E341A", inked) +
  ellipse(88, 116, 62, 30, "#050A12") +
  glow(88, 104, 92, 92, "#FFD873", 0.55) +
  rod("M62 128V16M114 128V16", "#D9945A", 11) +
  rod("M62 34H114M62 62H114M62 90H114", "#E9B27A", 9) +
  at(
    136,
    58,
    circle(0, -18, 17, gold, fine) +
      circle(0, -18, 6, "#7A4A12") +
      path("M-5-2H5V34H18V24H5M5 14H14", gold, fine),
    { rotate: 24 },
  );

/** The burst of a keg, and of a hard stroke. */
export const blastBox: Box = [-150, -150, 300, 300];
export const blast = (): string => {
  // Lists the corners of a star, alternating between tips and notches, so nine points give
  // eighteen corners.
  const star = (reach: number, inner: number, points: number): [number, number][] =>
    Array.from({ length: points * 2 }, (_, i) => {
      // Odd corners are notches at the inner radius. Even ones are tips, and every second tip is
      // cut to 0.82 of the reach: with a reach of 138, corner 0 lies at 138 and corner 2 at about
      // 113.
      const r = i % 2 ? inner : reach * (i % 4 ? 0.82 : 1);
      // Half a point per step, so the corners go round exactly once. Sine for x and minus cosine
      // for y put corner 0 straight up.
      const turn = (i * Math.PI) / points;
      return [Math.sin(turn) * r, -Math.cos(turn) * r];
    });
  // The smaller stars come later, so the red shows only as a rim around the yellow, and the yellow
  // around the pale core.
  return (
    glow(0, 0, 150, 150, "#FFB25A", 0.8) +
    path(polygon(star(138, 74, 9)), "#F0552E", inked) +
    path(polygon(star(108, 58, 9)), "#FFC53D") +
    path(polygon(star(70, 38, 9)), "#FFF6C4")
  );
};

/** Powder, which opens what is around it. */
export const keg = (): string =>
  ellipse(88, 150, 54, 13, ink, { opacity: 0.45 }) +
  path("M46 44Q32 96 46 146H130Q144 96 130 44Z", vertical("#FF8B6B", "#D8402A", "#8C1E16"), inked) +
  line("M42 72Q88 84 134 72M42 120Q88 132 134 120", "#F0BC4E", 9) +
  ellipse(88, 44, 42, 13, "#7A1E12", fine) +
  line("M90 40Q96 16 116 18", "#F3E4C3", 7) +
  flame(118, 20, 0.42);

interface FindLook {
  /**
   * Columns, then rows, counted in cells.
   */
  size: [number, number];
  quality: Quality;
  /**
   * x and foot are also in cells, from the top left of the find. The coffin at x 1 stands at 176,
   * the middle of its two cells. A negative scale mirrors the figure.
   */
  stands: [name: PropName, x: number, foot: number, scale: number][];
}

/** What lies under several cells, by the spot's `gem_id`. */
const finds: Record<number, FindLook | undefined> = {
  2: { size: [1, 1], quality: 2, stands: [["chest2", 0.5, 0.82, 1.08]] },
  3: { size: [2, 1], quality: 3, stands: [["coffin", 1, 0.82, 1.56]] },
  4: { size: [1, 2], quality: 3, stands: [["soldierStatue", 0.5, 1.8, 1.26]] },
  5: { size: [2, 2], quality: 4, stands: [["lionStatue", 1, 1.78, 1.72]] },
  6: {
    size: [3, 2],
    quality: 5,
    stands: [
      ["craneStatue", 0.55, 1.8, 1.36],
      ["craneStatue", 2.45, 1.8, -1.36],
      ["stele", 1.5, 1.8, 1.46],
    ],
  },
  7: { size: [3, 3], quality: 6, stands: [["luckyCat4", 1.5, 2.72, 1.22]] },
};

/**
 * Gem 6 gives a box of 528 by 352. A gem without an entry still gets the box of a single cell,
 * while find draws nothing for it.
 */
export const findBox = (gem: number): Box => {
  const [w, h] = finds[gem]?.size ?? [1, 1];
  return [0, 0, w * CELL, h * CELL];
};

export function find(gem: number): string {
  const look = finds[gem];
  if (!look) return "";
  const [, , width, height] = findBox(gem);
  const { light, dark, edge } = qualities[look.quality];
  // Mirroring applies to the width only: a scale of -1.36 becomes -1.36 by 1.36, so the second
  // crane turns round without standing on its head. Figures are painted in list order, which puts
  // the stele in front of both cranes.
  return (
    rect(6, 6, width - 12, height - 12, 24, ink) +
    rect(12, 12, width - 24, height - 24, 19, vertical(dark, edge)) +
    rect(22, 22, width - 44, height - 44, 13, "none", {
      stroke: light,
      "stroke-width": 5,
      opacity: 0.75,
    }) +
    glow(width / 2, height * 0.52, width * 0.48, height * 0.48, light, 0.75) +
    look.stands
      .map(([name, x, foot, scale]) =>
        at(x * CELL, foot * CELL, prop(name).drawing, { scale: [scale, Math.abs(scale)] }),
      )
      .join("")
  );
}

// The pickaxe, which turns on the hand that holds it.

export const pickBox: Box = [-110, -250, 220, 270];
/**
 * The origin lies near the lower end of the handle, so a plain rotation about 0, 0 swings the head
 * in an arc.
 */
export const pick = (): string =>
  rod("M0 6V-196", "#A9672F", 17) +
  line("M-4-30V-150", "#E9B27A", 5, { opacity: 0.7 }) +
  path(
    "M-100-150Q-62-214 0-214Q62-214 100-150Q56-180 20-178V-166H-20V-178Q-56-180-100-150Z",
    vertical("#F4FAFA", "#9FD2F0", "#4A7FA8"),
    inked,
  ) +
  rect(-18, -216, 36, 48, 7, gold, fine) +
  shine(-58, -188, 24, 6);

// The carts and their rails.

export const railBox: Box = [0, 0, 1000, 60];
/**
 * Fifteen sleepers start 68 apart and are 30 wide: the last runs from 966 to 996, level with the
 * end of the bed. The rod is painted last and lies over them.
 */
export const rail = (): string =>
  path(
    "M4 34H996L980 58H840L820 50H640L616 58H420L392 50H210L186 58H20Z",
    vertical("#3B5474", "#22344E"),
    fine,
  ) +
  Array.from({ length: 15 }, (_, i) => rect(14 + i * 68, 20, 30, 34, 5, darkWood, fine)).join("") +
  rod("M6 18H994", "#B9C8D2", 9);

/**
 * The bottom of the tub is at y 0, and the box leaves 4 below it for the outline.
 */
export const tubBox: Box = [-92, -92, 184, 96];
/** Without its wheels, which roll by themselves. */
export const tub = (): string =>
  path("M-82-70H82L64 0H-64Z", vertical("#7C93A8", "#4A6078", "#2B3D54"), inked) +
  path("M-90-84H90V-64H-90Z", vertical("#C9D8E2", "#7E97AC"), inked) +
  line("M-42-58L-35-8M42-58L35-8", "#1E2E44", 6, { opacity: 0.7 }) +
  scatter(circle(0, 0, 6, gold, fine), [
    [-62, -46, 1],
    [62, -46, 1],
    [-50, -16, 1],
    [50, -16, 1],
  ]) +
  shine(-70, -78, 26, 5);

export const wheelBox: Box = [-26, -26, 52, 52];
/**
 * Centred on the origin, so it turns in place without wobbling. The crossed spokes are what makes
 * the turning visible.
 */
export const wheel = (): string =>
  circle(0, 0, 22, "#22324A", fine) +
  circle(0, 0, 13, vertical("#C9D8E2", "#6E879C"), fine) +
  line("M-20 0H20M0-20V20", "#C9D8E2", 4) +
  circle(0, 0, 5, gold);

export const mineLampBox: Box = [-60, -60, 120, 120];
/** Beside each row: lit once its carts have come back. */
export const rowLamp = (isLit: boolean): string =>
  (isLit ? glow(0, 0, 60, 60, "#FFB25A", 0.9) : "") +
  path("M-18-26H18L24 20H-24Z", isLit ? vertical("#FFF6C4", "#FFC53D") : "#2A3C54", inked) +
  path("M-24-34H24V-24H-24ZM-28 18H28V28H-28Z", gold, fine) +
  (isLit ? flame(0, 14, 0.5) : "");
