/**
 * Six against six on the production build: draw calls, and the script of a frame against that of the
 * main screen. Neither depends on how busy the machine is; `phone` has the times on a slow phone.
 */
import type { FightCosts, FrameCost } from "../client/look/frame/fightMeter";
import { setUpPlayer } from "../server/features/development";
import { openBrowser } from "../tools/look/browser";
import { serveBuiltPage, watchLoadingPage } from "./builtPage";
import { median, report } from "./report";
import { newPhone } from "./slowPhone";
import { openLogin, rememberAccount, walkIn } from "./walkIn";

const METER = "look/frame/fightMeter";
const ACCOUNT = "fighter";
const FULL_SPEED = 1;
/** A text that only the playback has. */
const PLAYBACK_MARK = "中的Launch事件";

const site = await serveBuiltPage([`${METER}.ts`]);
const browser = await openBrowser();
try {
  const page = await newPhone(browser, FULL_SPEED);
  page.on("pageerror", (error) => console.error(error));
  await watchLoadingPage(page);
  setUpPlayer(site.game, { account: ACCOUNT, sample: "seasoned", lingbao: [5001, 5004, 5006] });
  await rememberAccount(page, ACCOUNT);
  await openLogin(page, site.address, 0);
  await walkIn(page);

  const isPlayback = (path: string) => Buffer.from(site.files.get(path)!).includes(PLAYBACK_MARK);
  const drawnAt = await page.evaluate<number>(
    `performance.getEntriesByName("start:drawn")[0].startTime`,
  );
  const early = (await site.scriptsOf(page)).filter(
    ({ path, startTime }) => startTime < drawnAt && isPlayback(path),
  );
  report("scripts of the playback before the main screen", early.length, "", 0);

  const { idle, fight, turns } = await page.evaluate<FightCosts>(
    `import("/${METER}.js").then((file) => file.meterFight())`,
  );
  const script = (frames: FrameCost[]) => median(frames.map(({ ms }) => ms));
  const calls = fight.map(({ drawCalls }) => drawCalls);
  report(`draw calls in ${fight.length} frames of ${turns} turns, usually`, median(calls), "");
  report("  at most", Math.max(...calls), "", 20);
  report("script of a frame, idle main screen", script(idle), "ms");
  report("  in the fight", script(fight), "ms");
  report("  against the main screen", script(fight) / script(idle), "times", 4);
  report("longest frame of the fight", Math.max(...fight.map(({ ms }) => ms)), "ms");
} finally {
  await browser.close();
  await site.close();
}
