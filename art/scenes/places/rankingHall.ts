/** The hall in which the rankings hang, and the steps on which the first three stand. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import {
  cinnabar,
  darkWood,
  fine,
  gold,
  inked,
  lacquer,
  line,
  paleStone,
  rod,
  shadow,
  wood,
} from "../brush";
import { lands } from "../lands";
import {
  backdrop,
  column,
  fret,
  lantern,
  masonry,
  motes,
  roof,
  scatter,
  type Spot,
} from "./scenery";

/** Where the first, the second and the third stand. */
export const podium: readonly Spot[] = [
  [540, 560],
  [226, 630],
  [854, 640],
];

/** What is seen of them above the list. */
export const podiumBox: Box = [0, -120, 1080, 1060];

/** A long cloth with a golden emblem and a forked end. */
const pennant = (emblem: string): string =>
  rod("M-78 0H78", "#E9B64A", 10) +
  path("M-62 6H62V300L0 258L-62 300Z", cinnabar, inked) +
  path("M-46 20H46V264L0 232L-46 264Z", "none", { stroke: "#F0BC4E", "stroke-width": 5 }) +
  at(0, 118, emblem);

/**
 * Like the star below, it is drawn around 0, 0 and goes no more than 38 above it, so either fits
 * the cloth when `pennant` sets it at y 118.
 */
const crown =
  path("M-40 24L-48-24L-20-4L0-38L20-4L48-24L40 24Z", gold, fine) +
  circle(0, 8, 7, "#E24A32", fine);

const star = path("M0-38L11-12L38-10L17 8L24 34L0 20L-24 34L-17 8L-38-10L-11-12Z", gold, fine);

/** The board of the hall: rows of names that nobody can read from here. */
const board =
  rect(-300, -10, 600, 250, 18, darkWood, inked) +
  rect(-272, 16, 544, 198, 8, vertical("#FFF6DC", "#E3CC98"), fine) +
  line(
    [0, 1, 2, 3]
      .map((n) => `M-232 ${62 + n * 38}h64M-140 ${62 + n * 38}h210M116 ${62 + n * 38}h112`)
      .join(""),
    "#A8825A",
    11,
    { opacity: 0.55 },
  ) +
  line("M-232 62h64M-140 62h210M116 62h112", "#D2583A", 13, { opacity: 0.8 });

/**
 * The wall is lit by the places given to `masonry`. The dark layer over its top fades from 0.92 at
 * y -120 to nothing at 240; it has to come before the board, whose roof would be dimmed with the
 * wall if it came later. The columns are drawn next, and then the pennants, which hang in front of
 * them. The lanterns share x 142 and 938 with the pennants, so each pair must be moved together.
 */
export const rankingHall = (): string =>
  backdrop("#0B1C28", "#1B3A4C", "#0E2533", "#081620") +
  masonry([-20, -120, 1120, 2420], [148, 74], lands.tomb.stone, [
    { x: 540, y: 260, reach: 640 },
    { x: 60, y: 1000, reach: 380 },
    { x: 1020, y: 1000, reach: 380 },
    { x: 540, y: 1900, reach: 420 },
  ]) +
  rect(0, -120, 1080, 360, 0, vertical([0, "#050D14", 0.92], [1, "#050D14", 0])) +
  glow(540, 330, 560, 420, "#FFB25A", 0.5) +
  at(540, 282, board) +
  at(540, 276, roof(300, 74, vertical("#5FB0A0", "#1F6A66"))) +
  column(36, -130, 2290, lacquer, 60) +
  column(1044, -130, 2290, lacquer, 60) +
  at(142, 226, pennant(star), { scale: 0.9 }) +
  at(938, 226, pennant(star), { scale: 0.9 }) +
  scatter(lantern, [
    [142, 570, 1.05],
    [938, 570, 1.05],
  ]) +
  glow(142, 570, 170, 170, "#FFB25A", 0.5) +
  glow(938, 570, 170, 170, "#FFB25A", 0.5) +
  motes(5, [80, 200, 920, 900]);

/** Lower steps have no room for it below their name and value. */
const FRETTED = 250;

/**
 * A block from `top` down to `foot`, `half` wide on either side of x. The fret is added only when
 * the block is higher than `FRETTED`. The first place is 865 - 560 = 305 high and gets one at y
 * 801, from x 392 and 296 wide; the second and the third are 225 and 215 high and get none. The
 * medal hangs 68 below the top, whatever the height.
 */
const pedestal = ([x, top]: Spot, half: number, foot: number, medal: string): string =>
  rect(x - half, top, 2 * half, foot - top, 14, vertical("#4F8DA4", "#1D4A5E"), inked) +
  (foot - top > FRETTED ? fret(x - half + 16, foot - 64, 2 * half - 32, 18, "#FFD873") : "") +
  ellipse(x, top, half + 6, 34, paleStone, inked) +
  ellipse(x, top - 5, half - 22, 22, "#FFDD9C", { opacity: 0.5 }) +
  circle(x, top + 68, 34, medal, inked) +
  circle(x, top + 68, 23, "none", { stroke: "#FFF6DC", "stroke-width": 4, opacity: 0.7 });

/**
 * The steps take their places from `podium`, but the pennants and lights above them repeat the
 * same x as plain numbers, 540, 226 and 854, and have to be changed along with it. The floor must
 * come before the steps, which stand on it at y 855 and 865. The first step is drawn last because
 * its foot is nearest. The floor goes on down to 2290, although `podiumBox` shows nothing below
 * 940.
 */
export const rankingPodium = (): string =>
  backdrop("#101C30", "#2B4260", "#1B3A4C", "#0B1C28") +
  masonry([-20, -120, 1120, 1150], [148, 74], lands.tomb.stone, [
    { x: 540, y: 320, reach: 620 },
    { x: 226, y: 460, reach: 300 },
    { x: 854, y: 460, reach: 300 },
  ]) +
  rect(0, -120, 1080, 380, 0, vertical([0, "#050D14", 0.92], [1, "#050D14", 0])) +
  glow(540, 350, 520, 460, "#FFB25A", 0.6) +
  at(540, 60, pennant(crown), { scale: 1.1 }) +
  at(226, 150, pennant(star), { scale: 0.9 }) +
  at(854, 150, pennant(star), { scale: 0.9 }) +
  column(36, -130, 880, lacquer, 60) +
  column(1044, -130, 880, lacquer, 60) +
  rect(-20, 815, 1120, 1475, 0, vertical("#2E5F74", "#123040", "#0B1D29"), inked) +
  rect(-20, 815, 1120, 30, 0, wood, fine) +
  at(540, 856, shadow(520)) +
  pedestal(podium[1], 140, 855, "#C9D6DC") +
  pedestal(podium[2], 140, 855, "#D9905A") +
  pedestal(podium[0], 164, 865, "#FFC53D") +
  line("M-20 870H1100", ink, 5, { opacity: 0.4 }) +
  motes(9, [80, 200, 920, 700]);
