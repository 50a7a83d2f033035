/*
 * Draws the larger display pieces as SVG text, grouped by how many cells they take up. Each design
 * joins its parts in painting order around the origin, and the group sets the room: one cell
 * reaches to about 44 either way, two to about 92 and three to about 140. The local helpers pass
 * everything on to the brush and just supply a heavier default outline. The groups meet in one
 * table keyed by size, from which the type of the keys is derived and the gallery works out its
 * picture sizes. Unlike the antiques, these get no stand and no recasting by name here.
 */
import { at, ink } from "../../svg";
import {
  around,
  both,
  box as plainBox,
  bronze,
  cinnabar,
  copper,
  cream,
  disc as plainDisc,
  flame,
  gold,
  iron,
  jade,
  leaf,
  line,
  material,
  oval as plainOval,
  paper,
  shade,
  shape as plainShape,
  shine,
  silver,
  slate,
  stone,
  violet,
  wood,
} from "../brush";
import type { Paint } from "../../svg";

/**
 * Separate from the porcelain of the antiques and slightly different in its last shade; a change
 * to one does not reach the other.
 */
const porcelain = material("#FFFFFF", "#EAF3F8", "#AFC7D6");
const clay = material("#F0C9A0", "#C98A5A", "#8A5230");
const blue = "#2F62B0";

// Large pieces have a slightly stronger outline than the things that fit one cell.
const shape = (d: string, fill: Paint, width = 6): string => plainShape(d, fill, width);
/**
 * The default applies when width is left out, not when it is 0, so eyes and other small details
 * pass 0 to have no outline at all.
 */
const disc = (x: number, y: number, r: number, fill: Paint, width = 6): string =>
  plainDisc(x, y, r, fill, width);
/**
 * Used for the holes of the flute, which pass 0 because they are plain ink.
 */
const oval = (x: number, y: number, rx: number, ry: number, fill: Paint, width = 6): string =>
  plainOval(x, y, rx, ry, fill, width);
/**
 * The corner radius stands before the fill, in the same order as in the brush; a call can
 * therefore switch between the two without rearranging its arguments.
 */
const box = (
  x: number,
  y: number,
  w: number,
  h: number,
  r: number,
  fill: Paint,
  width = 6,
): string => plainBox(x, y, w, h, r, fill, width);

/**
 * Within each of these groups the key order gives the number in the gallery, counted from 1 again
 * for every size; add new designs at the end to keep the numbers.
 */
const smallPieces = {
  // The stopper ends at y -30, exactly where the bottle begins, and the bottle is painted over it
  // so that the outlines merge into one seam.
  snuffBottle: () =>
    box(-9, -44, 18, 14, 5, cinnabar.fill) +
    shape("M-12-30H12Q40-24 38 4Q38 42 0 42T-38 4Q-40-24-12-30Z", porcelain.fill) +
    line("M-24 18Q-10-6 0 8T24-2M6-12L16-18", blue, 4.5) +
    disc(-10, -6, 5, cinnabar.main, 0),
  // The hind legs go behind the body. The eyes come after it, as they rise above its top edge at y
  // -22 and must not be cut by it.
  goldToad: () =>
    both(shape("M18 12C40 4 48 26 42 40H16Z", gold.fill)) +
    shape("M-34 22C-36-10-24-22 0-22S36-10 34 22C32 38 14 40 0 40S-32 38-34 22Z", gold.fill) +
    both(disc(19, -22, 12, gold.fill) + disc(19, -23, 5, ink, 0)) +
    line("M-20 4Q0 16 20 4", ink, 5) +
    disc(0, 26, 9, cinnabar.fill, 4.5),
  // The ears reach down to about y -8 while the head starts at -18, so the head covers their
  // roots.
  jadeRabbit: () =>
    both(shape("M4-14C2-40 12-50 22-44C28-36 22-20 16-8Z", jade.fill)) +
    shape(
      "M-30 14C-30-6-18-18 0-18S30-6 30 14C40 20 40 42 26 42H-26C-40 42-40 20-30 14Z",
      jade.fill,
    ) +
    both(disc(12, 4, 4.5, ink, 0)) +
    line("M-5 14Q0 19 5 14", ink, 4) +
    shine("M-22 10C-21-2-14-9-6-10C-13-3-15 3-15 12Z", 0.6),
};

const tallPieces = {
  // Each blossom is built at its own origin, five petals at distance 6 around a gold centre, and
  // then moved to its place. Three of the places lie at the twig ends, such as (27, -8) by the end
  // at (26, -6), so changing the twigs means changing the list. The list is inferred as number[][]
  // rather than as pairs, hence the ! on x and y.
  plumVase: () =>
    shape(
      "M-16-92H16L12-74C46-62 48-20 30 20C22 44 24 66 28 90H-28C-24 66-22 44-30 20C-48-20-46-62-12-74Z",
      porcelain.fill,
    ) +
    line("M-14 60C-6 20-22 0 4-22S20-44 22-50M-4 4L-26-10M2-16L26-6", "#6B4A3A", 5) +
    [
      [-27, -12],
      [27, -8],
      [21, -52],
      [-8, -32],
    ]
      .map(([x, y]) =>
        at(x!, y!, around(5, disc(0, -6, 4.5, cinnabar.light, 0)) + disc(0, 0, 3, gold.main, 0)),
      )
      .join("") +
    shine("M-34-26C-35-46-26-58-16-62C-22-46-25-24-21 4C-28-2-33-14-34-26Z", 0.8),
  // Clothes are layered from the robe outwards, with the sleeves over the sash. The hair is
  // painted over the whole head and shows the face by its lower edge, which arches up to about y
  // -57 in the middle; the face disc itself reaches up to -67.
  courtLady: () =>
    shape("M-22-14C-44 10-40 60-42 92H42C40 60 44 10 22-14Z", clay.fill) +
    shape("M-20-12L0 16L20-12L14 92H-14Z", "#F6E3C4", 4.5) +
    box(-24, 14, 48, 13, 4, leaf.fill, 4.5) +
    both(shape("M18-8C38 0 40 30 22 44L8 36C18 22 14 8 12 0Z", leaf.fill)) +
    disc(0, -42, 25, "#FFE6C8") +
    shape("M-26-42C-38-70-16-92 0-82C16-92 38-70 26-42C16-62-16-62-26-42Z", "#3A2A22") +
    both(line("M6-42Q10-46 14-42", ink, 4)) +
    disc(0, -31, 3, cinnabar.main, 0) +
    disc(20, -70, 6, gold.main, 4),
  // Neck and legs are double strokes with a rim of 5: (18 - 8) / 2 and (16 - 6) / 2. The neck goes
  // under the body, the legs over its lower edge, and the foot last, to cover the leg ends at y
  // 78.
  craneLamp: () =>
    shape("M0-94C14-78 12-66 0-64C-12-66-11-76-5-82Q-2-86 0-94Z", flame.fill, 5) +
    shape("M-34-62H34C30-44 16-40 0-40S-30-44-34-62Z", gold.fill) +
    line("M0-40V-14C0 0 18-2 16 14", ink, 18) +
    line("M0-40V-14C0 0 18-2 16 14", bronze.main, 8) +
    shape("M-38 8C-26-12 22-14 34 14C26 40-4 44-16 34C-26 30-34 20-38 8Z", bronze.fill) +
    line("M-18 8C-8 20 10 22 22 16", gold.main, 5) +
    line("M-4 38V78M10 38V78", ink, 16) +
    line("M-4 38V78M10 38V78", bronze.main, 6) +
    shape("M-32 92Q-30 76 0 76T32 92Z", bronze.fill),
};

const longPieces = {
  // The stem is a stroke with open ends, so the cloud head and the round knob come after it; the
  // knob at (76, 14) hides the end at (70, 12).
  ruyi: () =>
    line("M-50-6C-10 32 20-24 70 12", ink, 26) +
    line("M-50-6C-10 32 20-24 70 12", jade.main, 15) +
    line("M-44-4C-10 26 18-26 62 6", jade.light, 4) +
    shape("M-46 4C-56 34-94 26-88 0C-96-28-60-40-48-20C-34-34-22-10-38 4Z", jade.fill) +
    disc(-64, -4, 11, cinnabar.fill, 5) +
    disc(76, 14, 13, jade.fill),
  // Tail and upper fin are painted first and slip under the body, which gives them a clean joint
  // without matching edges.
  stoneFish: () =>
    shape("M44 0L90-34Q80 0 90 34Z", slate.fill) +
    shape("M-16-32Q6-46 32-26Z", slate.fill) +
    shape("M-90 4C-66-44 20-46 56 0C20 42-66 44-90 4Z", slate.fill) +
    line("M-44-26Q-32 0-44 26", ink, 5) +
    line("M-20-14Q-12-2-20 10M0-16Q8-2 0 12M20-12Q27 0 20 10", slate.light, 5) +
    disc(-62, -6, 8, cream, 5) +
    disc(-62, -6, 3, ink, 0),
  // The teeth belong to the outline itself, so the ground shows between them. Gaps are 14 wide, as
  // from 72 to 58; the five inner teeth are 12 wide and the two at the ends 10 along the bottom.
  goldComb: () =>
    shape(
      "M-90 8C-84-56 84-56 90 8L82 40H72V12H58V40H46V12H32V40H20V12H6V40H-6V12H-20V40H-32V12H-46V40H-58V12H-72V40H-82Z",
      gold.fill,
    ) +
    line("M-64-6C-50-30-30-8-14-18S24-30 36-14S56-10 64-8", cinnabar.dark, 5) +
    disc(0, -24, 10, jade.fill, 5) +
    both(disc(44, -20, 6, cinnabar.main, 4)),
};

/**
 * Two cells in both directions, filled from about -90 to 90.
 */
const squarePieces = {
  // The handles are solid boxes with a smaller ink box as their opening: 51 to 61 within 44 to 68,
  // centred on 56. The rim starts at y -52 and covers the handle feet, which end at -44; the belly
  // does the same for the tops of the legs.
  greatDing: () =>
    both(box(44, -90, 24, 46, 6, bronze.fill) + box(51, -80, 10, 26, 3, ink, 0)) +
    both(shape("M26 40H58L52 92H34Z", bronze.fill)) +
    box(-90, -52, 180, 22, 6, bronze.fill) +
    shape("M-80-30H80L70 42Q0 62-70 42Z", bronze.fill) +
    shade("M10-27H77L67 40Q40 48 10 50Z", 0.13) +
    both(
      shape("M10-14C30-24 58-22 62-8C58 10 26 10 10 0Z", gold.fill, 5) + disc(36, -7, 7, ink, 0),
    ) +
    shape("M-8-16H8L12 12H-12Z", bronze.light, 5) +
    line("M-40 28Q0 42 40 28", gold.main, 7),
  // The horns lie behind the face. The mouth is a dark shape, and the two fangs, a single path,
  // hang from its upper edge at y 42, so they must follow it.
  ritualMask: () =>
    both(shape("M44-40C70-50 86-74 82-92C100-60 92-20 62-6Z", cream)) +
    shape("M-66-50Q0-88 66-50L62 10C58 62 30 88 0 90C-30 88-58 62-62 10Z", cinnabar.fill) +
    both(
      shape("M10-16C24-44 52-44 60-34C58-10 30 0 14-4Z", gold.fill, 5) + disc(36, -20, 9, ink, 0),
    ) +
    both(line("M10-42Q34-62 58-52", ink, 9)) +
    shape("M0-12L16 22Q0 32-16 22Z", cinnabar.light, 5) +
    shape("M-38 42H38C32 72-32 72-38 42Z", "#5E130C", 5) +
    shape("M-30 42L-22 58L-14 42ZM30 42L22 58L14 42Z", cream, 3.5) +
    disc(0, -56, 11, jade.fill, 5),
  // The plate is centred on the origin, so turning the one fish by 180 degrees gives its partner
  // on the opposite side. The rim pattern lies near radius 80, between the inner disc at 64 and
  // the edge at 90. The shine comes last so that it runs over the glaze and the painting alike.
  fishPlate: () =>
    disc(0, 0, 90, porcelain.fill) +
    disc(0, 0, 64, "#F8FCFE", 4) +
    around(12, line("M-8-77Q0-84 8-77", blue, 5)) +
    [0, 180]
      .map((turn) =>
        at(
          0,
          0,
          shape("M-34-26C-22-50 12-50 26-30C12-12-20-8-34-26Z", cinnabar.fill, 4.5) +
            shape("M24-30L44-44L42-16Z", cinnabar.fill, 4.5) +
            disc(-20, -30, 3.5, ink, 0),
          { rotate: turn },
        ),
      )
      .join("") +
    shine("M-76-10C-74-46-46-72-16-76C-44-62-58-40-60-6Z", 0.7),
};

const veryTallPieces = {
  // The shade darkens one half of the blade, from the middle line to the right, and so gives it a
  // ridge. The guard covers the lower end of the blade at y 62, and the pommel the end of the grip
  // at 124.
  kingSword: () =>
    shape("M-18 62L-14-104L0-140L14-104L18 62Z", silver.fill) +
    shade("M0-132L11-103L15 60H0Z", 0.16) +
    line("M-6-80L6-66L-6-52L6-38L-6-24L6-10L-6 4L6 18", gold.main, 5) +
    shape("M-42 52Q-20 66 0 60Q20 66 42 52L38 78Q0 86-38 78Z", gold.fill) +
    disc(0, 69, 9, cinnabar.fill, 5) +
    box(-9, 80, 18, 44, 4, wood.fill) +
    line("M-7 92H7M-7 104H7M-7 114H7", gold.light, 4) +
    disc(0, 130, 12, gold.fill),
  // The shaft leaves an outline of (26 - 14) / 2 = 6, matching the default of the filled shapes
  // around it. The rings cross it at steps of 50. The claws are painted before the orb, so the orb
  // appears to sit in them.
  jadeSceptre: () =>
    line("M0-60V124", ink, 26) +
    line("M0-60V124", jade.main, 14) +
    line("M-4-56V120", jade.light, 4) +
    [-30, 20, 70].map((y) => box(-16, y, 32, 14, 4, gold.fill)).join("") +
    both(shape("M8-70C44-66 48-110 24-130C28-108 18-100 6-94Z", gold.fill)) +
    disc(0, -98, 26, violet.fill) +
    shine("M-17-100C-16-112-8-118 2-119C-6-112-10-106-10-94Z", 0.8) +
    shape("M-16 124H16L0 142Z", gold.fill),
  // The holes are spaced unevenly by hand and share the middle line of the tube, whose box runs
  // from x -15 to 15.
  bambooFlute: () =>
    box(-15, -140, 30, 262, 10, leaf.fill) +
    line("M-13-96H13M-13-30H13M-13 36H13M-13 92H13", ink, 5) +
    shine("M-9-132H-3V114H-9Z", 0.4) +
    [-112, -62, -12, 14, 56, 74].map((y) => oval(0, y, 5, 6, ink, 0)).join("") +
    line("M14 96Q34 100 28 118", cinnabar.main, 5) +
    shape("M20 116H36L40 140H16Z", cinnabar.fill, 5),
};

const veryLongPieces = {
  // Five strings, 9 apart, run from x -118 to 112. The ink bridge covers -124 to -112 and the iron
  // plate 106 to 122; both are painted later, which hides the loose ends of the strings.
  zither: () =>
    shape("M-140-22Q-142-34-128-34L104-30Q140-28 140 0T104 30L-128 34Q-142 34-140 22Z", wood.fill) +
    shade("M-136 6H138Q134 26 104 27L-128 31Q-137 30-137 20Z", 0.18) +
    [-18, -9, 0, 9, 18].map((y) => line(`M-118 ${y}H112`, cream, 2.5)).join("") +
    box(-124, -27, 12, 54, 4, ink, 0) +
    [-84, -52, -20, 12, 44, 76].map((x) => disc(x, -25, 4, gold.main, 0)).join("") +
    shape("M106-26L122-18V18L106 26Z", iron.fill, 5),
  // The hills pass a width of 0 so that they look painted on the paper and not like objects of
  // their own. The rollers begin at x 116 and cover the paper edge at 122.
  handscroll: () =>
    box(-122, -32, 244, 64, 3, paper.fill) +
    shape("M-112 26L-80-8L-62 10L-36-22L-6 26Z", slate.fill, 0) +
    shape("M14 26C30 10 46 16 56 4S92 14 106 26Z", leaf.fill, 0) +
    disc(24, -12, 9, cinnabar.main, 0) +
    line("M62-14Q70-22 78-14Q86-22 94-14", ink, 4) +
    both(box(116, -42, 22, 84, 8, cinnabar.fill) + box(120, -30, 14, 60, 3, gold.main, 0)),
  // The same path is stroked twice, leaving a rim of 5.5. The head covers its left end at (-96,
  // 14) and the tuft its right end at (122, 14), so moving an end means moving its cover.
  dragonWhip: () =>
    line("M-96 14C-60-44-30 48 14 4S78-30 122 14", ink, 28) +
    line("M-96 14C-60-44-30 48 14 4S78-30 122 14", gold.main, 17) +
    line("M-72-10L-60 6M-36 2L-28 18M4-4L14 12M46-20L50-4M84-18L80-2", gold.dark, 5) +
    shape("M-84 0C-84-34-124-44-142-20L-140 4L-116 6L-104 26C-90 26-82 14-84 0Z", gold.fill) +
    shape("M-104-26C-100-44-84-46-74-40C-80-32-82-24-90-16Z", cinnabar.fill, 5) +
    disc(-114, -12, 5, ink, 0) +
    shape("M114 6L142 0L132 18L140 36L116 26Z", cinnabar.fill, 5),
};

const uprightPieces = {
  // The slab goes down to y 74 and the shell rises to 70 in the middle, so the tortoise, painted
  // later, hides the foot of the slab and seems to carry it. The head comes after the shell.
  turtleStele: () =>
    shape("M-52 74V-96Q-52-140 0-140T52-96V74Z", stone.fill) +
    shade("M16-134Q49-124 49-94V72H24Z", 0.13) +
    shape("M-30-84C-30-120 30-120 30-84C16-96-16-96-30-84Z", gold.fill, 5) +
    line("M-26-58V54M0-62V50M26-58V34", stone.dark, 8) +
    shape("M-92 136C-92 92-56 70 0 70S84 92 84 128L94 136Z", slate.fill) +
    line("M-52 128C-50 106-30 94-14 92M20 128C22 110 36 100 52 98", slate.light, 6) +
    shape("M60 100C64 78 94 78 94 100C94 120 70 124 62 118Z", slate.fill) +
    disc(82, 96, 4, ink, 0),
  // The seams form a grid laid over one outline. The middle seam stops at y 60 because the legs
  // part at 62; drawn further, it would run through the gap between them.
  jadeSuit: () =>
    shape(
      "M-34-92Q0-106 34-92L74-74L92 10L66 18L54-26V42L60 136H10L0 62L-10 136H-60L-54 42V-26L-66 18L-92 10L-74-74Z",
      jade.fill,
    ) +
    line(
      "M-50-70H50M-50-44H50M-50-18H50M-50 8H50M-50 34H50M-52 62H52M-54 90H54M-56 116H56M-26-92V128M26-92V128M0-92V60",
      jade.dark,
      4,
    ) +
    shape("M-26-136Q0-148 26-136V-104Q0-88-26-104Z", jade.fill) +
    both(line("M7-120H16", ink, 5)) +
    line("M-30-82Q0-62 30-82", gold.main, 7) +
    disc(0, -24, 13, gold.fill, 5),
  // The frame is behind the bell, and the short ink stroke spans from the beam at y -116 into the
  // crown of the bell. Three rows of two studs per side give twelve.
  towerBell: () =>
    box(-90, -138, 180, 22, 6, cinnabar.fill) +
    both(box(68, -118, 18, 254, 3, cinnabar.fill)) +
    line("M0-116V-92", ink, 16) +
    shape(
      "M-34-94H34Q46-88 46-60L58 66Q30 52 0 66Q-30 52-58 66L-46-60Q-46-88-34-94Z",
      bronze.fill,
    ) +
    both(
      [-66, -44, -22].flatMap((y) => [14, 32].map((x) => disc(x, y, 5, gold.main, 3.5))).join(""),
    ) +
    line("M-50 4H50", gold.main, 7) +
    disc(0, 30, 12, gold.fill, 5) +
    both(shape("M60 122H94V138H60Z", wood.fill)),
};

const broadPieces = {
  // Each wheel is built around its own hub and placed by x, so the two are identical. A dark disc
  // stands in for the open space between the spokes; nothing behind the wheel shows through it.
  // The wheels are painted last, in front of the body and the shaft.
  warChariot: () =>
    line("M-82 6V-78", ink, 15) +
    line("M-82 6V-78", wood.main, 6) +
    shape("M-82-84L-138-66L-82-44Z", cinnabar.fill) +
    shape("M-52-90H52L74-58H-74Z", cinnabar.fill) +
    shape("M-52-90H52L58-80H-58Z", gold.fill, 5) +
    both(box(40, -58, 11, 58, 0, gold.fill, 5)) +
    box(-88, -10, 162, 46, 6, wood.fill) +
    line("M-78 12H64", gold.main, 7) +
    line("M70 22C96 30 112 12 136 22", ink, 19) +
    line("M70 22C96 30 112 12 136 22", wood.main, 8) +
    [-52, 40]
      .map((x) =>
        at(
          x,
          48,
          disc(0, 0, 41, copper.fill) +
            disc(0, 0, 29, "#16303A", 5) +
            around(4, line("M0-27V27", gold.main, 6)) +
            disc(0, 0, 10, gold.fill, 5),
        ),
      )
      .join(""),
  // The cabin reaches down to y 12 and the deck lies at 10, so it overlaps the hull slightly
  // instead of leaving a slit. The windows are 18 wide at steps of 30, which leaves 12 between
  // them.
  towerShip: () =>
    shape("M-140 10H140C130 62 104 90 60 90H-64C-104 90-132 62-140 10Z", wood.fill) +
    line("M-120 34H122", gold.main, 7) +
    box(-70, -30, 120, 42, 0, cinnabar.fill) +
    [-52, -22, 8].map((x) => box(x, -18, 18, 20, 3, gold.light, 4)).join("") +
    shape("M-90-28Q-66-34-56-52H36Q46-34 70-28L62-18H-82Z", slate.fill) +
    line("M84 8V-88", ink, 16) +
    line("M84 8V-88", wood.main, 6) +
    shape("M90-86C124-76 138-46 134-14H90Z", cream) +
    line("M94-58H122M94-36H132", "#C9A56A", 4) +
    shape("M-10-52V-86L-44-74L-10-64Z", cinnabar.fill, 5),
  // Three panels, 92 wide and 92 apart, touch without a gap; the outer two hang 4 lower, as if
  // folded forward. The pictures use the coordinates of the whole screen, so each has to stay
  // within its opening of 34 either side of the panel centre: the right one spans x 58 to 126, and
  // the bamboo keeps to 60 to 118.
  paintedScreen: () =>
    [-1, 0, 1]
      .map((i) =>
        at(
          i * 92,
          i ? 4 : 0,
          box(-46, -88, 92, 172, 5, wood.fill) + box(-34, -76, 68, 140, 3, "#F8E7BE", 5),
        ),
      )
      .join("") +
    line("M-116 62C-110 20-90 0-62-6M-96 18L-112-8", "#6B4A3A", 6) +
    [
      [-112, -12],
      [-80, -4],
      [-68, -28],
    ]
      .map(([x, y]) => disc(x!, y!, 8, cinnabar.light, 3.5))
      .join("") +
    shape("M-26 56L-4 6L6 22L14 8L28 56Z", slate.fill, 4) +
    disc(12, -40, 13, cinnabar.fill, 4) +
    line("M72 60V-20M90 60V-40M108 60V-10", leaf.dark, 6) +
    line("M72 0L60-14M90-16L104-30M108 16L118 4", leaf.main, 7),
};

const greatPieces = {
  // Each row holds the height of the eaves, the half width of the roof and the half width of the
  // walls, from the bottom storey up. That order matters: the lowest ridge is at 84 - 34 = 50,
  // while the walls above it run from 14 to 58 and, painted later, cover it by 8. The gold top
  // closes the last ridge at y -82 in the same way.
  templeModel: () =>
    box(-128, 124, 256, 16, 4, stone.fill) +
    [
      [84, 134, 92],
      [14, 106, 72],
      [-48, 80, 54],
    ]
      .map(
        ([y, w, half]) =>
          box(-half!, y!, half! * 2, 44, 0, cream) +
          both(box(half! - 20, y!, 12, 44, 0, cinnabar.main, 4)) +
          shape(
            `M${-w!} ${y!}Q${-w! * 0.66} ${y! - 6} ${-w! * 0.5} ${y! - 34}H${w! * 0.5}Q${w! * 0.66} ${y! - 6} ${w!} ${y!}L${w! - 12} ${y! + 13}H${12 - w!}Z`,
            jade.fill,
          ),
      )
      .join("") +
    shape("M-24-80L0-120L24-80Z", gold.fill) +
    disc(0, -128, 12, cinnabar.fill) +
    shape("M-18 126V114Q-18 102 0 102T18 114V126Z", ink, 4),
  // Painted from back to front: the seat at y 30 covers the lower edge of the back at 40, and the
  // step at 62 covers the arm feet at 64. The central disc of radius 17 hides the inner tips of
  // the petals, which start at 16.
  dragonThrone: () =>
    shape("M-84 40V-84C-84-120-50-110-40-128Q0-150 40-128C50-110 84-120 84-84V40Z", gold.fill) +
    shape("M-58 40V-70C-58-92-30-92 0-106C30-92 58-92 58-70V40Z", cinnabar.fill) +
    at(
      0,
      -34,
      around(8, shape("M0-16L-8-30L0-40L8-30Z", gold.main, 4)) + disc(0, 0, 17, gold.fill),
    ) +
    box(-104, 30, 208, 34, 8, cinnabar.fill) +
    both(
      shape("M84 64V-2C84-26 112-30 128-14C140 0 130 18 116 14V64Z", gold.fill) +
        disc(114, -6, 6, ink, 0),
    ) +
    box(-116, 62, 232, 24, 6, gold.fill) +
    both(shape("M70 86H106L112 136H76Z", gold.fill)) +
    shape("M-56 86H56L40 112H-40Z", gold.fill) +
    disc(0, 96, 8, jade.fill, 4),
  // The mane is a ring of balls centred 74 from the middle of the head. The disc of radius 76
  // covers their inner halves, so just the outer curls remain; it has a width of 0 because an
  // outline would cut a circle through the mane. The paler face then goes on top, followed by its
  // features.
  guardianBeast: () =>
    shape("M-118 140V116H118V140Z", stone.fill) +
    shape("M60 20C112 20 124 84 104 116H52Z", slate.fill) +
    shape("M-66 116V30C-66-20 66-20 76 40V116Z", slate.fill) +
    both(box(16, 66, 42, 54, 14, slate.fill) + line("M30 108V116M44 108V116", ink, 5)) +
    at(0, -36, around(11, disc(0, -74, 24, slate.fill), 16)) +
    disc(0, -36, 76, slate.fill, 0) +
    both(shape("M30-92L62-122L66-72Z", slate.fill)) +
    shape("M-62-40C-62-88 62-88 62-40C66 12 34 32 0 32S-66 12-62-40Z", slate.light) +
    both(
      disc(27, -42, 15, gold.fill, 5) + disc(25, -42, 6, ink, 0) + line("M12-64L42-58", ink, 8),
    ) +
    shape("M-14-24H14L0-8Z", ink, 4) +
    shape("M-34 2H34C28 22-28 22-34 2Z", "#5E130C", 5) +
    shape("M-26 2L-18 15L-10 2ZM26 2L18 15L10 2Z", cream, 3.5),
};

/** Collectibles by their width and height in cells; each fills its cells. */
export const collectibles = {
  "1x1": smallPieces,
  "1x2": tallPieces,
  "2x1": longPieces,
  "2x2": squarePieces,
  "1x3": veryTallPieces,
  "3x1": veryLongPieces,
  "2x3": uprightPieces,
  "3x2": broadPieces,
  "3x3": greatPieces,
};

/**
 * Follows the table, so a new size there widens the type by itself. The key must read width, x,
 * height, because the gallery splits it at the x and multiplies both sides.
 */
export type Cells = keyof typeof collectibles;
