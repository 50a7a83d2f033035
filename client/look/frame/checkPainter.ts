/** Holds our painter against the browser's own SVG, so that no art breaks silently. */
import type { Drawing } from "../../../engine";
import { loadImage } from "../../../engine/res/raster";
import { readSvg } from "../../../engine/res/svg/paintSvg";
import { newPen, type Pen } from "../../../engine/res/svg/pen";

/** A drawing is compared at about so many pixels, whatever its proportions. */
const PIXELS = 128 * 128;
/** Of 255, over all pixels. The two smooth their edges a little differently. */
const MOST_MEAN_ERROR = 3;
/** A pixel that is further off than this shows something else; only so large a share may. */
const WRONG = { error: 96, share: 0.005 };

/** The tool's: gives those that no scene of its run has compared. */
declare function claimDrawings(keys: string[]): Promise<string[]>;

const claimed = new Set<string>();
/** It serves every comparison: a new canvas costs more than what is drawn on it. */
let easel: Pen | undefined;

/** Tells the console of every drawing that differs. Each is compared once in a run. */
export async function checkPainter(drawings: Iterable<Drawing>): Promise<void> {
  const byKey = new Map(Array.from(drawings, (drawing) => [drawing.key, drawing]));
  const check = (key: string) =>
    compare(byKey.get(key)!).catch((error: unknown) => console.error(`"${key}": ${String(error)}`));
  const unclaimed = [...byKey.keys()].filter((key) => !claimed.has(key));
  if (unclaimed.length === 0) return;
  for (const key of unclaimed) claimed.add(key);
  await Promise.all((await claimDrawings(unclaimed)).map(check));
}

async function compare(drawing: Drawing): Promise<void> {
  const [, , wide, high] = drawing.box;
  const scale = Math.sqrt(PIXELS / (wide * high));
  const [width, height] = [wide, high].map((side) => Math.ceil(side * scale));
  const text = await drawing.svg();
  // First: once the page has read a text in an SVG, its canvases set that text a little differently.
  const ours = pixelsOf(width, height, (pen) => readSvg(text)(pen, [0, 0, width, height]));
  // Left to itself, the browser moves each letter to a whole pixel.
  const stretched = text
    .replace(/^(<svg [^>]*?) ?preserveAspectRatio="[^"]*"/, "$1")
    .replace("<svg ", '<svg preserveAspectRatio="none" text-rendering="geometricPrecision" ');
  const image = await loadImage(`data:image/svg+xml,${encodeURIComponent(stretched)}`);
  const theirs = pixelsOf(width, height, (pen) => pen.drawImage(image, 0, 0, width, height));
  const { mean, share } = differenceOf(ours, theirs);
  if (mean > MOST_MEAN_ERROR || share > WRONG.share) {
    const figures = `mean error ${mean.toFixed(2)}, ${(share * 100).toFixed(1)}% of it wrong`;
    throw new Error(`the painter and the browser paint it differently (${figures})`);
  }
}

function pixelsOf(width: number, height: number, paint: (pen: Pen) => void): Uint8ClampedArray {
  easel ??= newPen(width, height);
  Object.assign(easel.canvas, { width, height });
  paint(easel);
  return easel.getImageData(0, 0, width, height).data;
}

/**
 * An error is a pixel's greatest difference in a channel, a colour counting as much as it covers.
 * Gives their mean, and the share of pixels that show something else.
 */
function differenceOf(a: Uint8ClampedArray, b: Uint8ClampedArray): { mean: number; share: number } {
  let [sum, wrong] = [0, 0];
  for (let alpha = 3; alpha < a.length; alpha += 4) {
    let error = Math.abs(a[alpha] - b[alpha]) * 255;
    for (let at = alpha - 3; at < alpha; at++)
      error = Math.max(error, Math.abs(a[at] * a[alpha] - b[at] * b[alpha]));
    sum += error;
    if (error > WRONG.error * 255) wrong++;
  }
  const pixels = a.length / 4;
  return { mean: sum / 255 / pixels, share: wrong / pixels };
}
