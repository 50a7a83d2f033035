import type { Box } from "./drawing";
import { discard, newPen, type Pen } from "./svg/pen";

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
  /** Of larger pixels only the upper left part is meant. */
  part?: { readonly width: number; readonly height: number };
}

/** Has a picture of so many pixels painted, and cuts it up from top to bottom. */
export function paintStrips(
  width: number,
  height: number,
  paint: (pen: Pen, area: Box) => void,
  blankPen = newPen,
): Strip<Pen["canvas"]>[] {
  const [wide, high] = [width + 2 * BORDER, height + 2 * BORDER];
  const pen = blankPen(wide, high);
  paint(pen, [BORDER, BORDER, width, height]);
  pen.putImageData(pen.getImageData(BORDER, 0, 1, high), 0, 0);
  pen.putImageData(pen.getImageData(width, 0, 1, high), width + BORDER, 0);
  pen.putImageData(pen.getImageData(0, BORDER, wide, 1), 0, 0);
  pen.putImageData(pen.getImageData(0, height, wide, 1), 0, height + BORDER);

  const rows = Math.floor(MOST_PIXELS / wide);
  if (high <= rows) return [{ y: 0, pixels: pen.canvas }];
  const strips = [];
  for (let y = 0; y < high; y += rows) {
    const strip = newPen(wide, Math.min(rows, high - y));
    strip.drawImage(pen.canvas, 0, -y);
    strips.push({ y, pixels: strip.canvas });
  }
  discard(pen.canvas);
  return strips;
}
