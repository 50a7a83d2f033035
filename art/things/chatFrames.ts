/*
 * Draws the frames of speech bubbles, one function for each style. A style picks a material for
 * the edge, a pale one for the face and mostly an ornament, and `bubble` lays them over each other
 * in a fixed order. Ornaments are drawn around 0, 0 and moved to their corner by `bubble`, so that
 * styles need not know the measures of the frame.
 */
import { at } from "../svg";
import {
  around,
  azure,
  box,
  cinnabar,
  copper,
  cream,
  disc,
  flame,
  gold,
  ice,
  jade,
  leaf,
  line,
  material,
  paper,
  rose,
  shape,
  stone,
  violet,
  wood,
  type Material,
} from "./brush";

/**
 * The tail comes first so that the body covers its base. The foot is at 50, so stretching may
 * begin at 6; the tail ends at -2 and keeps its form.
 */
const bubble = (edge: Material, face: Material, ornament = ""): string =>
  shape("M-98-22L-116-13L-98-2Z", edge.main) +
  box(-100, -50, 210, 100, 26, edge.fill) +
  box(-90, -40, 190, 80, 18, face.fill, 3) +
  line("M-72-33H60", "#FFFFFF", 3) +
  at(94, -38, ornament);

const mint = material("#F2FFF8", "#D2F3E4", "#AEE3CC");
const honey = material("#FFFBEC", "#FFEDC0", "#F8D898");
const sprout = material("#FBFFEE", "#EAF7C8", "#CFE79A");
const sky = material("#FFFFFF", "#E2F5FD", "#BFE4F5");
const petal = material("#FFF8FA", "#FFE2EB", "#F8C6D8");
const dusk = material("#FBF6FF", "#E9DBFF", "#CDB4F3");
const ember = material("#FFF6E4", "#FFE0B4", "#FFC48C");

/**
 * Bubbles for talk, the tail at the left. All faces are light enough for the dark text of paper. They
 * stretch below the tail, 44 units above their foot: ornaments keep to the upper right corner.
 */
export const chatFrames = {
  plain: () => bubble(wood, paper),
  // The same leaf twice, turned by 50 and by -20 degrees; the second lies over the first. Inside
  // the function `jade` is the imported material, not this entry.
  jade: () =>
    bubble(
      jade,
      mint,
      at(4, 6, shape("M0 10C-13 2-11-14 0-21C11-14 13 2 0 10Z", leaf.fill, 4), { rotate: 50 }) +
        at(-4, -2, shape("M0 10C-13 2-11-14 0-21C11-14 13 2 0 10Z", leaf.fill, 4), { rotate: -20 }),
    ),
  // `around` turns about 0, 0, so the four strokes are made there and only then moved up by 4 to
  // the middle of the discs.
  tile: () =>
    bubble(
      copper,
      honey,
      disc(0, -4, 22, stone.fill, 4.5) +
        disc(0, -4, 14, stone.light, 3) +
        at(0, -4, around(4, line("M0-5Q4-11 9-8", stone.dark, 3))) +
        disc(0, -4, 4, stone.dark, 0),
    ),
  shell: () =>
    bubble(
      rose,
      petal,
      shape(
        "M-7 12L-22-2C-28-14-20-22-13-20Q-8-28 0-24Q8-28 13-20C20-22 28-14 22-2L7 12Z",
        cream,
        4.5,
      ) + line("M-4 8L-14-12M0 8V-16M4 8L14-12", rose.dark, 3.5),
    ),
  // Three copies 120 degrees apart make six points, because the rhombus has a tip at both ends.
  frost: () =>
    bubble(
      azure,
      sky,
      around(3, shape("M-6 0L0-21L6 0L0 21Z", ice.fill, 4)) + disc(0, 0, 5, "#FFFFFF", 0),
    ),
  moon: () =>
    bubble(violet, dusk, shape("M4-19A19 19 0 1 0 19 9A15 15 0 0 1 4-19Z", gold.fill, 4.5)),
  ember: () =>
    bubble(
      cinnabar,
      ember,
      shape("M2-24C18-10 20 12 0 16C-20 12-14-6-7-11C-4-7-1-14 2-24Z", flame.fill, 4.5),
    ),
  lotusLeaf: () =>
    bubble(
      leaf,
      sprout,
      shape("M0-4L-9 18A24 22 0 1 1 9 18Z", leaf.fill, 4.5) +
        line("M0-4L-18 2M0-4L-13-18M0-4L4-21M0-4L19-8M0-4L18 8", leaf.dark, 3) +
        disc(9, -13, 4, "#FFFFFF", 0),
    ),
};
