/** Where the soul lamps stand: their hall in the light of each colour, the table of the plates, the pool of the summon. */
import { at, circle, element, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { darkWood, deepStone, dots, fine, gold, inked, line, paleStone, rod } from "../brush";
import type { Ramp } from "../light";
import {
  backdrop,
  column,
  fret,
  grains,
  lantern,
  masonry,
  motes,
  scatter,
  type Spot,
} from "./scenery";

/**
 * One colour's share of the hall. The field light tints the lamp glows, the big glow in the
 * doorway and the one on the dais; glow is used once, as the middle of the doorway's gradient. The
 * wall holds five tones from dark to light and goes to masonry whole. The sky is a tuple of
 * exactly three, since soulHall spreads it into backdrop and also takes sky[1] for the top and
 * foot of the doorway.
 */
interface Tint {
  light: string;
  glow: string;
  wall: Ramp;
  sky: [string, string, string];
}

/**
 * The keys are the strings that soulHall accepts as its colour. A new colour needs an entry with
 * each of the four fields filled, its wall ordered dark to light like the others.
 */
const tints: Record<string, Tint> = {
  blue: {
    light: "#9FDCFF",
    glow: "#58AEEB",
    wall: ["#12304A", "#1D4A6A", "#3A6C90", "#6FA6C8", "#C4ECFF"],
    sky: ["#050F1C", "#12304E", "#0B1D2C"],
  },
  red: {
    light: "#FFC08A",
    glow: "#FF8A4A",
    wall: ["#2A1C2C", "#4E2A34", "#8A4638", "#D2784A", "#FFDD9C"],
    sky: ["#140A14", "#4A2028", "#1C1420"],
  },
  green: {
    light: "#C8F2B4",
    glow: "#7CCB78",
    wall: ["#102C30", "#1D4E48", "#3A7A5E", "#7CB884", "#DCF7B4"],
    sky: ["#06141A", "#174438", "#0C2226"],
  },
};

/** A small lamp as everybody leaves one here. */
const votive = (light: string): string =>
  glow(0, -16, 46, 46, light, 0.8) +
  path("M-17-2Q-15 15 0 16Q15 15 17-2Z", gold, fine) +
  path("M0-34C10-20 11-10 7-3Q0 2-7-3C-12-12-4-18 0-34Z", "#FFFDF0");

/**
 * The point x, y is the top left corner, so things standing on the board have their feet at y. The
 * pale streak is inset: on a board 256 wide it begins 14 in and stops 26 before the right end.
 */
const shelf = (x: number, y: number, width: number): string =>
  rect(x, y, width, 18, 6, darkWood, inked) +
  line(`M${x + 14} ${y + 6}h${width - 40}`, "#F0BC7A", 3, { opacity: 0.5 });

/**
 * Builds both side walls at once, the right one as a mirror image about x 540. The boards cover 24
 * to 280 and 800 to 1056, which keeps them clear of the doorway between 306 and 774. The caller
 * wraps the result in a group of half opacity, so the lamps here look fainter than their own
 * colours suggest.
 */
const shelves = (light: string): string => {
  // The tops of the boards, 140 apart. The boards and the lamps are both derived from this list,
  // so a changed height moves them together.
  const rows = [330, 470, 610, 750, 890];
  // The remainder test leaves gaps so that the rows don't look stamped, and it does so without
  // chance: the same lamps are missing on each call. In the first row (at5 0) i 2 gives 10 % 7 =
  // 3, so x 180 and its mirror 900 stay empty; the row at 610 has no gap. Four of the twenty
  // places drop out, which leaves 32 lamps over both walls. A lamp sits 18 above its board because
  // the bowl reaches 16 below the lamp's own origin, about 14 at scale 0.9.
  const spots = rows.flatMap((y, at5) =>
    [64, 122, 180, 238].flatMap((x, i): Spot[] =>
      (at5 * 3 + i * 5) % 7 === 3
        ? []
        : [
            [x, y - 18, 0.9],
            [1080 - x, y - 18, 0.9],
          ],
    ),
  );
  // Boards come first in the string and lamps after them, because later SVG elements paint over
  // earlier ones.
  return (
    rows.map((y) => shelf(24, y, 256) + shelf(800, y, 256)).join("") + scatter(votive(light), spots)
  );
};

/**
 * Stacks ellipses from the ground up, each solid one smaller and higher than the one before, so
 * that a rim of the lower one stays visible in front as a step. The order can't be changed without
 * hiding the upper steps. The gold top spans y 982 to 1074 and so carries the point 540, 1020
 * where the lamp stands; the glow is centred on that same point and must move with it.
 */
const dais = (light: string): string =>
  ellipse(540, 1120, 560, 150, ink, { opacity: 0.35 }) +
  ellipse(540, 1096, 520, 136, deepStone, inked) +
  ellipse(540, 1066, 430, 108, paleStone, inked) +
  ellipse(540, 1062, 360, 84, "none", { stroke: "#F0BC4E", "stroke-width": 6, opacity: 0.8 }) +
  ellipse(540, 1040, 210, 50, vertical("#8E5A30", "#4A2A1A"), inked) +
  ellipse(540, 1028, 204, 46, gold, fine) +
  glow(540, 1020, 330, 110, light, 0.7);

/** The lamp in use stands at 540, 1020. */
export function soulHall(colour: string): string {
  // The colour has to be a key of tints: a string without an entry yields undefined, and this
  // destructuring then throws a TypeError before anything is drawn. The field glow is renamed
  // because the function glow from the svg module is called further down in this body.
  const { light, glow: shine, wall, sky } = tints[colour];
  return (
    backdrop(...sky) +
    masonry([-20, -120, 1120, 1230], [140, 70], wall, [
      { x: 540, y: 640, reach: 620 },
      { x: 150, y: 620, reach: 330 },
      { x: 930, y: 620, reach: 330 },
    ]) +
    rect(0, -120, 1080, 420, 0, vertical([0, "#050D14", 0.92], [1, "#050D14", 0])) +
    path(
      "M306 1060V520Q306 250 540 250Q774 250 774 520V1060Z",
      vertical("#8E5A30", "#3C2214"),
      inked,
    ) +
    path(
      "M340 1060V524Q340 288 540 288Q740 288 740 524V1060Z",
      vertical(sky[1], shine, sky[1]),
      inked,
    ) +
    glow(540, 660, 300, 380, light, 0.75) +
    fret(350, 1000, 380, 22, "#F0BC4E") +
    element("g", { opacity: 0.5 }, shelves(light)) +
    line("M540-120V180", ink, 7) +
    at(540, 214, lantern, { scale: 1.2 }) +
    rect(-20, 1060, 1120, 1240, 0, vertical("#2A5266", "#122C3C", "#08151E"), inked) +
    dais(light) +
    motes(31, [120, 240, 840, 820])
  );
}

/** A heavy table from above, in the lamplight: the plate lies at 540, 740. */
export const soulTable = (): string =>
  backdrop("#0A1A26", "#1B3A4C", "#0A1822") +
  rect(-20, 190, 1120, 1500, 40, vertical("#8E5430", "#6E3E24", "#4A2818"), inked) +
  line(
    "M-20 330H1100M-20 500H1100M-20 690H1100M-20 880H1100M-20 1070H1100M-20 1220H1100M-20 1400H1100M-20 1560H1100",
    "#3C2214",
    7,
    { opacity: 0.5 },
  ) +
  line(
    "M80 260Q300 280 420 258M700 420Q840 436 1010 416M60 800Q160 786 260 806M760 1140Q900 1156 1040 1132",
    "#C98E58",
    4,
    { opacity: 0.35 },
  ) +
  circle(540, 740, 484, vertical("#A33A2C", "#6E1F1A"), inked) +
  circle(540, 740, 472, "none", { stroke: "#F0BC4E", "stroke-width": 7, opacity: 0.8 }) +
  glow(540, 700, 640, 560, "#FFDD9C", 0.36) +
  rect(
    0,
    -120,
    1080,
    420,
    0,
    vertical([0, "#050D14", 0.95], [0.75, "#050D14", 0.3], [1, "#050D14", 0]),
  ) +
  scatter(votive("#FFB25A"), [
    [70, 300, 1.7],
    [1010, 300, 1.7],
    [66, 1230, 1.7],
    [1014, 1230, 1.7],
  ]) +
  motes(33, [60, 240, 960, 900]);

/**
 * Drawn around its own origin, which lies on the rim of the hull: the paper lantern rises above it
 * and the hull hangs 22 below, with a streak of light on the water at 34. The light passed in
 * colours the glow and the streak, while the lantern's body keeps fixed colours. The lantern is
 * painted after the hull and overlaps its rim by 2, so no gap shows.
 */
const boat = (light: string): string =>
  glow(0, -12, 80, 66, light, 0.7) +
  path("M-44 0L-30 22H30L44 0Z", "#FFF6DC", fine) +
  rect(-18, -38, 36, 40, 8, vertical("#FFE9A0", "#F0913A"), fine) +
  line("M-50 34H50", light, 5, { opacity: 0.5 });

/** A dark lake under the moon, with paper boats on it. The vessel stands at 540, 1120. */
export const soulPool = (): string =>
  backdrop("#081426", "#16375A", "#2F6A84", "#1B4A60", "#0A2230", "#081722") +
  grains(41, 70, [0, -110, 1080, 640], "#EAF6F2", 5, 0.8) +
  glow(540, 430, 430, 400, "#CFF4FF", 0.6) +
  circle(540, 430, 168, vertical("#FFFFFF", "#CFEAF4"), { opacity: 0.95 }) +
  dots("474 380, 600 470", 24, "#B4D8E6", { opacity: 0.6 }) +
  path("M-20 800Q160 640 330 730T640 700T880 690T1100 760V900H-20Z", "#16384E") +
  path("M-20 850Q240 740 470 810T1100 800V920H-20Z", "#102C3E") +
  rect(-20, 880, 1120, 1420, 0, vertical("#2C6C84", "#143F56", "#081C2A")) +
  line("M440 930H640M470 970H610M410 1010H520M560 1010H690M460 1054H640", "#CFF4FF", 9, {
    opacity: 0.45,
  }) +
  line(
    "M60 960H190M860 940H1000M120 1250H260M820 1290H980M40 1420H160M900 1450H1040",
    "#7FC4D8",
    6,
    { opacity: 0.4 },
  ) +
  scatter(boat("#FFB25A"), [
    [130, 930, 0.6],
    [300, 990, 0.8],
    [930, 960, 0.7],
    [110, 1180, 1.15],
    [960, 1190, 1.1],
  ]) +
  rod("M-20 560L120 600", "#6E3E24", 16) +
  column(26, 460, 1300, vertical("#8A4A2C", "#4A2418"), 54) +
  column(1054, 460, 1300, vertical("#8A4A2C", "#4A2418"), 54) +
  at(120, 660, lantern, { scale: 1.1 }) +
  ellipse(540, 1210, 360, 96, ink, { opacity: 0.4 }) +
  ellipse(540, 1180, 330, 84, deepStone, inked) +
  ellipse(540, 1156, 280, 66, paleStone, inked) +
  ellipse(540, 1154, 230, 48, "none", { stroke: "#F0BC4E", "stroke-width": 6 }) +
  motes(35, [120, 500, 840, 760]);
