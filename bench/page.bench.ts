/** The script of the production build that a browser fetches before the login screen is usable. */
import { openBrowser } from "../tools/look/browser";
import { serveBuiltPage, sumKB, watchLoadingPage } from "./builtPage";
import { report } from "./report";

const MOST_KB = 300;

const site = await serveBuiltPage();
const browser = await openBrowser();
try {
  const page = await browser.newPage({ viewport: { width: 360, height: 720 } });
  // Before goto, so that loading is watched from its start.
  await watchLoadingPage(page);
  await page.goto(site.address);
  // Waits until the page has set a truthy value, then fetches it through the handle.
  const usableAt = await (await page.waitForFunction("window.usableAt")).jsonValue();
  await page.waitForLoadState("networkidle");
  // Leaves time for scripts asked for later, which count in the total only.
  await page.waitForTimeout(2000);

  const scripts = await site.scriptsOf(page);
  // The start of a request decides: one begun before that moment counts even if it ended after it.
  const early = scripts.filter(({ startTime }) => startTime < Number(usableAt));
  report("script asked for until the login screen is usable", sumKB(early), "kB gzipped", MOST_KB);
  for (const { path, kB } of early.sort((a, b) => b.kB - a.kB).slice(0, 4))
    report(`  ${path}`, kB, "kB");
  report("with what follows unasked: hero, dog, the game", sumKB(scripts), "kB gzipped");
} finally {
  await browser.close();
  await site.close();
}
