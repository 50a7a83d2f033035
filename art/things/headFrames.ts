import { at, ink } from "../svg";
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
  rose,
  shape,
  star,
  violet,
  wood,
  type Material,
} from "./brush";

const circleAt = (r: number): string => `M0-${r}A${r} ${r} 0 0 1 0 ${r}A${r} ${r} 0 0 1 0-${r}`;

const ring = (metal: Material, inner: string): string =>
  line(circleAt(57), ink, 20) +
  line(circleAt(57), metal.main, 11) +
  line("M-57-4A57 57 0 0 1-4-57", metal.light, 5) +
  line(circleAt(51), inner, 3);

const sprig = (x: number, y: number, turn: number): string =>
  at(x, y, shape("M0 10C-13 2-11-14 0-21C11-14 13 2 0 10Z", leaf.fill, 4), { rotate: turn });

const blossom = (x: number, y: number, scale: number): string =>
  at(
    x,
    y,
    around(5, shape("M0-2C-9-8-7-16 0-16S9-8 0-2Z", cream, 3.5)) + disc(0, 0, 4, gold.main, 0),
    { scale },
  );

/** Frames for portraits: the face shows within 48 units around 0, 0, ornaments reach out to 76. */
export const headFrames = {
  wood: () => around(4, box(-10, -70, 20, 18, 4, wood.fill, 4.5), 45) + ring(wood, wood.light),
  bamboo: () =>
    ring(leaf, leaf.dark) +
    around(6, line("M0-63V-50", ink, 5), 30) +
    sprig(44, -44, 20) +
    sprig(58, -30, 70) +
    sprig(-52, 38, 230) +
    sprig(-38, 54, 190),
  rope: () =>
    ring(copper, copper.light) +
    around(18, line("M-5-52L6-62", copper.dark, 4)) +
    at(
      0,
      58,
      both(shape("M2 0C26-18 34 12 4 8Z", copper.fill, 4.5)) + disc(0, 3, 9, copper.fill, 4.5),
    ),
  paw: () =>
    ring(azure, azure.light) +
    around(3, disc(0, -57, 6, gold.main, 3.5), 60) +
    at(
      0,
      -57,
      both(disc(17, -3, 6, cream, 4) + disc(7, -13, 6, cream, 4)) +
        shape("M0-5C10-5 16 5 13 10C9 15 4 12 0 12S-9 15-13 10C-16 5-10-5 0-5Z", cream, 4),
    ),
  blossom: () =>
    ring(rose, cream) +
    blossom(-43, -41, 1.15) +
    blossom(-59, -14, 0.8) +
    blossom(-18, -59, 0.8) +
    blossom(43, 41, 1.15) +
    blossom(20, 59, 0.8),
  tide: () =>
    ring(azure, ice.light) +
    both(
      shape(
        "M4 68C30 78 62 62 70 34C74 24 66 14 56 18C64 26 58 32 52 30C46 48 26 56 4 52Z",
        ice.fill,
        4.5,
      ) + disc(66, 0, 5, "#FFFFFF", 3.5),
    ) +
    shape("M0 47L12 60L0 73L-12 60Z", gold.fill, 4.5),
  flames: () =>
    around(9, shape("M-14-58C-15-68-5-68-7-76C6-72 15-66 13-56Z", flame.fill, 4.5)) +
    ring(cinnabar, gold.light),
  frost: () =>
    around(8, shape("M-10-58L0-75L10-58Z", ice.fill, 4.5)) +
    ring(ice, azure.main) +
    around(8, disc(0, -57, 3.5, "#FFFFFF", 0), 22.5),
  clockwork: () =>
    around(14, shape("M-8-60L-6-73H6L8-60Z", iron.fill, 4)) +
    ring(bronze, gold.main) +
    around(7, disc(0, -57, 4, gold.light, 2.5)),
  wings: () =>
    both(
      shape(
        "M53 26C62 32 74 24 75 10C73 9 71 9 69 10C77-1 78-15 74-27C71-25 69-24 67-24C70-39 64-51 52-57C52-48 52-42 53-34Z",
        "#FFFFFF",
        4.5,
      ) + line("M62 14L68 11M64-18L67-23", "#9FC3D2", 3.5),
    ) +
    ring(gold, cream) +
    shape("M-15-54L0-74L15-54L0-42Z", violet.fill, 4.5),
  dragon: () =>
    both(
      shape("M16-54C18-70 36-66 42-76C48-62 42-48 26-44Z", cream, 4.5) +
        shape("M38 42C54 36 70 44 70 60C62 56 56 66 42 62C46 56 42 50 34 52Z", cinnabar.fill, 4.5),
    ) +
    ring(jade, gold.light) +
    around(14, line("M-5-60Q0-53 5-60", jade.dark, 4)) +
    disc(0, -57, 12, cinnabar.fill, 4.5),
  crown: () =>
    ring(gold, cinnabar.main) +
    around(3, shape(star(0, -57, 11), cream, 4), 60) +
    shape("M-26-48L-34-72L-14-61L0-76L14-61L34-72L26-48Q0-58-26-48Z", gold.fill) +
    disc(0, -60, 5, cinnabar.main, 3.5) +
    glint(-50, -40, 9),
};
