import type { Still } from "./drawing";
import { inTurn } from "./turns";

/** The outermost pixels stand once more around a picture, so that no neighbour bleeds into it. */
export const BORDER = 1;

/** Without a page a picture has its size and no pixels. */
export const canRasterise = (): boolean => typeof Image !== "undefined";

export async function loadImage(url: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.crossOrigin = "anonymous";
  await new Promise((resolve, reject) => {
    image.onload = resolve;
    image.onerror = () => reject(new Error("not a picture"));
    image.src = url;
  });
  return image;
}

/** The pixels of a picture at a size; nothing if nobody wants them any more when its turn comes. */
export async function rasterise(
  picture: Still,
  width: number,
  height: number,
  isWanted: () => boolean,
): Promise<HTMLCanvasElement | undefined> {
  const image = await ("svg" in picture
    ? inTurn("last", () => (isWanted() ? loadImage(addressOf(picture.svg())) : undefined))
    : picture.image);
  if (!image) return undefined;
  // What is half made goes first: pictures appear one by one, not all at the end.
  return inTurn("first", () => (isWanted() ? bordered(picture, image, width, height) : undefined));
}

function bordered(
  picture: Still,
  image: CanvasImageSource,
  width: number,
  height: number,
): HTMLCanvasElement {
  const canvas = document.createElement("canvas");
  canvas.width = width + 2 * BORDER;
  canvas.height = height + 2 * BORDER;
  // In software: a canvas on the graphics card costs more to set up than a picture to draw.
  const pen = canvas.getContext("2d", { willReadFrequently: true })!;
  if ("crop" in picture) pen.drawImage(image, ...picture.crop, BORDER, BORDER, width, height);
  else pen.drawImage(image, BORDER, BORDER, width, height);
  pen.putImageData(pen.getImageData(BORDER, 0, 1, canvas.height), 0, 0);
  pen.putImageData(pen.getImageData(width, 0, 1, canvas.height), width + BORDER, 0);
  pen.putImageData(pen.getImageData(0, BORDER, canvas.width, 1), 0, 0);
  pen.putImageData(pen.getImageData(0, height, canvas.width, 1), 0, height + BORDER);
  return canvas;
}

/** Whole pixels never have quite the proportions of the box: the drawing must fill them anyway. */
const addressOf = (svg: string): string =>
  "data:image/svg+xml;charset=utf-8," +
  encodeURIComponent(svg.replace("<svg ", '<svg preserveAspectRatio="none" '));
