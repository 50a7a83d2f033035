/*
 * Builds the terrace as one string of SVG, painted from back to front, so that later pieces cover
 * earlier ones. The grade picks the far view by its place in a list, is shared out between two
 * poles of lanterns and is handed on to the motes. Paving, balustrade and dais do not depend on
 * it, so they are put together once, when the module loads.
 */
import { at, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { fine, gold, inked, lacquer, line, paleStone } from "../brush";
import type { Land } from "../lands";
import { column, fret, lantern, motes, scatter, type Spot } from "./scenery";
import { vistas } from "./vistas";

/** What lies beyond the terrace at each grade of title, from the first. */
const outlooks: Land[] = [
  "bamboo",
  "forest",
  "river",
  "desert",
  "tomb",
  "snow",
  "volcano",
  "river",
  "tomb",
  "sky",
];
/**
 * Runs from 1 to 10, one grade for each outlook; any other grade finds no land, and drawing it
 * throws.
 */
export const terraceGrades = outlooks.map((_, index) => index + 1);

const HORIZON = 720;

/**
 * The long seams spread towards the viewer: for k = 3 one runs from x 1050 at the horizon to 1530
 * at 1200.
 */
const paving =
  [790, 880, 1000].map((y) => line(`M-10 ${y}H1090`, "#0F2A38", 4, { opacity: 0.6 })).join("") +
  [-3, -2, -1, 0, 1, 2, 3]
    .map((k) =>
      line(`M${540 + k * 170} ${HORIZON}L${540 + k * 330} 1200`, "#0F2A38", 4, { opacity: 0.6 }),
    )
    .join("");

const post =
  rect(-18, -112, 36, 116, 8, paleStone, fine) + ellipse(0, -120, 22, 20, paleStone, fine);

const balustrade =
  rect(-20, HORIZON - 86, 1120, 22, 6, paleStone, fine) +
  rect(-20, HORIZON - 30, 1120, 34, 4, paleStone, fine) +
  scatter(
    post,
    [0, 1, 2, 3, 4, 5, 6].map((k): Spot => [k * 180, HORIZON]),
  );

const dais =
  ellipse(540, 968, 350, 82, ink, { opacity: 0.4 }) +
  ellipse(540, 950, 330, 78, "#163C4E", inked) +
  ellipse(540, 926, 330, 78, vertical("#8FC0C4", "#3A6C80"), inked) +
  ellipse(540, 922, 240, 56, "#8A2F1E", inked) +
  ellipse(540, 904, 240, 56, vertical("#F2A060", "#C2502E"), inked) +
  ellipse(540, 904, 196, 42, "none", { stroke: "#FFDD9C", "stroke-width": 6, opacity: 0.9 });

/** Five lanterns on a cord from a pole's arm, of which so many burn. */
function lampPole(x: number, inwards: number, burning: number): string {
  // The arm points to the middle of the picture: 60 + 84 = 144 on the left, 1020 - 84 = 936 on the
  // right.
  const cord = x + inwards * 84;
  const lamps = [0, 1, 2, 3, 4].map((k) => {
    const y = 636 + k * 66;
    // Lanterns light from the top down. At grade 7 the left pole burns ceil(3.5) = 4 and the right
    // one floor(3.5) = 3, so an odd grade adds to the left.
    return k < burning
      ? glow(cord, y, 90, 90, "#FFB25A", 0.6) + at(cord, y, lantern, { scale: 0.9 })
      : ellipse(cord, y, 27, 24, vertical("#4E7F92", "#234C60"), fine);
  });
  return (
    column(x, 560, 1010, lacquer, 34) +
    path(`M${x - inwards * 26} 572H${cord + inwards * 22}v16H${x - inwards * 26}Z`, gold, fine) +
    line(`M${cord} 588V900`, ink, 4) +
    lamps.join("")
  );
}

/** Where a title is given: one more lantern burns at each grade. A figure stands at 540, 910. */
export const terrace = (grade: number): string =>
  at(0, 110, vistas[outlooks[grade - 1]!]()) +
  rect(
    -20,
    -120,
    1120,
    520,
    0,
    vertical([0, "#050D14", 1], [0.25, "#050D14", 1], [1, "#050D14", 0]),
  ) +
  rect(-20, HORIZON - 12, 1120, 1600, 0, vertical("#2E5F74", "#123040", "#0B1D29"), inked) +
  paving +
  balustrade +
  fret(0, HORIZON + 16, 1080, 22, "#8FC0C4") +
  dais +
  glow(540, 760, 420, 380, "#FFB25A", 0.34) +
  lampPole(60, 1, Math.ceil(grade / 2)) +
  lampPole(1020, -1, Math.floor(grade / 2)) +
  motes(grade, [140, 300, 800, 600]);
