/** A hundred fights in a row on the production build, each from its request to its settlement. */
import type { Remains } from "../client/look/frame/fightMarathon";
import { setUpPlayer } from "../server/features/development";
import { openBrowser } from "../tools/look/browser";
import { serveBuiltPage, watchLoadingPage } from "./builtPage";
import { extent, report } from "./report";
import { openLogin, rememberAccount, walkIn } from "./walkIn";

const MARATHON = "look/frame/fightMarathon";
const ACCOUNT = "fighter";
const FIGHTS = extent("FIGHTS", 100, 2);

const site = await serveBuiltPage([`${MARATHON}.ts`]);
const browser = await openBrowser();
try {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, hasTouch: true });
  page.on("pageerror", (error) => console.error(error));
  await watchLoadingPage(page);
  await openLogin(page, site.address, 0);
  // The player is made in the game's server, which runs in this process, and before walkIn, so
  // that the login finds him there.
  setUpPlayer(site.game, { account: ACCOUNT, sample: "seasoned", lingbao: [5001, 5004, 5006] });
  await rememberAccount(page, ACCOUNT);
  await openLogin(page, site.address, 0);
  await walkIn(page);
  // The string is run inside the page, so FIGHTS is written into it as a number. The promise is
  // waited for there, and its result comes back as plain data.
  const remains = await page.evaluate<Remains>(
    `import("/${MARATHON}.js").then((file) => file.fightOnAndOn(${FIGHTS}))`,
  );
  // Each kind is held to zero on its own, so that a loss in one can't hide a gain in another.
  for (const [kind, more] of Object.entries(remains.counts))
    report(`${kind} left by ${FIGHTS} fights`, more, "", 0);
  for (const name of remains.names) console.log(`    ${name}`);
} finally {
  await browser.close();
  await site.close();
}
