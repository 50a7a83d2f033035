import type { Land } from "../../art/scenes/lands";
import type { PropName } from "../../art/scenes/props";
import { Objects } from "./objects";
import type { Plan } from "./plan";
import { by, type Cell, key, Room } from "./room";
import { cellsHidden } from "./shapes";

const steps: Record<string, [columns: number, rows: number]> = {
  l: [-1, 0],
  u: [0, -1],
  r: [1, 0],
  d: [0, 1],
};

/**
 * The roads of the dice boards, from the start at the lower end around to it: l to the upper left, u to
 * the upper right, r and d back down. They are taller than wide, as the screen is.
 */
const roads: Record<string, Partial<Record<Land, string>>> = {
  dice24: { bamboo: "llllululuuuurrrrdrdrdddd", river: "lllullluuuuurrrdrrrddddd" },
  dice28: { forest: "llllulululuuuurrrrdrdrdrdddd", tomb: "lllluulluluuuurrrrddrrdrdddd" },
  dice32: { desert: "llllululululuuuurrrrdrdrdrdrdddd", snow: "lllluullluluuuuurrrddrrrrdrddddd" },
};

/** What stands inside the road, from the upper end to the lower one. */
const middles: Partial<Record<Land, PropName[]>> = {
  bamboo: ["lanternPost", "teaTable", "kennel"],
  river: ["stoneLantern", "boat"],
  forest: ["tree", "campFire", "tent", "mushrooms"],
  tomb: ["stele", "brazier", "lionStatue", "coins"],
  desert: ["palm", "well", "brazier", "cactus", "stall"],
  snow: ["pine", "snowDog", "campFire", "snowDog", "clock"],
};

/** A dice board: a closed road of as many steps as its name says. */
export function dice(land: Land, name: string): Plan {
  const road = roads[name]?.[land];
  const things = middles[land];
  if (!road || !things) throw new Error(`nobody has drawn ${land}/${name}`);
  const line: Cell[] = [{ column: 0, row: 0 }];
  for (const letter of road) {
    line.push(by(line.at(-1)!, ...steps[letter]!));
  }
  if (key(line.pop()!) !== key(line[0]!) || new Set(line.map(key)).size !== line.length) {
    throw new Error(`the road of ${land}/${name} does not close`);
  }

  const room = new Room(land);
  for (const cell of line) room.ground.set(key(cell), "path");
  const inside = within(line);
  for (const cell of inside) room.ground.set(key(cell), "floor");
  const onRoad = new Set(line.map(key));
  // From the upper end to the lower one, now left, now right, so that none hides another.
  const depth = ({ column, row }: Cell) => column + row;
  const depths = inside.map(depth);
  const [top, bottom] = [Math.min(...depths), Math.max(...depths)];
  things.forEach((thing, i) => {
    const wish = top + ((i + 0.5) / things.length) * (bottom - top);
    const side = i % 2 ? 1.5 : -1.5;
    const off = (cell: Cell) =>
      Math.abs(depth(cell) - wish) + Math.abs(cell.column - cell.row - side);
    const hidesRoad = (cell: Cell) =>
      Array.from({ length: cellsHidden(thing) }, (_, at) => key(by(cell, -1 - at, -1 - at))).some(
        (hidden) => onRoad.has(hidden),
      );
    const free = inside
      .filter((cell) => !room.thing(cell))
      .sort((a, b) => Number(hidesRoad(a)) - Number(hidesRoad(b)) || off(a) - off(b));
    room.things.set(key(free[0]!), thing);
  });
  const move = room.settle(1);

  const objects = new Objects();
  objects.add("start", "起点", move(line[0]!));
  line.forEach((cell, id) => {
    objects.add("step", `第${id}格`, move(cell), { size: [1, 1], properties: { id } });
  });
  return { room, objects: objects.list };
}

/** The cells that a closed line encloses. */
function within(line: Cell[]): Cell[] {
  const on = new Set(line.map(key));
  const columns = line.map(({ column }) => column);
  const rows = line.map(({ row }) => row);
  const [left, top] = [Math.min(...columns) - 1, Math.min(...rows) - 1];
  const [right, bottom] = [Math.max(...columns) + 1, Math.max(...rows) + 1];
  const outside = new Set<string>();
  const open: Cell[] = [{ column: left, row: top }];
  while (open.length) {
    const cell = open.pop()!;
    const { column, row } = cell;
    if (column < left || column > right || row < top || row > bottom) continue;
    if (on.has(key(cell)) || outside.has(key(cell))) continue;
    outside.add(key(cell));
    for (const step of Object.values(steps)) open.push(by(cell, ...step));
  }
  const all = Array.from({ length: (right - left + 1) * (bottom - top + 1) }, (_, i) => ({
    column: left + (i % (right - left + 1)),
    row: top + Math.floor(i / (right - left + 1)),
  }));
  return all.filter((cell) => !on.has(key(cell)) && !outside.has(key(cell)));
}
