/*
 * Draws round portrait frames as SVG strings. Apart from shards and bones, which build their own
 * circle, the entries combine ring() with ornaments. A repeated ornament is drawn once at the top,
 * near y -57, and around() carries it about the centre, with an optional turn in degrees to start
 * from. Whether an ornament is joined before or after the ring decides which covers the other.
 */
import { at, circle, ink } from "../svg";
import {
  around,
  azure,
  bone,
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
  leaf,
  leather,
  line,
  night,
  rose,
  shape,
  slate,
  star,
  violet,
  wood,
  type Material,
} from "./brush";

/**
 * SVG leaves out an arc whose start and end are the same point, so the circle is made of two
 * halves, from the top to the bottom and back. The minus sign is written into the string, so r has
 * to be positive.
 */
const circleAt = (r: number): string => `M0-${r}A${r} ${r} 0 0 1 0 ${r}A${r} ${r} 0 0 1 0-${r}`;

/**
 * The strokes lie on top of each other from wide to narrow. Around radius 57 the ink reaches from
 * 47 to 67 and the metal from 51.5 to 62.5, so dark edges remain on both sides. The highlight
 * covers just the upper left quarter, and the inner line runs at the metal's inner edge.
 */
const ring = (metal: Material, inner: string): string =>
  line(circleAt(57), ink, 20) +
  line(circleAt(57), metal.main, 11) +
  line("M-57-4A57 57 0 0 1-4-57", metal.light, 5) +
  line(circleAt(51), inner, 3);

/**
 * Drawn about 0, 0 with its tip upwards and then placed, so that turn swings the leaf about its
 * own spot and not about the frame's centre.
 */
const sprig = (x: number, y: number, turn: number): string =>
  at(x, y, shape("M0 10C-13 2-11-14 0-21C11-14 13 2 0 10Z", leaf.fill, 4), { rotate: turn });

/**
 * The gold middle is added after the petals because it covers the place where they meet.
 */
const blossom = (x: number, y: number, scale: number): string =>
  at(
    x,
    y,
    around(5, shape("M0-2C-9-8-7-16 0-16S9-8 0-2Z", cream, 3.5)) + disc(0, 0, 4, gold.main, 0),
    { scale },
  );

/** Frames for portraits: the face shows within 48 units around 0, 0, ornaments reach out to 76. */
export const headFrames = {
  // A piece spans about 60 degrees. The three copper ones stand 120 apart, and the leather ones,
  // started at 60, fill the gaps and close the circle.
  shards: () =>
    line(circleAt(57), ink, 20) +
    around(3, shape("M-26-42L-32-56L-12-67L10-65L29-58L24-43Q0-56-26-42Z", copper.fill, 4.5)) +
    around(3, shape("M-23-44L-28-60L-2-69L16-65L31-57L25-42Q0-55-23-44Z", leather.fill, 4.5), 60),
  bamboo: () =>
    ring(leaf, leaf.dark) +
    around(6, line("M0-63V-50", ink, 5), 30) +
    sprig(44, -44, 20) +
    sprig(58, -30, 70) +
    sprig(-52, 38, 230) +
    sprig(-38, 54, 190),
  // The square has its middle at y -61 like the coin, since -64.5 plus half of 7 is -61; move both
  // together.
  coins: () =>
    ring(copper, copper.light) +
    around(10, disc(0, -61, 12, gold.fill, 4) + box(-3.5, -64.5, 7, 7, 0, ink, 0)),
  fireflies: () =>
    ring(slate, leaf.light) +
    around(
      5,
      circle(0, -58, 15, "#E8FF9A", { opacity: 0.4 }) +
        both(shape("M2-62Q15-76 20-68Q18-60 3-58Z", "#F2FFF4", 3)) +
        disc(0, -66, 5, iron.dark, 3) +
        shape("M-6-61H6Q7-50 0-47Q-7-50-6-61Z", "#EEFF7A", 3.5),
    ),
  // The calls reach the function above and not this entry, as the key of an object is no name in
  // scope.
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
  // The flames go under the ring, which hides their flat feet at y -58. Its ink ends at 67, so the
  // tips up to 76 stand out.
  flames: () =>
    around(9, shape("M-14-58C-15-68-5-68-7-76C6-72 15-66 13-56Z", flame.fill, 4.5)) +
    ring(cinnabar, gold.light),
  // Eight spikes stand 45 degrees apart. The dots start at 22.5, half a step, and so fall between
  // them.
  frost: () =>
    around(8, shape("M-10-58L0-75L10-58Z", ice.fill, 4.5)) +
    ring(ice, azure.main) +
    around(8, disc(0, -57, 3.5, "#FFFFFF", 0), 22.5),
  sand: () =>
    ring(wood, gold.light) +
    both(
      disc(56, -12, 4, gold.light, 2.5) +
        disc(58, 4, 4, gold.main, 2.5) +
        disc(51, 18, 4, gold.light, 2.5),
    ) +
    shape(
      "M-60 28Q-42 36-34 40Q0 58 34 40Q42 36 60 28C64 58 34 76 0 76S-64 58-60 28Z",
      gold.fill,
      4.5,
    ) +
    line("M-40 52Q-20 66 2 62M14 68Q30 66 42 54", gold.dark, 4) +
    both(box(-14, -78, 14, 6, 2, wood.fill, 4)) +
    shape("M-11-72H11Q10-64 3-60Q10-56 11-48H-11Q-10-56-3-60Q-10-64-11-72Z", cream, 4) +
    shape("M-7-51Q0-58 7-51Z", gold.main, 0),
  // The pale shaft is drawn longer than its ink, to x 21 against 18, so that it runs into the
  // knobs at 22 and covers their outline where they join.
  bones: () =>
    line(circleAt(57), ink, 6) +
    around(
      6,
      both(disc(22, -64, 6.5, bone.fill, 4) + disc(22, -53, 6.5, bone.fill, 4)) +
        line("M-18-58.5H18", ink, 18) +
        line("M-21-58.5H21", bone.main, 10) +
        line("M-14-61H8", "#FFFFFF", 3),
    ),
  // Stars stand every 60 degrees and the cream discs start at 30, midway between them. The outer
  // dots, 30 apart from 15 on, fall between star and disc.
  stardust: () =>
    ring(night, violet.light) +
    around(6, shape(star(0, -60, 14), gold.fill, 4)) +
    around(6, disc(0, -58, 5, cream, 3), 30) +
    around(12, disc(0, -68, 2.5, violet.light, 0), 15) +
    around(12, disc(0, -52, 2.5, "#FFFFFF", 0), 20),
  /** Thirteen, and none of them has gone out. */
  lamps: () =>
    ring(gold, cinnabar.main) +
    around(
      13,
      shape("M0-78C8-70 8-62 0-61C-8-62-8-70 0-78Z", flame.fill, 3.5) +
        shape("M-10-61H10L6-52H-6Z", cinnabar.fill, 3.5),
    ),
};
