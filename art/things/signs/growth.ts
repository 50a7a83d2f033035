/*
 * Draws coloured signs around 0, 0, each as a string of SVG markup built when its function is
 * called. Parts are joined in painting order, from back to front, and many joints rely on a later
 * part hiding the rough end of an earlier one. Symmetrical details are written for the right side
 * only and passed through both, and rays or teeth are written once at the top and passed through
 * around. Unlike the commands, these signs bring their own colours, so the colour given to
 * closeSign does not repaint them.
 */
import { at, ink } from "../../svg";
import {
  around,
  azure,
  both,
  box,
  bronze,
  cinnabar,
  copper,
  cream,
  disc,
  flame,
  glint,
  gold,
  ice,
  iron,
  jade,
  leaf,
  line,
  night,
  oval,
  paper,
  rod,
  shape,
  shine,
  silver,
  skin,
  slate,
  star,
  tan,
  tassel,
  violet,
  wood,
} from "../brush";
import { heart, upArrow } from "./marks";
import { book } from "./mainScreen";

/**
 * Made once at loading. The belt spans -24 to 24, exactly the width of the robe's body, so the two
 * must be changed together.
 */
const robe =
  shape("M-14-36L-44-16L-36 8L-24 2V38H24V2L36 8L44-16L14-36L0-22Z", jade.fill) +
  line("M-14-34L4-8M14-34L-6-4", "#FFE9A0", 6) +
  box(-24, 4, 48, 10, 0, cinnabar.main, 4);

/** All that makes the hero and the company stronger. */
export const growth = {
  // Ears and red collar come before the head, which covers their inner edges. The head ends at 30
  // and the collar dips to 36, so a narrow band stays visible, and the yellow tag is hung over it
  // last.
  dog: () =>
    both(shape("M8-26L33-42Q39-24 33-6Z", "#E08F38") + shape("M20-26L30-33L30-18Z", "#8A4A20", 0)) +
    shape("M-24 26Q0 46 24 26L20 20H-20Z", "#E24A32") +
    shape("M-35 0C-35-38 35-38 35 0C38 20 20 30 0 30S-38 20-35 0Z", "#F4B45C") +
    shape("M-31 9C-22 0-8 4 0-6C8 4 22 0 31 9C28 22 14 27 0 27S-28 22-31 9Z", "#FFF4DC", 0) +
    both(oval(14, -5, 4.5, 5.5, ink, 0) + oval(13, -17, 4, 2.6, "#FFF4DC", 0)) +
    oval(0, 5, 5.5, 4, ink, 0) +
    shape("M-4 16Q0 28 4 16Z", "#F0644A", 0) +
    line("M-9 13Q-4 19 0 12Q4 19 9 13", ink, 3.5) +
    oval(0, 37, 6, 6, "#FFC53D", 3),
  // Drawn lying level, which keeps the path symmetrical, and only then tilted as a whole.
  bone: () =>
    at(
      0,
      0,
      shape(
        "M-20-7C-30-28-46-10-36 0C-46 10-30 28-20 7H20C30 28 46 10 36 0C46-10 30-28 20-7Z",
        cream,
      ),
      { rotate: -35 },
    ),
  // The zigzag band has no outline and runs right to the edge, over the inner half of the shell's
  // line. The same shell path is therefore drawn again without a fill; both copies must stay
  // alike.
  egg: () =>
    shape("M0-42C22-42 34-8 34 8C34 28 20 40 0 40S-34 28-34 8C-34-8-22-42 0-42Z", paper.fill) +
    shape(
      "M-33 2L-20-8L-8 4L4-8L16 4L32-6C34 0 34 4 34 8L22 18L10 8L-2 20L-14 8L-26 18L-34 10Z",
      jade.main,
      0,
    ) +
    shape("M0-42C22-42 34-8 34 8C34 28 20 40 0 40S-34 28-34 8C-34-8-22-42 0-42Z", "none"),
  // The broken shell is painted last, so it hides the lower part of the round body and the chick
  // seems to sit in it.
  hatch: () =>
    disc(0, -8, 22, gold.fill) +
    both(oval(8, -12, 3, 4.5, ink, 0)) +
    shape("M-5-5H5L0 2Z", flame.dark, 3) +
    shape("M-34 6L-22-4L-11 8L0-4L11 8L22-4L34 6C34 28 20 40 0 40S-34 28-34 6Z", paper.fill),
  // Six fields in two columns. A side of -1 gives x from -40 to -2 and a side of 1 gives 2 to 40,
  // a gap of 4; rows 27 apart with a height of 24 leave 3. The discs sit 2 above the middle of
  // their fields.
  formation: () =>
    [-1, 1]
      .flatMap((side) =>
        [-27, 0, 27].map((y) => box(side * 21 - 19, y - 12, 38, 24, 5, jade.fill, 4.5)),
      )
      .join("") +
    disc(21, -29, 11, cinnabar.fill, 4.5) +
    disc(21, 25, 11, gold.fill, 4.5) +
    disc(-21, -2, 11, cream, 4.5),
  // One path stroked in ink at 13 and in gold at 5 leaves a rim of 4 on either side. The discs and
  // the box cover the open ends of the branches and the trunk.
  talents: () =>
    line("M0 38V6M0 14L-24-6M0 14L24-6M0 6V-26", ink, 13) +
    line("M0 38V6M0 14L-24-6M0 14L24-6M0 6V-26", gold.main, 5) +
    disc(-26, -8, 13, jade.fill) +
    disc(26, -8, 13, azure.fill) +
    disc(0, -28, 14, cinnabar.fill) +
    box(-16, 30, 32, 12, 5, wood.fill),
  // The dark half is bounded by one arc of radius 28 and two of 14. Half the radius is what makes
  // the small arcs meet in the centre, and the two dots lie at the middles of those arcs, 14 above
  // and below.
  fate: () =>
    disc(0, 0, 39, gold.fill) +
    disc(0, 0, 28, cream, 4) +
    shape("M0-28A28 28 0 0 1 0 28A14 14 0 0 0 0 0A14 14 0 0 1 0-28Z", night.main, 0) +
    disc(0, -14, 5, night.main, 0) +
    disc(0, 14, 5, cream, 0),
  fashion: () => robe,
  // The wings begin 4 from the middle, so the disc is needed to close the space between them.
  wings: () =>
    both(
      shape(
        "M4 10C4-14 20-36 44-38C46-28 44-22 40-16C44-14 42-6 36-2C38 4 32 10 26 12C26 20 12 26 4 24Z",
        ice.fill,
      ) + line("M12 2C16-8 24-16 34-20M14 12C20 6 26 0 32-3", "#4E9FCB", 3.5),
    ) + disc(0, 16, 8, gold.fill, 4.5),
  hat: () =>
    shape("M-45 16Q-24 4-8-26Q0-36 8-26Q24 4 45 16Q0 36-45 16Z", gold.fill) +
    line("M-6-20L-22 18M6-20L22 18M0-22V22", "#A86C2A", 3.5) +
    disc(0, -30, 7, cinnabar.main, 4),
  cultivation: () =>
    shape(
      "M-40 26C-34 12-18 12 0 18C18 12 34 12 40 26C38 38 20 40 0 36C-20 40-38 38-40 26Z",
      azure.fill,
    ) +
    shape("M-14-10Q0-18 14-10L26 16Q14 24 0 22Q-14 24-26 16Z", azure.fill) +
    disc(0, 16, 8, gold.light, 4) +
    disc(0, -22, 15, skin) +
    shape("M-15-22C-17-42 17-42 15-22C7-32-7-32-15-22Z", "#3A2A22", 4) +
    disc(0, -39, 5, "#3A2A22", 4),
  idol: () =>
    disc(0, -12, 30, gold.light) +
    shape("M-28 26C-30 4-14-4 0-4S30 4 28 26Z", gold.fill) +
    disc(0, -14, 14, gold.fill) +
    both(line("M3-14H9", ink, 3.5)) +
    shape("M-9-25Q0-38 9-25Z", gold.dark, 4) +
    shape("M-36 24Q-24 18-18 24Q-9 18 0 24Q9 18 18 24Q24 18 36 24L28 40H-28Z", cinnabar.fill),
  soulLamp: () =>
    line("M0-44V-34", ink, 6) +
    shape("M-20-34H20L30 18H-30Z", violet.fill) +
    shape("M0-24C18-4 14 12 0 12S-16 2-12-8C-8-4-4-8 0-24Z", "#8FF0E0", 4) +
    shape("M0-6C8 2 6 9 0 9S-6 4 0-6Z", "#FFFFFF", 0) +
    box(-26, -38, 52, 9, 4, gold.fill, 4.5) +
    box(-34, 16, 68, 12, 5, gold.fill) +
    tassel(0, 26),
  // The rows mix numbers and a string, so the compiler sees each item as either; the plus signs
  // and String settle the type and leave the values as they are. Six small plates stand about 19
  // from the centre, around a seventh.
  soulPlate: () =>
    shape(star(0, 0, 42, 42, 3), slate.fill) +
    [
      [0, -19, cinnabar.fill],
      [17, -9.5, cinnabar.fill],
      [17, 9.5, azure.fill],
      [0, 19, azure.fill],
      [-17, 9.5, jade.fill],
      [-17, -9.5, jade.fill],
      [0, 0, gold.fill],
    ]
      .map(([x, y, fill]) => shape(star(+x!, +y!, 11, 11, 3), String(fill), 3))
      .join(""),
  collectibles: () =>
    shape("M-9-40H9V-28C30-18 28 12 12 22H-12C-28 12-30-18-9-28Z", azure.fill) +
    line("M-21-8Q0 2 21-8", cream, 5) +
    line("M-13-39H13", ink, 10) +
    box(-26, 24, 52, 14, 4, wood.fill) +
    shine("M-17-10C-16-18-10-22-6-24C-10-16-10-6-8 4C-14 2-17-4-17-10Z", 0.45),
  // This calls the book imported from mainScreen, not the entry below that shares its name.
  atlas: () => book(cinnabar.fill, shape("M0-18L16 0L0 18L-16 0Z", gold.fill, 4)),
  book: () =>
    shape(
      "M0-24C-12-36-30-36-42-30V28C-30 22-12 24 0 34C12 24 30 22 42 28V-30C30-36 12-36 0-24Z",
      paper.fill,
    ) +
    line("M0-22V32", ink, 5) +
    line("M-31-14Q-20-18-11-12M-31 2Q-20-2-11 4M31-14Q20-18 11-12M31 2Q20-2 11 4", tan, 5),
  // The hammer is built upright around its own 0, 0, with the head over the end of the handle, and
  // then placed and turned as one piece.
  refine: () =>
    shape(
      "M-44 2H30V-8H44C42 10 28 14 20 18L22 28H30V38H-26V28H-14L-12 18C-28 18-40 12-44 2Z",
      iron.fill,
    ) +
    at(0, -19, box(-5, -28, 8, 24, 3, wood.fill, 4) + box(-18, -10, 32, 17, 3, silver.fill), {
      rotate: 38,
    }) +
    glint(-28, -14, 10, gold.main),
  mark: () =>
    box(-9, -42, 18, 26, 8, wood.fill) +
    box(-26, -20, 52, 24, 5, jade.fill) +
    box(-34, 16, 68, 22, 4, paper.fill, 4.5) +
    line("M-18 27H-8M0 27H4M12 27H18", cinnabar.main, 7),
  // Two equal radii and 4 points make an even shape with eight corners. The shine is fitted to
  // them by hand: its corners 0, -41 and -29, -29 and -41, 0 all lie about 41 from the centre, so
  // a new radius calls for a new shine.
  gem: () =>
    shape(star(0, 0, 41, 41, 4), cinnabar.fill) +
    shine("M-16-37L0-41L-10-16L-29-29ZM-37-16L-16-12L-16 10L-41 0Z", 0.32) +
    shape(star(0, 0, 21, 21, 4), cinnabar.light, 0) +
    shine("M-12-12L2-19L0-6L-14 2Z", 0.7),
  socket: () =>
    disc(0, 4, 37, gold.fill) +
    disc(0, 4, 24, "#123247") +
    at(
      0,
      2,
      shape("M-13-18H13L21-4L0 20L-21-4Z", violet.fill, 4) + shine("M-10-15L-7-4H-16Z", 0.6),
    ),
  decompose: () =>
    shape("M-40-14L-22-36L-4-28L-14-8L-4 6L-20 26L-38 14Z", azure.fill) +
    shape("M10-34L34-28L42-4L28 4L18-12L8-16Z", azure.fill) +
    shape("M6 8L20 2L34 16L26 36L4 34L-4 22Z", azure.fill) +
    shine("M-34-12L-22-28L-14-25L-24-8Z", 0.5),
  // The legs precede the belly, which hides their tops. The green oval follows it and covers the
  // belly's straight upper edge, so that the pot looks open.
  synthesis: () =>
    disc(-8, -25, 7, "#8FF0E0", 4) +
    disc(12, -34, 5, "#8FF0E0", 3.5) +
    both(shape("M14 24L30 20L32 42H22Z", copper.dark, 4.5)) +
    shape("M-36-8H36C42 18 26 32 0 32S-42 18-36-8Z", copper.fill) +
    oval(0, -9, 34, 9, "#4FE0A4", 4.5) +
    both(line("M39-6C47-8 47 8 38 8", ink, 5)) +
    shape(star(0, 13, 12), gold.light, 3.5),
  // The star stands a little left of and above the middle to leave the lower right corner to the
  // arrow.
  starUp: () => shape(star(-6, -2, 38), gold.fill) + upArrow(26, 20),
  awaken: () =>
    line("M0-41V-32M-26-35L-19-26M26-35L19-26", ink, 13) +
    line("M0-41V-32M-26-35L-19-26M26-35L19-26", gold.main, 6) +
    shape("M-44 6C-24-24 24-24 44 6C24 36-24 36-44 6Z", cream) +
    disc(0, 6, 17, violet.fill) +
    disc(0, 6, 7, ink, 0) +
    disc(5, 0, 4, "#FFFFFF", 0),
  // The rays start at 28 and the disc has a radius of 29, so their feet vanish under it. A smaller
  // disc would leave them floating.
  halo: () =>
    around(8, shape("M-8-28L0-46L8-28Z", gold.main, 4)) +
    disc(0, 0, 29, gold.fill) +
    both(disc(14, -5, 5.5, cream, 3) + disc(6, -15, 5.5, cream, 3)) +
    shape("M0-5C9-5 15 5 12 12C9 18 4 14 0 14S-9 18-12 12C-15 5-9-5 0-5Z", paper.fill, 3.5),
  evolve: () =>
    both(
      shape("M3-4C8-34 34-44 42-34C46-20 36-2 22 2C34 8 32 30 20 34C8 34 4 18 3 4Z", violet.fill) +
        disc(28, -24, 5, gold.light, 0) +
        disc(18, 20, 4, gold.light, 0) +
        line("M3-18Q6-30 14-36", ink, 4),
    ) + shape("M0-20C8-20 7 10 0 30C-7 10-8-20 0-20Z", gold.fill, 4.5),
  // The heart comes after the wings to cover their roots. The ring above is flat, 17 by 6, and
  // made of two half arcs in ink and then gold.
  reborn: () =>
    both(
      shape(
        "M18-4C24-20 36-26 46-24C46-14 44-10 40-7C42 0 36 5 30 6C28 12 20 14 14 12Z",
        "#FFFFFF",
        4.5,
      ),
    ) +
    at(0, 8, heart, { scale: 0.74 }) +
    line("M-17-33A17 6 0 1 1 17-33A17 6 0 1 1-17-33", ink, 13) +
    line("M-17-33A17 6 0 1 1 17-33A17 6 0 1 1-17-33", gold.main, 5),
  magicWeapon: () =>
    shape("M0-44C16-44 18-26 11-18C34-12 34 38 0 38S-34-12-11-18C-18-26-16-44 0-44Z", gold.fill) +
    line("M-13-16Q0-9 13-16", cinnabar.main, 7) +
    shine("M-19 8C-18-4-12-8-8-10C-12 0-12 12-8 22C-16 20-19 14-19 8Z", 0.6) +
    shape("M2-38C5-48 20-46 26-37C16-29 5-30 2-38Z", leaf.fill, 4),
  artifact: () =>
    both(
      box(20, -40, 10, 22, 4, bronze.fill, 4.5) + shape("M10 20H24L22 42H14Z", bronze.dark, 4.5),
    ) +
    box(-38, -24, 76, 14, 4, bronze.fill) +
    shape("M-32-12H32L28 22Q0 32-28 22Z", bronze.fill) +
    both(disc(11, 2, 5, gold.main, 3)) +
    line("M-18 14H18", gold.main, 4),
  lingbao: () =>
    around(3, shape("M0-44L10-26H-10Z", gold.main, 4)) +
    disc(0, 0, 30, violet.fill) +
    shine("M-22-4C-22-16-12-24-2-24C-12-18-16-10-16 2Z", 0.65) +
    shape("M2-16C16-2 12 14 0 14S-14 4-8-4C-4 0 0-4 2-16Z", gold.light, 3.5),
  badge: () =>
    shape(
      "M0-44L14-34L32-34L34-16L44 0L34 16L32 34L14 34L0 44L-14 34L-32 34L-34 16L-44 0L-34-16L-32-34L-14-34Z",
      gold.fill,
    ) +
    disc(0, 0, 22, cinnabar.fill) +
    shape(star(0, 0, 14), cream, 0),
  title: () =>
    shape("M-34-18H34L44 0L34 18H-34L-44 0Z", cinnabar.fill) +
    line("M-26-9H26M-26 9H26", gold.main, 4) +
    shape("M-14-24L-18-42L-7-34L0-45L7-34L18-42L14-24Z", gold.fill, 4.5) +
    tassel(0, 18),
  skin: () =>
    shape("M-34-28Q0-44 34-28V0C34 24 14 41 0 41S-34 24-34 0Z", cream) +
    both(shape("M5-2C8-22 22-30 31-26C32-10 24 6 8 6Z", cinnabar.fill, 0)) +
    both(oval(17, -9, 7, 4.5, ink, 0)) +
    shape("M0-34L6-22L0-12L-6-22Z", gold.main, 3.5) +
    line("M-12 22Q0 30 12 22", cinnabar.dark, 6),
  // As in halo, the points reach under the disc, here from 34 inside a radius of 37. The name skin
  // is the imported colour and not the entry above.
  headFrame: () =>
    around(4, shape("M0-46L9-34H-9Z", cinnabar.main, 4)) +
    disc(0, 0, 37, gold.fill) +
    disc(0, 0, 25, night.fill) +
    disc(0, -5, 9, skin, 3.5) +
    shape("M-17 17C-14 4 14 4 17 17Q0 30-17 17Z", jade.fill, 3.5),
  // The liquid has no outline and covers part of the flask's line, so the flask is traced once
  // more without a fill. Both copies of the path have to match.
  science: () =>
    shape("M-12-42H12V-34H8V-10L34 30Q38 40 28 40H-28Q-38 40-34 30L-8-10V-34H-12Z", cream) +
    shape("M-17 6H17L30 28Q34 37 27 37H-27Q-34 37-30 28Z", jade.main, 0) +
    disc(-8, 24, 5, "#D4F7E4", 0) +
    disc(8, 16, 4, "#D4F7E4", 0) +
    disc(12, 29, 3, "#D4F7E4", 0) +
    shape("M-12-42H12V-34H8V-10L34 30Q38 40 28 40H-28Q-38 40-34 30L-8-10V-34H-12Z", "none"),
  build: () =>
    at(
      0,
      0,
      rod("M0-8V40", wood.main, 8, 4.5) +
        box(-24, -36, 46, 26, 5, iron.fill) +
        shape("M-24-32L-38-20L-24-14Z", iron.main),
      {
        rotate: 28,
      },
    ),
  // The teeth start at 28, just inside the wheel's radius of 30. Smaller pieces without an outline
  // then run from 34 to 26 and paint over the wheel's line there, so teeth and wheel look like one
  // casting.
  settings: () =>
    around(8, shape("M-9-28L-7-42H7L9-28Z", silver.fill)) +
    disc(0, 0, 30, silver.fill) +
    around(8, shape("M-6-26V-34H6V-26Z", silver.main, 0)) +
    disc(0, 0, 12, "#1B4055"),
  // The heap of food ends at -8, exactly where the bowl begins, and the bowl is painted after it
  // so that its rim stays whole.
  feed: () =>
    shape("M-28-8C-26-30 26-30 28-8Z", wood.fill) +
    disc(-12, -18, 7, wood.light, 3.5) +
    disc(8, -20, 8, wood.light, 3.5) +
    shape("M-34-8H34L44 32H-44Z", cinnabar.fill) +
    at(
      0,
      12,
      shape("M-9-4C-18-12-22 0-15 2C-22 6-15 14-9 6H9C15 14 22 6 15 2C22 0 18-12 9-4Z", cream, 3.5),
      { scale: 0.9 },
    ),
  furniture: () =>
    box(-27, -42, 54, 46, 8, wood.fill) +
    box(-17, -32, 34, 28, 4, cinnabar.fill, 4) +
    shape("M-34 4H34V18H-34Z", cinnabar.fill) +
    both(box(22, 18, 10, 22, 2, wood.dark, 4.5)),
  // The folds run out to the corners and over the edge, which is why the plane's outline is drawn
  // a second time on top.
  dispatch: () =>
    shape("M-42 2L42-36L22 34L4 14L-10 32L-12 8Z", paper.fill) +
    line("M-10 8L38-32L4 14", "#C9A56A", 4) +
    shape("M-42 2L42-36L22 34L4 14L-10 32L-12 8Z", "none"),
};
