/** The sample sheets blown up to the size of a grown game, against `JSON.parse` and a bare `Map`. */
import { loadSheets, sheetRegistry, type TableContainer, VQItemTbl } from "../client/src/tbl";
import { packSheets, readSheets } from "../tables/pack";
import { heapBytes, race, report } from "./report";

const ROWS = 150_000;
/** Above every id of the sample sheets. */
const ID_STEP = 100_000_000;
const LOOKUPS = 2_000_000;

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
  return JSON.stringify(grown);
}

const text = grownContainer();
const parse = () => JSON.parse(text) as TableContainer;

function bytesHeldBy(make: () => unknown): number {
  const before = heapBytes();
  const held = [make()];
  const bytes = heapBytes() - before;
  held.pop();
  return bytes;
}

const parsedBytes = bytesHeldBy(parse);
const parseMs = race({ parse }).parse;

// Sheets load once a run, so this is one cold measurement, as a player has it.
let fillMs = 0;
const loadedBytes = bytesHeldBy(() => {
  const container = parse();
  heapBytes();
  const start = performance.now();
  loadSheets(container);
  fillMs = performance.now() - start;
  // A sheet makes its index when it is first asked: count the memory of all of them.
  for (const accessor of sheetRegistry().values()) accessor.DIC?.get(0);
});

report("JSON.parse of 150,000 rows", parseMs, "ms");
report("from the parsed container to dictionaries", fillMs / parseMs, "× JSON.parse", 1.5);
report("the same with parsing", (parseMs + fillMs) / parseMs, "× JSON.parse");
report("memory of the loaded sheets", loadedBytes / parsedBytes, "× the parsed arrays", 1.3);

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
