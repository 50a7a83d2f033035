/** A frame while the hero walks, and a room's joining: the production build on a slowed phone. */
import type { Frame, WorldFigures } from "../client/look/frame/worldFigures";
import { setUpPlayer } from "../server/features/development";
import { openBrowser } from "../tools/look/browser";
import { serveBuiltPage, watchLoadingPage } from "./builtPage";
import { median, report } from "./report";
import { newPhone } from "./slowPhone";
import { openLogin, rememberAccount, walkIn } from "./walkIn";

/**
 * Has no extension because it is used in two forms: the source goes to the build as `.ts`, and the
 * page imports the result as `.js`.
 */
const FIGURES = "look/frame/worldFigures";
const ACCOUNT = "bench";
const MOST_DRAW_CALLS = 20;
/**
 * With 0.5 ms for an idle frame, walking may take 5 ms.
 */
const MOST_TIMES_IDLE = 10;
const MOST_TASK_MS = 120;

const site = await serveBuiltPage([`${FIGURES}.ts`]);
const browser = await openBrowser();
// Whatever fails from here on, the browser and the site are still closed.
try {
  const page = await newPhone(browser);
  page.on("pageerror", (error) => console.error(error));
  await watchLoadingPage(page);
  setUpPlayer(site.game, { account: ACCOUNT, sample: "seasoned" });
  // Playwright runs an init script only in documents loaded after it was added, so this has to
  // come before `openLogin`. The name must be the one that was set up on the server above.
  await rememberAccount(page, ACCOUNT);
  await openLogin(page, site.address);
  await walkIn(page);
  await page.waitForTimeout(4000); // the art of figures comes three seconds after entering
  const { idle, walking, joinMs } = await page.evaluate<WorldFigures>(
    `import("/${FIGURES}.js").then((file) => file.measure())`,
  );
  // The median keeps a single slow frame from deciding the time. Draw calls take the maximum
  // instead, since their limit is meant for the worst frame.
  const ms = (frames: Frame[]) => median(frames.map((frame) => frame.ms));
  const calls = (frames: Frame[]) => Math.max(...frames.map((frame) => frame.drawCalls));
  report("draw calls while walking, at most", calls(walking), "", MOST_DRAW_CALLS);
  report("  of the main screen with hero and dog alone", calls(idle), "");
  report("script of a frame while walking", ms(walking), `ms, over ${walking.length} frames`);
  report("  against that main screen", ms(walking) / ms(idle), "times", MOST_TIMES_IDLE);
  report("longest task of a room's joining", joinMs, "ms", MOST_TASK_MS);
} finally {
  await browser.close();
  await site.close();
}
