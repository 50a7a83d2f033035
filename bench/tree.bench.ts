/*
 * Measures three costs of the display tree: the script time of a frame against bare PixiJS in a
 * real browser, the time and leftovers of windows made and disposed in the headless engine, and
 * the way of a tap through many shown objects. The browser and its server are closed before the
 * headless engine starts, so they take no time from the later parts. The windows for the taps stay
 * shown, so they are added after the leftovers have been counted.
 */
import { resolve } from "node:path";
import { clock, liveCounts, stage, uiRoot } from "../engine";
import { startHeadless } from "../engine/headless";
import { openBrowser } from "../tools/look/browser";
import { serve } from "../tools/serve";
import type { frameTimes } from "./movingNodes";
import { heapBytes, race, report } from "./report";
import { sampleWindow } from "./sampleWindow";

const NODES = 5000;
/** Either side can be a half slower for the life of a page, so the best of several counts. */
const PAGES = 5;
const WINDOWS = 1000;
const CHILDREN = 150;
const TAPS = 200;

const [host, browser] = await Promise.all([serve(), openBrowser()]);
/**
 * The best is kept for each side by itself, so the two figures of the ratio may come from
 * different pages.
 */
const times = { engine: Infinity, pixi: Infinity };
for (let run = 0; run < PAGES; run++) {
  const page = await browser.newPage();
  await page.goto(`${host.address}look/stage.html`);
  const { engine, pixi }: Awaited<ReturnType<typeof frameTimes>> = await page.evaluate(
    `import("/@fs${resolve("bench/movingNodes.ts")}").then((file) => file.frameTimes(${NODES}))`,
  );
  times.engine = Math.min(times.engine, engine);
  times.pixi = Math.min(times.pixi, pixi);
  await page.close();
}
await Promise.all([browser.close(), host.close()]);
report(`the script of a frame with ${NODES} moving nodes`, times.engine, "ms");
report("against bare PixiJS", times.engine / times.pixi, "times", 1.1);

startHeadless();
const Window = sampleWindow(CHILDREN);
async function showAndDispose(count: number): Promise<void> {
  for (let made = 0; made < count; made++) {
    const window = uiRoot.addChild(Window.create());
    await clock.run();
    window.dispose();
  }
}

// A warm-up: what the first windows set up for good is in the baseline, and does not count as left
// over.
await showAndDispose(200);
const before = { bytes: heapBytes(), ...liveCounts() };
const start = performance.now();
await showAndDispose(WINDOWS);
report(
  `a window of ${CHILDREN} children made, laid out and disposed`,
  (performance.now() - start) / WINDOWS,
  "ms",
);
// One window that stayed would be some hundred kB; below that lies the compiler's own noise.
report(`memory left by each of ${WINDOWS}`, (heapBytes() - before.bytes) / WINDOWS / 1024, "kB", 1);
for (const kind of ["listeners", "timers", "tweens"] as const) {
  report(`${kind} left`, liveCounts()[kind] - before[kind], "", 0);
}

// Steps of 150 up to 5000 make 34 windows, so 5100 children are shown.
for (let shown = 0; shown < NODES; shown += CHILDREN) uiRoot.addChild(Window.create());
await clock.run();
const { taps } = race({
  taps() {
    // The factors spread the taps, and the remainder keeps them on the stage: the tap at 3 aims at
    // 111 across and 273 down before it wraps.
    for (let at = 0; at < TAPS; at++)
      stage.tappedAt((at * 37) % stage.width, (at * 91) % stage.height);
  },
});
report(`the way of a tap through ${NODES} shown objects`, taps / TAPS, "ms", 6);
