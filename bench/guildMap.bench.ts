/** A frame while a finger drags the guild's map: the production build on a slowed phone. */
import type { GuildMapFigures } from "../client/look/frame/guildMapFigures";
import type { Frame } from "../client/look/frame/worldFigures";
import { setUpPlayer } from "../server/features/development";
import { openBrowser } from "../tools/look/browser";
import { serveBuiltPage, watchLoadingPage } from "./builtPage";
import { median, report } from "./report";
import { newPhone } from "./slowPhone";
import { openLogin, rememberAccount, walkIn } from "./walkIn";

const FIGURES = "look/frame/guildMapFigures";
const ACCOUNT = "bench";
const MOST_DRAW_CALLS = 30;
const MOST_TIMES_TENTH = 1.5;

const site = await serveBuiltPage([`${FIGURES}.ts`]);
const browser = await openBrowser();
try {
  const page = await newPhone(browser);
  page.on("pageerror", (error) => console.error(error));
  await watchLoadingPage(page);
  setUpPlayer(site.game, { account: ACCOUNT, sample: "seasoned", inGuild: true });
  await rememberAccount(page, ACCOUNT);
  await openLogin(page, site.address);
  await walkIn(page);
  await page.waitForTimeout(4000); // the art of figures comes three seconds after entering
  const { full, tenth } = await page.evaluate<GuildMapFigures>(
    `import("/${FIGURES}.js").then((file) => file.measure())`,
  );
  // The median tells what a usual frame costs, whatever a few slow ones take.
  const ms = (frames: Frame[]) => median(frames.map((frame) => frame.ms));
  // The sum shows what the median hides: nine frames of 2 ms and one of 50 have a median of 2, but
  // a sum of 68.
  const sum = (frames: Frame[]) => frames.reduce((total, frame) => total + frame.ms, 0);
  // The worst frame counts here, not the usual one. There must be at least one frame, since the
  // maximum of nothing is -Infinity.
  const calls = (frames: Frame[]) => Math.max(...frames.map((frame) => frame.drawCalls));
  report("draw calls while panning the full map, at most", calls(full), "", MOST_DRAW_CALLS);
  report("  a map with a tenth of it", calls(tenth), "");
  report("script of a frame while panning", ms(full), `ms, over ${full.length} frames`);
  // Both maps are dragged on the same machine, so its speed mostly cancels out: 3 ms against 2 is
  // 1.5 times, on a fast one as on a slow one.
  report("  against a map with a tenth of it", ms(full) / ms(tenth), "times", MOST_TIMES_TENTH);
  // Sums can be compared only if both maps were measured over equally many frames.
  report("  all frames together", sum(full) / sum(tenth), "times", MOST_TIMES_TENTH);
} finally {
  await browser.close();
  await site.close();
}
