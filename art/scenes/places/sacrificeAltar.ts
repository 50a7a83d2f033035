/*
 * Draws a cave by night, open to the moon through a hole in its roof, with a round dais below.
 * Everything is one string of shapes from back to front: the rock covers the sky, and the hole is
 * then painted on the rock with a sky and a moon of its own. Roots, a rope with charms and two
 * shelves of candles follow, then the dais, which covers what lies behind it. The last candles
 * come after the dais because they stand on the floor around it. One candle drawing serves shelves
 * and floor, and differs only in its height.
 */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, dots, fine, gold, inked, line } from "../brush";
import { backdrop, clouds, grains, motes, scatter } from "./scenery";

const rock = vertical("#3B5C7A", "#23405C", "#132B40");
/**
 * Shared by the shelves and the lower step of the dais, so both change together.
 */
const slab = vertical("#7E9CB4", "#3D5D78");
const wax = vertical("#FFF6E0", "#F2D2A4", "#D49A6A");

/** A burning candle on 0, 0; its wax is `height` high. */
const candle = (height: number): string =>
  glow(0, -height - 34, 120, 130, "#FFB25A", 0.75) +
  path(
    `M-22 0V${-height}Q-14 ${-height - 10} 0 ${-height - 4}Q14 ${-height - 12} 22 ${-height}V0Q0 12-22 0Z`,
    wax,
    fine,
  ) +
  path(`M-22 ${-height}Q-30 ${-height + 34}-16 ${-height + 40}V${-height}Z`, "#FFF6E0", fine) +
  path(
    `M0 ${-height - 66}C24 ${-height - 34} 18 ${-height - 12} 0 ${-height - 8}C-18 ${-height - 12}-24 ${-height - 34} 0 ${-height - 66}Z`,
    vertical("#FFE27C", "#F5902A"),
    fine,
  );

/** The hole in the roof, with the moon right above the altar. */
const opening = (): string =>
  glow(540, 500, 620, 600, "#9ED4FF", 0.4) +
  path(
    "M170 560Q150 300 330 190Q540 80 750 190Q930 300 910 560Q930 800 760 900Q540 980 320 900Q150 800 170 560Z",
    vertical("#10284E", "#24507C", "#4D83A6"),
    inked,
  ) +
  grains(7, 60, [210, 190, 660, 560], "#EAF6F2", 5, 0.8) +
  glow(540, 480, 330, 330, "#FFF2C8", 0.7) +
  circle(540, 480, 172, vertical("#FFFCEC", "#FFE3A0")) +
  dots("470 430, 610 470, 520 560", 26, "#EFD295", { opacity: 0.45 }) +
  clouds(
    [
      [300, 640, 1.1],
      [780, 700, 1.3],
    ],
    "#CFE8F0",
    0.35,
  );

/** Roots that have come down through the roof to look. */
const roots = (): string =>
  [
    "M-20 240Q160 330 150 560Q142 760 40 900",
    "M-20 90Q260 170 262 380Q262 520 196 620",
    "M1100 200Q930 300 934 540Q940 760 1050 920",
    "M1100 60Q830 160 822 350Q818 480 890 600",
  ]
    .map(
      (way, n) =>
        line(way, ink, n % 2 ? 40 : 58) + line(way, n % 2 ? "#4C3A44" : "#5A444A", n % 2 ? 26 : 44),
    )
    .join("");

/**
 * It begins 6 above its own 0, so that it hangs from the rope. At x 396 the rope is at about y
 * 307, and the charm set at 312 with a scale of 0.9 starts at 312 - 5.4 = 306.6. If the rope's
 * curve changes, the four spots must follow it.
 */
const charm =
  path("M-20-6H20V84L0 70L-20 84Z", "#FFE9B0", fine) +
  line("M-8 8H8M0 8V46M-10 28H10", "#E24A32", 6);

/**
 * `x` is the middle of the shelf and `y` its upper edge. The candles stand 78 apart, starting at x
 * - 78, so three heights fill it evenly; a fourth would stand at x + 156, beyond the end at x +
 * 130. Their feet are 4 below the edge, on the face of the stone.
 */
const shelf = (x: number, y: number, heights: readonly number[]): string =>
  path(`M${x - 130} ${y}H${x + 130}L${x + 100} ${y + 54}H${x - 100}Z`, slab, inked) +
  heights.map((height, n) => at(x - 78 + n * 78, y + 4, candle(height))).join("");

/**
 * Two round steps, each made of a side wall and then the ellipse of its top, which covers the
 * wall's upper edge. Both must share middle and radii: the lower top is 480 by 144 around 540,
 * 1352, and its wall runs from x 60 to 1020 and is 58 high. A change to one ellipse therefore
 * needs the same change in the arcs before it.
 */
const dais = (): string =>
  path("M-20 1270Q540 1130 1100 1270V2300H-20Z", vertical("#2C4C6A", "#14304A", "#081A25"), inked) +
  ellipse(540, 1430, 500, 150, ink, { opacity: 0.4 }) +
  path("M60 1352A480 144 0 0 0 1020 1352V1410A480 144 0 0 1 60 1410Z", "#1A3650", inked) +
  ellipse(540, 1352, 480, 144, slab, inked) +
  path("M176 1290A364 108 0 0 0 904 1290V1344A364 108 0 0 1 176 1344Z", "#24455F", inked) +
  ellipse(540, 1290, 364, 108, vertical("#8FB0C6", "#4A6C88"), inked) +
  ellipse(540, 1290, 290, 84, "none", { stroke: "#F0BC4E", "stroke-width": 8 }) +
  ellipse(540, 1290, 220, 62, "#1C3A56", fine) +
  Array.from({ length: 12 }, (_, n) => {
    // Thirty degrees for each stud. The radii 256 and 73 are flattened like the steps and lie
    // between the dark middle, 220 by 62, and the golden line, 290 by 84.
    const turn = (n * Math.PI) / 6;
    // The remainder is 0 for studs 0, 3, 6 and 9, which become red: right, front, left and back.
    // Stud 3, for example, is at 540, 1363. The other eight are gold.
    return circle(
      540 + 256 * Math.cos(turn),
      1290 + 73 * Math.sin(turn),
      9,
      n % 3 ? gold : cinnabar,
      fine,
    );
  }).join("") +
  glow(540, 1270, 420, 150, "#FFB25A", 0.55);

/** The hollow below the moon where candles call lingbao. The altar stands at 540, 1300. */
export const sacrificeAltar = (): string =>
  backdrop("#0A1830", "#142C4A", "#1D4058", "#2A5468", "#0E2436") +
  rect(-20, -140, 1120, 1500, 0, rock) +
  opening() +
  roots() +
  line("M120 250Q540 380 960 250", ink, 12) +
  line("M120 250Q540 380 960 250", "#E8C07A", 5) +
  scatter(charm, [
    [250, 290, [1, 1]],
    [396, 312, [0.9, 0.9]],
    [684, 312, [0.9, 0.9]],
    [830, 290, [1, 1]],
  ]) +
  shelf(110, 1010, [92, 150, 70]) +
  shelf(970, 1010, [70, 130, 96]) +
  dais() +
  [
    [96, 1390, 96],
    [210, 1466, 130],
    [870, 1466, 120],
    [984, 1390, 100],
  ]
    .map(([x, y, height]) => at(x, y, candle(height)))
    .join("") +
  motes(9, [120, 720, 840, 700]);
