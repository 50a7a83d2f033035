/** The terrace above the clouds: five steps, and on the highest a chair that everybody wants. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, deepStone, fine, gold, inked, line, paleStone, wood } from "../brush";
import {
  backdrop,
  clouds,
  fret,
  grains,
  lantern,
  motes,
  pines,
  ridge,
  scatter,
  type Spot,
} from "./scenery";

/** Where the five stand whom one may challenge, the highest first. */
export const terraceSteps: readonly Spot[] = [
  [540, 600],
  [236, 800],
  [844, 800],
  [220, 1192],
  [860, 1192],
];

/**
 * Has its origin at the middle of its foot. The back comes first and the seat last, so that the
 * seat covers the lower ends of back and arms.
 */
const chair =
  path("M-70 0V-190Q-70-236 0-250Q70-236 70-190V0Z", wood, inked) +
  path("M-50-30V-180Q-46-212 0-222Q46-212 50-180V-30Z", cinnabar, fine) +
  circle(0, -150, 26, gold, fine) +
  path("M-92-84H-58V0H-92ZM58-84H92V0H58Z", wood, inked) +
  rect(-96, -24, 192, 36, 8, wood, inked);

/**
 * The spot is the middle of the upper surface, and the rock hangs down from there; a scale in the
 * spot is not used. The pale top follows the body to hide its straight upper edge. With a half of
 * 168 at 236, 800 the step spans 68 to 404, and its fret, 0.7 as wide, begins at 118.4.
 */
const rock = ([x, y]: Spot, half: number): string =>
  path(
    `M${x - half} ${y}Q${x - half + 20} ${y + 150} ${x - half / 2} ${y + 210}Q${x} ${y + 300} ${x + half / 2} ${y + 190}Q${x + half - 16} ${y + 140} ${x + half} ${y}Z`,
    deepStone,
    inked,
  ) +
  ellipse(x, y, half, 40, paleStone, inked) +
  ellipse(x, y - 4, half - 30, 24, "#FFDD9C", { opacity: 0.4 }) +
  fret(x - half * 0.7, y + 56, half * 1.4, 18, "#FFD873");

/**
 * The four lower steps come first and the highest after them, with the chair on top. The chair's
 * 540, 600 repeats the first entry of terraceSteps, and the lanterns stand 168 to either side, so
 * all of these have to move together. One bank of clouds lies behind the steps and one before
 * them, which makes them float.
 */
export const cloudTerrace = (): string =>
  backdrop("#1B2C50", "#3C5A86", "#C98A78", "#F0BE8C", "#7FA6B4", "#27506A") +
  grains(3, 50, [0, -110, 1080, 420], "#FFF3D8", 4, 0.8) +
  glow(540, 640, 760, 520, "#FFD9A0", 0.7) +
  ridge(
    "-20 760L120 600L240 740L380 640L520 780L720 620L880 760L1000 650L1100 740",
    2290,
    "#5A7494",
  ) +
  ridge("-20 960L160 800L330 960L560 880L760 980L960 820L1100 940", 2290, "#36566E") +
  clouds(
    [
      [130, 760, 1.7],
      [960, 790, 1.8],
      [520, 900, 2],
      [60, 1040, 2],
      [1010, 1060, 2.1],
    ],
    "#FFF0DC",
    0.75,
  ) +
  pines([
    [36, 900, 0.9],
    [1050, 920, 1],
  ]) +
  terraceSteps
    .slice(1)
    .map((spot) => rock(spot, 168))
    .join("") +
  rock(terraceSteps[0]!, 210) +
  at(540, 600, chair) +
  scatter(lantern, [
    [372, 520, 0.9],
    [708, 520, 0.9],
  ]) +
  line("M372 576V600M708 576V600", ink, 10) +
  clouds(
    [
      [540, 1100, 1.8],
      [120, 1520, 2.3],
      [560, 1540, 2.4],
      [980, 1530, 2.3],
    ],
    "#FFF6E8",
    0.8,
  ) +
  rect(
    0,
    1380,
    1080,
    900,
    0,
    vertical([0, "#0E2838", 0], [0.25, "#0E2838", 0.75], [1, "#06111A", 0.9]),
  ) +
  motes(4, [60, 420, 960, 900]);
