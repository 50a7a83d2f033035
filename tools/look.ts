/**
 * Takes pictures of the game in headless Chromium, into out/look.
 *
 *   npm run look                       every scene and view, and one contact sheet
 *   npm run look -- NAME ...           scenes, topics (files of client/look) or views
 *   --full                             at 1080 across, in place of half of it
 *   --size=1080x2400                   another screen, in design units
 *   --page=gallery.html                that page as it opens
 *
 * It fails on an error in the console, and on a scene that does not come to its end.
 */
import { mkdir, writeFile } from "node:fs/promises";
import { availableParallelism } from "node:os";
import { parseArgs } from "node:util";
import { openBrowser } from "./look/browser";
import { writeContactSheet } from "./look/contactSheet";
import { findScenes, type Scene } from "./look/scenes";
import { serve } from "./serve";

const OUT = "out/look";
const UNITS_PER_CSS_PIXEL = 3;
const PATIENCE_MS = 120_000; // drawing in software on a busy machine is slow
const PAGES_AT_ONCE = Math.ceil(availableParallelism() / 3);

const { values: options, positionals: names } = parseArgs({
  allowPositionals: true,
  options: {
    full: { type: "boolean" },
    size: { type: "string", default: "1080x2160" },
    page: { type: "string" },
  },
});
const [width, height] = options.size.split("x").map((units) => +units / UNITS_PER_CSS_PIXEL);

function chosenScenes(): Scene[] {
  if (options.page) return [{ name: options.page.split(".")[0], topic: "", page: options.page }];
  const all = findScenes();
  if (names.length === 0) return all;
  return names.flatMap((name) => {
    const found = all.filter((scene) => scene.name === name || scene.topic === name);
    return found.length > 0 ? found : [{ name, topic: "", page: "index.html" }];
  });
}

/** What the page runs; a name without a scene is a view, opened without arguments. */
function script({ name, topic }: Scene): string {
  if (topic) return `import("/look/${topic}.look.ts").then((file) => file.${name}())`;
  const call = options.page ? "settle()" : `viewScene(${JSON.stringify(name)})()`;
  return `import("/look/scene.ts").then((file) => file.${call})`;
}

async function shoot(scene: Scene): Promise<Buffer | undefined> {
  const page = await browser.newPage({
    viewport: { width: Math.round(width), height: Math.round(height) },
    deviceScaleFactor: options.full ? UNITS_PER_CSS_PIXEL : UNITS_PER_CSS_PIXEL / 2,
    hasTouch: true,
  });
  const faults: string[] = [];
  page.on("pageerror", (error) => faults.push(error.stack ?? error.message));
  page.on("console", (line) => {
    if (line.type() === "error") faults.push(`${line.text()} (${line.location().url})`);
  });
  // Closing the page ends whatever still waits on it.
  const watchdog = setTimeout(() => void page.close(), PATIENCE_MS);
  let shot: Buffer | undefined;
  try {
    await page.goto(host.address + scene.page, { timeout: 0 });
    await page.evaluate(script(scene)).catch((error) => faults.push(String(error)));
    shot = await page.screenshot({ timeout: 0 });
    await writeFile(`${OUT}/${scene.name}.png`, shot);
  } catch (error) {
    faults.push(String(error));
  }
  clearTimeout(watchdog);
  await page.close();
  console.log(`${faults.length > 0 ? "FAILED" : "ok"} ${OUT}/${scene.name}.png`);
  for (const fault of new Set(faults)) console.log(fault.replace(/^/gm, "    "));
  if (faults.length > 0) failed++;
  return shot;
}

const scenes = chosenScenes();
const shots: (Buffer | undefined)[] = [];
let failed = 0;
let next = 0;

await mkdir(OUT, { recursive: true });
const [host, browser] = await Promise.all([serve({ port: 0, watch: false }), openBrowser()]);
await Promise.all(
  Array.from({ length: PAGES_AT_ONCE }, async () => {
    for (let at = next++; at < scenes.length; at = next++) shots[at] = await shoot(scenes[at]);
  }),
);
await Promise.all([browser.close(), host.close()]);

if (scenes.length > 1) {
  const file = `${OUT}/${names.length > 0 ? `${names[0]}-sheet` : "sheet"}.png`;
  const taken = scenes.flatMap(({ name }, at) => (shots[at] ? [[name, shots[at]] as const] : []));
  await writeContactSheet(file, new Map(taken));
  console.log(file);
}
console.log(`look: ${scenes.length - failed} passed, ${failed} failed`);
process.exit(failed > 0 ? 1 : 0);
