/*
 * Draws a walled yard by moonlight and, separately, the stone on which one animal stands. The yard
 * is a single string of shapes put together from back to front: sky, moon and ridge, then the wall
 * with its round opening, then the floor, and at the end lanterns, plants and motes. That order
 * carries the picture, since the hills and the moon show only where the wall leaves its hole, and
 * the floor has to cover the wall's lower edge. The stand is drawn around 0, 0 and knows nothing
 * of the yard, so the caller places it. Without a ring it falls back to plain dark stone.
 */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { deepStone, fine, inked, line, paleStone, rod, roofTiles } from "../brush";
import {
  backdrop,
  clouds,
  column,
  fret,
  grains,
  lantern,
  motes,
  ridge,
  roof,
  scatter,
} from "./scenery";

const lacquer = vertical("#D2583A", "#8A2F1E");
const leaves = vertical("#5FB08A", "#1F5A4A");

/**
 * Two stalks that share a foot near 0, 0. The leaves reach 150 to the right but only 100 to the
 * left, so the yard mirrors the copy at x 1056 with [-1, 1]; both plants then lean inwards.
 */
const bamboo =
  rod("M0 0V-330M44 0Q50-150 66-270", "#3F8F6A", 12) +
  line("M-9-90h18M-9-190h18M-9-280h18M38-80h18M46-170h18", ink, 4) +
  path(
    "M0-280Q40-340 104-330Q60-290 0-280ZM0-190Q-44-250-100-236Q-58-196 0-190ZM56-190Q100-236 150-216Q108-184 56-190ZM0-330Q-14-384 20-420Q26-372 0-330Z",
    leaves,
    fine,
  );

/**
 * Its foot lies flat on y 0, so the copies at 0.55 shrink towards the ground and do not float.
 */
const bush = path("M-90 0Q-104-52-52-58Q-36-104 12-84Q64-100 74-52Q112-40 94 0Z", leaves, inked);

/** The wall with its moon gate, through which the hills show. */
const wall = (): string =>
  path(
    "M-20 330H1100V520H636A120 120 0 1 0 444 520H-20Z",
    vertical("#3C5F78", "#7C7F86", "#B79A7C"),
    inked,
  ) +
  line("M444 520A120 120 0 1 1 636 520", "#F0BC4E", 8) +
  [250, 830]
    .map(
      (x) =>
        rect(x - 62, 384, 124, 84, 16, "#16364A", fine) + fret(x - 50, 438, 100, 22, "#F0BC4E"),
    )
    .join("") +
  at(70, 318, roof(330, 56, roofTiles)) +
  at(1010, 318, roof(330, 56, roofTiles)) +
  column(392, 280, 526, lacquer, 36) +
  column(688, 280, 526, lacquer, 36) +
  at(540, 274, roof(230, 74, roofTiles));

/**
 * The long joints spread from the middle in one proportion: those that start 160, 320 and 480 from
 * x 540 at y 520 end 350, 700 and 1050 from it at y 1400. The gaps between the cross joints grow
 * by 40 each time, 100, 140, 180 and 220. Together they make the floor lie flat, so a joint moved
 * alone would bend it. The last colour stop, 0.5, is half of the height of 1760, which is y 1400,
 * just where the long joints end.
 */
const paving = (): string =>
  rect(
    -20,
    520,
    1120,
    1760,
    0,
    vertical([0, "#2A5468"], [0.25, "#35596A"], [0.5, "#123040"]),
    inked,
  ) +
  line(
    "M-20 590H1100M-20 690H1100M-20 830H1100M-20 1010H1100M-20 1230H1100M540 520V1400M380 520L190 1400M700 520L890 1400M220 520L-160 1400M860 520L1240 1400M60 520L-510 1400M1020 520L1590 1400",
    "#16364A",
    5,
    { opacity: 0.55 },
  ) +
  ellipse(540, 900, 500, 290, "#FFDD9C", { opacity: 0.07 }) +
  ellipse(540, 900, 500, 290, "none", { stroke: "#F0BC4E", "stroke-width": 5, opacity: 0.4 }) +
  glow(540, 860, 620, 400, "#FFB25A", 0.34);

/** The yard in which the lineup stands. Its floor is free from y 600 to 1200. */
export const petGarden = (): string =>
  backdrop("#081826", "#1D4A66", "#1D4A66", "#0E2533") +
  grains(3, 36, [0, -100, 1080, 360], "#DFF3FF", 4, 0.7) +
  clouds(
    [
      [150, 230, 0.9],
      [900, 200, 1.1],
    ],
    "#8FB8CC",
    0.22,
  ) +
  glow(540, 420, 260, 260, "#FFE9B4", 0.7) +
  circle(540, 420, 62, vertical("#FFF9E4", "#FFDF98")) +
  ridge("-20 480L430 490L490 456L550 492L600 466L660 494L1100 480", 540, "#1F5468") +
  wall() +
  paving() +
  glow(330, 380, 130, 130, "#FFB25A", 0.6) +
  glow(750, 380, 130, 130, "#FFB25A", 0.6) +
  scatter(lantern, [
    [336, 372],
    [744, 372],
  ]) +
  scatter(bamboo, [
    [24, 560],
    [1056, 560, [-1, 1]],
  ]) +
  scatter(bush, [
    [50, 584],
    [1030, 584, [-1, 1]],
    [190, 548, 0.55],
    [890, 548, 0.55],
  ]) +
  motes(7, [60, 420, 960, 700]);

/** What a member of the lineup stands on, around 0, 0: stone, with a ring of its quality's colour. */
export const petStand = (ring?: { light: string; dark: string }): string =>
  ellipse(0, 24, 126, 38, ink, { opacity: 0.35 }) +
  path("M-116 0V16A116 36 0 0 0 116 16V0Z", deepStone, inked) +
  ellipse(0, 0, 116, 36, ring ? vertical(ring.light, ring.dark) : deepStone, inked) +
  ellipse(0, -1, 92, 26, ring ? paleStone : "#1C4257", fine) +
  ellipse(0, 0, 62, 16, ink, { opacity: ring ? 0.28 : 0 });
