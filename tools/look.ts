/**
 * Takes pictures of the game in headless Chromium, into out/look.
 *
 *   npm run look                 every scene and view on the production build, the journey of a
 *                                new player on the page of `npm start`, and one contact sheet
 *   npm run look -- NAME ...     scenes, topics (files of client/look), views, or "journey"
 *   --full                       at 1080 across, in place of half of it
 *   --size=1080x2400             another screen, in design units; 2019x2523 is an unfolded phone
 *   --notch                      with a notch and a home bar, on a tall phone unless there is a size
 *   --frames=12x100              after each scene, 12 frames 100 ms apart, as NAME-frames.png
 *   --page=gallery.html          that page as it opens
 *   --since=COMMIT               the same pictures of another commit too: names those that differ, the
 *                                most changed first, and lays them side by side on a sheet in out/since
 *   --steady                     into out/since; creatures, chance and the date are the same in every run
 *   --later                      build the page, and wait for a word on the standard input
 *
 * It fails on an error in the console, on a scene that does not come to its end or ends with over
 * 100 MiB of textures, on a drawing that is not painted as the browser would, and on a control that
 * a finger cannot reach. A whole run also holds the script until the main screen to its limit, and all
 * scripts to what the oldest browsers can read, and a scene that has failed is named and played once
 * more, on a page of its own. A run has its own build, in memory, and its own servers: several can go on at
 * once. Scenes that move the server's clock get a server each.
 */
import { fork } from "node:child_process";
import { once } from "node:events";
import { mkdir, writeFile } from "node:fs/promises";
import { fileURLToPath } from "node:url";
import { parseArgs } from "node:util";
import { atOnce } from "./atOnce";
import { buildFiles } from "./buildFiles";
import { openBrowser } from "./look/browser";
import { writeContactSheets } from "./look/contactSheet";
import { journey } from "./look/journey";
import { Lane, type OpenWorld, type Outcome, type Work, type World } from "./look/Lane";
import { tellChangesSince } from "./look/since";
import { allScenes, filesOf, FRAME, KEPT_PAGE, namedScenes, type Scene } from "./look/scenes";
import { worldsWith } from "./look/worlds";

const JOURNEY = "journey";
/** A browser, its pages and their server. Drawing keeps every core busy: more lanes take longer in all. */
const LANE_GIB = 1.2;
/** A lane's first scene costs as much as several later ones. */
const SCENES_FOR_A_LANE = 8;
/**
 * The graphics card is played in software: only the game's own canvas needs it, not the page around
 * it. And a scene is over before the best machine code for it would pay.
 */
const CHEAPER_SCENES = [
  "--disable-gpu-compositing",
  "--js-flags=--no-turbofan,--invocation-count-for-maglev=4000",
];
/** More failures than these are no bad luck. */
const MOST_SECOND_TRIES = 40;

/** A Saturday morning in China, on which all that goes by the day is open. */
const STEADY_DATE = Date.UTC(2027, 0, 2, 2);

type Job = [name: string, work: Work];

const { values: options, positionals: names } = parseArgs({
  allowPositionals: true,
  options: {
    full: { type: "boolean" },
    size: { type: "string" },
    notch: { type: "boolean" },
    frames: { type: "string" },
    page: { type: "string" },
    later: { type: "boolean" },
    since: { type: "string" },
    steady: { type: "boolean" },
  },
});
// What is compared goes beside what others look at.
const OUT = options.since || options.steady ? "out/since" : "out/look";
if (options.since) {
  const others = process.argv
    .slice(2)
    .filter((arg) => arg !== options.since && !/^--since/.test(arg));
  await tellChangesSince(options.since, others, OUT);
  process.exit();
}
const [width, height] = (options.size ?? (options.notch ? "1080x2337" : "1080x2160"))
  .split("x")
  .map(Number);
const screen = {
  width,
  height,
  scale: options.full ? 1 : 0.5,
  hasNotch: options.notch,
  startsAt: options.steady ? STEADY_DATE : undefined,
};
const isWholeRun = names.length === 0 && !options.page;
const scenes = await chosenScenes();
const turn = options.later ? wordFromParent() : Promise.resolve();

const isOnKeptPage = ({ page }: Scene) => page === KEPT_PAGE;
const pageFaults: string[] = [];
// The real page starts as it is published; on the other, scripts come all at once.
const [keptPage, realPage, sources] = await Promise.all([
  serveScenes(scenes.filter(isOnKeptPage), { isCompact: true }),
  serveScenes(
    scenes.filter((scene) => !isOnKeptPage(scene)),
    isWholeRun ? { onFault: (fault: string) => void pageFaults.push(fault) } : {},
  ),
  isWholeRun || names.includes(JOURNEY) ? serveSources() : undefined,
]);

/** Whoever has started this may end before he says it. */
function wordFromParent(): Promise<unknown> {
  process.stdin.once("end", () => process.exit(1));
  return once(process.stdin, "data");
}

function lanesFor(count: number): number {
  return Math.min(atOnce(LANE_GIB), Math.ceil(count / SCENES_FOR_A_LANE));
}

async function chosenScenes(): Promise<Scene[]> {
  const { page } = options;
  if (page) return [{ name: page.split(".")[0], page, module: FRAME, call: "show()" }];
  return isWholeRun ? allScenes() : namedScenes(names.filter((name) => name !== JOURNEY));
}

/** A build fails on a file that does not parse, even if the named scenes never load it; they then play on the sources. */
async function serveScenes(
  served: readonly Scene[],
  kind: { isCompact?: boolean; onFault?: (fault: string) => void },
) {
  if (served.length === 0) return undefined;
  try {
    const files = buildFiles(filesOf(served), { isDraft: !isWholeRun, ...kind });
    const openWorld = worldsWith(files, lanesFor(served.length), turn);
    // A fault, too, is told at its turn.
    await Promise.allSettled([files, turn]);
    await files;
    return { openWorld, ending: "js" };
  } catch (error) {
    if (isWholeRun) throw error;
    const [reason] = String(error).split(/\n\s+at /);
    console.log(`${reason}\nThe page does not build: the scenes play on its sources, slowly.`);
    return { openWorld: oneFor(await serveSources()), ending: "ts" };
  }
}

/** In a process of its own: here its compiling would hold up every lane. */
async function serveSources() {
  await turn;
  const child = fork(fileURLToPath(new URL("look/sourcesProcess.ts", import.meta.url)));
  // It has said why; whoever waits for its pages would wait for ever.
  const lose = () => process.exit(1);
  child.once("exit", lose);
  const [address] = (await once(child, "message")) as [address: string];
  return {
    address,
    close() {
      child.off("exit", lose);
      child.disconnect();
    },
  };
}

/** All lanes share it. */
function oneFor({ address }: Pick<World, "address">): OpenWorld {
  return async () => ({ address, async renew() {}, async close() {} });
}

function workOf(scene: Scene, site: { openWorld: OpenWorld; ending: string }): Work {
  const script = (module: string, call: string) =>
    `import("/${module}.${site.ending}").then((file) => file.${call})`;
  return {
    openWorld: site.openWorld,
    movesClock: scene.movesClock,
    page: scene.page,
    sharesPage: scene.page === KEPT_PAGE,
    async run(page) {
      await page.evaluate(script(scene.module, scene.call));
      if (options.frames) await page.evaluate(script(FRAME, `film(${options.frames.split("x")})`));
      return page.evaluate<Outcome>(script(FRAME, "outcome()"));
    },
    leave: (page) => page.evaluate(script(FRAME, "leaveGame()")),
  };
}

/** Gives the jobs that have failed. */
async function playAll(jobs: readonly Job[], laneCount: number): Promise<Job[]> {
  const lost: Job[] = [];
  const onOwnPage = jobs.filter(([, { sharesPage }]) => !sharesPage).values();
  const onKeptPage = jobs.filter(([, { sharesPage }]) => sharesPage).values();
  const drive = async (_: unknown, at: number) => {
    // Of its own: one browser draws all its pages in one process.
    const browser = await openBrowser(...CHEAPER_SCENES);
    // Whoever waits for one of its pages would wait for ever.
    const lose = () => {
      console.log("The browser has ended by itself.");
      process.exit(1);
    };
    browser.once("disconnected", lose);
    const lane = new Lane(browser, screen);
    // Each kind has a page and a world that take long to start: one lane has those of the first alone,
    // until the others have nothing left to do.
    const turns = at === 0 ? [onOwnPage, onKeptPage] : [onKeptPage, onOwnPage];
    for (const turn of turns)
      for (const [name, work] of turn) {
        const began = performance.now();
        const { shot, strip, textureMiB, faults } = await lane.watch(work);
        if (shot) await writeFile(`${OUT}/${name}.png`, shot);
        if (shot) photographed.add(name);
        const seconds = ((performance.now() - began) / 1000).toFixed(1);
        const figures = textureMiB ? `${seconds} s, ${textureMiB} MiB` : `${seconds} s`;
        console.log(`${faults.size > 0 ? "FAILED" : "ok"} ${OUT}/${name}.png (${figures})`);
        if (strip) await writeFile(`${OUT}/${name}-frames.png`, strip);
        if (strip) console.log(`   ${OUT}/${name}-frames.png`);
        for (const fault of faults) console.log(fault.replace(/^/gm, "    "));
        if (faults.size > 0) lost.push([name, work]);
      }
    await lane.close();
    browser.off("disconnected", lose);
    await browser.close();
  };
  await Promise.all(Array.from({ length: laneCount }, drive));
  return lost;
}

const works = new Map<string, Work>();
if (sources)
  works.set(JOURNEY, { openWorld: oneFor(sources), page: "", sharesPage: false, run: journey });
for (const scene of scenes)
  works.set(scene.name, workOf(scene, (isOnKeptPage(scene) ? keptPage : realPage)!));

await mkdir(OUT, { recursive: true });
const photographed = new Set<string>();
// Those that need a new world each go first; then the long ones, so that none holds up the end.
const long = new Set(scenes.filter(({ isLong }) => isLong).map(({ name }) => name));
const rank = ([name, { movesClock }]: Job) => (movesClock ? 0 : long.has(name) ? 1 : 2);
const waiting = [...works].sort((a, b) => rank(a) - rank(b));
let failures = await playAll(waiting, lanesFor(works.size));
// Most scenes run in real time, and on a crowded machine a tap can come at the wrong moment.
if (isWholeRun && failures.length > 0 && failures.length <= MOST_SECOND_TRIES) {
  console.log(`Once more, each on a page of its own: ${failures.map(([name]) => name).join(" ")}`);
  const again = failures.map(([name, work]): Job => [name, { ...work, sharesPage: false }]);
  // One after the other, so that none takes what another waits for.
  failures = await playAll(again, 1);
}
const failed = failures.length;
sources?.close();

if (works.size > 1) {
  const title = isWholeRun ? "sheet" : `${names[0]}-sheet`;
  const shown = [...works.keys()].map((name) => (photographed.has(name) ? name : ""));
  for (const file of await writeContactSheets(OUT, title, shown)) console.log(file);
}
console.log(`look: ${works.size - failed} passed, ${failed} failed`);
for (const fault of pageFaults) console.log(fault);
process.exit(failed > 0 || pageFaults.length > 0 ? 1 : 0);
