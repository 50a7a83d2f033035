/**
 * A phone whose time stands still while one thinks: the game in headless Chromium, played line by line.
 *
 *   npm run phone                       a seasoned player
 *   npm run phone -- '{"cLv":20}'       the options of a scene's `inGame`
 *   tail -f orders | npm run phone      played from elsewhere
 *
 * Each order gives a film of what came of it, in out/phone:
 *
 *   tap 邮件                   a text, a control (#btn_fight) or a place (540,900)
 *   drag 540,1500 540,700
 *   wait 6000                  so many milliseconds
 *   follow 12                  so many taps after the guide, the task line and the dots
 *   pass 3600                  so many seconds at once
 *   texts                      what can be read, without a film
 *   repaint                    what has wrongly stood still: whether painting all anew changes the picture
 *   roam 40                    so many taps at whatever answers, with a look at that after each
 */
import { mkdir, rm, writeFile } from "node:fs/promises";
import { createInterface } from "node:readline";
import { buildFiles } from "./buildFiles";
import { host } from "./host";
import { openBrowser } from "./look/browser";
import { KEPT_PAGE } from "./look/scenes";
import { pagesOf } from "./pagesOf";

const OUT = "out/phone";
const HALF = "look/frame/phone";
/** So long the page plays before the server's clock follows. */
const STEP_MS = 100;
/** After a deed: what it starts, how it moves, and what comes of it. */
const MOMENTS = [100, 300, 700, 1800];
const GLANCE_MS = 300;
/** So long one looks before one taps. */
const LOOK_MS = [700, 5000] as const;
const MOST_GLANCES = 150;

let held: number | undefined;
const [files] = await Promise.all([
  buildFiles([KEPT_PAGE, `${HALF}.ts`], { isDraft: true, isCompact: true }),
  rm(OUT, { recursive: true, force: true }),
]);
await mkdir(OUT, { recursive: true });
const site = await host(async () => pagesOf(files), {
  nowMs: () => held ?? Date.now(),
  isSeeded: true,
});
const browser = await openBrowser("--disable-gpu-compositing");
const page = await browser.newPage({
  viewport: { width: 360, height: 720 },
  deviceScaleFactor: 1.5,
});
page.setDefaultTimeout(0);
// The game leaves out frames, and each picture is to show what stands there then.
await page.addInitScript(() => {
  const { getContext } = HTMLCanvasElement.prototype;
  HTMLCanvasElement.prototype.getContext = function (kind: string, options?: object) {
    return Reflect.apply(getContext, this, [kind, { ...options, preserveDrawingBuffer: true }]);
  };
});
page.on("pageerror", (error) => console.log(error.stack ?? error));
page.on("console", (line) => line.type() === "error" && console.log(line.text()));
await page.goto(site.address + KEPT_PAGE);

const call = <T>(name: string, ...args: unknown[]) =>
  page.evaluate<T>(
    `import("/${HALF}.js").then((half) => half.${name}(...${JSON.stringify(args)}))`,
  );

async function play(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= STEP_MS) {
    const step = Math.min(left, STEP_MS);
    held = (held ?? Date.now()) + step;
    site.game.tick();
    await call("live", step);
  }
}

async function film(moments: readonly number[]): Promise<void> {
  for (const [at, moment] of moments.entries()) {
    await play(moment - (moments[at - 1] ?? 0));
    await call("take", `${moment} ms`);
  }
}

const orders: Record<string, (...words: string[]) => Promise<unknown>> = {
  async tap(what) {
    await call("tapOn", what);
    await film(MOMENTS);
  },
  async drag(from, to) {
    await call("drag", from.split(",").map(Number), to.split(",").map(Number));
    await film(MOMENTS);
  },
  wait: (ms) => film([0.25, 0.5, 0.75, 1].map((share) => Math.round(share * Number(ms)))),
  async follow(taps) {
    for (let left = Number(taps), glance = 0; left > 0 && glance < MOST_GLANCES; glance++) {
      const window = await call<string | undefined>("doNext");
      if (window) await play(GLANCE_MS);
      await play(GLANCE_MS);
      if (!window) continue;
      await call("take", `after ${window}`);
      left--;
      glance = 0;
    }
  },
  async pass(seconds) {
    site.game.moveClock(Number(seconds));
    await film([GLANCE_MS]);
  },
  texts: async () => console.log(await call("texts")),
  repaint: async () => console.log((await call("repaint")) ?? "nothing has stood still"),
  async roam(taps) {
    for (let left = Number(taps); left > 0; left--) {
      const tapped = await call<string>("tapAnything");
      const [least, most] = LOOK_MS;
      await play(least + Math.random() * (most - least));
      const fault = await call<string | undefined>("repaint");
      if (!fault) await call("takeStrip");
      else console.log(`after ${tapped}: ${fault}`);
      if (fault) await showFilm();
    }
  },
};

await call("enter", JSON.parse(process.argv[2] ?? "{}"));
held = Date.now();
let films = 0;
const showFilm = async () => {
  const strip = await call<string | undefined>("takeStrip");
  if (!strip) return;
  const path = `${OUT}/${String(++films).padStart(3, "0")}.png`;
  await writeFile(path, Buffer.from(strip, "base64"));
  console.log(path);
};
await film([GLANCE_MS]);
await showFilm();
for await (const line of createInterface({ input: process.stdin })) {
  const [name, ...words] = line.trim().split(/\s+/);
  try {
    if (!orders[name]) throw new Error(`the orders are ${Object.keys(orders).join(", ")}`);
    await orders[name](...words);
  } catch (error) {
    console.log(String(error).split(/\n\s+at /)[0]);
  }
  await showFilm();
}
await browser.close();
process.exit();
