/*
 * Builds the signs for places as SVG strings, joined from back to front, so that walls come before
 * roofs and things standing in the ground before what hides their feet. The roof and the flagged
 * tent are taken from mainScreen.ts, so loading this module loads that one too, and a change to
 * either shape there alters signs here. Openings are drawn with hollow, which fixes their dark
 * fill and outline. The entries are functions and build their markup when called.
 */
import { at, ink } from "../../svg";
import {
  azure,
  both,
  box,
  bronze,
  cinnabar,
  cream,
  disc,
  flame,
  gold,
  leaf,
  line,
  oval,
  paper,
  rod,
  shade,
  shape,
  shine,
  slate,
  star,
  stone,
  tan,
  violet,
  wood,
} from "../brush";
import { hollow } from "./marks";
import { roof, tentWithFlag } from "./mainScreen";

/** A curved roof with its eaves at y, half as wide as w on each side. */
/** Where one can go. */
export const places = {
  world: () =>
    disc(0, 0, 39, azure.fill) +
    shape(
      "M-27-24C-18-36 2-38 9-31C16-22 2-18-3-12C-6-2-10 8-18 8C-30 6-36-8-27-24Z",
      leaf.fill,
      3,
    ) +
    shape("M13-8C22-16 35-10 35 2C34 16 24 28 14 30C4 30 12 16 6 8C2 0 6-4 13-8Z", leaf.fill, 3) +
    shine("M-31-10C-30-24-18-33-6-34C-20-28-27-20-27-8Z", 0.7),
  tent: () =>
    rod("M0-40V-30", wood.main, 5, 4) +
    shape("M-38-2V34H38V-2Z", paper.fill) +
    shape("M-12 34V10Q0-2 12 10V34Z", ink, 4) +
    shape(
      "M0-34C12-20 30-12 45-8L40 5Q30 13 20 5Q10 13 0 5Q-10 13-20 5Q-30 13-40 5L-45-8C-30-12-12-20 0-34Z",
      azure.fill,
    ),
  // The tent's foot is at y 36 in its own drawing; scaled by 0.76 and raised by 7 it lands at
  // about y 20, close to the middle line of the ground at 21.
  mapCamp: () =>
    shape("M0 0L43 21L0 42L-43 21Z", leaf.fill) + at(0, -7, tentWithFlag, { scale: 0.76 }),
  // The way is stroked twice along one path, 13 wide and then 8, which leaves an edge of 2.5 on
  // either side. The disc marks its start at (-23, 23) and the star its end near (8, 7), so both
  // must move with it.
  maze: () =>
    box(-39, -39, 78, 78, 9, leaf.fill) +
    line("M-23 23V-23H23V23H-8V-8H8V7", leaf.dark, 13) +
    line("M-23 23V-23H23V23H-8V-8H8V7", cream, 8) +
    disc(-23, 23, 8, cinnabar.main, 4) +
    shape(star(8, 8, 10), gold.main, 3.5),
  cave: () =>
    shape(
      "M-44 36C-44 12-38 2-30-6C-28-24-14-24-8-34C6-42 20-34 24-22C38-14 44 8 44 36Z",
      stone.fill,
    ) +
    shade("M24-20C38-12 42 8 42 34H28C32 12 30-8 14-32C20-30 23-26 24-20Z", 0.18) +
    hollow("M-22 36C-24 10-12-4 2-4C18-4 24 12 22 36Z") +
    shape("M-11 36C-10 20-4 14 2 14S13 20 12 36Z", gold.main, 0),
  tomb: () =>
    shape("M-45 36C-45-10-26-38 0-38S45-10 45 36Z", leaf.fill) +
    box(-27, -10, 54, 46, 3, stone.fill) +
    hollow("M-15 36V8Q-15-2 0-2T15 8V36Z") +
    line("M0 0V34", "#5F7684", 5) +
    both(disc(7, 18, 2.5, gold.main, 0)),
  // The grass comes last to cover the feet of both stones, which end near y 34.
  cemetery: () =>
    at(22, 6, shape("M-13 28V-12Q-13-24 0-24T13-12V28Z", stone.dark), { rotate: 9 }) +
    shape("M-30 34V-14Q-30-40-9-40T12-14V34Z", stone.fill) +
    line("M-18-14V6M-9-24V14M0-14V6", "#7F7A6D", 5) +
    shape(
      "M-43 38Q-42 24-34 30Q-28 18-20 30Q-10 20-2 30Q8 20 16 30Q24 20 32 30Q42 24 43 38Z",
      leaf.fill,
      4.5,
    ),
  ruin: () =>
    box(-42, 27, 84, 11, 3, stone.fill, 4.5) +
    box(-34, -24, 18, 50, 0, paper.fill, 4.5) +
    box(-40, -35, 30, 12, 3, stone.fill, 4.5) +
    shape("M0 27V-2L7-9L12-2L18-7V27Z", paper.fill, 4.5) +
    line("M-25-16V18M9 8V20", tan, 4) +
    disc(31, 17, 10, paper.fill, 4.5) +
    disc(31, 17, 3, tan, 0),
  // The tiers share their edges at y -8, 8 and 23, and the stair is laid over them afterwards.
  wonder: () =>
    shape("M0-22L12-8H-12Z", gold.fill, 4.5) +
    shape("M-18-8H18L23 8H-23Z", paper.fill, 4.5) +
    shape("M-28 8H28L33 23H-33Z", stone.fill, 4.5) +
    shape("M-38 23H38L43 38H-43Z", stone.dark, 4.5) +
    shape("M-6 38L-4-8H4L6 38Z", cream, 4) +
    line("M0-42V-33M-20-36L-14-29M20-36L14-29", gold.main, 6),
  island: () =>
    shape("M-45 38C-36 18-14 16 4 16S38 20 45 38Z", gold.fill) +
    rod("M4 18Q-2-2 8-20", wood.main, 7, 4) +
    shape(
      "M8-22C2-36-14-40-28-30C-18-30-12-28-10-24C-22-24-30-14-30-4C-20-14-8-18 8-20C14-10 24-4 32-2C32-12 28-18 22-21C32-22 40-16 44-10C44-26 24-38 8-22Z",
      leaf.fill,
    ),
  // With y -17 and w 45 the roof's underside is at y -14, below the top of the wall at -18, so no
  // gap shows between them. The bars follow hollow because they would vanish beneath it.
  gate: () =>
    box(-32, -18, 64, 56, 0, stone.fill) +
    hollow("M-19 38V6Q-19-6 0-6T19 6V38Z") +
    line("M-9 0V36M0-4V36M9 0V36M-18 12H18M-18 26H18", "#9FB2BC", 3.5) +
    roof(-17, 45, cinnabar.fill) +
    line("M-16-36H16", ink, 7),
  // The middle stick has x 0, which is falsy, so its tip goes to y -42 and the others to -36. The
  // bowl's rim at y -10 hides the sticks' feet at -8.
  altar: () =>
    line("M-14-8V-34M0-8V-40M14-8V-34", cinnabar.main, 5) +
    [-14, 0, 14].map((x) => disc(x, x ? -36 : -42, 3, gold.main, 2)).join("") +
    shape("M-40-10H40L34 2C38 24 20 30 0 30S-38 24-34 2Z", bronze.fill) +
    line("M-24 10Q0 18 24 10", gold.main, 5) +
    both(shape("M16 28L30 24L28 42H20Z", bronze.dark, 4.5)),
  portal: () =>
    oval(0, 0, 32, 42, violet.fill) +
    oval(0, 2, 21, 30, "#2B1A5E", 0) +
    line("M12-14C-4-26-18-8-12 6S14 20 12 6S-4-4-2 6", "#E3C9FF", 6),
  // Posts and rope come before the basin, which begins at y 8 and hides the posts down to their
  // ends at 14.
  well: () =>
    line("M-26-14V14M26-14V14", ink, 12) +
    line("M-26-14V14M26-14V14", wood.main, 5) +
    shape("M0-42L42-14H-42Z", cinnabar.fill) +
    line("M0-12V8", ink, 4) +
    box(-34, 8, 68, 30, 6, stone.fill) +
    line("M-32 22H32M-12 10V22M12 10V22M0 22V36M-22 22V36M22 22V36", "#7F7A6D", 3.5),
  // The snow shares the peak (-14, -20) with the slate, so the two paths have to be moved
  // together.
  mountain: () =>
    shape("M-43 36L-14-20L2 4L14-10L43 36Z", slate.fill) +
    shape("M-14-20L-26 3L-17-1L-10 7L0 1Z", "#FFFFFF", 4) +
    rod("M-14-42V-24", wood.main, 3, 3) +
    shape("M-12-43L9-36L-12-29Z", cinnabar.main, 3.5),
  house: () =>
    box(-30, -8, 60, 46, 0, paper.fill) +
    hollow("M-9 38V14H9V38Z") +
    box(15, 8, 9, 11, 0, gold.light, 3) +
    box(-24, 8, 9, 11, 0, gold.light, 3) +
    roof(-7, 45, azure.fill) +
    line("M-18-26H18", ink, 8),
  kennel: () =>
    shape("M-32-6L0-30L32-6V38H-32Z", wood.fill) +
    hollow("M-16 38V16Q-16 2 0 2T16 16V38Z") +
    shape("M0-42L45-6L36 4L0-25L-36 4L-45-6Z", cinnabar.fill) +
    at(
      0,
      28,
      shape("M-9-4C-18-12-22 0-15 2C-22 6-15 14-9 6H9C15 14 22 6 15 2C22 0 18-12 9-4Z", cream, 3),
      { scale: 0.6 },
    ),
  // The mast runs down to y 14, behind the hull that starts at 10.
  ship: () =>
    rod("M0-40V14", wood.main, 5, 4) +
    shape("M5-38C30-34 36-14 34 4H5Z", cinnabar.fill) +
    shape("M-5-26C-22-22-28-10-28 4H-5Z", paper.fill) +
    shape("M-44 10H44C40 30 28 38 16 38H-18C-30 38-40 28-44 10Z", wood.fill),
  castle: () =>
    shape("M-40 38V-20H-28V-12H-18V-20H-6V-12H6V-20H18V-12H28V-20H40V38Z", stone.fill) +
    hollow("M-13 38V16Q-13 4 0 4T13 16V38Z") +
    rod("M0-42V-16", wood.main, 3, 3) +
    shape("M2-44L24-36L2-28Z", cinnabar.main, 4),
  // The joining line passes through the same four points as the stars, so a star that moves needs
  // its corner of the line moved too. The third number in a row sets the star's size.
  starSky: () =>
    disc(0, 0, 40, "#2B3F8C") +
    line("M-22 10L-8-16L12-6L22 16", "#CFE3E4", 3.5) +
    [
      [-22, 10, 8],
      [-8, -16, 11],
      [12, -6, 7],
      [22, 16, 9],
    ]
      .map(([x, y, r]) => shape(star(x!, y!, r!), gold.light, 0))
      .join(""),
  // The flame reaches down to y -4 and the bowl, drawn later, starts at -8, so the fire seems to
  // burn inside it.
  brazier: () =>
    shape("M0-44C18-26 24-18 18-4H-18C-26-16-12-20-12-32C-6-30-2-32 0-44Z", flame.fill) +
    shape("M-34-8H34C30 10 18 16 0 16S-30 10-34-8Z", bronze.fill) +
    shape("M-8 16H8L12 32H24V40H-24V32H-12Z", bronze.fill, 4.5),
};
