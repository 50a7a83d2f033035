/** The lantern ring: a stone stage at night, with the stands behind it and room for the crowd around. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, fine, gold, inked, line, paleStone, rod, shadow } from "../brush";
import { chance } from "../light";
import { prop } from "../props";
import {
  backdrop,
  column,
  fret,
  grains,
  lantern,
  motes,
  roof,
  scatter,
  type Spot,
} from "./scenery";

/** Where the figures walk: an oval that fills this box. */
export const arenaRing: Box = [20, 600, 1040, 730];

/**
 * The paving, the stage and its glow are measured from this box. The gate, lamp posts and steps
 * have fixed places, so moving the box means moving them by hand.
 */
const [left, top, width, height] = arenaRing;
/**
 * With the box as it stands, the middle is 540, 965.
 */
const [x, y] = [left + width / 2, top + height / 2];
/** Of the raised stage in the middle, which only duellists enter. */
const [across, deep] = [418, 293];

const lacquer = vertical("#D2583A", "#8A2F1E");

/** A row of heads in the dark: one path a shade. */
function spectators(seed: number, foot: number, count: number, shade: string): string {
  // Two draws are taken for each head, first sideways, then height. One more draw in the loop
  // would shift all the heads after it.
  const next = chance(seed);
  const step = 1120 / count;
  // The index is called `at` here and hides the imported function of that name inside this
  // callback.
  const heads = Array.from({ length: count }, (_, at) => {
    // With 17 heads the step is about 65.9. For index 2 and a draw of 0.5 the middle is 131.8 - 10
    // + 7, rounded to 129. Shoulders are 68 wide, so heads in such a row just about touch.
    const middle = Math.round(at * step - 10 + next() * 14);
    const crown = Math.round(foot - 58 - next() * 16);
    // Shoulders rise from the foot line to a neck 28 wide, and the large arc of radius 22 goes
    // round over the top. Its highest point is 9 above `crown`: for 386 it is 377.
    return `M${middle - 34} ${foot}Q${middle - 34} ${crown + 34} ${middle - 14} ${crown + 30}A22 22 0 1 1 ${middle + 14} ${crown + 30}Q${middle + 34} ${crown + 34} ${middle + 34} ${foot}Z`;
  });
  return path(heads.join(""), shade, { stroke: ink, "stroke-width": 4 });
}

/**
 * The wall starts on the foot line of the row above it and is drawn after that row, so it cuts the
 * figures off cleanly. The next row's heads then rise in front of this wall.
 */
const stand = (foot: number, rise: number): string =>
  rect(-20, foot, 1120, rise, 0, vertical("#3E6F84", "#1D4054"), inked) +
  fret(0, foot + 16, 1080, 16, "#FFD873");

/**
 * Built round x 0 with its foot near y 0, then set down whole. It is made when the module loads,
 * so the props must be ready by then; a circular import from them would break this.
 */
const gate =
  column(-250, -300, 10, lacquer, 52) +
  column(250, -300, 10, lacquer, 52) +
  rect(-262, -292, 524, 40, 8, vertical("#E9B64A", "#9C6420"), inked) +
  at(0, -290, roof(300, 96, vertical("#5FB0A0", "#1F6A66"))) +
  rect(-130, -268, 260, 84, 14, vertical("#7A2A1E", "#4E160F"), inked) +
  rect(-116, -256, 232, 60, 8, "none", { stroke: "#F0BC4E", "stroke-width": 5 }) +
  // Two crossed blades in place of a name.
  line("M-44-250L44-202M44-250L-44-202", "#FFE9A0", 11) +
  line("M-52-214L-30-196M52-214L30-196", "#E08A12", 9) +
  at(0, 0, prop("drum").drawing, { scale: 1.5 });

/**
 * The cloth flies to the right of the pole. The one at 908 is given a negative width scale, which
 * mirrors it, so both point towards the gate.
 */
const pennant =
  rod("M0 0V-300", "#8E5A34", 12) +
  path("M6-292H98L78-244L98-196H6Z", cinnabar, inked) +
  circle(44, -244, 20, gold, fine);

/**
 * The wide dark line under the narrow brown one leaves 4 of outline on either side of the arm. The
 * lantern hangs 40 to the right of the post.
 */
const lampPost =
  shadow(40) +
  rod("M0 0V-190", "#7A4A2A", 12) +
  line("M-2-188H40", ink, 14) +
  line("M-2-188H40", "#A8703E", 6) +
  at(40, -134, lantern, { scale: 0.95 });

/**
 * A negative first scale turns a post round so that its lantern hangs inwards: at 1010 with -0.8
 * it is at 978. The nearer pair is larger. Their glows all sit 130 above the foot, between the
 * lantern heights of 107 and 174.
 */
const posts: Spot[] = [
  [70, 640, 0.8],
  [1010, 640, [-0.8, 0.8]],
  [34, 1370, 1.3],
  [1046, 1370, [-1.3, 1.3]],
];

/**
 * These ellipses are painted from the outside in, so a larger one moved later would hide the rest.
 * The paving has radii 550 and 407 and so runs past the oval of 520 by 365 where figures walk. The
 * stage wall is centred 22 to 30 lower than the floor, so it shows only along the front.
 */
const stage =
  ellipse(x, y + 34, width / 2 + 46, height / 2 + 62, ink, { opacity: 0.45 }) +
  ellipse(x, y + 16, width / 2 + 36, height / 2 + 48, vertical("#35617A", "#16354A"), inked) +
  ellipse(x, y, width / 2 + 30, height / 2 + 42, vertical("#5D8FA3", "#3F7086", "#4E8298")) +
  // The wall of the stage, and its floor in the light.
  ellipse(x, y + 30, across + 14, deep + 12, ink) +
  ellipse(x, y + 22, across + 8, deep + 8, vertical("#A5572E", "#6E3018")) +
  ellipse(x, y, across + 8, deep + 6, vertical("#E9B64A", "#A86A22"), inked) +
  ellipse(x, y, across - 14, deep - 10, vertical("#F3D9A4", "#D9A565", "#E8BE80")) +
  ellipse(x, y, across - 46, deep - 34, "none", { stroke: "#A86A34", "stroke-width": 6 }) +
  ellipse(x, y, across - 62, deep - 46, "none", {
    stroke: "#A86A34",
    "stroke-width": 4,
    "stroke-dasharray": "26 20",
  }) +
  // The emblem under the duellists: a lamp's flame in a ring.
  ellipse(x, y, 132, 92, "none", { stroke: "#B9743C", "stroke-width": 8, opacity: 0.8 }) +
  path(
    `M${x} ${y - 70}C${x + 64} ${y - 14} ${x + 52} ${y + 44} ${x} ${y + 52}C${x - 52} ${y + 44} ${x - 64} ${y - 14} ${x} ${y - 70}Z`,
    "#C98648",
    { opacity: 0.55 },
  );

/**
 * The ground from 586 down must come after the stands and before the stage and lamp posts. The
 * steps stay centred on 540 while they widen by 34 to each side, drop by 26 and fade: the last is
 * 616 wide, at 1444, with opacity 0.6.
 */
export const arenaVenue = (): string =>
  backdrop("#081622", "#123048", "#1D4A5E", "#0E2838", "#081620") +
  grains(4, 46, [0, -110, 1080, 360], "#FFF3C4", 5, 0.8) +
  glow(540, 330, 640, 420, "#FFB25A", 0.42) +
  path("M-20 420L120 270L260 360L420 230L560 330L760 210L900 330L1100 250V640H-20Z", "#0F2A3A") +
  spectators(3, 452, 17, "#16364A") +
  stand(452, 54) +
  spectators(8, 528, 15, "#1F4A60") +
  stand(528, 58) +
  at(540, 566, gate) +
  scatter(pennant, [
    [172, 572, 0.95],
    [908, 572, [-0.95, 0.95]],
  ]) +
  rect(-20, 586, 1120, 1700, 0, vertical("#2B5A70", "#1A4054", "#0E2838", "#0A1D2A")) +
  stage +
  glow(x, y - 30, 520, 360, "#FFE2A0", 0.5) +
  scatter(lampPost, posts) +
  posts.map(([left, foot]) => glow(left, foot - 130, 170, 170, "#FFB25A", 0.5)).join("") +
  // The steps down to the yard.
  [0, 1, 2]
    .map((step) =>
      rect(300 - step * 34, 1392 + step * 26, 480 + step * 68, 30, 6, paleStone, {
        stroke: ink,
        "stroke-width": 5,
        opacity: 0.9 - step * 0.15,
      }),
    )
    .join("") +
  rect(
    0,
    1460,
    1080,
    820,
    0,
    vertical([0, "#06111A", 0], [0.3, "#06111A", 0.55], [1, "#06111A", 0.8]),
  ) +
  motes(6, [60, 620, 960, 760]);
