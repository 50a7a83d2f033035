import { spot } from "../../art/scenes/iso";
import type { Objects } from "./objects";
import { by, type Cell, distance, isSame, type Room } from "./room";
import type { Station } from "./stations";
import { direction } from "./tour";

/** The tea room's point at which the hero's shadow is bought, and the one after it. */
const [SALE, NEXT] = [6033, 6034];
/** The point ends at this station of fifteen. */
export const SALE_STATION = 9;
const KEEPER = 11101;
const FIGURE_WIDTH = 160;
/** Of the directions on the screen. */
const DOWN = [2, 4];
/** 熄灯人影 */
const SHADOW = 1306;

/** 墨掌柜 sits by the way. After the fight the hero's shadow rises and walks over to him. */
export function sellShadow(
  objects: Objects,
  room: Room,
  ground: Cell[],
  { stop, place }: Station,
  taken: Cell[],
): number[] {
  const away = (cell: Cell) => Math.min(...taken.map((one) => distance(one, cell)));
  const free = ground.filter((cell) => room.isFree(cell) && !isSame(cell, stop));
  /** He looks at the hero, and so towards the screen. */
  const showsFace = (cell: Cell) => DOWN.includes(direction(cell, stop));
  /** Nothing stands between him and the eye. */
  const isSeen = (cell: Cell) =>
    [by(cell, 1, 0), by(cell, 0, 1), by(cell, 1, 1), by(cell, 2, 1), by(cell, 1, 2)].every(
      (one) =>
        (!room.has(one) || room.canStand(one)) &&
        !room.wall(one, "left") &&
        !room.wall(one, "right"),
    );
  const near = (cell: Cell) => distance(cell, stop);
  /** Beside the fight on the screen, and not before it. */
  const isBeside = (cell: Cell) =>
    Math.abs(spot(cell.column - place.column, cell.row - place.row)[0]) >= FIGURE_WIDTH;
  const worth = (cell: Cell) =>
    Number(isBeside(cell)) * 4 + Number(showsFace(cell)) * 3 + Number(isSeen(cell)) * 2;
  const [seat] = free
    .filter((cell) => near(cell) >= 1.4 && distance(cell, place) >= 1.4 && away(cell) >= 1)
    .sort((a, b) => worth(b) - near(b) - (worth(a) - near(a)));
  if (!seat) throw new Error("nowhere for the shadow's buyer");
  const [side = seat] = free
    .filter((cell) => distance(cell, seat) >= 0.9 && distance(cell, seat) < 1.5)
    .sort((a, b) => near(a) - near(b));
  const figure = (name: string, at: Cell, properties: object) =>
    objects.add("effect", name, at, { properties: { event: SALE, ...properties } });
  const keeper = figure("墨掌柜", seat, { monsterId: KEEPER, dir: direction(seat, stop) });
  const shadow = figure("你的影子", stop, { monsterId: SHADOW, hide: true });
  const here = { package: SALE_STATION, event: SALE, won: true, ownerOid: shadow };
  objects.add("visible", "影子从脚边站起来", stop, { properties: here });
  objects.add("move", "跟他走", stop, { line: [stop, side], properties: here });
  return [keeper, shadow];
}

/** Before the next point both are gone. */
export function leave(objects: Objects, at: Cell, oids: number[]): void {
  for (const ownerOid of oids)
    objects.add("remove", "概不奉还", at, {
      properties: { package: SALE_STATION + 1, event: NEXT, ownerOid },
    });
}
