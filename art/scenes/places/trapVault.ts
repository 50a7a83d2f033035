/** The room of the six-harmony boxes: a ring of stone that turns by itself, and the box on it. */
import { at, type Box, circle, ellipse, glow, ink, outline, path, rect, vertical } from "../../svg";
import { deepStone, dots, fine, flame, gold, inked, jade, line, paleStone, rod } from "../brush";
import { lands } from "../lands";
import { backdrop, column, fret, masonry, motes, scatter } from "./scenery";

/**
 * Gives the path for a ring of teeth around 0, 0, each a closed shape of its own. A count of 0
 * gives an empty string.
 */
const teeth = (count: number, radius: number, depth: number): string =>
  Array.from({ length: count }, (_, i) => {
    const turn = (i / count) * Math.PI * 2;
    // Whole numbers keep the path short; the half unit that may be lost does not show at these
    // sizes.
    const point = (more: number, r: number) =>
      `${Math.round(Math.cos(turn + more) * r)} ${Math.round(Math.sin(turn + more) * r)}`;
    // A tooth reaches this far to both sides of its middle, so it takes half of its share of the
    // circle and the gap takes the other half. For 14 teeth the share is about 0.449 and the tooth
    // about 0.224 radians.
    const half = Math.PI / count / 2;
    // The foot starts 8 inside the radius, where the disc that `cog` paints next covers it, and
    // the tip is narrowed to 0.7. With radius 150 and depth 30 the first tooth runs from 141 -16
    // over 179 -14 and 179 14 to 141 16.
    return `M${point(-half, radius - 8)}L${point(-half * 0.7, radius + depth)}L${point(half * 0.7, radius + depth)}L${point(half, radius - 8)}Z`;
  }).join("");

/** A wheel of the works behind the wall. */
const cog = (radius: number, count: number): string =>
  path(teeth(count, radius, radius * 0.2), vertical("#C98A3C", "#7A4A1E"), inked) +
  circle(0, 0, radius, vertical("#D9A04E", "#8A5622"), inked) +
  circle(0, 0, radius * 0.66, "#2A3A46", fine) +
  line(
    `M${-radius * 0.66} 0H${radius * 0.66}M0 ${-radius * 0.66}V${radius * 0.66}`,
    "#B4762E",
    radius * 0.16,
  ) +
  circle(0, 0, radius * 0.2, gold, fine);

/**
 * Its foot is at 0, 0 and its flame at -196. Set at y 1290 the flame burns at 1094, near the glow
 * that the room paints apart at 1080; move both together.
 */
const lamp =
  rod("M0 0V-170", "#8E5A34", 14) +
  path("M-46-196H46L30-156H-30Z", vertical("#D9A04E", "#8A5622"), inked) +
  flame(0, -196, 1.3);

/**
 * Nothing clips the wheels to the window, so their sizes must keep them in. The farthest, at 410,
 * 800, lies 222 from the middle and reaches 96 more: 318, short of the frame's inner edge at 372 -
 * 23 = 349. The two largest stand about 281 apart, more than their radii, 262, and less than their
 * tips, 314, so their teeth mesh.
 */
export const trapVault = (): string =>
  backdrop("#081420", "#132A3A", "#1F4356", "#16303F", "#0A1822") +
  masonry([-20, -120, 1120, 1260], [176, 92], lands.tomb.stone, [
    { x: 540, y: 720, reach: 700 },
    { x: 110, y: 900, reach: 380 },
    { x: 970, y: 900, reach: 380 },
  ]) +
  // The works behind the round window.
  circle(540, 620, 372, "#07111A", outline(ink, 12)) +
  glow(540, 640, 380, 380, "#FFB25A", 0.42) +
  at(420, 560, cog(150, 14)) +
  at(664, 700, cog(112, 11)) +
  at(640, 450, cog(72, 9)) +
  at(410, 800, cog(80, 9)) +
  circle(540, 620, 372, "none", { stroke: "#5A93A5", "stroke-width": 46 }) +
  circle(540, 620, 397, "none", outline(ink, 6)) +
  circle(540, 620, 348, "none", outline(ink, 6)) +
  dots("540 248, 862 434, 862 806, 540 992, 218 806, 218 434", 22, jade, outline(ink, 5)) +
  column(64, -120, 1180, vertical("#3A6C80", "#1B4055"), 96) +
  column(1016, -120, 1180, vertical("#3A6C80", "#1B4055"), 96) +
  fret(130, 1050, 820, 26, "#3E7F92") +
  path(
    "M-20 1110Q540 1040 1100 1110V2300H-20Z",
    vertical("#3C5A68", "#24404F", "#122834", "#0A1822"),
    inked,
  ) +
  // The ring that turns.
  ellipse(540, 1400, 470, 150, ink, { opacity: 0.5 }) +
  ellipse(540, 1378, 462, 146, deepStone, inked) +
  ellipse(540, 1340, 448, 134, paleStone, inked) +
  ellipse(540, 1334, 372, 104, "none", {
    stroke: "#2C5566",
    "stroke-width": 10,
    "stroke-dasharray": "60 22",
  }) +
  ellipse(540, 1328, 276, 72, vertical("#4DB394", "#1F6A5C"), fine) +
  glow(540, 1310, 400, 150, "#FFD98A", 0.35) +
  scatter(lamp, [
    [120, 1290, 1],
    [960, 1290, 1],
  ]) +
  glow(120, 1080, 210, 210, "#FFB25A", 0.5) +
  glow(960, 1080, 210, 210, "#FFB25A", 0.5) +
  rect(0, -120, 1080, 420, 0, vertical([0, "#050D14", 0.94], [1, "#050D14", 0])) +
  rect(
    0,
    1560,
    1080,
    720,
    0,
    vertical([0, "#06111A", 0], [0.25, "#06111A", 0.6], [1, "#06111A", 0.88]),
  ) +
  motes(31, [120, 420, 840, 900]);

export const sixBoxBox: Box = [-230, -400, 460, 420];
export const sixBoxLidBox: Box = [-250, -130, 500, 160];
/**
 * Spans -40 to 40 and -44 to 44; the lock with its outline reaches 34 + 3 = 37.
 */
export const keyholeBox: Box = [-40, -44, 80, 88];

/** Where its keyholes lie, from the upper one on, clockwise. */
export const keyholes: readonly [x: number, y: number][] = [
  [0, -262],
  [92, -212],
  [92, -112],
  [0, -62],
  [-92, -112],
  [-92, -212],
];

/**
 * The round plate and the `keyholes` list share the middle 0, -162: the first keyhole lies 100
 * above it, at -262. Move one and the other has to follow. The locks are not drawn here.
 */
export const sixBox = (): string =>
  path("M-210-310H210L186 0Q0 30-186 0Z", vertical("#D9A04E", "#A8702C", "#6A4018"), inked) +
  path("M-210-310H-150L-140 8L-186 0Z", "#7A4A1E", { opacity: 0.55 }) +
  path("M210-310H150L140 8L186 0Z", "#5A3412", { opacity: 0.55 }) +
  circle(0, -162, 142, vertical("#2F6F7A", "#163E4A"), inked) +
  circle(0, -162, 124, "none", { stroke: "#F0BC4E", "stroke-width": 6 }) +
  circle(0, -162, 34, gold, fine) +
  path("M0-186L20-150H-20Z", "#8F4B08") +
  fret(-196, -40, 60, 22, "#FFE08A") +
  fret(136, -40, 60, 22, "#FFE08A") +
  path("M-214-14H-120L-116 26H-204ZM214-14H120L116 26H204Z", gold, fine);

/** Its joint lies on the box's upper edge. */
export const sixBoxLid = (): string =>
  path("M-232 10Q-220-58-130-92Q0-122 130-92Q220-58 232 10Q0 34-232 10Z", gold, inked) +
  path("M-190-18Q-150-66-90-80", "none", {
    stroke: "#FFF8D8",
    "stroke-width": 10,
    "stroke-linecap": "round",
    opacity: 0.7,
  }) +
  path("M-34-86Q0-136 34-86Q0-66-34-86Z", vertical("#FF8B6B", "#AE2A1B"), inked);

/**
 * Both states use the same shape, and just the colours change, so a lock does not shift when it
 * opens.
 */
export const keyhole = (isOpen: boolean): string =>
  circle(
    0,
    0,
    34,
    isOpen ? vertical("#FFF3B0", "#FFC53D", "#E08A12") : "#0B2433",
    outline(ink, 6),
  ) +
  (isOpen
    ? path("M0-16A11 11 0 0 1 7 3L12 20H-12L-7 3A11 11 0 0 1 0-16Z", "#8F4B08")
    : path("M0-16A11 11 0 0 1 7 3L12 20H-12L-7 3A11 11 0 0 1 0-16Z", "#5199B4"));
