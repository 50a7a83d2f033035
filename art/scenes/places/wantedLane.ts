/** The lane behind the market, where the large notices hang across the way, and such a notice. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, darkWood, fine, gold, inked, line, paper, rod, wood } from "../brush";
import type { Ramp } from "../light";
import { put } from "./guildCorners";
import { backdrop, grains, lantern, masonry, motes, roof, scatter } from "./scenery";

/**
 * Leaves room around the notice for its outlines: the gold caps reach from 3 to 997 across and
 * from -17 to 361 down, while the box spans -8 to 1008 and -24 to 372. Enlarge it if the notice
 * grows, or its edges may be cut.
 */
export const noticeBox: Box = [-8, -24, 1016, 396];

/**
 * Runs from dark to warm and light; both walls of the lane use it, so they stay alike.
 */
const BRICKS: Ramp = ["#10202E", "#1E3A4A", "#3E4C5E", "#6E5A5A", "#B07850"];

/**
 * Only the half width varies; height and colours are fixed, so all roofs of the lane match. At 120
 * with half 330 the roof reaches 450, which is 60 beyond the wall's edge at 390.
 */
const eaves = (x: number, y: number, half: number) =>
  at(x, y, roof(half, 70, vertical("#4E8F92", "#1C5560")));

/**
 * The ground fills the gap from 390 to 690 between the walls, and the roofs follow to cover the
 * walls' upper edges. The dark veil is thinnest at 14 percent of its height, -120 + 0.14 * 2400 =
 * 216, so the tower stays clear while the lower part sinks into shade. The motes come after the
 * veil, or it would dim them.
 */
export const wantedLane = (): string =>
  backdrop("#0A1430", "#24315A", "#59456E", "#2A2A44") +
  grains(41, 46, [0, -110, 1080, 380], "#FFEBD0", 5, 0.7) +
  circle(180, 150, 66, "#FFF2C4") +
  glow(180, 150, 220, 220, "#FFE3A8", 0.45) +
  // The watch tower at the end of the lane.
  rect(470, 210, 140, 260, 0, "#3A3554", inked) +
  eaves(540, 210, 150) +
  rect(506, 250, 68, 60, 6, vertical("#FFE9A0", "#F09A1A"), fine) +
  masonry([-10, 330, 400, 1960], [124, 74], BRICKS, [{ x: 300, y: 620, reach: 620 }]) +
  masonry([690, 330, 400, 1960], [124, 74], BRICKS, [{ x: 780, y: 620, reach: 620 }]) +
  path("M390 330H690V2300H390Z", vertical("#4A4058", "#2A3346", "#101C2A")) +
  path("M390 470L560 470L690 2300H390Z", "#000000", { opacity: 0.08 }) +
  eaves(120, 330, 330) +
  eaves(960, 330, 330) +
  line("M0 420Q540 560 1080 420", "#3A2418", 8) +
  scatter(lantern, [
    [150, 462, 1],
    [360, 506, 1.1],
    [720, 506, 1.1],
    [930, 462, 1],
  ]) +
  glow(540, 560, 620, 300, "#FFB25A", 0.32) +
  rect(
    0,
    -120,
    1080,
    2400,
    0,
    vertical(
      [0, "#06101E", 0.7],
      [0.14, "#06101E", 0.1],
      [0.4, "#06101E", 0.5],
      [1, "#06101E", 0.8],
    ),
  ) +
  motes(41, [60, 420, 960, 900]);

/** A long notice on two rods, 1000 x 350: whose face it shows stands at the left. */
export function notice(isKnown: boolean): string {
  // An unknown face gets a greyed sheet; below, the same flag also greys the disc, drops the shade
  // at its foot and fades the seal.
  const sheet = isKnown ? paper : vertical("#D6CFBE", "#B5AC97");
  // The face itself is not drawn here, only its disc, centred on 196, 168 with radius 118. The
  // caps are joined with an empty string because an array put into text would gain commas.
  return (
    rect(26, 22, 948, 324, 10, ink, { opacity: 0.35 }) +
    path(
      "M34 10H966V318L940 332L900 320L850 336L790 322L700 336L610 322L500 336L400 322L300 336L210 322L120 334L60 320L34 330Z",
      sheet,
      inked,
    ) +
    path("M54 30H946V304H54Z", "none", { stroke: "#C9A46A", "stroke-width": 4 }) +
    rod("M18 0V346M982 0V346", "#7A4420", 26) +
    [18, 982].map((x) => circle(x, -2, 15, gold, fine) + circle(x, 346, 15, gold, fine)).join("") +
    // The place of the face.
    circle(196, 168, 118, isKnown ? vertical("#8E6152", "#3A2A3A") : "#4A4A52", inked) +
    circle(196, 168, 100, "none", { stroke: "#FFE08A", "stroke-width": 5, opacity: 0.7 }) +
    (isKnown ? ellipse(196, 252, 74, 16, ink, { opacity: 0.35 }) : "") +
    at(
      912,
      66,
      rect(-34, -34, 68, 68, 8, cinnabar, { opacity: isKnown ? 0.95 : 0.4 }) +
        line("M-18 -14H18M-18 2H18M0 -22V22M-16 18H16", "#FFF3D2", 6),
      { rotate: 8 },
    )
  );
}

/** The door of the labyrinth: every leaf of it opens on another door. */
export const labyrinthDoor = (): string =>
  backdrop("#0A1026", "#231E4A", "#4A2F6E", "#241C3E") +
  grains(53, 60, [0, -110, 1080, 700], "#EBD8FF", 5, 0.7) +
  masonry(
    [-10, 240, 1100, 1100],
    [138, 80],
    ["#141028", "#2A2148", "#45326A", "#7A4F86", "#C88AB0"],
    [
      { x: 540, y: 760, reach: 660 },
      { x: 60, y: 620, reach: 320 },
      { x: 1020, y: 620, reach: 320 },
    ],
  ) +
  at(540, 300, roof(520, 130, vertical("#8C6AB4", "#3C2A66"), "#241A44")) +
  // One doorway within the other.
  [0, 1, 2, 3, 4]
    .map((n) => {
      // Shrinks from 330 for the outermost door to 82 for the innermost.
      const half = 330 - n * 62;
      // The upper edge sinks by 62 a step, as much as each side moves in. The next frame takes 26
      // of that, so 36 of each leaf stays visible at the sides and above.
      const top = 400 + n * 62;
      // The foot rises by only 26 a step, from 1170 to 1066.
      const foot = 1170 - n * 26;
      // The doors brighten inwards. The exclamation mark holds because n runs from 0 to 4 and
      // there are five colours; a sixth door needs a sixth colour.
      const lit = ["#2A1E4E", "#3E2A66", "#6A3F7E", "#B4668A", "#FFC98A"][n]!;
      // The frame is 26 wider at the sides and the top but ends level with the leaf at the foot,
      // so there is no sill. Larger doors are painted first, or they would hide the smaller ones.
      return (
        rect(
          540 - half - 26,
          top - 26,
          half * 2 + 52,
          foot - top + 26,
          20,
          n % 2 ? wood : darkWood,
          inked,
        ) + rect(540 - half, top, half * 2, foot - top, 12, lit, fine)
      );
    })
    .join("") +
  glow(540, 900, 300, 340, "#FFD99A", 0.6) +
  path("M120 1170H960L1180 2300H-100Z", vertical("#5A4478", "#34284E", "#141024"), inked) +
  line(
    "M92 1260H988M52 1370H1030M300 1170L200 1560M780 1170L880 1560M540 1170V1560",
    "#1E1636",
    6,
    {
      opacity: 0.6,
    },
  ) +
  put("stoneLantern", 130, 1190, 1.3) +
  put("stoneLantern", 950, 1190, 1.3) +
  glow(130, 1100, 190, 190, "#FFB25A", 0.5) +
  glow(950, 1100, 190, 190, "#FFB25A", 0.5) +
  put("lionStatue", 276, 1230, 1) +
  put("lionStatue", 804, 1230, 1) +
  rect(0, -120, 1080, 420, 0, vertical([0, "#070A1A", 0.8], [1, "#070A1A", 0])) +
  motes(53, [80, 380, 920, 900]);
