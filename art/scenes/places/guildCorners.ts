/** Corners of a guild's yard, each around one thing. A sheet of paper covers them from 900 down. */
import { at, circle, ellipse, glow, path, rect, vertical } from "../../svg";
import {
  cinnabar,
  cream,
  darkWood,
  dots,
  fine,
  flame,
  gold,
  inked,
  jade,
  line,
  paper,
  rod,
  shadow,
  stone,
  wood,
} from "../brush";
import { prop, type PropName } from "../props";
import {
  backdrop,
  clouds,
  column,
  fret,
  grains,
  lantern,
  motes,
  pines,
  roof,
  type Spot,
} from "./scenery";

/**
 * Places a ready prop by its own origin, taking nothing but its drawing. The `PropName` type lets
 * the compiler catch a wrong name; the gate and the maze use this helper too.
 */
export const put = (name: PropName, x: number, y: number, scale: number): string =>
  at(x, y, prop(name).drawing, { scale });

/** The night over the yard, and the trodden ground on which the thing stands. */
export const yard = (seed: number, light: string): string =>
  backdrop("#071522", "#0F3046", "#1F5A6C", "#173F4E", "#0B1C28") +
  grains(seed, 70, [0, -100, 1080, 560], "#EAF6F2", 5, 0.7) +
  clouds(
    [
      [180 + ((seed * 37) % 90), 250, 1],
      [880 - ((seed * 53) % 90), 330, 1.15],
    ],
    "#8FC4C4",
    0.22,
  ) +
  path("M-20 760V520L120 430L300 560L470 430L640 550L820 410L980 530L1100 450V760Z", "#1A4A5E") +
  pines(
    Array.from({ length: 9 }, (_, i): Spot => [20 + i * 132, 740, 0.7 + ((i * seed) % 5) / 12]),
  ) +
  path(
    "M-20 720Q260 676 540 700T1100 712V2300H-20Z",
    vertical("#3D7F74", "#245A60", "#12303E"),
    inked,
  ) +
  ellipse(540, 862, 450, 120, "#0C1A24", { opacity: 0.45 }) +
  ellipse(540, 850, 440, 112, vertical("#C9A676", "#8E7656"), inked) +
  ellipse(540, 848, 352, 84, "none", {
    stroke: "#6E5A44",
    "stroke-width": 6,
    "stroke-dasharray": "34 20",
  }) +
  glow(540, 560, 560, 460, light, 0.5);

/**
 * The foot is at the origin and the arm reaches only to the right, to 52. `lamps` mirrors it for
 * the other side, so the arm must keep pointing right here.
 */
const post = rod("M0 0V-250", "#7A4A2A", 13) + line("M-4-246H52", "#A8703E", 9);
/**
 * Within each lamp the post comes first, then the light, then the lantern, so that the lantern is
 * not washed out by its own glow.
 */
export const lamps = (...spots: Spot[]): string =>
  spots
    .map(([x, y, scale]) => {
      // Turns each arm towards the middle of the 1080 wide picture. At size 1.05 a post at 120
      // hangs its lantern at 170.4, and one at 960 at 909.6. A post exactly at 540 reaches left.
      const side = x < 540 ? 1 : -1;
      // The third number of a spot may be left out and then counts as 1. `Number` makes it a plain
      // number for the sums below.
      const size = Number(scale ?? 1);
      // Only the post is mirrored, by a negative horizontal scale. The lantern gets its place from
      // `side` and a positive scale, so its drawing is never flipped. Offsets are multiplied by
      // `size`, which keeps it under the arm at every scale.
      return (
        at(x, y, post, { scale: [side * size, size] }) +
        glow(x + side * 48 * size, y - 190 * size, 170, 170, "#FFB25A", 0.7) +
        at(x + side * 48 * size, y - 196 * size, lantern, { scale: size })
      );
    })
    .join("");

/**
 * Belongs at the end of a scene, so that the motes float in front of everything. A corner passes
 * the number it gave to `yard`, except `mastery`, which passes 31 for every type.
 */
export const finish = (seed: number): string => motes(seed, [120, 260, 840, 560]);

/**
 * The rim lies at y 0. The handle's control point is at -62, but the curve climbs only half as
 * far, to -31, which is where `hung` ends its string. The red filling is last and covers the front
 * of the rim.
 */
const basket =
  path("M-34 0Q-40 44-24 62H24Q40 44 34 0Z", vertical("#E9B27A", "#A8703E"), inked) +
  line("M-32 18H32M-30 38H30M-14 2V60M14 2V60", "#6E4024", 4) +
  line("M-30 0Q0-62 30 0", "#A8703E", 8) +
  path("M-20 0Q-10-24 4-6Q14-28 24 0Z", cinnabar, fine);
/**
 * The neck is a separate shape over the body, and the bright band at -8 covers the seam between
 * the two.
 */
const pouch =
  path("M-14-8Q-46 26-34 54Q0 72 34 54Q46 26 14-8Z", cinnabar, inked) +
  path("M-22-26Q0-14 22-26L14-8H-14Z", cinnabar, inked) +
  line("M-18-8H18", "#FFE08A", 7) +
  circle(0, 30, 13, gold, fine);
/**
 * Both ribbons are one path. They wind the same way, so the square where they cross stays filled
 * under SVG's default rule; reversing one would cut a hole there.
 */
const parcel =
  rect(-34, 0, 68, 56, 8, jade, inked) +
  path("M-8 0H8V56H-8ZM-34 20H34V34H-34Z", gold, fine) +
  path("M0 0Q-40-34-26-4ZM0 0Q40-34 26-4Z", gold, fine);
/**
 * The thing's origin lies 30 below the end of the string, whatever its scale. A lantern with top
 * 540 and length 40 therefore hangs at 610, the height at which `giftTree` sets its glow by hand;
 * change both together.
 */
const hung = (thing: string, x: number, top: number, length: number, scale = 1): string =>
  line(`M${x} ${top}V${top + length}`, "#F0DDB0", 5) + at(x, top + length + 30, thing, { scale });

/**
 * The lower edge bulges to about 580 between the lobes. The strings in `giftTree` start between
 * 512 and 566, just inside the leaves, so raising this edge would leave gifts hanging from the
 * air.
 */
const crown =
  "M150 520Q60 470 130 390Q100 270 250 270Q300 170 430 214Q540 130 650 214Q780 170 830 270Q980 270 950 390Q1020 470 930 520Q870 590 770 548Q670 610 540 560Q410 610 310 548Q210 590 150 520Z";

/**
 * The crown is painted over the trunk to hide the ends of the forked branches. The gifts come
 * after the crown, since their strings begin in front of the leaves.
 */
const giftTree = (): string =>
  yard(7, "#FFB25A") +
  put("bush", 120, 812, 1.3) +
  put("bush", 968, 818, 1.2) +
  path(
    "M470 850Q500 700 470 590L360 500L392 482L500 546L530 480H560L586 546L700 478L728 500L612 596Q586 700 624 850Q546 872 470 850Z",
    darkWood,
    inked,
  ) +
  line("M520 820Q540 720 520 640M574 800Q566 720 576 660", "#5E341A", 7) +
  path(crown, vertical("#7CC2A0", "#3F8E7E", "#235E60"), inked) +
  line("M250 330Q330 280 410 310M610 268Q700 240 770 300M210 440Q280 404 350 430", "#B9E6C4", 11, {
    opacity: 0.55,
  }) +
  dots("300 400, 460 350, 640 400, 800 380, 560 460, 390 490, 730 480", 12, "#FFD978", fine) +
  hung(pouch, 216, 512, 56, 1.15) +
  hung(lantern, 330, 540, 40, 1.1) +
  hung(parcel, 424, 560, 70) +
  hung(basket, 668, 566, 66, 1.1) +
  hung(lantern, 770, 540, 34, 1.1) +
  hung(pouch, 868, 512, 70, 1.1) +
  glow(330, 610, 120, 120, "#FFB25A", 0.6) +
  glow(770, 604, 120, 120, "#FFB25A", 0.6) +
  // Above the plate and the bar of the tree's level.
  put("chest1", 322, 802, 1.05) +
  at(796, 756, basket, { scale: 1.15 }) +
  at(862, 774, parcel, { scale: 0.9 }) +
  finish(7);

/**
 * The lip is at y 0 and the loop rises to about -227. Hung at 676 and scaled by 1.12 in the
 * pavilion, the loop tops out near 422 and meets the hook, which ends at 430. A new scale needs a
 * new height.
 */
const bell =
  path("M-30-204Q0-250 30-204", "none", { stroke: "#E08A12", "stroke-width": 18 }) +
  path(
    "M-96 0Q-84-30-80-92Q-76-196 0-200Q76-196 80-92Q84-30 96 0Q0 24-96 0Z",
    vertical("#FFE9A0", "#F0B03A", "#A8660E"),
    inked,
  ) +
  line("M-82-70Q0-50 82-70M-88-30Q0-8 88-30", "#8A4A08", 7) +
  dots("-40 -116, 0 -112, 40 -116", 11, "#FFF6C4", fine);

/**
 * The pin is part of the rotated group and painted last, so it stays at the top of the sheet
 * however the sheet is turned.
 */
const sheetOfPaper = (x: number, y: number, turn: number, colour = paper): string =>
  at(
    x,
    y,
    path("M-36-46H36V40L20 52H-36Z", colour, fine) +
      line("M-22-24H22M-22-4H18M-22 16H8", "#A88650", 5) +
      circle(0, -40, 7, cinnabar, fine),
    { rotate: turn },
  );

/**
 * The bell and its beam follow the columns and roof, so they hang in front. The rope at x 760 ends
 * at 576, where the slanting beam passes at about 578; moving either end of the beam pulls it off
 * the rope. The two sheets share x 338 with the left column and so look pinned to it.
 */
const helpPavilion = (): string =>
  yard(11, "#FFB25A") +
  lamps([120, 830, 1.05], [960, 830, 1.05]) +
  path("M250 850L290 800H790L830 850Z", stone, inked) +
  rect(306, 762, 468, 42, 6, vertical("#8FBAC4", "#4A7C8E"), inked) +
  column(338, 372, 768, cinnabar, 44) +
  column(742, 372, 768, cinnabar, 44) +
  rect(300, 352, 480, 40, 6, wood, inked) +
  fret(324, 362, 432, 18, "#FFE08A") +
  at(540, 350, roof(330, 130, vertical("#5FB0A0", "#1F6A66"))) +
  circle(540, 206, 17, gold, inked) +
  rod("M540 390V430", "#E9B64A", 9) +
  at(540, 676, bell, { scale: 1.12 }) +
  rod("M664 590L860 566", "#A8703E", 26) +
  line("M760 392V576", "#F0DDB0", 6) +
  sheetOfPaper(338, 500, -4) +
  sheetOfPaper(338, 620, 5, cream) +
  put("smallDrum", 890, 850, 1.15) +
  put("wineJar", 190, 866, 1.05) +
  finish(11);

/**
 * The upper edge advances by 88 for each strip and the lower by 92, so the awning widens
 * downwards. The first strip runs from 190 to 278 above and 168 to 260 below, the last from 806 to
 * 894 and 812 to 904. Even strips are red, odd ones cream. Neighbours share their corners, so the
 * two steps must be changed in both places where each appears.
 */
const stripes = Array.from({ length: 8 }, (_, i) =>
  path(
    `M${190 + i * 88} 330H${278 + i * 88}L${292 + i * 92 - 32} 448Q${228 + i * 92} 492 ${200 + i * 92 - 32} 448Z`,
    i % 2 ? cream : cinnabar,
    inked,
  ),
).join("");
/**
 * The hole sits at the pointed end, at x 22, and turns with the tag because it is inside the
 * rotated group.
 */
const priceTag = (x: number, y: number, turn: number): string =>
  at(
    x,
    y,
    path("M-30-20H20L40 0L20 20H-30Z", gold, fine) +
      circle(22, 0, 5, "#8A4A08") +
      line("M-18-5H8M-18 7H2", "#8A4A08", 5),
    { rotate: turn },
  );
/**
 * The origin is in the blade, not in the middle of the whole: the handle reaches 170 to the right,
 * the blade only 96 to the left. Allow for that when placing it.
 */
const cleaver =
  path("M-96-44H60Q84-40 78-6L70 44H-96Z", vertical("#EAF6F2", "#9CC0C8", "#5A8492"), inked) +
  circle(-72, -22, 9, "#2A4854") +
  rod("M78-20L170-44", "#A8432E", 22);

/**
 * The jars, chest and cleaver stand between the back wall and the counter in paint order. Their
 * feet at 650 to 652 vanish behind the counter top, which starts at 640. The dark beam follows the
 * awning to cover its upper edge at 330.
 */
const bargainStall = (): string =>
  yard(17, "#FFC46A") +
  lamps([96, 836, 1.05], [984, 836, 1.05]) +
  rect(216, 420, 30, 400, 4, wood, inked) +
  rect(834, 420, 30, 400, 4, wood, inked) +
  rect(246, 460, 588, 200, 0, vertical("#3A2420", "#5E3A28"), inked) +
  put("clayJar", 330, 650, 0.95) +
  put("urn", 430, 652, 0.85) +
  put("chest3", 740, 652, 0.85) +
  at(570, 566, cleaver, { scale: 0.95 }) +
  stripes +
  rect(170, 312, 740, 30, 10, darkWood, inked) +
  path("M180 640H900L930 690H150Z", vertical("#F2C48A", "#B4703C"), inked) +
  rect(170, 688, 740, 152, 6, vertical("#A9603A", "#6E3A22"), inked) +
  fret(200, 704, 680, 22, "#FFE08A") +
  priceTag(330, 782, -8) +
  priceTag(540, 786, 4) +
  priceTag(750, 780, -4) +
  finish(17);

/**
 * The lower row leaves a gap between the sheets at 480 and 720, and the green tick fills it, from
 * 572 to 638. The group at 0, 0 moves nothing; it only holds the sheets together. The writing
 * table comes after the board because it stands in front.
 */
const taskBoard = (): string =>
  yard(23, "#FFB25A") +
  lamps([110, 836, 1.1], [970, 836, 1.1]) +
  rod("M280 850V330M800 850V330", "#8E5A34", 30) +
  rect(236, 374, 608, 372, 12, darkWood, inked) +
  rect(262, 398, 556, 324, 6, vertical("#3F7C72", "#23545A"), inked) +
  at(540, 372, roof(360, 96, cinnabar)) +
  at(
    0,
    0,
    sheetOfPaper(336, 480, -5) +
      sheetOfPaper(446, 474, 3, cream) +
      sheetOfPaper(556, 482, -2) +
      sheetOfPaper(664, 474, 5) +
      sheetOfPaper(752, 486, -4, cream) +
      sheetOfPaper(360, 620, 4, cream) +
      sheetOfPaper(480, 626, -4) +
      sheetOfPaper(720, 622, 3),
  ) +
  path("M572 626l22 24l44-58", "none", {
    stroke: "#9BF0B4",
    "stroke-width": 17,
    "stroke-linecap": "round",
    "stroke-linejoin": "round",
  }) +
  path("M380 838L400 782H680L700 838Z", wood, inked) +
  rect(384, 764, 312, 26, 8, vertical("#F2C48A", "#B4703C"), inked) +
  path("M440 764V742H500V764Z", "#23303A", fine) +
  rod("M590 758L650 700", "#E9B64A", 8) +
  path("M590 758l-16 10l6-20Z", "#23303A", fine) +
  put("wineJar", 870, 864, 0.95) +
  finish(23);

/**
 * The bottom of the bowl is at y 0, with the feet reaching 60 below it and the handles 330 above.
 * The legs come first so that the bowl covers where they join.
 */
const kettle =
  path("M-150-40L-176 60H-132L-100-20ZM150-40L176 60H132L100-20Z", gold, inked) +
  path(
    "M-210-236Q-196-20-90 0H90Q196-20 210-236Z",
    vertical("#F7C765", "#C9781C", "#7A3E10"),
    inked,
  ) +
  rect(-236, -272, 472, 48, 18, gold, inked) +
  path("M-206-270V-330H-156V-270M156-270V-330H206V-270", "none", {
    stroke: "#E9A83A",
    "stroke-width": 20,
    "stroke-linejoin": "round",
  }) +
  fret(-170, -206, 340, 26, "#FFF0B0") +
  path("M-44-150H44L56-100L0-62L-56-100Z", cinnabar, inked) +
  dots("-22 -112, 22 -112", 9, "#FFE08A", fine);

/**
 * Logs, flames and kettle are painted in that order, which puts the fire behind the pot. At 800
 * and scale 1.05 the rim's top is at about 514, and the steam rests on it at 512. The steam has
 * fixed coordinates, so a moved or resized kettle needs the steam and its glow moved too.
 */
const commonPot = (): string =>
  yard(29, "#8FE0C0") +
  lamps([110, 832, 1.05], [970, 832, 1.05]) +
  shadow(250, 540, 856) +
  rod("M400 856L680 826M400 826L680 856", "#8E5A34", 26) +
  flame(450, 850, 1.3) +
  flame(540, 858, 1.6) +
  flame(630, 850, 1.3) +
  at(540, 800, kettle, { scale: 1.05 }) +
  path(
    "M400 512Q420 430 476 446Q480 360 548 372Q560 300 606 330Q640 300 640 370Q692 400 664 450Q706 470 684 512Z",
    vertical("#EAFBF0", "#9ADFC4", "#4FA78E"),
    inked,
  ) +
  glow(540, 450, 260, 220, "#A6F0D0", 0.55) +
  put("coins", 300, 868, 1.35) +
  put("chest2", 812, 868, 1.15) +
  finish(29);

/**
 * Hangs from its origin, the middle of the rod. The rod is last, to cover the top edge of the
 * cloth.
 */
const banner = (colour: string): string =>
  path("M-62 0H62V230L0 190L-62 230Z", colour, inked) +
  line("M-46 14V196L0 166L46 196V14", "#FFE08A", 6) +
  rod("M-78 0H78", "#E9B64A", 10);

/**
 * Stands on its origin, with the top of the head at -312. Its arms slope, so the mirrored copy in
 * the first lesson is visibly turned towards the other.
 */
export const dummy =
  shadow(70) +
  rod("M0 0V-250", "#A8703E", 34) +
  rod("M-92-188L92-206M-80-120L84-104", "#C98447", 20) +
  circle(0, -272, 40, cream, inked) +
  line("M-14-280v10M14-280v10M-12-256q12 10 24 0", "#54402D", 6);

/**
 * Takes the scale first and the place after it, while `weight` takes the place first. All three
 * are numbers, so the compiler will not notice a mix-up.
 */
const shield = (scale: number, x: number, y: number): string =>
  at(
    x,
    y,
    path("M0-110L88-78Q92 40 0 104Q-92 40-88-78Z", jade, inked) +
      path("M0-82L62-60Q64 24 0 72Q-64 24-62-60Z", "none", {
        stroke: "#FFE08A",
        "stroke-width": 8,
      }) +
      circle(0, -8, 22, gold, fine),
    { scale },
  );

/**
 * Stands on y 0. The shadow is given 74, a little more than the 64 of the base, so that it shows
 * at the sides.
 */
const weight = (x: number, y: number, scale: number): string =>
  at(
    x,
    y,
    shadow(74) +
      path("M-64 0Q-84-70-40-96H40Q84-70 64 0Z", stone, inked) +
      path("M-34-94Q-34-146 0-146T34-94", "none", { stroke: "#3A6C80", "stroke-width": 20 }),
    { scale },
  );

/** Where the members teach each other: to strike, to last, to cover one another. */
const lessons = [
  () =>
    at(300, 846, dummy, { scale: 1.05 }) +
    at(784, 846, dummy, { scale: [-1.05, 1.05] }) +
    rod("M450 830L620 520M630 830L460 520", "#E9B64A", 13) +
    path("M460 520l-34-56l56 22ZM620 520l34-56l-56 22Z", "#EAF6F2", inked),
  () =>
    weight(286, 850, 1.15) +
    weight(430, 864, 0.85) +
    put("campFire", 600, 860, 1.1) +
    put("wineJar", 760, 852, 1.25) +
    put("clayJar", 858, 862, 1),
  () =>
    shield(1, 330, 730) +
    shield(1.25, 540, 712) +
    shield(1, 750, 730) +
    put("smallDrum", 210, 858, 1) +
    put("smallDrum", 870, 858, 1),
];
/**
 * Runs parallel to `lessons` and to the lights in `mastery`: the same position means the same
 * type. A fourth type needs an entry in each list and in the numbers at the end of `guildCorners`.
 */
const colours = ["#C93824", "#2A8270", "#2A6580"];

/**
 * Types count from 1, hence the `- 1` at each lookup. Type 2 gets seed 33, the green light, the
 * green banners and the lesson with the weights. A type beyond the lists does not throw: the light
 * falls back to amber and the lesson is left out. The middle banner, at 540, keeps full size while
 * its neighbours shrink to 0.84.
 */
export const mastery = (type: number): string =>
  yard(31 + type, ["#FFB25A", "#A6F0C8", "#8FD2FF"][type - 1] ?? "#FFB25A") +
  lamps([96, 830, 1.05], [984, 830, 1.05]) +
  rod("M250 330H830", "#8E5A34", 18) +
  rod("M250 720V322M830 720V322", "#8E5A34", 22) +
  [380, 540, 700]
    .map((x) => at(x, 336, banner(colours[type - 1] ?? ""), { scale: x === 540 ? 1 : 0.84 }))
    .join("") +
  (lessons[type - 1]?.() ?? "") +
  finish(31);

/**
 * Holds functions, so a corner is put together only when its entry is called. The spread adds
 * `master_bg1` to `master_bg3`, each bound to its own type. `Object.fromEntries` types its keys as
 * plain strings, so the compiler does not know these three by name.
 */
export const guildCorners = {
  "guild-gifts": giftTree,
  "guild-help": helpPavilion,
  "guild-bargain": bargainStall,
  "guild-tasks": taskBoard,
  "guild-donation": commonPot,
  ...Object.fromEntries([1, 2, 3].map((type) => [`master_bg${type}`, () => mastery(type)])),
};
