/** The hillside where a season is kept: a way of stone terraces, one for each thing that it has to give. */
import { at, glow, ink, path, rect, vertical } from "../../svg";
import { fine, inked, line } from "../brush";
import type { Land } from "../lands";
import { prop, type PropName } from "../props";
import { view } from "./chapters";
import { grains, lantern, motes, scatter, type Spot } from "./scenery";

export interface SeasonTerrace {
  /** The middle of its stone. */
  x: number;
  /**
   * Also decides the drawing order: `seasonYard` paints smaller values first, so nearer terraces
   * overlap farther ones.
   */
  y: number;
  /**
   * Places are measured from the middle of the stone, not from the screen: a flag at -168, 16 on
   * the stone at 540, 640 stands at 372, 656. Later entries are painted over earlier ones.
   */
  things: [name: PropName, x: number, y: number, scale: number][];
}

/** From the top of the way down. */
export const seasonTerraces: readonly SeasonTerrace[] = [
  {
    x: 540,
    y: 640,
    things: [
      ["gate", 0, 6, 1.45],
      ["ownFlag", -168, 16, 0.85],
      ["ownFlag", 168, 16, 0.85],
    ],
  },
  {
    x: 236,
    y: 850,
    things: [
      ["noticeBoard", 0, 6, 1.35],
      ["smallDrum", 118, 20, 0.8],
    ],
  },
  {
    x: 844,
    y: 850,
    things: [
      ["curioShelf", 0, 6, 1.4],
      ["stoneLantern", -118, 16, 0.75],
    ],
  },
  {
    x: 540,
    y: 1010,
    things: [
      ["bookcase", -34, 0, 1.05],
      ["cushion", 84, 24, 0.9],
    ],
  },
  {
    x: 236,
    y: 1200,
    things: [
      ["chest4", -20, 10, 1.25],
      ["chest2", 100, 26, 0.8],
    ],
  },
  {
    x: 844,
    y: 1200,
    things: [
      ["teaTable", 10, 8, 1.3],
      ["stove", -108, 16, 0.75],
    ],
  },
  {
    x: 540,
    y: 1350,
    things: [
      ["wineJar", -50, 0, 1.1],
      ["coins", 60, 20, 1.05],
    ],
  },
];

interface Weather {
  /**
   * The landscape painted first, beneath the tint of `light`.
   */
  land: Land;
  /** From the sky to the ground. */
  light: [sky: string, ground: string];
  /**
   * Finished markup, made once when the module loads and laid over the terraces. Without it
   * nothing falls.
   */
  falls?: string;
}

/**
 * Scatters 70 streaks by plain remainders instead of chance, so a seed gives the same rain each
 * time.
 */
const rain = (seed: number): string =>
  Array.from({ length: 70 }, (_, i) => {
    // Wraps at 1120, a little beyond the screen's 1080, since each streak leans 14 to the left.
    // With seed 3 the first drops start at 93 and 290, and the seventh wraps from 1275 to 155.
    const x = (i * 197 + seed * 31) % 1120;
    const y = (i * 331) % 1500;
    return `M${x} ${y}l-14 46`;
  }).join("");

/** In the order of the seasons. */
const weathers: readonly Weather[] = [
  { land: "bamboo", light: ["#0B1B2C", "#12283A"] },
  {
    land: "river",
    light: ["#10283C", "#16384A"],
    falls: line(rain(3), "#CFEFFF", 4, { opacity: 0.5 }),
  },
  { land: "desert", light: ["#4A2A3A", "#3A2430"] },
  {
    land: "snow",
    light: ["#16304C", "#1B3A56"],
    falls: grains(11, 90, [0, -100, 1080, 1600], "#FFFFFF", 11, 0.85),
  },
  {
    land: "sky",
    light: ["#1A1440", "#241C50"],
    falls: grains(29, 120, [0, -100, 1080, 620], "#FFF3C4", 7, 0.9),
  },
];
export const seasonCount = weathers.length;

/**
 * Half the width of a slab's top, half its depth, and the height of its sides. A slab thus reaches
 * 84 above its middle and 84 + 46 = 130 below it.
 */
const [HALF, DEPTH, WALL] = [214, 84, 46];

/** A slab of stone, seen from above its corner. */
const slab = (x: number, y: number): string =>
  at(
    x,
    y,
    path(`M${-HALF} 0L0 ${DEPTH}V${DEPTH + WALL}L${-HALF} ${WALL}Z`, "#7A5448", inked) +
      path(`M${HALF} 0L0 ${DEPTH}V${DEPTH + WALL}L${HALF} ${WALL}Z`, "#5A3C38", inked) +
      path(`M0 ${-DEPTH}L${HALF} 0L0 ${DEPTH}L${-HALF} 0Z`, vertical("#FFE0A4", "#CF9C64"), inked) +
      path(`M0 ${-DEPTH + 18}L${HALF - 44} 0L0 ${DEPTH - 18}L${-HALF + 44} 0Z`, "none", {
        ...fine,
        stroke: "#A8744A",
      }) +
      line(`M${-HALF + 10} 14L-8 ${DEPTH + 10}`, "#C08A66", 5, { opacity: 0.7 }),
  );

/**
 * The glow falls on the stone but behind the things, so it must come between the two.
 */
const terrace = ({ x, y, things }: SeasonTerrace): string =>
  slab(x, y) +
  glow(x, y - 60, 250, 190, "#FFB25A", 0.55) +
  things
    .map(([name, left, top, scale]) => at(x + left, y + top, prop(name).drawing, { scale }))
    .join("");

/**
 * The corners lie 30 to 60 below the middles of the terraces, where the slabs drawn later cover
 * the joints. Whoever moves a terrace must move its corner here too. The last stretch runs to
 * 2300, past the foot of the screen at 2280.
 */
const way =
  "M540 700L250 880M540 700L840 880M250 880L540 1040L840 880M540 1040L250 1230L540 1380L840 1230L540 1040M540 1380V2300";

/**
 * Placed by hand near the cord that `seasonYard` draws just before them; they don't follow if its
 * curve changes.
 */
const lamps: Spot[] = [
  [90, 470, 1.1],
  [300, 520, 0.95],
  [780, 514, 0.95],
  [990, 462, 1.1],
];

/** `season` is its number, from 1. */
export function seasonYard(season: number): string {
  // Seasons go round: with five weathers, season 5 is the sky and season 6 is bamboo again. The
  // number must be whole and at least 1, since 0 would look up -1, find nothing and throw.
  const { land, light, falls } = weathers[(season - 1) % weathers.length]!;
  const [sky, ground] = light;
  // Painted from far to near: land, tint, way, lamps, terraces, weather, dust. The terraces are
  // copied before sorting because `sort` works in place and the exported list must keep its own
  // order, which differs from this one only by intent.
  return (
    view(land) +
    rect(0, -120, 1080, 2400, 0, vertical([0, sky, 0.62], [0.45, ground, 0.3], [1, sky, 0.7])) +
    line(way, ink, 62, { opacity: 0.4 }) +
    line(way, "#B98850", 46) +
    line(way, "#F2D29A", 26, { opacity: 0.6, "stroke-dasharray": "34 16" }) +
    line("M-20 420Q250 540 540 486T1100 410", ink, 8) +
    scatter(lantern, lamps) +
    [...seasonTerraces]
      .sort((a, b) => a.y - b.y)
      .map(terrace)
      .join("") +
    (falls ?? "") +
    motes(season, [80, 500, 920, 1000])
  );
}
