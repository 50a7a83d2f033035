/** The production build in a browser: what it fetches, and when it can be used. */
import { gzipSync } from "node:zlib";
import type { Page } from "playwright-core";
import { serveBuilt } from "../tools/serveBuilt";

const PATIENCE_MS = 120_000; // drawing in software on a busy machine is slow

export async function serveBuiltPage(extras: readonly string[] = []) {
  const { files, ...site } = await serveBuilt(extras);
  return {
    ...site,
    files,
    address: `${site.address}index.html`,
    /** The scripts that the page has fetched so far: when first, and their compressed size. */
    async scriptsOf(page: Page) {
      const fetched = await page.evaluate(() =>
        performance
          .getEntriesByType("resource")
          .map(({ name, startTime }) => ({ name, startTime })),
      );
      // A second worker has its script from the browser's cache.
      const first = fetched.filter(
        ({ name }, i) => fetched.findIndex((other) => other.name === name) === i,
      );
      return first
        .map(({ name, startTime }) => ({ path: new URL(name).pathname.slice(1), startTime }))
        .filter(({ path }) => path.endsWith(".js"))
        .map((script) => ({ ...script, kB: gzipSync(files.get(script.path)!).length / 1000 }));
    },
  };
}

/** Makes the page note, as `window.usableAt` and by its own clock, when the loading page goes. */
export async function watchLoadingPage(page: Page): Promise<void> {
  page.setDefaultTimeout(PATIENCE_MS);
  await page.addInitScript(`
    performance.setResourceTimingBufferSize(1000);
    const remove = Element.prototype.remove;
    Element.prototype.remove = function () {
      if (this.id === "zvgame-loading-page-lay") window.usableAt = performance.now();
      remove.call(this);
    };`);
}

export const sumKB = (scripts: readonly { kB: number }[]): number =>
  scripts.reduce((total, { kB }) => total + kB, 0);
