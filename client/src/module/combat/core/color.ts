/*
 * Holds a colour as four channels, writes it as hex and blends two of them. A blend is lent by the
 * arena, so it must be used before the next `clear`.
 */
import { lerp } from "../../../../../engine/core";
import type { Arena } from "./Arena";

/** Each channel from 0 to 1. */
export class Color {
  r = 0;
  g = 0;
  b = 0;
  a = 0;

  init(r: number, g: number, b: number, a: number): this {
    return Object.assign(this, { r, g, b, a });
  }
}

type Channels = Omit<Color, "init">;

/** "#rrggbbaa" */
export function colorToHexString({ r, g, b, a }: Channels): string {
  // Cut, not rounded: 0.5 gives 127 and so "7f", while the padding turns 0 into "00".
  const digits = (channel: number) =>
    Math.floor(channel * 255)
      .toString(16)
      .padStart(2, "0");
  return `#${[r, g, b, a].map(digits).join("")}`;
}

/** `f` may lie outside 0 to 1. */
export function colorLerp(arena: Arena, src: Channels, dst: Channels, f: number): Color {
  const blend = (channel: keyof Channels) => lerp(src[channel], dst[channel], f);
  return arena.struct(Color, blend("r"), blend("g"), blend("b"), blend("a"));
}
