/** The sample sheets blown up to the size of a grown game, against `JSON.parse` and a bare `Map`. */
import { execFileSync } from "node:child_process";
import { readFileSync } from "node:fs";
import { loadContainer, preparingSheets, sheetRegistry, VQItemTbl } from "../client/src/tbl";
import { containerText } from "../client/src/tbl/container";
import { byAccessor, packSheets, readSheets } from "../tables/pack";
import { heapBytes, race, report } from "./report";

const ROWS = 150_000;
/** Above every id of the sample sheets. */
const ID_STEP = 100_000_000;
const LOOKUPS = 2_000_000;
const ROUNDS = 7;

const WORKS = { parse: (text: string): unknown => JSON.parse(text), load: loadContainer };
type Work = keyof typeof WORKS;

interface Cost {
  ms: number;
  /** Of all threads. Other programs on the machine change it less than they change `ms`. */
  processorMs: number;
  bytes: number;
  /** Spent on the row classes before the text is there. */
  preparingMs: number;
}

/** Repeats the rows of every sheet that is keyed by its first column, under new ids. */
function grownContainer(): string {
  const sheets = readSheets();
  const container = packSheets(sheets);
  const registry = sheetRegistry();
  const growing = Object.keys(container).filter((name) => {
    const rows = sheets.get(name) ?? [];
    const keyedById = (row: object, i: number) => {
      const [key] = registry.get(name)?.keysOf(row) ?? [];
      return typeof key === "number" && key === container[name][i][0];
    };
    return rows.length > 1 && rows.every(keyedById);
  });
  const grown = { ...container };
  let total = Object.values(container).reduce((sum, rows) => sum + rows.length, 0);
  for (let copy = 1; total < ROWS; copy++) {
    for (const name of growing) {
      const more = container[name].slice(0, Math.max(0, ROWS - total));
      const renumbered = more.map(([id, ...cells]) => [Number(id) + copy * ID_STEP, ...cells]);
      grown[name] = grown[name].concat(renumbered);
      total += more.length;
    }
  }
  return containerText(byAccessor(grown));
}

function askForEveryKey(): number {
  const dics = [...sheetRegistry().values()].flatMap(({ DIC }) => DIC ?? []);
  for (const dic of dics) for (const key of dic.keys) dic.get(key);
  return dics.reduce((sum, dic) => sum + dic.keys.length, 0);
}

function measure(work: Work, text: string): Cost {
  const before = heapBytes();
  const { preparingMs } = race(
    { preparingMs: () => work === "load" && Array.from(preparingSheets()) },
    1,
  );
  const [start, processorStart] = [performance.now(), process.cpuUsage()];
  const held = [WORKS[work](text)];
  const [ms, { user, system }] = [performance.now() - start, process.cpuUsage(processorStart)];
  // An index grows with its use: the memory counts after every key has been asked for.
  if (work === "load") askForEveryKey();
  const bytes = heapBytes() - before;
  held.pop();
  return { ms, processorMs: (user + system) / 1000, bytes, preparingMs };
}

/** Sheets load once a run, and a player's code is cold: each round has a process of its own. */
function measureCold(work: Work, input: string): Cost {
  const args = [...process.execArgv, process.argv[1], work];
  return JSON.parse(execFileSync(process.execPath, args, { input, encoding: "utf8" })) as Cost;
}

function reportLoading(text: string): void {
  const rounds = Array.from({ length: ROUNDS }, () => ({
    parse: measureCold("parse", text),
    load: measureCold("load", text),
  }));
  const least = (work: Work, of: keyof Cost) => Math.min(...rounds.map((one) => one[work][of]));
  const ratio = (of: keyof Cost) => least("load", of) / least("parse", of);
  report("JSON.parse of 150,000 rows", least("parse", "ms"), "ms");
  report("from the text to usable dictionaries", ratio("ms"), "× JSON.parse", 1.5);
  report("the same in processor time", ratio("processorMs"), "× JSON.parse");
  const withPreparing = least("load", "ms") + least("load", "preparingMs");
  report(
    "with what is prepared during the download",
    withPreparing / least("parse", "ms"),
    "× JSON.parse",
  );
  report("memory of the loaded sheets", ratio("bytes"), "× the parsed arrays", 1.3);
}

function reportLookups(text: string): void {
  loadContainer(text);
  const start = performance.now();
  const keyCount = askForEveryKey();
  const firstMs = performance.now() - start;
  report("the first lookup of a key", (firstMs * 1000) / keyCount, "µs");

  const items = VQItemTbl.getAllCfg();
  const ids = items.map((item) => item.id);
  const map = new Map(items.map((item) => [item.id, item]));
  const lookups = race({
    getCfg() {
      let sum = 0;
      for (let i = 0; i < LOOKUPS; i++) sum += VQItemTbl.getCfg(ids[i % ids.length])?.quality ?? 0;
      return sum;
    },
    map() {
      let sum = 0;
      for (let i = 0; i < LOOKUPS; i++) sum += map.get(ids[i % ids.length])?.quality ?? 0;
      return sum;
    },
  });
  report("a lookup by id", lookups.getCfg / lookups.map, "× Map.get", 2);
}

const asked = process.argv[2] as Work | undefined;
if (asked) {
  console.log(JSON.stringify(measure(asked, readFileSync(0, "utf8"))));
} else {
  const text = grownContainer();
  reportLoading(text);
  reportLookups(text);
}
