/*
 * Draws a walled yard at night and, apart from it, the loose pieces that are laid over it.
 * `boneYard` returns the whole background, painted from the sky down to the earth. The other
 * exported functions draw one piece round its own origin, and the box beside each gives left, top,
 * width and height in those same coordinates. A drawing and its box must therefore be changed
 * together. `GROUND` ties the lamp posts, stones and soil to one height.
 */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, darkWood, dots, fine, gold, inked, line, rod, shadow, shine } from "../brush";
import { chance } from "../light";
import { pawPrint } from "../props/paw";
import { backdrop, clouds, fret, grains, lantern, motes, pines, ridge, scatter } from "./scenery";

/** Where the yard's earth begins. */
const GROUND = 1670;

/**
 * Shared by the bones and the mushroom's stem, so a change here shows in both.
 */
const ivory = vertical("#FFFDF2", "#F1E4C4", "#C9AE7C");
const soil = vertical("#6B5238", "#46372A", "#231F20", "#10161C");
const grass = vertical("#4F9A7A", "#1F5A52");

/** Lies along, its middle on 0, 0; 112 wide. */
const bone = (): string =>
  path(
    "M-34-10C-44-30-62-22-52-4C-64 8-50 28-34 10H34C50 28 64 8 52-4C62-22 44-30 34-10Z",
    ivory,
    inked,
  ) + line("M-26-3H16", "#FFFFFF", 5, { opacity: 0.8 });

/**
 * It has the same outline as `bone`, but a flat dull fill, a thinner edge and no highlight, so it
 * sinks into the soil and is not taken for a bone that floats. A change of shape has to be made in
 * both.
 */
const buriedBone = path(
  "M-34-10C-44-30-62-22-52-4C-64 8-50 28-34 10H34C50 28 64 8 52-4C62-22 44-30 34-10Z",
  "#B8A27E",
  fine,
);

/**
 * The rim comes last and overlaps the body by 4, from -34 to -30, so the pot's open top edge is
 * hidden however it is tilted.
 */
const pot =
  path("M-30-34H30L26-22Q52 4 34 42H-34Q-52 4-26-22Z", vertical("#C98A52", "#7A4424"), fine) +
  line("M-40 2Q0 16 40 2", "#FFD873", 5) +
  rect(-34, -44, 68, 14, 6, darkWood, fine);

/**
 * The square is a darker patch, not a real hole, so the soil behind does not show through.
 */
const coin = circle(0, 0, 20, gold, fine) + rect(-6, -6, 12, 12, 2, "#9C5A10");

/**
 * The blades rise from a base at y 0 to 4, so a tuft set on the lip's line grows out of it.
 */
const tuft = path(
  "M-22 4Q-26-22-34-30Q-12-24-8 0Q-6-30 2-44Q10-26 8 0Q16-22 34-28Q24-12 22 4Z",
  grass,
  fine,
);

const stones = (): string => {
  // Three draws are spent on each of the 26 stones, for x, y and size in that order. Changing the
  // order or number of draws scatters all of them anew.
  const next = chance(77);
  return Array.from({ length: 26 }, () => {
    // With draws of 0.5 a stone lies at 540, 1950 with a size of 17, and the ellipse is then 22.1
    // by 17 in its radii. The 70 keeps the stones clear of the soil's upper edge.
    const [x, y, r] = [next() * 1080, GROUND + 70 + next() * 420, 8 + next() * 18];
    return ellipse(x, y, r * 1.3, r, "#7C6A58", { opacity: 0.45 });
  }).join("");
};

/**
 * The post runs down to 1676, a little below the edge of the soil. The scene paints the earth
 * afterwards, which covers the end and makes the post look planted. The glow is first, so it stays
 * behind post and lantern.
 */
const lampPost = (x: number): string =>
  glow(x, 1270, 260, 280, "#FFB25A", 0.62) +
  rod(`M${x} ${GROUND + 6}V1190`, "#A9683A", 18) +
  rod(`M${x - 46} 1200H${x + 46}`, "#A9683A", 12) +
  at(x, 1276, lantern, { scale: 1.5 }) +
  shadow(58, x, GROUND + 8);

/**
 * The wall goes down to 1680, so that no gap opens above the uneven earth. The coping follows the
 * wall and covers its straight top edge. Its 22 joints run from x -10 to 1082, across the full
 * width.
 */
const wall = (): string =>
  path("M-20 1400H1100V1680H-20Z", vertical("#3C7086", "#1C4256", "#12303F"), inked) +
  fret(20, 1520, 1040, 34, "#8FC0D0") +
  path(
    `M-20 1412V1376Q540 1352 1100 1376V1412Q540 1392-20 1412Z`,
    vertical("#5FB0A0", "#1F6A66"),
    inked,
  ) +
  line(Array.from({ length: 22 }, (_, i) => `M${i * 52 - 10} 1374v30`).join(""), "#123A4C", 6, {
    opacity: 0.5,
  });

/** A bone of stars, for the one who jumps after it. */
const starBone = (): string => {
  // Three points for the left end of the bone, then three for the right, each from top to bottom.
  const points: [number, number][] = [
    [322, 500],
    [276, 548],
    [330, 590],
    [712, 470],
    [764, 520],
    [726, 572],
  ];
  // The line below walks round the outline as b, a, d, e, f, c and closes. The letters depend on
  // the order of the list, so sorting the points would make the sides cross.
  const [a, b, c, d, e, f] = points.map(([x, y]) => `${x} ${y}`);
  // The line is drawn before the stars, so its corners vanish under their discs.
  return (
    line(`M${b}L${a}L${d}L${e}L${f}L${c}Z`, "#8FD2FF", 4, { opacity: 0.35 }) +
    points.map(([x, y]) => glow(x, y, 40, 40, "#BFE6FF", 0.7) + circle(x, y, 8, "#FFFBEF")).join("")
  );
};

/** A walled yard by night, and what lies in its earth. The slingshot stands in the middle, on 1670. */
export const boneYard = (): string =>
  backdrop("#0A1830", "#133A58", "#2A6A82", "#2F6A70", "#0E2533") +
  grains(41, 80, [0, -110, 1080, 900], "#EAF6F2", 5, 0.7) +
  glow(880, 300, 330, 320, "#FFE9B4", 0.4) +
  circle(880, 300, 92, vertical("#FFF9E4", "#FFDF98")) +
  dots("850 276, 912 330", 16, "#EFD295", { opacity: 0.45 }) +
  starBone() +
  clouds(
    [
      [170, 760, 1.1],
      [930, 880, 1.3],
    ],
    "#BFE0E4",
    0.16,
  ) +
  ridge(
    "-20 1200L90 1110L200 1170L320 1080L460 1170L560 1120L700 1190L820 1090L940 1170L1100 1100",
    1420,
    vertical("#2F6E84", "#1D5268"),
  ) +
  pines([
    [220, 1396, 0.9],
    [330, 1390, 0.6],
    [760, 1390, 0.65],
    [866, 1396, 0.95],
  ]) +
  wall() +
  lampPost(84) +
  lampPost(996) +
  glow(540, 1560, 420, 200, "#FFB25A", 0.4) +
  path(
    `M-20 ${GROUND - 6}Q270 ${GROUND - 18} 540 ${GROUND - 4}T1100 ${GROUND - 8}V2300H-20Z`,
    soil,
    inked,
  ) +
  stones() +
  // In the middle of the earth stands what one reads.
  scatter(buriedBone, [
    [120, 1780, 1],
    [906, 1770, 0.8],
  ]) +
  at(256, 1884, pot, { rotate: -18, scale: 1.1 }) +
  at(800, 1880, pot, { rotate: 24, scale: 0.9 }) +
  scatter(coin, [
    [314, 1800],
    [272, 1796, 0.8],
    [1010, 1870, 0.9],
    [60, 1890, 0.9],
  ]) +
  at(790, 1775, pawPrint("#8C7350"), { scale: 0.8 }) +
  rect(
    0,
    1700,
    1080,
    600,
    0,
    vertical([0, "#0B141B", 0], [0.45, "#0B141B", 0.55], [1, "#0B141B", 0.9]),
  ) +
  motes(41, [80, 420, 920, 900]);

/**
 * The lip is drawn from -20 to 1100, wider than this box, so its upright side edges fall outside.
 * The soil fades to nothing at its foot, which lets it blend into whatever lies below.
 */
export const soilBox: Box = [0, -24, 1080, 130];

/** The grassy lip of the earth, behind which a digging dog sinks. */
export const soilLip = (): string =>
  path(
    "M-20 0Q270-12 540 2T1100-2V104H-20Z",
    vertical(
      [0, "#66915E", 1],
      [0.16, "#55603C", 1],
      [0.35, "#5A4632", 1],
      [0.75, "#5A4632", 1],
      [1, "#5A4632", 0],
    ),
  ) +
  line("M-20 0Q270-12 540 2T1100-2", ink, 6) +
  scatter(tuft, [
    [60, 4],
    [214, 0, 0.8],
    [330, 2, 0.7],
    [770, 2, 0.75],
    [880, 0, 0.9],
    [1030, 2],
  ]);

/**
 * Measured from the foot of the trunk: 220 to either side, 400 up and 10 down. The bound tips are
 * centred on x -140 and 140, between y -352 and -318; whatever should meet them has to use these
 * numbers.
 */
export const forkBox: Box = [-220, -400, 440, 410];

/** A forked trunk, bound with red cloth; it stands on 0, 0. */
export const fork = (): string =>
  shadow(120) +
  path(
    "M-30 4L-36-150C-60-206-150-214-172-330Q-178-372-140-372Q-112-372-108-332C-98-262-36-262 0-226C36-262 98-262 108-332Q112-372 140-372Q178-372 172-330C150-214 60-206 36-150L30 4Q0 18-30 4Z",
    vertical("#E0A066", "#A0602E", "#6B3A1A"),
    inked,
  ) +
  line(
    "M-144-330C-130-250-70-240-22-194M-12-150V-30M14-120V-20M150-318C138-256 84-240 44-206",
    "#6B3A1A",
    6,
    {
      opacity: 0.55,
    },
  ) +
  path("M-42-160L42-160L40-112L-40-112Z", cinnabar, inked) +
  line("M-40-146H40M-40-128H40", "#FFD873", 5) +
  path("M34-130L86-96L66-88L72-64L30-112Z", cinnabar, fine) +
  [-140, 140].map((x) => rect(x - 34, -352, 68, 34, 10, cinnabar, inked)).join("") +
  shine(-156, -300, 4, 5);

/**
 * It starts at x 0 and is centred on y 0, so stretching it lengthwise keeps the starting end and
 * the middle line in place. The dark edge is a second rectangle, 5 wider above and below; a stroke
 * would also draw lines across both ends.
 */
export const bandBox: Box = [0, -11, 116, 22];
/** It is stretched along, so it has no ends of its own. */
export const band = (): string =>
  rect(0, -11, 116, 22, 0, ink) +
  rect(0, -6, 116, 12, 0, vertical("#FF9C7E", "#D5482F", "#8E2417"));

/**
 * The leather itself spans -68 to 68 and 2 to 58; the rest is room for its outline.
 */
export const padBox: Box = [-74, -6, 148, 68];
/**
 * The upper edge sags to 12 in the middle while its corners stay at 2, so the origin lies just
 * above the opening and the pouch hangs below it.
 */
export const pad = (): string =>
  path("M-68 2Q0 22 68 2Q66 56 0 58Q-66 56-68 2Z", vertical("#B5713A", "#6E3C1A"), inked) +
  line("M-52 18Q0 36 52 18", "#F0BC4E", 5, { "stroke-dasharray": "10 10" });

/**
 * This leaves 3 around the mark on all sides, twice what its stroke spreads outwards.
 */
export const dashBox: Box = [-22, -8, 44, 16];
export const dash = (): string =>
  rect(-19, -5, 38, 10, 5, "#FFF3C4", { stroke: ink, "stroke-width": 3 });

/**
 * The puffs and the ellipse reach from about -113 to 115 across and from -29 to 33 down, so a
 * larger puff soon needs a larger box.
 */
export const dustBox: Box = [-130, -35, 260, 70];
/**
 * The puffs leave a gap round x 0, and the low ellipse joins the two halves along the ground.
 */
export const dust = (): string =>
  scatter(circle(0, 0, 26, "#CDB68E", { opacity: 0.8 }), [
    [-92, 10, 0.8],
    [-50, 0, 1.1],
    [46, 2, 1.15],
    [94, 12, 0.8],
  ]) + ellipse(0, 20, 108, 13, "#E8D6AC", { opacity: 0.6 });

/**
 * The clod is about 30 across and keeps near the middle, so it can be turned without leaving the
 * box.
 */
export const clodBox: Box = [-20, -20, 40, 40];
export const clod = (): string =>
  path("M-14-4L-4-15L12-10L16 4L6 15L-12 11Z", vertical("#8A6A48", "#4B3A2B"), fine);

/**
 * One box serves all the things below, so a new one should be centred on 0, 0 and stay within 70
 * of it.
 */
export const thingBox: Box = [-70, -70, 140, 140];

/**
 * The cap is drawn over the stem, which starts at y 8, well inside it, so the two join without a
 * seam.
 */
const mushroom = (): string =>
  path("M-18 8H18L24 56Q0 66-24 56Z", ivory, inked) +
  path("M-62 14Q-62-52 0-54Q62-52 62 14Q0 34-62 14Z", cinnabar, inked) +
  dots("-30 -14, 6 -30, 34 -8, -2 4", 10, "#FFF6E0") +
  line("M-14 34L14 40M-16 46L16 52", "#C9AE7C", 5);

const cushion = (): string =>
  path(
    "M-52 36C-76 30-66-4-42 0C-38-36 4-42 16-18C38-34 62-10 50 8C72 14 64 40 44 38Z",
    vertical("#FFFFFF", "#BFE0F0"),
    inked,
  ) + line("M-24 12Q-12 22 0 12M12 12Q22 22 32 12", "#5E8CA0", 5);

/**
 * The stalk is drawn first and ends where the body begins, at -44. The three bands widen and
 * narrow with the body: 96, 108 and 84 across.
 */
const nest = (): string =>
  line("M0-66V-44", ink, 8) +
  path(
    "M-30-44H30Q58-20 52 10T16 58H-16T-52 10T-30-44Z",
    vertical("#FFD873", "#D98F25", "#8C4F12"),
    inked,
  ) +
  line("M-48-16Q0 0 48-16M-54 8Q0 26 54 8M-42 32Q0 48 42 32", "#8C4F12", 6) +
  ellipse(0, 10, 14, 12, ink) +
  dots("-58 -34, 60 -20", 8, "#FFC53D", fine);

/** What floats in the yard, by its name in the sheet. */
export const yardThings: Record<string, (() => string) | undefined> = {
  // The values are functions, so nothing is drawn until it is asked for, and an unknown name gives
  // undefined, which the type makes the caller check. This bone and the next are equally large and
  // differ only in their tilt.
  小骨头: () => at(0, 0, bone(), { rotate: -28 }),
  骨头: () => at(0, 0, bone(), { rotate: 24 }),
  // The wrapping is joined to the bone before the turn, so it tilts along with it. At 26 high it
  // covers the shaft, which is 20.
  大骨头: () =>
    at(
      0,
      0,
      bone() + path("M-20-13H20V13H-20Z", cinnabar, fine) + line("M-8-12V12M8-12V12", "#FFD873", 4),
      {
        rotate: -14,
      },
    ),
  弹簧蘑菇: mushroom,
  云垫: cushion,
  马蜂窝: nest,
};
