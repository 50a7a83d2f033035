/** A team on its run: the map of its roads, the stove by the way, the table with the cards. */
import { at, type Box, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { darkWood, fine, flame, inked, line, rod, shadow, wood } from "../brush";
import { type Land, lands } from "../lands";
import { lit, mix } from "../light";
import { pawPrint } from "../props/paw";
import { nature } from "../props/nature";
import { tomb } from "../props/tomb";
import {
  backdrop,
  column,
  fret,
  grains,
  lantern,
  masonry,
  motes,
  pines,
  scatter,
  type Spot,
} from "./scenery";
import { type Point, type RoadPlan, roadMap, stretchesOf } from "./teamRoads";

/**
 * The lamplight shared by card, table and stove, so that the three seem lit by the same lamps.
 */
const WARM = "#FFB25A";

/** What grows beside the roads of a land. */
const growths: Record<Land, () => string> = {
  // Each entry is a function, so only the growth of the land asked for is drawn. The Record type
  // makes the compiler demand an entry when a land is added.
  tomb: () => tomb.stele.draw(),
  forest: () => nature.tree.draw(),
  desert: () => nature.cactus.draw(),
  snow: () => nature.pine.draw(),
  river: () => nature.lotus.draw(),
  volcano: () => nature.rock.draw(),
  bamboo: () => nature.bamboo.draw(),
  sky: () => nature.blossomTree.draw(),
};

/**
 * Both control points sit halfway along the run, one at the height of each end, so a road leaves
 * and arrives in the direction of travel and meets the next stretch without a kink. On a strip,
 * 456, 150 to 634, 216 becomes "M456 150C545 150 545 216 634 216"; on a tall map the same is done
 * with y.
 */
const bent = ([[x, y], [toX, toY]]: [Point, Point], isTall: boolean): string => {
  const [mx, my] = [(x + toX) / 2, (y + toY) / 2];
  return isTall
    ? `M${x} ${y}C${x} ${my} ${toX} ${my} ${toX} ${toY}`
    : `M${x} ${y}C${mx} ${y} ${mx} ${toY} ${toX} ${toY}`;
};

/** The land as an old map shows it, with trodden roads. */
export function teamRoads(land: Land, plan: RoadPlan): string {
  // The map's length follows from the plan: 3 waves with one fork, laid as a strip, make 5 steps
  // of 178 and two edges of 100, so 1090 by 300.
  const map = roadMap(plan);
  const { width, height } = map;
  const { stone, trim } = lands[land];
  // The same list of forks has to go in here as into `roadMap`, and in rising order, since a fork
  // is found by its wave's position in that list. Joining all stretches into one path lets each
  // `line` below stroke the whole net at once, so the half-clear border does not darken where
  // roads meet.
  const roads = stretchesOf(map, plan.forks)
    .map((stretch) => bent(stretch, plan.isTall))
    .join("");
  // One drawing is made and then repeated at every spot.
  const [growth, scale] = [growths[land](), plan.isTall ? 0.62 : 0.4];
  // The count is written again in the line below and must agree with it.
  const spots = Array.from({ length: plan.isTall ? 14 : 12 }, (_, i): Spot => {
    // The half step keeps growths off both ends: the first of 14 stands at 1/28 of the length, the
    // last at 27/28.
    const along = (i + 0.5) / (plan.isTall ? 14 : 12);
    // Even and odd spots take opposite sides. On a tall map, 920 wide, that is about 83 and 856,
    // well outside the forked roads at 240 and 680.
    const aside = i % 2 ? 0.93 : plan.isTall ? 0.09 : 0.24;
    return plan.isTall
      ? [width * aside, height * along, scale]
      : [width * along, height * aside, scale];
  });
  // Paper and a faint tint of the land's stone come first, then three strokes along the same path.
  // Each is narrower than the one before, so 62 under 48 leaves a border of 7 on either side, and
  // the dashes run down the middle.
  return (
    rect(0, 0, width, height, 0, vertical("#F6E6BE", "#EBD4A0", "#DFC189")) +
    rect(0, 0, width, height, 0, lit(stone, 0.5), { opacity: 0.16 }) +
    line(roads, mix("#B98F52", ink, 0.2), plan.isTall ? 62 : 38, { opacity: 0.35 }) +
    line(roads, "#FFF6DC", plan.isTall ? 48 : 28) +
    line(roads, trim, plan.isTall ? 8 : 5, {
      "stroke-dasharray": plan.isTall ? "4 26" : "3 18",
      opacity: 0.9,
    }) +
    scatter(growth, spots)
  );
}

/**
 * The back keeps 6 free on the left, right and top, and its shadow ends at 436, so the outline has
 * room inside the frame.
 */
export const CARD: Box = [0, 0, 300, 440];

/** The back of a card: a lamp in the night, as on every one of them. */
export const cardBack = (): string =>
  rect(6, 12, 288, 424, 30, ink, { opacity: 0.3 }) +
  rect(6, 6, 288, 424, 30, vertical("#E2593F", "#A62A1A", "#6E1F1A"), inked) +
  rect(22, 22, 256, 392, 20, "none", { stroke: "#F0BC4E", "stroke-width": 5 }) +
  fret(40, 44, 220, 20, "#FFE08A") +
  fret(40, 372, 220, 20, "#FFE08A") +
  circle(150, 218, 88, vertical("#173F54", "#0F2D3E"), inked) +
  circle(150, 218, 76, "none", { stroke: "#F0BC4E", "stroke-width": 4, opacity: 0.8 }) +
  glow(150, 218, 110, 110, WARM, 0.8) +
  at(150, 214, lantern, { scale: 1.35 }) +
  scatter(pawPrint("#F0BC4E"), [
    [66, 108, 0.5],
    [234, 330, 0.5],
  ]);

/**
 * For the two columns at the table. They are painted after the shade that falls from the ceiling,
 * so they need a dark first colour of their own.
 */
const post = vertical("#3C1A1C", "#8A2C22", "#6E1F1A");

/** A round table in the lamplight: the cards lie about 540, 1080. */
export const cardTable = (): string =>
  backdrop("#0A1A26", "#1B3A4C", "#0A1822") +
  masonry([-20, -120, 1120, 1010], [150, 74], lands.tomb.stone, [
    { x: 250, y: 430, reach: 460 },
    { x: 830, y: 430, reach: 460 },
  ]) +
  rect(0, -120, 1080, 420, 0, vertical([0, "#050D14", 0.95], [1, "#050D14", 0])) +
  column(44, -120, 910, post) +
  column(1036, -120, 910, post) +
  fret(90, 810, 900, 26, "#F0BC4E") +
  rect(-20, 870, 1120, 1430, 0, vertical("#2A5266", "#122C3C", "#08151E"), inked) +
  line("M250-120V330M830-120V330", ink, 6) +
  glow(250, 400, 250, 250, WARM, 0.7) +
  glow(830, 400, 250, 250, WARM, 0.7) +
  scatter(lantern, [
    [250, 396, 1.5],
    [830, 396, 1.5],
  ]) +
  ellipse(540, 1180, 700, 400, ink, { opacity: 0.4 }) +
  ellipse(540, 1150, 660, 380, darkWood, inked) +
  ellipse(540, 1114, 660, 380, vertical("#C98E58", "#8E5430"), inked) +
  ellipse(540, 1114, 600, 338, vertical("#2F8A76", "#1B6459"), inked) +
  ellipse(540, 1114, 560, 310, "none", { stroke: "#F0BC4E", "stroke-width": 6, opacity: 0.7 }) +
  glow(540, 1090, 620, 330, "#FFDD9C", 0.4) +
  motes(23, [100, 300, 880, 900]) +
  rect(0, 1620, 1080, 660, 0, vertical([0, "#08151E", 0], [1, "#08151E", 0.85]));

/**
 * Zero is the middle of the bowl, not its foot. Set on 1120 at scale 1.1, the foot comes to about
 * 1149, on the table top that runs from 1120 to 1180.
 */
const bowl =
  path("M-52-26H52Q48 20 22 26H-22Q-48 20-52-26Z", vertical("#FFF9EC", "#C9DDE0"), inked) +
  ellipse(0, -26, 52, 13, "#F0C27A", inked) +
  line("M-34-6Q0 8 34-6", "#2B73C4", 5);

/**
 * The second bend mirrors the first, because "t" reflects the last control point, and the wisp
 * climbs 132 in all: from 690 it ends at 558.
 */
const steam = (x: number, y: number): string =>
  line(`M${x} ${y}q-26-34 0-66t0-66`, "#FFF6DC", 12, { opacity: 0.4 });

/**
 * Zero is the ground, and the parts go from the back to the front: the pot comes after the flames,
 * so it hides the stove's upper edge and appears to sit in it. Placed at 960, its mouth lies at
 * 710, just below where the steam starts.
 */
const soupStove =
  shadow(160) +
  path("M-140 4L-124-150Q0-180 124-150L140 4Z", vertical("#E8895E", "#8E3E20"), inked) +
  path("M-60 4V-56Q-60-100 0-100T60-56V4Z", "#3A1410", inked) +
  flame(-18, -6, 1.3) +
  flame(22, -6, 1.15) +
  path("M-118-250H118Q116-150 0-146T-118-250Z", vertical("#7E949C", "#33474F"), inked) +
  line("M-118-232h-30v34h36M118-232h30v34h-36", ink, 9) +
  ellipse(0, -250, 122, 27, vertical("#C9D6D8", "#5E7782"), inked) +
  ellipse(0, -247, 100, 18, vertical("#F6E6A6", "#E2B95C"), fine) +
  path("M-52-250l34-9 8 12-36 7ZM14-245l32-8 10 10-36 7Z", "#FFF8DC", fine);

/** Somebody has left a pot on the stove, and three bowls. */
export const waysideStove = (): string =>
  backdrop("#071624", "#123A52", "#2A6A72", "#12303E", "#081822") +
  grains(5, 60, [0, -110, 1080, 560], "#EAF6F2", 5, 0.7) +
  glow(820, 190, 220, 220, "#FFE9B4", 0.6) +
  circle(820, 190, 74, vertical("#FFF9E4", "#FFDF98")) +
  path("M-20 760V520L150 400L300 520L470 370L650 530L800 430L960 540L1100 450V760Z", "#1D5468") +
  pines(
    [30, 140, 262, 800, 920, 1050].map((x, i): Spot => [x, 640 + ((i * 13) % 30), 1 + (i % 3) / 8]),
  ) +
  path(
    "M-20 660Q540 600 1100 660V2300H-20Z",
    vertical("#4A8A70", "#2F6E66", "#1B4E58", "#0E2B38"),
    inked,
  ) +
  grains(9, 90, [20, 760, 1040, 1200], "#A9DCA0", 10, 0.2) +
  glow(540, 880, 620, 470, WARM, 0.7) +
  rod("M300 980V470M780 980V470", "#8E5A30", 20) +
  path("M220 500L540 360L860 500L830 540L540 420L250 540Z", vertical("#E24A32", "#8A1E12"), inked) +
  line("M360 500V556M720 500V556", ink, 5) +
  scatter(lantern, [
    [360, 606, 1.05],
    [720, 606, 1.05],
  ]) +
  at(540, 960, soupStove) +
  steam(500, 690) +
  steam(580, 700) +
  path("M170 1120H910L950 1180H130Z", wood, inked) +
  path("M150 1180H930V1214H150Z", darkWood, inked) +
  rod("M210 1214V1300M870 1214V1300", "#7A4A2C", 24) +
  scatter(bowl, [
    [330, 1120, 1.1],
    [540, 1120, 1.1],
    [750, 1120, 1.1],
  ]) +
  motes(12, [120, 520, 840, 700]) +
  rect(0, 1500, 1080, 780, 0, vertical([0, "#06131C", 0], [1, "#06131C", 0.9]));
