import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { openBrowser } from "./browser";

/** The picture of a page that Chromium makes of this text; `scale` is 1 where a unit is a pixel. */
export async function photographPage(
  html: string,
  width: number,
  height: number,
  scale = 1,
): Promise<Buffer> {
  const folder = mkdtempSync(join(tmpdir(), "tanbao-"));
  // Only a page from a file may show others.
  const file = join(folder, "page.html");
  writeFileSync(file, html);
  const browser = await openBrowser();
  const page = await browser.newPage({ viewport: { width, height }, deviceScaleFactor: scale });
  await page.goto(pathToFileURL(file).href);
  const picture = await page.screenshot({ timeout: 0 });
  await browser.close();
  rmSync(folder, { recursive: true });
  return picture;
}
