/** The script of the production build that a browser fetches before the login screen is usable. */
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { gzipSync } from "node:zlib";
import { build, type Rolldown } from "vite";
import { createGameServer } from "../server";
import { serveHttp } from "../server/network";
import { openBrowser } from "../tools/look/browser";
import { pageConfig } from "../tools/pageConfig";
import { report } from "./report";

const MOST_KB = 300;
const PATIENCE_MS = 120_000; // drawing in software on a busy machine is slow

const config = pageConfig();
const built = await build({
  ...config,
  logLevel: "error",
  build: { ...config.build, write: false },
});
const files = new Map(
  (built as Rolldown.RolldownOutput).output.map((file) => [
    `/${file.fileName}`,
    file.type === "chunk" ? file.code : file.source,
  ]),
);

const game = createGameServer();
const web = createServer((request, response) => {
  const { pathname } = new URL(request.url ?? "/", "http://page");
  const file = files.get(decodeURI(pathname));
  if (file === undefined) return serveHttp(game, request, response);
  response.setHeader("Content-Type", pathname.endsWith(".js") ? "text/javascript" : "text/html");
  response.end(file);
});
await new Promise<void>((resolve) => web.listen(0, "127.0.0.1", resolve));

const browser = await openBrowser();
try {
  const page = await browser.newPage({ viewport: { width: 360, height: 720 } });
  page.setDefaultTimeout(PATIENCE_MS);
  // Notes the moment at which the loading page goes, by the page's own clock.
  await page.addInitScript(`
    const remove = Element.prototype.remove;
    Element.prototype.remove = function () {
      if (this.id === "zvgame-loading-page-lay") window.usableAt = performance.now();
      remove.call(this);
    };`);
  await page.goto(`http://127.0.0.1:${(web.address() as AddressInfo).port}/index.html`);
  const usableAt = await (await page.waitForFunction("window.usableAt")).jsonValue();
  await page.waitForLoadState("networkidle");
  await page.waitForTimeout(2000);
  const fetched = await page.evaluate(() =>
    performance.getEntriesByType("resource").map(({ name, startTime }) => ({ name, startTime })),
  );

  const scripts = fetched
    .map(({ name, startTime }) => ({ path: new URL(name).pathname, startTime }))
    .filter(({ path }) => path.endsWith(".js"))
    .map((script) => ({ ...script, kB: gzipSync(files.get(script.path)!).length / 1000 }));
  const sum = (list: typeof scripts) => list.reduce((total, { kB }) => total + kB, 0);
  const early = scripts.filter(({ startTime }) => startTime < Number(usableAt));
  report("script asked for until the login screen is usable", sum(early), "kB gzipped", MOST_KB);
  for (const { path, kB } of early.sort((a, b) => b.kB - a.kB).slice(0, 4))
    report(`  ${path}`, kB, "kB");
  report("with what follows unasked: hero, dog, records", sum(scripts), "kB gzipped");
} finally {
  await browser.close();
  web.close();
}
