/*
 * Draws the camp in three layers, sky, hills and ground, each in a box of its own, so that they
 * can slide at different speeds. campSite stacks them into one still picture, for which widened
 * stretches the two narrower layers to the camp's full width. The ground takes its clearings from
 * campPlots and the height of its main road from CAMP_ROAD_Y, so these move along when the plan
 * changes. Shapes that do not vary are built once, when the module loads.
 */
import { at, type Box, circle, ellipse, glow, outline, path, rect, vertical } from "../../svg";
import { fine, inked, line, wood } from "../brush";
import { camp } from "../props/camp";
import { nature } from "../props/nature";
import { tomb } from "../props/tomb";
import { CAMP_ROAD_Y, CAMP_WIDTH, campPlots } from "./campPlots";
import { clouds, grains, lantern, scatter, type Spot, pines } from "./scenery";

/** Three screens side by side, to be panned. */
export const wide: Box = [0, 0, CAMP_WIDTH, 2160];

/** The layers, from far to near. The farther ones are narrower, as they slide less. */
export const campSkyBox: Box = [0, -240, 1620, 1040];
/**
 * Ends at 380 + 420 = 800, as the sky does at -240 + 1040. widened relies on this common foot.
 */
export const campHillsBox: Box = [0, 380, 2340, 420];
/**
 * Begins well above the meadow, whose edge lies near 750, because things rise over that edge: the
 * stakes of the fence alone reach up to about 666.
 */
export const campGroundBox: Box = [0, 480, CAMP_WIDTH, 1800];
export const skyLanternBox: Box = [-60, -60, 120, 130];

/**
 * The far mountains close at 800, the foot of the box. The meadow begins some 50 higher, so no gap
 * opens between the layers.
 */
export const campSky = (): string =>
  rect(...campSkyBox, 0, vertical("#081826", "#0B2034", "#17506A", "#5FA89C")) +
  grains(3, 90, [0, -240, 1620, 760], "#EAF6F2", 5, 0.7) +
  glow(1090, 370, 300, 300, "#FFE9B4", 0.6) +
  circle(1090, 370, 92, vertical("#FFF9E4", "#FFDF98")) +
  clouds(
    [
      [240, 330, 1.2],
      [760, 270, 0.9],
      [1280, 430, 1.2],
    ],
    "#8FC4C4",
    0.3,
  ) +
  path(
    "M0 800V560L130 460L300 560L500 400L700 560L860 480L1040 590L1250 490L1420 560L1540 440L1620 520V800Z",
    "#27647A",
  );

/**
 * The remainders make the row of pines look uneven without chance, so it comes out the same each
 * time. The second tree, i = 1, stands at x 70 + 158 + 53 = 281 and y 757, with a scale of about
 * 0.77; the last is at 2304, still within the 2340 of the box.
 */
export const campHills = (): string =>
  path("M0 800V640Q220 530 460 620T1000 610T1580 620T2340 580V800Z", "#1D5468") +
  pines(
    Array.from({ length: 15 }, (_, i): Spot => [
      70 + i * 158 + ((i * 53) % 60),
      740 + ((i * 17) % 30),
      0.6 + ((i * 7) % 5) / 12,
    ]),
  );

export const skyLantern = (): string =>
  glow(0, 0, 60, 60, "#FFB25A", 0.7) + at(0, 0, lantern, { scale: 0.6 });

const stake = path("M-16 0V-96L0-124L16-96V0Z", wood, inked);
/**
 * One stake every 27, hardly more than its scaled width of 32 * 0.8 = 25.6. The end itself is not
 * reached: from 560 to 1440 there are 33 stakes, the last at 1424. The gap between the two fences
 * is left for the gate at 1620.
 */
const fence = (from: number, to: number): Spot[] =>
  Array.from({ length: Math.round((to - from) / 27) }, (_, i): Spot => [from + i * 27, 765, 0.8]);

/**
 * At y 1500 the banks are at 2760 and 2990, and the bridge stands at their middle, 2875. If the
 * river's course is changed, the bridge and the ferry's plot have to follow.
 */
const river =
  "M2820 745C2730 840 2790 960 2760 1090S2740 1340 2760 1500S2700 1900 2600 2410H2940C3000 1900 3020 1700 2990 1500S3130 1240 3110 1060S2930 860 2900 745Z";

/**
 * Stroked three times, as a wide dark edge, a narrower face and a row of dashes, so all the ways
 * have to be in one path: the edge of one would otherwise cut across the face of another. T
 * mirrors the last bend, which makes the main road sway about CAMP_ROAD_Y. The branch to the south
 * starts at a written 1440 and has to meet that height.
 */
const ways =
  `M1620 760C1650 900 1600 1100 1620 1270M-20 ${CAMP_ROAD_Y + 20}Q400 ${CAMP_ROAD_Y - 20} 800 ${CAMP_ROAD_Y}T1620 ${CAMP_ROAD_Y}T2440 ${CAMP_ROAD_Y}T3260 ${CAMP_ROAD_Y}` +
  "M300 1080Q700 1040 1100 1075T1620 1080T2200 1065T2700 1070M1620 1440C1600 1600 1660 1700 1610 1880S1640 2200 1620 2420";

const log =
  path("M-74-14Q-74-40-60-40H60Q74-40 74-14T60 12H-60Q-74 12-74-14Z", wood, inked) +
  ellipse(60, -14, 14, 25, "#E9B27A", fine);

/**
 * The ferry lies on the river, and the fire gets a larger clearing of its own in campGround.
 */
const cleared = Object.entries(campPlots)
  .filter(([name]) => name !== "ferry" && name !== "fire")
  .map(([, [x, y]]): Spot => [x, y]);

/** Meadow, roads and river, with a cleared plot for each building. */
export const campGround = (): string =>
  path(
    "M-10 760Q800 720 1620 746T3250 750V2410H-10Z",
    vertical("#4F9A7C", "#2A6A62", "#143C48"),
    inked,
  ) +
  grains(6, 140, [20, 800, 3200, 1300], "#A9DCA0", 11, 0.25) +
  path(river, vertical("#5FB8B4", "#2C8A9C", "#1D5E78"), inked) +
  line(
    "M2840 810q10 40 40 80M3020 1180q-30 60-80 130M2840 1600q-10 80-30 130M2910 1740q0 90-20 150",
    "#A6ECE8",
    8,
    { opacity: 0.5 },
  ) +
  line(ways, "#2E5E50", 88, { opacity: 0.7 }) +
  line(ways, "#B9986A", 66) +
  line(ways, "#D9BC8C", 30, { "stroke-dasharray": "1 74", opacity: 0.5 }) +
  scatter(
    ellipse(0, 8, 152, 56, "#1B3A40", { opacity: 0.5 }) +
      ellipse(0, 0, 146, 52, "#C9A878", outline("#7A6248", 7)) +
      ellipse(0, -4, 114, 36, "#D9BC8C"),
    cleared,
  ) +
  ellipse(1620, 1370, 230, 160, "#C9A878", outline("#7A6248", 7)) +
  ellipse(1620, 1360, 190, 126, "#D9BC8C") +
  scatter(stake, [...fence(560, 1440), ...fence(1820, 2720)]) +
  at(1620, 790, camp.gate.draw(), { scale: 1.4 }) +
  glow(1620, 1260, 800, 520, "#FFB25A", 0.45) +
  at(2875, CAMP_ROAD_Y + 34, nature.bridge.draw(), { scale: 1.4 }) +
  scatter(nature.tree.draw(), [
    [90, 860, 1.5],
    [3130, 860, 1.4],
    [3200, 1260, 1.3],
    [90, 1740, 1.6],
    [3200, 1700, 1.4],
    [2560, 1880, 1.3],
    [3100, 1900, 1.8],
    [240, 2080, 1.5],
  ]) +
  scatter(nature.bush.draw(), [
    [850, 1170, 0.9],
    [2400, 1170, 0.9],
    [690, 1570, 1.1],
    [1110, 1590, 1.1],
    [2140, 1580, 1],
    [1100, 1900, 1.6],
    [2140, 1910, 1.6],
  ]) +
  scatter(nature.rock.draw(), [
    [120, 1180, 1],
    [3080, 1590, 1.1],
    [720, 1880, 1.2],
  ]) +
  scatter(tomb.lanternPost.draw(), [
    [1520, 1030, 0.9],
    [1720, 1030, [-0.9, 0.9]],
    [1510, 1760, 0.85],
    [1730, 1760, [-0.85, 0.85]],
  ]) +
  at(1620, 1150, log, { scale: 0.85 }) +
  rect(0, 1780, CAMP_WIDTH, 502, 0, vertical([0, "#081826", 0], [1, "#081826", 1]));

const widened = (drawing: string, [, , width]: Box): string => {
  const scale = CAMP_WIDTH / width;
  // Keeps y 800 in place while all else grows away from it. The sky gets a scale of 3240 / 1620 =
  // 2 and a shift of -800, so its foot lands at -800 + 2 * 800 = 800. No shift in x is needed, as
  // both boxes begin at 0.
  return at(0, 800 * (1 - scale), drawing, { scale });
};

/** The camp at night, all layers in one. */
export const campSite = (): string =>
  widened(campSky(), campSkyBox) + widened(campHills(), campHillsBox) + campGround();
