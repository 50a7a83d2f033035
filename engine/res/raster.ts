import { inTurn, type Rank } from "../host/turns";
import { isOrnament, type Still } from "./drawing";
import { paintStrips } from "./strips";
import { Studio, type Taker } from "./studio";

/** So that one great backdrop does not hold up a window's icons. */
const MOST_STUDIOS = 2;
/** From so many pixels on they share a picture: a window waits for its backdrop longest. */
const LEAST_SHARED_PIXELS = 2 ** 19;
/** With fewer, a second painter would only take the page's time. */
const CORES_FOR_TWO = 4;

const studios: Studio[] = [];

/** Without a page a picture has its size and no pixels. */
export const canRasterise = (): boolean => typeof Image !== "undefined";

/** A worker takes a while to start: whoever will need pictures says so early. */
export function openStudios(): void {
  const count = navigator.hardwareConcurrency < CORES_FOR_TWO ? 1 : MOST_STUDIOS;
  while (studios.length < count) studios.push(new Studio());
}

function studiosFor(pixels: number): readonly Studio[] {
  openStudios();
  if (pixels >= LEAST_SHARED_PIXELS) return studios;
  return [studios.reduce((best, other) => (other.load < best.load ? other : best))];
}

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

/** Gives the pixels of a picture at a size; none if nobody wants them any more when its turn comes. */
export function rasterise(
  picture: Still,
  width: number,
  height: number,
  signal: AbortSignal,
  take: Taker,
  rank: Rank = isOrnament(picture) ? "last" : "next",
): Promise<void> {
  // The painters work beside the page: they need not wait until it has finished the rest of a window.
  return inTurn<void>("svg" in picture && rank === "next" ? "first" : rank, async () => {
    if (signal.aborted) return;
    if ("svg" in picture) {
      const svg = await picture.svg();
      const painters = studiosFor(width * height);
      const orders = painters.map((studio, at) =>
        studio.paint({ svg, width, height, rank, share: [at, painters.length] }, signal, take),
      );
      return void (await Promise.all(orders));
    }
    const { image, crop } = picture;
    const copy = paintStrips(width, height, (pen, area) => pen.drawImage(image, ...crop, ...area));
    for (const strip of copy) take(strip);
  });
}
