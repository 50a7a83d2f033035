/** The mouth of the forbidden valley: a great gate with more notices than any visitor can read. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import {
  cinnabar,
  darkWood,
  deepStone,
  fine,
  gold,
  inked,
  line,
  paleStone,
  rod,
  wood,
} from "../brush";
import { put } from "./guildCorners";
import { backdrop, clouds, grains, lantern, motes, pines, ridge, roof, scatter } from "./scenery";

/** A board with a drawn request; `mark` is what it asks for. */
const notice = (mark: string): string =>
  path("M-66-44H66L62 46H-62Z", wood, inked) +
  path("M-50-30H50L47 32H-47Z", "#FFF3D2", fine) +
  mark;

/**
 * Drawn around its own origin, because it is used at two sizes: plain on a post and at 1.5 on the
 * board over the gate. There the closed eyes reach 45 to each side of 540, well inside the cream
 * sheet that runs from 414 to 666.
 */
const sleeping =
  line("M-30 2Q-18 16-6 2M6 2Q18 16 30 2", ink, 7) +
  line("M-8 24H8", ink, 5) +
  circle(38, -18, 5, ink);
/**
 * The red stroke comes last so that it crosses out the bowl. It runs 12 past the bowl's rim at
 * either end, from -34 to 34 against -22 to 22.
 */
const noFeeding =
  path("M-22-4H22Q18 22 0 22T-22-4Z", "#D9924A", fine) + line("M-34 24L34-24", "#E24A32", 9);
/**
 * The two red strokes mirror each other across x 0, so a change to one needs the same change with
 * the sign of x turned in the other.
 */
const hush =
  line("M0-22V8", ink, 11) + circle(0, 22, 7, ink) + line("M-34-20L-22 0M34-20L22 0", "#E24A32", 7);

/**
 * The origin is the foot of the pole. The board hangs from -204 to -114 and is painted second,
 * which hides the pole's end at -150. The lean wraps both, so the board tilts with its pole.
 */
const post = (x: number, y: number, lean: number, board: string): string =>
  at(x, y, rod("M0 0V-150", "#7A4A1E", 16) + at(0, -160, board), { rotate: lean });

/**
 * Two strokes on one path: the dark one is 15 wide and the dashed one 7, which leaves a rim of 4
 * on each side and dark gaps between the links. The lower end at 560 disappears behind the board,
 * whose top edge is at 552 and which must be painted later.
 */
const chain = (x: number): string =>
  line(`M${x} 470V560`, ink, 15) +
  line(`M${x} 470V560`, "#C9A058", 7, { "stroke-dasharray": "5 15" });

/**
 * Everything is measured from the centre line x. For 270 the shaft covers 208 to 332 and so hides
 * the edge of the doorway at 300. The foot is painted over the shaft, which ends at 1080, inside
 * the foot's 1010 to 1094.
 */
const pillar = (x: number): string =>
  rect(x - 62, 380, 124, 700, 8, vertical("#C9482E", "#7E2214"), inked) +
  line(`M${x - 30} 410V1040`, "#FF9C7E", 8, { opacity: 0.4 }) +
  rect(x - 76, 1010, 152, 84, 10, deepStone, inked) +
  rect(x - 70, 440, 140, 26, 6, gold, fine);

/** Where the three of a team stand; the screen puts them there. */
export const gatePlaces = [
  [220, 1500],
  [540, 1540],
  [860, 1500],
] as const;

/**
 * Takes its pair straight from `gatePlaces`, so moving a place moves its stone too. `map` also
 * hands over the index, which is ignored here; a second parameter would silently receive it.
 */
const stone = ([x, y]: readonly [number, number]): string =>
  ellipse(x, y + 14, 140, 44, ink, { opacity: 0.45 }) +
  ellipse(x, y, 136, 42, vertical("#A6E6C8", "#2A8270"), inked) +
  ellipse(x, y - 4, 102, 28, "none", { stroke: "#E9FFF4", "stroke-width": 5, opacity: 0.5 });

/**
 * Later pieces paint over earlier ones, so the order of the sum is the depth of the picture. The
 * dark passage comes before the doors, the doors before the pillars, and the ground after them to
 * bury their feet. The two dark fades come near the end and tint what lies under them, while the
 * motes follow and stay bright. The lower fade starts at nothing at 1560 and reaches 0.62 a
 * quarter of the way down, at 1740.
 */
export const forbiddenGate = (): string =>
  backdrop("#0A1A2C", "#16384E", "#2C6070", "#5A8A86", "#2A4A52") +
  grains(53, 70, [0, -100, 1080, 420], "#EAF6F2", 5, 0.8) +
  circle(540, 250, 120, "#FFF2C4", { opacity: 0.9 }) +
  glow(540, 250, 340, 340, "#FFE3A8", 0.35) +
  ridge("80 420L240 300L400 520L700 500L860 320L1010 440", 1100, vertical("#1F4C60", "#16384A")) +
  clouds(
    [
      [190, 560, 1],
      [900, 600, 1.1],
    ],
    "#A9D0D8",
    0.3,
  ) +
  pines([
    [86, 950, 1.3],
    [230, 900, 0.9],
    [880, 910, 1],
    [1010, 960, 1.4],
  ]) +
  // The rocks of the pass.
  path(
    "M-20 1120V520Q60 480 90 610T170 800L196 1120ZM1100 1120V500Q1010 500 990 620T910 810L884 1120Z",
    vertical("#5E8C98", "#2A4E5E"),
    inked,
  ) +
  line("M20 640L74 720L50 830M1050 640L1004 740L1034 850", "#8FB8C0", 7, { opacity: 0.5 }) +
  // Behind the doors.
  rect(300, 440, 480, 640, 0, vertical("#07101A", "#1A2430", "#4A3226"), inked) +
  glow(540, 900, 330, 360, "#FF8A3C", 0.55) +
  path("M300 470L212 520V1120L300 1080ZM780 470L868 520V1120L780 1080Z", darkWood, inked) +
  line(
    "M232 620L290 590M232 800L290 780M232 980L290 970M848 620L790 590M848 800L790 780M848 980L790 970",
    "#E9B64A",
    9,
  ) +
  pillar(270) +
  pillar(810) +
  at(540, 440, roof(380, 150, vertical("#3C7A86", "#1A4250"))) +
  chain(450) +
  chain(630) +
  path("M392 552H688L674 668H406Z", cinnabar, inked) +
  path("M414 570H666L656 650H424Z", "#FFF3D2", fine) +
  at(540, 606, sleeping, { scale: 1.5 }) +
  scatter(lantern, [
    [190, 560, 1.3],
    [890, 560, 1.3],
  ]) +
  glow(190, 560, 190, 190, "#FFB25A", 0.5) +
  glow(890, 560, 190, 190, "#FFB25A", 0.5) +
  path("M-20 1090Q540 1030 1100 1090V2290H-20Z", vertical("#5A7A76", "#34545A", "#14282F"), inked) +
  // The threshold on which he sits.
  ellipse(540, 1180, 400, 112, ink, { opacity: 0.45 }) +
  ellipse(540, 1160, 392, 106, deepStone, inked) +
  ellipse(540, 1136, 376, 96, paleStone, inked) +
  ellipse(540, 1132, 300, 68, "none", {
    stroke: "#2C5566",
    "stroke-width": 8,
    "stroke-dasharray": "46 20",
  }) +
  post(92, 1290, -8, notice(noFeeding)) +
  post(980, 1300, 7, notice(hush)) +
  post(180, 1344, 5, notice(sleeping)) +
  put("lanternPost", 30, 1490, 0.9) +
  gatePlaces.map(stone).join("") +
  rect(0, -120, 1080, 420, 0, vertical([0, "#050D14", 0.9], [1, "#050D14", 0])) +
  rect(
    0,
    1560,
    1080,
    720,
    0,
    vertical([0, "#06111A", 0], [0.25, "#06111A", 0.62], [1, "#06111A", 0.88]),
  ) +
  motes(29, [80, 420, 920, 840]);
