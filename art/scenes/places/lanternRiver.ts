/** The tournament's ground: two towns across a river from each other, and a raft in the middle of it. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { darkWood, fine, inked, line, rod, wood } from "../brush";
import { chance } from "../light";
import { backdrop, column, grains, motes, roof, scatter, type Spot } from "./scenery";

/**
 * Blue belongs to the left side and red to the right, on the raft, the bridge and the water alike.
 */
const [blue, red] = ["#6FC2F0", "#FF7A52"];

const paperLamp = (light: string, dark: string): string =>
  line("M0-40V-26", ink, 5) +
  path("M-26-26H26V26H-26Z", vertical(light, dark), fine) +
  line("M-12-26V26M12-26V26", ink, 3, { opacity: 0.4 }) +
  path("M-32-32H32V-22H-32ZM-32 22H32V32H-32Z", darkWood, fine);

/**
 * Stands on 0, 0 and rises to -height. The panes are 32 wide and sit at 0.28 of the width from the
 * middle: for a width of 150 that is 42, which leaves 10 between them. They end 78 below the
 * eaves, so a house must be taller than that.
 */
const house = (width: number, height: number, pane: string): string =>
  rect(-width / 2, -height, width, height, 0, vertical("#24485C", "#122C3C"), inked) +
  [-0.28, 0, 0.28]
    .map((part) =>
      rect(part * width - 16, -height + 34, 32, 44, 4, pane, { ...fine, opacity: 0.9 }),
    )
    .join("") +
  at(0, -height, roof(width / 2, 48, vertical("#3F8A86", "#16504E")));

/** The houses of one bank, from its edge to the water. */
const town = (pane: string, side: 1 | -1): string =>
  (
    [
      [40, 560, 200, 250],
      [210, 590, 170, 190],
      [70, 700, 220, 180],
      [250, 720, 150, 130],
    ] as const
  )
    .map(([x, y, width, height]) => at(side > 0 ? x : 1080 - x, y, house(width, height, pane)))
    .join("");

/** Little lamps that drift on the water. */
function drifting(): string {
  // A constant seed, so the lamps lie in the same places in each picture.
  const next = chance(21);
  const lamps: Spot[][] = [[], []];
  for (let lamp = 0; lamp < 26; lamp++) {
    const x = Math.round(40 + next() * 1000);
    const y = Math.round(760 + next() * 600);
    // Leaves out lamps that would lie under the raft. A lamp skipped here still uses up its turn,
    // so 26 is the upper bound and not the number drawn.
    if (Math.hypot((x - 540) / 480, (y - 1060) / 220) < 1) continue;
    // Lamps further down are nearer and so larger: about 0.55 at y 760 and 1.1 at y 1360. A lamp
    // at exactly 540 counts as red.
    lamps[x < 540 ? 0 : 1]!.push([x, y, 0.5 + (y - 700) / 1100]);
  }
  const boat = (colour: string) =>
    path("M-26 0H26L16 14H-16Z", "#E9D2A0", fine) + circle(0, -10, 11, colour, fine);
  return scatter(boat(blue), lamps[0]!) + scatter(boat(red), lamps[1]!);
}

/**
 * The glows follow all the lamps, so the light lies over the paper. They don't take up a spot's
 * scale.
 */
const bridgeLamps = (colour: string, dark: string, spots: Spot[]): string =>
  scatter(paperLamp(colour, dark), spots) +
  spots.map(([x, y]) => glow(x, y, 110, 110, colour, 0.45)).join("");

/**
 * The shadow comes first, then the side, then the deck over its upper edge. The poles end at 880,
 * while the lamps around 850 reach down to 898 at their scale of 1.5 and hide the pole tops.
 */
const raft =
  ellipse(540, 1120, 470, 170, ink, { opacity: 0.4 }) +
  path("M110 1050Q160 1220 540 1236Q920 1220 970 1050Z", vertical("#8E4E24", "#4A2812"), inked) +
  ellipse(540, 1050, 432, 150, wood, inked) +
  line(
    "M150 1010Q540 1060 930 1010M120 1060Q540 1120 960 1060M170 1116Q540 1180 910 1116",
    ink,
    4,
    {
      opacity: 0.25,
    },
  ) +
  ellipse(540, 1050, 330, 110, "none", { stroke: "#F3D9A4", "stroke-width": 8, opacity: 0.7 }) +
  line("M540 940V1160", "#F3D9A4", 8, { opacity: 0.7 }) +
  rod("M150 1040V880M930 1040V880", "#7A4A2A", 12) +
  at(150, 850, paperLamp(blue, "#2A6AA8"), { scale: 1.5 }) +
  at(930, 850, paperLamp(red, "#A8321E"), { scale: 1.5 }) +
  glow(150, 850, 190, 190, blue, 0.55) +
  glow(930, 850, 190, 190, red, 0.55);

/**
 * The order matters here. The water starts at 716 and covers what lies below it, so the towns come
 * before it and the drifting lamps after it. The raft follows the lamps and the bridge. The dark
 * veil from 1360 down comes near the end to dim all that is already drawn, and the motes stay
 * bright above it.
 */
export const lanternRiver = (): string =>
  backdrop("#081626", "#123450", "#1F5470", "#12384C", "#0A2030") +
  grains(8, 80, [0, -110, 1080, 520], "#DFF3FF", 4, 0.8) +
  glow(540, 250, 240, 240, "#FFE9B4", 0.6) +
  circle(540, 250, 74, vertical("#FFF9E4", "#FFDF98")) +
  path("M-20 520Q260 420 540 500Q820 420 1100 520V760H-20Z", "#163E54") +
  town("#8FD2FF", 1) +
  town("#FFA87A", -1) +
  rect(-20, 716, 1120, 1600, 0, vertical("#2E7490", "#1B4A62", "#0E2C3E"), inked) +
  line(
    "M60 790h160M300 830h90M760 800h200M640 770h70M40 900h70M960 920h90M80 1280h200M760 1300h220M420 1330h200",
    "#9FD8EA",
    6,
    { opacity: 0.4 },
  ) +
  path("M470 726H610L700 1380H380Z", "#FFE9B4", { opacity: 0.1 }) +
  drifting() +
  column(-6, 430, 780, vertical("#D2583A", "#8A2F1E"), 50) +
  column(1086, 430, 780, vertical("#D2583A", "#8A2F1E"), 50) +
  line("M0 440Q270 560 540 470Q810 560 1080 440", ink, 8) +
  bridgeLamps(blue, "#2A6AA8", [
    [120, 540],
    [250, 562],
    [390, 546],
  ]) +
  bridgeLamps(red, "#A8321E", [
    [690, 546],
    [830, 562],
    [960, 540],
  ]) +
  raft +
  rect(
    0,
    1360,
    1080,
    920,
    0,
    vertical([0, "#06111A", 0], [0.25, "#06111A", 0.6], [1, "#06111A", 0.85]),
  ) +
  motes(13, [60, 480, 960, 800]);
