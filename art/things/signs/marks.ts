import { at, ink } from "../../svg";
import { box, cinnabar, disc, gold, jade, line, shape, shine, silver } from "../brush";

/** Pieces that several signs are made of. */
export const heart =
  shape(
    "M0 38C-22 22-40 6-40-12C-40-36-10-40 0-20C10-40 40-36 40-12C40 6 22 22 0 38Z",
    cinnabar.fill,
  ) + shine("M-31-10C-31-24-20-28-12-24C-22-22-26-16-26-6Z", 0.7);

export const coin = (x: number, y: number, r: number): string =>
  disc(x, y, r, gold.fill) + box(x - r * 0.26, y - r * 0.26, r * 0.52, r * 0.52, 1, gold.dark, 3.5);

export const upArrow = (x: number, y: number): string =>
  at(x, y, shape("M0-20L18 0H8V18H-8V0H-18Z", jade.fill, 4.5));

const strokes = {
  plus: "M0-8V8M-8 0H8",
  minus: "M-8 0H8",
  tick: "M-8 0L-2 7L9-6",
  cross: "M-6-6L6 6M6-6L-6 6",
};

/** A small round mark on the lower right corner of a sign. */
export function mark(kind: keyof typeof strokes): string {
  const face = kind === "cross" || kind === "minus" ? cinnabar.fill : jade.fill;
  return disc(27, 25, 17, face, 4.5) + at(27, 25, line(strokes[kind], "#FFFFFF", 6));
}

/** The dark mouth of anything that one walks or falls into. */
export const hollow = (d: string): string => shape(d, ink, 4);

export const shackle = "M-17-2V-16C-17-42 17-42 17-16V-2";

export const padlock =
  box(-30, -6, 60, 46, 9, gold.fill) + disc(0, 12, 7, ink, 0) + box(-3, 12, 6, 14, 2, ink, 0);

export const lock = (): string => line(shackle, ink, 17) + line(shackle, silver.main, 8) + padlock;
