/** The yard from which the guild's tofu goes out, and the road on which the carts run. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, cream, darkWood, dots, fine, gold, inked, line, rod, wood } from "../brush";
import { letter } from "../../things/letter";
import { put } from "./guildCorners";
import {
  backdrop,
  clouds,
  column,
  grains,
  lantern,
  motes,
  pines,
  ridge,
  roof,
  type Spot,
} from "./scenery";
import { yardStalls } from "./tofuPlaces";

/**
 * Two strands, the second 40 to the right and 10 higher. Each t mirrors the bend before it, so a
 * strand sways left, then right; the first rises 2 * 66 = 132 in all.
 */
const steam = (x: number, y: number): string =>
  line(`M${x} ${y}q-24-34 0-66t0-66M${x + 40} ${y - 10}q-22-30 0-58t0-58`, "#F4FAFA", 11, {
    opacity: 0.35,
  });

/** Blocks of tofu on a tray of bamboo. */
const tray = (x: number, y: number): string =>
  rect(x - 92, y - 8, 184, 22, 8, wood, inked) +
  [-62, -4, 54]
    .map((dx) => rect(x + dx - 24, y - 48, 50, 42, 7, vertical("#FFFFFF", "#F0E6CC"), fine))
    .join("") +
  rect(x - 54, y - 88, 50, 42, 7, vertical("#FFFFFF", "#F0E6CC"), fine) +
  rect(x + 4, y - 88, 50, 42, 7, vertical("#FFFFFF", "#F0E6CC"), fine);

/**
 * Drawn around its foot at 0, 0, so that the yard can place and shrink it. Each stone is a block
 * whose top edge lies under an ellipse at the same height, -54 and -100, which makes it look
 * round; the upper stone has to come after the lower one.
 */
const mill =
  ellipse(0, 4, 118, 32, ink, { opacity: 0.4 }) +
  rect(-84, -54, 168, 56, 10, vertical("#8AA7AE", "#4E7180"), inked) +
  ellipse(0, -54, 98, 28, vertical("#C9DBDD", "#8FAAB0"), inked) +
  rect(-62, -100, 124, 46, 10, vertical("#A9C4C9", "#5F8592"), inked) +
  ellipse(0, -100, 62, 18, vertical("#DCEAEA", "#9DB8BD"), inked) +
  rod("M50-104L128-150", "#A8703E", 11) +
  dots("-8 -100", 12, "#33505C");

/**
 * Unlike the mill, the shop is drawn straight in the yard's coordinates, even on both sides of x
 * 540. The order gives the depth: the bright opening, then steam, then the counter and the trays,
 * so that the tofu stands in front of its own steam. Roof and sign come after the columns.
 */
const shop = (): string =>
  rect(170, 380, 740, 340, 0, vertical("#D9A066", "#8E5A30"), inked) +
  line("M170 470H910M170 560H910M170 650H910", "#6E4222", 4, { opacity: 0.4 }) +
  rect(290, 440, 500, 280, 12, vertical("#FFE9B0", "#FFC060", "#D9843A"), inked) +
  glow(540, 580, 360, 260, "#FFD98A", 0.6) +
  steam(420, 560) +
  steam(620, 570) +
  rect(270, 640, 540, 84, 10, darkWood, inked) +
  tray(400, 640) +
  tray(660, 640) +
  column(214, 400, 740, vertical("#E2573C", "#9A2F1F"), 54) +
  column(866, 400, 740, vertical("#E2573C", "#9A2F1F"), 54) +
  at(540, 380, roof(410, 130, vertical("#5FB0A0", "#1F6A66"))) +
  rect(400, 372, 280, 84, 12, vertical("#7A3A22", "#4A2012"), inked) +
  rect(412, 382, 256, 64, 8, "none", { stroke: "#F0BC4E", "stroke-width": 5 }) +
  at(540, 414, letter("豆腐巷车马行", 0, 38, "#FFE9A0", "#3A160A")) +
  at(250, 474, lantern, { scale: 1.05 }) +
  at(830, 474, lantern, { scale: 1.05 }) +
  glow(250, 474, 150, 150, "#FFB25A", 0.7) +
  glow(830, 474, 150, 150, "#FFB25A", 0.7);

/**
 * With side -1 the whole banner is mirrored: the one at 40 spreads its cloth to 170, the one at
 * 1040 to 910. Its emblem is even on both sides of x 56 and so looks the same either way; written
 * words would come out reversed.
 */
const banner = (x: number, y: number, side: 1 | -1): string =>
  at(
    x,
    y,
    rod("M0 0V-300", "#8E5A34", 14) +
      circle(0, -308, 13, gold, inked) +
      path("M6-292Q70-270 130-292L108-222L130-152Q70-174 6-152Z", cinnabar, inked) +
      circle(56, -222, 32, cream, fine) +
      path("M38-232H74V-206H38Z", vertical("#FFFFFF", "#E8DCC0"), fine),
    { scale: [side, 1] },
  );

/** A square of the yard for one cart. */
const stall = (x: number, y: number): string =>
  ellipse(x, y + 10, 268, 66, ink, { opacity: 0.3 }) +
  ellipse(x, y, 258, 60, vertical("#D9BC8C", "#A88658"), inked) +
  ellipse(x, y - 3, 210, 43, "none", {
    stroke: "#FFE9B4",
    "stroke-width": 5,
    "stroke-dasharray": "26 16",
    opacity: 0.8,
  });

/**
 * The ground is painted after the pines, and its edge rises to 675 in the middle, so the trunks
 * that end at 690 stand behind it there. Pine sizes repeat after four trees: (i * 3) % 4 gives 0,
 * 3, 2, 1, hence 0.6, 0.85, about 0.77 and 0.68. The squares for the carts come from yardStalls,
 * so a stall moves or is added there and not here; they are painted over the props.
 */
export const tofuYard = (): string =>
  backdrop("#0B1E34", "#1C4860", "#C98A5A", "#E9B06A", "#2E5F60", "#12303E") +
  grains(31, 40, [0, -110, 1080, 260], "#FFF6DC", 5, 0.6) +
  clouds(
    [
      [160, 200, 1.1],
      [890, 250, 1.3],
    ],
    "#FFD9B0",
    0.4,
  ) +
  ridge("-20 470L140 380L300 450L470 350L640 440L820 340L980 430L1100 380", 700, "#3C6E78") +
  pines(Array.from({ length: 9 }, (_, i): Spot => [20 + i * 130, 690, 0.6 + ((i * 3) % 4) / 12])) +
  path(
    "M-20 690Q540 660 1100 690V2300H-20Z",
    vertical("#C29A68", "#8C6A4A", "#3C3A3C", "#14242E"),
    inked,
  ) +
  line("M60 770h130M840 800h160M120 1010h90M880 1040h130M430 1090h160", "#6E5238", 7, {
    opacity: 0.4,
  }) +
  shop() +
  at(112, 800, mill, { scale: 0.86 }) +
  put("wineJar", 978, 800, 1.05) +
  put("clayJar", 920, 826, 0.9) +
  banner(40, 1130, 1) +
  banner(1040, 1130, -1) +
  put("lanternPost", 96, 1560, 1.5) +
  put("clayJar", 980, 1240, 1.2) +
  put("wineJar", 920, 1276, 1.3) +
  put("bush", 1010, 1760, 1.4) +
  yardStalls.map(([x, y]) => stall(x, y)).join("") +
  motes(41, [100, 300, 880, 760]);

/**
 * Scatters short strokes down the road without any random numbers, so the picture is the same each
 * time.
 */
const flagstones = (): string => {
  const stones: string[] = [];
  // The remainders make the rows look uneven. Row 5 starts at 250 + 485 % 420 = 315, is 60 + 155 %
  // 50 = 65 long and lies at 560 + 330 = 890. Starts stay within 250 to 669 and lengths within 60
  // to 109, whatever the number of rows; the last row lies at 2210.
  for (let row = 0; row < 26; row++)
    stones.push(`M${250 + ((row * 97) % 420)} ${560 + row * 66}h${60 + ((row * 31) % 50)}`);
  // All strokes share one path, so colour, width and opacity are set once for the lot.
  return line(stones.join(""), "#8E6A46", 9, { opacity: 0.35 });
};

/** Out of town: a road that winds from the hills, past tea and lamps. */
export const tofuRoad = (): string =>
  backdrop("#0F2E48", "#2F6C84", "#F0B878", "#5F9C88", "#2A6460", "#0F2E38") +
  glow(760, 360, 420, 260, "#FFE0A0", 0.8) +
  circle(760, 350, 74, "#FFF4CC") +
  clouds(
    [
      [220, 230, 1.2],
      [900, 180, 1],
    ],
    "#FFE9CC",
    0.45,
  ) +
  ridge("-20 440L150 330L320 440L520 300L700 420L880 340L1100 430", 560, "#4C8C90") +
  path(
    "M-20 520Q300 470 620 510T1100 500V2300H-20Z",
    vertical("#7CBE92", "#3F8A74", "#1E5558", "#0E2E38"),
    inked,
  ) +
  path(
    "M560 500C640 590 900 640 860 760C820 880 240 860 200 1040C160 1240 900 1200 900 1420C900 1640 200 1620 240 1860C270 2050 700 2060 760 2300H1060C1000 1980 560 2020 560 1860C560 1700 1090 1700 1090 1430C1090 1130 480 1180 480 1040C480 920 1040 960 1040 750C1040 590 700 570 620 500Z",
    vertical("#F3D9A2", "#D9B07A", "#A8825A", "#5C4E48"),
    inked,
  ) +
  flagstones() +
  put("pavilion", 400, 700, 1) +
  put("tree", 980, 1000, 1.2) +
  put("lanternPost", 130, 1230, 1.2) +
  put("bamboo", 130, 1930, 1.2) +
  put("lanternPost", 980, 1330, 1) +
  put("well", 120, 1640, 1.2) +
  put("bush", 640, 940, 0.8) +
  glow(130, 1090, 160, 160, "#FFB25A", 0.5) +
  motes(43, [100, 400, 880, 1200]);
