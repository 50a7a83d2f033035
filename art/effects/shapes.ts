/*
 * Draws the single shapes that effects are built from, as SVG text in the colours of a hue that
 * the caller hands over. Each entry pairs a box with a function that joins its parts in painting
 * order, so what comes later lies on top. No call leaves anything behind for the next. The keys of
 * both tables become the name types, so a particle with an unknown shape fails to compile.
 */
import { at, type Box, circle, ellipse, glow, ink, outline, path, radial, vertical } from "../svg";
import { combatShapes } from "./combatShapes";

export type Hue = readonly [light: string, main: string, dark: string];

export const hues = {
  gold: ["#FFF6D0", "#FFC53D", "#E08A12"],
  fire: ["#FFE9A0", "#FF8A3C", "#D8341C"],
  ice: ["#F2FCFF", "#8FD8FF", "#3C8FDC"],
  wind: ["#EFFFF2", "#8FEBB4", "#2F9580"],
  violet: ["#F6ECFF", "#C792FF", "#7A43C6"],
  red: ["#FFE0D6", "#FF7058", "#C2281C"],
  rose: ["#FFF0F8", "#FFA8E0", "#C63A9C"],
  dust: ["#F6EAD0", "#D3B884", "#94764A"],
} as const satisfies Record<string, Hue>;

export type HueName = keyof typeof hues;

const white = "#FFFFFF";
const square = (half: number): Box => [-half, -half, 2 * half, 2 * half];

/**
 * Turns each copy by an equal part of the circle: 24 copies stand 15 degrees apart. Where even and
 * odd copies differ, the count must be even, or two alike would meet at the seam.
 */
const repeated = (count: number, draw: (i: number) => string): string =>
  Array.from({ length: count }, (_, i) => at(0, 0, draw(i), { rotate: (360 * i) / count })).join(
    "",
  );

/**
 * Four points at distance r, with the sides drawn in towards the middle. The minus signs are part
 * of the text, so r must be above 0.
 */
const twinkle = (r: number, fill: string): string =>
  path(`M0-${r}Q2-2 ${r} 0Q2 2 0 ${r}Q-2 2-${r} 0Q-2-2 0-${r}Z`, fill);

export interface Shape {
  box: Box;
  draw(hue: Hue): string;
  /** It has no sharp edge, and needs few pixels. */
  soft?: boolean;
}

/** What effects are made of, each around 0, 0. */
export const shapes = {
  ...combatShapes,
  glow: {
    soft: true,
    box: square(100),
    draw: ([light, main]) => glow(0, 0, 100, 100, main) + glow(0, 0, 52, 52, light),
  },
  /** The same again after a turn of 30 degrees. */
  rays: {
    soft: true,
    box: square(160),
    // The wide outer end of each ray lies at the top, where the fade starts from nothing; the
    // narrow end at the centre is almost solid.
    draw([light, main]) {
      const fade = vertical([0, main, 0], [0.6, main, 0.6], [1, light, 0.95]);
      return repeated(24, (i) => path(i % 2 ? "M0 0L-8-112H8Z" : "M0 0L-19-158H19Z", fade));
    },
  },
  flash: {
    box: square(120),
    // The six light spikes stand 60 degrees apart and so fall on the long ones of the twelve,
    // those with even numbers.
    draw: ([light, main, dark]) =>
      repeated(12, (i) => path(i % 2 ? "M-15-20L0-74L15-20Z" : "M-17-18L0-116L17-18Z", dark)) +
      repeated(12, (i) => path(i % 2 ? "M-11-14L0-60L11-14Z" : "M-13-14L0-98L13-14Z", main)) +
      repeated(6, () => path("M-12-8L0-62L12-8Z", light)) +
      circle(0, 0, 26, white),
  },
  ring: {
    box: square(128),
    draw: ([light, main]) =>
      circle(0, 0, 126, radial([0.6, main, 0], [0.86, main, 0.75], [1, main, 0])) +
      circle(0, 0, 108, "none", outline(light, 7)),
  },
  /** The same again after a turn of 45 degrees. */
  seal: {
    box: square(104),
    // The last eight lines, each 82 long at distance 41, close into two squares. Their corners lie
    // 41 times the root of 2 from the middle, about 58, and so touch the inner ring.
    draw: ([light, main]) =>
      circle(0, 0, 102, radial([0.3, main, 0.1], [0.9, main, 0.5], [1, main, 0])) +
      circle(0, 0, 92, "none", outline(light, 5)) +
      circle(0, 0, 58, "none", outline(light, 3)) +
      repeated(8, () =>
        path("M-15-82H15M-15-75H-4M4-75H15M-15-68H15", "none", outline(light, 3.5)),
      ) +
      repeated(8, () => path("M-41-41H41", "none", outline(main, 3))),
  },
  bubble: {
    box: square(164),
    draw: ([light, main]) =>
      circle(0, 0, 158, radial([0.55, main, 0.04], [1, main, 0.55]), outline(light, 5)) +
      path("M-118-62A134 134 0 0 1-42-127", "none", { ...outline(white, 11), opacity: 0.75 }),
  },
  spark: {
    box: square(28),
    draw: ([light, main]) =>
      glow(0, 0, 26, 26, main, 0.9) + twinkle(26, light) + twinkle(13, white),
  },
  firefly: {
    soft: true,
    box: square(28),
    draw: ([light, main]) => glow(0, 0, 27, 27, main, 0.9) + circle(0, 0, 5, light),
  },
  slash: {
    box: [-150, -70, 300, 110],
    // At the middle the dark crescent spans y -66 to -11, the main one -60 to -23 and the light
    // one -57 to -37, so a rim of each lower one shows.
    draw: ([light, main, dark]) =>
      path("M-148 36Q0-168 148 36Q0-58-148 36Z", dark, { opacity: 0.8 }) +
      path("M-140 30Q0-150 140 30Q0-76-140 30Z", main) +
      path("M-122 14Q0-128 122 14Q0-88-122 14Z", light),
  },
  /** It flies to the right. */
  comet: {
    box: [-170, -56, 230, 112],
    draw: ([light, main, dark]) =>
      glow(0, 0, 56, 56, main) +
      path("M4-30Q-70-34-168 0Q-70 34 4 30Z", dark, { opacity: 0.55 }) +
      path("M4-24Q-50-24-124 0Q-50 24 4 24Z", main) +
      ellipse(0, 0, 30, 25, light) +
      ellipse(6, 0, 16, 14, white),
  },
  shard: {
    box: [-34, -176, 68, 184],
    // The foot is at y 2 and the tip at -170: scaled about 0, 0, it grows upwards from its place.
    draw: ([light, main, dark]) =>
      path("M-28 2L-22-112L0-170L24-104L28 2Z", vertical(light, main, dark), outline(dark, 5)) +
      path("M0-160L-5-4H-22L-17-110Z", white, { opacity: 0.45 }),
  },
  puff: {
    box: square(76),
    draw: ([light, main]) =>
      [circle(-30, 12, 42, main), circle(30, 16, 38, main), circle(0, -18, 48, main)].join("") +
      circle(-8, -26, 30, light, { opacity: 0.8 }) +
      circle(-38, 6, 22, light, { opacity: 0.6 }),
  },
  leaf: {
    box: square(26),
    draw: ([light, main, dark]) =>
      path("M0 22C-22 6-16-14 0-23C16-14 22 6 0 22Z", vertical(light, main), outline(dark, 3)) +
      path("M0 18V-10", "none", outline(dark, 2)),
  },
  flake: {
    box: square(20),
    draw: ([light]) =>
      repeated(6, () => path("M0 0V-17M-5-14L0-9L5-14", "none", outline(light, 3))),
  },
  coin: {
    box: square(26),
    draw: ([light, main, dark]) =>
      circle(0, 0, 22, vertical(light, main), outline(ink, 4)) + path("M-6-6H6V6H-6Z", dark),
  },
  /** From 0, 0 to the right. */
  beam: {
    box: [0, -20, 200, 40],
    // The fade runs across the beam, not along it, so it is equally strong from start to end.
    draw: ([light, main]) =>
      path("M0-20H200V20H0Z", vertical([0, main, 0], [0.5, main, 0.9], [1, main, 0])) +
      path("M0-3H200V3H0Z", light),
  },
} satisfies Record<string, Shape>;

export type ShapeName = keyof typeof shapes;
