/*
 * Composes the drawings for money, goods and luck as SVG strings, in layers from back to front.
 * Entries of `trade` run only when `sign` asks for them, while `ticket` and the imported `diamond`
 * are ready-made strings that several drawings can place, turn and shrink with `at`. Objects that
 * stand at an angle are mostly drawn level first and turned as a whole, which keeps their
 * coordinates simple. `trade` is spread into `signs` before `play` and the records after it, so a
 * key used again there would win over the one here.
 */
import { at, ink } from "../../svg";
import {
  around,
  azure,
  both,
  box,
  cinnabar,
  cream,
  disc,
  flame,
  gold,
  jade,
  leaf,
  leather,
  line,
  oval,
  paper,
  rod,
  shape,
  shine,
  silver,
  star,
  tan,
  violet,
  wood,
} from "../brush";
import { coin } from "./marks";
import { diamond } from "./mainScreen";

/**
 * Path data without colour, so each user chooses its own fill. The arcs of radius 10 span 20 units
 * of the side edges and bend inwards, cutting half-round notches that reach x 32 and -32.
 */
const ticket = "M-42-24H42V-10A10 10 0 0 0 42 10V24H-42V10A10 10 0 0 0-42-10Z";

/**
 * The outline width is divided by the scale because `at` scales strokes along with everything
 * else. At scale 0.5 it asks for 10, which shrinks back to 5. The scale must not be 0.
 */
const ingot = (x: number, y: number, scale = 1): string =>
  at(
    x,
    y,
    shape(
      "M-42-10Q-38 22-22 22H22Q38 22 42-10Q30-4 18-4Q14-22 0-22T-18-4Q-30-4-42-10Z",
      gold.fill,
      5 / scale,
    ) + shine("M-33 0Q-28 14-20 16Q-26 8-27 1ZM-10-9Q-6-16 2-17Q-4-12-4-6Z", 0.8),
    { scale },
  );

/** Money, goods and luck. */
export const trade = {
  // The inner `ingot` is the function above, not this entry, since the keys of an object are not
  // in scope inside it.
  ingot: () => ingot(0, 2),
  // Lid and coins come first so that the front of the chest hides the coins' feet: both coins
  // reach y 2, and the box starts at -2.
  openChest: () =>
    shape("M-36-8L-42-34Q-40-42-30-42H30Q40-42 42-34L36-8Z", wood.fill) +
    shape("M-38-8H38L30 4H-30Z", gold.light, 4) +
    disc(-14, -8, 10, gold.main, 4) +
    disc(10, -10, 12, gold.main, 4) +
    box(-40, -2, 80, 40, 5, wood.fill) +
    both(box(18, -2, 10, 40, 0, gold.main, 4)) +
    box(-10, -6, 20, 20, 5, gold.fill),
  // The scallops are half ellipses hanging 12 below the awning. Their widths of 29, 30 and 29 add
  // up to its lower edge of 88, so changing one means changing the others.
  stall: () =>
    box(-32, -4, 64, 42, 0, wood.fill) +
    box(-24, 4, 48, 16, 2, cream, 4) +
    shape("M-34-38H34L44-10H-44Z", cinnabar.fill) +
    shape("M-12-38H12L16-10H-16Z", cream, 4) +
    both(shape("M15-10H44A14.5 12 0 0 1 15-10Z", cinnabar.main, 4)) +
    shape("M-15-10H15A15 12 0 0 1-15-10Z", cream, 4),
  // The second box has the same top and width but is only 34 high, which makes it the flap over
  // the 66 of the body.
  bag: () =>
    line("M-16-24V-30C-16-44 16-44 16-30V-24", ink, 12) +
    line("M-16-24V-30C-16-44 16-44 16-30V-24", wood.dark, 5) +
    box(-36, -26, 72, 66, 18, leather.fill) +
    box(-36, -26, 72, 34, 16, leather.fill) +
    box(-9, -2, 18, 20, 4, gold.main, 4),
  fund: () =>
    disc(0, 20, 21, gold.fill) +
    box(-6, 14, 12, 12, 1, gold.dark, 3.5) +
    rod("M0 0V-20", leaf.dark, 5, 3.5) +
    shape("M0-14C-4-36-24-42-38-36C-36-20-18-10 0-14Z", leaf.fill) +
    shape("M0-18C2-36 18-46 36-42C36-26 20-14 0-18Z", leaf.fill),
  // In each arrow the ink shaft comes first, then the head, then the coloured shaft, which paints
  // over the head's border where they meet so that the two read as one piece. The lower arrow is
  // the upper one turned half round, except that its head end lies 4 units lower, so edits must be
  // carried over by hand.
  exchange: () =>
    coin(-17, -12, 21) +
    at(17, 14, diamond, { scale: 0.55 }) +
    line("M10-35Q30-36 34-17", ink, 13) +
    shape("M22-18H46L34-2Z", jade.main, 4) +
    line("M10-35Q30-36 34-19", jade.main, 6) +
    line("M-10 35Q-30 36-34 21", ink, 13) +
    shape("M-22 22H-46L-34 6Z", jade.main, 4) +
    line("M-10 35Q-30 36-34 23", jade.main, 6),
  auction: () =>
    rod("M-4-4L-34 30", wood.main, 8, 4.5) +
    at(
      8,
      -14,
      box(-17, -14, 34, 28, 0, wood.fill) +
        box(-26, -18, 11, 36, 4, gold.fill) +
        box(15, -18, 11, 36, 4, gold.fill),
      { rotate: 45 },
    ) +
    box(0, 28, 42, 11, 4, wood.fill),
  // The sector spans 60 degrees: at radius 29 its corners lie at 29 * sin 30 = 14.5 and 29 * cos
  // 30 = 25.1. Six colours at `i * 60` therefore close the circle; another number of colours would
  // leave a gap or overlap. Hub and pointer stay outside the turned group.
  turntable: () =>
    disc(0, 3, 38, gold.fill) +
    at(
      0,
      3,
      [cinnabar.main, cream, jade.main, cream, violet.main, cream]
        .map((colour, i) =>
          at(0, 0, shape("M0 0L-14.5-25.1A29 29 0 0 1 14.5-25.1Z", colour, 3), { rotate: i * 60 }),
        )
        .join(""),
    ) +
    disc(0, 3, 9, gold.fill, 4) +
    shape("M-11-45H11L0-24Z", cinnabar.main, 4.5),
  // Rows mix numbers with a colour, so each value has the type string or number; `+` and the
  // template turn them back into what `at` and `box` take. The cinnabar stick is last in order to
  // lie over the cream ones, and the jar then hides their lower ends.
  lottery: () =>
    [
      [-15, -12, cream],
      [13, 10, cream],
      [-2, -2, cinnabar.main],
    ]
      .map(([x, turn, colour]) =>
        at(+x!, 0, box(-6, -44, 12, 50, 3, `${colour}`, 4), { rotate: +turn! }),
      )
      .join("") +
    shape("M-30-10H30L25 38Q0 44-25 38Z", wood.fill) +
    line("M-27 4Q0 10 27 4M-24 26Q0 32 24 26", gold.main, 5),
  voucher: () =>
    at(
      0,
      0,
      shape(ticket, gold.fill) + line("M-22-16V16", "#B4600C", 4) + shape(star(9, 0, 15), cream, 4),
      {
        rotate: -12,
        scale: 0.96,
      },
    ),
  tickets: () =>
    at(4, -9, shape(ticket, jade.fill), { rotate: 10, scale: 0.86 }) +
    at(
      -2,
      8,
      shape(ticket, cinnabar.fill) +
        line("M-20-15V15", cream, 4) +
        line("M-6-6H26M-6 7H14", cream, 6),
      {
        rotate: -10,
        scale: 0.92,
      },
    ),
  luckyBag: () =>
    shape("M-12-20C-46 0-44 40 0 40C44 40 46 0 12-20Z", cinnabar.fill) +
    shape("M-20-41Q-8-34 0-40Q8-34 20-41L11-18H-11Z", cinnabar.fill) +
    line("M-13-19H13", gold.main, 8) +
    shape(star(0, 12, 15), gold.fill, 4),
  priceTag: () =>
    shape("M-38-6L-6-38H34V2L2 36Q-3 40-8 36L-38 6Q-42 0-38-6Z", jade.fill) +
    disc(20, -24, 6, cream, 4) +
    line("M-16 0L2 18M-5-11L13 7", cream, 6),
  bargain: () =>
    coin(-12, 16, 23) +
    at(14, -12, shape("M-9 4V-32Q14-30 13 4Z", silver.fill) + box(-6, 4, 13, 22, 4, wood.fill), {
      rotate: 38,
    }),
  // Feet and ears come before the body, which covers where they join. One `both` holds a nostril
  // and an eye, so the two sides cannot drift apart.
  piggy: () =>
    both(box(12, 22, 14, 16, 4, gold.dark)) +
    shape("M-32-22L-22-38L-10-28Z", gold.main) +
    shape("M32-22L22-38L10-28Z", gold.main) +
    oval(0, 2, 39, 30, gold.fill) +
    oval(0, 9, 13, 9, "#FFE7A0", 4) +
    both(oval(4.5, 9, 2.2, 3.4, ink, 0) + oval(20, -3, 3.8, 5, ink, 0)) +
    line("M-9-19H9", ink, 6),
  luckyCat: () =>
    rod("M31 32V-4", cream, 14, 4.5) +
    shape("M-34 0L-36-38L-18-27H6L24-38L22 0C22 16 10 22-6 22S-34 16-34 0Z", cream) +
    shape("M-30-22V-30L-22-25ZM18-22V-30L10-25Z", cinnabar.light, 0) +
    line("M-25-5Q-20-12-15-5M3-5Q8-12 13-5", ink, 4.5) +
    line("M-12 6Q-9 11-6 6Q-3 11 0 6", ink, 4) +
    shape("M-28 20Q-6 30 16 20L26 40H-38Z", cinnabar.fill) +
    disc(-6, 28, 8, gold.main, 4),
  redeem: () =>
    box(-42, -26, 84, 52, 8, azure.fill) +
    line("M-26-6V6M-10-6V6M6-6V6M22-6V6", cream, 7) +
    line("M-30 15H28", "#143F54", 4),
  video: () => box(-42, -30, 84, 60, 10, azure.fill) + shape("M-12-17L19 0L-12 17Z", cream, 4.5),
  // The rings of the percent sign are two half arcs each, because SVG draws nothing for an arc
  // that ends where it starts.
  discount: () =>
    shape(star(0, 0, 43, 35, 12), cinnabar.fill) +
    line("M-14 14L14-14", cream, 7) +
    disc(-12, -11, 6.5, "none", 0) +
    line("M-12-18A6 6 0 1 1-12-6A6 6 0 1 1-12-18M12 6A6 6 0 1 1 12 18A6 6 0 1 1 12 6", cream, 5),
  // Eight rays stand 45 degrees apart, so the offset of 22.5 puts the cinnabar ones midway between
  // the gold ones.
  fireworks: () =>
    around(8, rod("M0-25V-38", gold.main, 6, 3.5)) +
    around(8, rod("M0-20V-27", cinnabar.main, 6, 3.5), 22.5) +
    shape(star(0, 0, 15, 7), cream, 4),
  rocket: () =>
    rod("M-10 14L-24 40", wood.main, 4, 3.5) +
    at(
      5,
      -8,
      box(-13, -16, 26, 42, 4, cinnabar.fill) +
        line("M-11 0H11M-11 13H11", gold.main, 5) +
        shape("M-17-14L0-36L17-14Z", gold.fill),
      { rotate: 26 },
    ) +
    line("M-22 2L-32 8M-8 28L-2 38", flame.main, 6),
  rules: () =>
    box(-30, -40, 60, 80, 5, paper.fill) +
    line("M-14-22H14", cinnabar.main, 7) +
    line("M-16-4H16M-16 10H16M-16 24H4", tan, 6),
};
