import { createCanvas, loadImage } from "@napi-rs/canvas";
import type { Browser, Page } from "playwright-core";

const UNITS_PER_CSS_PIXEL = 3;
const PATIENCE_MS = 180_000; // drawing in software on a busy machine is slow

/** A screen in design units, and the pixels of its picture for one unit. */
export interface Screen {
  width: number;
  height: number;
  scale: number;
}

/**
 * Does the work on a phone of its own. Gives the picture of how it ended, and what went wrong on
 * the way: a failure of the work, every error in the console, a picture with nothing on it.
 */
export async function watchPage(
  browser: Browser,
  { width, height, scale }: Screen,
  work: (page: Page) => Promise<unknown>,
): Promise<{ shot?: Buffer; faults: Set<string> }> {
  const page = await browser.newPage({
    viewport: {
      width: Math.round(width / UNITS_PER_CSS_PIXEL),
      height: Math.round(height / UNITS_PER_CSS_PIXEL),
    },
    deviceScaleFactor: UNITS_PER_CSS_PIXEL * scale,
    hasTouch: true,
  });
  const faults = new Set<string>();
  const note = (error: unknown) => void faults.add(String(error));
  page.on("pageerror", (error) => note(error.stack ?? error));
  page.on("console", (line) => {
    if (line.type() === "error") note(`${line.text()} (${line.location().url})`);
  });
  // Closing the page ends whatever still waits on it.
  page.setDefaultTimeout(0);
  const watchdog = setTimeout(() => void page.close(), PATIENCE_MS);
  await work(page).catch(note);
  const shot = await page.screenshot().catch(note);
  if (shot && (await isBlank(shot))) note("the picture is of one colour");
  clearTimeout(watchdog);
  await page.close();
  return { shot, faults };
}

async function isBlank(shot: Buffer): Promise<boolean> {
  const picture = await loadImage(shot);
  const pen = createCanvas(picture.width, picture.height).getContext("2d");
  pen.drawImage(picture, 0, 0);
  const pixels = new Uint32Array(pen.getImageData(0, 0, picture.width, picture.height).data.buffer);
  return pixels.every((pixel) => pixel === pixels[0]);
}
