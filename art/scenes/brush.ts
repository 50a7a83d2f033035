import {
  at,
  type Attributes,
  circle,
  ellipse,
  ink,
  outline,
  type Paint,
  path,
  vertical,
} from "../svg";

/** The outline of things, and the thinner one of their parts. */
export const inked = outline(ink, 6);
export const fine = outline(ink, 4);

export const line = (d: string, colour: Paint, width = 4, more: Attributes = {}): string =>
  path(d, "none", { ...outline(colour, width), ...more });

/** A rod, a cord or a pole: a coloured line with an outline. */
export const rod = (d: string, colour: Paint, width: number): string =>
  line(d, ink, width + 11) + line(d, colour, width);

/** What stands on the ground darkens it. */
export const shadow = (width: number, x = 0, y = 0): string =>
  ellipse(x, y, width, width * 0.26, ink, { opacity: 0.38 }) +
  ellipse(x, y, width * 0.75, width * 0.18, ink, { opacity: 0.23 });

/** The painted shine: a dash and a dot. */
export const shine = (x: number, y: number, length = 16, width = 5): string =>
  line(`M${x} ${y}h${length}M${x + length + width * 2} ${y}h.1`, "#fff", width, { opacity: 0.6 });

export const gold = vertical("#FFEFA8", "#FFC53D", "#E08A12");
export const jade = vertical("#A6E6C8", "#4DB394", "#2A8270");
export const cinnabar = vertical("#FF8B6B", "#E24A32", "#AE2A1B");
/** Tall red wood and cloth. Of what begins above the screen, a sheet may leave only the upper end. */
export const lacquer = vertical("#B8432C", "#8A2F1E");
export const wood = vertical("#D9945A", "#8E4E24");
export const stone = vertical("#7FB0BD", "#3A6C80");
export const paper = vertical("#FFFBEF", "#EBD8AE");
export const darkWood = vertical("#A96A38", "#5E341A");
export const paleStone = vertical("#A9D0D8", "#5A93A5");
export const deepStone = vertical("#4E7F92", "#234C60");
export const roofTiles = vertical("#5FB0A0", "#1F6A66");
export const cream = vertical("#FFF6DC", "#D9C08C");

/** Round things in several places, written "x y, x y". */
export const dots = (places: string, r: number, fill: Paint, more: Attributes = {}): string =>
  places
    .split(", ")
    .map((place) => place.split(" ").map(Number))
    .map(([x, y]) => circle(x!, y!, r, fill, more))
    .join("");

/** A flame that stands on 0, 0, 62 high. */
export const flame = (x: number, y: number, scale = 1): string =>
  at(
    x,
    y,
    path(
      "M0-62C22-34 24-16 16 0Q0 10-16 0C-26-20-8-28 0-62Z",
      vertical("#FFD24A", "#F0552E"),
      fine,
    ) + path("M1-34C11-20 11-10 7-2Q0 2-7-2C-11-14-2-18 1-34Z", "#FFF6C4"),
    { scale },
  );
