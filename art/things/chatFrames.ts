import { at } from "../svg";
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
  jade,
  leaf,
  line,
  material,
  paper,
  rose,
  shape,
  violet,
  wood,
  type Material,
} from "./brush";

const bubble = (edge: Material, face: Material, ornament = ""): string =>
  shape("M-98-22L-116-13L-98-2Z", edge.main) +
  box(-100, -50, 210, 100, 26, edge.fill) +
  box(-90, -40, 190, 80, 18, face.fill, 3) +
  line("M-72-33H60", "#FFFFFF", 3) +
  at(94, -38, ornament);

const mint = material("#F2FFF8", "#D2F3E4", "#AEE3CC");
const honey = material("#FFFBEC", "#FFEDC0", "#F8D898");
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
  jade: () =>
    bubble(
      jade,
      mint,
      at(4, 6, shape("M0 10C-13 2-11-14 0-21C11-14 13 2 0 10Z", leaf.fill, 4), { rotate: 50 }) +
        at(-4, -2, shape("M0 10C-13 2-11-14 0-21C11-14 13 2 0 10Z", leaf.fill, 4), { rotate: -20 }),
    ),
  paw: () =>
    bubble(
      copper,
      honey,
      both(disc(15, -3, 6, cream, 4) + disc(6, -12, 6, cream, 4)) +
        shape("M0-4C9-4 15 5 12 10C8 14 4 11 0 11S-8 14-12 10C-15 5-9-4 0-4Z", cream, 4),
    ),
  blossom: () =>
    bubble(
      rose,
      petal,
      around(5, shape("M0-2C-11-9-9-19 0-19S11-9 0-2Z", cream, 4)) + disc(0, 0, 5, gold.main, 3),
    ),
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
  crown: () =>
    bubble(
      gold,
      honey,
      shape("M-21 12L-25-12L-10-2L0-20L10-2L25-12L21 12Z", gold.fill, 4.5) +
        disc(0, 4, 4, cinnabar.main, 0),
    ),
};
