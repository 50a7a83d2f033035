/*
 * Builds the SVG markup of guild banners and of the crests that stand on them. The entries of both
 * tables are functions without arguments, so a drawing is put together when its entry is called.
 * All flags go through banner(), which adds the bar, its knobs and the edge; guildBanner() then
 * appends the chosen crest. The strings are joined in painting order, so what is added later
 * covers what came before. The keys that guildBanner() accepts are read off the tables, so a new
 * entry can be used there at once.
 */
import { at, ink, type Paint } from "../svg";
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
  ice,
  jade,
  leaf,
  line,
  material,
  night,
  oval,
  rod,
  rose,
  shape,
  shine,
  silver,
  star,
  violet,
} from "./brush";

/**
 * The cloth is drawn twice: filled at first, then as a bare edge after the pattern and the shine,
 * so that strokes running to the side end under the outline. The bar reaches from y -58 to -45 and
 * so hides the cloth's top edge, which has to stay at -46. The pattern is not clipped here; what
 * leaves the cloth stays visible, as the fringe does.
 */
const banner = (cloth: string, fill: Paint, pattern: string, rim: string): string =>
  shape(cloth, fill) +
  pattern +
  shine("M-36-46H-26V20H-36Z", 0.2) +
  shape(cloth, "none") +
  box(-48, -58, 96, 13, 6, rim) +
  both(disc(48, -51, 8, gold.fill, 4.5));

const pearl = material("#FFFFFF", "#F3E9F8", "#C9B2DC");

/** Banners that hang from a bar; the crest stands at 0, -8. */
export const guildFlags = {
  swallowtail: () =>
    banner(
      "M-40-46H40V58L0 34L-40 58Z",
      azure.fill,
      line("M-36 46L0 24L36 46", gold.main, 5),
      gold.fill,
    ),
  // Five tassels, 10 wide and 16 apart, leave gaps of 6; the outermost end at x 37, inside the
  // cloth's 40. They begin at y 46, two units above the hem, so the edge that banner() draws last
  // runs over their tops.
  fringed: () =>
    banner(
      "M-40-46H40V48H-40Z",
      cinnabar.fill,
      [-32, -16, 0, 16, 32].map((x) => box(x - 5, 46, 10, 13, 3, gold.main, 4)).join("") +
        line("M-38 38H38", gold.main, 5),
      gold.fill,
    ),
  pointed: () =>
    banner(
      "M-40-46H40V26L0 60L-40 26Z",
      jade.fill,
      line("M-37 18L0 48L37 18", cream, 5),
      silver.fill,
    ),
  // Three half circles make up the hem. The outer chords are 26.6 long, just twice the radius of
  // 13.3; the middle one is 26.8, and there SVG enlarges a radius that is too short to reach. The
  // dots stand at about the middle of the scallops.
  scalloped: () =>
    banner(
      "M-40-46H40V46A13.3 13.3 0 0 1 13.4 46A13.3 13.3 0 0 1-13.4 46A13.3 13.3 0 0 1-40 46Z",
      violet.fill,
      line("M-37 34H37", gold.light, 5) +
        both(disc(27, 46, 3.5, gold.main, 0)) +
        disc(0, 46, 3.5, gold.main, 0),
      gold.fill,
    ),
  // One path goes round both tails: between x 6 and -6 it climbs back to y 40, which leaves a gap
  // 12 wide and gives the two tails a common outline.
  twinTails: () =>
    banner(
      "M-40-46H40V60L22 44L6 60V40H-6V60L-22 44L-40 60Z",
      gold.fill,
      both(shape("M28-43H37V50L28 42Z", cinnabar.main, 0)),
      cinnabar.fill,
    ),
  torn: () =>
    banner(
      "M-40-46H40L34 10L42 56L24 42L14 60L2 42L-12 60L-20 44L-40 54L-34 8Z",
      night.fill,
      line("M-30 32L-10 38L4 30L18 38L32 30", cinnabar.main, 5),
      cinnabar.fill,
    ),
  // The rose line follows the hem further in, 8 units from the sides and 14 above the lowest
  // point. It is left open at the top, so it must not be closed with Z.
  royal: () =>
    banner(
      "M-40-46H40V36Q40 48 26 46Q12 44 0 62Q-12 44-26 46Q-40 48-40 36Z",
      pearl.fill,
      line("M-32-42V32Q-32 38-24 37Q-8 36 0 48Q8 36 24 37Q32 38 32 32V-42", rose.main, 5),
      gold.fill,
    ),
};

/**
 * The head alone, drawn level about its own middle. picks() shrinks it to 0.72, turns it by 38
 * degrees and sets it near the handle's upper end at 12, -14.
 */
const pick = shape("M-26-12C-10-30 14-30 28-12C14-18-8-18-18-8Z", silver.fill, 4);

/** Emblems of some 60 units, readable on every banner. */
export const guildCrests = {
  // Cap and foot come last because they cover the upper and lower end of the body, which reaches
  // from y -20 to 20. The ink line shows just where it sticks out beyond them.
  lantern: () =>
    line("M0-30V-22M0 22V30", ink, 6) +
    oval(0, 0, 25, 20, flame.fill, 4.5) +
    shape("M0-20C-11-8-11 8 0 20C11 8 11-8 0-20Z", "#FFE9A0", 0) +
    box(-11, -27, 22, 8, 3, gold.fill, 4) +
    box(-11, 18, 22, 8, 3, gold.fill, 4),
  paw: () =>
    both(oval(20, -6, 7, 9, cream, 4) + oval(8, -20, 7, 9, cream, 4)) +
    shape("M0-5C12-5 21 9 18 18C15 27 7 22 0 22S-15 27-18 18C-21 9-12-5 0-5Z", cream, 4),
  picks: () =>
    both(
      at(
        0,
        2,
        rod("M-16 24L12-14", gold.dark, 4, 3.5) + at(10, -12, pick, { rotate: 38, scale: 0.72 }),
      ),
    ),
  // The sun comes first, so that the mountain hides its lower part. The blue patch shares the
  // summit at -8, -16 and keeps just inside both slopes; it has no outline of its own.
  peak: () =>
    disc(10, -12, 13, gold.fill, 4) +
    shape("M-30 24L-8-16L4 4L12-6L30 24Z", cream, 4.5) +
    shape("M-8-16L-16 0L-9-3L-4 3L1-1Z", azure.main, 0),
  beast: () =>
    both(shape("M10-14C20-16 26-22 26-32C34-18 28-4 18 0Z", cream, 4)) +
    shape("M-21-4C-21-26 21-26 21-4C23 8 14 12 12 18H-12C-14 12-23 8-21-4Z", gold.fill, 4.5) +
    both(shape("M4 0L16-6C18 2 12 6 5 4Z", ink, 0)) +
    shape("M-10 13H10L6 24L0 16L-6 24Z", cream, 3.5),
  compass: () =>
    shape(star(0, 0, 32, 10, 4), gold.fill, 4.5) +
    at(0, 0, shape(star(0, 0, 20, 8, 4), cinnabar.fill, 4), { rotate: 45 }) +
    shape(star(0, 0, 32, 10, 4), gold.fill, 4.5) +
    disc(0, 0, 6, cream, 4),
  phoenix: () =>
    both(
      shape(
        "M2 8C6-14 20-28 32-28C32-20 30-14 28-10C32-4 26 4 18 6C18 14 10 18 4 18Z",
        flame.fill,
        4.5,
      ),
    ) +
    shape("M0-28C10-22 8 10 6 14L10 30L0 22L-10 30L-6 14C-8 10-10-22 0-28Z", gold.fill, 4.5) +
    both(disc(3.5, -14, 1.8, ink, 0)),
  sword: () =>
    shape("M0-32L8-20L6 8H-6L-8-20Z", silver.fill, 4.5) +
    shape("M-20 6Q0 12 20 6L16 17H-16Z", gold.fill, 4.5) +
    box(-4.5, 16, 9, 14, 3, cinnabar.fill, 4),
  // Two arcs with the same ends make the crescent: the long way round with radius 28, then back
  // with radius 22. The ends are about 42.2 apart, so an inner radius below 21.1 would be enlarged
  // by SVG and the hollow would change. The star sits in that hollow.
  moon: () =>
    shape("M6-28A28 28 0 1 0 28 8A22 22 0 0 1 6-28Z", gold.fill, 4.5) +
    shape(star(15, -11, 10), cream, 3.5),
  wave: () =>
    shape(
      "M-30 22C-30-10-10-28 10-24C26-20 28-2 16 0C8 0 6-8 10-10C-4-12-4 8 14 10C22 12 28 8 30 4V22Z",
      ice.fill,
      4.5,
    ),
  lotus: () =>
    both(shape("M2 20C18 20 30 8 30-8C18-8 8-2 2 8Z", rose.fill, 4.5)) +
    shape("M0 22C-14 8-12-12 0-28C12-12 14 8 0 22Z", rose.fill, 4.5),
  // A storey is given as its y and half the width of its roof. For 4 and 23 the wall is 23 wide
  // and runs from y 4 to 15, while the roof spans -23 to 23 at y 4 and narrows to -11.5 to 11.5 at
  // y -6. The rows must go from top to bottom, since a lower roof covers the foot of the wall
  // above it.
  pagoda: () =>
    line("M0-32V-22", ink, 6) +
    [
      [-10, 17],
      [4, 23],
      [18, 29],
    ]
      .map(
        ([y, w]) =>
          box(-w! / 2, y!, w!, 11, 0, cream, 3.5) +
          shape(`M${-w!} ${y}L${-w! / 2} ${y! - 10}H${w! / 2}L${w} ${y}Z`, jade.fill, 4),
      )
      .join(""),
  // With the same radius for points and hollows, a star of three points becomes a hexagon. The six
  // short lines lie between the inner and the outer one.
  shell: () =>
    shape(star(0, 0, 30, 30, 3), leaf.fill, 4.5) +
    shape(star(0, 0, 14, 14, 3), leaf.light, 4) +
    around(6, line("M0-15V-27", ink, 4)),
  // The same path is stroked in ink at 14 and in gold at 6, which leaves an edge of 4 on either
  // side. The bow follows and covers the top of the shaft.
  key: () =>
    line("M0 0V27M0 16H10M0 26H10", ink, 14) +
    line("M0 0V27M0 16H10M0 26H10", gold.main, 6) +
    shape(
      "M0-2C-12-2-22-8-20-18C-16-28-6-24 0-30C6-24 16-28 20-18C22-8 12-2 0-2Z",
      gold.fill,
      4.5,
    ) +
    disc(0, -15, 4.5, cinnabar.main, 3),
  crown: () =>
    shape("M-28-14L-14 2L0-24L14 2L28-14L23 20H-23Z", gold.fill, 4.5) +
    disc(0, 8, 5.5, cinnabar.main, 3.5) +
    both(disc(13, 10, 3, jade.main, 0)),
};

/** A guild's banner as it hangs in halls and on the map. */
export const guildBanner = (
  flag: keyof typeof guildFlags,
  crest: keyof typeof guildCrests,
): string => guildFlags[flag]() + at(0, -8, guildCrests[crest]());
