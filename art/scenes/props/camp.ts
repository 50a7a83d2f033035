/*
 * Draws tents, fires, flags, carts and other things of a camp, each by a function that returns SVG
 * markup. Their coordinates start from the middle of the foot, so heights are negative y. Most
 * drawings lay down a shadow first and then go from back to front, using later shapes to hide the
 * ends of earlier ones, so the order of the terms matters. The table at the end pairs every
 * drawing with its room; it holds functions, so the markup is made when somebody draws.
 */
import { at, circle, ellipse, glow, ink, type Paint, path, rect, vertical } from "../../svg";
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
  roofTiles,
  shadow,
  shine,
  stone,
  wood,
} from "../brush";
import { pawPrint } from "./paw";
import type { Fire, PropTable } from "./prop";

/**
 * The lit inside of both the tent and the boat's cabin; a change here shows in both.
 */
const inTent = vertical("#FFE08A", "#C9720F");

/**
 * The given point is the foot of the pole. The pole rises 34 and the cloth flies 28 to the right,
 * so a pennant at y -230 ends at -264; count this in when choosing a height.
 */
const pennant = (x: number, y: number, colour: Paint): string =>
  line(`M${x} ${y}V${y - 34}`, ink, 6) + path(`M${x} ${y - 34}l28 9l-28 9Z`, colour, fine);

/**
 * The pennant comes before the canvas, whose peak at y -124 covers the pole's foot at -122. The
 * dark flaps follow the lit opening and frame its edges.
 */
const tent = (): string =>
  shadow(98) +
  pennant(0, -122, gold) +
  path("M0-124Q30-60 94 0H-94Q-30-60 0-124Z", vertical("#F0785A", "#A82E1C"), inked) +
  path("M0-118Q-26-58-84-3H-40Q-14-60 0-118Z", "#FFC2A0", { opacity: 0.4 }) +
  path("M0-78Q10-36 32 0H-32Q-10-36 0-78Z", inTent, inked) +
  path("M0-78Q-12-36-46 0H-30Q-8-30 0-78ZM0-78Q12-36 46 0H30Q8-30 0-78Z", "#8E1F12", fine) +
  line("M-94 0L-112 6M94 0L112 6", "#F0DDB0", 5);

/**
 * The roof is painted over the top of the wall, and its curved edge hangs to y -53 in the middle.
 * The door rises to -60, so it has to follow the roof or its top would be cut off. The small
 * ellipse closes the flat top of the roof.
 */
const roundTent = (): string =>
  shadow(94) +
  path("M-84-66H84L78 0Q0 12-78 0Z", cream, inked) +
  line("M-82-52Q0-40 82-52M-79-12Q0 0 79-12", "#2B73C4", 8) +
  line("M-70-32l12-10l12 10l-12 10ZM46-32l12-10l12 10l-12 10Z", "#E24A32", 5) +
  path(
    "M-94-62Q-60-112-16-124H16Q60-112 94-62Q0-44-94-62Z",
    vertical("#8ECDF4", "#2B6EA8"),
    inked,
  ) +
  line("M-12-122Q-40-100-48-56M12-122Q40-100 48-56", "#1F4F80", 5) +
  ellipse(0, -124, 20, 8, "#FFF6DC", fine) +
  path("M-24 4V-42Q-24-60 0-60T24-42V4Z", cinnabar, inked) +
  line("M0-58V4", ink, 4) +
  dots("-9 -26, 9 -26", 4, "#FFC53D");

/** A tent that a friend once sewed: it looks back at whoever comes home. */
const dogTent = (): string =>
  shadow(96) +
  path("M-60-74L-84-138L-18-116ZM60-74L84-138L18-116Z", "#C97F2E", inked) +
  path("M-64-92L-73-120L-42-112ZM64-92L73-120L42-112Z", "#7A4420") +
  path("M0-126C46-126 72-88 90 0H-90C-72-88-46-126 0-126Z", vertical("#F9C26C", "#D98A36"), inked) +
  path("M0-74C26-78 46-50 54 0H-54C-46-50-26-78 0-74Z", "#FFF4DC") +
  path("M0-44Q24-42 30 2H-30Q-24-42 0-44Z", "#5E2A1A", inked) +
  path("M-18 2Q-14-22 0-22T18 2Z", "#F0644A") +
  ellipse(0, -58, 15, 10, ink) +
  dots("-32 -82, 32 -82", 8, ink) +
  dots("-29 -85, 35 -85", 3, "#fff") +
  dots("-34 -102, 34 -102", 6, "#FFF4DC") +
  line("M-90 0L-106 6M90 0L106 6", "#F0DDB0", 5);

const pavilion = (): string => {
  // The lower edge is eight scallops with ends at y -50 and control points at -38, so each hangs
  // down to -44. The points are mirrored around x 0; change both sides alike.
  const hem =
    "M-92-70H92L96-50Q84-38 73-50Q61-38 49-50Q37-38 24-50Q12-38 0-50Q-12-38-24-50Q-37-38-49-50Q-61-38-73-50Q-84-38-96-50Z";
  // Light and curtains come before the roof. The roof hides the foot of the pennant, and the hem,
  // which starts at y -70, covers the roof's straight lower edge.
  return (
    shadow(98) +
    rod("M-80-50V0M80-50V0", "#C98447", 8) +
    path("M-66-56H66V2H-66Z", vertical("#8A2C1C", "#4C1A14"), fine) +
    path("M-66-56H-22Q-30-20-58 2H-66ZM66-56H22Q30-20 58 2H66Z", cream, inked) +
    glow(0, -26, 40, 34, "#FFC45A", 0.9) +
    pennant(0, -130, cinnabar) +
    path("M0-134Q20-90 92-70H-92Q-20-90 0-134Z", jade, inked) +
    path("M0-128Q-12-90-54-72H-28Q-8-92 0-128ZM0-128Q12-90 54-72H28Q8-92 0-128Z", "#FFF6DC") +
    path(hem, jade, inked) +
    line("M-86-62H86", "#FFE08A", 5)
  );
};

/**
 * A caller may pass another fire to be drawn in place of the usual flame; it is called three times
 * with x, y and a size. The largest flame comes last, in front of the two others. The stones
 * follow a shallow arc: the one at x 0 lies at y 2, those at 44 either side at 2 - 5.28 = -3.28,
 * and they cover the feet of the flames.
 */
const campFire = (fire: Fire = flame): string =>
  shadow(54) +
  glow(0, -34, 130, 104, "#FFB347", 0.75) +
  rod("M-34-4L28-20M34-4L-28-20", "#8E4E24", 12) +
  fire(-15, -18, 0.8) +
  fire(16, -18, 0.74) +
  fire(0, -14, 1.12) +
  [-44, -22, 0, 22, 44]
    .map((x) => ellipse(x, 2 - Math.abs(x) * 0.12, 14, 10, stone, fine))
    .join("");

/**
 * Each sheet is drawn around its own 0, 0, so its small turn happens in place. The pins are given
 * in the coordinates of the whole board instead: a sheet that moves needs its pin moved too. The
 * roof comes late to cover the tops of posts and board.
 */
const noticeBoard = (): string =>
  shadow(72) +
  rod("M-54 0V-112M54 0V-112", "#A9672F", 10) +
  rect(-70, -102, 140, 76, 6, wood, inked) +
  line("M-62-78H62M-62-52H62", "#7A4A26", 3) +
  at(
    -38,
    -64,
    rect(-18, -26, 36, 46, 3, paper, fine) + line("M-10-10H10M-10 0H10M-10 10H2", "#B4925C", 4),
    { rotate: -5 },
  ) +
  at(
    8,
    -68,
    rect(-20, -22, 40, 40, 3, "#FFE39A", fine) + at(0, 0, pawPrint("#C9720F"), { scale: 0.5 }),
    {
      rotate: 4,
    },
  ) +
  at(46, -60, rect(-12, -22, 26, 42, 3, paper, fine) + line("M-5-8H7M-5 2H7", "#E24A32", 4), {
    rotate: -3,
  }) +
  dots("-38 -90, 8 -92, 46 -82", 4.5, "#E24A32", { stroke: ink, "stroke-width": 3 }) +
  path(
    "M-90-106Q-50-116-34-134H34Q50-116 90-106Q82-98 70-99H-70Q-82-98-90-106Z",
    roofTiles,
    inked,
  ) +
  rect(-42, -142, 84, 12, 6, gold, fine);

/**
 * The letter follows the dark slot and starts at y -74, inside the slot's -78 to -68, so it seems
 * to stick out of it. The bird comes last because it sits on the ridge of the roof.
 */
const mailPost = (): string =>
  shadow(42) +
  rod("M0 0V-60", "#A9672F", 12) +
  rod("M52-62V-104", "#C9D6D8", 5) +
  path("M54-112H82L74-102L82-92H54Z", gold, fine) +
  path("M-46-88H46V-42H-46Z", cinnabar, inked) +
  rect(-30, -78, 60, 10, 5, ink) +
  path("M-22-74V-62L0-50L22-62V-74Z", paper, fine) +
  circle(0, -60, 6, "#E24A32") +
  path("M-66-82Q-44-92-32-118H32Q44-92 66-82Q58-74 48-77H-48Q-58-74-66-82Z", roofTiles, inked) +
  path(
    "M-34-122C-38-150-4-156 0-134L12-130L0-124C-2-110-26-108-34-122L-52-130Z",
    vertical("#8ECDF4", "#3277BE"),
    fine,
  ) +
  circle(-9, -137, 3.2, ink);

const stall = (): string => {
  // Tops are drawn in to 0.86 of x to follow the slant of the awning: the stripe at 75 goes from
  // 51.5 to 77.5 above and from 60 to 90 below. Odd indexes are cream, even ones red, and each
  // lobe hangs to y -85.
  const stripes = [-75, -45, -15, 15, 45, 75]
    .map((x, i) =>
      path(
        `M${x * 0.86 - 13}-142H${x * 0.86 + 13}L${x + 15}-98V-92Q${x}-78 ${x - 15}-92V-98Z`,
        i % 2 ? "#FFF6DC" : "#E24A32",
        fine,
      ),
    )
    .join("");
  // The wares come before the counter, which hides their feet, and before the awning, which also
  // covers the tops of the posts. The plain red awning lies under the stripes, and the gold bar
  // closes their upper ends.
  return (
    shadow(104) +
    rect(-80, -100, 160, 70, 0, "#4A2A1C") +
    glow(0, -80, 90, 50, "#FFC45A", 0.75) +
    rod("M-82 0V-104M82 0V-104", "#A9672F", 9) +
    circle(-46, -58, 12, cinnabar, fine) +
    circle(-24, -58, 12, cinnabar, fine) +
    circle(-35, -70, 12, "#FF9A4A", fine) +
    path("M-2-76H12V-66Q24-58 20-46H-10Q-14-58-2-66Z", vertical("#7CC4B0", "#2A6E66"), fine) +
    path("M36-48L40-76H64L68-48Z", vertical("#EBDCFF", "#9A68DE"), fine) +
    rect(-94, -50, 188, 16, 5, wood, inked) +
    path("M-86-34H86L80 2H-80Z", darkWood, inked) +
    line("M-44-30L-42 0M0-30V0M44-30L42 0", ink, 4, { opacity: 0.5 }) +
    circle(0, -16, 14, gold, fine) +
    rect(-5, -21, 10, 10, 1, "#8A4A08") +
    path("M-76-142H76L92-96H-92Z", "#E24A32", inked) +
    stripes +
    rect(-82, -152, 164, 14, 6, gold, inked)
  );
};

/**
 * The hearth is painted over the base of the chimney, and the cap over its top. Inside the arch
 * the glow comes first, so that the flames stand out against it; as with the camp fire, a caller
 * can replace them. The hammer has its own 0, 0 and turns around it, while the sparks are fixed in
 * the coordinates of the forge.
 */
const forge = (fire: Fire = flame): string =>
  shadow(98) +
  path("M-70-66L-58-150H-18L-6-66Z", stone, inked) +
  line("M-62-118H-14M-56-92H-10M-40-148V-120M-30-116V-94", "#234C60", 4) +
  rect(-66, -160, 56, 14, 4, vertical("#A9D0D8", "#5A93A5"), inked) +
  path("M-46-166C-58-182-34-190-44-206M-28-166C-18-178-34-188-24-200", "none", {
    stroke: "#DCEBEE",
    "stroke-width": 6,
    "stroke-linecap": "round",
    opacity: 0.5,
  }) +
  path("M-90 2V-52Q-90-76-66-76H-8Q16-76 16-52V2Z", stone, inked) +
  path("M-66 2V-28Q-66-50-37-50T-8-28V2Z", vertical("#FFE08A", "#FF7A2E", "#B4301A"), inked) +
  glow(-37, -14, 70, 56, "#FFB347", 0.8) +
  fire(-46, -2, 0.6) +
  fire(-28, -2, 0.68) +
  path("M36 2L42-18H82L88 2Z", darkWood, inked) +
  path("M22-50H96Q92-36 78-34L80-18H44L46-32Q26-34 22-50Z", vertical("#C9D6D8", "#5E7782"), inked) +
  at(
    66,
    -58,
    rod("M0 0L30-22", "#A9672F", 7) +
      rect(-14, -12, 28, 20, 4, vertical("#E4EDEC", "#8FAAB0"), fine),
    { rotate: -10 },
  ) +
  dots("40 -66, 50 -78, 32 -80", 3.5, "#FFE08A");

/**
 * The platform covers the upper ends of the legs, the railing stands before the dark, lit room,
 * and the roof hides the tops of its posts. The pennant sets the full height: its pole starts at
 * -230 and ends at -264.
 */
const tower = (): string =>
  shadow(76) +
  rod("M-54 0L-38-122M54 0L38-122", "#A9672F", 12) +
  rod("M-50-16L42-84M50-16L-42-84M-46-50H46", "#8E4E24", 7) +
  rect(-58, -132, 116, 16, 4, wood, inked) +
  rod("M-44-130V-186M44-130V-186", "#A9672F", 8) +
  rect(-40, -186, 80, 54, 0, "#2A2018", { opacity: 0.75 }) +
  glow(0, -164, 66, 54, "#FFC45A", 0.9) +
  path("M-52-150H52V-130H-52Z", darkWood, inked) +
  line("M-26-146V-134M0-146V-134M26-146V-134", ink, 4, { opacity: 0.5 }) +
  path(
    "M-80-178Q-36-196-10-232H10Q36-196 80-178Q70-166 56-170H-56Q-70-166-80-178Z",
    cinnabar,
    inked,
  ) +
  line("M-44-176L-8-224M0-174V-228M44-176L8-224", "#7E1A0F", 4) +
  pennant(0, -230, jade);

/**
 * Wall, battlements and doors are each one path with a left half and its mirror image, so both
 * halves need the same edit. The doors leave 60 units of the bright passage open, from -30 to 30;
 * their inner edges sit lower than the outer ones, which makes them look swung towards the viewer.
 */
const gate = (): string =>
  shadow(152) +
  path("M-146 2V-92H-64V2ZM146 2V-92H64V2Z", stone, inked) +
  line(
    "M-146-60H-64M-146-28H-64M64-60H146M64-28H146M-104-90V-62M-122-58V-30M-84-58V-30M-104-26V0M104-90V-62M122-58V-30M84-58V-30M104-26V0",
    "#234C60",
    4,
  ) +
  path(
    "M-150-92V-112H-130V-100H-114V-112H-96V-100H-80V-112H-60V-92ZM150-92V-112H130V-100H114V-112H96V-100H80V-112H60V-92Z",
    vertical("#A9D0D8", "#5A93A5"),
    inked,
  ) +
  rect(-64, -116, 128, 118, 0, vertical("#FFB54A", "#FFF0B8"), inked) +
  path("M-64-116L-30-104V12L-64 2ZM64-116L30-104V12L64 2Z", cinnabar, inked) +
  dots("-50 -80, -50 -48, -50 -16, 50 -80, 50 -48, 50 -16", 5, "#FFC53D", {
    stroke: ink,
    "stroke-width": 3,
  }) +
  rect(-76, -150, 152, 34, 4, vertical("#8A2C1C", "#5E1A12"), inked) +
  path(
    "M-108-150Q-62-164-48-190H48Q62-164 108-150Q98-138 84-142H-84Q-98-138-108-150Z",
    roofTiles,
    inked,
  ) +
  line("M-60-150L-36-184M-20-148L-12-186M20-148L12-186M60-150L36-184", "#154A4A", 4) +
  rect(-56, -200, 112, 14, 7, gold, inked) +
  circle(0, -132, 24, gold, inked) +
  at(0, -131, pawPrint("#8A2C1C"), { scale: 0.7 });

/**
 * The load reaches down to y -64 and the bed starts at -68, so the bed hides its lower edge. The
 * wheel is last, in front of both.
 */
const cart = (): string =>
  shadow(92) +
  rod("M64-34L112-14", "#A9672F", 8) +
  path(
    "M-56-64Q-50-108-20-100Q-10-122 16-108Q46-112 54-64Z",
    vertical("#FFE08A", "#D9962E"),
    inked,
  ) +
  line("M-34-78l10-10M-8-84l6-14M20-80l10-10M36-70l8-8", "#A8661A", 4) +
  path("M-78-68H72L62-26H-66Z", wood, inked) +
  line("M-74-48H66M-36-66L-32-28M4-66V-28M42-66L38-28", "#6E3A1A", 4) +
  circle(-28, -20, 27, "#6E3A1A", inked) +
  circle(-28, -20, 17, "#E9B27A", fine) +
  line("M-28-36V-4M-44-20H-12M-39-31L-17-9M-17-31L-39-9", "#6E3A1A", 5) +
  circle(-28, -20, 6, gold, fine);

/**
 * The hull comes after the cabin and the pole because it covers the feet of both. Glow and lantern
 * share the centre 66, -118 although they stand far apart in the sum; move them together, along
 * with the hook above.
 */
const boat = (): string =>
  shadow(100) +
  glow(66, -118, 56, 56, "#FF9A4A", 0.7) +
  rod("M84-30V-150", "#A9672F", 7) +
  path("M-44-40C-44-100 36-100 36-40Z", vertical("#E9C27A", "#9A6A34"), inked) +
  line("M-30-72Q-4-88 24-72M-40-54Q-4-68 32-54", "#7A4A26", 4) +
  path("M-28-40C-26-76 18-76 20-40Z", inTent, fine) +
  path("M-114-54Q-92-40-60-40H64Q96-42 116-62Q112-8 66 0H-62Q-106-8-114-54Z", wood, inked) +
  line("M-100-26Q0-12 102-30", "#5E341A", 5) +
  shine(-78, -30) +
  line("M84-148H66V-134", ink, 5) +
  ellipse(66, -118, 17, 17, vertical("#FFB84A", "#F0643A"), fine);

/**
 * The gable is painted after the roof and fits just below its inner edge, filling the gap between
 * roof and wall. The paw sits on it and so must follow.
 */
const kennel = (): string =>
  shadow(78) +
  path("M-58-74H58V2H-58Z", wood, inked) +
  line("M-56-50H56M-56-24H56", "#7A4A26", 3) +
  path("M-30 2V-30C-30-66 30-66 30-30V2Z", "#3A2018", inked) +
  path("M-26 2Q-22-14 0-14T26 2Z", "#E24A32", fine) +
  path("M-84-66L0-134L84-66L72-52L0-108L-72-52Z", cinnabar, inked) +
  path("M0-106L52-66V-60H-52V-66Z", "#E9B27A") +
  at(0, -78, pawPrint("#8E4E24"), { scale: 0.6 }) +
  line("M-66-70L-8-116", "#FFD0B8", 5, { opacity: 0.7 });

/**
 * The dark ellipse is the inside of the bowl. Food and bone lie on it, and the front wall comes
 * after them to cover the ellipse's lower half.
 */
const dogBowl = (): string =>
  shadow(44) +
  ellipse(0, -30, 38, 13, "#5E1A12", inked) +
  path(
    "M-34-32Q-30-46-14-42Q-6-54 8-46Q26-50 34-32Q0-22-34-32Z",
    vertical("#C98447", "#7A4420"),
    fine,
  ) +
  path("M-14-48L16-64A7 7 0 1 1 25-60A7 7 0 1 1 22-52L-8-38Z", "#FFF8E8", fine) +
  path("M-40-32Q0-14 40-32L48-4Q0 14-48-4Z", cinnabar, inked) +
  at(0, -7, pawPrint(), { scale: 0.42 });

/**
 * The sign is finished markup drawn around its own 0, 0, which lands at 52, -126, near the middle
 * of the cloth. Keep it small: the cloth is about 68 high and its tail is notched in to x 98.
 */
const flag = (colour: Paint, sign: string): string =>
  shadow(30) +
  path("M-20 4Q-16-10 0-10T20 4Z", stone, inked) +
  rod("M0-6V-168", "#C98447", 8) +
  circle(0, -174, 9, gold, fine) +
  path("M4-160Q40-172 64-158T112-156L98-124L112-94Q88-84 64-94T4-92Z", colour, inked) +
  at(52, -126, sign);

/**
 * The eight studs are written out by hand on a circle of radius 53 around 0, -78, midway between
 * the skin's 45 and the rim's 60; the slanting ones are about 53 * 0.71 = 38 off on both axes.
 * Another size of drum needs new points.
 */
const drum = (): string =>
  shadow(70) +
  rod("M-44 0L-30-60M44 0L30-60M-50 0H50", "#8E4E24", 10) +
  circle(0, -78, 60, cinnabar, inked) +
  circle(0, -78, 45, paper, inked) +
  at(0, -76, pawPrint("#C9720F")) +
  dots("0 -131, 38 -116, 53 -78, 38 -40, 0 -25, -38 -40, -53 -78, -38 -116", 4.5, "#FFC53D", {
    stroke: ink,
    "stroke-width": 3,
  }) +
  rod("M62-6L40-52", "#E9B27A", 7) +
  circle(38, -56, 9, "#FFF6DC", fine);

/**
 * The skin follows the lacing because it hides the upper turns of the zigzag.
 */
const smallDrum = (): string =>
  shadow(44) +
  path("M-40-54L-34-4Q0 12 34-4L40-54Z", vertical("#4DB394", "#1B6459"), inked) +
  line("M-38-50L-26-2L-12-44L0 4L12-44L26-2L38-50", "#FFE08A", 4) +
  ellipse(0, -54, 42, 15, paper, inked) +
  rod("M-30-74L10-56M34-78L-2-58", "#C98447", 6) +
  dots("12 -56, -4 -58", 7, "#E24A32", fine);

const mist = (): string => {
  const curl =
    "M-110 0C-150-4-142-50-104-44C-100-84-44-88-34-58C-10-96 52-84 50-48C88-66 128-34 104-8C96 6-60 10-110 0Z";
  // The same curl twice: the fainter copy is first scaled by 1.08, then moved right and up, and
  // shows as a rim behind the main one. There is no ground shadow here, unlike the other things.
  return (
    path(curl, "#CFE3E4", { opacity: 0.35, transform: "translate(14 -10) scale(1.08)" }) +
    path(curl, vertical([0, "#F4FAFA", 0.95], [1, "#A9C9D2", 0.55])) +
    line("M-74-22q14-22 34-10M-8-28q18-26 40-6M56-22q14-12 28 0", "#7FA9B5", 6, { opacity: 0.5 })
  );
};

/**
 * A sign for a flag, within 26 units to either side of 0, 0. Only the face takes the given colour;
 * the eyes stay dark, so a dark face would swallow them.
 */
const mask = (colour: string): string =>
  path("M-26-18L-14-8H14L26-18L22 12Q10 24 0 24T-22 12Z", colour) + dots("-9 4, 9 4", 4, "#5E130C");

/**
 * The second number of a room leaves a little air above the drawing: the gate ends 200 up and has
 * 204, the tower 264 and 268. The first counts both sides of 0 alike: a flag flies only to the
 * right, as far as 112, yet has 234, a bit more than twice that. Adjust them when a drawing grows.
 * With satisfies the entries are checked while their exact names stay known to the type system.
 */
export const camp = {
  tent: { room: [232, 160, 28], draw: tent },
  roundTent: { room: [198, 136, 26], draw: roundTent },
  dogTent: { room: [220, 142, 26], draw: dogTent },
  pavilion: { room: [200, 168, 28], draw: pavilion },
  campFire: { room: [234, 128, 60], draw: campFire },
  noticeBoard: { room: [190, 146, 20], draw: noticeBoard },
  mailPost: { room: [170, 152, 14], draw: mailPost },
  stall: { room: [210, 156, 28], draw: stall },
  forge: { room: [204, 212, 38], draw: forge },
  tower: { room: [170, 268, 22], draw: tower },
  gate: { room: [308, 204, 42], draw: gate },
  cart: { room: [246, 118, 26], draw: cart },
  boat: { room: [240, 170, 18], draw: boat },
  kennel: { room: [178, 138, 22], draw: kennel },
  dogBowl: { room: [104, 78, 14], draw: dogBowl },
  ownFlag: { room: [234, 186, 10], draw: () => flag(jade, at(0, 0, pawPrint(), { scale: 0.9 })) },
  enemyFlag: { room: [234, 186, 10], draw: () => flag(cinnabar, mask("#FFE08A")) },
  freeFlag: {
    room: [234, 186, 10],
    // A question mark. Its last stroke is only 0.1 long and shows as a dot through round stroke
    // ends.
    draw: () => flag(cream, line("M-12-12Q-10-26 4-24T14-8Q2 0 2 8M2 20v.1", "#86694A", 8)),
  },
  drum: { room: [144, 142, 20], draw: drum },
  smallDrum: { room: [92, 88, 14], draw: smallDrum },
  mist: { room: [276, 100, 8], draw: mist },
} satisfies PropTable;
