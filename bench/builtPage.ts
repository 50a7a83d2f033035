/** The production build, served from memory beside a local game server. */
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { extname } from "node:path";
import { gzipSync } from "node:zlib";
import type { Page } from "playwright-core";
import { build, type Rolldown } from "vite";
import { createGameServer } from "../server";
import { serveHttp, serveSockets } from "../server/network";
import { publicFiles } from "../tools/dataFiles";
import { pageConfig } from "../tools/pageConfig";

const PATIENCE_MS = 120_000; // drawing in software on a busy machine is slow
const TYPES: Record<string, string | undefined> = {
  ".js": "text/javascript",
  ".html": "text/html",
};

export async function serveBuiltPage() {
  const config = pageConfig();
  const built = await build({
    ...config,
    logLevel: "error",
    build: { ...config.build, write: false },
  });
  const { output } = built as Rolldown.RolldownOutput;
  const files = new Map<string, string | Uint8Array>([
    ...publicFiles(),
    ...output.map(
      (file) => [file.fileName, file.type === "chunk" ? file.code : file.source] as const,
    ),
  ]);

  const game = createGameServer();
  const web = createServer((request, response) => {
    const path = decodeURI(new URL(request.url ?? "/", "http://page").pathname).slice(1);
    const file = files.get(path);
    if (file === undefined) return serveHttp(game, request, response);
    response.setHeader("Content-Type", TYPES[extname(path)] ?? "application/json");
    response.setHeader("Cache-Control", "max-age=3600");
    response.end(file);
  });
  const stopSockets = serveSockets(game, web);
  await new Promise<void>((resolve) => web.listen(0, "127.0.0.1", resolve));

  return {
    game,
    address: `http://127.0.0.1:${(web.address() as AddressInfo).port}/index.html`,
    /** The scripts that the page has asked for so far: when, and their compressed size. */
    async scriptsOf(page: Page) {
      const fetched = await page.evaluate(() =>
        performance
          .getEntriesByType("resource")
          .map(({ name, startTime }) => ({ name, startTime })),
      );
      return fetched
        .map(({ name, startTime }) => ({ path: new URL(name).pathname.slice(1), startTime }))
        .filter(({ path }) => path.endsWith(".js"))
        .map((script) => ({ ...script, kB: gzipSync(files.get(script.path)!).length / 1000 }));
    },
    close(): void {
      stopSockets();
      web.close();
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
