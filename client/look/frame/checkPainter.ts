/** Holds our painter against the browser's own SVG, so that no art breaks silently. */
import type { Drawing } from "../../../engine";
import { loadImage } from "../../../engine/res/raster";
import { paintSvg } from "../../../engine/res/svg/paintSvg";
import { newPen, type Pen } from "../../../engine/res/svg/pen";

/** A drawing is compared at about so many pixels, whatever its proportions. */
const PIXELS = 128 * 128;
/** Of 255, over all pixels. The two smooth their edges a little differently. */
const MOST_MEAN_ERROR = 3;
/** A pixel that is further off than this shows something else; only so large a share may. */
const WRONG = { error: 96, share: 0.005 };

/** The tool's: gives those that no scene of its run has compared. */
declare function claimDrawings(keys: string[]): Promise<string[]>;

/** Tells the console of every drawing that differs. Each is compared once in a run. */
export async function checkPainter(drawings: Iterable<Drawing>): Promise<void> {
  const byKey = new Map(Array.from(drawings, (drawing) => [drawing.key, drawing]));
  const check = (key: string) =>
    compare(byKey.get(key)!).catch((error: unknown) => console.error(`"${key}": ${String(error)}`));
  await Promise.all((await claimDrawings([...byKey.keys()])).map(check));
}

async function compare(drawing: Drawing): Promise<void> {
  const [, , wide, high] = drawing.box;
  const scale = Math.sqrt(PIXELS / (wide * high));
  const [width, height] = [wide, high].map((side) => Math.ceil(side * scale));
  const text = await drawing.svg();
  const [ours, theirs] = [newPen(width, height), newPen(width, height)];
  paintSvg(ours, text, [0, 0, width, height]);
  // Left to itself, the browser moves each letter to a whole pixel.
  const stretched = text
    .replace(/^(<svg [^>]*?) ?preserveAspectRatio="[^"]*"/, "$1")
    .replace("<svg ", '<svg preserveAspectRatio="none" text-rendering="geometricPrecision" ');
  const image = await loadImage(`data:image/svg+xml,${encodeURIComponent(stretched)}`);
  theirs.drawImage(image, 0, 0, width, height);

  const errors = errorsBetween(ours, theirs);
  const mean = errors.reduce((sum, error) => sum + error) / errors.length;
  const share = errors.filter((error) => error > WRONG.error).length / errors.length;
  if (mean > MOST_MEAN_ERROR || share > WRONG.share) {
    const figures = `mean error ${mean.toFixed(2)}, ${(share * 100).toFixed(1)}% of it wrong`;
    throw new Error(`the painter and the browser paint it differently (${figures})`);
  }
}

/** For each pixel its greatest difference in a channel, a colour counting as much as it covers. */
function errorsBetween(one: Pen, other: Pen): Float32Array {
  const { width, height } = one.canvas;
  const [a, b] = [one, other].map((pen) => pen.getImageData(0, 0, width, height).data);
  return new Float32Array(width * height).map((_, pixel) => {
    const alpha = pixel * 4 + 3;
    let error = Math.abs(a[alpha] - b[alpha]);
    for (let at = pixel * 4; at < alpha; at++)
      error = Math.max(error, Math.abs(a[at] * a[alpha] - b[at] * b[alpha]) / 255);
    return error;
  });
}
