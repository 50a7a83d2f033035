/** From the start of the page to the drawn main screen: the production build, with warm files. */
import type { Page } from "playwright-core";
import { AGREEMENTS_EDITION } from "../client/loginmodule/login/const/agreements";
import { TABLES_URL } from "../client/src/tbl/container";
import { LocalEnum } from "../client/src/utils/LocalUtil";
import type { StartMark } from "../client/src/utils/markStart";
import { setUpPlayer } from "../server/features/development";
import { openBrowser } from "../tools/look/browser";
import { serveBuiltPage, sumKB, watchLoadingPage } from "./builtPage";
import { report } from "./report";

const ACCOUNT = "bench";
const ROUNDS = 3;
/** The player looks at the login screen, and the game is fetched meanwhile. */
const READING_MS = 4000;
/** Only what depends on who logs in may be left for the tap. */
const MOST_KB_AFTER_TAP = 10;
const VIEWPORT = { width: 360, height: 720 };
/** Where the login's great button lies. */
const ENTER = { x: 180, y: 648 };

/** Each stretch ends at its station, and begins at the one before. */
const STRETCHES: [what: string, from: StartMark, to: StartMark][] = [
  ["script: the game's managers", "admitted", "script"],
  ["tables and record classes", "script", "tables"],
  ["the player's record, the server's time", "tables", "record"],
  ["packages and views of the main screen", "record", "packages"],
  ["building the main screen", "packages", "opened"],
  ["first drawing: art, textures, frames", "opened", "drawn"],
];

type Times = Record<StartMark | "usable", number>;

async function walkIn(page: Page, address: string): Promise<Times> {
  const marked = (station: StartMark) => `performance.getEntriesByName("start:${station}").length`;
  await page.goto(address);
  await page.waitForFunction("window.usableAt");
  await page.waitForTimeout(READING_MS);
  await page.waitForLoadState("networkidle");
  for (let taps = 0; !(await page.evaluate(marked("admitted"))); taps++) {
    if (taps > 100) throw new Error("the login does not let the player in");
    await page.mouse.click(ENTER.x, ENTER.y);
    await page.waitForTimeout(300);
  }
  await page.waitForFunction(marked("drawn"), undefined, { polling: 200 });
  return page.evaluate(`({
    usable: window.usableAt,
    ...Object.fromEntries(performance.getEntriesByType("mark").map((m) => [m.name.slice(6), m.startTime])),
  })`);
}

const site = await serveBuiltPage();
setUpPlayer(site.game, { account: ACCOUNT, sample: "seasoned" });
const browser = await openBrowser();
try {
  const page = await browser.newPage({ viewport: VIEWPORT });
  await watchLoadingPage(page);
  await page.addInitScript(
    (stored) => stored.forEach(([key, value]) => localStorage.setItem(key, value)),
    [
      [LocalEnum.voLoginDataNew, JSON.stringify({ userName: ACCOUNT })],
      [LocalEnum.privacy, JSON.stringify(AGREEMENTS_EDITION)],
    ],
  );
  await walkIn(page, site.address); // warms the files
  const rounds: Times[] = [];
  while (rounds.length < ROUNDS) rounds.push(await walkIn(page, site.address));

  // The time that the player takes to tap is not counted.
  const total = ({ usable, admitted, drawn }: Times) => usable + drawn - admitted;
  const best = rounds.reduce((a, b) => (total(b) < total(a) ? b : a));
  report("page start to main screen (drawn in software)", total(best), "ms");
  report("  script and drawing of the login screen", best.usable, "ms");
  for (const [what, from, to] of STRETCHES) report(`  ${what}`, best[to] - best[from], "ms");
  report(
    "entering the game, against the login screen",
    (best.drawn - best.admitted) / best.usable,
    "times",
  );

  const { admitted, drawn } = rounds.at(-1)!;
  const scripts = (await site.scriptsOf(page)).filter(({ startTime }) => startTime < drawn);
  report(`${scripts.length} scripts asked for until then`, sumKB(scripts), "kB gzipped");
  for (const { path, kB } of scripts.sort((a, b) => b.kB - a.kB).slice(0, 5))
    report(`  ${path}`, kB, "kB");
  const late = scripts.filter(({ startTime }) => startTime > admitted);
  report(`${late.length} of them only after the tap`, sumKB(late), "kB gzipped", MOST_KB_AFTER_TAP);
  for (const { path, kB } of late.slice(0, 5)) report(`  ${path}`, kB, "kB");
  const lateTables = await page.evaluate(
    ([url, since]) =>
      performance
        .getEntriesByType("resource")
        .filter(({ name, startTime }) => name.includes(url) && startTime > since).length,
    [TABLES_URL, admitted] as const,
  );
  report("requests for the tables after the tap", lateTables, "", 0);
} finally {
  await browser.close();
  await site.close();
}
