/*
 * Supplies the palette and the basic strokes from which the things are put together. Each helper
 * returns a piece of drawing as a string, and callers join the strings: what comes later lies on
 * top. Most closed forms get an ink outline here, while highlights and shades go without. The
 * helpers that mirror, turn or move a drawing work around 0, 0, so a drawing has to be centred
 * there first.
 */
import {
  at,
  circle,
  ellipse,
  ink,
  outline,
  path,
  polygon,
  rect,
  vertical,
  type Paint,
} from "../svg";

/** What a thing is made of: light above, dark below. */
export interface Material {
  light: string;
  main: string;
  dark: string;
  /**
   * The gradient of the three colours, for faces. Strokes and small details take one of the plain
   * colours instead.
   */
  fill: Paint;
}

/**
 * The gradient is built once, from the same three colours. Copying a material and replacing only
 * `main` would leave the old colours in `fill`.
 */
export const material = (light: string, main: string, dark: string): Material => ({
  light,
  main,
  dark,
  fill: vertical(light, main, dark),
});

export const gold = material("#FFEFA8", "#FFC53D", "#E08A12");
export const silver = material("#FBFEFE", "#CBDBDD", "#8FAAB0");
export const iron = material("#B9CBD4", "#748E9D", "#435A67");
export const copper = material("#FFC99A", "#DB7F43", "#94441C");
export const bronze = material("#A9DDC3", "#559F8B", "#2B6156");
export const jade = material("#B6F5DA", "#4DB394", "#1E7F6D");
export const cinnabar = material("#FF9A7C", "#E24A32", "#AE2A1B");
export const azure = material("#A3DDF2", "#4C9FC7", "#23607F");
export const violet = material("#E3C9FF", "#9A68DE", "#553099");
export const rose = material("#FFD0E2", "#EE7FA8", "#A93D70");
export const leaf = material("#D3EE86", "#7FBF45", "#3F7A2A");
export const flame = material("#FFE789", "#FF9A3C", "#DE3F26");
export const ice = material("#F4FDFF", "#A9E1F6", "#4E9FCB");
export const paper = material("#FFFDF4", "#F8ECD0", "#E2C893");
export const wood = material("#DE9857", "#B2672F", "#7A3D1A");
export const leather = material("#E9B07A", "#BF7643", "#86451F");
export const stone = material("#EAE6D9", "#B9B3A3", "#7F7A6D");
export const slate = material("#8FB8C2", "#47798D", "#1F4A5F");
export const bone = material("#FFFDF2", "#F1E4C4", "#C9AE7C");
export const night = material("#3C819D", "#1D4A62", "#123247");

export const cream = "#FFF6E0";
export const tan = "#B4925C";
export const skin = "#FFDDB4";

/**
 * The stroke is centred on the path, so half its width lies outside: with the default 5 a shape
 * grows by 2.5 on each side. Leave room for that in a view box.
 */
export const shape = (d: string, fill: Paint, width = 5): string =>
  path(d, fill, outline(ink, width));

/**
 * Callers pass a width of 0 for spots that should show no outline, such as highlights.
 */
export const disc = (x: number, y: number, r: number, fill: Paint, width = 5): string =>
  circle(x, y, r, fill, outline(ink, width));

export const oval = (
  x: number,
  y: number,
  rx: number,
  ry: number,
  fill: Paint,
  width = 5,
): string => ellipse(x, y, rx, ry, fill, outline(ink, width));

export const box = (
  x: number,
  y: number,
  w: number,
  h: number,
  radius: number,
  fill: Paint,
  width = 5,
): string => rect(x, y, w, h, radius, fill, outline(ink, width));

/**
 * The fill has to be "none", since SVG would otherwise fill even an open path with black.
 */
export const line = (d: string, colour: string, width = 5): string =>
  path(d, "none", outline(colour, width));

/** A line thick enough to have an outline of its own. */
export const rod = (d: string, colour: string, width = 8, edge = 5): string =>
  line(d, ink, width + edge * 2) + line(d, colour, width);

/**
 * It carries no ink stroke, and so the shadow that `inCell` makes leaves it out. It must follow
 * the shape on which it lies.
 */
export const shine = (d: string, opacity = 0.5): string => path(d, "#FFFFFF", { opacity });

export const shade = (d: string, opacity = 0.2): string => path(d, ink, { opacity });

/** The drawing and its mirror image: for everything that has a left and a right half. */
export const both = (drawing: string): string => drawing + at(0, 0, drawing, { scale: [-1, 1] });

/** Copies of a drawing, turned around the middle. */
export const around = (count: number, drawing: string, start = 0): string =>
  Array.from({ length: count }, (_, i) =>
    at(0, 0, drawing, { rotate: start + (i * 360) / count }),
  ).join("");

/** The points of a regular star; with `inner` equal to `outer` a polygon of twice as many corners. */
export const star = (x: number, y: number, outer: number, inner = outer * 0.46, tips = 5): string =>
  polygon(
    Array.from({ length: tips * 2 }, (_, i): [number, number] => {
      // Half a turn divided by `tips` separates two neighbouring points. The first angle is -90
      // degrees, so a tip points straight up; with five tips the next point follows 36 degrees
      // later.
      const angle = (i / tips - 0.5) * Math.PI;
      // Even points are tips, odd ones the notches between them.
      const r = i % 2 ? inner : outer;
      return [x + r * Math.cos(angle), y + r * Math.sin(angle)];
    }),
  );

/** A four-pointed glint. */
export const glint = (x: number, y: number, r: number, colour = "#FFFFFF"): string =>
  path(
    `M${x} ${y - r}Q${x} ${y} ${x + r} ${y}Q${x} ${y} ${x} ${y + r}Q${x} ${y} ${x - r} ${y}Q${x} ${y} ${x} ${y - r}Z`,
    colour,
  );

/** Hangs from x, y: a bead and its fringe. */
export const tassel = (x: number, y: number, colour = cinnabar.main): string =>
  at(x, y, shape("M-5 4H5L8 18H-8Z", colour, 4) + disc(0, 3, 4.5, gold.main, 3.5));
