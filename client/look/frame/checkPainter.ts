/** Holds our painter against the browser's own SVG, so that no art breaks silently. */
import type { Drawing } from "../../../engine";
import { loadImage } from "../../../engine/res/raster";
import { readSvg } from "../../../engine/res/svg/paintSvg";
import { newPen, type Pen } from "../../../engine/res/svg/pen";

/** A drawing is compared at about so many pixels, whatever its proportions. */
const PIXELS = 128 * 128;
/** Of 255, over all pixels. The two smooth their edges a little differently, most so in close lettering. */
const MOST_MEAN_ERROR = 4;
/** A pixel that is further off than this shows something else; only so large a share may. */
const WRONG = { error: 96, share: 0.005 };

/** So many stand on one sheet. */
const MOST_A_SHEET = 40;

/** A drawing as our painter has painted it. */
interface Sample {
  drawing: Drawing;
  text: string;
  width: number;
  height: number;
  ours: Uint8ClampedArray;
}

/** The tool's: gives those that no scene of its run has compared. */
declare function claimDrawings(keys: string[]): Promise<string[]>;

const claimed = new Set<string>();
/** It serves every comparison: a new canvas costs more than what is drawn on it. */
let easel: Pen | undefined;

/** Tells the console of every drawing that differs. Each is compared once in a run. */
export async function checkPainter(drawings: Iterable<Drawing>): Promise<void> {
  const byKey = new Map(Array.from(drawings, (drawing) => [drawing.key, drawing]));
  const unclaimed = [...byKey.keys()].filter((key) => !claimed.has(key));
  if (unclaimed.length === 0) return;
  for (const key of unclaimed) claimed.add(key);
  const due = (await claimDrawings(unclaimed)).map((key) => byKey.get(key)!);
  const painted = await Promise.all(
    due.map((drawing) => paintOurs(drawing).catch(complain(drawing))),
  );
  const samples = painted.filter((sample) => sample !== undefined);
  for (let at = 0; at < samples.length; at += MOST_A_SHEET)
    await compare(samples.slice(at, at + MOST_A_SHEET));
}

/** What differs on a sheet of them all is looked at by itself: that has the last word. */
async function compare(samples: readonly Sample[]): Promise<void> {
  const differing = await differingOnSheet(samples).catch(() => samples);
  await Promise.all(differing.map((one) => compareAlone(one).catch(complain(one.drawing))));
}

const complain =
  ({ key }: Drawing) =>
  (error: unknown) =>
    console.error(`"${key}": ${String(error)}`);

/** Ahead of any of the browser's: once the page has read a text in an SVG, its canvases set that text a little differently. */
async function paintOurs(drawing: Drawing): Promise<Sample> {
  const [, , wide, high] = drawing.box;
  const scale = Math.sqrt(PIXELS / (wide * high));
  const [width, height] = [wide, high].map((side) => Math.ceil(side * scale));
  const text = await drawing.svg();
  const paint = readSvg(text);
  const ours = pixelsOf(width, height, (pen) => paint(pen, [0, 0, width, height]));
  return { drawing, text, width, height, ours };
}

/** For each image the browser opens a document, which costs more than most drawings. */
async function differingOnSheet(samples: readonly Sample[]): Promise<readonly Sample[]> {
  let high = 0;
  const tops = samples.map(({ height }) => (high += height) - height);
  const wide = Math.max(...samples.map(({ width }) => width));
  const parts = samples.map(({ text, width, height }, at) =>
    stretched(text, { x: 0, y: tops[at], width, height }),
  );
  const size = `width="${wide}" height="${high}"`;
  const image = await loadSvg(
    `<svg xmlns="http://www.w3.org/2000/svg" ${size}>${parts.join("")}</svg>`,
  );
  const sheet = clearEasel(wide, high);
  sheet.drawImage(image, 0, 0);
  return samples.filter(({ ours, width, height }, at) =>
    isWrong(differenceOf(ours, sheet.getImageData(0, tops[at], width, height).data)),
  );
}

async function compareAlone({ text, width, height, ours }: Sample): Promise<void> {
  const image = await loadSvg(stretched(text));
  const theirs = pixelsOf(width, height, (pen) => pen.drawImage(image, 0, 0, width, height));
  const difference = differenceOf(ours, theirs);
  if (isWrong(difference)) {
    const { mean, share } = difference;
    const figures = `mean error ${mean.toFixed(2)}, ${(share * 100).toFixed(1)}% of it wrong`;
    throw new Error(`the painter and the browser paint it differently (${figures})`);
  }
}

/** It fills its place, whatever its proportions. Left to itself, the browser moves each letter to a whole pixel. */
function stretched(text: string, place: Record<string, number> = {}): string {
  const attributes = {
    ...place,
    preserveAspectRatio: "none",
    "text-rendering": "geometricPrecision",
  };
  return text.replace(/^<svg [^>]*>/, (tag) =>
    Object.entries(attributes).reduce(
      (changed, [name, value]) =>
        changed
          .replace(new RegExp(` ${name}="[^"]*"`), "")
          .replace("<svg", `<svg ${name}="${value}"`),
      tag,
    ),
  );
}

const loadSvg = (text: string) => loadImage(`data:image/svg+xml,${encodeURIComponent(text)}`);

const isWrong = ({ mean, share }: { mean: number; share: number }) =>
  mean > MOST_MEAN_ERROR || share > WRONG.share;

function pixelsOf(width: number, height: number, paint: (pen: Pen) => void): Uint8ClampedArray {
  const pen = clearEasel(width, height);
  paint(pen);
  return pen.getImageData(0, 0, width, height).data;
}

function clearEasel(width: number, height: number): Pen {
  easel ??= newPen(width, height);
  Object.assign(easel.canvas, { width, height });
  return easel;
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
