/** Where one sits down and breathes: a terrace over the clouds, a waterfall, a pine and an incense bowl. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { deepStone, fine, inked, line, paleStone } from "../brush";
import { prop } from "../props";
import { backdrop, clouds, grains, motes, pines, ridge, scatter } from "./scenery";

/**
 * Fits between the two ridges of stillTerrace and has to be painted between them. Its upper edge
 * at y 330 lies just below the crest of the far ridge, and its foot at 1010 vanishes behind the
 * near ridge, whose edge there runs at about 928 to 953.
 */
const falls =
  path(
    "M700 330Q760 420 744 620T780 1010H900Q880 700 880 560T850 330Z",
    vertical("#DFF6FF", "#7FC0DC"),
    fine,
  ) +
  line(
    "M740 380Q790 560 784 1000M790 350Q830 560 836 1000M830 340Q856 560 868 1000",
    "#FFFFFF",
    7,
    { opacity: 0.7 },
  );

/**
 * Drawn around its own origin and set at 540, 1056, so the pale top spans y 1020 to 1084 and the
 * sitting point at 1040 falls on it. The shadow goes first and shows about 9 below the body. In
 * the outline, the closing T mirrors the last control point, which keeps the upper edge
 * symmetrical; a change to the Q before it alters both shoulders.
 */
const cushion =
  ellipse(0, 30, 190, 48, ink, { opacity: 0.35 }) +
  path(
    "M-176 0Q-190 46-130 54Q0 84 130 54Q190 46 176 0Q120-46 0-46T-176 0Z",
    vertical("#8FE0C6", "#2A8270"),
    inked,
  ) +
  ellipse(0, -4, 150, 32, vertical("#C8F7DE", "#6AC4A8"), fine) +
  line("M-168 16Q0 62 168 16", "#FFE08A", 6);

/** The cushion lies at 540, 1040. */
export const stillTerrace = (): string =>
  backdrop("#12304A", "#2F6E84", "#8FC0B4", "#1C4A5E", "#0B1D29") +
  grains(41, 50, [0, -110, 1080, 420], "#FFFFFF", 4, 0.6) +
  glow(300, 330, 360, 360, "#FFF0C4", 0.65) +
  circle(300, 330, 132, vertical("#FFFDF0", "#FFDFA4")) +
  ridge(
    "-20 720L120 560L260 700L420 610L560 720L700 300L860 260L1000 420L1100 330",
    1300,
    "#2A5A6E",
  ) +
  falls +
  ridge("-20 860L160 780L330 880L520 830L690 900L880 960L1100 880", 1400, "#1E4A5C") +
  clouds(
    [
      [60, 930, 1.7],
      [400, 950, 1.4],
      [830, 1010, 1.9],
      [1060, 940, 1.4],
    ],
    "#E4F4F0",
    0.75,
  ) +
  pines([
    [70, 1080, 1.5],
    [200, 1040, 0.9],
  ]) +
  rect(-20, 1090, 1120, 1200, 0, vertical("#2E5F74", "#123040", "#0B1D29"), inked) +
  ellipse(540, 1100, 470, 116, deepStone, inked) +
  ellipse(540, 1078, 430, 98, paleStone, inked) +
  ellipse(540, 1078, 370, 78, "none", { stroke: "#5A93A5", "stroke-width": 7 }) +
  at(540, 1056, cushion) +
  scatter(prop("stoneLantern").drawing, [
    [150, 1230, 1.3],
    [930, 1230, [-1.3, 1.3]],
  ]) +
  line("M940 1060C900 990 980 950 944 880S900 770 950 700", "#FFFFFF", 12, { opacity: 0.2 }) +
  motes(42, [160, 320, 760, 820]);
