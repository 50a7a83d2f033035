/** The study with the great cabinet, in which collectibles stand; the dust that they come under. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { darkWood, dots, fine, gold, inked, line, rod, wood } from "../brush";
import { lands } from "../lands";
import { backdrop, column, fret, lantern, masonry, motes, scatter } from "./scenery";

/**
 * The origin is the middle of the foot and the jar rises to y -118, so placing it at y 0 sets it
 * on a shelf's upper edge. It bulges to about 48 on either side and so takes nearly 100 of the
 * shelf's 240.
 */
const jar = (light: string, dark: string): string =>
  path("M-34 0C-62-40-50-86-18-96V-118H18V-96C50-86 62-40 34 0Z", vertical(light, dark), inked) +
  line("M-40-66Q0-52 40-66", "#FFF6DC", 5, { opacity: 0.7 });

/**
 * The left edge is x and the foot stands on y 0; height counts upwards, hence the minus. The band
 * is 14 wide with 6 to spare on either side, 18 under the top: a book at -96 with height 110 has
 * it from -90 to -76 at y -92.
 */
const book = (x: number, height: number, colour: string): string =>
  rect(x, -height, 26, height, 4, colour, fine) + line(`M${x + 6} ${18 - height}h14`, "#FFE38A", 4);

/** A narrow shelf on the wall. */
const board = (things: string): string =>
  things +
  rect(-120, 0, 240, 22, 6, wood, inked) +
  path("M-96 22h26l-26 34ZM96 22h-26l26 34Z", darkWood, fine);

/**
 * Later pieces cover earlier ones, so the order runs from the wall to the motes in the air. The
 * curtain and its yellow edge repeat one curve and must be changed together; it hangs down to y
 * 240, half way from its ends at 150 to its control point at 330. Shelves, columns and lamps stand
 * in pairs whose x add up to 1080, such as 130 and 950, so moving one calls for moving the other.
 */
export const curioRoom = (): string =>
  backdrop("#141E2C", "#2C2A34", "#1A2028", "#0B141C") +
  masonry([-20, -120, 1120, 1560], [140, 70], lands.tomb.stone, [
    { x: 540, y: 320, reach: 720 },
    { x: 110, y: 900, reach: 360 },
    { x: 970, y: 900, reach: 360 },
  ]) +
  rect(-20, -120, 1120, 330, 0, vertical([0, "#050D14", 0.92], [1, "#050D14", 0])) +
  path("M-20 150Q540 330 1100 150V-120H-20Z", vertical("#4A1A22", "#8A2F2A"), inked) +
  line("M-20 150Q540 330 1100 150", "#F0BC4E", 12) +
  dots("120 204, 300 236, 780 236, 960 204", 13, gold, fine) +
  at(
    130,
    1420,
    board(
      book(-96, 110, "#2A8270") +
        book(-66, 96, "#C93824") +
        book(-36, 118, "#2A6580") +
        at(54, 0, jar("#BFE3EA", "#2B73C4")),
    ),
    { scale: 0.9 },
  ) +
  at(
    950,
    1420,
    board(
      at(-50, 0, jar("#F7A08A", "#AE2A1B")) +
        book(14, 118, "#7A43C6") +
        book(44, 100, "#E08A12") +
        book(74, 112, "#2A8270"),
    ),
    { scale: 0.9 },
  ) +
  rect(-20, 1450, 1120, 900, 0, vertical("#5E3A28", "#2E2026", "#141A22"), inked) +
  fret(0, 1466, 1080, 22, "#C98E58") +
  glow(540, 700, 620, 640, "#FFB25A", 0.34) +
  column(24, 90, 1470, vertical("#8A4A2C", "#4A2418"), 56) +
  column(1056, 90, 1470, vertical("#8A4A2C", "#4A2418"), 56) +
  glow(86, 330, 190, 190, "#FFB25A", 0.7) +
  glow(994, 330, 190, 190, "#FFB25A", 0.7) +
  scatter(lantern, [
    [86, 330, 1.1],
    [994, 330, 1.1],
  ]) +
  motes(31, [120, 260, 840, 1100]);

/**
 * The arch on top has its control point at y -40, outside the box, but the curve itself only rises
 * to 0, half way from 40 to -40. The feet end at 1076, so there is hardly any room to spare above
 * or below.
 */
export const cabinetBox: Box = [0, 0, 1040, 1080];

/** The cabinet's frame. Within it, 920 wide and high from 60, 84, lies the deck. */
export const cabinet = (): string =>
  path("M40 1040L20 1076H120L132 1040ZM1000 1040L1020 1076H920L908 1040Z", darkWood, inked) +
  path("M60 40Q540-40 980 40L1016 74H24Z", wood, inked) +
  path("M400 26Q520-8 640 26L620 52H420Z", gold, fine) +
  circle(520, 36, 13, "#E24A32", fine) +
  rect(14, 56, 1012, 992, 28, darkWood, inked) +
  rect(30, 70, 980, 962, 18, wood, fine) +
  fret(60, 1012, 920, 14, "#FFE38A") +
  rect(50, 76, 940, 932, 14, vertical("#0C1620", "#1A2430", "#33262A"), inked) +
  glow(520, 520, 430, 430, "#FFB25A", 0.28) +
  dots("32 74, 1008 74, 32 1030, 1008 1030", 12, gold, fine) +
  rod("M24 470v120M1016 470v120", "#E9B64A", 10);

/**
 * The glow is the widest part: 290 to either side of x 300, from 10 to 590, so it fades out before
 * the edge of the box.
 */
export const dustBox: Box = [0, 0, 600, 600];

/** A heap of old earth with a few leaves: something lies under it. */
export const dust = (): string =>
  glow(300, 330, 290, 250, "#C9A676", 0.5) +
  path(
    "M40 470Q20 380 110 350Q110 250 220 250Q250 170 330 200Q420 170 450 260Q540 270 530 360Q590 400 560 470Q520 540 300 540T40 470Z",
    vertical("#D9B98A", "#A07A4E", "#5E442E"),
    inked,
  ) +
  path("M110 420Q180 370 260 400T430 380Q490 390 500 430", "none", {
    stroke: "#F3E4C3",
    "stroke-width": 10,
    "stroke-linecap": "round",
    opacity: 0.5,
  }) +
  dots("150 470, 230 450, 350 480, 430 440, 300 330, 210 330, 400 320", 9, "#6E5236") +
  path("M390 230q50-50 90-20q-30 50-90 20Z", vertical("#A5DE76", "#3F7440"), fine) +
  path("M140 330q-60-20-70 20q40 30 70-20Z", vertical("#FFB84A", "#B4600C"), fine) +
  ellipse(300, 552, 230, 22, ink, { opacity: 0.25 }) +
  line("M270 290q20 30 0 60M330 270q24 30 4 70", "#FFF6DC", 6, { opacity: 0.4 });
