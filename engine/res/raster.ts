import { inTurn } from "../host/turns";
import { isOrnament, type Still } from "./drawing";
import { paintStrips, type Strip } from "./strips";
import { Studio } from "./studio";

let studio: Studio | undefined;

/** Without a page a picture has its size and no pixels. */
export const canRasterise = (): boolean => typeof Image !== "undefined";

/** A worker takes a while to start: whoever will need pictures says so early. */
export const openStudio = (): Studio => (studio ??= new Studio());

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

/** The pixels of a picture at a size; none if nobody wants them any more when its turn comes. */
export function rasterise(
  picture: Still,
  width: number,
  height: number,
  signal: AbortSignal,
): Promise<Strip[]> {
  const rank = isOrnament(picture) ? "last" : "next";
  return inTurn<Strip[]>(rank, () => {
    if (signal.aborted) return [];
    if ("svg" in picture)
      return openStudio().paint({ svg: picture.svg(), width, height, rank }, signal);
    const { image, crop } = picture;
    return paintStrips(width, height, (pen, area) => pen.drawImage(image, ...crop, ...area));
  });
}
