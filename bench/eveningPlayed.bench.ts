/**
 * The first evening in the browser, by the taps of a new player who follows guide, task line and dots:
 * from the login to the fourth chapter, with a picture of every screen that he meets, in out/evening.
 */
import { mkdir, rm } from "node:fs/promises";
import { setTimeout as wait } from "node:timers/promises";
import type { Sight } from "../client/look/frame/finger";
import type { Station } from "../client/look/frame/firstEvening";
import { openBrowser } from "../tools/look/browser";
import { serveBuiltPage } from "./builtPage";
import { report } from "./report";

const OUT = "out/evening";
const FINGER = "look/frame/finger";
const EVENING = "look/frame/firstEvening";
const PATIENCE_MS = 240_000; // a busy machine draws in software
const LOOK_EVERY_MS = 300;

const site = await serveBuiltPage([`${FINGER}.ts`, `${EVENING}.ts`]);
const browser = await openBrowser();
await rm(OUT, { recursive: true, force: true });
await mkdir(OUT, { recursive: true });
const page = await browser.newPage({
  viewport: { width: 360, height: 720 },
  deviceScaleFactor: 1.5,
  hasTouch: true,
});
page.setDefaultTimeout(0);
const faults: string[] = [];
page.on("pageerror", (error) => faults.push(error.stack ?? String(error)));
page.on("console", (line) => line.type() === "error" && faults.push(line.text()));

let pictures = 0;
const picture = async (name: string) => {
  const number = String(++pictures).padStart(3, "0");
  await page.screenshot({ path: `${OUT}/${number} ${name.replaceAll(/[^\w ]/g, "")}.png` });
};
const call = <T>(file: string, what: string) =>
  page.evaluate<T>(`import("/${file}.js").then((file) => file.${what})`);

/** Waits until such a text can be tapped, and touches it. */
async function touch(pattern: string): Promise<void> {
  for (const end = performance.now() + PATIENCE_MS; performance.now() < end;) {
    const { wanted } = await call<Sight>(FINGER, `look(${JSON.stringify(pattern)})`);
    await wait(LOOK_EVERY_MS);
    if (!wanted) continue;
    await picture("login");
    return page.touchscreen.tap(...wanted);
  }
  throw new Error(`"${pattern}" never came; on screen: ${await call(FINGER, "texts()")}`);
}

try {
  await page.goto(site.address);
  for (const text of ["登录", "开始探险", "同意", "进入游戏"]) await touch(text);
  await wait(LOOK_EVERY_MS);
  await call(EVENING, "begin()");
  for (let minutes = 0; ;) {
    const station = await call<Station>(EVENING, "nextStation()");
    // The page's clock is stepped.
    site.game.moveClock(Math.round((station.minutes - minutes) * 60));
    ({ minutes } = station);
    await picture(`${station.point} ${station.name}`);
    if (!station.isOver) continue;
    report("of the game's time, with every story skipped", station.minutes, "min");
    break;
  }
} catch (error) {
  faults.push(String(error));
  await picture("end");
} finally {
  await browser.close();
  await site.close();
}
report("pictures", pictures, "");
report("faults", faults.length, "", 0);
for (const fault of faults) console.log(fault);
process.exit();
