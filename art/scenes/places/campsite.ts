import { at, type Box, circle, ellipse, glow, outline, path, rect, vertical } from "../../svg";
import { fine, inked, line, wood } from "../brush";
import { camp } from "../props/camp";
import { nature } from "../props/nature";
import { tomb } from "../props/tomb";
import { clouds, grains, scatter, type Spot } from "./scenery";
import { pines } from "./vistas";

/** Three screens side by side, to be panned. */
export const wide: Box = [0, 0, 3240, 2160];

/** Cleared ground on which the camp's buildings stand. */
export const campPlots: { x: number; y: number }[] = [
  { x: 760, y: 1120 },
  { x: 1180, y: 1090 },
  { x: 2060, y: 1090 },
  { x: 2480, y: 1130 },
  { x: 880, y: 1500 },
  { x: 420, y: 1560 },
  { x: 2330, y: 1500 },
  { x: 1240, y: 1800 },
  { x: 1980, y: 1820 },
  { x: 640, y: 1900 },
];

const sky = (): string =>
  rect(0, 0, 3240, 960, 0, vertical("#0B2034", "#17506A", "#5FA89C")) +
  grains(3, 90, [0, 0, 3240, 560], "#EAF6F2", 5, 0.7) +
  glow(2380, 300, 420, 420, "#FFE9B4", 0.6) +
  circle(2380, 300, 130, vertical("#FFF9E4", "#FFDF98")) +
  clouds(
    [
      [600, 260, 1.5],
      [1500, 200, 1.2],
      [2900, 380, 1.6],
    ],
    "#8FC4C4",
    0.3,
  ) +
  path(
    "M0 960V640L200 500L420 640L700 420L980 640L1260 520L1600 680L1950 500L2200 620L2520 440L2860 640L3060 540L3240 640V960Z",
    "#27647A",
  ) +
  path("M0 960V760Q300 640 640 740T1400 730T2200 740T3240 700V960Z", "#1D5468");

const stake = path("M-16 0V-96L0-124L16-96V0Z", wood, inked);
const fence = (from: number, to: number): Spot[] =>
  Array.from({ length: Math.round((to - from) / 34) }, (_, i): Spot => [from + i * 34, 900]);

const river =
  "M2790 880C2700 960 2890 1030 2860 1150S2700 1340 2720 1500S2660 1800 2560 2170H2900C2960 1900 2990 1700 2960 1500S3040 1260 3010 1120S2880 960 2860 880Z";

const ways =
  "M1620 890C1660 1060 1600 1240 1620 1420M330 1150C620 1260 900 1190 1180 1200S1560 1300 1620 1420C1680 1280 1840 1200 2060 1190S2500 1210 2640 1330S2900 1380 3260 1370M1620 1420C1400 1420 1200 1620 880 1600S480 1640 420 1660S300 1900 -20 1950M880 1600C800 1700 640 1800 640 1900M1620 1420C1900 1420 2040 1620 2330 1600M1620 1420C1600 1600 1660 1700 1600 1880S1640 2100 1620 2200M1600 1880C1500 1900 1360 1880 1240 1880M1600 1880C1760 1920 1860 1900 1980 1900";

const log =
  path("M-74-14Q-74-40-60-40H60Q74-40 74-14T60 12H-60Q-74 12-74-14Z", wood, inked) +
  ellipse(60, -14, 14, 25, "#E9B27A", fine);

/** The camp at night: the fire in the middle, a ruin to the left, the river to the right. */
export const campSite = (): string =>
  sky() +
  pines([
    [90, 900, 1.2],
    [260, 880, 0.9],
    [980, 860, 0.8],
    [1200, 870, 1],
    [2080, 870, 0.9],
    [2300, 880, 1.1],
    [2560, 860, 0.8],
    [2980, 890, 1.2],
    [3150, 900, 1],
  ]) +
  path(
    "M-10 890Q800 850 1620 876T3250 880V2170H-10Z",
    vertical("#4F9A7C", "#2A6A62", "#143C48"),
    inked,
  ) +
  grains(6, 120, [20, 940, 3200, 1180], "#A9DCA0", 11, 0.25) +
  path(river, vertical("#5FB8B4", "#2C8A9C", "#1D5E78"), inked) +
  line(
    "M2800 950q40 30 60 80M2930 1160q-40 60-90 130M2800 1560q-10 80-30 130M2880 1700q0 90-20 150",
    "#A6ECE8",
    8,
    { opacity: 0.5 },
  ) +
  line(ways, "#2E5E50", 88, { opacity: 0.7 }) +
  line(ways, "#B9986A", 66) +
  line(ways, "#D9BC8C", 30, { "stroke-dasharray": "1 74", opacity: 0.5 }) +
  scatter(
    ellipse(0, 8, 196, 74, "#1B3A40", { opacity: 0.5 }) +
      ellipse(0, 0, 190, 70, "#C9A878", outline("#7A6248", 7)) +
      ellipse(0, -4, 150, 50, "#D9BC8C"),
    campPlots.map(({ x, y }): Spot => [x, y]),
  ) +
  ellipse(1620, 1420, 250, 96, "#D9BC8C", outline("#7A6248", 7)) +
  scatter(stake, [...fence(560, 1400), ...fence(1850, 2680)]) +
  at(1620, 920, camp.gate.draw(), { scale: 1.5 }) +
  at(330, 1130, tomb.stoneDoorOpen.draw(), { scale: 1.9 }) +
  glow(1620, 1360, 900, 560, "#FFB25A", 0.5) +
  scatter(tomb.brokenPillar.draw(), [
    [100, 1180, 1.4],
    [545, 1060, 1.1],
  ]) +
  at(2860, 1400, nature.bridge.draw(), { scale: 1.6 }) +
  scatter(nature.tree.draw(), [
    [3120, 1130, 1.4],
    [3200, 1230, 1.2],
    [130, 1480, 1.5],
    [3110, 1860, 1.8],
    [3210, 1640, 1.4],
    [2440, 1900, 1.7],
    [130, 1800, 1.6],
    [260, 2060, 1.9],
  ]) +
  scatter(nature.bush.draw(), [
    [960, 1300, 1.2],
    [2270, 1290, 1.2],
    [640, 1440, 1.3],
    [2560, 1340, 1.2],
    [1000, 2000, 1.6],
    [2240, 2030, 1.6],
  ]) +
  scatter(nature.rock.draw(), [
    [2600, 1010, 1],
    [2600, 1640, 1.2],
    [1400, 1560, 1.1],
    [3010, 1560, 1.2],
  ]) +
  scatter(tomb.lanternPost.draw(), [
    [1440, 1130, 1.1],
    [1800, 1130, [-1.1, 1.1]],
    [1130, 1400, 1.2],
    [2110, 1400, [-1.2, 1.2]],
    [1470, 1790, 1.35],
    [1770, 1790, [-1.35, 1.35]],
  ]) +
  at(1620, 1430, camp.campFire.draw(), { scale: 1.9 }) +
  scatter(log, [
    [1430, 1480],
    [1810, 1480, [-1, 1]],
  ]) +
  rect(0, 1760, 3240, 400, 0, vertical([0, "#081A25", 0], [1, "#081A25", 0.6]));
