/** The ladder: seven landings, one above the other, up to where the lamp never goes out. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { deepStone, fine, gold, inked, line, paleStone, rod, wood } from "../brush";
import { prop } from "../props";
import { backdrop, clouds, grains, lantern, motes, ridge, roof, scatter } from "./scenery";

/**
 * Also the highest grade that ladderGrade tells apart, so metals needs exactly as many pairs.
 */
const LANDINGS = 7;

/** From the lowest to the highest: its middle, its height and its size. */
const landings = Array.from({ length: LANDINGS }, (_, at) => {
  // Shrinks from 1 at the bottom to 0.31 at the seventh landing. The parameter hides the imported
  // at within this callback, so nothing can be placed with it here.
  const size = 1 - at * 0.115;
  // Even landings lie left of the middle and odd ones right, ever closer to it. The square makes
  // the gaps shrink with the height: the first landings are at 1130 and 995, 135 apart, the last
  // two at 515 and 410, 105 apart.
  return { x: 540 + (at % 2 ? 1 : -1) * 150 * size, y: 1130 - at * 138 + at * at * 3, size };
});

/** A ladder between two points, its rungs as far apart as it is wide. */
function ladder(fromX: number, fromY: number, toX: number, toY: number, width: number): string {
  // The rungs stand about 0.42 of the width apart, rounded so that the gaps come out equal. The
  // foot comes first and has to lie lower than the top, as the count is taken from fromY - toY.
  // For the ladder at the foot of the tower, 160 / 29.4 gives 5 gaps and so 4 rungs.
  const steps = Math.round((fromY - toY) / (width * 0.42));
  const rungs = Array.from({ length: steps - 1 }, (_, step) => {
    // Starts one gap above the foot and stops one below the top, so no rung lies on a landing. In
    // the same ladder the first share is 0.2, which puts the rung's middle at 456, 1258.
    const share = (step + 1) / steps;
    const [x, y] = [fromX + (toX - fromX) * share, fromY + (toY - fromY) * share];
    return `M${Math.round(x - width / 2)} ${Math.round(y)}h${Math.round(width)}`;
  }).join("");
  const rail = (side: number) =>
    `M${Math.round(fromX + side)} ${Math.round(fromY)}L${Math.round(toX + side)} ${Math.round(toY)}`;
  const rails = rail(-width / 2) + rail(width / 2);
  // Each part is stroked in ink first and then narrower in wood, which leaves a dark edge. The
  // rails come last and cover the ends of the rungs.
  return (
    line(rungs, ink, width * 0.2) +
    line(rungs, "#C98648", width * 0.1) +
    line(rails, ink, width * 0.26) +
    line(rails, "#8E4E24", width * 0.14)
  );
}

/**
 * The scale reaches everything inside at, but the glow is added outside it and multiplies by size
 * itself.
 */
const landing = ({ x, y, size }: (typeof landings)[number]): string =>
  at(
    x,
    y,
    rod("M-150 0V60M150 0V60", "#5E341A", 16) +
      rect(-196, -6, 392, 34, 8, wood, inked) +
      line("M-180 14H180", "#F0BC4E", 5, { "stroke-dasharray": "22 14" }) +
      rod("M-178-8V-64M178-8V-64", "#B5492E", 10) +
      at(-178, -104, lantern, { scale: 0.72 }) +
      at(178, -104, lantern, { scale: 0.72 }),
    { scale: size },
  ) + glow(x, y - 60 * size, 250 * size, 120 * size, "#FFB25A", 0.4);

/**
 * The ladders come before the landings, so that the boards cover their ends.
 */
const tower =
  landings
    .slice(1)
    .map((to, at) => {
      // The list starts at the second landing, so the same index in the full list is the landing
      // below it.
      const from = landings[at]!;
      // Shifts both ends towards the side to which the climb leads: the first ladder goes from the
      // left landing to the right one, so side is -70 and subtracting it moves the foot from 390
      // to 460.
      const side = at % 2 ? 70 : -70;
      return ladder(from.x - side * from.size, from.y, to.x - side * to.size, to.y, 56 * from.size);
    })
    .join("") + landings.map(landing).join("");

/** The lamp at the very top. */
const summit =
  glow(540, 230, 330, 300, "#FFE2A0", 0.8) +
  at(540, 262, roof(112, 56, vertical("#5FB0A0", "#1F6A66")), { scale: 0.9 }) +
  at(540, 330, lantern, { scale: 1.3 });

/**
 * Clouds are painted both before and after the tower, so it stands among them. The lowest ladder
 * comes after the tower but before the rock, which hides its foot at 1290.
 */
export const ladderTower = (): string =>
  backdrop("#071420", "#10324C", "#23607A", "#143C50", "#0B2030") +
  grains(6, 90, [0, -110, 1080, 900], "#DFF3FF", 4, 0.8) +
  glow(890, 250, 250, 250, "#FFE9B4", 0.55) +
  circle(890, 250, 70, vertical("#FFF9E4", "#FFDF98")) +
  ridge("-20 980L130 820L290 1000L470 870L640 1010L840 840L1100 980", 2280, "#1A4A60") +
  clouds(
    [
      [120, 470, 1.1],
      [980, 560, 1.3],
      [60, 800, 1.5],
      [1030, 930, 1.6],
    ],
    "#BFDCE8",
    0.35,
  ) +
  summit +
  tower +
  clouds(
    [
      [180, 1010, 1.2],
      [930, 1080, 1.1],
    ],
    "#E4F2F4",
    0.3,
  ) +
  // The stone at its foot, where one takes a breath.
  ladder(470, 1290, 400, 1130, 70) +
  ellipse(540, 1330, 640, 130, ink, { opacity: 0.4 }) +
  path("M-20 1290Q540 1200 1100 1290V2290H-20Z", deepStone, inked) +
  path("M-20 1300Q540 1212 1100 1300V1380Q540 1300-20 1380Z", paleStone, fine) +
  line(
    "M150 1274L120 1352M360 1244L344 1324M560 1240V1318M760 1246L778 1326M940 1270L972 1350",
    ink,
    4,
    {
      opacity: 0.3,
    },
  ) +
  scatter(prop("lionStatue").drawing, [
    [96, 1330, 1.1],
    [984, 1330, [-1.1, 1.1]],
  ]) +
  glow(540, 1270, 480, 170, "#FFB25A", 0.4) +
  rect(
    0,
    1420,
    1080,
    860,
    0,
    vertical([0, "#06111A", 0], [0.3, "#06111A", 0.6], [1, "#06111A", 0.85]),
  ) +
  motes(7, [80, 300, 920, 950]);

/**
 * The badge is centred on 0, 0 and almost fills this: the wings reach 118 to the sides and the
 * crown 120 up.
 */
export const gradeBox: Box = [-120, -120, 240, 240];

/**
 * A light and a dark tone for each grade, from the lowest to the highest.
 */
const metals = [
  ["#D9A066", "#8E5A30"],
  ["#E0A878", "#9A5A34"],
  ["#E3EDF2", "#8CA6B4"],
  ["#8FD6C0", "#2F8A78"],
  ["#9CCBF2", "#3A72B0"],
  ["#D4A8F4", "#7A48B4"],
  ["#FFE9A0", "#E08A12"],
] as const;

/** The badge of a grade, from 1 to 7: a lamp between the rungs that lead to it. */
export function ladderGrade(grade: number): string {
  // Any whole number finds its metal: 0 counts as 1, and 9 as 7.
  const [light, dark] = metals[Math.min(Math.max(grade, 1), LANDINGS) - 1]!;
  const metal = vertical(light, dark);
  // From 62 upwards, 22 apart. The fifth rung lies at -26, on the height of the lantern, so there
  // are never more.
  const rungs = Array.from({ length: Math.min(grade, 5) }, (_, at) => `M-30 ${62 - at * 22}h60`);
  // Wings start at grade 3, the larger lantern at 4 and the golden crown at 5; from 5 to 7 only
  // the metal changes. They are painted before the shield, which covers their roots.
  const wings =
    grade > 2
      ? path(
          "M-66-10Q-116-36-112-84Q-88-62-60-56ZM66-10Q116-36 112-84Q88-62 60-56ZM-70 26Q-116 12-118-30Q-92-12-66-8ZM70 26Q116 12 118-30Q92-12 66-8Z",
          metal,
          fine,
        )
      : "";
  const crown =
    grade > 4
      ? path("M-40-84L-50-118L-22-102L0-120L22-102L50-118L40-84Z", gold, fine)
      : path("M-24-84H24L16-100H-16Z", metal, fine);
  return (
    wings +
    path("M0-96L74-58V34Q60 84 0 114Q-60 84-74 34V-58Z", metal, inked) +
    path("M0-76L56-46V28Q44 66 0 90Q-44 66-56 28V-46Z", vertical("#23506A", "#0E2838"), fine) +
    line("M-24 70V-36M24 70V-36", "#C98648", 8) +
    line(rungs.join(""), "#F0BC4E", 9) +
    glow(0, -26, 56, 56, "#FFD24A", 0.8) +
    at(0, -26, lantern, { scale: grade > 3 ? 0.86 : 0.7 }) +
    crown
  );
}
