import { existsSync, mkdirSync, readdirSync, rmSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { type Land, landNames } from "../art/scenes/lands";
import { campsite } from "./make/camp";
import { dice } from "./make/dice";
import { boss, treasure, wanted } from "./make/duels";
import { roomText } from "./make/file";
import { dogHouse } from "./make/home";
import { line, side } from "./make/line";
import type { Plan } from "./make/plan";
import { rogue, rogueNames } from "./make/rogue";
import { strategyMap } from "./make/slg";
import { square } from "./make/square";
import { rowsOf } from "./make/tables";
import { team } from "./make/team";
import { TileSet } from "./make/tileset";

/**
 * Writes every map that the tables name, and the tile sets that the maps share:
 * `npx tsx build.ts`. The same tables and plans always give the same files.
 */

const here = dirname(fileURLToPath(import.meta.url));

/** Things have the same numbers in all maps, behind those of the land. */
const firstThing = 1001;

/** They replace the old ones all at once: whoever plays meanwhile misses none. */
const texts = new Map<string, string>();
const write = (path: string, text: string) => texts.set(join(here, path), text);

/** A plan's name tells its kind; a number behind it tells one of several. */
function planOf(land: Land, name: string): Plan {
  const number = Number(/\d+$/.exec(name)?.[0]);
  if (rogueNames.includes(name)) return rogue(land, name);
  if (name.startsWith("line")) return line(land, number);
  if (name.startsWith("dice")) return dice(land, name);
  const plan = { boss, camp: campsite, side, square, team, treasure, wanted }[name];
  if (!plan) throw new Error(`nobody has drawn ${land}/${name}`);
  return plan(land);
}

const things = new TileSet("things", firstThing);
const sets = new Map(landNames.map((land) => [land, { land: new TileSet(land, 1), things }]));

const files = new Set(rowsOf("VQRoom").map(({ file }) => file));
for (const file of [...files].sort()) {
  const [land = "", name = ""] = file.replace(".json", "").split("/");
  const set = sets.get(land as Land);
  if (!set) throw new Error(`${file}: there is no land ${land}`);
  write(`rooms/${file}`, roomText(planOf(land as Land, name), set, "../../tiles/"));
}

write("home/dogHouse.json", roomText(dogHouse(), sets.get("bamboo")!, "../tiles/"));
for (const { land } of sets.values()) write(`tiles/${land.name}.json`, land.text);
write("tiles/things.json", things.text);

const grids = rowsOf("VQGuildWorldSetting");
for (const { id, file } of rowsOf("VQGuildWorldMap")) {
  const grid = grids.find((row) => row.id === id);
  if (!grid) throw new Error(`${file}: its map ${id} has no settings`);
  const { text, set } = strategyMap(file, grid, rowsOf("VQGuildWorldres"), rowsOf("VQGuildWorld"));
  write(`slg/${file}.json`, text);
  write(`tiles/${set.name}.json`, set.text);
}

for (const [file, text] of texts) {
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, text);
}
for (const folder of ["rooms", "slg", "home", "tiles"].map((name) => join(here, name))) {
  const files = existsSync(folder)
    ? readdirSync(folder, { recursive: true, encoding: "utf8" })
    : [];
  for (const file of files
    .filter((name) => name.endsWith(".json"))
    .map((name) => join(folder, name)))
    if (!texts.has(file)) rmSync(file);
}
