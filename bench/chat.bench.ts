/** A busy chat, 20 lines a second for ten minutes: the production build on a slowed phone. */
import type { Holdings, Phase } from "../client/look/frame/chatFigures";
import { setUpPlayer } from "../server/features/development";
import { openBrowser } from "../tools/look/browser";
import { serveBuiltPage, watchLoadingPage } from "./builtPage";
import { extent, report } from "./report";
import { newPhone } from "./slowPhone";
import { openLogin, rememberAccount, walkIn } from "./walkIn";

const FIGURES = "look/frame/chatFigures";
const ACCOUNT = "bench";
const MINUTES = extent("MINUTES", 10, 0.2);
const PHASE_SECONDS = extent("SECONDS", 30, 3);
const MOST_TIMES_IDLE = 2;
const MOST_GROWTH = 1.1;

/**
 * The module named here is the one that `call` imports in the page, as `.js`.
 */
const site = await serveBuiltPage([`${FIGURES}.ts`]);
const browser = await openBrowser();
try {
  const page = await newPhone(browser);
  page.on("pageerror", (error) => console.error(error));
  // It adds an init script, which works only on documents loaded afterwards, so it has to come
  // before `openLogin`.
  await watchLoadingPage(page);
  setUpPlayer(site.game, { account: ACCOUNT, sample: "seasoned" });
  await rememberAccount(page, ACCOUNT);
  await openLogin(page, site.address);
  await walkIn(page);
  await page.waitForTimeout(4000); // the art of figures comes three seconds after entering
  const session = await page.context().newCDPSession(page);
  const heapMiB = async () => {
    // Collecting first leaves in `usedSize` what is still held, not what merely waits to be freed.
    await session.send("HeapProfiler.collectGarbage");
    const { usedSize } = await session.send("Runtime.getHeapUsage");
    return usedSize / 2 ** 20;
  };
  // A page evaluates a module once, so all calls meet the same state in it. `what` is pasted in as
  // code.
  const call = <T>(what: string) =>
    page.evaluate<T>(`import("/${FIGURES}.js").then((file) => file.${what})`);
  // The time that the page's thread had: a busy machine changes the clock's, not this one.
  await session.send("Performance.enable", { timeDomain: "threadTicks" });
  const worked = async () => {
    const { metrics } = await session.send("Performance.getMetrics");
    // The metric is a running total in seconds; `frameOf` takes the difference of two readings in
    // milliseconds.
    return metrics.find(({ name }) => name === "TaskDuration")!.value * 1000;
  };
  const frameOf = async (phase: Phase, seconds: number) => {
    const start = await worked();
    const frames = await call<number>(`play("${phase}", ${seconds})`);
    // `play` answers with the frames it showed: 600 ms of work over 300 frames make 2 ms a frame.
    return ((await worked()) - start) / frames;
  };
  // A round of each phase whose times are dropped: what is set up or cached on first use must be
  // there before `early` and `before` are taken, or it would count as growth.
  for (const phase of ["idle", "closed", "open"] as const) await frameOf(phase, PHASE_SECONDS);
  const early = await call<Holdings>("holdings()");
  const before = await heapMiB();
  const open = await frameOf("open", MINUTES * 60);
  const late = await call<Holdings>("holdings()");
  const after = await heapMiB();
  // The short phases follow the long run, so the idle frames that serve as the measure come from a
  // page with the same history.
  const closed = await frameOf("closed", PHASE_SECONDS);
  const idle = await frameOf("idle", PHASE_SECONDS);
  report("work of a frame of the idle main screen", idle, "ms");
  report("  with 20 lines a second behind it", closed / idle, "times", MOST_TIMES_IDLE);
  report("  with the chat open on them", open / idle, "times", MOST_TIMES_IDLE);
  report(`heap after ${MINUTES} minutes`, after / before, "times", MOST_GROWTH);
  report("  nodes", late.nodes / early.nodes, "times", MOST_GROWTH);
  report("  listeners", late.listeners / early.listeners, "times", MOST_GROWTH);
  report("  timers", late.timers / early.timers, "times", MOST_GROWTH);
  report("  textures of texts", late.textMiB, "MiB");
} finally {
  await browser.close();
  await site.close();
}
