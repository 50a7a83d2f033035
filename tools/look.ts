/**
 * Takes pictures of the game in headless Chromium, into out/look.
 *
 *   npm run look                 every scene and view on the production build, the journey of a
 *                                new player on the page of `npm start`, and one contact sheet
 *   npm run look -- NAME ...     scenes, topics (files of client/look), views, or "journey"
 *   --full                       at 1080 across, in place of half of it
 *   --size=1080x2400             another screen, in design units
 *   --page=gallery.html          that page as it opens
 *
 * It fails on an error in the console, and on a scene that does not come to its end.
 */
import { mkdir, writeFile } from "node:fs/promises";
import { availableParallelism } from "node:os";
import { parseArgs } from "node:util";
import type { Page } from "playwright-core";
import { openBrowser } from "./look/browser";
import { writeContactSheet } from "./look/contactSheet";
import { journey } from "./look/journey";
import { allScenes, namedScenes, type Scene, sceneFiles } from "./look/scenes";
import { watchPage } from "./look/watchPage";
import { serve } from "./serve";
import { serveBuilt } from "./serveBuilt";

const OUT = "out/look";
const JOURNEY = "journey";
const PAGES_AT_ONCE = Math.ceil(availableParallelism() / 2);

const { values: options, positionals: names } = parseArgs({
  allowPositionals: true,
  options: {
    full: { type: "boolean" },
    size: { type: "string", default: "1080x2160" },
    page: { type: "string" },
  },
});
const [width, height] = options.size.split("x").map(Number);
const screen = { width, height, scale: options.full ? 1 : 0.5 };
const isWholeRun = names.length === 0 && !options.page;

const [sources, built, browser] = await Promise.all([
  serve(),
  isWholeRun ? serveBuilt(sceneFiles()) : undefined,
  openBrowser(),
]);

function chosenScenes(): Scene[] {
  const { page } = options;
  if (page) return [{ name: page.split(".")[0], page, module: "look/scene", call: "settle()" }];
  return isWholeRun ? allScenes() : namedScenes(names.filter((name) => name !== JOURNEY));
}

async function playScene(page: Page, { page: path, module, call }: Scene): Promise<void> {
  await page.goto((built ?? sources).address + path);
  await page.evaluate(`import("/${module}.${built ? "js" : "ts"}").then((file) => file.${call})`);
}

const works = new Map<string, (page: Page) => Promise<void>>();
if (isWholeRun || names.includes(JOURNEY)) {
  works.set(JOURNEY, (page) => journey(page, sources.address));
}
for (const scene of chosenScenes()) works.set(scene.name, (page) => playScene(page, scene));

await mkdir(OUT, { recursive: true });
const shots = new Map<string, Buffer | undefined>(
  [...works.keys()].map((name) => [name, undefined]),
);
const waiting = works.entries();
let failed = 0;
await Promise.all(
  Array.from({ length: PAGES_AT_ONCE }, async () => {
    for (const [name, work] of waiting) {
      const { shot, faults } = await watchPage(browser, screen, work);
      if (shot) await writeFile(`${OUT}/${name}.png`, shot);
      shots.set(name, shot);
      console.log(`${faults.size > 0 ? "FAILED" : "ok"} ${OUT}/${name}.png`);
      for (const fault of faults) console.log(fault.replace(/^/gm, "    "));
      if (faults.size > 0) failed++;
    }
  }),
);
await Promise.all([browser.close(), sources.close(), built?.close()]);

if (shots.size > 1) {
  const file = `${OUT}/${isWholeRun ? "sheet" : `${names[0]}-sheet`}.png`;
  await writeContactSheet(file, shots);
  console.log(file);
}
console.log(`look: ${shots.size - failed} passed, ${failed} failed`);
process.exit(failed > 0 ? 1 : 0);
