/*
 * Draws two wheel faces, a hand for them and an evening fair, all as SVG strings. The wheel parts
 * are centred on 0, 0, so a caller can turn one around that point without shifting it, and the two
 * exported boxes give the frames to show them in. Both faces place their bulbs through onRing,
 * which turns an angle into a point. The fair uses page coordinates instead and is summed from
 * back to front: sky, hills, stalls, ground, then the strings of lanterns.
 */
import { at, type Box, circle, glow, ink, path, polygon, rect, vertical } from "../../svg";
import { cinnabar, fine, gold, inked, line, paper } from "../brush";
import { prop, type PropName } from "../props";
import { pawPrint } from "../props/paw";
import {
  backdrop,
  clouds,
  fret,
  grains,
  lantern,
  motes,
  pines,
  ridge,
  scatter,
  type Spot,
} from "./scenery";

const RIM = 470;
/**
 * As x, y, width and height this spans -490 to 490 both ways, which leaves 20 units around the rim
 * of 470.
 */
export const wheelBox: Box = [-490, -490, 980, 980];

/**
 * Angles are in radians, from the top and clockwise; the cosine is negated because y grows
 * downwards in SVG. A quarter turn at radius 450 gives 450, 0, the rightmost point.
 */
const onRing = (turn: number, radius: number): [number, number] => [
  Math.sin(turn) * radius,
  -Math.cos(turn) * radius,
];

/** A wheel of so many sectors around 0, 0; the middle of the first is at the top. */
export function wheelDisc(sectors: number): string {
  const step = (2 * Math.PI) / sectors;
  // The half steps put the middle of sector i at i * step: with 8 sectors, sector 0 runs from
  // -22.5 to 22.5 degrees and sector 2 is centred on the right.
  const sector = (i: number): string => {
    const [[x1, y1], [x2, y2]] = [onRing((i - 0.5) * step, 430), onRing((i + 0.5) * step, 430)];
    // The first arc flag is 0, the short way round, so a sector may span half a turn at most:
    // there must be two or more of them.
    const d = `M0 0L${x1.toFixed(1)} ${y1.toFixed(1)}A430 430 0 0 1 ${x2.toFixed(1)} ${y2.toFixed(1)}Z`;
    // Colours alternate by index, so they differ all the way round for an even count; with 7,
    // sectors 6 and 0 are neighbours of the same colour.
    return path(d, i % 2 ? "#FBF0D6" : "#F3C98A", fine);
  };
  // Two bulbs to a sector: even ones sit at the middles, odd ones on the borders.
  const bulbs = Array.from({ length: 2 * sectors }, (_, i) => {
    const [x, y] = onRing((i * step) / 2, 450);
    return circle(x, y, 13, i % 2 ? "#FFF6C4" : "#FF9C5A", fine);
  });
  // The gold ring comes after the sectors because it covers their outer edge at 430, reaching from
  // 425 to 435.
  return (
    circle(0, 16, RIM + 8, ink, { opacity: 0.35 }) +
    circle(0, 0, RIM, cinnabar, inked) +
    Array.from({ length: sectors }, (_, i) => sector(i)).join("") +
    circle(0, 0, 430, "none", { stroke: "#F0BC4E", "stroke-width": 10 }) +
    bulbs.join("")
  );
}

/** The board of the lucky wheel: its middle is free for the button. */
export const wheelRing = (): string =>
  circle(0, 16, RIM + 8, ink, { opacity: 0.35 }) +
  circle(0, 0, RIM, cinnabar, inked) +
  circle(0, 0, 440, vertical("#3C819D", "#1C4A62"), inked) +
  Array.from({ length: 24 }, (_, i) => {
    // Steps of 15 degrees; at 455 with radius 10 the bulbs stay between the inner board at 440 and
    // the rim's edge at 470.
    const [x, y] = onRing((i * Math.PI) / 12, 455);
    return circle(x, y, 10, i % 2 ? "#FFF6C4" : "#FF9C5A", fine);
  }).join("") +
  circle(0, 0, 238, vertical("#184259", "#0B2433"), inked) +
  circle(0, 0, 218, "none", { stroke: "#F0BC4E", "stroke-width": 6, opacity: 0.8 });

/**
 * The box runs from y -330 to 110, so its middle is not the pivot: turn the hand around 0, 0.
 */
export const handBox: Box = [-110, -330, 220, 440];

/** The hand of a wheel around 0, 0, which points up. */
export const wheelHand = (): string =>
  path(
    polygon([
      [-34, -60],
      [0, -310],
      [34, -60],
    ]),
    gold,
    inked,
  ) +
  line("M0-270V-90", "#FFF6C4", 8, { opacity: 0.7 }) +
  circle(0, 0, 96, gold, inked) +
  circle(0, 0, 70, cinnabar, fine) +
  at(0, 4, pawPrint("#FFF6E0"), { scale: 1.5 });

const string = (y: number, sag: number, count: number): string => {
  const spots = Array.from({ length: count }, (_, i): Spot => {
    // The middle of each lantern's equal share of the width: of 7, the first hangs at x 77 and the
    // last at 1003.
    const t = (i + 0.5) / count;
    // The parabola 4 * t * (1 - t) is 0 at the ends and 1 in the middle, like the rope's curve.
    // For a rope at 250 with sag 60, the middle lantern gets 250 + 46 + 60 = 356, which is 46
    // below the rope.
    return [1080 * t, y + 46 + 4 * sag * t * (1 - t), 0.95];
  });
  // The rope's control point lies 2 * sag down because a quadratic curve reaches only half way to
  // it. All glows precede all lanterns, so no glow washes over a neighbour.
  return (
    line(`M-20 ${y}Q540 ${y + 2 * sag} 1100 ${y}`, ink, 8) +
    spots.map(([x, top]) => glow(x, top, 90, 90, "#FF9A4A", 0.5)).join("") +
    scatter(lantern, spots)
  );
};

/** The wares stand on the counter, over the sign with a paw. */
const stall = (x: number, colour: string, wares: PropName[]): string =>
  at(
    x,
    620,
    rect(-150, -60, 300, 150, 8, vertical("#8E4E24", "#4A2614"), inked) +
      rect(-134, -150, 268, 96, 0, "#FFC75E") +
      glow(0, -100, 190, 110, "#FFE9A0", 0.7) +
      wares.map((name, i) => at(84 * (i - 1), -62, prop(name).drawing, { scale: 0.62 })).join("") +
      path("M-176-150L-140-236H140L176-150Z", colour, inked) +
      line("M-100-236L-116-150M-34-236L-40-150M34-236L40-150M100-236L116-150", "#FFF6E0", 16, {
        opacity: 0.6,
        "stroke-linecap": "butt",
      }) +
      rect(-100, -40, 200, 60, 8, paper, fine) +
      at(0, -8, pawPrint("#C9703A"), { scale: 0.5 }) +
      line("M-76-10h36M40-10h36", "#C9A06A", 6),
  );

/** The evening fair, where the wheels turn. */
export const fair = (): string =>
  backdrop("#1B1440", "#43265E", "#8A3F62", "#3A2450", "#140E28") +
  grains(21, 60, [0, -110, 1080, 560], "#FFE9F6", 5, 0.75) +
  glow(860, 160, 220, 220, "#FFE9B4", 0.6) +
  circle(860, 160, 76, vertical("#FFF9E4", "#FFDF98")) +
  clouds(
    [
      [200, 220, 1.1],
      [900, 330, 0.9],
    ],
    "#F4C6DC",
    0.2,
  ) +
  ridge(
    "-20 560L120 470L260 540L420 440L560 530L720 450L880 540L1000 470L1100 530",
    760,
    "#4E2C60",
  ) +
  pines([
    [20, 720, 0.9],
    [1060, 720, 0.9],
  ]) +
  stall(160, "#4DB394", ["clayJar", "urn", "clayJar"]) +
  stall(540, "#E24A32", ["coins", "chest3", "coins"]) +
  stall(920, "#4C9FC7", ["wineJar", "brokenJar", "wineJar"]) +
  rect(-20, 700, 1120, 1600, 0, vertical([0, "#6A3A50"], [0.3, "#3A2440"], [1, "#140E28"]), inked) +
  fret(0, 720, 1080, 24, "#F0BC4E") +
  glow(540, 1200, 620, 560, "#FFB25A", 0.16) +
  string(250, 60, 7) +
  string(-60, 40, 5) +
  motes(21, [60, 700, 960, 900]);
