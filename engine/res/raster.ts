import type { Still } from "./drawing";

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

/** The pixels of a picture at a size, with the border around them. */
export async function rasterise(
  picture: Still,
  width: number,
  height: number,
): Promise<HTMLCanvasElement> {
  const image = "svg" in picture ? await loadImage(addressOf(picture.svg())) : picture.image;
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
