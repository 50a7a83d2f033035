/**
 * What a phone holds on the main screen after every screen has been opened once and a dozen fights
 * fought, against what it held before. It names the slowest first openings.
 */
import { setTimeout } from "node:timers/promises";
import type { Page } from "playwright-core";
import { setUpPlayer } from "../server/features/development";
import { openBrowser } from "../tools/look/browser";
import { serveBuiltPage, watchLoadingPage } from "./builtPage";
import { median, report } from "./report";
import { newPhone } from "./slowPhone";
import { openLogin, rememberAccount, walkIn } from "./walkIn";

const SCREENS = "look/frame/everyScreen";
const MARATHON = "look/frame/fightMarathon";
const ACCOUNT = "holder";
/** With the four that warm it up, a dozen. */
const FIGHTS = 8;
const SLOWEST = 10;
const MOST_TIMES = 1.2;
/** No screen takes as long, even on a busy machine. */
const PATIENCE_MS = 120_000;
/**
 * The browser compiles what is run often, and keeps that for as long as it likes. Here each collection
 * drops it, so that only the game's own is counted.
 */
const DROP_COMPILED = "--js-flags=--flush-baseline-code --stress-flush-code";
/** More of these tell a leak from what is loaded once. */
const ROUNDS = Number(process.env.ROUNDS ?? 1);

// A tab's page that is opened without its window complains to the server, which would repeat it here.
console.warn = () => {};

const site = await serveBuiltPage([`${SCREENS}.ts`, `${MARATHON}.ts`]);
const browser = await openBrowser(DROP_COMPILED);

async function held(page: Page): Promise<{ heap: number; textures: number }> {
  const textures = await page.evaluate<number>(
    `import("/${SCREENS}.js").then((file) => file.restingTextures())`,
  );
  const session = await page.context().newCDPSession(page);
  await session.send("HeapProfiler.collectGarbage");
  await session.send("HeapProfiler.collectGarbage");
  const { usedSize } = await session.send("Runtime.getHeapUsage");
  await session.detach();
  return { heap: usedSize / 2 ** 20, textures: textures / 2 ** 20 };
}

/** One that never ends is named, and ends the run. */
async function open(page: Page, name: string): Promise<number> {
  const opened = page.evaluate<number>(
    `import("/${SCREENS}.js").then((file) => file.openScreen(${JSON.stringify(name)}))`,
  );
  const late = setTimeout(PATIENCE_MS, undefined, { ref: false }).then(() => {
    throw new Error(`${name} does not come to rest`);
  });
  return Promise.race([opened, late]);
}

try {
  const page = await newPhone(browser, 1);
  page.on("pageerror", (error) => console.error(error));
  await watchLoadingPage(page);
  await openLogin(page, site.address, 0);
  setUpPlayer(site.game, {
    account: ACCOUNT,
    sample: "seasoned",
    shipGrade: 60,
    cLv: 20,
    inGuild: true,
    lingbao: [5001, 5004, 5006],
    stock: { 210: 1 }, // a torch for the tomb
  });
  await rememberAccount(page, ACCOUNT);
  await openLogin(page, site.address, 0);
  await walkIn(page);

  const bare = await held(page);
  const names = await page.evaluate<string[]>(
    `import("/${SCREENS}.js").then((file) => file.listScreens())`,
  );
  let before = await held(page);
  report("heap of the main screen", bare.heap, "MiB");
  report("  with the scripts of every screen, which stay", before.heap, "MiB");
  const openings: { name: string; ms: number }[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    for (const name of names) {
      const ms = await open(page, name);
      if (round === 0 && ms > 0) openings.push({ name, ms });
    }
    await page.evaluate(`import("/${MARATHON}.js").then((file) => file.fightOnAndOn(${FIGHTS}))`);
    const after = await held(page);
    for (const kind of ["heap", "textures"] as const) {
      const what = `${kind}: ${after[kind].toFixed(1)} MiB after ${before[kind].toFixed(1)} MiB`;
      report(what, after[kind] / before[kind], "times", MOST_TIMES);
    }
    before = after;
  }

  const usual = median(openings.map(({ ms }) => ms));
  report("screens opened", openings.length, "");
  for (const { name, ms } of openings.toSorted((a, b) => b.ms - a.ms).slice(0, SLOWEST))
    report(`${name}, first opening`, ms / usual, "times the median");
} finally {
  await browser.close();
  await site.close();
}
