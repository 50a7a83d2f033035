/*
 * Draws fighting values, elements and afflictions as SVG strings, mostly by combining a few shared
 * pieces. Blade, shield, burst, drop and skull are defined once at the top and reappear at other
 * sizes or in other fills, so a change to one of them shows in several signs. Those constants are
 * computed while the module loads and must stand after whatever they use; the entries of `values`
 * run only when `sign` calls them, which is why they may use functions declared below. Within a
 * drawing the later term lies on top.
 */
import { at, ink } from "../../svg";
import {
  around,
  azure,
  both,
  box,
  cinnabar,
  copper,
  cream,
  disc,
  flame,
  gold,
  ice,
  iron,
  jade,
  leaf,
  line,
  oval,
  rod,
  shade,
  shape,
  shine,
  silver,
  star,
  stone,
  violet,
  wood,
} from "../brush";
import { heart, mark, upArrow } from "./marks";

/**
 * The shade covers only the right half of the steel, from the middle line to just inside the edge.
 * It has to come before the crosspiece, grip and pommel, or it would darken them where they
 * overlap.
 */
const blade =
  shape("M0-46L10-32V8H-10V-32Z", silver.fill) +
  shade("M0-42L7.5-31V6H0Z", 0.18) +
  shape("M-24 6Q0 12 24 6L20 18H-20Z", gold.fill, 4.5) +
  box(-6, 17, 12, 18, 3, wood.fill, 4.5) +
  disc(0, 38, 6, cinnabar.main, 4.5);

/**
 * Reads `blade` while the module loads, so it must stay below it.
 */
const tilted = at(0, 0, blade, { rotate: 45, scale: 0.96 });

/**
 * Takes the fill so that one outline serves all shields. The shade follows the right half about 3
 * units inside the edge, for instance 33 against 36 at the side, and so leaves the outline clear.
 */
const guard = (fill: string): string =>
  shape("M0-41L36-28V2C36 24 18 36 0 42C-18 36-36 24-36 2V-28Z", fill) +
  shade("M0-38L33-26V2C33 22 17 33 0 39Z", 0.17);

/**
 * Common background of the three critical hit signs that differ in fill and in what lies on top.
 */
const burst = (fill: string): string => shape(star(0, 0, 44, 25, 9), fill);

/**
 * The lower end is a half ellipse 56 wide that reaches y 39. Being bare path data, it can be
 * filled afresh by each user and given its own outline width.
 */
const drop = "M0-42C12-20 28-8 28 12A28 27 0 0 1-28 12C-28-8-12-20 0-42Z";

const skull =
  shape("M-32-4C-32-46 32-46 32-4C32 10 26 14 20 18V34H-20V18C-26 14-32 10-32-4Z", cream) +
  both(oval(13, -4, 8.5, 9.5, ink, 0)) +
  shape("M0 6L5 14H-5Z", ink, 0) +
  line("M-8 24V32M0 24V32M8 24V32", ink, 4);

/** Attributes, elements and what befalls a fighter. */
export const values = {
  power: () =>
    shape(
      "M0-45C14-28 34-18 34 8C34 30 18 42 0 42S-34 30-34 8C-34-6-26-14-20-24C-16-16-12-14-8-16C-10-28-6-36 0-45Z",
      flame.fill,
    ) + at(0, 10, blade, { scale: 0.56, rotate: 0 }),
  attack: () => tilted,
  defence: () =>
    guard(azure.fill) + shape("M0-20L17-13V3C17 13 9 19 0 23C-9 19-17 13-17 3V-13Z", gold.fill, 4),
  life: () => heart,
  speed: () =>
    shape("M-12-38H14V4C24 10 40 8 42 24V32H-12Z", gold.fill) +
    box(-16, -40, 34, 13, 5, cream) +
    box(-14, 27, 58, 11, 4, wood.fill) +
    shape(
      "M-6-12C-16-28-32-30-43-26C-40-20-40-16-36-13C-41-10-38-4-32-3C-32 3-22 6-6 4Z",
      "#F4FDFF",
      4.5,
    ),
  crit: () => burst(flame.fill) + at(0, 0, blade, { rotate: 45, scale: 0.66 }),
  critDamage: () => burst(cinnabar.fill) + shape("M-4-22H8L3-5H15L-7 24L-2 3H-14Z", cream, 4),
  critResist: () => guard(copper.fill) + shape(star(0, 0, 22, 12, 8), gold.light, 4),
  // The rays start 10 from the centre, and the small star with its radius of 11 is painted over
  // their inner ends.
  block: () =>
    at(-7, 5, guard(silver.fill), { scale: 0.86 }) +
    at(
      22,
      -20,
      around(8, line("M0-10V-19", gold.main, 6)) + shape(star(0, 0, 11, 5, 4), "#FFFFFF", 3),
    ),
  // The same figure twice: the pale one stands 32 units to the left and comes first, so that the
  // solid one lies over it.
  dodge: () => at(-18, 0, dodger("#7FA9B5"), { opacity: 0.6 }) + at(14, 0, dodger(jade.fill)),
  hit: () =>
    disc(-3, 3, 36, cinnabar.fill) +
    disc(-3, 3, 24, cream, 4) +
    disc(-3, 3, 12, cinnabar.main, 4) +
    rod("M-3 3L30-30", wood.main, 4, 3.5) +
    shape("M24-36L38-46L38-37L46-36L36-24L26-26Z", jade.main, 4),
  pierce: () =>
    guard(stone.fill) +
    line("M2-34L-6-14L6 0L-6 14L2 34", ink, 4) +
    rod("M-40 25L20-16", wood.main, 5, 4) +
    shape("M14-22L42-32L28-6Z", silver.fill, 4.5),
  // The drop is shrunk to 0.22, which would make a normal outline vanish. A width of 16 comes out
  // as 16 * 0.22, about 3.5.
  lifesteal: () =>
    both(shape("M6-6C12-26 28-34 44-30C38-20 40-10 42 2Q34-4 28 8Q18 2 12 16Z", violet.fill)) +
    both(shape("M2-22L14-38L16-16Z", violet.dark, 4.5)) +
    shape("M-17-10C-17-28 17-28 17-10C17 10 8 22 0 28C-8 22-17 10-17-10Z", violet.fill) +
    both(oval(7, -10, 3.5, 4.5, gold.light, 0) + shape("M2 4H10L6 14Z", "#FFFFFF", 2.5)) +
    at(0, 36, shape(drop, cinnabar.fill, 16), { scale: 0.22 }),
  // As the coloured shaft comes after the arrowhead, it covers the border at the joint; the ink
  // shaft has to stay beneath both.
  counter: () =>
    at(8, 0, blade, { scale: 0.9 }) +
    line("M-6-26C-44-26-44 24-12 26", ink, 17) +
    shape("M-16 8L8 26L-16 42Z", cinnabar.main, 4.5) +
    line("M-6-26C-44-26-44 24-14 25", cinnabar.main, 8),
  // The slant comes from `x * 0.2`: the strokes sit at heights -3.4, 0.2 and 3.8, so each is 18
  // further right and 3.6 lower than the one before.
  combo: () =>
    [-17, 1, 19]
      .map((x) => at(x, x * 0.2, shape("M20-38C20-10 4 18-22 36C-16 6-4-20 20-38Z", ice.fill, 4.5)))
      .join(""),
  // The ring needs two half arcs, since a single arc back to its own start draws nothing. The
  // stars follow so that they sit in front of it.
  stun: () =>
    line("M-38 6A38 17 0 1 1 38 6A38 17 0 1 1-38 6", ink, 13) +
    line("M-38 6A38 17 0 1 1 38 6A38 17 0 1 1-38 6", violet.main, 5) +
    shape(star(-26, 14, 16), gold.fill, 4.5) +
    shape(star(25, 18, 13), gold.fill, 4.5) +
    shape(star(6, -16, 18), gold.fill, 4.5),
  heal: () =>
    shape("M-14-40H14V-14H40V14H14V40H-14V14H-40V-14H-14Z", jade.fill) +
    shine("M-10-36H4V-10H-10ZM-36-10H-14V2H-36Z", 0.35),
  healUp: () => at(-7, -3, heart, { scale: 0.9 }) + mark("plus"),
  shield: () =>
    disc(0, 0, 40, azure.fill) +
    disc(0, 0, 28, "#DDF4FF", 3.5) +
    at(0, 2, heart, { scale: 0.42 }) +
    shine("M-32-6C-30-24-18-33-4-35C-18-28-26-18-27-4Z", 0.7),
  // `tilted` is already scaled by 0.96, and the two factors multiply to about 0.88. The smaller
  // size and the shift to the left make room for the arrow.
  damageUp: () => at(-8, 0, tilted, { scale: 0.92 }) + upArrow(26, 22),
  damageDown: () => at(-7, -2, guard(jade.fill), { scale: 0.9 }) + mark("minus"),
  silence: () =>
    shape(
      "M-28-36H28Q42-36 42-22V4Q42 18 28 18H0L-22 38V18H-28Q-42 18-42 4V-22Q-42-36-28-36Z",
      cream,
    ) +
    line("M-13-22L13 4M13-22L-13 4", ink, 17) +
    line("M-13-22L13 4M13-22L-13 4", cinnabar.main, 8),
  bound: () =>
    line("M-26-22A13 13 0 0 1 0-22A13 13 0 0 1-26-22M-2-14L8-4", ink, 16) +
    line("M-26-22A13 13 0 0 1 0-22A13 13 0 0 1-26-22M-2-14L8-4", silver.main, 7) +
    disc(12, 15, 26, iron.fill) +
    shine("M-5 11C-4 1 4-4 12-5C4 1 0 7 0 15Z", 0.6),
  poison: () => shape(drop, leaf.fill) + at(0, 12, skull, { scale: 0.46 }),
  bleed: () =>
    shape(drop, cinnabar.fill) +
    shine("M-19 12C-18 2-12-4-8-10C-12 4-14 14-6 24C-14 24-19 18-19 12Z", 0.6),
  death: () => skull,
  claw: () =>
    [-22, 0, 22]
      .map((x) => at(x, 0, shape("M12-40C14-14 4 14-14 40C-14 12-6-18 12-40Z", cinnabar.fill, 4.5)))
      .join(""),
  invincible: () =>
    around(8, shape("M-6-32L0-45L6-32Z", gold.main, 3.5)) +
    disc(0, 0, 32, gold.fill) +
    at(0, 1, guard(cream), { scale: 0.5 }),
  taunt: () =>
    shape(
      "M-30-36H30Q42-36 42-24V8Q42 20 30 20H4L-16 40V20H-30Q-42 20-42 8V-24Q-42-36-30-36Z",
      cinnabar.fill,
    ) +
    line("M0-24V-6", cream, 9) +
    disc(0, 8, 5, cream, 0),
  // The dark sector starts at the top and runs clockwise to 33, 19, a point on the rim 120 degrees
  // on, so a third of the dial is covered.
  cooldown: () =>
    disc(0, 0, 38, azure.fill) +
    shape("M0 0V-38A38 38 0 0 1 33 19Z", "#143F54", 4.5) +
    disc(0, 0, 6, gold.main, 3.5),
  // Each leaf grows upwards from 0, 0; the offset of 45 degrees puts the four on the diagonals and
  // leaves the stalk free between two of them.
  luck: () =>
    rod("M2 8Q4 28 16 40", leaf.dark, 5, 4) +
    around(
      4,
      shape("M0 0C-26-8-24-36-8-36Q-2-36 0-30Q2-36 8-36C24-36 26-8 0 0Z", leaf.fill, 4.5),
      45,
    ),
  critRate: () => burst(gold.fill) + disc(0, 0, 12, cinnabar.main, 4),
  fire: () =>
    shape(
      "M2-45C8-24 34-16 32 12C30 32 16 42 0 42S-32 32-32 10C-32-4-24-12-18-20C-16-12-12-8-6-10C-12-24-6-36 2-45Z",
      flame.fill,
    ) +
    shape(
      "M0 36C-14 36-18 22-10 12C-8 18-4 18-2 16C-2 8 2 2 6-2C8 8 18 14 16 24C14 32 8 36 0 36Z",
      "#FFF0A8",
      0,
    ),
  // One bar runs through the centre and has a fork at both ends, so three copies give six arms.
  // All the ink is laid before any colour; bar by bar, the ink of the next one would cut through
  // the middle.
  ice: () =>
    around(3, line("M0-38V38M-12-32L0-20L12-32M-12 32L0 20L12 32", ink, 15)) +
    around(3, line("M0-38V38M-12-32L0-20L12-32M-12 32L0 20L12 32", "#BDEBFA", 6)),
  // Ink and colour follow the same path, leaving (16 - 7) / 2 = 4.5 of border. Edit both strings
  // together.
  wind: () =>
    line(
      "M-39-11H14C34-11 32-37 14-35C6-35 2-30 4-24M-31 7H27C43 7 42 33 25 31C18 30 16 26 17 21M-39 25H-2C8 25 8 40-4 38",
      ink,
      16,
    ) +
    line(
      "M-39-11H14C34-11 32-37 14-35C6-35 2-30 4-24M-31 7H27C43 7 42 33 25 31C18 30 16 26 17 21M-39 25H-2C8 25 8 40-4 38",
      "#9BE6CB",
      7,
    ),
  thunder: () =>
    shape(
      "M-28 4C-46 4-46-20-28-20C-26-40 2-42 8-28C20-36 36-28 34-16C46-16 46 4 32 4Z",
      violet.fill,
    ) + shape("M6-8L-16 20H-2L-8 42L18 12H4L14-8Z", gold.fill, 4.5),
  cloud: () =>
    shape(
      "M-28 24C-50 24-50-6-28-6C-26-30 2-34 10-16C24-26 40-14 36 0C52 2 48 24 32 24Z",
      "#F4FBFB",
    ) +
    shine("M-34 8C-34 0-26-2-20-2C-20-12-12-18-4-18C-10-12-12-6-12 4Z", 1) +
    line("M-22 16H24", azure.light, 4),
  water: () =>
    shape(drop, azure.fill) +
    shine("M-19 12C-18 2-12-4-8-10C-12 4-14 14-6 24C-14 24-19 18-19 12Z", 0.7),
  earth: () =>
    shape("M-44 32L-26-4L-14 6L4-34L26 2L34-6L44 32Q0 42-44 32Z", copper.fill) +
    shape("M4-34L-8-8L2-12L8-2L18-10Z", cream, 4),
  wood: () =>
    shape("M-28 34C-44-8-12-40 38-38C42 12 8 42-28 34Z", leaf.fill) +
    line("M-34 40C-20 16 0-6 22-22M-12 12V-8M2-2H20", leaf.dark, 5),
  sun: () =>
    around(8, shape("M-7-27L0-44L7-27Z", gold.main, 4)) +
    disc(0, 0, 25, gold.fill) +
    shine("M-17-4C-16-14-8-18 0-19C-8-13-11-8-12 0Z", 0.7),
  moon: () => shape("M10-40A40 40 0 1 0 40 14A32 32 0 0 1 10-40Z", gold.fill),
  // The upper bar is last because its foot reaches y 2 and overlaps the lower ones, whose tops lie
  // at -2.
  iron: () =>
    [
      [-20, 18],
      [20, 18],
      [0, -12],
    ]
      .map(([x, y]) =>
        at(
          x!,
          y!,
          shape("M-14-12H14L22 14H-22Z", silver.fill) +
            shape("M-14-12H14L10-20H-10Z", "#FFFFFF", 4),
        ),
      )
      .join(""),
  star: () => shape(star(0, 2, 42, 19), gold.fill),
  // Three layers: the whole star in the dark colour, the gold left half without outline, and the
  // outline again, since the gold has run over it. The half is written out by hand from the same
  // star: its top is 2 - 42 = -40 and its lower inner corner 2 + 19 = 21. Changing the centre or
  // the radii means working out these points anew.
  starHalf: () =>
    shape(star(0, 2, 42, 19), "#47606C") +
    shape("M0-40L-11-13L-40-11L-18 8L-25 36L0 21Z", gold.fill, 0) +
    shape(star(0, 2, 42, 19), "none"),
  starEmpty: () => shape(star(0, 2, 42, 19), "#47606C"),
  crown1: () => crown(gold.fill, 1),
  crown2: () => crown(silver.fill, 2),
  crown3: () => crown(copper.fill, 3),
};

/**
 * Only the coat varies; the head keeps its colour. Being a function declaration, it can be used by
 * the entries above it.
 */
function dodger(coat: string): string {
  return (
    disc(10, -28, 12, "#FFDDB4", 4.5) +
    shape("M-16 36C-20 14-8-10 8-12C24-10 24 12 12 36Z", coat, 4.5)
  );
}

/**
 * `place` counts from 1, so 2 picks `numerals[1]`. Only 1 to 3 have a numeral: the `!` silences
 * the compiler but does not check anything. The numerals are strokes, so they need no font.
 */
function crown(metal: string, place: number): string {
  const numerals = [
    "M-5 5L2 0V22",
    "M-7 4C-4-4 10-2 7 7L-7 22H9",
    "M-7 1H7L0 9C10 9 10 23-1 22L-8 20",
  ];
  return (
    shape("M-42-26L-21-8L0-40L21-8L42-26L35 34H-35Z", metal) +
    disc(0, -40, 5, cinnabar.main, 4) +
    line(numerals[place - 1]!, ink, 7)
  );
}
