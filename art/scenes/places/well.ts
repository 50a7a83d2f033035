/*
 * Paints a moonlit glade with a glowing well as one string of SVG markup. The pieces each return a
 * string and villageWell joins them; SVG lays later markup over earlier, so the order of the sum
 * is the depth: sky, ground, well, bamboo, lanterns, then plants and stones in front. The pieces
 * share the coordinates of one page 1080 wide, so things that belong together have to be moved
 * together by hand. The last rectangle starts clear at y 1400 and reaches opacity 0.7 at 1400 +
 * 0.3 * 880 = 1664, which darkens the lower part of what came before it.
 */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { dots, inked, line } from "../brush";
import { nature } from "../props/nature";
import { tomb } from "../props/tomb";
import { backdrop, clouds, grains, lantern, motes, ridge, scatter, pines } from "./scenery";

/**
 * The moon is a glow, a faint halo and a disc around the same point, 300, 470, and its two spots
 * lie within the disc's radius of 120, so these four must move as one. The far ridge comes before
 * the near one, which overlaps its lower slopes. The pines stand at y 945 to 960, a little below
 * the edge of the ground that clearing paints next, so that ground covers whatever reaches past
 * it.
 */
const sky = (): string =>
  backdrop("#0A1C30", "#134058", "#3A8A8C", "#2F6A70", "#0E2533") +
  grains(11, 60, [0, -110, 1080, 720], "#EAF6F2", 5, 0.7) +
  glow(300, 470, 460, 440, "#FFE9B4", 0.42) +
  circle(300, 470, 150, "#FFF1CC", { opacity: 0.14 }) +
  circle(300, 470, 120, vertical("#FFF9E4", "#FFDF98")) +
  dots("258 430, 346 516", 22, "#EFD295", { opacity: 0.45 }) +
  clouds(
    [
      [560, 560, 0.8],
      [900, 500, 1.1],
    ],
    "#BFE0DC",
    0.22,
  ) +
  ridge(
    "-20 760L90 670L180 730L330 640L440 740L560 660L660 730L790 600L900 700L990 650L1100 720",
    1100,
    vertical("#3F8490", "#2B6677"),
  ) +
  ridge(
    "-20 860L120 790L260 870L420 810L600 880L760 800L920 870L1100 790",
    1100,
    vertical("#27647A", "#194C61"),
  ) +
  pines([
    [190, 960, 1],
    [290, 950, 0.75],
    [600, 945, 0.7],
    [980, 960, 1],
  ]);

/** Flagstones in a ring, warm from the lamp of whoever stands there. */
const clearing = (): string =>
  path(
    "M-20 950Q260 900 540 930T1100 920V2290H-20Z",
    vertical("#2C6A64", "#16404A", "#0B1D29"),
    inked,
  ) +
  ellipse(540, 1296, 470, 132, ink, { opacity: 0.35 }) +
  ellipse(540, 1282, 452, 124, "#2A3A4C", inked) +
  ellipse(540, 1258, 452, 124, vertical("#D89A60", "#8E6152", "#5A5468"), inked) +
  ellipse(540, 1258, 300, 80, "#FFDD9C", { opacity: 0.3 }) +
  line(
    "M240 1258A300 80 0 1 0 840 1258A300 80 0 1 0 240 1258M92 1258H240M840 1258H988M540 1338V1380M540 1178V1136" +
      "M328 1315L222 1345M752 1315L858 1345M328 1201L222 1171M752 1201L858 1171",
    "#4A3A44",
    6,
    { opacity: 0.6 },
  );

/** The light that rises from below, where the tombs are. */
const shiningWell = (): string =>
  path("M740 1010L660 380H980L900 1010Z", vertical([0, "#FFE9A0", 0], [1, "#FFE9A0", 0.42])) +
  glow(820, 960, 330, 300, "#FFC45A", 0.6) +
  at(820, 1090, nature.well.draw(), { scale: 1.9 }) +
  glow(820, 970, 130, 90, "#FFF0B8", 0.85);

/** A rope of lanterns from one grove to the other. */
const garland = (): string =>
  line("M-20 250Q540 400 1100 250", ink, 7) +
  [110, 970].map((x) => glow(x, 336, 150, 150, "#FFB25A", 0.5)).join("") +
  scatter(lantern, [
    [110, 336, 1.2],
    [970, 336, 1.2],
  ]);

/** The dry well of the bamboo village by night, where the story begins. Figures stand at y 1280. */
export const villageWell = (): string =>
  sky() +
  clearing() +
  shiningWell() +
  scatter(nature.bamboo.draw(), [
    [130, 1010, 1.7],
    [20, 1120, 2.6],
    [1070, 1130, [-2.6, 2.6]],
  ]) +
  garland() +
  at(190, 1110, tomb.stoneLantern.draw(), { scale: 1.4 }) +
  scatter(nature.fern.draw(), [
    [60, 1400, 1.6],
    [1010, 1410, 1.8],
    [660, 1080, 0.9],
  ]) +
  at(1010, 1200, nature.mushrooms.draw()) +
  at(50, 1220, nature.mossyRock.draw(), { scale: 1.1 }) +
  motes(3, [120, 520, 840, 760]) +
  rect(0, 1400, 1080, 880, 0, vertical([0, "#06111A", 0], [0.3, "#06111A", 0.7]));
