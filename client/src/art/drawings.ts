import { type Box, svg } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import { type Soon, whenHere } from "./lazy";

/** A closed picture of the art, stretched to a size. */
export const framed = (
  key: string,
  width: number,
  height: number,
  draw: () => Soon<string>,
): Drawing => ({
  key,
  box: [0, 0, width, height],
  svg: draw,
});

/** A drawing of the art, which keeps its place around 0, 0. */
export const placed = (key: string, box: Box, draw: () => Soon<string>): Drawing => ({
  key,
  box,
  svg: () => whenHere(draw(), (drawing) => svg(drawing, box)),
});

/** The text of what had to be drawn to be measured: it is let go once it is painted. */
export function once(text: string, again: () => string): () => string {
  let kept: string | undefined = text;
  return () => {
    const drawing = kept ?? again();
    kept = undefined;
    return drawing;
  };
}

/** A closed picture as a drawing again, fitted into a box. */
export const nested = (picture: string, [x, y, width, height]: Box): string =>
  picture.replace(
    / width="[^"]*" height="[^"]*"/,
    ` x="${x}" y="${y}" width="${width}" height="${height}"`,
  );
