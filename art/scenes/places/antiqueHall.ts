/** The room in which the finds are kept, and what they stand on. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { darkWood, deepStone, dots, fine, gold, inked, line, paleStone, rod, wood } from "../brush";
import { lands } from "../lands";
import { backdrop, column, fret, lantern, masonry, motes, scatter } from "./scenery";

/** A moon of paper between slats, with the hills of the evening in it: the piece stands before it. */
const window = (): string =>
  circle(540, 590, 304, darkWood, inked) +
  circle(540, 590, 268, vertical("#2A4A66", "#7A6A7A", "#E0A070"), inked) +
  circle(640, 480, 58, "#FFF1CC", { opacity: 0.9 }) +
  path("M286 690Q370 600 460 680T640 660T794 690Q740 858 540 858Q340 858 286 690Z", "#3A4A5C") +
  line("M406 358V822M540 322V858M674 358V822M282 510H798M282 670H798", ink, 14, { opacity: 0.55 }) +
  line("M406 358V822M540 322V858M674 358V822M282 510H798M282 670H798", "#8E5A30", 5, {
    opacity: 0.7,
  });

/**
 * 0, 0 is the middle of the upper rod, and the sheet hangs down from it to the lower rod at 256.
 * Hung at 330 with scale 1.05, it therefore ends near 599. The colour goes to the brushed line
 * alone.
 */
const scroll = (colour: string): string =>
  rod("M-62 0H62", "#E9B64A", 9) +
  rect(-50, 4, 100, 250, 0, vertical("#FFF6DC", "#E3CC98"), fine) +
  path("M-30 190Q-10 120 4 150T32 90", "none", { stroke: colour, "stroke-width": 7 }) +
  circle(20, 60, 13, "#D2583A") +
  rod("M-58 256H58", "#8E4E24", 11);

/** A study. Its floor begins where the table of a piece stands above a sheet. */
export const antiqueHall = (): string =>
  backdrop("#1A1A28", "#2A2430", "#101C28") +
  masonry([-20, -120, 1120, 1500], [132, 66], lands.tomb.stone, [
    { x: 540, y: 240, reach: 620 },
    { x: 120, y: 700, reach: 300 },
    { x: 960, y: 700, reach: 300 },
  ]) +
  rect(-20, -120, 1120, 300, 0, vertical([0, "#050D14", 0.9], [1, "#050D14", 0])) +
  window() +
  at(150, 330, scroll("#2A6078"), { scale: 1.05 }) +
  at(930, 330, scroll("#2A8270"), { scale: 1.05 }) +
  rect(-20, 820, 1120, 34, 0, wood, inked) +
  rect(-20, 854, 1120, 90, 0, darkWood, inked) +
  line(
    "M-20 880H1100M90 854V944M270 854V944M450 854V944M630 854V944M810 854V944M990 854V944",
    "#4A2A1A",
    6,
  ) +
  rect(-20, 940, 1120, 1350, 0, vertical("#6E4430", "#3A2A2E", "#141C26"), inked) +
  fret(0, 956, 1080, 22, "#C98E58") +
  line(
    "M-120 2290L250 980M250 2290L400 980M540 2290V980M830 2290L680 980M1200 2290L830 980",
    "#4A2A1A",
    6,
  ) +
  glow(540, 620, 560, 520, "#FFB25A", 0.42) +
  column(36, 120, 940, vertical("#8A4A2C", "#4A2418"), 58) +
  column(1044, 120, 940, vertical("#8A4A2C", "#4A2418"), 58) +
  line("M250-120V430M830-120V430", ink, 6) +
  glow(250, 500, 210, 210, "#FFB25A", 0.7) +
  glow(830, 500, 210, 210, "#FFB25A", 0.7) +
  scatter(lantern, [
    [250, 496, 1.25],
    [830, 496, 1.25],
  ]) +
  motes(21, [120, 300, 840, 900]);

/** Where a top treasure stands: a niche full of light, steps before it. */
export const treasureNiche = (): string =>
  backdrop("#150F24", "#3A2040", "#7A3A3A", "#201828", "#0A121C") +
  masonry(
    [-20, -120, 1120, 1300],
    [150, 75],
    ["#1C1830", "#33264A", "#5A3A50", "#A8684E", "#F2C080"],
    [{ x: 540, y: 600, reach: 680 }],
  ) +
  rect(-20, -120, 1120, 420, 0, vertical([0, "#07060F", 0.9], [1, "#07060F", 0])) +
  path(
    "M180 1010V520Q180 190 540 190Q900 190 900 520V1010Z",
    vertical("#8E5A30", "#4A2A1A"),
    inked,
  ) +
  path(
    "M222 1010V524Q222 232 540 232Q858 232 858 524V1010Z",
    vertical("#5A2A4A", "#B5583A", "#FFC870"),
    inked,
  ) +
  glow(540, 600, 430, 430, "#FFF0C0", 0.75) +
  path(
    Array.from({ length: 12 }, (_, i) => {
      // Twelve rays, 30 degrees apart. y grows downwards, so i = 3 points to the floor and i = 9
      // to the ceiling.
      const turn = (i * Math.PI) / 6;
      // A point 330 from the middle of the glow at 540, 600, turned by shift from the centre line
      // of the ray. For i = 0 the two shifts give 869 570 and 869 630. Rounding keeps the path
      // text short.
      const to = (shift: number) =>
        `${Math.round(540 + 330 * Math.cos(turn + shift))} ${Math.round(600 + 330 * Math.sin(turn + shift))}`;
      // A ray is 0.18 radians wide and the step is about 0.52, so roughly two thirds of the circle
      // stay free between them. Each ray closes itself, which lets all twelve join into one path
      // with one opacity.
      return `M540 600L${to(-0.09)}L${to(0.09)}Z`;
    }).join(""),
    "#FFF6DC",
    { opacity: 0.22 },
  ) +
  dots("222 560, 858 560, 300 340, 780 340, 540 232", 17, gold, fine) +
  column(110, 260, 1020, vertical("#D2583A", "#8A2F1E"), 74) +
  column(970, 260, 1020, vertical("#D2583A", "#8A2F1E"), 74) +
  rect(-20, 1000, 1120, 1290, 0, vertical("#5A4050", "#2A2436", "#0F1622"), inked) +
  fret(0, 1018, 1080, 24, "#FFD873") +
  ellipse(540, 1060, 430, 96, deepStone, inked) +
  ellipse(540, 1030, 400, 88, paleStone, inked) +
  ellipse(540, 1028, 330, 66, "none", { stroke: "#F0BC4E", "stroke-width": 7 }) +
  glow(540, 1020, 380, 110, "#FFDD9C", 0.6) +
  motes(22, [140, 260, 800, 800]);

/**
 * The drawing keeps 6 free at the sides and 8 above and below. Its board has its top at 410 and
 * overlaps the dark back, which ends at 418, so no seam opens between them.
 */
export const shelfBox: Box = [0, 0, 1040, 520];

/** A bay of the shelves: a board below the pieces, a dark back, a carved edge. It stretches. */
export const shelf = (): string =>
  rect(6, 8, 1028, 504, 26, darkWood, inked) +
  rect(26, 100, 988, 318, 10, vertical("#1C1418", "#3A2824", "#6E4430"), fine) +
  glow(520, 330, 470, 150, "#FFB25A", 0.36) +
  rect(26, 24, 988, 68, 14, vertical("#5A3018", "#7A4424"), fine) +
  fret(44, 84, 952, 12, "#E9B64A") +
  rect(14, 410, 1012, 30, 8, vertical("#F0BC7A", "#A9672F"), inked) +
  rect(26, 440, 988, 62, 12, vertical("#4A2818", "#331A10"), fine) +
  dots("26 26, 1014 26, 26 494, 1014 494", 10, gold, fine);

/**
 * The top spans 36 to 524 and begins at 16, the shadow ends at 196: all of it lies inside with
 * little to spare, so a wider table needs a larger box.
 */
export const tableBox: Box = [0, 0, 560, 200];

/** By grade: the cloth and the foot of the table on which a piece is shown. */
const CLOTHS = [
  ["#A6B0AC", "#5F6A66"],
  ["#8FD46A", "#2F7A38"],
  ["#6FBFF0", "#22609E"],
  ["#C48FF5", "#5E31A0"],
  ["#FFC85A", "#B5600F"],
  ["#FF8B6B", "#A12318"],
  ["#FFC0EA", "#9A2C82"],
];

/**
 * Painted from the ground up, because each part hides the joint of the one before: the apron
 * covers the tops of the legs, the oval top covers the straight edge of the apron, and the cloth
 * lies on that.
 */
export function antiqueTable(grade: number): string {
  // Grades count from 1 and the list from 0, so grade 5 takes the fifth pair, "#FFC85A" and
  // "#B5600F". A grade outside 1 to 7 finds nothing and gets the first pair instead of failing.
  const [light, dark] = CLOTHS[grade - 1] ?? CLOTHS[0];
  return (
    ellipse(280, 176, 230, 20, ink, { opacity: 0.35 }) +
    path("M96 96L70 176H112L136 100ZM464 96L490 176H448L424 100Z", wood, inked) +
    path("M40 62H520L494 116Q280 146 66 116Z", darkWood, inked) +
    ellipse(280, 62, 244, 46, wood, inked) +
    ellipse(280, 56, 196, 34, vertical(light, dark), fine) +
    ellipse(280, 54, 168, 25, "none", { stroke: "#FFE9A0", "stroke-width": 4, opacity: 0.8 }) +
    path("M210 84L280 150L350 84Q280 98 210 84Z", vertical(light, dark), fine) +
    circle(280, 122, 8, gold, fine)
  );
}

/**
 * The middle of the light is 360, 320. The long rays reach 310 from it, which leaves 10 above and
 * below.
 */
export const lightBox: Box = [0, 0, 720, 640];

/** A piece that is awake has a light of its own behind it. */
export function awakeningLight(grade: number): string {
  // Taken from the same list as the cloth, with the same fallback, so the glow matches the table
  // of that grade. Only the glow is coloured by it; rays and ring look alike for all grades.
  const [light] = CLOTHS[grade - 1] ?? CLOTHS[0];
  return (
    glow(360, 320, 330, 310, light, 0.75) +
    path(
      Array.from({ length: 16 }, (_, i) => {
        // Sixteen rays, 22.5 degrees apart.
        const turn = (i * Math.PI) / 8;
        // Long and short rays take turns. The even ones are long, so those pointing straight
        // right, down, left and up (0, 4, 8 and 12) are too. Both lengths pass the ring at 232, by
        // 78 and by 18.
        const reach = i % 2 ? 250 : 310;
        // The corner of a ray, turned by shift from its centre line. The first ray has its corners
        // at 669 301 and 669 339; the second is short, and its first corner is 596 402.
        const to = (shift: number) =>
          `${Math.round(360 + reach * Math.cos(turn + shift))} ${Math.round(320 + reach * Math.sin(turn + shift))}`;
        // With 0.12 radians to a step of about 0.39 the rays stay apart and meet only in the
        // middle, so none darkens or brightens another.
        return `M360 320L${to(-0.06)}L${to(0.06)}Z`;
      }).join(""),
      "#FFF6DC",
      { opacity: 0.35 },
    ) +
    circle(360, 320, 232, "none", { stroke: "#FFE9A0", "stroke-width": 7, opacity: 0.8 })
  );
}
