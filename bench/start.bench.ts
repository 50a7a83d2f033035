/** From the start of the page to the drawn main screen: the production build, with warm files. */
import type { Page } from "playwright-core";
import { TABLES_URL } from "../client/src/tbl/container";
import type { StartMark } from "../client/src/utils/markStart";
import { setUpPlayer } from "../server/features/development";
import { openBrowser } from "../tools/look/browser";
import { serveBuiltPage, sumKB, watchLoadingPage } from "./builtPage";
import { extent, report } from "./report";
import { openLogin, rememberAccount, walkIn } from "./walkIn";

const ACCOUNT = "bench";
const ROUNDS = extent("ROUNDS", 3, 1);
const MOST_KB = 800;
/** Only what depends on who logs in may be left for the tap, as the creatures that he stands before. */
const MOST_KB_AFTER_TAP = 20;
const VIEWPORT = { width: 360, height: 720 };

/** Each stretch ends at its station, and begins at the one before. */
const STRETCHES: [what: string, from: StartMark, to: StartMark][] = [
  ["script: the game's managers", "admitted", "script"],
  ["tables and record classes", "script", "tables"],
  ["the player's record, the server's time", "tables", "record"],
  ["packages and views of the main screen", "record", "packages"],
  ["building the main screen", "packages", "opened"],
  ["first drawing: art, textures, frames", "opened", "drawn"],
];

/**
 * Milliseconds since the page's own time origin, so times of one walk can be subtracted from each
 * other, but not from those of another load.
 */
type Times = Record<StartMark | "usable", number>;

/**
 * The expression runs in the page as a string; its outer parentheses make the braces an object
 * instead of a block. `slice(6)` drops the first six characters of each mark's name, and what
 * remains has to equal a `StartMark`, or the stretches come out as NaN.
 */
async function timeWalk(page: Page, address: string): Promise<Times> {
  await openLogin(page, address);
  await walkIn(page);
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
  await rememberAccount(page, ACCOUNT);
  await timeWalk(page, site.address); // warms the files
  const rounds: Times[] = [];
  while (rounds.length < ROUNDS) rounds.push(await timeWalk(page, site.address));

  // The time that the player takes to tap is not counted.
  const total = ({ usable, admitted, drawn }: Times) => usable + drawn - admitted;
  // One whole round is kept, not the least of each stretch, so the stretches add up to `drawn -
  // admitted`. With usable 400, admitted 1000 and drawn 1900 the total is 1300: the 600 before the
  // tap drop out.
  const best = rounds.reduce((a, b) => (total(b) < total(a) ? b : a));
  report("page start to main screen (drawn in software)", total(best), "ms");
  report("  script and drawing of the login screen", best.usable, "ms");
  for (const [what, from, to] of STRETCHES) report(`  ${what}`, best[to] - best[from], "ms");
  report(
    "entering the game, against the login screen",
    (best.drawn - best.admitted) / best.usable,
    "times",
  );

  // The page's resource entries are read after the last walk, so they are held against that
  // round's marks, not against those of `best`.
  const { admitted, drawn } = rounds.at(-1)!;
  const scripts = (await site.scriptsOf(page)).filter(({ startTime }) => startTime < drawn);
  report(`${scripts.length} scripts asked for until then`, sumKB(scripts), "kB gzipped", MOST_KB);
  // `sort` reorders `scripts` itself, so `late`, filtered from it below, also begins with its
  // largest.
  for (const { path, kB } of scripts.sort((a, b) => b.kB - a.kB).slice(0, 5))
    report(`  ${path}`, kB, "kB");
  const late = scripts.filter(({ startTime }) => startTime > admitted);
  report(`${late.length} of them only after the tap`, sumKB(late), "kB gzipped", MOST_KB_AFTER_TAP);
  for (const { path, kB } of late.slice(0, 5)) report(`  ${path}`, kB, "kB");
  // The function runs in the page and sees no variables of this module: the address and the time
  // go in as its argument.
  const lateTables = await page.evaluate(
    ([url, since]) =>
      performance
        .getEntriesByType("resource")
        .filter(({ name, startTime }) => name.includes(url) && startTime > since).length,
    [TABLES_URL, admitted] as const,
  );
  report("requests for the tables after the tap", lateTables, "", 0);
} finally {
  // Also reached when a walk throws.
  await browser.close();
  await site.close();
}
