/** An hour of auto exploration on the production build: nothing is more at its end than after ten minutes. */
import type { CDPSession } from "playwright-core";
import type { Holdings } from "../client/look/frame/longRun";
import { openBrowser } from "../tools/look/browser";
import { KEPT_PAGE } from "../tools/look/scenes";
import { serveBuilt } from "../tools/serveBuilt";
import { extent, report } from "./report";

const RUN = "look/frame/longRun";
const MINUTES = extent("MINUTES", 60, 2);
const MOST_HEAP_GROWTH_MIB = 1;

/** Digits, faces and flames differ from one moment to the next. */
const MOST_OTHER_PICTURES = 10;

/** The idle chest tells its time, and free stamina waits. */
const MOST_NEW_SIGNS = 10;

/** Compiled code, shaped texts and the like: some 3 MiB come in the first hour. */
const BROWSERS_OWN = ["code", "native"];

/** What the game's own objects take. */
async function heapMiB(tools: CDPSession): Promise<number> {
  // The snapshot comes as a stream of events, so the listener has to be on before the command is
  // sent. Only the joined chunks are valid JSON, not a single one.
  const chunks: string[] = [];
  tools.on("HeapProfiler.addHeapSnapshotChunk", ({ chunk }) => chunks.push(chunk));
  await tools.send("HeapProfiler.takeHeapSnapshot", { reportProgress: false });
  const { snapshot, nodes } = JSON.parse(chunks.join(""));
  const { node_fields: fields, node_types: types } = snapshot.meta;
  const type = fields.indexOf("type");
  const size = fields.indexOf("self_size");
  // A node's type is stored as a number, which is a position in the list of type names at
  // types[0]. The names to leave out are turned into such numbers once, before the loop.
  const others = BROWSERS_OWN.map((name) => types[0].indexOf(name));
  let bytes = 0;
  // The nodes lie in one flat array, each taking as many numbers as there are fields. With seven
  // fields the third node begins at 14, and if self_size is field 3, its size stands at 17.
  for (let at = 0; at < nodes.length; at += fields.length)
    if (!others.includes(nodes[at + type])) bytes += nodes[at + size];
  return bytes / 2 ** 20;
}

const site = await serveBuilt([KEPT_PAGE, `${RUN}.ts`]);
const browser = await openBrowser();
try {
  const page = await browser.newPage({ viewport: { width: 360, height: 720 } });
  const errors: unknown[] = [];
  page.on("pageerror", (error) => errors.push(error));
  page.on("console", (line) => line.type() === "error" && errors.push(line.text()));
  await page.goto(site.address + KEPT_PAGE);
  // The page keeps one instance of a module for each address, so what the module holds lasts from
  // one call to the next, as long as the page is not loaded anew.
  const call = <T>(what: string) =>
    page.evaluate<T>(`import("/${RUN}.js").then((file) => file.${what})`);
  const measure = async (minutes: number) => {
    const holdings = await call<Holdings>(`exploreUntil(${minutes})`);
    const tools = await page.context().newCDPSession(page);
    // The session is detached even when the snapshot fails. Each measurement has its own, so no
    // listener gathers the chunks of another.
    return { ...holdings, heapMiB: await heapMiB(tools).finally(() => tools.detach()) };
  };

  await call("begin()");
  // The half keeps the first measurement before the second in a short run: 60 minutes give 10, and
  // 2 give 1.
  const early = await measure(Math.min(10, MINUTES / 2));
  const late = await measure(MINUTES);
  report(`points in ${Math.round(late.minutes)} minutes`, late.points, "");
  report(
    `heap, from ${early.heapMiB.toFixed(1)} MiB`,
    late.heapMiB - early.heapMiB,
    "MiB more",
    MOST_HEAP_GROWTH_MIB,
  );
  report(`nodes, from ${early.nodes}`, late.nodes - early.nodes, "more", MOST_NEW_SIGNS);
  for (const kind of ["listeners", "timers", "tweens"] as const)
    report(`${kind}, from ${early[kind]}`, late[kind] - early[kind], "more", 0);
  const shown = late.texturesShown - early.texturesShown;
  report(`textures shown, from ${early.texturesShown}`, shown, "more", MOST_OTHER_PICTURES);
  // Unlike the lines above, this one holds the total at the end to the limit, not the growth.
  report(`all textures, from ${early.textureMiB.toFixed(0)} MiB`, late.textureMiB, "MiB", 100);
  report("errors in the console", errors.length, "", 0);
  for (const error of errors.slice(0, 5)) console.log(error);
} finally {
  await browser.close();
  await site.close();
}
