/** Where the partners are: round the fire at night, and on the road with the dog. */
import { at, type Box, circle, ellipse, glow, ink, outline, path, rect, vertical } from "../../svg";
import { inked, line, wood } from "../brush";
import type { Land } from "../lands";
import { camp } from "../props/camp";
import { nature } from "../props/nature";
import { tomb } from "../props/tomb";
import { grounds } from "./chapters";
import { clouds, grains, lantern, motes, pines, scatter } from "./scenery";

/**
 * The colour of the firelight that meadow spreads over the grass, with or without flames in the
 * middle.
 */
const WARM = "#FFB25A";

/**
 * Drawn around 0, 0, from x -74 to 74 and y -40 to 12, so a turn or a scale works from a point
 * near its foot. The pale cut end comes second because it has to cover the right end of the bark.
 */
const log =
  path("M-74-14Q-74-40-60-40H60Q74-40 74-14T60 12H-60Q-74 12-74-14Z", wood, inked) +
  ellipse(60, -14, 14, 25, "#E9B27A", inked);

/** A line of lanterns from one pole to the other. */
const lanternLine = (y: number): string =>
  line(`M-10 ${y}Q270 ${y + 96} 540 ${y + 26}T1090 ${y}`, ink, 6) +
  scatter(at(0, 0, lantern, { scale: 0.62 }), [
    [130, y + 62],
    [330, y + 84],
    [540, y + 42],
    [760, y + 10],
    [950, y + 4],
  ]);

/**
 * The ground is laid first, then the logs, and the flames last, so that they rise in front of
 * both. The logs lie 174 to either side of x 540 and are turned by -14 and 14 degrees. They are
 * turned, not mirrored, so both show their cut end on the right.
 */
const fireplace = (): string =>
  ellipse(540, 516, 210, 54, "#C9A878", outline("#7A6248", 7)) +
  ellipse(540, 510, 172, 40, "#D9BC8C") +
  at(366, 536, log, { rotate: -14, scale: 0.8 }) +
  at(714, 536, log, { rotate: 14, scale: 0.8 }) +
  at(540, 524, camp.campFire.draw(), { scale: 1.3 });

/** The partners' fire at 540, 514. Before it lies the meadow on which they stand. */
export const partnerFire = (): string => meadow(fireplace());

/** For one who stands so near that the flames would rise from his head: they only light him. */
export const partnerMeadow = (): string => meadow("");

/**
 * Paints from far to near, since later shapes cover earlier ones. `middle` goes in after the tents
 * and the lanterns but before bushes, rocks and motes; an empty string leaves out the fireplace
 * and keeps the warm glow. The pines vary by their index alone, so each call draws them alike:
 * number 3 gets y 412 + 51 % 24 = 415 and size 0.62 + 1 / 16. Their y is never less than 412,
 * while the upper edge of the grass lies between 396 and 412, so the grass must follow them to
 * hide their lower ends.
 */
const meadow = (middle: string): string =>
  rect(0, -120, 1080, 800, 0, vertical("#081826", "#0B2034", "#17506A", "#4A9A94")) +
  grains(3, 60, [0, -110, 1080, 420], "#EAF6F2", 5, 0.7) +
  glow(850, 130, 190, 190, "#FFE9B4", 0.6) +
  circle(850, 130, 60, vertical("#FFF9E4", "#FFDF98")) +
  clouds(
    [
      [190, 120, 0.9],
      [620, 210, 0.7],
    ],
    "#8FC4C4",
    0.3,
  ) +
  path("M-10 560V360L120 280L260 370L420 250L590 370L740 300L900 390L1090 290V560Z", "#27647A") +
  pines(
    [20, 120, 250, 372, 486, 610, 720, 840, 960, 1060].map((x, i) => [
      x,
      412 + ((i * 17) % 24),
      0.62 + ((i * 7) % 5) / 16,
    ]),
  ) +
  path(
    "M-20 412Q540 380 1100 412V2300H-20Z",
    vertical("#5A9C70", "#3F806C", "#285F62", "#174450", "#0E2B38"),
    inked,
  ) +
  grains(6, 110, [20, 500, 1040, 1500], "#A9DCA0", 10, 0.22) +
  glow(540, 500, 640, 430, WARM, 0.66) +
  at(150, 470, camp.tent.draw(), { scale: 1.35 }) +
  at(936, 470, camp.roundTent.draw(), { scale: 1.3 }) +
  at(350, 436, camp.dogTent.draw(), { scale: 0.76 }) +
  at(738, 434, camp.pavilion.draw(), { scale: 0.8 }) +
  lanternLine(176) +
  middle +
  scatter(nature.bush.draw(), [
    [30, 900, 1.1],
    [1060, 1190, 1.2],
    [20, 1560, 1.3],
    [1050, 1840, 1.4],
  ]) +
  scatter(nature.rock.draw(), [
    [1040, 760, 0.7],
    [50, 1250, 0.8],
  ]) +
  motes(4, [140, 420, 800, 900]);

/**
 * x, y, width and height. The bands of the road take their width from here, but tufts, marks and
 * small things stand at fixed numbers within 840 by 1180, so a new size means placing those anew.
 */
export const ROAD_TILE: Box = [0, 0, 840, 1180];

/** A piece of the road that runs on from one to the next. */
export function roadTile(land: Land): string {
  const { soil, cliff, rim, road, middle, small } = grounds[land];
  const [, , width, height] = ROAD_TILE;
  // Each band is painted over the one before and leaves its edges showing. The ink covers y 112 to
  // 442, the edge colour 119 to 435 and the face 134 to 420, which gives 7 of ink and 15 of edge
  // on both sides. The bands run the full width, so tiles set side by side join without a gap.
  const [edge, face, mark] = road;
  const tuft = line("M-16 0Q-12-18-20-26M0 0V-32M16 0Q12-18 22-24", rim, 6);
  return (
    rect(0, 0, width, height, 0, vertical(soil[0], soil[1])) +
    rect(0, 0, width, 8, 0, ink) +
    rect(0, 8, width, 10, 0, rim) +
    grains(5, 26, [20, 30, width - 40, 60], rim, 9, 0.4) +
    rect(0, 112, width, 330, 0, ink) +
    rect(0, 119, width, 316, 0, edge) +
    rect(0, 134, width, 286, 0, face) +
    line(
      `M30 200h90M300 188h130M610 206h80M110 292h120M430 280h70M640 300h130M40 372h80M330 380h110M560 368h90`,
      mark,
      10,
      {
        opacity: 0.55,
      },
    ) +
    grains(9, 30, [20, 150, width - 40, 250], mark, 12, 0.6) +
    rect(0, 442, width, 30, 0, cliff) +
    grains(7, 70, [20, 500, width - 40, 650], rim, 10, 0.35) +
    scatter(tuft, [
      [90, 92],
      [372, 84],
      [690, 96],
      [180, 560, 1.3],
      [520, 620, 1.4],
      [760, 540, 1.3],
      [90, 840, 1.6],
      [640, 960, 1.7],
    ]) +
    at(250, 760, small.draw(), { scale: 1.15 }) +
    at(640, 720, small.draw(), { scale: 0.95 }) +
    at(420, 1060, middle.draw(), { scale: 1.35 })
  );
}

/** What passes by the road, from near its beginning to its end. */
export const wayside = (land: Land, index: number): string => {
  const { sight, large, middle, small } = grounds[land];
  const things = [large, sight, middle, tomb.lanternPost, small];
  // `index` counts from 1 and goes round the five things: 1 gives the large one, 5 the small one,
  // 6 the large one again. It must not be 0, because -1 % 5 stays -1 and no thing is found there.
  // Only the chosen thing is drawn.
  return things[(index - 1) % things.length]!.draw();
};
/**
 * Room for a thing whose foot is at 0, 0: 170 to either side, 270 above and 30 below.
 */
export const WAYSIDE: Box = [-170, -270, 340, 300];
