/** Where the teams of all towns meet: a ring of stone between three peaks, each with its own lit hall. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, deepStone, fine, gold, inked, jade, line, paleStone, roofTiles } from "../brush";
import { prop } from "../props";
import { backdrop, clouds, grains, motes, pines, scatter } from "./scenery";

/** Its middle, where a team stands. */
export const RING = { x: 540, y: 1070 } as const;

/**
 * The flanks break at set shares of the height: with top 330 and foot 1120 the left one bends at
 * 330 + 790 * 0.42, about 662. `half` is half the width at the foot, so x 540 and half 300 give
 * 240 to 840. The T after the summit mirrors the curve before it and keeps the top round. The
 * cracks go down to top + 380 whatever the height, so a peak has to be taller than that.
 */
const peak = (x: number, top: number, half: number, foot: number, colours: [string, string]) =>
  path(
    `M${x - half} ${foot}Q${x - half * 0.72} ${top + (foot - top) * 0.62} ${x - half * 0.4} ${top + (foot - top) * 0.42}` +
      `L${x - half * 0.3} ${top + 60}Q${x - half * 0.16} ${top} ${x} ${top}T${x + half * 0.3} ${top + 76}` +
      `L${x + half * 0.46} ${top + (foot - top) * 0.46}Q${x + half * 0.78} ${top + (foot - top) * 0.66} ${x + half} ${foot}Z`,
    vertical(...colours),
    inked,
  ) +
  line(
    `M${x - half * 0.12} ${top + 90}L${x - half * 0.22} ${top + 260}L${x - half * 0.06} ${top + 380}` +
      `M${x + half * 0.18} ${top + 130}L${x + half * 0.1} ${top + 300}`,
    "#0C1A24",
    6,
    { opacity: 0.25 },
  );

/**
 * Its floor is at y 0. The scene sets each hall 10 below the top of its peak, 340 against 330, so
 * that it sits in the rock and does not float above it.
 */
const hall =
  glow(0, -40, 150, 110, "#FFB25A", 0.7) +
  rect(-62, -70, 124, 72, 4, vertical("#FFE9A8", "#E8963C"), inked) +
  line("M-30-70V0M0-70V0M30-70V0", "#7E3A1C", 7) +
  path("M-96-66Q-50-84-40-122H40Q50-84 96-66Q50-58 0-58T-96-66Z", roofTiles, inked) +
  path("M-26-122H26L0-152Z", roofTiles, inked) +
  circle(0, -156, 9, gold, fine);

/**
 * The cloth hangs to the right of the pole. The scene mirrors the second banner, so that both
 * cloths point inwards to the ring.
 */
const banner = (cloth: typeof gold) =>
  rect(-7, -330, 14, 340, 6, vertical("#A96A38", "#5E341A"), fine) +
  path("M7-316H112V-150L60-182L7-150Z", cloth, inked) +
  circle(58, -244, 26, "none", { stroke: "#FFF0B8", "stroke-width": 8 }) +
  circle(0, -336, 12, gold, fine);

/**
 * The spots are not worked out from the rope: whoever bends `d` has to move them too. A lantern's
 * middle lies 16 below its spot, so the one at 300, 612 is drawn at y 628 and its top just touches
 * the rope.
 */
const lanternRope = (d: string, spots: readonly [number, number][]) =>
  line(d, "#0C1A24", 5, { opacity: 0.7 }) +
  spots
    .map(
      ([x, y]) =>
        glow(x, y + 16, 50, 50, "#FFB25A", 0.55) + ellipse(x, y + 16, 15, 18, cinnabar, fine),
    )
    .join("");

/**
 * The middle peak comes first, since the feet of the two others overlap it. The ground, from 1060
 * down, then hides all three feet at 1120 and 1160. The stone ring and its glow follow RING, but
 * banners and stone lanterns have numbers of their own.
 */
export const threePeaks = (): string =>
  backdrop("#0D2238", "#1E4A66", "#4A7E90", "#16384C", "#08151E") +
  grains(77, 70, [0, -110, 1080, 520], "#FFFFFF", 4, 0.6) +
  glow(812, 190, 300, 300, "#FFF0C4", 0.5) +
  circle(812, 190, 92, vertical("#FFFDF0", "#FFDFA4")) +
  peak(540, 330, 300, 1120, ["#3E7288", "#1F4A5E"]) +
  at(540, 340, hall) +
  peak(196, 640, 300, 1160, ["#33657A", "#183E52"]) +
  at(196, 650, hall) +
  peak(890, 660, 290, 1160, ["#33657A", "#183E52"]) +
  at(890, 670, hall) +
  lanternRope("M236 610Q400 650 492 334M588 334Q690 660 850 630", [
    [300, 612],
    [380, 566],
    [448, 462],
    [630, 462],
    [700, 570],
    [784, 624],
  ]) +
  clouds(
    [
      [40, 900, 1.6],
      [360, 860, 1.2],
      [720, 880, 1.4],
      [1040, 920, 1.7],
    ],
    "#CFE3E4",
    0.5,
  ) +
  pines([
    [44, 1040, 1.2],
    [1030, 1030, 1.1],
  ]) +
  rect(-20, 1060, 1120, 1320, 0, vertical("#2A5A70", "#143649", "#0A1C28", "#08151E"), inked) +
  ellipse(RING.x, RING.y + 74, 520, 150, ink, { opacity: 0.4 }) +
  ellipse(RING.x, RING.y + 52, 500, 142, deepStone, inked) +
  ellipse(RING.x, RING.y + 14, 486, 130, paleStone, inked) +
  ellipse(RING.x, RING.y + 14, 420, 108, "none", { stroke: "#5A93A5", "stroke-width": 8 }) +
  ellipse(RING.x, RING.y + 14, 400, 102, "none", { stroke: "#F0BC4E", "stroke-width": 5 }) +
  glow(RING.x, RING.y, 440, 150, "#FFC07A", 0.42) +
  at(74, 1130, banner(jade)) +
  at(1006, 1130, banner(cinnabar), { scale: [-1, 1] }) +
  // Behind the fighters: before them lie their names.
  scatter(prop("stoneLantern").drawing, [
    [376, 1000, 0.8],
    [704, 1000, [-0.8, 0.8]],
  ]) +
  motes(78, [160, 420, 760, 760]);
