/** The old tree on which the lingbao live: three lit perches, and two ladders of boards at its sides. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { darkWood, deepStone, fine, gold, inked, line, rod, wood } from "../brush";
import { lands } from "../lands";
import { backdrop, grains, lantern, masonry, motes, scatter, type Spot } from "./scenery";

/** The middle of whatever lies on each perch, and on each board. */
export const perches: readonly Spot[] = [
  [290, 400],
  [540, 330],
  [790, 400],
];
/**
 * The order is left ladder from top to bottom, then the right one: index 0 is 112, 650 and index 3
 * is 968, 650. Code that assigns things by index depends on it. The two x values mirror each other
 * about 540 and match the ladder calls in spiritTree.
 */
export const boards: readonly Spot[] = [112, 968].flatMap((x) =>
  [650, 826, 1002].map((y): Spot => [x, y]),
);

const bark = vertical("#9A6238", "#5E341A", "#3C2214");

/**
 * Its three limbs have to pass under the perches. A perch's twig runs from 118 to 160 below its
 * spot, so the left one ends at y 560 by x 290, where the limb lies at roughly 485 to 550. Moving
 * a perch means redrawing a limb.
 */
const trunk =
  path(
    "M420 1090Q486 1000 470 860Q456 700 380 610Q300 540 214 520L228 470Q344 486 430 556Q452 470 440 380H500Q500 480 520 560Q530 470 572 380H636Q590 480 596 580Q690 486 858 470L866 522Q740 548 668 640Q610 730 616 880Q616 1010 684 1090Q620 1062 590 1078Q546 1050 508 1080Q470 1060 420 1090Z",
    bark,
    inked,
  ) +
  line(
    "M508 640Q520 780 506 960M566 660Q550 800 570 1000M470 600Q500 640 500 700M610 620Q586 660 584 720",
    "#3C2214",
    8,
    { opacity: 0.6 },
  ) +
  ellipse(540, 800, 30, 44, "#2A160C", fine) +
  glow(540, 806, 60, 70, "#FFB25A", 0.8);

/**
 * Centred on its origin so that it can be scattered at several sizes and mirrored with a negative
 * x scale.
 */
const crown = path(
  "M-190 40C-252 26-240-50-182-60C-190-128-100-160-56-122C-22-178 82-170 94-112C152-138 214-84 186-40C238-10 206 56 150 44C110 84 40 74 16 48C-30 84-120 90-190 40Z",
  vertical("#4FA284", "#276A5C", "#184A48"),
  inked,
);
/**
 * Kept apart from the crown because the pair behind the trunk goes without these highlights and
 * only the four in front get them.
 */
const shine = line(
  "M-150-20Q-140-56-104-58M-30-100Q0-126 40-116M110-64Q140-70 152-44",
  "#8FDDB8",
  9,
  {
    opacity: 0.55,
  },
);

/** A bowl of gold on a short twig; what lies in it glows. */
const perch =
  glow(0, 0, 190, 190, "#FFB25A", 0.75) +
  rod("M0 118V160", "#8E4E24", 16) +
  path("M-104 74Q-92 132 0 134Q92 132 104 74Z", gold, inked) +
  ellipse(0, 74, 106, 26, vertical("#8E5A30", "#FFDD9C"), inked) +
  line("M-62 104Q0 122 62 104", "#FFF3C4", 5, { opacity: 0.7 });

/**
 * The spot is the middle of what lies on the plank, so the plank itself starts 62 lower. It is 168
 * wide and juts 12 past each rope of the ladder.
 */
const board =
  glow(0, 6, 92, 92, "#FFB25A", 0.42) +
  rect(-84, 62, 168, 24, 8, wood, inked) +
  line("M-64 72H-10M10 74H58", "#6B3A1C", 4, { opacity: 0.5 });

/**
 * The ropes end at y 1092, just under the lowest plank, which spans 1064 to 1088.
 */
const ladder = (x: number): string =>
  rod(`M${x - 72} 470V1092M${x + 72} 470V1092`, "#D9A066", 7) +
  rect(x - 92, 456, 184, 26, 10, darkWood, inked);

/** A round floor before the tree, on which the lineup stands. */
const terrace =
  ellipse(540, 1110, 620, 160, ink, { opacity: 0.35 }) +
  ellipse(540, 1096, 600, 150, deepStone, inked) +
  ellipse(540, 1086, 520, 118, "none", { stroke: "#F0BC4E", "stroke-width": 5, opacity: 0.5 }) +
  glow(540, 1060, 460, 150, "#FFB25A", 0.45);

/**
 * Two crowns go behind the trunk and four before it, which gives the tree its depth. Ladders
 * precede the boards so that planks cover the ropes. The wall is lit from each perch, so its light
 * follows that list.
 */
export const spiritTree = (): string =>
  backdrop("#07141F", "#143A4E", "#0E2533") +
  masonry(
    [-20, -120, 1120, 1240],
    [148, 70],
    lands.tomb.stone,
    perches.map(([x, y]) => ({ x, y, reach: 460 })),
  ) +
  rect(0, -120, 1080, 420, 0, vertical([0, "#050D14", 0.9], [1, "#050D14", 0])) +
  grains(5, 26, [40, 120, 1000, 500], "#BFF2D4", 5, 0.5) +
  circle(540, 330, 250, "#8FDDB8", { opacity: 0.06 }) +
  rect(-20, 1060, 1120, 1240, 0, vertical("#234C60", "#123040", "#0B1D29"), inked) +
  terrace +
  scatter(crown, [
    [190, 330, 0.9],
    [890, 330, [-0.9, 0.9]],
  ]) +
  trunk +
  scatter(crown + shine, [
    [130, 460, 0.82],
    [950, 460, [-0.82, 0.82]],
    [390, 250, 0.92],
    [690, 250, [-0.92, 0.92]],
  ]) +
  ladder(112) +
  ladder(968) +
  scatter(perch, [...perches]) +
  scatter(board, [...boards]) +
  at(404, 640, lantern, { scale: 0.62 }) +
  at(682, 660, lantern, { scale: 0.62 }) +
  motes(11, [80, 240, 920, 760]);
