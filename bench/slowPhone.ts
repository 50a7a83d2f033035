/** A mid phone in the browser: its screen, a slower processor, and a graphics card that costs nothing. */
import type { Browser, Page } from "playwright-core";

const SCREEN = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 3 };
const SLOWER = 4;

/** Drawing in software would cost more than all else; on a phone it costs the processor little. */
const SKIP_DRAWS = `
  for (const call of ["clear", "drawArrays", "drawElements", "drawArraysInstanced", "drawElementsInstanced"])
    WebGL2RenderingContext.prototype[call] = () => {};`;

const NOTE_LONG_TASKS = `
  window.longTasks = [];
  new PerformanceObserver((list) => longTasks.push(...list.getEntries())).observe({ type: "longtask" });`;

/** The browser slows no worker: this one waits before each delivery, for the time that it has worked. */
const SLOW_WORKER = `{
  let since = 0;
  const begin = () => (since = performance.now());
  addEventListener("message", begin);
  self.MessageChannel = class extends MessageChannel {
    constructor() {
      super();
      this.port1.addEventListener("message", begin);
    }
  };
  const deliver = postMessage;
  self.postMessage = (...delivery) => {
    const end = since + (performance.now() - since) * ${SLOWER};
    while (performance.now() < end);
    deliver(...delivery);
    begin();
  };
}`;

/** Changes the built files so that the painter's worker is as slow as the phone. */
export function slowWorker(files: Map<string, string | Uint8Array>): void {
  const found = [...files].find(([path]) => /paintWorker.*\.js$/.test(path));
  if (!found) throw new Error("the build has no painter's worker");
  const [path, script] = found;
  files.set(path, SLOW_WORKER + Buffer.from(script).toString());
}

/** Its pages note their long tasks as `window.longTasks`. A `slower` of 1 leaves the processor as it is. */
export async function newPhone(browser: Browser, slower = SLOWER): Promise<Page> {
  const page = await browser.newPage(SCREEN);
  await page.addInitScript(SKIP_DRAWS + NOTE_LONG_TASKS);
  const session = await page.context().newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: slower });
  return page;
}
