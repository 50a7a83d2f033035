/** The hall of the magic weapons: four lit niches, and under them a cabinet with six shelves. */
import { at, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { darkWood, fine, inked, lacquer, line, wood } from "../brush";
import { lands } from "../lands";
import { backdrop, column, fret, lantern, masonry, motes, scatter, type Spot } from "./scenery";

/** The middle of each niche, and of each shelf of the cabinet. */
export const niches: readonly Spot[] = [
  [296, 416],
  [784, 416],
  [296, 790],
  [784, 790],
];
/**
 * Runs from 135 to 945, evenly around the middle at 540. A step of 162 leaves 14 between shelves
 * that are 148 wide.
 */
export const shelves: readonly Spot[] = [0, 1, 2, 3, 4, 5].map((n) => [135 + n * 162, 1090]);

/**
 * Drawn around the spot it is placed on. The sill reaches 184 to each side, from 112 to 480 for
 * the left niches, which keeps it clear of the middle column. Two equal ellipses, 10 apart, give
 * the stand its thickness.
 */
const niche =
  path("M-168 166V-40Q-168-176 0-176T168-40V166Z", vertical("#3C6F84", "#1C4256"), inked) +
  path(
    "M-140 150V-36Q-140-148 0-148T140-36V150Z",
    vertical("#0F2A3A", "#234F62", "#7A5A4A"),
    fine,
  ) +
  line("M-154 158V-38Q-154-162 0-162T154-38V158", "#F0BC4E", 5, { opacity: 0.85 }) +
  glow(0, 10, 150, 150, "#FFB25A", 0.5) +
  ellipse(0, 136, 116, 26, "#163C4E", fine) +
  ellipse(0, 126, 116, 26, vertical("#D9A066", "#8E5A30"), fine) +
  ellipse(0, 124, 84, 15, "#FFDD9C", { opacity: 0.45 }) +
  rect(-184, 160, 368, 26, 8, darkWood, fine);

/**
 * Centred on its spot: at 1090 it spans 1016 to 1164, inside the cabinet's 990 to 1196 and above
 * the fret at 1174.
 */
const shelf =
  rect(-74, -74, 148, 148, 10, vertical("#1A1410", "#4A2E1E"), fine) +
  glow(0, 6, 74, 74, "#FFB25A", 0.32);

/**
 * The niche spots also light the masonry, so moving one moves its light with it. Both lists are
 * readonly, and the spread hands scatter a fresh array. The cabinet must come before its shelves,
 * which would otherwise vanish behind it.
 */
export const weaponHall = (): string =>
  backdrop("#0B1C28", "#17394A", "#0E2533") +
  masonry(
    [-20, -120, 1120, 1340],
    [148, 70],
    lands.tomb.stone,
    niches.map(([x, y]) => ({ x, y, reach: 420 })),
  ) +
  rect(0, -120, 1080, 420, 0, vertical([0, "#050D14", 0.92], [1, "#050D14", 0])) +
  scatter(niche, [...niches]) +
  column(40, -130, 1010, lacquer, 64) +
  column(540, -130, 1010, lacquer, 72) +
  column(1040, -130, 1010, lacquer, 64) +
  at(540, 590, lantern, { scale: 1.1 }) +
  glow(540, 620, 230, 230, "#FFB25A", 0.4) +
  rect(22, 990, 1036, 206, 18, wood, inked) +
  scatter(shelf, [...shelves]) +
  fret(36, 1174, 1008, 12, "#FFD873") +
  rect(-20, 1196, 1120, 1090, 0, vertical("#2E5F74", "#123040", "#0B1D29"), inked) +
  ellipse(540, 1220, 620, 26, ink, { opacity: 0.4 }) +
  motes(7, [80, 240, 920, 760]);
