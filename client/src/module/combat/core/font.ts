/** The editors name a font by one string: "28px Arial". */
import { measureIn } from "../../../../../engine/text/fonts";
import type { Vec2 } from "./rect";
import { assert } from "./utils";

export function makeFontName(family: string, size: number): string {
  return `${size}px ${family}`;
}

/** The widest line goes to `out.x`, the height of all lines to `out.y`. */
export function calcTextSizeExact(out: Vec2, text: string, font: string): Vec2 {
  const [, pixels, family] = /^([\d.]+)px (.*)$/.exec(font) ?? [];
  assert(pixels, `not the name of a font: ${font}`);
  const size = Number(pixels);
  const measure = measureIn(family);
  const lines = text.split("\n");
  out.x = Math.max(...lines.map((line) => measure(line, size, false)));
  out.y = size * lines.length;
  return out;
}
