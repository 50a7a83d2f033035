/** A court that has half fallen down. Whoever carries a stone away props up a wall for it. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cream, deepStone, dots, fine, inked, jade, line, paleStone, rod, wood } from "../brush";
import { put } from "./guildCorners";
import { backdrop, clouds, column, fret, grains, motes, pines, ridge, roof } from "./scenery";

/** A wall that somebody has propped up; its foot at 0. */
const propped =
  path("M-150 0V-250L-96-276L-60-232L-8-262L30-196L78-208L110-130L150-120V0Z", deepStone, inked) +
  line("M-150-70H150M-150-140H104M-150-206H20M-90-140V-70M10-140V-70M-50-206V-140", "#173E50", 7) +
  path("M-150-250L-96-276L-60-232L-8-262L30-196", "none", {
    stroke: "#7FC4A8",
    "stroke-width": 14,
    "stroke-linejoin": "round",
  }) +
  rod("M214 6L96-150", "#D9945A", 18);

/**
 * Two stones with a third across them. The lower ones are 52 and 44 high and the upper one starts
 * at -54, so a change of one height opens a gap or makes them overlap. The moss sits on top at
 * -104.
 */
const blocks =
  path("M-70 0V-52H10V0Z", paleStone, inked) +
  path("M18 0V-44H84V0Z", deepStone, inked) +
  path("M-34-54V-102H46V-54Z", paleStone, inked) +
  path("M-20-104Q-6-130 12-116Q34-132 38-104Z", jade, fine);

/** "Thank you", pinned where the stone was. */
const slip =
  path("M-34-44H34V40H-34Z", cream, fine) + line("M-20-22H20M-20-4H20M-20 14H6", "#86694A", 5);

/**
 * Painted from the sky to the foreground. The roof spans 220 to either side of x 420, so it covers
 * the columns at 330 and 540 and leaves bare the one at 760, which starts 130 lower. The cross
 * joints end on the slanting sides of the path: at y 960 these have moved out by 60 * 416 / 1390,
 * about 18, hence 232 and 848. The right wall is mirrored by -0.8, so that both props stand
 * towards the middle. The two dark layers follow the court, because they dim everything in it at
 * the top and the bottom.
 */
export const ruinCourt = (): string =>
  backdrop("#0C2238", "#24546A", "#5E8F92", "#E8B878", "#FFDD9C", "#2E6B5C") +
  grains(23, 46, [0, -100, 1080, 420], "#FFF6DC", 5, 0.6) +
  circle(250, 330, 88, "#FFF2C4") +
  glow(250, 330, 260, 260, "#FFE3A8", 0.5) +
  clouds(
    [
      [760, 240, 1.2],
      [980, 420, 0.9],
    ],
    "#FFE9C8",
    0.55,
  ) +
  ridge("-20 640L180 470L360 620L560 480L740 630L930 500L1100 600", 820, "#4A8088") +
  pines([
    [60, 800, 0.9],
    [1010, 806, 1],
    [930, 800, 0.7],
  ]) +
  // The hall has lost one half of its roof.
  column(330, 560, 890, paleStone, 56) +
  column(540, 560, 890, paleStone, 56) +
  column(760, 690, 890, paleStone, 56) +
  at(420, 560, roof(220, 110, vertical("#5FB0A0", "#1F6A66"))) +
  path("M636 552L700 600L676 640L720 676L700 700H636Z", wood, inked) +
  fret(314, 584, 320, 22, "#FFD873") +
  path("M-20 860Q540 800 1100 870V2300H-20Z", vertical("#8FC4A0", "#4C9480", "#1E5658"), inked) +
  path("M250 900H830L1246 2290H-166Z", vertical("#C9D8CC", "#7FA6A0", "#3A6C70"), inked) +
  line(
    "M232 960H848M206 1040H876M170 1150H910M126 1300H956M440 900L380 1500M640 900L700 1500M540 900V1500",
    "#2C5A60",
    7,
    { opacity: 0.6 },
  ) +
  at(170, 1010, propped, { scale: 0.9 }) +
  at(920, 1040, propped, { scale: [-0.8, 0.8] }) +
  put("brokenPillar", 860, 1290, 1.5) +
  put("soldierStatue", 435, 960, 1) +
  at(560, 1030, blocks, { scale: 0.9 }) +
  at(676, 1170, blocks, { scale: 0.7 }) +
  at(420, 1190, slip, { rotate: -8 }) +
  ellipse(540, 1240, 190, 60, ink, { opacity: 0.2 }) +
  dots("330 1110, 372 1128, 800 1098", 10, jade, fine) +
  rect(0, -120, 1080, 420, 0, vertical([0, "#06141F", 0.8], [1, "#06141F", 0])) +
  rect(
    0,
    1150,
    1080,
    1130,
    0,
    vertical([0, "#0A2430", 0], [0.25, "#0A2430", 0.5], [1, "#06111A", 0.86]),
  ) +
  motes(23, [60, 420, 960, 860]);
