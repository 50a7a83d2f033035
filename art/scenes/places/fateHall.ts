/** The round room under the sky where fates are drawn, and the geomancer's compass in its middle. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { deepStone, fine, gold, inked, line, paleStone } from "../brush";
import { prop } from "../props";
import { backdrop, clouds, column, fret, grains, motes, scatter } from "./scenery";

/**
 * Seven of these points stand again in fateHall's scatter as lit stars, so a star that moves here
 * has to move there. The second stroke starts anew at 560 130 to branch off.
 */
const stars =
  "M210 230L300 90L420 190L560 130L700 240M560 130L610 20M820 120L930 210L900 330L1010 380";

/**
 * Both strands are drawn about x 0, so a negative side flips the plume in place instead of moving
 * it. They rise from 1180 to about 700.
 */
const smoke = (x: number, side: 1 | -1): string =>
  at(
    x,
    1180,
    line("M0 0C-40-90 50-150 10-250S-50-380 20-470", "#DFF3FF", 20, { opacity: 0.16 }) +
      line("M6 0C-20-90 60-170 30-260S-20-400 44-480", "#DFF3FF", 9, { opacity: 0.2 }),
    { scale: [side, 1] },
  );

/** The compass lies at 540, 760. */
export const fateHall = (): string =>
  backdrop("#0B1230", "#22265A", "#2F4A78", "#0E2236", "#081826") +
  grains(31, 110, [0, -110, 1080, 760], "#DFF3FF", 4, 0.7) +
  grains(32, 26, [0, -110, 1080, 700], "#FFE9B4", 8, 0.85) +
  line(stars, "#8FC0E8", 4, { opacity: 0.6 }) +
  scatter(circle(0, 0, 9, "#FFF6D8", fine), [
    [210, 230],
    [300, 90],
    [420, 190],
    [560, 130],
    [700, 240],
    [820, 120],
    [930, 210],
  ]) +
  glow(540, 760, 620, 620, "#7A8CF0", 0.45) +
  rect(-20, 1060, 1120, 1220, 0, vertical("#35597A", "#16304A", "#081826"), inked) +
  column(56, 330, 1150, vertical("#5E7FA0", "#2A4A6A"), 74) +
  column(1024, 330, 1150, vertical("#5E7FA0", "#2A4A6A"), 74) +
  rect(-20, 290, 1120, 60, 0, vertical("#4A6E94", "#233F60"), inked) +
  fret(0, 304, 1080, 28, "#FFD873") +
  ellipse(540, 1190, 520, 128, deepStone, inked) +
  ellipse(540, 1166, 470, 108, paleStone, inked) +
  ellipse(540, 1166, 410, 88, "none", { stroke: "#F0BC4E", "stroke-width": 8 }) +
  ellipse(540, 1166, 300, 58, ink, { opacity: 0.25 }) +
  scatter(prop("brazier").drawing, [
    [120, 1250, 1.25],
    [960, 1250, [-1.25, 1.25]],
  ]) +
  smoke(250, 1) +
  smoke(830, -1) +
  clouds(
    [
      [60, 1480, 2],
      [1030, 1520, 2.2],
    ],
    "#8FB8E0",
    0.22,
  ) +
  motes(33, [140, 300, 800, 880]);

/**
 * The ring's rims and marks are measured inwards from this radius. The pool (138), the inner end
 * of the eight dividers (150) and the figures' circle (200) are fixed and do not follow it.
 */
const R = 330;
/**
 * 20 beyond the ring on each side, room for its inked edge: 700 by 700, with the turning point in
 * the middle.
 */
export const compassBox: Box = [-R - 20, -R - 20, 2 * R + 40, 2 * R + 40];

/**
 * Gives path data for evenly spaced spokes, each with its own M so that nothing joins them. As 24
 * divides 72, every third fine mark falls on a long one.
 */
const marks = (count: number, inner: number, outer: number): string =>
  Array.from({ length: count }, (_, i) => {
    const angle = (i / count) * 2 * Math.PI;
    const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
    // The cosine is negated because y grows downwards, so angle 0 points up and the count goes
    // clockwise. With 8 spokes, number 2 points to the right.
    const point = (r: number) => `${Math.round(sin * r)} ${Math.round(-cos * r)}`;
    return `M${point(inner)}L${point(outer)}`;
  }).join("");

/** The lacquered ring that turns. */
export const compassRing = (): string =>
  circle(0, 0, R, vertical("#A8452E", "#5E1A1E"), inked) +
  circle(0, 0, R - 18, "none", { stroke: "#F0BC4E", "stroke-width": 7 }) +
  line(marks(24, R - 66, R - 26), "#FFD98A", 6) +
  line(marks(72, R - 40, R - 26), "#FFD98A", 3) +
  circle(0, 0, R - 76, vertical("#2A5F78", "#123246"), inked) +
  line(marks(8, 150, R - 84), "#8FC0C4", 5) +
  Array.from({ length: 8 }, (_, i) => {
    // The half step sets each figure between two dividers: the first stands at 22.5 degrees, the
    // dividers at 0 and 45.
    const angle = ((i + 0.5) / 8) * 2 * Math.PI;
    // The three bits of i choose the bars: a set bit gives a whole bar, a clear one a broken bar.
    // For 5, binary 101, the outer two are whole and the middle one is broken, so all eight
    // figures differ.
    const bars = [0, 1, 2].map((n) =>
      (i >> n) & 1 ? `M-26 ${n * 14 - 14}H26` : `M-26 ${n * 14 - 14}H-6M6 ${n * 14 - 14}H26`,
    );
    const [x, y] = [Math.sin(angle) * 200, -Math.cos(angle) * 200];
    return at(Math.round(x), Math.round(y), line(bars.join(""), "#FFE9A0", 7), {
      rotate: Math.round((angle * 180) / Math.PI),
    });
  }).join("");

/** The pool in its middle, and the spoon that finds the way. */
export const compassPool = (): string =>
  circle(0, 0, 138, gold, inked) +
  circle(0, 0, 118, vertical("#CFF0FF", "#4F8FB8"), fine) +
  path("M-70-40Q-30-90 30-92Q-30-60-48-10Z", "#FFFFFF", { opacity: 0.4 });

/**
 * The bowl is an arc of radius 42 centred close to 0, 0 and the handle points down to 112, so a
 * turn about the origin swings the handle around the bowl.
 */
export const compassSpoon = (): string =>
  path(
    "M-30 34A42 42 0 1 1 30 34Q16 48 12 84L8 112H-8L-12 84Q-16 48-30 34Z",
    vertical("#FFEFA8", "#E08A12", "#8F4B08"),
    inked,
  ) + ellipse(0, 4, 24, 20, "#8F4B08", { opacity: 0.35 });
/**
 * The turning point is not the middle of this box: it lies 56 from the left and 56 from the top of
 * 112 by 180.
 */
export const spoonBox: Box = [-56, -56, 112, 180];

/** Three lights that the ring gives when it stops. */
export const compassLight = (): string => glow(0, 0, 460, 460, "#FFD98A", 0.8);
/**
 * The glow's full radius on every side, which reaches 110 beyond compassBox.
 */
export const lightBox: Box = [-460, -460, 920, 920];
