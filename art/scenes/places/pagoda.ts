/** The pet tower: its sky, its hall, and the storeys that a list stacks up. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { darkWood, deepStone, fine, gold, inked, line, paleStone, roofTiles } from "../brush";
import { prop } from "../props";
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

/**
 * Every storey and the gate are drawn to this height, the gate's base ending exactly at y 440, so
 * they can be stacked without gaps.
 */
export const storeyBox: Box = [0, 0, 1080, 440];

/**
 * The middles of the three bays, used for the windows and for their light.
 */
const BAYS = [280, 540, 800];
/**
 * Four posts enclose the three bays, each bay's middle lying 130 from the post on either side. The
 * two lists have to change together.
 */
const POSTS = [150, 410, 670, 930];
/**
 * The tower's own paint. The brush module exports another under the same name, so importing that
 * one here would clash.
 */
const lacquer = vertical("#D2583A", "#8A2F1E");
/**
 * Floor of a storey that has light; a dark one shows stone instead.
 */
const boards = vertical("#D9A066", "#8E5A30");

/** A storey is dark until it is reached, and that of a boss has a red roof. */
const moods = {
  dark: { wall: vertical("#122A3A", "#24485C"), pane: "#2F6478", tiles: roofTiles, light: 0 },
  lit: { wall: vertical("#5A3A34", "#B9784A"), pane: "#FFDD9C", tiles: roofTiles, light: 0.55 },
  boss: {
    wall: vertical("#3A1A2A", "#8A3A34"),
    pane: "#FF9C6B",
    tiles: vertical("#E8734E", "#8A2A22"),
    light: 0.4,
  },
};
/**
 * Taken from the keys of the table, so a mood added there is accepted at once by pagodaStorey.
 */
export type StoreyMood = keyof typeof moods;

/**
 * Drawn around 0, 0 for scatter to place. The bars stop at 65 because the circle of 70 is only
 * about 65.8 deep at 24 from its middle. The rim comes last and covers their ends.
 */
const roundWindow = (pane: string): string =>
  circle(0, 0, 70, pane, { ...fine, "fill-opacity": 0.55 }) +
  line("M-24-65V65M24-65V65M-65-24H65M-65 24H65", "#3A2418", 5, { opacity: 0.6 }) +
  circle(0, 0, 70, "none", { stroke: "#C98A3A", "stroke-width": 7 });

/**
 * Shared by the gate and the storeys, and added last in both, so the beam and roof cover the tops
 * of the walls and posts.
 */
const eaves = (tiles: string): string =>
  rect(130, 84, 820, 40, 0, darkWood, inked) +
  fret(150, 98, 780, 16, "#FFD873") +
  at(540, 56, roof(452, 46, tiles)) +
  scatter(lantern, [
    [66, 136, 0.9],
    [1014, 136, 0.9],
  ]);

/** Figures stand at y 385, in the three bays. */
export function pagodaStorey(mood: StoreyMood): string {
  // A light of 0 does two jobs: it leaves out the glow in the bays and picks the stone floor.
  const { wall, pane, tiles, light } = moods[mood];
  // The floor is painted over the foot of the wall and spans y 350 to 412, so feet at 385 rest on
  // it. Posts and the front rail follow, in front of the floor.
  return (
    rect(150, 60, 780, 310, 0, wall, inked) +
    scatter(
      roundWindow(pane),
      BAYS.map((x) => [x, 224]),
    ) +
    (light ? BAYS.map((x) => glow(x, 260, 150, 150, "#FFB25A", light)).join("") : "") +
    path("M110 350H970L1052 412H28Z", light ? boards : deepStone, inked) +
    line("M280 352L250 410M540 352V410M800 352L830 410M70 382H1010", ink, 3, { opacity: 0.25 }) +
    POSTS.map((x) => column(x, 90, 368, lacquer, 34)).join("") +
    rect(24, 410, 1032, 28, 6, lacquer, inked) +
    line("M44 424H1036", "#F0BC4E", 5, { "stroke-dasharray": "26 18" }) +
    eaves(tiles)
  );
}

/** The foot of the tower. */
export const pagodaGate = (): string =>
  rect(0, 350, 1080, 90, 0, deepStone, inked) +
  rect(130, 60, 820, 296, 0, paleStone, inked) +
  line(
    "M130 180H950M130 240H950M130 300H950M250 120v60M330 180v60M220 240v60M310 300v54M830 120v60M750 180v60M860 240v60M770 300v54",
    "#3A6C80",
    4,
  ) +
  path("M420 356V250Q420 144 540 144T660 250V356Z", vertical("#FFE9B4", "#F0963A"), inked) +
  line("M470 356v-28h140v28M490 328v-28h100v28M506 300v-26h68v26", "#B4600C", 5) +
  path("M420 358H660L730 436H350Z", "#FFDD9C", { opacity: 0.35 }) +
  glow(540, 290, 230, 150, "#FFB25A", 0.4) +
  scatter(prop("lionStatue").drawing, [
    [110, 410, 0.9],
    [970, 410, [-0.9, 0.9]],
  ]) +
  eaves(roofTiles);

/**
 * The glow goes under the moon's disc, so the disc keeps a sharp edge. The clouds keep to both
 * sides, which leaves the middle open.
 */
export const pagodaSky = (): string =>
  backdrop("#081826", "#16405C", "#3B6E86", "#0E2533") +
  grains(5, 90, [0, -100, 1080, 1100], "#DFF3FF", 4, 0.7) +
  glow(960, 330, 260, 260, "#FFE9B4", 0.6) +
  circle(960, 330, 84, vertical("#FFF9E4", "#FFDF98")) +
  ridge("-20 1180L110 1020L260 1200L520 1100L800 1220L980 1040L1100 1160", 2280, "#1F4A60") +
  clouds(
    [
      [60, 560, 1.3],
      [1030, 780, 1.5],
      [40, 1240, 1.7],
      [1040, 1330, 1.6],
    ],
    "#BFDCE8",
    0.35,
  );

/** The ground floor, where the lineup gathers: its feet are at y 760. */
export const pagodaHall = (): string =>
  backdrop("#1A1420", "#6A4434", "#2A2028", "#0E2533") +
  scatter(
    roundWindow("#FFDD9C"),
    [180, 540, 900].map((x) => [x, 430, 1.5]),
  ) +
  glow(540, 520, 640, 380, "#FFB25A", 0.5) +
  rect(-20, 640, 1120, 1640, 0, vertical([0, "#B9784A"], [0.25, "#4A3030"]), inked) +
  line(
    "M-20 700H1100M-20 790H1100M-20 900H1100M540 640V1000M330 640L230 1000M750 640L850 1000M120 640L-80 1000M960 640L1160 1000",
    ink,
    4,
    { opacity: 0.25 },
  ) +
  [20, 360, 720, 1060].map((x) => column(x, 200, 654, lacquer, 52)).join("") +
  rect(-20, -120, 1120, 340, 0, vertical("#0B1420", "#3A2418"), inked) +
  fret(0, 180, 1080, 24, "#FFD873") +
  scatter(lantern, [
    [280, 268],
    [800, 268],
  ]) +
  motes(8, [40, 260, 1000, 520]);

/**
 * The card fills this box but for a margin of 4, which holds its outline. The outer plate fades
 * from light to dark and the inner one from dark to edge, so a rim stays visible between them.
 * Glow and ring share the centre 150, 170, somewhat above the middle.
 */
export const cardBox: Box = [0, 0, 300, 420];

/** The ground of a treasure, in the colours of its rarity. */
export const treasureCard = (colours: { light: string; dark: string; edge: string }): string =>
  rect(4, 4, 292, 412, 30, vertical(colours.light, colours.dark), inked) +
  rect(18, 18, 264, 384, 20, vertical(colours.dark, colours.edge), fine) +
  glow(150, 170, 130, 140, colours.light, 0.8) +
  ellipse(150, 170, 104, 104, "none", { stroke: "#FFE08A", "stroke-width": 4, opacity: 0.7 }) +
  fret(34, 32, 232, 16, "#FFE08A") +
  path("M150 2l16 16-16 16-16-16Z", gold, fine);
