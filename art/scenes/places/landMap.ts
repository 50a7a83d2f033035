/*
 * Builds the picture of one land as a single string of SVG, and separately a small lamp. The stops
 * come from the shared layout, the colours and plants from the grounds table, and the seed decides
 * where waves and plants fall. SVG paints in string order, so the pieces are joined from back to
 * front: sea, cliff, ground, trails, clearings, plants, rocks, boat and clouds. One list of stops
 * both places the clearings and keeps the plants away from them.
 */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { fine, flame, gold, inked, line, shadow, stone } from "../brush";
import type { Land } from "../lands";
import { chance } from "../light";
import { camp } from "../props/camp";
import { grounds } from "./chapters";
import { lampSpot, landing, landSize, rockSpots, sideLineSpots, towerSpot } from "./landLayout";
import { clouds, grains, scatter, type Spot } from "./scenery";

export const landBox: Box = [0, 0, landSize.width, landSize.height];
/**
 * Reaches 130 to each side, 270 up and 30 down from the lamp's origin, which matches the 130 and
 * 120 given to the glow around 0, -150.
 */
export const lampBox: Box = [-130, -270, 260, 300];

const coast =
  "M880 430C1060 410 1180 470 1330 490S1540 600 1570 740S1690 940 1660 1120S1700 1400 1660 1560S1560 1760 1500 1900S1260 2050 1130 2070S900 2100 760 2060S440 2080 310 1960S130 1720 120 1540S150 1300 110 1130S160 860 210 730S330 520 500 490S720 450 880 430Z";

/**
 * The main trail climbs from the landing through 900, 1630 and 950, 1350 to the tower and then the
 * lamp. These numbers repeat the layout's by hand, so a stop that is moved there needs its trail
 * redrawn here.
 */
const trails =
  "M1010 2030C1040 1900 1030 1760 900 1630S1000 1440 950 1350S860 1180 880 1060V700M1010 1990Q870 1980 740 1900T420 1870M1020 1960Q1160 1970 1290 1890M900 1630Q1040 1660 1190 1590T1220 1300Q1350 1360 1490 1300T1470 1000M950 1350Q800 1380 640 1310T330 1290Q240 1150 290 990Q430 1070 570 1010T880 1060Q1030 1090 1180 1020M380 720Q500 740 620 680Q750 760 880 740T1140 680Q1260 740 1380 720";

const taken = [...sideLineSpots, lampSpot, towerSpot, landing];

/** Places inside the coast that keep clear of every stop and of its name. */
function freeSpots(seed: number, count: number, clearance: number, scale: number): Spot[] {
  const next = chance(seed);
  const found: Spot[] = [];
  // The cap on tries ends the search when the land is too full, so the result can hold fewer than
  // count spots.
  for (let tries = 0; tries < 900 && found.length < count; tries++) {
    const [x, y] = [150 + next() * 1470, 500 + next() * 1540].map(Math.round) as [number, number];
    // A rounded box around 885, 1270 that stands in for the coast. The corner 150, 500 gives about
    // 0.95 + 0.93 and is refused.
    const isInland = Math.abs((x - 885) / 750) ** 2.7 + Math.abs((y - 1270) / 790) ** 2.7 < 1;
    // Measured from a point 20 below the stop, so there is more room under it than over it: a
    // clearance of 135 keeps 115 free above and 155 below.
    const isClear = taken.every((stop) => Math.hypot(stop.x - x, stop.y - y + 20) > clearance);
    // The gap of 70 holds within one call, as each call starts with an empty list. An accepted
    // spot draws a third number for its scale, so a change to these tests also shifts all later
    // spots of that seed.
    if (isInland && isClear && found.every(([fx, fy]) => Math.hypot(fx - x, fy - y) > 70))
      found.push([x, y, +(scale * (0.85 + next() * 0.3)).toFixed(2)]);
  }
  // From the top of the map down, so that plants nearer the viewer come later in the list.
  return found.sort((a, b) => a[1] - b[1]);
}

/** A land from above, in its sea of mist, with a clearing for each side line. */
export function landMap(land: Land, seed: number): string {
  const { soil, cliff, rim, road, large, middle, small } = grounds[land];
  const [edge, face] = road;
  const clearing =
    ellipse(0, 6, 96, 44, edge, { opacity: 0.5 }) + ellipse(0, 0, 90, 40, face, { opacity: 0.85 });
  const rock =
    path("M-84 0L-60 52L-24 36L4 74L36 38L62 50L84 0Z", cliff, inked) +
    ellipse(0, 0, 86, 36, soil[0], inked);
  const waves = line("M-40 0q20-16 40 0t40 0", "#7FC0D0", 6, { opacity: 0.45 });
  const sea = chance(seed + 5);
  // The coast is painted at several heights: the cliff 96 lower, then the ground at 0 over it,
  // which makes the land look thick. Waves that fall inside the coast vanish under it for the same
  // reason.
  return (
    rect(...landBox, 0, vertical("#0E2E48", "#1B5A78", "#2A7A90", "#123A54")) +
    grains(seed, 90, landBox, "#BFE6EE", 6, 0.35) +
    scatter(
      waves,
      Array.from({ length: 70 }, (): Spot => [Math.round(sea() * 1760), Math.round(sea() * 2700)]),
    ) +
    at(0, 110, line(coast, "#9FD8E0", 70, { opacity: 0.22 })) +
    at(0, 96, path(coast, cliff, inked)) +
    at(0, 48, line(coast, ink, 4, { opacity: 0.35, "stroke-dasharray": "90 40 30 50" })) +
    path(coast, vertical(...soil), { stroke: ink, "stroke-width": 20 }) +
    line(coast, rim, 9) +
    grains(seed + 1, 150, [260, 600, 1250, 1300], rim, 10, 0.3) +
    line(trails, edge, 46, { opacity: 0.5 }) +
    line(trails, face, 34, { opacity: 0.8 }) +
    scatter(
      clearing,
      taken.map(({ x, y }): Spot => [x, y]),
    ) +
    scatter(small.draw(), freeSpots(seed + 2, 26, 135, 0.5)) +
    scatter(middle.draw(), freeSpots(seed + 3, 12, 155, 0.52)) +
    scatter(large.draw(), freeSpots(seed + 4, 34, 165, 0.6)) +
    scatter(
      rock,
      rockSpots.map(({ x, y }): Spot => [x, y]),
    ) +
    at(landing.x, 2220, camp.boat.draw(), { scale: 0.8 }) +
    clouds(
      [
        [420, 330, 1.6],
        [1300, 290, 1.9],
        [40, 820, 1.2],
        [1740, 1420, 1.2],
        [220, 2440, 2],
        [1480, 2480, 2.2],
      ],
      "#E4F4F6",
      0.7,
    )
  );
}

/** The lamp that burns under a land, or waits to. */
export function everLamp(isLit: boolean): string {
  const bronze = isLit ? gold : stone;
  return (
    (isLit ? glow(0, -150, 130, 120, "#FFB25A", 0.95) : "") +
    shadow(70) +
    path("M-62 6L-48-20H48L62 6Z", stone, inked) +
    path("M-30-20Q-10-34-12-86H12Q10-34 30-20Z", bronze, inked) +
    circle(0, -58, 18, bronze, fine) +
    path(
      "M-72-128Q-60-82 0-80T72-128Q40-112 30-120Q14-104 0-118Q-14-104-30-120Q-40-112-72-128Z",
      bronze,
      inked,
    ) +
    (isLit
      ? flame(0, -120, 2)
      : line("M0-120v-18", ink, 7) + line("M2-146q18-18 0-34t4-34", "#CFE3E4", 6, { opacity: 0.6 }))
  );
}
