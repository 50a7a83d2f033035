/** The places of the mythical beast: its shrine on the peak, and the sky of its bloodlines. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { deepStone, fine, gold, inked, line, paleStone, roofTiles } from "../brush";
import { prop, type PropName } from "../props";
import {
  backdrop,
  clouds,
  column,
  fret,
  grains,
  lantern,
  motes,
  ridge,
  roof,
  scatter,
} from "./scenery";

const lacquer = vertical("#D2583A", "#8A2F1E");

/**
 * Mirrors a prop around the middle line at 540. A brazier at 150 gets its twin at 1080 - 150 =
 * 930, and the negative first scale flips that twin so both face each other's way.
 */
const pair = (name: PropName, x: number, y: number, scale: number): string =>
  scatter(prop(name).drawing, [
    [x, y, scale],
    [1080 - x, y, [-scale, scale]],
  ]);

/**
 * The outer columns come before the inner ones, which therefore stand in front. Left and right
 * positions add up to 1080. The beam runs from 210 to 870, and the roof, 350 to each side of 540,
 * hangs 20 over both of its ends.
 */
const archway = (): string =>
  column(110, 560, 930, lacquer, 44) +
  column(970, 560, 930, lacquer, 44) +
  at(150, 540, roof(150, 54, roofTiles)) +
  at(930, 540, roof(150, 54, roofTiles)) +
  column(250, 400, 940, lacquer, 60) +
  column(830, 400, 940, lacquer, 60) +
  rect(210, 396, 660, 50, 4, vertical("#2F7C8C", "#16475A"), inked) +
  fret(226, 412, 628, 20, "#FFD873") +
  at(540, 366, roof(350, 84, roofTiles)) +
  scatter(lantern, [
    [330, 494],
    [750, 494],
  ]);

const stairs = (): string =>
  [0, 1, 2, 3, 4, 5, 6]
    .map((step) => {
      // Each step is 34 wider on both sides and 84 lower than the one before, from a half width of
      // 190 at y 1330 to 394 at y 1834. The drop equals the height of the drawn block, so the
      // steps meet without a gap.
      const [half, y] = [190 + step * 34, 1330 + step * 84];
      // The light on the upper edge fades from 0.34 on the top step to 0.07 on the seventh. With
      // more than eight steps this opacity would fall below zero.
      return (
        rect(540 - half, y, 2 * half, 84, 0, deepStone, inked) +
        rect(543 - half, y + 3, 2 * half - 6, 26, 0, "#FFDD9C", { opacity: 0.34 - step * 0.045 })
      );
    })
    .join("");

/** The beast's feet are at 540, 1000. */
export const lionShrine = (): string =>
  backdrop("#0E1634", "#4A3A6A", "#C9785A", "#16364A", "#081826") +
  grains(11, 60, [0, -100, 1080, 560], "#DFF3FF", 4, 0.7) +
  glow(540, 680, 460, 460, "#FFE9B4", 0.7) +
  circle(540, 680, 200, vertical("#FFF9E4", "#FFCF88")) +
  ridge(
    "-20 800L90 690L220 820L400 790L540 850L700 780L860 830L990 680L1100 790",
    2280,
    "#3A4468",
  ) +
  clouds(
    [
      [90, 900, 1.6],
      [420, 890, 1.2],
      [720, 900, 1.3],
      [1010, 900, 1.6],
    ],
    "#F4DCD8",
    0.8,
  ) +
  rect(-20, 1300, 1120, 980, 0, vertical("#1D4258", "#081826")) +
  rect(-20, 900, 1120, 430, 0, vertical("#8A6A66", "#35596A"), inked) +
  line(
    "M-20 970H1100M-20 1070H1100M-20 1190H1100M540 900V1330M340 900L220 1330M740 900L860 1330M140 900L-100 1330M940 900L1180 1330",
    "#16364A",
    5,
    { opacity: 0.4 },
  ) +
  rect(-20, 1330, 1120, 60, 0, deepStone, inked) +
  fret(0, 1348, 1080, 24, "#8FC0C4") +
  archway() +
  stairs() +
  ellipse(540, 1086, 350, 84, ink, { opacity: 0.35 }) +
  path("M230 1000V1060A310 76 0 0 0 850 1060V1000Z", deepStone, inked) +
  ellipse(540, 1000, 310, 76, paleStone, inked) +
  ellipse(540, 1000, 256, 58, "none", { stroke: "#F0BC4E", "stroke-width": 7 }) +
  ellipse(540, 1002, 180, 36, ink, { opacity: 0.28 }) +
  glow(540, 900, 420, 320, "#FFB25A", 0.3) +
  pair("brazier", 150, 1118, 1.1) +
  pair("pine", 60, 1760, 1.7) +
  pair("stoneLantern", 230, 1560, 1.2) +
  clouds(
    [
      [80, 1900, 2.2],
      [1000, 1940, 2.2],
    ],
    "#8FB8CC",
    0.3,
  ) +
  motes(12, [120, 420, 840, 760]);

/**
 * Two fields of grains with their own seeds: many small ones, and a few larger and warmer ones.
 * Both reach down to 1600, and the ridge is drawn after them so that it hides those behind its
 * peaks.
 */
export const lionSky = (): string =>
  backdrop("#0A1028", "#22265A", "#1D4A66", "#081826") +
  glow(540, 820, 700, 620, "#7A6AD0", 0.4) +
  grains(13, 140, [0, -100, 1080, 1700], "#DFF3FF", 4, 0.6) +
  grains(14, 30, [0, -100, 1080, 1700], "#FFE9B4", 8, 0.8) +
  ridge("-20 1480L140 1330L330 1500L560 1420L760 1510L950 1320L1100 1450", 2280, "#12304A") +
  clouds(
    [
      [70, 1480, 1.8],
      [1010, 1500, 1.8],
    ],
    "#8FB8CC",
    0.25,
  );

/**
 * Leaves 20 around the outer circle of 430, room for its outline.
 */
export const discBox: Box = [-450, -450, 900, 900];

/** A bronze mirror, on whose ring of radius 320 the nodes of a bloodline lie. */
export const bloodDisc = (): string =>
  circle(0, 0, 430, vertical("#1F5468", "#122A44"), { ...inked, "fill-opacity": 0.85 }) +
  circle(0, 0, 410, "none", { stroke: "#F0BC4E", "stroke-width": 6, opacity: 0.8 }) +
  circle(0, 0, 386, "none", {
    stroke: "#8FC0C4",
    "stroke-width": 16,
    "stroke-dasharray": "4 30",
    opacity: 0.5,
  }) +
  circle(0, 0, 320, "none", { stroke: "#E24A32", "stroke-width": 12, opacity: 0.8 }) +
  line("M0-320L277 160H-277ZM0 320L277-160H-277Z", "#F0BC4E", 4, { opacity: 0.35 }) +
  glow(0, 0, 260, 260, "#FF8B6B", 0.55) +
  circle(0, 0, 178, "none", { stroke: "#F0BC4E", "stroke-width": 5, opacity: 0.7 });

/** Stone, bronze, cloud, lamp and jade: the stuff of each stage. */
const STUFFS = [
  ["#C9D4D8", "#6A828E"],
  ["#F0B070", "#9A5424"],
  ["#A3DDF2", "#2F7CA6"],
  ["#FFEFA8", "#E08A12"],
  ["#A6E6C8", "#2A8270"],
];
/**
 * Both outlines are centred on 0, 0 and stay within 38 of it, so they fit the inner circle of 48.
 * The keys also define which kinds stageBadge accepts.
 */
const EMBLEMS = {
  blood: "M0-36C14-14 26-2 26 12A26 26 0 0 1-26 12C-26-2-14-14 0-36Z",
  talent: "M0-38L10-10L38 0L10 10L0 38L-10 10L-38 0L-10-10Z",
};

/**
 * The outer circle of 61 plus 5 for its outline.
 */
export const badgeBox: Box = [-66, -66, 132, 132];

/**
 * Stages count from 1 and the stuffs repeat after the fifth: stage 5 takes the last pair and stage
 * 6 the first again. A stage of 0 would look up index -1, find no pair and throw when it is
 * spread.
 */
export const stageBadge = (kind: keyof typeof EMBLEMS, stage: number, isChosen: boolean): string =>
  circle(0, 0, 61, isChosen ? gold : deepStone, inked) +
  circle(0, 0, 48, isChosen ? vertical("#CF3D27", "#6A1A12") : "#123247", fine) +
  path(EMBLEMS[kind], vertical(...STUFFS[(stage - 1) % STUFFS.length]!), fine);
