/*
 * Draws written, sealed and carried things as strings of SVG shapes around 0,0. Each function
 * joins its pieces from back to front. Tilted things are composed upright inside `at`, so that
 * seals, stripes and shading turn together with the sheet. The tone mostly marks covers, seals and
 * mounts, while paper keeps its own colour; entries without a parameter look the same under every
 * name.
 */
import { at, ink } from "../../svg";
import {
  both,
  box,
  cinnabar,
  cream,
  disc,
  gold,
  leaf,
  line,
  night,
  paper,
  rod,
  shade,
  shape,
  shine,
  slate,
  star,
  tan,
  tassel,
  wood,
  type Material,
} from "../brush";

/**
 * The notches are half circles of radius 9, from y -9 to 9 on both sides. The arcs' sweep flag of
 * 0 bends them inwards.
 */
const ticket = "M-46-22H46V-9A9 9 0 0 0 46 9V22H-46V9A9 9 0 0 0-46-9Z";

/** What is written, sealed or carried as a right. */
export const papers = {
  // The rods and the middle band are taller than the paper, 38 and 34 against 30, so they stand
  // out above and below it.
  scroll: (tone: Material) =>
    at(
      0,
      0,
      box(-32, -15, 64, 30, 4, paper.fill) +
        shade("M-30 4H30V13H-30Z", 0.1) +
        box(-44, -19, 14, 38, 6, tone.fill) +
        box(30, -19, 14, 38, 6, tone.fill) +
        box(-9, -17, 18, 34, 2, tone.fill, 4.5) +
        disc(0, 0, 8, gold.fill, 4),
      { rotate: -38, scale: 1.04 },
    ),
  openScroll: (tone: Material) =>
    box(-32, -32, 64, 66, 2, paper.fill) +
    line("M-18-14H18M-18 1H18M-18 16H2", tan, 6) +
    box(-44, -45, 88, 17, 8, tone.fill) +
    box(-44, 28, 88, 17, 8, tone.fill) +
    shape(star(16, 18, 9), cinnabar.main, 0),
  // The pale block of pages comes first; the cover and the lower page edge are then laid over it,
  // sharing the corners -34,34 and 22,20.
  book: (tone: Material) =>
    shape("M-34-34L22-46L40-36V30L-16 44L-34 34Z", cream) +
    shape("M-34-34L22-46V20L-34 34Z", tone.fill) +
    shape("M-34 34L22 20L40 30L-16 44Z", cream, 4.5) +
    line("M-28 34L28 22M-22 38L34 26", tan, 3) +
    shape("M-12-30L10-35V0L-12 5Z", paper.fill, 4) +
    line("M-1-24V-6", ink, 4.5) +
    line("M-26-28V24", tone.light, 4),
  manual: (tone: Material) =>
    box(-32, -44, 64, 88, 5, tone.fill) +
    line("M-22-42V42", tone.dark, 4) +
    line("M-31-26H-22M-31-6H-22M-31 14H-22M-31 32H-22", cream, 4) +
    box(-6, -34, 24, 50, 2, paper.fill, 4) +
    line("M6-26V6M0-16H12M0-4H12", ink, 4) +
    disc(6, 30, 6, gold.main, 4),
  // The toned band at the top covers the strip's border, so the same box is drawn again at the end
  // without a fill.
  talisman: (tone: Material) =>
    at(
      0,
      0,
      box(-21, -45, 42, 90, 3, "#FFE08A") +
        line(
          "M-12-34H12M0-34V-22M-11-22H11L-11-8H11M0-8V6M-10 6C-14 20 12 12 10 22S-10 24-10 34H10",
          cinnabar.dark,
          4.5,
        ) +
        shape("M-21-45H21V-39H-21Z", tone.main, 0) +
        box(-21, -45, 42, 90, 3, "none"),
      { rotate: 10 },
    ),
  // The flap goes over the inner ends of the fold lines, and the seal sits on its tip near y 8.
  letter: (tone: Material) =>
    at(
      0,
      0,
      box(-44, -30, 88, 62, 7, paper.fill) +
        line("M-42 30L-12 4M42 30L12 4", "#C9A56A", 4) +
        shape("M-42-27L-6 8Q0 13 6 8L42-27Z", paper.fill) +
        disc(0, 8, 13, tone.fill) +
        shape(star(0, 8, 7), cream, 0),
      { rotate: -8 },
    ),
  map: () =>
    shape("M-44-28L-16-38L14-28L44-38V28L14 38L-16 28L-44 38Z", paper.fill) +
    shade("M-16-36V26L14 36V-26Z", 0.08) +
    line("M-32 18Q-18-12 0 4T22-8", "#86694A", 5) +
    line("M20-19L34-5M34-19L20-5", cinnabar.dark, 8) +
    disc(-30, -14, 6, leaf.main, 3.5),
  // `ticket` in the body is the outline above, not this entry, since a key creates no variable.
  ticket: (tone: Material) =>
    at(
      0,
      0,
      shape(ticket, tone.fill) +
        line("M-24-13V13", tone.light, 4) +
        shape(star(10, 0, 15), cream, 4) +
        shine("M-43-19H43V-10Q0-4-43-10Z", 0.3),
      { rotate: -16 },
    ),
  // The two pips are placed point to point, -15,-28 and 15,28, so the card reads the same upside
  // down.
  card: (tone: Material) =>
    at(
      0,
      0,
      box(-31, -44, 62, 88, 8, tone.fill) +
        box(-23, -36, 46, 72, 4, paper.fill, 4) +
        shape("M0-20L16 0L0 20L-16 0Z", tone.fill, 4) +
        disc(-15, -28, 3.5, tone.main, 0) +
        disc(15, 28, 3.5, tone.main, 0),
      { rotate: 9 },
    ),
  // The darker triangle fills the corner that the sheet leaves out between 22,-44 and 36,-30; the
  // two must change together.
  deed: (tone: Material) =>
    shape("M-34-44H22L36-30V44H-34Z", paper.fill) +
    shape("M22-44V-30H36Z", "#E2C893", 4.5) +
    line("M-20-24H8M-20-10H22M-20 4H22", tan, 5) +
    disc(14, 24, 13, tone.fill, 4) +
    shape(star(14, 24, 7), cream, 0),
  // Only the mount takes the tone. The rods come last to cover its upper and lower edges.
  painting: (tone: Material) =>
    box(-26, -38, 52, 76, 0, tone.fill) +
    box(-20, -28, 40, 56, 0, cream, 3.5) +
    shape("M-18 22L-6-4L2 8L10-6L18 22Z", slate.main, 0) +
    disc(8, -16, 6, cinnabar.main, 0) +
    box(-36, -45, 72, 11, 5, wood.fill, 4.5) +
    box(-36, 34, 72, 11, 5, wood.fill, 4.5),
  redPacket: () =>
    at(
      0,
      0,
      box(-30, -44, 60, 88, 7, cinnabar.fill) +
        shape("M-30-37Q-30-44-23-44H23Q30-44 30-37V-18Q0 4-30-18Z", cinnabar.fill) +
        disc(0, -6, 14, gold.fill) +
        box(-4, -10, 8, 8, 1, gold.dark, 3) +
        line("M-12 26H12", gold.main, 5),
      { rotate: -8 },
    ),
  // Slips are 14 wide but 13 apart, so neighbours share an edge and the row spans -33 to 33. The
  // writing stands at each slip's middle, x + 7: -26, -13, 0, 13 and 26.
  bambooSlips: () =>
    [-33, -20, -7, 6, 19].map((x) => box(x, -38, 14, 76, 3, "#E9CF86", 4.5)).join("") +
    line("M-34-20H34M-34 20H34", cinnabar.dark, 6) +
    line("M-26-8V8M-13-8V6M0-8V10M13-8V4M26-8V8", "#8A5A22", 4),
  // The tassel comes first here, so the plate, which ends at y 28, hides its upper end.
  plaque: (tone: Material) =>
    tassel(0, 26) +
    shape("M-18-45H18V-35H32V16L20 28H-20L-32 16V-35H-18Z", tone.fill) +
    shape("M-18-24H18V9L10 17H-10L-18 9Z", cream, 4) +
    shape(star(0, -4, 13), tone.dark, 0) +
    shine("M-13-41H13V-36H-13Z", 0.5),
  // The knob reaches down to y -8 and the block starts at -10, which hides the joint. The red foot
  // is fixed and marks the inked face.
  seal: (tone: Material) =>
    shape("M-11-8C-9-20-21-22-21-32A21 14 0 0 1 21-32C21-22 9-20 11-8Z", tone.fill) +
    shine("M-15-31C-14-38-6-42 2-42C-4-36-8-32-8-26Z", 0.7) +
    box(-33, -10, 66, 36, 5, tone.fill) +
    shine("M-28-5H28V3H-28Z", 0.4) +
    line("M-18 15Q-9 7 0 15T18 15", tone.dark, 4.5) +
    box(-36, 24, 72, 17, 4, cinnabar.fill),
  // The ribbons go behind the rosette. Its ten points fall only from 36 to 29, which gives a
  // scalloped edge instead of a spiky star.
  badge: (tone: Material) =>
    both(shape("M4 8L26 4L32 42L18 36L8 46Z", cinnabar.fill)) +
    shape(star(0, -10, 36, 29, 10), tone.fill) +
    disc(0, -10, 20, cream, 4) +
    shape(star(0, -10, 14), tone.main, 3.5),
  // The staff comes first, and the cloth's edge at x -24 laps over its side.
  flag: (tone: Material) =>
    rod("M-28 40V-40", gold.dark, 6, 4) +
    shape("M-24-40C-8-48 8-32 40-40V6C10 14-6-2-24 6Z", tone.fill) +
    shape(star(4, -17, 13), cream, 4),
  stele: (tone: Material) =>
    shape("M-28 32V-20Q-28-46 0-46T28-20V32Z", tone.fill) +
    shape("M-18 22V-16Q-18-34 0-34T18-16V22Z", night.fill, 4) +
    line("M-8-18V12M0-22V14M8-18V8", gold.light, 4) +
    shape("M-40 30H40L44 44H-44Z", tone.fill),
  // The cord starts at 0,-20, inside the hole centred on 0,-18, and is painted after it so that it
  // seems to come out of it.
  tag: (tone: Material) =>
    shape("M-12-34L12-34L28-14V36Q28 44 20 44H-20Q-28 44-28 36V-14Z", tone.fill) +
    disc(0, -18, 6, cream, 4) +
    line("M0-20C4-40 20-34 22-46", cinnabar.main, 5) +
    line("M-14 6H14M-14 22H6", cream, 6),
};
