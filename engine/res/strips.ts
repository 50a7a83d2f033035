import type { Box } from "./drawing";
import { newPen, type Pen } from "./svg/pen";

/** What a worker sends of a canvas. */
export type Photo = ImageBitmap | ImageData;

/** The outermost pixels stand once more around a picture, so that no neighbour bleeds into it. */
export const BORDER = 1;

/** Half a MiB: a much larger block comes fresh from the system, and takes ten times as long to send. */
const MOST_PIXELS = 2 ** 17;

/** Rows of a picture over its whole width, border included. Whoever takes it discards its pixels. */
export interface Strip<Pixels = Pen["canvas"] | Photo> {
  y: number;
  pixels: Pixels;
  /** With it the painter has done its share. */
  isLast?: boolean;
  /** Of larger pixels only the upper left part is meant. */
  part?: { readonly width: number; readonly height: number };
}

/** Which of how many painters one is: they take the strips by turns. */
export type Share = readonly [at: number, of: number];

/**
 * Paints a picture of so many pixels, strip by strip from top to bottom. One canvas for all of a large
 * picture would be such fresh memory too, and cost more than the painting. The next strip may be
 * painted on the same canvas: take the pixels of each before the next.
 */
export function* paintStrips(
  width: number,
  height: number,
  paint: (pen: Pen, area: Box) => void,
  blankPen = newPen,
  [first, step]: Share = [0, 1],
): Generator<Strip<Pen["canvas"]>> {
  const [wide, high] = [width + 2 * BORDER, height + 2 * BORDER];
  const rows = Math.floor(MOST_PIXELS / wide);
  const count = Math.ceil((high - BORDER) / rows); // the lower border repeats the row above it
  for (let at = first; at < count; at += step) {
    const y = at * rows;
    const end = at === count - 1 ? high : y + rows;
    const pen = blankPen(wide, end - y);
    paint(pen, [BORDER, BORDER - y, width, height]);
    pen.putImageData(pen.getImageData(BORDER, 0, 1, end - y), 0, 0);
    pen.putImageData(pen.getImageData(width, 0, 1, end - y), width + BORDER, 0);
    if (y === 0) pen.putImageData(pen.getImageData(0, BORDER, wide, 1), 0, 0);
    if (end === high) pen.putImageData(pen.getImageData(0, height - y, wide, 1), 0, high - 1 - y);
    yield { y, pixels: pen.canvas, isLast: at + step >= count };
  }
}
