import { hash } from "../../art/svg";
import type { Land } from "../../art/scenes/lands";
import { chance } from "../../art/scenes/light";
import { chambers } from "./chambers";
import { Objects } from "./objects";
import type { Plan } from "./plan";
import { type Cell, distance, type Room } from "./room";
import { scenes } from "./scenes";
import { leave, SALE_STATION, sellShadow } from "./shadowSale";
import type { Sketch } from "./sketch";
import { stationsOn } from "./stations";
import { remark, visit } from "./tour";
import { type Trail, trails } from "./trail";
import { breakCauseway, walkOut } from "./travel";

const shuffled = <T>(list: T[], random: () => number): T[] =>
  list
    .map((item) => ({ item, rank: random() }))
    .sort((a, b) => a.rank - b.rank)
    .map(({ item }) => item);

/** The same chambers for a land each time, in an order of its own. */
export const chambersOf = (land: Land): Sketch[] =>
  shuffled(chambers, chance(hash(`chambers of ${land}`)));

/**
 * A stretch of a chapter: fifteen stations in five chambers, one of which tells something. Rooms have
 * 5, 10 or 15 points, which divide the stations evenly.
 */
export function line(land: Land, number: number): Plan {
  const list = chambersOf(land).slice((number - 1) * 4, number * 4);
  list.splice(1 + (number % 3), 0, scenes[land][number - 1]!);
  return journey(land, trails(land, list, `${land}/line${number}`), 3, {
    gap: gaps[number],
    raid: number === 4 ? RAID : undefined,
    hasWatcher: number === 2,
    sellsShadow: land === "tomb" && number === 2,
    hasKeepsake: true,
  });
}

/** A step through a side line: six stations in three chambers. */
export function side(land: Land): Plan {
  const list = chambersOf(land).slice(16, 19);
  return journey(land, trails(land, list, `${land}/side`), 2);
}

/** So many cells of a causeway are missing in these lines: one to jump, two for the claw. */
const gaps: Record<number, number | undefined> = { 1: 1, 3: 2 };
/** A station at which a point ends, into however many the room is divided. */
const RAID = 6;

/** 瞌睡灯笼 */
const WATCHER = 14322;

interface Surprises {
  gap?: number;
  raid?: number;
  hasWatcher?: boolean;
  sellsShadow?: boolean;
  /** The last find of a chapter lies at the end of its last room. */
  hasKeepsake?: boolean;
}

/** Somebody dozes beside the way, clear of all stations, and wakes when the hero comes past. */
function addWatcher(
  objects: Objects,
  room: Room,
  ground: Cell[],
  way: Cell[],
  taken: Cell[],
): void {
  const away = (cell: Cell, from: Cell[]) => Math.min(...from.map((one) => distance(one, cell)));
  const [spot] = ground
    .filter((cell) => room.isFree(cell) && away(cell, way) >= 1 && away(cell, way) < 1.6)
    .sort((a, b) => away(b, taken) - away(a, taken));
  if (spot)
    objects.add("areaEffect", "打盹的", spot, {
      properties: { monsterId: WATCHER, dir: 2, action: "idle" },
    });
}

/** Fills the first trail that has room for them with stations, as many in each chamber. */
function journey(
  land: Land,
  choice: Trail[],
  each: number,
  { gap = 0, raid, hasWatcher, sellsShadow, hasKeepsake }: Surprises = {},
): Plan {
  for (const { room, legs, way } of choice) {
    const taken: Cell[] = [];
    const stations = legs.map(({ ground, span }) =>
      stationsOn(room, ground, way, span, each, taken),
    );
    if (!stations.every((list) => list !== undefined)) continue;
    if (gap > 0) {
      const [before, after] = [legs[1]!, legs[2]!];
      breakCauseway(room, way.cells.slice(before.span[1] + 1, after.span[0]), gap);
    }
    const objects = new Objects();
    const start = way.cells[0]!;
    objects.add("start", "入口", start);
    objects.add("chapterStart", "开幕", start, { properties: { package: 0, firstRoom: true } });
    let at = 0;
    let company: number[] = [];
    stations.flat().forEach((station, i, all) => {
      const leg = Math.floor(i / each);
      const { sketch } = legs[leg]!;
      const number = i + 1;
      const walk = way.cells.slice(at, station.index + 1);
      if (company.length > 0) leave(objects, station.stop, company.splice(0));
      const chest = number === all.length ? 3 : Math.min(2, Math.floor(leg / 2));
      visit(objects, room, { walk, station, number, land, sketch, chest, isRaid: number === raid });
      if (sellsShadow && number === SALE_STATION)
        company = sellShadow(objects, room, legs[leg]!.ground, station, [...taken, ...way.cells]);
      if (hasKeepsake && number === all.length)
        objects.add("itemShow", "看看是什么", station.stop, {
          properties: { package: number, points: "keepsake", won: true },
        });
      if (i % each === 0) remark(objects, sketch, station.stop, number);
      at = station.index;
    });
    walkOut(objects, way.cells.slice(at), { package: legs.length * each, won: true });
    if (hasWatcher) {
      const ground = legs.flatMap((leg) => leg.ground);
      addWatcher(objects, room, ground, way.cells, taken);
    }
    return { room, objects: objects.list };
  }
  throw new Error(`no trail through ${land} has room for its stations`);
}
