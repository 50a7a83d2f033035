/*
 * Runs its checks from top to bottom: which files exist and how large they are, then the tile
 * sets, the layers and roads of the maps, the demands of the tables, and last the markers in the
 * dog's house. A fault is collected as text rather than thrown, so one run can list many. Later
 * steps lean on earlier ones: the size of each tile set is noted before tile numbers are checked
 * against it, and the maps are read once and then looked up by file. The exit code tells a calling
 * script whether there were faults.
 */
import { readFileSync, statSync } from "node:fs";
import { dirname, join, posix } from "node:path";
import { fileURLToPath } from "node:url";
import { filesIn } from "../tools/filesIn";
import { drawn, frameOf } from "./drawing";
import { rowsOf, type SheetName } from "./make/tables";

/** Reads the written maps as the game does and names every fault: `npx tsx check.ts`. */

interface MapObject {
  name: string;
  type: string;
  x: number;
  y: number;
  width: number;
  height: number;
  /**
   * Points are relative to x and y of the object, which have to be added before a cell is looked
   * up.
   */
  polyline?: { x: number; y: number }[];
  polygon?: { x: number; y: number }[];
  properties?: { name: string; value: unknown }[];
}

interface Layer {
  name: string;
  /**
   * Tile numbers row by row, width times height of them; 0 is an empty cell.
   */
  data?: number[];
  objects?: MapObject[];
}

interface GameMap {
  /**
   * Not taken from the JSON: read adds the path below this folder, and the maps are looked up by
   * it.
   */
  file: string;
  width: number;
  height: number;
  tilewidth: number;
  tileheight: number;
  layers: Layer[];
  tilesets: { firstgid: number; source: string }[];
}

const here = dirname(fileURLToPath(import.meta.url));
/** Bytes that a file may have at most. */
const limit = 60_000;
/** The bits of a tile's number that turn or mirror it. */
const flags = 0xe0000000;

const faults: string[] = [];
/**
 * Any falsy value counts as a fault, so the undefined of a failed lookup does too.
 */
const expect = (isRight: unknown, fault: string): void => {
  if (!isRight) faults.push(fault);
};

const idsOf = (sheet: SheetName, column = "id"): Set<unknown> =>
  new Set(rowsOf(sheet).map((row) => Reflect.get(row, column)));

const mapsIn = (folder: string): string[] =>
  filesIn(join(here, folder))
    .filter((file) => file.endsWith(".json"))
    .map((file) => `${folder}/${file}`);

/**
 * The path comes after the spread, so it wins over a key named file in the JSON.
 */
const read = (file: string): GameMap => ({
  ...JSON.parse(readFileSync(join(here, file), "utf8")),
  file,
});

const value = ({ properties }: MapObject, name: string): unknown =>
  properties?.find((property) => property.name === name)?.value;

// Files: the ones that the tables name, no others, none too large.
const rooms = rowsOf("VQRoom");
/**
 * A set, because several rooms may share one file. The loops below compare in both directions:
 * names without a file, and files without a name.
 */
const wanted = new Set([
  ...rooms.map(({ file }) => `rooms/${file}`),
  ...rowsOf("VQGuildWorldMap").map(({ file }) => `slg/${file}.json`),
  "home/dogHouse.json",
]);
const files = ["rooms", "slg", "home"].flatMap(mapsIn);
for (const file of wanted) expect(files.includes(file), `${file} is missing`);
for (const file of files) expect(wanted.has(file), `${file} is in no table`);
for (const file of [...files, ...mapsIn("tiles")]) {
  const { size } = statSync(join(here, file));
  expect(size < limit, `${file} has ${size} bytes`);
}

// Tile sets: the art draws every picture, as large as the set says.
const sizes = new Map<string, number>();
for (const file of mapsIn("tiles")) {
  const { tiles } = JSON.parse(readFileSync(join(here, file), "utf8"));
  sizes.set(file, tiles.length);
  for (const { image, imagewidth, imageheight } of tiles) {
    // The third and fourth numbers of the frame are width and height. They are rounded before the
    // strict comparison, so a drawn width of 93.6 matches a set that says 94.
    const [, , width, height] = frameOf(drawn(image)).map(Math.round);
    expect(width === imagewidth && height === imageheight, `${file}: ${image} has another size`);
  }
}

/**
 * An object whose type matches the kind must hold one of the ids in that property. /./ matches
 * every type that is not empty.
 */
const references: [kind: RegExp, property: string, ids: Set<unknown>][] = [
  [/./, "monsterId", idsOf("VQMonster")],
  [/soundPlay/, "soundId", idsOf("VQSound")],
  [/bubbleFacil/, "id", idsOf("VQBubbleFacil")],
  [/cameraShake/, "cameraShake", idsOf("VQCameraShake")],
];

/** The road of a map: what can be reached from a cell, and whether a line stays on it. */
class Road {
  /**
   * Kept as text, "column,row", because a set compares arrays by identity and not by content.
   */
  readonly cells: Set<string>;
  constructor(
    private readonly map: GameMap,
    data: number[],
  ) {
    // The index runs along the rows: in a map 20 wide, index 45 is column 5 of row 2. A tile of 0
    // is no road.
    this.cells = new Set(
      data.flatMap((tile, i) => (tile ? [`${i % map.width},${Math.floor(i / map.width)}`] : [])),
    );
  }
  /** The cell under a place of an object. */
  cell(x: number, y: number): string {
    // One unit serves both axes, so cells are taken as square: with 94, the place 200, 100 lies in
    // cell "2,1".
    const unit = this.map.tileheight;
    return `${Math.floor(x / unit)},${Math.floor(y / unit)}`;
  }
  /** `leaps` join the two sides of a gap. */
  from(start: string, leaps: [string, string][] = []): Set<string> {
    // A flood fill: cells wait in open and are dropped when they were seen before or are no road.
    // A start off the road therefore gives an empty set.
    const reached = new Set<string>();
    const open = [start];
    while (open.length) {
      const cell = open.pop()!;
      if (reached.has(cell) || !this.cells.has(cell)) continue;
      reached.add(cell);
      const [column = 0, row = 0] = cell.split(",").map(Number);
      open.push(`${column + 1},${row}`, `${column - 1},${row}`);
      open.push(`${column},${row + 1}`, `${column},${row - 1}`);
      // A leap works one way, from here to there. Its landing passes through the same test as
      // other cells, so it must be road.
      for (const [here, there] of leaps) if (here === cell) open.push(there);
    }
    return reached;
  }
  /** How many of its cells lie in a row of the map. */
  inRow(row: number): number {
    // The comma keeps row 1 from matching row 11: "3,11" does not end in ",1".
    return [...this.cells].filter((cell) => cell.endsWith(`,${row}`)).length;
  }
  isOpen(x1: number, y1: number, x2: number, y2: number): boolean {
    // Samples lie at most 12 pixels apart: 100 pixels give 9 steps and 10 samples. For two equal
    // points the count would be 0 and i / steps would be NaN, hence the 1.
    const steps = Math.ceil(Math.hypot(x2 - x1, y2 - y1) / 12) || 1;
    return Array.from({ length: steps + 1 }, (_, i) => i / steps).every((part) =>
      this.cells.has(this.cell(x1 + (x2 - x1) * part, y1 + (y2 - y1) * part)),
    );
  }
}

const objectsOf = ({ layers }: GameMap): MapObject[] =>
  layers.find(({ name }) => name === "addObject")?.objects ?? [];

const maps = new Map(files.map((file) => [file, read(file)]));
for (const map of maps.values()) {
  const { file, width, height, layers, tilesets } = map;
  const sets = tilesets.map(({ firstgid, source }) => {
    // The source is relative to the map: ../../tiles/things.json seen from rooms/a/b.json becomes
    // tiles/things.json, the form of the keys in sizes. posix keeps forward slashes on every
    // platform.
    const set = posix.join(posix.dirname(file), source);
    expect(sizes.has(set), `${file}: there is no ${set}`);
    // A set of 20 tiles from 1001 ends at 1020. A missing set counts as empty, so last falls below
    // firstgid and no tile matches it.
    return { firstgid, last: firstgid + (sizes.get(set) ?? 0) - 1 };
  });
  for (const { name, data } of layers) {
    if (!data) continue;
    expect(data.length === width * height, `${file}: ${name} has ${data.length} cells`);
    const unknown = data.find((tile) => {
      // Clears the three highest bits before the number is compared: 0x80000005 becomes 5. The
      // fault below still prints the number with its bits.
      const number = (tile & ~flags) >>> 0;
      return number && !sets.some(({ firstgid, last }) => number >= firstgid && number <= last);
    });
    expect(!unknown, `${file}: ${name} has a tile ${unknown}`);
  }
  const data = layers.find(({ name }) => name === "SirThisWay")?.data;
  // The function checkRoom is hoisted, but the class Road and the list references are not usable
  // before their lines have run, so both must stand above this loop.
  if (data) checkRoom(map, new Road(map, data));
}

function checkRoom(map: GameMap, road: Road): void {
  const { file } = map;
  const objects = objectsOf(map);
  // Two objects without an Oid count as a repetition as well, since both give undefined.
  const oids = objects.map((object) => value(object, "Oid"));
  expect(new Set(oids).size === oids.length, `${file}: an Oid stands twice`);
  const start = objects.find(({ type }) => /start$|^pos$/.test(type));
  const leaps = objects.flatMap((object): [string, string][] => {
    const target = objects.find((one) => value(one, "Oid") === value(object, "targetOid"));
    const { x, y, polyline } = object;
    const end = /jump/.test(object.type) ? polyline?.at(-1) : undefined;
    // A proshetics lands at the object that its targetOid names, a jump at the last point of its
    // line. With cells of 94, a jump from 100, 100 whose line ends at 300, 0 joins "1,1" and
    // "4,1".
    const landing = /proshetics/.test(object.type) ? target : end && { x: x + end.x, y: y + end.y };
    return landing ? [[road.cell(x, y), road.cell(landing.x, landing.y)]] : [];
  });
  const reached = start && road.from(road.cell(start.x, start.y), leaps);
  // Ends the check here, because what follows needs the reached cells. A start off the road is no
  // such case: its empty set goes on and shows up as cells that are cut off.
  if (!reached) return void faults.push(`${file} has no start`);
  expect(
    reached.size === road.cells.size,
    `${file}: ${road.cells.size - reached.size} cells are cut off`,
  );
  const area = map.layers.find(({ name }) => name === "太君,ここでどうぞ")?.objects?.[0];
  expect((area?.polygon?.length ?? 0) > 3, `${file} has no area`);

  for (const object of objects) {
    const { name, type, x, y, width, height, polyline } = object;
    const who = `${file}: ${type} ${name}`;
    // These types may lie off the road; an object of another type must stand on a cell that the
    // start can reach.
    const stands = !/furniture|child|effect|area|bossBorn/.test(type);
    if (stands) expect(reached.has(road.cell(x, y)), `${who} stands where nobody comes`);
    for (let i = 0; i < width * height; i += 94 * 94) {
      const [column, row] = [i % width, Math.floor(i / width)];
      expect(reached.has(road.cell(x + column + 1, y + row + 1)), `${who} holds blocked cells`);
    }
    // A jump crosses a gap, so its line is not held to the road.
    const walked = /jump/.test(type) ? [] : (polyline ?? []);
    // After slice(1) the index is one behind, so walked[i] is the point before `to`.
    walked.slice(1).forEach((to, i) => {
      const from = walked[i]!;
      const isOpen = road.isOpen(x + from.x, y + from.y, x + to.x, y + to.y);
      expect(isOpen, `${who} leaves the road`);
    });
    // A missing property becomes NaN, which is falsy, so objects without a starting cell skip the
    // test of the straight way.
    const [column, row] = ["startTX", "startTY"].map((key) => Number(value(object, key)));
    if (column) {
      // The line starts in the middle of the cell: column 3 gives 3.5 * 94 = 329.
      const isOpen = road.isOpen((column + 0.5) * 94, (row + 0.5) * 94, x, y);
      expect(isOpen, `${who} runs into something`);
    }
    const target = value(object, "targetOid");
    expect(!target || oids.includes(target), `${who} names a missing ${target}`);
    for (const [kind, property, ids] of references) {
      const id = kind.test(type) && value(object, property);
      // Passes where the type does not match, where the id is missing or 0, and where the table
      // has no rows at all.
      expect(!id || !ids.size || ids.has(id), `${who}: ${property} ${id} is in no table`);
    }
  }

  // Leaves the bare kind of plan: rooms/a/line12.json gives "line".
  const plan = file
    .split("/")
    .at(-1)!
    .replace(/\d*\.json$/, "");
  if (["line", "side", "boss", "treasure", "wanted", "rogue", "rogueBoss"].includes(plan)) {
    expect(road.inRow(0) === 1, `${file} has ${road.inRow(0)} ways out`);
    expect(road.inRow(map.height - 2) === 1, `${file} has ${road.inRow(map.height - 2)} ways in`);
  }
}

// What the tables expect of a room.
const mapOf = (room: unknown): GameMap | undefined =>
  maps.get(`rooms/${rooms.find(({ id }) => id === room)?.file}`);
const count = (map: GameMap | undefined, kind: string): number =>
  map ? objectsOf(map).filter(({ type }) => type === `WorldObject_${kind}`).length : 0;

/**
 * A room without a map is a fault even when the wish is 0, because the map itself is tested first.
 */
const least = (room: unknown, kind: string, wish: number, what: string): void => {
  const map = mapOf(room);
  expect(
    map && count(map, kind) >= wish,
    `room ${room}: ${count(map, kind)} ${kind} for ${wish} ${what}`,
  );
};

for (const { roomId, exploreRoomType, monsterSet, mainLevelSet } of rowsOf("VQExploreRoom")) {
  // Type 5 stands in both lists and has to meet both demands.
  if ([1, 2, 5].includes(exploreRoomType)) {
    least(roomId, "monster", monsterSet?.length ?? 0, "monsters");
    least(roomId, "altar", roomId === 1 ? 0 : 1, "finds");
  }
  if ([4, 5].includes(exploreRoomType))
    least(roomId, "mainLevel", mainLevelSet?.length ? 1 : 0, "levels");
}
for (const { roomId, regionNum } of rowsOf("VQExploreAFKRoom")) {
  for (const kind of ["area", "heroBorn", "bossBorn"]) least(roomId, kind, regionNum, "regions");
}
for (const record of rowsOf("VQRogueRoomRecord")) {
  const { roomId, rougeDoor, rougeRecover, rougeNewboon, rogueTrap } = record;
  least(roomId, "fakeRogueBattle", record.monsterPoint, "monsters");
  least(roomId, "rogueAltar", record.altarPoint, "chests");
  least(roomId, "rogueBoon", record.boonPoint, "boons");
  least(roomId, "rogueDoor", rougeDoor.length, "doors");
  least(roomId, "rogueRecover", rougeRecover.length, "soups");
  least(roomId, "rogueNewBoon", rougeNewboon.length, "choices");
  least(roomId, "rogueTrap", rogueTrap.length, "traps");
}
for (const { bossRoom } of rowsOf("VQRogueRoomPool")) {
  least(bossRoom, "fakeRogueBossBattle", 1, "boss");
  least(bossRoom, "roguePort", 1, "port");
}
for (const { roomid, maplattice } of rowsOf("VQExpdMap")) {
  const steps = count(mapOf(roomid), "step");
  // The number must match exactly: a step too many is a fault here, while least accepts a surplus.
  expect(steps === maplattice.length, `room ${roomid}: ${steps} steps for ${maplattice.length}`);
}
for (const { roomId } of [...rowsOf("VQBossWanted"), ...rowsOf("VQBossTower")]) {
  least(roomId, "bossWanted", 1, "boss");
}
for (const { roomPool } of rowsOf("VQTeamTreasure")) {
  for (const room of roomPool ?? []) least(room, "teamFight", 12, "floors");
}

// The dog finds from each marker to each other, and the house is as large as it says.
const markers = objectsOf(maps.get("home/dogHouse.json")!).filter(({ type }) => type === "pos");
const known = new Set([markers[0]!.name]);
// The loop also visits names that are added while it runs, so it follows the links until nothing
// new turns up: from A, with A to B and B to C, the set grows to all three.
for (const name of known) {
  const links = value(
    markers.find((marker) => marker.name === name)!,
    "moveArr",
  );
  for (const next of String(links).split(",")) known.add(next);
}
expect(known.size === markers.length, `the dog reaches ${known.size} of ${markers.length} markers`);

console.log(`${files.length} maps, ${sizes.size} tile sets, ${faults.length} faults`);
for (const fault of faults) console.log(fault);
// Setting the code instead of calling exit lets the output above be written to its end.
process.exitCode = faults.length ? 1 : 0;
