/** Where raw stones go under the hammer: the yard with its stage and benches, and the bench for cutting. */
import { personLook } from "../../people/look";
import { personFrom } from "../../people/person";
import { posed } from "../../people/pose";
import type { Mood } from "../../people/face";
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { rawStone } from "../../things/rawStones";
import { cinnabar, darkWood, fine, gold, inked, lacquer, line, rod, shadow, wood } from "../brush";
import { backdrop, fret, grains, lantern, masonry, motes, scatter } from "./scenery";

/**
 * Shadow and figure share one origin and one scale, so the shadow grows with the figure and stays
 * beneath it. The name selects the look, and the mood is glad unless told otherwise. Figures are
 * painted in call order, so whatever should hide their lower part has to come after them, as the
 * desk does in stoneAuction.
 */
const someone = (name: string, x: number, y: number, scale: number, mood: Mood = "glad"): string =>
  at(x, y, shadow(70) + posed(personFrom("front", personLook(name), mood)), { scale });

/** The stone lies on it: its middle is the point 0, 0. */
export const table = (half: number): string =>
  path(`M${-half * 0.7} 20L${-half * 0.52} 150H${half * 0.52}L${half * 0.7} 20Z`, darkWood, inked) +
  path(`M${-half * 0.62} 70H${half * 0.62}`, "none", { stroke: "#F0BC4E", "stroke-width": 10 }) +
  ellipse(0, 16, half, 50, gold, inked) +
  ellipse(0, 2, half - 8, 46, vertical("#D2583A", "#8A2F1E"), inked) +
  ellipse(0, 0, half - 46, 32, "none", { stroke: "#FFD98A", "stroke-width": 6 });

/**
 * The point y is the top of the seat, and half is measured from the middle at 540. Seat and front
 * together are 48 high.
 */
const bench = (y: number, half: number): string =>
  rect(540 - half, y, 2 * half, 26, 8, wood, inked) +
  rect(540 - half, y + 26, 2 * half, 22, 4, vertical("#6E3E1E", "#3A2010"), fine);

/**
 * Drawn once for the left edge and mirrored for the right. A side of 1 covers x -20 to 210, and -1
 * flips the shape about 540 to cover 870 to 1100. The sign works as the x scale, so a value other
 * than these two would also stretch the cloth. The gold tie comes last because it lies across the
 * folds.
 */
const curtain = (side: number): string =>
  at(
    540,
    0,
    path("M-560-130H-330Q-350 240-430 460Q-480 640-560 700Z", lacquer, inked) +
      line("M-400-120Q-410 220-480 520M-470-120Q-480 200-530 440", "#7E1A0F", 8, { opacity: 0.5 }) +
      path("M-560 420Q-480 460-412 400L-402 440Q-470 520-560 480Z", gold, fine),
    { scale: [side, 1] },
  );

/**
 * The origin lies inside the body, 40 above its foot, and the desk top begins at -146. The gavel
 * has an origin of its own at 44, -156: its handle starts at 0, -144 in desk coordinates, on the
 * desk top, and rises to the right, where the head is painted over its end. At 168, 1010 the top
 * edge is at y 864, so it covers the lower part of the figure that stands at 930.
 */
const gavelDesk = (x: number, y: number): string =>
  at(
    x,
    y,
    path("M-96-120H96L76 40H-76Z", wood, inked) +
      rect(-112, -146, 224, 34, 10, vertical("#F0BE86", "#B0702F"), inked) +
      circle(0, -44, 34, gold, fine) +
      path("M-16-52h32v18h-32Z", cinnabar, fine) +
      at(44, -156, rod("M-44 12L20-28", "#C98A4A", 12) + rect(6, -54, 54, 34, 8, darkWood, fine)),
  );

/** The stone stands at 540, 960; the crowd sits from 1118 on. */
export const stoneAuction = (): string =>
  backdrop("#0D1830", "#2A2A4C", "#4A3348", "#1A1A2C") +
  grains(11, 40, [0, -110, 1080, 300], "#EAF6F2", 5, 0.8) +
  masonry(
    [-10, 90, 1100, 900],
    [150, 120],
    ["#1C2438", "#3A3850", "#6A4A50", "#B0764C", "#F2CC90"],
    [{ x: 540, y: 640, reach: 640 }],
  ) +
  path("M-20 130Q540-10 1100 130V40Q540-110-20 40Z", vertical("#3E8A84", "#174A52"), inked) +
  line("M-20 130Q540-10 1100 130", "#F0BC4E", 10) +
  glow(540, 700, 560, 480, "#FFD98A", 0.72) +
  circle(540, 560, 250, vertical("#3C819D", "#1C4A62"), inked) +
  circle(540, 560, 220, "none", { stroke: "#F0BC4E", "stroke-width": 9 }) +
  at(300, 880, rawStone("黑皮原石"), { scale: 0.34 }) +
  at(800, 884, rawStone("星点原石"), { scale: 0.38 }) +
  curtain(1) +
  curtain(-1) +
  scatter(lantern, [
    [250, 210, 1.15],
    [830, 210, 1.15],
  ]) +
  path("M-20 900Q540 850 1100 900V1110H-20Z", vertical("#A9673C", "#6B3E28"), inked) +
  fret(30, 1070, 1020, 28, "#F0BC4E") +
  someone("云娘", 168, 930, 1.5) +
  gavelDesk(168, 1010) +
  someone("阿九", 930, 1010, 1.35, "startled") +
  at(540, 960, shadow(230, 0, 140) + table(230)) +
  path("M-20 1104H1100V2300H-20Z", vertical("#4A3444", "#241C30", "#10121E"), inked) +
  motes(13, [140, 260, 800, 700]) +
  rect(
    0,
    1520,
    1080,
    760,
    0,
    vertical([0, "#0B1220", 0.2], [0.3, "#0B1220", 0.9], [1, "#0B1220", 1]),
  );

/**
 * The rows start at 104, 232 and 360, which leaves 128 for each head, and the first has only the
 * 104 above it. The last row ends at 408, within the height of 420. Another row or a taller bench
 * needs a taller box.
 */
export const benchesBox: Box = [0, 0, 1080, 420];

/** Three rows for the crowd of a sale, a head high each. They are not of the room: it grows with the screen. */
export const benches = (): string => bench(104, 440) + bench(232, 500) + bench(360, 500);

/**
 * The frame of cuttingBench, narrower than the scenes 1080 wide, so its coordinates are its own
 * and its middle is x 462. The background rectangle fills it exactly. The wall and the worktop
 * begin at -10 and run past the far side, which puts their inked outlines outside the frame
 * instead of along its border.
 */
export const benchBox: Box = [0, 0, 924, 820];

/** A workshop at night. The stone lies at 462, 640. */
export const cuttingBench = (): string =>
  rect(0, 0, 924, 820, 0, vertical("#1A2438", "#3A3046", "#5A3E3A")) +
  masonry(
    [-10, -10, 944, 600],
    [130, 104],
    ["#1B2436", "#38364C", "#66484C", "#AA7048", "#F0CA8E"],
    [{ x: 462, y: 320, reach: 520 }],
  ) +
  glow(462, 400, 460, 400, "#FFC878", 0.7) +
  rect(60, 150, 210, 20, 4, wood, fine) +
  at(120, 150, rawStone("白皮原石"), { scale: 0.2 }) +
  at(212, 150, rawStone("红皮原石"), { scale: 0.17 }) +
  rect(660, 170, 210, 20, 4, wood, fine) +
  at(720, 170, rawStone("流水原石"), { scale: 0.18 }) +
  at(810, 170, rawStone("带花原石"), { scale: 0.2 }) +
  line("M462-10V60", ink, 8) +
  at(462, 96, lantern, { scale: 1.1 }) +
  path("M-10 620Q462 580 934 620V830H-10Z", vertical("#D08A50", "#8A4E26", "#4E2A14"), inked) +
  line("M40 690H300M620 700H880M180 760H560", "#5E3218", 6, { opacity: 0.6 }) +
  ellipse(462, 656, 290, 62, vertical("#8E5A34", "#5E341A"), inked) +
  ellipse(462, 648, 250, 46, vertical("#3E7A72", "#1F4A4C"), fine) +
  at(130, 700, rod("M-50 0L40-14", "#B9CBD4", 12) + rod("M40-14L84-20", "#C98A4A", 16)) +
  at(800, 716, ellipse(0, 0, 56, 18, "#A9D0D8", fine) + ellipse(0, -4, 40, 10, "#E6FFFF")) +
  motes(4, [120, 120, 680, 420]);
