/** The valley behind the town, where every kind of play has its own ground. */
import { at, ellipse, glow, ink, rect, vertical } from "../../svg";
import { line } from "../brush";
import { prop, type PropName } from "../props";
import { view } from "./chapters";
import { lantern, motes, scatter, type Spot } from "./scenery";

/**
 * One ground of the valley. The list below runs from the smallest y to the largest, and it is
 * drawn in that order, so a nearer ground covers the one behind it.
 */
export interface PlayGround {
  /** The middle of its ground. */
  x: number;
  y: number;
  /**
   * Here x and y are counted from the middle of the ground, not from the corner of the picture.
   * The stele of the second ground, at -140, 26, therefore stands at 250 - 140 = 110 and 990 + 26
   * = 1016. Later things are painted over earlier ones.
   */
  things: [name: PropName, x: number, y: number, scale: number][];
}

/** In the order of the groups. */
export const playGrounds: readonly PlayGround[] = [
  {
    x: 540,
    y: 700,
    things: [
      ["gate", 0, 0, 1.7],
      ["ownFlag", -190, 20, 0.9],
      ["ownFlag", 190, 20, 0.9],
    ],
  },
  {
    x: 250,
    y: 990,
    things: [
      ["portal", 0, 0, 1.6],
      ["stele", -140, 26, 0.8],
      ["chest2", 130, 40, 0.7],
    ],
  },
  {
    x: 830,
    y: 1010,
    things: [
      ["drum", 0, 0, 1.5],
      ["enemyFlag", 130, 12, 1],
      ["ownFlag", -130, 12, 1],
    ],
  },
  {
    x: 260,
    y: 1330,
    things: [
      ["tent", -60, 0, 1.25],
      ["roundTent", 90, 10, 1],
      ["campFire", 10, 50, 0.9],
    ],
  },
  {
    x: 830,
    y: 1380,
    things: [
      // Its crown ends below the plaque of the ground behind.
      ["lanternTree", 0, 0, 0.85],
      ["smallDrum", 120, 40, 0.8],
    ],
  },
  {
    x: 540,
    y: 1640,
    things: [
      ["stall", 0, 0, 1.6],
      ["wineJar", 160, 34, 0.8],
      ["coins", -160, 40, 0.8],
    ],
  },
];

/**
 * One closed round through all six grounds, then two paths across. The points are written by hand,
 * 30 to 60 below the middles in `playGrounds`, so a ground that moves needs its point moved too.
 */
const way = `M540 760L250 1030L260 1370L540 1670L830 1420L830 1050L540 760M250 1030L830 1050M260 1370L830 1420`;

/**
 * Three ellipses, each smaller and set higher than the last, make a raised disc. For y 700 the top
 * surface ends at 770 and the brown rim at 794, so 24 of the rim shows in front but only 8 behind.
 */
const ground = ({ x, y, things }: PlayGround): string =>
  ellipse(x, y + 26, 236, 88, ink, { opacity: 0.35 }) +
  ellipse(x, y + 12, 226, 82, vertical("#8A6A4A", "#5A3E28"), { stroke: ink, "stroke-width": 7 }) +
  ellipse(x, y + 4, 200, 66, vertical("#E9C58A", "#B98850")) +
  glow(x, y - 40, 250, 180, "#FFB25A", 0.55) +
  things
    .map(([name, left, top, scale]) => at(x + left, y + top, prop(name).drawing, { scale }))
    .join("");

const lamps: Spot[] = [
  [110, 560, 1.1],
  [330, 606, 1],
  [760, 600, 1],
  [970, 552, 1.1],
];

/**
 * The dark veil must come after the view and before the paths, or it would dim the paths as well;
 * it is thinnest at 0.4 of its height, y 840. The same way is drawn three times, 66, 50 and 30
 * wide, which leaves a dark margin and a paler track. The grounds follow, so the corners of the
 * way vanish beneath them.
 */
export const playSquare = (): string =>
  view("bamboo") +
  rect(
    0,
    -120,
    1080,
    2400,
    0,
    vertical([0, "#0B1B2C", 0.5], [0.4, "#12283A", 0.28], [1, "#0B1B2C", 0.6]),
  ) +
  line(way, ink, 66, { opacity: 0.4 }) +
  line(way, "#C99C62", 50) +
  line(way, "#E9C58A", 30, { opacity: 0.6 }) +
  line("M-20 500Q240 620 540 560T1100 500", ink, 8) +
  scatter(lantern, lamps) +
  playGrounds.map(ground).join("") +
  motes(8, [80, 500, 920, 1200]);
