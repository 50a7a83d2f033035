/** Where a guild builds its wonders: a round square above the country, with a road up to it for the carts. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { deepStone, fine, inked, line, paleStone } from "../brush";
import { prop } from "../props";
import { backdrop, clouds, grains, motes, pines, ridge } from "./scenery";

/**
 * One closed outline: down the left edge, across at y 2300, and back up the right edge. Its upper
 * end at y 1150 is cut straight, which stays hidden because the platform is painted later and
 * reaches down to about 1220 there. Keep the road after the ground and before the platform.
 */
const road = path(
  "M440 1150C470 1300 280 1420 330 1600S620 1800 560 2300H860C900 1900 640 1760 610 1600S690 1320 640 1150Z",
  vertical("#C9A878", "#7A6248"),
  fine,
);

/**
 * Each beam is drawn upwards from 0, 0, then turned, then moved to 540, 820, since SVG applies the
 * rightmost transform first; the other order would swing the beams around the corner of the page.
 * They widen from 52 to 180 units. The sun is painted after them and largely covers the place
 * where they meet.
 */
const rays = [-62, -40, -20, 0, 20, 40, 62]
  .map((turn) =>
    path("M-26 0L-90-900H90L26 0Z", "#FFF0B8", {
      opacity: 0.09,
      transform: `translate(540 820) rotate(${turn})`,
    }),
  )
  .join("");

/** A wonder stands at 540, 1080, and at the right, across from the lantern, the player's cart. */
export const wonderSquare = (): string =>
  backdrop("#1C3A66", "#4C7FA0", "#F2B87A", "#3E6E64", "#16342F") +
  grains(64, 40, [0, -110, 1080, 380], "#FFFFFF", 4, 0.6) +
  glow(540, 640, 620, 520, "#FFD98A", 0.75) +
  rays +
  circle(540, 660, 170, vertical("#FFF8DC", "#FFD27A"), { opacity: 0.85 }) +
  ridge(
    "-20 760L110 640L230 740L360 690L470 800L620 790L760 670L900 740L1100 600",
    1300,
    "#5A7F92",
  ) +
  clouds(
    [
      [90, 820, 1.8],
      [960, 800, 1.9],
      [520, 860, 1.3],
    ],
    "#FFF2DC",
    0.8,
  ) +
  ridge("-20 900L140 840L330 930L540 900L760 930L930 850L1100 900", 1400, "#3A6B66") +
  pines([
    [60, 1080, 1.5],
    [176, 1030, 1],
    [920, 1034, 1.05],
    [1030, 1090, 1.5],
  ]) +
  rect(-20, 1080, 1120, 1240, 0, vertical("#5E9468", "#2E5E4A", "#16342F"), inked) +
  road +
  ellipse(540, 1116, 490, 128, ink, { opacity: 0.35 }) +
  ellipse(540, 1104, 470, 116, deepStone, inked) +
  ellipse(540, 1080, 436, 98, paleStone, inked) +
  ellipse(540, 1080, 366, 76, "none", { stroke: "#F0BC4E", "stroke-width": 8 }) +
  line("M540 982V1004M540 1156V1178M104 1080H170M910 1080H976", "#5A93A5", 8) +
  at(92, 1210, prop("stoneLantern").drawing, { scale: 1.25 }) +
  motes(65, [140, 420, 800, 700]);
