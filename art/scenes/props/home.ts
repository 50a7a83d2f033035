/*
 * Draws the furniture, toys and ornaments of a home as strings of SVG markup. Each function joins
 * its shapes from back to front, with the ground line at y 0 and everything above it in negative
 * y, so reordering the pieces changes what hides what. A few motifs, such as the bone and the paw
 * print, are drawn around their own origin and then moved, turned or scaled into several props.
 * The functions keep no state, and only the stove takes an argument, the fire to burn in it. The
 * closing table pairs each one with the space it occupies.
 */
import {
  at,
  circle,
  ellipse,
  glow,
  ink,
  outline,
  type Paint,
  path,
  rect,
  vertical,
} from "../../svg";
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
  rod,
  shadow,
  shine,
  wood,
} from "../brush";
import { pawPrint } from "./paw";
import type { Fire, PropTable } from "./prop";

/**
 * Shared by the bonsai's pot and the vase on the curio shelf, in spite of its name, so a change
 * recolours both.
 */
const cloth = vertical("#8ECDF4", "#2F78B0");

/**
 * Lies along the x axis around the origin, so callers can turn and scale it without it drifting
 * away. The paint can be replaced: the snack jar asks for brown ones, while the toys keep the pale
 * default.
 */
const bone = (paint: Paint = "#FFF8E8"): string =>
  path(
    "M-22-9A10 10 0 1 0-34 2A10 10 0 1 0-22 11H22A10 10 0 1 0 34 2A10 10 0 1 0 22-9Z",
    paint,
    inked,
  );

/**
 * The dark back goes first, then the cushion, then the wicker front, so the cushion appears to lie
 * inside. The weave starts at -70 and takes ten steps of 14, which brings it to exactly 70; a
 * wider basket needs more steps.
 */
const basketBed = (): string =>
  shadow(86) +
  path("M-78-44C-78-74 78-74 78-44C78-30-78-30-78-44Z", "#6E3A1A", inked) +
  path("M-66-40C-70-64-30-70 0-66C36-72 72-62 66-40Q0-18-66-40Z", cinnabar, inked) +
  dots("-40 -50, -14 -56, 12 -50, 38 -54", 4, "#FFD978") +
  path(
    "M-80-44Q-40-18 0-26Q40-18 80-44Q84-4 56 2H-56Q-84-4-80-44Z",
    vertical("#E9B27A", "#A9672F"),
    inked,
  ) +
  line("M-70-22l14 14l14-14l14 14l14-14l14 14l14-14l14 14l14-14l14 14l14-14", "#7A4420", 4);

/**
 * The glow lies behind the stand and the shade. It spreads 130 to each side and up to 142 + 120 =
 * 262, while the room is 234 wide and 250 high, so its outermost rim lies beyond the room.
 */
const floorLamp = (): string =>
  shadow(38) +
  glow(0, -142, 130, 120, "#FFC45A", 0.75) +
  rod("M0-4V-104M-22 0H22", "#8E4E24", 8) +
  path("M-34-106Q-42-140-26-176H26Q42-140 34-106Z", vertical("#FFF6CF", "#FFC45A"), inked) +
  line("M-37-128H37M-36-152H36M0-174V-108", "#C98447", 4) +
  path("M-14-130q14-20 28 0", "none", {
    stroke: "#E24A32",
    "stroke-width": 5,
    "stroke-linecap": "round",
  });

/**
 * The armrests come after the seat to cover its ends. Their arcs have opposite sweep flags, 1 on
 * the left and 0 on the right, because mirroring the x values reverses the direction; equal flags
 * would bend one armrest the wrong way.
 */
const sofa = (): string =>
  shadow(104) +
  rod("M-72-8V2M72-8V2", "#6E3A1A", 8) +
  path("M-78-34V-92Q-78-112-56-112Q0-124 56-112Q78-112 78-92V-34Z", jade, inked) +
  line("M-26-104V-56M26-104V-56", "#1B6459", 4) +
  rect(-70, -62, 70, 30, 12, "#BFF0DA", inked) +
  rect(0, -62, 70, 30, 12, "#BFF0DA", inked) +
  path("M-84-36H84V-6H-84Z", vertical("#4DB394", "#1B6459"), inked) +
  path(
    "M-102-62A17 17 0 0 1-74-62V-6Q-88 2-102-6ZM102-62A17 17 0 0 0 74-62V-6Q88 2 102-6Z",
    jade,
    inked,
  ) +
  at(-32, -76, path("M-18-18Q0-12 18-18Q12 0 18 18Q0 12-18 18Q-12 0-18-18Z", gold, fine), {
    rotate: 10,
  });

/**
 * Two ellipses 4 apart give the rug its thickness. The paw print is stretched to 1.25 across and
 * pressed to 0.7 in height so that it seems to lie flat on the floor.
 */
const rug = (): string =>
  ellipse(0, 0, 124, 36, "#7E1A0F", inked) +
  ellipse(0, -4, 122, 34, "#D2543A", inked) +
  ellipse(0, -4, 98, 25, "none", {
    stroke: "#FFD978",
    "stroke-width": 5,
    "stroke-dasharray": "14 9",
  }) +
  at(0, -4, pawPrint("#FFF0D2"), { scale: [1.25, 0.7] });

/**
 * The pot and both cups end at y -50, the upper edge of the table top. If the table changes
 * height, they and their steam have to move with it.
 */
const teaTable = (): string =>
  shadow(80) +
  path("M-62-38Q-74-20-58 0H-44Q-54-20-46-38ZM62-38Q74-20 58 0H44Q54-20 46-38Z", darkWood, inked) +
  rect(-78, -50, 156, 16, 7, wood, inked) +
  path("M-18-82H20Q34-54 12-50H-10Q-32-54-18-82Z", cinnabar, inked) +
  path("M24-76Q44-78 40-92M-22-78C-44-84-40-58-22-60", "none", { ...inked }) +
  ellipse(1, -84, 18, 5, "#FF8B6B", fine) +
  circle(1, -92, 5, gold, fine) +
  path("M44-64H66Q64-50 55-50T44-64ZM-64-62H-42Q-44-50-53-50T-64-62Z", cream, fine) +
  line("M55-72q-5-8 0-14M-53-70q-5-8 0-14", "#E6F2F2", 4, { opacity: 0.6 });

const bookcase = (): string => {
  const colours = ["#E24A32", "#FFC53D", "#4DB394", "#4C9BDC", "#9A68DE", "#F2E2BF"];
  // Five books stand side by side, 14 wide at a step of 15. The remainder by 9 is taken off the
  // height and added to the top, so all of them still stand on y. With start 0 it is 0, 7, 5, 3,
  // 1, which gives heights of 34, 27, 29, 31 and 33; another start changes both the heights and
  // the colours. The 6 must match the number of colours, or the index could miss the list or never
  // reach its end.
  const shelf = (y: number, start: number) =>
    [0, 1, 2, 3, 4]
      .map((i) =>
        rect(
          -46 + i * 15,
          y - 34 + ((i * 7 + start) % 9),
          14,
          34 - ((i * 7 + start) % 9),
          2,
          colours[(i + start) % 6]!,
          fine,
        ),
      )
      .join("");
  // The shelf boards at -116, -66 and -16 are drawn after the books and cover their feet. The
  // lowest compartment holds a box and an ornament in place of books.
  return (
    shadow(66) +
    rect(-58, -166, 116, 168, 6, darkWood, inked) +
    [-118, -68, -18].map((y) => rect(-49, y - 40, 98, 42, 2, "#3A2018")).join("") +
    shelf(-116, 0) +
    shelf(-66, 2) +
    rect(-46, -42, 42, 26, 3, gold, fine) +
    path("M8-16V-34Q26-52 40-34V-16Z", vertical("#7CC4B0", "#2A6E66"), fine) +
    line("M-52-116H52M-52-66H52M-52-16H52", "#D9945A", 7) +
    path("M-66-166Q-54-180-46-182H46Q54-180 66-166Z", wood, inked)
  );
};

/**
 * Three panels, 62 wide, stand edge to edge. For the middle one, where i is 0, the top rises from
 * -146 to -156 and the foot drops from 0 to 8, which makes it look nearer. The landscape is
 * painted over them afterwards, in three parts that each keep within the paper of one panel, so no
 * hill runs across a frame.
 */
const foldingScreen = (): string =>
  shadow(96) +
  [-1, 0, 1]
    .map(
      (i) =>
        path(
          `M${i * 62 - 31} ${-146 - (i ? 0 : 10)}L${i * 62 + 31} ${-156 + (i ? 10 : 0)}V${i ? 0 : 8}L${i * 62 - 31} ${i ? 0 : 8}Z`,
          darkWood,
          inked,
        ) +
        rect(i * 62 - 23, -140, 46, 104, 2, cream, fine) +
        line(`M${i * 62 - 20}-20H${i * 62 + 20}`, "#FFD978", 5),
    )
    .join("") +
  path(
    "M-84-50Q-66-96-48-62Q-44-50-40-44H-84ZM-22-42Q-4-104 22-60V-42ZM40-42Q58-84 84-54V-42Z",
    "#5FA89C",
  ) +
  circle(52, -114, 12, "#E24A32") +
  line("M-76-112q10-10 18 0q8-10 18 0M-14-118q8-8 14 0q6-8 14 0", "#54402D", 4);

/**
 * The trunk is the same curve drawn twice, 19 wide in ink and 9 wide in brown, which leaves an
 * outline of 5 on each side. Both strokes must keep the same curve. The pot comes later and hides
 * the foot of the trunk.
 */
const bonsai = (): string =>
  shadow(50) +
  path("M-8-34C-20-60 20-66 2-92", "none", {
    stroke: ink,
    "stroke-width": 19,
    "stroke-linecap": "round",
  }) +
  line("M-8-34C-20-60 20-66 2-92", "#8A5430", 9) +
  path("M-52-70C-58-90-30-98-22-86C-8-94 4-78-6-68Q-30-60-52-70Z", jade, inked) +
  path("M-22-98C-30-122 4-134 14-118C34-126 50-106 36-94Q6-86-22-98Z", jade, inked) +
  path("M12-62C10-78 34-82 40-72C54-74 58-58 46-54Q28-50 12-62Z", jade, inked) +
  path("M-40-34H40L30 2H-30Z", cloth, inked) +
  line("M-28-16H28", "#D9F0FF", 5) +
  rect(-46, -42, 92, 13, 5, cloth, inked);

/**
 * Foam and duck are painted before the tub so that they seem to be in it. The foam closes at y
 * -54, behind the rim that covers -66 to -52.
 */
const bathTub = (): string =>
  shadow(92) +
  path(
    "M-78-54Q-74-92-50-84Q-40-110-14-96Q8-114 26-94Q54-104 58-80Q80-80 78-54Z",
    vertical("#FFFFFF", "#C9E9F6"),
    inked,
  ) +
  circle(-62, -106, 9, "#E8F8FF", { ...fine, opacity: 0.85 }) +
  circle(70, -108, 6, "#E8F8FF", { ...fine, opacity: 0.85 }) +
  path("M6-84C2-104 30-108 32-92C50-90 52-70 34-68H12Q-2-72 6-84Z", gold, fine) +
  path("M32-96l13 3l-12 5Z", "#F0643A", fine) +
  circle(22, -94, 2.8, ink) +
  path("M-86-58H86Q84-8 52 2H-52Q-84-8-86-58Z", wood, inked) +
  line("M-80-40Q0-28 80-40M-68-14Q0-2 68-14", "#F0BC4E", 7) +
  line("M-40-32L-34-8M0-29V-4M40-32L34-8", "#6E3A1A", 4) +
  rect(-94, -66, 188, 14, 7, wood, inked);

/**
 * The fire is a function called with x, y and a size, and its markup is joined in right after the
 * dark opening. It is called twice, at 0.52 and 0.46, for two uneven tongues, so a replacement has
 * to work when drawn more than once. Without an argument the usual flame burns.
 */
const stove = (fire: Fire = flame): string =>
  shadow(64) +
  path("M-56 2L-50-62Q0-74 50-62L56 2Z", vertical("#E8895E", "#8E3E20"), inked) +
  path("M-24 2V-22Q-24-40 0-40T24-22V2Z", "#3A1410", inked) +
  fire(-7, -2, 0.52) +
  fire(9, -2, 0.46) +
  ellipse(0, -66, 50, 11, "#5E2414", inked) +
  path("M-28-74C-34-104 34-104 28-74Q0-64-28-74Z", vertical("#C9D6D8", "#5E7782"), inked) +
  path("M26-84Q44-86 46-100", "none", inked) +
  rod("M-20-96C-20-122 20-122 20-96", "#8E4E24", 6) +
  circle(0, -100, 5, gold, fine) +
  line("M50-108C42-120 58-124 50-138", "#E6F2F2", 6, { opacity: 0.55 });

/**
 * The toys go in before the front of the box, which hides their lower ends.
 */
const toyBox = (): string =>
  shadow(70) +
  circle(-30, -64, 19, jade, inked) +
  line("M-46-68Q-30-54-14-68", "#E9FFF4", 5) +
  at(18, -70, bone(), { rotate: -38, scale: 0.8 }) +
  path("M44-52L50-92L34-84L40-100L60-98Z", "#CFA2FA", fine) +
  path("M-60-52H60L54 2H-54Z", vertical("#FFD06A", "#D9862A"), inked) +
  line("M-58-26H57", "#A8581A", 4) +
  at(0, -24, pawPrint(), { scale: 0.72 }) +
  rect(-66, -58, 132, 13, 6, gold, inked);

/**
 * The band's ends lie on the edge of the ball: (29, -24) is about 29 from the centre at (0, -27).
 * A new radius needs a new band.
 */
const ball = (): string =>
  shadow(30) +
  circle(0, -27, 29, cinnabar, inked) +
  path("M-27-36Q0-16 27-36L29-24Q0-2-29-24Z", "#FFF6DC", fine) +
  shine(-14, -45, 8);

const boneToy = (): string =>
  shadow(46) + at(0, -16, bone(), { rotate: -10, scale: 1.2 }) + shine(-16, -20);

const fishBowl = (): string =>
  shadow(44) +
  path("M-30-92H30Q56-66 46-30Q36 2 0 2T-46-30Q-56-66-30-92Z", vertical("#E4F8FF", "#BFE9F6"), {
    ...inked,
  }) +
  path(
    "M-46-62Q-24-70 0-62T46-62Q50-44 43-28Q34-2 0-2T-43-28Q-50-44-46-62Z",
    vertical("#7CCBF6", "#2B86B4"),
  ) +
  path("M-14-34C-6-50 16-48 22-34C16-22-6-20-14-34L-32-22V-46Z", "#FF8B4A", fine) +
  circle(12, -37, 3.2, ink) +
  line("M-30-8Q-38-24-28-34M-22-6Q-26-16-20-22", "#2F9C66", 6) +
  dots("28 -48, 32 -58", 3.4, "#fff") +
  rect(-35, -100, 70, 12, 6, "#D9F3FB", inked) +
  line("M-34-58Q-40-42-34-28", "#fff", 5, { opacity: 0.7 });

/**
 * It hangs on a wall, so it has no shadow, and its frame ends at y -4. This is why its room has a
 * depth of 0.
 */
const painting = (): string =>
  rect(-54, -96, 108, 92, 4, gold, inked) +
  rect(-42, -84, 84, 68, 2, vertical("#BFE6EE", "#F6E7C4"), fine) +
  circle(20, -64, 11, "#FF8B4A") +
  path("M-42-16V-36Q-24-64-6-38Q8-60 24-40Q34-46 42-36V-16Z", "#4DA08E") +
  path("M-14-16C-16-28-20-36-16-50L-6-40H2L12-50C16-36 12-28 10-16Z", "#F0A24A", outline(ink, 3)) +
  dots("-8 -32, 4 -32", 2, ink) +
  line("M-24-96L0-116L24-96", ink, 5) +
  circle(0, -116, 5, "#E24A32", fine);

/**
 * The four dots sit 25 from the centre of the dial at y -108. Both hands are one fixed path, so
 * the clock does not tell the real time.
 */
const clock = (): string =>
  shadow(40) +
  rect(-34, -70, 68, 72, 4, darkWood, inked) +
  rect(-20, -62, 40, 52, 2, "#3A2018", fine) +
  line("M0-62L9-28", "#FFD978", 4) +
  circle(10, -24, 10, gold, fine) +
  path("M-46-72Q-50-150 0-160Q50-150 46-72Z", wood, inked) +
  circle(0, -108, 32, cream, inked) +
  line("M0-128V-108L14-98", "#AE2A1B", 6) +
  dots("0 -133, 25 -108, 0 -83, -25 -108", 3, "#86694A") +
  path("M-26-144L-32-172L-10-156ZM26-144L32-172L10-156Z", wood, inked);

const slide = (): string =>
  shadow(112) +
  rod("M-74 0V-128M-42 0V-128", "#C98447", 8) +
  rod("M-72-28H-44M-72-58H-44M-72-88H-44", "#E9B27A", 7) +
  path("M-44-112C10-104 26-24 104-16V2C6-2-8-86-44-90Z", cinnabar, inked) +
  path("M-40-118C14-110 32-32 104-24V-14C26-22 10-102-44-110Z", "#FFB09A", fine) +
  path("M-92-126Q-72-136-58-160Q-44-136-24-126Z", jade, inked) +
  circle(-58, -160, 7, gold, fine);

const swing = (): string =>
  shadow(92) +
  rod("M-84 0L-62-150M84 0L62-150M-72-146H72", "#A9672F", 10) +
  line("M-34-142L-30-52M34-142L30-52", "#F0DDB0", 6) +
  path("M-48-56H48Q52-30 0-28T-48-56Z", vertical("#CFA2FA", "#7A43C6"), inked) +
  rect(-52, -62, 104, 15, 7, cream, inked) +
  dots("-62 -150, 62 -150", 8, gold, fine) +
  path("M-20-146q6 14 0 26M8-146q-8 12 0 22M44-144q6 12 0 20", "none", {
    stroke: "#4DB394",
    "stroke-width": 6,
    "stroke-linecap": "round",
  });

const cushion = (): string =>
  shadow(52) +
  path(
    "M-48-32Q0-48 48-32Q60-14 48 0Q0 12-48 0Q-60-14-48-32Z",
    vertical("#F5A9C8", "#BF4F88"),
    inked,
  ) +
  line("M-34-26Q0-36 34-26", "#FFE3EF", 5) +
  dots("-50 -32, 50 -32, -50 0, 50 0", 6, gold, fine) +
  circle(0, -16, 5, "#8A2F5E");

/**
 * The four openings are pale shapes laid over a dark case, not holes. Each ornament stands on or
 * just above the lower edge of its opening, such as the vase at y -88, so they have to be moved
 * together.
 */
const curioShelf = (): string =>
  shadow(74) +
  path("M-66 2V-150H66V2H52V-10H-52V2Z", darkWood, inked) +
  path(
    "M-54-138H4V-88H-54ZM16-138H54V-64H16ZM-54-76H-16V-22H-54ZM-4-76H4V-52H54V-22H-4Z",
    "#F0DDB0",
    fine,
  ) +
  path("M-34-88V-112Q-26-120-18-112V-88Q-26-84-34-88Z", cloth, fine) +
  circle(-42, -98, 9, gold, fine) +
  path("M24-66Q22-98 34-104Q48-98 46-66Z", jade, fine) +
  path("M-46-24L-48-46H-24L-26-24Z", cinnabar, fine) +
  path("M8-24Q12-42 26-42T44-24Z", "#CFA2FA", fine) +
  line("M35-104V-124M35-112L26-122M35-116L44-126", "#E24A32", 4);

/**
 * Each row gives x, y and the turn of one biscuit. They are painted over the glass, and the lid
 * and the shine follow, so that they seem to lie inside.
 */
const snackJar = (): string =>
  shadow(36) +
  path("M-32-68Q-40-40-32-4Q0 8 32-4Q40-40 32-68Z", "#D9F3FB", inked) +
  [
    [-14, -18, 20],
    [12, -20, -30],
    [-4, -38, -10],
    [16, -44, 40],
  ]
    .map(([x, y, turn]) => at(x!, y!, bone("#E9B27A"), { scale: 0.44, rotate: turn! }))
    .join("") +
  rect(-36, -84, 72, 20, 7, wood, inked) +
  circle(0, -90, 8, gold, fine) +
  line("M-24-56Q-28-36-24-18", "#fff", 5, { opacity: 0.8 });

/**
 * A room is width, height above the ground line and depth below it, outlines included. The ball
 * reaches 27 + 29 = 56 up and 29 to each side, and 4 more for the outline gives 60 and 66. The
 * rug's lower ellipse goes 36 below the line, hence 40. The numbers are kept by hand, so they must
 * be changed along with the drawing.
 */
export const home = {
  basketBed: { room: [174, 72, 24], draw: basketBed },
  floorLamp: { room: [234, 250, 12], draw: floorLamp },
  sofa: { room: [212, 122, 28], draw: sofa },
  rug: { room: [256, 42, 40], draw: rug },
  teaTable: { room: [164, 100, 22], draw: teaTable },
  bookcase: { room: [142, 186, 20], draw: bookcase },
  foldingScreen: { room: [194, 160, 26], draw: foldingScreen },
  bonsai: { room: [116, 130, 14], draw: bonsai },
  bathTub: { room: [196, 118, 26], draw: bathTub },
  stove: { room: [130, 144, 18], draw: stove },
  toyBox: { room: [142, 104, 20], draw: toyBox },
  ball: { room: [66, 60, 10], draw: ball },
  boneToy: { room: [114, 50, 22], draw: boneToy },
  fishBowl: { room: [106, 104, 14], draw: fishBowl },
  painting: { room: [116, 124, 0], draw: painting },
  clock: { room: [102, 176, 12], draw: clock },
  slide: { room: [226, 170, 30], draw: slide },
  swing: { room: [192, 162, 26], draw: swing },
  cushion: { room: [118, 44, 16], draw: cushion },
  curioShelf: { room: [150, 154, 22], draw: curioShelf },
  snackJar: { room: [80, 102, 12], draw: snackJar },
} satisfies PropTable;
