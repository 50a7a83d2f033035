export type Pen = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

/** In software: a canvas on the graphics card costs more to set up than a picture to draw. */
const IN_SOFTWARE = { willReadFrequently: true };

/** The pen of a new canvas, on a page or in a worker. */
export function newPen(width: number, height: number): Pen {
  const canvas = globalThis.document ? document.createElement("canvas") : new OffscreenCanvas(1, 1);
  const pen = Object.assign(canvas, { width, height }).getContext("2d", IN_SOFTWARE) as Pen | null;
  if (!pen) throw new Error(`no canvas of ${width} by ${height} is to be had`);
  return pen;
}

/** Safari counts a canvas against its limit until it is collected, unless it is emptied. */
export function discard(pixels: Pen["canvas"] | ImageBitmap | ImageData): void {
  if ("close" in pixels) pixels.close();
  else if (!("data" in pixels)) pixels.width = 0;
}
