/**
 * How long screens take until they are whole on a slowed phone, on the production build: entering
 * the game, and every line of client/look/openings.ts. ONLY=reward,fight chooses; ROUNDS=1 is quick;
 * COLD=1 leaves the main screen no time to paint ahead.
 */
import type { Timing } from "../client/look/frame/stopwatch";
import { SEASONED_GUEST } from "../client/look/seasonedGuest";
import { SECONDS_PER_WEEK, timeOfDay, weekStart } from "../client/src/utils/calendar";
import { setUpPlayer } from "../server/features/development";
import { openBrowser } from "../tools/look/browser";
import { serveBuiltPage, watchLoadingPage } from "./builtPage";
import { extent, isShort, median, report } from "./report";
import { newPhone, slowWorker } from "./slowPhone";
import { openLogin, rememberAccount, walkIn } from "./walkIn";

const STOPWATCH = "look/frame/stopwatch";
const ROUNDS = extent("ROUNDS", 3, 1);
const ONLY = process.env.ONLY?.split(",");
const IS_COLD = isShort || !!process.env.COLD;
/** The tables are read meanwhile. */
const READING_MS = 6000;
const MOST_MS: Record<Timing["kind"], number> = { window: 600, scene: 1200, entering: 1800 };
const MOST_TASK_MS = 120;
const MOST_MIB = 100;

const site = await serveBuiltPage([`${STOPWATCH}.ts`]);
const { game } = site;
// The guilds' competition rests on Sundays.
game.moveClock(weekStart(game.now) + SECONDS_PER_WEEK + timeOfDay(9) - game.now);
slowWorker(site.files);
const browser = await openBrowser();
const timings: Timing[] = [];
try {
  const page = await newPhone(browser);
  page.on("pageerror", (error) => console.error(error));
  await watchLoadingPage(page);
  await openLogin(page, site.address, READING_MS); // warms the files
  for (let round = 0; round < ROUNDS; round++) {
    const account = `bench${round}`;
    setUpPlayer(game, { ...SEASONED_GUEST, account });
    await rememberAccount(page, account);
    await openLogin(page, site.address, READING_MS);
    await walkIn(page);
    const call = `import("/${STOPWATCH}.js").then((file) => file.timeAll(${JSON.stringify(ONLY)}, ${IS_COLD}))`;
    timings.push(...(await page.evaluate<Timing[]>(call)));
  }
} finally {
  await browser.close();
  await site.close();
}

for (const name of new Set(timings.map((timing) => timing.name))) {
  const rounds = timings.filter((timing) => timing.name === name);
  const of = (figure: (timing: Timing) => number) => median(rounds.map(figure));
  const beside = (figure: number) => `ms; ${Math.round(figure)} with every picture at hand`;
  const [ms, taskMs] = [of(({ first }) => first.ms), of(({ first }) => first.taskMs)];
  report(`${name}, until whole`, ms, beside(of(({ again }) => again.ms)), MOST_MS[rounds[0].kind]);
  report("  longest task", taskMs, beside(of(({ again }) => again.taskMs)), MOST_TASK_MS);
  report("  textures", of(({ first }) => first.bytes) / 2 ** 20, "MiB", MOST_MIB);
}
