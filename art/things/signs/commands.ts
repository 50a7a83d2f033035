/*
 * Draws simple signs around 0, 0 as strings of SVG markup in a single colour that is left open.
 * Strokes and solids both paint with currentColor, which the surroundings settle, or closeSign,
 * which replaces that word by a real colour. The entries are functions, so a sign is built when it
 * is asked for, while parts shared by several signs are made once at loading. Since all parts have
 * one colour, overlapping ones melt together and only gaps can separate them.
 */
import { element } from "../../svg";
import { line } from "../brush";

/**
 * The word currentColor has to stay exactly so, because closeSign finds it by a text replacement.
 */
const stroke = (d: string, width = 11): string => line(d, "currentColor", width);

/** A filled shape with rounded corners. */
const solid = (d: string, width = 6): string =>
  element("path", {
    d,
    fill: "currentColor",
    stroke: "currentColor",
    "stroke-width": width,
    "stroke-linejoin": "round",
  });

const speaker = solid("M-36-10H-22L-4-24V24L-22 10H-36Z");
/**
 * Each note head is two half arcs, as a single arc back to its own start would draw nothing.
 */
const note =
  stroke("M-12 24V-26L24-34V14", 9) +
  solid("M-32 24A10 8 0 1 1-12 24A10 8 0 1 1-32 24ZM4 14A10 8 0 1 1 24 14A10 8 0 1 1 4 14Z", 2);
const lens = "M-40 0C-22-30 22-30 40 0C22 30-22 30-40 0Z";
const ring = "M0-34A34 34 0 0 1 0 34A34 34 0 0 1 0-34";
/**
 * A triangle from x - 14 to x + 12. The space before the 0 is needed: with x = 16 the path reads
 * L28 0, and without it the digits would run together as 280.
 */
const play = (x: number): string => solid(`M${x - 14}-22L${x + 12} 0L${x - 14} 22Z`);

/** Signs of one colour, which the place they stand in gives them. */
export const commands = {
  right: () => stroke("M-10-24L13 0L-10 24", 12),
  left: () => stroke("M10-24L-13 0L10 24", 12),
  up: () => stroke("M-24 10L0-13L24 10", 12),
  down: () => stroke("M-24-10L0 13L24-10", 12),
  first: () => stroke("M-2-24L-25 0L-2 24M25-24L2 0L25 24"),
  last: () => stroke("M2-24L25 0L2 24M-25-24L-2 0L-25 24"),
  arrowRight: () => stroke("M-32 0H30M8-22L30 0L8 22"),
  arrowLeft: () => stroke("M32 0H-30M-8-22L-30 0L-8 22"),
  arrowUp: () => stroke("M0 32V-30M-22-8L0-30L22-8"),
  arrowDown: () => stroke("M0-32V30M-22 8L0 30L22 8"),
  back: () => stroke("M-12-34L-32-14L-12 6M-30-14H10C38-14 38 28 10 28H-14"),
  tick: () => stroke("M-28 2L-9 22L29-20", 13),
  cross: () => stroke("M-21-21L21 21M21-21L-21 21", 13),
  plus: () => stroke("M0-24V24M-24 0H24", 13),
  minus: () => stroke("M-24 0H24", 13),
  search: () => stroke("M-8-32A24 24 0 0 1-8 16A24 24 0 0 1-8-32M11 11L32 32"),
  filter: () => solid("M-32-28H32L8 4V24L-8 34V4Z", 8),
  sort: () => stroke("M-20 28V-26M-34-12L-20-28L-6-12M8-20H34M8 2H28M8 24H20", 9),
  share: () =>
    stroke("M-20 0L20-20M-20 0L20 20", 7) +
    solid(
      "M-32 0A10 10 0 1 1-12 0A10 10 0 1 1-32 0ZM12-22A10 10 0 1 1 32-22A10 10 0 1 1 12-22ZM12 22A10 10 0 1 1 32 22A10 10 0 1 1 12 22Z",
      3,
    ),
  copy: () => stroke("M-12-12H30V32H-12ZM-14 14H-30V-30H14V-14", 9),
  edit: () => stroke("M-31 31L-26 11L14-29L29-14L-11 26ZM3-18L18-3", 8),
  delete: () => stroke("M-32-20H32M-10-22V-33H10V-22M-23-16L-19 32H19L23-16M-7-4V18M7-4V18", 8),
  refresh: () =>
    stroke("M-28 6A29 29 0 0 1 18-22M28-6A29 29 0 0 1-18 22", 10) +
    solid("M14-39L35-18L8-9ZM-14 39L-35 18L-8 9Z", 4),
  swap: () => stroke("M-29-12H26L9-29M29 12H-26L-9 29", 10),
  undo: () => stroke("M-26-4A28 28 0 1 1-16 22", 10) + solid("M-40-12H-10L-27 12Z", 4),
  // Repeats the arrows of refresh with a slightly thinner arc, to make room for the letter A in
  // the middle. A change to the arrows belongs in both.
  auto: () =>
    stroke("M-28 6A29 29 0 0 1 18-22M28-6A29 29 0 0 1-18 22", 9) +
    solid("M14-39L35-18L8-9ZM-14 39L-35 18L-8 9Z", 4) +
    stroke("M-9 11L0-11L9 11M-5 4H5", 6),
  play: () => solid("M-18-28L28 0L-18 28Z", 8),
  pause: () => stroke("M-14-24V24M14-24V24", 15),
  stop: () => solid("M-22-22H22V22H-22Z", 8),
  // Inside these functions play means the helper above and not the entry of the same name, which
  // takes no x.
  skip: () => play(-12) + stroke("M24-24V24", 11),
  // The first triangle ends at -6 and the second starts at 2. Their outlines take 3 from each
  // side, which leaves a gap of 2.
  fast: () => play(-18) + play(16),
  speed1: () => play(-14) + numeral(26, 1),
  speed2: () => play(-14) + numeral(24, 2),
  speed3: () => play(-14) + numeral(24, 3),
  soundOn: () => speaker + stroke("M10-14Q20 0 10 14M22-26Q42 0 22 26", 8),
  soundOff: () => speaker + stroke("M12-12L34 12M34-12L12 12", 9),
  musicOn: () => note,
  musicOff: () => note + stroke("M-34-34L34 34", 9),
  eye: () => stroke(lens, 9) + solid("M-9 0A9 9 0 1 1 9 0A9 9 0 1 1-9 0Z", 4),
  eyeOff: () => stroke(lens, 9) + stroke("M-30 30L30-30", 9),
  // The second stroke is only a tenth of a unit long, so it needs round ends to show as a dot; its
  // width of 14 is then the dot's size.
  info: () => stroke("M0-4V26", 12) + stroke("M0-26H.1", 14),
  question: () => stroke("M-18-16C-18-40 20-40 20-16C20 0 0-2 0 12", 11) + stroke("M0 31H.1", 14),
  exclamation: () => stroke("M0-30V8", 12) + stroke("M0 29H.1", 14),
  home: () => stroke("M-34-2L0-32L34-2") + solid("M-22 6L0-14L22 6V30H6V14H-6V30H-22Z", 5),
  list: () => stroke("M-12-22H32M-12 0H32M-12 22H32M-31-22H-30M-31 0H-30M-31 22H-30", 10),
  grid: () => solid("M-30-30H-6V-6H-30ZM6-30H30V-6H6ZM-30 6H-6V30H-30ZM6 6H30V30H6Z", 5),
  more: () => stroke("M-26 0H-25.9M0 0H.1M26 0H26.1", 15),
  download: () => stroke("M0-32V12M-17-4L0 13L17-4M-30 18V32H30V18", 10),
  upload: () => stroke("M0 14V-30M-17-13L0-30L17-13M-30 18V32H30V18", 10),
  link: () =>
    stroke("M-6 12L12-6M-2-16L10-28A13 13 0 0 1 30-8L18 4M2 16L-10 28A13 13 0 0 1-30 8L-18-4", 9),
  exit: () => stroke("M4-30H-28V30H4M-8 0H34M20-15L35 0L20 15", 10),
  expand: () => stroke("M8-30H30V-8M-8 30H-30V8M28-28L8-8M-28 28L-8 8", 10),
  shrink: () => stroke("M8-30V-8H30M-8 30V8H-30M32-32L10-10M-32 32L-10 10", 10),
  target: () => stroke(ring, 8) + stroke("M0-42V-20M0 42V20M-42 0H-20M42 0H20", 8),
  send: () => solid("M-34-28L36 0L-34 28L-26 4L4 0L-26-4Z", 6),
  // The body is one short stroke as wide as it is long, 24 by 24, so round ends make it a capsule.
  microphone: () =>
    stroke("M0-26V-2", 24) + stroke("M-24-2C-24 24 24 24 24-2M0 20V34M-14 35H14", 8),
  camera: () =>
    stroke("M-34-18H-16L-9-29H9L16-18H34V28H-34Z", 8) +
    stroke("M0-7A11 11 0 0 1 0 15A11 11 0 0 1 0-7", 8),
  signal: () => stroke("M-36-10Q0-38 36-10M-22 8Q0-10 22 8", 9) + stroke("M0 26H.1", 14),
};

/**
 * A numeral about x, drawn with strokes because the signs hold no text. With x = 26 and n = 1 the
 * path is M18 -10L27 -18V20. The type of n limits it to the three keys, so the lookup cannot miss.
 */
function numeral(x: number, n: 1 | 2 | 3): string {
  const d = {
    1: `M${x - 8} -10L${x + 1} -18V20`,
    2: `M${x - 10} -10C${x - 8} -24 ${x + 14} -22 ${x + 9} -5L${x - 10} 19H${x + 12}`,
    3: `M${x - 10} -18H${x + 9}L${x - 2} -4C${x + 16} -4 ${x + 14} 22 ${x - 3} 20L${x - 11} 17`,
  }[n];
  return stroke(d, 9);
}
