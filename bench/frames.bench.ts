/**
 * What a frame costs at rest, on the production build: how often each pixel is painted, and how many
 * frames are painted that equal the one before. ONLY=main,bag chooses among client/look/openings.ts.
 */
import type { WindowFrames } from "../client/look/frame/frameFigures";
import { SEASONED_GUEST } from "../client/look/seasonedGuest";
import { setUpPlayer } from "../server/features/development";
import { openBrowser } from "../tools/look/browser";
import { serveBuiltPage, watchLoadingPage } from "./builtPage";
import { countLayers } from "./countLayers";
import { extent, isShort, report } from "./report";
import { openLogin, rememberAccount, walkIn } from "./walkIn";

const FIGURES = "look/frame/frameFigures";
const ACCOUNT = "watcher";
const ONLY = process.env.ONLY?.split(",") ?? (isShort ? ["main", "bag"] : undefined);
const FRAMES = extent("FRAMES", 40, 4);
const MOST_LAYERS = 4;

const site = await serveBuiltPage([`${FIGURES}.ts`]);
const browser = await openBrowser();
try {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  page.on("pageerror", (error) => console.error(error));
  await watchLoadingPage(page);
  await countLayers(page);
  setUpPlayer(site.game, { ...SEASONED_GUEST, account: ACCOUNT });
  await rememberAccount(page, ACCOUNT);
  await openLogin(page, site.address);
  await walkIn(page);
  await page.waitForTimeout(4000); // the art of figures comes three seconds after entering
  const figures = await page.evaluate<WindowFrames[]>(
    `import("/${FIGURES}.js").then((file) => file.measure(${FRAMES}, ${JSON.stringify(ONLY)}))`,
  );
  for (const { name, frames, painted, equal, missed, layers } of figures) {
    const isWindow = name !== "main";
    report(`${name}, layers a pixel`, layers, "", isWindow ? MOST_LAYERS : undefined);
    report(`  of ${frames} frames painted`, painted, "");
    report("  painted like the one before", equal, "", 0);
    report("  left out, though they differ", missed, "", 0);
  }
} finally {
  await browser.close();
  await site.close();
}
