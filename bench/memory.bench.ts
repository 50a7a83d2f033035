/**
 * What a phone holds on the main screen after every screen has been opened once and a dozen fights
 * fought, against what it held before. It names the slowest first openings.
 */
import type { Page } from "playwright-core";
import type { FirstOpening } from "../client/look/frame/everyScreen";
import { allViews } from "../client/src/manager/FGUI/UINameConst";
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
/** More of these tell a leak from what is loaded once. */
const ROUNDS = Number(process.env.ROUNDS ?? 1);

// A tab's page that is opened without its window complains to the server, which would repeat it here.
console.warn = () => {};

const site = await serveBuiltPage([`${SCREENS}.ts`, `${MARATHON}.ts`]);
const browser = await openBrowser();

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
  });
  await rememberAccount(page, ACCOUNT);
  await openLogin(page, site.address, 0);
  await walkIn(page);

  const names = JSON.stringify(
    Object.entries(allViews).flatMap(([name, { view }]) => (view ? [name] : [])),
  );
  const bare = await held(page);
  await page.evaluate(`import("/${SCREENS}.js").then((file) => file.loadEveryScript(${names}))`);
  let before = await held(page);
  report("heap of the main screen", bare.heap, "MiB");
  report("  with the scripts of every screen, which stay", before.heap, "MiB");
  let openings: FirstOpening[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const opened = await page.evaluate<FirstOpening[]>(
      `import("/${SCREENS}.js").then((file) => file.openEveryScreen(${names}))`,
    );
    if (round === 0) openings = opened;
    await page.evaluate(`import("/${MARATHON}.js").then((file) => file.fightOnAndOn(${FIGHTS}))`);
    const after = await held(page);
    for (const kind of ["heap", "textures"] as const) {
      const what = `${kind}: ${after[kind].toFixed(1)} MiB after ${before[kind].toFixed(1)} MiB`;
      report(what, after[kind] / before[kind], "times", MOST_TIMES);
    }
    before = after;
  }

  const came = openings.filter(({ ms }) => ms > 0);
  const usual = median(came.map(({ ms }) => ms));
  report("screens opened", came.length, "");
  for (const { name, ms } of came.toSorted((a, b) => b.ms - a.ms).slice(0, SLOWEST))
    report(`${name}, first opening`, ms / usual, "times the median");
} finally {
  await browser.close();
  await site.close();
}
