/** Dice, and the works of a lock that is picked. */
import { at, type Box, circle, glow, ink, inside, outline, path, rect, vertical } from "../svg";
import { cinnabar, gold, iron, jade } from "./brush";

export const diceBox: Box = [-90, -90, 180, 180];
/**
 * The pivot of the hand is at 0, 0, as in `handBox`, and both boxes end 30 below it. Laid pivot on
 * pivot at one scale, hand and fan fit.
 */
export const dialBox: Box = [-300, -300, 600, 330];
export const handBox: Box = [-30, -270, 60, 300];
/**
 * The closed shackle ends at -113, outline included; the space above it is for the lifted one.
 */
export const padlockBox: Box = [-96, -146, 192, 246];
export const cabinetBox: Box = [-345, -365, 690, 730];

const INK = outline(ink, 6);
/**
 * It has to agree with the highest key of `spots`: a count without an entry there cannot be drawn.
 */
const LARGEST = 6;

const spots: Record<number, readonly (readonly [number, number])[]> = {
  1: [[0, 0]],
  2: [
    [-26, -26],
    [26, 26],
  ],
  3: [
    [-30, -30],
    [0, 0],
    [30, 30],
  ],
  4: [
    [-27, -27],
    [27, -27],
    [-27, 27],
    [27, 27],
  ],
  5: [
    [-29, -29],
    [29, -29],
    [0, 0],
    [-29, 29],
    [29, 29],
  ],
  6: [
    [-25, -32],
    [25, -32],
    [-25, 0],
    [25, 0],
    [-25, 32],
    [25, 32],
  ],
};

/** A face of bone, seen a little from above. */
function die(pips: number): string {
  // A lone spot has radius 20 instead of 11. One and four are red, the others dark.
  const one = pips === 1;
  // The white circle is larger by 1 and lies 2 lower, so it shows as a lit edge under the spot.
  const pip = ([x, y]: readonly [number, number]): string =>
    circle(x, y + 2, one ? 21 : 12, "#FFFFFF", { opacity: 0.8 }) +
    circle(x, y, one ? 20 : 11, one || pips === 4 ? cinnabar.fill : "#2A3A46", outline(ink, 3));
  // The brown square, 12 lower than the face, remains visible below it as the thickness of the
  // die.
  return (
    rect(-68, -58, 136, 136, 30, "#B98F52", INK) +
    rect(-68, -70, 136, 136, 30, vertical("#FFFDF4", "#FBF0D6", "#EAD3A2"), INK) +
    path("M-46-54Q0-64 44-54", "none", {
      stroke: "#FFFFFF",
      "stroke-width": 8,
      "stroke-linecap": "round",
    }) +
    at(0, -2, spots[pips].map(pip).join(""))
  );
}

/** Whoever goes further than one die tells has thrown two. */
export function dice(count: number): string {
  // Zero and less still show a single spot. Counts must be whole, as `spots` has no entry for
  // fractions.
  if (count <= LARGEST) return die(Math.max(1, count));
  // 9 shows six and three. From 12 on both dice show six, however high the count.
  const rest = Math.min(count - LARGEST, LARGEST);
  return (
    at(-28, -24, die(LARGEST), { scale: 0.7, rotate: -12 }) +
    at(34, 30, die(rest), { scale: 0.7, rotate: 10 })
  );
}

/**
 * Zero degrees points up and positive angles go clockwise: `point(0, 100)` gives "0 -100",
 * `point(90, 100)` gives "100 0".
 */
const rad = (degrees: number): number => ((degrees - 90) * Math.PI) / 180;
const point = (degrees: number, radius: number): string =>
  `${Math.round(Math.cos(rad(degrees)) * radius)} ${Math.round(Math.sin(rad(degrees)) * radius)}`;
/**
 * Out along one side, clockwise over the outer arc, in again and back over the inner one. The
 * large-arc flags are 0, so a sector must stay below 180 degrees; the widest here has 136.
 */
const sector = (from: number, to: number, inner: number, outer: number): string =>
  `M${point(from, inner)}L${point(from, outer)}A${outer} ${outer} 0 0 1 ${point(to, outer)}L${point(to, inner)}A${inner} ${inner} 0 0 0 ${point(from, inner)}Z`;

/** The fan over which the hand swings; within `half` degrees of its middle a lock gives way. */
export const dial = (half: number): string =>
  path(sector(-68, 68, 96, 288), vertical("#7E5634", "#4A2C18"), INK) +
  path(sector(-62, 62, 112, 270), vertical("#FFF6DC", "#E9D6A6"), outline(ink, 4)) +
  path(sector(-half, half, 112, 270), jade.fill, outline(ink, 4)) +
  path(sector(-half / 3, half / 3, 112, 270), "#C9F5DC") +
  Array.from({ length: 13 }, (_, at) => (at - 6) * 10)
    .map((turn) => `M${point(turn, 250)}L${point(turn, 270)}`)
    .reduce((all, one) => all + path(one, "none", outline("#7E5634", 5)), "");

/**
 * It points straight up from its pivot, which is zero degrees on the dial, so turning it by an
 * angle makes it point to that angle there.
 */
export const hand = (): string =>
  path("M-9 0L-5-232L0-258L5-232L9 0Z", gold.fill, outline(ink, 5)) +
  circle(0, 0, 26, gold.fill, INK) +
  circle(0, 0, 10, "#8A4B12");

export function padlock(isOpen: boolean): string {
  // Drawn twice, 30 wide in ink and 18 wide in iron, which leaves an edge of 6 on both sides. The
  // body comes later and hides the feet of the closed shackle.
  const shackle = "M-38-20V-58Q-38-98 0-98Q38-98 38-58V-20";
  const bow =
    path(shackle, "none", outline(ink, 30)) + path(shackle, "none", outline(iron.main, 18));
  return (
    (isOpen ? glow(0, 20, 90, 90, "#FFD98A", 0.9) : "") +
    (isOpen ? at(-12, -30, bow, { rotate: -16 }) : bow) +
    rect(-66, -28, 132, 112, 26, (isOpen ? jade : gold).fill, INK) +
    inside(
      rect(-66, -28, 132, 112, 26, ink),
      path("M-66-12H66V6H-66Z", "#FFFFFF", { opacity: 0.3 }),
    ) +
    circle(0, 20, 15, ink) +
    path("M-7 24H7L12 58H-12Z", ink)
  );
}

/** What the padlocks keep shut: they hang on its bar. */
export function cabinet(): string {
  // `x` is the left edge. With a width of 300, doors at -304 and 4 leave a gap of 8 in the middle.
  const door = (x: number): string =>
    rect(x, -210, 300, 520, 16, vertical("#8B5A35", "#6C4125", "#472816"), INK) +
    rect(x + 26, -184, 248, 468, 10, "none", { stroke: "#B07A4C", "stroke-width": 6 });
  return (
    rect(-324, -340, 648, 694, 20, vertical("#6C4125", "#3A2012"), INK) +
    rect(-341, -361, 682, 50, 14, vertical("#B07A4C", "#7A4C34"), INK) +
    door(-304) +
    door(4) +
    rect(-310, -322, 620, 44, 14, iron.fill, INK)
  );
}
