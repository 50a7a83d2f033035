/** The vault under the old town in which raw stones are opened before everybody. */
import type { Mood } from "../../people/face";
import { personLook } from "../../people/look";
import { personFrom } from "../../people/person";
import { posed } from "../../people/pose";
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { rawStone } from "../../things/rawStones";
import { cinnabar, darkWood, fine, gold, inked, line, rod, shadow, wood } from "../brush";
import { backdrop, fret, lantern, masonry, motes, scatter } from "./scenery";
import { table } from "./stoneAuction";

/**
 * The same composition as the helper of this name in stoneAuction, except that the mood has to be
 * given. Shadow and figure are scaled together around the point x, y.
 */
const someone = (name: string, x: number, y: number, scale: number, mood: Mood): string =>
  at(x, y, shadow(70) + posed(personFrom("front", personLook(name), mood)), { scale });

/**
 * Centred on x, with a shaft 92 wide. At 24 and 1056 it is cut by the picture's sides and shows
 * only its inner part. It has to be painted after the shelves, because it covers their outer ends:
 * the left shelf starts at 62 while the shaft reaches to 70. The foot is drawn last to hide the
 * end of the shaft at 920, and the floor, which stoneHall paints later, covers the lowest part of
 * the foot.
 */
const pillar = (x: number): string =>
  rect(x - 46, 60, 92, 860, 12, vertical("#8A3A2C", "#C9573C", "#5A2018"), inked) +
  rect(x - 62, 40, 124, 56, 10, gold, inked) +
  fret(x - 44, 190, 88, 26, "#F0BC4E") +
  fret(x - 44, 740, 88, 26, "#F0BC4E") +
  path(
    `M${x - 66} 930L${x - 50} 860H${x + 50}L${x + 66} 930Z`,
    vertical("#6F8FA0", "#2C4858"),
    inked,
  );

/** Stones that wait for their turn, and look forward to it more or less. */
const shelf = (x: number, y: number, names: string[]): string =>
  names.map((name, n) => at(x - 72 + n * 72, y, rawStone(name), { scale: 0.17 })).join("") +
  rect(x - 122, y, 244, 20, 5, wood, inked) +
  path(`M${x - 96} ${y + 20}v24l26-24ZM${x + 96} ${y + 20}v24l-26-24Z`, darkWood, fine);

/** A round gate behind the table: a lotus of jade, and lamplight through it. */
const moonGate = (): string =>
  circle(540, 560, 286, vertical("#4A6F80", "#1B3A4C"), inked) +
  circle(540, 560, 246, vertical("#FFE3A0", "#E89A48", "#7A3F34"), inked) +
  glow(540, 560, 300, 300, "#FFF0B8", 0.8) +
  [-70, -40, -14, 14, 40, 70]
    .map((turn) =>
      at(540, 742, path("M0 0Q-62-96 0-214Q62-96 0 0Z", vertical("#C8F2DC", "#3F9E84"), fine), {
        rotate: turn,
      }),
    )
    .join("") +
  at(540, 742, path("M0 0Q-58-110 0-240Q58-110 0 0Z", vertical("#E6FFF2", "#5DBE9E"), inked)) +
  circle(540, 560, 264, "none", { stroke: "#F0BC4E", "stroke-width": 8 });

/**
 * The origin lies inside the base, which spans -30 to 40. The wheel is painted after the base and
 * dips 26 into it, so it seems to stand in front; the crank starts at the wheel's rim at 62, -66.
 * At 770, 1010 the base begins at x 686, while the table's edge reaches 770, so the table, painted
 * later, overlaps it and appears nearer.
 */
const whetstone = (x: number, y: number): string =>
  at(
    x,
    y,
    rect(-84, -30, 168, 70, 10, darkWood, inked) +
      circle(0, -66, 62, vertical("#C9D6DA", "#6F8792"), inked) +
      circle(0, -66, 18, gold, fine) +
      rod("M62-66L98-96", "#C98A4A", 14),
  );

/** The stone stands at 540, 960; the crowd sits from 1118 on. */
export const stoneHall = (): string =>
  backdrop("#0B1A26", "#1E3346", "#3A3A50", "#121E2C") +
  masonry(
    [-10, -120, 1100, 1100],
    [150, 120],
    ["#142A38", "#27425A", "#5C5A68", "#A8785A", "#F2CC90"],
    [{ x: 540, y: 560, reach: 620 }],
  ) +
  path("M-20 60Q540-230 1100 60V-140H-20Z", vertical("#12202E", "#2A4258"), inked) +
  line("M-20 60Q540-230 1100 60", "#F0BC4E", 10) +
  moonGate() +
  shelf(184, 420, ["黄皮原石", "白皮原石", "歪头原石"]) +
  shelf(184, 610, ["打呼原石", "红皮原石", "黑皮原石"]) +
  shelf(896, 420, ["带花原石", "流水原石", "星点原石"]) +
  shelf(896, 610, ["老泥原石", "白皮原石", "黄皮原石"]) +
  pillar(24) +
  pillar(1056) +
  scatter(lantern, [
    [330, 150, 1.1],
    [750, 150, 1.1],
  ]) +
  path("M-20 900Q540 850 1100 900V1110H-20Z", vertical("#5F8496", "#2C4A5C"), inked) +
  fret(30, 1070, 1020, 28, "#F0BC4E") +
  someone("铁心", 900, 990, 1.42, "glad") +
  whetstone(770, 1010) +
  someone("阿九", 176, 1000, 1.38, "startled") +
  at(540, 960, shadow(230, 0, 140) + table(230)) +
  path("M-20 1104H1100V2300H-20Z", vertical("#2E4252", "#1A2634", "#10161E"), inked) +
  motes(17, [140, 260, 800, 700]) +
  rect(
    0,
    1520,
    1080,
    760,
    0,
    vertical([0, "#08131C", 0.2], [0.3, "#08131C", 0.9], [1, "#08131C", 1]),
  );

/**
 * The right border at x 600 is the line where the two halves meet. The round seal of stoneCurtain
 * is centred on it with a radius of 150, so this box holds just its left half, from 450 on, and a
 * mirrored copy placed beside it completes the circle. The folds run from y -10 to 1410 so that
 * their ends fall outside the height of 1400. A change of width has to move the seal and the gold
 * edge at 566 to 600 as well.
 */
export const curtainBox: Box = [0, 0, 600, 1400];

/** The left half of the curtain that falls between two parts of a bout. */
export const stoneCurtain = (): string =>
  rect(0, 0, 600, 1400, 0, vertical("#7A1E12", "#B23A26", "#C9482E", "#8A2418")) +
  [60, 170, 290, 400, 500]
    .map((x) => line(`M${x}-10Q${x + 26} 700 ${x - 8} 1410`, "#6E170C", 16, { opacity: 0.45 }))
    .join("") +
  [110, 230, 345, 452]
    .map((x) => line(`M${x}-10Q${x + 20} 700 ${x} 1410`, "#FF9C7E", 9, { opacity: 0.28 }))
    .join("") +
  fret(0, 1296, 556, 46, "#F0BC4E") +
  rect(0, 1366, 600, 34, 0, gold, fine) +
  rect(566, 0, 34, 1400, 0, gold, fine) +
  circle(600, 860, 150, gold, inked) +
  circle(600, 860, 112, cinnabar, fine) +
  ellipse(600, 860, 60, 60, gold, { stroke: ink, "stroke-width": 6 });
