/** The crooked towers beside the road, and the chambers of their mazes. */
import { colours } from "../../parts/theme";
import { at, type Box, circle, glow, inside, path, rect, vertical } from "../../svg";
import { cinnabar, darkWood, fine, gold, inked, line, rod, wood } from "../brush";
import { lands } from "../lands";
import { backdrop, grains, lantern, masonry, motes, roof } from "./scenery";

const { ink } = colours;

/**
 * The ridge starts at -12 and the foot beam ends at 388, so a storey reaches slightly beyond this
 * box above and below.
 */
export const storeyBox: Box = [0, 0, 1080, 380];
/**
 * The block covers 165 by 183, its side included. The box leaves 8 around it, and 6 at the foot.
 */
export const chamberBox: Box = [-8, -8, 181, 197];
/**
 * Square, so that a bridge fits it lying or turned.
 */
export const plankBox: Box = [0, 0, 72, 72];
export const keyholeBox: Box = [-24, -24, 48, 48];

/** One storey under its eaves; its door is at the left, and the wall leaves room for a board. */
export function storey(isLit: boolean): string {
  // The lamp keeps its place by the door and only its reach changes. A block 260 away gets half
  // the light at a reach of 520, but none at 170, where `masonry` stops at zero.
  const lamps = isLit ? [{ x: 230, y: 230, reach: 520 }] : [{ x: 230, y: 230, reach: 170 }];
  // Not painted itself: it only gives `inside` the bounds for the blocks.
  const wall = rect(80, 70, 920, 310, 0, "none");
  const doorway = isLit ? vertical("#FFE9A0", "#F09A1A") : vertical("#06111A", "#122A38");
  // The ink beneath is what shows as joints: blocks are set in by 7 on each side and their stroke
  // gives back 4.5, leaving gaps of 5. The pillars, the beam and the roof come later to cover the
  // edges of the wall.
  return (
    rect(80, 70, 920, 310, 0, ink) +
    inside(wall, masonry([80, 70, 920, 310], [132, 62], lands.tomb.stone, lamps)) +
    rect(80, 70, 920, 320, 0, "none", inked) +
    path("M140 356V220Q140 132 236 132Q332 132 332 220V356Z", doorway, inked) +
    (isLit ? glow(236, 270, 190, 150, "#FFE9A0", 0.5) : "") +
    rect(66, 70, 36, 300, 0, cinnabar, inked) +
    rect(978, 70, 36, 300, 0, cinnabar, inked) +
    rect(40, 354, 1000, 34, 8, wood, inked) +
    at(540, 84, roof(500, 84, vertical("#5FB0A0", "#1F6A66"))) +
    (isLit ? at(36, 160, lantern, { scale: 0.6 }) + at(1044, 160, lantern, { scale: 0.6 }) : "")
  );
}

/** The dark inside of a tower, in which the chambers hang. */
export const mazeHall = (): string =>
  backdrop("#06111A", "#122A38") +
  masonry([-10, -120, 1100, 2400], [162, 94], lands.tomb.stone, [
    { x: 60, y: 420, reach: 380 },
    { x: 1020, y: 420, reach: 380 },
  ]) +
  rect(
    0,
    -120,
    1080,
    2400,
    0,
    vertical(
      [0, "#06111A", 0.6],
      [0.2, "#06111A", 0.35],
      [0.35, "#06111A", 0.78],
      [1, "#06111A", 0.85],
    ),
  ) +
  rod("M-20 210H1100", "#5E341A", 30) +
  [70, 1010]
    .map(
      (x) =>
        line(`M${x} 220V320`, ink, 6) +
        glow(x, 380, 170, 170, "#FFB25A", 0.5) +
        at(x, 370, lantern),
    )
    .join("") +
  motes(4, [80, 460, 920, 1200]);

/**
 * For each state, first the face and then the side of the block.
 */
const chamberColours = {
  dark: ["#1B3A4C", "#0E2230"],
  open: ["#FFDD9C", "#8E6152"],
  done: ["#7C7686", "#3A4058"],
};

/** A block of stone seen from above, 165 square. */
export function chamber(state: string): string {
  // Any other word takes the dark pair, so the lookup has colours for every string.
  const [face, side] = chamberColours[state === "open" || state === "done" ? state : "dark"];
  // The side lies 20 lower and is painted first; the face covers it down to 160, which leaves a
  // rim of 23 that gives the block its thickness.
  return (
    rect(0, 20, 165, 163, 18, side, inked) +
    rect(0, 0, 165, 160, 18, state === "open" ? vertical(face, "#D89A60") : face, inked) +
    line("M4 54H161M4 108H161M60 4V54M110 54V108M48 108V156", ink, 3, { opacity: 0.22 }) +
    line("M22 10H143", "#FFFFFF", 5, { opacity: state === "dark" ? 0.08 : 0.35 }) +
    grains(2, 9, [14, 14, 137, 130], ink, 5, 0.2)
  );
}

/** A bridge from left to right; turned, from top to bottom. */
export function planks(isUpright: boolean): string {
  // Drawn about 0, 0, so that turning it does not shift it.
  const bridge =
    rect(-34, -28, 68, 56, 4, darkWood, fine) +
    line("M-17 -28V28M0 -28V28M17 -28V28", ink, 3) +
    rod("M-32 -28H32M-32 28H32", "#D9945A", 5);
  // The middle of `plankBox` is 36, 36. The bridge is 68 long, so lying or turned it keeps 2 clear
  // at either end.
  return at(36, 36, bridge, { rotate: isUpright ? 90 : 0 });
}

/**
 * The arc takes the long way round from -3 to 3, which makes the round head above the slot; the
 * short way would leave only a shallow cap. The disc's radius of 20 leaves 4 for its outline in
 * `keyholeBox`.
 */
export const keyhole = (isOpened: boolean): string =>
  circle(0, 0, 20, isOpened ? gold : "#3A6C80", fine) +
  path("M-7 12L-3 0A7 7 0 1 1 3 0L7 12Z", isOpened ? "#FFFDF0" : ink);
