/** The yard of a guild at night, wider and higher than a screen: hall, shop and cave around one pot. */
import { at, ellipse, glow, outline, path, rect, vertical } from "../../svg";
import { cinnabar, fine, gold, inked, line, rod, wood } from "../brush";
import { camp } from "../props/camp";
import { guild } from "../props/guild";
import { nature } from "../props/nature";
import { dummy } from "./guildCorners";
import { guildGroundBox, guildSites } from "./guildSites";
import { clouds, column, fret, grains, lantern, motes, pines, roof, scatter } from "./scenery";

/**
 * The x and y of the box are skipped because the drawing takes its corner to be 0, 0. Only what is
 * built from WIDTH and HEIGHT follows a change of the box; the hills, trees and props stand at
 * fixed numbers and would have to be moved by hand.
 */
const [, , WIDTH, HEIGHT] = guildGroundBox;
const [hallX, hallY] = guildSites.hall;
const [potX, potY] = guildSites.pot;

/**
 * The sky reaches down to 820 although the meadow begins near 750, so the meadow's curved edge
 * overlaps it and leaves no gap. The remainders scatter the 13 pines without chance, so each
 * drawing is the same: pine 1 gets x 180, y 787 and size 0.75 + 2 / 11, about 0.93.
 */
const sky =
  rect(0, 0, WIDTH, 820, 0, vertical("#071522", "#0D2A3E", "#1D5468", "#4E8E8C")) +
  grains(5, 90, [0, 0, WIDTH, 520], "#EAF6F2", 5, 0.7) +
  glow(330, 230, 230, 230, "#FFE9B4", 0.55) +
  ellipse(330, 230, 74, 74, vertical("#FFF9E4", "#FFDF98")) +
  clouds(
    [
      [620, 210, 1],
      [1330, 300, 1.3],
    ],
    "#8FC4C4",
    0.25,
  ) +
  path(
    "M0 820V560L180 440L360 580L560 420L760 560L980 400L1200 560L1390 430L1560 540L1720 450V820Z",
    "#1C4C60",
  ) +
  pines(
    Array.from({ length: 13 }, (_, i) => [
      40 + i * 140,
      770 + ((i * 17) % 26),
      0.75 + ((i * 7) % 5) / 11,
    ]),
  );

/**
 * Runs ten units past the box at the sides and the bottom, so that its inked outline falls outside
 * the picture there and shows only along the top.
 */
const meadow =
  path(
    `M-10 760Q420 716 860 744T${WIDTH + 10} 752V${HEIGHT + 10}H-10Z`,
    vertical("#3D7F74", "#245A60", "#173F4E", "#102E3C"),
    inked,
  ) + grains(8, 150, [20, 820, WIDTH - 40, HEIGHT - 900], "#A9DCA0", 11, 0.2);

/**
 * Three ways in one path: from the hall straight down past the lower edge, from the shop over the
 * pot to the cave, and across the whole yard. Hall and pot are read from guildSites, but the ends
 * at shop and cave are written out, so moving either site means changing this string too.
 */
const ways = `M${hallX} ${hallY}V2940M330 1420Q560 1470 ${potX} ${potY}T1420 1400M-20 2120Q420 2030 ${potX} 2070T1740 2100`;
/**
 * The same ways are stroked four times from wide to narrow, so each wider stroke stays visible as
 * a border of the next. The dashes put a short mark every 83 units along the middle.
 */
const paths =
  line(ways, "#16363C", 150, { opacity: 0.55 }) +
  line(ways, "#8C7458", 118) +
  line(ways, "#B9986A", 84) +
  line(ways, "#D9BC8C", 30, { "stroke-dasharray": "1 82", opacity: 0.45 });

/**
 * The rim lies 8 lower than the paving and is 12 higher in radius, so 20 of it show below and only
 * 4 above, which makes the plaza look raised. The two rings have no fill, or they would hide the
 * paving.
 */
const plaza =
  ellipse(potX, potY + 26, 440, 268, "#0C1A24", { opacity: 0.45 }) +
  ellipse(potX, potY + 8, 430, 260, vertical("#4A6A72", "#2A4854"), outline("#0C1A24", 8)) +
  ellipse(potX, potY, 420, 248, vertical("#B8A07C", "#8E7656")) +
  ellipse(potX, potY, 352, 206, "none", { stroke: "#6E5A44", "stroke-width": 7 }) +
  ellipse(potX, potY, 250, 146, "none", {
    stroke: "#6E5A44",
    "stroke-width": 6,
    "stroke-dasharray": "34 20",
  });

const red = vertical("#D2583A", "#7A2A1A");
/**
 * x is the middle of the window, measured from the hall's middle; the crossbar at -187 halves the
 * height from -262 to -112.
 */
const hallWindow = (x: number): string =>
  rect(x - 62, -262, 124, 150, 10, vertical("#FFE9A0", "#F0A63C"), inked) +
  line(`M${x}-262V-112M${x - 62}-187H${x + 62}`, "#7A4A2A", 8);

/** Its doorstep is at 0, 0. */
const hall =
  ellipse(0, 12, 520, 62, "#0C1A24", { opacity: 0.5 }) +
  path("M-470 0L-420-60H420L470 0Z", vertical("#7FA0A8", "#3E6070"), inked) +
  rect(-390, -330, 780, 272, 6, vertical("#8E4A30", "#5A2A1C"), inked) +
  hallWindow(-262) +
  hallWindow(262) +
  rect(-120, -292, 240, 236, 8, vertical("#FFE9A0", "#E08A12"), inked) +
  path("M-120-292H-16V-56H-120ZM16-292H120V-56H16Z", vertical("#A8432E", "#6E2417"), inked) +
  column(-390, -340, -58, red, 56) +
  column(-164, -340, -58, red, 56) +
  column(164, -340, -58, red, 56) +
  column(390, -340, -58, red, 56) +
  rect(-440, -380, 880, 54, 8, wood, inked) +
  fret(-420, -366, 840, 24, "#FFD978") +
  at(0, -372, roof(520, 170, vertical("#4DA394", "#1C5A5E"))) +
  rect(-250, -560, 500, 70, 6, red, inked) +
  at(0, -552, roof(330, 130, vertical("#5FB0A0", "#1F6A66"))) +
  scatter(lantern, [
    [-277, -300, 0.8],
    [277, -300, 0.8],
  ]);

/**
 * The cloth hangs to the right of the pole, whose foot is at 0, 0. The right-hand banner is
 * therefore placed with a scale of [-1, 1], which turns its cloth towards the hall as well.
 */
const banner =
  rod("M0 0V-330", "#8E5A34", 13) +
  path("M8-322H120L96-262L120-202H8Z", cinnabar, inked) +
  ellipse(52, -262, 24, 24, gold, fine);

/**
 * The lamp hangs at 40, -134 from the foot. guildGround places each post's glow by numbers close
 * to these, so a change of the arm has to be carried over there.
 */
const post =
  rod("M0 0V-190", "#7A4A2A", 12) +
  line("M-2-188H40", "#A8703E", 8) +
  at(40, -134, lantern, { scale: 0.95 });
/**
 * Foot and size of each post, from the back to the front: the size grows from 1.1 at y 1200 to 1.5
 * at y 2600, which gives the yard its depth.
 */
const posts: [number, number, number][] = [
  [470, 1200, 1.1],
  [1240, 1200, 1.1],
  [400, 1850, 1.3],
  [1310, 1850, 1.3],
  [660, 2330, 1.4],
  [1010, 2600, 1.5],
];

/**
 * The order of the sum is the order of painting, so whatever comes later covers what came before;
 * the glow behind the hall must stay ahead of it. The glow of a post lies outside its scaled
 * drawing and has to multiply by the scale itself: for the first post it lands at 518.4, 1068. The
 * last strip darkens the lowest 440 units, props included, from nothing to 0.7.
 */
export const guildGround = (): string =>
  sky +
  meadow +
  paths +
  plaza +
  glow(hallX, hallY - 120, 640, 360, "#FFB25A", 0.5) +
  scatter(nature.tree.draw(), [
    [90, 930, 1.7],
    [1640, 920, 1.8],
    [250, 900, 1.2],
    [1480, 900, 1.2],
  ]) +
  at(hallX, hallY, hall) +
  scatter(banner, [
    [300, 1010, 1],
    [1420, 1010, [-1, 1]],
  ]) +
  at(...guildSites.shop, camp.stall.draw(), { scale: 2.1 }) +
  at(...guildSites.cave, guild.caveLair.draw(), { scale: 1.9 }) +
  at(70, 1700, camp.tent.draw(), { scale: 1.6 }) +
  at(1640, 1760, camp.roundTent.draw(), { scale: 1.5 }) +
  at(...guildSites.lanterns, guild.lanternTree.draw(), { scale: 1.7 }) +
  at(...guildSites.bell, guild.bellPavilion.draw(), { scale: 1.5 }) +
  at(...guildSites.board, camp.noticeBoard.draw(), { scale: 1.5 }) +
  scatter(dummy, [
    [1400, 1960, 0.6],
    [1580, 1972, [-0.6, 0.6]],
  ]) +
  at(...guildSites.practice, camp.drum.draw(), { scale: 1.05 }) +
  at(potX, potY, guild.cauldron.draw(), { scale: 1.35 }) +
  posts
    .map(
      ([x, y, scale]) =>
        at(x, y, post, { scale }) +
        glow(x + 44 * scale, y - 120 * scale, 190, 190, "#FFB25A", 0.45),
    )
    .join("") +
  glow(potX, potY - 60, 620, 420, "#FFB25A", 0.42) +
  scatter(nature.bush.draw(), [
    [560, 1090, 1],
    [1170, 1090, 1],
    [40, 2230, 1.5],
    [620, 2560, 1.4],
    [1180, 2620, 1.7],
    [1690, 2270, 1.5],
  ]) +
  scatter(nature.rock.draw(), [
    [1600, 1560, 1],
    [110, 1960, 1.1],
  ]) +
  motes(9, [120, 900, WIDTH - 240, 1500]) +
  rect(0, 2480, WIDTH, HEIGHT - 2480, 0, vertical([0, "#06111A", 0], [1, "#06111A", 0.7]));
